using System.Globalization;
using Hearth;
using Kiln;
using Newtonsoft.Json.Linq;

namespace zr;

/// <summary>What the store offers, by kind and lowest price.</summary>
[ScriptVisible]
public class ProductInfoManager : Singleton<ProductInfoManager>
{
    private readonly Dictionary<string, Dictionary<float, ProductInfo>> _products = [];

    /// <summary>An offer as the store names it.</summary>
    public class ProductInfo
    {
        public float rmbLow;
        public string productId = "";
        public string productName = "";
        public string productDesc = "";
    }

    /// <summary>Reads a file in the game's own folder. It replaces the kinds that it names; a missing or damaged file changes nothing.</summary>
    public void ReadProductInfo(string path)
    {
        if (SafePath.OwnFile(path) is not { } own || JsonText.ParseObject(File.ReadAllText(own)) is not { } file)
            return;

        foreach (var (type, prices) in file)
        {
            if (prices is not JObject entries)
                continue;

            var products = _products[type] = [];
            foreach (var (price, product) in entries)
            {
                var info = Read(price, product as JObject);
                products[info.rmbLow] = info;
            }
        }
    }

    public ProductInfo? GetProductInfo(string product_type, float rmbLow) =>
        _products.GetValueOrDefault(product_type)?.GetValueOrDefault(rmbLow);

    private static ProductInfo Read(string price, JObject? product) => new()
    {
        rmbLow = float.TryParse(price, CultureInfo.InvariantCulture, out var low) ? low : 0,
        productId = product?.Text("product_id") ?? "",
        productName = product?.Text("product_name") ?? "",
        productDesc = product?.Text("product_desc") ?? "",
    };
}
