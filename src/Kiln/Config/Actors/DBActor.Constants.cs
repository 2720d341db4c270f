namespace zr;

/// <remarks>Numbers that the movement and actor code share.</remarks>
public partial class DBActor
{
    public const float ANGLE_TO_RADIAN = 0.017453292f;
    public const float RADIAN_TO_ANGLE = 57.29578f;

    /// <summary>Bits of the actor controllers that run in a frame.</summary>
    public const uint UF_NONE = 0;
    public const uint UF_ACTION = 1;
    public const uint UF_ANIMATION = 2;
    public const uint UF_MOVE = 4;
    public const uint UF_ATTACK = 8;
    public const uint UF_BEATTACK = 16;
    public const uint UF_SKILL = 32;
    public const uint UF_AI = 64;
    public const uint UF_BUFF = 128;
    public const uint UF_BATTLESTATE = 256;
    public const uint UF_ALL = uint.MaxValue;

    public static float SpeedUpMinDis = 0.5f;
    public static float SpeedUpMaxDis = 15;
    public static ushort Gravity = 50;
    public static float MinimumAngle = 2;
    public static float MinimumDistance = 0.05f;
    public static float MinDisToGround = 0.0001f;
}
