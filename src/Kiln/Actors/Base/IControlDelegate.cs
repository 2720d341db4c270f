using System.Numerics;

namespace zr;

/// <summary>The commands that a unit takes. Those with a result return whether the unit obeyed.</summary>
public interface IControlDelegate
{
    bool Stop();

    bool WalkTo(Vector3 dst);

    bool WalkAlong(Vector3 dir);

    bool Attack(uint skillId);

    void Beattacked(Damage dam);
}
