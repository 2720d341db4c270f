using System.Numerics;
using Hearth;

namespace zr;

/// <summary>Owns the models of a scene that are no actors and that only the client knows: the tomb stones of bosses.</summary>
[ScriptVisible]
public class InterObjectManager : Singleton<InterObjectManager>
{
    /// <summary>Bosses live on this line of a map.</summary>
    private const uint FirstLine = 1;

    private readonly Dictionary<InterObjectType, uint> _nextIndexes = [];
    private readonly Dictionary<InterObjectUnitID, InterObject> _objects = [];

    public InterObjectManager()
    {
        ClientEventMgr.Instance.SubscribeClientEvent(ClientEvent.CE_START_SWITCHSCENE, OnSwitchScene);
        ClientEventMgr.Instance.SubscribeClientEvent(ClientEvent.CE_CLICKINTEROBJECTLAYER, OnClickInterObjectLayer);
    }

    public InterObjectUnitID GetUID(InterObjectType type)
    {
        var index = _nextIndexes.GetValueOrDefault(type);
        _nextIndexes[type] = index + 1;
        return new InterObjectUnitID(type, index);
    }

    /// <summary>It is there at once, its model later. An id that is taken answers with the object that has it.</summary>
    [ScriptHidden]
    public T? CreateObject<T>(InterObjectUnitID uid, string resPath, Vector3 position, Quaternion rotation, Vector3 scale)
        where T : InterObject, new()
    {
        if (_objects.TryGetValue(uid, out var known))
        {
            GameDebug.LogError("m_InterObjects's key conflict. uid: " + uid);
            return known as T;
        }

        var made = new T();
        made.OnCreate();
        _objects.Add(uid, made);
        made.CreateModel(resPath, position, rotation, scale);
        return made;
    }

    public InterObject? GetObject(InterObjectUnitID? uid) => uid is null ? null : _objects.GetValueOrDefault(uid);

    public void DestroyObject(InterObjectUnitID? uid)
    {
        if (uid is not null && _objects.Remove(uid, out var gone))
            gone.Destroy();
    }

    public void DestroyAll()
    {
        _nextIndexes.Clear();
        foreach (var each in _objects.Values)
            each.Destroy();
        _objects.Clear();
    }

    /// <summary>Those who keep track of bosses forget them first.</summary>
    public void DestroyAllAndBoss()
    {
        Fight.Fire(ClientEvent.CE_SCENE_DESTROY_ALL_INTER_OBJECT);
        DestroyAll();
    }

    public void OnSwitchScene(CEventBaseArgs? args) => DestroyAll();

    /// <summary>A tap on a stone of another line leads to the line on which the boss comes back.</summary>
    public void OnClickInterObjectLayer(CEventBaseArgs? args)
    {
        if (args?.arg is SceneObject tapped && SceneHelp.Instance.CurLine > FirstLine
            && _objects.Values.Any(each => each.ModelParent == tapped || each.Model == tapped))
        {
            SceneHelp.JumpToScene(SceneHelp.Instance.CurSceneID, FirstLine);
        }
    }

    /// <summary>Nothing to do: the switch of scenes that follows a reset clears all.</summary>
    public void Reset()
    {
    }
}
