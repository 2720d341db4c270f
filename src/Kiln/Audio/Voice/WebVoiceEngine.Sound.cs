/*
 * Buffers microphone samples in memory and writes them as one WAV file when the recording stops;
 * to play a file, it decodes the whole of it into a clip. Between start and stop, both sides
 * depend on Poll, which calls ReadMicrophone to collect samples and WatchPlaying to notice the end
 * of a playback. They share _isPaused: while it is set, recorded sound is thrown away and no
 * playback is reported as over.
 */
using System.Runtime.InteropServices;
using Hearth;

namespace zr;

/// <summary>Records and plays messages.</summary>
internal sealed partial class WebVoiceEngine
{
    /// <summary>Half a minute, which stays below the longest file.</summary>
    private const int MostSamples = 30 * IAudioInput.SampleRate;

    private const int SamplesAtOnce = 1024;

    private readonly List<short> _samples = [];
    private IAudioInput? _microphone;
    private string _recordingPath = "";
    private AudioSource? _speaker;

    /// <summary>The file being played, and the result to report at its end.</summary>
    private (string Path, VoiceCode Outcome)? _playing;

    private bool _isPaused;

    public event Action<VoiceCode, string>? Played;

    /// <summary>Outside the mixer, so that turning music and effects down leaves the voice as it is.</summary>
    private AudioSource Speaker => _speaker.IsAlive()
        ? _speaker
        : _speaker = new SceneObject("VoiceMessage") { KeptAcrossScenes = true }.AddComponent<AudioSource>();

    public VoiceCode StartRecording(string path)
    {
        _samples.Clear();
        _recordingPath = path;
        _microphone ??= Application.Device.OpenMicrophone();
        return _microphone is null ? VoiceCode.NoMicrophone : VoiceCode.Done;
    }

    /// <summary>
    /// Without an open microphone, the file stays as it is. A recording with no samples becomes an
    /// empty file, which VoiceManager.UploadFile does not send because its size is 0.
    /// </summary>
    public VoiceCode StopRecording()
    {
        if (_microphone is null)
            return VoiceCode.Done;

        ReadMicrophone();
        _microphone.Dispose();
        _microphone = null;
        return TryWrite(_recordingPath, _samples.Count == 0 ? [] : WavFile.Write(CollectionsMarshal.AsSpan(_samples), IAudioInput.SampleRate));
    }

    /// <summary>
    /// A file that cannot be read or decoded is not reported here: _playing holds BadFile until
    /// WatchPlaying passes it to Played, the same way as a success.
    /// </summary>
    public void PlayRecordedFile(string path)
    {
        StopPlayFile();
        var sound = Decode(TryRead(path), file => WavFile.Read(file));
        _playing = (path, sound is null ? VoiceCode.BadFile : VoiceCode.Done);
        Speaker.Clip = sound;
        Speaker.Play();
    }

    public void StopPlayFile()
    {
        _playing = null;
        if (!_speaker.IsAlive() || _speaker.Clip is not { } sound)
            return;
        _speaker.Stop();
        _speaker.Clip = null;
        EngineObject.Destroy(sound);
    }

    /// <summary>
    /// Bytes counts the whole file, header included. Both values are 0 if the file is missing, too
    /// long or not a readable WAV file.
    /// </summary>
    public (int Bytes, float Seconds) GetFileParam(string path) =>
        Decode(TryRead(path), file => (file.Length, WavFile.LengthOf(file)));

    public void Pause()
    {
        _isPaused = true;
        if (_playing is not null)
            Speaker.Pause();
    }

    public void Resume()
    {
        // Drops what was recorded during the pause.
        ReadMicrophone();
        if (_isPaused && _playing is not null)
            Speaker.Play();
        _isPaused = false;
    }

    private static T? Decode<T>(byte[]? file, Func<byte[], T> read)
    {
        try
        {
            return WavFile.IsOne(file) ? read(file!) : default;
        }
        catch (InvalidDataException)
        {
            return default;
        }
    }

    private void ReadMicrophone()
    {
        if (_microphone is null)
            return;

        Span<short> heard = stackalloc short[SamplesAtOnce];
        while (_microphone.Read(heard) is > 0 and var count)
        {
            // Reading goes on during a pause and at the limit, which empties the microphone's
            // buffer. With 10 samples left to the limit and 1024 heard, 10 are kept, then 0 of
            // each later read.
            if (!_isPaused)
                _samples.AddRange(heard[..Math.Min(count, MostSamples - _samples.Count)]);
        }
    }

    private void WatchPlaying()
    {
        if (_playing is not var (path, outcome) || _isPaused || Speaker.IsPlaying)
            return;
        // Clears _playing before the event, so that a listener can start the next file in its
        // handler.
        StopPlayFile();
        Played?.Invoke(outcome, path);
    }
}
