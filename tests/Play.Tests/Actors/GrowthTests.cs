/*
 * Changes the local player's level, attributes, experience and money, either on the sample server
 * or by messages handed straight to the client, and compares the client's data with what its
 * windows show. The numbers live in the LocalPlayerManager singleton, while the actor is replaced
 * by a change of map or a lost link. Several tests therefore keep the old actor or old values and
 * compare them with those of the new one.
 */
using Hearth;
using Kiln.Harness;
using Net;
using zr;
using zr.ui.wui;

namespace Kiln.Play.Tests.Actors;

/// <summary>The local player's numbers, and how changes to them are shown.</summary>
public sealed class GrowthTests
{
    private static LocalPlayerManager Data => LocalPlayerManager.Instance;

    [Fact]
    public void A_new_level_shows_its_effect_and_the_gained_might_and_outlasts_the_actor()
    {
        using var game = WorldGame.Enter();
        // Both are read before the level changes: the might as the base of the gain, the actor to
        // show later that it was replaced.
        var (first, might) = (game.Player, Data.LocalActorAttribute.BattlePower);
        Assert.Equal(1, first.AttackSpeed);

        game.OnServer((master, player) => master.SetLevel(player, 3));
        game.Step(1);
        game.Shot("new level");
        Assert.Contains(first.GetComponentsInChildren<PoolSceneObject>()!, marker => marker.key.Contains("EF_LevelUp"));
        Assert.Equal($"+{Data.LocalActorAttribute.BattlePower - might}", game.Read("UIFightRankWindow/Change"));
        Assert.Equal($"{Data.LocalActorAttribute.BattlePower}", game.Read("UIFightRankWindow/Value"));
        game.StepUntil(() => UIManager.Instance.GetWindow("UIFightRankWindow") == null, "closes the notice", within: 3);
        // The window may close only when no gain is left waiting, or the next notice would start
        // with an old one.
        Assert.Equal(0, Data.GetFightRankCount());

        var (life, most) = (first.CurLife, first.FullLife);
        // Travelling destroys the actor, so level and life below are read from a new one and must
        // have been carried over.
        game.GoTo(1002);
        Assert.True(first.IsDestroy);
        Assert.Equal((3u, life, most), (game.Player.Level, game.Player.CurLife, game.Player.FullLife));
    }

    [Fact]
    public void Might_gained_just_before_a_logout_is_not_counted_after_the_next_login()
    {
        using var game = WorldGame.Enter();
        // No step follows, so the gain is still waiting when the player logs out.
        Data.TryShowFightRankAnim(120);
        game.LogOutAndIn();
        Assert.Equal(0, Data.GetFightRankCount());
    }

    [Fact]
    public void While_a_lost_link_comes_back_the_player_keeps_his_life_and_seems_to_gain_nothing()
    {
        using var game = WorldGame.Enter(new() { Prepare = (master, player) => master.SetLevel(player, 5) });
        var (before, life) = (game.Player, game.Read("LifeText"));
        Assert.Equal($"{before.FullLife} / {before.FullLife}", life);

        game.CutLink();
        game.StepUntil(ComesBack, "is back");
        // One line, without a stack trace.
        Assert.EndsWith("(closed by the server)\n", Assert.Single(game.Errors));

        bool ComesBack()
        {
            // Runs at every step until the player is back. The text may be missing while the
            // windows are rebuilt, and then counts as unchanged; any other value, even for one
            // frame, fails.
            Assert.Equal(life, game.Read("LifeText") ?? life);
            // A gain in might is announced with a plus sign, so none may appear while the
            // attributes arrive again.
            Assert.False(game.Sees("+"));
            return game.IsInPlay && game.Player != before;
        }
    }

    [Fact]
    public void The_players_own_brief_outlasts_the_next_message_about_attributes()
    {
        using var game = WorldGame.Enter();
        var brief = new PkgPlayerBrief { uuid = game.Player.UID.obj_idx, title = 2, honor = 4, transfer = 1, guild = new() { guild_id = 7, guild_name = "Potters"u8.ToArray() } };
        game.Receive(new S2CNwarLook { brief = brief });
        // A message without any attributes must not reset what the brief has set.
        game.Receive(new S2CPlayerSyncAttrs());

        var player = game.Player;
        Assert.Equal((2u, 4u, 1u, 7u, "Potters"), (player.Title, player.Honor, player.TransferLv, player.GuildId, player.GuildName));
    }

    [Fact]
    public void Speed_experience_and_money_follow_the_server()
    {
        using var game = WorldGame.Enter();
        // A value of 300 is a speed of 3 a second, hence the distance of 3 after one second. The
        // animator gets the ratio to the normal speed of 4.5, here about 0.67.
        game.Receive(new S2CPlayerSyncAttrs { attr_elm = { new PkgAttrElm { attr = GameConst.AR_SPEED_FINAL, value = 300 } } });
        var start = game.Player.Position;
        game.Player.MoveCtrl!.TryWalkToAlong(game.Free(5));
        game.Step(1);
        Assert.Equal(3, Places.FlatDistance(start, game.Player.Position), 0.05f);
        Assert.Equal(3 / 4.5f, game.Player.AnimationCtrl!.mAnimator!.GetFloat(Animator.Hash("MoveSpeed")), 0.001f);

        var gains = new List<object?>();
        ClientEventMgr.Instance.SubscribeClientEvent(ClientEvent.CE_LOCALPLAYER_EXP_ADDED, args => gains.Add(((CEventObjectArgs)args!).Value[0]));
        game.Receive(new S2CPlayerLvExp { level = 1, exp = 50 });
        game.Receive(new S2CPlayerLvExp { level = 3, exp = 30 });
        game.Receive(new S2CPlayerLvExp { level = 3, exp = 10 });
        var levels = DBLevelExp.Instance!;
        // The first gain is 50. The second adds the rest of level 1, all of level 2 and the 30
        // points in level 3; if the levels took 100 and 200, that would be 50 + 200 + 30 = 280.
        // The third message lowers the points and so reports no gain.
        Assert.Equal([50ul, levels.GetLevelInfo(1)!.Exp - 50 + levels.GetLevelInfo(2)!.Exp + 30], gains);

        game.Receive(new S2CMoney
        {
            info = { new() { money_type = GameConst.MONEY_COIN, num = 700 }, new() { money_type = GameConst.MONEY_COIN_BIND, num = 5 } },
        });
        // This kind of money is the sum of both purses, 700 + 5.
        Assert.Equal(705u, Data.GetMoneyByConst(GameConst.MONEY_COIN_ANY));

        Assert.Equal(new Dictionary<uint, float> { [1004] = 5, [1007] = 2.5f }, ActorHelper.GetAddProperty("1009"));
        // Text that is more than a plain id gives null and not the properties of some row.
        Assert.Null(ActorHelper.GetAddProperty("0 OR 1=1"));
        Assert.Equal([3, 1], ActorHelper.GetRecommendAttrByVocation(1).Select(share => share.Values.Single()));
    }
}
