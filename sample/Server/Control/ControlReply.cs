namespace Kiln.Sample.Server;

/// <summary>An answer of the control server.</summary>
public sealed record ControlReply(object Body)
{
    private const int Success = 1, Refused = 0, LoggedOut = 2;

    public static ControlReply Ok(object args) => new(new { result = Success, args });

    /// <summary>The client chooses its text by the code.</summary>
    public static ControlReply Refuse(uint code) => new(new { result = Refused, args = new { code, error_msg = $"{code}" } });

    /// <summary>The client must log in again.</summary>
    public static ControlReply LogOut() => new(new { result = LoggedOut });
}
