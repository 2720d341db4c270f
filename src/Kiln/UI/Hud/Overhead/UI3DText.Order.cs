using System.Numerics;
using Hearth;
using zr;

/// <summary>What decides whether the plate gives way to cards and to other names.</summary>
public partial class UI3DText
{
    /// <summary>Metres by which things, and names that are hidden already, count as farther away.</summary>
    private const float PeopleFirst = 5, ShownFirst = 1;

    private float _distance;

    /// <summary>Whether the plate, when last placed, was parked because a card would cut it, or because it would cover another name.</summary>
    internal bool HasGivenWay { get; private set; }

    /// <summary>Set by <see cref="PlateOrder"/>: a name that comes first stands in the same place.</summary>
    internal bool IsBehindName { get; set; }

    /// <summary>What the rows covered when last placed, or would have covered; empty for a plate that cannot be seen in any case.</summary>
    internal Rect Area { get; private set; }

    /// <summary>The lower, the sooner the plate is shown; 0 for one that never gives way to other names.</summary>
    internal float Rank { get; private set; }

    /// <summary>The player's own name, his target's and what somebody says never give way, nor do drops, whose plates take taps.</summary>
    internal void DecideRank()
    {
        var givesWay = _actor is { IsLocalPlayer: false } && _actor != LockTargetManager.Instance.SelectActor && !IsSpeaking;
        Rank = givesWay ? _distance + (_actor is NpcPlayer { IsUsable: true } ? PeopleFirst : 0) + (IsBehindName ? ShownFirst : 0) : 0;
    }

    /// <summary>Leaves a name hidden behind others until the next decision. In a crowd, that is most of the names.</summary>
    protected override void OnLateUpdate()
    {
        if (!IsBehindName || !HasGivenWay)
            base.OnLateUpdate();
    }

    private bool IsSpeaking => _bubble is { SceneObject.ActiveSelf: true };

    /// <summary>The rows stand centred on their place.</summary>
    private Rect AreaAt(Vector3 place)
    {
        var (width, height) = (_layout?.PreferredWidth ?? 0, _layout?.PreferredHeight ?? 0);
        return new Rect(place.X - width / 2, place.Y, width, height);
    }
}
