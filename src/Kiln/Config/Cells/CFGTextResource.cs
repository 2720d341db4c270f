namespace zr;

/// <summary>A text resource read from a file in the platform's data folder.</summary>
public class CFGTextResource(string strName, string strPath) : DBTextResource(strName, strPath)
{
    public void SetPath(string strPath) => mStrPath = strPath;

    /// <summary>Stays unloaded if the file does not exist.</summary>
    public override void Load()
    {
        var path = Utils.PathHelp.GetFullPaltformPath(mStrPath, false);
        if (!File.Exists(path))
            return;

        var bytes = File.ReadAllBytes(path);
        IsLoaded = true;
        ParseData(CommonTool.BytesToUtf8(bytes));
    }

    public virtual void Save()
    {
    }
}
