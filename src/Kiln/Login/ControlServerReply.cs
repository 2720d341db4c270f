using Kiln;
using Newtonsoft.Json.Linq;

namespace zr;

/// <summary>The envelope around the control server's replies; unreadable ones count as refused.</summary>
internal readonly record struct ControlServerReply(JObject? Envelope)
{
    private const int Success = 1;
    private const int LoginEnded = 2;

    /// <summary>Whether the reply has the envelope's form.</summary>
    public bool IsReadable => Envelope?["result"] != null;

    public bool Succeeded => Result == Success;

    /// <summary>Whether the account must log in again.</summary>
    public bool IsLoginEnded => Result == LoginEnded;

    public JToken? Args => Envelope?["args"];

    /// <summary>The reason for a refusal; empty if the reply has none.</summary>
    public string ErrorMessage => (Args as JObject)?.Text("error_msg") ?? "";

    private int Result => Envelope?.Int("result") ?? 0;

    public static ControlServerReply Read(string reply) => new(JsonText.ParseObject(reply));
}
