using System.Numerics;

namespace zr;

/// <summary>What a unit can be told to do; the answer says whether it obeyed.</summary>
public interface IControlDelegate
{
    bool Stop();

    bool WalkTo(Vector3 dst);

    bool WalkAlong(Vector3 dir);

    bool Attack(uint skillId);

    void Beattacked(Damage dam);
}
