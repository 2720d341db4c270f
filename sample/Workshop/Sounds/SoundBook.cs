/*
 * Builds a flat list of recipes, each pairing an output path with a delegate that synthesises the
 * sound as WAV bytes. The tables layer the primitives of Sources: "+ (late, take)" adds a layer
 * that many seconds later, and "* factor" binds tighter, so it scales just the take beside it.
 * Sound then adds the room echo, sets the peak and encodes, while the rain game's rows do the last
 * two steps themselves and stay without echo. Voices are flute melodies that also pass through
 * Sound. Randomness has fixed seeds, so the same row gives the same noise again.
 */
using static Workshop.Sources;

namespace Workshop;

/// <summary>Makes all sounds except those of music and cut-scenes. Nothing is loud or shrill.</summary>
public sealed class SoundBook : IRecipeBook
{
    /// <summary>
    /// Each read builds the tables anew, but hands over delegates and not finished samples, so
    /// listing the recipes costs little beside making a sound.
    /// </summary>
    public IEnumerable<Recipe> Recipes =>
    [
        .. Interface, .. Blows, .. Skills, .. People, .. RainGame,
    ];

    /// <summary>
    /// The last number of a row is the peak of the finished mix; factors inside a row only balance
    /// its layers, since Level scales the sum. For "ui/reward" the last bar starts at 0.27 s and
    /// rings for the default 1.6 s, so the mix lasts 1.87 s. The room adds 0.35 * 1.5 = 0.525 s of
    /// tail, and the whole is scaled to a peak of 0.45.
    /// </summary>
    private static Recipe[] Interface =>
    [
        Sound("ui/tap", () => Clay(620, 0.16f, 0.35f), 0.3f),
        Sound("ui/knock", () => Clay(330, 0.28f, 0.4f) + (0, Clay(660, 0.2f, 0.3f)), 0.4f),
        Sound("ui/tick", () => Clay(980, 0.12f, 0.3f), 0.25f),
        Sound("ui/slide", () => Breath(500, 900, 0.14f) + (0.07f, Clay(540, 0.14f, 0.25f) * 0.6f), 0.25f),
        Sound("ui/close", () => Clay(420, 0.16f, 0.3f) + (0.06f, Clay(310, 0.2f, 0.3f)), 0.3f),
        Sound("ui/open", () => Clay(310, 0.16f, 0.3f) + (0.06f, Clay(470, 0.2f, 0.3f)), 0.3f),
        Sound("ui/refuse", () => Thud(150, 0.16f) + (0.1f, Thud(130, 0.18f)), 0.35f),
        Sound("ui/reward", () => Bar(523) + (0.09f, Bar(659)) + (0.18f, Bar(784)) + (0.27f, Bar(1047)), 0.45f),
    ];

    /// <summary>Sounds of the rain game. They ship with the program, since the game is played before anything is downloaded.</summary>
    private static Recipe[] RainGame =>
    [
        new SoundRecipe("Resources/MiniGame/Caught.ogg", () => (Clay(1320, 0.2f, 0.8f) + (0.06f, Bar(1047, 0.5f))).Level(0.35f).ToWav()),
        new SoundRecipe("Resources/MiniGame/Splat.ogg", () => (Wet(0.35f, 4) + (0, Thud(90, 0.2f))).Level(0.45f).ToWav()),
    ];

