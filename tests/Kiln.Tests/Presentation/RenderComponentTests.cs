/*
 * Sets up small scenes around a test camera and checks what components do to fog, lights, active
 * objects, materials and an image's colour. Tests change fields or the camera's place, run frames
 * with Step and read the result from the scene or the material. Components that act on waking are
 * added to an inactive object and filled in before it is switched on. Transition builds the fog
 * zones with values chosen so that one number identifies the zone.
 */
using System.Numerics;
using Hearth;
using zr;

namespace Kiln.Tests.Presentation;

/// <summary>The small components that change fog, lights, materials and what is shown.</summary>
public sealed class RenderComponentTests : CameraTest
{
    private static Surroundings Air => Application.Scenes.Active.Surroundings;

    /// <summary>
    /// Within 10 of the start marker, or behind it, the end distance is 100; past the end marker it
    /// is 200. Between the zones it is blended from edge to edge: 45 lies halfway from 10 to 100 -
    /// 20 = 80, which gives 150. The last row stands on the special marker.
    /// </summary>
    [Theory]
    [InlineData(5, 0, 100)]
    [InlineData(-50, 0, 100)]
    [InlineData(45, 0, 150)]
    [InlineData(130, 0, 200)]
    [InlineData(15, 0, 200)] // The end radius counts from the start marker, too.
    [InlineData(45, 30, 7)]
    public void Fog_follows_the_camera_from_zone_to_zone(float z, float x, float end)
    {
        Transition(new Vector3(0, 0, 100));
        Lens.Transform.Position = new Vector3(x, 0, z);
        Step(0);
        Assert.Equal(end, Air.FogEnd, 0.01);
        Assert.Equal(end / 10, Air.FogStart, 0.01);
        Assert.Equal(end / 200, Air.FogColor.R, 0.01);
    }

    [Fact]
    public void Markers_in_one_place_give_the_start_values_and_a_lost_special_marker_freezes_the_fog()
    {
        // With both markers at the origin there is no stretch to blend over. The camera is outside
        // both radii, and the start values apply.
        var fog = Transition(Vector3.Zero);
        Lens.Transform.Position = new Vector3(0, 0, 50);
        Step(0);
        Assert.Equal(100, Air.FogEnd);

        Lens.Transform.Position = fog.SpecialPoint!.Transform.Position;
        Step(0);
        (fog.SpecialPoint, Lens.Transform.Position) = (null, Vector3.Zero);
        Step(0);
        Assert.Equal(7, Air.FogEnd);
    }

    [Fact]
    public void Fog_parameters_change_only_what_they_set()
    {
        // Taken before the component exists, to show that colour and start distance stay as they
        // were.
        var before = (Air.FogColor, Air.FogStart);
        new SceneObject("Fog").AddComponent<FogParameter>().FogEndDis = 33;
        Step(0);
        Assert.Equal((before, 33), ((Air.FogColor, Air.FogStart), Air.FogEnd));
    }

    [Fact]
    public void A_light_chosen_before_the_rig_exists_is_the_one_that_shines()
    {
        // No rig exists yet, so the choice must be remembered until one wakes.
        PreviewLight.SelectLight(1, 3);
        var rig = new SceneObject("Rig");
        foreach (var set in new[] { new SceneObject("0", rig.Transform), new SceneObject("1", rig.Transform) })
        {
            for (var light = 1; light <= 3; light++)
                new SceneObject($"{light}", set.Transform).AddComponent<Light>();
        }
        // Lists active lights as set/light, since the search leaves out inactive objects.
        string Shining() => string.Join(' ', rig.GetComponentsInChildren<Light>().Select(light => $"{light.Transform.Parent!.Name}/{light.Name}"));

        rig.AddComponent<PreviewLight>();
        Step(0);
        Assert.Equal("1/3", Shining());
        PreviewLight.SelectLight(0, 2);
        // The rig has sets 0 and 1 but no set 2, so this choice changes nothing and light 0/2
        // stays on.
        PreviewLight.SelectLight(2, 1);
        Assert.Equal("0/2", Shining());
        PreviewLight.CloseAllLight();
        Assert.Equal("", Shining());
    }

    /// <summary>
    /// Level 1 hides the Low list, 3 the High list and 4 the Acme list, while 2 hides none.
    /// </summary>
    [Theory]
    [InlineData(1, "High Acme")]
    [InlineData(2, "Low High Acme")]
    [InlineData(3, "Low Acme")]
    [InlineData(4, "Low High")]
    public void The_graphics_level_hides_its_list_and_shows_everything_else(int level, string shown)
    {
        QualitySetting.GraphicLevel = level;
        var root = new SceneObject("Root");
        // Keeps the adapter from waking before its lists are filled. Acme is switched off by
        // itself as well, so seeing it later shows that the adapter also turns parts on.
        root.SetActive(false);
        SceneObject[] parts = [new("Low", root.Transform), new("High", root.Transform), new("Acme", root.Transform)];
        parts[2].SetActive(false);
        var adapter = root.AddComponent<NodeGLAdapter>();
        (adapter.LowHide, adapter.HighHide, adapter.AcmeHide, adapter.OpenDebug) = ([parts[0]], [parts[1]], [parts[2]], true);

        root.SetActive(true);
        Assert.Equal(shown, string.Join(' ', parts.Where(part => part.ActiveInHierarchy).Select(part => part.Name)));
    }

