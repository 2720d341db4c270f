using Net;
using zr;

namespace Kiln.Sample.Server;

/// <summary>Knows each player's mounts, and who is riding. Other clients learn from the brief alone which mount he rides.</summary>
[Service]
public sealed class Mounts
{
    private const uint MountSystem = 18;

    /// <summary>The kind of skin that mounts are; the way to unlock the first mount.</summary>
    private const uint MountSkins = 1, WithTheSystem = 1;

    private readonly Dictionary<uint, float> _speeds;
    private readonly Strength _strength;

    public Mounts(Systems systems, Belongings belongings, Strength strength, Travel travel, Life life, Blows blows, Tables tables, TableFile file)
    {
        _strength = strength;
        _speeds = file.ById("data_mount_skin", "id", row => tables.Actors[row.Id("actor_id")].Speed);
        foreach (var skin in file.Rows("data_grow_skin").Where(row => row.Id("type") == MountSkins))
        {
            belongings.Received += (player, gift) => GiveIf(gift.Goods == skin.Id("goods"), player, skin.Id("id"));
            systems.Opened += (player, system) => GiveIf(system == MountSystem && skin.Id("unlock_type") == WithTheSystem, player, skin.Id("id"));
        }

        strength.Adding += AddSpeed;
        life.Killed += (victim, _) => Unseat(victim);
        blows.Echoing += cast => Unseat(cast.Caster);
        travel.Arriving += player =>
        {
            if (player.Map!.Instance.ForbidsRiding)
                Unseat(player);
        };
    }

    public static bool IsRiding(Player player) => player.Brief.ride != 0;

    /// <summary>All mounts that the player owns; the one he rides is always among them.</summary>
    public static S2CGrowNewSkin Of(Player player)
    {
        var mounts = player.State<S2CGrowNewSkin>();
        mounts.type = MountSkins;
        if (player.Brief.ride_skin is not 0 and var ridden && !mounts.skin_list.Contains(ridden))
            mounts.skin_list.Add(ridden);
        return mounts;
    }

    /// <summary>Gives the player a mount, which he uses from now on.</summary>
    public void Give(Player player, uint skin)
    {
        var mounts = Of(player);
        if (!mounts.skin_list.Contains(skin))
            mounts.skin_list.Add(skin);
        player.SaveState<S2CGrowNewSkin>();
        player.Send(mounts);
        Choose(player, new C2SGrowUseSkin { type = MountSkins, skin_id = skin });
    }

    /// <returns>An error code, or 0.</returns>
    public ushort Choose(Player player, C2SGrowUseSkin request)
    {
        if (request.type != MountSkins || !Of(player).skin_list.Contains(request.skin_id))
            return ErrorCode.ERR_BAD_REQUEST;
        player.Brief.ride_skin = request.skin_id;
        Seat(player, IsRiding(player));
        TellChoice(player);
        return 0;
    }

    public static void TellChoice(Player player)
    {
        var skin = player.Brief.ride_skin;
        player.Send(new S2CGrowUseSkin { type = MountSkins, skin = skin, select_skin = skin });
    }

    /// <returns>An error code, or 0.</returns>
    public ushort GetUp(Player player)
    {
        if (!_speeds.ContainsKey(player.Brief.ride_skin))
            return ErrorCode.ERR_SYS_NOT_OPEN;
        if (!player.IsAlive || player.Map is not { Instance.ForbidsRiding: false } || Forms.IsInOtherShape(player))
            return ErrorCode.ERR_BAD_REQUEST;
        Seat(player, true);
        return 0;
    }

    /// <summary>Answers even a player on foot, since his client waits for the answer before it casts or changes shape.</summary>
    public void GetDown(Player player) => Seat(player, false);

    /// <summary>Makes a rider dismount without his request.</summary>
    public void Unseat(Unit unit)
    {
        if (unit is Player player && IsRiding(player))
            GetDown(player);
    }

    private void GiveIf(bool isEarned, Player player, uint skin)
    {
        if (isEarned)
            Give(player, skin);
    }

    private void Seat(Player player, bool isRiding)
    {
        player.Brief.ride = isRiding ? 1u : 0;
        _strength.Refresh(player);
        player.ShowBrief();
    }

    private void AddSpeed(Player player, Attributes attributes)
    {
        if (IsRiding(player) && _speeds.TryGetValue(player.Brief.ride_skin, out var speed))
            attributes[Attributes.SpeedScale] += (long)((speed / player.Actor.Speed - 1) * Attributes.Whole);
    }
}
