/*
 * Checks the sample world's grass, mist, screen waves and tremor blur by starting or approaching
 * each effect in a running game and watching the scene or camera state that it changes.
 */
using Hearth;
using Kiln.Harness;
using Kiln.Play.Tests.Fight;
using zr;
using zr.ui.wui;

namespace Kiln.Play.Tests;

/// <summary>Grass, mist, waves over the screen and the blur of a tremor, as the sample world has them.</summary>
public sealed class WeatherTests
{
    [Fact]
    public void The_maps_have_their_weather_and_a_second_wave_replaces_the_first()
    {
        using var game = WorldGame.Enter();
        Assert.NotEmpty(SceneObject.FindWithTag("Terrain")!.GetComponent<GrassPainter>()!.grassData!.grassUnionList!);
        Assert.NotNull(Application.Assets.LoadBuiltIn<RenderTexture>("core/textures/SimpleShadowTexture"));

        var ended = new List<int>();
        WaterWaveEffect.Instance.Start(2, () => ended.Add(1));
        game.Step(1);
        // The second wave starts at 1 second and lasts until 4. At 3.5 the first would be over,
        // yet the camera still works; at 4.5 it is off, and only the second callback has run.
        WaterWaveEffect.Instance.Start(3, () => ended.Add(2));
        game.Step(2.5f);
        Assert.True(UIMainCtrl.PostCamera!.IsUsable);
        game.Step(1);
        Assert.False(UIMainCtrl.PostCamera.IsUsable);
        Assert.Equal([2], ended);

        game.GoTo(1002);
        game.Step(1);
        var air = Application.Scenes.Active.Surroundings;
        // Noted before the player is moved, since the mist must come nearer by more than 30 from
        // here.
        var atTheLanding = air.FogEnd;
        game.OnServer((master, player) => master.Put(player, 1002, new System.Numerics.Vector2(8, 33)));
        game.StepUntil(() => air.FogEnd < atTheLanding - 30, "sees the mist close in on the far shore");
    }

    [Fact]
    public void The_tremor_blurs_the_picture_for_a_moment_at_the_highest_level()
    {
        const uint Tremor = 4;
        using var arena = new Arena(Arena.Warden);
        // The level is raised before the tremor, as the blur is expected at the highest one.
        QualitySetting.GraphicLevel = QualitySetting.Acme;
        arena.SpawnPot(2);
        arena.Tap(Tremor);

        arena.Game.StepUntil(() => Camera.Main!.Effects.Count > 0, "blurs the picture", within: 3);
        arena.Game.Shot("tremor");
        arena.Game.StepUntil(() => Camera.Main!.Effects.Count == 0, "ends the blur", within: 1);
    }
}
