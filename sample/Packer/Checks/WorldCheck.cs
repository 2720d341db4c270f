namespace Packer.Checks;

/// <summary>Finds what the game would skip or misread in silence: cells, nodes and tasks that don't fit together.</summary>
/// <remarks>Every run looks at everything, since a row may lose its picture, or a level its beast, without changing itself.</remarks>
internal static class WorldCheck
{
    public static IEnumerable<string> Find(ContentFolder content, IEnumerable<string> assets)
    {
        WorldSources world;
        try
        {
            world = new WorldSources(content, [.. assets]);
        }
        catch (Exception failure) when (failure is PackMistake or InvalidOperationException)
        {
            // Whoever packs these sources has reported it.
            return [];
        }
        return [.. ReferenceCheck.Find(world), .. TaskCheck.Find(world), .. StoryCheck.Find(world), .. SkillCheck.Find(world),
            .. WindowCheck.Find(world), .. TextCheck.Find(world)];
    }
}
