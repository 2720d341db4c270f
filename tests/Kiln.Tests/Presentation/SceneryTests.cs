/*
 * Steps a small world by hand and reads what scenery components leave behind: texture offsets,
 * renderer properties, camera masks, scene settings and active objects. A test builds scene
 * objects, fills in the component fields, lets time pass with the inherited Step, and asserts
 * between the steps, so the order of the steps is part of what is tested. Tests with a player call
 * StartRig first and then use Rig for the followed target. Tests of level events and tasks go
 * through Fire instead and need no step.
 */
using System.Numerics;
using Hearth;
using zr;

namespace Kiln.Tests.Presentation;

/// <summary>Components that change a map's look by time, place or task.</summary>
public sealed class SceneryTests : CameraTest
{
    [Fact]
    public void A_sheet_stays_hidden_for_its_delay_and_stops_on_its_last_tile()
    {
        var renderer = new SceneObject("Flame").AddComponent<MeshRenderer>();
        renderer.SharedMaterial = new Material("Unlit/Transparent");
        // With 4 by 2 tiles an offset moves by 0.25 across and 0.5 down. The first tile is the
        // upper left one, at (0, 0.5), and the last the lower right one, at (0.75, 0).
        var sheet = renderer.SceneObject.AddComponent<UVAnimation>();
        (sheet.TileX, sheet.TileY, sheet.DelayTime) = (4, 2, 1);

        Step(0.9f);
        Assert.False(renderer.Enabled);
        // 0.9 + 0.2 seconds is just past the delay of 1, so the renderer is on but the sheet still
        // shows its first tile.
        Step(0.2f);
        Assert.Equal((true, new Vector2(0, 0.5f)), (renderer.Enabled, renderer.Material!.GetTextureOffset("_MainTex")));
        Step(3);
        // Three more seconds are enough for all eight tiles. A sheet that started over could be on
        // any tile, so both the cleared Play and the last offset are checked.
        Assert.Equal((false, new Vector2(0.75f, 0)), (sheet.Play, renderer.Material.GetTextureOffset("_MainTex")));
    }

    /// <summary>The camera stands 9 units behind the player and as high as he, so that a house 4 high hides him.</summary>
    [Theory]
    [InlineData(0, -4, 4, true)]
    [InlineData(0, -9, 4, true)]
    [InlineData(2.5f, -4, 4, false)]
    [InlineData(0, 2.5f, 4, false)]
    [InlineData(0, -4, 0.2f, false)]
    public void A_house_fades_while_it_hides_the_player_leaves_room_for_his_talk_and_hides_names_only_until_then(float x, float z, float height, bool hides)
    {
        // An unturned camera looks along +z, so a negative z in the rows lies on the camera's side
        // of the player and a positive one beyond him.
        Lens.Transform.Rotation = Quaternion.Identity;
        StartRig();
        var wall = new SceneObject("House", new SceneObject("Village").Transform).AddComponent<MeshRenderer>();
        // Kept inactive until its fields are set, so that the cover never becomes active with
        // default values.
        wall.SceneObject.SetActive(false);
        var cover = wall.SceneObject.AddComponent<FadingCover>();
        (cover.Radius, cover.Height, cover.IsWall) = (1, height, true);
        wall.SceneObject.SetActive(true);
        wall.Transform.Position = new Vector3(x, 0, z);
        // The line runs from the camera to a point one unit above the target's position. The rows
        // that hide nobody miss it in different ways: 2.5 to the side with a radius of 1, beyond
        // the player, or only 0.2 high.
        Assert.Equal(hides, FadingCover.WallBefore(Place, Rig.Target!.Position + Vector3.UnitY) == cover);

        Step(0.1f);
        // Fading takes time: after 0.1 seconds it is under way, and 0.3 seconds later it is
        // complete.
        Assert.Equal(hides, Faded() is > 0.2f and < 0.8f);
        Step(0.3f);
        Assert.Equal(hides ? 1 : 0, Faded());
        // The house still stands in the way, but once fully faded it no longer counts as a wall,
        // so names behind it may show again.
        Assert.Null(FadingCover.WallBefore(Place, Rig.Target.Position + Vector3.UnitY));

        // The house leaves the line, yet stays faded for at least 0.3 seconds and is solid again
        // by 0.7, which keeps it from flickering when the view changes briefly.
        wall.Transform.Position = new Vector3(50, 0, 0);
        Step(0.3f);
        Assert.Equal(hides ? 1 : 0, Faded());
        Step(0.4f);
        Assert.Equal(0, Faded());

        // Feet are offsets from the house, which now stands at x = 50. The second foot therefore
        // lands on (x, 0, z), the place from the row, and one foot in the way is enough to fade
        // the whole house.
        cover.Feet = [Vector3.Zero, new Vector3(x - 50, 0, z)];
        Step(0.3f);
        Assert.Equal(hides ? 1 : 0, Faded());

        FadingCover.Speaker = Rig.Target;
        // This foot stands at (3, 0, -4), farther aside than the row at 2.5 that hides nobody.
        // While the target speaks, the wider margin keeps an already faded house faded, but starts
        // no fade in the rows where it was solid.
        cover.Feet = [new Vector3(-47, 0, -4)];
        Step(1);
        Assert.Equal(hides ? 1 : 0, Faded());
        // At (3, 0, -1) the foot is outside the speaker's margin too, so even a faded house turns
        // solid.
        cover.Feet = [new Vector3(-47, 0, -1)];
        Step(1);
        Assert.Equal(0, Faded());

        float Faded() => wall.Properties.GetFloat(ShaderProperty.Id("_Faded"));
    }

