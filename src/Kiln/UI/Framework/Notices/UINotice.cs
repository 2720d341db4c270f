using System.Collections;
using System.Numerics;
using Hearth;
using KilnEngine;
using zr.ui.wui;
using Timer = Utils.Timer;

namespace zr;

/// <summary>Short messages that float up and fade. They wait in a queue; when a fourth appears, the oldest fades.</summary>
[ScriptVisible]
public partial class UINotice : Singleton<UINotice>
{
    private const string TemplatePath = UIManager.PresetPath + "UICommonTips.template";
    private const int TipCount = 12;
    private const int MostSeen = 3;

    /// <summary>Characters per tip: a longer one would cover the screen.</summary>
    private const int LongestTip = 500;

    /// <summary>A new unimportant message is dropped if more than this many wait.</summary>
    private const int MostWaiting = 20;

    /// <summary>Distance between two tips, in canvas units.</summary>
    private const float TipHeight = 40;
    private const float FadeTime = 0.1f;
    private const int SortingOrder = 9999;

    private static readonly Vector2 _tipSize = new(60, 40);

    /// <summary>Offset from the usual place to the line below the windows.</summary>
    private static readonly Vector3 _belowWindows = new(0, -474, 0);

    private readonly List<string> _waiting = [];
    private readonly List<UICommonTips> _tips = [];

    /// <summary>Visible tips, the oldest first.</summary>
    private readonly List<UICommonTips> _seen = [];
    private Timer? _timer;
    private bool _isLoading;

    /// <param name="str">The text; colour tags of the scripts are replaced.</param>
    /// <param name="is_important_msg">Whether the message is kept even if many wait.</param>
    public void ShowMessage(string? str, bool is_important_msg = false)
    {
        if (Colored(str) is { } text)
            Queue(text, is_important_msg);
    }

    /// <summary>Shows an interface text as a floating tip.</summary>
    internal static void Tip(string key) => Instance.ShowMessage(TextHelper.GetConstText(key));

    /// <summary>Like <see cref="Tip"/>, but shown only once while an impatient player causes the text again and again.</summary>
    internal static void TipOnce(string key) => Instance.ShowMessage_showMaxOne(TextHelper.GetConstText(key));

    /// <summary>Like <see cref="ShowMessage"/>, but ignores a message that is already visible or waiting.</summary>
    public void ShowMessage_showMaxOne(string? str, bool is_important_msg = false)
    {
        if (Colored(str) is { } text && !_waiting.Contains(text) && !_tips.Exists(tip => tip.Message == text))
            Queue(text, is_important_msg);
    }

    /// <summary>Called each frame: later tips push earlier ones up, and all give way to windows.</summary>
    public void Update()
    {
        if (_seen.Count == 0)
            return;

        var place = Place();
        foreach (var tip in _seen)
            tip.Transform.Parent?.LocalPosition = place;
        for (var i = 0; i + 1 < _seen.Count; i++)
        {
            var (older, newer) = (_seen[i].Transform, _seen[i + 1].Transform);
            if (older.LocalPosition.Y >= newer.LocalPosition.Y + TipHeight)
                continue;
            SetAnimation(_seen[i], false);
            older.LocalPosition = newer.LocalPosition + new Vector3(0, TipHeight, 0);
        }
    }

    public void Reset()
    {
        if (_tips.Count == 0)
            Load();
        _waiting.Clear();
        foreach (var tip in _tips)
            PutBack(tip);
        _seen.Clear();

        _timer?.Destroy();
        var interval = (int)(GameConstHelper.GetFloat("GAME_FLOAT_TIPS_INTERVAL") * 1000);
        _timer = new Timer(interval, true, float.PositiveInfinity, _ => ShowNext());
        ListenToRollingNotices();
    }

    /// <summary>Shortens a message and lets the scripts replace its colour tags. Logs an error and returns null if the message is empty.</summary>
    private static string? Colored(string? text)
    {
        if (string.IsNullOrEmpty(text))
        {
            GameDebug.LogError("ShowMessage str === null or string.Empty");
            return null;
        }
        text = TextHelper.Cut(text, LongestTip);
        return HostLuaBridge.ReplaceCommonColor(text, false) is { Length: > 0 } colored ? colored : text;
    }

    private static bool IsFree(UICommonTips tip) => tip.Message.Length == 0;

    private static void SetAnimation(UICommonTips tip, bool enabled)
    {
        if (tip.TipsAnimation.IsAlive())
            tip.TipsAnimation.Enabled = enabled;
    }

