namespace zr;

/// <summary>Small client data that the server keeps.</summary>
public class CustomDataMgr : Singleton<CustomDataMgr>
{
    public void Reset()
    {
    }

    public void RegisterMessages()
    {
    }
}
