namespace Workshop;

/// <summary>Makes the music: patterns of five notes, which go on for ever.</summary>
public sealed class MusicBook : IRecipeBook
{
    /// <summary>Half steps from the lowest note. No two of them clash.</summary>
    private static readonly int[] _notes = [0, 3, 5, 7, 10];

    public IEnumerable<Recipe> Recipes =>
    [
        // The lake at dusk: long pauses between the notes.
        Music("login", new Piece(196, 1.5f, 32) { Bars = "0...2...4..3....1...3...2........", Flute = "........7.......5.......4.......",
            Low = "0.......3.......1.......0.......", Fire = 0.5f }),
        Music("village", new Piece(262, 0.5f, 64) { Bars = "0.2.4.2.5.4.2...1.3.4.3.6.4.3...0.2.4.2.5.4.7.6.5.4.2.3.1...0...",
            Flute = "................7...6...5.......................9...7...5.......",
            Low = "0...2...0...2...1...3...1...3...0...2...0...2...3...1...0...0..." }),
        Music("fight", new Piece(220, 0.25f, 64) { Bars = "0.0.3.0.4.0.3.2.0.0.3.0.5.4.3.2.1.1.4.1.5.1.4.3.1.1.4.1.6.5.4.3.",
            Low = "0...0.0.0...0.0.0...0.0.0...0.0.1...1.1.1...1.1.3...3.3.2...2.2.",
            Beat = "x..xx.x.x..xx.xxx..xx.x.x..xx.xxx..xx.x.x..xx.xxx..xx.x.x.xxx.xx" }),
    ];

    /// <param name="Pitch">Pitch of note 0. The low voice sounds an octave below.</param>
    /// <param name="Step">Seconds for each letter of the patterns: a digit is a note, an x a drum beat, a dot a rest.</param>
    private sealed record Piece(float Pitch, float Step, int Steps)
    {
        public string Bars { get; init; } = "";

        public string Flute { get; init; } = "";

        public string Low { get; init; } = "";

        public string Beat { get; init; } = "";

        /// <summary>How loud a fire burns in the background.</summary>
        public float Fire { get; init; }
    }

    private static SoundRecipe Music(string name, Piece piece) => new($"Assets/Res/Sound/music/{name}.ogg", () =>
    {
        // Both ears hear the same notes, but each hears every other one louder.
        var (left, right) = (Play(piece, 0.75f), Play(piece, 1.25f));
        var loudest = Math.Max(left.Samples.Max(Math.Abs), right.Samples.Max(Math.Abs));
        return Take.ToWav(left * (0.4f / loudest), right * (0.4f / loudest));
    });

    private static Take Play(Piece piece, float side)
    {
        var length = (int)(piece.Step * piece.Steps * Take.Rate);
        var sum = new float[length];
        for (var i = 0; i < piece.Steps; i++)
        {
            Add(piece.Bars, i, note => Sources.Bar(PitchOf(piece, note), 2.2f), i % 2 == 0 ? side : 2 - side);
            Add(piece.Flute, i, note => Sources.Flute((PitchOf(piece, note), Math.Max(piece.Step * 5, 1.6f))), 0.16f);
            Add(piece.Low, i, note => Sources.Bar(PitchOf(piece, note) / 2, 3), 0.8f);
            Add(piece.Beat, i, _ => Sources.Thud(i % 8 == 0 ? 72 : 118, 0.16f), 0.55f);
        }
        if (piece.Fire > 0)
            Lay(Sources.Crackle(piece.Step * piece.Steps, 3, (int)(side * 8)), 0, piece.Fire * 0.35f);
        return new Take(sum);

        void Add(string pattern, int step, Func<int, Take> play, float loud)
        {
            if (step < pattern.Length && pattern[step] != '.')
                Lay(play(pattern[step] - '0').Room(0.9f, 1.6f), step * piece.Step, loud);
        }

        // Whatever still sounds at the end goes on at the beginning.
        void Lay(Take take, float late, float loud)
        {
            var start = (int)(late * Take.Rate);
            for (var i = 0; i < take.Samples.Length; i++)
                sum[(start + i) % length] += take.Samples[i] * loud;
        }
    }

    private static float PitchOf(Piece piece, int note) => piece.Pitch * MathF.Pow(2, (_notes[note % 5] + note / 5 * 12) / 12f);
}
