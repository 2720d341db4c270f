namespace zr;

/// <summary>Records the messages of a connection for developers. Not built yet.</summary>
public partial class PackRecorder
{
}
