using System.Numerics;
using Hearth;

namespace Workshop;

/// <summary>Arms and legs with ball joints, big hands and feet.</summary>
/// <param name="Width">About 1 for a strong person.</param>
/// <param name="Sleeve">Height on the upper arm down to which it is glazed. Arms begin at 0 and hang down.</param>
/// <param name="Coat">Covers the arms down to the elbows and the legs down to the knees.</param>
public sealed record Limbs(Rig Rig, Color32 Clay, Color32 Glaze, float Width = 1, float Sleeve = -0.1f, Coat Coat = Coat.None)
{
    public Shape All() => Side("L", -1) + Side("R", 1);

    private Shape Side(string side, float x)
    {
        var hand = Hand();
        if (x < 0)
            hand = hand.Scale(-1, 1, 1);
        return Shape.Join(
            Rig.Hang(Skeleton.Of(side, "UpperArm"), UpperArm()),
            Rig.Hang(Skeleton.Of(side, "Forearm"), Forearm()),
            Rig.Hang(Skeleton.Of(side, "Hand"), hand),
            Rig.Hang(Skeleton.Of(side, "Thigh"), Thigh()),
            Rig.Hang(Skeleton.Of(side, "Calf"), Calf()),
            Rig.Hang(Skeleton.Of(side, "Foot"), Foot()));
    }

    private Shape UpperArm()
    {
        var arm = Rod((0, -0.245f), (0.05f, -0.225f), (0.064f, -0.13f), (0.084f, -0.02f), (0.08f, 0.03f), (0.05f, 0.068f), (0, 0.08f));
        return Coat == Coat.None ? arm.Glaze(Glaze, 0.02f, Sleeve - 0.08f, 6) : Tailor.Cover(arm, Coat);
    }

    private Shape Forearm() => Rod(
        (0, -0.225f), (0.05f, -0.215f), (0.068f, -0.11f), (0.055f, 0), (0, 0.05f));

    /// <summary>A hand closed around something along z, with the thumb ahead.</summary>
    private Shape Hand() => Shape.Join(
        Wheel.Turn(Line.Ball(0.075f, 0.16f, 5), 9).Scale(0.85f, 1, 1.05f).Move(0, -0.055f, 0).Paint(Clay),
        Wheel.Turn(Line.Ball(0.026f, 0.085f, 3), 6).Turn(50, 0, 0).Move(-0.045f, -0.045f, 0.06f).Paint(Clay));

    private Shape Thigh()
    {
        var thigh = Rod((0, -0.3f), (0.06f, -0.28f), (0.075f, -0.22f), (0.088f, -0.1f), (0.09f, -0.01f), (0, 0.04f));
        return Coat == Coat.None ? thigh : Tailor.Trousers(thigh, Coat);
    }

    private Shape Calf() => Rod(
        (0.058f, -0.25f), (0.068f, -0.17f), (0.076f, -0.09f), (0.066f, -0.01f), (0, 0.055f));

    /// <summary>A foot, longer ahead than behind and flat below. The sole lies an ankle's height below the bone.</summary>
    private Shape Foot()
    {
        var shoe = Wheel.Turn(Line.Curve(1, (0, -0.1f), (0.085f, -0.1f), (0.103f, -0.08f), (0.095f, -0.02f), (0.068f, 0.035f), (0, 0.055f)), 12);
        return shoe.Paint(Clay).Glaze(Glaze, 0.03f, -0.11f, 6).Bend(place => new Vector3(
            place.X * (0.55f + Width * 0.45f),
            place.Y - Math.Max(place.Z - 0.02f, 0) * (place.Y + 0.1f) * 4.5f,
            place.Z > 0 ? place.Z * 1.75f : place.Z));
    }

    private Shape Rod(params (float Radius, float Height)[] points) =>
        Wheel.Turn(Line.Curve(1, [.. points.Select(point => (point.Radius * Width, point.Height))]), 9).Paint(Clay);
}
