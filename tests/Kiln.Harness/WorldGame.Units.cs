using System.Numerics;
using System.Text;
using Hearth;
using Kiln.Protocol;
using Kiln.Sample.Server;
using Net;
using zr;

namespace Kiln.Harness;

// Messages and units that the sample server would not send, or not in the numbers that a test needs.
public sealed partial class WorldGame
{
    /// <summary>Ids that the sample server does not reach in a test.</summary>
    public const uint FirstMadeUpBeast = 800_000, FirstMadeUpPlayer = 4_000_000_000;

    public static PkgNwarMove MoveOf(uint uuid, Vector3 place, float direction = 0, uint speed = 0, uint time = 0) =>
        new() { id = uuid, pos = place.ToWire(), dir = direction, speed = speed, time = time };

    /// <summary>The components in all scenes, including those of the inactive objects in pools.</summary>
    public static IEnumerable<T> All<T>() where T : Component =>
        Application.Scenes.All.ToArray().SelectMany(scene => scene.Roots).SelectMany(root => root.GetComponentsInChildren<T>(true));

    public static int CountObjects() => All<Transform>().Count();

    /// <summary>Makes the client handle a message at once, as if the server had sent it.</summary>
    public void Receive<T>(T message) where T : IServerMessage => Game.Instance.ProcessServerData(T.MessageId, RecordWriter.Encode(message));

    /// <summary>Announces a beast, which gets its actor in one of the next steps.</summary>
    public void ShowBeast(uint uuid, uint actor, Vector3 place) => Receive(new S2CNwarAppear
    {
        move = MoveOf(uuid, place),
        mon_brief = new PkgMonBrief
        {
            uuid = uuid,
            actor_id = actor,
            hp = 100,
            side = 99,
            attr_elm = { new PkgAttrElm { attr = GameConst.AR_MAX_HP, value = 100 } },
        },
    });

    /// <summary>Announces a player, and sends the brief without being asked.</summary>
    /// <param name="change">Called before the brief is sent.</param>
    public void ShowPlayer(uint uuid, Vector3 place, Action<PkgPlayerBrief>? change = null)
    {
        var brief = new PkgPlayerBrief
        {
            uuid = uuid,
            version = 1,
            name = Encoding.UTF8.GetBytes("Guest " + uuid % 1000),
            rid = uuid % 3 + 1,
            gender = uuid % 2 + 1,
            level = 1,
            war = new PkgBriefWar { hp = 100, side = Player.Camp },
        };
        brief.shows.AddRange(Server.Get<NewRoles>().LooksOf(new C2SCreateRole { rid = brief.rid, gender = brief.gender })!);
        Receive(new S2CNwarAppear { move = MoveOf(uuid, place), version = 1 });
        change?.Invoke(brief);
        Receive(new S2CNwarLook { brief = brief });
    }

    /// <summary>Steps until the unit is shown with its model.</summary>
    public Actor StepUntilShown(uint uuid)
    {
        StepUntil(() => ActorManager.Instance!.GetActor(uuid) is { IsResLoaded: true }, $"shows unit {uuid}", within: 5);
        return ActorManager.Instance!.GetActor(uuid)!;
    }
}
