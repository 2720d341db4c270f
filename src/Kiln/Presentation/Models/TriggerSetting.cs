using System.Numerics;
using Hearth;

/// <summary>An effect and a sound that start at a frame of an animation.</summary>
public class TriggerSetting
{
    [Stored] public AnimationClip? Animation;

    /// <summary>Frame of the animation, at 30 per second.</summary>
    [Stored] public float StartFrame;

    [Stored] public string EffectPath = "";

    /// <summary>Path of a cheaper effect; empty if there is none.</summary>
    [Stored] public string LowEffectPath = "";

    [Stored] public Vector3 EffectScale = Vector3.One;

    /// <summary>Lifetime in seconds.</summary>
    [Stored] public float LifeTime;

    [Stored] public Sound? Audio;
    [Stored] public Sound?[] AppendAudios = [];
    [Stored] public Transform? BindBone;

    /// <summary>The effect stays in place instead of following its bone.</summary>
    [Stored] public bool InWorld;

    [Stored] public bool InterrputEnable = true;
    [Stored] public bool OnlyLocalPlayer;

    public string SuitEffectPath(bool low) => low && !string.IsNullOrEmpty(LowEffectPath) ? LowEffectPath : EffectPath;
}
