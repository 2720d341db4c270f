namespace Hearth;

/// <summary>Rebuilds with its canvas.</summary>
public interface ICanvasElement
{
}

/// <summary>Tells layouts how much room an object would like. A negative size means that it has no opinion.</summary>
public interface ILayoutElement
{
    float MinWidth => 0;

    float MinHeight => 0;

    float PreferredWidth { get; }

    float PreferredHeight { get; }

    /// <summary>Share of the room that is left over.</summary>
    float FlexibleWidth => -1;

    float FlexibleHeight => -1;

    /// <summary>Of several on one object the highest counts; among equals the largest size.</summary>
    int LayoutPriority => 0;
}

/// <summary>Sets sizes or places while the interface is laid out: all widths first, then all heights.</summary>
public interface ILayoutController
{
    void LayoutHorizontally();

    void LayoutVertically();
}
