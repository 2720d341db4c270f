/*
 * Checks how figures are put together from parts, how they change parts, shapes and materials, and
 * what goes back to the pool. Most tests make a figure with Dressed or Spawn, change it through
 * its avatar control, let Settle step until the loading is over, and then read the result from the
 * model. Pooled copies carry a key that names their template or their parts, and by it the tests
 * tell whether a model was used again or something was left behind. Several tests destroy or
 * replace things while they load, so the order of request, destruction and steps is what they are
 * about.
 */
using System.Numerics;
using Hearth;
using Kiln.Harness;
using KilnEngine;
using Net;
using zr;
using zr.ui.wui;
using static Kiln.Play.Tests.Looks.Figures;
using static zr.DBAvatarPart;
using static zr.MaterialEffectCtrl;

namespace Kiln.Play.Tests.Looks;

/// <summary>Figures are put together from their parts, change them, and go back to their pool.</summary>
public sealed class DressingTests : IDisposable
{
    /// <summary>
    /// Body, weapon, face and hair together make up a model's key in the pool. PlainHammer and
    /// PlainHair are what a warden has when his brief names nothing else, and Unknown is an id for
    /// which no part is found.
    /// </summary>
    private const uint Body = 1111, PlainHammer = 2101, Staff = 2201, PlumEyes = 13014, PlainHair = 14011, Unknown = 999_999;

    /// <summary>
    /// These are the same two numbers as rid and gender in Dressed; a part made for another pair is
    /// refused.
    /// </summary>
    private static readonly VocationGenderPair _warden = new(1, 1);

    /// <summary>
    /// The test runner makes a new object of this class for each test, so each has a world of its
    /// own, which Dispose closes.
    /// </summary>
    private readonly WorldGame _game = WorldGame.Enter();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Parts_are_exchanged_on_the_same_bones_and_the_next_wearer_gets_the_same_model()
    {
        var first = Dressed();
        var model = first.GetModel()!;
        first.mAvatarCtrl!.ChangeEquipPart(BODY_PART.FACE, 13012, _warden);
        // The face asked for one line earlier has not been loaded yet; the later request has to
        // win.
        first.mAvatarCtrl.ChangeFacade([BridgeHammer, PlumEyes], [Kite, StrawHat], [BridgeHammer], _warden);
        Settle(first);

        Assert.Same(model, first.GetModel());
        Assert.Equal("Kite StrawHat avatar", On(first));
        Assert.Same(MeshOf(PlumEyes), Part(model, "face").SharedMesh);
        // A part brings its own mesh but must hang on the bones of this model, or it would not
        // move with it.
        Assert.All(Part(model, "weapon_mount").Bones, bone => Assert.True(bone!.IsBelow(model.Transform)));
        Assert.Equal("Bip001 R Hand", model.GetComponentInChildren<ListTrailRenderer>()!.Transform.Parent!.Name);
        // The key has to follow the parts: under the old one, the pool would hand this model to
        // somebody who wears other things.
        Assert.Equal($"avatar_{Body}_{BridgeHammer}_{PlumEyes}_{PlainHair}", model.GetComponent<PoolSceneObject>()!.key);

        // The figure is hidden before it goes back, so the next wearer also shows that nothing
        // hidden stays hidden.
        first.mAvatarCtrl.SetVisible(false);
        _game.Step();
        ActorManager.Instance!.DestroyActor(first.UID);
        // The same weapon and face give the same key, so the model comes back from the pool, but
        // without the wings, hat and trail of the first wearer.
        var second = Dressed(BridgeHammer, PlumEyes);
        Assert.Same(model, second.GetModel());
        Assert.Equal("avatar", On(second));
        Assert.Null(model.GetComponentInChildren<ListTrailRenderer>());
    }

