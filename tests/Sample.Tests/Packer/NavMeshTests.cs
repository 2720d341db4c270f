/*
 * Packs a yard with a wall across it and asks the engine for a path from one side to the other.
 * The wall comes from another template, so the packer has to follow "use" to know of it.
 */
using System.Numerics;
using Hearth;

namespace Sample.Tests.Packer;

/// <summary>Scenes that ask for navigation get a mesh to walk on.</summary>
public sealed class NavMeshTests : PackTest
{
    [Fact]
    public void Paths_lead_around_solid_things_even_from_another_template()
    {
        // The scale stretches the wall from -6 to 6 along z. The sign beneath it is far larger
        // than the yard but on another layer, so the ground would be blocked if it counted as
        // solid.
        Write("Assets/Res/Wall.template.json", """
            { "layer": "Collision", "scale": [1, 4, 12], "BoxCollider": { "Size": [1, 1, 1] },
              "children": [{ "name": "Sign", "layer": "Default", "BoxCollider": { "Size": [40, 1, 40] } }] }
            """);
        Write("Assets/Res/L_Map/Scenes/Yard.scn.json", """
            { "navigation": { "starts": [[-5, 0, 0]] },
              "roots": [
                { "name": "Ground", "layer": "Collision", "position": [0, -0.5, 0], "BoxCollider": { "Size": [30, 1, 30] } },
                { "name": "Wall", "use": "Wall" } ] }
            """);
        Assert.True(Pack(), LogText);

        var navigation = Application.Navigation;
        Assert.True(navigation.Load(Open("Assets/Res/NavMesh/Yard.txt").Load<TextAsset>()!.Bytes));
        var corners = new Vector3[Navigation.MostCorners];
        Assert.Equal(NavPathStatus.Complete, navigation.FindPath(new(-5, 0, 0), new(5, 0, 0), 0, corners, out var count));
        // The corners are the start, two at one end of the wall, and the goal.
        Assert.Equal(4, count);
        // Either end of the wall will do, hence the absolute value; the range from 6 to 7 leaves
        // room for the walker's width.
        Assert.All(corners[1..3], corner => Assert.InRange(MathF.Abs(corner.Z), 6, 7));
    }
}
