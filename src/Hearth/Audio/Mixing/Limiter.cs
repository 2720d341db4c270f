namespace Hearth;

/// <summary>Turns the whole mix down at once if it would clip, and back up slowly.</summary>
internal sealed class Limiter
{
    /// <summary>Highest level of the result; leaves room for the output's own resampling.</summary>
    public const float Ceiling = 0.9f;

    /// <summary>Time in which the peak fades; much longer than one wave of a low note, which would otherwise be distorted.</summary>
    private const float RecoverySeconds = 0.2f;

    /// <summary>The recent peak, which fades but never drops below the ceiling.</summary>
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
