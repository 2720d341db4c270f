/*
 * Brings a second, scripted player onto the server's map and keeps him in time with the game. Step
 * through this class rather than the game, or the client gets no updates.
 */
using System.Numerics;
using Kiln.Harness;
using Kiln.Sample.Server;

namespace Kiln.Play.Tests.Actors;

/// <summary>A scripted player on the game's server, who is stepped with the game.</summary>
internal sealed class Companion : IDisposable
{
    private readonly WorldGame _game;

    public Companion(WorldGame game)
    {
        _game = game;
        var entering = Task.Run(() => game.Server.EnterScripted("eve", vocation: 2, gender: 2));
        game.StepUntil(() => entering.IsCompleted, "lets the second player in", within: 0);
        // A failed entry also counts as completed; this call then throws its exception.
        Client = entering.GetAwaiter().GetResult();
        StepUntil(() => Client.IsOnMap, "has the second player on the map");
    }

    public ScriptedPlayer Client { get; }

    public Vector3 Place => zr.PhysicsHelp.GetPosition(Client.Position.X, Client.Position.Y);

    public void Step()
    {
        Client.Update(_game.Server.Get<GameClock>().Now);
        _game.Step();
    }

    public void Step(float seconds)
    {
        for (var frames = MathF.Round(seconds / WorldGame.Frame); frames > 0; frames--)
            Step();
    }

    public void StepUntil(Func<bool> done, string what) => _game.StepUntil(
        () =>
        {
            // The condition doubles as the client's update, run whenever the game checks it.
            Client.Update(_game.Server.Get<GameClock>().Now);
            return done();
        },
        what, within: 10);

    /// <summary>
    /// Ends only the client; the game stays with the caller.
    /// </summary>
    public void Dispose() => Client.Dispose();
}
