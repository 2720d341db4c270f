namespace Kiln.Protocol;

/// <summary>How patient the client is with its connections, in seconds. Tests change these.</summary>
public sealed class SessionSettings
{
    /// <summary>Time between two attempts to reconnect.</summary>
    public float RetrySeconds { get; set; } = 5;

    /// <summary>How long the client tries to reconnect, if the tables name no time.</summary>
    public uint OfflineSeconds { get; set; } = 30;

    public float RoleChangeSeconds { get; set; } = 30;

    /// <summary>How long the server of a download may stay silent. It may send next to nothing for five times as long.</summary>
    public float DownloadSilenceSeconds { get; set; } = 6;

    /// <summary>Wait after a failed download, doubled with each further failure in a row.</summary>
    public float DownloadRetrySeconds { get; set; } = 1;

    /// <summary>Time limit for each answer of the voice service.</summary>
    public int VoiceSeconds { get; set; } = 6;
}
