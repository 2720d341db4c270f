namespace zr;

/// <summary>The result of a voice engine's operation, or the reason why it has not begun.</summary>
public enum VoiceCode
{
    Done,
    TimedOut,

    /// <summary>The service refused, or cannot be reached.</summary>
    Refused,
    NoKey,
    NoMicrophone,
    BadFile,
}

/// <summary>What the voice engine is used for.</summary>
public enum VoiceMode
{
    MessagesWithTranscript,
}

/// <summary>Records, sends, fetches and plays voice messages, as a voice service's kit does for the game.</summary>
/// <remarks>Its events are raised only inside <see cref="Poll"/>. Timeouts are in milliseconds.</remarks>
public interface IVoiceEngine : IDisposable
{
    event Action<VoiceCode>? KeyApplied;

    /// <summary>Passes the path and the file id.</summary>
    event Action<VoiceCode, string, string>? Uploaded, Downloaded;

    /// <summary>Passes the path; not raised for a file that was stopped.</summary>
    event Action<VoiceCode, string>? Played;

    /// <summary>Passes the file id and the text.</summary>
    event Action<VoiceCode, string, string>? Transcribed;

    void SetAppInfo(string appId, string appKey, string openId);

    void SetServerInfo(string address, string fallback);

    void Init();

    /// <summary>Runs a command that only some kits have.</summary>
    void Invoke(uint command, uint first, uint second, uint[] output);

    VoiceCode SetMode(VoiceMode mode);

    void EnableLog(bool isEnabled);

    void ApplyMessageKey(int timeout);

    void Poll();

    VoiceCode StartRecording(string path);

    VoiceCode StopRecording();

    VoiceCode UploadRecordedFile(string path, int timeout);

    void DownloadRecordedFile(string fileId, string path, int timeout);

    void PlayRecordedFile(string path);

    void StopPlayFile();

    void SpeechToText(string fileId, int language, int timeout);

    /// <summary>Both are 0 if the file is missing or damaged.</summary>
    (int Bytes, float Seconds) GetFileParam(string path);

    void Pause();

    void Resume();
}
