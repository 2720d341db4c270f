using System.Globalization;
using Hearth;
using Kiln;
using Newtonsoft.Json.Linq;

namespace Corvid;

/// <summary>What the game wants to buy.</summary>
internal sealed class PayRequest(JObject fields)
{
    /// <summary>In whole units of money; none for a fraction, and for what is no price.</summary>
    public long? Price { get; } =
        decimal.TryParse((string?)(fields["price"] as JValue), NumberStyles.AllowDecimalPoint, CultureInfo.InvariantCulture, out var price)
        && decimal.IsInteger(price) && price <= int.MaxValue ? (long)price : null;

    public int ProductType => fields.Int("productType");

    /// <summary>Empty when missing.</summary>
    public string this[string name] => fields.Text(name);

    /// <summary>None, with an error in the reader's name, for what is no JSON object.</summary>
    public static PayRequest? Read(string payInfo, string reader)
    {
        if (JsonText.ParseObject(payInfo) is { } fields)
            return new PayRequest(fields);
        Debug.LogError($"{reader}.Pay error, payInfo:{payInfo}");
        return null;
    }

    /// <summary>Names come escaped.</summary>
    public string Unescaped(string name) => UrlText.Unescape(this[name]);
}
