using Hearth;

namespace zr;

/// <summary>Messages about letters.</summary>
[ScriptVisible]
public class MailNet : Singleton<MailNet>
{
    public void RegisterAllMessage()
    {
    }
}
