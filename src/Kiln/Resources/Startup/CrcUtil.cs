namespace zr;

/// <summary>CRC-32 texts of files and bytes, as the lists of resources hold them.</summary>
public static class CrcUtil
{
    /// <summary>Empty when there is no such file.</summary>
    public static string CalcCRC(string filePath) => HashHelper.ComputeCRC32(filePath);

    public static string CalcCRC(byte[] bytes) => HashHelper.ComputeCRC32(bytes);
}
