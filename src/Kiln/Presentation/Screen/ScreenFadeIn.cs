using Hearth;

/// <summary>Fades out an image over the screen, then deactivates its own object.</summary>
[ScriptVisible]
public class ScreenFadeIn : Behaviour
{
    [Stored] public Image? image;

    /// <summary>The fade starts from this colour's alpha.</summary>
    [Stored] public Color initColor;

    /// <summary>Decrease of alpha per frame, however long the frame is.</summary>
    [Stored] public float speed = 0.01f;

    private float _alpha = 1;

    /// <summary>Sets the colour of the next fade; a text that is not a colour changes nothing.</summary>
    public void SetColor(string? color)
    {
        if (Color.TryParse(color, out var parsed))
            initColor = parsed;
    }

    protected override void OnEnabled()
    {
        _alpha = initColor.A;
        if (image.IsAlive())
            image.Color = initColor;
    }

    protected override void OnUpdate()
    {
        if (!image.IsAlive() || _alpha <= 0)
            return;
        _alpha -= speed;
        image.Color = initColor with { A = Math.Max(_alpha, 0) };
        if (_alpha <= 0)
            SceneObject.SetActive(false);
    }
}
