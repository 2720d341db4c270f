namespace Hearth;

/// <summary>One playing sound: moves through its samples in time and adds them to the mix.</summary>
/// <remarks>The main thread and the mixing thread share the volatile fields.</remarks>
internal sealed class Voice(Sound sound) : IDisposable
{
    private const int WindowFrames = 1024;

    private readonly SampleReader _reader = sound.Open();
    private float[]? _window;
    private long _windowStart;
    private int _windowCount;
    private double _frame;
    private float _heardGain = -1;

    /// <summary>The sound's own volume, multiplied by its source's.</summary>
    public float Scale { get; init; } = 1;

    public volatile float Gain;
    public volatile float Pitch = 1;
    public volatile bool Loop;
    public volatile bool Paused;

    /// <summary>Asks the voice to fade out at once and end.</summary>
    public volatile bool Stopped;

    public volatile bool Ended;

    /// <summary>Adds stereo samples; a silent voice only lets time pass.</summary>
    public void Mix(Span<float> stereo, int sampleRate)
    {
        var gain = Paused || Stopped ? 0 : Gain;
        if (gain <= 0 && _heardGain <= 0)
        {
            Pass(stereo.Length / 2f / sampleRate);
            return;
        }
        // The gain changes gradually over the block, since a jump would click.
        var heard = _heardGain < 0 ? gain : _heardGain;
        var slide = (gain - heard) / (stereo.Length / 2);
        var step = Pitch * _reader.SampleRate / (double)sampleRate;
        for (var i = 0; i < stereo.Length && !Ended; i += 2)
        {
            var (left, right) = Sample();
            stereo[i] += left * heard;
            stereo[i + 1] += right * heard;
            heard += slide;
            Move(step);
        }
        _heardGain = gain;
        Ended |= Stopped;
    }

    /// <summary>Advances the sound without mixing it.</summary>
    public void Pass(float seconds)
    {
        Ended |= Stopped;
        if (!Paused && !Ended)
            Move(seconds * Pitch * _reader.SampleRate);
    }

    public void Dispose() => _reader.Dispose();

    private void Move(double frames)
    {
        _frame += frames;
        if (_frame < _reader.FrameCount)
            return;
        if (Loop && _reader.FrameCount > 0)
            _frame %= _reader.FrameCount;
        else
            Ended = true;
    }

    /// <summary>The sound at the current position, interpolated between two frames.</summary>
    private (float Left, float Right) Sample()
    {
        var whole = (long)_frame;
        if (whole < _windowStart || whole + 1 >= _windowStart + _windowCount)
            FillWindow(whole);
        var channels = _reader.Channels;
        var at = (int)(whole - _windowStart) * channels;
        var part = (float)(_frame - whole);
        var window = _window!;
        var left = window[at] + (window[at + channels] - window[at]) * part;
        if (channels == 1)
            return (left, left);
        return (left, window[at + 1] + (window[at + channels + 1] - window[at + 1]) * part);
    }

    private void FillWindow(long from)
    {
        var channels = _reader.Channels;
        _window ??= new float[WindowFrames * channels];
        var count = 0;
        if (_windowCount > 0 && from == _windowStart + _windowCount - 1)
        {
            // The last frame is still needed to interpolate to the next.
            _window.AsSpan((_windowCount - 1) * channels, channels).CopyTo(_window);
            count = 1;
        }
        else if (_reader.Position != from)
        {
            _reader.Position = from;
        }
        while (count < WindowFrames)
        {
            var read = _reader.Read(_window.AsSpan(count * channels));
            count += read;
            if (read > 0)
                continue;
            if (!Loop || _reader.Position == 0)
                break;
            _reader.Position = 0;
        }
        _window.AsSpan(count * channels).Clear();
        _windowStart = from;
        _windowCount = WindowFrames;
    }
}
