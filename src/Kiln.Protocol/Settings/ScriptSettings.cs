namespace Kiln.Protocol;

/// <summary>What the script archives are made and read with.</summary>
public sealed class ScriptSettings
{
    /// <summary>16 printable ASCII characters.</summary>
    public string BundlePassword { get; set; } = "";
}
