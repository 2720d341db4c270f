/*
 * Finds and keeps the objects and components that make up an item slot, so that the refresh
 * methods can use them directly. Check runs when the slot is created, at the start of each SetUI,
 * and from Clear while RealSceneObj is still null. It looks up ItemNode and hands it to the four
 * Bind methods, which fill in just the references that are null. Repeated calls therefore keep
 * what is bound, including what the template set, and search again for what is missing.
 */
using Hearth;

namespace zr.ui;

/// <remarks>The template's parts, found by name below "ItemNode" unless already set. Any of them may be missing.</remarks>
public partial class UIItemNewSlot
{
    /// <summary>
    /// BindStars tries the names LegendImage_1 to LegendImage_4, so a template with a fifth star
    /// needs a higher number here.
    /// </summary>
    private const int MostStars = 4;

    [Stored] public SceneObject? EffectRoot;
    /// <summary>
    /// Effects/frame supplies three references: the object to show or hide, its picture, and the
    /// textures from which ShowEffect picks one by ColorType.
    /// </summary>
    [Stored] public SceneObject? mQualityEffect;
    [Stored] public RawImage? mQualityTex;
    [Stored] public TextureArray? mQualityTexArray;
    [Stored] public SceneObject? mQualityEffect2;
    [Stored] public RawImage? mQualityTex2;
    [Stored] public TextureArray? mQualityTexArray2;
    [Stored] public Image? mCdtexSpr;
    [Stored] public WUIFrameAnimation? mUITexture_frameAnim;
    [Stored] public Label? mNumText;
    [Stored] public SceneObject? mQualityObject;
    [Stored] public Image? mQualityImage;
    [Stored] public SpriteArray? mQualityArray;
    [Stored] public Image? mEquipUpSpr;
    [Stored] public Image? mEquipDownSpr;
    [Stored] public Image? mDisEnableSpr;
    [Stored] public Label? mTitleDesc;
    [Stored] public SceneObject? mExpireTimeObj;
    [Stored] public Label? mEquipLvStepText;
    [Stored] public Label? mEquipLvText;
    [Stored] public SceneObject? mMercenaryHeadBg;
    [Stored] public SceneObject? mMercenaryHeadBg1;
    [Stored] public SceneObject? mMercenaryHeadBg2;
    [Stored] public SceneObject? mMercenaryHeadBg3;
    [Stored] public Image? mMercenaryHeadImage;
    [Stored] public SpriteList? mMercenaryIconArray;
    [Stored] public Label? mMercenaryUserCount;
    [Stored] public SceneObject? mFashionBg;
    [Stored] public SceneObject? mDiscountObj;
    [Stored] public Label? mDiscountText;
    [Stored] public SceneObject? mOverdueNotice;
    [Stored] public Image? mAngleSignIcon;
    [Stored] public SpriteArray? mAngleSignIconArray;
    [Stored] public Label? mAngleSignText;
    [Stored] public SceneObject? mRareIconObj;
    [Stored] public Image? mRareIcon;
    [Stored] public SpriteArray? mRareIconArray;
    [Stored] public Label? mNewSign;

    /// <summary>Not found by name: the template must set it.</summary>
    [Stored] public SceneObject? mExpiredObj;

    // Not stored: a copy would get the buttons without their listeners.
    public Button? NoNum;
    public Button? ItemButton;
    public ComTouchPress? PressCom;
    /// <summary>
    /// Filled in number order without gaps: if LegendImage_2 is missing, index 1 holds
    /// LegendImage_3.
    /// </summary>
    public readonly List<SceneObject> StarSceneObjectList = [];

    /// <summary>
    /// RefreshMarks looks these two up anew on each run, starting from the slot's own object and
    /// not from ItemNode.
    /// </summary>
    private SceneObject? _checkImage;
    private SceneObject? _mercenaryCheckImage;

    /// <summary>
    /// These are not stored either, so a copied slot has to find them by name in its first Check.
    /// </summary>
    public SceneObject? SelectWid { get; set; }
    public RawImage? MainTexture { get; set; }
    public SceneObject? mBindObj { get; set; }
    public SceneObject? mInvalidObj { get; set; }
    public Image? mFrameSpr { get; set; }
    public Image? mCircleBkg { get; set; }
    /// <summary>
    /// Null means that Check has not run yet. Clear tests this before it touches the parts.
    /// </summary>
    public SceneObject? RealSceneObj { get; set; }

    /// <summary>
    /// Hides a part while it is being bound and passes it on, so the call can wrap a look-up,
    /// including one that finds nothing. Behind ??= it runs just while the field is null, so a part
    /// that the template set, or that was bound earlier, keeps its current visibility.
    /// </summary>
    private static T? Hidden<T>(T? part) where T : SceneMember
    {
        part.SetShown(false);
        return part;
    }

    private void Check()
    {
        // Set before the look-up, so the slot counts as checked even if ItemNode is missing and
        // nothing gets bound.
        RealSceneObj = SceneObject;
        if (Transform.Find("ItemNode") is not { } node)
            return;
        BindButtons(node);
        BindPicture(node);
        BindStars(node);
        BindMarks(node);
        // Listen also calls RefreshCost, and in OnCreated it does so before Check. The cost is
        // refreshed again here, now that the parts are in place.
        RefreshCost();
    }

    private void BindButtons(Transform node)
    {
        NoNum ??= Hidden(node.Find("NoNum")?.GetComponent<Button>()).Answering(OnClickNoNum);
        // Check runs on each SetUI. Without this test, every run would attach OnClickGoodsBtn to
        // the button once more.
        if (ItemButton is not null)
            return;
        ItemButton = GetComponent<Button>().Answering(OnClickGoodsBtn);
        PressCom = SceneObject.GetOrAddComponent<ComTouchPress>();
        // A callback that the press component already has is kept.
        PressCom.CallBack ??= OnPressCallBack;
    }

