using Net;

namespace Kiln.Sample.Server;

/// <summary>Puts parts on a role's figure and takes them off: clothes, companions, footprints, mecha parts.</summary>
[Service]
public sealed class Wardrobe
{
    /// <summary>Stored beside a mecha part in a brief: shows the part's effect.</summary>
    private const ulong WithEffect = 1;

    private readonly Dictionary<uint, (uint Place, bool IsMecha, uint Vocation, uint Gender)> _parts;
    private readonly HashSet<uint> _withSuitEffect;

    public Wardrobe(TableFile file)
    {
        _parts = file.ById("avatar_part", "id", row => (row.Id("part"), row.Flag("show_type"), row.Id("vocation"), row.Id("gender")));
        _withSuitEffect = [.. file.Rows("suit_effect").Select(row => row.Id("id"))];
    }

    /// <summary>Puts on the parts made for the player's figure; each replaces what he wears in the same place.</summary>
    public void Wear(Player player, params uint[] parts)
    {
        var brief = player.Brief;
        foreach (var part in parts.Where(part => Suits(brief, part)))
        {
            Remove(brief, other => _parts.GetValueOrDefault(other).Place == _parts[part].Place);
            if (_parts[part].IsMecha)
                brief.henshin_shows.Add(new PkgKv { k = part, v = WithEffect });
            else
                brief.shows.Add(part);
            if (_withSuitEffect.Contains(part))
                brief.effects.Add(part);
        }
        player.BriefChanged();
    }

    public void TakeOff(Player player, params uint[] parts)
    {
        Remove(player.Brief, parts.Contains);
        player.BriefChanged();
    }

    private bool Suits(PkgPlayerBrief brief, uint part) =>
        _parts[part] is var (_, _, vocation, gender) && (vocation == 0 || vocation == brief.rid) && (gender == 0 || gender == brief.gender);

    private static void Remove(PkgPlayerBrief brief, Predicate<uint> isMeant)
    {
        brief.shows.RemoveAll(isMeant);
        brief.effects.RemoveAll(isMeant);
        brief.henshin_shows.RemoveAll(part => isMeant(part.k));
    }
}
