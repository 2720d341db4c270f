/*
 * Supplies the rules for the server address, options, tables and downloads, and for straining the
 * program. Two commands outlast their call: CreateNewObject runs as a routine over many frames,
 * and Download reports its result later through the main thread. SetOption finds its field by
 * reflection and lets the field's present value decide how the text is read.
 */
using System.Collections;
using System.Diagnostics;
using System.Reflection;
using Hearth;
using Kiln;

namespace zr;

// Commands for the connection, options and tables, and those that put the program under strain.
public static partial class DebugCommand
{
    /// <summary>
    /// 100 steps of 1,000 make 100,000 objects, and the pauses of 0.1 seconds spread them over at
    /// least 10 seconds.
    /// </summary>
    private const int StrainSteps = 100, ObjectsPerStep = 1000, HangUpInMS = 10_000;

    /// <summary>Fills the scene with empty objects, for a while or until the scene ends.</summary>
    [ScriptHidden]
    public static IEnumerator CreateNewObject()
    {
        // Remembered so that the loop can notice a change of scene during a pause and stop before
        // it fills the next scene.
        var scene = Application.Scenes.Active;
        for (var step = 0; step < StrainSteps && Application.Scenes.Active == scene; step++)
        {
            for (var i = 0; i < ObjectsPerStep; i++)
                _ = new SceneObject("Ballast");
            // Gives control back between steps; without it the objects would all be made within
            // one frame.
            yield return new WaitForSeconds(0.1f);
        }
    }

    /// <summary>
    /// "hangup" sleeps on the thread that runs the command, which therefore does nothing else for
    /// 10 seconds.
    /// </summary>
    private static CommandRule[] SystemRules() =>
    [
        new("ip", SetServer) { Needs = 1 },
        new("globalcfg", SetOption) { Needs = 2, EndingWithout = CommandEnding.GoesOn },
        new("reload", ReloadTable) { Needs = 1 },
        new("testdb", _ => DBManager.Instance.GetDB<DBBuffSev>()?.GetBuffInfo(25103)),
        new("test_db", _ => TimeQueries()),
        new("test_download", Download) { Needs = 1, Ending = CommandEnding.GoesOn },
        new("crashu", _ =>
        {
            GameDebug.Log("Crash test: filling the scene with objects");
            MainGame.HeartBehavior!.StartRoutine(CreateNewObject());
        }) { IsPrefix = true },
        new("hangup", _ => Thread.Sleep(HangUpInMS)) { IsPrefix = true },
    ];

    /// <summary>Sets the server for the next connection.</summary>
    private static void SetServer(CommandCall call)
    {
        // Set before the port is read, so a malformed port throws with the address already
        // changed. With one parameter the port stays as it was.
        Game.Instance.ServerIP = call[0];
        if (call.Count > 1)
            Game.Instance.ServerPort = call.Number<int>(1);
    }

    /// <summary>Sets a field of the player's options by name; text fields do not change.</summary>
    private static void SetOption(CommandCall call)
    {
        // Finds public instance fields, not properties, and ignores case. An unknown name goes on
        // to the scripts.
        if (typeof(GlobalSettings).GetField(call[0], BindingFlags.Public | BindingFlags.Instance | BindingFlags.IgnoreCase) is not { } field)
        {
            call.Ending = CommandEnding.GoesOn;
            return;
        }

        try
        {
            var options = GlobalSettings.Instance;
            // The type of the present value picks the conversion: "2" becomes 2f for a float
            // field, while "2.5" is malformed for an int field. Values of other types are written
            // back as they are.
            field.SetValue(options, field.GetValue(options) switch
            {
                bool => call.Number<bool>(1),
                float => call.Number<float>(1),
                int => call.Number<int>(1),
                var other => other,
            });
        }
        catch (Exception failure) when (failure is FormatException or OverflowException)
        {
            // The conversion fails before SetValue runs, so the option keeps its old value.
            GameDebug.Log(failure.Message);
            call.Ending = CommandEnding.GoesOn;
        }
    }

    /// <summary>Downloads an address to a fixed place. With SHA1, the request checks only the length: there is no digest to compare.</summary>
    private static void Download(CommandCall call)
    {
        var mainThread = Application.MainThread;
        // GetFullPath resolves the "..", so a data folder /game/data gives /game/download.
        var request = new zpatch.http.Request
        {
            Url = call[0],
            SavePath = Path.GetFullPath(Application.Folders.Data + "/../download"),
            FileAlgorithm = FileAlgorithm.SHA1,
            KeepsPartial = true,
        };
        // Assigned before the download starts, so that even a quick end is reported. Posting
        // brings the logging to the main thread, whichever thread calls Ending.
        request.Ending = () => mainThread.Post(() =>
        {
            if (request.Error.Length > 0)
                GameDebug.LogError("test_download: " + request.Error);
            else
                Log.Info($"test_download: {request.BytesDownloaded} bytes in {request.SavePath}");
        });
        request.ExecuteDownload();
    }

    private static void ReloadTable(CommandCall call)
    {
        // The cache goes first, so that rows read before the reload are not served after it. With
        // an unknown table, only the cache is cleared.
        DBManager.Instance.ClearCache();
        var reader = DBManager.Instance.GetDB(call[0]);
        reader?.Unload();
        reader?.Load();
    }

    /// <summary>The second time logged includes the first.</summary>
    private static void TimeQueries()
    {
        var watch = Stopwatch.StartNew();
        DBManager.Instance.QuerySqliteRow<string>(GlobalConfig.DBFile, "reward", "item_id", "100101");
        GameDebug.LogRed("Db query time: " + watch.ElapsedMilliseconds);
        // In LIKE each "_" stands for exactly one character: "100101" matches and "1001012" does
        // not.
        DBManager.Instance.Ask(GlobalConfig.DBFile, "reward", "SELECT * FROM reward WHERE item_id LIKE @1", "1001__");
        GameDebug.LogRed("Db query time: " + watch.ElapsedMilliseconds);
    }
}
