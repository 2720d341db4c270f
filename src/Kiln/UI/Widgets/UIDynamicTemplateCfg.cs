namespace zr;

/// <summary>Files that the interface reads at run time.</summary>
[Hearth.ScriptVisible]
public static class UIDynamicTemplateCfg
{
    /// <summary>Positions of the goods icons in their pictures.</summary>
    public const string NEW_UI_GOODS_PACK_ASSET = "Assets/Res/L_UI/Textures/Goods/GoodsPack/GoodsPackAsset.xml";
}
