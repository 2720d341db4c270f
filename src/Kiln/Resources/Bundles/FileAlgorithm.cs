/// <summary>How a downloaded file is checked; all but MD5 and CRC_32 look at its length only.</summary>
public enum FileAlgorithm
{
    MD5 = 0,
    CRC_8 = 1,
    CRC_16 = 2,
    CRC_32 = 3,
    SHA1 = 4,
}
