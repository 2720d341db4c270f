/*
 * Passes the raw image's UV rectangle to its material each time the component is enabled. A
 * partial rectangle needs a private copy of the material, as writing to the original would change
 * other images that share it; the whole texture gets the original back. OnEnabled must run before
 * RefreshSize has any effect, since it supplies _original and _wanted.
 */
using System.Numerics;
using Hearth;

/// <summary>Tells a raw image's material which part of the texture is shown, so that it can fade that part's edges.</summary>
[ScriptVisible]
public class EdgeFadeComponent : Behaviour
{
    /// <summary>Tiling and offset for the whole texture.</summary>
    private static readonly Vector4 _whole = new(1, 1, 0, 0);

    private RawImage? _image;
    private Material? _original;
    private Material? _instance;
    private Vector4 _wanted = _whole;
    /// <summary>
    /// Starts as all zeros, which differs from _whole, so even an uncropped image is processed
    /// once.
    /// </summary>
    private Vector4 _applied;

    public void Init() => _image ??= GetComponent<RawImage>();

    public void RefreshSize()
    {
        if (_image is null || _original is null || _wanted == _applied)
            return;
        _applied = _wanted;
        if (_wanted == _whole)
        {
            _image.Material = _original;
            DropInstance();
            return;
        }
        if (!_instance.IsAlive())
            _image.Material = _instance = new Material(_original);
        _image.Material.SetVector("_MainTex_ST", _wanted);
    }

    protected override void OnCreated() => Init();

    protected override void OnEnabled()
    {
        Init();
        if (_image is null)
            return;
        // After a re-enable the image may still carry the private copy, which must not be taken
        // for the original.
        if (_image.Material != _instance)
            _original = _image.Material;
        var part = _image.UvRect;
        _wanted = new Vector4(part.Width, part.Height, part.X, part.Y);
        RefreshSize();
    }

    protected override void OnDestroyed()
    {
        DropInstance();
        _original = null;
    }

    private void DropInstance()
    {
        Destroy(_instance);
        _instance = null;
    }
}
