namespace Hearth;

/// <summary>What a clip can drive on an object besides bones.</summary>
public enum AnimatedValue
{
    LocalPosition,
    LocalEulerAngles,
    LocalScale,
    AnchoredPosition,
    SizeDelta,

    /// <summary>Of the object's graphic, else of its renderer's own material.</summary>
    Color,

    /// <summary>Of the object's canvas group, else of its graphic.</summary>
    Alpha,

    /// <summary>The object's active flag: on from 0.5.</summary>
    Active,

    /// <summary>The enabled flag of a component.</summary>
    Enabled,

    /// <summary>A stored number or colour of a component, such as a camera's field of view.</summary>
    Field,
}

/// <summary>The course of one value of an object.</summary>
public sealed class ValueTrack
{
    /// <summary>From the animated object down, "A/B/C"; empty = the object itself.</summary>
    [Stored] public string Path { get; set; } = "";

    [Stored] public AnimatedValue Value { get; set; }

    /// <summary>One for each part of the value (x, y, z or red, green, blue, alpha); parts without keys are left alone.</summary>
    [Stored] public Curve[] Curves { get; set; } = [];

    /// <summary>Class name of the component whose enabled flag is meant; for a field "Class.Field".</summary>
    [Stored] public string Component { get; set; } = "";
}
