using Kiln;
using Newtonsoft.Json.Linq;

namespace zr;

/// <summary>The envelope that the control server's replies come in; unreadable ones count as refused.</summary>
internal readonly record struct ControlServerReply(JObject? Envelope)
{
    private const int Success = 1;
    private const int LoginEnded = 2;

    /// <summary>Something in the envelope's form came.</summary>
    public bool IsReadable => Envelope?["result"] != null;

    public bool Succeeded => Result == Success;

    /// <summary>The account must log in anew.</summary>
    public bool IsLoginEnded => Result == LoginEnded;

    public JToken? Args => Envelope?["args"];

    /// <summary>The one field of each refusal that tells why.</summary>
    public string ErrorMessage => (Args as JObject)?.Text("error_msg") ?? "";

    private int Result => Envelope?.Int("result") ?? 0;

    public static ControlServerReply Read(string reply) => new(JsonText.ParseObject(reply));
}
