/*
 * Follows players who become a kiln, as figures in windows, as strangers who arrive in that shape
 * and through a whole change and back. The figure comes in stages, so the tests wait for two
 * things: On gives the name of the complete figure, and IsSettled says that its loading is over.
 * The long test passes from mount to kiln, lump, kiln, another map and back to the avatar, and
 * each stage relies on the one before it. Strike shows that the buttons of a shape really reach a
 * foe.
 */
using System.Numerics;
using Hearth;
using Kiln.Harness;
using Kiln.Sample.Server;
using zr;
using static Kiln.Play.Tests.Actors.Places;
using static Kiln.Play.Tests.Looks.Figures;

namespace Kiln.Play.Tests.Looks;

// Players who become a small kiln.
public sealed partial class CompanyTests
{
    [Fact]
    public void Figures_in_windows_change_mecha_parts_while_they_load_and_stand_on_their_prints()
    {
        using var game = WorldGame.Enter();
        var kiln = ClientModel.CreateClientModelWithoutModel(game.Player.ActorId, 0, null, null, null, null, isUIModel: true)!;
        var avatar = kiln.mAvatarCtrl!;
        // Loading starts with a single part. The full set replaces it before any step is taken, so
        // the change meets a figure that is still on its way.
        avatar.SetMechaProperty([KilnParts[0]], true);
        avatar.CurShowType = AvatarShowType.MECHA;
        avatar.CreateMechaModelFromModleList(Vector3.Zero, Quaternion.Identity, Vector3.One, null);
        avatar.SetMechaProperty([.. KilnParts], true);
        avatar.HandleUIMechaChangePart();
        game.StepUntil(() => On(kiln) == "Flues Kiln Teapot" && IsSettled(kiln), "saw the kiln");
        // The name shows that all parts are there; the mesh shows that the head is really drawn
        // with its part.
        Assert.Same(MeshOf(KilnParts[0]), Part(kiln.GetModel()!, AvatarCtrl.SHIFT_HEAD_NAME).SharedMesh);

        var figure = ClientModel.CreateClientModel(game.Player.ActorId, 0, null, [GlazePrints], null, null, isUIModel: true)!;
        // The pattern is false both while the container is missing and while it is empty, so one
        // print has to lie beneath the figure.
        game.StepUntil(() => CommonTool.FindChildInHierarchy(figure.Trans, "FootprintContainer") is { ChildCount: 1 }, "saw the print");
    }

    [Fact]
    public void A_player_who_arrives_as_a_kiln_is_seen_where_he_stands()
    {
        using var game = WorldGame.Enter();
        var place = game.Free(3);
        game.ShowPlayer(WorldGame.FirstMadeUpPlayer, place, brief =>
        {
            // Shape and parts are in the data with which he first appears, so he is never shown as
            // an avatar before.
            brief.war!.is_henshin = 1;
            brief.henshin_shows.AddRange(KilnParts.Select(part => new Net.PkgKv { k = part, v = 1 }));
        });
        AssertAt(place, game.StepUntilShown(WorldGame.FirstMadeUpPlayer));
    }

    [Fact]
    public void The_kiln_has_buttons_of_its_own_gives_way_to_a_buff_and_comes_back_after_it()
    {
        using var game = WorldGame.Enter(new() { Vocation = 3 });
        // The button must come with the gift below, not with the vocation.
        Assert.Null(game.Find("SkillBar/17"));
        game.OnServer((_, player) => game.Server.Get<Belongings>().Give(player, new Gift(3124, 1)));
        // Starting from a mount makes the change deal with getting off as well.
        Mount(game, Ram);

        game.Click("SkillBar/17");
        game.StepUntil(() => On(game.Player).Contains("Kiln", StringComparison.Ordinal), "became a kiln");
        // The kiln may stand without its parts for 0.15 at most after it first appears.
        Assert.True(game.StepFor(0.15f, () => On(game.Player) == "Flues Kiln Teapot"), "The kiln is still bare.");
        game.StepUntil(() => IsSettled(game.Player), "was ready");
        Assert.Same(MeshOf(KilnParts[0]), Part(game.Player.GetModel()!, AvatarCtrl.SHIFT_HEAD_NAME).SharedMesh);
        Assert.NotNull(game.Player.GetModel()!.GetComponentInChildren<SkinEffectMark>());
        var pot = Spawn(game);
        Strike(game, "SkillBar/16", pot, "kiln");

        // The lump comes while the kiln is still active and must take its place for as long as the
        // buff lasts.
        game.OnServer((_, player) => game.Server.Get<Buffs>().Give(player, Lumped, 4, player));
        game.StepUntil(() => On(game.Player) == "PlayerClodling" && IsSettled(game.Player), "became a lump");
        Assert.Null(game.Find("SkillBar/16"));
        // The button may be gone or merely transparent; a missing one counts as 0.
        Assert.Equal(0, game.Find("SkillBar/17")?.GetComponent<CanvasGroup>()!.Alpha ?? 0);
        Strike(game, "SkillBar/1", Spawn(game), "lump");

        // Nothing here ends the buff. It runs out, and the kiln has to come back by itself.
        game.StepUntil(() => On(game.Player) == "Flues Kiln Teapot" && IsSettled(game.Player), "became a kiln again");
        game.Player.mAvatarCtrl!.IsShowSkinEffect = false;
        // There is no step in between, so the effect must go at once.
        Assert.Null(game.Player.GetModel()!.GetComponentInChildren<SkinEffectMark>());
        // The shape has to survive the change of map, where the figure is shown anew.
        game.GoTo(1002);
        game.StepUntil(() => On(game.Player) == "Flues Kiln Teapot" && IsSettled(game.Player), "travelled as a kiln");
        game.Step(1);
        // The same button that began the change ends it.
        game.Click("SkillBar/17");
        game.StepUntil(() => On(game.Player) == "avatar" && IsSettled(game.Player), "cooled down", within: 3);
        // Neither the size of the kiln nor its buttons may stay with the avatar.
        Assert.Equal(Vector3.One, game.Player.Trans!.LocalScale);
        Assert.NotNull(game.Find("SkillBar/2"));
    }

    /// <summary>
    /// Needs a foe that the client already shows, as it is looked up among the client's actors. The
    /// blow counts once the server's beast has lost health, within 2 of the click.
    /// </summary>
    private static void Strike(WorldGame game, string button, Beast foe, string picture)
    {
        game.Player.AttackCtrl!.CurSelectActor = ActorManager.Instance!.GetActor(foe.Uuid)!.GetActorComp();
        game.Click(button);
        game.StepUntil(() => foe.Health < foe.MostHealth, "struck as a " + picture, within: 2);
        game.Shot(picture);
    }
}
