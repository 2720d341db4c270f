using Hearth;

namespace zr;

/// <summary>What can be bought for money. Not built yet.</summary>
[ScriptVisible]
public class ChargeManager : Singleton<ChargeManager>
{
    public void Reset()
    {
    }
}