    /// <summary>
    /// The names matter here: Sound gives a path that starts with "sfx/hit_" another extension than
    /// the rest, so renaming a row can change its file type in the path too. In "sfx/firework" the
    /// first thud comes at 0.6 s, just as the rising breath ends. Its crackle holds 2.8 * 45 = 126
    /// cracks, and the bar that starts at 2.42 s rings longest, to 4.02 s.
    /// </summary>
    private static Recipe[] Blows =>
    [
        Sound("sfx/hit_clay", () => Thud(120, 0.2f) + (0, Clay(260, 0.22f, 0.35f)), 0.3f),
        Sound("sfx/hit_heavy", () => Thud(70, 0.42f) + (0.01f, Clay(180, 0.35f, 0.45f)), 0.39f),
        Sound("sfx/hit_fire", () => Breath(900, 260, 0.35f) + (0, Crackle(0.35f, 60)) + (0, Thud(110, 0.2f) * 0.6f), 0.3f),
        Sound("sfx/hit_shard", () => Clay(1250, 0.3f, 0.9f) + (0.015f, Clay(1710, 0.24f, 0.9f) * 0.6f), 0.24f),
        Sound("sfx/hit_chip", () => Clay(1900, 0.14f, 0.8f) + (0.05f, Clay(2300, 0.1f, 0.8f) * 0.5f) + (0.1f, Clay(2100, 0.1f, 0.7f) * 0.3f), 0.21f),
        Sound("sfx/hit_wet", () => Wet(0.32f, 4) + (0, Thud(95, 0.16f) * 0.5f), 0.3f),
        Sound("sfx/step", () => Clay(410, 0.09f, 0.3f) * 0.6f + (0, Thud(130, 0.07f)), 0.2f),
        Sound("sfx/firework", () => Breath(400, 1800, 0.6f) * 0.5f + (0.6f, Thud(70, 0.5f)) + (1.2f, Thud(85, 0.4f)) + (1.7f, Thud(62, 0.5f))
            + (2.3f, Thud(78, 0.6f)) + (0.7f, Crackle(2.8f, 45) * 0.6f) + (2.3f, Bar(784) * 0.5f) + (2.42f, Bar(1047) * 0.5f), 0.45f),
        Sound("sfx/crumble", () => Falling(14, 500, 1.1f), 0.45f),
    ];

