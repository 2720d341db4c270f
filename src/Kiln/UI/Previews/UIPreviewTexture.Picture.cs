using Hearth;

/// <remarks>The texture, and the image that shows it.</remarks>
public partial class UIPreviewTexture
{
    private const string BorrowedName = "UI-TEMP-RT";
    private const int TextureSize = 1024;
    private const int DepthBits = 16;

    private static readonly int _showId = ShaderProperty.Id("_Show");

    private RawImage? _image;
    private RenderqueControler? _controller;

    public void InitRenderTexture()
    {
        if (mRenderTexture is not null)
            return;
        mRenderTexture = RenderTexture.GetTemporary(TextureSize, TextureSize, DepthBits);
        mRenderTexture.Name = BorrowedName;
    }

    /// <summary>Releases only a borrowed texture, not one that a template or script has set.</summary>
    public void ReleaseTemporaryRenderTexture()
    {
        if (mRenderTexture?.Name != BorrowedName)
            return;
        _camera?.Target = null;
        if (_image.IsAlive())
            _image.Texture = null;
        RenderTexture.Release(mRenderTexture);
        mRenderTexture = null;
        // Without a target, the camera would draw onto the screen.
        _camera?.Enabled = false;
    }

    /// <summary>Called when the window's canvas is shown or hidden. A hidden picture returns only when an object is set again.</summary>
    public void OnSetCanvasEnabled(bool enabled)
    {
        _camera?.Enabled = enabled && mRenderTexture is not null;
        if (enabled)
            return;
        ReleaseTemporaryRenderTexture();
        _image?.Enabled = false;
    }

    protected override void OnApplicationQuit() => _image?.Material.SetFloat(_showId, 0);

    private void InitImage()
    {
        if ((_image = TargetObject?.GetComponent<RawImage>()) is null)
            return;
        if (AutoUV && _image.Transform.Rect?.Rect is { Height: > 0 } area)
        {
            var share = area.Width / area.Height;
            _image.UvRect = new Rect((1 - share) / 2, 0, share, 1);
        }
        _image.Enabled = false;
    }

    private void ConnectTexture()
    {
        _camera?.Enabled = mRenderTexture is not null;
        if (_camera is null || _image is null || mRenderTexture is null)
            return;
        _camera.Target = mRenderTexture;
        _image.Texture = mRenderTexture;
    }

    private void ShowImage()
    {
        if (_image is null)
            return;
        _image.Enabled = true;
        _image.Material.SetFloat(_showId, 1);
        // Done only now, since a template is created before it is put into its window.
        _controller ??= _image.Canvas?.Root.SceneObject.GetOrAddComponent<RenderqueControler>();
        _controller?.AddRenderqueComponent(SceneObject);
    }
}
