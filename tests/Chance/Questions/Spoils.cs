using System.Numerics;
using Kiln.Harness;
using zr;

namespace Kiln.Chance.Questions;

/// <summary>Whether the hero gets what lies on the map for him, once he stands by it.</summary>
internal static class Spoils
{
    private const float Patience = 15;

    public static void Check(WorldGame game)
    {
        var drops = InstanceDropManager.Instance;
        if (drops.Drops?.FirstOrDefault(IsHis) is not { Transform.Position: var place, Id: var id } drop)
            return;
        game.OnServer((master, hero) => master.Put(hero, hero.Map!.Instance.Id, new Vector2(place.X, place.Z)));
        var isTaken = game.StepFor(Patience, () => !game.IsInPlay || drops.Drops!.All(each => each.Id != id) || !IsHis(drop));
        Fault.Unless(isTaken, "spoils left", $"{id} at {place}, a chip {drop.IsBossChip}, {Glance.At(game)}");
        // They may have flown to him before he was there.
        game.StepFor(Patience, () => !game.IsInPlay || Vector3.Distance(game.Player.Position, place) < 2);
    }

    private static bool IsHis(DropComponent drop) => drop is { CanPick: true, CanNotPickReason: 0, DropInfo: { } record }
        && !DropComponent.LacksRoom(record) && !(drop.IsBossChip && DropComponent.IsHindered(Hands.Hero));
}
