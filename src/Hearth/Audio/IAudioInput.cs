namespace Hearth;

/// <summary>Where recorded sound comes from: a microphone, or a test. It records from its making until it is disposed.</summary>
public interface IAudioInput : IDisposable
{
    /// <summary>Enough for speech.</summary>
    const int SampleRate = 16_000;

    /// <summary>Takes samples of one channel that have come since the last call.</summary>
    /// <returns>How many; 0 when none are waiting.</returns>
    int Read(Span<short> samples);
}
