using Hearth;

namespace zr.ui.wui;

/// <summary>The sounds in a window's template, by name.</summary>
[ScriptVisible]
public class SoundInfo : Behaviour
{
    [Stored] public List<Sound?> AudioClipList = [];

    private readonly Dictionary<string, Sound> _byName = [];

    public Sound? LoadAudioClip(string name) => _byName.GetValueOrDefault(name);

    protected override void OnCreated() => SpriteArray.AddNames(_byName, AudioClipList);
}
