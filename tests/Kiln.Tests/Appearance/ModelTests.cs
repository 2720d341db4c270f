/*
 * Checks how looks are compared and cloned, how changed mecha parts are marked, and how a mesh
 * moves from one figure to another. The mesh tests build small scenes with Figure, which returns a
 * model and its skinned part. A mesh taken from one figure must end up on bones of the other,
 * which are matched by name. The Application lives as long as the test that uses it.
 */
using Hearth;
using zr;

namespace Kiln.Tests.Appearance;

/// <summary>Comparing and copying looks, and moving meshes from one skeleton to another.</summary>
public sealed class ModelTests : IDisposable
{
    private readonly Application _app = new();

    public void Dispose() => _app.Dispose();

    [Fact]
    public void Copies_hold_every_field_and_comparisons_ignore_only_paths()
    {
        // Reflection brings in new fields by itself. One whose type is neither text nor an enum
        // and cannot take a uint makes SetValue throw, so it needs a case here. SuitEffectIds is a
        // list and has its own test.
        foreach (var field in typeof(AvatarProperty).GetFields().Where(field => field.Name != nameof(AvatarProperty.SuitEffectIds)))
        {
            var look = new AvatarProperty();
            var isPath = field.FieldType == typeof(string);
            field.SetValue(look, isPath ? "path" : field.FieldType.IsEnum ? Enum.ToObject(field.FieldType, 1) : 1u);
            // Reads as (look == new AvatarProperty()) == isPath: with one field changed, the looks
            // must still be equal if it is text, and differ otherwise.
            Assert.True(look == new AvatarProperty() == isPath, field.Name);
            Assert.Equal(field.GetValue(look), field.GetValue(look.Clone()));
        }
    }

    /// <summary>
    /// A missing list and an empty one count as different, although neither holds an effect.
    /// </summary>
    [Theory]
    [InlineData(new uint[] { 5, 7 }, new uint[] { 7, 5 }, true)]
    [InlineData(new uint[] { 5, 7 }, new uint[] { 5 }, false)]
    [InlineData(null, new uint[0], false)]
    [InlineData(null, null, true)]
    public void Suit_effects_are_compared_in_any_order(uint[]? one, uint[]? other, bool areEqual) =>
        Assert.Equal(areEqual, new AvatarProperty { SuitEffectIds = one?.ToList() } == new AvatarProperty { SuitEffectIds = other?.ToList() });

    [Fact]
    public void Only_mecha_parts_that_were_added_or_replaced_are_marked()
    {
        var parts = new MechaProperty(5, 7, 0, 8, 0);
        // Compared place by place with the other set, 5 is the same, 7 replaces 6 and 8 is new.
        // The 9 has no successor, and a removed part is not marked.
        parts.SetCompareDirtyList(new MechaProperty(5, 6, 0, 0, 9));
        Assert.Equal([7u, 8], parts.DirtyList);
    }

    [Theory]
    [InlineData("Tail", true)]
    [InlineData("Wing", false)]
    public void A_mesh_may_use_any_bone_of_the_model_but_is_skipped_if_one_is_missing(string wanted, bool isTaken)
    {
        var (model, old) = Figure("Hip", "Tail");
        var (_, fresh) = Figure("Hip", wanted);
        // The old part now knows just Hip, so Tail can be found in the model alone. For Wing there
        // is no bone at all, and both the mesh and the bones must stay as they were.
        old.Bones = old.Bones[..1];

        AvatarUtils.ReplaceSkinnedMesh(old.Bones, model, old, fresh);

        Assert.Equal(isTaken, old.SharedMesh == fresh.SharedMesh);
        Assert.Equal(isTaken ? ["Hip", "Tail"] : ["Hip"], old.Bones.Select(bone => bone!.Name).ToArray());
        // Both figures have a Hip, so names alone would not show whose bones are used; the parent
        // does.
        Assert.All(old.Bones, bone => Assert.Same(model.Transform, bone!.Parent));
    }

    [Fact]
    public void A_node_without_a_mesh_gets_the_mesh_and_all_children_but_keeps_its_own_bones()
    {
        var (model, _) = Figure("Hip");
        var (_, source) = Figure("Hip");
        var target = new SceneObject("Empty", model.Transform).Transform;
        _ = new SceneObject("Old", target);
        // Three children, because a loop that takes them from their parent while counting up would
        // skip B. The expected list also shows that Old has gone and the order is kept.
        string[] children = ["A", "B", "C"];
        Array.ForEach(children, name => _ = new SceneObject(name, source.Transform));

        ModelHelper.TransferMesh(target, source.Transform);

        Assert.Equal([model.Transform.Find("Hip")], target.GetComponent<SkinnedRenderer>()!.Bones);
        Assert.Equal(children, Enumerable.Range(0, target.ChildCount).Select(i => target.GetChild(i).Name));
    }

    /// <summary>
    /// The bones are children of the model, next to the part and not below it. Each figure gets its
    /// own Mesh, so comparing references tells where a mesh came from.
    /// </summary>
    private static (SceneObject Model, SkinnedRenderer Part) Figure(params string[] bones)
    {
        var model = new SceneObject("Figure");
        var part = new SceneObject("suits", model.Transform).AddComponent<SkinnedRenderer>();
        part.SharedMesh = new Mesh();
        part.Bones = [.. bones.Select(name => new SceneObject(name, model.Transform).Transform)];
        return (model, part);
    }
}
