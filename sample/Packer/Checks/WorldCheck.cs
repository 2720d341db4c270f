namespace Packer.Checks;

/// <summary>Finds what the game would skip or misread in silence.</summary>
/// <remarks>Every run looks at everything, since a row may lose its picture, or a level its beast, without changing itself.</remarks>
internal static class WorldCheck
{
    private static readonly Func<WorldSources, IEnumerable<string>>[] _checks =
    [
        ReferenceCheck.Find, CountCheck.Find, PlaceCheck.Find, TaskCheck.Find, EventCheck.Find, ActionCheck.Find, SkillCheck.Find,
        EquipmentCheck.Find, WindowCheck.Find, TextCheck.Find, ManagerCheck.Find, WindowScriptCheck.Find, FieldCheck.Find,
        FileCheck.Find, ShopCheck.Find,
    ];

    public static List<string> Find(ContentFolder content, IEnumerable<PackedBundle> bundles)
    {
        var findings = new List<string>();
        WorldSources world;
        try
        {
            world = new WorldSources(content, bundles);
        }
        catch (Exception failure) when (failure is PackMistake or InvalidOperationException or FormatException)
        {
            // The kind that packs these sources has already reported the mistake.
            return findings;
        }
        foreach (var check in _checks)
        {
            try
            {
                findings.AddRange(check(world));
            }
            catch (Exception failure)
            {
                findings.Add(failure is PackMistake ? failure.Message : $"{check.Method.DeclaringType!.Name}: {failure.Message}");
            }
        }
        return findings;
    }
}
