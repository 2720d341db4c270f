/*
 * Brings the hero's friend into his view and compares three accounts of the two: the client's
 * figures and managers, the server's roles, and what the friend's scripted client was told. Check
 * calls Bring, then LookForHer, then repeats Compare until it finds no difference or the patience
 * is over. Compare goes from teams to strangers and boss owners, and to the pair themselves only
 * if the server has her in the hero's sight. Differences are texts whose part before the colon is
 * the fault's cause.
 */
using System.Numerics;
using System.Text;
using Hearth;
using Kiln.Harness;
using Kiln.Sample.Server;
using zr;

namespace Kiln.Chance.Questions;

/// <summary>Whether the hero and his friend know each other as the server knows them.</summary>
internal sealed class Companions(Hands hands, Friend friend)
{
    private const float Patience = 8;

    private WorldGame Game => hands.Game;

    /// <summary>Whether somebody wears what the server has him wear.</summary>
    public static bool IsDressed(Player figure, Net.PkgPlayerBrief brief)
    {
        // GetModelFashionList fills both lists from the brief. The look built from them is what
        // the figure ought to wear, and it is compared with the latest one of its avatar.
        var (models, fashions) = (new List<uint>(), new List<uint>());
        ActorHelper.GetModelFashionList(brief.shows, models, fashions);
        var look = LookBuilder.Build(figure, models, fashions, brief.effects, new VocationGenderPair(figure.VocationID, figure.SexType));
        return figure.mAvatarCtrl!.GetLatestAvatartProperty() == look;
    }

    public void Check()
    {
        // She must be near before he can turn towards her, and on the screen before her looks can
        // be compared.
        Bring();
        LookForHer();
        string? difference = null;
        // Leaving play ends the wait without a new comparison, so the difference may be out of
        // date. That is why IsInPlay is asked again before the fault is thrown.
        Game.StepFor(Patience, () => !Game.IsInPlay || (difference = Game.Lockstep.Ask(Compare)) is null);
        if (Game.IsInPlay && difference is not null)
            throw new Fault(
                difference.Split(':')[0], $"{difference}, {Glance.At(Game)}, {friend.Name} {friend.Role?.Map?.Instance.Id} {friend.Role?.Position}");
    }

    /// <summary>Has her come to him if he does not see her.</summary>
    private void Bring()
    {
        // While the operator keeps the server closed, Come does nothing and Client stays null; the
        // waits below then run out and the check goes on without her.
        if (friend.Client is null)
            friend.Come();
        Game.StepFor(3, () => friend.Client is { IsOnMap: true });
        // JoinHero has to run on the server, and so does the look at whom the hero sees there.
        Game.OnServer((_, hero) =>
        {
            if (friend.Role is { } her && !hero.Seen.Contains(her))
                friend.JoinHero(Vector2.One);
        });
        Game.StepFor(3, () => ActorManager.Instance?.GetActor(friend.Uuid) is { IsResLoaded: true });
    }

    /// <summary>Turns round until she is on the screen; figures beside it are not drawn.</summary>
    private void LookForHer()
    {
        // Gives up after 8 turns, or at once if she has no figure to look for. Compare copes with
        // both.
        for (var turns = 0; turns < 8 && ActorManager.Instance?.GetActor(friend.Uuid) is { Trans: not null } her && !Hands.IsOnScreen(her); turns++)
        {
            Game.Drag(new(480, 460), new(660, 460), 0.2f);
            Game.Step(0.5f);
        }
    }

    private string? Compare()
    {
        var (hero, her) = (Game.ServerPlayer, friend.Role);
        if (CompareTeams(hero) is { } other)
            return other;
        // Asks one way: whoever the client shows must be in the hero's sight on the server.
        // Whether somebody is lacking is asked for the friend alone, in CompareHer.
        foreach (var figure in ActorManager.Instance!.PlayerSet.Values.OfType<RemotePlayer>())
        {
            if (!hero.Seen.Any(unit => unit.Uuid == figure.UID.obj_idx))
                return $"he sees somebody who is not there: {figure.UserName}";
        }
        if (CompareOwners(hero, her) is { } owner)
            return owner;
        // Out of his sight there is nothing about her that his client would have to know.
        if (her is null || !hero.Seen.Contains(her))
            return null;
        // Places change while she walks, so this text makes Check wait on; it becomes a fault if
        // she has not stopped when the patience ends. His side is left out without her client,
        // which forgets him when she goes.
        return her.IsWalking ? "she walks on" : CompareHer(her) ?? (friend.Client is null ? null : CompareHim());
    }

    private string? CompareTeams(Sample.Server.Player hero)
    {
        var (own, team) = (TeamManager.Instance, Game.Server.Get<Teams>().Of(hero));
        // No team on the server counts as 0, which the client must show as well.
        if (own.TeamId != (team?.Id ?? 0))
            return $"his team: {own.TeamId}, not {team?.Id}";
        // Without a team the client's list must be empty too, or members of a former team have
        // stayed behind.
        if (team is null)
            return own.TeamMembers.Count == 0 ? null : "his team: members without one";
        var members = team.Members.Select(member => member.Uuid).ToHashSet();
        // Compared as sets, so the order of the members does not matter.
        if (own.LeaderId != team.Leader.Uuid || !members.SetEquals(own.TeamMembers.Select(member => member.brief!.uuid)))
            return $"his team's members: {string.Join(' ', members)}, led by {own.LeaderId}, not {team.Leader.Uuid}";
        if (own.TargetId != team.Target.target_id || own.IsAutoMatchingPlayer != team.IsMatching)
            return $"his team's search: {own.TargetId} {own.IsAutoMatchingPlayer}, not {team.Target.target_id} {team.IsMatching}";
        // Her own list is cleared when she leaves the game, though the server may still count her
        // in the team.
        var isHers = friend.Client is not null && members.Contains(friend.Uuid);
        return isHers && (friend.TeamLeader != team.Leader.Uuid || !members.SetEquals(friend.TeamMembers)) ? "her team's members" : null;
    }

