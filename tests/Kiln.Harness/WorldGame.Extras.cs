using System.Numerics;
using Net;
using zr;

namespace Kiln.Harness;

public sealed partial class WorldGame
{
    private uint _lastExtra = 2_000_000;

    /// <summary>Adds another player's figure that the server does not know, so that its controllers can be driven directly.</summary>
    /// <remarks>Lifts the limit on shown players.</remarks>
    /// <param name="way">Offset from the local player.</param>
    public RemotePlayer AddExtra(PkgPlayerBrief brief, Vector2 way)
    {
        brief.uuid = ++_lastExtra;
        brief.name ??= "Extra"u8.ToArray();
        var place = PhysicsHelp.GetPosition(Player.Position.X + way.X, Player.Position.Z + way.Y);
        var extra = ActorManager.Instance!.CreateActor<RemotePlayer>(ActorHelper.CreateUnitCacheInfo(brief, place), Quaternion.Identity)!;
        CullManager.Instance.IsEnabled = false;
        extra.mVisibleCtrl!.SetActorVisible(true, VisiblePriority.CULL);
        return extra;
    }
}
