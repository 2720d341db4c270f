/*
 * Checks how the parts of the Shardlands are loaded, hidden, cached and dropped as the camera
 * turns, together with their light maps. The test framework makes a new instance for each test, so
 * each has a world of its own that Dispose closes. Arrive has to come first, because the part
 * manager and the cubes are looked up in the loaded map. After that, Turn or a direct change to a
 * cube alters what is shown, and the tests compare IsShow with the part that the cube holds.
 */
using System.Numerics;
using Hearth;
using Kiln.Harness;
using zr;
using zr.ui.wui;

namespace Kiln.Play.Tests.World;

/// <summary>The Shardlands, which load in parts.</summary>
public sealed class StreamingTests : IDisposable
{
    private const uint Shardlands = 1003, Court = 305;

    /// <summary>
    /// Level 10 is enough for the Shardlands, which turn a player away before level 6.
    /// </summary>
    private readonly WorldGame _game = WorldGame.Enter(new WorldOptions { Prepare = (master, player) => master.SetLevel(player, 10) });

    private static QuadTreeSceneManager Parts => QuadTreeSceneManager.Instance!;

    private static List<QuadTreeSpaceCube> Cubes => [.. WorldGame.Shown<QuadTreeSpaceCube>()];

    private static List<Lightmap> Lightmaps => Application.Scenes.Active.Surroundings.Lightmaps;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void The_loading_screen_waits_for_what_is_seen_and_the_rest_comes_and_goes_with_its_light_map()
    {
        var began = Application.Clock.UnscaledTime;
        Arrive();
        Assert.InRange(Application.Clock.UnscaledTime - began, 2, 5);
        Assert.Equal(MainGame.PlayFrameRate, Application.Clock.TargetFrameRate);
        // A cube without a part counts as not active, so a hidden cube may have an inactive part
        // or none.
        Assert.All(Cubes, cube => Assert.Equal(cube.IsShow, cube.scenePart?.SceneObject.ActiveSelf == true));
        var tower = Cubes.Single(cube => cube.scenePart is { m_IsDynamicLightmap: true });
        var wall = tower.scenePart!.GetComponent<TemplateLightmapData>()!.m_RendererInfos[0].renderer!;
        Assert.Equal("ShardlandsTowerLight", Lightmaps[wall.LightmapIndex].Color!.Name);

        // A hidden part waits in the cache until the sweep removes it.
        var part = tower.scenePart;
        // With room for all cubes the cache cannot overflow, so only the age of a hidden part can
        // remove it.
        Parts.MAX_CACHE_NUM = Cubes.Count;
        Turn(720);
        Assert.False(part.SceneObject.ActiveSelf);
        Turn(-720);
        Assert.True(part.IsAlive() && part.SceneObject.ActiveSelf);
        Turn(720);
        _game.Step(2 * Parts.DIE_TIME);
        Assert.False(part.IsAlive());
        Assert.All(Cubes, cube => Assert.Equal(cube.IsShow, cube.scenePart is not null));
        // The slot stays in the list without a texture. The part's return must fill it again and
        // not add a second one, which the checks after the turn back show.
        Assert.Null(Assert.Single(Lightmaps).Color);

        Turn(-720);
        _game.StepUntil(() => Lightmaps[0].Color is not null, "brings the light map again");
        Assert.Single(Lightmaps);
        _game.GoTo(Shardlands, Court);
        _game.Step(1);
        _game.Shot("tower");
    }

    [Fact]
    public void A_full_cache_drops_only_hidden_parts()
    {
        Arrive();
        Parts.MAX_CACHE_NUM = 1;
        Turn(720);
        var hidden = Cubes.First(cube => !cube.IsShow && cube.scenePart is null);
        // The number after "Cube" in the object's name is the index to ask for; "Cube12" gives 12.
        Parts.LoadScenePart([int.Parse(hidden.SceneObject.Name["Cube".Length..])]);
        _game.StepUntil(() => hidden.scenePart is not null, "loads the part that is asked for");
        // The cube that was asked for holds a part by now, so it has to count as shown as well.
        Assert.All(Cubes, cube => Assert.Equal(cube.IsShow, cube.scenePart is not null));
    }

