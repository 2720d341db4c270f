/*
 * Puts ready-made widgets into a window according to table rows. Each Create method looks up a row
 * by window name and a second string, has Place clone a template of the interface root into the
 * window, then positions the copy and fills it from the row. If the row, root, template or window
 * is missing, it returns null before cloning. No record of the copies is kept here, so a repeated
 * call clones again. OpenPage and ShowRefundRules run later, when the player clicks.
 */
using System.Globalization;
using System.Numerics;
using Hearth;
using zr.ui.wui;

namespace zr.ui;

/// <summary>Adds the widgets that tables assign to a window. The interface root keeps them, and removes them later.</summary>
/// <remarks>Each method that creates a widget returns it, or null if there is nothing to place.</remarks>
public partial class UIWidgetHelp
{
    private static readonly Vector2 _middle = new(0.5f);

    /// <summary>
    /// Read anew at each use; without a root the template is null too, and Place then refuses.
    /// </summary>
    private static UIMainCtrl? Root => UIManager.Instance.MainCtrl;

    public SceneObject? CreateAndCheckMoneyBar(SceneObject? parentGo, string windName, float scale, string param1_str)
    {
        if (DBManager.Instance.GetDB<DBCurrencyPanel>()?.GetSuitableInfo(windName, param1_str) is not { } row)
            return null;
        var types = ParseMoneyTypes(row.money_type_list);
        // The count is tested first because Place clones at once: a row without usable types would
        // otherwise leave an unfilled bar in the window.
        if (types.Count == 0 || Place(Root?.CurrencyTemplate, parentGo, row.panel_node) is not { } bar)
            return null;
        Center(bar, row.panel_pos);
        bar.AddComponent<UICurrencyWindow>().SetMoneyList(types);
        return bar;
    }

    public SceneObject? CreateAndCheckProbabilityBtn(SceneObject? parentGo, string windName, float scale, string param1_str)
    {
        if (DBManager.Instance.GetDB<DBProbabilityBtn>()?.GetSuitableInfo(windName, param1_str) is not { } row
            || Place(Root?.ProbabilityTemplate, parentGo, row.panel_node) is not { } button)
            return null;
        Center(button, row.panel_pos);
        ScaleBar(button, scale);
        button.AddComponent<UIProbabilityPublish>().SetOpenURL(row.url);
        return button;
    }

    public SceneObject? CreateAndCheckRefundBtn(SceneObject? parentGo, string windName, float scale, string param1_str)
    {
        if (DBManager.Instance.GetDB<DBRefundBtn>()?.GetSuitableInfo(windName, param1_str) is not { } row
            || Place(Root?.RefundTemplate, parentGo, row.panel_node) is not { } notice)
            return null;
        // The notice itself sits in the middle; the row's two positions move its button and its
        // tips separately.
        Center(notice, Vector3.Zero);
        if (UIHelper.FindChild(notice, "Button") is { } button)
        {
            MoveTo(button, row.btn_panel_pos);
            SetText(button.Transform.Find("Text"), row.btn_text);
            if (button.GetComponent<Button>() is { } control)
            {
                // Handlers that came with the copy are dropped, so a click runs only the one added
                // next, which holds on to this row.
                control.Clicked.RemoveAll();
                control.Clicked.Add(() => ShowRefundRules(row));
            }
        }
        if (UIHelper.FindChild(notice, "ReturnText") is { } tips)
        {
            MoveTo(tips, row.tips_panel_pos);
            SetText(UIHelper.FindChild(tips, "Text")?.Transform, row.tips_panel_text);
        }
        ScaleBar(notice, scale);
        return notice;
    }

    public SceneObject? CreateAndChekQuickJump(SceneObject? parentObj, string windName, float scale, string last_str)
    {
        if (DBManager.Instance.GetDB<DBQuickJump>()?.GetQuickJumpInfo(windName, last_str) is not { } row
            || Place(Root?.QuickJumpTemplate, parentObj, row.parent_node) is not { } button)
            return null;
        // Relative to the parent and including Z; unlike Center, this leaves the template's
        // anchors as they are.
        button.Transform.LocalPosition = row.pos_offset;
        button.AddComponent<UIQuickJump>()
            .SetParams(row.source_img, row.show_text, row.win_param, row.origin_id, row.jump_id, row.open_day);
        return button;
    }

    /// <summary>Reads numbers from a cell such as "[11,14]", and skips anything else.</summary>
    internal static List<int> ParseMoneyTypes(string list)
    {
        var types = new List<int>();
        // A null result counts as no items. Order and duplicates stay: the items "11", "x", "11"
        // give 11 and 11.
        foreach (var item in TextHelper.GetTupleFromString(list) ?? [])
            if (int.TryParse(item, CultureInfo.InvariantCulture, out var type))
                types.Add(type);
        return types;
    }

    /// <summary>Opens a page in the player's browser; only web addresses are accepted.</summary>
    public static void OpenPage(string url)
    {
        if (url.Length == 0)
            return;
        if (Uri.TryCreate(url, UriKind.Absolute, out var address) && address.Scheme is "http" or "https")
            Application.Program.OpenAddress(url, () => Instance.ShowNoticeDlg(TextHelper.GetConstText("PAGE_NOT_OPENED")));
        else
            GameDebug.LogError("no address of a page: " + Corvid.NetTools.WithoutQuery(url));
    }

    /// <summary>
    /// Type 1 opens the row's page; every other type shows the row's text in a message box.
    /// </summary>
    private static void ShowRefundRules(DBRefundBtn.RefundBtnInfo row)
    {
        if (row.open_type != 1)
            Instance.ShowNoticeDlg(EWindowType.WT_OK_DisableCloseBtn, "", row.message_box_text);
        else
            OpenPage(row.url);
    }

    /// <summary>Places a copy below the named part of the window, or below the window itself.</summary>
    private static SceneObject? Place(SceneObject? template, SceneObject? window, string node)
    {
        if (!template.IsAlive() || !window.IsAlive())
            return null;
        // An empty name, or one that is not found, falls back to the window, so the widget still
        // appears.
        var parent = node.Length > 0 ? UIHelper.FindChildInHierarchy(window.Transform, node) : null;
        var made = EngineObject.Clone(template, parent ?? window.Transform);
        CommonTool.SetActive(made, true);
        made.Transform.LocalScale = Vector3.One;
        return made;
    }

    private static void Center(SceneObject made, Vector3 position)
    {
        if (made.Transform.Rect is not { } rect)
            return;
        // Set before the position, which is measured from the anchors: zero then puts the copy's
        // middle on its parent's middle, and (100, 0) lies 100 units along x from there.
        rect.AnchorMin = rect.AnchorMax = rect.Pivot = _middle;
        MoveTo(made, position);
    }

    private static void MoveTo(SceneObject target, Vector3 position)
    {
        if (target.Transform.Rect is { } rect)
            rect.AnchoredPosition3D = position with { Z = 0 };
    }

    /// <summary>
    /// Only the BarPanel part is scaled; the copy itself keeps the scale of one from Place.
    /// </summary>
    private static void ScaleBar(SceneObject made, float scale)
    {
        if (made.Transform.Find("BarPanel") is { } bar)
            bar.LocalScale = new Vector3(scale);
    }

    /// <summary>
    /// Takes null so that callers can pass a failed lookup straight in; the template's text then
    /// stays.
    /// </summary>
    private static void SetText(Transform? target, string text)
    {
        if (target?.GetComponent<Label>() is { } label)
            label.Text = text;
    }
}
