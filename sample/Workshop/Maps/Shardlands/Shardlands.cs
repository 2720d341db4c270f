/*
 * Lays out the whole map from fixed coordinates. Build first raises the terraces, then names the
 * spots, lays ways between the plateaus, sets up landmarks and the fighting ring, and strews
 * debris last. HillsAt shapes only the ground far below, while the terraces stand on it as floors
 * of their own. The coordinates in the methods depend on each other, so a terrace that moves must
 * take its spots, stairs and landmarks along.
 */
using System.Numerics;
using Hearth;

namespace Workshop;

/// <summary>The Shardlands on a low red evening: broken plates, stacked into terraces, with a gorge and a bridge between them.</summary>
/// <remarks>People walk on the terraces and the ways between them. The river lies far below; ahead, along z, stands the broken tower.</remarks>
internal sealed partial class Shardlands : FieldMap
{
    /// <summary>
    /// Heights of the walkable tops. Stairs, boardwalks and the weights in Debris are reckoned from
    /// these, so a change here carries them along.
    /// </summary>
    private const float Low = 10;
    private const float Arena = 11.5f;
    private const float Rock = 12.4f;
    private const float Pillar = 15;

    private static readonly Trail _river = new(5, (-130, 14), (-70, -8), (-30, 2), (4, -2), (40, -10), (70, 8), (130, -4));
    private static readonly Color32 _red = new(162, 114, 102), _pale = new(194, 158, 128), _dark = new(126, 92, 96);

    public override Color32 Earth => Tints.Sand;

    protected override Vector2 Sun => new(21, 76);

    protected override Rect Middle => new(-50, -60, 100, 145);

    protected override bool HasFixedCamera => true;

    /// <summary>
    /// Terraces must come before Debris, which asks FromRims and so needs the rims that Terrace
    /// keeps. The steps also share Chance, so changing their order changes the random shapes and
    /// places.
    /// </summary>
    public override void Build()
    {
        Terraces();
        Spots();
        Ways();
        Landmarks();
        FightingRing();
        Debris();
    }

    /// <summary>
    /// Passes zero at height 0.35 and grows downwards: 1 at 0.15, below zero on anything higher.
    /// </summary>
    public override float BareAt(Vector3 place) => (0.35f - place.Y) * 5;

    /// <summary>
    /// The bed rises with the distance from the river: 4 away gives 1.2 before the noise. The clamp
    /// holds it between -1.5 and low hills, and the mountains are added afterwards so that it does
    /// not cut them off.
    /// </summary>
    protected override float HillsAt(float x, float z) =>
        Math.Clamp(_river.Beside(x, z) * 0.3f + Noise.At(x * 0.15f, z * 0.15f) * 0.3f, -1.5f, 1.2f + Noise.Hills(x * 0.05f, z * 0.05f))
            + Mountains(x, z, 140, 20);

    /// <summary>
    /// Below zero for any place: none of the ground counts as inside, since people walk on the
    /// terraces and ways above it.
    /// </summary>
    protected override float Inside(float x, float z) => -1;

    /// <summary>
    /// The sign of the tone chooses pale or dark, its size how much of it: 0.5 is halfway from red
    /// to pale. Plum shade is added below height 9 or at a level under 1. Terrace passes level 1
    /// and tops of 10 or more, so its floors stay free of it.
    /// </summary>
    protected override Color32 Paint(Vector3 place, float level)
    {
        var tone = Noise.Hills(place.X * 0.08f, place.Z * 0.08f, 21) * 1.9f;
        return Color.Lerp(Color.Lerp(_red, tone > 0 ? _pale : _dark, Math.Abs(tone)), Palette.Plum, place.Y < Low - 1 || level < 1 ? 0.45f : 0);
    }

