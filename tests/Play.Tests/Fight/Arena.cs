using System.Numerics;
using Hearth;
using Kiln.Harness;
using Kiln.Play.Tests.Actors;
using Kiln.Sample.Server;
using Net;
using zr;

namespace Kiln.Play.Tests.Fight;

/// <summary>A role at the lake with no beasts except those that a test spawns, and a record of the server's hits.</summary>
internal sealed class Arena : IDisposable
{
    public const uint Lake = 1002, Warden = 1, Emberwright = 2, Shard = 3;
    public const uint PracticePot = 2000, Clodling = 2001, Hound = 2004;

    private const uint OpenShore = 204;

    public Arena(uint vocation, bool isNewRole = false)
    {
        Game = WorldGame.Enter(new WorldOptions
        {
            Vocation = vocation,
            Prepare = (master, player) =>
            {
                if (isNewRole)
                    return;
                master.SetLevel(player, 10);
                master.TeachAllSkills(player);
            },
        });
        Game.GoTo(Lake, OpenShore);
        Game.OnServer((_, player) => GameMaster.Empty(player.Map!));
        zr.Game.Instance.On<S2CNwarHit>(message => Hits.Add(message.hit!));
        Game.Step(1);
    }

    public WorldGame Game { get; }

    public Actor Player => Game.Player;

    public List<PkgNwarHit> Hits { get; } = [];

    public void Dispose() => Game.Dispose();

    /// <param name="health">0 for the value in the tables.</param>
    public Beast Spawn(uint actor, Vector3 place, long health = 0)
    {
        Beast beast = null!;
        var way = place - Player.Position;
        Game.OnServer((master, player) =>
        {
            beast = master.Spawn(player, actor, way.X, way.Z);
            if (health == 0)
                return;
            beast.Attributes[Attributes.MostHealth] = health;
            Game.Server.Get<Sample.Server.Life>().SetHealth(beast, health);
        });
        Game.StepUntilShown(beast.Uuid);
        return beast;
    }

    /// <summary>A foe that neither dies nor strikes back.</summary>
    public Beast SpawnPot(float distance, int nth = 0) => Spawn(PracticePot, Game.Free(distance, nth), health: 100_000);

    public static Actor Figure(Unit unit) => ActorManager.Instance!.GetActor(unit.Uuid)!;

    public void Tap(uint slot) => Game.Click($"SkillBar/{slot}");

    /// <summary>Puts the finger on a button and leaves it there.</summary>
    public void Hold(uint slot)
    {
        Application.Input.InjectPointer(Game.ScreenPointOf(Game.Find($"SkillBar/{slot}")!), pressed: true);
        Game.Step();
    }

    /// <summary>Records the frames in which the actor flinches from now on.</summary>
    public static List<int> Flinches(Actor actor)
    {
        var frames = new List<int>();
        actor.SubscribeActorEvent(Actor.ActorEvent.BEATTACK, _ => frames.Add(Application.Clock.FrameCount));
        return frames;
    }
}
