namespace Hearth;

/// <summary>A call to the components of the animated object when the play head passes a moment of a clip.</summary>
/// <param name="Time">Seconds into the clip.</param>
/// <param name="Argument">A text, integer, float or engine object, or none.</param>
public sealed record ClipEvent(float Time, string Method, object? Argument = null, bool ReceiverRequired = false);
