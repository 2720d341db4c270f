namespace Hearth;

/// <summary>A source of recorded sound: a microphone or a test. It records from its creation until it is disposed.</summary>
public interface IAudioInput : IDisposable
{
    /// <summary>Samples per second; enough for speech.</summary>
    const int SampleRate = 16_000;

    /// <summary>Takes the waiting mono samples, as many as fit.</summary>
    /// <returns>Number of samples; 0 if none are waiting.</returns>
    int Read(Span<short> samples);
}
