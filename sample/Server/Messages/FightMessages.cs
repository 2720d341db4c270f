using Net;
using zr;

namespace Kiln.Sample.Server;

/// <summary>Modules 11 and 14: the kill mode, casts and revival.</summary>
public sealed class FightMessages(Casts casts, Companions companions, Movement movement, Life life, Travel travel) : MessageModule
{
    public override int Number => 14;

    public override void Register(MessageRouter router)
    {
        router.On<C2SNwarSkill>(Cast);
        router.On<C2SNwarSkillSing>((player, _) => casts.Release(player));
        router.On<C2SNwarRevive>((player, _) => life.Revive(player));
        router.Ignore<C2SNwarClientAuto>();
        router.OnRefusable<C2SPlayerPkMode>(ChangeKillMode);

        // Other clients play a skill's own movement by themselves; the server only follows it.
        router.On<C2SNwarChargeStop>((player, request) => movement.Accept(player, request.move));
        router.On<C2SNwarSkillMove>((player, request) => movement.Accept(player, request.move));
        router.On<C2SNwarSkillStop>((player, request) => movement.Accept(player, request.move));

        travel.Arriving += player =>
        {
            if (player is { KillMode: not KillMode.Peace, Map.Instance.AllowsDuels: false })
                SetKillMode(player, KillMode.Peace);
        };
    }

    public override void SendAll(Player player) => player.Send(new S2CPlayerPkMode { mode = (uint)player.KillMode });

    private void Cast(Player player, C2SNwarSkill request)
    {
        // This world has no mercenaries or summons.
        if (request.uuid != player.Uuid || request.ori_type is not (0 or Companions.Origin))
            return;

        if (request.ori_type == Companions.Origin)
            companions.Cast(player, request);
        else if (request.is_bullet_hit != 0)
            casts.BulletArrived(player, request.em_id);
        else
            casts.Request(player, request);
    }

    private static ushort ChangeKillMode(Player player, C2SPlayerPkMode request)
    {
        var mode = (KillMode)request.mode;
        if (!Enum.IsDefined(mode))
            return ErrorCode.ERR_BAD_REQUEST;
        if (mode != KillMode.Peace && player.Map is { Instance.FixesKillMode: true })
            return ErrorCode.ERR_SYS_CLOSED;

        SetKillMode(player, mode);
        return 0;
    }

    private static void SetKillMode(Player player, KillMode mode)
    {
        player.KillMode = mode;
        player.Send(new S2CPlayerPkMode { mode = (uint)mode });
        player.BriefChanged();
    }
}
