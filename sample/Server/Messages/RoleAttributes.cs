using Net;

namespace Kiln.Sample.Server;

/// <summary>How strong a role is.</summary>
public static class RoleAttributes
{
    // Numbers of the attributes, as the client's tables have them.
    private const uint Attack = 1000, Defence = 1003, MaxHealth = 1004, MaxEnergy = 1007;

    public static S2CPlayerSyncAttrs Of(PkgPlayerBrief brief)
    {
        // The Warden is sturdy, the Emberwright hits hard, the Shard stands between them.
        (long health, long attack, long defence) = brief.rid switch
        {
            1 => (1200, 80, 60),
            2 => (800, 120, 30),
            _ => (1000, 100, 40),
        };
        long level = brief.level;
        return new S2CPlayerSyncAttrs
        {
            init = 1,
            attr_elm =
            {
                new PkgAttrElm { attr = MaxHealth, value = health + (health * (level - 1) / 5) },
                new PkgAttrElm { attr = Attack, value = attack + (attack * (level - 1) / 5) },
                new PkgAttrElm { attr = Defence, value = defence + (defence * (level - 1) / 5) },
                new PkgAttrElm { attr = MaxEnergy, value = 100 },
            },
        };
    }
}
