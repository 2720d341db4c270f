namespace Hearth;

/// <summary>One step of typing, in the order in which it came: typed text, or a key with its modifiers.</summary>
/// <remarks>A key that is held down repeats here, while <see cref="Input.KeyWentDown"/> reports it once.</remarks>
public readonly record struct Keystroke(string Text, KeyCode Key, bool Control, bool Shift);
