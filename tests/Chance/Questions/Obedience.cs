using System.Numerics;
using Hearth;
using Kiln.Harness;
using zr;
using zr.Dungeon;

namespace Kiln.Chance.Questions;

/// <summary>Whether the hero goes where keys and clicks send him.</summary>
internal sealed class Obedience(Hands hands, Random chance)
{
    private WorldGame Game => hands.Game;

    private static Transform Lens => zr.Game.Instance.MainCamera!.Transform;

    public void Check()
    {
        foreach (var (key, way) in new[] { (KeyCode.W, Lens.Forward), (KeyCode.D, Lens.Right), (KeyCode.S, -Lens.Forward), (KeyCode.A, -Lens.Right) })
            WalksBy(key, Vector3.Normalize(way with { Y = 0 }));
        WalksByClick();
    }

    private void WalksBy(KeyCode key, Vector3 way)
    {
        var from = Game.Player.Position;
        if (!IsFree(way, 2.5f))
            return;
        Game.Press(key, 0.4f);
        Game.Step(0.3f);
        if (IsElsewhere())
            return;
        var went = Vector3.Dot(Game.Player.Position - from, way);
        Fault.Unless(went > 0.6f, "key dead", $"{key} moves him by {went:0.00} from {from}, {Glance.At(Game)}");
        Fault.Unless(went < 5, "key jumps", $"{key} moves him by {went:0.00} from {from}, {Glance.At(Game)}");
    }

    /// <summary>A click on free ground leads him there.</summary>
    private void WalksByClick()
    {
        // The camera still follows his last step.
        Game.Step(0.6f);
        for (int angle = chance.Next(360), tries = 0; tries < 12; tries++, angle += 30)
        {
            var way = Vector3.Transform(Vector3.UnitZ, Rotations.About(Vector3.UnitY, angle));
            var (from, goal) = (Game.Player.Position, Game.Player.Position + way * 3);
            goal = PhysicsHelp.GetPosition(goal.X, goal.Z);
            if (!IsFree(way, 4) || IsBySomething(goal) || hands.Click(goal) is null)
                continue;
            var arrives = Game.StepFor(4, () => Hands.Hero is not { } hero || Vector3.Distance(hero.Position, goal) < 0.6f);
            Fault.Unless(IsElsewhere() || arrives, "click dead", $"from {from} to {goal}, {Glance.At(Game)}");
            return;
        }
    }

    /// <summary>Whether the step has led up a ladder, into a boat or to a person whose name lay there. Ends that.</summary>
    private bool IsElsewhere()
    {
        if (Game.IsInPlay && GameInput.Instance.GetEnableInput() && Hands.Windows.Count == 0 && !Game.Player.IsInInteraction())
            return false;
        Rest.Come(hands);
        return true;
    }

    /// <summary>Whether a statue or the like is so near that a click counts for it.</summary>
    private bool IsBySomething(Vector3 place) =>
        Game.ServerPlayer.Map!.Stage.Nodes.Any(node => Vector2.Distance(node.Position, new(place.X, place.Z)) < 2);

    private bool IsFree(Vector3 way, float far) =>
        !ZNavMesh.Raycast(Game.Player.Position, Game.Player.Position + way * far, out _, LevelManager.Instance.AreaExclude);
}
