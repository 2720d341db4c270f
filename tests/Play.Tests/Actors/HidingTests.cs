/*
 * Checks who is drawn in full, as a name only or not at all when several reasons to hide an actor
 * meet, and what happens once a reason ends. States, skills, options, talks and the camera each
 * set visibility, and CullManager decides again at intervals who gets a model. Tests therefore set
 * a reason, step a little over a second for the next round of culling, and read VisibleMode.
 * ShadowOf finds an actor's shadow among its pooled children.
 */
using System.Numerics;
using Hearth;
using Net;
using zr;
using static Kiln.Harness.WorldGame;
using static zr.BattleStatusType;

namespace Kiln.Play.Tests.Actors;

/// <summary>Who is hidden, for which reason, and until when.</summary>
public sealed class HidingTests
{
    private const uint Lantern = 1, Sparrow = 2, Village = 1001, Lake = 1002, Maro = 1, Pim = 8;

    [Fact]
    public void Culling_does_not_show_whom_a_state_or_a_skill_hides_but_ends_a_films_hiding()
    {
        using var game = Enter();
        game.ShowPlayer(FirstMadeUpPlayer, game.Free(2));
        var other = game.StepUntilShown(FirstMadeUpPlayer);
        other.GetBehavior<BattleStateBehavior>()!.AddBattleState(BATTLE_STATUS_TYPE_INVISIBLE);
        game.Player.mVisibleCtrl!.SetActorVisible(false, VisiblePriority.SKILL);

        // A newcomer gives culling a cause to decide again about everybody while both hidings are
        // in force.
        game.ShowPlayer(FirstMadeUpPlayer + 1, game.Free(3));
        game.StepUntilShown(FirstMadeUpPlayer + 1);
        game.Step(1.2f);
        // Asks directly for the name as well, which must not weaken the hiding by the state.
        other.mVisibleCtrl!.SetActorNameVisible();
        game.Step();
        Assert.All([other, game.Player], hidden => Assert.Equal(
            (EVisibleMode.Invisible, ShadowType.NONE), (hidden.mVisibleCtrl!.VisibleMode, hidden.GetBehavior<ShadowBehavior>()!.ShadowType)));

        other.GetBehavior<BattleStateBehavior>()!.RemoveBattleState(BATTLE_STATUS_TYPE_INVISIBLE);
        game.Player.mVisibleCtrl.SetActorVisible(true, VisiblePriority.SKILL);
        // Nothing in the test takes this hiding back, so if the player is visible after the step,
        // culling has ended it.
        game.Player.mVisibleCtrl.SetActorVisible(false, VisiblePriority.NORMAL);
        game.Step(1.2f);
        Assert.All([other, game.Player], shown => Assert.True(shown.mVisibleCtrl!.IsVisible));
    }

    [Fact]
    public void A_player_beyond_the_limit_is_only_a_name_again_after_he_was_invisible()
    {
        using var game = Enter();
        QualitySetting.MaxPlayerCount = GlobalConst.MinPlayerCount;
        // The loop includes the limit itself and so shows one player too many. That leaves exactly
        // one as a name, which Single below relies on.
        for (var i = 0u; i <= QualitySetting.MaxPlayerCount; i++)
            game.ShowPlayer(FirstMadeUpPlayer + i, game.Free(2 + i % 3, nth: (int)i));
        game.Step(2.2f);
        var last = ActorManager.Instance!.PlayerSet.Values.Single(player => player.mVisibleCtrl!.VisibleMode == EVisibleMode.Name);

        // The end of a hiding must lead back to what culling had decided, a mere name, and not to
        // the full figure.
        last.mVisibleCtrl!.SetActorVisible(false, VisiblePriority.BUFF_STATE);
        last.mVisibleCtrl.SetActorVisible(true, VisiblePriority.BUFF_STATE);
        game.Step(1.2f);
        Assert.Equal(EVisibleMode.Name, last.mVisibleCtrl.VisibleMode);
    }

