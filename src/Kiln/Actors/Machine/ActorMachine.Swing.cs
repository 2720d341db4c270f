using System.Numerics;
using Hearth;

namespace zr;

/// <remarks>A walking actor turns almost at once. Only its model swings round more slowly, so that the eye can follow.</remarks>
public partial class ActorMachine
{
    /// <summary>Swing speed per second, as a multiple of the angle left.</summary>
    private const float SwingEase = 9;

    /// <summary>Minimum swing speed, in degrees per second.</summary>
    private const float SlowestSwing = 360;

    /// <summary>The swinging model; null while it is at rest.</summary>
    private Transform? _swinging;

    /// <summary>The model's rest rotation relative to the actor, and its current world rotation.</summary>
    private Quaternion _restRotation, _shownRotation;

    /// <summary>Starts a swing. Must be called before the actor turns.</summary>
    private void BeginSwing()
    {
        if (_swinging == null && _owner.GetModel()?.Transform is { } model)
            (_swinging, _restRotation, _shownRotation) = (model, model.LocalRotation, model.Rotation);
    }

    /// <summary>Swings the model further; the swing ends at once if the actor neither walks nor stands, or has another model.</summary>
    private void Swing(Transform model)
    {
        if (!(IsWalking || IsIdle) || _owner.GetModel()?.Transform != model)
        {
            EndSwing();
            return;
        }

        model.LocalRotation = _restRotation;
        var left = Rotations.Angle(_shownRotation, model.Rotation);
        var step = Math.Max(SlowestSwing, SwingEase * left) * FrameTime;
        if (step < left)
            model.Rotation = _shownRotation = Rotations.TurnTowards(_shownRotation, model.Rotation, step);
        else
            EndSwing();
    }

    /// <summary>Ends the swing. Must be called before the model leaves the actor, since the rest rotation is relative to the actor.</summary>
    internal void EndSwing()
    {
        if (_swinging.IsAlive())
            _swinging.LocalRotation = _restRotation;
        _swinging = null;
    }
}
