namespace Kiln.Protocol;

/// <summary>How patient the client is with its connections, in seconds; tests shorten these.</summary>
public sealed class SessionSettings
{
    /// <summary>Between two attempts to connect again.</summary>
    public float RetrySeconds { get; set; } = 5;

    /// <summary>After a lost connection, where the tables name no time.</summary>
    public uint OfflineSeconds { get; set; } = 30;

    public float RoleChangeSeconds { get; set; } = 30;
}
