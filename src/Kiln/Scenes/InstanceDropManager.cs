/*
 * Reports an empty ground: the count is 0, the list and both lookups are null, and only
 * CurIsUpCount keeps what a caller sets.
 */
namespace zr;

/// <summary>Goods that lie on the ground. Not built yet.</summary>
public class InstanceDropManager : Singleton<InstanceDropManager>
{
    public int DropNum => 0;

    public List<DropComponent>? Drops => null;

    public bool CurIsUpCount { get; set; }

    public bool IsInPickCd() => false;

    public DropComponent? GetDrop(uint dropId) => null;

    public Hearth.Component? GetNearestDrop(float range) => null;

    public void Reset()
    {
    }

    public void RegisterAllMessages()
    {
    }
}
