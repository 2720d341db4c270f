namespace zr;

/// <summary>Skills given to an owner, by the owner's vocation; those of vocation 0 are for all.</summary>
public class SkillsByVocation<T> : Dictionary<uint, List<T>>
{
    public void Add(uint vocation, T skill) => this.GetOrNew(vocation).Add(skill);

    /// <summary>Appends the skills of vocation 0 to those of all other vocations, with at most one exception.</summary>
    public void ShareCommon(uint except = 0)
    {
        if (!TryGetValue(0, out var common))
            return;

        foreach (var (vocation, skills) in this)
        {
            if (vocation != 0 && vocation != except)
                skills.AddRange(common);
        }
    }

    /// <summary>The skills of a vocation, or those of vocation 0 if it has none; null if both are missing.</summary>
    public List<T>? Of(uint vocation) => this.GetValueOrDefault(vocation) ?? this.GetValueOrDefault(0u);
}
