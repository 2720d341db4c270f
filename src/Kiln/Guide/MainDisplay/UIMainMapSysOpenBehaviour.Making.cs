using System.Globalization;
using System.Numerics;
using Hearth;
using static zr.DBSysConfig;

namespace zr.ui.wui;

/// <summary>Makes the buttons from the table of systems.</summary>
public partial class UIMainMapSysOpenBehaviour
{
    private const uint BagButtonId = 37;

    /// <summary>Where a red point is added to a button without one, from the button's upper left corner.</summary>
    private static readonly Vector2 _redPointPlace = new(59, -21);
    private static readonly Vector3 _bagPointPlace = new(-21.68f, -16.15f, 0);

    /// <summary>Makes the buttons of one area.</summary>
    /// <param name="systems">The area's rows.</param>
    /// <param name="buttons">Takes the buttons.</param>
    /// <param name="root">Parent of the buttons whose group is missing.</param>
    /// <param name="areaIndex">0 for bottom left, 1 for top right, 2 for right, 3 for top left.</param>
    public void InitCreateSysBtn(List<SysConfig> systems, Dictionary<uint, UISysConfigBtn> buttons, Transform? root, byte areaIndex)
    {
        var area = _areas[(ESysBtnPos)(areaIndex + 1)];
        var rank = 1u;
        foreach (var system in systems)
        {
            var id = system.MainMapSysBtnId;
            if (id == NoButtonId || id != system.Id || buttons.ContainsKey(id) || _listedElsewhere.Contains(id))
                continue;
            var parent = area.ParentOf(system);
            if (parent is null)
                GameDebug.LogError("[InitCreateSysBtn] cannot find trans root, sub_pos: " + system.SubPos);
            if (MakeButton(area, system, parent ?? root, rank++) is { } button)
                buttons[id] = button;
        }
    }

    /// <summary>Makes another button for a system; it belongs to the caller.</summary>
    public UISysConfigBtn? CreateConfigBtn(SysConfig? system, Transform parent, uint sortIndex) =>
        system is null || system.MainMapSysBtnId == NoButtonId
            ? null
            : MakeButton(_areas.GetValueOrDefault(system.Pos) ?? _areas[ESysBtnPos.SYS_TRBTN_POS], system, parent, sortIndex);

    private UISysConfigBtn? MakeButton(SysButtonArea area, SysConfig system, Transform? parent, uint rank)
    {
        if (area.Template is null)
            return null;
        var copy = EngineObject.Clone(area.Template, parent);
        if (copy.Transform.Rect is { } rect)
            rect.AnchorMin = rect.AnchorMax = Vector2.UnitY;
        copy.Transform.LocalScale = Vector3.One;
        copy.Transform.LocalPosition = Vector3.Zero;

        var button = copy.GetOrAddComponent<UISysConfigBtn>();
        button.Init(
            system.MainMapSysBtnId, rank, system.SubPos, (uint)system.FixedPos, system.ShowBg, system.BtnText,
            Window?.LoadSprite(system.BtnSprite), OnClickBtn, system.IsMul, [system, copy]);
        copy.Name = system.MainMapSysBtnId.ToString(CultureInfo.InvariantCulture);
        copy.SetActive(true);

        var single = copy.Transform.Find("SysBtn");
        if (area.Pos == ESysBtnPos.SYS_TRBTN_POS && copy.Transform.Find("MulSysBtn") is { } multiple)
        {
            single.SetShown(system.IsMul == 0);
            multiple.SetShown(system.IsMul != 0);
        }
        if (single is not null)
            BindRedPoint(single, system.MainMapSysBtnId);
        if (UIGuildLeagueSysBtn.IsLeague(system.Id))
            copy.AddComponent<UIGuildLeagueSysBtn>().Init();
        foreach (var name in system.UIBehavior.Where(name => name.Length > 0))
            AddOwnBehaviour(copy, name);
        return button;
    }

    private void BindRedPoint(Transform form, uint key)
    {
        if (form.GetComponent<RedPoint>() is not { } point)
        {
            point = form.SceneObject.AddComponent<RedPoint>();
            (point.DeltaX, point.DeltaY) = (_redPointPlace.X, _redPointPlace.Y);
            point.RefreshPosAndScale();
        }
        point.PointKey = key;
        if (key != BagButtonId || Window?.FindChild("BagRedPoint") is not { } bagPoint)
            return;
        point.AssignRedPointObj = bagPoint;
        bagPoint.Transform.SetParent(form);
        bagPoint.Transform.LocalRotation = Quaternion.Identity;
        bagPoint.Transform.LocalScale = Vector3.One;
        bagPoint.Transform.Rect?.AnchoredPosition3D = _bagPointPlace;
    }

    /// <summary>Adds the component that a table entry names: a script module, or else a class of the game.</summary>
    /// <param name="entry">Begins with "#" if the script module is a class.</param>
    private static void AddOwnBehaviour(SceneObject button, string entry)
    {
        var isClass = entry[0] == '#';
        var name = isClass ? entry[1..] : entry;
        var isScript = LuaScriptMgr.Instance.Lua is not null && LuaScriptMgr.Instance.IsLuaScriptExist(name);
        if (isScript && isClass)
            button.AddComponent<LuaClassBehaviour>().Init(name);
        else if (isScript)
            button.AddComponent<LuaComp>().Init(name);
        else if (ClassRegistry.FindComponent(name) is { } type)
            button.AddComponent(type);
    }
}
