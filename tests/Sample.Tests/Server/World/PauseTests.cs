/*
 * Checks when beasts hold back: while a client has asked for a pause, and while a story person
 * near the player waits to talk. Both tests spawn a beast, let server time pass and judge by the
 * player's health or the beast's Foe.
 */
using Kiln.Sample.Server;
using Net;

namespace Sample.Tests.Server.World;

/// <summary>Beasts stand still during a guide, and ignore players in a talk of the story.</summary>
public sealed class PauseTests : WorldTest
{
    private const uint GreatKiln = 2001;

    [Theory]
    [InlineData(GreatKiln, true)]
    [InlineData(Slipmere, false)]
    public void Beasts_pause_only_for_a_player_alone_in_an_instance(uint instance, bool waits)
    {
        var (client, player) = Enter("ash");
        Do(() => Master.Put(player, instance));
        StepUntil(() => client.IsOnMap && player.IsPresent);
        client.Main.Send(new C2SDungeonStopAi());
        Step();
        var beast = Spawn(player, Clodling, 1);
        // The blow gives the beast a reason to fight; a pause does not keep it from answering, so
        // health must drop first.
        Do(() => Server.Get<Life>().Hurt(beast, 1, player));
        Step(4);
        var health = player.Health;
        Assert.True(health < player.MostHealth, "his blow is answered, pause or not");
        Step(4);
        // In the instance the next four seconds cost no health; in Slipmere the same request
        // changes nothing and health falls.
        Assert.Equal(waits, player.Health >= health);
        health = player.Health;

        client.Main.Send(new C2SDungeonStartAi());
        // A surplus start must not cancel the stop that follows.
        client.Main.Send(new C2SDungeonStartAi());
        StepUntil(() => player.Health < health);

        client.Main.Send(new C2SDungeonStopAi());
        Step();
        Assert.Equal(waits, Server.Get<Pauses>().Holds(player.Map!));
        // Losing the main connection ends the pause, though no start was sent.
        Do(() => player.Main!.Finish());
        Assert.False(Server.Get<Pauses>().Holds(player.Map!));
    }

    [Fact]
    public void A_beast_ignores_a_player_beside_somebody_who_wants_to_talk_unless_the_player_strikes()
    {
        const uint Hound = 15, HoundThatWaits = 111, Moth = 2005;
        var (client, player) = Enter("ash");
        Do(() =>
        {
            Master.SkipToTask(player, HoundThatWaits, accept: true);
            Master.PutBeside(player, new Person(Shardlands, Hound));
        });
        StepUntil(() => client.IsOnMap && player.IsPresent);
        var moth = Spawn(player, Moth, 3);
        StepUntil(() => player.Health < player.MostHealth);

        // Kills are counted for the task directly, so this moth stays alive and can be seen losing
        // interest.
        for (var beaten = 0; beaten < 4; beaten++)
            Do(() => Server.Get<Kiln.Sample.Server.Tasks>().Count(player, TaskStep.Kill, Moth));
        StepUntil(() => moth.Foe is null);
        Step(6);
        Assert.Null(moth.Foe);
        Do(() => Server.Get<Life>().Hurt(moth, 1, player));
        Assert.Equal(player, moth.Foe);
    }
}
