using Hearth;

namespace KilnFirstPass;

/// <summary>The start-up scene's controller: owns its progress bar and leads into the game.</summary>
public partial class NewInitSceneLoader : Behaviour
{
    /// <summary>None outside the start-up scene.</summary>
    public static NewInitSceneLoader? Instance { get; private set; }

    public int BundleVersion { get; protected set; }

    public AssetBundleInfoRuntime? g_server_bundle_info { get; protected set; }

    public void SetProcess(float process) => GameDebug.LogError("SetProcess:cannot find PatchUI");

    public void SetProcessText(string text) => GameDebug.LogError("SetProcessText:cannot find PatchUI");

    public void SetProcessRatio(string ratio_text) => GameDebug.LogError("SetProcess:cannot find PatchUI");

    /// <param name="time">Seconds; 0 takes the usual time.</param>
    public void AutoProcess(float process, string process_text, int time) =>
        GameDebug.LogError("SetProcess:cannot find PatchUI");
}