    [Fact]
    public void Nobody_is_seen_before_he_wears_his_own_clothes_and_neither_name_nor_shadow_comes_before_him()
    {
        const uint warden = WorldGame.FirstMadeUpPlayer + 2, inkBraid = 14042;
        GlobalSettings.Instance.GraphicLevel = QualitySetting.Low;
        // Weapon, face and hair all differ from the plain ones, so a figure shown too early with
        // default parts would have another key.
        _game.ShowPlayer(warden, _game.Player.Position + (3 * Vector3.UnitX), brief => brief.shows.AddRange([BridgeHammer, PlumEyes, inkBraid, StrawHat]));
        _game.StepUntil(() => ActorManager.Instance!.GetActor(warden) is { Trans: not null }, "comes into sight");
        var other = ActorManager.Instance!.GetActor(warden)!;
        var plate = other.GetBehavior<TextNameBehavior>()!.NameComponent!;
        // The checks sit inside the condition and therefore run at each look until he is loaded.
        // Each reads as "if he is seen, then": his own parts must be complete, and until then the
        // name stays parked and the shadow away.
        _game.StepUntil(() =>
        {
            var isSeen = On(other) != "";
            Assert.True(!isSeen || On(other) == "StrawHat avatar");
            Assert.True(!isSeen || other.GetModel()!.GetComponent<PoolSceneObject>()!.key == $"avatar_{Body}_{BridgeHammer}_{PlumEyes}_{inkBraid}");
            Assert.True(isSeen || plate.Trans!.LocalPosition == HudPlacement.Parked);
            Assert.True(isSeen || !HasShadow());
            return other.IsResLoaded;
        }, "is dressed");
        // Name and shadow may follow the figure one frame later, but no more.
        _game.Step();
        Assert.NotEqual(HudPlacement.Parked, plate.Trans!.LocalPosition);
        Assert.True(HasShadow());

        bool HasShadow() => other.Trans!.GetComponentsInChildren<PoolSceneObject>().Any(copy => copy.key == ShadowBehavior.ShadowEffectTemplate);
    }

    [Fact]
    public void The_picture_beside_the_name_has_the_hair_that_the_player_has_chosen()
    {
        const uint inkBraid = 14042;
        // The hair is exchanged when the player enters the server, so it takes a new login to get
        // it to the client. The plain hair must be in the list, as IndexOf would otherwise give -1
        // and the assignment would throw.
        _game.Server.Get<Sample.Server.Players>().Entered += player => player.Brief.shows[player.Brief.shows.IndexOf(PlainHair)] = inkBraid;
        _game.LogOutAndIn();
        _game.Step(0.5f);
        var chosen = UIManager.Instance.GetWindow(GlobalConfig.MainPanel)!.LoadSprite("Portraits@Warden_m@Emberwright_w_Ink");
        Assert.NotNull(chosen);
        Assert.Contains(WorldGame.Shown<Image>(), image => image.Sprite == chosen);
    }

    [Fact]
    public void Unknown_missing_or_unsuitable_parts_are_logged_and_the_rest_is_shown()
    {
        _game.ExpectErrors("does not match", "Nowhere", "not found wing_link", "mount point not found");
        var extra = Dressed();
        var avatar = extra.mAvatarCtrl!;
        // The bone for wings is removed first, so that the kite, a proper part, finds no place to
        // hang.
        EngineObject.DestroyNow(ModelHelper.FindChildInHierarchy(extra.Trans, "wing_link")!.SceneObject);
        // Of the six entries just the eyes and the hat can be worn: the staff doesn't suit a
        // warden, two ids are unknown, and the kite has lost its place.
        avatar.ChangeFacade([Staff, Unknown, PlumEyes], [Unknown, Kite, StrawHat], null, _warden);
        Settle(extra);
        // A refused weapon leaves the former one in place, and it doesn't keep the eyes in the
        // same list from being changed.
        Assert.Equal((PlainHammer, PlumEyes), (avatar.GetAvatartProperty()!.WeaponId, avatar.GetAvatartProperty()!.FaceId));
        Assert.Equal(2, _game.Errors.Count);

        // With a template that can't be found he must still have a body, and his hat on it.
        avatar.ModelTemplate = "L_Avatar/Nowhere";
        Settle(extra);
        Assert.Equal("StrawHat avatar", On(extra));

        // A mount without a seat still gives its rider back.
        DBManager.Instance.GetDB<DBNewMountSkin>()!.GetSkinItem(1)!.ActorId = 2001;
        extra.mRideCtrl!.PlayerUsingMountSkinId = 1;
        // The rider has to be seen along with a mount that can't seat him, and he must not vanish
        // with it when he gets off.
        foreach (var (isRiding, shown) in new[] { (true, "Clodling StrawHat avatar"), (false, "StrawHat avatar") })
        {
            extra.mRideCtrl.IsPlayerRiding = isRiding;
            Settle(extra);
            Assert.Equal(shown, On(extra));
        }
    }

