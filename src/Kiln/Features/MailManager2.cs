namespace zr;

/// <summary>The letters of the local player. Not built yet.</summary>
public class MailManager2 : Singleton<MailManager2>
{
    public void Reset()
    {
    }
}
