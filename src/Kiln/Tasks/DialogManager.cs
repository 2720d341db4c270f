namespace zr;

/// <summary>Talks with the people of a map.</summary>
public class DialogManager : Singleton<DialogManager>
{
    public void Reset()
    {
    }
}
