/*
 * Feeds made-up guild messages to the client and asks the managers and objects what they make of
 * them. The league test shows which message decides who may join, and that a refresh or a lost
 * link makes the client ask again. The fire test compares burning pyres with the server's time,
 * and the society test looks for members without a figure nearby. Guild, Pyre and Burns build and
 * read the small pieces that these need.
 */
using Hearth;
using Kiln.Harness;
using Net;
using zr;

namespace Kiln.Play.Tests.Social;

/// <summary>Guild league, fires and society. The sample world has none of them, so their messages are made up.</summary>
public sealed class GuildTests
{
    /// <summary>
    /// The first three are guild ids; Absent is the id of a player who has no figure in the world.
    /// </summary>
    private const uint Ours = 5, Theirs = 6, Beaten = 7, Absent = WorldGame.FirstMadeUpPlayer;

    [Fact]
    public void The_league_follows_levels_and_then_battles()
    {
        using var game = WorldGame.Enter();
        var league = GuildLeagueManager.Instance;
        LocalPlayerManager.Instance.LocalActorAttribute.GuildId = Ours;
        game.Receive(new S2CGleagueCamp { guild_ids = { Theirs, Ours } });
        game.Receive(new S2CGuildLeagueLevelInfo { infos = { new PkgGlLevelInfo { guilds = { Guild(Ours), Guild(Beaten) } } } });
        // The camp is the guild's place in the list, counted from 1: Ours is second and gets 2,
        // while Beaten is not listed and gets 0.
        Assert.Equal((2u, 0u), (league.GetGuildCamp(Ours), league.GetGuildCamp(Beaten)));
        // So far only the levels are known. Ours and Beaten stand in them, Theirs does not.
        Assert.True(league.CanJoinLeague(0) && league.CanJoinLeague(Beaten) && !league.CanJoinLeague(Theirs));

        var first = new PkgGlRoundInfo { winner = Ours, guilds = { Guild(Ours) } };
        // Round one has a winner and round two has none yet, which is why only the first is over
        // for the player's side. Theirs takes no part in round one.
        var second = new PkgGlRoundInfo { guilds = { Guild(Ours), Guild(Theirs) } };
        var battles = new S2CGuildLeagueBattleInfo { infos = { new PkgGlBattleInfo { round_one = { first }, round_two = { second } } } };
        game.Receive(battles);
        // Battles replace the levels as the measure: Theirs now has one, and Beaten is in none.
        Assert.True(league.CanJoinLeague(Theirs) && !league.CanJoinLeague(Beaten));
        Assert.Equal((true, false, false), (league.RoundOneIsOver(0), league.RoundOneIsOver(Theirs), league.RoundTwoIsOver(0)));

        game.Receive(new S2CGuildLeagueRefresh());
        // The sample server has no league, so its own answer empties what the made-up messages had
        // filled in.
        game.StepUntil(() => !league.CanJoinLeague(Ours), "asks the server again");

        // The battles are filled in once more, or the loss of the link would have nothing to
        // clear. The camp has to survive it.
        game.Receive(battles);
        game.CutLink();
        game.StepUntil(() => !league.CanJoinLeague(Ours), "asks again after a lost link");
        Assert.Equal(2u, league.GetGuildCamp(Ours));
    }

    [Fact]
    public void A_fire_burns_until_its_time_even_on_an_object_that_comes_later()
    {
        using var game = WorldGame.Enter();
        var (early, cold) = (Pyre(1), Pyre(2));
        game.Step();
        var now = Game.Instance.ServerTime;
        // Each pair is a fire's id and the time at which it ends. Fire 3 has no object yet when
        // the message comes.
        game.Receive(new S2CDungeonGuildBossFire
        {
            fires = { new PkgKvMin { k = 1, v = now + 3 }, new PkgKvMin { k = 2, v = now }, new PkgKvMin { k = 3, v = now + 9 } },
        });
        var late = Pyre(3);
        // Fire 2 ends at this very moment and counts as out. After Step(4) fire 1, with 3 to go,
        // is out as well, and fire 3, with 9, still burns.
        Assert.Equal([true, false, true], new[] { early, cold, late }.Select(Burns));
        game.Step(4);
        Assert.Equal([false, false, true], new[] { early, cold, late }.Select(Burns));
    }

    [Fact]
    public void The_society_knows_which_members_are_out_of_sight()
    {
        using var game = WorldGame.Enter();
        var society = SocietyManagerEx.Instance;
        society.ID = 1;
        society.AddMember(game.ServerPlayer.Uuid, "Ash");
        Assert.True(society.IsAllInAOIRange());
        society.AddMember(Absent, "Ida");
        // The same id is added again under another name. The first entry stays, so only Ida is
        // reported.
        society.AddMember(Absent, "Somebody else");
        Assert.False(society.IsAllInAOIRange());
        Assert.Equal("Ida", Assert.Single(society.GetNotInAOIRangeMembers()).Name);
    }

    private static PkgKvStr Guild(uint id) => new() { k = id };

    /// <summary>
    /// Builds the tree that Burns relies on: Pyre, below it Model with the collider, below that
    /// Fire. The parts must exist and the id be set before OnResLoaded is called.
    /// </summary>
    private static SceneObject Pyre(uint id)
    {
        var pyre = new SceneObject("Pyre");
        var model = new SceneObject("Model", pyre.Transform);
        model.AddComponent<BoxCollider>();
        _ = new SceneObject("Fire", model.Transform);
        var fire = pyre.AddComponent<GuildBossFireComponent>();
        fire.Init(id);
        fire.OnResLoaded();
        return pyre;
    }

    /// <summary>Whether a pyre burns. A burning pyre cannot be touched.</summary>
    private static bool Burns(SceneObject pyre)
    {
        // Reads the flame from the first child of the model. Each call also asserts that the
        // collider is enabled exactly when the flame is off.
        var model = pyre.Transform.GetChild(0);
        var burns = model.GetChild(0).SceneObject.ActiveSelf;
        Assert.NotEqual(burns, model.SceneObject.GetComponent<BoxCollider>()!.Enabled);
        return burns;
    }
}
