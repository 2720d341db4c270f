using System.Buffers.Binary;
using Kiln;
using zr;

/// <summary>Remembers the server of the last login, whose resources may be newer than those of the others.</summary>
public partial class GrayServerManager
{
    private static GrayServerManager? _instance;

    /// <summary>Holds the server's id in four bytes.</summary>
    private readonly string _recordFile = Const.persistentDataPath + "/login.data";
    private int _loginServer;

    static GrayServerManager() => Singletons.Register(() => _instance = null);

    public static GrayServerManager Instance => _instance ??= new GrayServerManager();

    /// <summary>0 before the first login.</summary>
    public int GetLoginServer() => _loginServer != 0 ? _loginServer : ReadLoginInfo();

    public void RecordLoginServer(int serverId)
    {
        if (serverId != 0)
            WriteLoginInfo(serverId);
    }

    private int ReadLoginInfo()
    {
        try
        {
            if (File.Exists(_recordFile))
                _loginServer = BinaryPrimitives.ReadInt32LittleEndian(File.ReadAllBytes(_recordFile));
        }
        catch (Exception e)
        {
            GameDebug.LogError("ReadLoginInfo error:" + e.Message);
        }

        return _loginServer;
    }

    private void WriteLoginInfo(int serverId)
    {
        try
        {
            var record = new byte[sizeof(int)];
            BinaryPrimitives.WriteInt32LittleEndian(record, serverId);
            SafeFile.WriteAllBytes(_recordFile, record);
            _loginServer = serverId;
        }
        catch (Exception e)
        {
            GameDebug.LogError("WriteLoginInfo error:" + e.Message);
        }
    }
}
