namespace zr;

/// <summary>Calculates CRC-32 texts of files and bytes, in the form used by the resource lists.</summary>
public static class CrcUtil
{
    /// <summary>Empty if there is no such file.</summary>
    public static string CalcCRC(string filePath) => HashHelper.ComputeCRC32(filePath);

    public static string CalcCRC(byte[] bytes) => HashHelper.ComputeCRC32(bytes);
}
