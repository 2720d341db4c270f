using System.Numerics;

namespace zr;

/// <summary>Moves the local player up or down a wall. Not built yet.</summary>
public class ClimbCtrl(Actor owner) : BaseCtrl(owner)
{
    public bool ClimbTo(string animationName, Vector3 target, float duration, float speedFactor) => false;
}