    [Fact]
    public void Companions_are_seen_only_beside_their_owners_and_ones_own_whatever_the_player_hides()
    {
        using var game = Enter();
        game.OnServer((_, owner) => Sample.Server.Companions.Give(owner, Lantern));
        var options = ShieldManager.Instance;
        // Hides ordinary monsters; the player's own companion must not be counted among them.
        options.NomralMonsterVisible = false;
        game.GoTo(Lake);
        Assert.True(PetOf((Player)game.Player).mVisibleCtrl!.IsVisible);

        var other = game.AddExtra(new PkgPlayerBrief { rid = 1, gender = 1 }, new Vector2(2, 0));
        other.UpdatePetId(Lantern);
        Assert.True(PetOf(other).mVisibleCtrl!.IsVisible);
        other.mVisibleCtrl!.SetActorNameVisible();
        options.SummonMonsterVisible = false;
        // Switching the option off and on again touches all companions, and must not bring out one
        // whose owner is only a name.
        options.SummonMonsterVisible = true;
        Assert.False(PetOf(other).mVisibleCtrl!.IsVisible);
        // A new companion, made while its owner is only a name, has to start hidden too.
        other.UpdatePetId(Sparrow);
        Assert.False(PetOf(other).mVisibleCtrl!.IsVisible);
        other.mVisibleCtrl.SetActorVisible(true, VisiblePriority.CULL);
        Assert.True(PetOf(other).mVisibleCtrl!.IsVisible);

        // The companion has no shadow, since it would be as large as a person's.
        Assert.Equal(ShadowType.NONE, PetOf(other).GetBehavior<ShadowBehavior>()!.ShadowType);

        Pet PetOf(Player owner)
        {
            // The companion is made some time after its id is set, hence the wait. It is fetched
            // from the owner on each call, because a new id replaces it.
            game.StepUntil(() => owner.GetPet() is not null, "has a companion");
            return owner.GetPet()!;
        }
    }

    [Fact]
    public void Who_is_revived_at_a_world_boss_stays_with_name_and_shadow_and_who_is_revived_late_comes_back()
    {
        using var game = Enter();
        var here = InstanceManager.Instance.InstanceInfo!;
        (here.mWarType, here.mWarSubType) = (GameConst.WAR_TYPE_DUNGEON, GameConst.WAR_SUBTYPE_WORLD_BOSS_EXPERIENCE);
        var place = game.Free(2);
        game.ShowPlayer(FirstMadeUpPlayer, place);
        var other = game.StepUntilShown(FirstMadeUpPlayer);
        // With culling on, the next round would give the player his model back and undo the
        // name-only mode set below.
        CullManager.Instance.IsEnabled = false;
        other.mVisibleCtrl!.SetActorNameVisible();
        game.StepUntil(() => ShadowOf(other) is not null, "has a shadow");
        var shadow = ShadowOf(other)!.GetComponent<Renderer>()!;
        var black = shadow.SharedMaterial;

        other.Kill();
        game.Step(3);
        // Death gives the shadow another material; the revival has to bring back the very same one
        // as before.
        Assert.NotSame(black, shadow.SharedMaterial);
        Revive();
        game.Step(3);
        Assert.Equal((false, false, black, true), (other.IsDestroy, other.IsDead(), shadow.SharedMaterial,
            other.GetBehavior<TextNameBehavior>()!.NameComponent!.Trans!.Find("Layout")!.SceneObject.ActiveSelf));

        other.Kill();
        // Longer than the 3 seconds after the first death, at which the body was still there. This
        // time it is gone before the revival comes.
        game.Step(5.2f);
        Assert.True(other.IsDestroy);
        // Announces one stranger fewer than the client processes, so the revived player is the
        // last for whom there is room.
        for (var i = 1u; i < QualitySetting.GetMaxPlayerProcessCount(); i++)
            game.Receive(new S2CNwarAppear { move = MoveOf(FirstMadeUpPlayer + i, place) });
        Revive();
        // The client has thrown him away, so his id must be waiting for a new request for his
        // brief.
        Assert.Contains(FirstMadeUpPlayer, WildPlayerInfo.WaittingLookList);

        void Revive() => game.Receive(new S2CNwarUnitRevive { id = FirstMadeUpPlayer, pos = place.ToWire() });
    }

    [Fact]
    public void A_person_who_is_taking_leave_stays_behind_when_the_player_travels()
    {
        using var game = Enter();
        game.Step(1);
        var pim = NpcManager.Instance.GetNpcByNpcId(Pim)!;
        // With a farewell clip, DestroyNpc lets the person play it first. The assertion below
        // confirms that he is still there when the journey begins.
        pim.Define!.DelAni = "idle";
        NpcManager.Instance.DestroyNpc(pim);
        game.Step();
        Assert.False(pim.IsDestroy);
        SceneHelp.JumpToScene(Lake);
        game.StepUntil(() => SceneHelp.Instance.IsSwitchingScene, "leaves");
        game.Step();
        Assert.True(pim.IsDestroy);
    }

    [Fact]
    public void A_person_who_is_always_shown_has_his_shadow_again()
    {
        using var game = Enter();
        var pim = NpcManager.Instance.GetNpcByNpcId(Pim)!;
        game.StepUntil(() => ShadowOf(pim) is not null, "has a shadow");
        // Hides the shadow first, so that the next line has something to bring back.
        pim.GetBehavior<ShadowBehavior>()!.HideFakeShadow = true;
        pim.ShouldNotBeCull = true;
        game.Step();
        Assert.Equal(Layers.Monster, ShadowOf(pim)!.Layer);
    }

