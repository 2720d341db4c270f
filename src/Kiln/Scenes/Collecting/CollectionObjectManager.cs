using System.Numerics;
using Hearth;
using Net;

namespace zr.Dungeon;

/// <summary>Holds the gatherable things of the scene, and the queue of buttons that the scripts offer for them.</summary>
[ScriptVisible]
public class CollectionObjectManager() : LevelObjectManager<CollectionObjectManager, Tessel.Collection, CollectionObject>("collection")
{
    /// <summary>Buttons waiting to be shown; only the first one is visible.</summary>
    private readonly List<ShowCollectionBarData> _buttons = [];

    private bool _enable = true;

    public OrderedDictionary<int, CollectionObject> CollectionObjects => Held;

    public int CollectionObjectsCount => Held.Count;

    /// <summary>While false, no thing notices the player coming or going.</summary>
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

    /// <summary>Called before any thing exists, so that a thing gets the message of its end only after its removal.</summary>
    public void RegisterMessages()
    {
        Game.Instance.On<S2CNwarBarAppear>(OnAppeared);
        Game.Instance.On<S2CNwarBarDisappear>(OnDisappeared);
    }

    /// <summary>Builds the things that the level data places from the start.</summary>
    public void CreateAllCollectionObjects()
    {
        foreach (var node in Nodes("collection"))
        {
            if (node.SpawnDirectly && !Held.ContainsKey(node.Id))
                CreateCollectionObject(node);
        }
        AnnounceCount();
    }

    /// <summary>Null if the id is taken.</summary>
    public CollectionObject? CreateCollectionObject(Tessel.Collection node) => IsFree(node.Id) ? Hold(new CollectionObject(node)) : null;

    /// <summary>Builds the thing of the level node with this id again, on the ground; null if there is no such node.</summary>
    public CollectionObject? CreateCollectionObject(int id)
    {
        Remove(id);
        if (FindNode(id) is not { } node)
            return null;

        node.Position = PhysicsHelp.GetPosition(node.Position.X, node.Position.Z);
        return CreateCollectionObject(node);
    }

    /// <summary>Creates a thing that is not in the level data.</summary>
    public CollectionObject CreateCollectionObject(int id, uint maxTimes, uint doneTimes, uint excelId, Vector3 position) =>
        Hold(new CollectionObject(id, maxTimes, doneTimes, excelId, position), "Create");

    public CollectionObject? GetCollectionObject(int id) => Held.GetValueOrDefault(id);

    public void RemoveCollectionObject(int id) => Remove(id);

    public void RemoveAllCollectionObjects()
    {
        RemoveAll();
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

    internal static void AnnounceCount() => ClientEventMgr.Fire(ClientEvent.CE_COLLECTION_OBJECTS_COUNT_CHANGED);

    internal static void AnnounceButton(bool show, string text, string picture, uint id) =>
        ClientEventMgr.Fire(ClientEvent.SHOW_INTERACT_BUTTON, new CEventEventParamArgs([show, text, picture, id]));

    /// <summary>Ends a running bar, so that it does not continue in the next scene.</summary>
    protected override void OnSceneSwitch()
    {
        CommonSliderHelper.Interrupt(false);
        if (Held.Count > 0)
            RemoveAllCollectionObjects();
    }

    private void RefreshCollection()
    {
        if (_buttons is [var first, ..])
            AnnounceButton(true, first.Text, first.Picture, first.Id);
        else
            AnnounceButton(false, "", "", 0);
    }

    private void OnAppeared(S2CNwarBarAppear message)
    {
        foreach (var bar in message.poss)
        {
            var id = (int)bar.bar_id;
            var position = bar.pos.ToGround();
            Remove(id);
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

    /// <summary>A button waiting to be shown.</summary>
    private readonly record struct ShowCollectionBarData(string Text, string Picture, uint Id);
}
