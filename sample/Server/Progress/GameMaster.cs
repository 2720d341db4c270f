using System.Numerics;
using Net;

namespace Kiln.Sample.Server;

/// <summary>Shortcuts through the game, for tests and developers. Call them on the loop, as in <see cref="Lockstep.Do"/>.</summary>
/// <remarks>Called from <see cref="Players.Entered"/>, the shortcuts prepare a role before its client knows it, without any ceremony.</remarks>
[Service]
public sealed class GameMaster(
    Growth growth, Tasks tasks, Skills skills, Travel travel, Maps maps, Movement movement, Beasts beasts, Life life, Tables tables, TableFile file,
    Stages stages)
{
    /// <summary>How far from the requested point to search for a free one.</summary>
    private const float Reach = 8;

    private const float RingRadius = 4;

    public void SetLevel(Player player, uint level) => growth.Set(player, Math.Clamp(level, 1, growth.HighestLevel));

    public void TeachAllSkills(Player player) => skills.Teach(player, skills.All);

    /// <summary>Finishes the main tasks before the given one, with their rewards, and accepts that one if requested and offered.</summary>
    public void SkipToTask(Player player, uint id, bool accept = false)
    {
        while (Tasks.HeldBy(player).Find(task => task.state != TaskState.Finished) is { } task)
        {
            if (task.id == id && accept && task.state == TaskState.Offered)
                tasks.Begin(player, task);
            if (task.id == id || !tasks.Finish(player, task))
                return;
        }
    }

    /// <summary>Marks all guides as finished, except the given ones. A client that already has the list learns of it at its next login.</summary>
    public void FinishGuides(Player player, params uint[] except)
    {
        var finished = player.State<S2CPlayerGuideInfo>().guide_ids;
        finished.AddRange(file.Rows("guide").Select(row => row.Id("guide_id")).Except(finished).Except(except).ToArray());
        player.SaveState<S2CPlayerGuideInfo>();
    }

    /// <summary>Puts a player at a tag of the level, or with 0 where newcomers arrive.</summary>
    public void Put(Player player, uint instance, uint tag = 0) =>
        Put(player, instance, map => tag == 0 ? map.Stage.BirthPlace : map.Stage.Find(LevelNode.Tag, tag)!.Position);

    public bool CanPut(InstanceRow instance, uint tag) =>
        stages.Of(instance) is { } stage && (tag == 0 || stage.Find(LevelNode.Tag, tag) is not null);

    public void Put(Player player, uint instance, Vector2 point) => Put(player, instance, _ => point);

    public void PutBeside(Player player, Person person) =>
        Put(player, person.Instance, map => map.Stage.Find(LevelNode.Person, person.Node)!.Position + Vector2.UnitX);

    /// <summary>Spawns a beast that never respawns, at this offset from the player in x and z.</summary>
    public Beast Spawn(Player player, uint actor, float x, float z) =>
        beasts.Spawn(player.Map!, actor, FreeNear(player.Map!, player.Position + new Vector2(x, z)));

    /// <summary>Spawns beasts that never respawn, in a ring around the player.</summary>
    public void SpawnAround(Player player, uint actor, int count)
    {
        for (var i = 0; i < count; i++)
        {
            var point = player.Position + Ground.Heading(player.Direction + MathF.Tau * i / count) * RingRadius;
            beasts.Spawn(player.Map!, actor, player.Map!.Grid.FreeNear(point, Reach) ?? player.Position);
        }
    }

    /// <summary>Kills a unit, with everything that follows from a kill.</summary>
    public void Kill(Unit victim, Unit killer) => life.Hurt(victim, victim.Health, killer);

    /// <summary>Removes all beasts from a map. Unlike beaten ones, they do not come back.</summary>
    public static void Empty(Map map)
    {
        foreach (var beast in map.Units.OfType<Beast>().ToArray())
            map.Remove(beast);
    }

    private void Put(Player player, uint instance, Func<Map, Vector2> where)
    {
        var row = tables.Instances[instance];
        var map = player.Map?.Instance == row ? player.Map : row.IsField ? maps.Field(row, Travel.FirstLine) : maps.OpenOwn(row);
        if (map is null)
            throw new InvalidOperationException($"{instance} cannot be entered");

        if (map == player.Map)
            movement.Teleport(player, FreeNear(map, where(map)));
        else
            travel.Go(player, map, FreeNear(map, where(map)));
    }

    private static Vector2 FreeNear(Map map, Vector2 point) =>
        map.Grid.FreeNear(point, Reach) ?? throw new ArgumentException($"nobody can stand near {point}");
}
