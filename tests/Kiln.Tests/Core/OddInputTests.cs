/*
 * Gives the core input that is missing, incomplete or unusual and checks that it carries on: a
 * null subscriber, a name filtered by reference, a client with its own scrambler, and platform
 * messages without their number. The tests are independent of each other and act on shared
 * managers, and the base class collects the logged errors in Errors.
 */
using Kiln.Protocol;
using Net;
using zr;

namespace Kiln.Tests.Core;

/// <summary>Odd input from scripts and platforms, which must not disturb the core.</summary>
public sealed class OddInputTests : GameTest
{
    [Fact]
    public void A_nil_subscriber_does_not_keep_others_from_an_event()
    {
        var calls = 0;
        ClientEventMgr.Instance.SubscribeClientEvent(7, null!);
        ClientEventMgr.Instance.SubscribeClientEvent(7, _ => calls++);
        ClientEventMgr.Instance.FireEvent(7);
        Assert.Equal(1, calls);
    }

    [Fact]
    public void Filtering_a_name_in_place_only_makes_it_lower_case()
    {
        SensitiveWordsFilterPlayerName.Instance.AddSensitiveWord("mud");
        var name = "MudPie";
        // The tuple is evaluated from left to right, so name is read after Filter has changed it.
        // The masked text is the return value, while the variable itself just becomes lower case.
        Assert.Equal(("***pie", "mudpie"), (SensitiveWordsFilterPlayerName.Instance.Filter(ref name), name));
    }

    [Fact]
    public void A_client_keeps_the_scrambler_it_was_given()
    {
        var scrambler = new PQEncrypt(new WireSettings { ScrambleKey = "own key!" });
        var client = new NetClient(NetType.NT_TCP, false, scrambler);
        client.Start("127.0.0.1", 1);
        // Starting and stopping must not replace the scrambler passed to the constructor. No
        // connection has to succeed for this.
        client.Stop();
        Assert.Same(scrambler, client.Encrypt);
    }

    [Fact]
    public void Platform_messages_without_their_number_are_logged_and_ignored()
    {
        var heart = MainGame.CreateCore().GetComponent<Heart>()!;
        heart.OnGetPlayerAntiAddictionInfo("{}");
        heart.SystemMessageEx("""{ "action": "PayCallback" }""");
        Assert.False(AntiaddictionManager.Instance.HasAntiInfo);
        // The missing code is logged instead of thrown, so the platform's call returns normally.
        Assert.Contains(Errors, error => error.Contains("PayCallback has no code"));
    }
}
