using System.Text;
using Corvid;
using Hearth;
using Kiln;
using PcEdition = zr.PcEdition;

namespace QQGameMsg;

/// <summary>The link to a hall that speaks through a pipe. Restarts the game when the hall agrees, and ends it if there is no hall.</summary>
public sealed class MsgHandler : IHallLink, INamedPipeClientCallBack
{
    private const int ExitCommand = 1, NewConnectionCommand = 11, RefusedCommand = 12;
    private const int MaxReconnectCount = 20;
    private const float ReconnectSeconds = 1;

    private NamedPipeClient? _pipe;
    private Task<bool>? _connecting;
    private int _reconnectCount;
    private float? _reconnectAt;
    private bool _mustShowBreak;

    public MsgHandler() => BeginConnect();

    /// <summary>Whether the last attempt to connect succeeded.</summary>
    public bool HaveConnected { get; private set; }

    public void Update()
    {
        if (_connecting is { IsCompleted: true } attempt)
            EndConnect(attempt.Result);
        if (Application.Clock.RealTime >= _reconnectAt)
            BeginConnect();
        if (_connecting is null)
            _pipe?.UpdateMsg();
        // There are no message boxes before the game runs.
        if (_mustShowBreak && zr.Game.Instance.mIsInited)
            ShowBreak();
    }

    public void SendMsg(int cmd, byte[] data) => _pipe?.SendMsg(cmd, data);

    public void SendMessageToHall(int cmd, string text) => SendMsg(cmd, Encoding.UTF8.GetBytes(text));

    /// <summary>If the hall agrees, the game restarts.</summary>
    public bool ReqestNewConnection()
    {
        SendMsg(NewConnectionCommand, []);
        return true;
    }

    public void GameExit()
    {
        SendMsg(ExitCommand, []);
        _pipe?.Disconnect();
    }

    /// <summary>Handles the hall's answer to a requested restart. Its other commands are ignored, also the one that should hide the game.</summary>
    public void OnReceiveMsg(int cmd, byte[] data)
    {
        if (cmd == NewConnectionCommand)
            OnNewConnectionAccepted(Encoding.ASCII.GetString(data));
        else if (cmd == RefusedCommand)
            Log.Error("MsgHandler.OnNewConnectionRefused");
    }

    public void OnConnectionBroken(object obj)
    {
        if (obj == _pipe)
            (_pipe, _mustShowBreak) = (null, true);
    }

    public void Dispose() => _pipe?.Dispose();

    /// <summary>The hall passes everything in one argument, separated by commas.</summary>
    private static bool ReadArguments()
    {
        if (Application.Program.Arguments is not [_, var launch, ..])
            return false;

        foreach (var (name, value) in LaunchArguments.Pairs(launch.Split(',')))
        {
            switch (name)
            {
                case "ID": QQGameConfig.OpenID = value; break;
                case "Key": QQGameConfig.OpenKey = value; break;
                case "PfKey": QQGameConfig.PFKey = value; break;
                case "PROCPARA": QQGameConfig.PROCPARA = value; break;
                case "VERSION": QQGameConfig.Version = value; break;
                case "ModelID": (QQGameConfig.ModelID, QQGameConfig.IsTencentMiniClient) = (value, true); break;
            }
        }
        return QQGameConfig.OpenID.Length > 0 && QQGameConfig.OpenKey.Length > 0 && NamedPipeClient.IsPlainName(QQGameConfig.PROCPARA);
    }

    /// <summary>Starts the game again with the new pipe. Except for the small client, the sent name has one character too many at its end.</summary>
    private static void OnNewConnectionAccepted(string newPipeName)
    {
        Log.Info("MsgHandler.OnNewConnectionAccepted, newPipeName:" + newPipeName);
        var pipe = QQGameConfig.IsTencentMiniClient
            ? $"{newPipeName},ModelID={QQGameConfig.ModelID}"
            : newPipeName[..Math.Max(0, newPipeName.Length - 1)];
        var program = Application.Program.StartAgain(Launch(QQGameConfig.OpenKey, QQGameConfig.PFKey));
        Log.Info($"MsgHandler.OnNewConnectionAccepted, FileName:{program}, Arguments:{Launch("", "")}");
        PcEdition.ForceQuit();

        string Launch(string key, string pfKey) => $"ID={QQGameConfig.OpenID},Key={key},PfKey={pfKey},PROCPARA={pipe},VERSION={QQGameConfig.Version}";
    }

    private void BeginConnect()
    {
        _reconnectAt = null;
        if (!ReadArguments())
        {
            Log.Error("the game was not started by the hall: ID, Key or PROCPARA is missing or wrong");
            PcEdition.ForceQuit();
            return;
        }

        var (pipe, name, patience) = (_pipe = new NamedPipeClient(this), QQGameConfig.PROCPARA, QQGameConfig.Settings.PatienceMilliseconds);
        Log.Info("MsgHandler pipeName:" + name);
        _connecting = Task.Run(() => pipe.Connect(name, patience));
    }

    private void EndConnect(bool isConnected)
    {
        (_connecting, HaveConnected) = (null, isConnected);
        Log.Info(isConnected ? "跟大厅建立管道连接成功" : "跟大厅建立管道连接失败 reconnectCount:" + _reconnectCount);
        if (isConnected)
            return;
        if (_reconnectCount++ < MaxReconnectCount)
            _reconnectAt = Application.Clock.RealTime + ReconnectSeconds;
        else
            PcEdition.ForceQuit();
    }

    private void ShowBreak()
    {
        _mustShowBreak = false;
        zr.ui.UIWidgetHelp.Instance.ShowNoticeDlg("大厅连接已断开，请重新启动游戏！", _ => PcEdition.ForceQuit());
    }
}
