using Hearth;

namespace Loom.Runtime;

/// <summary>Whether a start node is deleted by its first success.</summary>
public enum StartNodeMode : byte
{
    ONCE = 0,
    CONTINUOUS = 1,
}

/// <summary>The root of one event. An activation lasts for one tick.</summary>
[ScriptVisible]
public class StartNode : IParentNode
{
    public uint Id;
    public string? Comment;
    public StartNodeMode NodeMode;

    /// <summary>Seconds that must pass between the activation and its tick; an activation whose tick comes sooner is lost.</summary>
    public float Intevel;

    /// <summary>An editor shows the node unfolded.</summary>
    public bool IsPopup = true;

    private float _lastActiveTime;

    public Blackboard Blackboard { get; } = new();

    public bool Active
    {
        get;
        set
        {
            field = value;
            if (value)
                _lastActiveTime = Application.Clock.Time;
        }
    }

    public override bool Check()
    {
        if (!Active || Application.Clock.Time < _lastActiveTime + Intevel)
            return false;

        _lastActiveTime = Application.Clock.Time;
        return true;
    }
}