    private void Terraces()
    {
        Terrace(0, Low, (-27, -20), (-14, -12), (0, -9.5f), (12, -10), (19, -19), (15, -33), (13, -47), (2, -56), (-12, -53), (-17, -41), (-29, -34));
        Terrace(0, Low, (-8, 8), (-24, 11), (-36, 22), (-35, 38), (-20, 48), (4, 50), (26, 47), (38, 35), (35, 19), (22, 8), (9, 6.5f));
        Terrace(0, Arena, (-13, 46), (-20, 58), (-15, 74), (-2, 84), (15, 81), (22, 66), (17, 50), (9, 43.5f), (-4, 43));
        // Stands upon the second terrace, so its foot starts one below that top instead of at the
        // ground. The sunken part hides the seam.
        Terrace(Low - 1, Rock, (-29, 35), (-34, 39), (-32, 46), (-25, 47), (-21, 41), (-23, 35.5f));
        Terrace(0, Low, (24.5f, -31), (25.5f, -23), (31, -18), (39, -18), (44.5f, -23.5f), (45, -32), (39.5f, -38), (30.5f, -37.5f));
        Terrace(0, Pillar, (26, 41), (23, 46), (27, 52), (34, 50), (35, 43));
        foreach (var (x, z, radius, top) in new[]
        {
            (-50f, -18f, 9f, 14f), (54, -50, 13, 17), (-38, -54, 11, 8),
            (-8, -82, 18, 19), (26, -70, 9, 12), (56, 22, 9, 13), (-56, 30, 10, 6),
            (-44, 66, 11, 16), (48, 70, 13, 21), (-72, -44, 16, 13), (78, -18, 15, 11),
            (-84, 58, 17, 11), (-28, 104, 15, 19), (38, 112, 19, 15), (90, 52, 18, 26),
            (-120, -20, 24, 20), (125, 5, 24, 22), (-85, 120, 26, 27), (5, 160, 30, 24),
            (95, 130, 28, 33), (70, -100, 26, 27), (-70, -110, 25, 24), (27, -1, 3, 6), (-40, 6, 3.5f, 9),
        })
            Mesa(x, z, radius, top);
    }

    /// <summary>
    /// Many spots repeat coordinates from elsewhere and must move with them: Craquelure is the
    /// middle of the court in Ways, Ring that of FightingRing, and ClimbTop lies on the pillar.
    /// </summary>
    private void Spots()
    {
        Spot("Start", -1, -45, 0, 4);
        Spot("Osk", 3.6f, -39.5f, 220);
        Spot("Hounds", -18, -26, 0, 7);
        Spot("BeforeBridge", 4, -14.6f);
        Spot("Plank1", 2.4f, -14, 20);
        Spot("Plank2", 4.2f, -13, 80);
        Spot("Plank3", 5.7f, -14.2f, 150);
        Spot("Bisque", 8.4f, -12.6f, 250);
        Spot("Ram", 7.8f, -11.1f, 240);
        Spot("Bridge", 4, -2);
        Spot("Moths", -19, 23, 0, 7);
        Spot("Hound", -28, 42.5f, 150, 3);
        Spot("Shardbacks", 21, 22, 0, 6);
        Spot("Shardbacks2", 26, 30, 0, 5);
        Spot("Craquelure", 2, 56, 180, 10);
        Spot("ClimbFoot", 29.5f, 39.6f, 0, 2.5f);
        Spot("ClimbTop", 29.5f, 44, 0, 3);
        Spot("Ring", 35, -28, 270, 9.5f);
        Spot("RingGate", 24.8f, -28, 90);
    }

    private void Ways()
    {
        Court(2, 56, 8.5f, (ring, stone) => ring == 7 || (ring == 4 && stone % 2 == 0) ? Palette.Cobalt : ring == 0 ? Palette.Ember : Tints.Sand);
        // The level lays three new planks in the gap.
        Boardwalk(new Vector3(4, Low + 0.1f, -11.5f), new Vector3(4, Low - 0.3f, -2), 3.4f, 1.25f, gap: 13..18);
        // Begins just where the first half ends, at Low - 0.3, and climbs back to Low + 0.1, so
        // the bridge sags in the middle without a step.
        Boardwalk(new Vector3(4, Low - 0.3f, -2), new Vector3(4, Low + 0.1f, 8.5f), 3.4f, 1.25f);
        Stairs(new Vector3(2, Low, 38.5f), new Vector3(2, Arena + 0.05f, 43), 6, Tints.Sand);
        // Covers the seam between stairs and terrace, where Chipped may have shifted the edge by
        // up to 0.45. It lies 0.01 above the last step, so that the two surfaces do not flicker.
        Floor(Forms.Slab(6, 1, 1.8f).Move(2, Arena + 0.06f, 43.7f).Paint(Tints.Sand));
        Stairs(new Vector3(-25.5f, Low, 29), new Vector3(-26, Rock + 0.05f, 35), 2.8f, Tints.Sand);
        Floor(Forms.Slab(2.8f, 1, 1.8f).Move(-26, Rock + 0.06f, 35.7f).Paint(Tints.Sand));
        Path(3, (-1, -50), (0, -38), (-2, -28), (4, -20), (4, -11));
        Path(2, (-1, -30), (-8, -27), (-13, -27));
        Pave(3.4f, (4, 8), (4, 15), (-1, 26), (2, 33), (2, 39));
        // Paved apart from the stretch before, because the stairs lie between them.
        Pave(3.4f, (2, 44), (2, 48));
        Path(2, (2, 18), (-8, 19), (-16, 24), (-25, 26), (-25.5f, 29));
        Path(2, (3, 17), (12, 19), (21, 25), (28, 33), (29.5f, 39));
    }

