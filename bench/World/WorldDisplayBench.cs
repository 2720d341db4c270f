/*
 * Measures how long the draw lists take to build, and what they allocate, for 100 players with
 * name plates, flying numbers and the main display. LineUp places the players and keeps the actors
 * that the numbers fly from. Each Round then steps the game without draw lists and times one
 * separate call that collects them. The windows are checked and their draw calls counted only
 * after the last round, while the numbers are still showing.
 */
using System.Diagnostics;
using Hearth;
using Kiln.Harness;
using zr;
using zr.ui;
using zr.ui.wui;
using static zr.FightEffectHelp;

namespace Kiln.Bench;

/// <summary>Measures preparing a picture full of figures, name plates and flying numbers, with the main display on top.</summary>
internal sealed class WorldDisplayBench : BenchGroup
{
    private const int Players = 100, Numbers = 60;
    private const int WarmUpRounds = 12, Rounds = 5;
    private const float Radius = 6;

    /// <summary>Kinds of flying numbers. Twenty of each can be seen at once.</summary>
    private static readonly FightEffectType[] _kinds = [FightEffectType.EnemyDamage, FightEffectType.CriticEnemyDamage, FightEffectType.Attendant_damage];

    private Actor[] _actors = [];
    /// <summary>
    /// Runs on through all rounds, so the shown values keep changing and the numbers pass from
    /// actor to actor.
    /// </summary>
    private int _next;

    public override void Run()
    {
        using var crowd = new Crowd(Players);
        LineUp(crowd);
        var rounds = Enumerable.Range(0, WarmUpRounds + Rounds).Select(_ => Round(crowd.Game)).ToList()[WarmUpRounds..];

        var (plates, numbers) = (WindowOf(nameof(UIHudActorWindow)), WindowOf(nameof(UIFightEffectWindow)));
        if (plates.GetComponentsInChildren<Label>().Length < Players || numbers.GetComponentsInChildren<Label>().Length < Numbers)
            throw new InvalidOperationException("plates or numbers are missing");

        var workload = $"the draw lists for {Players} dressed players with plates, {Numbers} flying numbers and the main display; the camera moves";
        TimeAtMost(1.5, rounds.Min(round => round.Milliseconds), "ms", workload);
        // Unlike the time, the bytes are summed over the whole round, so the best round may
        // allocate nothing in any of its 90 frames.
        AtMost(0, rounds.Min(round => round.Bytes), "bytes", "allocated for them");
        AtMost(6, CallsOf(plates) + CallsOf(numbers), "draw calls", "for those plates and numbers");
    }

    private void LineUp(Crowd crowd)
    {
        var (game, dice) = (crowd.Game, new Random(1));
        for (var i = 0u; i < Players; i++)
        {
            var place = game.ServerPlayer.Map!.Grid.AnyAround(crowd.Middle, Radius, dice);
            game.ShowPlayer(WorldGame.FirstMadeUpPlayer + i, PhysicsHelp.GetPosition(place.X, place.Y));
        }
        // The client shows the players only some frames after they are announced, so the actors
        // are collected after this wait.
        game.StepUntil(() => Crowd.Seen.Count() >= Players, "shows the crowd");
        _actors = [.. Crowd.Seen];
    }

    /// <summary>The frames themselves prepare no draw lists, so the measured call builds everything that has moved.</summary>
    private (double Milliseconds, long Bytes) Round(WorldGame game)
    {
        var (time, bytes) = (TimeSpan.Zero, 0L);
        for (var frame = 0; frame < Crowd.FramesInRound; frame++)
        {
            // Frames 0 to 4 go left, 5 to 9 right, and so on. The 90 frames make nine stretches
            // each way, so the player stays near the start while the picture keeps moving.
            var goesLeft = frame / 5 % 2 == 0;
            Application.Input.InjectKey(KeyCode.A, down: goesLeft);
            Application.Input.InjectKey(KeyCode.D, down: !goesLeft);
            foreach (var kind in _kinds)
                UIWidgetHelp.Instance.ShowDamageValue_Critic(100 + _next, 1, false, _actors[_next++ % _actors.Length], game.Player.Position, kind);
            // Switched off for the step and on again for Collect. Otherwise the step would already
            // build the lists, outside the measured time.
            Application.Rendering.PreparesLists = false;
            game.Step();

            Application.Rendering.PreparesLists = true;
            var (start, before) = (Stopwatch.GetTimestamp(), GC.GetAllocatedBytesForCurrentThread());
            Application.Rendering.Collect();
            bytes += GC.GetAllocatedBytesForCurrentThread() - before;
            time += Stopwatch.GetElapsedTime(start);
        }
        return (time.TotalMilliseconds / Crowd.FramesInRound, bytes);
    }

    private static SceneObject WindowOf(string name) => UIManager.Instance.GetWindow(name)!.mUIObject!;

    /// <summary>
    /// Adds up the batches of every canvas in the window, each counted as one draw call.
    /// </summary>
    private static int CallsOf(SceneObject window) => window.GetComponentsInChildren<Canvas>().Sum(canvas => ((ICanvasDrawing)canvas).Batches.Length);
}
