using System.Numerics;
using Hearth;

namespace Workshop;

/// <summary>The Clodling: a lopsided lump of wet clay on two feet, with the marks of fingers all over.</summary>
public sealed partial class Clodling : IRecipeBook
{
    private const string Body = "Bip001";
    private const string Top = "Bip001 Head";
    private const string Eyes = "Bip001 Eyes";
    private const string Jaw = "Bip001 Mouth";

    private static readonly Rig _rig = new(
        new(Body, null, new(0, 0.1f, 0)),
        new(Top, Body, new(0, 0.34f, 0)),
        new(Eyes, Top, new(0.02f, 0.1f, 0.23f)),
        new(Jaw, Body, new(0, 0.24f, 0.27f)),
        new("Arm L", Body, new(-0.29f, 0.3f, 0.05f)),
        new("Arm R", Body, new(0.31f, 0.24f, 0.05f)),
        new("Foot L", null, new(-0.15f, 0, 0.02f)),
        new("Foot R", null, new(0.16f, 0, 0.02f)),
        new("head_link", Top, new(0, 0.4f, 0)),
        new("root_node", null, Vector3.Zero));

    private static readonly Color32 _wet = Color.Lerp(Palette.Ash, Palette.Plum, 0.3f);

    public IEnumerable<Recipe> Recipes => [new ModelRecipe("Assets/Res/L_Avatar/Clodling.model", Make)];

    private static Model Make()
    {
        var root = new ModelNode("Clodling");
        var bones = _rig.AddTo(root);
        var all = Shape.Join(
            Lump().Hang(place => Bend(place)),
            _rig.Hang(Eyes, Eye(1.15f).Move(-0.09f, 0.01f, 0) + Eye(0.85f).Move(0.09f, -0.015f, 0)),
            _rig.Hang(Jaw, Mouth()),
            _rig.Hang("Arm L", Arm().Scale(-1, 1, 1)), _rig.Hang("Arm R", Arm().Scale(0.9f)),
            _rig.Hang("Foot L", Foot()), _rig.Hang("Foot R", Foot().Scale(1.1f, 1, 1)));
        root.Add(_rig.Part("suits", SkyLight.Fall(all, 0.35f), bones, Prop.WetClay));
        return new Model { Root = root, Clips = [.. Movements.Select(ToClip)] }.AsActor(0.8f, 0.36f);
    }

    /// <summary>Leans to one side; fingers have pressed hollows into it.</summary>
    private static Shape Lump()
    {
        var lump = Wheel.Turn(Line.Curve(2, (0, 0.05f), (0.24f, 0.06f), (0.335f, 0.17f), (0.33f, 0.34f), (0.25f, 0.52f), (0.15f, 0.66f),
            (0, 0.72f)), 18, 0.05f);
        var chance = new Random(5);
        var fingers = Enumerable.Range(0, 16).Select(_ => Direction(chance)).ToArray();
        return lump.Bend(place =>
        {
            var middle = new Vector3(0, 0.36f, 0);
            var way = Vector3.Normalize(place - middle);
            var pressed = fingers.Sum(finger => MathF.Max(0, 1 - Vector3.Distance(way, finger) / 0.34f)) * 0.055f;
            place -= way * pressed;
            return place with { X = place.X + place.Y * place.Y * 0.13f, Z = place.Z - place.Y * place.Y * 0.05f };
        }).Paint(_wet).Glaze(Palette.Ash, 0.6f, 0.12f, 7);
    }

    private static Vector3 Direction(Random chance)
    {
        var (sin, cos) = MathF.SinCos(chance.NextSingle() * MathF.Tau);
        var height = chance.NextSingle() * 1.6f - 0.7f;
        return Vector3.Normalize(new Vector3(sin, height, cos));
    }

    /// <summary>The upper half nods.</summary>
    private static BoneWeights Bend(Vector3 place)
    {
        var upper = Math.Clamp((place.Y - 0.3f) / 0.25f, 0, 1);
        return new BoneWeights(_rig[Top], _rig[Body], 0, 0, new Vector4(upper, 1 - upper, 0, 0));
    }

    /// <summary>A pebble with a dark hole.</summary>
    private static Shape Eye(float size) => (Wheel.Turn(Line.Ball(0.062f, 0.06f, 5), 10, 0.03f).Turn(90, 0, 0).Glaze(Palette.Cream)
        + Wheel.Turn(Line.Ball(0.026f, 0.03f, 3), 8).Turn(90, 0, 0).Move(0.004f, -0.004f, 0.022f).Glaze(Palette.Ink)).Scale(size);

    private static Shape Mouth() => Wheel.Turn(Line.Ball(0.028f, 0.2f, 6), 8, 0.06f).Turn(0, 0, 90)
        .Bend(place => place with
        {
            Y = place.Y - place.X * place.X * 3,
            Z = place.Z * 0.6f - place.X * place.X * 2.4f,
        }).Move(0.01f, 0.02f, 0.025f).Paint(Palette.Ink);

    private static Shape Arm() =>
        Wheel.Turn(Line.Curve(1, (0, -0.2f), (0.06f, -0.17f), (0.066f, -0.1f), (0.05f, 0), (0, 0.05f)), 9, 0.05f).Turn(0, 0, 38)
        .Paint(_wet).Glaze(Palette.Ash, 0.02f, -0.2f, 4);

    private static Shape Foot() =>
        Wheel.Turn(Line.Curve(1, (0, 0.005f), (0.1f, 0.005f), (0.115f, 0.05f), (0.08f, 0.13f), (0, 0.16f)), 10, 0.05f).Scale(1, 1, 1.25f)
        .Move(0, 0, 0.03f).Paint(_wet);
}
