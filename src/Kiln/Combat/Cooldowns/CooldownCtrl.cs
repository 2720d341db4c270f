using Hearth;

namespace zr;

/// <summary>An actor's running cooldowns, at most one for each id.</summary>
[ScriptVisible]
public class CooldownCtrl(Actor? owner) : BaseCtrl(owner)
{
    /// <summary>A running cooldown, in whole milliseconds.</summary>
    [ScriptVisible]
    public class CDInstance
    {
        public E_CD_TYPE CD_Type;

        /// <summary>The cooldown's id.</summary>
        public uint type_idx;

        public uint life_time;

        /// <summary>The time passed.</summary>
        public uint time;

        public void Init(CDInfo info) => Init(info, info.CDTime);

        public void Init(CDInfo info, uint CDTime) => (time, type_idx, CD_Type, life_time) = (0, info.CD_Id, info.CDType, CDTime);

        /// <summary>Advances the cooldown; true if it is over. Drops fractions of a millisecond, so that it never ends before the server's.</summary>
        public bool Update()
        {
            time = Math.Min(time + (uint)(Application.Clock.Delta * 1000), life_time);
            return !IsInCD();
        }

        public bool IsInCD() => time < life_time;

        /// <summary>The share of the cooldown that remains.</summary>
        public float GetCDPercent() => Remaining() == 0 ? 0 : 1 - (float)time / life_time;

        public float GetRemainSeconds() => Remaining() / 1000f;

        private uint Remaining()
        {
            time = Math.Min(time, life_time);
            return life_time - time;
        }
    }

    private readonly Dictionary<uint, CDInstance> _running = [];

    public void SetOwner(Actor? owner) => mOwner = owner;

    /// <summary>Starts a cooldown. A running one is left alone.</summary>
    public void StartCD(CDInfo info)
    {
        if (CheckCDInsIsInDic(info))
            return;

        var cooldown = new CDInstance();
        cooldown.Init(info);
        AddToInsDic(cooldown);
    }

    public void RemoveCD(CDInfo info) => RemoveCDInsFromDic(info);

    public void ReduceCD(CDInfo info, uint ms)
    {
        if (GetCDInstance(info) is not { } cooldown)
            return;
        if (ms > cooldown.life_time)
            GameDebug.LogError("Reduce error, reduce time is larger than cur time");
        cooldown.life_time -= Math.Min(ms, cooldown.life_time);
    }

    public CDInstance? GetCDInstance(CDInfo info) => _running.GetValueOrDefault(info.CD_Id);

    public bool IsInCD(CDInfo info) => GetCDInstance(info)?.IsInCD() == true;

    public void ClearCDCache() => _running.Clear();

    public bool CheckCDInsIsInDic(CDInfo info) => _running.ContainsKey(info.CD_Id);

    public void AddToInsDic(CDInstance cooldown) => _running.TryAdd(cooldown.type_idx, cooldown);

    public void RemoveCDInsFromDic(CDInfo info) => _running.Remove(info.CD_Id);

    public void RemoveCDInsFromDic(CDInstance cooldown) => _running.Remove(cooldown.type_idx);

    public override void Update()
    {
        if (_running.Count == 0)
            return;

        // Entries may be removed from a dictionary during enumeration.
        foreach (var cooldown in _running.Values)
        {
            if (cooldown.Update())
                RemoveCDInsFromDic(cooldown);
        }
    }
}
