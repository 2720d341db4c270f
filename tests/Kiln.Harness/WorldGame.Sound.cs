using System.Runtime.InteropServices;
using Hearth;

namespace Kiln.Harness;

public sealed partial class WorldGame
{
    public const int SampleRate = 48_000;

    /// <summary>Lets game time pass and returns what a player would hear, as alternating samples for left and right.</summary>
    /// <param name="seconds">Game time to pass.</param>
    /// <param name="name">Name of a file for the sound, saved if pictures are saved, in the same folder.</param>
    public float[] Listen(float seconds, string? name = null)
    {
        var block = 2 * (int)MathF.Round(SampleRate * Frame);
        var heard = new float[block * (int)MathF.Round(seconds / Frame)];
        Application.Audio.IsMixedByHand = true;
        for (var at = 0; at < heard.Length; at += block)
        {
            Step();
            Application.Audio.Mix(heard.AsSpan(at, block), SampleRate);
        }
        Application.Audio.IsMixedByHand = false;

        if (name != null && _options.PictureFolder is { Length: > 0 } folder)
            SaveSound(Path.Join(Directory.CreateDirectory(folder).FullName, name + ".wav"), heard);
        return heard;
    }

    private static void SaveSound(string path, float[] stereo)
    {
        const short FloatSamples = 3, Channels = 2, Bits = 32, FrameBytes = Channels * Bits / 8;
        const int HeaderBytes = 36, FormatBytes = 16;
        var data = MemoryMarshal.AsBytes(stereo.AsSpan());
        using var file = new BinaryWriter(File.Create(path));
        file.Write("RIFF"u8);
        file.Write(HeaderBytes + data.Length);
        file.Write("WAVEfmt "u8);
        file.Write(FormatBytes);
        file.Write(FloatSamples);
        file.Write(Channels);
        file.Write(SampleRate);
        file.Write(SampleRate * FrameBytes);
        file.Write(FrameBytes);
        file.Write(Bits);
        file.Write("data"u8);
        file.Write(data.Length);
        file.Write(data);
    }
}
