using Kiln.Protocol;
using Net;
using zr;

namespace Kiln.Tests.Core;

/// <summary>What scripts and platforms may hand to the core, and what it must leave as it was.</summary>
public sealed class OddInputTests : GameTest
{
    [Fact]
    public void A_nil_subscriber_keeps_nobody_from_an_event()
    {
        var heard = 0;
        ClientEventMgr.Instance.SubscribeClientEvent(7, null!);
        ClientEventMgr.Instance.SubscribeClientEvent(7, _ => heard++);
        ClientEventMgr.Instance.FireEvent(7);
        Assert.Equal(1, heard);
    }

    [Fact]
    public void A_filtered_name_is_only_lowered_in_place()
    {
        SensitiveWordsFilterPlayerName.Instance.AddSensitiveWord("mud");
        var name = "MudPie";
        Assert.Equal(("***pie", "mudpie"), (SensitiveWordsFilterPlayerName.Instance.Filter(ref name), name));
    }

    [Fact]
    public void A_client_keeps_the_scrambler_that_it_was_given()
    {
        var scrambler = new PQEncrypt(new WireSettings { ScrambleKey = "own key!" });
        var client = new NetClient(NetType.NT_TCP, false, scrambler);
        client.Start("127.0.0.1", 1);
        client.Stop();
        Assert.Same(scrambler, client.Encrypt);
    }

    [Fact]
    public void Platform_messages_without_their_number_are_logged_and_count_for_nothing()
    {
        var heart = MainGame.CreateCore().GetComponent<Heart>()!;
        heart.OnGetPlayerAntiAddictionInfo("{}");
        heart.SystemMessageEx("""{ "action": "PayCallback" }""");
        Assert.False(AntiaddictionManager.Instance.HasAntiInfo);
        Assert.Contains(Errors, error => error.Contains("PayCallback has no code"));
    }
}
