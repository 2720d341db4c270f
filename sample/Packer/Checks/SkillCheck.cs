namespace Packer.Checks;

/// <summary>Finds skills that have victims, but no row for how these take the blow, or for what it does.</summary>
internal static class SkillCheck
{
    private static readonly string[] _needed = ["data_battle_fx", "rule_skill"];

    public static IEnumerable<string> Find(WorldSources world) =>
        from table in _needed
        let known = world.Cells(table, "id")
        from skill in world.Rows("data_skill", "id", "skip_effect_check")
        where skill.Cells[1] != "1" && !known.Contains(skill.Cells[0])
        select $"{skill.Place}: skill {skill.Cells[0]} has no row in {table}; without victims it needs skip_effect_check 1";
}
