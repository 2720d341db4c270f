/*
 * A second player acts through her own scripted client, mostly by sending the messages a real
 * client would send, while some deeds change her directly through the server's services. With
 * wraps nearly all of them: it checks that she and the hero are on a map, then runs the deed on
 * the server. Going and returning bypass it through Change, because they begin or end the very
 * connection that With requires. The friend object holds what lasts between deeds, such as her
 * client, her role and an open invitation.
 */
using System.Numerics;
using System.Text;
using Kiln.Harness;
using Kiln.Sample.Server;
using Net;
using zr;

namespace Kiln.Chance.Deeds;

/// <summary>What another player does beside the hero, and to him.</summary>
internal sealed class Company(Hands hands, Friend friend) : ITopic
{
    public const float LongestWalk = 9;

    /// <summary>
    /// Serves both as the dungeon to start and as the map instance by which IsInKiln knows that she
    /// is there.
    /// </summary>
    private const uint Kiln = 2001;

    /// <summary>
    /// Markup, format marks, Korean, nothing at all and a long line, to try what chat does with
    /// unusual text.
    /// </summary>
    private static readonly string[] _words = ["Hello", "<b>", "[color=#f00]", "안녕하세요", "", "%s {0}", new('x', 200)];

    private WorldGame Game => hands.Game;

    private GameMaster Master => Game.Server.Get<GameMaster>();

    private Sample.Server.Player Hero => Game.ServerPlayer;

    public Deed[] Deeds =>
    [
        New("comes", 8, With((_, _, chance) => friend.JoinHero(new(chance.Next(-5, 6), chance.Next(-5, 6))))),
        New("walks", 8, With(Walk, IsAlive)),
        New("rides", 6, With((eve, her, _) => eve.Main.Send(new C2SMountRide { state = her.Brief.ride == 0 ? 1u : 0 }))),
        New("mount", 3, With((_, her, chance) => Game.Server.Get<Mounts>().Give(her, (uint)chance.Next(1, 3)))),
        New("dresses", 6, With(Dress)),
        New("casts", 12, With(Cast)),
        New("mode", 2, With((eve, _, chance) => eve.Main.Send(new C2SPlayerPkMode { mode = (uint)chance.Next(1, 4) }))),
        New("falls", 3, With(Fall, IsAlive)),
        New("rises", 5, With((eve, _, _) => eve.Map.Send(new C2SNwarRevive()), her => !her.IsAlive)),
        New("says", 2, With((eve, _, chance) =>
            eve.Main.Send(new C2SChatCommon { type = 1, info = new PkgChatC2S { content = Encoding.UTF8.GetBytes(chance.Pick(_words)) } }))),
        New("grows", 1, With((_, her, _) => Master.SetLevel(her, her.Level + 1))),
        New("picks", 3, With(PickUp, _ => InstanceDropManager.Instance.DropNum > 0)),
        New("travels", 3, With((eve, _, chance) =>
            eve.Main.Send(new C2SNwarJump { dungeon_id = (uint)chance.Next(1001, 1004), line_id = (uint)chance.Next(3) }))),
        New("invites", 7, With((eve, _, _) => eve.Main.Send(new C2STeamInvite { uuids = { Hero.Uuid } }), _ => Hero.Brief.team_id == 0)),
        New("answers", 8, With(AnswerInvitation, _ => friend.Invitation is not null)),
        New("applies", 4, With((eve, _, _) => eve.Main.Send(new C2STeamApply { team_id = Hero.Brief.team_id }),
            her => her.Brief.team_id == 0 && Hero.Brief.team_id != 0)),
        New("admits", 4, With((eve, _, chance) =>
            eve.Main.Send(new C2STeamHandleApply { choice = chance.OneIn(3) ? Teams.Refuse : Teams.Accept, uuids = { Hero.Uuid } }), Leads)),
        New("leads", 3, With(Lead, Leads)),
        New("quits", 2, With((eve, _, _) => eve.Main.Send(new C2STeamLeave()), her => her.Brief.team_id != 0)),
        New("enters-kiln", 4, With((eve, _, _) => eve.Main.Send(new C2SDungeonStart { dungeon_id = Kiln }), her => !IsInKiln(her))),
        New("leaves-kiln", 2, With((eve, _, _) => eve.Main.Send(new C2SDungeonExit()), IsInKiln)),
        New("goes", 3, _ => Change(friend.Client is not null, friend.Go)),
        New("returns", 8, _ => Change(friend.Client is null, friend.Come)),
    ];

    /// <summary>
    /// The friend's name in front keeps deeds of several friends apart: "walks" of a friend called
    /// Eve becomes "Eve-walks".
    /// </summary>
    private Deed New(string name, int weight, Func<Random, string?> act) => new($"{friend.Name}-{name}", weight, act);

    private static bool IsAlive(Sample.Server.Player her) => her.IsAlive;

    private static bool IsInKiln(Sample.Server.Player her) => her.Map!.Instance.Id == Kiln;

    /// <summary>
    /// Compares what the friend's side knows of the team, not the server's team itself.
    /// </summary>
    private bool Leads(Sample.Server.Player her) => friend.TeamLeader == her.Uuid;

