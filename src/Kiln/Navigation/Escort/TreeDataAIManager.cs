using zr;

/// <summary>Lets the tasks of a tree find their actor's AI; a change of scene empties it.</summary>
public class TreeDataAIManager : Singleton<TreeDataAIManager>
{
    private readonly Dictionary<uint, BehaviourAI> _drivers = [];

    public TreeDataAIManager() => ClientEventMgr.Instance.SubscribeClientEvent(ClientEvent.CE_SWITCH_SCENE, _ => _drivers.Clear());

    public void AddTreeDataAI(uint uuid, BehaviourAI driver) => _drivers[uuid] = driver;

    public BehaviourAI? GetTreeDataAIByUuid(uint uuid) => _drivers.GetValueOrDefault(uuid);
}