    [Fact]
    public void A_missing_part_is_tried_again_and_a_wrong_one_is_given_up()
    {
        const string Wrong = "Assets/Res/L_Map/Templates/Embers.template";
        Arrive();
        var unseen = Cubes.Where(cube => cube.scenePart is null).Take(2).ToArray();
        // The right path is kept, so that the missing part can be given back at the end.
        var (missing, wrong, path) = (unseen[0], unseen[1], unseen[0].scenePartPath);
        (missing.scenePartPath, wrong.scenePartPath) = ("Assets/Res/Nowhere.template", Wrong);
        // Without its first letter the word matches in either spelling, with a capital or without.
        _game.ExpectErrors("owhere", Wrong);
        missing.IsShow = wrong.IsShow = true;
        _game.Step(8);
        // The wrong template may be reported once only, while the missing one may be reported up
        // to ten times in the eight seconds, as it is tried again.
        Assert.Single(_game.Errors, line => line.Contains(Wrong));
        Assert.InRange(_game.Errors.Count(line => line.Contains("owhere")), 1, 10);
        Assert.DoesNotContain(Application.Scenes.Active.Roots, root => root.Name.StartsWith("Embers"));

        missing.scenePartPath = path;
        _game.StepUntil(() => missing.scenePart is not null, "loads it after all");
    }

    [Fact]
    public void A_far_box_must_stay_in_view_a_burst_ends_after_ten_seconds_and_a_part_finds_the_scenes_light_map()
    {
        Arrive();
        var far = Cubes.First(cube => !cube.IsShow);
        var eye = Game.Instance.MainCamera!.Transform;
        // Moves the cube by the gap between its box's centre and a point 160 ahead of the camera,
        // so that the centre lands there wherever the object's own origin is.
        far.Transform.Position += eye.Position + eye.Forward * 160 - far.GetComponent<MeshRenderer>()!.Bounds.Center;
        // Pushes the far plane well behind the box, so that it cannot be what hides it.
        Game.Instance.MainCamera.Far = 1000;
        // The box must still be hidden after 1.2 seconds and shown within one more.
        _game.Step(1.2f);
        Assert.False(far.IsShow);
        _game.StepUntil(() => far.IsShow, "shows the far part", within: 1);

        // The game asks in each frame whether the burst of loading is over. The end of the burst sets the frame rate.
        Parts.StartLoadListener();
        // A hidden cube has nothing to finish, so the burst can end by its time limit only.
        Parts.AddListener(Cubes.First(cube => !cube.IsShow));
        // Serves as a mark: it stands at 9.5 seconds and must be replaced by 10.5.
        Application.Clock.TargetFrameRate = 60;
        _game.Step(9.5f);
        Assert.Equal(60, Application.Clock.TargetFrameRate);
        _game.Step(1);
        Assert.Equal(MainGame.PlayFrameRate, Application.Clock.TargetFrameRate);

        var guest = new SceneObject("Guest");
        var (wall, place) = (guest.AddComponent<MeshRenderer>(), new Vector4(0.5f, 0.5f, 0, 0.5f));
        wall.SharedMaterial = WorldGame.Shown<MeshRenderer>().First(other => other.SharedMaterial is not null).SharedMaterial;
        var light = guest.AddComponent<TemplateLightmapData>();
        // The wanted file is second here, hence index 1 below. The scene's list has its own order,
        // so the check goes by the texture's name.
        light.m_LightmapLightFiles = ["Assets/Res/Other.png", "Assets/Res/ShardlandsTowerLight.png"];
        light.m_RendererInfos = [new() { renderer = wall, LightmapIndex = 1, LightmapOffsetScale = place }];
        guest.AddComponent<QuadtreeScenePart>();
        _game.Step();
        Assert.Equal(("ShardlandsTowerLight", place), (Lightmaps[wall.LightmapIndex].Color!.Name, wall.LightmapPlace));
    }

    private void Arrive()
    {
        _game.GoTo(Shardlands);
        _game.StepUntil(() => !UIManager.Instance.LoadingBKIsShow, "shows the map");
        _game.Step(0.5f);
    }

    /// <summary>Turns the camera by a drag of this many pixels; 720 are half a turn.</summary>
    private void Turn(float pixels)
    {
        // Two drags of half the length each keep the finger on the screen: for 720 each runs from
        // x = 480 to 840. A negative number swaps the ends and turns back.
        for (var half = 0; half < 2; half++)
            _game.Drag(new Vector2(660 - pixels / 4, 460), new Vector2(660 + pixels / 4, 460));
        _game.Step(2);
    }
}
