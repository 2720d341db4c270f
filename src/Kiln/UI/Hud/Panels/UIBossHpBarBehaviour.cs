using Hearth;

namespace zr.ui.wui;

/// <summary>The panel for the selected boss, with its life in layers.</summary>
[ScriptVisible]
public class UIBossHpBarBehaviour : IUIBehaviour
{
    private static bool _isAnyShown;

    private readonly Subscriptions _events = new();
    private SceneObject? _panel;
    private LayeredLifeBar? _bar;
    private EvilValueView? _evil;
    private ActorComp? _boss;
    private bool _isShown;

    static UIBossHpBarBehaviour() => Kiln.Singletons.Register(() => _isAnyShown = false);

    private Actor? Boss => _boss.IsAlive() ? _boss.BindActor : null;

    public static void SetShowBossHp(bool isShown)
    {
        _isAnyShown = isShown;
        UpdateHpBar();
    }

    /// <summary>Tells the main display whether to make room for the panel.</summary>
    public static void UpdateHpBar() =>
        ClientEventMgr.FireWith(ClientEvent.CE_MAINMAP_STATE_CHANGED, _isAnyShown ? "Battle" : "Normal");

    public override void InitBehaviour()
    {
        _panel = Window?.FindChild("BossHpBar");
        _panel.SetShown(false);
        SetShowBossHp(_isShown = false);
        _bar = new LayeredLifeBar(_panel);
        _evil = new EvilValueView(_panel.FindPart("BossEvilPanel"), _panel.FindPart<Label>("EvilValue"));
        _events.Add(OnSelectActorChange, ClientEvent.CE_SELECTACTOR_CHANGE, ClientEvent.CE_SELECTACTOR_WHEN_CAST_SKILL);
        _events.Add(OnBattleStatusChange, ClientEvent.CE_BATTLESTATUS_CHANGE);
        ClientEventManager<ClientEvent>.Instance.SubscribeClientEvent(ClientEvent.EC_ACTOR_HP_CHANGE, OnActorHpChange);
        base.InitBehaviour();
    }

    public override void UpdateBehaviour()
    {
        if (Boss is null)
            ShowPanel(false);
        else
            _bar?.Step();
    }

    public override void EnableBehaviour(bool isEnable)
    {
        base.EnableBehaviour(isEnable);
        SetShowBossHp(_isShown);
    }

    public override void DestroyBehaviour()
    {
        _events.Clear();
        ClientEventManager<ClientEvent>.Instance.UnsubscribeClientEvent(ClientEvent.EC_ACTOR_HP_CHANGE, OnActorHpChange);
        (_panel, _boss) = (null, null);
        base.DestroyBehaviour();
    }

    public void OnSelectActorChange(CEventBaseArgs? args)
    {
        if (_panel is null)
            return;
        if (args.SelectedActor() is not { } selected || !selected.IsBoss())
        {
            _boss = null;
            ShowPanel(false);
        }
        else if (Boss?.UID.Equals(selected.UID) != true)
        {
            ShowPanel(true);
            _boss = (ActorComp)args!.arg!;
            Fill(selected);
        }
    }

    public void OnBattleStatusChange(CEventBaseArgs? args)
    {
        if (args?.arg is true && Game.Instance.GetLocalPlayer()?.AttackCtrl?.CurSelectActor is { } selected)
            OnSelectActorChange(new CEventBaseArgs(selected));
    }

    public void OnActorHpChange(ClientEventBaseArgs? args)
    {
        if (Boss is { } boss && args.CheckIsAbout(boss))
            _bar?.MoveTo(boss.CurLife, boss.FullLife);
    }

    private void ShowPanel(bool isShown)
    {
        if (_panel is null || isShown == _isShown)
            return;
        _panel.SetShown(isShown);
        SetShowBossHp(_isShown = isShown);
    }

    private void Fill(Actor boss)
    {
        _evil?.Show(boss.ActorId);
        if (DBManager.Instance.GetDB<DBActor>()?.GetData(boss.ActorId) is not { } row)
        {
            GameDebug.LogError("Record does't exist. npcID:" + boss.ActorId);
            GameDebug.LogError("actorData == null, ActorID:" + boss.ActorId);

            // The panel would still show the previous boss.
            ShowPanel(false);
            return;
        }
        StartBar(boss, row.hp_bar_count);
        _panel.FindPart<Label>("LvText")?.Text = $"LV{boss.Level}";
        _panel.FindPart<Label>("BossNameText")?.Text = boss.Name;
        _panel.FindPart<Image>("BossIconImage").SetPicture(Window?.LoadSprite(RoleHelp.GetRoleIcon(boss.ActorId)));
    }

    private void StartBar(Actor boss, int layers)
    {
        if (boss.FullLife <= 0)
        {
            GameDebug.LogError($"mTargetComp.BindActor.FullLife is {boss.FullLife} (less than 0) ActorId = {boss.ActorId}");
            layers = 0;
        }
        else if (layers == 0)
        {
            GameDebug.LogError($"actor.ActorId = {boss.ActorId} actorData.hp_bar_count is {layers}");
            GameDebug.LogError($"mTargetHpImageList.Count is zero; ActorId = {boss.ActorId}");
        }
        _bar?.Start(boss.CurLife, boss.FullLife, layers);
    }
}
