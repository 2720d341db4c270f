using Hearth;

namespace zr;

/// <summary>Who makes a battle sound; each kind has a track of its own.</summary>
[ScriptVisible]
public enum SoundType
{
    Other = 0,
    LocalPlayer = 1,
    Boss = 2,
    Monster = 3,
    Voice = 4,
    NPC = 5,
}
