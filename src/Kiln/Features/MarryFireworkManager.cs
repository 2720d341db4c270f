namespace zr;

/// <summary>Fireworks at weddings.</summary>
public class MarryFireworkManager : Singleton<MarryFireworkManager>
{
    public void Update()
    {
    }
}
