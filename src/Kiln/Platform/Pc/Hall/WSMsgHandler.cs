/*
 * Opens a WebSocket to the port named in the launch arguments and sends text through it. The
 * constructor reads the arguments and connects, or ends the game if they are unusable. Connect
 * leaves the socket to Hold in the background, whose results come back through mainThread.Post, so
 * the background task does not touch the fields itself. A failed send aborts the socket, which
 * ends Hold and leads to OnClosed. Nothing here retries by itself; that takes a call to ReConnect.
 */
using System.Globalization;
using System.Net;
using System.Net.WebSockets;
using System.Text;
using Corvid;
using Hearth;
using Kiln;
using Kiln.Protocol;
using Newtonsoft.Json;

namespace QQGameMsg;

/// <summary>The link to a hall that listens on a WebSocket of this machine. It only sends; replies are dropped.</summary>
public sealed class WSMsgHandler : IHallLink
{
    private readonly TimeSpan _patience = TimeSpan.FromMilliseconds(QQGameConfig.Settings.PatienceMilliseconds);
    private ClientWebSocket? _socket;
    /// <summary>
    /// The last send of a chain. A ClientWebSocket allows one send at a time, so each waits for the
    /// one before, which also keeps their order.
    /// </summary>
    private Task _sending = Task.CompletedTask;

    public WSMsgHandler()
    {
        ReadArguments();
        if (HasArguments)
        {
            Connect();
            return;
        }

        Log.Error("the game was not started by the hall: id or port is missing or wrong. "
            + $"To start it without a hall, add the arguments id=ash key=any port={KilnSettings.Current.Server.WebPort}");
        zr.PcEdition.ForceQuit();
    }

    public bool HaveConnected { get; private set; }

    public string[] CommandLineArgs { get; } = Application.Program.Arguments;

    public string CommandLine => string.Join(' ', CommandLineArgs);

    public string Openid { get; private set; } = "";

    public string Key { get; private set; } = "";

    public string Pfkey { get; private set; } = "";

    public int Port { get; private set; }

    private bool HasArguments => Port != 0 && Openid.Length > 0;

    void IHallLink.SendMessageToHall(int cmd, string text) => SendMessageToHall(text);

    /// <summary>Without a connection, the message is dropped.</summary>
    public void SendMessageToHall(string cmd)
    {
        if (_socket is not { State: WebSocketState.Open } socket)
        {
            Log.Info("连接已断开，消息发送失败");
            return;
        }

        _sending = SendAfter(_sending, socket, cmd);
        Log.Info("发送请求：" + WithoutKeys(cmd));
    }

    public void ReConnect()
    {
        // An attempt that is still under way is not open either, so it is dropped and begun again.
        if (HasArguments && _socket?.State != WebSocketState.Open)
            Connect();
    }

    public void Dispose()
    {
        _socket?.Dispose();
        (_socket, HaveConnected) = (null, false);
    }

    /// <summary>Removes the keys from a message, whether they are plain, part of JSON text, or part of JSON text in an address.</summary>
    private static string WithoutKeys(string message)
    {
        // Replace throws if it has to look for an empty string, so keys that are not set are left
        // out.
        foreach (var key in new[] { QQGameConfig.OpenKey, QQGameConfig.PFKey }.Where(key => key.Length > 0))
        {
            var quoted = JsonConvert.ToString(key)[1..^1];
            // The plain key goes last: for the key "a the quoted form is \"a, and removing the
            // plain one first would leave the backslash behind.
            message = message.Replace(UrlText.Escape(quoted), "").Replace(quoted, "").Replace(key, "");
        }
        return message;
    }

    private void ReadArguments()
    {
        foreach (var (name, value) in LaunchArguments.Pairs(CommandLineArgs))
        {
            switch (name)
            {
                case "id": Openid = QQGameConfig.OpenID = value; break;
                case "key": Key = QQGameConfig.OpenKey = value; break;
                case "pfkey": Pfkey = QQGameConfig.PFKey = value; break;
                // A value that is not a number from 0 to 65535, such as 70000, becomes 0, which
                // HasArguments takes as missing.
                case "port": Port = ushort.TryParse(value, CultureInfo.InvariantCulture, out var port) ? port : 0; break;
            }
        }
    }

    private void Connect()
    {
        Dispose();
        var (socket, mainThread) = (_socket = new ClientWebSocket { Options = { Proxy = null } }, Application.MainThread);
        Task.Run(async () =>
        {
            // This may run after the socket was replaced. Then the comparison is false, and |=
            // leaves the state of the newer socket as it is.
            var why = await Hold(socket, () => mainThread.Post(() => HaveConnected |= socket == _socket));
            mainThread.Post(() => OnClosed(socket, why));
        });
    }

    /// <summary>Opens the socket and listens until it ends; returns the reason.</summary>
    private async Task<string> Hold(ClientWebSocket socket, Action opened)
    {
        try
        {
            using (var limit = new CancellationTokenSource(_patience))
                await socket.ConnectAsync(new Uri($"ws://{IPAddress.Loopback}:{Port}/websocket/{Uri.EscapeDataString(Openid)}"), limit.Token);
            opened();

            var ignored = new byte[1024];
            // The bytes are not used, but receiving is what notices that the hall closes or that
            // the socket was aborted. There is no time limit, because the hall may stay silent.
            while (socket.State == WebSocketState.Open)
                await socket.ReceiveAsync(ignored, CancellationToken.None);
            return "the hall closed the connection";
        }
        catch (Exception failure)
        {
            return failure.Message;
        }
    }

    private void OnClosed(ClientWebSocket socket, string why)
    {
        // So it is after Dispose or a new Connect: this end was wanted, and must neither log a
        // warning nor close the newer socket.
        if (socket != _socket)
            return;
        Log.Warning("no link to the hall: " + why);
        Dispose();
    }

    private async Task SendAfter(Task earlier, ClientWebSocket socket, string text)
    {
        try
        {
            await earlier.ConfigureAwait(false);
            // The time limit starts only here, so the wait for earlier sends does not count.
            using var limit = new CancellationTokenSource(_patience);
            await socket.SendAsync(Encoding.UTF8.GetBytes(text), WebSocketMessageType.Text, endOfMessage: true, limit.Token).ConfigureAwait(false);
        }
        catch (Exception)
        {
            // This ends the listening, which then logs the reason.
            socket.Abort();
        }
    }
}
