namespace Hearth;

/// <summary>An error that a script raised or ran into, with the script's traceback in its text.</summary>
public sealed class LuaException(string message) : Exception(message)
{
}
