/*
 * Ties the rows of "data_world" to the map points in the window and keeps their look in step with
 * the player's level and main task. FindTips looks up the bubble and its click catcher; BindPoints
 * fills _points and forces a first update, after which SetMapIconState does work only if level or
 * task has changed. A click runs OnClickMap, which shows the unmet conditions, says that the
 * player is already there, or travels and closes the window. The lookups need Window to be set
 * first.
 */
using System.Globalization;
using System.Numerics;
using Hearth;

namespace zr.ui.wui;

/// <summary>The points: what each shows, and where a click on it leads.</summary>
public partial class UIWorldMapWindowBehaviour
{
    private const string WindowName = "UIWorldMapWindow";
    private const string ButtonName = "BgImage";

    /// <summary>Kinds of maps on which players can fight each other.</summary>
    private const uint UnsafeArea = 2, FreeFightArea = 3;

    /// <summary>
    /// Channels run from 0 to 1, so 155 of 255 becomes about 0.61.
    /// </summary>
    private static readonly Color _closedColor = new(155 / 255f, 123 / 255f, 93 / 255f, 1);
    /// <summary>
    /// Added to the place of the clicked point to get the bubble's local position.
    /// </summary>
    private static readonly Vector3 _toBubble = new(0, -190, 0);

    /// <summary>Points by map id, only for maps that the tables know.</summary>
    private readonly Dictionary<uint, SceneObject> _points = [];

    private SceneObject? _bubble;

    /// <summary>Covers everything while the bubble is shown, to catch clicks.</summary>
    private EventTriggerListener? _catcher;

    /// <summary>The player's level at the last update of the points.</summary>
    public uint LocalPlayerLevel { get; private set; }

    /// <summary>The main task at the last update of the points.</summary>
    public uint MaintaskId { get; private set; }

    /// <summary>
    /// Read live, whereas LocalPlayerLevel keeps the value of the last update.
    /// </summary>
    private static uint PlayerLevel => LocalPlayerManager.Instance.LocalActorAttribute.Level;

    /// <summary>
    /// A peak level is shown as the number that IsPeak returns, in a format of its own; any other
    /// level is shown unchanged.
    /// </summary>
    public static string GetPeakLvDesc(uint level) => TransferHelper.IsPeak(level, out var peakLevel, TransferHelper.AnyTransfer)
        ? string.Format(TextHelper.GetConstText("UI_PLAYER_PEAK_LEVEL_FORMAT"), peakLevel)
        : string.Format(TextHelper.GetConstText("LEVEL_FORMAT"), level);

    /// <summary>Travels to the map, or shows in a bubble what is still missing.</summary>
    public void OnClickMap(uint mapId)
    {
        if (DBInstance.Instance?.GetInstanceInfo(mapId) is not { } map)
            return;

        // Checked before the comparison with the current scene, so an unmet condition is reported
        // even for the map the player is on.
        if (WhatIsMissing(mapId, map.mNeedTaskId) is { } missing)
        {
            ShowBubble(_points.GetValueOrDefault(mapId), missing);
        }
        else if (mapId == SceneHelp.Instance.CurSceneID)
        {
            UINotice.Instance.ShowMessage(string.Format(TextHelper.GetConstText("ENTER_SAME_SCENE_TIPS"), map.mName));
        }
        else
        {
            SceneHelp.JumpToScene(mapId);
            UIManager.Instance.CloseSysWindow(WindowName);
        }
    }

    /// <summary>Does nothing: the panel whose button calls it is never shown.</summary>
    public void OnGotoNewMap()
    {
    }

    /// <summary>
    /// The pressed object is ignored; the parameter is there to fit onPointerDown. The catcher is
    /// hidden with the bubble, or it would go on taking clicks meant for the map.
    /// </summary>
    public void LostNotEnterTips(SceneObject? pressed)
    {
        _bubble?.SetActive(false);
        _catcher?.SceneObject.SetActive(false);
    }

    private void FindTips()
    {
        _bubble = Window!.FindChild("NotEnterTips");
        _catcher = EventTriggerListener.GetListener(Window.FindChild("NotEnterRoot"));
        _catcher?.onPointerDown += LostNotEnterTips;
        HideUnlocking();
    }

    private void HideUnlocking()
    {
        Window?.FindChild("OpenRoot")?.SetActive(false);
        Window?.FindChild("EF_ui_WorldMap_lock")?.SetActive(false);
    }

    private void BindPoints()
    {
        foreach (var row in DBManager.Instance.QuerySqliteTable<string>(GlobalConfig.DBFile, "data_world"))
        {
            // Rows whose id is not a number, or whose point the window lacks, are skipped.
            if (uint.TryParse(row["map_id"], CultureInfo.InvariantCulture, out var mapId) && Window!.FindChild(row["map_point_name"]) is { } point)
                Bind(mapId, point);
        }

        // Forced because level and task may equal the stored values, and the points just bound
        // would then not be updated.
        SetMapIconState(force: true);
    }