    [Fact]
    public void A_sheet_plays_from_the_top_row_and_one_without_tiles_does_nothing()
    {
        var material = new Material("Hearth/Unlit");
        var sheet = Showing(material).AddComponent<PlayUV>();
        Step(0.2f);
        // Without tile counts the texture scale must stay at one, although time has passed.
        Assert.Equal(Vector2.One, material.GetTextureScale("_MainTex"));

        (sheet.TileX, sheet.TileY) = (2, 2);
        sheet.Begin();
        var offsets = new List<Vector2>();
        for (var i = 0; i < 5; i++)
        {
            Step(0);
            offsets.Add(material.GetTextureOffset("_MainTex"));
        }
        sheet.Stop();
        Step(0);

        // Two by two tiles give steps of 0.5. The vertical offset counts from the bottom, so the
        // top row is 0.5; the fifth step wraps round to the first tile.
        Assert.Equal([new(0, 0.5f), new(0.5f, 0.5f), new(0, 0), new(0.5f, 0), new(0, 0.5f)], offsets);
        // Stopping keeps the last tile and scale instead of resetting the material.
        Assert.Equal((new Vector2(0.5f), offsets[^1]), (material.GetTextureScale("_MainTex"), material.GetTextureOffset("_MainTex")));
    }

    [Fact]
    public void A_scrolling_board_moves_its_own_picture_and_faces_the_camera()
    {
        var common = new Material("Hearth/Unlit");
        var board = Showing(common);
        board.AddComponent<ScrollUV>().m_ScrollSpeedY = 0;
        board.AddComponent<LookAtCamera>();
        Lens.Transform.Position = new Vector3(7, 0, 0);
        Step(1);

        // The horizontal speed keeps its default, half a picture per second. The offset is written
        // to the renderer's own material, so others that share the common one do not scroll.
        Assert.Equal(new Vector2(Application.Clock.Time / 2, 0), board.GetComponent<Renderer>()!.Material!.GetTextureOffset("_MainTex"));
        Assert.Equal(Vector2.Zero, common.GetTextureOffset("_MainTex"));
        AssertNear(Vector3.UnitX, board.Transform.Forward);
    }

    [Fact]
    public void A_fade_counts_frames_and_ends_by_hiding_itself()
    {
        var cover = new SceneObject("Cover");
        cover.SetActive(false);
        var fade = cover.AddComponent<ScreenFadeIn>();
        (fade.image, fade.speed) = (cover.AddComponent<Image>(), 0.25f);
        fade.SetColor("#FF0000");
        // A text that is no colour is ignored, and the red set before it remains.
        fade.SetColor("no colour");
        cover.SetActive(true);

        // Each frame takes 0.25 from the opacity: three leave 1 - 0.75 = 0.25, and the fourth
        // reaches 0 and hides the object.
        Step(3 * Frame);
        Assert.Equal((true, new Color(1, 0, 0, 0.25f)), (cover.ActiveInHierarchy, fade.image.Color));
        Step(Frame);
        Assert.False(cover.ActiveInHierarchy);
    }

    [Fact]
    public void Without_their_cameras_the_wave_ends_at_once_and_the_blur_switches_itself_off()
    {
        var ended = false;
        // Start reports failure but still calls the callback at once, without waiting for the 2
        // seconds, so a caller that waits for the end is not left hanging.
        Assert.False(WaterWaveEffect.Instance.Start(2, () => ended = true));
        Assert.True(ended);
        Assert.False(new SceneObject("Blur").AddComponent<RadialBlurCtrl>().Enabled);
    }

    private static SceneObject Showing(Material material)
    {
        var shown = new SceneObject("Shown");
        shown.AddComponent<MeshRenderer>().SharedMaterial = material;
        return shown;
    }

    /// <summary>In each zone, fog starts at a tenth of its end distance, and its red is the end distance divided by 200.</summary>
    private static FogTransition Transition(Vector3 end)
    {
        // Places a bare object as a zone's centre. The special marker is 30 units off the z axis
        // with a radius of 5, so a camera moving along that axis never enters it.
        static SceneObject Marker(Vector3 place) => new("Marker") { Transform = { Position = place } };
        var fog = new SceneObject("Fog").AddComponent<FogTransition>();
        (fog.StartPoint, fog.StartRadius, fog.StartFogMinDis, fog.StartFogMaxDis, fog.StartColor) =
            (Marker(Vector3.Zero), 10, 10, 100, new Color(0.5f, 0, 0));
        (fog.EndPoint, fog.EndRadius, fog.EndFogMinDis, fog.EndFogMaxDis, fog.EndColor) = (Marker(end), 20, 20, 200, new Color(1, 0, 0));
        (fog.SpecialPoint, fog.SpecialRadius) = (Marker(new Vector3(30, 0, 45)), 5);
        (fog.SpecialFogMinDis, fog.SpecialFogMaxDis, fog.SpecialColor) = (0.7f, 7, new Color(0.035f, 0, 0));
        return fog;
    }
}
