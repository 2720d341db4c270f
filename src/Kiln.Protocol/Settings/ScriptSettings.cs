namespace Kiln.Protocol;

/// <summary>Settings for making and reading the script archives.</summary>
public sealed class ScriptSettings
{
    /// <summary>16 printable ASCII characters.</summary>
    public string BundlePassword { get; set; } = "";
}
