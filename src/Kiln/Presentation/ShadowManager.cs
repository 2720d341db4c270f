namespace zr;

/// <summary>The shadow under the local player and who casts one.</summary>
public class ShadowManager : Singleton<ShadowManager>
{
    public void Update()
    {
    }

    public void Reset()
    {
    }
}
