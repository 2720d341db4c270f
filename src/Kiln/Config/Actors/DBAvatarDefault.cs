namespace zr;

/// <summary>Parts that a player's figure wears by default.</summary>
public class DBAvatarDefault(string fileName, string tableName) : DBSqliteTableResource(fileName, tableName)
{
    /// <summary>Default parts of one vocation and gender.</summary>
    public class Data
    {
        public uint bodyId;
        public uint weaponId;
        public uint faceId;
        public uint hairId;
        public uint wingId;
        public string default_res = "";
        public string default_res_high = "";
    }

    private readonly Dictionary<VocationGenderPair, Data> _defaults = [];

    public Data? GetAvatarDefaultData(VocationGenderPair vocationGenderPair)
    {
        if (_defaults.TryGetValue(vocationGenderPair, out var data))
            return data;

        GameDebug.LogError("VocationGenderPair error, ID: " + vocationGenderPair);
        return null;
    }

    public Data? GetAvatarDefaultData(uint vocation, SexType sexType) =>
        GetAvatarDefaultData(DBVocationInfo.GetVocationKey(vocation, sexType));

    public Data? GetAvatarDefaultData(Actor.EVocationType vocation, SexType sexType) =>
        GetAvatarDefaultData((uint)vocation, sexType);

    public Data? GetAvatarDefaultData(uint vocation, byte sexType) => GetAvatarDefaultData(vocation, (SexType)sexType);

    public Data? GetAvatarDefaultData(Actor.EVocationType eVocationType) => GetAvatarDefaultData((uint)eVocationType);

    public Data? GetAvatarDefaultData(uint vocation)
    {
        GameDebug.LogError("GetAvatarDefaultData(uint vocation) 废弃接口，正式版需要移除");
        return GetAvatarDefaultData(vocation, vocation == 0 ? SexType.None : SexType.BOY);
    }

    public override void ParseData(TableCursor? reader)
    {
        if (reader is not { HasRows: true })
            return;

        _defaults.Clear();
        while (reader.Read())
        {
            _defaults.Add(new VocationGenderPair(reader.Uint("vocation"), reader.StrictByte("gender")), new Data
            {
                bodyId = reader.Uint("body"),
                weaponId = reader.Uint("weapon"),
                faceId = reader.Uint("face"),
                hairId = reader.Uint("hair"),
                default_res = reader.Text("default_res"),
                default_res_high = reader.Text("default_res_high"),
            });
        }
    }
}
