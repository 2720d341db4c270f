/*
 * Blends the position between two points, in world or parent space as worldSpace says. Both forms
 * of Begin go through MoveTo, which takes the current position as the start.
 */
using System.Numerics;
using Hearth;

namespace zr.ui.wui;

/// <summary>Moves its object.</summary>
[ScriptVisible]
public class TweenPosition : StraightTween<Vector3>
{
    /// <summary>Whether the positions are in world coordinates; otherwise they are relative to the parent.</summary>
    [Stored] public bool worldSpace;

    public override Vector3 value
    {
        get => worldSpace ? Transform.Position : Transform.LocalPosition;
        set
        {
            if (worldSpace)
                Transform.Position = value;
            else
                Transform.LocalPosition = value;
        }
    }

    public Vector3 position
    {
        get => value;
        set => this.value = value;
    }

    /// <summary>
    /// Leaves worldSpace as the component has it, and pos is read in that space.
    /// </summary>
    public static TweenPosition Begin(SceneObject go, float duration, Vector3 pos) =>
        Begin<TweenPosition>(go, duration).MoveTo(pos);

    public static TweenPosition Begin(SceneObject go, float duration, Vector3 pos, bool worldSpace)
    {
        var tween = Begin<TweenPosition>(go, duration);
        // Must be set before MoveTo, which reads the start through value; otherwise from and to
        // could be in different spaces.
        tween.worldSpace = worldSpace;
        return tween.MoveTo(pos);
    }

    /// <summary>
    /// An unclamped factor above 1 carries the object past the target.
    /// </summary>
    protected override void OnUpdate(float factor, bool isFinished) => value = from * (1 - factor) + to * factor;

    private TweenPosition MoveTo(Vector3 pos)
    {
        (from, to) = (value, pos);
        return EndAtOnce(this);
    }
}
