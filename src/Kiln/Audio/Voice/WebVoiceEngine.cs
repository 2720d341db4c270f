/*
 * Turns each operation into a posted form and reports its result later through an event. Post puts
 * the request into _calls, and Poll takes it out once it is done or too old and runs its End
 * action, so events for requests are raised only inside Poll. The app info and the address have to
 * be set before ApplyMessageKey, whose reply fills _messageKey for the signed forms of the other
 * operations. Failures to read or write a file become result codes instead of exceptions.
 */
using System.Diagnostics;
using Hearth;

namespace zr;

/// <summary>A voice engine with plain WAV files as messages and a service that speaks HTTP.</summary>
/// <remarks>Below the service's address, "key" returns the key that "upload", "download" and "transcript" require.</remarks>
internal sealed partial class WebVoiceEngine : IVoiceEngine
{
    /// <summary>
    /// In bytes: 1 &lt;&lt; 20 is 1,048,576. TryRead refuses longer files, and every request gets
    /// the same number.
    /// </summary>
    private const int LongestFile = 1 << 20;

    private readonly List<Call> _calls = [];
    private (string Id, string Key, string User) _app = ("", "", "");
    private string _address = "";
    /// <summary>
    /// Null until a key request succeeds. A later request that fails leaves the earlier key in
    /// place.
    /// </summary>
    private string? _messageKey;

    public event Action<VoiceCode>? KeyApplied;

    public event Action<VoiceCode, string, string>? Uploaded, Downloaded, Transcribed;

    /// <summary>A running request. Its timeout is in real time, like the network's.</summary>
    private readonly record struct Call(WebRequest Request, long Started, int Timeout, Action<VoiceCode, WebRequest> End);

    public bool HasKey => _messageKey is not null;

    public void SetAppInfo(string appId, string appKey, string openId) => _app = (appId, appKey, openId);

    /// <summary>Ignores anything but a web address, since the engine's requests could also read files.</summary>
    public void SetServerInfo(string address, string fallback) => _address = HttpRequest.IsWeb(address) ? address : "";

    /// <summary>
    /// Forgets only the key; requests that are still running stay in _calls.
    /// </summary>
    public void Init() => _messageKey = null;

    /// <summary>Does nothing: this engine has no commands.</summary>
    public void Invoke(uint command, uint first, uint second, uint[] output)
    {
    }

    /// <summary>Always succeeds: this engine has only one mode.</summary>
    public VoiceCode SetMode(VoiceMode mode) => VoiceCode.Done;

    /// <summary>Does nothing: this engine has no log of its own.</summary>
    public void EnableLog(bool isEnabled)
    {
    }

    public void ApplyMessageKey(int timeout)
    {
        var form = new WebForm();
        form.Add("app", _app.Id);
        form.Add("secret", _app.Key);
        form.Add("user", _app.User);
        Post("key", form, timeout, (code, reply) =>
        {
            // Stored before the event, so that a listener already finds HasKey true.
            if (code == VoiceCode.Done)
                _messageKey = reply.Text;
            KeyApplied?.Invoke(code);
        });
    }

    /// <summary>
    /// Done means only that the upload has begun; Uploaded brings its outcome. The file is read
    /// into the form at once, so the next recording may overwrite it while the upload runs.
    /// </summary>
    public VoiceCode UploadRecordedFile(string path, int timeout)
    {
        if (!HasKey)
            return VoiceCode.NoKey;
        if (TryRead(path) is not { } file)
            return VoiceCode.BadFile;

        var form = SignedForm();
        form.AddFile("file", "message.wav", file);
        Post("upload", form, timeout, (code, reply) => Uploaded?.Invoke(code, path, code == VoiceCode.Done ? reply.Text : ""));
        return VoiceCode.Done;
    }

    /// <summary>
    /// The file is written before the event, so a listener that gets Done can open it. If writing
    /// fails, a successful download is reported as BadFile.
    /// </summary>
    public void DownloadRecordedFile(string fileId, string path, int timeout) => Post("download", SignedForm(fileId), timeout, (code, reply) =>
        Downloaded?.Invoke(code == VoiceCode.Done ? TryWrite(path, reply.Bytes) : code, path, fileId));

    /// <summary>
    /// The language is not sent to the service.
    /// </summary>
    public void SpeechToText(string fileId, int language, int timeout) => Post("transcript", SignedForm(fileId), timeout, (code, reply) =>
        Transcribed?.Invoke(code, fileId, code == VoiceCode.Done ? reply.Text : ""));

    public void Poll()
    {
        ReadMicrophone();
        WatchPlaying();

        // A listener may start another call when one ends.
        while (_calls.FindIndex(IsOver) is >= 0 and var index)
        {
            var (request, _, _, end) = _calls[index];
            // Removed before its End action runs, since that may add calls to the list. The search
            // then starts again from the front, as indexes may have changed.
            _calls.RemoveAt(index);
            request.Dispose();
            // Done is tested first: a request that finished just after its timeout, but before
            // this poll, still counts as answered.
            end(!request.Done ? VoiceCode.TimedOut : request.Error is null ? VoiceCode.Done : VoiceCode.Refused, request);
        }
    }

    /// <summary>
    /// Drops running requests without their End actions, so no event reports them.
    /// </summary>
    public void Dispose()
    {
        _calls.ForEach(call => call.Request.Dispose());
        _calls.Clear();
        _microphone?.Dispose();
        _microphone = null;
    }

    private static bool IsOver(Call call) => call.Request.Done || Stopwatch.GetElapsedTime(call.Started).TotalMilliseconds > call.Timeout;

    private WebForm SignedForm(string fileId = "")
    {
        var form = new WebForm();
        form.Add("user", _app.User);
        form.Add("key", _messageKey ?? "");
        form.Add("id", fileId);
        return form;
    }

    /// <summary>
    /// Address and operation are joined as they are, so the address must end with its own
    /// separator. Without an address, the call still enters the list and ends there, at the latest
    /// by its timeout.
    /// </summary>
    private void Post(string operation, WebForm form, int timeout, Action<VoiceCode, WebRequest> end) =>
        _calls.Add(new Call(WebRequest.Post(_address.Length > 0 ? _address + operation : "", form, LongestFile),
            Stopwatch.GetTimestamp(), timeout, end));

    private static byte[]? TryRead(string path)
    {
        try
        {
            // The length is checked first, so that an oversized file is never loaded. For a
            // missing file, Length throws an IOException, which gives null.
            return new FileInfo(path).Length <= LongestFile ? File.ReadAllBytes(path) : null;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException or ArgumentException)
        {
            return null;
        }
    }

    private static VoiceCode TryWrite(string path, byte[] bytes)
    {
        try
        {
            File.WriteAllBytes(path, bytes);
            return VoiceCode.Done;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            return VoiceCode.BadFile;
        }
    }
}
