namespace Tessel.External;

/// <summary>The AI bound to a node.</summary>
public class DummyAI
{
    public uint Id;
}

/// <summary>Ids of the level events bound to a node; 0 for no event.</summary>
public class DummyEvent
{
    /// <summary>Never stored.</summary>
    public BaseGenericNode? Parent { get; set; }

    public virtual bool IsFitSearchCondition(string text) => false;
}

/// <summary>The events of a unit.</summary>
public class DummyEventActor : DummyEvent
{
    [EventId("Dead Event")] public int DeadEvent;
}

/// <summary>The events of a volume.</summary>
public class DummyEventCollider : DummyEvent
{
    [EventId("Enter Event")] public int EnterEventId;
    [EventId("Exit Event")] public int ExitEventId;
}

/// <summary>The events of a usable object.</summary>
public class DummyEventInteraction : DummyEvent
{
    [EventId("Done Event")] public int DoneEventId;
}

/// <summary>Marks a field as the id of a level event, with the tooltip that an editor shows for it.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class EventIdAttribute(string toolTip) : Attribute
{
    public string ToolTip { get; } = toolTip;
}
