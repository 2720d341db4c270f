/*
 * Shows progress by a bar, texts and a wait screen, and hands out tips from a JSON file in turn.
 * The bar is driven either by set_process or by the routine that AutoProcess starts; each stops a
 * running routine first, so that the two do not fight over the bar. ReadContentInfo has to load
 * the tips before GetContent can return any.
 */
using System.Collections;
using Hearth;
using Kiln;
using Newtonsoft.Json.Linq;
using zr;

/// <summary>The start-up's progress window: a bar, the current step, and numbers.</summary>
public class PatchUI : Behaviour
{
    [Stored] public RawImage? CustomBackground;

    /// <summary>Description of the current step.</summary>
    [Stored] public Label TipsText = null!;
    [Stored] public Label VersionText = null!;

    /// <summary>Sizes, speed or percentage beside the bar.</summary>
    [Stored] public Label DownloadText = null!;
    [Stored] public Slider processSlider = null!;
    [Stored] public SceneObject? waitScreen;

    /// <summary>Shows changing tips.</summary>
    [Stored] public Label? mMiddleText;

    private Routine? _autoProcess;
    private JArray? _tips;
    /// <summary>
    /// Starts before the first entry, so the first tip from GetContent is the one at index 0.
    /// </summary>
    private int _lastTip = -1;

    public void init()
    {
    }

    public void set_process_text(string _text) => TipsText.Text = _text;

    /// <summary>Sets the bar, and stops its automatic movement.</summary>
    public void set_process(float _percent)
    {
        StopAutoProcess();
        processSlider.Value = Math.Clamp(_percent, 0, 1);
    }

    public void set_version_text(string _text) => VersionText.Text = AuditManager.Instance.AuditAndIOS() ? "" : _text;

    public void set_total_size_in_mb(string _text) => DownloadText.Text = _text;

    public void show_wait_screen(bool _show) => waitScreen?.SetActive(_show);

    /// <summary>Moves the bar from this value to its end in about this many seconds.</summary>
    public void AutoProcess(float process, float time)
    {
        StopAutoProcess();
        _autoProcess = StartRoutine(AutoProcessRun(process, time));
    }

    public void SetTipText(string tips)
    {
        if (mMiddleText.IsAlive())
            mMiddleText.Text = tips;
    }

    /// <summary>The next tip; empty without a list.</summary>
    public string GetContent()
    {
        // An empty list must leave here too, or the remainder below would divide by zero.
        if (_tips is not { Count: > 0 })
            return "";
        // Wraps round: three tips come in the order 0, 1, 2, 0.
        _lastTip = (_lastTip + 1) % _tips.Count;
        return _tips[_lastTip].ToString();
    }

    public void ReadContentInfo(string path)
    {
        try
        {
            // A file that cannot be read leaves the former tips in place; a JSON object without a
            // "text" array clears them.
            _tips = JsonText.ParseObject(File.ReadAllText(path))?["text"] as JArray;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            GameDebug.LogError("PatchUI readcontentinfo error:" + e.Message);
        }
    }

    protected override void OnCreated()
    {
        if (CustomBackground?.Texture is not null)
            CustomBackground.SetNativeSize();
    }

    protected override void OnDestroyed() => StopAutoProcess();

    private void StopAutoProcess()
    {
        _autoProcess?.Stop();
        _autoProcess = null;
    }

    private IEnumerator AutoProcessRun(float process, float time)
    {
        // The remaining share is fixed at the start, which keeps the pace even: from 0.4 in 10
        // seconds, 0.6 is left and the bar gains 0.06 a second.
        var left = Math.Clamp(1 - process, 0, 1);
        while (process < 1)
        {
            process += Application.Clock.SmoothDelta / time * left;
            processSlider.Value = Math.Clamp(process, 0, 1);
            DownloadText.Text = $"{(int)(process * 100)}/100";
            yield return null;
        }
        // A start at 1 or more skips the loop and fills the bar at once.
        processSlider.Value = 1;
        DownloadText.Text = "";
    }
}
