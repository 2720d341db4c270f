namespace Hearth;

/// <summary>An error in a script, with the script's traceback in its message.</summary>
public sealed class LuaException(string message) : Exception(message)
{
}
