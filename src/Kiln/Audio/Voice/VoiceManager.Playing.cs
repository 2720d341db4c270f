namespace zr;

/// <summary>Plays messages one after another, and downloads missing ones.</summary>
public sealed partial class VoiceManager
{
    /// <summary>File ids; the first is being downloaded or played.</summary>
    private readonly Queue<string> _queue = new();

    public bool IsPlaying() => _queue.Count > 0;

    public string GetQueueHeadFileId() => _queue.TryPeek(out var head) ? head : "";

    /// <summary>Plays the message after those already waiting.</summary>
    public void PlayReocrdFile(string? file_id)
    {
        if (string.IsNullOrEmpty(file_id) || Usable is null)
            return;
        if (_queue.Count == 0)
            PlayOrDownload(file_id);
        _queue.Enqueue(file_id);
    }

    public void PlayOrDownload(string file_id)
    {
        if (IsEnable && File.Exists(GenFilePathByFileId(file_id)))
            OnlyPlayRecordFile(file_id);
        else
            DownloadFile(file_id);
    }

    /// <summary>On arrival, the message is played unless another one has its turn.</summary>
    public void DownloadFile(string file_id) => Usable?.DownloadRecordedFile(file_id, _folder + "/download.dat", Timeout);

    public void OnlyPlayRecordFile(string file_id)
    {
        if (Usable is { } engine && GenFilePathByFileId(file_id) is var path && File.Exists(path))
            engine.PlayRecordedFile(path);
    }

    /// <summary>Stops the current message; the next one does not begin.</summary>
    public void StopPlayRecordFile()
    {
        if (Usable is not { } engine)
            return;
        EndHead();
        engine.StopPlayFile();
    }

    public void StopAllPlayingRecordFiles()
    {
        StopPlayRecordFile();
        if (IsEnable)
            _queue.Clear();
    }

    private void OnDownloaded(VoiceCode code, string path, string fileId)
    {
        var hasCome = code == VoiceCode.Done && Keep(path, fileId);
        if (!hasCome)
            GameDebug.LogError("OnDownloadRecordFileComplete error");

        // The player may have chosen another message meanwhile.
        if (IsPlaying() && GetQueueHeadFileId() != fileId)
            return;
        if (hasCome)
            OnlyPlayRecordFile(fileId);
        else
            GoOn();
    }

    private void OnPlayed(VoiceCode code, string path)
    {
        if (code != VoiceCode.Done || !FilePathToFileId.ContainsKey(path))
            GameDebug.LogError("OnPlayRecordFilComplete error");
        GoOn();
    }

    /// <summary>Plays the next message. After the last one, the game's own volume returns.</summary>
    private void GoOn()
    {
        EndHead();
        if (_queue.TryPeek(out var next))
        {
            PlayOrDownload(next);
            return;
        }

        AudioManager.Instance.SetMusicVolume(GlobalSettings.Instance.MusicVolume);
        AudioManager.Instance.SetSFXVolume(GlobalSettings.Instance.SFXVolume);
    }

    /// <summary>The ended message is removed only after its event, since listeners look for it at the head of the queue.</summary>
    private void EndHead()
    {
        if (!_queue.TryPeek(out var head))
            return;
        ClientEventMgr.Fire(ClientEvent.CE_GVOICE_RECORD_PLAY_DONE, new CEventGVoiceArgs(head, "", 0));
        _queue.TryDequeue(out _);
    }
}