    /// <summary>
    /// Delays tie a blow to its swing: in "sfx/hammer1" the thud starts at 0.2 s, while the swing
    /// of 0.24 s is still fading. Change one and the other must follow. "sfx/leap" ends with the
    /// layers of "sfx/quake", all 1.2 s later, and "sfx/surge" ends with the mud of "sfx/flood" 1.1
    /// s later, so a change to one of a pair parts it from the other. A third number for Crackle or
    /// Wet is the seed, which places the cracks or bubbles differently.
    /// </summary>
    private static Recipe[] Skills =>
    [
        Sound("sfx/hammer1", () => Swing(0.24f, 200) + (0.2f, Thud(90, 0.22f)), 0.5f),
        Sound("sfx/hammer2", () => Swing(0.24f, 240) + (0.18f, Thud(100, 0.22f)), 0.5f),
        Sound("sfx/hammer3", () => Swing(0.34f, 170) + (0.3f, Thud(60, 0.5f)) + (0.31f, Clay(150, 0.4f, 0.5f)), 0.65f),
        Sound("sfx/blades1", () => Swing(0.16f, 900) + (0.1f, Clay(1500, 0.2f, 0.9f) * 0.3f), 0.35f),
        Sound("sfx/blades2", () => Swing(0.16f, 1050) + (0.1f, Clay(1700, 0.2f, 0.9f) * 0.3f), 0.35f),
        Sound("sfx/blades3", () => Swing(0.14f, 950) + (0.12f, Swing(0.16f, 1200)) + (0.2f, Clay(1400, 0.3f, 0.9f) * 0.4f), 0.4f),
        Sound("sfx/spark1", () => Breath(400, 1500, 0.2f) + (0.05f, Crackle(0.2f, 70)), 0.4f),
        Sound("sfx/spark2", () => Breath(500, 1700, 0.2f) + (0.05f, Crackle(0.2f, 70, 4)), 0.4f),
        Sound("sfx/spark3", () => Breath(300, 1900, 0.34f) + (0.08f, Crackle(0.4f, 90, 6)), 0.5f),
        Sound("sfx/bash", () => Swing(0.2f, 180) + (0.14f, Thud(80, 0.3f)) + (0.15f, Clay(230, 0.3f, 0.5f)), 0.6f),
        Sound("sfx/harden", () => Clay(190, 0.7f, 0.7f) + (0.12f, Clay(285, 0.6f, 0.6f)) + (0.24f, Clay(380, 0.6f, 0.5f)), 0.5f),
        Sound("sfx/leap", () => Breath(160, 420, 1.1f) * 0.5f + (1.2f, Thud(48, 0.9f)) + (1.32f, Thud(40, 0.8f))
            + (1.25f, Falling(10, 240, 0.8f) * 0.6f), 0.7f),
        Sound("sfx/quake", () => Thud(48, 0.9f) + (0.12f, Thud(40, 0.8f)) + (0.05f, Falling(10, 240, 0.8f) * 0.6f), 0.7f),
        Sound("sfx/call_stone", () => Breath(900, 160, 0.5f) + (0.45f, Thud(55, 0.7f)) + (0.46f, Clay(120, 0.5f, 0.5f)), 0.7f),
        Sound("sfx/fire_ring", () => Breath(220, 800, 0.7f, 0.8f) + (0, Crackle(0.8f, 60)), 0.5f),
        Sound("sfx/lance", () => Breath(250, 2100, 0.45f) + (0.38f, Crackle(0.4f, 120)) + (0.4f, Thud(90, 0.3f)), 0.55f),
        Sound("sfx/glaze", () => Flute((523, 0.16f), (659, 0.16f), (784, 0.4f)) * 0.6f + (0, Breath(600, 1200, 0.7f) * 0.5f), 0.4f),
        Sound("sfx/warm_light", () => Bar(392) + (0.1f, Bar(494)) + (0.2f, Bar(587)) + (0, Breath(300, 700, 0.8f) * 0.4f), 0.45f),
        Sound("sfx/flicker", () => Breath(1800, 500, 0.12f) + (0.1f, Clay(1600, 0.2f, 0.8f) * 0.5f), 0.35f),
        Sound("sfx/splinters", () => Falling(12, 1500, 0.6f) + (0, Swing(0.3f, 800)), 0.4f),
        Sound("sfx/chip", () => Clay(1850, 0.14f, 0.85f) + (0.07f, Clay(1500, 0.18f, 0.8f)), 0.35f),
        Sound("sfx/running_cut", () => Swing(0.12f, 900) + (0.1f, Swing(0.12f, 1050)) + (0.2f, Swing(0.14f, 1250))
            + (0.28f, Clay(1650, 0.3f, 0.9f) * 0.5f), 0.4f),
        Sound("sfx/dodge", () => Breath(380, 1000, 0.22f), 0.3f),
        Sound("sfx/throw", () => Swing(0.24f, 420), 0.35f),
        Sound("sfx/sparks", () => Crackle(0.6f, 90, 8) + (0, Breath(500, 900, 0.5f) * 0.5f), 0.4f),
        Sound("sfx/butt", () => Swing(0.16f, 220) + (0.12f, Thud(110, 0.22f)), 0.5f),
        Sound("sfx/bite", () => Clay(700, 0.08f, 0.4f) + (0.05f, Clay(560, 0.1f, 0.4f)) + (0.05f, Thud(140, 0.1f)), 0.4f),
        Sound("sfx/slap", () => Wet(0.18f, 2) + (0, Clay(320, 0.12f, 0.25f)), 0.45f),
        Sound("sfx/fist", () => Thud(120, 0.2f) + (0, Wet(0.15f, 1, 9) * 0.5f), 0.45f),
        Sound("sfx/swipe", () => Swing(0.22f, 520), 0.35f),
        Sound("sfx/peck", () => Clay(1300, 0.09f, 0.5f) + (0.09f, Clay(1250, 0.09f, 0.5f)), 0.3f),
        Sound("sfx/flutter", () => Swing(0.08f, 700) + (0.08f, Swing(0.08f, 650)) + (0.16f, Swing(0.08f, 720)) + (0.24f, Swing(0.1f, 600)), 0.25f),
        Sound("sfx/gallop", () => Thud(120, 0.1f) + (0.1f, Thud(135, 0.1f)) + (0.2f, Thud(115, 0.12f)), 0.4f),
        Sound("sfx/roll", () => Swing(0.7f, 180) + (0, Falling(9, 300, 0.7f) * 0.5f), 0.45f),
        Sound("sfx/thump", () => Thud(85, 0.3f), 0.5f),
        Sound("sfx/tremor", () => Thud(42, 1.1f) + (0.15f, Thud(46, 0.9f)) + (0.3f, Thud(40, 0.9f)), 0.65f),
        // Lasts five seconds, as long as a player needs to pull the chip out of a beaten boss.
        Sound("sfx/09xihun", () => Breath(200, 900, 4.8f, 0.8f) * 0.5f + (0, Bar(262))
            + (1, Bar(294)) + (2, Bar(330)) + (3, Bar(392)) + (4, Bar(440)), 0.35f),
        Sound("sfx/surge", () => Breath(160, 420, 1) * 0.5f + (1.1f, Wet(1.3f, 16, 11)), 0.5f),
        Sound("sfx/flood", () => Wet(1.3f, 16, 11) + (0, Breath(200, 500, 1.2f, 0.9f)), 0.5f),
    ];

