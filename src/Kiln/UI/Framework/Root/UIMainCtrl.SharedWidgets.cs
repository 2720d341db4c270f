using System.Collections;
using Hearth;
using KilnEngine;

namespace zr.ui.wui;

/// <summary>Adds the widgets that tables assign to windows: money bar, shortcut buttons, notices for some regions.</summary>
public partial class UIMainCtrl
{
    private readonly SharedTemplate _currency = new(UIResPrefix + "UICurrencyWindow.template");
    private readonly SharedTemplate _quickJump = new(UIManager.DynamicPath + "QuickJumpItem.template");
    private readonly SharedTemplate _probability = new(UIResPrefix + "UIProbabilityPublish.template");
    private readonly SharedTemplate _refund = new(UIResPrefix + "UIPolicyStatement.template");

    /// <summary>The money bar to copy; null until the template is loaded.</summary>
    public SceneObject? CurrencyTemplate => _currency.Object;
    public SceneObject? QuickJumpTemplate => _quickJump.Object;
    public SceneObject? ProbabilityTemplate => _probability.Object;
    public SceneObject? RefundTemplate => _refund.Object;

    private static bool ShowsProbabilities => Const.Region == RegionType.KOREA || Const.PCReleaseChannel == PCReleaseChannelType.QQGame;

    private static bool ShowsRefunds => Const.Region == RegionType.KOREA;

    /// <summary>A template that is loaded once; windows that need it meanwhile wait for the same load.</summary>
    private sealed class SharedTemplate(string path)
    {
        private bool _isAskedFor;
        private bool _isLoaded;

        public SceneObject? Object { get; private set; }

        public IEnumerator Load()
        {
            if (!_isAskedFor)
            {
                _isAskedFor = true;
                ResourceLoader.Instance!.StartRoutine(LoadOnce());
            }
            while (!_isLoaded)
                yield return null;
        }

        private IEnumerator LoadOnce()
        {
            var handle = new TemplateResource();
            yield return ResourceLoader.Instance!.load_template(path, handle, dont_destroy_on_load: true);
            Object = handle.obj_;
            _isLoaded = true;
            if (Object.IsAlive())
                Object.SetActive(false);
            else
                GameDebug.LogError("windows go without " + path);
        }
    }

    /// <summary>Replaces the money bar if the window's first show parameter has changed, or if told to.</summary>
    public void CreateAndCheckMoneyBar(UIBaseWindow? baseWin, SceneObject parentGo, string windName, float scale, bool is_force_update)
    {
        if (baseWin is not null && IsNew(baseWin, is_force_update))
            Replace(ref baseWin.MoneyBarObj, UIWidgetHelp.Instance.CreateAndCheckMoneyBar(parentGo, windName, scale, baseWin.Param1_str));
    }

    public void CreateAndCheckProbabilityBtn(UIBaseWindow? baseWin, SceneObject parentGo, string windName, float scale, bool is_force_update)
    {
        if (ShowsProbabilities && baseWin is not null && IsNew(baseWin, is_force_update))
            Replace(ref baseWin.ProbabilityBtnObj,
                UIWidgetHelp.Instance.CreateAndCheckProbabilityBtn(parentGo, windName, scale, baseWin.Param1_str));
    }

    public void CreateAndCheckRefundBtn(UIBaseWindow? baseWin, SceneObject parentGo, string windName, float scale, bool is_force_update)
    {
        if (ShowsRefunds && baseWin is not null && IsNew(baseWin, is_force_update))
            Replace(ref baseWin.RefundBtnObj, UIWidgetHelp.Instance.CreateAndCheckRefundBtn(parentGo, windName, scale, baseWin.Param1_str));
    }

    /// <summary>Replaces the shortcut button at each call, since the button may depend on the window's last show parameter.</summary>
    public void CreateQuickJump(UIBaseWindow? baseWindow, SceneObject parentObj, string windName, float scale, bool is_force_upate)
    {
        if (baseWindow is null)
            return;
        var param = baseWindow.ShowParam;
        var last = param is [not null, ..] ? TextOf(param, param.Length - 1) : "";
        Replace(ref baseWindow.QuickJumpObj, UIWidgetHelp.Instance.CreateAndChekQuickJump(parentObj, windName, 1, last));
    }

    /// <summary>Adds the shared widgets to a window. A failure is only logged, since the window is still of use without them.</summary>
    /// <param name="window">A loaded window.</param>
    /// <param name="isNew">Creates the widgets even if the window's first show parameter has not changed.</param>
    internal void PlaceSharedWidgets(UIBaseWindow window, bool isNew) => Guard.Run(() =>
    {
        if (window.mUIObject is not { } root)
            return;
        var (name, scale) = (window.mWndName, window.CurrencyScale);
        CreateQuickJump(window, root, name, scale, isNew);
        CreateAndCheckMoneyBar(window, root, name, scale, isNew);
        CreateAndCheckProbabilityBtn(window, root, name, scale, isNew);
        CreateAndCheckRefundBtn(window, root, name, scale, isNew);
    });

    private IEnumerator LoadSharedWidgets()
    {
        yield return _currency.Load();
        yield return _quickJump.Load();
        if (ShowsProbabilities)
            yield return _probability.Load();
        if (ShowsRefunds)
            yield return _refund.Load();
    }

    private static bool IsNew(UIBaseWindow window, bool isForced)
    {
        var first = TextOf(window.ShowParam, 0);
        if (!isForced && first == window.Param1_str)
            return false;
        window.Param1_str = first;
        return true;
    }

    private static void Replace(ref SceneObject? widget, SceneObject? made)
    {
        DestroyNow(widget);
        widget = made;
    }
}
