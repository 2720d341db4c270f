using System.Globalization;
using System.Numerics;
using Hearth;
using static zr.DBSysConfig;

namespace zr.ui.wui;

/// <summary>One of the main display's four areas for system buttons.</summary>
internal sealed class SysButtonArea
{
    /// <summary>Side of a button in an area without a grid.</summary>
    private const float UsualCell = 112;

    private readonly Transform? _flyerHome;
    private readonly Vector2 _flyerPlace;

    /// <param name="window">The main display.</param>
    /// <param name="pos">Which area.</param>
    /// <param name="root">Name of the buttons' parent.</param>
    /// <param name="template">Name of the object that buttons are copied from.</param>
    /// <param name="flyer">Name of the button that flies here when a system opens.</param>
    public SysButtonArea(UIBaseWindow window, ESysBtnPos pos, string root, string template, string flyer)
    {
        Pos = pos;
        Root = window.mUIObject.FindPart(root);
        Template = window.FindChild(template);
        Template.SetShown(false);
        _flyerHome = window.mUIObject.FindPart("IconPanel");
        Flyer = _flyerHome.FindPart(flyer);
        _flyerPlace = Flyer?.Rect?.AnchoredPosition ?? default;
        FlyerText?.Text = "";
        Flyer.SetShown(false);
    }

    public ESysBtnPos Pos { get; }
    public Transform? Root { get; }
    public SceneObject? Template { get; }
    public Transform? Flyer { get; }
    public Label? FlyerText => Flyer?.Find("SysBtn/Text")?.GetComponent<Label>();

    /// <summary>The area's systems, in the order of their buttons; several may share one.</summary>
    public List<SysConfig> Systems { get; } = [];

    /// <summary>The area's buttons by id.</summary>
    public Dictionary<uint, UISysConfigBtn> Buttons { get; } = [];

    private bool HasGroups => Pos is ESysBtnPos.SYS_TRBTN_POS or ESysBtnPos.SYS_TL_POS;

    /// <summary>The parent of a system's button; null if its group is missing.</summary>
    public Transform? ParentOf(SysConfig system) => HasGroups ? Root?.Find(system.SubPos.ToString(CultureInfo.InvariantCulture)) : Root;

    public void ResetFlyer()
    {
        if (!Flyer.IsAlive())
            return;
        Flyer.SetParent(_flyerHome);
        Flyer.Rect?.AnchoredPosition = _flyerPlace;
        Flyer.SetShown(false);
        Flyer.LocalScale = Vector3.One;
    }

    /// <summary>Where the middle of a hidden button will be once it shows, from its parent's upper left corner.</summary>
    public Vector2 FuturePlace(UISysConfigBtn button, uint group, RectTransform parent)
    {
        var grid = parent.GetComponent<GridLayoutGroup>();
        var cell = grid?.CellSize ?? new Vector2(UsualCell);
        var gap = grid?.Spacing ?? Vector2.Zero;
        var perRow = grid is not null && cell.X + gap.X > 0 ? (int)(parent.SizeDelta.X / (cell.X + gap.X)) : 0;
        var size = parent.Rect.Size;
        var before = Buttons.Values.Count(other =>
            other.CurrentState != UISysConfigBtn.SysState.NotOpen && other.m_SortIndex < button.m_SortIndex
            && (!HasGroups || other.m_SubPos == group));

        Vector2 FromLeft(int column, int row) =>
            (cell * new Vector2(column + 0.5f, row + 0.5f) + gap * new Vector2(column, row)) * new Vector2(1, -1);
        Vector2 FromRight(int column, int row) => FromLeft(column, row) * new Vector2(-1, 1) + new Vector2(size.X, 0);

        var line = grid?.ConstraintCount ?? 1;
        switch (Pos)
        {
            case ESysBtnPos.SYS_LBBTN_POS when Const.IsPCRelease:
                // Rows count from the bottom, and the fold button takes the first cell.
                var (pcRow, pcColumn) = Math.DivRem(before + 1, line);
                return new Vector2(size.X - cell.X * (pcColumn + 0.5f) + gap.X * pcColumn, -FromLeft(0, pcRow).Y - size.Y);
            case ESysBtnPos.SYS_LBBTN_POS:
                return FromRight(before / line, before % line);
            case ESysBtnPos.SYS_TRBTN_POS:
                return FromRight(before % Math.Max(perRow, 1), before / Math.Max(perRow, 1));
            case ESysBtnPos.SYS_RIGHT_POS:
                return FromRight(before, 0);
            default:
                return perRow == 0 ? FromLeft(before, 0) : FromLeft(before % perRow, before / perRow);
        }
    }
}
