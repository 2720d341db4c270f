/*
 * Makes the models of a walking kiln on a person's bones, so that it can use people's movements.
 * Make builds the base and the glazed model alike from the shared _rig and _dome; its arguments
 * change only the name and the glaze. Trunk and the fire's door follow the dome in the model's
 * space and are bound by place through Person.Trunk, while head, arms and legs are drawn around
 * the origin of the bone they hang on. The flues are a prop made without the rig.
 */
using System.Numerics;
using Hearth;
using static Workshop.Lumps;

namespace Workshop;

/// <summary>The mecha form: a kiln on the bones of a person, which fights like a Warden, and its exchangeable parts.</summary>
public sealed class WalkingKiln : IRecipeBook
{
    private const string Folder = "Assets/Res/L_Avatar/Mecha/";

    private const string Kind = "Kiln";

    /// <summary>Size in the model table.</summary>
    private const float Scale = 1.5f;

    private static readonly Rig _rig = new(
    [
        .. Skeleton.Make(0.46f, 14).Bones, new("m_wing_link", Skeleton.Chest, new(0, 0.05f, -0.38f)),
        new("m_plane_link", Skeleton.Ground, new(-0.8f, 1.55f, -0.2f)),
    ]);

    /// <summary>
    /// Stands from height 0.5 to 1.38 and is widest, 0.45, at 0.9. Bricks, bars, arch and fire take
    /// their places from this surface and follow a change of the curve, but the heights they ask
    /// for are fixed numbers that must stay within it.
    /// </summary>
    private static readonly Shape _dome = Wheel.Turn(Line.Curve(2, (0, 0.5f), (0.36f, 0.52f), (0.43f, 0.62f), (0.45f, 0.9f), (0.4f, 1.15f),
        (0.26f, 1.33f), (0, 1.38f)), 16);

    /// <remarks>The base model is of bare clay. The exchangeable head, body and arms come from a second, glazed model.</remarks>
    public IEnumerable<Recipe> Recipes =>
    [
        PeopleBook.OwnAnimator(Kind, [.. PeopleMovements.Warden, .. LongStrides]),
        new ModelRecipe(Folder + "Kiln.model", MakeBase),
        new ModelRecipe(Folder + "Glazed.model", () => new Model { Root = Make("Glazed", Palette.Cobalt) }),
        new ModelRecipe(Folder + "Flues.model", () => new Model { Root = Prop.Node("Flues", SkyLight.Fall(Flue()
            + Flue().Scale(-1, 1, 1), 0.3f), Prop.Figure) }),
    ];

    /// <summary>Slower walking movements, since longer legs need fewer steps for the same distance.</summary>
    private static IEnumerable<Movement> LongStrides => PeopleMovements.All.Where(movement => Model.Walking.Contains(movement.Name))
        .Select(movement => movement with { Length = movement.Length * Scale, At = time => movement.At(time / Scale) });

    /// <remarks>Height and radius include the model table's scale, since a player in this form keeps the scale of his own row.</remarks>
    private static Model MakeBase() =>
        new Model { Root = Make(Kind, Tints.Brick), Animator = PeopleBook.AnimatorOf(Kind) }.AsActor(1.95f * Scale, 0.5f * Scale, PeopleCues.Warden);

    /// <summary>
    /// Both models get parts of the same names, so that a part of one can stand in for the other's.
    /// The legs belong to m_body and change with it.
    /// </summary>
    private static ModelNode Make(string name, Color32 glaze)
    {
        var root = new ModelNode(name);
        var bones = _rig.AddTo(root);
        var (head, body, arms) = (Chimney(glaze), Trunk(glaze) + Both(side => Leg(side, glaze)), Both(side => Arm(side, glaze)));
        foreach (var (part, shape) in new[] { ("m_head", head), ("m_body", body), ("m_arms", arms) })
            root.Add(_rig.Part(part, SkyLight.Fall(shape, 0.35f, head + body), bones, Prop.Figure));
        // The fire is a part of its own because it needs the glowing material, and it does not go
        // through SkyLight as the clay does.
        root.Add(_rig.Part("fire", Fire(), bones, Prop.Glow));
        return root;
    }

    private static Shape Both(Func<string, Shape> side) => side("L") + side("R");

    /// <summary>The arch over the kiln's door, which faces z: the upper half of an oval.</summary>
    private static Vector4[] Arch(float width, float radius) =>
    [
        .. Enumerable.Range(0, 9).Select(i => new Vector4(_dome.Spot(width * 135 * Act.Wave(i / 16f + 0.25f),
        0.66f + 0.36f * MathF.Sqrt(Math.Max(0, Act.Wave(i / 16f)))).Place, radius)),
    ];

    private static Shape Trunk(Color32 glaze)
    {
        // The remainder is taken before 62 is added, so the bricks lie between 62 and 297 degrees
        // and leave the front free for the door: i = 5 gives 297 and i = 6 gives 108. The heights
        // repeat 0.72, 0.81 and 0.9.
        var bricks = Enumerable.Range(0, 16).Select(i =>
            Forms.Slab(0.13f, 0.06f, 0.04f).Move(0, 0.03f, 0).Paint(Tints.Sand).At(_dome.Spot(62 + i * 47 % 236, 0.72f + i % 3 * 0.09f)));
        // The bars stand 0.025 before the dome. The glowing door is the dome widened by 1.025, at
        // most about 0.011 further out, so the bars stay in front of it.
        var bars = Enumerable.Range(-1, 3).Select(i => _dome.Stroke(0.016f, (i * 13, 0.65f), (i * 13, 0.8f), (i * 13, 1)).Move(0, 0, 0.025f)
            .Paint(Palette.Ink));
        return Shape.Join(
            _dome.Paint(Palette.Terracotta).Glaze(glaze, 1.3f, 0.92f, 10), Shape.Join(bricks), Shape.Join(bars),
            Coil(Arch(0.22f, 0.045f), 6, 1).Glaze(Palette.Cream),
            Forms.Ring(0.425f, 0.09f, 16).Move(0, 0.6f, 0).Glaze(Palette.Ink)).Hang(place => Person.Trunk(_rig, place));
    }

