namespace zr;

/// <summary>Messages about letters.</summary>
public class MailNet : Singleton<MailNet>
{
    public void RegisterAllMessage()
    {
    }
}
