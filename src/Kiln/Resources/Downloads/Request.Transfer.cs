using System.Buffers;
using System.Diagnostics;
using System.Net;
using System.Net.Http.Headers;
using Hearth;

namespace zpatch.http;

/// <summary>The transfer from the server to the file.</summary>
public sealed partial class Request
{
    private const int PieceLength = 64 * 1024;

    /// <summary>The current step of a download.</summary>
    public enum ERequestThreadState
    {
        None,
        Enter,
        CreateRequest,
        GetResponse,
        GetResponseStream,
        Read,
        Sleep,
    }

    /// <summary>Returns only after the whole body has been read.</summary>
    private async Task Transfer(CancellationToken stop)
    {
        ReqThreadState = ERequestThreadState.CreateRequest;
        if (!Uri.TryCreate(Url, UriKind.Absolute, out var address) || address.Scheme is not ("http" or "https" or "file"))
            throw new StepFailure("WebRequest.Create Failed!");
        using var patience = new TransferPatience(Silence, stop);
        if (Url.StartsWith("file://", StringComparison.Ordinal))
        {
            await using var local = File.OpenRead(LocalFile.PathOf(Url));
            ContentLength = local.Length;
            await Save(local, patience);
            return;
        }

        ReqThreadState = ERequestThreadState.GetResponse;
        using var reply = await Ask(patience.Token);
        ContentLength = reply.Content.Headers.ContentLength ?? -1;
        ReqThreadState = ERequestThreadState.GetResponseStream;
        await using var body = await reply.Content.ReadAsStreamAsync(patience.Token);
        if (!body.CanRead)
            throw new StepFailure("WebStream Can't Read!");
        await Save(body, patience);
    }

    private async Task<HttpResponseMessage> Ask(CancellationToken stop)
    {
        using var question = new HttpRequestMessage(HttpMethod.Get, Url);
        if (ResumeSize > 0)
            question.Headers.Range = new RangeHeaderValue(ResumeSize, null);
        var reply = await Proxy.Instance.Client.SendAsync(question, HttpCompletionOption.ResponseHeadersRead, stop);
        if (reply.StatusCode == HttpStatusCode.RequestedRangeNotSatisfiable)
            File.Delete(SavePath);
        if (!reply.IsSuccessStatusCode)
        {
            reply.Dispose();
            throw new HttpRequestException($"the server answers {(int)reply.StatusCode}", null, reply.StatusCode);
        }
        // A server may still send the whole file.
        if (reply.Content.Headers.ContentRange?.From != ResumeSize)
            ResumeSize = 0;
        return reply;
    }

    private async Task Save(Stream body, TransferPatience patience)
    {
        var piece = ArrayPool<byte>.Shared.Rent(PieceLength);
        try
        {
            await Save(body, piece, patience);
        }
        catch (InvalidDataException)
        {
            File.Delete(SavePath);
            throw;
        }
        finally
        {
            ArrayPool<byte>.Shared.Return(piece);
        }
    }

    private async Task Save(Stream body, byte[] piece, TransferPatience patience)
    {
        await using var file = OpenFile();
        var window = Stopwatch.StartNew();
        long inWindow = 0;
        while (true)
        {
            ReqThreadState = ERequestThreadState.Read;
            var most = MaxBytesPerSec > 0 ? (int)Math.Min(PieceLength, MaxBytesPerSec) : PieceLength;
            var count = await body.ReadAsync(piece.AsMemory(0, most), patience.Token);
            if (count == 0)
                return;
            patience.NoteBytes(count);
            if (MostBytes > 0 && ResumeSize + BytesDownloaded + count > MostBytes)
                throw new InvalidDataException("the file is longer than announced");
            file.Write(piece, 0, count);
            BytesDownloaded += count;
            inWindow += count;
            var left = 1000 - window.ElapsedMilliseconds;
            if (MaxBytesPerSec > 0 && inWindow >= MaxBytesPerSec && left > 0)
            {
                ReqThreadState = ERequestThreadState.Sleep;
                await patience.Rest(TimeSpan.FromMilliseconds(left));
            }
            if (window.ElapsedMilliseconds < 1000)
                continue;
            window.Restart();
            inWindow = 0;
        }
    }

    private FileStream OpenFile()
    {
        try
        {
            return new FileStream(SavePath, ResumeSize > 0 ? FileMode.Append : FileMode.Create, FileAccess.Write, FileShare.Read, 0);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException && !FullDisk.Caused(failure))
        {
            throw new StepFailure("File.Open Failed!");
        }
    }

    private static string Describe(Exception failure, CancellationToken stop)
    {
        if (failure is StepFailure)
            return failure.Message;
        if (failure is OperationCanceledException)
            return stop.IsCancellationRequested ? "stopped" : $"Exception Type ({nameof(TimeoutException)}), Message = the server fell silent";
        var status = failure is not HttpRequestException web ? ""
            : (web.StatusCode is { } code ? $", StatusCode:{code}" : "") + $", Status:{web.HttpRequestError}";
        return $"Exception Type ({failure.GetType().Name}), Message = {failure.InnerException?.Message ?? failure.Message}{status}";
    }

    private static bool IsBeyondRetry(Exception failure) => failure is HttpRequestException
    {
        StatusCode: HttpStatusCode.NotFound,
    } or HttpRequestException
    {
        HttpRequestError: HttpRequestError.ConnectionError or HttpRequestError.NameResolutionError,
    };

    /// <summary>A failed step with its own fixed text.</summary>
    private sealed class StepFailure(string text) : Exception(text);
}
