using Hearth;
using Tessel;

namespace zr.Dungeon;

/// <summary>The model of an interaction node. It does nothing on its own.</summary>
[ScriptVisible]
public class InteractionObject : ILevelObject
{
    public InteractionObject(Interaction node) : base(node) =>
        TemplateLoad = LevelObjectHelper.SetObjectTemplate(BindSceneObject, node.TemplateInfo, null);
}

/// <summary>Holds the models of the level's interaction nodes.</summary>
[ScriptVisible]
public class InteractionObjectManager() : LevelObjectManager<InteractionObjectManager, Interaction, InteractionObject>(Kind)
{
    private const string Kind = "interaction";

    public OrderedDictionary<int, InteractionObject> InteractionObjects => Held;

    public void CreateAllInteractionObjects()
    {
        foreach (var node in Nodes(Kind).Where(node => node.SpawnDirectly))
            CreateInteractionObject(node);
    }

    /// <summary>Builds the object even if its id is taken, but then does not keep it.</summary>
    public InteractionObject CreateInteractionObject(Interaction node) => Hold(new InteractionObject(node), "Create");

    public InteractionObject? GetInteractionObject(int id) => Held.GetValueOrDefault(id);

    public void RemoveInteractionObject(int id) => Remove(id);
}
