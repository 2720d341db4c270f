namespace zr;

/// <summary>Goods that lie on the ground.</summary>
public class InstanceDropManager : Singleton<InstanceDropManager>
{
    public void Reset()
    {
    }

    public void RegisterAllMessages()
    {
    }
}
