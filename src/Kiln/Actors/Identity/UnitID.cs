using Hearth;

namespace zr;

/// <summary>Kinds of units, numbered as in the actor table.</summary>
public enum EUnitType
{
    UNITTYPE_PLAYER = 0,
    UNITTYPE_MONSTER = 1,
    UNITTYPE_NPC = 2,
    UNITTYPE_PET = 3,
    UNITTYPE_MERCENARY = 4,
}

/// <summary>The identity of a unit in the world: two ids with the same object index are equal, whatever their kinds.</summary>
[ScriptVisible]
public class UnitID : IEquatable<UnitID>
{
    public byte type;

    /// <summary>The unit's id on the server, or one assigned by the client.</summary>
    public uint obj_idx;

    /// <summary>A player's real id if the server sends one, otherwise 0.</summary>
    public uint real_obj_idx;

    public UnitID()
    {
    }

    public UnitID(byte type, uint obj_idx, uint real_obj_idx)
    {
        this.type = type;
        this.obj_idx = obj_idx;
        this.real_obj_idx = real_obj_idx;
    }

    public static bool operator ==(UnitID? a, UnitID? b) => a is null ? b is null : a.Equals(b);

    public static bool operator !=(UnitID? a, UnitID? b) => !(a == b);

    /// <summary>A copy without the real id.</summary>
    public UnitID Copy() => new(type, obj_idx, 0);

    public bool Equals(UnitID? other) => other is not null && obj_idx == other.obj_idx;

    public override bool Equals(object? obj) => obj?.GetType() == GetType() && Equals((UnitID)obj);

    public override int GetHashCode() => unchecked((int)obj_idx);

    public override string ToString() => $"type={type} obj_idx={obj_idx}";
}
