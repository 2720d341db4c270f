using Hearth;

/// <summary>The painted grass of a scene, in groups.</summary>
public class GrassData : DataAsset
{
    [Stored] public List<GrassUnion>? grassUnionList = [];
}

/// <summary>Tufts of grass that are drawn together.</summary>
public class GrassUnion
{
    [Stored] public string name = "";

    /// <summary>The tufts' numbers, one tuft after the other; <see cref="GrassUnionRunTime"/> describes them.</summary>
    [Stored] public List<float> So = [];
}
