using Hearth;

/// <summary>Functions of a script by name, null for those that it lacks. Whoever looks them up must drop them.</summary>
internal sealed class ScriptFunctions : Dictionary<string, LuaFunction?>
{
    public void Drop()
    {
        foreach (var function in Values)
            function?.Dispose();
        Clear();
    }
}
