/*
 * Starts some activity of the hero and hands control back while it may still be running. Begin
 * draws a starter, runs it, steps the game for a short random time and returns the label alone, so
 * the result says what was tried, not whether it took hold. Many starters first call Put, which
 * settles the hero on ground emptied of beasts, and then click or give the server an order. Where
 * the activity can be recognised, they wait for it with a time limit, and the story goes on even
 * if the limit runs out.
 */
using System.Numerics;
using Hearth;
using Kiln.Harness;
using Kiln.Sample.Server;
using zr;
using zr.Dungeon;

namespace Kiln.Chance.Deeds;

/// <summary>Brings the hero into the midst of something that takes a while, so that whatever comes next interrupts it.</summary>
internal sealed class Midst(Hands hands)
{
    private const uint Village = 1001, Lake = 1002, Shardlands = 1003, Kiln = 2001;
    /// <summary>
    /// Clodling has the same number as the map Kiln, but one is passed as a beast to spawn and the
    /// other as a map.
    /// </summary>
    private const uint Brick = 3124, WalkingKiln = 7101, Court = 305, Clodling = 2001, Craquelure = 2101, KingRises = 2, FirstFire = 3;

    /// <summary>
    /// Each place is valid on one map only: _yard on Village, _ladder and _wasteland on Shardlands.
    /// </summary>
    private static readonly Vector2 _yard = new(-6, 2), _ladder = new(29.5f, 35), _wasteland = new(-1, -45);

    private WorldGame Game => hands.Game;

    public string Begin(Random chance)
    {
        // An entry that stands twice has twice the chance: of 16 entries, "climbs" has 2 and
        // "falls" has 1.
        var (name, begin) = chance.Pick<(string, Action<Random>)>(
            ("climbs", Climb), ("climbs", Climb), ("gathers", Gather), ("gathers", Gather), ("fights", Fight), ("fights", Fight), ("casts", Cast),
            ("casts", Cast), ("sees a film", PlayFilm), ("changes his shape", ChangeShape), ("draws a chip", DrawChip), ("talks", Talk),
            ("is led", BeLed), ("travels", Travel), ("mounts", Mount), ("falls", Fall));
        begin(chance);
        Game.Step(chance.Pick(0, 0.1f, 0.3f, 0.8f, 2));
        return name;
    }

    private void Climb(Random chance)
    {
        Put(Shardlands, _ladder, chance);
        // Without the collider there is no click, yet Begin still reports "climbs".
        if (ColliderObjectManager.Instance.GetColliderObject(1)?.transform is { } foot)
            Game.Click(foot.Position + new Vector3(0, 2.4f, 1.2f));
        Game.StepFor(6, () => Hands.Hero?.ActorMachine?.IsClimbing == true);
    }

    private void Gather(Random chance)
    {
        Put(Village, _yard, chance);
        // The Put before this one makes Map the village, whose collection nodes are read here.
        // Pick fails on an empty list, so the map needs at least one.
        Put(Village, chance.Pick([.. Game.ServerPlayer.Map!.Stage.All(LevelNode.Collection)]).Position + Vector2.UnitX, chance);
        // The condition does the clicking itself, so the button is tried again until a click
        // succeeds or the time is over.
        Game.StepFor(3, () => hands.Click("UseButton") is not null);
        Game.StepFor(1, () => Hands.Hero?.IsInInteraction() == true);
    }

    private void PlayFilm(Random chance)
    {
        if (chance.OneIn(2))
            Put(Village, _yard, chance);
        else
            Game.GoTo(Kiln);
        // The film follows from the scene he is in now, so this must come after the move above.
        TimelineManager.Instance.Play(SceneHelp.Instance.IsInInstance ? KingRises : FirstFire, null);
        Game.StepFor(4, () => TimelineManager.Instance.IsPlaying());
    }

    private void ChangeShape(Random chance) => Game.OnServer((_, hero) =>
    {
        Game.Server.Get<Belongings>().Give(hero, new Gift(Brick, 1));
        Game.Server.Get<Buffs>().Give(hero, WalkingKiln, chance.Next(2, 20), hero);
    });

    private void DrawChip(Random chance)
    {
        Game.GoTo(Shardlands, Court);
        Game.Step(1);
        Game.OnServer((master, hero) =>
        {
            // A living boss on the map is used first; only without one is a Craquelure spawned to
            // be killed.
            var boss = hero.Map!.Units.OfType<Beast>().FirstOrDefault(beast => beast is { IsBoss: true, IsAlive: true });
            master.Kill(boss ?? master.Spawn(hero, Craquelure, 2, 0), hero);
        });
        // Time passes before Stumble, so that news of the death can arrive before the lines may
        // fall silent.
        Game.Step(0.6f);
        Stumble(chance);
        Game.StepFor(8, () => Game.Sees("Pulling out the chip"));
    }

    private void Talk(Random chance)
    {
        hands.Click("TaskBar/Boots");
        Game.StepFor(12, () => Hands.Windows.Any(window => window.mWndName == DialogManager.WindowName));
    }

    private void Fight(Random chance)
    {
        Put(Shardlands, _wasteland, chance);
        Game.OnServer((master, hero) => master.SpawnAround(hero, Clodling, 4));
        Game.Step(0.7f);
        _ = chance.OneIn(2) ? hands.Click("AutoFightButton/Button") : hands.Click(Game.FindFree("SkillBar/1"), held: 1);
    }

    private void Cast(Random chance)
    {
        Put(Shardlands, _wasteland, chance);
        Game.OnServer((master, hero) => master.Spawn(hero, Clodling, 4, 4));
        Game.Step(1);
        // Zero stands twice, so half of the casts are short clicks and the others hold the button.
        hands.Click(Game.FindFree("SkillBar/" + chance.Pick("1", "2", "3", "4", "5", "12", "17")), chance.Pick(0, 0, 0.6f, 1.5f));
    }

    private void BeLed(Random chance)
    {
        Put(Village, _yard, chance);
        hands.Click("TaskBar/TaskName");
        Game.Step(chance.NextSingle() * 8);
    }

    private void Travel(Random chance)
    {
        // If the boots cannot be clicked, the server moves him instead, perhaps to the map where
        // he already is.
        if (chance.OneIn(2) && hands.Click("TaskBar/Boots") is not null)
            return;
        Game.OnServer((master, hero) => master.Put(hero, chance.Pick(Village, Lake, Shardlands, Kiln)));
    }

    private void Mount(Random chance)
    {
        Put(Village, _yard, chance);
        hands.Click("MountButton/Button");
    }

    private void Fall(Random chance) => Game.OnServer((master, hero) => master.Kill(hero, hero));

    /// <summary>Puts him on free ground without beasts.</summary>
    private void Put(uint map, Vector2 place, Random chance)
    {
        if (SceneHelp.Instance.CurSceneID != map)
            Game.GoTo(map);
        Game.OnServer((master, hero) =>
        {
            // If no free place is found near the goal, he stays where he is, on the emptied map.
            GameMaster.Empty(hero.Map!);
            if (hero.Map!.Grid.FreeNear(place, 4) is { } free)
                master.Put(hero, map, free);
        });
        Game.Step(1);
        Stumble(chance);
    }

    /// <summary>Now and then, nothing passes over his lines while something begins, but its end arrives in time.</summary>
    private void Stumble(Random chance)
    {
        if (chance.OneIn(3))
            Game.FallSilent(chance.Pick(1.2f, 2.5f));
    }
}
