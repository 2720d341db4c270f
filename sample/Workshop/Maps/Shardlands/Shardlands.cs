using System.Numerics;
using Hearth;

namespace Workshop;

/// <summary>The Shardlands on a low red evening: broken plates, stacked to terraces, with a gorge and a bridge between them.</summary>
internal sealed partial class Shardlands : FieldMap
{
    private const float Terrace = 9;

    protected override Vector2 Sun => new(20, 105);

    protected override Rect Middle => new(-60, -65, 120, 135);

    public override void Build()
    {
        Floor(Wheel.Turn([new(27, 0), new(27, Terrace), new(0, Terrace)], 24, 0).Move(0, 0, -36).Paint(Palette.Terracotta));
        Floor(Wheel.Turn([new(40, 0), new(40, Terrace), new(0, Terrace)], 24, 0).Move(0, 0, 45).Paint(Palette.Terracotta));
        Floor(Forms.Plank(3.6f, 0.4f, 18).Move(4, Terrace + 0.05f, -2).Paint(Palette.Ash));
        Spot("Start", -2, -46, 0, 4);
        Spot("Osk", 2.5f, -42, 220);
        Spot("Hounds", -15, -28, 0, 7);
        Spot("BeforeBridge", 4, -12.6f);
        Spot("Plank1", 2.4f, -12, 20);
        Spot("Plank2", 4.2f, -11, 80);
        Spot("Plank3", 5.7f, -12.2f, 150);
        Spot("Bisque", 9, -14.5f, 250);
        Spot("Bridge", 4, -2);
        Spot("Moths", -18, 24, 0, 7);
        Spot("Hound", -26, 37, 140);
        Spot("Shardbacks", 23, 28, 0, 7);
        Spot("Shardbacks2", 27, 34, 0, 4);
        Spot("Craquelure", 2, 54, 180, 10);
        Spot("ClimbFoot", 16, 40, 0);
        Spot("ClimbTop", 16, 44, 0);
    }

    protected override float HillsAt(float x, float z) => 0.4f;

    protected override float Inside(float x, float z) => -1;

    protected override Color32 Paint(Vector3 place, float level) => Palette.Plum;
}
