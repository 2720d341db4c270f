/*
 * Runs a real game against invented beasts and players to see that nonsense, missing data, crowds
 * and early departures neither disturb other units nor leave anything behind. A test enters its
 * own game, shows units under made-up ids, steps time until the static registry has them, and then
 * compares error counts, visibility or object counts. Showing a unit only announces it: the actor
 * is made in a later step or by UpdateUnitCache, so checks on actors come after one of these.
 * ComeAndGo and Census work as a pair for the test of leftovers.
 */
using System.Numerics;
using System.Runtime.CompilerServices;
using Hearth;
using Kiln.Harness;
using KilnEngine;
using Net;
using zr;
using static Kiln.Harness.WorldGame;

namespace Kiln.Play.Tests.Actors;

/// <summary>Many units, and messages about them that make no sense.</summary>
public sealed class CrowdTests
{
    private const uint Clodling = 2001;

    private static ActorManager Registry => ActorManager.Instance!;

    [Fact]
    public void A_message_that_makes_no_sense_costs_at_most_one_error_line_and_disturbs_nobody_else()
    {
        using var game = Enter();
        game.ExpectErrors("");
        const uint beast = FirstMadeUpBeast, player = FirstMadeUpPlayer, nobody = 777_777;
        var (place, offTheMesh) = (game.Free(3), new Vector3(9000, 0, -9000));
        game.ShowBeast(beast, Clodling, place);
        game.ShowPlayer(player, place);
        // Kept as references, so that the check at the end can tell the same actor from a new one
        // under the same id.
        Actor[] others = [game.StepUntilShown(beast), game.StepUntilShown(player)];

        // The cases share one game and their order matters: "which walks" and "and dies" concern
        // the beast of no kind shown just before them, and "a player off the mesh" moves the
        // player with unknown parts.
        foreach (var (what, happen) in new (string, Action)[]
        {
            ("a walk of nobody", () => game.Receive(new S2CNwarMove { move = MoveOf(nobody, place, speed: 100) })),
            ("nobody leaves", () => game.Receive(new S2CNwarDisappear { uuid = nobody })),
            ("nobody dies", () => game.Receive(new S2CNwarUnitDead { id = nobody })),
            ("nobody revives nowhere", () => game.Receive(new S2CNwarUnitRevive { id = nobody })),
            ("nobody is hurt", () => game.Receive(new S2CNwarHp { uuid = nobody, hp = 1 })),
            ("a walk without direction", () => game.Receive(new S2CNwarMove { move = MoveOf(beast, place, float.NaN, 100) })),
            ("a push by no effect", () => game.Receive(new S2CNwarHitShift { dst_id = beast, src_pos = place.ToWire(), dst_pos = place.ToWire() })),
            ("a beast twice", () => game.ShowBeast(beast, Clodling, place)),
            ("a player twice", () => game.ShowPlayer(player, place)),
            ("a beast of no kind", () => game.ShowBeast(beast + 1, 987_654, place)),
            ("which walks", () => game.Receive(new S2CNwarMove { move = MoveOf(beast + 1, place, speed: 100, time: 300) })),
            ("and dies", () => game.Receive(new S2CNwarUnitDead { id = beast + 1, dead_vfx = 1 })),
            ("a player in unknown parts", () => game.ShowPlayer(player + 2, place, brief => brief.shows[1] = 987_654)),
            ("a beast off the mesh", () => game.ShowBeast(beast + 2, Clodling, offTheMesh)),
            ("a player off the mesh", () => game.Receive(new S2CNwarMove { move = MoveOf(player + 2, offTheMesh, speed: 450) })),
            ("a missing clip and bone", () => Array.ForEach(others, other => other.Play(other.GetSlotTransform("tail")?.Name ?? "wag"))),
            ("leaves while it loads", () => LeaveWhileLoading(game, beast + 3, place)),
        })
        {
            // The count is taken anew for each case, and 1.2 seconds pass before it is compared,
            // so that an error raised in a later frame is still charged to the case that caused
            // it. With 3 errors before, 4 pass and 5 fail.
            var before = game.Errors.Count;
            happen();
            game.Step(1.2f);
            Assert.True(game.Errors.Count <= before + 1,
                $"{what}: {string.Join('\n', game.Errors.Skip(before).Select(error => error.Split('\n')[0]))}");
        }

        // Two tables lack this player's vocation, and each logs it.
        game.ShowPlayer(player + 1, place, brief => brief.rid = 77);
        // The player above is shown outside the loop, since his two lines would break its limit of
        // one.
        game.Step(1.2f);

        Assert.DoesNotContain(game.Errors, error => error.Split('\n')[0].Contains("Exception"));
        Assert.Null(Registry.GetActor(beast + 3));
        foreach (var other in others)
        {
            // Besides being the same object, the actor must still obey messages: a stop at the
            // player's position has to put it there within 0.1 seconds.
            Assert.Same(other, Registry.GetActor(other.UID));
            game.Receive(new S2CNwarMoveStop { stop = MoveOf(other.UID.obj_idx, game.Player.Position) });
            game.Step(0.1f);
            Places.AssertAt(game.Player.Position, other);
        }
    }

