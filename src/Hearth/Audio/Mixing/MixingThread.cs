namespace Hearth;

/// <summary>Keeps an output filled, so that slow frames are not heard.</summary>
internal sealed class MixingThread : IDisposable
{
    private const int BlockFrames = 512;

    /// <summary>Seconds of sound buffered ahead: less would crackle, more would add delay.</summary>
    private const float Ahead = 0.04f;

    private readonly VoiceMixer _mixer;
    private readonly IAudioOutput _output;
    private readonly Thread _thread;
    private volatile bool _ended;

    public MixingThread(VoiceMixer mixer, IAudioOutput output)
    {
        _mixer = mixer;
        _output = output;
        _thread = new Thread(Run) { IsBackground = true, Name = "Sound", Priority = ThreadPriority.AboveNormal };
        _thread.Start();
    }

    public void Dispose()
    {
        _ended = true;
        _thread.Join();
        _output.Dispose();
    }

    private void Run()
    {
        var block = new float[BlockFrames * 2];
        while (!_ended)
        {
            if (_output.Queued >= _output.SampleRate * Ahead)
            {
                Thread.Sleep(4);
                continue;
            }
            _mixer.Mix(block, _output.SampleRate);
            _output.Write(block);
        }
    }
}
