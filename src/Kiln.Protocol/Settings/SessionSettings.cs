namespace Kiln.Protocol;

/// <summary>How patient the client is with its connections, in seconds; tests change these.</summary>
public sealed class SessionSettings
{
    /// <summary>Between two attempts to connect again.</summary>
    public float RetrySeconds { get; set; } = 5;

    /// <summary>After a lost connection, where the tables name no time.</summary>
    public uint OfflineSeconds { get; set; } = 30;

    public float RoleChangeSeconds { get; set; } = 30;

    /// <summary>How long the server of a download may stay silent. For five times as long it may bring next to nothing.</summary>
    public float DownloadSilenceSeconds { get; set; } = 6;

    /// <summary>After a failed download; doubled with each further failure in a row.</summary>
    public float DownloadRetrySeconds { get; set; } = 1;

    /// <summary>For each answer of the voice service.</summary>
    public int VoiceSeconds { get; set; } = 6;
}
