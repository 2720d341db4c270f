using System.Numerics;
using Kiln.Harness;
using Kiln.Sample.Server;
using Net;
using zr;

namespace Kiln.Chance.Deeds;

/// <summary>Where a sequence begins; the server's game master prepares it.</summary>
internal sealed class Opening(Setting setting, Hands hands, Friend friend)
{
    private const uint Village = 1001, Lake = 1002, Shardlands = 1003, Kiln = 2001, LastTask = 115, TravelToken = 1005;

    /// <summary>The Kiln's tags count its rooms from here.</summary>
    public const uint FirstRoom = 401;

    private WorldGame Game => hands.Game;

    public Deed Deed => new(Repertoire.Opening, 0, Begin);

    private string Begin(Random chance)
    {
        if (setting.Kind == Kind.Entering)
            return chance.OneIn(2) ? ComeToNewRole(chance) : "here";
        GiveMeans(chance);
        if (setting.Kind == Kind.Midst)
            return new Midst(hands).Begin(chance);
        // Tasks lead on from where the hero is. Each brings new things to the world, which would look like growth.
        if (setting.Kind == Kind.Acting && !SceneHelp.Instance.IsInInstance && !chance.OneIn(6))
            return chance.OneIn(5) && !setting.Repeats ? GoToNextTask(chance) : "here";

        if (setting.Kind == Kind.Company && friend.Client is null)
            friend.Come();
        var map = chance.Next(20) switch { < 5 => Village, < 9 => Lake, < 17 => Shardlands, _ => Kiln };
        Game.GoTo(map);
        // In the Kiln, he would come past doors that are still shut.
        if (map != Kiln && chance.Next(3) > 0)
            PutBySpot(map, chance);
        Game.Step(1);
        if (map == Kiln)
            BeatRooms(chance.Next(4));
        if (setting.Kind == Kind.Company)
            Unite(chance);
        return $"{map}";
    }

    /// <summary>Goes to where a new role is made, or as far as its name, unless all places are taken.</summary>
    private string ComeToNewRole(Random chance)
    {
        hands.MayBeOut = true;
        if (Hands.Hero is not null)
            zr.Game.Instance.ChangeRole();
        var (entrance, goal) = (new Entrance(hands), chance.Pick("UICreateActorWindow", "NameInputField_2"));
        for (var steps = 0; steps < 40 && Game.Find(goal) is null; steps++)
        {
            _ = hands.Click(chance.Pick("Actor2Button", "Actor3Button")) ?? entrance.GoOn(chance);
            Game.Step(0.5f);
        }
        return "a new role";
    }

    private string GoToNextTask(Random chance)
    {
        var accepts = chance.OneIn(2);
        Game.OnServer((master, hero) => master.SkipToTask(hero, Math.Min(LastTask, Sample.Server.Tasks.HeldBy(hero)[0].id + 1), accepts));
        return "the next task";
    }

    /// <summary>A mount, and tokens to travel with.</summary>
    private void GiveMeans(Random chance) => Game.OnServer((_, hero) =>
    {
        var goods = Game.Server.Get<Belongings>();
        Game.Server.Get<Mounts>().Give(hero, (uint)chance.Next(1, 3));
        if (goods.Count(hero, TravelToken) < 20)
            goods.Give(hero, new Gift(TravelToken, 20));
    });

    /// <summary>Puts the hero near something that the map has, where most goes wrong.</summary>
    private void PutBySpot(uint map, Random chance) => Game.OnServer((master, hero) =>
    {
        var spot = chance.Pick(hero.Map!.Stage.Nodes).Position + new Vector2(chance.Next(-4, 5), chance.Next(-4, 5));
        var isByDoor = hero.Map.Stage.All("Door").Any(door => door.Position.DistanceTo(spot) < 14);
        if (!isByDoor && hero.Map.Grid.FreeNear(spot, 4) is { } free)
            master.Put(hero, map, free);
    });

    /// <summary>Lets friends beat some rooms of the Kiln, so that the later ones have their turn.</summary>
    private void BeatRooms(int count)
    {
        for (; count > 0; count--)
        {
            var phase = InstanceManager.Instance.InstancePhase;
            if (phase > 1)
                Game.OnServer((master, hero) => master.Put(hero, Kiln, FirstRoom + phase - 1));
            Game.StepFor(20, () => !TimelineManager.Instance.IsPlaying() || hands.Click("SkipButton") is not null);
            Game.StepFor(5, () => Game.Lockstep.Ask(() => Living(Game.ServerPlayer).Any()));
            Game.OnServer((master, hero) => Living(hero).ToList().ForEach(beast => master.Kill(beast, hero)));
            Game.StepFor(5, () => InstanceManager.Instance.InstancePhase > phase);
        }

        static IEnumerable<Beast> Living(Sample.Server.Player hero) => hero.Map!.Units.OfType<Beast>().Where(beast => beast.IsAlive);
    }

    /// <summary>Mostly brings the friend to the hero, and often they are a team.</summary>
    private void Unite(Random chance)
    {
        var (comes, leads, follows) = (chance.Next(4) > 0, chance.OneIn(4), chance.OneIn(4));
        Game.OnServer((_, hero) =>
        {
            if (friend.Role is not { IsPresent: true } her)
                return;
            if (comes && her.Map != hero.Map)
                friend.JoinHero(default);
            if ((leads || follows) && her.Brief.team_id + hero.Brief.team_id == 0)
                Invite(leads ? hero : her, leads ? her : hero);
        });
        Game.Step(1);
    }

    private void Invite(Sample.Server.Player leader, Sample.Server.Player member)
    {
        var teams = Game.Server.Get<Teams>();
        if (teams.Invite(leader, member.Uuid) == 0)
            teams.AnswerInvitation(member, new C2STeamHandleInvite { choice = Teams.Accept, team_id = leader.Brief.team_id });
    }
}