    [Fact]
    public void Near_a_point_layers_are_drawn_for_a_while_and_the_sky_changes_for_good()
    {
        var point = new SceneObject("Point");
        var (layers, sky) = (point.AddComponent<SceneLayerTrigger>(), point.AddComponent<SkyboxTrigger>());
        (layers.Point, layers.Radius, layers.Layer) = (point, 20, Layers.MaskOf(Layers.Water));
        (sky.Point, sky.Radius, sky.SkyboxMat) = (point, 20, new Material("Hearth/Sky"));

        // The order matters, because the sky keeps its change. Exactly 20 is still outside the
        // radius, 19.9 is inside, and at 30 the layers vanish again while the sky stays.
        foreach (var (distance, isDrawn, isChanged) in new[] { (20, false, false), (19.9f, true, true), (30, false, true) })
        {
            Lens.Transform.Position = new Vector3(distance, 0, 0);
            // Runs a frame in which no time passes, enough for the triggers to see the new camera
            // position.
            Step(0);
            Assert.Equal((isDrawn, isChanged), ((Lens.CullingMask & layers.Layer) != 0, Application.Scenes.Active.Surroundings.SkyMaterial != null));
        }
    }

    [Fact]
    public void A_scene_sets_its_shadow_distance_its_camera_target_and_the_centre_of_its_reeds()
    {
        StartRig();
        var boat = new SceneObject("Boat") { Transform = { Position = new Vector3(3, 0, 4) } };
        boat.AddComponent<SetCameraTarget>();
        var reeds = new SceneObject("Reeds").AddComponent<MeshRenderer>();
        reeds.SharedMaterial = new Material("Hearth/Yielding");
        reeds.SceneObject.AddComponent<SendCenterPositionWS>().target = boat.Transform;
        var quality = Application.Rendering.Quality;
        // Read before the switch exists, as the value that must return once it is destroyed.
        var usual = quality.ShadowDistance;
        var shadows = new SceneObject("Shadows").AddComponent<PBRSceneQualitySettingSwitch>();
        shadows.ShadowDistance = usual + 10;

        Step(0.1f);
        Assert.Equal((boat.Transform, usual + 10), (Rig.Target, quality.ShadowDistance));
        // The position is written to the shared material itself, with 0 as the fourth component.
        Assert.Equal(new Vector4(3, 0, 4, 0), reeds.SharedMaterial.GetVector(ShaderProperty.Id("_CenterPositionWS")));
        EngineObject.DestroyNow(shadows.SceneObject);
        Assert.Equal(usual, quality.ShadowDistance);
    }

