using System.Numerics;
using DesignerTasks;
using Kiln.Play.Tests.Actors;
using Kiln.Play.Tests.Fight;
using zr;

namespace Kiln.Play.Tests.Minds;

public sealed class EscortTests
{
    [Fact]
    public void The_escorts_tree_keeps_up_with_its_ward_fights_what_comes_and_rests_when_switched_off()
    {
        using var arena = new Arena(Arena.Warden);
        var (game, player) = (arena.Game, arena.Player);
        var ward = Arena.Figure(arena.SpawnPot(distance: 6));
        ward.Camp = player.Camp;
        player.IsUseVisualTreeAI = true;
        var ai = new BehaviourPlayerAI((LocalPlayer)player);
        ai.Init();
        player.SetAI(ai);

        game.StepUntil(() => Vector3.Distance(player.Position, ward.Position) < 2, "the player to catch up");
        var foe = arena.Spawn(Arena.Clodling, game.Free(5, 1));
        game.StepUntil(() => !foe.IsAlive, "the foe to fall");

        ClientEventMgr.Instance.FireEvent(ClientEvent.CE_ESCORT_PATH_SELECT, new CEventBaseArgs((int)DBEscortPath.EPathType.Up));
        var escort = (ActionEscortDataManager)ai.mTree!.FindTask("Escort")!;
        Assert.Equal([-21.2f, -12.5f, 1.8f], escort.TargetPoints.Select(point => MathF.Round(point.X, 1)));

        ai.Enabled = false;
        Assert.False(ai.mTree.Enabled);
    }
}
