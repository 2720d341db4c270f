using System.Numerics;
using Hearth;

/// <summary>Where the joystick beside it rests.</summary>
public class JoystickInfo : Behaviour
{
    [Stored] public Vector3 m_InitPos;
}
