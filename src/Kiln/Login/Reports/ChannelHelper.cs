namespace zr;

/// <summary>Names of the publisher's channels.</summary>
public static class ChannelHelper
{
    /// <summary>Empty until the control server has sent the list.</summary>
    public static string GetChannelName(string channel) => ControlServerLogHelper.Instance.GetChannelName(channel);
}
