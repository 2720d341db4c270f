namespace Hearth;

/// <summary>Callbacks of components, as flags for those that a class overrides.</summary>
[Flags]
internal enum Callback
{
    None = 0,
    Created = 1 << 0,
    Enabled = 1 << 1,
    Start = 1 << 2,
    Update = 1 << 3,
    Late = 1 << 4,
    Disabled = 1 << 5,
    Destroyed = 1 << 6,
    Activated = 1 << 7,
    Deactivated = 1 << 8,
    Triggers = 1 << 9,
    Visibility = 1 << 10,
    BeforeDrawn = 1 << 11,
    ChildrenChanged = 1 << 12,
    AncestorsChanged = 1 << 13,
    Gui = 1 << 14,
}
