using System.Globalization;
using System.Numerics;
using Hearth;
using Tessel;

namespace zr.Dungeon;

/// <summary>Looks up places in a level, and adds models and triggers to its objects. Without level data, the current level is used.</summary>
/// <remarks>The position of a missing node is the zero point.</remarks>
[ScriptVisible]
public static partial class LevelObjectHelper
{
    public static Vector3 GetMonsterPosition(uint id, Data? data = null) => OrCurrent(data).GetNode<MonsterBase>((int)id)?.Position ?? Vector3.Zero;

    /// <summary>Positions of this actor's single monsters and of the groups that contain it, in the order of the file.</summary>
    public static List<Vector3> GetMonsterPositionsByActorId(uint actorId, Data? data = null) =>
        [.. OrCurrent(data).NodesOf<MonsterBase>().Where(node => Holds(node, actorId)).Select(node => node.Position)];

    /// <summary>The position nearest to the local player, or the first one if there is no player.</summary>
    public static Vector3 GetNearestMonsterPositionByActorId(uint actorId, Data? data = null)
    {
        var positions = GetMonsterPositionsByActorId(actorId, data);
        return positions.Count > 0 && Game.Instance.GetLocalPlayer()?.Trans is { } player
            ? positions.MinBy(position => Vector3.Distance(position, player.Position))
            : positions.FirstOrDefault();
    }

    /// <summary>The actor ids of all single monsters that are bosses.</summary>
    public static List<uint> GetBossMonsterList(Data? data = null) =>
        [.. OrCurrent(data).NodesOf<MonsterBase>().OfType<Tessel.Monster>().Select(monster => monster.ExcelId).Where(id => ActorHelper.IsBoss(id))];

    /// <summary>float.MaxValue without the player or the tag.</summary>
    public static float GetDistanceBetweenLocalPlayerAndTag(uint id, Data? data = null) =>
        Game.Instance.GetLocalPlayer()?.Trans is { } player && OrCurrent(data).GetNode<Tag>((int)id) is { } tag
            ? Vector3.Distance(player.Position, tag.Position)
            : float.MaxValue;

    public static List<Vector3> GetTagPositionsByType(string type, Data? data = null) =>
        DataHelper.GetTagListByType(OrCurrent(data), type).ConvertAll(tag => tag.Position);

    public static Vector3 GetTagPosition(uint id, Data? data = null) => OrCurrent(data).GetNode<Tag>((int)id)?.Position ?? Vector3.Zero;

    /// <summary>The position of a tag given as its type and id, such as special_pos_12.</summary>
    /// <remarks>If the given type and the tag's own differ in length, only the letters of the shorter one must match.</remarks>
    public static Vector3 GetTagPosition(string idAndType, Data? data = null)
    {
        var split = idAndType.LastIndexOf('_');
        var digits = string.Concat(idAndType[(split + 1)..].Where(char.IsAsciiDigit));
        var id = int.TryParse(digits, CultureInfo.InvariantCulture, out var number) ? number : -1;
        if (OrCurrent(data).GetNode<Tag>(id) is not { } tag)
            return Vector3.Zero;

        var compared = Math.Min(Math.Max(split, 0), tag.Type?.Length ?? 0);
        return idAndType.AsSpan(0, compared).SequenceEqual(tag.Type.AsSpan(0, compared)) ? tag.Position : Vector3.Zero;
    }

    /// <param name="key">Number of the starting place in the current level, from 1.</param>
    public static Quaternion GetBornPosRotation(int key)
    {
        if (DataHelper.GetTagListByType(OrCurrent(null), Tag.BornPos).ElementAtOrDefault(key - 1) is { } tag)
            return tag.Rotation;

        GameDebug.LogError($"GetBornPosRotation: can't find born_pos tag, key is {key}");
        return Quaternion.Identity;
    }

    private static Data OrCurrent(Data? data) => data ?? DataManager.Instance.Data;

    private static bool Holds(MonsterBase node, uint actorId) => node switch
    {
        Tessel.Monster monster => monster.ExcelId == actorId,
        MonsterGroup group => DBManager.Instance.QuerySqliteField<string>(GlobalConfig.DBFile, "data_monster", "id", group.ExcelId, "actor")
            .Exists(actor => (uint.TryParse(actor, CultureInfo.InvariantCulture, out var id) ? id : 0) == actorId),
        _ => false,
    };
}
