using System.Numerics;
using zr;

namespace Loom.Runtime;

/// <summary>Plays a cut-scene, then may move the player or enter another instance. The graph does not wait for it.</summary>
public class PlayTimelineAction : IAction
{
    public uint TimelineId;

    /// <summary>0 to stay in this instance.</summary>
    public uint EnterInstanceIdWhenFinished;

    /// <summary>Zero to stay in place.</summary>
    public Vector3 LocalPlayerPosWhenFinished;

    private Actor? MovedPlayer => LocalPlayerPosWhenFinished == Vector3.Zero ? null : Game.Instance.GetLocalPlayer();

    protected override void Run()
    {
        if (TimelineId == GameConstHelper.GetUint("GAME_OPENING_TIMELINE_ID") && !TimelineManager.Instance.ShouldPlayOpenningTimeline())
        {
            GameDebug.LogError("Error!!! Opening timeline have played!!!");
            Finish();
            return;
        }

        if (MovedPlayer is { } player)
        {
            player.Halt();
            player.MoveCtrl?.SendFly(LocalPlayerPosWhenFinished);
            player.ShowTextBehaviors(false);
        }

        TimelineManager.Instance.Play(TimelineId, Finish);
    }

    private void Finish()
    {
        if (MovedPlayer is { } player)
        {
            player.SetPosition(LocalPlayerPosWhenFinished);
            player.ShowTextBehaviors(true);
        }

        if (EnterInstanceIdWhenFinished != 0)
        {
            TargetPathManager.Instance.StopPlayerAndReset();
            SceneHelp.JumpToScene(EnterInstanceIdWhenFinished);
        }

        ClientEventMgr.Fire(ClientEvent.CE_PLAY_TIME_LINE_AUCTION_DONE);
    }
}

/// <summary>Loads a cut-scene in advance.</summary>
public class PreloadTimelineAction : IAction
{
    public uint TimelineId;

    protected override void Run() => TimelineManager.Instance.Preload(TimelineId, null);
}
