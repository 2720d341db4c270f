using System.Globalization;
using Hearth;
using Kiln;
using Newtonsoft.Json.Linq;

namespace Corvid;

/// <summary>What the game wants to buy.</summary>
internal sealed class PayRequest(JObject fields)
{
    /// <summary>In whole units of money; null if it is a fraction or not a price.</summary>
    public long? Price { get; } =
        decimal.TryParse((string?)(fields["price"] as JValue), NumberStyles.AllowDecimalPoint, CultureInfo.InvariantCulture, out var price)
        && decimal.IsInteger(price) && price <= int.MaxValue ? (long)price : null;

    public int ProductType => fields.Int("productType");

    /// <summary>A field's text; empty if missing.</summary>
    public string this[string name] => fields.Text(name);

    /// <summary>Null if the text is not a JSON object; that is logged under the reader's name.</summary>
    public static PayRequest? Read(string payInfo, string reader)
    {
        if (JsonText.ParseObject(payInfo) is { } fields)
            return new PayRequest(fields);
        Debug.LogError($"{reader}.Pay error, payInfo:{payInfo}");
        return null;
    }

    /// <summary>A field's text without escapes: names arrive escaped.</summary>
    public string Unescaped(string name) => UrlText.Unescape(this[name]);
}
