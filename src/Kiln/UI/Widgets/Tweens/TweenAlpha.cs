using Hearth;

namespace zr.ui.wui;

/// <summary>Fades the graphics on its object and everything below it.</summary>
[ScriptVisible]
public class TweenAlpha : UITweener
{
    [Stored] public float from = 1;
    [Stored] public float to = 1;

    /// <summary>If false, only the graphic on the object itself fades.</summary>
    [Stored] public bool includeChild = true;

    private Graphic[]? _graphics;

    private Graphic[] Graphics => _graphics ??= SceneObject.GetComponentsInChildren<Graphic>(includeInactive: true);

    /// <summary>Alpha of the first graphic; 1 if there is none.</summary>
    public float value
    {
        get => Graphics is [var first, ..] ? first.Color.A : 1;
        set
        {
            for (var i = 0; i < (includeChild ? Graphics.Length : Math.Min(Graphics.Length, 1)); i++)
                if (includeChild || Graphics[i].SceneObject == SceneObject)
                    Graphics[i].Color = Graphics[i].Color with { A = value };
        }
    }

    public static TweenAlpha Begin(SceneObject go, float duration, float alpha)
    {
        var tween = Begin<TweenAlpha>(go, duration);
        (tween.from, tween.to) = (tween.value, alpha);
        return EndAtOnce(tween);
    }

    /// <summary>Finds the graphics, unless they are already known.</summary>
    public void Cache() => _ = Graphics;

    /// <summary>Finds the graphics again.</summary>
    public void TryCache()
    {
        _graphics = null;
        Cache();
    }

    public override void SetStartToCurrentValue() => from = value;

    public override void SetEndToCurrentValue() => to = value;

    protected override void OnUpdate(float factor, bool isFinished) => value = float.Lerp(from, to, Math.Clamp(factor, 0, 1));
}
