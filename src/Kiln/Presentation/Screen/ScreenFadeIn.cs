using Hearth;

/// <summary>Lets an image over the screen fade away, then switches its own object off.</summary>
[ScriptVisible]
public class ScreenFadeIn : Behaviour
{
    [Stored] public Image? image;

    /// <summary>Its alpha is where the fade begins.</summary>
    [Stored] public Color initColor;

    /// <summary>Alpha that goes in each frame, however long that is.</summary>
    [Stored] public float speed = 0.01f;

    private float _alpha = 1;

    /// <summary>For the next fade; a text that is no colour changes nothing.</summary>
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