    [Fact]
    public void At_the_lowest_graphics_level_others_wear_nothing_on_their_backs_not_even_on_a_mount()
    {
        QualitySetting.GraphicLevel = QualitySetting.Low;
        var extra = Dressed();
        extra.mRideCtrl!.PlayerUsingMountSkinId = 1;
        extra.mRideCtrl.IsPlayerRiding = true;
        Settle(extra);
        // The wings are put on while he rides, and the second check then makes sure that getting
        // off doesn't bring them out after all.
        extra.mAvatarCtrl!.ChangeFacade(null, [Kite, StrawHat], null, _warden);
        Settle(extra);
        Assert.Equal("RockingRam StrawHat avatar", On(extra));

        extra.mRideCtrl.IsPlayerRiding = false;
        Settle(extra);
        Assert.Equal("StrawHat avatar", On(extra));
    }

    [Fact]
    public void A_hidden_figure_loads_nothing_and_is_announced_once_when_it_is_shown()
    {
        var announced = 0;
        var extra = _game.AddExtra(new PkgPlayerBrief { rid = 1, gender = 1 }, Vector2.One);
        // The event tells of any actor, so others are left out of the count. It is subscribed
        // before the first step, so no announcement of this figure can be missed.
        ClientEventMgr.Instance.SubscribeClientEvent(ClientEvent.CE_ACTOR_RES_LOADED,
            args => announced += ((CEventActorArgs)args!).Act == extra ? 1 : 0);
        extra.mVisibleCtrl!.SetActorVisible(false, VisiblePriority.EXCEPT);
        _game.Step(1);
        // After a whole second the model is still the empty object named "Actor", which shows that
        // nothing was loaded for a hidden figure.
        Assert.Equal("Actor", extra.GetModel()!.Name);

        // Something is hung on the empty object, and when the real model replaces it, that has to
        // move along and not be lost.
        var waiting = new SceneObject("Waiting", extra.GetModel()!.Transform);
        extra.mVisibleCtrl.SetActorVisible(true, VisiblePriority.EXCEPT);
        Settle(extra);
        Assert.Same(extra.GetModel()!.Transform, waiting.Transform.Parent);

        extra.mAvatarCtrl!.ShapeShift(true, 2001, 1, 0);
        _game.Step(1);
        // A new shape loads another model, yet the count stays 1, because the announcement belongs
        // to the figure's first appearance.
        Assert.Equal(("Clodling", 1), (On(extra), announced));
    }

