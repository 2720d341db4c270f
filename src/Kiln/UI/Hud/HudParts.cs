using Hearth;
using zr;

/// <summary>What the parts of the head-up display share.</summary>
internal static class HudParts
{
    /// <summary>Writes an honour's name, outlined in the colour of its quality; false for an unknown one.</summary>
    public static bool WriteHonour(this Label label, uint id)
    {
        if (DBManager.Instance.GetDB<DBHonor>() is not { } honours || honours.GetData(id) is null)
            return false;
        label.Text = honours.GetHonorText(id);
        label.GetComponent<OutlineEx>()?.OutlineColor = honours.GetHonorColor(id);
        return true;
    }

    public static float ShareOfLife(this Actor actor, long life) => actor.FullLife < 1 ? 0 : (float)((double)life / actor.FullLife);

    /// <summary>Whether a change of life is that of this actor; one of nobody is logged.</summary>
    public static bool CheckIsAbout(this ClientEventBaseArgs? change, Actor actor)
    {
        if (change?.Arg is Actor changed)
            return changed.UID.Equals(actor.UID);
        GameDebug.LogError("actor == null");
        return false;
    }

    /// <summary>Whom a change of the selection names; none for an empty one.</summary>
    public static Actor? SelectedActor(this CEventBaseArgs? change) => change?.arg is ActorComp handle && handle.IsAlive() ? handle.BindActor : null;
}
