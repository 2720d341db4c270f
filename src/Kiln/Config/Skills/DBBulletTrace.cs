/*
 * Loads the bullet table into records that GetBulletInfo finds by the "type_idx" column. Read
 * converts the table's whole numbers to units and seconds and completes the file names of effects
 * and sounds, so that users of a record need no further conversion. P1, P2 and P3 are passed on as
 * raw text.
 */
using zr;

/// <summary>Bullets of skills: how they fly and hit.</summary>
public class DBBulletTrace(string fileName, string tableName)
    : WholeTableResource<uint, DBBulletTrace.BulletInfo>(fileName, tableName, bullet => bullet.ID)
{
    /// <summary>Ways of flying.</summary>
    public enum BulletTypes
    {
        BT_NONE = 0,
        BT_DIRECTION = 1,
        BT_BIND = 2,
        BT_IMMEDIATE = 3,
        BT_LINK = 4,
        BT_PARABOLA = 5,
    }

    /// <summary>A bullet, in units and seconds.</summary>
    public class BulletInfo
    {
        public uint ID;
        public BulletTypes BulletType;
        public float OffsetX;
        public float OffsetY;
        public float OffsetZ;
        public float HitOffsetX;
        public float HitOffsetY;
        public float HitOffsetZ;
        public float FlySpeed;
        public float FlyMaxTime;
        public string AttackEffect = "";
        public string AttackSound = "";
        public string P1 = "";
        public string P2 = "";
        public string P3 = "";
        public string HitEffect = "";
        public float HitEffectTime;
    }

    public static DBBulletTrace? GetInstance() => DBManager.Instance.GetDB<DBBulletTrace>();

    public BulletInfo? GetBulletInfo(uint uiKey) => Find(uiKey);

    /// <summary>
    /// Distances and speed are stored in hundredths and the flying time in thousandths: an offset_x
    /// of 150 becomes 1.5 units, a max_time of 2500 becomes 2.5 seconds. hit_effect_time is the
    /// exception and is taken unscaled.
    /// </summary>
    protected override BulletInfo Read(TableCursor row) => new()
    {
        ID = row.Uint("type_idx"),
        BulletType = (BulletTypes)row.Uint("bullet_type"),
        OffsetX = row.Int("offset_x") * 0.01f,
        OffsetY = row.Int("offset_y") * 0.01f,
        OffsetZ = row.Int("offset_z") * 0.01f,
        HitOffsetX = row.Int("hit_offset_x") * 0.01f,
        HitOffsetY = row.Int("hit_offset_y") * 0.01f,
        HitOffsetZ = row.Int("hit_offset_z") * 0.01f,
        FlySpeed = row.Int("speed") * 0.01f,
        FlyMaxTime = row.Int("max_time") * 0.001f,
        AttackEffect = WithEnding(row.Text("effect_file"), ".template"),
        AttackSound = WithEnding(row.Text("sound_file").Trim(), ".mp3"),
        P1 = row.Text("p1"),
        P2 = row.Text("p2"),
        P3 = row.Text("p3"),
        HitEffect = WithEnding(row.Text("hit_effect_file"), ".template"),
        HitEffectTime = row.StrictFloat("hit_effect_time"),
    };

    /// <summary>
    /// An empty name stays empty, so that no file shows as an empty string and not as a bare
    /// ending. The sound name is trimmed before it gets here, so a cell of blanks counts as empty
    /// too.
    /// </summary>
    private static string WithEnding(string file, string ending) => file.Length == 0 ? "" : file + ending;
}
