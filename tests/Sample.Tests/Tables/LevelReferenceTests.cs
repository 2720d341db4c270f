/*
 * Checks, for chosen tags in the packed level files, that a player who walks to the tag can use
 * the things placed there.
 */
using System.Globalization;
using System.Numerics;
using Tessel;

namespace Sample.Tests.Tables;

/// <summary>The packed levels of the sample world fit its tables.</summary>
public sealed class LevelReferenceTests
{
    private static readonly SampleTables _tables = new(Repository.Folder);

    [Theory]
    [InlineData(1001, 101, new[] { 11 })]
    [InlineData(1001, 104, new[] { 10 })]
    [InlineData(1001, 105, new[] { 4 })]
    [InlineData(1001, 106, new[] { 6 })]
    [InlineData(1001, 107, new[] { 16 })]
    [InlineData(1002, 203, new[] { 13 })]
    [InlineData(1003, 301, new[] { 14, 24, 34 })]
    public void A_walk_to_a_tag_ends_within_reach_of_what_is_used_there(int stage, int tagId, int[] things)
    {
        var level = LevelJson.Read(File.ReadAllText(Path.Join(Repository.Folder, $"artifacts/world/server/levels/{stage}.json")));
        var reach = _tables.Keyed("npc", "radius")
            .ToDictionary(row => uint.Parse(row.Key), row => float.Parse(row.Cell, CultureInfo.InvariantCulture));
        var tag = level.GetNode<Tag>(tagId)!;

        // Distance plus sphere radius is the farthest a player inside the tag's sphere can stand
        // from the thing. With distance 2 and radius 0.5 that is 2.5, which needs an npc radius of
        // at least 2.5.
        Assert.All(things.Select(id => level.GetNode<NPC>(id)!), thing =>
            Assert.InRange(Vector3.Distance(tag.Position, thing.Position) + tag.SphereRadius, 1, reach[thing.ExcelId]));
    }
}
