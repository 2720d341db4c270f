/*
 * Follows values from a material to what a renderer draws with. Renderer.Material gives a renderer
 * a copy of its own, SharedMaterial the common one, and DrawnMaterial tells which of them is used
 * for a slot. The second test looks at the properties that a shader declares and at how global
 * values reach a material's registers.
 */
using System.Numerics;

namespace Hearth.Tests.Graphics;

/// <summary>Values of materials, and which renderers share them.</summary>
public sealed class MaterialTests : EngineTest
{
    private static readonly int _progress = ShaderProperty.Id("_Progress");

    [Fact]
    public void Own_materials_touch_no_other_renderer()
    {
        var common = new Material("Hearth/Dissolve") { Color = new Color(1, 0, 0) };
        var (a, b) = (Renderer(common), Renderer(common));
        // Reading Material makes the copy, so the change stays with this renderer; the other one
        // and the common material keep the default of 1.
        a.Material!.SetFloat(_progress, 0.5f);
        Assert.Equal((0.5f, 1f, 1f), (a.DrawnMaterial(0)!.GetFloat(_progress), b.DrawnMaterial(0)!.GetFloat(_progress), common.GetFloat(_progress)));
        Assert.Equal(common.Color, a.Material.Color);
        Assert.Same(common, a.SharedMaterial);

        // The copy was taken before this change and no longer follows the common material.
        common.Color = new Color(0, 1, 0);
        Assert.Equal((new Color(1, 0, 0), new Color(0, 1, 0)), (a.DrawnMaterial(0)!.Color, b.DrawnMaterial(0)!.Color));

        var effect = new Material("Hearth/Stone");
        a.Material = effect;
        // A material that is assigned here is copied as well, not handed back as it is.
        Assert.NotSame(effect, a.Material);
        Assert.Equal("Hearth/Stone", a.DrawnMaterial(0)!.Shader!.Name);
        EngineObject.DestroyNow(a.Material);
        // With its own copy destroyed, the renderer goes back to drawing the shared material.
        a.SharedMaterial = common;
        Assert.Same(common, a.DrawnMaterial(0));
        a.Material = null;
        Assert.Null(a.DrawnMaterial(0));

        b.AppendMaterial(effect);
        Assert.Same(effect, b.DrawnMaterial(1));
        b.RemoveLastMaterial();
        b.RemoveLastMaterial();
        // Only two materials were there; removing from an empty list has no effect.
        b.RemoveLastMaterial();
        Assert.Null(b.SharedMaterial);
    }

    [Fact]
    public void Properties_follow_the_shaders_declaration()
    {
        var material = new Material("Hearth/Dissolve");
        Assert.True(material.HasProperty("_Progress") && material.HasProperty("_Normal") && material.HasProperty("_Color"));
        // A material with an unknown shader can be created, but it has no properties.
        Assert.False(material.HasProperty("_StoneProgress") || new Material("No such shader").HasProperty("_Color"));
        Assert.Null(Shader.Find("No such shader"));
        // The vector holds the texture's scale in X and Y and its offset in Z and W.
        Assert.Equal((1f, new Vector4(1, 1, 0, 0)), (material.GetFloat("_Progress"), material.GetVector("_MainTex_ST")));

        material.SetTextureOffset("_MainTex", new Vector2(0.6f, 0.25f));
        material.SetFloat("_Progress", 0.25f);
        Assert.Equal(new Vector4(1, 1, 0.6f, 0.25f), material.GetVector("_MainTex_ST"));
        var copy = EngineObject.Clone(material);
        material.SetFloat("_Progress", 0.75f);
        Assert.Equal(0.25f, copy.GetFloat("_Progress"));
        // The material has set _Progress itself, so its 0.75 wins over the global 0.5. It has set
        // no _Drips, so the global 3 reaches its registers.
        Application.Rendering.GlobalProperties.SetFloat(_progress, 0.5f);
        Application.Rendering.GlobalProperties.SetFloat(ShaderProperty.Id("_Drips"), 3);
        Assert.Equal((true, true, false), (Holds(0.75f), Holds(3), Holds(0.5f)));

        // Searches all four components, as the place of a property is not known here. That works
        // only while no other property holds the same number; the texture offset above is 0.6 and
        // not 0.5.
        bool Holds(float number) => material.Registers.ToArray().Any(r => r.X == number || r.Y == number || r.Z == number || r.W == number);
    }

    private static MeshRenderer Renderer(Material material)
    {
        var renderer = new SceneObject("Thing").AddComponent<MeshRenderer>();
        renderer.SharedMaterial = material;
        return renderer;
    }
}
