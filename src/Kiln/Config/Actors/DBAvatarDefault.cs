/*
 * Loads the default parts for each pair of vocation and gender. AddRow stores a row under its
 * VocationGenderPair, and the overloads of GetAvatarDefaultData convert their arguments step by
 * step until they reach the one that takes such a pair. That one alone reads the dictionary; for a
 * missing pair it logs an error and returns null.
 */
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

    /// <summary>
    /// Without a gender, vocation 0 is looked up with None and the others with BOY, so 3 gives the
    /// male parts of vocation 3. The logged error marks the method as deprecated, and callers of
    /// the enum overload without a gender trigger it too.
    /// </summary>
    public Data? GetAvatarDefaultData(uint vocation)
    {
        GameDebug.LogError("GetAvatarDefaultData(uint vocation) 废弃接口，正式版需要移除");
        return GetAvatarDefaultData(vocation, vocation == 0 ? SexType.None : SexType.BOY);
    }

    /// <summary>
    /// Needed before the rows are read again, since AddRow throws on a pair that is already
    /// present.
    /// </summary>
    public override void Unload() => _defaults.Clear();

    protected override void AddRow(TableCursor row) =>
        _defaults.Add(new VocationGenderPair(row.Uint("vocation"), row.StrictByte("gender")), new Data
        {
            bodyId = row.Uint("body"),
            weaponId = row.Uint("weapon"),
            faceId = row.Uint("face"),
            hairId = row.Uint("hair"),
            default_res = row.Text("default_res"),
            default_res_high = row.Text("default_res_high"),
        });
}
