/*
 * Lists recipes for hats, lids, a basket and a kite, whose shapes are built when a recipe is made.
 * Thing wraps a shape in a model with a single node, and TallHat goes through it with a reshaped
 * Emberwright hat. The kite builds its own model, because its tail needs bones, and so has to
 * repeat the light and the tag that Thing gives the others. The plain hats share one crown
 * outline, and their brims and bands are measured against it.
 */
using System.Numerics;
using Hearth;

namespace Workshop;

/// <summary>Makes what people wear on their heads and backs. The origin is the place where it hangs.</summary>
public sealed class Worn : IRecipeBook
{
    private static readonly Color32 _copper = Color.Lerp(Palette.Terracotta, Palette.Ember, 0.3f);

    /// <summary>A hat's crown, with room for any hair but an Emberwright's.</summary>
    private static readonly Vector2[] _crown =
        Line.Curve(2, (0.22f, -0.1f), (0.262f, -0.06f), (0.272f, 0.03f), (0.25f, 0.115f), (0.165f, 0.185f), (0, 0.21f));

    public IEnumerable<Recipe> Recipes =>
    [
        Thing("Head/StrawHat", StrawHat), Thing("Head/FeltCap", FeltCap), Thing("Head/Lid", () => Lid(Palette.Cobalt)),
        Thing("Head/CopperLid", () => Lid(_copper)), Thing("Back/Basket", Basket),
        TallHat("StrawHat", Palette.Cream, Palette.Terracotta), TallHat("FeltCap", Palette.Celadon, Palette.Cream),
        TallHat("Lid", Palette.Cobalt, Palette.Cream), TallHat("CopperLid", _copper, Palette.Cream),
        new ModelRecipe("Assets/Res/L_Avatar/Back/Kite.model", Kite),
    ];

    /// <summary>
    /// The last part of the path names the node, so "Head/FeltCap" gives "FeltCap". The shape is
    /// made inside the recipe's function, so listing the recipes builds nothing.
    /// </summary>
    private static ModelRecipe Thing(string path, Func<Shape> make) => new($"Assets/Res/L_Avatar/{path}.model", () =>
    {
        var node = Prop.Node(path.Split('/')[^1], SkyLight.Fall(make(), 0.3f), Prop.Figure);
        node.Tag = Actors.ChangingMaterial;
        return new Model { Root = node };
    });

    /// <summary>An Emberwright's version of a hat, which fits over the tall things that they wear already.</summary>
    private static ModelRecipe TallHat(string name, Color32 felt, Color32 band)
    {
        // The hat drops by Brim before it is scaled, so that it stretches about its brim and not
        // about the origin. A point at height 0.25 goes to 0, stays there and ends at -0.15; one
        // at 0.45 ends at 0.06.
        const float Brim = 0.25f, Link = 0.4f;
        return Thing($"Head/Tall{name}", () => Emberwright.Hat(felt, band).Move(0, -Brim, 0).Scale(1.28f, 1.05f, 1.28f).Move(0, Brim - Link, 0));
    }

    /// <summary>
    /// Brim and band begin and end close to the crown's wall, which leaves no gap: the band bulges
    /// to 0.286 where the crown is about 0.27. A change to the crown needs new numbers here.
    /// </summary>
    private static Shape StrawHat() =>
        Wheel.Turn(_crown, 16).Paint(Palette.Cream)
        + Wheel.Turn(Line.Curve(2, (0.24f, -0.075f), (0.4f, -0.135f), (0.41f, -0.115f), (0.262f, -0.05f)), 16).Paint(Palette.Cream)
        + Wheel.Turn(Line.Curve(1, (0.262f, -0.05f), (0.282f, -0.035f), (0.286f, 0.005f), (0.268f, 0.02f)), 16).Glaze(Palette.Terracotta);

    private static Shape FeltCap() =>
        Wheel.Turn(_crown, 16).Paint(Palette.Celadon)
        + Forms.Ring(0.245f, 0.075f, 16).Move(0, -0.085f, 0).Paint(Palette.Cream)
        + Wheel.Turn(Line.Ball(0.058f, 0.11f), 10, 0.08f).Move(0, 0.22f, 0).Paint(Palette.Cream);

