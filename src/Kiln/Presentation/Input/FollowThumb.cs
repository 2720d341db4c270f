using System.Numerics;
using Hearth;

/// <summary>Turns a marker on the joystick so that its x axis points to the thumb.</summary>
public class FollowThumb : Behaviour
{
    [Stored] public Transform? m_Background;
    [Stored] public Transform? m_Thumb;

    private Vector3 _thumbPlace;

    protected override void OnUpdate()
    {
        if (!m_Thumb.IsAlive() || !m_Background.IsAlive() || Vectors.Near(m_Thumb.Position, _thumbPlace))
            return;
        _thumbPlace = m_Thumb.Position;
        Transform.Rotation = Rotations.Between(Vector3.UnitX, Vectors.Normalize(_thumbPlace - m_Background.Position));
    }
}
