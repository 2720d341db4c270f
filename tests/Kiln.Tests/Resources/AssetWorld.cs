/*
 * Writes bundle files and a matching table in the player's data folder, then starts a loader on
 * them. Add stores the content under a name made from the path's MD5 and lists it in the table;
 * IdOf turns paths into the indices by which entries refer to each other. Tests call Add or its
 * short forms before Start, since Start passes the table on, and need Start before Load, Run or
 * Collect.
 */
using System.Collections;
using System.Text;
using Hearth;
using KilnEngine;
using KilnFirstPass;
using zr;

namespace Kiln.Tests.Resources;

/// <summary>Gives tests bundles in the player's folder, as downloads leave them, and a loader that reads them.</summary>
public abstract class AssetWorld : GameTest
{
    protected const string First = "Assets/Res/DefaultRes.template";

    private readonly AssetBundleInfoRuntime _table = new();

    protected AssetWorld()
    {
        Directory.CreateDirectory(Const.persistentDataPath);
        // The loader needs this bundle to start, so it is listed before any other and has index 0.
        AddTemplate(First);
    }

    protected ResourceLoader Loader { get; private set; } = null!;

    protected void AddText(string path, string text, params string[] needs) => Add(path, AssetKind.Text, text, needs);

    protected void AddTemplate(string path, string json = "{}", params string[] needs) => Add(path, AssetKind.Template, json, needs);

    protected void Add(string path, AssetKind kind, string content, params string[] needs)
    {
        var member = new BundleMember(BundleNameDef.MAIN, kind, Encoding.UTF8.GetBytes(content)) { References = needs };
        File.WriteAllBytes(FileOf(path), BundleFormat.Write(path, member));
        // Needs may name paths that are added later or not at all. They get an index now, which a
        // later Add finds again, so two bundles can depend on each other.
        _table.info.Add(new AssetBundleInfoItem
        {
            assetpath = IdOf(path),
            bundleName = CommonTool.GetMD5(Encoding.UTF8.GetBytes(path)),
            dependencyAssetPath = [.. needs.Select(IdOf)],
        });
    }

    protected static string FileOf(string path) =>
        $"{Const.persistentDataPath}/{CommonTool.GetMD5(Encoding.UTF8.GetBytes(path))}.pak";

    /// <summary>Starts the loader and waits for it.</summary>
    protected void Start()
    {
        var core = new SceneObject("Core") { KeptAcrossScenes = true };
        Loader = core.AddComponent<ResourceLoader>();
        Loader.ServerBundleInfo = _table;
        core.AddComponent<ResourceUtilEx>();
        core.AddComponent<ObjCachePoolMgr>();
        Loader.init();
        // Waits for failure too, so that a test of a broken start comes to an end.
        StepUntil(() => Loader.IsReady || Loader.StartFailure is not null);
    }

    protected AssetResource Load(string path, Type? type = null)
    {
        var handle = new AssetResource();
        Run(Loader.load_asset(path, type ?? typeof(EngineObject), handle));
        return handle;
    }

    protected void Run(IEnumerator steps)
    {
        var routine = Loader.StartRoutine(steps);
        // Also true when there is no routine at all, so the wait ends at once.
        StepUntil(() => routine is not { Running: true });
    }

    protected void Collect()
    {
        Loader.gc();
        // Frames in which releases that gc does not finish at once can take effect.
        for (var i = 0; i < 5; i++)
            App.Step(0.01f);
    }

    /// <summary>Index of a path in the table, which lists paths in the order of their first mention.</summary>
    private int IdOf(string path)
    {
        var known = Array.IndexOf(_table.assetpathList, path);
        if (known >= 0)
            return known;
        // With First at 0, adding Sign with the need Letters gives Sign 1 and Letters 2.
        _table.assetpathList = [.. _table.assetpathList, path];
        return _table.assetpathList.Length - 1;
    }
}
