using System.Numerics;
using Hearth;

namespace Kiln.Tests.Presentation;

public sealed class SceneryTests : CameraTest
{
    [Fact]
    public void A_sheet_stays_hidden_for_its_delay_and_stops_on_its_last_tile()
    {
        var renderer = new SceneObject("Flame").AddComponent<MeshRenderer>();
        renderer.SharedMaterial = new Material("Unlit/Transparent");
        var sheet = renderer.SceneObject.AddComponent<UVAnimation>();
        (sheet.TileX, sheet.TileY, sheet.DelayTime) = (4, 2, 1);

        Step(0.9f);
        Assert.False(renderer.Enabled);
        Step(0.2f);
        Assert.Equal((true, new Vector2(0, 0.5f)), (renderer.Enabled, renderer.Material!.GetTextureOffset("_MainTex")));
        Step(3);
        Assert.Equal((false, new Vector2(0.75f, 0)), (sheet.Play, renderer.Material.GetTextureOffset("_MainTex")));
    }

    [Fact]
    public void Near_a_point_layers_are_drawn_for_the_while_and_the_sky_changes_for_good()
    {
        var point = new SceneObject("Point");
        var (layers, sky) = (point.AddComponent<SceneLayerTrigger>(), point.AddComponent<SkyboxTrigger>());
        (layers.Point, layers.Radius, layers.Layer) = (point, 20, Layers.MaskOf(Layers.Water));
        (sky.Point, sky.Radius, sky.SkyboxMat) = (point, 20, new Material("Hearth/Sky"));

        foreach (var (distance, isDrawn, isChanged) in new[] { (20, false, false), (19.9f, true, true), (30, false, true) })
        {
            Lens.Transform.Position = new Vector3(distance, 0, 0);
            Step(0);
            Assert.Equal((isDrawn, isChanged), ((Lens.CullingMask & layers.Layer) != 0, Application.Scenes.Active.Surroundings.SkyMaterial != null));
        }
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
            backdrop.Enabled = false;
            Assert.Null(SceneObject.Find("Background Camera"));
            backdrop.Enabled = true;
        }

        Assert.Equal(3, drawn.Count(name => name == "Background Camera"));
        Assert.Equal((CameraClear.DepthOnly, 0), (Lens.Clear, Lens.CullingMask & Layers.MaskOf(Layers.UI2)));
    }
}
