using System.Globalization;
using Hearth;
using Kiln.Protocol;

namespace zr;

/// <summary>Products of the stores by price and pay channel.</summary>
public class DBPayProduct(string fileName, string tableName) : DBSqliteTableResource(fileName, tableName)
{
    /// <summary>A product as the store lists it.</summary>
    public class PayDroductInfo
    {
        public string ProductId = "";
        public string ProductName = "";
        public string ProductDesc = "";
    }

    /// <summary>Products by price and channel, joined by "_".</summary>
    private readonly Dictionary<string, PayDroductInfo> _products = [];

    public PayDroductInfo? getProductInfo(float rmb_low)
    {
        var price = rmb_low.ToString(CultureInfo.InvariantCulture);
        if (_products.TryGetValue($"{price}_{PayChannel}", out var product) || Const.Region != RegionType.CHINA)
            return product;
        return _products.GetValueOrDefault(price + "_undefined");
    }

    public override void ParseData(TableCursor? reader)
    {
        _products.Clear();
        while (reader != null && reader.Read())
        {
            _products[$"{reader.Text("rmb_low")}_{reader.Text("channel")}"] = new PayDroductInfo
            {
                ProductId = reader.Text("product_id"),
                ProductName = reader.Text("product_name"),
                ProductDesc = reader.Text("product_desc"),
            };
        }
    }

    public override void Unload() => _products.Clear();

    private static string PayChannel => Const.Region switch
    {
        RegionType.KOREA when Application.Program.Identifier == KilnSettings.Current.Platform.KoreanStoreIdentifier => "kestrel_468",
        RegionType.KOREA => "google_kestrel_468",
        RegionType.HKTW => "kestrel_427",
        _ => PQOSManager.getOSBridge().getSDKName(),
    };
}
