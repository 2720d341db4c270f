namespace Kiln.Protocol;

/// <summary>What only those need who work on the client.</summary>
public sealed class DeveloperSettings
{
    /// <summary>Console, commands, frame rate, debug window and packet recorder.</summary>
    public bool Tools { get; set; }

    /// <summary>The file that the component TestAssetbundle opens; empty for none.</summary>
    public string TestBundleFile { get; set; } = "";

    /// <summary>The file that the component ReplaceDll writes; empty for none.</summary>
    public string ReplaceScriptFile { get; set; } = "";
}
