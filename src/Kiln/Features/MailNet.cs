using Hearth;

namespace zr;

/// <summary>Messages about letters. Not built yet.</summary>
[ScriptVisible]
public class MailNet : Singleton<MailNet>
{
    public void RegisterAllMessage()
    {
    }
}
