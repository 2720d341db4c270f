namespace zr;

/// <summary>The buffs of an actor. Not built yet.</summary>
public partial class BuffCtrl(Actor? owner) : BaseCtrl(owner)
{
    public static void RegisterAllMessage()
    {
    }

    /// <summary>Whether a buff of that id is held and not about to go.</summary>
    public bool HasActive(uint buff_id) => false;
}