    [Fact]
    public void A_talk_hides_the_other_players_and_afterwards_there_is_room_for_as_many_as_before()
    {
        using var game = Enter();
        game.ShowPlayer(FirstMadeUpPlayer + 10, game.Free(2));
        game.StepUntilShown(FirstMadeUpPlayer + 10).GetBehavior<BattleStateBehavior>()!.AddBattleState(BATTLE_STATUS_TYPE_INVISIBLE);
        // Stands 60 behind the camera, so he is out of the picture for a reason other than the
        // crowd.
        game.ShowPlayer(FirstMadeUpPlayer + 11, game.Player.Position - 60 * Game.Instance.MainCamera!.Transform.Forward);
        QualitySetting.MaxPlayerCount = GlobalConst.MinPlayerCount;
        for (var i = 0u; i <= QualitySetting.MaxPlayerCount; i++)
            game.ShowPlayer(FirstMadeUpPlayer + i, game.Free(2 + i % 3, nth: (int)i));
        game.Step(2.2f);
        Assert.Equal((2, 2), (Count(EVisibleMode.Invisible), Count(EVisibleMode.Name)));

        NpcManager.Instance.GetNpcByNpcId(Maro)!.EnterTouchArea();
        game.StepUntil(() => game.Sees("The wheel turns"), "talks");
        // Forces a new round of culling in the middle of the talk, which must not show anyone.
        CullManager.Instance.SetDirty();
        game.Step(1.2f);
        // Everybody but the local player: the two shown first and the limit plus one from the
        // loop, together the limit plus 3.
        Assert.Equal(QualitySetting.MaxPlayerCount + 3, Count(EVisibleMode.Invisible));

        game.Click("CloseButton");
        game.Step(0.5f);
        Assert.Equal((2, 2), (Count(EVisibleMode.Invisible), Count(EVisibleMode.Name)));

        int Count(EVisibleMode mode) => ActorManager.Instance!.PlayerSet.Values.Count(player => player.mVisibleCtrl!.VisibleMode == mode);
    }

    [Fact]
    public void Whoever_comes_into_the_picture_from_below_has_a_model_before_his_feet_are_seen()
    {
        const uint Luma = 5;
        using var game = Enter();
        var luma = NpcManager.Instance.GetNpcByNpcId(Luma)!;
        StandBehind(13);
        game.StepUntil(() => !luma.mAvatarCtrl!.ModelIsLoaded, "leaves her behind the camera", within: 1);

        StandBehind(5.5f);
        game.Step(1);
        // Zero is the lower edge of the picture, so her feet are just below it. The model must be
        // loaded already, since her head may be in sight before them.
        Assert.InRange(Game.Instance.MainCamera!.WorldToViewport(luma.Position).Y, -0.3f, 0);
        Assert.True(luma.mAvatarCtrl!.ModelIsLoaded);

        void StandBehind(float distance) =>
            game.OnServer((master, player) => master.Put(player, Village, new Vector2(luma.Position.X, luma.Position.Z + distance)));
    }

    [Fact]
    public void Behind_a_wall_the_player_has_an_outline_but_not_behind_a_house_that_fades()
    {
        using var game = Enter();
        var house = SceneObject.Find("Solids/Spots/MarosHouse")!.Transform.Position;
        game.OnServer((master, player) => master.Put(player, Village, new Vector2(house.X + 5, house.Z)));
        // Turns the camera to look along the X axis. The player stands 5 further along it than the
        // house, which therefore lies between him and the camera.
        Camera3DControl.Instance!.RuntimeInputData.CurCameraAngle_Y = 90;
        game.Step(1);
        Assert.False(HasOutline());

        // Stands 3 before the player on the camera's side, nearer than the house, so that the
        // outline can only be due to the wall.
        var wall = new SceneObject("Wall") { Layer = Layers.Wall, Transform = { Position = game.Player.Position - 3 * Vector3.UnitX } };
        wall.AddComponent<BoxCollider>().Size = new Vector3(1, 9, 9);
        game.Step(0.2f);
        Assert.True(HasOutline());

        bool HasOutline() => game.Player.GetModel()!.GetComponentsInChildren<Renderer>()
            .Any(part => part.SharedMaterial == MaterialEffectCtrl.MAT_OUTLING);
    }

    /// <summary>
    /// Gives null until the shadow has loaded and been attached, which is why callers wait for it
    /// before they use it.
    /// </summary>
    private static SceneObject? ShadowOf(Actor actor) =>
        actor.Trans!.GetComponentsInChildren<PoolSceneObject>().FirstOrDefault(part => part.key == ShadowBehavior.ShadowEffectTemplate)?.SceneObject;
}
