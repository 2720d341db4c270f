using Hearth;

public class CurveShake
{
    public enum ShakeTriggerCondition : byte { SkillNoHitTarget = 0, SkillHitTarget = 1 }
}

public class CameraCurveShake : Behaviour
{
    [Stored] public CurveShake.ShakeTriggerCondition TriggerCondition;
    public void StartShake() { }
}

public class CameraCurveCache : Behaviour
{
    public CameraCurveShake[]? ShakeCache;
}
