using System.Collections;
using Hearth;
using KilnEngine;

namespace zr;

/// <summary>Makes a person or a mercenary say a line from the voice table.</summary>
internal static class ActorVoice
{
    /// <summary>Says a line. Does nothing for voice 0, for one without a sound, or if the speaker has gone during loading.</summary>
    /// <param name="speaker">The sound stays loaded for as long as this object lives.</param>
    /// <param name="begun">Receives the line's length in seconds.</param>
    public static void Say(uint voiceId, SceneObject? speaker, Action<float> begun)
    {
        if (voiceId != 0 && ResourceLoader.Instance is { } loader
            && DBManager.Instance.GetDB<DBVoice>()?.GetVoicePath(voiceId) is { Length: > 0 } path)
        {
            loader.StartRoutine(LoadAndPlay(loader, path, speaker, begun));
        }
    }

    private static IEnumerator LoadAndPlay(ResourceLoader loader, string path, SceneObject? speaker, Action<float> begun)
    {
        var voice = new AssetResource();
        yield return loader.load_asset("Assets/Res/" + path, typeof(Sound), voice);
        if (voice.asset is not Sound clip)
        {
            GameDebug.LogError($"the res {path} does not exist");
        }
        else if (speaker.IsAlive())
        {
            ResourceUtilEx.Instance?.host_res_to_gameobj(speaker, voice);
            AudioManager.Instance.PlayBattleSFX(clip, SoundType.NPC);
            begun(clip.Length);
        }
        else
        {
            voice.destroy();
        }
    }
}
