namespace Hearth;

/// <summary>A call to the animated object's components at one moment of a clip.</summary>
/// <param name="Time">Seconds into the clip.</param>
/// <param name="Argument">A text, integer, float, engine object or null.</param>
public sealed record ClipEvent(float Time, string Method, object? Argument = null, bool ReceiverRequired = false);
