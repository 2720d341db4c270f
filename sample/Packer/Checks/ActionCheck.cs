using Loom.Runtime;
using Packer.Levels;

namespace Packer.Checks;

/// <summary>Finds actions in graphs that name a node which their level does not have.</summary>
internal static class ActionCheck
{
    /// <summary>The field that names a node, and the kinds of nodes that it may name.</summary>
    private static readonly Dictionary<string, (string Field, string[] Kinds)> _named = new()
    {
        [nameof(SetOrdinaryObjectActiveAction)] = (nameof(SetOrdinaryObjectActiveAction.OrdinaryObjectId), [nameof(Tessel.OrdinaryObject)]),
        [nameof(CreateColliderAction)] = (nameof(CreateColliderAction.Id), [nameof(Tessel.Collider)]),
        [nameof(RemoveDoorAction)] = (nameof(RemoveDoorAction.DoorId), [nameof(Tessel.Door)]),
        [nameof(NpcCreateAction)] = (nameof(NpcCreateAction.NpcId), [nameof(Tessel.NPC)]),
        [nameof(RemoveNpcAction)] = (nameof(RemoveNpcAction.RemovedNpcId), [nameof(Tessel.NPC)]),
        [nameof(TriggerNpcTouchAction)] = (nameof(TriggerNpcTouchAction.TriggeredNpcId), [nameof(Tessel.NPC)]),
        [nameof(SendSpawnMonsterMessageAction)] =
            (nameof(SendSpawnMonsterMessageAction.id), [nameof(Tessel.Monster), nameof(Tessel.MonsterGroup)]),
    };

    /// <summary>Levels that other tools have made cannot be looked into.</summary>
    public static IEnumerable<string> Find(WorldSources world)
    {
        var levels = world.Rows("level", "Stage", "Kind", "Id").ToLookup(node => node.Cells[0], node => (node.Cells[1], node.Cells[2]));
        return from start in GraphTable.StartNodes(world.Content)
               where levels.Contains(start.Stage)
               from action in GraphTable.NodesIn(start.Node)
               where _named.ContainsKey(GraphTable.KindOf(action))
               let named = _named[GraphTable.KindOf(action)]
               let id = $"{action[named.Field] ?? 0}"
               where !named.Kinds.Any(kind => levels[start.Stage].Contains((kind, id)))
               select $"{start.Place}: {named.Field} '{id}' is no {string.Join(" or ", named.Kinds)} of level {start.Stage}";
    }
}
