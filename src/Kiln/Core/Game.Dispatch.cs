using Hearth;
using Kiln.Protocol;
using Net;
using zr.protocol;
using zr.ui.wui;

namespace zr;

public partial class Game
{
    public delegate void DataReplyDelegate(ushort protocol, byte[] data);

    private readonly Dictionary<ushort, List<DataReplyDelegate>> _handlers = [];
    private readonly Dictionary<ushort, List<DataReplyDelegate>> _luaHandlers = [];
    private readonly Dictionary<Delegate, DataReplyDelegate> _typedHandlers = [];

    /// <summary>Ids of messages that came without a handler; each is logged once.</summary>
    private readonly HashSet<ushort> _unhandled = [];

    /// <summary>Number of handlers, to find leaks.</summary>
    internal int HandlerCount => _handlers.Values.Concat(_luaHandlers.Values).Sum(list => list.Count);

    internal bool HasHandler(ushort protocol) => _handlers.ContainsKey(protocol) || _luaHandlers.ContainsKey(protocol);

    /// <summary>Handlers of one message run in the order in which they were added. Adding the same one again does nothing.</summary>
    public void SubscribeNetNotify(ushort protocol, DataReplyDelegate func) => Subscribe(_handlers, protocol, func);

    public void UnsubscribeNetNotify(ushort protocol, DataReplyDelegate func) => _handlers.GetValueOrDefault(protocol)?.Remove(func);

    /// <summary>Subscribes to the message whose record is <typeparamref name="T"/>.</summary>
    [ScriptHidden]
    public void On<T>(Action<T> handler) where T : IServerMessage, new()
    {
        if (!_typedHandlers.TryGetValue(handler, out var decoding))
            _typedHandlers[handler] = decoding = (_, data) => handler(S2CPackBase.DeserializePack<T>(data));
        SubscribeNetNotify(T.MessageId, decoding);
    }

    [ScriptHidden]
    public void Off<T>(Action<T> handler) where T : IServerMessage, new()
    {
        if (_typedHandlers.Remove(handler, out var decoding))
            UnsubscribeNetNotify(T.MessageId, decoding);
    }

    /// <summary>Subscribes or unsubscribes, so that one list of messages serves both a listener's start and its end.</summary>
    [ScriptHidden]
    public void Listen<T>(Action<T> handler, bool on) where T : IServerMessage, new()
    {
        if (on)
            On(handler);
        else
            Off(handler);
    }

    public void SubscribeLuaNetNotify(ushort protocol, DataReplyDelegate func) => Subscribe(_luaHandlers, protocol, func);

    public void UnsubscribeLuaNetNotify(ushort protocol, DataReplyDelegate func) => _luaHandlers.GetValueOrDefault(protocol)?.Remove(func);

    public void OnNetDataReply(int netType, ushort protocol, byte[] data) => ProcessServerData(protocol, data);

    /// <summary>Passes a message from any server to its handlers; three system messages are handled here.</summary>
    public void ProcessServerData(ushort protocol, byte[] data)
    {
        PackRecorder.RecordRecvPack(protocol, data);
        switch (protocol)
        {
            case NetMsg.MSG_ACC_LOGIN_FAIL:
                OnLoginFailed(S2CPackBase.DeserializePack<S2CAccLoginFail>(data));
                return;
            case NetMsg.MSG_SYS_ERROR:
                OnServerError(S2CPackBase.DeserializePack<S2CSysError>(data));
                return;
            case NetMsg.MSG_SYS_DEBUG:
                UIManager.Instance.HideWaitScreen();
                GameDebug.LogWarning(Format("CODE_TEXT_LOCALIZATION_37", Utf8(S2CPackBase.DeserializePack<S2CSysDebug>(data).err)));
                break;
        }

        Dispatch(protocol, data);
    }

    private static void Subscribe(Dictionary<ushort, List<DataReplyDelegate>> map, ushort protocol, DataReplyDelegate func)
    {
        if (!map.TryGetValue(protocol, out var handlers))
            map[protocol] = handlers = [];
        if (!handlers.Contains(func))
            handlers.Add(func);
    }

    /// <summary>If a compiled handler fails, all later ones are skipped and the caller gets the exception. A failing script is only logged.</summary>
    private void Dispatch(ushort protocol, byte[] data)
    {
        // By index, and with the scripts looked up last, so that handlers added by other handlers still run.
        var compiled = _handlers.GetValueOrDefault(protocol);
        for (var i = 0; i < compiled?.Count; i++)
            compiled[i](protocol, data);

        var scripts = _luaHandlers.GetValueOrDefault(protocol);
        for (var i = 0; i < scripts?.Count; i++)
            RunScript(scripts[i], protocol, data);

        if (compiled == null && scripts == null && protocol != NetMsg.MSG_SYS_DEBUG && _unhandled.Add(protocol))
            Log.Warning($"未处理的协议:{protocol} (no handler for {MessageTable.Server.GetValueOrDefault(protocol, "it")})");
    }

    private static void RunScript(DataReplyDelegate handler, ushort protocol, byte[] data)
    {
        try
        {
            handler(protocol, data);
        }
        catch (Exception failure)
        {
            GameDebug.LogError($"Protocol {protocol} error: {failure.Message}");
        }
    }
}
