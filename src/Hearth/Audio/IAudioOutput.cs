namespace Hearth;

/// <summary>Takes the mixed sound: a device, a file or nothing.</summary>
public interface IAudioOutput : IDisposable
{
    int SampleRate { get; }

    /// <summary>Writes interleaved stereo samples, -1 to 1.</summary>
    void Write(ReadOnlySpan<float> samples);

    /// <summary>Number of stereo samples written but not played yet.</summary>
    int Queued { get; }
}
