using System.Collections;
using Hearth;
using KilnEngine;

namespace zr;

/// <summary>Plays sounds on the listener's own source: those of windows, and those bound to an object.</summary>
public partial class AudioManager
{
    public void PlayAudio(Sound? clip, Action? cbFunc) => PlayAudio(clip, false, cbFunc);

    /// <param name="clip">The sound.</param>
    /// <param name="is_loop">A loop plays even while effects are muted.</param>
    /// <param name="cbFunc">Called after a sound that does not loop.</param>
    public void PlayAudio(Sound? clip, bool is_loop, Action? cbFunc)
    {
        var volume = Options.SFXVolume;
        if (volume <= LeastVolume || clip is null || !FindListener())
            return;
        var source = InterfaceSource;
        if (is_loop)
        {
            source.Loop = true;
            source.Clip = clip;
            source.Play();
            return;
        }
        source.Pitch = 1;
        if (Options.SFXMute)
            return;
        source.PlayOnce(clip, volume);
        NoteSound(clip, cbFunc);
    }

    public void StopAuidoClip()
    {
        if (!FindListener())
            return;
        InterfaceSource.Clip = null;
        InterfaceSource.Stop();
    }

    public void StopLoopAudio(string clip_name)
    {
        if (!HasListener || _listener!.GetComponent<AudioSource>() is not { } source || source.Clip?.Name != clip_name)
            return;
        source.Stop();
        source.Loop = false;
        source.Clip = null;
    }

    /// <summary>Plays a sound whose asset is released together with an object.</summary>
    public void BindAudio(SceneObject? bind_node, string? res_path, bool is_loop)
    {
        if (!string.IsNullOrEmpty(res_path))
            Start(LoadBound(bind_node, res_path, clip => PlayAudio(clip, is_loop, null)));
    }

    /// <summary>Loads a sound that is released together with its host. If the host is destroyed meanwhile, the sound is dropped.</summary>
    private static IEnumerator LoadBound(SceneObject? host, string path, Action<Sound> then)
    {
        var handle = new AssetResource();
        yield return Load(path, handle);
        if (SoundOf(handle, path) is not { } clip)
            yield break;
        if (!host.IsAlive())
        {
            handle.destroy();
            yield break;
        }
        ResourceUtilEx.Instance?.host_res_to_gameobj(host, handle);
        then(clip);
    }

    /// <summary>Notes that a sound is playing from now until its end.</summary>
    private void NoteSound(Sound clip, Action? atEnd)
    {
        _lastSoundEnd = Math.Max(_lastSoundEnd, Application.Clock.Time + clip.Length);
        if (atEnd is not null)
            MainGame.GetGlobalComp()?.StartRoutine(Steps());

        IEnumerator Steps()
        {
            yield return new WaitForSeconds(clip.Length);
            _isAnnounced = false;
            atEnd();
        }
    }
}
