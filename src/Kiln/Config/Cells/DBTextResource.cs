using Hearth;

namespace zr;

/// <summary>Turns the text of table cells into values; an instance reads one text file, usually of the table archive.</summary>
[ScriptVisible]
public partial class DBTextResource : DBManager.DBBase
{
    /// <summary>Goods of one kind and their number.</summary>
    [ScriptVisible]
    public class DBGoodsItem
    {
        public uint goods_id;
        public uint goods_num;
    }

    /// <summary>An attribute and its value.</summary>
    [ScriptVisible]
    public class DBAttrItem
    {
        public uint attr_id;
        public uint attr_num;
    }

    public string mStrName;
    public string mStrPath;

    public DBTextResource(string strName, string strPath)
    {
        mStrName = strName;
        mStrPath = strPath;
    }

    public override void Load()
    {
        var bundle = DBManager.Instance.DBBundle;
        if (bundle == null)
        {
            GameDebug.LogError("DB asset is null!!!");
            return;
        }

        var file = bundle.Load<TextAsset>(Path.GetFileNameWithoutExtension(mStrPath));
        if (file == null)
        {
            GameDebug.LogError("DB file load failed: " + mStrPath);
            return;
        }

        Take(file);
        IsLoaded = true;
    }

    public virtual void ParseData(string text)
    {
    }

    /// <summary>Takes a file that the caller has already loaded, as a bundle or as an asset.</summary>
    protected void LoadData(string name, Bundle? bundle, EngineObject? resObj, object? userData)
    {
        IsLoaded = true;
        if ((bundle is null ? resObj : bundle.Load<TextAsset>()) is TextAsset file)
            Take(file);
        else
            GameDebug.LogError("db file load fail:" + name);
    }

    private void Take(TextAsset file)
    {
        if (file.Text.Length > 0)
            ParseData(file.Text);
        EngineObject.DestroyNow(file);
    }
}
