using System.Collections;
using System.Numerics;
using Hearth;

/// <summary>Shows a picture that ships with the program in place of its object's own.</summary>
/// <remarks>Loads once, when it starts; owners set the path and their callbacks before that.</remarks>
public class LoadMaJiaImage : Behaviour
{
    private Action? _succeeded;
    private Action? _failed;
    private Image? _image;
    private RawImage? _rawImage;
    private bool _hasOwnRawImage;
    private Texture? _picture;

    /// <summary>Name of a file that ships with the program.</summary>
    public string mPath = "";
    public bool mIsNativeSize = true;

    public void SetCallBack(Action callback) => _succeeded += callback;

    public void SetFailCallBack(Action callback) => _failed += callback;

    /// <summary>The image that shows the picture; null before the start.</summary>
    public RawImage? GetRawImage() => _rawImage;

    public void SetImageActive(bool raw, bool img)
    {
        if (_rawImage.IsAlive())
            _rawImage.Enabled = raw;
        if (_image.IsAlive())
            _image.Enabled = img;
    }

    public void LoadImage()
    {
    }

    protected override void OnStart()
    {
        _succeeded += () => SetImageActive(true, false);
        _failed += () => SetImageActive(_hasOwnRawImage, !_hasOwnRawImage);
        _image = GetComponent<Image>();
        _rawImage = GetComponent<RawImage>();
        _hasOwnRawImage = _rawImage != null;
        _rawImage ??= AddRawImage();

        if (mPath.Length == 0 || Folders.Find(Application.Folders.Packaged, mPath) is not { } path)
        {
            _failed();
            return;
        }

        StartRoutine(LoadLocalImage(path));
        SetImageActive(false, false);
    }

    protected override void OnDestroyed() => Destroy(_picture);

    private RawImage AddRawImage()
    {
        var child = new SceneObject("RawImage");
        var image = child.AddComponent<RawImage>();
        child.Transform.SetParent(Transform, false);
        image.Rect.AnchoredPosition = Vector2.Zero;
        return image;
    }

    private IEnumerator LoadLocalImage(string localPath)
    {
        using var request = WebRequest.Get(localPath);
        yield return request;
        if (request.ToTexture() is not { } texture || !_rawImage.IsAlive())
        {
            _failed?.Invoke();
            yield break;
        }

        _rawImage.Texture = _picture = texture;
        if (mIsNativeSize)
            _rawImage.SetNativeSize();
        _succeeded?.Invoke();
    }
}
