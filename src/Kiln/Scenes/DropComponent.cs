using Net;

/// <summary>Something that lies on the ground. Not built yet.</summary>
public class DropComponent : Hearth.Behaviour
{
    public PkgDropGive? DropInfo { get; set; }

    public bool CanPick { get; set; }

    public bool IsBossChip => false;
}
