namespace Hearth;

/// <summary>Marks the components that make up the picture of a canvas: graphics and scroll views.</summary>
public interface ICanvasElement
{
}

/// <summary>Gives layouts the sizes that an object needs. A negative size means no preference.</summary>
public interface ILayoutElement
{
    float MinWidth => 0;

    float MinHeight => 0;

    float PreferredWidth { get; }

    float PreferredHeight { get; }

    /// <summary>Weight with which the object shares in the remaining space.</summary>
    float FlexibleWidth => -1;

    float FlexibleHeight => -1;

    /// <summary>If an object has several elements, the highest priority counts, or on a tie the largest size.</summary>
    int LayoutPriority => 0;
}

/// <summary>Sets sizes or positions during layout: all widths first, then all heights.</summary>
public interface ILayoutController
{
    void LayoutHorizontally();

    void LayoutVertically();
}
