using Hearth;

/// <summary>Drains a filled image from full to empty.</summary>
[ScriptVisible]
public class ImageRotate : Behaviour
{
    private Image? _image;
    private float _seconds = 2;

    /// <summary>From 0 to 1.</summary>
    private float _progress;

    /// <summary>In seconds; setting it restarts the animation.</summary>
    public float RotTime
    {
        set => (_seconds, _progress) = (value, 0);
    }

    protected override void OnCreated() => _image = GetComponent<Image>();

    protected override void OnUpdate()
    {
        if (!_image.IsAlive())
            return;
        _progress = Math.Min(1, _progress + Application.Clock.Delta / _seconds);
        _image.FillAmount = 1 - _progress;
    }
}
