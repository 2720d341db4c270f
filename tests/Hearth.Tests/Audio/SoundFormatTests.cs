/*
 * Checks that sounds are decoded by content and that bad data gives null and one error. Wav builds
 * a file in memory, and Load packs bytes into a bundle under a name ending in .mp3, opens it and
 * loads the sound. As neither Wav nor Ogg data fits that name, a successful load shows that the
 * name did not decide.
 */
using System.Text;

namespace Hearth.Tests.Audio;

/// <summary>Sound files, whose format is recognised by their bytes.</summary>
public sealed class SoundFormatTests : EngineTest
{
    [Theory]
    [InlineData(1, 8)]
    [InlineData(1, 16)]
    [InlineData(1, 24)]
    [InlineData(1, 32)]
    [InlineData(3, 32)]
    public void Wav_files_of_all_sizes_give_the_same_samples(int format, int bits)
    {
        var sound = Load(Wav(format, bits, 8000, [0, 0.5, -0.5, 0.25]))!;

        Assert.Equal(4 / 8000f, sound.Length);
        var samples = new float[4];
        Assert.Equal(4, sound.Open().Read(samples));
        Assert.Equal([0, 0.5f, -0.5f, 0.25f], samples.Select(sample => MathF.Round(sample, 2)));
    }

    [Fact]
    public void Ogg_files_are_decoded_whatever_their_name()
    {
        var sound = Load(File.ReadAllBytes(Path.Combine(AppContext.BaseDirectory, "Audio/tone.ogg")))!;

        Assert.Equal(("Song", 0.3f), (sound.Name, sound.Length));
        var reader = sound.Open();
        var samples = new float[2 * 6615];
        // Read counts frames, not floats: the stereo buffer holds 13230 floats for 6615 frames. At
        // the end it returns 0.
        Assert.Equal(6615, reader.Read(samples));
        Assert.InRange(samples.Max(), 0.4f, 0.6f);
        Assert.Equal(0, reader.Read(samples));
    }

    [Fact]
    public void Damaged_sounds_are_one_error_each()
    {
        var wav = Wav(1, 16, 8000, [0, 0.5]);
        // Byte 22 is the low byte of the channel count, so the file claims no channels. The next
        // case is cut off just before the format fields.
        wav[22] = 0;
        foreach (var bytes in new[] { wav, wav[..20], "OggS but no more"u8.ToArray(), [1, 2, 3], [] })
        {
            Assert.Null(Load(bytes));
            Assert.Contains("Song.mp3", Assert.Single(TakeErrors()));
        }
    }

    /// <summary>Creates a mono file with these samples, -1 to 1.</summary>
    internal static byte[] Wav(int format, int bits, int rate, double[] samples)
    {
        using var file = new MemoryStream();
        using var writer = new BinaryWriter(file, Encoding.ASCII);
        // Byte literals are written as they are; a string would get a length prefix.
        writer.Write("RIFF"u8);
        writer.Write(0);
        writer.Write("WAVEfmt "u8);
        writer.Write(16);
        writer.Write((short)format);
        writer.Write((short)1);
        writer.Write(rate);
        writer.Write(rate * bits / 8);
        writer.Write((short)(bits / 8));
        writer.Write((short)bits);
        // An unknown chunk of odd size: one byte of content and one of padding, since chunks start
        // at even offsets. A reader must skip both to find "data".
        writer.Write("junk"u8);
        writer.Write(1);
        writer.Write((short)0);
        writer.Write("data"u8);
        writer.Write(samples.Length * bits / 8);
        foreach (var sample in samples)
        {
            // Format 3 holds floats. In 8 bits 128 is silence, so 0.5 becomes 192. Other sizes
            // keep the high bytes of a little-endian 32-bit value: in 16 bits 0.5 becomes 0x3FFF.
            if (format == 3)
                writer.Write((float)sample);
            else if (bits == 8)
                writer.Write((byte)(128 + sample * 128));
            else
                writer.Write(BitConverter.GetBytes((int)(sample * int.MaxValue)).AsSpan(4 - bits / 8));
        }
        return file.ToArray();
    }

    private static Sound? Load(byte[] bytes) =>
        Bundle.Open(BundleFormat.Write("Assets/Res/Sound/Song.mp3", new BundleMember("1", AssetKind.Sound, bytes)))!.Load<Sound>();
}
