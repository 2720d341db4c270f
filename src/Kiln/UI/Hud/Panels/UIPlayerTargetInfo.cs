using System.Globalization;
using System.Numerics;
using Hearth;
using zr;

/// <summary>A button with level and vocation of the last clicked player; it opens more about that player.</summary>
[ScriptVisible]
public class UIPlayerTargetInfo : Behaviour
{
    /// <summary>Distance in world units beyond which the player is forgotten.</summary>
    private const float Reach = 12;

    private SceneObject? _target;

    public void OnClickPlayer(CEventBaseArgs? args)
    {
        if (SceneHelp.Instance.IgnoreClickPlayer || args?.arg is not SceneObject clicked)
            return;
        if (ActorHelper.GetActorComp(clicked)?.BindActor is not { } player || player.IsDead() || player.IsLocalPlayer)
            return;
        this.FindPart<Label>("LvText")?.Text = player.Level.ToString(CultureInfo.InvariantCulture);
        var vocation = ((int)player.VocationID).ToString(CultureInfo.InvariantCulture);
        var icons = this.FindPart("IconImage");
        for (var i = 0; i < icons?.ChildCount; i++)
            icons.GetChild(i).SetShown(icons.GetChild(i).Name == vocation);
        Hold(clicked);
    }

    protected override void OnCreated()
    {
        ClientEventMgr.Instance.SubscribeClientEvent(ClientEvent.CE_CLICKPLAYER, OnClickPlayer);
        GetComponent<Button>()?.Clicked.Add(AskForDetails);
        Hold(null);
    }

    protected override void OnUpdate()
    {
        if (!_target.IsAlive()
            || Game.Instance.GetLocalPlayer()?.transform is { } self && Vector3.Distance(self.Position, _target.Transform.Position) > Reach)
            Hold(null);
    }

    protected override void OnDestroyed()
    {
        ClientEventMgr.Instance.UnsubscribeClientEvent(ClientEvent.CE_CLICKPLAYER, OnClickPlayer);
        GetComponent<Button>()?.Clicked.RemoveAll();
    }

    private void Hold(SceneObject? target)
    {
        _target = target;
        this.SetShown(target is not null);
    }

    private void AskForDetails()
    {
        if (_target.IsAlive())
            ClientEventMgr.FireWith(ClientEvent.CE_CLICKPLAYER_INFO, _target);
    }
}
