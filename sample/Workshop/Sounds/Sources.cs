namespace Workshop;

/// <summary>Makes the few sounds that all others are mixed from.</summary>
public static class Sources
{
    /// <summary>A struck pot. The higher a partial of its bowl, the shorter it sounds.</summary>
    /// <param name="hard">0 for a fist on wet clay, 1 for porcelain on porcelain.</param>
    public static Take Clay(float pitch, float seconds, float hard)
    {
        float[] partials = [1, 2.32f, 4.25f, 6.63f, 9.38f];
        var ring = Take.Make(seconds, time => partials.Select((partial, i) =>
            pitch * partial > Take.Rate * 0.45f ? 0
                : MathF.Sin(MathF.Tau * pitch * partial * time) * MathF.Pow(hard * 0.8f, i)
                    * MathF.Exp(-time * 6.5f * MathF.Pow(partial, 0.75f) / seconds)).Sum());
        return ring.Mix(Noise(0.02f, (int)pitch).Below(1200 + 6000 * hard) * (0.7f + 0.5f * hard));
    }

    /// <summary>A wooden bar over a clay pipe.</summary>
    public static Take Bar(float pitch, float seconds = 1.6f) => Take.Make(seconds, time =>
        MathF.Min(1, time * 700) * (MathF.Sin(MathF.Tau * pitch * time) * MathF.Exp(-time * 4.2f)
            + 0.22f * MathF.Sin(MathF.Tau * pitch * 3.98f * time) * MathF.Exp(-time * 16)
            + 0.07f * MathF.Sin(MathF.Tau * pitch * 9.2f * time) * MathF.Exp(-time * 42)));

    /// <summary>A heavy thing that hits the ground.</summary>
    public static Take Thud(float pitch, float seconds) => Take.Make(seconds, time =>
            MathF.Sin(MathF.Tau * pitch * (time + 0.06f * (1 - MathF.Exp(-time * 22)))) * MathF.Exp(-time * 5 / seconds))
        .Mix(Noise(seconds * 0.5f, (int)pitch).Below(420), 0, 1.2f);

    /// <summary>Air that rushes past, from one pitch to another.</summary>
    public static Take Breath(float from, float to, float seconds, float width = 0.5f) => Swell(
        Noise(seconds, (int)(from + to)).Around(time => from + (to - from) * time / seconds, width), seconds, 0.35f);

    /// <summary>Fire: a soft rumble and small cracks.</summary>
    public static Take Crackle(float seconds, float cracks, int seed = 3)
    {
        var chance = new Random(seed);
        var fire = Noise(seconds, seed).Below(190) * 2.2f;
        for (var i = 0; i < cracks * seconds; i++)
        {
            var (pitch, loud) = (900 + 2600 * chance.NextSingle(), MathF.Pow(chance.NextSingle(), 3) + 0.08f);
            fire = fire.Mix(Take.Make(0.02f, time => MathF.Sin(MathF.Tau * pitch * time) * MathF.Exp(-time * 260)),
                chance.NextSingle() * (seconds - 0.02f), loud);
        }
        return fire;
    }

    /// <summary>Wet clay: bubbles that burst.</summary>
    public static Take Wet(float seconds, int bubbles, int seed = 5)
    {
        var chance = new Random(seed);
        var mud = Swell(Noise(seconds, seed).Around(_ => 420, 0.7f), seconds, 0.15f) * 0.8f;
        for (var i = 0; i < bubbles; i++)
        {
            var pitch = 220 + 380 * chance.NextSingle();
            var bubble = Take.Make(0.07f, time =>
                MathF.Sin(MathF.Tau * (pitch * time + 4200 * time * time)) * MathF.Sin(MathF.PI * time / 0.07f));
            mud = mud.Mix(bubble, chance.NextSingle() * seconds * 0.7f, 0.5f);
        }
        return mud;
    }

    /// <summary>People of clay speak like clay flutes: a few notes that slide into each other.</summary>
    public static Take Flute(params (float Pitch, float Seconds)[] notes)
    {
        var whole = notes.Sum(note => note.Seconds);
        var (phase, pitch) = (0f, notes[0].Pitch);
        var tone = Take.Make(whole, time =>
        {
            var (start, index) = (0f, 0);
            while (index < notes.Length - 1 && time > start + notes[index].Seconds)
                start += notes[index++].Seconds;
            var part = (time - start) / notes[index].Seconds;
            pitch += (notes[index].Pitch - pitch) * 0.0022f;
            phase += pitch * (1 + 0.008f * MathF.Sin(time * 34)) / Take.Rate;
            var turn = MathF.Tau * phase;
            return (MathF.Sin(turn) + 0.16f * MathF.Sin(2 * turn) + 0.07f * MathF.Sin(3 * turn))
                * MathF.Pow(MathF.Sin(MathF.PI * Math.Clamp(part, 0, 1)), 0.45f);
        });
        return tone.Mix(Swell(Noise(whole, notes.Length).Around(_ => notes[0].Pitch * 2, 0.12f), whole, 0.2f), 0, 0.6f);
    }

    /// <summary>Makes a take come and go.</summary>
    public static Take Swell(Take take, float seconds, float loudest) => new([.. take.Samples.Select((sample, i) =>
    {
        var part = i / (float)Take.Rate / seconds;
        return sample * (part < loudest ? MathF.Sin(part / loudest * MathF.PI / 2)
            : MathF.Pow(Math.Max(0, 1 - (part - loudest) / (1 - loudest)), 1.6f));
    })]);

    private static Take Noise(float seconds, int seed)
    {
        var chance = new Random(seed);
        return Take.Make(seconds, _ => chance.NextSingle() * 2 - 1);
    }
}