    [Fact]
    public void A_beast_returns_to_its_own_template_after_two_shapes_and_an_unload()
    {
        var stag = Spawn(2003);
        var avatar = stag.mAvatarCtrl!;
        avatar.ShapeShift(true, 2001, 1, 0);
        // The second shape is asked for before the first can have loaded, so the late arrival of
        // the first must not replace it.
        avatar.ShapeShift(true, 2006, 1, 0);
        _game.Step(1);
        Assert.Equal(("Shardback", 2006u, 1.2f), (Template(stag), avatar.ShiftTargetActorId, avatar.ModelScale.X));

        avatar.ShapeShift(false, 0, 0, 0);
        _game.Step(1);
        // Unloading after the return to its own shape shows what the figure remembers: the reload
        // has to give the stag at scale 1, and neither of the two shapes.
        avatar.UnloadModel();
        Assert.Null(Template(stag));
        avatar.ReloadModel();
        _game.Step(1);
        Assert.Equal(("KaolinStag", 0u, 1f), (Template(stag), avatar.ShiftTargetActorId, avatar.ModelScale.X));

        // Null means that the model didn't come from the pool, as after an unload.
        static string? Template(Actor actor) => actor.GetModel()!.GetComponent<PoolSceneObject>() is { } marker ? NameOf(marker) : null;
    }

    [Fact]
    public void A_person_created_out_of_sight_is_there_when_the_player_comes()
    {
        const uint Osk = 4, Ferry = 105;
        var look = NpcManager.Instance.GetNpcByNpcId(Osk)!.mAvatarCtrl!;
        // He must be neither loaded nor loading, or a load already under way would pass for one
        // caused by the action below.
        _game.StepUntil(() => !look.ModelIsLoaded && !look.ModelIsLoading, "is out of Osk's sight");
        new Loom.Runtime.NpcCreateAction { NpcId = Osk }.Execute();
        _game.Step(0.5f);
        // Creating him far away may not load him yet, but has to leave him ready to appear when
        // the player comes near.
        Assert.False(look.ModelIsLoaded);

        _game.GoTo(1001, Ferry);
        _game.StepUntil(() => look.ModelIsLoaded, "sees Osk", within: 3);
    }

    [Fact]
    public void The_most_urgent_material_is_shown_and_the_one_below_starts_again_after_it()
    {
        var pot = Spawn(2000);
        var (clay, effects) = (Part(pot.GetModel()!, "suits"), pot.m_MatEffectCtrl!);
        // The beast's own material is kept for the last check, where it has to be back once no
        // effect is left.
        var own = clay.SharedMaterial;

        effects.AddEffectMat(20, MAT_TYPE.DEAD_DISSOLVE, Priority.DEAD);
        _game.Step(3.5f);
        // The progress runs down from 1 and stands at one half after 3.5 seconds.
        Assert.Equal(0.5f, clay.Material!.GetFloat("_Progress"), 0.03f);
        // The progress belongs to this one renderer. Written into the shared material, it would
        // make every other figure that uses it crumble too.
        Assert.Equal(1, MAT_DEAD_DISSOLVE!.GetFloat("_Progress"));
        _game.Shot("crumbling");

        effects.AddEffectMat(1, MAT_TYPE.OUTLING, Priority.OUTLING);
        // The first number is the time that an effect lasts: the outline with 1 is gone after the
        // 1.5 seconds below, while the stone with 0 stays until it is removed.
        effects.AddEffectMat(0, MAT_TYPE.DEAD_TOMBSTONE, Priority.HURT);
        Assert.Same(MAT_OUTLING, clay.SharedMaterial);
        Assert.True(MAT_OUTLING!.RenderQueue < own!.RenderQueue, "an outline covers figures in front of it");
        _game.Step(1.5f);
        Assert.Same(MAT_DEAD_DISSOLVE, clay.SharedMaterial);
        // The outline ended half a second ago and the dissolving is at 1 again, so it began anew.
        // Had it gone on from where it was, it would be below one half.
        Assert.Equal(1, clay.Material!.GetFloat("_Progress"));

        effects.RemoveEffectMat(MAT_TYPE.DEAD_DISSOLVE);
        _game.Step(1.5f);
        // The stone was added 3 seconds ago but has been visible for 1.5, and its progress counts
        // from when it was first shown.
        Assert.Equal(0.5f, clay.Material!.GetFloat("_StoneProgress"), 0.03f);
        effects.RemoveEffectMat(MAT_TYPE.DEAD_TOMBSTONE);
        Assert.Same(own, clay.SharedMaterial);
    }

