using Hearth;

namespace zr.instance_behaviour;

/// <summary>Lays what the server drops into the world. Not built yet.</summary>
[ScriptVisible]
public class DropBehaviour : Behaviour;
