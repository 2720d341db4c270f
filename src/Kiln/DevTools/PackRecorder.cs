namespace zr;

/// <summary>Records the messages of a connection for developers.</summary>
public partial class PackRecorder
{
}
