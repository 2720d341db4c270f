using System.Collections;
using System.Text;
using Hearth;
using Kiln;

/// <summary>Sends the game's simple web requests; replies go to a callback on the main thread.</summary>
/// <remarks>Destroying the component drops its requests without a callback.</remarks>
[ScriptVisible]
public partial class HttpRequest : Behaviour
{
    /// <summary>In bytes; no service sends the game more text than this.</summary>
    private const int LongestReply = 16 << 20;

    internal const string NoWebAddress = "not a web address";

    /// <param name="url">The address as requested.</param>
    /// <param name="error">Null or empty on success.</param>
    /// <param name="reply">Empty after an error.</param>
    /// <param name="userData">The caller's own data.</param>
    public delegate void GETCB(string url, string? error, string reply, object? userData);

    /// <inheritdoc cref="GETCB"/>
    public delegate void POSTCB(string url, Dictionary<string, string> data, string? error, string reply, object? userData);

    static HttpRequest() => Singletons.Register(() => Instance = null);

    /// <summary>The component in use: first that of the start-up scene, then that of "Core"; null outside both.</summary>
    public static HttpRequest? Instance { get; set; }

    public void GET(string url, GETCB? cb, object? userData = null) => StartRoutine(CoGET(url, cb, userData));

    /// <summary>For callers that wait for the request inside their own routine.</summary>
    public IEnumerator CoGET(string url, GETCB? cb, object? userData)
    {
        using var request = IsWeb(url) ? WebRequest.Get(url, LongestReply) : null;
        yield return request;
        cb?.Invoke(url, ErrorOf(request), ReplyOf(request), userData);
    }

    public void POST(string url, Dictionary<string, string> data, POSTCB? cb = null, object? userData = null) =>
        POST(url, data, null, cb, userData);

    /// <param name="url">Where to post.</param>
    /// <param name="data">Text fields, sent in this order.</param>
    /// <param name="stream">Files by field name.</param>
    /// <param name="cb">Called with the result.</param>
    /// <param name="userData">Passed to the callback.</param>
    public void POST(string url, Dictionary<string, string> data,
        Dictionary<string, (string FileName, byte[] Content)>? stream, POSTCB? cb, object? userData) =>
        StartRoutine(CoPOST(url, data, stream, cb, userData));

    /// <summary>Keeps digits, ASCII letters and * + - . / @ _ as they are.</summary>
    /// <remarks>Characters below 256 are sent as one byte, all others as UTF-8: the receivers expect this mixture.</remarks>
    public static string UrlEncode(string str)
    {
        var encoded = new StringBuilder(str.Length);
        Span<byte> utf8 = stackalloc byte[4];
        foreach (var rune in str.EnumerateRunes())
        {
            if (rune.IsAscii && IsKept((char)rune.Value))
            {
                encoded.Append((char)rune.Value);
                continue;
            }

            utf8[0] = (byte)rune.Value;
            var length = rune.Value <= byte.MaxValue ? 1 : rune.EncodeToUtf8(utf8);
            foreach (var b in utf8[..length])
                encoded.Append('%').Append(b.ToString("x2"));
        }

        return encoded.ToString();
    }

    /// <summary>Whether an address is on the web. The engine's requests can also read files, which scripts must not do.</summary>
    internal static bool IsWeb(string url) => Uri.TryCreate(url, UriKind.Absolute, out var uri) && uri.Scheme is ("http" or "https");

    private static bool IsKept(char c) => char.IsAsciiLetterOrDigit(c) || "*+-./@_".Contains(c);

    private static IEnumerator CoPOST(
        string url, Dictionary<string, string> data, Dictionary<string, (string FileName, byte[] Content)>? stream, POSTCB? cb, object? userData)
    {
        var form = new WebForm();
        foreach (var (name, value) in data)
            form.Add(name, value);
        // A form is never sent empty.
        if (form.IsEmpty)
            form.Add("a", "a");
        foreach (var (name, file) in stream ?? [])
            form.AddFile(name, file.FileName, file.Content);

        using var request = IsWeb(url) ? WebRequest.Post(url, form, LongestReply) : null;
        yield return request;
        cb?.Invoke(url, data, ErrorOf(request), ReplyOf(request), userData);
    }

    private static string? ErrorOf(WebRequest? request) => request == null ? NoWebAddress : request.Error;

    private static string ReplyOf(WebRequest? request) => request != null && string.IsNullOrEmpty(request.Error) ? request.Text : "";
}
