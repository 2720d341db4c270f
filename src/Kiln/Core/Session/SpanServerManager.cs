namespace zr;

/// <summary>Servers that players of other servers meet on.</summary>
public partial class SpanServerManager : Singleton<SpanServerManager>
{
    private readonly Dictionary<int, string> _names = [];

    /// <summary>Empty for an unknown server.</summary>
    public string GetServerNameByControlServerId(int controlServerId) => _names.GetValueOrDefault(controlServerId, "");
}
