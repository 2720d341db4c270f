/*
 * Records mono 16-bit sound at 16,000 samples per second through an SDL stream that TryOpen opens
 * and Dispose closes; Read takes what has arrived and does not wait for more.
 */
using SDL;

namespace Hearth;

/// <summary>The system's microphone.</summary>
public sealed unsafe class SdlAudioInput : IAudioInput
{
    private readonly SDL_AudioStream* _stream;

    private SdlAudioInput(SDL_AudioStream* stream) => _stream = stream;

    /// <summary>Opens the microphone; null, with one log line, if there is none.</summary>
    public static SdlAudioInput? TryOpen()
    {
        var format = new SDL_AudioSpec { format = SDL_AudioFormat.SDL_AUDIO_S16LE, channels = 1, freq = IAudioInput.SampleRate };
        var stream = SdlAudio.Open(SDL3.SDL_AUDIO_DEVICE_DEFAULT_RECORDING, format, "no microphone");
        return stream is null ? null : new SdlAudioInput(stream);
    }

    /// <summary>
    /// SDL counts in bytes and reports a failure as -1, which Max turns into 0, so a failed read
    /// looks like an empty one.
    /// </summary>
    public int Read(Span<short> samples)
    {
        fixed (short* bytes = samples)
            return Math.Max(0, SDL3.SDL_GetAudioStreamData(_stream, (nint)bytes, samples.Length * sizeof(short))) / sizeof(short);
    }

    public void Dispose() => SdlAudio.Close(_stream);
}
