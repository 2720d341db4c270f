namespace zr;

/// <summary>The local player's data. What the server tells of it is not read yet.</summary>
public partial class LocalPlayerManager : Singleton<LocalPlayerManager>
{
    public ActorAttributeData LocalActorAttribute = new();

    /// <summary>The mount system's opening has been shown.</summary>
    public bool IsFinishOpenMountAnim;

    /// <summary>0 without a guild.</summary>
    public uint GuildID { get; set; }

    public void InitAttribute(uint type_id, string name) => LocalActorAttribute.Name = name;

    public uint Diamond => GetMoneyByConst(GameConst.MONEY_DIAMOND);

    /// <summary>What the player has of a kind of money; 0 for anything else.</summary>
    public uint GetMoneyByConst(uint moneyType) => 0;

    /// <summary>Sprite of a kind of money; empty for an unknown one.</summary>
    public string GetMoneySpriteName(int moneyType) =>
        DBManager.Instance.GetDB<DBCurrencyInfo>()?.GetOneInfo(moneyType)?.CurrencyIcon ?? "";

    public void RegisterAllMessage()
    {
    }

    public void OnDestroyScene()
    {
    }

    public void Reset(bool is_reconnect) => LocalActorAttribute = new ActorAttributeData();
}
