/*
 * Tests which level files LevelManager keeps and which areas it holds closed, then how
 * LevelObjectHelper searches a level by tag name and actor id. TableWorld supplies the level files
 * and the monster table and is disposed after use. The first test works on LevelManager.Instance,
 * while the searches are given a Data of their own.
 */
using System.Numerics;
using Kiln.Tests.Config;
using Tessel;
using zr.Dungeon;

namespace Kiln.Tests.Scenes;

/// <summary>Which levels stay in memory, and how things are found in them.</summary>
public sealed class LevelManagerTests
{
    [Fact]
    public void Three_level_files_are_kept_and_the_oldest_is_dropped_first()
    {
        var files = Enumerable.Range(1, 4).Select(id => ($"data_tsl_{id}", TesselSerializeHelper.ToBinary(new Data { BaseInfo = { LevelId = id } })));
        using var world = new TableWorld(files: [.. files, ("data_tsl_5", [0, 1, 2])]);
        var levels = LevelManager.Instance;
        var (first, second) = (levels.LoadLevelFileTemporary(1), levels.LoadLevelFileTemporary(2));

        // This hit does not make level 1 younger: loading 4 still drops 1 and keeps 2, so the
        // order of loading counts and not the last use.
        Assert.Same(first, levels.LoadLevelFileTemporary(1));
        levels.LoadLevelFileTemporary(3);
        levels.LoadLevelFileTemporary(4);
        Assert.Same(second, levels.LoadLevelFileTemporary(2));
        Assert.NotSame(first, levels.LoadLevelFileTemporary(1));

        // A new level opens every area; a damaged or missing one changes nothing.
        levels.SetAreaClose(1);
        levels.LoadLevelFile(levels.Id2Path(4), false);
        // Bit 20 is not kept in AreaExclude. Bit 15 is, and it outlasts the two failed loads, as
        // does level 4.
        levels.SetAreaClose(1 << 15 | 1 << 20);
        levels.LoadLevelFile(levels.Id2Path(5), false);
        levels.LoadLevelFile(levels.Id2Path(6), false);
        Assert.Equal((4, 1 << 15), (DataManager.Instance.Data.BaseInfo.LevelId, levels.AreaExclude));
        Assert.Contains("load binary data stream error: DB/Tsl/data_tsl_6.bytes", world.TakeErrors());
    }

    /// <summary>
    /// What stands before the number is compared with special_pos, and an empty type fits too.
    /// Digits are gathered across letters, so 1x2 gives 12. A missing number or one too large for
    /// an int finds nothing, which gives the zero position.
    /// </summary>
    [Theory]
    [InlineData("special_pos_12", true)]
    [InlineData("special_12", true)]
    [InlineData("special_pos_more_1x2", true)]
    [InlineData("12", true)]
    [InlineData("born_pos_12", false)]
    [InlineData("special_pos_", false)]
    [InlineData("special_pos_99999999999", false)]
    public void A_tag_is_found_by_its_number_if_one_type_begins_with_the_other(string name, bool found)
    {
        var data = new Data();
        data.AddNode<Tag>(new Tag { Id = 12, Type = "special_pos", Position = Vector3.One });

        Assert.Equal(found ? Vector3.One : Vector3.Zero, LevelObjectHelper.GetTagPosition(name, data));
    }

    [Fact]
    public void Monsters_are_found_alone_and_in_groups()
    {
        using var world = new TableWorld("""
            data_monster(id INT, actor TEXT)
            5|2001
            6|2002
            """);
        var data = new Data();
        // A group's ExcelId is a row of data_monster, so 5 leads to actor 2001 and 6 to 2002. A
        // single monster's ExcelId is the actor id itself.
        data.AddNode<MonsterBase>(new MonsterGroup { Id = 3, ExcelId = 5, Position = Vector3.UnitX });
        data.AddNode<MonsterBase>(new MonsterGroup { Id = 2, ExcelId = 6, Position = Vector3.UnitY });
        data.AddNode<MonsterBase>(new Tessel.Monster { Id = 1, ExcelId = 2001, Position = Vector3.UnitZ });

        Assert.Equal([Vector3.UnitX, Vector3.UnitZ], LevelObjectHelper.GetMonsterPositionsByActorId(2001, data));
    }
}
