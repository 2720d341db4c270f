namespace Hearth;

/// <summary>Reads sounds from the bytes of an Ogg Vorbis or WAV file, told apart by their first bytes.</summary>
internal sealed class SoundFormat : AssetFormat<Sound, Sound>
{
    /// <summary>Seconds; longer Ogg Vorbis files are decoded while they play, since a minute of decoded music takes 10 MB.</summary>
    private const int LongestInMemory = 10;

    public override AssetKind Kind => AssetKind.Sound;

    protected override Sound Decode(ReadOnlyMemory<byte> bytes)
    {
        if (WavFile.IsOne(bytes.Span))
            return WavFile.Read(bytes.Span);
        if (!bytes.Span.StartsWith("OggS"u8))
            throw new InvalidDataException("it is neither Ogg Vorbis nor WAV");
        var file = bytes.ToArray();
        using var reader = new VorbisSampleReader(file);
        return reader.FrameCount <= LongestInMemory * (long)reader.SampleRate
            ? new Sound(DecodeAll(reader), reader.Channels, reader.SampleRate)
            : new Sound(() => new VorbisSampleReader(file));
    }

    protected override Sound Create(Sound decoded, IAssetReferences references) => decoded;

    private static short[] DecodeAll(VorbisSampleReader reader)
    {
        var samples = new List<short>((int)reader.FrameCount * reader.Channels);
        var piece = new float[4096 * reader.Channels];
        int frames;
        while ((frames = reader.Read(piece)) > 0)
        {
            foreach (var sample in piece.AsSpan(0, frames * reader.Channels))
                samples.Add((short)(Math.Clamp(sample, -1f, 1f) * 32767));
        }
        return samples.ToArray();
    }
}
