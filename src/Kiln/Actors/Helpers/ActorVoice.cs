using System.Collections;
using Hearth;
using KilnEngine;

namespace zr;

/// <summary>Lets a person or a mercenary say a line of the voice table.</summary>
internal static class ActorVoice
{
    /// <summary>Nothing is said for voice 0, for one without a sound, or when the speaker has gone while it was loading.</summary>
    /// <param name="speaker">The sound stays loaded for as long as this object lives.</param>
    /// <param name="begun">Is told how many seconds the line takes.</param>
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
