using System.Numerics;
using Hearth;

namespace zr.ui.wui;

/// <summary>The panel for one other player: the selected one, or otherwise the last foe while they fight and the foe is near.</summary>
[ScriptVisible]
public class UIPlayerHpBarBehaviour : IUIBehaviour
{
    /// <summary>From this full life on, numbers are shortened.</summary>
    private const long LongNumber = 100_000_000;
    private const long TenThousand = 10_000, Million = 1_000_000;

    private readonly Subscriptions _events = new();
    private SceneObject? _panel;
    private Slider? _life;
    private Label? _lifeText;
    private ActorComp? _shown;
    private ActorComp? _lastFoe;

    private Actor? Shown => _shown.IsAlive() ? _shown.BindActor : null;

    public override void InitBehaviour()
    {
        _panel = Window?.FindChild("PlayerHpBar");
        _panel.SetShown(false);
        _life = _panel.FindPart<Slider>("ScoreSlider");
        _lifeText = _panel.FindPart<Label>("HpText");
        _panel.FindPart<Button>("PlayerIconImageTouch")?.Clicked.Add(OnClickPlayerBtn);
        _events.Add(OnSelectActorChange, ClientEvent.CE_SELECTACTOR_CHANGE, ClientEvent.CE_SELECTACTOR_WHEN_CAST_SKILL);
        _events.Add(AddOneEnemy, ClientEvent.CE_LOCAL_PLAYER_ADD_ENEMY);
        _events.Add(OnExchangePVPState, ClientEvent.CE_LOCAL_PLAYER_EXCHANGE_PVP_STATE);
        _events.Add(OnLeaveAOI, ClientEvent.CE_LEAVEAOI);

        // Actors of the last map left without an event.
        _events.Add(_ => Refresh(), ClientEvent.CE_FINISH_SWITCHSCENE);
        ClientEventManager<ClientEvent>.Instance.SubscribeClientEvent(ClientEvent.EC_ACTOR_HP_CHANGE, OnActorHpChange);
        base.InitBehaviour();
    }

    public override void EnableBehaviour(bool isEnable)
    {
        base.EnableBehaviour(isEnable);
        if (!isEnable)
            _shown = null;
        Refresh();
    }

    public override void DestroyBehaviour()
    {
        _events.Clear();
        ClientEventManager<ClientEvent>.Instance.UnsubscribeClientEvent(ClientEvent.EC_ACTOR_HP_CHANGE, OnActorHpChange);
        (_panel, _shown) = (null, null);
        base.DestroyBehaviour();
    }

    public void OnSelectActorChange(CEventBaseArgs? args)
    {
        var selected = args.SelectedActor();
        if (_panel is null || selected is null && _shown is null || selected is not null && Shown?.UID.Equals(selected.UID) == true)
            return;
        if (selected is not null && selected.IsClientModel() && selected.CanBeChoosed())
            UINotice.Instance.ShowMessage(TextHelper.GetConstText("SCENE_ROBOT_CAN_NOT_BE_CHOOSED"), false);
        Refresh();
    }

    public void OnExchangePVPState(CEventBaseArgs? args) => Refresh();

    public void AddOneEnemy(CEventBaseArgs? args)
    {
        if (args?.arg is not UnitID id)
            return;
        if (ActorManager.Instance?.GetActor(id) is { } foe && IsOtherPlayer(foe))
            _lastFoe = foe.GetActorComp();
        Refresh();
    }

    public void OnLeaveAOI(CEventBaseArgs? args)
    {
        if (args?.arg is not uint id || id != _lastFoe?.BindActor?.UID.obj_idx)
            return;
        _lastFoe = null;
        Refresh();
    }

    public void OnActorHpChange(ClientEventBaseArgs? args)
    {
        if (Shown is { } player && args.CheckIsAbout(player))
            ShowLife(player);
    }

    public void OnClickPlayerBtn()
    {
        if (Shown is { IsDestroy: false } player && player.GetModel() is { } model)
            ClientEventMgr.FireWith(ClientEvent.CE_CLICKPLAYER_INFO, model);
    }

    private static bool IsOtherPlayer(Actor? actor) => actor is { IsDestroy: false, IsLocalPlayer: false } && actor.IsPlayer();

    private void Refresh()
    {
        if (InstanceManager.Instance.Rules is { m_HidePvpHpBar: true })
        {
            _panel.SetShown(false);
            return;
        }
        var chosen = Choose();
        if (chosen is not null && chosen == _shown)
            return;
        _shown = chosen;
        _panel.SetShown(Shown is not null);
        if (Shown is { } player)
            Fill(player);
    }

    private ActorComp? Choose()
    {
        if (Game.Instance.GetLocalPlayer() is not { IsDestroy: false, AttackCtrl: { } attack } self)
            return null;
        if (attack.CurSelectActor is { } selected && IsOtherPlayer(selected.BindActor))
            return selected;
        if (!PKModeManagerEx.Instance.IsPVPBattleState || _lastFoe?.BindActor is not { IsDestroy: false, transform: { } foe })
            return null;
        return self.transform is { } own && Vector3.Distance(own.Position, foe.Position) < attack.LeaveRange ? _lastFoe : null;
    }

    private void Fill(Actor player)
    {
        _panel.FindPart<Label>("NameText")?.Text =
            InstanceManager.Instance.Rules is { m_replace_name: { Length: > 0 } standIn } ? standIn : player.UserName;
        if (_panel.FindPart<Label>("HonorIcon") is { } honour)
            honour.SetShown(DBManager.Instance.GetDB<DBHonor>()?.GetHonorIcon(player.Honor) is not null && honour.WriteHonour(player.Honor));
        ShowLife(player);

        var look = player.mAvatarCtrl?.GetLatestAvatartProperty();
        var picture = RoleHelp.GetPlayerIconName(
            ActorHelper.TypeIdToRoleId(player.ActorId), (byte)player.SexType, player.TransferLv, look?.HairId ?? 0);
        var isPeak = TransferHelper.IsPeak(player.Level, out var level, player.TransferLv);
        _panel.FindPart<UIRoleHeadWidget>("RoleHeadItem")?.SetRoleHeadItem(
            Window?.LoadSprite(picture), look?.FashionPhotoFrameId ?? 0, (int)level, isPeak);
    }

    private void ShowLife(Actor player)
    {
        _life?.Value = player.HpPercent;
        var life = Math.Min(player.CurLife, player.FullLife);
        if (player.FullLife < LongNumber)
        {
            _lifeText?.Text = $"{life}/{player.FullLife}";
            return;
        }
        const string Millions = "NUMBER_MILLIONS";
        var (size, key) = UIWidgetHelp.CountsInTenThousands(unless: Millions) ? (TenThousand, "TEN_THOUSAND") : (Million, Millions);
        var unit = TextHelper.GetConstText(key);
        _lifeText?.Text = $"{life / size}{unit}/{player.FullLife / size}{unit}";
    }
}
