namespace zr;

/// <summary>Where the numbers and words of a fight appear, by kind of effect.</summary>
public class DBFightFlyWord : Singleton<DBFightFlyWord>
{
    /// <summary>Where the numbers or words of one kind appear.</summary>
    public class DBFightFlyWordISev
    {
        public int Id;

        /// <summary>Whether the numbers or words appear in the middle of the screen instead of at a bone.</summary>
        public bool IsScreenCenterBone;

        public string Bone = "";
        public float XOffset;
        public float YOffset;
    }

    private readonly Dictionary<int, DBFightFlyWordISev?> _places = [];

    public DBFightFlyWordISev? GetFightFlyWordInfo(int effect_type)
    {
        if (!_places.TryGetValue(effect_type, out var place))
            _places.Add(effect_type, place = Read(effect_type));
        return place;
    }

    private static DBFightFlyWordISev? Read(int effectType)
    {
        var rows = DBManager.Instance.QuerySqliteRow<string>(GlobalConfig.DBFile, "data_fight_fly_word", "id", $"{effectType}");
        if (rows.Count == 0)
            return null;

        var bone = rows[0]["bone"];
        return new DBFightFlyWordISev
        {
            Id = effectType,
            Bone = bone,
            IsScreenCenterBone = bone == "screen_center",
            XOffset = DBTextResource.ParseI(rows[0]["xOffset"]),
            YOffset = DBTextResource.ParseI(rows[0]["yOffset"]),
        };
    }
}
