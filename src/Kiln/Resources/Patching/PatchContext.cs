namespace zpatch;

/// <summary>The files of one patch and their state on the device.</summary>
public partial class PatchContext
{
}
