using Hearth;

namespace zr;

/// <summary>What a player-like actor looks like.</summary>
[ScriptVisible]
public partial class AvatarProperty
{
}
