using System.Collections;
using System.Net.Http.Headers;
using System.Security.Cryptography.X509Certificates;
using System.Text;
using Hearth;
using Newtonsoft.Json;

namespace Corvid;

/// <summary>Requests of the publisher's layer: blocking ones for worker threads, and routines for the main thread.</summary>
/// <remarks>Queries and replies hold tokens and signatures, so neither is logged.</remarks>
public static class NetTools
{
    public delegate void POSTCB(string url, string body, string? error, string reply, object? userData);

    public delegate void GETCB(string url, string? error, string reply, object? userData);

    private const string Json = "application/json";
    private const int LongestReply = 1 << 20;

    private static readonly HttpClient _client = new(new SocketsHttpHandler
    {
        Proxy = new OutsideProxy(),
        SslOptions = { CertificateRevocationCheckMode = X509RevocationMode.Online },
    })
    {
        Timeout = TimeSpan.FromSeconds(20),
        MaxResponseContentBufferSize = LongestReply,
    };

    /// <summary>Blocks until the reply, which is empty after a failure.</summary>
    public static string HttpGetRequest(string url, CancellationToken stop = default) =>
        Exchange(nameof(HttpGetRequest), HttpMethod.Get, url, "", stop);

    /// <inheritdoc cref="HttpGetRequest"/>
    public static string HttpPostRequest(string url, string body, CancellationToken stop = default) =>
        Exchange(nameof(HttpPostRequest), HttpMethod.Post, url, body, stop);

    public static IEnumerator GetCoroutine(string url, GETCB? cb, object? userData)
    {
        var page = WithoutQuery(url);
        Debug.Log("NetTools Get, url: " + page);
        using var request = WebRequest.Get(url, LongestReply);
        yield return request;

        var error = ErrorOf(request, url);
        Debug.Log(error is null ? "NetTools Get callback, url: " + page : $"NetTools Get, url: {page}, error: {error}");
        cb?.Invoke(url, error, error is null ? request.Text : "", userData);
    }

    public static IEnumerator PostCoroutine(string url, string body, POSTCB? cb, object? userData)
    {
        using var request = WebRequest.Post(url, Encoding.UTF8.GetBytes(body), LongestReply, ("Content-Type", Json));
        yield return request;
        cb?.Invoke(url, body, ErrorOf(request, url), request.Text, userData);
    }

    public static IEnumerator PostCoroutine(string url, Dictionary<string, string> data, POSTCB? cb, object? userData) =>
        PostCoroutine(url, JsonConvert.SerializeObject(data), cb, userData);

    /// <summary>The part of an address that may be logged.</summary>
    internal static string WithoutQuery(string url) => url.Split('?')[0];

    /// <summary>The request's error, or null. An error that quotes the address is returned without the query.</summary>
    private static string? ErrorOf(WebRequest request, string url) =>
        url.IndexOf('?') is >= 0 and var query ? request.Error?.Replace(url[query..], "") : request.Error;

    private static string Exchange(string operation, HttpMethod method, string url, string body, CancellationToken stop)
    {
        try
        {
            using var request = new HttpRequestMessage(method, url) { Content = new StringContent(body, new MediaTypeHeaderValue(Json)) };
            using var reply = _client.Send(request, stop);
            using var reader = new StreamReader(reply.EnsureSuccessStatusCode().Content.ReadAsStream(stop));
            return reader.ReadToEnd();
        }
        catch (Exception failure)
        {
            if (!stop.IsCancellationRequested)
                Debug.LogError($"{operation} Exception:{failure.Message}", isThread: true);
            return "";
        }
    }
}
