using Hearth;

/// <summary>Shows a picture from a file or an address on its image.</summary>
public partial class LoadMaJiaImage : Behaviour
{
    public string mPath = "";
    public bool mIsNativeSize;
}
