namespace zr;

/// <summary>What can be bought for money.</summary>
public class ChargeManager : Singleton<ChargeManager>
{
    public void Reset()
    {
    }
}
