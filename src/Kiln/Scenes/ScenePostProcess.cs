using Hearth;

namespace zr;

/// <summary>Prepares a newly loaded scene: its music, its light and the actors.</summary>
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

    /// <summary>Starts the scene's own music, which is stored on its main camera.</summary>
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

    /// <summary>The first light that shines only on the map also lights the usable objects.</summary>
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
