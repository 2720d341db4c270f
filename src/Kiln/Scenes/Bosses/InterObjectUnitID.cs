using Hearth;

namespace zr;

/// <summary>Kinds of <see cref="InterObject"/>.</summary>
[ScriptVisible]
public enum InterObjectType : byte
{
    TOMB_STONE = 0,
}

/// <summary>Identifies an <see cref="InterObject"/>; a tombstone's index is its boss's id among the special monsters.</summary>
[ScriptVisible]
public class InterObjectUnitID(InterObjectType type, uint index)
{
    public InterObjectType m_Type = type;
    public uint m_Idx = index;

    public InterObjectUnitID() : this(default, 0) { }

    public static bool operator ==(InterObjectUnitID? a, InterObjectUnitID? b) => Equals(a, b);

    public static bool operator !=(InterObjectUnitID? a, InterObjectUnitID? b) => !Equals(a, b);

    public InterObjectUnitID Copy() => new(m_Type, m_Idx);

    public override bool Equals(object? obj) => obj is InterObjectUnitID other && other.m_Idx == m_Idx && other.m_Type == m_Type;

    public override int GetHashCode() => (short)m_Idx ^ ((int)m_Type << 16);

    public override string ToString() => $"type={m_Type} obj_idx={m_Idx}";
}
