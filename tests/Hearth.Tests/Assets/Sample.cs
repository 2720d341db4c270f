using System.Numerics;

namespace Hearth.Tests.Assets;

/// <summary>Has stored fields of many kinds.</summary>
public sealed class Sample : Behaviour
{
    [Stored] public bool Flag;
    [Stored] public int Whole;
    [Stored] public int Mask;
    [Stored] public float Number;
    [Stored] public string Text = "";
    [Stored] public TextureFilter Kind;
    [Stored] public Vector3 Point;
    [Stored] public Color Tint;
    [Stored] public Rect Area;
    [Stored] public Curve Course = new();
    [Stored] public SampleRecord? Record;
    [Stored] public List<SampleRecord> Records = [];
    [Stored] public float[] Numbers = [];
    [Stored] public SceneObject? Object;
    [Stored] public Sample? Other;
    [Stored] public Material? Look;
    [Stored] public SampleData? Data;
    [Stored] public List<StoredListener> Listeners = [];
}

/// <summary>A record stored inside its holder, which can contain another.</summary>
public sealed class SampleRecord
{
    [Stored] public string Name = "";
    [Stored] public SampleRecord? Next;
}

/// <summary>A data asset, which can refer to a scene object.</summary>
public sealed class SampleData : DataAsset
{
    [Stored] public string Title = "";
    [Stored] public List<SampleRecord> Records = [];
    [Stored] public SceneObject? Owner;
}
