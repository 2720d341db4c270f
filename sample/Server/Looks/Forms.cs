using Net;

namespace Kiln.Sample.Server;

/// <summary>The other shapes that buffs give to players: a beast's, and the mecha form. Each has its own skills.</summary>
[Service]
public sealed class Forms
{
    /// <summary>The kind of slot for the skills of the mecha form.</summary>
    private const uint MechaSkills = 6;

    private readonly Tables _tables;
    private readonly Buffs _buffs;
    private readonly Mounts _mounts;
    private readonly HashSet<uint> _mechaSkills;

    public Forms(Players players, Buffs buffs, Blows blows, Mounts mounts, Tables tables, TableFile file)
    {
        (_tables, _buffs, _mounts) = (tables, buffs, mounts);
        _mechaSkills = [.. file.Rows("data_all_skill").Where(row => row.Id("set_slot_type") == MechaSkills).Select(row => row.Id("sub_id"))];

        buffs.Giving += OnGiving;
        buffs.Ended += (unit, row) => SetMecha(unit, row, false);
        blows.Echoing += OnCast;
        // The brief is saved, but the buff is not.
        players.Entered += player => player.Brief.war?.is_henshin = 0;
    }

    private uint MechaBuff => _tables.Id("GAME_HENSHIN_SKILL_TO_BUFF");

    private uint EnteringSkill => _tables.Id("GAME_HENSHIN_SHIFT_SKILL_ID");

    private uint LeavingSkill => _tables.Id("GAME_HENSHIN_UNSHIFT_SKILL_ID");

    public static bool IsInOtherShape(Player player) => IsMecha(player) || BeastShapeOf(player) != 0;

    /// <summary>In another shape, a player has that shape's skills instead of the learned ones.</summary>
    public bool MayCast(Player player, SkillRow skill)
    {
        if (BeastShapeOf(player) is not 0 and var shape)
            return _tables.Actors[shape].Skills.Any(known => known.Id == skill.Id);
        if (IsMecha(player))
            return skill.Id == LeavingSkill || _mechaSkills.Contains(skill.Id);
        return skill.Id == EnteringSkill ? player.Brief.henshin_shows.Count > 0 : Skills.Knows(player, skill.LearnedAs);
    }

    private static bool IsMecha(Player player) => player.Brief.war is { is_henshin: 1 };

    private static uint BeastShapeOf(Player player) => player.Buffs.FindLast(buff => buff.Row.Shape != 0)?.Row.Shape ?? 0;

    private void OnGiving(Unit unit, BuffRow row)
    {
        if (row.Shape != 0 || row.Id == MechaBuff)
            _mounts.Unseat(unit);
        SetMecha(unit, row, true);
    }

    private void OnCast(Cast cast)
    {
        if (cast.Skill.Id == LeavingSkill && cast.Caster.Buffs.Find(buff => buff.Row.Id == MechaBuff) is { } form)
            _buffs.Remove(cast.Caster, form);
    }

    private void SetMecha(Unit unit, BuffRow row, bool isMecha)
    {
        if (row.Id != MechaBuff || unit is not Player { Brief.henshin_shows.Count: > 0 } player)
            return;
        var war = player.CurrentBrief().war!;
        war.is_henshin = isMecha ? 1u : 0;
        player.ShowBrief();
        player.Show(new S2CNwarHenshin { uuid = player.Uuid, is_henshin = war.is_henshin });
    }
}