    [Fact]
    public void A_unit_that_cannot_be_made_leaves_nothing_behind_and_a_handler_of_its_end_may_end_it_again()
    {
        using var game = Enter();
        game.ExpectErrors("unit ");
        // This is the table's own row for the kind, not a private one, so the null set here makes
        // every later beast of the kind fail until the skills are put back below.
        var row = DBManager.Instance.GetDB<DBActor>()!.GetData(Clodling)!;
        var skills = row.skill_idx;
        row.skill_idx = null;
        game.ShowBeast(FirstMadeUpBeast, Clodling, game.Free(3));
        game.Step(0.2f);
        // Searches the keys of the set itself, where an entry for a half-made unit would show.
        Assert.DoesNotContain(Registry.MonsterSet.Keys, id => id.obj_idx == FirstMadeUpBeast);

        row.skill_idx = skills;
        game.ShowBeast(FirstMadeUpBeast + 1, Clodling, game.Free(3));
        var beast = game.StepUntilShown(FirstMadeUpBeast + 1);
        // The handler runs inside Destroy and calls it again. If the inner call raised the event
        // once more, the two would call each other without end.
        beast.SubscribeActorEvent(Actor.ActorEvent.BEFORE_ACTOR_DESTROY, _ => beast.Destroy());
        beast.Destroy();
        Assert.True(beast.IsDestroy);
    }

