using System.Numerics;
using Hearth;

/// <summary>Rest position of the joystick beside it.</summary>
public class JoystickInfo : Behaviour
{
    [Stored] public Vector3 m_InitPos;
}
