/*
 * Plays interleaved stereo floats at 48,000 frames per second through an SDL stream. The mixing
 * thread compares Queued with SampleRate to decide when to call Write, so both count frames, not
 * bytes.
 */
using SDL;

namespace Hearth;

/// <summary>The system's sound device.</summary>
public sealed unsafe class SdlAudioOutput : IAudioOutput
{
    private const int Rate = 48000;
    /// <summary>
    /// A frame is a left and a right float, 8 bytes.
    /// </summary>
    private const int FrameBytes = 2 * sizeof(float);

    private readonly SDL_AudioStream* _stream;

    private SdlAudioOutput(SDL_AudioStream* stream) => _stream = stream;

    public int SampleRate => Rate;

    /// <summary>
    /// SDL reports bytes: 15,360 queued bytes are 1,920 frames, or 40 ms.
    /// </summary>
    public int Queued => SDL3.SDL_GetAudioStreamQueued(_stream) / FrameBytes;

    /// <summary>Opens the sound device; null, with one log line, if there is none.</summary>
    public static SdlAudioOutput? TryOpen()
    {
        var format = new SDL_AudioSpec { format = SDL_AudioFormat.SDL_AUDIO_F32LE, channels = 2, freq = Rate };
        var stream = SdlAudio.Open(SDL3.SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, format, "no sound device, so the program is silent");
        return stream is null ? null : new SdlAudioOutput(stream);
    }

    public void Write(ReadOnlySpan<float> samples)
    {
        fixed (float* bytes = samples)
            SDL3.SDL_PutAudioStreamData(_stream, (nint)bytes, samples.Length * sizeof(float));
    }

    public void Dispose() => SdlAudio.Close(_stream);
}
