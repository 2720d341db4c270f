namespace zr;

/// <summary>Takes a message from its recording to the event that lets the chat send its file id.</summary>
public sealed partial class VoiceManager
{
    private const int CannotRecord = -1;
    private const int TranscriptLanguage = 0;

    /// <summary>Server time in seconds.</summary>
    private uint _uploadStarted;

    private string _uploadedFileId = "";

    /// <summary>Whether a recording is being uploaded or transcribed; no other can begin.</summary>
    public bool IsUnloading { get; set; }

    /// <summary>Whether the chat accepts voice messages now.</summary>
    public bool IsCanSendByGameLogic { get; set; }

    public bool IsUploadingOverTime => (long)Game.Instance.ServerTime - _uploadStarted > GameConstHelper.GetUint("GAME_CHAT_VOICE_WAIT_LONGEST");

    private string RecordPath => _folder + "/recording.dat";

    /// <returns>0 if the recording has begun, -1 if it is not allowed, else the engine's code.</returns>
    public int StartRecord()
    {
        if (Usable is not { } engine || IsUnloading)
            return CannotRecord;
        var code = (int)engine.StartRecording(RecordPath);
        if (code != 0)
            GameDebug.LogError("StartRecord = " + code);
        return code;
    }

    public void StopRecord()
    {
        if (Usable?.StopRecording() is { } code and not VoiceCode.Done)
            GameDebug.LogError("StopRecord = " + (int)code);
    }

    /// <summary>Sends the last recording; one that cannot be sent is dropped.</summary>
    public void UploadFile()
    {
        if (Usable is not { } engine || !IsCanSendByGameLogic || GetRecFileSize(RecordPath) == 0)
            return;
        if (engine.UploadRecordedFile(RecordPath, Timeout) == VoiceCode.Done)
            (_uploadStarted, IsUnloading) = (Game.Instance.ServerTime, true);
        else
            Init();
    }

    public void SpeechToText(string? fileid)
    {
        if (IsEnable && fileid is null)
            GameDebug.LogError("Speech to Text but fileid is null");
        else
            Usable?.SpeechToText(fileid!, TranscriptLanguage, Timeout);
    }

    private void OnUploaded(VoiceCode code, string path, string fileId)
    {
        if (code != VoiceCode.Done)
        {
            IsUnloading = false;
            GameDebug.LogError("OnUploadReccordFileComplete error");
            return;
        }

        // Senders play their own message without a download.
        Keep(path, fileId);
        _uploadedFileId = fileId;
        if (Const.Region == RegionType.CHINA)
        {
            SpeechToText(fileId);
            return;
        }

        Announce(fileId, "");
        IsUnloading = false;
    }

    /// <summary>If the transcript times out, the message is sent without it; after any other failure it is dropped.</summary>
    private void OnTranscribed(VoiceCode code, string fileId, string text)
    {
        if (code != VoiceCode.Done)
            GameDebug.LogError("OnSpeechToText error," + code);

        if (code == VoiceCode.Done)
            Announce(fileId, text);
        else if (code != VoiceCode.TimedOut)
            Init();
        else if (_uploadedFileId.Length > 0)
            Announce(_uploadedFileId, text);
        IsUnloading = false;
    }

    private void Announce(string fileId, string text) =>
        ClientEventMgr.Fire(ClientEvent.CE_GVOICE_SPEECH_TO_TEXT_COMPLETE, new CEventGVoiceArgs(fileId, text, GetRecFileSecond(fileId)));
}
