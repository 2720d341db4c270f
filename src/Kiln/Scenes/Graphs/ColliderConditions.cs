using Hearth;

namespace Loom.Runtime;

/// <summary>How an actor has touched a volume.</summary>
[Flags]
public enum ColliderEventType : byte
{
    NONE = 0,
    ENTER = 1,
    STAY = 2,
    EXIT = 4,
}

/// <summary>Holds if the pointer went down in this frame.</summary>
public class ColliderCondition : ICondition
{
    /// <summary>Only a label.</summary>
    public string? OperateName;

    public override bool Check() => Application.Input.PointerWentDown;
}

/// <summary>Holds if the player has entered, left or stayed in a volume, as <see cref="EventType"/> says, since the check last held.</summary>
/// <remarks>No volume of the game calls the three handlers: volumes activate start nodes themselves.</remarks>
public class ColliderEventCondition : ICondition
{
    private const string PlayerName = "LocalPlayer";

    public int ColliderId;
    public ColliderEventType EventType = ColliderEventType.ENTER;

    private ColliderEventType _seen;

    public void OnEnter(SceneObject toucher) => Note(toucher, ColliderEventType.ENTER);

    public void OnStay(SceneObject toucher) => Note(toucher, ColliderEventType.STAY);

    public void OnExit(SceneObject toucher) => Note(toucher, ColliderEventType.EXIT);

    public override bool Check()
    {
        if ((_seen & EventType) == 0)
            return false;

        _seen = ColliderEventType.NONE;
        return true;
    }

    private void Note(SceneObject toucher, ColliderEventType touch)
    {
        if (toucher.Name == PlayerName)
            _seen |= touch;
    }
}
