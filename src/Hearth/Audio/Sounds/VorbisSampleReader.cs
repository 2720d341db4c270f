/*
 * Adapts an NVorbis decoder over bytes in memory to the reader that voices use, which counts in
 * frames.
 */
using NVorbis;

namespace Hearth;

/// <summary>Decodes Ogg Vorbis bytes while they are read.</summary>
internal sealed class VorbisSampleReader : SampleReader
{
    private readonly VorbisReader _reader;

    public VorbisSampleReader(byte[] bytes)
        : this(new VorbisReader(new MemoryStream(bytes, writable: false)))
    {
    }

    private VorbisSampleReader(VorbisReader reader)
        : base(reader.Channels, reader.SampleRate, reader.TotalSamples) => _reader = reader;

    public override long Position
    {
        get => _reader.SamplePosition;
        set => _reader.SeekTo(value);
    }

    /// <summary>
    /// The span is cut to whole frames and the number of floats is divided back: for stereo, room
    /// for 4,097 floats gives at most 2,048 frames.
    /// </summary>
    public override int Read(Span<float> interleaved) =>
        _reader.ReadSamples(interleaved[..(interleaved.Length / Channels * Channels)]) / Channels;

    public override void Dispose() => _reader.Dispose();
}
