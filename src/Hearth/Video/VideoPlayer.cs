using System.Numerics;

namespace Hearth;

/// <summary>Plays a film from a local file in real time, in its object's rectangle or over a camera's picture.</summary>
/// <remarks>An unreadable film is logged once and never becomes prepared, so no code may wait for that.</remarks>
public sealed class VideoPlayer : Behaviour
{
    private const float PictureSeconds = 1f / FilmDecoder.FrameRate;

    /// <summary>Seconds of lag that pictures make up after a stall.</summary>
    private const float LongestLag = 1;

    private FilmStream? _stream;
    private RawImage? _image;
    private Texture? _texture;
    private bool _isWanted;
    private bool _playsWhenPrepared;
    private bool _hasBegun;
    private float _untilNextPicture;

    /// <summary>Raised when the film can start without delay.</summary>
    public event Action<VideoPlayer>? Prepared;

    /// <summary>Path or "file://" address of the film; used from the next preparation on.</summary>
    [Stored] public string Url { get; set; } = "";

    [Stored] public bool Loop { get; set; }

    [Stored] public bool PlayOnCreation { get; set; } = true;

    /// <summary>Whether the film fills its area; otherwise it keeps its proportions.</summary>
    [Stored] public bool Stretch { get; set; }

    /// <summary>Size of the film in pixels, stored in its template for layouts; null if only the path is known.</summary>
    [Stored] public Vector2? ClipSize { get; set; }

    /// <summary>The source for the film's first sound track; null = silent.</summary>
    [Stored] public AudioSource? AudioTarget { get; set; }

    /// <summary>The camera to draw over; null = the object's own rectangle.</summary>
    [Stored] public Camera? TargetCamera { get; set; }

    public bool IsPrepared { get; private set; }

    public bool IsPlaying { get; private set; }

    /// <summary>The current picture; null before the first.</summary>
    public Texture? Texture => _texture;

    /// <summary>Opens the film in the background, once the object has been active for the first time.</summary>
    public void Prepare()
    {
        // Waits until the component has been active once: only then does it get the destroyed callback, which ends the decoder.
        _isWanted = true;
        if (_stream is not null || !IsCreated)
            return;
        var main = Application.MainThread;
        _stream = new FilmStream(
            LocalFile.PathOf(Url), AudioTarget.IsAlive(),
            stream => main.Post(() => OnOpened(stream)), (stream, reason) => main.Post(() => OnFailed(stream, reason)));
    }

    /// <summary>Plays the film at once, or as soon as it is prepared.</summary>
    public void Play()
    {
        (IsPlaying, _playsWhenPrepared) = (IsPrepared, !IsPrepared);
        Prepare();
    }

    /// <summary>Closes the film and hides its picture; it plays from the start next time.</summary>
    public void Stop()
    {
        _stream?.Dispose();
        (_stream, _untilNextPicture) = (null, 0);
        IsPrepared = IsPlaying = _isWanted = _playsWhenPrepared = _hasBegun = false;
        AudioTarget?.Stop();
        _image?.Enabled = false;
    }

    protected internal override void OnCreated()
    {
        if (_isWanted)
            Prepare();
    }

    protected internal override void OnStart()
    {
        if (PlayOnCreation && Url.Length > 0)
            Play();
    }

    protected internal override void OnUpdate()
    {
        if (IsPlaying)
            Advance(Application.Clock.UnscaledDelta);
        if (_image is { Enabled: true })
            Fit(_image.Rect, new Vector2(_texture!.Width, _texture.Height));
    }

    protected internal override void OnDestroyed()
    {
        Stop();
        Destroy(_texture);
    }

    private void OnOpened(FilmStream stream)
    {
        if (stream != _stream)
            return;
        (IsPrepared, IsPlaying) = (true, _playsWhenPrepared);
        Prepared?.Invoke(this);
    }

    /// <summary>Keeps the failed stream, so that the film is not tried and logged again before a stop.</summary>
    private void OnFailed(FilmStream stream, string reason)
    {
        if (stream != _stream)
            return;
        stream.Dispose();
        IsPrepared = IsPlaying = false;
        Log.Error($"the film {Url} cannot be played: {reason}");
    }

    private void Advance(float seconds)
    {
        if (_hasBegun)
            _untilNextPicture = Math.Max(_untilNextPicture - seconds, -LongestLag);
        while (_untilNextPicture <= 0 && _stream!.TryPeek(out var picture))
        {
            if (picture.Number == 0 && !BeginPass())
                return;
            Show(picture.Pixels);
            _stream.Release();
            _untilNextPicture += PictureSeconds;
        }
    }

    /// <returns>False if the film is over; its last picture stays.</returns>
    private bool BeginPass()
    {
        if (_hasBegun && !Loop)
            return IsPlaying = _hasBegun = false;
        (_hasBegun, _untilNextPicture) = (true, 0);
        if (AudioTarget.IsAlive())
        {
            AudioTarget.Clip = _stream!.Sound;
            AudioTarget.Play();
        }
        return true;
    }

    private void Show(Color32[] pixels)
    {
        if (_texture is null || (_texture.Width, _texture.Height) != _stream!.Size)
        {
            Destroy(_texture);
            _texture = new Texture(_stream!.Size.Width, _stream.Size.Height);
        }
        _texture.SetPixels(pixels);
        _texture.Apply();
        _image ??= CreateImage();
        (_image.Texture, _image.Enabled) = (_texture, true);
    }

    private RawImage CreateImage()
    {
        var room = SceneObject;
        if (TargetCamera.IsAlive())
        {
            room = CreateChild("Screen", room);
            var canvas = room.AddComponent<Canvas>();
            (canvas.Camera, canvas.PlaneDistance) = (TargetCamera, TargetCamera.Near * 2);
        }
        var image = CreateChild("Picture", room).AddComponent<RawImage>();
        image.RaycastTarget = false;
        return image;
    }

    private static SceneObject CreateChild(string name, SceneObject parent)
    {
        var child = new SceneObject(name) { Layer = parent.Layer };
        child.Transform.SetParent(parent.Transform, false);
        return child;
    }

    private void Fit(RectTransform picture, Vector2 film)
    {
        var room = picture.Transform.Parent?.Rect?.Rect.Size ?? film;
        picture.SizeDelta = Stretch ? room : film * Math.Min(room.X / film.X, room.Y / film.Y);
    }
}
