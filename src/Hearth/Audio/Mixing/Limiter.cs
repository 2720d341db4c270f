namespace Hearth;

/// <summary>Turns the whole mix down at once when it would clip, and lets it come back slowly.</summary>
internal sealed class Limiter
{
    /// <summary>Leaves some room for the output's own resampling.</summary>
    public const float Ceiling = 0.9f;

    /// <summary>Much longer than one swing of a low note, which would be distorted otherwise.</summary>
    private const float RecoverySeconds = 0.2f;

    /// <summary>The recent peak; it fades, and never lies below the ceiling.</summary>
    private float _peak = Ceiling;

    public void Apply(Span<float> stereo, int sampleRate)
    {
        var fade = MathF.Exp(-1 / (RecoverySeconds * sampleRate));
        for (var i = 0; i < stereo.Length; i += 2)
        {
            var level = Math.Max(Math.Abs(stereo[i]), Math.Abs(stereo[i + 1]));
            _peak = Math.Max(Math.Max(_peak * fade, level), Ceiling);
            var gain = Ceiling / _peak;
            stereo[i] *= gain;
            stereo[i + 1] *= gain;
        }
    }
}
