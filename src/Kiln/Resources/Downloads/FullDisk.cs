namespace zpatch;

/// <summary>Distinguishes a full disk from other failures.</summary>
internal static class FullDisk
{
    /// <summary>Error numbers of the system: for Linux and macOS, and for Windows.</summary>
    private const int NoSpace = 28;
    private const int DiskFull = unchecked((int)0x80070070);

    public static bool Caused(Exception failure) => failure is IOException { HResult: NoSpace or DiskFull };
}