    [Fact]
    public void A_unit_whose_model_file_is_missing_costs_one_error_line_and_walks_dies_and_leaves_unseen()
    {
        const uint frog = 2002, stag = 2003, hound = 2004;
        using var game = Enter();
        game.ExpectErrors("Nowhere", "KaolinStag");
        // Prepares a different failure for each kind: the frog gets a path that no list names, the
        // hound an empty one, and the stag keeps its path while the bundle entry for it names a
        // missing file. This has to precede the first showing, which would load the real models.
        ModelHelper.GetModel(frog)!.Model = "L_Avatar/Nowhere";
        ModelHelper.GetModel(hound)!.Model = "";
        // The last case reaches this row with vocation 3, gender 2 and an empty list of parts.
        DBManager.Instance.GetDB<DBAvatarDefault>()!.GetAvatarDefaultData(Actor.EVocationType.ROLE3, SexType.GIRL)!.default_res = "L_Avatar/Nowhere";
        ResourceLoader.Instance!.GetEditorBundleObjectCache().get_asset_bundle_info("Assets/Res/L_Avatar/KaolinStag.template")!.bundleName = "gone";
        zpatch.ZPatchManager.Instance.IsAutoFix = false;
        var (near, far) = (game.Free(2), game.Free(4));

        foreach (var (what, uuid, show) in new (string, uint, Action<uint>)[]
        {
            ("a model that no list names", FirstMadeUpBeast, uuid => game.ShowBeast(uuid, frog, near)),
            ("a file that is not on the disk", FirstMadeUpBeast + 1, uuid => game.ShowBeast(uuid, stag, near)),
            ("a row without a model", FirstMadeUpBeast + 2, uuid => game.ShowBeast(uuid, hound, near)),
            ("a player's figure", FirstMadeUpPlayer, uuid => game.ShowPlayer(uuid, near, brief => Become(brief, vocation: 3, gender: 2))),
        })
        {
            var before = game.Errors.Count;
            show(uuid);
            var unit = game.StepUntilShown(uuid);
            // StepUntilShown returns although there is no model. The missing animation control
            // proves that the case really failed to load, without which the rest would test an
            // ordinary unit.
            Assert.Null(unit.AnimationCtrl);

            // A speed of 400 is 4 a second and a time of 500 is half a second, so the walk covers
            // 2, the distance from near to far when both lie in the same direction.
            game.Receive(new S2CNwarMove { move = MoveOf(uuid, near, zr.Maths.Util.VectorToAngle(far - near), speed: 400, time: 500) });
            game.Step(1);
            Places.AssertAt(far, unit, within: 0.2f);
            // From here on the unit has to recover, die and leave within fixed times although no
            // clip is played whose end could move it on.
            unit.Beattacked(new Damage { BeattackState = Damage.EBeattackState.BS_BendBack });
            game.StepUntil(unit.IsIdle, "recovers", within: 1);
            game.Receive(new S2CNwarUnitDead { id = uuid });
            game.StepUntil(unit.IsDead, "dies", within: 2);
            game.Receive(new S2CNwarDisappear { uuid = uuid });
            game.StepUntil(() => unit.IsDestroy, "leaves", within: 6);
            Assert.True(game.Errors.Count <= before + 1,
                $"{what}: {string.Join('\n', game.Errors.Skip(before).Select(error => error.Split('\n')[0]))}");
        }

        // An ordinary beast still gets its model, so the failures have not spoilt loading for
        // others.
        game.ShowBeast(FirstMadeUpBeast + 3, Clodling, near);
        Assert.NotNull(game.StepUntilShown(FirstMadeUpBeast + 3).AnimationCtrl);

        static void Become(PkgPlayerBrief brief, uint vocation, uint gender)
        {
            (brief.rid, brief.gender) = (vocation, gender);
            // Without parts of his own the player falls back on the default figure, whose path was
            // changed above.
            brief.shows.Clear();
        }
    }

    [Fact]
    public void Ten_thousand_units_that_come_and_go_leave_nothing_behind()
    {
        const int wave = 40;
        using var game = Enter();
        var place = game.Free(3);
        var gone = new List<WeakReference>();

        // The first waves fill the pools.
        for (var first = 0u; first < 10 * wave; first += wave)
            ComeAndGo(game, first, wave, place, []);
        // Counted after 400 units, so that whatever the pools keep for reuse is already in the
        // figures. The remaining 9,600 units come in 240 waves of 40.
        var before = Census(game);
        for (var first = 10u * wave; first < 10_000; first += wave)
            ComeAndGo(game, first, wave, place, gone);

        // The village has its own comings and goings, such as bubbles; one thing left by each wave would be 240.
        var after = Census(game);
        Assert.Equal((before.Actors, before.Handlers), (after.Actors, after.Handlers));
        // Only growth is limited; fewer objects than before are fine.
        Assert.InRange(after.Objects, 0, before.Objects + wave);
        Assert.InRange(after.Assets, 0, before.Assets + 5);
        // Depends on the garbage collection in the Census just above. A reference that is still
        // alive means that something holds on to a removed actor.
        Assert.Equal(0, gone.Count(actor => actor.IsAlive));
    }

