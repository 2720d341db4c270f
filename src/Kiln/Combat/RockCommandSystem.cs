namespace zr;

/// <summary>Turns the fight buttons into casts.</summary>
public class RockCommandSystem : Singleton<RockCommandSystem>
{
    public void Reset()
    {
    }
}
