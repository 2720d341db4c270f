using System.Numerics;
using Hearth;
using Kiln.Harness;
using Kiln.Play.Tests.Login;
using Kiln.Sample.Server;

namespace Kiln.Play.Tests.Goods;

/// <summary>The bag of the whole program under a real mouse.</summary>
public sealed class BagOnScreenTests : OnScreenTest
{
    private const uint BridgeHammer = 4112;

    private static readonly Color32 _hammer = new(0x4F, 0x72, 0xBC), _mainButton = new(0xC7, 0x63, 0x3B);

    [Fact]
    public async Task A_weapon_is_put_on_from_its_tips()
    {
        var (bag, cell, button) = FindPlaces();
        Server.Get<Players>().Entered += player => Server.Get<GameMaster>().FinishGuides(player);
        using (await Server.EnterScripted("Maro"))
            await Server.Get<GameLoop>().Ask(() => Equip(Server, Server.Get<Players>().All.Single()));
        using var game = StartGame();
        EnterWorld();
        var attack = await Server.Get<GameLoop>().Ask(() => Server.Get<Players>().All.Single().Attributes[Attributes.Attack]);

        Screen.Repeat(() => Screen.Click(bag.X, bag.Y), () => Shows(cell, _hammer), "the bag does not show the hammer");
        Screen.Repeat(() => Screen.Click(cell.X, cell.Y), () => Shows(button, _mainButton), "the tips do not open");
        Screen.Repeat(PutOn, () => Holds(role => role.Attributes[Attributes.Attack] > attack), "the hammer is not put on");
        Screen.WaitFor(() => !Shows(cell, _hammer), "the hammer stays in the bag");

        // On a busy machine, a second click on the hammer may have closed its tips again.
        void PutOn()
        {
            var place = Shows(button, _mainButton) ? button : cell;
            Screen.Click(place.X, place.Y);
        }
    }

    private static bool Equip(SampleServer server, Sample.Server.Player player)
    {
        server.Get<GameMaster>().SetLevel(player, 6);
        return server.Get<Belongings>().Give(player, new Gift(BridgeHammer, 1));
    }

    /// <summary>Finds the places to click in a stepped game with the same role, so that the test survives changes to the windows.</summary>
    private static (Vector2 Bag, Vector2 Cell, Vector2 Button) FindPlaces()
    {
        using var game = WorldGame.Enter();
        game.OnServer((_, player) => Equip(game.Server, player));
        game.Step(3);
        var bag = Click(WorldGame.Shown<Label>().First(label => label.Text == "Bag").GetComponentInParent<Button>()!.SceneObject);
        return (bag, Click(game.Find("Cell1")!), Click(game.Find("ActButton")!));

        Vector2 Click(SceneObject widget)
        {
            var point = game.ScreenPointOf(widget);
            game.Click(point);
            game.Step(1);
            return point with { Y = Application.Screen.Height - point.Y };
        }
    }

    private bool Shows(Vector2 place, Color32 color) => Screen.Patch(place.X, place.Y, 64, 48)
        .Count(pixel => Math.Abs(pixel.R - color.R) + Math.Abs(pixel.G - color.G) + Math.Abs(pixel.B - color.B) < 12) > 10;
}
