namespace zr;

/// <summary>The local player's data.</summary>
public partial class LocalPlayerManager : Singleton<LocalPlayerManager>
{
    public ActorAttributeData LocalActorAttribute = new();

    /// <summary>The mount system's opening has been shown.</summary>
    public bool IsFinishOpenMountAnim;
}
