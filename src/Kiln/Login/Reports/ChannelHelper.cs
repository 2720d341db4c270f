namespace zr;

/// <summary>Names of the publisher's channels.</summary>
public static class ChannelHelper
{
    /// <summary>Empty for an unknown channel, and before the control server has sent its list.</summary>
    public static string GetChannelName(string channel) => ControlServerLogHelper.Instance.GetChannelName(channel);
}