    private void BindPicture(Transform node)
    {
        SelectWid ??= Hidden(node.Find("Select")?.SceneObject);
        EffectRoot ??= node.Find("Effects")?.SceneObject;
        mQualityEffect ??= node.Find("Effects/frame")?.SceneObject;
        mQualityTex ??= node.Find("Effects/frame")?.GetComponent<RawImage>();
        mQualityTexArray ??= node.Find("Effects/frame")?.GetComponent<TextureArray>();
        mQualityEffect2 ??= node.Find("Effects/frame1")?.SceneObject;
        mQualityTex2 ??= node.Find("Effects/frame1")?.GetComponent<RawImage>();
        mQualityTexArray2 ??= node.Find("Effects/frame1")?.GetComponent<TextureArray>();
        mCdtexSpr ??= Hidden(node.Find("CDImage")?.GetComponent<Image>());
        // GoodsRawImage can carry both the picture and its frame animation. Each has its own
        // look-up, so a template may have one without the other.
        MainTexture ??= node.Find("GoodsRawImage")?.GetComponent<RawImage>();
        mUITexture_frameAnim ??= node.Find("GoodsRawImage")?.GetComponent<WUIFrameAnimation>();
        mNumText ??= node.Find("QuantityText")?.GetComponent<Label>();
        mBindObj ??= node.Find("LockImage")?.SceneObject;
        mInvalidObj ??= node.Find("InvalidImage")?.SceneObject;
        mFrameSpr ??= node.Find("BgImage")?.GetComponent<Image>();
        mCircleBkg ??= node.Find("CircleBkg")?.GetComponent<Image>();
        mQualityObject ??= node.Find("QualityImage")?.SceneObject;
        mQualityImage ??= node.Find("QualityImage")?.GetComponent<Image>();
        mQualityArray ??= node.Find("QualityImage")?.GetComponent<SpriteArray>();
    }

    private void BindStars(Transform node)
    {
        // The list itself is never null, so its count tells whether stars were found. Without this
        // test each Check would add the same stars again.
        if (StarSceneObjectList.Count > 0)
            return;
        for (var number = 1; number <= MostStars; number++)
        {
            if (node.Find($"LegendImage_{number}") is { } star)
                StarSceneObjectList.Add(star.SceneObject);
        }
    }

    private void BindMarks(Transform node)
    {
        mEquipUpSpr ??= node.Find("BetterImage")?.GetComponent<Image>();
        mEquipDownSpr ??= node.Find("InferiorImage")?.GetComponent<Image>();
        mDisEnableSpr ??= node.Find("UnavailImage")?.GetComponent<Image>();
        mTitleDesc ??= node.Find("TitleDesc")?.GetComponent<Label>();
        mExpireTimeObj ??= node.Find("ExpireTime")?.SceneObject;
        mEquipLvStepText ??= node.Find("EquipLvStepText")?.GetComponent<Label>();
        mEquipLvText ??= node.Find("EquipLvText")?.GetComponent<Label>();
        // Paths start at ItemNode, so renaming MercenaryHeadBg in a template also loses the parts
        // below it, unless they are already set.
        mMercenaryHeadBg ??= node.Find("MercenaryHeadBg")?.SceneObject;
        mMercenaryHeadBg1 ??= node.Find("MercenaryHeadBg/MercenaryHeadBg1")?.SceneObject;
        mMercenaryHeadBg2 ??= node.Find("MercenaryHeadBg/MercenaryHeadBg2")?.SceneObject;
        mMercenaryHeadBg3 ??= node.Find("MercenaryHeadBg/MercenaryHeadBg3")?.SceneObject;
        mMercenaryHeadImage ??= node.Find("MercenaryHeadBg/MercenaryHeadImage")?.GetComponent<Image>();
        mMercenaryIconArray ??= node.Find("MercenaryHeadBg/MercenaryHeadImage")?.GetComponent<SpriteList>();
        mMercenaryUserCount ??= Hidden(node.Find("MercenaryUserCount")?.GetComponent<Label>());
        mFashionBg ??= node.Find("FashionBg")?.SceneObject;
        mDiscountObj ??= Hidden(node.Find("Discount")?.SceneObject);
        mDiscountText ??= node.Find("Discount/DiscountText")?.GetComponent<Label>();
        mOverdueNotice ??= Hidden(node.Find("Overdue")?.SceneObject);
        mAngleSignIcon ??= Hidden(node.Find("AngleSignIcon")?.GetComponent<Image>());
        mAngleSignIconArray ??= node.Find("AngleSignIcon")?.GetComponent<SpriteArray>();
        mAngleSignText ??= node.Find("AngleSignIcon/AngleSignText")?.GetComponent<Label>();
        mRareIconObj ??= Hidden(node.Find("RareIconObj")?.SceneObject);
        mRareIcon ??= node.Find("RareIconObj/RareIcon")?.GetComponent<Image>();
        mRareIconArray ??= node.Find("RareIconObj/RareIcon")?.GetComponent<SpriteArray>();
        // Handled apart from the others because the colour is applied at the moment of binding. A
        // label set by the template is neither hidden nor coloured here; RefreshMarks colours it
        // once an item is shown.
        if (mNewSign is not null)
            return;
        mNewSign = Hidden(node.Find("NewSign")?.GetComponent<Label>());
        mNewSign?.Color = _newColor;
    }
}
