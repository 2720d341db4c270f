namespace Kiln.Sample.Server;

/// <summary>What the roles of a vocation start with, and what each level adds.</summary>
public sealed class VocationRow(TableRow row)
{
    public (uint Id, long Value)[] Attributes { get; } = row.Pairs("attributes");

    public (uint Id, long Value)[] AttributesPerLevel { get; } = row.Pairs("per_level");

    public uint[] FirstSkills { get; } = row.Ids("skills");
}
