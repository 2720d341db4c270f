using System.Numerics;
using Hearth;

namespace zr;

/// <summary>Owns those models of a scene that are not actors and exist only on the client: the tombstones of bosses.</summary>
[ScriptVisible]
public class InterObjectManager : Singleton<InterObjectManager>
{
    /// <summary>The line of a map that has the bosses.</summary>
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

    /// <summary>Creates the object at once; its model loads later. If the id is taken, returns the existing object.</summary>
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

    /// <summary>Notifies those who keep track of bosses first, so that they forget the objects.</summary>
    public void DestroyAllAndBoss()
    {
        ClientEventMgr.Fire(ClientEvent.CE_SCENE_DESTROY_ALL_INTER_OBJECT);
        DestroyAll();
    }

    public void OnSwitchScene(CEventBaseArgs? args) => DestroyAll();

    /// <summary>Tapping a stone on another line leads to the line where the boss returns.</summary>
    public void OnClickInterObjectLayer(CEventBaseArgs? args)
    {
        if (args?.arg is SceneObject tapped && SceneHelp.Instance.CurLine > FirstLine
            && _objects.Values.Any(each => each.ModelParent == tapped || each.Model == tapped))
        {
            SceneHelp.JumpToScene(SceneHelp.Instance.CurSceneID, FirstLine);
        }
    }

    /// <summary>Does nothing: the scene switch after a reset clears everything.</summary>
    public void Reset()
    {
    }
}
