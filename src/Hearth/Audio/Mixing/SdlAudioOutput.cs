using SDL;

namespace Hearth;

/// <summary>The system's sound device.</summary>
public sealed unsafe class SdlAudioOutput : IAudioOutput
{
    private const int Rate = 48000;
    private const int FrameBytes = 2 * sizeof(float);

    private readonly SDL_AudioStream* _stream;

    private SdlAudioOutput(SDL_AudioStream* stream) => _stream = stream;

    public int SampleRate => Rate;

    public int Queued => SDL3.SDL_GetAudioStreamQueued(_stream) / FrameBytes;

    /// <summary>None, after one line in the log, on a machine without sound.</summary>
    public static SdlAudioOutput? TryOpen()
    {
        if (OperatingSystem.IsLinux() && !HasCard())
            SDL3.SDL_SetHint(SDL3.SDL_HINT_AUDIO_DRIVER, "pipewire,pulseaudio");
        var format = new SDL_AudioSpec { format = SDL_AudioFormat.SDL_AUDIO_F32LE, channels = 2, freq = Rate };
        if (SDL3.SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO))
        {
            var stream = SDL3.SDL_OpenAudioDeviceStream(SDL3.SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &format, null, 0);
            if (stream is not null)
            {
                SDL3.SDL_ResumeAudioStreamDevice(stream);
                return new SdlAudioOutput(stream);
            }
        }
        Log.Warning($"no sound device, so the program is silent: {SDL3.SDL_GetError()}");
        return null;
    }

    /// <summary>Without a card ALSA only complains, in many lines; a sound server may still be there.</summary>
    private static bool HasCard() =>
        Directory.Exists("/proc/asound") && Directory.EnumerateDirectories("/proc/asound", "card*").Any();

    public void Write(ReadOnlySpan<float> samples)
    {
        fixed (float* bytes = samples)
            SDL3.SDL_PutAudioStreamData(_stream, (nint)bytes, samples.Length * sizeof(float));
    }

    public void Dispose()
    {
        SDL3.SDL_DestroyAudioStream(_stream);
        SDL3.SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
    }
}