    [Fact]
    public void A_previews_backdrop_is_drawn_once_before_it_and_leaves_no_camera_behind()
    {
        Lens.SceneObject.AddComponent<UIPreviewTexture>().SetSceneObject(new SceneObject("Pot"));
        var backdrop = Lens.SceneObject.AddComponent<DrawBackground>();
        var drawn = new List<string>();
        Application.Rendering.BeforeCulling += camera => drawn.Add(camera.Name);
        for (var i = 0; i < 3; i++)
        {
            Step(0);
            // Switching the backdrop off must remove its camera at once, and switching it on again
            // must make a new one for the next round.
            backdrop.Enabled = false;
            Assert.Null(SceneObject.Find("Background Camera"));
            backdrop.Enabled = true;
        }

        // Three frames give three draws. A camera left over from an earlier round would raise the
        // count.
        Assert.Equal(3, drawn.Count(name => name == "Background Camera"));
        // The preview's own camera clears only depth, so the backdrop's colours stay behind it,
        // and it leaves out the UI2 layer.
        Assert.Equal((CameraClear.DepthOnly, 0), (Lens.Clear, Lens.CullingMask & Layers.MaskOf(Layers.UI2)));
    }

    [Fact]
    public void An_object_moved_by_a_level_event_is_already_in_place_on_the_next_visit()
    {
        Kiln.Protocol.KilnSettings.Current.Wire.ScrambleKey = "12345678";
        var gate = PutGate();
        // Number 8 belongs to no gate here, so the gate stays hidden, as its component left it on
        // activation.
        Fire(ClientEvent.CE_SCENE_OBJECT_PLAY_ANIMATION, new CEventEventParamArgs([8, null]));
        Assert.False(gate.ActiveSelf);
        Fire(ClientEvent.CE_SCENE_OBJECT_PLAY_ANIMATION, new CEventEventParamArgs([7, null]));
        Assert.True(gate.ActiveSelf && gate.GetComponent<Animator>()!.Enabled);

        // A second gate with the same number gets no event. It appears at once with its animator
        // off, since the earlier event is remembered beyond the first object and the movement is
        // not played again.
        gate = PutGate();
        Assert.True(gate.ActiveSelf && !gate.GetComponent<Animator>()!.Enabled);

        static SceneObject PutGate()
        {
            var gate = new SceneObject("Gate");
            gate.SetActive(false);
            gate.AddComponent<Animator>();
            // The number is set while the gate is inactive, because the component looks it up when
            // the object becomes active.
            gate.AddComponent<PlaySceneObjectAnimation>().Id = 7;
            gate.SetActive(true);
            return gate;
        }
    }

    [Fact]
    public void A_camera_area_wakes_by_its_name_and_sleeps_after_the_task_named_last()
    {
        // The component switches its own object off as soon as it is added.
        var area = new SceneObject("A").AddComponent<VirtualCameraTriggerSwitch>().SceneObject;
        Assert.False(area.ActiveSelf);

        Fire(ClientEvent.CE_OPEN_VIRTUAL_CAMERA_TRIGGER, new CEventObjectArgs(["A", 12u]));
        // Names another area, yet replaces the awaited task for A as well: finishing 12 no longer
        // closes it, finishing 13 does.
        Fire(ClientEvent.CE_OPEN_VIRTUAL_CAMERA_TRIGGER, new CEventObjectArgs(["B", 13u]));
        Fire(ClientEvent.TASK_FINISHED, new CEventBaseArgs(12u));
        Assert.True(area.ActiveSelf);
        Fire(ClientEvent.TASK_FINISHED, new CEventBaseArgs(13u));
        Assert.False(area.ActiveSelf);
    }

    [Theory]
    [InlineData(1, "Winter")]
    [InlineData(2, "")]
    [InlineData(3, "Summer")]
    public void A_backdrop_shows_the_chosen_variant_or_none_and_ignores_any_higher_number(uint id, string shown)
    {
        var skins = new SceneObject("Backdrop").AddComponent<SkinConfig>();
        skins.configs = [new() { nodeRoot = new SceneObject("Summer") }, new() { nodeRoot = new SceneObject("Winter") }];
        // Starts from Summer, so that an ignored number (3, Summer stays) can be told from one
        // that hides everything (2, equal to the number of variants).
        skins.ChangeSkin(0);

        skins.ChangeSkin(id);

        Assert.Equal(shown, string.Concat(skins.configs.Where(skin => skin.nodeRoot!.ActiveSelf).Select(skin => skin.nodeRoot!.Name)));
    }

    /// <summary>
    /// Handlers run inside this call, so tests can assert straight after it.
    /// </summary>
    private static void Fire(ClientEvent id, CEventBaseArgs args) => ClientEventMgr.Fire(id, args);
}
