using System.Numerics;
using Hearth;
using Kiln.Harness;
using Kiln.Sample.Server;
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
        WalksBy(KeyCode.W, Lens.Forward);
        WalksBy(KeyCode.D, Lens.Right);
        WalksBy(KeyCode.S, -Lens.Forward);
        WalksBy(KeyCode.A, -Lens.Right);
        WalksByClick();
    }

    private void WalksBy(KeyCode key, Vector3 view)
    {
        var way = Vector3.Normalize(view with { Y = 0 });
        var (from, map) = (Game.Player.Position, SceneHelp.Instance.CurSceneID);
        if (!IsFree(way, 2.5f))
            return;
        Game.Press(key, 0.4f);
        Game.Step(0.3f);
        // A beast that has just come holds him with each blow.
        if (IsElsewhere(map) || Game.Player.InBattleStatus)
            return;
        var went = Vector3.Dot(Game.Player.Position - from, way);
        Fault.Unless(went > 0.6f, "key dead", $"{key} moves him by {went:0.00} from {from}, {Glance.At(Game)}");
        Fault.Unless(went < 5, "key jumps", $"{key} moves him by {went:0.00} from {from}, {Glance.At(Game)}");
    }

    /// <summary>A click on free ground leads him there.</summary>
    private void WalksByClick()
    {
        // The camera still follows his last step, or turns to a view.
        var seen = Vector3.Zero;
        Game.StepFor(3, () => Vector3.Distance(seen, seen = Lens.Position) < 0.001f);
        for (int angle = chance.Next(360), tries = 0; tries < 12; tries++, angle += 30)
        {
            var way = Vector3.Transform(Vector3.UnitZ, Rotations.About(Vector3.UnitY, angle));
            var (from, goal, map) = (Game.Player.Position, Game.Player.Position + way * 3, SceneHelp.Instance.CurSceneID);
            goal = PhysicsHelp.GetPosition(goal.X, goal.Z);
            if (!IsFree(way, 4) || LeadsPastSomething(way) || hands.Click(goal) is null)
                continue;
            // A wall that comes back into view meanwhile takes the click for its house.
            if (FadingCover.WallBefore(Lens.Position, goal) is not null)
                return;
            var arrives = Game.StepFor(4, () => Hands.Hero is not { } hero || Vector3.Distance(hero.Position, goal) < 0.6f);
            // A beast that has just come holds him here, too.
            Fault.Unless(IsElsewhere(map) || arrives || Game.Player.InBattleStatus, "click dead", $"from {from} to {goal}, {Glance.At(Game)}");
            return;
        }
    }

    /// <summary>Whether the step has led up a ladder, into a boat or through a gate. Ends that.</summary>
    private bool IsElsewhere(uint map)
    {
        Fault.Unless(Hands.Windows.Count == 0, "a window opens unasked", Glance.At(Game));
        if (SceneHelp.Instance.CurSceneID == map && Game.IsInPlay && GameInput.Instance.GetEnableInput() && !Game.Player.IsInInteraction())
            return false;
        Rest.Come(hands);
        return true;
    }

    /// <summary>Whether a person, a statue or the like is so near that a click counts for it, or that he stops before it.</summary>
    private bool LeadsPastSomething(Vector3 way)
    {
        // Tags cannot be seen, and no beast is near whoever rests.
        var things = Game.ServerPlayer.Map!.Stage.Nodes.Where(node => node is { Kind: not LevelNode.Tag, BringsBeasts: false })
            .Select(node => node.Position)
            .Concat(ActorManager.Instance!.ActorSet.Values.OfType<WorshipModel>().Select(statue => new Vector2(statue.Position.X, statue.Position.Z)));
        var steps = Enumerable.Range(0, 4).Select(step => Game.Player.Position + way * step).ToArray();
        return things.Any(thing => steps.Any(step => thing.DistanceTo(new(step.X, step.Z)) < 2));
    }

    private bool IsFree(Vector3 way, float far) =>
        !ZNavMesh.Raycast(Game.Player.Position, Game.Player.Position + way * far, out _, LevelManager.Instance.AreaExclude);
}
