using System.Numerics;
using Hearth;

/// <summary>An effect and a sound that start at a frame of an animation.</summary>
public class TriggerSetting
{
    [Stored] public AnimationClip? Animation;

    /// <summary>Frames at 30 a second.</summary>
    [Stored] public float StartFrame;

    [Stored] public string EffectPath = "";

    /// <summary>A cheaper effect; empty for none.</summary>
    [Stored] public string LowEffectPath = "";

    [Stored] public Vector3 EffectScale = Vector3.One;

    /// <summary>Seconds.</summary>
    [Stored] public float LifeTime;

    [Stored] public Sound? Audio;
    [Stored] public Sound?[] AppendAudios = [];
    [Stored] public Transform? BindBone;

    /// <summary>Stays where it began instead of following its bone.</summary>
    [Stored] public bool InWorld;

    [Stored] public bool InterrputEnable = true;
    [Stored] public bool OnlyLocalPlayer;

    public string SuitEffectPath(bool low) => low && !string.IsNullOrEmpty(LowEffectPath) ? LowEffectPath : EffectPath;
}
