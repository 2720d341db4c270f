namespace zpatch;

/// <summary>Tells a full disk from other failures.</summary>
internal static class FullDisk
{
    /// <summary>The system's own error numbers: of Linux and macOS, and of Windows.</summary>
    private const int NoSpace = 28;
    private const int DiskFull = unchecked((int)0x80070070);

    public static bool Caused(Exception failure) => failure is IOException { HResult: NoSpace or DiskFull };
}