    [Fact]
    public void Players_beyond_the_limit_are_only_names_and_names_bring_no_markup()
    {
        const int limit = 3;
        using var game = Enter();
        QualitySetting.MaxPlayerCount = limit;
        // Six players at distances 2, 3, 4, 2, 3, 4, each in another free direction, so that no
        // two share a spot. The fifth, for example, has i = 4 and stands at distance 3 in
        // direction 4.
        for (var i = 0u; i < limit + 3; i++)
            game.ShowPlayer(FirstMadeUpPlayer + i, game.Free(2 + i % 3, nth: (int)i), brief => brief.name = "<size=99>Big"u8.ToArray());
        game.Step(2.2f);
        game.Shot("crowd");

        var others = Registry.PlayerSet.Values.Where(player => !player.IsLocalPlayer).ToList();
        var shown = others.FindAll(player => player.mVisibleCtrl!.IsVisible);
        Assert.Equal((limit, 3), (shown.Count, others.Count(player => player.mVisibleCtrl!.VisibleMode == EVisibleMode.Name)));
        // The angle brackets appear as look-alike characters, so the text is shown as written and
        // not taken for a size tag.
        Assert.True(game.Sees("‹size=99›Big"));

        // One leaves the map, and one only the screen.
        game.Receive(new S2CNwarDisappear { uuid = shown[0].UID.obj_idx });
        ExpectFullHouse();
        // Moves him only on this client, far out of the picture, while he stays registered.
        shown[1].SetPosition(shown[1].Position + 200 * Vector3.UnitX);
        ExpectFullHouse();
        // Whoever was shown and did not leave keeps his model; the free places go to those who
        // were only names.
        Assert.All(shown.Skip(2), player => Assert.True(player.mVisibleCtrl!.IsVisible));

        void ExpectFullHouse()
        {
            game.Step(1.2f);
            // The list still contains the player who left, so he must not count as visible here. A
            // replacement counts only once his model has loaded as well.
            Assert.Equal(limit, others.Count(player => player is { mVisibleCtrl.IsVisible: true, IsResLoaded: true }));
        }
    }

    [Fact]
    public void A_hidden_actor_starts_no_effects_and_slow_frames_show_fewer_players()
    {
        using var game = Enter();
        game.ShowPlayer(FirstMadeUpPlayer, game.Free(2));
        var other = game.StepUntilShown(FirstMadeUpPlayer);
        var effects = other.SkillEffectPlayer!;
        // Reduced to a name, the actor must have its effects switched off at once, without a step
        // in between.
        other.mVisibleCtrl!.SetActorNameVisible();
        Assert.False(effects.IsEnable);
        other.mVisibleCtrl.SetActorVisible(true, VisiblePriority.CULL);
        Assert.True(effects.IsEnable);

        MainGame.CoreObject!.GetComponent<FPSRespond>()!.FPSUpdateWaitTime = 1;
        // Fifty frames of 0.1 seconds each, stepped directly because game.Step would cut the time
        // into its own frames and the game would never seem slow.
        for (var frame = 0; frame < 50; frame++)
            game.Lockstep.Step(0.1f, () => Application.Current!.Step(0.1f));
        // The lower bound matters too: slow frames reduce the share of players shown but do not
        // hide everybody.
        Assert.InRange(CullManager.Instance.Factor, 0.1f, 0.6f);
        game.StepUntil(() => CullManager.Instance.Factor == 1, "shows everybody again", within: 15);
    }

    [Fact]
    public void Effects_beyond_the_size_of_their_pool_are_copied_only_the_first_time()
    {
        const int atOnce = 150;
        using var game = Enter();
        game.ShowBeast(FirstMadeUpBeast, Clodling, game.Free(3));
        var beast = game.StepUntilShown(FirstMadeUpBeast);

        // The first effect loads the template.
        Raise(1);
        game.Step(2);
        var first = Raise(atOnce);
        Assert.Equal(atOnce, first.Count);
        game.Step(2);
        // After two seconds the effects have ended. Alive but inactive means that they were put
        // aside for reuse and not destroyed, even those beyond the size of the pool.
        Assert.All(first, effect => Assert.True(effect.IsAlive() && !effect.SceneObject.ActiveSelf));

        // Ids grow with each new object, so this one marks a point in time: an effect with a
        // smaller id existed before and was reused, one with a larger id is a fresh copy.
        var newest = new SceneObject("after the first time").InstanceId;
        Assert.Equal(atOnce, Raise(atOnce).Count(effect => effect.InstanceId < newest));

        List<PoolSceneObject> Raise(int count)
        {
            for (var i = 0; i < count; i++)
                beast.SkillEffectPlayer!.PlayEffect("attack_1");
            // Earlier effects have ended by the time of each call, so only those just raised are
            // found on the beast.
            return [.. beast.Trans!.GetComponentsInChildren<PoolSceneObject>().Where(mark => mark.poolType == ObjCachePoolType.SFX)];
        }
    }

