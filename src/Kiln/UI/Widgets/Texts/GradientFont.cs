/*
 * Recolours a mesh in two passes: the first finds its lowest and highest vertex, the second
 * colours each vertex by its relative height between them, so lines of one text share a single
 * gradient.
 */
using Hearth;

/// <summary>Colours a text from one colour at the bottom to another at the top, replacing its own colour.</summary>
[ScriptVisible]
public class GradientFont : MeshEffect
{
    [Stored] public Color32 topColor = new(255, 255, 255, 255);
    [Stored] public Color32 bottomColor = new(0, 0, 0, 255);

    public override void Modify(UiMesh mesh)
    {
        var (lowest, highest) = (float.MaxValue, float.MinValue);
        foreach (var vertex in mesh.Vertices)
            (lowest, highest) = (Math.Min(lowest, vertex.Position.Y), Math.Max(highest, vertex.Position.Y));
        // A mesh without height takes the bottom colour, which avoids a division by zero.
        foreach (ref var vertex in mesh.Vertices)
            vertex.Color = ColorAt(highest > lowest ? (vertex.Position.Y - lowest) / (highest - lowest) : 0);
    }

    private Color32 ColorAt(float height)
    {
        return new Color32(Mix(bottomColor.R, topColor.R), Mix(bottomColor.G, topColor.G),
            Mix(bottomColor.B, topColor.B), Mix(bottomColor.A, topColor.A));

        byte Mix(byte bottom, byte top) => (byte)(bottom + (top - bottom) * height);
    }
}
