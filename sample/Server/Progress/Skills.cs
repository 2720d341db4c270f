using Net;

namespace Kiln.Sample.Server;

/// <summary>The skills that roles have learned.</summary>
[Service]
public sealed class Skills
{
    private readonly Dictionary<uint, (uint Vocation, uint Slot)> _learnable;

    public Skills(Players players, Tables tables, TableFile file)
    {
        _learnable = file.ById("data_all_skill", "id", row => (row.Id("require_race"), row.Id("open_hole")));
        players.Entered += player => Teach(player, tables.Vocations[player.Vocation].FirstSkills);
    }

    public IEnumerable<uint> All => _learnable.Keys;

    public static bool Knows(Player player, uint skill) => player.State<S2CSkillsInfo>().skills.Exists(known => known.id == skill);

    /// <summary>Teaches those of the skills that are new to the player and made for his vocation.</summary>
    public void Teach(Player player, IEnumerable<uint> skills)
    {
        foreach (var id in skills.Where(id => IsFor(player, id) && !Knows(player, id)))
        {
            var skill = new PkgSkillsOne { id = id, lv = 1 };
            player.State<S2CSkillsInfo>().skills.Add(skill);
            player.SaveState<S2CSkillsInfo>();
            player.Send(new S2CSkillsInfo { skills = { skill } });
        }
    }

    /// <summary>The player's skill bar, on which each skill has a fixed place.</summary>
    public S2CSkillsUsing BarOf(Player player)
    {
        var bar = new S2CSkillsUsing();
        bar.skills.AddRange(player.State<S2CSkillsInfo>().skills
            .Select(skill => new PkgSkillsPos { id = skill.id, pos = _learnable.GetValueOrDefault(skill.id).Slot })
            .Where(skill => skill.pos > 0));
        return bar;
    }

    private bool IsFor(Player player, uint skill) =>
        _learnable.TryGetValue(skill, out var row) && (row.Vocation == 0 || row.Vocation == player.Vocation);
}
