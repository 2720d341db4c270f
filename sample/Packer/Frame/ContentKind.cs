namespace Packer;

/// <summary>Something that is built as a whole, and again when anything it depends on has changed.</summary>
/// <param name="Name">Unique within its kind, such as an asset path; shown in progress and errors.</param>
/// <param name="Sources">Files whose change requires a new build, and <see cref="Workshop"/> if recipes make the unit.</param>
/// <param name="Extra">Anything else that the result depends on, as text.</param>
public sealed record PackUnit(string Name, IReadOnlyList<string> Sources, string Extra = "")
{
    /// <summary>Stands for all code of the workshop in a list of sources.</summary>
    public const string Workshop = "workshop";
}

/// <summary>Base of the kinds of content. Subclasses are found automatically.</summary>
public abstract class ContentKind
{
    /// <summary>Kinds with a lower number are built first: 0 for what takes long by itself, 1 for what others wait for.</summary>
    public virtual int Turn => 2;

    /// <summary>Everything of this kind that can be built.</summary>
    public abstract IEnumerable<PackUnit> FindUnits(ContentFolder content);

    /// <summary>
    /// Builds one unit; several run in parallel. A fault in the sources is a <see cref="PackMistake"/> or an <see cref="InvalidDataException"/>.
    /// </summary>
    public abstract void Build(PackUnit unit, PackOutput output);
}
