/*
 * Reads how a target reacts to a skill's hit when that skill is first looked up, then keeps the
 * record until Unload. Find queries the row by id and Read builds the record, leaving the optional
 * effect and sound to ReadEffect. Read uses strict cell reads: a malformed number throws before
 * anything is stored, so the next lookup queries again.
 */
using zr;

/// <summary>How targets react when a skill hits them: flight, effect and sound.</summary>
public class DBBattleFx(string fileName, string tableName)
    : KeyedTableResource<uint, DBBattleFx.BattleFxInfo>(fileName, tableName, "id")
{
    /// <summary>The reaction to one skill.</summary>
    public class BattleFxInfo
    {
        /// <summary>Seconds from the cast to the hit.</summary>
        public float HitDelayTime;

        /// <summary>
        /// The initial values here and below hold only for a record created without Read, which
        /// sets all of these fields from the row.
        /// </summary>
        public bool IsFlying = true;

        /// <summary>Degrees.</summary>
        public float FlyingAngle = 60;

        public float FlyingXSpeed = 15;
        public float FlyingXFric = 15;

        /// <summary>Null if the hit has neither an effect nor a sound.</summary>
        public AnimationEffect.ResInitData? BeattackEffectData;
    }

    public static DBBattleFx? Instance => DBManager.Instance.GetDB<DBBattleFx>();

    public BattleFxInfo? GetBattleFxInfo(uint uiKey) => Find(uiKey);

    /// <summary>
    /// The hit time is stored in thousandths of a second, so 250 becomes 0.25.
    /// </summary>
    protected override BattleFxInfo Read(TableCursor row) => new()
    {
        HitDelayTime = row.StrictUshort("hit_time") * 0.001f,
        IsFlying = row.StrictUshort("is_flying") == 1,
        FlyingAngle = row.StrictFloat("flying_angle"),
        FlyingXSpeed = row.StrictFloat("flying_xspeed"),
        FlyingXFric = row.StrictFloat("flying_xfric"),
        BeattackEffectData = ReadEffect(row),
    };

    private static AnimationEffect.ResInitData? ReadEffect(TableCursor row)
    {
        var effect = row.Text("under_attack_effect");
        var sound = row.Text("under_attack_sound");
        if (effect.Length == 0 && sound.Length == 0)
            return null;

        // A sound "hit" becomes "hit.mp3", and no sound stays empty instead of a bare ".mp3". A
        // lifetime of 1500 becomes 1.5. An empty or malformed follow_target falls back to 1 and so
        // follows, while auto_scale must hold 1 to be on.
        return new AnimationEffect.ResInitData
        {
            BindNode = row.Text("bind_node"),
            Effect = effect,
            Audio = sound.Length == 0 ? "" : sound + ".mp3",
            EndTime = row.Float("under_attack_effect_lifetime") * 0.001f,
            FollowTarget = row.Ushort("follow_target", 1) == 1,
            AutoScale = row.Ushort("auto_scale") == 1,
        };
    }
}
