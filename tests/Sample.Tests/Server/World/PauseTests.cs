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
        var health = player.Health;
        Assert.True(health < player.MostHealth, "his blow is answered, pause or not");
        Step(4);
        Assert.Equal(waits, player.Health >= health);
        health = player.Health;

        client.Main.Send(new C2SDungeonStartAi());
        client.Main.Send(new C2SDungeonStartAi());
        StepUntil(() => player.Health < health);

        client.Main.Send(new C2SDungeonStopAi());
        Step();
        Assert.Equal(waits, Server.Get<Pauses>().Holds(player.Map!));
        Do(() => player.Main!.Finish());
        Assert.False(Server.Get<Pauses>().Holds(player.Map!));
    }
}
