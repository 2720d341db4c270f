namespace zr;

/// <summary>The local player's data.</summary>
public partial class LocalPlayerManager : Singleton<LocalPlayerManager>
{
    public ActorAttributeData LocalActorAttribute = new();

    /// <summary>The mount system's opening has been shown.</summary>
    public bool IsFinishOpenMountAnim;

    public void InitAttribute(uint type_id, string name) => LocalActorAttribute.Name = name;

    public uint Diamond => GetMoneyByConst(GameConst.MONEY_DIAMOND);

    /// <summary>What the player has of a kind of money; 0 for anything else.</summary>
    public uint GetMoneyByConst(uint moneyType) => 0;

    public void RegisterAllMessage()
    {
    }

    public void OnDestroyScene()
    {
    }

    public void Reset(bool is_reconnect) => LocalActorAttribute = new ActorAttributeData();
}
