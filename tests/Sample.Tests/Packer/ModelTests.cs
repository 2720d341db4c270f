/*
 * Checks that a glTF file turns into a mesh, bones, a material and a clip that the engine can use.
 * MakeFigure writes the smallest skinned figure that has all of these, and the test packs it
 * together with a template that uses it. The same expectations then run over the figure alone and
 * over the one inside the guard, and at the end the clip is played on the guard. MakeFigure also
 * serves the world tests, which rely on its clip.
 */
using System.Numerics;
using Hearth;

namespace Sample.Tests.Packer;

/// <summary>A glTF file becomes a figure that plays its clips.</summary>
public sealed class ModelTests : PackTest
{
    [Fact]
    public void A_skinned_file_becomes_a_template_that_others_use()
    {
        MakeFigure(SourcePath("Assets/Res/Figure.glb"));
        Write("Assets/Res/Guard.template.json", """{ "children": [{ "use": "Figure.model", "name": "Body", "tag": "MatReplace" }] }""");
        Assert.True(Pack(), LogText);

        // Opening is the whole check: the lookup in the bundle list throws if the model has no
        // bundle of its own.
        Open("Assets/Res/Figure.model");
        var plain = Open("Assets/Res/Figure.template").Load<SceneObject>()!;
        var guard = EngineObject.Clone(Open("Assets/Res/Guard.template").Load<SceneObject>()!);
        foreach (var figure in new[] { plain, guard.Transform.Find("Body")!.SceneObject })
        {
            var skin = figure.GetComponentInChildren<SkinnedRenderer>()!;
            var arm = figure.Transform.Find("Arm")!;
            // The bones must keep the order of the skin's joints, since the vertices refer to them
            // by index.
            Assert.Equal([arm, arm.Find("Hand")], skin.Bones);
            // x is negated, which reverses the corners' winding, and pictures begin at the lower edge.
            Assert.Equal([new(-1, 0, 0), new(-2, 0, 0), new(-1, 1, 0)], skin.SharedMesh!.Positions);
            Assert.Equal([0, 1, 2], skin.SharedMesh.Triangles);
            Assert.Equal(new Vector2(0.25f, 1), skin.SharedMesh.Uv[0]);
            Assert.Equal(new Vector3(-1, 0, 0), arm.LocalPosition);
            Assert.Equal(new Color(1, 0, 0), skin.SharedMaterials[0]!.GetColor("_Color"));
            // The arm's bind pose takes the arm's own place to the origin. The file moves by -1
            // along x, which becomes +1 once x is negated, and -1 + 1 = 0.
            Assert.Equal(Vector3.Zero, Vector3.Transform(new Vector3(-1, 0, 0), skin.SharedMesh.BindPoses[0]));
        }

        // A quarter turn from z towards x in the file goes from z towards -x here.
        var animator = guard.GetComponentInChildren<Animator>()!;
        // The file calls the clip "Armature|walk"; the part after the bar remains.
        Assert.Equal(["walk"], animator.Clips.Select(clip => clip.Name));
        Assert.True(animator.Clips[0].Loop);
        App.Step(0.1f);
        // The clip lasts one second, so starting at 0.5 meets the middle key, where the hand has
        // turned by 90 degrees. The step of 0 afterwards applies the pose without moving past it.
        animator.Play(Animator.Hash("walk"), 0, 0.5f);
        App.Step(0);
        Assert.Equal(-1, guard.Transform.Find("Body/Arm/Hand")!.Forward.X, 2);
    }

    /// <summary>Makes a triangle on an arm of two bones, whose hand turns by half a circle in a second.</summary>
    internal static void MakeFigure(string path)
    {
        var file = new GlbFile();
        var positions = file.Add("VEC3", 1f, 0, 0, 2, 0, 0, 1, 1, 0);
        var uv = file.Add("VEC2", 0.25f, 0, 1, 0, 0, 1);
        // Four joint indexes for each vertex: the second vertex hangs on the hand, the others on
        // the arm. The weights give the first index of each vertex its full influence.
        var joints = file.Add<byte>("VEC4", 0, 0, 0, 0, 1, 0, 0, 0, 0, 0, 0, 0);
        var weights = file.Add("VEC4", 1f, 0, 0, 0, 1, 0, 0, 0, 1, 0, 0, 0);
        // Matrices are written column by column, so the translation is in the last four numbers.
        // The arm stands at 1 and the hand at 1 + 1 = 2, hence -1 and -2.
        var binds = file.Add("MAT4", 1f, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, -1, 0, 0, 1, 1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, -2, 0, 0, 1);
        var times = file.Add("SCALAR", 0f, 0.5f, 1);
        // Quaternions about y hold the sine and cosine of half the angle: 0, then 90 degrees with
        // the root of 0.5 twice, then 180 degrees with 1 and 0.
        var turns = file.Add("VEC4", 0f, 0, 0, 1, 0, MathF.Sqrt(0.5f), 0, MathF.Sqrt(0.5f), 0, 1, 0, 0);
        // The accessor indexes are filled in here, so the numbers must have been added before. The
        // primitive lists no indices, so its three vertices form the triangle in their order.
        file.Save(path, $$"""
            { "scene": 0, "scenes": [{ "nodes": [0, 2] }],
              "nodes": [{ "name": "Arm", "translation": [1, 0, 0], "children": [1] }, { "name": "Hand", "translation": [1, 0, 0] },
                        { "name": "Skin", "mesh": 0, "skin": 0 }],
              "skins": [{ "joints": [0, 1], "inverseBindMatrices": {{binds}} }],
              "materials": [{ "name": "Red", "pbrMetallicRoughness": { "baseColorFactor": [1, 0, 0, 1] } }],
              "meshes": [{ "primitives": [{ "material": 0,
                "attributes": { "POSITION": {{positions}}, "TEXCOORD_0": {{uv}}, "JOINTS_0": {{joints}}, "WEIGHTS_0": {{weights}} } }] }],
              "animations": [{ "name": "Armature|walk", "samplers": [{ "input": {{times}}, "output": {{turns}} }],
                "channels": [{ "sampler": 0, "target": { "node": 1, "path": "rotation" } }] }] }
            """);
    }
}
