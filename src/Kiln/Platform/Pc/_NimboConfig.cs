namespace Corvid;

/// <summary>Launch data of the Nimbo launcher.</summary>
public static partial class _NimboConfig
{
    /// <summary>Page on which players give their real name.</summary>
    public static string RealNameHost = "";
}
