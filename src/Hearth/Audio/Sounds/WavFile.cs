/*
 * Converts between WAV bytes and 16-bit samples. Read and LengthOf both take the format from the
 * "fmt " chunk, checked by ReadFormat, and then look up the "data" chunk. Chunk searches from the
 * front each time, so the two may come in either order. A missing chunk or an unsupported format
 * throws InvalidDataException.
 */
using System.Buffers.Binary;

namespace Hearth;

/// <summary>Reads WAV files with integers of 8 to 32 bits or floats, and writes 16-bit ones.</summary>
public static class WavFile
{
    private const int PcmFormat = 1;
    private const int FloatFormat = 3;
    private const int ExtensibleFormat = 0xFFFE;

    public static bool IsOne(ReadOnlySpan<byte> bytes) => bytes.StartsWith("RIFF"u8) && bytes.Length > 12 && bytes[8..].StartsWith("WAVE"u8);

    /// <exception cref="InvalidDataException">The bytes are damaged or of an unknown format.</exception>
    public static Sound Read(ReadOnlySpan<byte> bytes)
    {
        var (kind, channels, rate, bits) = ReadFormat(bytes);
        return new Sound(Samples(Chunk(bytes, "data"u8), kind, bits), channels, rate);
    }

    /// <summary>Length in seconds, found without decoding the samples.</summary>
    /// <exception cref="InvalidDataException">The bytes are damaged or of an unknown format.</exception>
    public static float LengthOf(ReadOnlySpan<byte> bytes)
    {
        var (_, channels, rate, bits) = ReadFormat(bytes);
        // The integer divisions drop incomplete samples and frames: 176,400 bytes of 16-bit stereo
        // at 44,100 Hz are 88,200 samples, 44,100 frames and 1 second.
        return Chunk(bytes, "data"u8).Length / (bits / 8) / channels / (float)rate;
    }

    private static (int Kind, int Channels, int Rate, int Bits) ReadFormat(ReadOnlySpan<byte> bytes)
    {
        var format = Chunk(bytes, "fmt "u8);
        Check(format.Length >= 16);
        var kind = BinaryPrimitives.ReadUInt16LittleEndian(format);
        // An extensible header holds the actual kind at byte 24. If it is too short for that, the
        // kind stays as it is and fails the check below.
        if (kind == ExtensibleFormat && format.Length >= 26)
            kind = BinaryPrimitives.ReadUInt16LittleEndian(format[24..]);
        var channels = BinaryPrimitives.ReadUInt16LittleEndian(format[2..]);
        var rate = BinaryPrimitives.ReadInt32LittleEndian(format[4..]);
        var bits = BinaryPrimitives.ReadUInt16LittleEndian(format[14..]);
        Check(channels is > 0 and <= 8 && rate is >= 1000 and <= 400_000);
        // Together with the check above, this keeps the later divisions by sample size, channels
        // and rate from dividing by zero.
        Check((kind, bits) is (PcmFormat, 8 or 16 or 24 or 32) or (FloatFormat, 32));
        return (kind, channels, rate, bits);
    }

    /// <summary>Writes a mono file.</summary>
    public static byte[] Write(ReadOnlySpan<short> samples, int sampleRate)
    {
        const int headBytes = 36, formatBytes = 16;
        const short channels = 1, sampleBytes = sizeof(short);
        using var file = new MemoryStream();
        using var writer = new BinaryWriter(file);
        writer.Write("RIFF"u8);
        // The RIFF size leaves out the 8 bytes up to its own end: 100 samples give 36 + 200 = 236.
        writer.Write(headBytes + samples.Length * sampleBytes);
        writer.Write("WAVEfmt "u8);
        writer.Write(formatBytes);
        writer.Write((short)PcmFormat);
        writer.Write(channels);
        writer.Write(sampleRate);
        // Bytes per second, followed by bytes per frame; with one channel, a frame is as large as
        // a sample.
        writer.Write(sampleRate * sampleBytes);
        writer.Write(sampleBytes);
        writer.Write((short)(8 * sampleBytes));
        writer.Write("data"u8);
        writer.Write(samples.Length * sampleBytes);
        foreach (var sample in samples)
            writer.Write(sample);
        return file.ToArray();
    }

    private static short[] Samples(ReadOnlySpan<byte> data, int kind, int bits)
    {
        var size = bits / 8;
        var samples = new short[data.Length / size];
        for (var i = 0; i < samples.Length; i++)
        {
            // Only the upper 16 bits of an integer are kept; 8-bit samples have their zero at 128.
            var sample = data.Slice(i * size, size);
            // Floats are clamped before the cast, so 1.5 becomes 32,767. An 8-bit 192 becomes 64
            // << 8 = 16,384, and a 24-bit sample is read from its second byte on, which skips the
            // lowest one.
            samples[i] = kind == FloatFormat
                ? (short)(Math.Clamp(BinaryPrimitives.ReadSingleLittleEndian(sample), -1f, 1f) * 32767)
                : size == 1 ? (short)((sample[0] - 128) << 8) : BinaryPrimitives.ReadInt16LittleEndian(sample[(size - 2)..]);
        }
        return samples;
    }

    /// <summary>Finds a chunk by name; a truncated last one is returned as far as it goes.</summary>
    private static ReadOnlySpan<byte> Chunk(ReadOnlySpan<byte> bytes, ReadOnlySpan<byte> name)
    {
        // Chunks begin after the 12-byte RIFF head; the condition ensures that the 8 bytes of name
        // and length can still be read.
        for (long at = 12; at + 8 <= bytes.Length;)
        {
            var head = bytes[(int)at..];
            var length = BinaryPrimitives.ReadUInt32LittleEndian(head[4..]);
            if (head.StartsWith(name))
                return head.Slice(8, (int)Math.Min(length, head.Length - 8));
            // A chunk of odd length is followed by a padding byte: after one of 5 bytes at 12, the
            // next starts at 26.
            at += 8 + length + length % 2;
        }
        throw new InvalidDataException("a chunk of the WAV file is missing");
    }

    private static void Check(bool good)
    {
        if (!good)
            throw new InvalidDataException("the WAV file is damaged or of an unknown format");
    }
}