    /// <summary>The usual place covers a window's title, so tips move below windows. A dialogue leaves that place free.</summary>
    private static Vector3 Place() =>
        UIManager.Instance.IsOpeningSysWinExceptMainmapWin() && !DialogManager.IsTalking ? _belowWindows : Vector3.Zero;

    private void Queue(string text, bool isImportant)
    {
        if (isImportant || _waiting.Count <= MostWaiting)
            _waiting.Add(text);
        if (_tips.Count == TipCount && _tips.TrueForAll(IsFree))
            ShowNext();
    }

    private void ShowNext()
    {
        if (_waiting.Count == 0 || _tips.Find(IsFree) is not { } tip)
            return;
        tip.ShowAnimation(_waiting[0], GameConstHelper.GetInt("GAME_FLOAT_TIPS_MIN_WIDTH"));
        _waiting.RemoveAt(0);
        _seen.Add(tip);
        if (_seen.Count <= MostSeen)
            return;
        var oldest = _seen[0];
        _seen.RemoveAt(0);
        FadeOut(oldest);
    }

    private void FadeOut(UICommonTips tip)
    {
        // A second fade would start from a half-faded tip, and leave it so for all later messages.
        if (tip.GetComponent<TweenAlpha>() is { Enabled: true })
            return;

        TweenAlpha.Begin(tip.SceneObject, FadeTime, 0).onFinished = _ => tip.OnFinish();
    }

    /// <summary>Ends a tip together with all older ones.</summary>
    private void OnFinish(UICommonTips tip, SceneObject go)
    {
        PutBack(tip);
        var place = _seen.IndexOf(tip);
        for (var i = place - 1; i >= 0; i--)
            FadeOut(_seen[i]);
        if (place >= 0)
            _seen.RemoveAt(place);
    }

    /// <summary>Hides a tip and prepares it for its next message: opaque, and back in its usual place.</summary>
    private static void PutBack(UICommonTips tip)
    {
        tip.Hide();
        if (tip.GetComponent<TweenAlpha>() is { } fading)
        {
            fading.value = fading.from;
            EngineObject.DestroyNow(fading);
        }
        tip.Transform.LocalPosition = Vector3.Zero;
        SetAnimation(tip, true);
        if (tip.Transform.Parent is { } parent)
            parent.LocalPosition = Vector3.Zero;
    }

    /// <summary>A tip was destroyed from outside; the next reset loads all of them again.</summary>
    private void OnDestroyed(UICommonTips tip, SceneObject go)
    {
        _tips.Clear();
        _seen.Clear();
        _waiting.Clear();
    }

    private void Load()
    {
        if (_isLoading || UIManager.Instance.MainCtrl is not { } root || !root.IsAlive())
            return;
        _isLoading = true;
        root.StartRoutine(LoadTips());
    }

    private IEnumerator LoadTips()
    {
        var handle = new TemplateResource();
        yield return ResourceLoader.Instance!.load_template(TemplatePath, handle);
        _isLoading = false;
        if (!handle.obj_.IsAlive() || handle.obj_.Transform.Find("TipsParent") is not { } template)
        {
            GameDebug.LogError("no floating tips without " + TemplatePath);
            yield break;
        }

        PlaceBeforeCamera(handle.obj_);
        UIManager.Instance.MainCtrl!.RefitAll();
        template.SceneObject.SetActive(false);
        for (var i = 0; i < TipCount; i++)
            AddTip(template.SceneObject);
    }

    private static void PlaceBeforeCamera(SceneObject tips)
    {
        tips.KeptAcrossScenes = true;
        tips.Transform.SetParent(UIMainCtrl.MainCam?.Transform);
        if (tips.GetComponent<Canvas>() is { } canvas)
            (canvas.Camera, canvas.PlaneDistance, canvas.SortingOrder) = (UIMainCtrl.MainCam, 0, SortingOrder);
    }

    private void AddTip(SceneObject template)
    {
        var parent = EngineObject.Clone(template, template.Transform.Parent);
        parent.Name = "TipsParent";
        parent.Transform.LocalPosition = parent.Transform.LocalScale = Vector3.One;
        if (parent.Transform.ChildCount == 0 || parent.Transform.GetChild(0).Rect is not { } rect)
            return;
        rect.SceneObject.Name = "Tips";
        rect.SizeDelta = _tipSize;
        rect.AnchoredPosition = Vector2.Zero;
        var tip = rect.SceneObject.AddComponent<UICommonTips>();
        tip.onFinish = OnFinish;
        tip.onDestroy = OnDestroyed;
        tip.Check();
        tip.SceneObject.SetActive(false);
        _tips.Add(tip);
    }
}
