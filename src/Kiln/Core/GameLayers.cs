/*
 * Names the engine's layers twice: for the engine through the assembly attributes, which count up
 * from their first number, and for code through properties with the same numbers. UIPreview is the
 * fourteenth name from 8, hence 21. Inserting a name shifts those after it, so change both places
 * together.
 */
using Hearth;

[assembly: LayerNames(
    8, "UI2", "Hide", "Collision", "Ground", "Wall", "Player", "Npc", "Monster", "Pet", "Chest", "InterObject", "ZhanHun", "ShadowCaster",
    "UIPreview")]
[assembly: LayerNames(23, "SplitScene")]
[assembly: LayerNames(26, "SplitSceneFar")]

/// <summary>The layers of this game, used like the engine's own: "Layers.Player".</summary>
public static class GameLayers
{
    extension(Layers)
    {
        public static int UI2 => 8;

        public static int Hide => 9;

        public static int Collision => 10;

        public static int Ground => 11;

        public static int Wall => 12;

        public static int Player => 13;

        public static int Npc => 14;

        public static int Monster => 15;

        public static int Pet => 16;

        public static int Chest => 17;

        public static int InterObject => 18;

        public static int ZhanHun => 19;

        public static int ShadowCaster => 20;

        public static int UIPreview => 21;

        public static int SplitScene => 23;

        public static int SplitSceneFar => 26;
    }
}
