using System.Numerics;

namespace Hearth.Tests.Assets;

/// <summary>Has a stored field of every kind.</summary>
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

/// <summary>Stored inside its holder, and able to nest.</summary>
public sealed class SampleRecord
{
    [Stored] public string Name = "";
    [Stored] public SampleRecord? Next;
}

/// <summary>An asset that is no scene object, but may point at one.</summary>
public sealed class SampleData : DataAsset
{
    [Stored] public string Title = "";
    [Stored] public List<SampleRecord> Records = [];
    [Stored] public SceneObject? Owner;
}
