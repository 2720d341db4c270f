namespace Hearth;

/// <summary>The interface's part of a frame: events in two halves, then layout and meshes.</summary>
internal sealed partial class UiSystem
{
    public GlyphAtlas Glyphs { get; } = new();

    /// <summary>Before the per-frame callbacks.</summary>
    public void PressesAndMoves()
    {
    }

    /// <summary>After the per-frame callbacks, which therefore still find what an ended touch was on.</summary>
    public void Releases()
    {
    }

    public void LayoutAndMeshes()
    {
    }
}
