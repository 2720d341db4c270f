using Hearth;

/// <summary>The painted grass of a scene, in groups.</summary>
public class GrassData : DataAsset
{
    [Stored] public List<GrassUnion>? grassUnionList = [];
}

/// <summary>Tufts that are drawn together.</summary>
public class GrassUnion
{
    [Stored] public string name = "";

    /// <summary>One tuft after the other; <see cref="GrassUnionRunTime"/> tells how.</summary>
    [Stored] public List<float> So = [];
}