    /// <summary>The lid of a pot, with its knob.</summary>
    private static Shape Lid(Color32 glaze) =>
        Wheel.Turn(_crown, 16).Glaze(glaze)
        + Wheel.Turn(Line.Curve(2, (0.24f, -0.1f), (0.31f, -0.115f), (0.325f, -0.09f), (0.265f, -0.06f)), 16).Glaze(Palette.Cream)
        + Wheel.Turn(Line.Curve(2, (0.03f, 0.17f), (0.03f, 0.2f), (0.058f, 0.235f), (0.035f, 0.275f), (0, 0.28f)), 10).Glaze(Palette.Ember);

    /// <summary>A kite, with each bow of its tail on a bone that swings.</summary>
    private static Model Kite()
    {
        const int Bows = 4;
        const float Step = 0.1f;
        // The sign of x times y gives opposite quarters the same colour.
        var sail = Wheel.Turn([new(0, -0.5f), new(1, 0.15f), new(0, 0.5f)], Wheel.Plank(0.84f, 0.03f, 0.01f), 0)
            .Paint(corner => corner.Place.X * corner.Place.Y > 0 ? Palette.Ember : Palette.Terracotta);
        // The cross bar is as long as the sail is wide, 0.84, and lies at 0.15, the height of the
        // sail's side corners.
        var bars = Forms.Rod(0.012f, 1, 5).Move(0, -0.5f, -0.02f) + Forms.Rod(0.012f, 0.84f, 5).Turn(0, 0, 90).Move(0.42f, 0.15f, -0.02f);
        // Tail0 sits at -0.4 because the sail's lower tip, at -0.5, is scaled by 0.8 further down;
        // change them together. Its turn of -20 takes back the sail's roll of 20, so the tail
        // hangs down. Each further bone lies one Step below its parent.
        var rig = new Rig(
        [
            new("Sail", null, new(0, -0.02f, -0.12f), new(8, 0, 20)), new("Tail0", "Sail", new(0, -0.4f, 0), new(0, 0, -20)),
            .. Enumerable.Range(1, Bows - 1).Select(i => new Bone($"Tail{i}", $"Tail{i - 1}", new(0, -Step, 0))),
        ]);
        var wing = Wheel.Turn([new(0, 0), new(0.032f, 0.07f), new(0, 0.075f)], 5, 0).Turn(0, 0, 90);
        // Each piece reaches from its bone down one Step, with the bow at the lower end, where the
        // next bone begins. The tail is not scaled with the sail, so Step holds for bones and
        // string alike.
        var tail = Enumerable.Range(0, Bows).Select(i => rig.Hang($"Tail{i}",
            (Forms.Rod(0.006f, Step, 4).Paint(Palette.Ink)
                + (wing + wing.Turn(0, 180, 0)).Paint(i % 2 == 0 ? Palette.Cobalt : Palette.Cream)).Move(0, -Step, 0)));

        var root = new ModelNode("Kite");
        var paper = SkyLight.Fall(rig.Hang("Sail", (sail + bars.Paint(Palette.Ink)).Scale(0.8f)) + Shape.Join(tail), 0.3f);
        root.Add(rig.Part("Paper", paper, rig.AddTo(root), Prop.Figure)).Tag = Actors.ChangingMaterial;
        // The bone's node exists only once rig.AddTo has run, so this has to come after the part
        // is added.
        root["Tail0"].Components["SpringBone"] = new
        {
            Root = root["Tail0"],
            Damping = 0.2f,
            Elasticity = 0.03f,
            Stiffness = 0.1f,
            Inertness = 0.6f,
            EndLength = 1,
            Gravity = new Vector3(0, -6, 0),
        };
        return new Model { Root = root };
    }

    private static Shape Basket()
    {
        // The outline climbs the outside, crosses the edge at 0.14 and comes down inside to a
        // floor at -0.1, well above the bottom at -0.28.
        var basket = Wheel.Turn(Line.Curve(2, (0, -0.28f), (0.14f, -0.28f), (0.18f, -0.05f), (0.2f, 0.14f), (0.17f, 0.14f), (0.14f, -0.04f),
            (0, -0.1f)), 12, 0.03f).Paint(Palette.Ash);
        var rims = Forms.Ring(0.195f, 0.03f, 12).Move(0, 0.13f, 0) + Forms.Ring(0.178f, 0.025f, 12).Move(0, -0.07f, 0);
        var pots = Things.Jar(Palette.Terracotta, Palette.Celadon).Scale(0.24f).Move(-0.05f, -0.02f, 0.02f)
            + Things.Jar(Palette.Cream, Palette.Cobalt).Scale(0.2f).Move(0.08f, -0.01f, -0.03f);
        return Shape.Join(basket, rims.Paint(Palette.Terracotta), pots).Move(0, 0, -0.2f);
    }
}