    [Fact]
    public void A_mecha_in_a_window_wears_its_parts_and_adds_one_that_is_chosen_later()
    {
        // The mecha takes its parts as a Lua table, so a small script is run to make one: the ids
        // 5 and 6 become "return { 5,6 }", and the first returned value is the table.
        static LuaTable ListOf(IEnumerable<uint> ids) =>
            (LuaTable)LuaScriptMgr.Instance.DoString($"return {{ {string.Join(',', ids)} }}", "test")[0]!;
        var loaded = 0;
        var mecha = ActorManager.Instance!.GetActor(ClientModel.CreateMechaModelForLua(_game.Player.TypeIdx, ListOf(KilnParts[..3]), _ => loaded++))!;
        _game.StepUntil(() => loaded > 0, "builds the mecha", within: 3);
        Settle(mecha);
        Assert.Same(MeshOf(KilnParts[0]), Part(mecha.GetModel()!, AvatarCtrl.SHIFT_HEAD_NAME).SharedMesh);
        Assert.DoesNotContain("Flues", On(mecha));

        // The whole list is passed again with one part more, since a reset drops the parts that it
        // doesn't name.
        mecha.mAvatarCtrl!.SetMechaProperty(ListOf(KilnParts[..4]), isSetDirty: true, isReset: true);
        _game.StepUntil(() => On(mecha).Contains("Flues"), "hangs the flues on", within: 3);
        // Adding a part later must not call the callback for the finished model a second time.
        Assert.Equal(1, loaded);
    }

