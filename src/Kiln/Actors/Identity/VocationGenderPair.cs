/*
 * Combines a vocation and a gender into an immutable value that compares by both fields, so it can
 * serve as a dictionary key.
 */
using Hearth;

namespace zr;

/// <summary>The key for anything that differs by vocation and gender.</summary>
[ScriptVisible]
public readonly struct VocationGenderPair(uint vocation, byte gender) : IEquatable<VocationGenderPair>
{
    public readonly uint vocation = vocation;
    public readonly byte gender = gender;

    public VocationGenderPair(Actor.EVocationType vocation, SexType gender) : this((uint)vocation, (byte)gender)
    {
    }

    public uint Vocation => vocation;

    public byte Gender => gender;

    public static bool operator ==(VocationGenderPair a, VocationGenderPair b) => a.Equals(b);

    public static bool operator !=(VocationGenderPair a, VocationGenderPair b) => !a.Equals(b);

    public bool Equals(VocationGenderPair other) => vocation == other.vocation && gender == other.gender;

    public override bool Equals(object? obj) => obj is VocationGenderPair other && Equals(other);

    /// <summary>
    /// Equal pairs give equal hashes, but different ones may collide: 3-1 and 2-0 both give 2, and
    /// Equals then tells them apart.
    /// </summary>
    public override int GetHashCode() => (int)vocation ^ gender;

    public override string ToString() => $"{vocation}-{gender}";
}
