using Hearth;

/// <summary>Calls that only an editor can carry out.</summary>
public static class EditorInterface
{
    public static EngineObject? LoadAssetAtPath(string assetPath, Type type)
    {
        Log.Error("you can not load from assetdatabase in non editor env!");
        return null;
    }

    public static void CopyToClipboard(string text)
    {
    }
}

/// <summary>Where an editor loads assets from their sources; empty in the game.</summary>
public class EditorResourceLoader;

/// <summary>Where a profiler hooks in; empty in the game.</summary>
public class PerformanceInterface;

/// <summary>The name under which an editor's inspector shows a field.</summary>
[AttributeUsage(AttributeTargets.Field)]
public class EnumAttirbute(string name) : Attribute
{
    public readonly string name = name;
}
