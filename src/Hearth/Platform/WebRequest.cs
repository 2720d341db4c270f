using System.Net;

namespace Hearth;

/// <summary>One background transfer over http or https, or from a file; its result arrives in a later frame.</summary>
/// <remarks>Disposing cancels it; a waiting routine should hold it with "using", to cancel it when the routine is stopped.</remarks>
public sealed class WebRequest : Operation, IDisposable
{
    private const int LongestDownload = 1 << 30;

    private const float LongestSilence = 30;

    private static readonly HttpClient _client = new(new SocketsHttpHandler
    {
        AutomaticDecompression = DecompressionMethods.All,
        PooledConnectionLifetime = TimeSpan.FromMinutes(5),
        Proxy = new OutsideProxy(),
    })
    {
        Timeout = Timeout.InfiniteTimeSpan,
    };

    private readonly CancellationTokenSource _cancelled = new();
    private readonly int _longestReply;
    private readonly TimeSpan _longestSilence;
    private volatile float _progress;
    private string? _text;

    private WebRequest(string address, HttpRequestMessage message, int longestReply = LongestDownload, float longestSilence = LongestSilence)
    {
        _longestReply = longestReply;
        _longestSilence = TimeSpan.FromSeconds(longestSilence);
        if (!IsWeb(address) || Application.Assets.AwaitsWeb)
            Application.Assets.Watch(this);
        var mainThread = Application.MainThread;
        Task.Run(async () =>
        {
            var (bytes, error) = await TryTransfer(address, message);
            mainThread.Post(() =>
            {
                Bytes = bytes;
                Error = error;
                Complete();
            });
        });
    }

    /// <summary>The error, or null. A status of 400 or above counts as an error.</summary>
    public string? Error { get; private set; }

    /// <summary>The reply, even one with an error status; empty if none arrived.</summary>
    public byte[] Bytes { get; private set; } = [];

    public string Text => Done ? _text ??= new TextAsset(Bytes).Text : "";

    public override float Progress => Done ? 1 : _progress;

    /// <param name="address">Sent without its fragment, and with blanks, control and non-ASCII characters escaped. Without a scheme, or with
    /// "file://" or "jar:file://", it is a local file.</param>
    /// <param name="longestReply">Limit in bytes; a longer reply is an error.</param>
    /// <param name="longestSilence">Seconds without any data after which the transfer fails.</param>
    public static WebRequest Get(string address, int longestReply = LongestDownload, float longestSilence = LongestSilence) =>
        new(address, new HttpRequestMessage(), longestReply, longestSilence);

    public static WebRequest Post(string address, WebForm form, int longestReply = LongestDownload) =>
        new(address, new HttpRequestMessage { Method = HttpMethod.Post, Content = form.ToContent() }, longestReply);

    public static WebRequest Post(string address, byte[] body, params IEnumerable<(string Name, string Value)> headers) =>
        Post(address, body, LongestDownload, headers);

    public static WebRequest Post(string address, byte[] body, int longestReply, params IEnumerable<(string Name, string Value)> headers)
    {
        var message = new HttpRequestMessage { Method = HttpMethod.Post, Content = new ByteArrayContent(body) };
        foreach (var (name, value) in headers)
        {
            if (!message.Headers.TryAddWithoutValidation(name, value))
                message.Content.Headers.TryAddWithoutValidation(name, value);
        }
        return new WebRequest(address, message, longestReply);
    }

    /// <summary>The reply as a texture; null after an error, or if it is no picture.</summary>
    public Texture? ToTexture()
    {
        if (Error is not null || Bytes.Length == 0)
            return null;

        var texture = new Texture(1, 1);
        return texture.Decode(Bytes) ? texture : null;
    }

    /// <summary>Opens the reply as a bundle; null after an error, or if the reply is no bundle.</summary>
    public Bundle? OpenBundle() => Error is null ? Bundle.Open(Bytes) : null;

    public void Dispose() => _cancelled.Cancel();

    private async Task<(byte[] Bytes, string? Error)> TryTransfer(string address, HttpRequestMessage message)
    {
        try
        {
            return IsWeb(address)
                ? await Transfer(address, message)
                : (await File.ReadAllBytesAsync(LocalFile.PathOf(address), _cancelled.Token), null);
        }
        catch (OperationCanceledException)
        {
            return ([], _cancelled.IsCancellationRequested ? "cancelled" : "the server fell silent");
        }
        catch (Exception failure)
        {
            return ([], failure.InnerException?.Message ?? failure.Message);
        }
    }

    private async Task<(byte[] Bytes, string? Error)> Transfer(string address, HttpRequestMessage message)
    {
        using var patience = new TransferPatience(_longestSilence, _cancelled.Token);
        message.RequestUri = UrlText.ToUri(address);
        using var reply = await _client.SendAsync(message, HttpCompletionOption.ResponseHeadersRead, patience.Token);
        var bytes = await ReadBody(reply.Content, patience);
        return (bytes, (int)reply.StatusCode < 400 ? null : $"{(int)reply.StatusCode} {reply.ReasonPhrase}");
    }

    private async Task<byte[]> ReadBody(HttpContent content, TransferPatience patience)
    {
        var expected = content.Headers.ContentLength ?? 0;
        await using var body = await content.ReadAsStreamAsync(patience.Token);
        using var all = new MemoryStream();
        var piece = new byte[64 * 1024];
        int count;
        while ((count = await body.ReadAsync(piece, patience.Token)) > 0)
        {
            patience.NoteBytes(count);
            all.Write(piece, 0, count);
            if (all.Length > _longestReply)
                throw new InvalidDataException("the reply is too long");
            if (expected > 0)
                _progress = MathF.Min(all.Length / (float)expected, 1);
        }
        return all.ToArray();
    }

    private static bool IsWeb(string address)
    {
        var scheme = address.IndexOf("://", StringComparison.Ordinal);
        return scheme > 0 && LocalFile.PathOf(address) == address;
    }
}
