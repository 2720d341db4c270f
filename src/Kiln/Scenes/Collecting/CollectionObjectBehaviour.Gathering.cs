using Net;

namespace zr.Dungeon;

/// <remarks>The gathering itself: the client runs the bar, the server decides the result.</remarks>
public partial class CollectionObjectBehaviour
{
    private const string GatherAnimation = "action_1";

    private bool IsBonfire => Class == CollectionClass.GuildBonfire;

    private bool IsServerBossBox => Class is CollectionClass.BigServerBossBox or CollectionClass.LittleServerBossBox;

    /// <param name="showPauseTips">Shows a tip that gathering pauses auto-fight.</param>
    public void StartInteract(bool showPauseTips)
    {
        if (!ClassAllowsStart() || Game.Instance.GetLocalPlayer() is not { } player)
            return;

        if (_row.Mode == ECollectMode.Click)
            Things.HideCollectionBar(_id);
        HideButton();
        if (_row.Seconds == 0)
        {
            // Whoever only touched the thing walks on: he may be on his way to somewhere else.
            if (_row.Mode == ECollectMode.Touch)
                Finish();
            else
                SendFinishCollect();
            return;
        }

        TargetPathManager.Instance.StopPlayerAndReset(setAutoFightingFalse: false);
        InstanceManager.Instance.PauseAutoFighting(showPauseTips);

        // Before the animation starts, since ending an earlier gathering stops the player.
        InterruptCollect(false);
        IsCollecting = true;

        // The bar already runs while a rider dismounts, and may even end first.
        player.OnFoot(() => player.BeginInteraction(GatherAnimation), isStillWanted: () => IsCollecting);
        Watch(player);
        CommonSliderHelper.Start((int)_row.Seconds, "", _row.Picture, SendInterruptCollect, SendFinishCollect, canBeInterruptedWhenBeAttacked: false);
        SendStartInteract();
    }

    public void SendStartInteract() => NetClient.CrossClient.Send(new C2SNwarBarReadStart { bar_id = _id });

    public void SendFinishCollect()
    {
        Finish();
        Game.Instance.GetLocalPlayer()?.Halt();
    }

    public void SendInterruptCollect()
    {
        NetClient.CrossClient.Send(new C2SNwarBarReadAbort { bar_id = _id });
        IsCollecting = false;
    }

    /// <param name="executeCallback">Also notifies the server.</param>
    public void InterruptCollect(bool executeCallback)
    {
        if (!IsCollecting)
            return;

        CommonSliderHelper.Interrupt(executeCallback);
        IsCollecting = false;
        Game.Instance.GetLocalPlayer()?.Halt();
    }

    public void OnLocalPlayerBeInterrupted(CEventBaseArgs? args)
    {
        if (_row.IsBrokenOffByBlows)
            InterruptCollect(false);
    }

    /// <summary>Ends the gathering if another player was quicker.</summary>
    public void HandleBarDisappear(uint id)
    {
        if (id != _id || !IsCollecting)
            return;

        if (Class == CollectionClass.GuildMine)
            Tip("GUILD_LEAGUE_MINE_IS_COLLECTED");
        else if (IsServerBossBox)
            Tip("SERVER_BOSS_COLLECT_FAIL", _row.HeadName);
        InterruptCollect(false);
    }

    /// <summary>Allowed unless the scripts refuse; they show their own tips.</summary>
    public bool CheckCanGetServerBossBox(bool showTips) =>
        LuaScriptMgr.Instance.Ask<bool?>("ServerBossManager_CheckCanGetBox", _excelId, showTips) ?? true;

    public bool GuildBonfireCheckCanMeat(bool showTips)
    {
        var limit = GameConstHelper.GetUint("GAME_GUILD_FIRE_MAX_MEAT_NUM");
        if (LuaScriptMgr.Instance.Ask<uint>("GuildBonfireDataManager_GetMeatNum") < limit)
            return true;

        if (showTips)
            Tip("GUILD_FIRE_GET_MEAT_REACH_MAX", limit);
        return false;
    }

    private void Finish()
    {
        NetClient.CrossClient.Send(new C2SNwarBarReadFinish { bar_id = _id });
        IsCollecting = false;
        if (_row.DisappearsWhenGathered)
        {
            Things.RemoveCollectionObject((int)_id);
            CollectionObjectManager.AnnounceCount();
        }
    }

    /// <summary>Checks the rules of the thing's class, and shows the player why it refuses.</summary>
    private bool ClassAllowsStart()
    {
        if (!IsBonfire || !HostLuaBridge.BagIsFull(1, GameConst.GIVE_TYPE_GOODS))
            return !IsServerBossBox || CheckCanGetServerBossBox(true);

        Tip("BAG_IS_FULL");
        return false;
    }

    private void OnGathered(S2CNwarBarReadFinish message)
    {
        if (message.bar_id != _id)
            return;

        DoneTimes = message.col_times;
        var byLocalPlayer = ActorHelper.IsLocalPlayer(message.uuid);
        var held = Things.GetCollectionObject((int)_id);
        if (byLocalPlayer || held?.IsInterruptCollectWhenOtherFinish() != false)
            InterruptCollect(false);

        _owner?.ShowWhatIsLeft(_maxTimes, DoneTimes);
        if (byLocalPlayer && held != null && _row.GoesOnByItself && DoneTimes < _maxTimes)
            StartInteract(false);
    }

    private void OnRefused(S2CNwarBarReadFail message)
    {
        if (message.bar_id == _id)
            InterruptCollect(false);
    }

    private void OnDisappeared(S2CNwarBarDisappear message) => HandleBarDisappear(message.bar_id);

    private static void Tip(string key, params object[] values) =>
        UINotice.Instance.ShowMessage(string.Format(TextHelper.GetConstText(key), values));
}
