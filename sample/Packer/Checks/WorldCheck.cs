namespace Packer.Checks;

/// <summary>Finds what the game would skip or misread in silence: cells, nodes and tasks that don't fit together.</summary>
/// <remarks>Every run looks at everything, since a row may lose its picture, or a level its beast, without changing itself.</remarks>
internal static class WorldCheck
{
    public static IEnumerable<string> Find(ContentFolder content, IEnumerable<PackedBundle> bundles)
    {
        WorldSources world;
        try
        {
            world = new WorldSources(content, bundles);
        }
        catch (Exception failure) when (failure is PackMistake or InvalidOperationException)
        {
            // Whoever packs these sources has reported it.
            return [];
        }
        return [.. ReferenceCheck.Find(world), .. PlaceCheck.Find(world), .. TaskCheck.Find(world), .. SkillCheck.Find(world),
            .. WindowCheck.Find(world), .. TextCheck.Find(world)];
    }
}
