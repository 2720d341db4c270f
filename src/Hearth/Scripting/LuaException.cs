namespace Hearth;

/// <summary>An error in a script. If the script was running, the message contains its traceback.</summary>
public sealed class LuaException(string message) : Exception(message)
{
}
