namespace Hearth;

/// <summary>A sound clip. Long Ogg Vorbis files are decoded while they play, all other sounds when they load.</summary>
public sealed class Sound : Asset
{
    private readonly Func<SampleReader> _open;

    /// <summary>Creates a sound from interleaved samples. Of several channels, the first two are heard.</summary>
    public Sound(short[] samples, int channels, int sampleRate)
        : this(() => new PcmReader(samples, channels, sampleRate))
    {
    }

    internal Sound(Func<SampleReader> open)
    {
        _open = open;
        using var reader = open();
        Length = reader.FrameCount / (float)reader.SampleRate;
    }

    /// <summary>Length in seconds.</summary>
    public float Length { get; }

    internal SampleReader Open() => _open();
}
