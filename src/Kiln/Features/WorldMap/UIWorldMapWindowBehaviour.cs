using System.Numerics;
using Hearth;

namespace zr.ui.wui;

/// <summary>The world map: a point for each place on a picture that scrolls, with marks for the player and his team.</summary>
/// <remarks>Points, marks and the bubble are children of the picture, whose pivot is its lower left corner.</remarks>
[ScriptVisible]
public partial class UIWorldMapWindowBehaviour : IUIBehaviour
{
    private const int SpareTeamMarks = 2;

    /// <summary>Offsets from the middle of a point's button.</summary>
    private static readonly Vector3 _toPlayerMark = new(60, -45, 0), _toTeamMark = new(60, 15, 0);

    private readonly List<SceneObject> _teamMarks = [];
    private SceneObject? _playerMark;
    private SceneObject? _teamMarkTemplate;
    private ScrollView? _scroll;

    /// <summary>Map and transfer level that the player's mark shows; null before it is placed.</summary>
    private (uint Map, uint Transfer)? _marked;

    public RawImage? MapTexture { get; private set; }

    public override void InitBehaviour()
    {
        MapTexture = Window!.FindChild<RawImage>("MapTexture");
        _scroll = Window.FindChild<ScrollView>("ScrollView");
        _playerMark = Window.FindChild("LocalPlayer");
        _teamMarkTemplate = Window.FindChild("TeamPoint");
        _teamMarkTemplate?.SetActive(false);
        FindTips();
        ClientEventMgr.Instance.SubscribeClientEvent(ClientEvent.CE_TEAM_INFO_CHANGED, OnTeamChanged);
        if (_teamMarkTemplate is not null)
            UIResourceManager.Instance.InitPool(_teamMarkTemplate, SpareTeamMarks, PoolInflationType.DOUBLE);
        BindPoints();
        _playerMark?.Transform.SetAsLastSibling();
        base.InitBehaviour();
    }

    public override void EnableBehaviour(bool isEnable)
    {
        HideUnlocking();
        base.EnableBehaviour(isEnable);
        if (!isEnable)
            return;
        LostNotEnterTips(null);
        UpdatePlayerPos();
        UpdateTeamMarks();
    }

    public override void UpdateBehaviour()
    {
        UpdatePlayerPos();
        SetMapIconState(force: false);
    }

    public override void DestroyBehaviour()
    {
        _catcher?.onPointerDown -= LostNotEnterTips;
        ClientEventMgr.Instance.UnsubscribeClientEvent(ClientEvent.CE_TEAM_INFO_CHANGED, OnTeamChanged);
        base.DestroyBehaviour();
    }

    /// <summary>Scrolls the point of that map into the middle.</summary>
    public void GoToScene(uint sceneId)
    {
        if (_points.TryGetValue(sceneId, out var point) && _scroll is not null)
            MapTexture?.Transform.Rect!.AnchoredPosition = _scroll.Viewport.Rect.Size / 2 - point.Transform.LocalPosition.AsVector2();
    }

    /// <summary>Moves the mark and the map only after a change, so that the map stays where the player has dragged it.</summary>
    private void UpdatePlayerPos()
    {
        var now = (Map: SceneHelp.Instance.CurSceneID, Transfer: (uint)TransferHelper.GetTransferLevel());
        if (_marked == now)
            return;
        _marked = now;
        var point = _points.GetValueOrDefault(now.Map);
        _playerMark?.SetActive(point is not null);
        if (point is null)
            return;

        _playerMark?.Transform.LocalPosition = PlaceOf(point) + _toPlayerMark;
        var player = LocalPlayerManager.Instance.LocalActorAttribute;
        var hair = Game.Instance.GetLocalPlayer()?.mAvatarCtrl?.GetLatestAvatartProperty()?.HairId ?? 0;
        Window!.FindChild<UIRoleHeadWidget>(_playerMark, "RoleHeadItem")
            ?.SetRoleHeadItem(Window.LoadSprite(RoleHelp.GetPlayerIconName(player.Vocation, player.Gender, now.Transfer, hair)));
        GoToScene(now.Map);
    }

    private void OnTeamChanged(CEventBaseArgs? args)
    {
        if (IsEnable)
            UpdateTeamMarks();
    }

    /// <summary>Marks the points of members who are on other maps of this server.</summary>
    private void UpdateTeamMarks()
    {
        var pools = UIResourceManager.Instance;
        _teamMarks.ForEach(pools.ReturnObjectToPool);
        _teamMarks.Clear();
        if (_teamMarkTemplate is not { } template)
            return;

        foreach (var member in TeamManager.Instance.TeamMembers)
        {
            var uuid = member.brief?.uuid ?? 0;
            if (member.dungeon_id == _marked?.Map || ActorHelper.IsLocalPlayer(uuid) || !SpanServerManager.Instance.IsInSameServer(uuid))
                continue;
            if (!_points.TryGetValue(member.dungeon_id, out var point) || pools.GetObjectFromPool(template, true, SpareTeamMarks) is not { } mark)
                continue;

            mark.Transform.SetParent(template.Transform.Parent, false);
            (mark.Transform.LocalPosition, mark.Transform.LocalScale) = (PlaceOf(point) + _toTeamMark, template.Transform.LocalScale);
            _teamMarks.Add(mark);
        }
    }

    /// <summary>Place of the point's button on the picture.</summary>
    private Vector3 PlaceOf(SceneObject? point) => point is not null && MapTexture is not null && Window!.FindChild(point, ButtonName) is { } button
        ? MapTexture.Transform.PointToLocal(button.Transform.Position)
        : Vector3.Zero;
}
