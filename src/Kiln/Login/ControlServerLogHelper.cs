namespace zr;

/// <summary>The client of the operator's control server.</summary>
public partial class ControlServerLogHelper : Singleton<ControlServerLogHelper>
{
    /// <summary>Tells the game server about the device.</summary>
    public static void SendMobileInfo()
    {
    }

    /// <summary>One step on the road from the start of the program into the world.</summary>
    public void PostPlayerFollowRecord(PlayerFollowRecordSceneId sceneId, string desc, bool isEnterGame)
    {
    }

    public void PostBrightlineEventAction(BrightlineMarkEnum mark)
    {
    }

    public void GetChannelList(int channelId)
    {
    }

    public void GetServerList()
    {
    }
}