    private void Landmarks()
    {
        Stand("Ruins/Tower", 3, 74, 0, 1, 9);
        // Osk does not know how it got up here, either.
        Put("Shore/Boat", new Vector3(6.4f, Low + 0.15f, -38), 25, 1.25f);
        KeepClear(6.4f, -38, 2.5f);
        Stand("Village/Lamp", 3.8f, -37.4f);
        Stand("Nature/RedRock", 10.8f, -15.2f, 40, 1.5f);
        Stand("Nature/ScorchedTree", -31, 44.5f, 100, 1.15f);
        foreach (var (x, z) in new[]
        {
            (1f, -11.6f),
            (10.4f, -12),
            (1, 9.4f),
            (7, 9.2f),
            (-2, 38),
            (6, 38),
            (-7.5f, 53),
            (11.5f, 53),
            (-5.5f, 62.5f),
            (9.5f, 62.5f),
        })
            Stand("Ruins/Brazier", x, z, 0, 1.15f);
        // Size is given for each shard, but the colour is drawn: plum one time in three, otherwise
        // blue.
        foreach (var (x, z, turn, size) in new[]
        {
            (-8f, -16f, 160f, 1.7f),
            (13, -21.5f, 250, 2),
            (-11, -44, 80, 1.6f),
            (13, 34, 200, 2.3f),
            (-11, 36, 150, 2),
            (-14, 57, 100, 2.4f),
            (17, 61, 260, 2.2f),
        })
            Stand(Chance.Next(3) == 0 ? "Ruins/PlumShard" : "Ruins/BlueShard", x, z, turn, size, 1.2f);
    }

    private void Debris()
    {
        // Weight 1 on top of the terraces, 0 below them and within 1.3 of a rim, so that nothing
        // hangs over an edge.
        float Up(Vector3 place) => place.Y > Low - 0.1f && FromRims(place) > 1.3f ? 1 : 0;
        // Crowds things along the edges and leaves the middle open to walk and fight in: 3 from a
        // rim weighs 1, 6 from it 0.12, and 1 from it 0.
        float AtRims(Vector3 place) => Up(place) * (FromRims(place) < 5 ? 1 : 0.12f);
        Scatter(Middle, 330, 3.5f, 1, AtRims, "Nature/ScorchedTree", "Nature/ScorchedTree", "Ruins/Stack");
        // A crown here throws a round shadow far from its trunk, just beside whoever arrives.
        Clear(-10.5f, -49, 1);
        Scatter(Middle, 750, 1.8f, 0.75f, AtRims, "Ruins/BlueShard", "Ruins/GreenShard",
            "Ruins/PlumShard", "Ruins/Urn", "Ruins/LowStack", "Nature/RedRock", "Nature/RedRock");
        Scatter(Middle, 520, 0.9f, 0.8f, place => Up(place) * 0.5f, "Ruins/Embers", "Ruins/Embers", "Village/BrokenJar", "Nature/RedRock");
        // These lie on the low ground. They keep 4 away from the rims because the lower plates jut
        // out beyond them.
        Scatter(Around(0, 5, 75), 260, 4, 2.4f, place => place.Y < 3 && FromRims(place) > 4 ? 1 : 0,
            "Ruins/BlueShard", "Ruins/PlumShard", "Ruins/Stack", "Ruins/Urn", "Nature/RedRock");
        // Plaster is listed twice, so it comes up in two draws of six.
        Color32[] glazes = [Palette.Cobalt, Tints.Plaster, Tints.Plaster, Tints.Pine, Tints.Sand, Palette.Plum];
        Sow(Middle, 16000, place => Up(place) * (0.05f + 0.8f * Patches(place, 3, 1) * Patches(place, 7, 2)), _ =>
            Growth.Chip(Chance, glazes[Chance.Next(glazes.Length)], 3).Scale(1.4f));
        Sow(Middle, 9000, place => Up(place) * Patches(place, 4, 3) * 0.5f, _ => Growth.Tuft(Chance, Tints.Amber, 0.45f));
    }
}
