/*
 * Shows buff names in four lines that are cloned once from a template and then reused in turn.
 * MakeTips fills _tips; ShowFightingTip writes into the line at _nextTip, starts that line's timer
 * and lets StackTips arrange the visible lines. When the timer ends, its callback hides the line.
 * _tips holds either no lines, if the template is missing, or all four, and the index arithmetic
 * relies on that.
 */
using System.Globalization;
using System.Numerics;
using Hearth;

namespace zr.ui.wui;

/// <summary>Lines that name new buffs: the newest on top, the fifth replacing the first.</summary>
public partial class UIFightEffectWindow
{
    private const int TipCount = 4;
    private const float TopTip = 28;
    private const float TipStep = 50;

    /// <summary>How much larger a tip's background is than its text.</summary>
    private static readonly Vector2 _tipRim = new(40, 15);

    /// <summary>A line that names a buff.</summary>
    public class BuffTipEffect(SceneObject root)
    {
        public readonly SceneObject m_root_obj = root;
        public readonly Label? m_label = root.Transform.Find("cell/label")?.GetComponent<Label>();
        public readonly Image? m_bkg = root.GetComponent<Image>();
    }

    private readonly List<BuffTipEffect> _tips = [];
    private int _nextTip;
    private float _tipSeconds;

    public void ShowFightingTip(string tipStr)
    {
        // Without lines a tip is dropped, not queued.
        if (_tips.Count == 0)
            return;
        var tip = _tips[_nextTip];
        // Moves on before StackTips runs, which expects the newest line just before _nextTip.
        _nextTip = (_nextTip + 1) % TipCount;
        tip.m_root_obj.SetActive(true);
        if (tip.m_label is { } label)
        {
            label.Text = tipStr;
            tip.m_bkg?.Rect.SizeDelta = new Vector2(label.PreferredWidth, label.PreferredHeight) + _tipRim;
        }
        // A reused line keeps its one timer, which gets the full time again; a second timer could
        // hide the new text too early.
        var timer = tip.m_root_obj.GetOrAddComponent<DelayTimeComponent>();
        timer.DelayTime = _tipSeconds;
        timer.SetEndCallBack(new DelayTimeComponent.EndCallBackInfo(OnFightingTipShowTimeEnd, tip));
        timer.Start();
        StackTips();
    }

    public void OnFightingTipShowTimeEnd(object? ob) => RecycleFightingTipItem(ob as BuffTipEffect);

    /// <summary>
    /// The other lines keep their places until the next tip calls StackTips.
    /// </summary>
    public void RecycleFightingTipItem(BuffTipEffect? tipText) => tipText?.m_root_obj.SetShown(false);

    private void MakeTips()
    {
        _tipSeconds = GameConstHelper.GetFloat("GAME_BF_SHOW_ADD_BUFF_TIPS_INTERVAL");
        _tips.Clear();
        var root = FindChild("FightingTipRoot");
        root.SetShown(true);
        if (FindChild(root, "ItemTemplate") is not { } template)
            return;
        template.SetActive(false);
        for (var i = 0; i < TipCount; i++)
        {
            var line = EngineObject.Clone(template, root.FindPart("Container"));
            line.Name = i.ToString(CultureInfo.InvariantCulture);
            _tips.Add(new BuffTipEffect(line));
        }
    }

    private void StackTips()
    {
        var y = TopTip;
        for (var age = 1; age <= TipCount; age++)
        {
            var line = _tips[(_nextTip - age + TipCount) % TipCount].m_root_obj;
            if (!line.ActiveSelf)
                continue;
            line.Transform.LocalPosition = new Vector3(0, y, 0);
            y -= TipStep;
        }
    }
}
