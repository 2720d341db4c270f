using Hearth;

namespace zr;

/// <summary>Data asset with the versions of the engine and the bundles.</summary>
public class Version : DataAsset
{
    [Stored] public string engine = "1.0";
    [Stored] public int bundle = 1;
}