    [Fact]
    public void A_widget_loads_its_model_once_and_not_after_it_is_destroyed()
    {
        var holders = Enumerable.Range(0, 2).Select(_ => new SceneObject("Holder").AddComponent<TargetModelInfo>()).ToArray();
        foreach (var holder in holders)
        {
            holder.SetModelInfo("Assets/Res/L_Avatar/SlipFrog.template", "run", Vector3.UnitX, Vector3.One, Vector3.Zero);
            holder.StartLoadModel();
            // The second request comes while the first is still loading, and a third one follows
            // below when the model is there; neither may add another copy.
            holder.StartLoadModel();
        }
        // The transforms are taken before the destruction. Just the component of the second holder
        // is destroyed, so its object remains and can show that no model arrived there.
        var (kept, ended) = (holders[0].Transform, holders[1].Transform);
        EngineObject.DestroyNow(holders[1]);

        _game.StepUntil(() => kept.ChildCount > 0, "loads the model", within: 3);
        holders[0].StartLoadModel();
        _game.Step(0.3f);
        Assert.Equal((1, 0), (kept.ChildCount, ended.ChildCount));
        Assert.Equal((Vector3.UnitX, Layers.UI), (kept.GetChild(0).LocalPosition, kept.GetChild(0).SceneObject.Layer));
        Assert.Equal(Animator.Hash("run"), kept.GetComponentInChildren<Animator>()!.CurrentState);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_bare_model_is_dressed_and_one_destroyed_meanwhile_leaves_nothing_behind(bool goes)
    {
        // The unknown hair is reported with this text and replaced by the plain one, which the
        // last check looks for.
        _game.ExpectErrors("use default avatar");
        // Patches are downloaded one by one, but these parts belong to none.
        Const.IsFullApp = false;
        var model = ResourceLoader.Instance!.LoadTemplate("Assets/Res/L_Avatar/Warden_m.template")!;
        var look = new AvatarProperty
        {
            BodyId = Body,
            WeaponId = BridgeHammer,
            FaceId = PlumEyes,
            HairId = Unknown,
            FashionWingId = Basket,
            SuitEffectIds = [2],
        };
        // One case hangs on nothing but the wing and the other dresses the whole model. Both are
        // run by the loader, so they go on when the model is destroyed.
        var dressing = ResourceLoader.Instance.StartRoutine(goes ? AvatarUtils.SetLinkPart(model, look, BODY_PART.WING, true,
            false) : AvatarUtils.ChangeModel(model, look, true, false))!;
        if (goes)
            EngineObject.DestroyNow(model);
        _game.StepUntil(() => !dressing.Running, "dressed");

        // The glints belong to the suit effect and the basket to the wings. Both are out of the
        // pool for the model that stays, and neither may be for the one that went.
        Assert.Equal(goes ? [] : ["Basket", "WeaponGlints"], Rented().Select(NameOf).Intersect(["Basket", "WeaponGlints"]).Order().ToArray());
        if (!goes)
            Assert.Equal([MeshOf(BridgeHammer), MeshOf(PlainHair)], [Part(model, "weapon_mount").SharedMesh, Part(model, "hair").SharedMesh]);
    }

    [Fact]
    public void A_wing_that_arrives_after_its_model_has_gone_returns_to_its_pool()
    {
        var extra = Dressed();
        // The routine is started on the loader and the model destroyed before the wing can arrive,
        // so there is nothing left to hang it on.
        var loading = ResourceLoader.Instance!.StartRoutine(extra.mAvatarCtrl!.SetLinkPart(Kite, BODY_PART.WING))!;
        EngineObject.DestroyNow(extra.GetModel()!);
        _game.StepUntil(() => !loading.Running, "the wing");
        // A copy that is still rented here would never be given back, since no figure knows of it.
        Assert.DoesNotContain("Kite", Rented().Select(NameOf));
    }

    [Fact]
    public void A_copied_figure_keeps_its_clothes_after_the_original_is_gone()
    {
        var loader = ResourceLoader.Instance!;
        var look = new AvatarProperty { WeaponId = BridgeHammer };
        var first = loader.LoadTemplate("Assets/Res/L_Avatar/Warden_m.template")!;
        Dress(first);
        var copy = EngineObject.Clone(first);
        // The copy already shows these clothes, but it has to hold them for itself. If the first
        // model alone held the mesh, it would be released after that model is gone.
        Dress(copy);
        EngineObject.DestroyNow(first);
        // Collecting several times with a second between gives the loader more than one chance to
        // release what nobody holds.
        for (var i = 0; i < 3; i++)
        {
            loader.gc();
            _game.Step(1);
        }
        Assert.True(Part(copy, "weapon_mount").SharedMesh.IsAlive());

        void Dress(SceneObject model)
        {
            var dressing = loader.StartRoutine(AvatarUtils.ChangePart(model, look, BODY_PART.WEAPON, true, false))!;
            _game.StepUntil(() => !dressing.Running, "dressed");
        }
    }

    /// <summary>
    /// Makes a warden on the client without asking the server. With no shows he gets the plain
    /// parts, and he is returned only when loaded.
    /// </summary>
    private Actor Dressed(params uint[] shows)
    {
        var brief = new PkgPlayerBrief { rid = 1, gender = 1 };
        brief.shows.AddRange(shows);
        var extra = _game.AddExtra(brief, Vector2.One);
        Settle(extra);
        return extra;
    }

    private Actor Spawn(uint actorId)
    {
        var uuid = 0u;
        // The server creates the beast and the client is known to have it only by its id, so that
        // is carried out of the callback and waited for.
        _game.OnServer((master, player) => uuid = master.Spawn(player, actorId, 2, 0).Uuid);
        _game.StepUntil(() => ActorManager.Instance!.GetActor(uuid) is { IsResLoaded: true }, "saw the beast");
        return ActorManager.Instance!.GetActor(uuid)!;
    }

    /// <summary>
    /// A figure that isn't done within 5 seconds fails the test here, with "loaded" as the reason,
    /// and not in a later check.
    /// </summary>
    private void Settle(Actor actor) => _game.StepUntil(() => IsSettled(actor), "loaded", within: 5);
}
