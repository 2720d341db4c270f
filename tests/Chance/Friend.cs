using System.Numerics;
using Kiln.Harness;
using Kiln.Sample.Server;
using Net;

namespace Kiln.Chance;

/// <summary>Another player: a scripted client that remembers what it is told about the hero and their team.</summary>
internal sealed class Friend : IDisposable
{
    private readonly WorldGame _game;
    private readonly uint _vocation;

    public Friend(WorldGame game, string name, uint vocation)
    {
        (_game, Name, _vocation) = (game, name, vocation);
        game.Stepping += Update;
    }

    /// <summary>The name of her account.</summary>
    public string Name { get; }

    /// <summary>Null while she is not in the game.</summary>
    public ScriptedPlayer? Client { get; private set; }

    public uint Uuid { get; private set; }

    /// <summary>Her role on the server, which stays for a while after she has gone.</summary>
    public Sample.Server.Player? Role => _game.Server.Get<Players>().Find(Uuid);

    /// <summary>The hero as she sees him; null while he is out of her view.</summary>
    public HeroSeen? Hero { get; private set; }

    public uint TeamLeader { get; private set; }

    public HashSet<uint> TeamMembers { get; } = [];

    public S2CTeamBeInvite? Invitation { get; set; }

    private static uint HeroUuid => zr.Game.Instance.LocalPlayerID.obj_idx;

    /// <summary>She logs in, which takes no time in the game.</summary>
    public void Come()
    {
        if (Outage.IsClosed(_game))
            return;
        Client = _game.Server.EnterScripted(Name, _vocation, gender: 2).Result;
        Uuid = Client.Uuid;
        WatchHero(Client);
        WatchTeam(Client);
        // Whatever this sends to the hero arrives before his next frame.
        _game.OnServer((_, _) => { });
    }

    /// <summary>Puts her beside the hero, even in a Kiln of his own. Call it on the server.</summary>
    public void JoinHero(Vector2 aside)
    {
        var hero = _game.ServerPlayer;
        if (Role is not { IsPresent: true } her)
            return;
        if (her.Map == hero.Map)
            _game.Server.Get<GameMaster>().Put(her, hero.Map!.Instance.Id, hero.Position + aside);
        else
            _game.Server.Get<Travel>().Go(her, hero.Map!, hero.Position);
    }

    /// <summary>She closes her game, or her line breaks.</summary>
    public void Go()
    {
        Leave();
        _game.OnServer((_, _) => { });
    }

    public void Dispose() => Client?.Dispose();

    private void Leave()
    {
        Client?.Dispose();
        (Client, Hero, Invitation, TeamLeader) = (null, null, null, 0);
        TeamMembers.Clear();
    }

    private void Update()
    {
        // The operator may have closed her game.
        if (Role is null)
            Leave();
        Client?.Update(_game.Server.Get<GameClock>().Now);
    }

    private void WatchHero(ScriptedPlayer client)
    {
        client.On<S2CNwarJump>(_ => Hero = null);
        client.On<S2CNwarAppear>(news =>
        {
            if (news.move!.id != HeroUuid)
                return;
            Hero = new HeroSeen(news.move, IsDead: news.appear_bit != 0);
            Look();
        });
        client.On<S2CNwarNewVersion>(news =>
        {
            if (news.uuid == HeroUuid)
                Look();
        });
        client.On<S2CNwarLook>(news => Note(news.brief!.uuid, hero => hero with { Brief = news.brief, Health = news.brief.war!.hp }));
        client.On<S2CNwarDisappear>(news => Hero = news.uuid == HeroUuid ? null : Hero);
        client.On<S2CNwarMove>(news => Note(news.move!.id, hero => hero with { Move = news.move }));
        client.On<S2CNwarMoveStop>(news => Note(news.stop!.id, hero => hero with { Move = news.stop }));
        client.On<S2CNwarSetPos>(news => Note(news.move!.id, hero => hero with { Move = news.move }));
        client.On<S2CNwarHp>(news => Note(news.uuid, hero => hero with { Health = news.hp }));
        client.On<S2CNwarUnitDead>(news => Note(news.id, hero => hero with { IsDead = true }));
        client.On<S2CNwarUnitRevive>(news => Note(news.id, hero => hero with { IsDead = false }));

        void Look() => client.Map.Send(new C2SNwarLook { uuids = { HeroUuid } });

        void Note(uint uuid, Func<HeroSeen, HeroSeen> change) => Hero = uuid == HeroUuid && Hero is { } hero ? change(hero) : Hero;
    }

    private void WatchTeam(ScriptedPlayer client)
    {
        client.On<S2CTeamInfo>(news =>
        {
            TeamLeader = news.team_info!.leader_id;
            TeamMembers.Clear();
            TeamMembers.UnionWith(news.team_info.members.Select(member => member.brief!.uuid));
        });
        client.On<S2CTeamAddMember>(news => TeamMembers.Add(news.member!.brief!.uuid));
        client.On<S2CTeamPromote>(news => TeamLeader = news.uuid);
        client.On<S2CTeamLeave>(news =>
        {
            TeamMembers.Remove(news.uuid);
            if (news.uuid != Uuid)
                return;
            TeamMembers.Clear();
            TeamLeader = 0;
        });
        client.On<S2CTeamBeInvite>(news => Invitation = news);
    }

    /// <summary>What she was last told about the hero.</summary>
    public sealed record HeroSeen(PkgNwarMove Move, bool IsDead, long Health = 0, PkgPlayerBrief? Brief = null);
}
