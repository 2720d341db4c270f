/*
 * Holds mono sound as floats and turns it into 16-bit PCM WAV bytes. Make samples a function of
 * time, Mix and the operators layer takes, and Around, Below and Room filter them, each call
 * starting with its own fresh filter state. Level belongs after Room, since the echo changes the
 * peak, and before ToWav, which clips whatever lies beyond -1 to 1.
 */
using System.Buffers.Binary;

namespace Workshop;

/// <summary>A recording in the making, one channel of floats; every step gives a new one.</summary>
public sealed class Take(float[] samples)
{
    public const int Rate = 24000;

    public float[] Samples { get; } = samples;

    /// <summary>Mixes two takes, the second delayed by some seconds.</summary>
    public static Take operator +(Take a, (float Late, Take Take) b) => a.Mix(b.Take, b.Late, 1);

    public static Take operator *(Take take, float loudness) => new([.. take.Samples.Select(sample => sample * loudness)]);

    /// <summary>
    /// Calls the function once for each sample, in rising time. Sources.Flute and its noise depend
    /// on that order, because their functions carry state from one sample to the next.
    /// </summary>
    public static Take Make(float seconds, Func<float, float> at) =>
        new([.. Enumerable.Range(0, (int)(seconds * Rate)).Select(i => at(i / (float)Rate))]);

    public Take Mix(Take other, float late = 0, float loudness = 1)
    {
        var start = (int)(late * Rate);
        // The result reaches to the later of the two ends. Sums are not scaled down, so a mix may
        // go beyond 1 until Level is applied.
        var mixed = new float[Math.Max(Samples.Length, start + other.Samples.Length)];
        Samples.CopyTo(mixed, 0);
        for (var i = 0; i < other.Samples.Length; i++)
            mixed[start + i] += other.Samples[i] * loudness;
        return new Take(mixed);
    }

    /// <summary>Keeps the sound around a pitch.</summary>
    /// <param name="width">Width of the kept range, as a share of the pitch.</param>
    public Take Around(Func<float, float> pitch, float width)
    {
        var (low, band) = (0f, 0f);
        var kept = new float[Samples.Length];
        for (var i = 0; i < kept.Length; i++)
        {
            // The pitch is capped at a sixth of the rate, 4000 Hz, where step is 2 * sin(30°) = 1;
            // with much larger steps this filter runs away.
            var step = 2 * MathF.Sin(MathF.PI * Math.Min(pitch(i / (float)Rate), Rate / 6f) / Rate);
            low += step * band;
            band += step * (Samples[i] - low - width * band);
            // A narrow band resonates by about 1 / width, so this factor brings its centre back to
            // about the input's loudness.
            kept[i] = band * width;
        }
        return new Take(kept);
    }

    /// <summary>Removes everything above a pitch.</summary>
    public Take Below(float pitch)
    {
        var step = 1 - MathF.Exp(-MathF.Tau * pitch / Rate);
        var (first, second) = (0f, 0f);
        return new Take([.. Samples.Select(sample =>
        {
            first += step * (sample - first);
            return second += step * (first - second);
        })]);
    }

    /// <summary>Adds the echo of a small clay room.</summary>
    public Take Room(float part, float seconds = 0.5f)
    {
        var dry = new float[Samples.Length + (int)(seconds * 1.5f * Rate)];
        Samples.CopyTo(dry, 0);
        var wet = new float[dry.Length];
        // Four unequal delays keep the echoes from falling together. The factor lets each fade to
        // a thousandth after the given seconds: with 0.35 s, the first way is 712 samples and
        // keeps about 0.56 a round.
        foreach (var way in new[] { 0.0297f, 0.0371f, 0.0411f, 0.0437f })
            Echo(dry, wet, (int)(way * Rate), MathF.Pow(0.001f, way / seconds));
        var soft = new Take(wet).Below(3200).Samples;
        return new Take([.. dry.Select((sample, i) => sample + soft[i] * part * 0.3f)]);
    }

    /// <summary>Scales the take to the wanted loudness at its loudest, and ends it in silence.</summary>
    /// <param name="loudest">Up to 1.</param>
    public Take Level(float loudest = 0.6f)
    {
        ArgumentOutOfRangeException.ThrowIfGreaterThan(loudest, 1);
        // The floor avoids division by zero for pure silence. An empty take throws here, as it has
        // no maximum.
        var top = Math.Max(Samples.Max(Math.Abs), 1e-6f);
        // The last 240 samples, 10 ms, ramp down so the end doesn't click; a shorter take fades
        // over its whole length.
        var fade = Math.Min(Samples.Length, Rate / 100);
        return new Take([.. Samples.Select((sample, i) => sample * loudest / top * Math.Min(1, (Samples.Length - i) / (float)fade))]);
    }

    public byte[] ToWav() => ToWav(this);

    /// <summary>A WAV file with one take for each channel, all of one length.</summary>
    public static byte[] ToWav(params Take[] channels)
    {
        const int Head = 44;
        // The first channel sets the length, so the others must be at least as long. Size is the
        // bytes of one sample across all channels.
        var (length, size) = (channels[0].Samples.Length, 2 * channels.Length);
        var file = new byte[Head + length * size];
        var at = file.AsSpan();
        "RIFF"u8.CopyTo(at);
        BinaryPrimitives.WriteInt32LittleEndian(at[4..], file.Length - 8);
        "WAVEfmt "u8.CopyTo(at[8..]);
        BinaryPrimitives.WriteInt32LittleEndian(at[16..], 16);
        BinaryPrimitives.WriteInt16LittleEndian(at[20..], 1);
        BinaryPrimitives.WriteInt16LittleEndian(at[22..], (short)channels.Length);
        BinaryPrimitives.WriteInt32LittleEndian(at[24..], Rate);
        BinaryPrimitives.WriteInt32LittleEndian(at[28..], Rate * size);
        BinaryPrimitives.WriteInt16LittleEndian(at[32..], (short)size);
        BinaryPrimitives.WriteInt16LittleEndian(at[34..], 16);
        "data"u8.CopyTo(at[36..]);
        BinaryPrimitives.WriteInt32LittleEndian(at[40..], file.Length - Head);
        for (var i = 0; i < length; i++)
        {
            for (var channel = 0; channel < channels.Length; channel++)
                BinaryPrimitives.WriteInt16LittleEndian(at[(Head + i * size + channel * 2)..],
                    (short)(Math.Clamp(channels[channel].Samples[i], -1, 1) * 32767));
        }
        return file;
    }

    /// <summary>
    /// The line is a ring that returns what was stored way samples ago. Only these returns are
    /// added to wet, so several calls can share it.
    /// </summary>
    private static void Echo(float[] dry, float[] wet, int way, float kept)
    {
        var line = new float[way];
        for (var i = 0; i < dry.Length; i++)
        {
            var back = line[i % way];
            line[i % way] = dry[i] + back * kept;
            wet[i] += back;
        }
    }
}
