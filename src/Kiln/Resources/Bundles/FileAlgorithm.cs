/// <summary>How a downloaded file is checked; all kinds except MD5 and CRC_32 check only its length.</summary>
public enum FileAlgorithm
{
    MD5 = 0,
    CRC_8 = 1,
    CRC_16 = 2,
    CRC_32 = 3,
    SHA1 = 4,
}
