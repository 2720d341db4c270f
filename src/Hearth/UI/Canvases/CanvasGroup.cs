namespace Hearth;

/// <summary>Fades its object and everything below together. At alpha 0, none of it can be hit.</summary>
public sealed class CanvasGroup : Component
{
    private float _alpha = 1;

    [Stored]
    public float Alpha
    {
        get => _alpha;
        set
        {
            value = Math.Clamp(value, 0, 1);
            if (_alpha == value)
                return;
            _alpha = value;
            Canvas.FindFrom(Transform)?.Surface.MarkPoses();
        }
    }

    /// <summary>Product of the alphas of all groups above an object.</summary>
    public static float AlphaAbove(Transform transform)
    {
        var alpha = 1f;
        for (var at = transform.Parent; at is not null; at = at.Parent)
            if (at.SceneObject.GetComponent<CanvasGroup>() is { Enabled: true } group)
                alpha *= group.Alpha;
        return alpha;
    }

    protected internal override void OnEnabled() => Canvas.FindFrom(Transform)?.Surface.MarkTree();

    protected internal override void OnDisabled() => Canvas.FindFrom(Transform)?.Surface.MarkTree();
}
