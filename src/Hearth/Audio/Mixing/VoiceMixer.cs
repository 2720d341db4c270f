/*
 * Sums the playing voices into one stereo block and limits the result. A voice enters through Add
 * and is dropped and disposed in the pass in which it ends. The lock guards the list, since voices
 * can be added while the mixing thread walks through it.
 */
namespace Hearth;

/// <summary>Mixes all playing voices. Time passes with the samples asked for or, without an output, by <see cref="Pass"/>.</summary>
internal sealed class VoiceMixer
{
    private readonly Lock _lock = new();
    private readonly List<Voice> _voices = [];
    private readonly Limiter _limiter = new();

    public void Add(Voice voice)
    {
        lock (_lock)
            _voices.Add(voice);
    }

    /// <summary>Replaces the samples with the sum of all voices.</summary>
    public void Mix(Span<float> stereo, int sampleRate)
    {
        // Voices add to what the block holds, so the previous block must go first.
        stereo.Clear();
        lock (_lock)
        {
            foreach (var voice in _voices)
            {
                try
                {
                    voice.Mix(stereo, sampleRate);
                }
                catch (Exception failure)
                {
                    Log.Error($"a sound is damaged and ends early: {failure.Message}");
                    // Marked as ended, the voice is dropped below and cannot fail again in the
                    // next block.
                    voice.Ended = true;
                }
            }
            DropEnded();
        }
        _limiter.Apply(stereo, sampleRate);
    }

    public void Pass(float seconds)
    {
        lock (_lock)
        {
            foreach (var voice in _voices)
                voice.Pass(seconds);
            DropEnded();
        }
    }

    private void DropEnded()
    {
        // Goes backwards, so that RemoveAt shifts only voices already checked.
        for (var i = _voices.Count - 1; i >= 0; i--)
        {
            if (!_voices[i].Ended)
                continue;
            _voices[i].Dispose();
            _voices.RemoveAt(i);
        }
    }
}
