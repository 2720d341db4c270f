using System.Globalization;
using Hearth;

namespace zr;

/// <summary>What the tables say about the target of the player's team.</summary>
[ScriptVisible]
public static class TeamHelper
{
    /// <summary>0 if the target is not an instance.</summary>
    public static uint GetTeamTargetInstanceId() => Read("dungeon_id") ?? 0;

    public static uint GetTeamTargetMemberLimit() => Read("member_limit") ?? GameConstHelper.GetUint("GAME_TEAM_MEMBER_LIMIT");

    private static uint? Read(string column) =>
        DBManager.Instance.QuerySqliteField<string>(
            GlobalConfig.DBFile, "data_team_target", "id", TeamManager.Instance.TargetId, column) is [var cell, ..]
        && uint.TryParse(cell, CultureInfo.InvariantCulture, out var number) ? number : null;
}
