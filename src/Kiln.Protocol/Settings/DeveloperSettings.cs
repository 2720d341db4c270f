namespace Kiln.Protocol;

/// <summary>Settings for people who work on the client.</summary>
public sealed class DeveloperSettings
{
    /// <summary>Whether the game has tools for developers, such as a console and a packet recorder.</summary>
    public bool Tools { get; set; }

    /// <summary>The file that the component TestAssetbundle opens; empty for none.</summary>
    public string TestBundleFile { get; set; } = "";

    /// <summary>The file that the component ReplaceDll writes; empty for none.</summary>
    public string ReplaceScriptFile { get; set; } = "";
}
