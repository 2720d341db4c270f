using System.Numerics;
using Hearth;

/// <summary>An effect that starts at a frame of an animation.</summary>
public partial class TriggerSetting
{
    /// <summary>Frames at 30 a second.</summary>
    [Stored] public float StartFrame;

    [Stored] public string EffectPath = "";
    [Stored] public string LowEffectPath = "";
    [Stored] public Vector3 EffectScale = Vector3.One;

    /// <summary>Seconds.</summary>
    [Stored] public float LifeTime;

    /// <summary>Stays where it began instead of following its bone.</summary>
    [Stored] public bool InWorld;

    [Stored] public bool InterrputEnable = true;
    [Stored] public bool OnlyLocalPlayer;

    public string SuitEffectPath(int level) => level != 0 && LowEffectPath.Length > 0 ? LowEffectPath : EffectPath;
}