    /// <summary>People's voices: how high they speak, and how they ask or tell.</summary>
    private static Recipe[] People =>
    [
        Voice("Maro", 185, [0, -2, 1, -4]), Voice("Wenna", 392, [0, 4, 2, 5]), Voice("Corra", 262, [0, 0, 3, -2]), Voice("Osk", 147, [0, -3, -5]),
        Voice("Luma", 349, [0, 3, 5, 3, 0]), Voice("Tessera", 311, [0, 5, 0]), Voice("Bisque", 220, [0, 2, 4, 2, 5, 0]), Voice("Pim", 466, [0, 5, 3]),
        Voice("Pom", 494, [3, 0, 5]), Voice("Ash", 587, [0, 7]), Voice("Hound", 123, [0, -5, -2]), Voice("Test4", 330, [0, 2, 4, 7], "voice"),
        .. Greetings("Warden", 147, [0, -2], [0, 0, 5]),
        .. Greetings("Emberwright", 220, [0, 4, 7], [4, 2, 7, 9]), .. Greetings("Shard", 294, [7, 0, 7], [0, 12]),
    ];

    /// <summary>The game asks for the sounds of hits as ".mp3"; the bytes decide the format.</summary>
    private static SoundRecipe Sound(string path, Func<Take> make, float loud) =>
        new($"Assets/Res/Sound/{path}{(path.StartsWith("sfx/hit_", StringComparison.Ordinal) ? ".mp3" : ".ogg")}", () =>
            make().Room(0.35f, 0.35f).Level(loud).ToWav());

    /// <summary>What a role says when it is picked in the Wheel House; women speak a fifth higher.</summary>
    private static IEnumerable<SoundRecipe> Greetings(string vocation, float pitch, int[] hello, int[] ready) =>
        from gender in new[] { (Ending: "m", Pitch: pitch), (Ending: "w", Pitch: pitch * 1.5f) }
        from saying in new[] { (Name: "hello", Steps: hello), (Name: "ready", Steps: ready) }
        select Voice($"{vocation}_{gender.Ending}_{saying.Name}", gender.Pitch, saying.Steps, "voice");

    /// <summary>
    /// Steps count half steps from the base pitch, so 12 doubles it and -12 halves it. Wenna's [0,
    /// 4, 2, 5] on 392 becomes about 392, 494, 440 and 523 Hz. At least one step is needed, because
    /// Flute reads the first note before it makes any sound.
    /// </summary>
    private static SoundRecipe Voice(string name, float pitch, int[] steps, string folder = "voice/people")
    {
        // The last note is held for 0.26 s; before it, notes at even places last 0.13 s and those
        // at odd places 0.18 s, which keeps speech from sounding even. Four steps give 0.13 + 0.18
        // + 0.13 + 0.26 = 0.7 s.
        float SecondsOf(int note) => note == steps.Length - 1 ? 0.26f : 0.13f + note % 2 * 0.05f;
        return Sound(
            $"{folder}/{name}", () => Flute([.. steps.Select((step, i) => (pitch * MathF.Pow(2, step / 12f), SecondsOf(i)))]), 0.35f);
    }

    /// <summary>
    /// The breath rises from 0.7 to 1.5 times the pitch, so 200 sweeps from 140 to 300 Hz, in a
    /// band a little wider than Breath's default. The pitch also feeds the noise seed there, so
    /// another pitch brings other noise.
    /// </summary>
    private static Take Swing(float seconds, float pitch) => Breath(pitch * 0.7f, pitch * 1.5f, seconds, 0.6f);

    /// <summary>Pieces that fall one after the other, ever fewer.</summary>
    private static Take Falling(int pieces, float pitch, float seconds)
    {
        // The count is the seed, so two falls with equally many pieces share their pattern of
        // pitches and loudness, as in "sfx/leap" and "sfx/quake". Each piece draws its pitch first
        // and its loudness second; swapping the draws changes the sound. The power of 1.5 widens
        // the gaps: of 14 pieces over 1.1 s, the first falls at 0, the eighth at about 0.39 s and
        // the last at about 0.98 s.
        var chance = new Random(pieces);
        var all = Take.Make(0.01f, _ => 0);
        for (var i = 0; i < pieces; i++)
            all = all.Mix(
                Clay(pitch * (0.7f + chance.NextSingle()), 0.16f, 0.6f), MathF.Pow(i / (float)pieces, 1.5f) * seconds,
                0.3f + 0.7f * chance.NextSingle());
        // Mix has lengthened the take as needed, so it ends with the last piece's 0.16 s of
        // ringing: about 1.14 s in the example above, a little past the time asked for.
        return all;
    }
}
