using Net;
using zr;

namespace Kiln.Sample.Server;

/// <summary>Knows each player's companions. A companion is no unit here: clients create it from its owner's brief.</summary>
[Service]
public sealed class Companions
{
    /// <summary>The origin that marks a companion's casts and hits.</summary>
    public const uint Origin = 1;

    private const uint CompanionSystem = 10;

    /// <summary>The ways to unlock a companion.</summary>
    private const uint WithTheSystem = 0, ByGoods = 3;

    /// <summary>The greatest distance between the owner and a companion's target.</summary>
    private const float Reach = 25;

    private readonly Dictionary<uint, uint[]> _skills;
    private readonly Blows _blows;
    private readonly Sides _sides;
    private readonly Tables _tables;
    private readonly GameClock _clock;

    public Companions(Systems systems, Belongings belongings, Blows blows, Sides sides, Tables tables, TableFile file, GameClock clock)
    {
        (_blows, _sides, _tables, _clock) = (blows, sides, tables, clock);
        _skills = file.ById("data_pet", "id", row => FirstsOf(row, "skills"));
        foreach (var row in file.Rows("data_pet"))
        {
            var pet = row.Id("id");
            switch (row.Id("unlock_type"))
            {
                case WithTheSystem:
                    systems.Opened += (player, system) => GiveIf(system == CompanionSystem, player, pet);
                    break;
                case ByGoods when FirstsOf(row, "unlock_condition") is [var call, ..]:
                    belongings.Received += (player, gift) => GiveIf(gift.Goods == call, player, pet);
                    break;
            }
        }
    }

    /// <summary>The first companion comes along at once; later ones wait to be called.</summary>
    public static void Give(Player player, uint pet)
    {
        if (Has(player, pet))
            return;

        var own = player.State<S2CPetInfo>();
        own.infos.Add(new PkgPetSkin { id = pet, step_lv = 1 });
        Choose(player, own.id == 0 ? pet : own.id);
    }

    /// <returns>An error code, or 0.</returns>
    public static ushort Choose(Player player, uint pet)
    {
        if (!Has(player, pet))
            return ErrorCode.ERR_BAD_REQUEST;

        player.State<S2CPetInfo>().id = player.CurrentBrief().war!.pet_skin = pet;
        player.SaveState<S2CPetInfo>();
        player.Send(player.State<S2CPetInfo>());
        player.ShowBrief();
        return 0;
    }

    /// <summary>Lets the companion cast. That costs its owner no energy, and does not move him.</summary>
    public void Cast(Player owner, C2SNwarSkill request)
    {
        if (owner is not { IsPresent: true, IsAlive: true, Map: { } map } || _tables.Skills.GetValueOrDefault(request.skill_id) is not { } skill)
            return;
        if (_skills.GetValueOrDefault(PetOf(owner))?.Contains(skill.Id) != true
            || owner.ReadyAt.GetValueOrDefault(skill.Id) > _clock.In(Casts.CooldownSlack))
            return;

        var target = skill.Outcome is { IsBuffForCaster: true } ? owner : map.Find(request.target_ids.FirstOrDefault());
        if (target is null || (target != owner && (!_sides.AreFoes(owner, target) || owner.DistanceTo(target) > Reach)))
            return;

        owner.ReadyAt[skill.Id] = _clock.In(skill.Cooldown);
        var cast = _blows.Begin(owner, skill, target) with { CompanionAt = request.cur_pos ?? owner.Position.ToWire() };
        _blows.Echo(cast);
        _blows.Land(cast, skill.HitDelay);
    }

    private static void GiveIf(bool isEarned, Player player, uint pet)
    {
        if (isEarned)
            Give(player, pet);
    }

    private static uint[] FirstsOf(TableRow row, string column) => [.. row.Groups(column).Select(group => uint.Parse(group[0]))];

    private static bool Has(Player player, uint pet) => player.State<S2CPetInfo>().infos.Exists(owned => owned.id == pet);

    private static uint PetOf(Player player) => player.Brief.war?.pet_skin ?? 0;
}
