using Hearth;

/// <summary>Plays a sound each time it is enabled; the sound stays loaded as long as its object lives.</summary>
[ScriptVisible]
public class BindSoundComponent : Behaviour
{
    private string _path = "";
    private bool _loops;

    public void Init(string audio_path, bool is_loop) => (_path, _loops) = (audio_path, is_loop);

    protected override void OnEnabled() => zr.AudioManager.Instance.BindAudio(SceneObject, _path, _loops);
}
