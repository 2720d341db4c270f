using Hearth;
using zr;

/// <summary>Helpers that the parts of the head-up display share.</summary>
internal static class HudParts
{
    /// <summary>Writes an honour's name, outlined in the colour of its quality; false if the honour is unknown.</summary>
    public static bool WriteHonour(this Label label, uint id)
    {
        if (DBManager.Instance.GetDB<DBHonor>() is not { } honours || honours.GetData(id) is null)
            return false;
        label.Text = honours.GetHonorText(id);
        label.GetComponent<OutlineEx>()?.OutlineColor = honours.GetHonorColor(id);
        return true;
    }

    public static float ShareOfLife(this Actor actor, long life) => actor.FullLife < 1 ? 0 : (float)((double)life / actor.FullLife);

    /// <summary>Whether a change of life is about this actor; a change without an actor is logged.</summary>
    public static bool CheckIsAbout(this ClientEventBaseArgs? change, Actor actor)
    {
        if (change?.Arg is Actor changed)
            return changed.UID.Equals(actor.UID);
        GameDebug.LogError("actor == null");
        return false;
    }

    /// <summary>The newly selected actor; null if nothing is selected.</summary>
    public static Actor? SelectedActor(this CEventBaseArgs? change) => change?.arg is ActorComp handle && handle.IsAlive() ? handle.BindActor : null;
}
