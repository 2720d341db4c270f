using System.Numerics;
using Hearth;

namespace zr;

/// <remarks>A walker faces a new way within a frame. So that the eye can follow, its model alone swings round after it.</remarks>
public partial class ActorMachine
{
    /// <summary>Of what is left of a swing, so many times as much is done in a second.</summary>
    private const float SwingEase = 9;

    /// <summary>Degrees a second.</summary>
    private const float SlowestSwing = 360;

    /// <summary>None while the model faces as the actor does.</summary>
    private Transform? _swinging;

    /// <summary>Of the model: its own rotation below the actor, and the one in the world that is seen now.</summary>
    private Quaternion _restRotation, _shownRotation;

    /// <summary>Before the actor turns.</summary>
    private void BeginSwing()
    {
        if (_swinging == null && _owner.GetModel()?.Transform is { } model)
            (_swinging, _restRotation, _shownRotation) = (model, model.LocalRotation, model.Rotation);
    }

    /// <summary>A blow, or a change of model, ends it at once.</summary>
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

    /// <summary>Also due before the model leaves the actor, since its rest is a rotation below the actor.</summary>
    internal void EndSwing()
    {
        if (_swinging.IsAlive())
            _swinging.LocalRotation = _restRotation;
        _swinging = null;
    }
}
