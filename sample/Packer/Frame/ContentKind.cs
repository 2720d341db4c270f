namespace Packer;

/// <summary>Something that is built as a whole, and only when one of its sources has changed.</summary>
/// <param name="Name">Unique within its kind, such as an asset path; shown in progress and errors.</param>
/// <param name="Sources">Files whose change calls for a new build, and <see cref="Workshop"/> when it is made by recipes.</param>
/// <param name="Extra">Anything else that its result depends on, as text.</param>
public sealed record PackUnit(string Name, IReadOnlyList<string> Sources, string Extra = "")
{
    /// <summary>Stands among the sources for all code of the workshop.</summary>
    public const string Workshop = "workshop";
}

/// <summary>One kind of content. Classes that derive from it are found by themselves.</summary>
public abstract class ContentKind
{
    /// <summary>To be raised when the same sources are built into something else than before; other changes of code build nothing again.</summary>
    public virtual int Version => 1;

    /// <summary>What there is to build of this kind.</summary>
    public abstract IEnumerable<PackUnit> FindUnits(ContentFolder content);

    /// <summary>
    /// Builds one unit; several run side by side. A fault in the sources is a <see cref="PackMistake"/> or an <see cref="InvalidDataException"/>.
    /// </summary>
    public abstract void Build(PackUnit unit, PackOutput output);
}
