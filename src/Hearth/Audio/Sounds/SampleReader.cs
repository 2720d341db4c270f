namespace Hearth;

/// <summary>Reads a sound's samples in order; each voice has its own reader. A frame is one sample of every channel.</summary>
internal abstract class SampleReader(int channels, int sampleRate, long frameCount) : IDisposable
{
    public int Channels { get; } = channels;

    public int SampleRate { get; } = sampleRate;

    public long FrameCount { get; } = frameCount;

    /// <summary>The next frame to be read.</summary>
    public abstract long Position { get; set; }

    /// <returns>Frames read; 0 at the end.</returns>
    public abstract int Read(Span<float> interleaved);

    public virtual void Dispose()
    {
    }
}

/// <summary>Reads samples that are decoded in memory.</summary>
internal sealed class PcmReader(short[] samples, int channels, int sampleRate)
    : SampleReader(channels, sampleRate, samples.Length / channels)
{
    public override long Position { get; set; }

    public override int Read(Span<float> interleaved)
    {
        var frames = (int)Math.Min(interleaved.Length / Channels, FrameCount - Position);
        var from = samples.AsSpan((int)Position * Channels, frames * Channels);
        for (var i = 0; i < from.Length; i++)
            interleaved[i] = from[i] / 32768f;
        Position += frames;
        return frames;
    }
}
