using Newtonsoft.Json;
using Newtonsoft.Json.Converters;

/// <summary>The pack list "bin_config.json": packs and data files with their digests and sizes.</summary>
public class BinConfig
{
    public int Version;

    [JsonConverter(typeof(StringEnumConverter))]
    public FileAlgorithm fileAlgorithm = FileAlgorithm.CRC_32;

    public List<BinItemInfo> BinInfoList = [];

    public void AddBinInfo(BinItemInfo entry) => BinInfoList.Add(entry);

    public string ToJsonStr() => JsonConvert.SerializeObject(this, Formatting.Indented);
}

/// <summary>One file of the pack list.</summary>
public class BinItemInfo
{
    public string FileName = "";

    public string FileMd5 = "";

    public string FileCRC = "";

    public long FileSizeInBytes;
}
