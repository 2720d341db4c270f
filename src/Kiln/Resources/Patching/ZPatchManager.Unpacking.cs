/*
 * Complete queues each pack here once it is in its final place, and OnUpdate polls the queue. One
 * pack at a time is unpacked on its own thread, while results are recorded on the updating thread.
 */
using Hearth;

namespace zpatch;

/// <summary>Unpacks downloaded packs, one after another.</summary>
public sealed partial class ZPatchManager
{
    private readonly Queue<DL_BundleContext> _packs = new();
    private (DL_BundleContext File, ResUnPacker UnPacker)? _unpacking;

    /// <summary>True while packs are being unpacked or waiting for it.</summary>
    public bool IsResUnPacking => _unpacking is not null || _packs.Count > 0;

    private void Unpack(DL_BundleContext file)
    {
        GameDebug.Log($"Unpack bin, queue enqueue, count: {_packs.Count + 1}, fullPath: {file.FullPath}");
        _packs.Enqueue(file);
    }

    private void UpdateUnpacking()
    {
        if (_unpacking is { UnPacker.IsFinished: true } done)
        {
            // Cleared first, so that the next pack can start in this same call.
            _unpacking = null;
            TakeUnpacked(done.File, done.UnPacker);
        }
        if (_unpacking is not null || !_packs.TryDequeue(out var next))
            return;
        GameDebug.Log("Start unpack bin: " + next.FullPath);
        // Unpacks into the pack's own folder: "a/b/c.bin" goes to "a/b". The path must contain a
        // slash.
        var unPacker = new ResUnPacker(next.FullPath, next.FullPath[..next.FullPath.LastIndexOf('/')]);
        _unpacking = (next, unPacker);
        new ResUnPackerThread(unPacker).Start();
    }

    /// <summary>Records the pack's files, and the pack itself last; a damaged pack is downloaded again.</summary>
    private void TakeUnpacked(DL_BundleContext pack, ResUnPacker unPacker)
    {
        // Runs even after a failure, so files already listed as unpacked stay recorded.
        foreach (var (path, md5) in unPacker.Files)
            AddDownloadedFile(Path.GetFileName(path), md5);
        Guard.Run(File.Delete, pack.FullPath);
        if (!unPacker.HasSucceeded)
        {
            FailDownload(pack, "it cannot be unpacked", lacksSpace: unPacker.LacksSpace);
            return;
        }
        // Reset only here, not after the download, so that repeated unpacking failures add up to
        // MostFailures.
        pack.Failures = 0;
        AddDownloadedFile(pack.FileName, pack.FileMd5);
        pack.State = EDownloadState.Finished;
    }
}
