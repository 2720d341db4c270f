using System.Buffers.Binary;
using System.Globalization;
using Hearth;
using Kiln.Protocol;
using Net;
using zr.protocol;

namespace zr;

/// <summary>Records the messages of both connections for developers: into a list, the debug window and, if switched on, a file.</summary>
/// <remarks>Messages that can carry a ticket, a token or a password are never recorded.</remarks>
public partial class PackRecorder
{
    private const int MostEntries = 100;
    private const string FileName = "msg_log.txt";

    /// <summary>Whether a message can carry a secret, by message id. Filled as messages arrive.</summary>
    private readonly Dictionary<ushort, bool> _isSecret = [];

    public bool Pause { get; set; } = true;

    public bool EnableLogFile { get; set; }

    /// <summary>Types of the records received, by message id; null before <see cref="InitAutoGenPack"/>.</summary>
    public Dictionary<ushort, Type>? Protocol2RecvType { get; set; }

    /// <summary>Types of the records sent, by message id; null before <see cref="InitAutoGenPack"/>.</summary>
    public Dictionary<ushort, Type>? Protocol2SendType { get; set; }

    /// <summary>The last messages sent and received, oldest first.</summary>
    public List<PackData> RecvedPackList { get; set; } = [];

    /// <summary>Messages so frequent that they would drown out the rest.</summary>
    public Dictionary<ushort, bool> NotRecordDict { get; set; } = new ushort[]
    {
        NetMsg.MSG_ACC_HEART_MWAR, NetMsg.MSG_ACC_HEART, NetMsg.MSG_SYS_DEBUG, NetMsg.MSG_STIGMA_ADD_EXP, NetMsg.MSG_ACC_PING,
        NetMsg.MSG_MWAR_DEBUG_POS, NetMsg.MSG_MWAR_DEBUG_LINE, NetMsg.MSG_NWAR_MOVE, NetMsg.MSG_NWAR_MOVE_STOP,
        NetMsg.MSG_NWAR_APPEAR, NetMsg.MSG_NWAR_DISAPPEAR,
    }.ToDictionary(id => id, _ => true);

    /// <summary>In the player's folder, since the program's may be read-only.</summary>
    public string LogFilePath => Path.Join(Application.Folders.Persistent, FileName);

    public bool IsEnableRecord() => !Pause && Const.IsDevelopmentBuild;

    public bool IsEnableLogFile() => EnableLogFile && Const.IsDevelopmentBuild;

    public void InitAutoGenPack()
    {
        Protocol2RecvType ??= MessageTable.Server.Keys.ToDictionary(id => id, id => MessageTable.ServerRecord(id)!);
        Protocol2SendType ??= MessageTable.Client.Keys.ToDictionary(id => id, id => MessageTable.ClientRecord(id)!);
    }

    public void RecordRecvPack(ushort protocol, byte[] data)
    {
        if (IsWanted(protocol))
            Record(protocol, data, PackData.EPackType.Recv, Protocol2RecvType!.GetValueOrDefault(protocol));
    }

    /// <param name="data">The encoded record, without the id.</param>
    public void RecordSendPack(ushort protocol, byte[] data)
    {
        if (IsWanted(protocol))
            Record(protocol, data, PackData.EPackType.Send, Protocol2SendType!.GetValueOrDefault(protocol));
    }

    /// <summary>Keeps a copy, since senders reuse their records.</summary>
    public void RecordSendPack(ushort protocol, IRecord pack)
    {
        if (IsWanted(protocol))
            Record(protocol, RecordWriter.Encode(pack), PackData.EPackType.Send, pack.GetType());
    }

    public void OnRecordPackData(PackData pack_data)
    {
        RecvedPackList.Add(pack_data);
        if (RecvedPackList.Count > MostEntries)
            RecvedPackList.RemoveAt(0);
        if (MainGame.debugWindow.IsAlive())
            MainGame.debugWindow.AddMsg(pack_data);
    }

    /// <summary>Appends a line to the file; throws if it cannot be written.</summary>
    public void OnLogPackData(PackData pack_data)
    {
        var time = DateHelper.GetServerDateTime().ToString("yyyy-MM-dd HH:mm:ss", CultureInfo.InvariantCulture);
        var direction = pack_data.PackType == PackData.EPackType.Send ? "c2s" : "s2c";
        File.AppendAllText(LogFilePath, $"{time} {direction} {pack_data.Protocol} {pack_data.Type.FullName} : {pack_data.GetJson2()}\n");
    }

    public List<PackData> GetAllPackList() => RecvedPackList;

    public void Clear() => RecvedPackList.Clear();

    /// <param name="packet">The id, then the encoded record.</param>
    internal void RecordSendPacket(byte[] packet)
    {
        if (IsEnableRecord() && packet.Length >= sizeof(ushort))
            RecordSendPack(BinaryPrimitives.ReadUInt16BigEndian(packet), packet[sizeof(ushort)..]);
    }

    private static bool HasSecret(Type? record) => record?.GetProperties().Any(field => GameDebug.IsSecret(field.Name)) == true;

    private bool IsWanted(ushort protocol)
    {
        if (!IsEnableRecord() || NotRecordDict.ContainsKey(protocol))
            return false;
        InitAutoGenPack();
        return !IsSecret(protocol);
    }

    /// <summary>A request and its answer share their id, so both are left out. The greeting's challenge is a secret, too.</summary>
    private bool IsSecret(ushort protocol)
    {
        if (_isSecret.TryGetValue(protocol, out var known))
            return known;
        return _isSecret[protocol] = protocol == NetMsg.MSG_ACC_WELCOME
            || HasSecret(MessageTable.ClientRecord(protocol)) || HasSecret(MessageTable.ServerRecord(protocol));
    }

    /// <summary>A message that cannot be decoded is left out. If the file cannot be written, it is given up.</summary>
    private void Record(ushort protocol, byte[] body, PackData.EPackType direction, Type? type)
    {
        if (type == null)
            return;

        try
        {
            var entry = new PackData(protocol, S2CPackBase.DeserializePack(body, type), direction, type);
            OnRecordPackData(entry);
            if (IsEnableLogFile())
                OnLogPackData(entry);
        }
        catch (InvalidDataException failure)
        {
            GameDebug.LogError($"Message {protocol} is not recorded: {failure.Message}");
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            EnableLogFile = false;
            GameDebug.LogError($"Messages are no longer written to {FileName}: {failure.Message}");
        }
    }
}
