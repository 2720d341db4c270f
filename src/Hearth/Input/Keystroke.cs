namespace Hearth;

/// <summary>One step of typing: text, or a key with its modifiers.</summary>
/// <remarks>Held keys repeat here, while <see cref="Input.KeyWentDown"/> reports them once.</remarks>
public readonly record struct Keystroke(string Text, KeyCode Key, bool Control, bool Shift);