    /// <summary>A deed for which both must be on a map. What she sends has arrived when it ends.</summary>
    private Func<Random, string?> With(
        Action<ScriptedPlayer, Sample.Server.Player, Random> deed, Func<Sample.Server.Player, bool>? isPossible = null) => chance =>
    {
        // The order matters: eve and her are bound by the first pattern, and only then may
        // isPossible look at her. Without a condition the last comparison is null == false, which
        // is false, so the deed goes ahead.
        if (friend is not { Client: { IsOnMap: true } eve, Role: { IsPresent: true } her }
            || Hero is not { IsPresent: true, Map: not null } || isPossible?.Invoke(her) == false)
            return null;
        // An empty text is returned whatever the server makes of the message, so a refused request
        // still counts as done.
        Game.OnServer((_, _) => deed(eve, her, chance));
        return "";
    };

    /// <summary>
    /// Calls the change directly, not through OnServer, and needs nobody on a map.
    /// </summary>
    private static string? Change(bool isPossible, Action change)
    {
        if (!isPossible)
            return null;
        change();
        return "";
    }

    /// <summary>
    /// The target is drawn from the server's grid around her client's position, no farther than
    /// LongestWalk.
    /// </summary>
    private static void Walk(ScriptedPlayer eve, Sample.Server.Player her, Random chance) =>
        eve.WalkTo(her.Map!.Grid.AnyAround(eve.Position, LongestWalk, chance));

    /// <summary>Gets something, and puts on or uses what she has.</summary>
    private void Dress(ScriptedPlayer eve, Sample.Server.Player her, Random chance)
    {
        var goods = chance.Pick(Game.Server.Get<TableFile>().Rows("data_goods")).Id("id");
        // Given before anything is sent, so that the use at the end has something to work on.
        Game.Server.Get<Belongings>().Give(her, new Gift(goods, 1));
        // Only pieces that can be equipped and lie in place 1, the origin named in the message;
        // the piece need not be the one just given.
        if (chance.PickAny(her.State<S2CGoodsList>().goods.Where(piece => piece is { equip: not null, type: 1 })) is { } piece)
            eve.Main.Send(new C2SEquipMove { oid = piece.oid, origin = 1, target = Equipment.Worn, index = piece.equip!.index });
        eve.Main.Send(new C2SGoodsUse { gid = goods, num = 1 });
    }

    /// <summary>Casts at the hero, or at the nearest beast. Only a whole client knows where a rush would take her.</summary>
    private void Cast(ScriptedPlayer eve, Sample.Server.Player her, Random chance)
    {
        var skills = Game.Server.Get<Tables>().Skills.Values.Where(skill => skill.RushLength == 0 && Game.Server.Get<Forms>().MayCast(her, skill));
        // With no skill to cast nothing is sent, though the deed still counts as done.
        if (chance.PickAny(skills) is not { } skill)
            return;
        var nearest = her.Map!.Units.OfType<Beast>().Where(beast => beast.IsAlive).MinBy(beast => beast.DistanceTo(her));
        // Half of the casts aim at the hero. The others take the nearest living beast, and without
        // one the message carries no target, only the direction.
        var target = chance.OneIn(2) ? Hero : (Unit?)nearest;
        // Any angle of the full circle, independent of where the target stands.
        var direction = chance.NextSingle() * MathF.Tau;
        // A whole client, too, ends its player's walk first.
        eve.Stop();
        var cast = new C2SNwarSkill { uuid = her.Uuid, skill_id = skill.Id, cur_pos = eve.Position.ToWire(), dir = direction };
        if (target is not null)
            cast.target_ids.Add(target.Uuid);
        eve.Map.Send(cast);
    }

    /// <summary>
    /// The second argument is the one who strikes: the hero or, as often, she herself.
    /// </summary>
    private void Fall(ScriptedPlayer eve, Sample.Server.Player her, Random chance) => Master.Kill(her, chance.OneIn(2) ? Hero : her);

    /// <summary>
    /// The deed's condition, DropNum above 0, has to hold here, because Pick needs a drop to
    /// choose.
    /// </summary>
    private static void PickUp(ScriptedPlayer eve, Sample.Server.Player her, Random chance) =>
        eve.Map.Send(new C2SNwarPick { oid = chance.Pick(InstanceDropManager.Instance.Drops!).Id, drop_type = 1 });

    private void AnswerInvitation(ScriptedPlayer eve, Sample.Server.Player her, Random chance)
    {
        eve.Main.Send(new C2STeamHandleInvite { choice = chance.OneIn(4) ? Teams.Refuse : Teams.Accept, team_id = friend.Invitation!.team_id });
        // Cleared so that the same invitation is not answered twice; the deed is possible again
        // when another arrives.
        friend.Invitation = null;
    }

    private void Lead(ScriptedPlayer eve, Sample.Server.Player her, Random chance)
    {
        // Four equally likely orders; the default stands for 3.
        switch (chance.Next(4))
        {
            case 0:
                eve.Main.Send(new C2STeamExpel { uuid = Hero.Uuid });
                break;
            case 1:
                eve.Main.Send(new C2STeamPromote { uuid = Hero.Uuid });
                break;
            case 2:
                eve.Main.Send(new C2STeamTarget { target_id = (uint)chance.Next(4) });
                break;
            default:
                eve.Main.Send(new C2STeamSetMatch { auto_match = (uint)chance.Next(2) });
                break;
        }
    }
}
