/*
 * Checks the workshop's people as the game would see them, by node names and by the places of
 * their bones in motion. The movement tests share a pattern: MakeFigure builds a bare skeleton
 * with an animator, Play picks a moment of a clip, Advance(0) poses the bones without letting time
 * pass, and then the transforms are read. The scene objects need an Application, so one is made
 * for each test and disposed after it.
 */
using System.Numerics;
using Hearth;
using Workshop;

namespace Sample.Tests.Workshop;

/// <summary>People from the workshop have everything the game looks up, and their feet stay on the ground.</summary>
public sealed class PeopleTests : IDisposable
{
    /// <summary>
    /// The foot bone sits at the ankle, so a foot flat on the ground is at about this height and
    /// not at zero.
    /// </summary>
    private const float AnkleHeight = 0.1f;

    private static readonly Recipe[] _recipes = [.. new PeopleBook().Recipes];

    private readonly Application _app = new();

    public void Dispose() => _app.Dispose();

    [Fact]
    public void Everybody_has_the_parts_and_places_that_the_game_looks_up()
    {
        string[] wanted =
        [
            "suits", "face", "hair", "weapon_mount", "Bip001", "Bip001 Head", "Bip001 R Hand", "root_node", "wing_link", "head_link",
            "spirit_link", "spirit_link01", "zh_link",
        ];
        // Four path parts mean a model directly in a folder under Assets/Res or its like; deeper
        // ones are not checked.
        foreach (var recipe in _recipes.OfType<ModelRecipe>().Where(recipe => recipe.AssetPath.Split('/').Length == 4))
            Assert.Empty(wanted.Except(Names(recipe.Make().Root)));
    }

    [Theory]
    [InlineData("walk", PeopleMovements.WalkSpeed)]
    [InlineData("run", PeopleMovements.RunSpeed)]
    public void A_foot_on_the_ground_moves_back_as_fast_as_the_person_moves_forward(string state, float speed)
    {
        var (figure, animator) = MakeFigure();
        var foot = Find(figure.Transform, "Bip001 L Foot");
        const int steps = 200;
        var clip = animator.FindClip(state)!;
        // ToArray runs the sampling once and in order, which matters because each step poses the
        // same figure anew.
        var places = Enumerable.Range(0, steps).Select(step =>
        {
            animator.Play(state, normalizedTime: step / (float)steps);
            animator.Advance(0);
            return foot.Position;
        }).ToArray();

        Assert.All(places, place => Assert.InRange(place.Y, AnkleHeight - 0.02f, 1));
        // A step counts as standing only if both its ends are within 0.003 of the ankle height.
        var standing = places.Zip(places.Skip(1)).Where(pair => Math.Max(pair.First.Y, pair.Second.Y) < AnkleHeight + 0.003f).ToArray();
        // Without enough standing steps, here more than 20 of 200, the speed check below would
        // prove little.
        Assert.True(standing.Length > steps / 10);
        var seconds = clip.Length / steps;
        // Forward is +Z, so a standing foot loses Z at the walking speed; 20 percent either way is
        // allowed.
        Assert.All(standing, pair => Assert.InRange((pair.First.Z - pair.Second.Z) / seconds, speed * 0.8f, speed * 1.2f));
    }

    [Fact]
    public void No_movement_pushes_a_foot_into_the_ground()
    {
        var (figure, animator) = MakeFigure();
        Transform[] feet = [Find(figure.Transform, "Bip001 L Foot"), Find(figure.Transform, "Bip001 R Foot")];
        // Riding clips are left out, since the ground is no measure for a rider's feet.
        foreach (var clip in animator.Clips.Where(clip => !clip.Name.StartsWith("ride", StringComparison.Ordinal)))
        {
            for (var part = 0f; part <= 1; part += 0.02f)
            {
                animator.Play(clip.Name, normalizedTime: part);
                animator.Advance(0);
                Assert.All(feet, foot => Assert.True(foot.Position.Y > AnkleHeight - 0.03f, $"{clip.Name} at {part:0.00}: {foot.Position.Y}"));
            }
        }
    }

