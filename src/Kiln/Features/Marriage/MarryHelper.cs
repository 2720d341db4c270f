using Hearth;
using zr.ui.wui;

namespace zr;

/// <summary>The way to the person who holds weddings, and what the scripts know about the couple.</summary>
[ScriptVisible]
public static class MarryHelper
{
    private const string Window = "UIMarryNPCWindow";

    /// <summary>The map and the level node of the person who holds weddings.</summary>
    private static List<uint> Person => GameConstHelper.GetUintList("GAME_MARRY_NPC");

    /// <summary>Leads the player to the person who holds weddings. In a world without one, the wedding window opens at once.</summary>
    public static void GotoMarryNpcGuide()
    {
        TargetPathManager.KeepAutoFightForExitPrompt();
        InstanceManager.Instance.IsAutoFighting = false;
        TaskManager.Instance.NavigatingTask = null;
        if (Person is [var map, var node, ..])
            TargetPathManager.Instance.GoToNpcPos(map, node, null, 0);
        else
            UIManager.Instance.ShowSysWindow(Window);
    }

    public static bool CanJumpToMarryScene(bool needTips)
    {
        var needed = Person is [var map, ..] ? InstanceHelper.GetInstanceNeedRoleLevel(map) : 0;
        if (LocalPlayerManager.Instance.LocalActorAttribute is not { } player || player.Level >= needed)
            return true;
        if (needTips)
            UINotice.Instance.ShowMessage(string.Format(TextHelper.GetConstText("MARRIAGE_LEVEL_NOT_ENOUGH"), needed));
        return false;
    }

    /// <summary>True if the person has opened the wedding window.</summary>
    public static bool ProcessTouchMarryNpc(NpcPlayer npcPlayer)
    {
        if (!NpcHelper.NpcCanOpenMarryWin(npcPlayer.NodeId))
            return false;
        UIManager.Instance.ShowSysWindow(Window);
        return true;
    }

    /// <summary>The couple's vocations; 0 if the scripts do not say.</summary>
    public static void GetWeddingCoupleJobs(out uint job1, out uint job2) => (job1, job2) = AskPair<uint>("WeddingMgr_GetCoupleJobs");

    public static void GetWeddingCoupleGender(out byte gender1, out byte gender) => (gender1, gender) = AskPair<byte>("WeddingMgr_GetCoupleGender");

    private static (T, T) AskPair<T>(string function) where T : struct
    {
        var scripts = LuaScriptMgr.Instance;
        return scripts.CallLuaFunction_return(scripts.Lua?.Global, function, [], [typeof(T), typeof(T)]) is [var first, var second, ..]
            ? (first as T? ?? default, second as T? ?? default)
            : default;
    }
}
