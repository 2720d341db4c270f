using Net;

namespace Kiln.Sample.Server;

/// <summary>How scripted players behave in teams.</summary>
public static class TeamManners
{
    /// <summary>Accepts every invitation and every applicant, and leaves after another member has left, to be free again soon.</summary>
    public static void Follow(ScriptedPlayer player)
    {
        LetAllIn(player);
        player.On<S2CTeamBeInvite>(invitation => player.Main.Send(new C2STeamHandleInvite { choice = Teams.Accept, team_id = invitation.team_id }));
        player.On<S2CTeamLeave>(leaving =>
        {
            if (leaving.uuid != player.Uuid && leaving.reason == Teams.OfOwnWill)
                player.Main.Send(new C2STeamLeave());
        });
    }

    /// <summary>Keeps a team that looks for players, so that there is one to find.</summary>
    public static void Lead(ScriptedPlayer player, uint target)
    {
        LetAllIn(player);
        player.Main.Send(new C2STeamBuild { target_id = target });
        Seek();
        player.On<S2CTeamLeave>(_ => Seek());

        void Seek() => player.Main.Send(new C2STeamSetMatch { auto_match = 1 });
    }

    private static void LetAllIn(ScriptedPlayer player) => player.On<S2CTeamApplyInfo>(message =>
    {
        var answer = new C2STeamHandleApply { choice = Teams.Accept };
        answer.uuids.AddRange(message.apply_list.Select(applicant => applicant.brief!.uuid));
        player.Main.Send(answer);
    });
}
