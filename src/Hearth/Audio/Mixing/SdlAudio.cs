using SDL;

namespace Hearth;

/// <summary>Opens and closes the system's sound devices, for playing and for recording.</summary>
internal static unsafe class SdlAudio
{
    /// <summary>Opens a device and starts its stream. If there is none, logs the complaint and returns null.</summary>
    public static SDL_AudioStream* Open(SDL_AudioDeviceID device, SDL_AudioSpec format, string complaint)
    {
        if (OperatingSystem.IsLinux() && !HasCard())
            SDL3.SDL_SetHint(SDL3.SDL_HINT_AUDIO_DRIVER, "pipewire,pulseaudio");
        bool hasSound = SDL3.SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
        var stream = hasSound ? SDL3.SDL_OpenAudioDeviceStream(device, &format, null, 0) : null;
        if (stream is not null)
        {
            SDL3.SDL_ResumeAudioStreamDevice(stream);
            return stream;
        }

        Log.Warning($"{complaint}: {SDL3.SDL_GetError()}");
        if (hasSound)
            SDL3.SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
        return null;
    }

    public static void Close(SDL_AudioStream* stream)
    {
        SDL3.SDL_DestroyAudioStream(stream);
        SDL3.SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
    }

    /// <summary>Whether there is a sound card. Without one ALSA only prints errors, but a sound server may still be running.</summary>
    private static bool HasCard() =>
        Directory.Exists("/proc/asound") && Directory.EnumerateDirectories("/proc/asound", "card*").Any();
}
