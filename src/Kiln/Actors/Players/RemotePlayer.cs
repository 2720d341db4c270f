using System.Numerics;
using Hearth;
using zr;

/// <summary>Another player in view: it follows the server, and its plate says who may attack whom.</summary>
[ScriptVisible]
public class RemotePlayer : Player
{
    private const int FrameWidth = 130;
    private const float CorpseSeconds = 5;

    /// <summary>Position of the mark of a dangerous player, beside a framed name and beside a plain one.</summary>
    private static readonly Vector3 _markBesideFrame = new(-80, 2, 0), _markBesideName = new(-60, 2, 0);

    /// <summary>Points to the player while he is off screen; only in the dead space.</summary>
    /// <remarks>Not if he is behind the camera and his mirrored place is on the screen.</remarks>
    private TargetGuideBehavior? _guide;

    public override void InitAOIData(UnitCacheInfo info)
    {
        base.InitAOIData(info);
        ActorManager.Instance?.PlayerSet[info.UnitID] = this;
    }

    public override void InitBehaviors()
    {
        if (SceneHelp.Instance.IsInDeadSpaceInstance)
        {
            _guide = new TargetGuideBehavior(this);
            _guide.SetStyle(new UI3DTargetGuide.StyleInfo { EllipseRadius1 = 110, EllipseRadius2 = 90 });
            AddBehavior(_guide);
        }
        base.InitBehaviors();
    }

    public override void InitCtrl()
    {
        base.InitCtrl();
        AttackCtrl!.SetRole(sends: false, receives: true);
        AttackCtrl.IsUseMP = AttackCtrl.IsUseCD = false;
        BeattackedCtrl!.SetRole(sends: true, receives: true);
        MoveCtrl!.SetRole(sends: false, receives: true);
    }

    public override void AfterCreate()
    {
        base.AfterCreate();
        NameSceneObject("RemotePlayer");
    }

    public override void OnResLoaded()
    {
        base.OnResLoaded();
        ClientEventMgr.FireWith(ClientEvent.CE_REMOTEPLAYER_CREATED, this);
    }

    public override void Update()
    {
        base.Update();
        if (_guide != null && Game.Instance.MainCamera is { } camera && Trans is { } place)
            _guide.EnableBehaviors(!camera.PixelRect.Contains(camera.WorldToScreen(place.Position).AsVector2()));
    }

    public override bool Kill()
    {
        var died = base.Kill();
        if (IsOtherPlayerAtWorldBoss)
        {
            SetNameLayoutVisiable(false);
            ActorManager.Instance?.DestroyCorpse(this, CorpseSeconds);
        }
        return died;
    }

    /// <summary>Only ever removes an AI: other players never get one.</summary>
    public override void ActiveAI(bool active)
    {
        if (!IsResLoaded)
            GameDebug.LogError("modle is null");
        else if (!active)
            SetAI(null);
    }

    public override void SetNameStyle()
    {
        var rules = PKModeManagerEx.Instance;
        var showTips = false;
        var style = NewNameStyle();
        style.SpritName = "Main@PKCan";
        style.SpriteWidth = FrameWidth;
        style.IsShowBg = rules.IsLocalPlayerCanAttackActor(this, ref showTips);
        style.IsShowBgPreHead = rules.IsActorCanAttackLocalPlayer(this, ref showTips);
        style.BgPreHeadOffset = style.IsShowBg ? _markBesideFrame : _markBesideName;
        style.IsEnemyRelation = !rules.IsFriendRelation(Game.Instance.GetLocalPlayer(), this);
        SetShowBar(style, WantsHpBar);
        NamePlate?.SetStyle(style);
    }
}
