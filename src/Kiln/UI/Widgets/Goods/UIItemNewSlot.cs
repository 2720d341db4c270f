using System.Numerics;
using Hearth;
using KilnEngine;

namespace zr.ui;

/// <summary>Shows an item that scripts pass as a table, and keeps it up to date with clock, bag and cooldowns.</summary>
[ScriptVisible]
public partial class UIItemNewSlot : Behaviour
{
    public const string DISCOUNT_CONST_TEXT_KEY_PREFIX = "DISCOUNT_OFF_";

    /// <summary>How a slot reacts to clicks.</summary>
    [ScriptVisible]
    public struct TypeParse
    {
        /// <summary>With 2, a click opens the tips.</summary>
        public int _mType;
        public int _mNum;
        public uint _mGrade;
        public OnClickFunc? _mFunc;
        public OnClickFunc1? _mFunc1;
        public OnClickFunc2? _mFunc2;
        public OnClickCustomFunc? _mCustomFunc;
        public object? _mParam;
    }

    /// <summary>The data read from the scripts' table. Times are server seconds.</summary>
    private readonly record struct Goods(
        uint Gid, uint ColorType, uint IconId, uint Num, uint ExpireTime, uint OverdueNoticeTime, uint BagType, uint MainType,
        uint SubType, uint Discount, uint AngleSignIconType, uint Bind, uint Star, uint Rare);

    /// <summary>The slot releases this handle when it gets another one, so never pass the same handle to two slots.</summary>
    public LuaTable? ItemInfo;

    // Kept for the scripts.
    public Vector3 ForceTipsPosition = Vector3.One;
    public TemplateResource GoodsItemPr = new();
    public TypeParse _mTypeParse;

    private readonly Subscriptions _events = new();
    private Goods _goods;
    private bool _isCircleItem;
    private bool _isListening;
    private bool _wasCreated;

    public bool NeedForceSetTipsPosition { get; set; }
    public RawImage? mCdtex { get; set; }
    public uint Gid => _goods.Gid;
    public uint MainType => _goods.MainType;

    private static uint Now => Game.Instance.ServerTime;

    /// <summary>The object's slot, which is added if missing.</summary>
    public static UIItemNewSlot Bind(SceneObject obj) => obj.GetOrAddComponent<UIItemNewSlot>();

    public static TypeParse CreateUIItemTypeParse(int type) => new() { _mType = type };

    public void setItemInfo(LuaTable? itemInfo, TypeParse parse)
    {
        if (ItemInfo != itemInfo)
            ItemInfo?.Dispose();
        ItemInfo = itemInfo;
        TakeClicks(parse);
        _goods = itemInfo is null ? default : Read(itemInfo);
        if (itemInfo is null)
            mInvalidObj.SetShown(false);
        ClearCooldown();
        SetUI();
    }

    /// <summary>Empties the slot, ready for other goods.</summary>
    public void Clear()
    {
        if (RealSceneObj is null)
            Check();
        ItemInfo = null;
        _goods = default;
        TakeClicks(default);
        IsShowTips = true;
        SupportPressDown = false;
        ClearIcon();
        ClearMarks();
        ClearCooldown();
        ClearCost();
        ClearGrey();
    }

    /// <summary>Call it before returning the slot to the pool.</summary>
    public void Dispose()
    {
        Clear();
        ResetSettings();
        StopListening();
        ReleaseIcon();
    }

    protected override void OnCreated()
    {
        _wasCreated = true;
        Listen();
        Check();
    }

    protected override void OnEnabled() => Listen();

    protected override void OnDisabled() => StopListening();

    protected override void OnUpdate()
    {
        TimeSingleClick();
        DrawCooldown();
    }

    protected override void OnDestroyed()
    {
        ReleaseIcon();
        Clear();
        StopListening();
        Destroy(_greyMaterial);
    }

    /// <summary>Resets what scripts may set once for many goods, and what Clear therefore keeps.</summary>
    private void ResetSettings()
    {
        SetDoubleClick(null, null, false, DefaultClickDelay);
        mCuntFunc = null;
        (NeedForceSetTipsPosition, ForceTipsPosition) = (false, Vector3.One);
        _canNotUse = _showsCooldown = false;
        SetTitleDesc("");
        SetMercenaryUserCount("", false);
    }

    private static Goods Read(LuaTable table)
    {
        return new Goods(
            Key("type_idx"), Key("color_type"), Key("icon_id"), Key("num"), Key("expire_time"), Key("overdue_notice_time"), Key("bag_type"),
            Key("main_type"), Key("sub_type"), Key("discount"), Key("AngleSignIconType"), Ask("GetBind"), Ask("GetStar"), Ask("GetRare"));

        uint Key(string name) => table.Get<uint>(name);
        uint Ask(string name) => LuaScriptMgr.Instance.CallSelfLuaFunction_return<uint>(table, name);
    }

    private void Listen()
    {
        if (_isListening)
            return;
        _isListening = true;
        RefreshBelongings();
        _events.Add(OnTimeChanged, ClientEvent.CE_SERVER_TIME_CHANGED);
        _events.Add(OnBagChanged, ClientEvent.CE_BAG_UPDATE);
        _events.Add(OnCooldownChanged, ClientEvent.CE_GOODS_CD_UPDATE);
    }

    private void StopListening()
    {
        _isListening = false;
        _events.Clear();
    }

    private void OnTimeChanged(CEventBaseArgs? args)
    {
        RefreshExpireTime();
        RefreshOverdueNotice();
        if (ItemInfo is not null)
            RefreshExpired();
    }

    private void OnBagChanged(CEventBaseArgs? args) => RefreshBelongings();

    private void RefreshBelongings()
    {
        RefreshCost();
        RefreshExpireTime();
    }
}
