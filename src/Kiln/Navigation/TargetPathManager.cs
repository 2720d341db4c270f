namespace zr;

/// <summary>Walks the local player to a target across scenes. Not built yet.</summary>
public class TargetPathManager : Singleton<TargetPathManager>
{
    public void Update()
    {
    }
}