    /// <summary>Who has a share in a boss.</summary>
    private static string? CompareOwners(Sample.Server.Player hero, Sample.Server.Player? her)
    {
        foreach (var boss in hero.Map!.Units.OfType<Beast>().Where(beast => beast is { IsBoss: true, IsAlive: true, Node: not null }))
        {
            // A friend without a role is null, and OfType drops her.
            foreach (var player in new[] { hero, her }.OfType<Sample.Server.Player>())
            {
                var owns = Bosses.OwnersOf(boss).Contains(player);
                // Differs both ways: an owner whom the client does not know as one, and somebody
                // it wrongly takes for one.
                if (InstanceHelper.IsAffiliation(boss.Uuid, player.Uuid, player.Brief.team_id) != owns)
                    return $"a boss's owners: {player} is {(owns ? "one" : "none")}";
            }
        }
        return null;
    }

    private static string? CompareHer(Sample.Server.Player her)
    {
        if (ActorManager.Instance!.GetActor(her.Uuid) is not RemotePlayer figure)
            return "her figure: is missing";
        // Whoever falls on the way lies where she is seen, and the server has her where it last reckoned: after a silence, a whole walk further.
        if (her.Position.DistanceTo(new(figure.Position.X, figure.Position.Z)) > (her.IsAlive ? 0.8f : Deeds.Company.LongestWalk))
            return $"her place: {figure.Position}, not {her.Position}";
        // Figures beside the screen are not drawn, so how she looks cannot be judged there. Her
        // place has been compared by now.
        if (!Hands.IsOnScreen(figure))
            return null;
        // Her mount is expected as 3100 plus its skin: a skin of 4 gives 3104. If she is dead or
        // on foot it is null, as it is for a figure that does not ride.
        var (brief, mount) = (her.CurrentBrief(), figure.mRideCtrl!);
        (string What, object? Seen, object? True)[] facts =
        [
            ("her figure", figure is { IsResLoaded: true, mVisibleCtrl.IsVisible: true }, true),
            ("her life", figure.IsDead(), !her.IsAlive),
            ("her health", (figure.CurLife, figure.FullLife), (her.Health, her.MostHealth)),
            ("her mount", mount.IsRiding() ? mount.MountSkinItem?.ActorId : null, brief.ride == 1 && her.IsAlive ? 3100 + brief.ride_skin : null),
            ("her level", figure.Level, brief.level),
            ("her team", figure.TeamId, brief.team_id),
            ("her kill mode", figure.GetPKMode(), (uint)her.KillMode),
            ("her name's colour", figure.NameColor, brief.name_color),
            ("her form", figure.IsMechaShift, brief.war!.is_henshin == 1),
            ("her companion", figure.GetPet() is not null, brief.war.pet_skin != 0),
            ("her clothes", IsDressed(figure, brief), true),
            ("her state", figure.IsIdle() || figure.IsDead(), true),
        ];
        // The order of the facts decides which one is named if several differ.
        return Difference(facts);
    }

    /// <summary>Whether she has been told of him as he is.</summary>
    private string? CompareHim()
    {
        var hero = Game.Player;
        // Without a brief she has not yet had an answer to her look at him. Check goes on asking,
        // so this is a fault only if none comes in time.
        if (friend.Hero is not { Brief: { } brief } seen)
            return "he as she sees him: nothing, though he is near";
        // A place less than 0.8 away is turned into an empty text, equal to the one expected; one
        // further off stands for itself and so differs.
        var place = seen.Move.pos!.ToPoint();
        return Difference(
        [
            ("his place as she sees it", place.DistanceTo(new(hero.Position.X, hero.Position.Z)) < 0.8f ? "" : place, ""),
            ("his walk as she sees it", seen.Move.speed != 0, hero.IsWalking()),
            ("his life as she sees it", seen.IsDead, hero.IsDead()),
            ("his health as she sees it", seen.Health, (long)hero.CurLife),
            ("his mount as she sees it", brief.ride == 1, hero.mRideCtrl!.IsRiding()),
            ("his level as she sees it", brief.level, hero.Level),
            ("his form as she sees it", brief.war!.is_henshin == 1, hero.IsMechaShift),
            ("his team as she sees it", brief.team_id, TeamManager.Instance.TeamId),
            ("his name as she sees it", Encoding.UTF8.GetString(brief.name!), hero.UserName),
        ]);
    }

    /// <summary>
    /// Boxed values are equal only if their types are too: a uint 5 is not a long 5. Hence the
    /// casts among the facts, without which equal numbers could count as a difference.
    /// </summary>
    private static string? Difference((string What, object? Seen, object? True)[] facts) =>
        facts.Where(fact => !Equals(fact.Seen, fact.True)).Select(fact => $"{fact.What}: {fact.Seen}, not {fact.True}").FirstOrDefault();
}
