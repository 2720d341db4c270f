using Hearth;

/// <summary>Gives a camera's picture the proportions of the screen's safe area, and centres it on the screen.</summary>
public class CameraScale : Behaviour
{
    private Camera? _camera;
    private (int Width, int Height) _fittedTo;

    /// <summary>Number of components that now suspend this one.</summary>
    internal int ActiveResets { get; set; }

    public void SetCameraViewPort()
    {
        var screen = Application.Screen;
        _fittedTo = (screen.Width, screen.Height);

        var ratio = screen.SafeArea.Width / screen.SafeArea.Height / ((float)screen.Width / screen.Height);
        var (width, height) = ratio < 1 ? (ratio, 1f) : (1f, 1 / ratio);
        _camera?.Viewport = new Rect((1 - width) / 2, (1 - height) / 2, width, height);
    }

    protected override void OnCreated()
    {
        _camera = GetComponent<Camera>();
        SetCameraViewPort();
    }

    protected override void OnLateUpdate()
    {
        if (_fittedTo != (Application.Screen.Width, Application.Screen.Height))
            SetCameraViewPort();
    }

    protected override void OnApplicationPause(bool paused)
    {
        if (!paused)
            SetCameraViewPort();
    }
}
