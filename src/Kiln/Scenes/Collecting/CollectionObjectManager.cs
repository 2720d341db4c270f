using System.Numerics;
using Hearth;
using Net;

namespace zr.Dungeon;

/// <summary>Holds the things of the scene that can be gathered, and the queue of buttons that the scripts offer for them.</summary>
[ScriptVisible]
public class CollectionObjectManager : Singleton<CollectionObjectManager>
{
    /// <summary>Only the first one is shown.</summary>
    private readonly List<ShowCollectionBarData> _buttons = [];

    private bool _enable = true;

    public OrderedDictionary<int, CollectionObject> CollectionObjects { get; } = [];

    public int CollectionObjectsCount => CollectionObjects.Count;

    /// <summary>While it is off, no thing notices the player coming or going.</summary>
    public bool Enable
    {
        get => _enable;
        set
        {
            _enable = value;
            if (value)
                return;

            _buttons.Clear();
            RefreshCollection();
        }
    }

    /// <summary>Called before any thing exists, so that a thing hears of its own end only after it has been removed.</summary>
    public void RegisterMessages()
    {
        Game.Instance.On<S2CNwarBarAppear>(OnAppeared);
        Game.Instance.On<S2CNwarBarDisappear>(OnDisappeared);
        ClientEventMgr.Instance.SubscribeClientEvent(ClientEvent.CE_START_SWITCHSCENE, OnStartSwitchScene);
    }

    /// <summary>Builds those of the level data that are there from the start.</summary>
    public void CreateAllCollectionObjects()
    {
        foreach (var node in Tessel.DataManager.Instance.Data?.NodesOf<Tessel.Collection>() ?? [])
        {
            if (node == null)
                GameDebug.LogError("Create all collection objects error, collection is null!!!");
            else if (node.SpawnDirectly && !CollectionObjects.ContainsKey(node.Id))
                CreateCollectionObject(node);
        }
        AnnounceCount();
    }

    /// <summary>Null when its id is taken.</summary>
    public CollectionObject? CreateCollectionObject(Tessel.Collection node)
    {
        if (!CollectionObjects.ContainsKey(node.Id))
            return Hold(new CollectionObject(node), "Add");

        LogTaken("Create", node.Id);
        return null;
    }

    /// <summary>Builds the level's node of that id anew, on the ground; null when there is none.</summary>
    public CollectionObject? CreateCollectionObject(int id)
    {
        RemoveCollectionObject(id);
        if (FindNode(id) is not { } node)
            return null;

        node.Position = PhysicsHelp.GetPosition(node.Position.X, node.Position.Z);
        return CreateCollectionObject(node);
    }

    /// <summary>One that the level data does not name.</summary>
    public CollectionObject CreateCollectionObject(int id, uint maxTimes, uint doneTimes, uint excelId, Vector3 position) =>
        Hold(new CollectionObject(id, maxTimes, doneTimes, excelId, position), "Create");

    public CollectionObject? GetCollectionObject(int id) => CollectionObjects.GetValueOrDefault(id);

    public void RemoveCollectionObject(int id)
    {
        if (CollectionObjects.Remove(id, out var thing))
            thing.CleanUp();
    }

    public void RemoveAllCollectionObjects()
    {
        foreach (var thing in CollectionObjects.Values)
            thing.CleanUp();
        CollectionObjects.Clear();
        AnnounceCount();
    }

    public void ShowCollectionBar(string text, string picture, uint id)
    {
        if (_buttons.Exists(button => button.Id == id))
            return;

        _buttons.Add(new ShowCollectionBarData(text, picture, id));
        RefreshCollection();
    }

    public void HideCollectionBar(uint id)
    {
        var place = _buttons.FindIndex(button => button.Id == id);
        if (place >= 0)
            _buttons.RemoveAt(place);
        if (place == 0)
            RefreshCollection();
    }

    internal static void AnnounceCount() => ClientEventMgr.Instance.FireEvent(ClientEvent.CE_COLLECTION_OBJECTS_COUNT_CHANGED);

    internal static void AnnounceButton(bool show, string text, string picture, uint id) =>
        ClientEventMgr.Instance.FireEvent(ClientEvent.SHOW_INTERACT_BUTTON, new CEventEventParamArgs([show, text, picture, id]));

    private void RefreshCollection()
    {
        if (_buttons is [var first, ..])
            AnnounceButton(true, first.Text, first.Picture, first.Id);
        else
            AnnounceButton(false, "", "", 0);
    }

    private CollectionObject Hold(CollectionObject thing, string deed)
    {
        if (!CollectionObjects.TryAdd(thing.Id, thing))
            LogTaken(deed, thing.Id);
        return thing;
    }

    private void OnAppeared(S2CNwarBarAppear message)
    {
        foreach (var bar in message.poss)
        {
            var id = (int)bar.bar_id;
            var position = bar.pos.ToGround();
            RemoveCollectionObject(id);
            if (FindNode(id) is { } node)
            {
                (node.ExcelId, node.Position) = (bar.type, position);
                CreateCollectionObject(node);
            }
            else
            {
                CreateCollectionObject(id, bar.max_col_times, bar.col_times, bar.type, position);
            }
        }
        AnnounceCount();
    }

    private void OnDisappeared(S2CNwarBarDisappear message)
    {
        RemoveCollectionObject((int)message.bar_id);
        AnnounceCount();
    }

    /// <summary>The things die with their scene; their ids must be free in the next one, and no bar may run on into it.</summary>
    private void OnStartSwitchScene(CEventBaseArgs? args)
    {
        CommonSliderHelper.Interrupt(false);
        if (CollectionObjects.Count > 0)
            RemoveAllCollectionObjects();
    }

    private static Tessel.Collection? FindNode(int id) => Tessel.DataManager.Instance.Data?.GetNode<Tessel.Collection>(id);

    private static void LogTaken(string deed, int id) => GameDebug.LogError($"{deed} collection object error, id {id} has already exist!!!");

    /// <summary>A button that waits to be shown.</summary>
    private readonly record struct ShowCollectionBarData(string Text, string Picture, uint Id);
}
