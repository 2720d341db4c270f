/*
 * Finds a store product by a text key made of price and channel. AddRow builds the key from the
 * row's texts, and getProductInfo rebuilds it from a number and PayChannel, so both must spell the
 * price alike.
 */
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
        // The invariant culture writes 4.99 with a point in every locale, and 6.0 becomes "6".
        var price = rmb_low.ToString(CultureInfo.InvariantCulture);
        // Outside CHINA the result is final, null included; only CHINA goes on to the "_undefined"
        // entry.
        if (_products.TryGetValue($"{price}_{PayChannel}", out var product) || Const.Region != RegionType.CHINA)
            return product;
        return _products.GetValueOrDefault(price + "_undefined");
    }

    public override void Unload() => _products.Clear();

    /// <summary>
    /// A repeated price and channel replaces the earlier product.
    /// </summary>
    protected override void AddRow(TableCursor row) =>
        _products[$"{row.Text("rmb_low")}_{row.Text("channel")}"] = new PayDroductInfo
        {
            ProductId = row.Text("product_id"),
            ProductName = row.Text("product_name"),
            ProductDesc = row.Text("product_desc"),
        };

    /// <summary>
    /// Evaluated at each lookup. The KOREA arm with the condition must precede the general one.
    /// </summary>
    private static string PayChannel => Const.Region switch
    {
        RegionType.KOREA when Application.Program.Identifier == KilnSettings.Current.Platform.KoreanStoreIdentifier => "kestrel_468",
        RegionType.KOREA => "google_kestrel_468",
        RegionType.HKTW => "kestrel_427",
        _ => PQOSManager.getOSBridge().getSDKName(),
    };
}
