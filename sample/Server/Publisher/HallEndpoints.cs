using System.Net.WebSockets;
using System.Text;

namespace Kiln.Sample.Server;

/// <summary>The WebSocket of a game hall: it receives texts and never answers.</summary>
public sealed class HallEndpoints(IHostApplicationLifetime lifetime) : WebEndpoints
{
    private const int LongestText = 8192;

    /// <summary>Raised with the sender and the text, on a thread of the web server.</summary>
    public event Action<string, string>? Heard;

    public override void Map(IEndpointRouteBuilder routes) => routes.Map("/websocket/{openId}", async (HttpContext context, string openId) =>
    {
        if (!context.WebSockets.IsWebSocketRequest)
        {
            context.Response.StatusCode = StatusCodes.Status400BadRequest;
            return;
        }

        using var socket = await context.WebSockets.AcceptWebSocketAsync();
        try
        {
            await Listen(socket, openId);
        }
        catch (Exception failure) when (failure is WebSocketException or OperationCanceledException)
        {
            // The game or the server has ended.
        }
    });

    /// <summary>Ends at anything but a text of a reasonable length.</summary>
    private async Task Listen(WebSocket socket, string openId)
    {
        var text = new byte[LongestText];
        for (var length = 0; length < text.Length;)
        {
            var piece = await socket.ReceiveAsync(text.AsMemory(length), lifetime.ApplicationStopping);
            if (piece.MessageType != WebSocketMessageType.Text)
                break;
            length += piece.Count;
            if (!piece.EndOfMessage)
                continue;
            Heard?.Invoke(openId, Encoding.UTF8.GetString(text, 0, length));
            length = 0;
        }
        await socket.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, null, lifetime.ApplicationStopping);
    }
}
