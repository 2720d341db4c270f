using System.Numerics;
using zr;

/// <summary>An AI that a behaviour tree steers. Not built yet.</summary>
public abstract partial class BehaviourAI : AI
{
    public string AIFile { get; protected set; } = "";

    public AIRunningProperty RunningProperty { get; } = new();
}

/// <summary>The AI of a person who follows or fights. Not built yet.</summary>
public partial class BehaviourNpcAI : BehaviourAI
{
    public BehaviourNpcAI(NpcPlayer npc, string aiFile) => AIFile = aiFile;
}

/// <summary>What an AI knows of itself and its surroundings. Not built yet.</summary>
public partial class AIRunningProperty
{
    public Actor? SelfActor { get; set; }
    public Actor? TargetActor { get; set; }
    public Vector3 SelfActorPos { get; set; }
    public Vector3 OriginalSelfActorPos { get; set; }
    public uint TargetMonsterId { get; set; }
    public float ViewRange { get; set; }
}

/// <summary>The AI of the local player's automatic fight. Not built yet.</summary>
public partial class BehaviourPlayerAI : BehaviourAI
{
    public BehaviourPlayerAI(Actor player) => RunningProperty.SelfActor = player;
}

/// <summary>The AI of summons, pets and mercenaries. Not built yet.</summary>
public partial class BehaviourMonsterAI : BehaviourAI
{
    public BehaviourMonsterAI(Monster monster) => RunningProperty.SelfActor = monster;
}
