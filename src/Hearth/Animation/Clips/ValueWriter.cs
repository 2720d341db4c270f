/*
 * Moves the curves of value tracks into live objects. Bind finds each track's object, and the
 * constructor looks up the component or field setters once, so that Write, called for each moment
 * of the clip, has only to evaluate and assign. Write chooses the property by the track's value,
 * and Follow merges the curves into a starting value. Components added after binding are not
 * noticed.
 */
using System.Numerics;

namespace Hearth;

/// <summary>Writes the values of one track to its object.</summary>
internal sealed class ValueWriter
{
    private readonly ValueTrack _track;
    private readonly Transform _target;
    /// <summary>
    /// Null for values kept on the transform, and when no fitting component was found; Write then
    /// skips the track.
    /// </summary>
    private readonly Component? _component;
    private readonly Action<object, float>? _setNumber;
    private readonly Action<object, Color>? _setColor;

    private ValueWriter(ValueTrack track, Transform target)
    {
        _track = track;
        _target = target;
        // The order sets the preference: a graphic wins over a renderer, and a canvas group over a
        // graphic.
        _component = track.Value switch
        {
            AnimatedValue.Enabled => target.SceneObject.GetComponent(track.Component),
            AnimatedValue.Color => (Component?)target.GetComponent<Graphic>() ?? target.GetComponent<Renderer>(),
            AnimatedValue.Alpha => (Component?)target.GetComponent<CanvasGroup>() ?? target.GetComponent<Graphic>(),
            _ => null,
        };
        // The last dot parts class from field: "Light.Color" gives "Light" and "Color". Requiring
        // more than 0 rules out both a missing dot and an empty class name.
        if (track.Value == AnimatedValue.Field && track.Component.LastIndexOf('.') is > 0 and var dot)
        {
            _component = target.SceneObject.GetComponent(track.Component[..dot]);
            var field = _component?.Class.Fields.Find(track.Component[(dot + 1)..]);
            (_setNumber, _setColor) = (field?.SetterOf<float>(), field?.SetterOf<Color>());
        }
    }

    /// <summary>Binds tracks to the root and the objects below it; tracks whose object is missing are left out.</summary>
    public static ValueWriter[] Bind(Transform root, ValueTrack[] tracks)
    {
        if (tracks.Length == 0)
            return [];
        var writers = new List<ValueWriter>(tracks.Length);
        foreach (var track in tracks)
        {
            if ((track.Path.Length == 0 ? root : root.Find(track.Path)) is { } target)
                writers.Add(new ValueWriter(track, target));
        }
        return [.. writers];
    }

    public void Write(float time)
    {
        // Writers outlive the frame in which they were bound, so the object may have been
        // destroyed since.
        if (!_target.IsAlive())
            return;
        switch (_track.Value)
        {
            case AnimatedValue.LocalPosition: _target.LocalPosition = Follow(time, _target.LocalPosition); break;
            case AnimatedValue.LocalEulerAngles: _target.LocalEulerAngles = Follow(time, _target.LocalEulerAngles); break;
            case AnimatedValue.LocalScale: _target.LocalScale = Follow(time, _target.LocalScale); break;
            // Without a rect the guard fails, no other case matches, and nothing is written.
            case AnimatedValue.AnchoredPosition when _target.Rect is { } rect:
                rect.AnchoredPosition = Follow(time, rect.AnchoredPosition);
                break;
            case AnimatedValue.SizeDelta when _target.Rect is { } rect: rect.SizeDelta = Follow(time, rect.SizeDelta); break;
            // Starting from one means that a track without keys leaves the object active. A curve
            // from 0 to 1 switches it where it reaches 0.5.
            case AnimatedValue.Active: _target.SceneObject.SetActive(Follow(time, Vector4.One).X >= 0.5f); break;
            case AnimatedValue.Enabled when _component is not null:
                _component.Enabled = Follow(time, Vector4.One).X >= 0.5f;
                break;
            case AnimatedValue.Field:
                // A setter exists only if the component was found, so the component is not null
                // when one is invoked. Colour parts without keys are written as 1, not as their
                // present value.
                _setNumber?.Invoke(_component!, Follow(time, Vector4.One).X);
                _setColor?.Invoke(_component!, Follow(time, Vector4.One));
                break;
            case AnimatedValue.Alpha when _component is CanvasGroup group: group.Alpha = Follow(time, Vector4.One).X; break;
            case AnimatedValue.Alpha when _component is Graphic graphic:
                // Only the alpha is replaced; red, green and blue stay as other code left them.
                graphic.Color = graphic.Color with { A = Follow(time, Vector4.One).X };
                break;
            case AnimatedValue.Color when _component is Graphic graphic:
                graphic.Color = Follow(time, (Vector4)graphic.Color);
                break;
            case AnimatedValue.Color when _component is Renderer { Material: { } material }:
                material.Color = Follow(time, (Vector4)material.Color);
                break;
        }
    }

    private Vector2 Follow(float time, Vector2 old) => Follow(time, new Vector4(old, 0, 0)).AsVector2();

    private Vector3 Follow(float time, Vector3 old) => Follow(time, new Vector4(old, 0)).AsVector3();

    /// <summary>
    /// Replaces just the parts whose curve has keys. With an old position of (5, -12) and only a y
    /// curve, now at -6, the result is (5, -6), so other code can go on driving x.
    /// </summary>
    private Vector4 Follow(float time, Vector4 old)
    {
        var curves = _track.Curves;
        // A vector has four parts, so further curves are ignored; with fewer curves, the remaining
        // parts keep their old value.
        for (var i = 0; i < Math.Min(curves.Length, 4); i++)
        {
            if (curves[i].Keys.Length > 0)
                old[i] = curves[i].Evaluate(time);
        }
        return old;
    }
}
