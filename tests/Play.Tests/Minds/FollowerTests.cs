using System.Numerics;
using Kiln.Play.Tests.Actors;
using Kiln.Play.Tests.Fight;
using Kiln.Sample.Server;
using KilnEngine;
using Newtonsoft.Json.Linq;
using zr;

namespace Kiln.Play.Tests.Minds;

public sealed class FollowerTests
{
    private const uint Lantern = 1, Sparrow = 2, SparrowWhistle = 3102, Peck = 6201;

    [Fact]
    public void The_sparrow_takes_the_lanterns_place_keeps_up_and_pecks_at_its_owners_foe()
    {
        using var arena = new Arena(Arena.Warden);
        var (game, player) = (arena.Game, (Player)arena.Player);
        var lantern = player.GetPet()!;
        Assert.Equal(Lantern, lantern.PetId);

        game.OnServer((_, owner) => game.Server.Get<Belongings>().Give(owner, new Gift(SparrowWhistle, 1)));
        game.StepUntil(() => player.GetPet() is { PetId: Sparrow, IsResLoaded: true }, "the sparrow");
        var sparrow = player.GetPet()!;
        Assert.True(lantern.IsDestroy);

        foreach (var way in new[] { game.Free(6, 0) - player.Position, new Vector3(40, 0, 0) })
        {
            sparrow.SetPosition(player.Position + way);
            game.Step(3);
            Assert.InRange(Vector3.Distance(sparrow.Position, player.Position), 0, 3.2f);
        }

        var pot = arena.SpawnPot(distance: 4);
        player.ActiveAI(true);
        game.StepUntil(() => arena.Hits.Any(hit => hit.skill_id == Peck), "a peck");
        Assert.Contains(arena.Hits, hit => (hit.skill_id, hit.ori_type, hit.dst_id) == (Peck, Damage.CastByPet, pot.Uuid));
    }

    /// <summary>An unknown name only writes an error line, which the harness turns into a failure.</summary>
    [Theory]
    [InlineData("player"), InlineData("normal_pet normal_summon_monster normal_summon_monster_not_follow")]
    public void Every_leaf_of_the_trees_is_known_to_its_driver(string trees)
    {
        using var arena = new Arena(Arena.Warden);
        arena.Player.ActiveAI(true);
        var ai = (BehaviourAI)(trees == "player" ? arena.Player : ((Player)arena.Player).GetPet()!).GetAI()!;

        var files = trees.Split(' ').Select(name => (Hearth.TextAsset)ResourceLoader.Instance!.LoadAsset($"Assets/Res/AI/{name}.json", typeof(Hearth.TextAsset))!.asset!);
        foreach (var leaf in files.SelectMany(file => JObject.Parse(file.Text).Descendants().OfType<JProperty>()))
        {
            if (leaf.Name == "action")
                ai.RunAction((string)leaf.Value!, [1f]);
            else if (leaf.Name == "condition")
                Array.ForEach(((string)leaf.Value!).Split('|'), name => ai.RunCondition(name.TrimStart('!'), [1f]));
        }
        arena.Game.Step();
    }
}
