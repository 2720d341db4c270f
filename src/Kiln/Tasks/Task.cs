using Hearth;

namespace zr;

/// <summary>A task that the player has. Not built yet.</summary>
[ScriptVisible]
public partial class Task
{
}
