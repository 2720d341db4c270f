using Hearth;

namespace zr;

/// <summary>A task that the player has.</summary>
[ScriptVisible]
public partial class Task
{
}