    private void Bind(uint mapId, SceneObject point)
    {
        // A map unknown to the tables gets the closed colour and loses its button and lock. It
        // stays out of _points, so later updates do not touch it.
        if (DBInstance.Instance?.GetInstanceInfo(mapId) is null)
        {
            point.GetComponent<Image>()?.Color = _closedColor;
            Show(point, ButtonName, false);
            Show(point, "Lock", false);
            return;
        }

        var clicked = Window!.FindChild<Button>(point, ButtonName)?.Clicked;
        // Handlers are removed first, so that binding a point again does not make one click run
        // OnClickMap twice.
        clicked?.RemoveAll();
        clicked?.Add(() => OnClickMap(mapId));
        _points[mapId] = point;
    }

    private void SetMapIconState(bool force)
    {
        // The first main task counts. With none in the list the stored id is kept, so a missing
        // task alone causes no update.
        var mainTask = TaskManager.Instance.GetTasksByType(GameConst.QUEST_MAIN) is [var task, ..] ? task.Define.Id : MaintaskId;
        if (!force && PlayerLevel == LocalPlayerLevel && mainTask == MaintaskId)
            return;

        (LocalPlayerLevel, MaintaskId) = (PlayerLevel, mainTask);
        foreach (var (mapId, point) in _points)
        {
            if (DBInstance.Instance?.GetInstanceInfo(mapId) is { } map)
                UpdateState(point, mapId, map);
        }
    }

    private void UpdateState(SceneObject point, uint mapId, DBInstance.InstanceInfo map)
    {
        var isOpen = MiniMapHelp.isMapOpen(mapId);
        // Writes the name vertically with a line break after each character: "AB" becomes
        // "A\nB\n". Runes keep characters made of two UTF-16 units whole.
        Window!.FindChild<Label>(point, "NameText")?.Text = string.Concat(map.mName.EnumerateRunes().Select(letter => $"{letter}\n"));
        // The colour follows isOpen, not a comparison of levels.
        Window.FindChild<Label>(point, "LevelText")?.Text = RedUnless(isOpen, GetPeakLvDesc(InstanceHelper.GetInstanceNeedRoleLevel(mapId)));
        point.GetComponent<Image>()?.Color = isOpen ? Color.White : _closedColor;
        Show(point, "Lock", !isOpen);
        Show(point, "State", isOpen);
        Show(point, "NoSafeArea", map.mPKType == UnsafeArea);
        Show(point, "FreePkArea", map.mPKType == FreeFightArea);
    }

    /// <summary>A line for each condition, red if it is not met; null if all are met.</summary>
    private static string? WhatIsMissing(uint mapId, uint task)
    {
        var level = InstanceHelper.GetInstanceNeedRoleLevel(mapId);
        // Task 0 means that the map needs no task.
        var (hasLevel, hasTask) = (PlayerLevel >= level, task == 0 || TaskHelper.MainTaskIsPassed(task));
        if (hasLevel && hasTask)
            return null;

        // A condition that is met is listed too. If level 50 and a task are needed, a player of
        // level 60 without the task sees the first line plain and the second red.
        var text = Condition("GAME_MAP_OPEN_TIPS", level, hasLevel);
        // The task's line gives the lowest level the task asks for, not its name.
        return task == 0 ? text : text + "\n" + Condition("GAME_MAP_FINISH_TASK_TIPS", (uint)TaskDefine.GetTaskRequestLevelMin(task), hasTask);
    }

    private static string Condition(string key, uint level, bool isMet) =>
        RedUnless(isMet, string.Format(TextHelper.GetConstText(key), GetPeakLvDesc(level)));

    private static string RedUnless(bool isMet, string text) => isMet ? text : $"<color=#ff0000>{text}</color>";

    private void ShowBubble(SceneObject? point, string text)
    {
        _bubble?.Transform.LocalPosition = PlaceOf(point) + _toBubble;
        _bubble?.SetActive(true);
        _catcher?.SceneObject.SetActive(true);
        // As last sibling the catcher lies above the objects beside it, so they cannot take the
        // click that should close the bubble.
        _catcher?.Transform.SetAsLastSibling();
        Window!.FindChild<Label>(_bubble, "Content")?.Text = text;
    }

    /// <summary>
    /// A point that lacks the part is left as it is, so points need not have all of them.
    /// </summary>
    private void Show(SceneObject point, string part, bool isShown) => Window!.FindChild(point, part)?.SetActive(isShown);
}
