/*
 * Packs a level over one small scene and checks what comes out for the client and the server, and
 * which mistakes stop the packer. The constructor writes the scene before each test, and
 * WriteLevel adds a level whose nodes name objects or coordinates of that scene. The tests then
 * pack and read the level's text, the walk grid or the log, so the numbers they expect follow from
 * the colliders in the constructor.
 */
using System.Numerics;
using Hearth;
using Tessel;

namespace Sample.Tests.Packer;

/// <summary>A level takes its places from its scene, and the packer refuses a level in which somebody cannot be reached.</summary>
public sealed class LevelTests : PackTest
{
    /// <summary>
    /// WriteLevel puts this node first in each level, so the nodes that a test passes in are judged
    /// against a level that has a start.
    /// </summary>
    private const string Start = """{ "Tag": 100, "at": "Start", "Type": "born_pos" }""";

    /// <summary>Makes a yard at height 3, from -10 to 10, with a pillar and a doorway, and an island. Nothing between them is walkable.</summary>
    public LevelTests() => Write("Assets/Res/L_Map/Scenes/Yard.scn.json", """
        { "navigation": { "map": 7, "starts": ["Start", [20, 3, 0]], "except": ["Beyond"],
            "areas": [{ "number": 2, "center": "Door", "size": [2, 9, 2] }] },
          "roots": [
            { "name": "Ground", "layer": "Collision", "position": [0, 2.5, 0], "BoxCollider": { "Size": [20, 1, 20] } },
            { "name": "Pillar", "layer": "Collision", "position": [5, 4, -5], "BoxCollider": { "Size": [2, 4, 2] } },
            { "name": "Beyond", "layer": "Collision", "position": [13, 2.5, 0], "BoxCollider": { "Size": [8, 1, 6] } },
            { "name": "Island", "layer": "Collision", "position": [20, 2.5, 0], "BoxCollider": { "Size": [6, 1, 6] } },
            { "name": "Start", "position": [-8, 3, -8] },
            { "name": "Door", "position": [-4, 0, 6], "rotation": 90, "children": [{ "name": "Porter", "position": [0, 0, 3] }] } ] }
        """);

    [Fact]
    public void Nodes_stand_on_the_ground_at_their_spots_for_client_and_server_alike()
    {
        // The island is cut off from the start, and a monster there is refused in
        // A_mistake_is_reported. The tag is accepted because it is marked as apart.
        WriteLevel("""{ "NPC": 4, "at": "Porter" }, { "MonsterGroup": 1, "at": [2, 3], "ExcelId": 6 }, { "Tag": 101, "at": "Island", "Type": "far", "apart": true }""");
        Assert.True(Pack(), LogText);

        var text = Open("Assets/Res/DB/Tsl/data_tsl_70.bytes").Load<TextAsset>()!.Text;
        var level = LevelJson.Read(text, report: Assert.Fail);
        var porter = level.GetNode<NPC>(4)!;
        Assert.Equal((70, 4u, Vector3.One), (level.BaseInfo.LevelId, porter.ExcelId, porter.Scale));
        // The porter stands 3 along the door's z axis, which the turn by 90 degrees lays along x:
        // -4 + 3 = -1. The height is no part of the door's place but the top of the ground, 2.5 +
        // 0.5 = 3.
        Assert.True(Vector3.Distance(new(-1, 3, 6), porter.Position) < 0.001f, $"{porter.Position}");
        Assert.True(Rotations.Near(Rotations.About(Vector3.UnitY, 90), porter.Rotation));
        // The group is looked up by the base type that monsters and groups share, and its concrete
        // type is checked afterwards.
        Assert.Equal(6u, Assert.IsType<MonsterGroup>(level.GetNode<MonsterBase>(1)).ExcelId);
        Assert.Equal(text, File.ReadAllText(Path.Join(Output, "server/levels/70.json")));
    }

    [Fact]
    public void The_walk_grid_is_the_mesh_seen_from_above()
    {
        Assert.True(Pack(), LogText);

        // The file starts with the left and near edges and the numbers of columns and rows,
        // followed by one byte for each cell, row after row.
        using var grid = new BinaryReader(File.OpenRead(Path.Join(Output, "server/grids/7.grid")));
        var (left, near, columns, rows) = (grid.ReadSingle(), grid.ReadSingle(), grid.ReadInt32(), grid.ReadInt32());
        var cells = grid.ReadBytes(columns * rows);
        // Cells are half a unit wide, hence the factor 2: a point one unit right of the left edge
        // lies in column 2.
        int At(float x, float z) => cells[(int)((z - near) * 2) * columns + (int)((x - left) * 2)];
        // Open ground is 0, also on the island, which has a start of its own. The door's area
        // gives its number 2, and 255 marks what cannot be walked on: the pillar, and Beyond,
        // which the scene excepts.
        Assert.Equal([0, 0, 0, 2, 255, 255], [At(-9, -9), At(5, 5), At(20, 0), At(-4, 6), At(5, -5), At(13, 0)]);
    }

    /// <summary>
    /// A pair in "at" gives x and z. The point [50, 50] lies beyond all the colliders, so no ground
    /// is found, while the pillar has ground but no mesh. The last case shows that monsters and
    /// groups draw their ids from one range.
    /// </summary>
    [Theory]
    [InlineData("""{ "NPC": 4, "at": "Pillar" }""", "NPC 4 is off the navigation mesh")]
    [InlineData("""{ "Monster": 2, "at": "Island" }""", "Monster 2 cannot be reached")]
    [InlineData("""{ "Tag": 101, "at": [50, 50] }""", "Tag 101 has no ground under it")]
    [InlineData("""{ "NPC": 4, "at": "Nowhere" }""", "level 70: NPC 4: the scene has no object \"Nowhere\"")]
    [InlineData("""{ "NPC": 4, "at": [1, 1], "Radius": 3 }""", "has no field \"Radius\"")]
    [InlineData("""{ "Ghost": 4, "at": [1, 1] }""", "\"Ghost\" is no kind of node")]
    [InlineData("""{ "Tag": "x", "at": [1, 1] }""", "level 70: {\"Tag\":\"x\",")]
    [InlineData("""{ "Monster": 4, "at": [1, 1] }, { "MonsterGroup": 4, "at": [2, 2] }""", "have the id 4")]
    public void A_mistake_is_reported(string node, string message)
    {
        WriteLevel(node);

        Assert.False(Pack());
        Assert.Contains(message, LogText);
    }

    /// <summary>
    /// The text goes into the array as it is, so a caller may pass several nodes parted by commas.
    /// </summary>
    private void WriteLevel(string nodes) => Write("levels/70.json", $$"""{ "scene": "Yard", "nodes": [{{Start}}, {{nodes}}] }""");
}
