using Hearth;

namespace zr;

/// <summary>Names and versions of the build for the platform "ios".</summary>
public class XcodeBuildInfo : DataAsset
{
    [Stored] public string CFBundleShortVersionString = "1.9.1";
    [Stored] public string CFBundleVersion = "109010";
    [Stored] public string CFBundleIdentifier = "com.varsel.online";
    [Stored] public string CFBundleDisplayName = "online";
    [Stored] public string CFEntitlements = "online.entitlements";
}
