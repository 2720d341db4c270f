using System.Globalization;
using Hearth;
using Kiln.Protocol;

namespace zr;

/// <summary>Handles the chat's voice messages: it sends the player's, and plays those of others.</summary>
/// <remarks>The chat's scripts carry the file ids from player to player. Files are kept until the next start.</remarks>
[ScriptVisible]
public sealed partial class VoiceManager : Singleton<VoiceManager>, IDisposable
{
    /// <summary>A service's kit expects this command, with the arguments 1 and 1, right after its start.</summary>
    private const uint StartCommand = 9004;

    /// <summary>Seconds until the key is requested again after a failure; the wait doubles from the first to the longest.</summary>
    private const float FirstKeyWait = 1, LongestKeyWait = 60;

    /// <summary>Only the scripts write it.</summary>
    public bool mIsMessageKeyGranted;

    public Dictionary<string, string> FilePathToFileId = [];

    private readonly string _folder = Const.persistentDataPath + "/voice";
    private bool _hasStarted;
    private bool _hasMissedEngine;
    private float _keyWait = FirstKeyWait;
    private float? _nextKeyRequest;

    /// <summary>Whether voice messages are switched on. Starts as true if the settings name a service.</summary>
    public bool IsEnable { get; set; } = Service is { Address.Length: > 0 };

    public IVoiceEngine? VoiceEngine { get; private set; }

    /// <summary>Milliseconds that the service has for each reply.</summary>
    private static int Timeout => KilnSettings.Current.Session.VoiceSeconds * 1000;

    private static VoiceService? Service => KilnSettings.Current.Chat.Voice.GetValueOrDefault(Const.Region.ToString());

    /// <summary>The engine, while voice messages are switched on.</summary>
    private IVoiceEngine? Usable => IsEnable ? VoiceEngine : null;

    /// <summary>Starts the engine once; each call drops messages being sent or waiting to be played, and requests the key.</summary>
    public void Init()
    {
        if (!IsEnable || (!_hasStarted && !StartEngine()))
            return;

        IsUnloading = IsCanSendByGameLogic = false;
        (_uploadStarted, _uploadedFileId) = (0, "");
        _queue.Clear();
        ReqAuthKey();
    }

    public void ReqAuthKey()
    {
        _nextKeyRequest = null;
        Usable?.ApplyMessageKey(Timeout);
    }

    public void Update()
    {
        if (!IsEnable)
            return;
        if (VoiceEngine is null && !_hasMissedEngine)
            Log.Info("m_voiceengine is null");
        _hasMissedEngine = VoiceEngine is null;

        if (Application.Clock.RealTime >= _nextKeyRequest)
            ReqAuthKey();
        VoiceEngine?.Poll();
    }

    public bool isVoiceEngineReady() => VoiceEngine is not null && mIsMessageKeyGranted;

    /// <summary>Length in whole seconds, at least 1; 0 while voice messages are not available.</summary>
    public uint GetRecFileSecond(string fileid) =>
        Usable is { } engine ? Math.Max(1, (uint)engine.GetFileParam(GenFilePathByFileId(fileid)).Seconds) : 0;

    public uint GetRecFileSize(string path) => (uint)(Usable?.GetFileParam(path).Bytes ?? 0);

    /// <summary>A digest, so that no id from outside can name a path.</summary>
    public string GenFileNameByFileId(string file_id) => CommonTool.GetMD5(file_id);

    public string GenFilePathByFileId(string file_id)
    {
        var path = $"{_folder}/{GenFileNameByFileId(file_id)}.dat";
        FilePathToFileId.TryAdd(path, file_id);
        return path;
    }

    void IDisposable.Dispose() => VoiceEngine?.Dispose();

    private bool StartEngine()
    {
        _hasStarted = true;
        try
        {
            // The engine is useless without its folder, so that comes first.
            if (Directory.Exists(_folder))
                Directory.Delete(_folder, recursive: true);
            Directory.CreateDirectory(_folder);
            VoiceEngine = new WebVoiceEngine();
            Prepare(VoiceEngine);
            return true;
        }
        catch (Exception failure)
        {
            GameDebug.LogError(failure.Message);
            return false;
        }
    }

    private void Prepare(IVoiceEngine engine)
    {
        if (Service is { } service)
        {
            var openId = Math.Round((DateTime.UtcNow - DateTime.UnixEpoch).TotalSeconds);
            engine.SetAppInfo(service.AppId, service.AppKey, openId.ToString(CultureInfo.InvariantCulture));
            engine.SetServerInfo(service.Address, "");
        }

        engine.Init();
        engine.Invoke(StartCommand, 1, 1, new uint[1]);
        Log.Detail("setModedRet =" + (int)engine.SetMode(VoiceMode.MessagesWithTranscript));
        engine.EnableLog(false);
        engine.KeyApplied += OnKeyApplied;
        engine.Uploaded += OnUploaded;
        engine.Downloaded += OnDownloaded;
        engine.Played += OnPlayed;
        engine.Transcribed += OnTranscribed;
    }

    private void OnKeyApplied(VoiceCode code)
    {
        if (code == VoiceCode.Done)
            (_nextKeyRequest, _keyWait) = (null, FirstKeyWait);
        else
            (_nextKeyRequest, _keyWait) = (Application.Clock.RealTime + _keyWait, Math.Min(2 * _keyWait, LongestKeyWait));
    }

    /// <summary>Copies a file to a message's own file, unless that exists.</summary>
    private bool Keep(string path, string fileId)
    {
        try
        {
            if (GenFilePathByFileId(fileId) is var kept && !File.Exists(kept))
                File.Copy(path, kept);
            return true;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            GameDebug.LogException("voice message", failure);
            return false;
        }
    }
}
