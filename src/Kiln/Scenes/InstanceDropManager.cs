namespace zr;

/// <summary>Goods that lie on the ground. Not built yet.</summary>
public class InstanceDropManager : Singleton<InstanceDropManager>
{
    public void Reset()
    {
    }

    public void RegisterAllMessages()
    {
    }
}