    [Fact]
    public void An_effect_that_loads_after_its_owner_left_does_not_hang_on_the_pooled_model()
    {
        using var game = Enter();
        game.ShowBeast(FirstMadeUpBeast, Clodling, game.Free(3));
        var beast = game.StepUntilShown(FirstMadeUpBeast);
        var model = beast.GetModel()!;
        // A life of 100 seconds keeps the effect from ending by itself within the 2 seconds below,
        // which would hide a mistake.
        var entry = new TriggerSetting { EffectPath = "L_Effects/Templates/Buff/Chips", LifeTime = 100 };
        beast.SkillEffectPlayer!.PlayEffect(entry);
        beast.SkillEffectPlayer.PlayEffectWithAnotherTriggerSet(entry);
        // No step lies between the two requests and this call, so both effects are still loading
        // when their owner goes.
        Registry.DestroyActor(beast.UID);
        game.Step(2);
        Assert.True(model.IsAlive());
        // Inactive children are searched too, because the model now lies in its pool and may be
        // switched off.
        Assert.DoesNotContain(model.GetComponentsInChildren<PoolSceneObject>(true), mark => mark.poolType == ObjCachePoolType.SFX);
    }

    private static void LeaveWhileLoading(WorldGame game, uint uuid, Vector3 place)
    {
        const uint notLoadedYet = 2006;
        game.ShowBeast(uuid, notLoadedYet, place);
        // Makes the announced actor at once, without a whole frame in which its model might finish
        // loading. The single Update after it starts the load, and the assertion confirms that it
        // is still under way.
        Registry.UpdateUnitCache(doAll: true);
        var actor = Registry.GetActor(uuid)!;
        actor.Update();
        Assert.False(actor.IsResLoaded);
        game.Receive(new S2CNwarDisappear { uuid = uuid });
        game.StepUntil(() => actor.IsDestroy, "ends the unit that left", within: 2);
    }

    /// <summary>Adds units, half of them players, and removes them. Not inlined, so that no local variable keeps a unit alive.</summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    private static void ComeAndGo(WorldGame game, uint first, int count, Vector3 place, List<WeakReference> gone)
    {
        // Even numbers become beasts and odd ones players: with first = 40 the wave starts with
        // beast 40 and player 41. As first grows by a whole wave each time, no id comes twice.
        var uuids = Enumerable.Range((int)first, count).Select(i => (uint)i + (i % 2 == 0 ? FirstMadeUpBeast : FirstMadeUpPlayer)).ToList();
        foreach (var uuid in uuids)
        {
            if (ActorHelper.IsPlayer(uuid))
                game.ShowPlayer(uuid, place);
            else
                game.ShowBeast(uuid, Clodling, place);
        }
        // Makes the whole wave now, since otherwise some units might still be waiting when they
        // are told to leave.
        Registry.UpdateUnitCache(doAll: true);
        CullManager.Instance.OnUpdate(0);
        game.Step(3 * Frame);

        foreach (var uuid in uuids)
        {
            // Throws when a unit was never made, because a wave that did not come would pass the
            // test of leftovers unnoticed.
            gone.Add(new WeakReference(Registry.GetActor(uuid) ?? throw new InvalidOperationException($"no actor for {uuid}")));
            game.Receive(new S2CNwarDisappear { uuid = uuid });
        }
        game.Step();
    }

    private static (int Actors, int Objects, int Handlers, int Assets) Census(WorldGame game)
    {
        // Gives units and effects three seconds to finish leaving, and collects garbage only then,
        // so that the figures and the weak references show what is really still held.
        game.Step(3);
        GC.Collect();
        var objects = CountObjects();
        var handlers = ClientEventMgr.Instance.HandlerCount + ClientEventManager<ClientEvent>.Instance.HandlerCount;
        return (Registry.ActorSet.Count, objects, handlers, ResourceLoader.Instance!.GetEditorAssetCache().get_asset_count());
    }
}
