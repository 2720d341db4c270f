/*
 * Builds the cat as one model with two clips, from a small rig of her own. Make adds the rig's
 * bones to a node, hangs each painted shape on its bone, joins them into a single part, and lets
 * Sit turn time and stretch into a pose for both clips. The same static rig serves the nodes, the
 * shapes and the clips, so a bone name has to match in all three. The jar hangs on the ground
 * bone, which Sit leaves alone, so it stays still while she breathes.
 */
using System.Numerics;
using Hearth;
using static Workshop.Pottery;

namespace Workshop;

/// <summary>Ash, a cat, who sits on a missing jar of glaze and knows nothing about it.</summary>
internal static class Cat
{
    private const string Body = Skeleton.Root;
    private const string Head = Skeleton.Head;
    private const string Eyes = Skeleton.Eyes;
    private const string Tail = "Tail";
    private const string TailTip = "Tail Tip";
    /// <summary>
    /// Serves both as the top of the jar and as the place of the body bone, so cat and lid meet
    /// whatever its value. It has to stay above 0.46, the jar's last point below the lid.
    /// </summary>
    private const float Seat = 0.5f;

    /// <summary>
    /// Places are relative to the parent bone: the eyes stand at 0.5 + 0.38 + 0.11 = 0.99 above the
    /// ground.
    /// </summary>
    private static readonly Rig _rig = new(
        new(Skeleton.Ground, null, Vector3.Zero),
        new(Body, null, new(0, Seat, 0)),
        new(Head, Body, new(0, 0.38f, 0.05f)),
        new(Eyes, Head, new(0, 0.11f, 0.15f)),
        new(Tail, Body, new(0.1f, 0.06f, -0.16f)),
        new(TailTip, Tail, new(0.2f, -0.14f, 0)),
        new(Skeleton.HeadLink, Head, new(0, 0.3f, 0)));

    private static readonly Color32 _fur = Mix(Palette.Ash, Palette.Cobalt, 0.22f);

    public static Model Make()
    {
        var root = new ModelNode("Ash");
        var bones = _rig.AddTo(root);
        var jar = Pot((0, 0), (0.2f, 0), (0.32f, 0.2f), (0.3f, 0.38f), (0.22f, 0.46f), (0.25f, Seat), (0, Seat))
            .Paint(Palette.Cream).Glaze(Palette.Celadon, 0.42f, 0.05f);
        // The tail's curve reaches (0.2, -0.14, 0) when part is 1, which is just where the tail
        // tip's bone sits; change one without the other and the tail comes apart.
        var all = Shape.Join(
            _rig.Hang(Skeleton.Ground, jar), _rig.Hang(Body, Trunk()), _rig.Hang(Head, Face()), _rig.Hang(Eyes, Both(Eye)),
            _rig.Hang(Tail, Forms.Along(part => new(0.2f * part, -0.14f * part * part, 0), 0.04f).Paint(_fur)),
            _rig.Hang(TailTip, (Forms.Along(part => new(0.05f * part + 0.08f * part * part * part, -0.2f * MathF.Sin(part * 2), 0), 0.04f)
                + Ball(0.042f, 0.084f)).Paint(_fur) + Ball(0.046f, 0.1f).Move(0.135f, -0.18f, 0).Paint(Palette.Cream)));
        root.Add(_rig.Part("suits", SkyLight.Fall(all, 0.25f), bones, Prop.Figure));
        // Idle lasts 4 seconds because the slowest wave in Sit, the turn of the head, takes 4 to
        // come round. The stretch in relax is a squared sine, 0 at the start, 1 after one second
        // and 0 again at two, so body, head and tail end as they began.
        return new Model
        {
            Root = root,
            Clips =
            [
                ClipMaker.Make("idle", 4, true, _rig, time => Sit(time, stretch: 0)),
                ClipMaker.Make("relax", 2, false, _rig, time => Sit(time, stretch: MathF.Pow(MathF.Sin(time / 2 * MathF.PI), 2))),
            ],
        }.AsActor(height: 1.25f, radius: 0.4f);
    }