    private static Shape Fire()
    {
        // The least of these values is positive only at the front, above 0.64 and inside an oval.
        // The oval ends at x 0.25 and y 1.06, behind Trunk's arch, whose rod of radius 0.045
        // passes through about 0.22 and 1.02 and so covers the cut edge.
        var door = _dome.Scale(1.025f, 1, 1.025f).Keep(place => Math.Min(Math.Min(place.Z, place.Y - 0.64f),
            1 - new Vector2(place.X / 0.25f, (place.Y - 0.66f) / 0.4f).Length()));
        var eye = Ball(0.035f, 0.05f, 0.02f, 7).Paint(new Color32(255, 226, 140));
        // The door is bound by the same rule as the dome, so the two do not part when the body
        // bends.
        return door.Paint(corner => Color.Lerp(new Color32(255, 232, 150), new Color32(255, 120, 40), (corner.Place.Y - 0.64f) * 3))
            .Hang(place => Person.Trunk(_rig, place))
            + _rig.Hang(Skeleton.Eyes, eye.Move(0.07f, 0, -0.015f) + eye.Move(-0.07f, 0, -0.015f));
    }

    /// <summary>
    /// The profile's last points turn inwards and down to 0.4, which leaves a hollow 0.14 deep
    /// below the rim at 0.54.
    /// </summary>
    private static Shape Chimney(Color32 glaze) => _rig.Hang(Skeleton.Head,
        Wheel.Turn(Line.Edges(0.015f, (0.21f, -0.05f), (0.2f, 0.1f), (0.165f, 0.42f), (0.23f, 0.44f), (0.23f, 0.54f), (0.14f, 0.54f),
            (0.13f, 0.4f), (0, 0.4f)), 12)
            .Paint(Palette.Terracotta).Glaze(glaze, 0.46f, 0.24f, 7)
        + Ball(0.15f, 0.078f, 0.07f).Move(0, 0.19f, 0.125f).Paint(Palette.Ink));

    /// <summary>
    /// Each piece follows a single bone and does not bend. Both sides use the same numbers, since
    /// the places are relative to the bone.
    /// </summary>
    private static Shape Arm(string side, Color32 glaze) => Shape.Join(
        _rig.Hang(Skeleton.Of(side, "UpperArm"), Ball(0.17f, 0.16f, 0.17f).Paint(Palette.Terracotta).Glaze(glaze, 0.1f, -0.16f, 6)
            + Forms.Rod(0.08f, 0.26f).Move(0, -0.26f, 0).Paint(Tints.Soot)),
        _rig.Hang(Skeleton.Of(side, "Forearm"), Wheel.Turn(Line.Edges(0.02f, (0, -0.22f), (0.16f, -0.22f), (0.11f, 0.02f), (0, 0.05f)), 10)
            .Paint(Palette.Terracotta).Glaze(glaze, 0.02f, -0.25f, 6)),
        _rig.Hang(Skeleton.Of(side, "Hand"), Ball(0.16f, 0.15f, 0.17f).Move(0, -0.09f, 0).Glaze(Palette.Cream)));

    /// <summary>
    /// The foot is stretched by 1.55 before it is moved, so it reaches about 0.26 ahead of its bone
    /// and 0.16 behind.
    /// </summary>
    private static Shape Leg(string side, Color32 glaze) => Shape.Join(
        _rig.Hang(Skeleton.Of(side, "Thigh"), Ball(0.11f, 0.2f, 0.12f, 8).Move(0, -0.13f, 0).Paint(Tints.Soot)),
        _rig.Hang(Skeleton.Of(side, "Calf"), Wheel.Turn(Line.Edges(0.02f, (0, -0.24f), (0.135f, -0.24f), (0.11f, 0.02f), (0, 0.07f)), 10)
            .Paint(Palette.Terracotta).Glaze(glaze, 0.04f, -0.22f, 6)),
        _rig.Hang(Skeleton.Of(side, "Foot"), Wheel.Turn(Line.Edges(0.02f, (0, -0.1f), (0.135f, -0.1f), (0.125f, 0.02f), (0, 0.06f)), 10)
            .Scale(1, 1, 1.55f).Move(0, 0, 0.05f).Paint(Tints.Soot)));

    /// <summary>Three organ pipes, for one side of the back.</summary>
    private static Shape Flue() => Shape.Join(Enumerable.Range(0, 3).Select(i =>
        Wheel.Turn(Line.Curve(1, (0.04f, 0), (0.05f, 0.4f), (0.09f, 0.62f), (0.07f, 0.62f), (0, 0.5f)), 8).Paint(Palette.Cream)
            .Glaze(Palette.Ember, 0.62f, 0.25f, 5)
            .Scale(1.15f - i * 0.15f).Turn(-14, 0, -22 - i * 26).Move(0.08f, -0.05f, 0)));
}
