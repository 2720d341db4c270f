namespace zr;

/// <summary>All running effects.</summary>
public class EffectManager : Singleton<EffectManager>
{
    public void Update()
    {
    }
}
