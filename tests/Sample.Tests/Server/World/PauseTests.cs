using Kiln.Sample.Server;
using Net;

namespace Sample.Tests.Server.World;

/// <summary>Beasts that stand still for a guide.</summary>
public sealed class PauseTests : WorldTest
{
    private const uint GreatKiln = 2001;

    [Theory]
    [InlineData(GreatKiln, true)]
    [InlineData(Slipmere, false)]
    public void Beasts_wait_only_for_somebody_who_is_alone_in_an_instance(uint instance, bool waits)
    {
        var (client, player) = Enter("ash");
        Do(() => Master.Put(player, instance));
        StepUntil(() => client.IsOnMap && player.IsPresent);
        client.Main.Send(new C2SDungeonStopAi());
        Step();
        var beast = Spawn(player, Clodling, 1);
        Do(() => Server.Get<Life>().Hurt(beast, 1, player));
        Step(4);
        Assert.Equal(waits, player.Health == player.MostHealth);

        client.Main.Send(new C2SDungeonStartAi());
        client.Main.Send(new C2SDungeonStartAi());
        StepUntil(() => player.Health < player.MostHealth);

        client.Main.Send(new C2SDungeonStopAi());
        Step();
        Assert.Equal(waits, Pauses.Holds(player.Map!));
        Do(() => player.Main!.Finish());
        Assert.False(Pauses.Holds(player.Map!));
    }
}