    /// <param name="stretch">How far the cat stretches and shuts her eyes, 0 to 1.</param>
    private static Dictionary<string, BonePose> Sit(float time, float stretch)
    {
        // At full stretch, one second in, the sine is 0 and breath is 0.12. The body then scales
        // by 1.12 upward and 0.94 across, and losing half as much on each side keeps her volume
        // nearly the same.
        var (swish, breath) = (MathF.Sin(time * MathF.PI), 0.015f * MathF.Sin(time * MathF.PI) + 0.12f * stretch);
        // The tail tip runs one radian behind the tail, about a third of a second, so the swish
        // travels outward.
        return new()
        {
            [Body] = BonePose.Identity with { Scale = new(1 - breath / 2, 1 + breath, 1 - breath / 2) },
            [Head] = Turned(-22 * stretch, 10 * MathF.Sin(time * MathF.PI / 2), 6 + 12 * stretch),
            [Eyes] = BonePose.Identity with { Scale = new(1, ClipMaker.OpenEyes(time, stretch * 2, [2.6f]), 1) },
            [Tail] = Turned(0, 14 * swish, 40 * stretch),
            [TailTip] = Turned(0, 0, 24 * MathF.Sin(time * MathF.PI - 1)),
        };
    }

    private static BonePose Turned(float x, float y, float z) => BonePose.Identity with { Rotation = Rotations.FromEuler(new(x, y, z)) };

    private static Shape Trunk() => Shape.Join(
        Pot((0, 0), (0.18f, 0), (0.225f, 0.1f), (0.18f, 0.26f), (0.11f, 0.4f), (0, 0.44f)).Paint(_fur),
        Wheel.Turn(Line.Ball(0.11f, 0.28f, 8)).Scale(1, 1, 0.7f).Turn(-20, 0, 0).Move(0, 0.21f, 0.145f).Paint(Palette.Cream),
        Both(side => Ball(0.052f, 0.075f).Scale(1, 1, 1.3f).Move(side * 0.065f, 0.035f, 0.2f).Paint(Palette.Cream)),
        Forms.Ring(0.125f, 0.035f).Turn(14, 0, 0).Move(0, 0.37f, 0.02f).Glaze(Palette.Terracotta),
        Ball(0.03f, 0.06f).Move(0, 0.325f, 0.185f).Glaze(Palette.Ember));

    private static Shape Face() => Shape.Join(
        Wheel.Turn(Line.Ball(0.165f, 0.27f, 7), 14).Scale(1.14f, 1, 1).Move(0, 0.1f, 0).Paint(_fur),
        Both(side => (Ear(0.07f).Paint(_fur) + Ear(0.042f).Move(0, 0.01f, 0.022f).Paint(Palette.Terracotta))
            .Turn(0, 0, side * -22).Move(side * 0.1f, 0.185f, 0)),
        Both(side => Ball(0.038f, 0.056f).Move(side * 0.03f, 0.05f, 0.14f).Paint(Palette.Cream)),
        Ball(0.018f, 0.024f).Move(0, 0.076f, 0.172f).Paint(Palette.Terracotta),
        Both(side => Whisker(side, 8) + Whisker(side, -10)));

    /// <summary>
    /// Face sets a smaller ear inside a larger one. At the foot the inner reaches 0.022 + 0.042 *
    /// 0.55 = 0.045 forward and the outer 0.07 * 0.55 = 0.039, so the inner colour shows in front.
    /// </summary>
    private static Shape Ear(float radius) =>
        Wheel.Turn([new(radius, 0), new(radius * 0.6f, radius * 1.2f), new(0, radius * 2.1f)], 8).Scale(1, 1, 0.55f);

    /// <summary>
    /// The rod starts upright, and lift - 90 lays it outward: a lift of 8 leaves the tip 8 degrees
    /// above level, and -10 lets it droop.
    /// </summary>
    private static Shape Whisker(float side, float lift) =>
        Forms.Rod(0.004f, 0.15f, 4).Turn(0, 0, side * (lift - 90)).Move(side * 0.06f, 0.055f, 0.155f).Paint(Palette.Cream);

    /// <summary>
    /// The pupil's front lies at 0.008 + 0.011 = 0.019 and the iris ends at 0.01, so the pupil is
    /// not swallowed.
    /// </summary>
    private static Shape Eye(float side) =>
        (Ball(0.036f, 0.02f).Turn(90, 0, 0).Glaze(Palette.Ember) + Ball(0.022f, 0.056f).Scale(1, 1, 0.5f).Move(0, 0, 0.008f).Glaze(Palette.Ink))
        .Turn(0, side * 22, 0).Move(side * 0.075f, 0.012f, 0);
}
