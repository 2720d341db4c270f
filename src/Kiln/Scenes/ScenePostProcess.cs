using Hearth;

namespace zr;

/// <summary>Prepares a scene that has just been loaded: its music and its light.</summary>
public class ScenePostProcess : Singleton<ScenePostProcess>
{
    public void Do()
    {
        if (MainGame.CoreObject.IsAlive())
            TakeOverMusic();
        LightInteractionObjects();
        if (ActorManager.Instance is { } actors)
            actors.OnEnterScene();
    }

    /// <summary>A scene brings its music on its main camera.</summary>
    private static void TakeOverMusic()
    {
        var settings = GlobalSettings.Instance;
        var audio = AudioManager.Instance;
        if (Game.Instance.MainCamera?.GetComponent<AudioSource>() is { } source)
        {
            source.PlayOnActivation = false;
            source.Pause();
            audio.SetClip(source.Clip, BackGroundType.Main);
            audio.SetMusicVolume(settings.MusicVolume);
            source.Enabled = false;
        }
        else
        {
            audio.KillMusic();
        }

        audio.PauseMusic(settings.MusicMute);
    }

    /// <summary>The first light that shines on nothing but the map also shines on what can be used there.</summary>
    private static void LightInteractionObjects()
    {
        foreach (var root in Application.Scenes.Active.Roots)
        {
            if (root.Transform.Find("light") is not { } lights)
                continue;

            for (var i = 0; i < lights.ChildCount; i++)
            {
                if (lights.GetChild(i).GetComponent<Light>() is not { } light || light.CullingMask != Layers.MaskOf(Layers.Default))
                    continue;
                light.CullingMask |= Layers.MaskOf(Layers.InterObject);
                return;
            }

            return;
        }
    }
}