    [Theory]
    [InlineData("walk")]
    [InlineData("run")]
    public void No_heel_comes_out_through_the_back_of_a_long_skirt(string state)
    {
        // The skirt is made on a skeleton of its own; its bones are then found by name in the
        // animated figure, in the order of the skirt's bind poses, which Bent relies on.
        var rig = Skeleton.Make(0.2f, 0);
        var cloth = Wheel.Turn([new(0.285f, 0.34f), new(0.265f, 0.52f), new(0.235f, 0.74f)]).Hang(place => Person.Skirt(rig, place));
        var skirt = rig.Part("Skirt", cloth, rig.AddTo(new ModelNode("")), "");
        var (figure, animator) = MakeFigure();
        var bones = skirt.Bones.Select(bone => Find(figure.Transform, bone.Name)).ToArray();
        for (var part = 0f; part < 1; part += 0.02f)
        {
            animator.Play(state, normalizedTime: part);
            animator.Advance(0);
            // The tree holds fixed triangles, so it is built again for each pose.
            var tree = new TriangleTree(Bent(skirt.Mesh!, bones), skirt.Mesh!.Triangles);
            foreach (var side in (string[])["L", "R"])
            {
                var heel = Find(figure.Transform, Skeleton.Of(side, "Foot")).PointToWorld(new Vector3(0, 0, -0.1f));
                var knee = Find(figure.Transform, Skeleton.Of(side, "Calf")).Position;
                // The direction is the whole way from heel to knee, so a length of 1 ends at the
                // knee. A hit means that cloth lies between them, with the heel outside.
                Assert.False(tree.Meets(new Ray(heel, knee - heel), 1, out _, out _), $"{side} at {part:0.00}");
            }
        }
    }

    [Theory]
    [InlineData("run")]
    [InlineData("climb")]
    public void A_long_weapon_in_the_hand_keeps_clear_of_the_head(string state)
    {
        // The weapon is taken as a line through the hand, from 0.6 behind it to 0.9 before it.
        const float Below = -0.6f, Above = 0.9f, HeadRadius = 0.2f;
        var (figure, animator) = MakeFigure();
        var (head, hand) = (Find(figure.Transform, "Bip001 Head"), Find(figure.Transform, "Bip001 R Hand"));
        for (var part = 0f; part < 1; part += 0.02f)
        {
            animator.Play(state, normalizedTime: part);
            animator.Advance(0);
            var way = head.PointToWorld(new Vector3(0, HeadRadius, 0)) - hand.Position;
            // Clamping finds the point of the weapon nearest to the head: if the head is 1.4 along
            // the line, the distance is measured from the tip at 0.9.
            var along = Math.Clamp(Vector3.Dot(way, hand.Forward), Below, Above);
            Assert.True((way - hand.Forward * along).Length() > HeadRadius, $"at {part:0.00}");
        }
    }

    /// <summary>
    /// Moves each vertex by the weighted sum of its three bones' matrices. A bind pose takes the
    /// vertex from the mesh to its bone, and the bone's current matrix takes it on into the world.
    /// </summary>
    private static Vector3[] Bent(Mesh mesh, Transform[] bones)
    {
        Matrix4x4[] poses = [.. mesh.BindPoses.Zip(bones, (rest, bone) => rest * bone.LocalToWorld)];
        return [.. mesh.Positions.Zip(mesh.Weights, (place, by) => Vector3.Transform(place,
            poses[by.Bone0] * by.Weights.X + poses[by.Bone1] * by.Weights.Y + poses[by.Bone2] * by.Weights.Z))];
    }

    private static (SceneObject Figure, Animator Animator) MakeFigure()
    {
        var model = _recipes.OfType<ModelRecipe>().First().Make();
        var figure = new SceneObject("Figure");
        // The figure stands in for the model's root, so only the nodes below it are copied.
        Build(model.Root, figure.Transform);
        var animator = figure.AddComponent<Animator>();
        animator.States = new AnimatorStates([.. _recipes.OfType<AnimatorRecipe>().SelectMany(recipe => recipe.Make())
            .Select(clip => new AnimatorState(clip.Name, clip))]);
        return (figure, animator);
    }

    /// <summary>
    /// Copies names, positions and rotations but no meshes, which is enough for reading bone
    /// places.
    /// </summary>
    private static void Build(ModelNode node, Transform parent)
    {
        foreach (var child in node.Children)
        {
            var copy = new SceneObject(child.Name, parent).Transform;
            (copy.LocalPosition, copy.LocalRotation) = (child.Position, child.Rotation);
            Build(child, copy);
        }
    }

    /// <summary>
    /// First throws if the node is missing, so a renamed bone fails the test at once.
    /// </summary>
    private static Transform Find(Transform top, string name) => top.GetComponentsInChildren<Transform>().First(node => node.Name == name);

    private static IEnumerable<string> Names(ModelNode node) => node.Children.SelectMany(Names).Prepend(node.Name);
}
