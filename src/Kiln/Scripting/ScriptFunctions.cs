using Hearth;

/// <summary>Functions of a script by name, and none for those that it lacks; whoever has looked them up lets go of them again.</summary>
internal sealed class ScriptFunctions : Dictionary<string, LuaFunction?>
{
    public void Drop()
    {
        foreach (var function in Values)
            function?.Dispose();
        Clear();
    }
}
