/*
 * Compares the rows of skills with the tables that battles need, and the movements of each actor's
 * skills with the members of its model. The two passes are independent and lazy. Both read cells
 * by position, in the order in which the columns are passed to Rows, so a change to a column list
 * must be carried over to the indexes.
 */
using Packer.Models;

namespace Packer.Checks;

/// <summary>Finds skills that would do nothing, and actors that cannot perform theirs.</summary>
internal static class SkillCheck
{
    /// <summary>The tables that say how victims take a blow, and what it does.</summary>
    private static readonly string[] _needed = ["data_battle_fx", "rule_skill"];

    public static IEnumerable<string> Find(WorldSources world) => FindIdle(world).Concat(FindStiff(world));

    /// <summary>
    /// A table without rows is passed over, or else every active skill without the flag would be
    /// reported. A skill missing from both tables gets two messages.
    /// </summary>
    private static IEnumerable<string> FindIdle(WorldSources world) =>
        from table in _needed
        let known = world.Cells(table, "id")
        where known.Count > 0
        from skill in world.Rows("data_skill", "id", "action_type", "skip_effect_check")
        where skill.Cells[1] == "active" && skill.Cells[2] != "1" && !known.Contains(skill.Cells[0])
        select $"{skill.Place}: skill {skill.Cells[0]} has no row in {table}; without victims it needs skip_effect_check 1";

    private static IEnumerable<string> FindStiff(WorldSources world)
    {
        var models = world.Rows("model", "id", "model").ToLookup(row => row.Cells[0], row => $"Assets/Res/{row.Cells[1]}{ModelSources.Ending}");
        var movements = world.Rows("data_skill", "id", "skill_ani").ToLookup(row => row.Cells[0], row => row.Cells[1]);
        // Cells 0 and 1 are the model and the name, hence Skip(2) before the eight skills. Lookups
        // give nothing for an unknown key, so empty skill cells and unknown models drop out
        // without a message, as do models that lack the animator member.
        return from actor in world.Rows("data_actor", ["model_id", "name", .. Enumerable.Range(0, 8).Select(place => $"skill_idx_{place}")])
               from model in models[actor.Cells[0]]
               let known = world.MembersOf(model)
               where known.Contains(ModelWriter.AnimatorMember)
               from movement in actor.Cells.Skip(2).SelectMany(skill => movements[skill])
               where movement.Length > 0 && !known.Contains(movement)
               select $"{actor.Place}: {actor.Cells[1]} has a skill with the movement '{movement}', but {model} has none";
    }
}
