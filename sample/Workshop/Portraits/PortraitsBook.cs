using System.Numerics;
using Hearth;

namespace Workshop;

/// <summary>Takes round pictures of the models. The atlas "Heads" has figures of all kinds, "Portraits" the players with any hair.</summary>
public sealed class PortraitsBook : IRecipeBook
{
    private static readonly Color32 _sky = Tints.Lighter(Tints.Lake, 0.3f);
    private static readonly Color32 _honey = Color.Lerp(Palette.Cream, Palette.Ember, 0.5f);
    private static readonly Color32 _leaf = Color.Lerp(Palette.Cream, Palette.Celadon, 0.85f);
    private static readonly Color32 _rose = Color.Lerp(Palette.Cream, Palette.Plum, 0.45f);

    /// <summary>Each model, with the point in the middle of its picture, the picture's width in units, and the colour behind.</summary>
    private static readonly (string Name, float Height, float Ahead, float Width, Color32 Backdrop)[] _sitters =
    [
        ("Warden_m", 1.54f, 0, 0.86f, _honey), ("Warden_w", 1.54f, 0, 0.86f, _honey),
        ("Emberwright_m", 1.66f, 0, 1.02f, _sky), ("Emberwright_w", 1.58f, 0, 0.9f, _sky),
        ("Shard_m", 1.56f, 0, 0.88f, _rose), ("Shard_w", 1.54f, 0, 0.86f, _rose),

        ("Maro", 1.54f, 0, 0.95f, _leaf), ("Wenna", 1.6f, 0, 0.95f, _sky), ("Corra", 1.62f, 0, 1, _leaf),
        ("Osk", 1.6f, 0, 1.08f, _sky), ("Luma", 1.58f, 0, 0.98f, _rose), ("Tessera", 1.6f, 0, 1, _leaf),
        ("Bisque", 1.58f, 0, 1, _sky), ("Pim", 1.66f, 0, 1.12f, _leaf), ("Pom", 1.66f, 0, 1.12f, _sky), ("Ash", 0.92f, 0.08f, 0.72f, _honey),

        ("Clodling", 0.52f, 0.05f, 0.95f, _leaf), ("SlipFrog", 0.5f, 0.1f, 1.02f, _honey), ("KaolinStag", 1.8f, 0.58f, 1.3f, _rose),
        ("RakuHound", 0.9f, 0.58f, 0.82f, _honey), ("CinderMoth", 1.48f, 0.05f, 1.1f, _leaf), ("Shardback", 0.7f, 0.5f, 1.35f, _sky),
        ("OldCraquelure", 3.4f, 0.4f, 2.5f, _honey), ("UnfiredKing", 2.92f, 0.2f, 2.1f, _sky),

        ("Lantern", -0.02f, 0, 0.66f, _sky), ("Sparrow", 0.06f, 0.02f, 0.62f, _leaf),
        ("RockingRam", 1.02f, 0.65f, 1.05f, _sky), ("RollingJar", 0.82f, 0.1f, 1.95f, _leaf),
    ];

    /// <summary>How many of the sitters are players.</summary>
    private const int Players = 6;

    /// <summary>Pixels along each side of the many pictures that are only shown small.</summary>
    private const int SmallSize = 128;

    /// <summary>Endings of the names of hair models. The empty one stands for the figure's own hair.</summary>
    private static readonly string[] _hairColors = ["", "_Ink", "_Terracotta", "_Cream"];

    public IEnumerable<Recipe> Recipes =>
    [
        .. _sitters.Select(sitter => new PictureRecipe($"Assets/Res/L_UI/Heads.atlas/{sitter.Name}.png",
            () => new Portrait(new Vector3(0, sitter.Height, sitter.Ahead), sitter.Width, sitter.Backdrop).Take(Library.Figure(sitter.Name)))),
        .. from sitter in _sitters.Take(Players)
           from lender in _sitters.Take(Players)
           from color in _hairColors
           select new PictureRecipe($"Assets/Res/L_UI/Portraits.atlas/{sitter.Name}/{lender.Name}{color}.png",
               () => new Portrait(new Vector3(0, lender.Height, 0), lender.Width, sitter.Backdrop, SmallSize)
                   .Take(Library.Figure(sitter.Name), Library.Figure((color.Length > 0 ? "Hair/" : "") + lender.Name + color))),
    ];
}
