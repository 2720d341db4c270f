namespace Hearth;

/// <summary>Values of an object that a clip can drive, besides bones.</summary>
public enum AnimatedValue
{
    LocalPosition,
    LocalEulerAngles,
    LocalScale,
    AnchoredPosition,
    SizeDelta,

    /// <summary>Colour of the object's graphic, else of its renderer's own material.</summary>
    Color,

    /// <summary>Alpha of the object's canvas group, else of its graphic.</summary>
    Alpha,

    /// <summary>The object's active flag; 0.5 and above means active.</summary>
    Active,

    /// <summary>The enabled flag of a component.</summary>
    Enabled,

    /// <summary>A stored number or colour of a component, such as a camera's field of view.</summary>
    Field,
}

/// <summary>How one value of an object changes over time.</summary>
public sealed class ValueTrack
{
    /// <summary>Path below the animated object, "A/B/C"; empty = the object itself.</summary>
    [Stored] public string Path { get; set; } = "";

    [Stored] public AnimatedValue Value { get; set; }

    /// <summary>One curve for each part of the value (x, y, z or red, green, blue, alpha); a curve may have no keys.</summary>
    [Stored] public Curve[] Curves { get; set; } = [];

    /// <summary>For an enabled flag, the component's class name; for a field, "Class.Field".</summary>
    [Stored] public string Component { get; set; } = "";
}
