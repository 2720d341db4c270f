namespace Hearth;

/// <summary>Where mixed sound goes: a device, a file, or nowhere.</summary>
public interface IAudioOutput : IDisposable
{
    int SampleRate { get; }

    /// <summary>Interleaved stereo samples, -1 to 1.</summary>
    void Write(ReadOnlySpan<float> samples);

    /// <summary>Frames that still wait to be heard.</summary>
    int Queued { get; }
}
