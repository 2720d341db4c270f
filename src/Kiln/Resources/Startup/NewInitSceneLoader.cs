using System.Collections;
using Hearth;

namespace KilnFirstPass;

/// <summary>The first scene's controller: owns the start-up windows, updates the resources and starts the game.</summary>
/// <remarks>All its routines end with its object, which the game destroys once it runs.</remarks>
public sealed partial class NewInitSceneLoader : Behaviour
{
    /// <summary>Seconds for the automatic progress bar if its caller gives none.</summary>
    public float LoadProgressTime = 5;

    private Canvas? _canvas;
    private PatchUI? _patchUI;
    private MessageBoxUI? _messageBox;
    private float _lastMark;

    static NewInitSceneLoader() => Kiln.Singletons.Register(() => Instance = null);

    /// <summary>Null outside the start-up scene.</summary>
    public static NewInitSceneLoader? Instance { get; private set; }

    public MessageBoxUI? MessageBoxUI => _messageBox;

    public void SetProcess(float process)
    {
        if (Has(_patchUI, "SetProcess:cannot find PatchUI"))
            _patchUI!.set_process(process);
    }

    public void SetProcessText(string text)
    {
        if (Has(_patchUI, "SetProcessText:cannot find PatchUI"))
            _patchUI!.set_process_text(text);
    }

    public void SetProcessRatio(string ratio_text)
    {
        if (Has(_patchUI, "SetProcess:cannot find PatchUI"))
            _patchUI!.set_total_size_in_mb(ratio_text);
    }

    /// <param name="process">Starting value of the bar.</param>
    /// <param name="process_text">Description of the current step.</param>
    /// <param name="time">Seconds until the bar is full; 0 for the usual time.</param>
    public void AutoProcess(float process, string process_text, int time)
    {
        if (!Has(_patchUI, "SetProcess:cannot find PatchUI"))
            return;
        _patchUI!.set_process_text(process_text);
        _patchUI.AutoProcess(process, time == 0 ? LoadProgressTime : time);
    }

    public IEnumerator ShowRoutine(string text, string btn_text)
    {
        if (Has(_messageBox, "ShowMessageBox:cannot find messagebox"))
            yield return _messageBox!.ShowRoutine(text, btn_text);
    }

    public void ShowMessageBox(string text, string ok_text, string cancel_text, Action? ok_action, Action? cancel_action)
    {
        if (Has(_messageBox, "ShowMessageBox:cannot find messagebox"))
            _messageBox!.Show(text, ok_text, cancel_text, ok_action, cancel_action);
    }

    public void ShowMessageBox(string text, string btn_text, Action? click_action)
    {
        if (Has(_messageBox, "ShowMessageBox:cannot find messagebox"))
            _messageBox!.Show(text, btn_text, click_action);
    }

    public string wipe_file_sprit(string bundle_url) => zr.CommonTool.WipeFileSprit(bundle_url);

    protected override void OnUpdate() => Corvid.Debug.Update();

    protected override void OnDestroyed()
    {
        Log.Written -= OnLog;
        if (Instance == this)
            Instance = null;
    }

    private static bool Has(Component? window, string error)
    {
        if (window.IsAlive())
            return true;
        GameDebug.LogError(error);
        return false;
    }

    private void DebugTimeMark(int step, string step_desc)
    {
        var now = Application.Clock.RealTime;
        GameDebug.Log($"step{step}: {step_desc} cost:{now - _lastMark}");
        _lastMark = now;
    }

    /// <summary>Writes a dump of every logged exception.</summary>
    private static void OnLog(string log, string stackTrace, LogKind type, bool fromMainThread)
    {
        if (type != LogKind.Exception)
            return;
        PQOSManager.writeCSDmpToFile(
            $"{log}\r\n-------------------Call Stack:------------------\r\n{stackTrace}------------------------------------------------\r\n");
    }
}
