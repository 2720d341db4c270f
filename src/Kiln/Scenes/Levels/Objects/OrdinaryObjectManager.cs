using Hearth;
using Tessel;

namespace zr.Dungeon;

/// <summary>Scenery that level events show and hide, with a name above it if its node has one.</summary>
[ScriptVisible]
public class OrdinaryObjectObject : ILevelObject
{
    public OrdinaryObjectObject(OrdinaryObject node) : base(node)
    {
        if (node.InitHideNode)
            BindSceneObject.SetActive(false);
        TemplateLoad = LevelObjectHelper.SetObjectTemplate(BindSceneObject, node.TemplateInfo, null);
        if (string.IsNullOrEmpty(node.HeadName))
            return;

        var plate = BindSceneObject.AddComponent<UI3DText>();
        plate.ResetStyleInfo(new UI3DText.StyleInfo { Offset = node.HeadNamePosOffset }, null);
        plate.Text = TextHelper.GetTranslateText(node.HeadName);
    }
}

/// <summary>Holds the level's ordinary objects.</summary>
[ScriptVisible]
public class OrdinaryObjectManager() : LevelObjectManager<OrdinaryObjectManager, OrdinaryObject, OrdinaryObjectObject>("ordinary")
{
    public OrderedDictionary<int, OrdinaryObjectObject> OrdinaryObjects => Held;

    public void CreateAllOrdinaryObjects()
    {
        foreach (var node in Nodes("ordinary object").Where(node => node.SpawnDirectly))
            CreateOrdinaryObject(node);
    }

    /// <summary>Null if the id is taken.</summary>
    public OrdinaryObjectObject? CreateOrdinaryObject(OrdinaryObject node) => IsFree(node.Id) ? Hold(new OrdinaryObjectObject(node)) : null;

    /// <summary>Returns the existing object, or else a new one.</summary>
    public OrdinaryObjectObject? CreateOrdinaryObject(int id) =>
        GetOrdinaryObject(id) ?? (FindNode(id) is { } node ? CreateOrdinaryObject(node) : null);

    public OrdinaryObjectObject? GetOrdinaryObject(int id) => Held.GetValueOrDefault(id);

    public void RemoveOrdinaryObject(int id) => Remove(id);

    public void RemoveAllOrdinaryObjects() => RemoveAll();
}
