using static Workshop.Sources;

namespace Workshop;

/// <summary>Makes the sounds of the cut-scenes, whose timelines say when to play them.</summary>
public sealed class CutSceneSounds : IRecipeBook
{
    private const float Beat = 0.42f;

    /// <summary>The five notes of the village, then the same notes an octave up.</summary>
    private static readonly float[] _notes = [262, 311, 349, 392, 466, 523, 622, 698, 784, 932];

    public IEnumerable<Recipe> Recipes =>
    [
        Sound("wheel", 0.35f, () => Breath(160, 620, 1, 0.7f) + (0, Wet(0.8f, 5) * 0.6f) + (0.9f, Clay(392, 0.7f, 0.6f) * 0.5f)),
        Sound("king", 0.6f, () => Wet(2.6f, 26) + (0, Swell(Thud(38, 3), 3, 0.5f) * 2) + (0.6f, Flute((98, 0.9f), (87, 0.7f), (73, 1.2f)) * 0.5f)),
        Sound("embers", 0.25f, () =>
            Crackle(8, 4) * 0.5f + (0.6f, Tune("0...2...1...", 2.4f)) + (4.7f, Breath(300, 520, 1)) + (5.9f, Breath(320, 700, 1.1f))),
        Sound("ignite", 0.65f, () => Thud(46, 1.6f) + (0, Breath(140, 900, 2.4f, 0.9f) * 2) + (0.1f, Swell(Crackle(6, 40), 6, 0.1f))),
        Sound("first_fire", 0.5f, Anthem),
    ];

    private static SoundRecipe Sound(string name, float loud, Func<Take> make) =>
        new($"Assets/Res/Sound/scenes/{name}.ogg", () => make().Room(0.8f, 1.4f).Level(loud).ToWav());

    /// <summary>A note for each ring of vents and for the crown as they light, then the village's tune, slow and with a flute above it.</summary>
    private static Take Anthem() => Tune("0.1.2.3.4.5", 2.2f)
        + (10 * Beat, Tune("0...3...1...4...0...2...0", 3, 0.5f))
        + (12 * Beat, Tune("0.2.4.2.5.4.7.6.5.4.5", 2.2f))
        + (14 * Beat, Flute((_notes[7], 4 * Beat), (_notes[6], 2 * Beat), (_notes[5], 4 * Beat),
            (_notes[8], 4 * Beat), (_notes[7], 3 * Beat), (_notes[5], 7 * Beat)) * 0.22f)
        + (0, Swell(Crackle(16, 9, 7), 16, 0.3f) * 0.25f);

    /// <param name="pattern">A letter for each beat: a digit is a note, a dot a rest.</param>
    private static Take Tune(string pattern, float ringSeconds, float octave = 1) => pattern.Index().Where(step => step.Item != '.')
        .Aggregate(new Take([]), (take, step) => take + (step.Index * Beat, Bar(_notes[step.Item - '0'] * octave, ringSeconds)));
}
