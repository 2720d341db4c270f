/*
 * Drives the download window with a bundle context made by hand instead of a real transfer. The
 * test registers a patch, adds one unfinished file to its context and opens the window, which
 * takes its figures from there. Setting the file's state to finished then makes the window report
 * the end and close by itself.
 */
using Kiln.Harness;
using zpatch;
using zpatch.http;
using zr.ui.wui;

namespace Kiln.Play.Tests.Windows;

/// <summary>The window that fetches a part of the world when something needs it.</summary>
public sealed class PatchWindowTests
{
    private const int Patch = 7;

    [Fact]
    public void The_download_of_a_part_of_the_world_shows_its_progress()
    {
        using var game = WorldGame.Enter();
        var patcher = ZPatchManager.Instance;
        patcher.CollectPatch(Patch, null);
        // Sizes count bytes: 4 << 20 is 4 MB in all and 1 << 20 is 1 MB already present, hence
        // "1.0 of 4.0 MB".
        var file = new DL_BundleContext
        {
            FileName = "hill.pak",
            FileMd5 = "",
            FileCRC = "",
            FileSizeInBytes = 4 << 20,
            FullPath = "",
            DownloadFullPath = "",
            HttpRequest = new Request { ResumeSize = 1 << 20 },
        };
        patcher.GetExtendPatchProgress(Patch)!.PatchContext!.AddBundleContext(file);

        UIManager.Instance.ShowSysWindow("UIPatchWindow", Patch);
        game.StepUntil(() => game.Sees("1.0 of 4.0 MB"), "shows how far it is");
        game.Step(0.5f);
        game.Shot("patch");
        file.State = EDownloadState.Finished;
        game.StepUntil(() => game.Sees("The new part of the world is here"), "reports the end", within: 5);
        game.StepUntil(() => UIManager.Instance.GetWindow("UIPatchWindow") is null, "closes", within: 2);
    }
}
