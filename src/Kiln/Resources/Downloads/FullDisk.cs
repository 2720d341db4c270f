namespace zpatch;

/// <summary>Distinguishes a full disk, or a used-up quota, from other failures.</summary>
internal static class FullDisk
{
    /// <summary>Error numbers of the system: for Linux and macOS, whose quotas have numbers of their own, and for Windows.</summary>
    private const int NoSpace = 28, LinuxQuota = 122, MacQuota = 69;
    private const int DiskFull = unchecked((int)0x80070070);

    public static bool Caused(Exception failure) => failure is IOException { HResult: NoSpace or LinuxQuota or MacQuota or DiskFull };
}
