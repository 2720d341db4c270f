/*
 * Renders a floor, a square and a sun, and reads pixels to see whether shadows and tones respond
 * to their settings. IsShaded is the common measure for both kinds of shadow. The fields are set
 * up by the constructor, and tests change the same objects step by step.
 */
using System.Numerics;
using Hearth;

namespace Kiln.Tests.Presentation;

/// <summary>Shadows and the tones of a scene, on a floor with a square above it.</summary>
public sealed class LightAndShadeTests : PictureTest
{
    /// <summary>Where the square's shadow falls: the sun shines towards the camera, 45 degrees down.</summary>
    private static readonly Vector3 _shaded = new(0, 0, 4);

    private readonly SceneObject _sun;
    private readonly MeshRenderer _floor;
    private readonly MeshRenderer _caster;

    public LightAndShadeTests()
    {
        (_sun, _floor, _caster) = (new SceneObject("Sun"), Floor("Hearth/Lit"), Square(new Vector3(0, 1, 5), Red));
        // The light falls as far as it moves towards the camera, so the square at height 1 and z =
        // 5 throws its shadow to z = 4.
        _sun.Transform.SetPose(new Vector3(0, 4, 8), Rotations.FromEuler(new Vector3(45, 180, 0)));
        _sun.AddComponent<Light>();
        _floor.SceneObject.Layer = Layers.Ground;
    }

    /// <summary>
    /// Compares with the floor one unit to the side, by a margin of 10, so slight differences in
    /// tone do not count as shadow.
    /// </summary>
    private bool IsShaded => ColorAt(_shaded).G < ColorAt(_shaded + Vector3.UnitX).G - 10;

    [Fact]
    public void A_simple_shadow_falls_on_its_receiver_once()
    {
        Add<SimpleShadowLight>(_sun, light => light.ShadowTexture = new RenderTexture(128, 128));
        var receiver = Add<SimpleShadowRecv>(_floor.SceneObject);
        Picture();
        // The receiver draws the shadow with a second material on the floor.
        receiver.Enable = true;
        Assert.Equal((true, 2), (IsShaded, _floor.SharedMaterials.Length));

        receiver.Enable = false;
        // Switching off twice must not take away the floor's own material.
        receiver.Enable = false;
        Assert.Equal((false, 1), (IsShaded, _floor.SharedMaterials.Length));
    }

    [Fact]
    public void The_projected_shadow_follows_the_quality_settings_and_the_renderers()
    {
        Add<ShadowProjector>(new SceneObject("Projector"), projector =>
            (projector.FollowTarget, projector.CullingMask, projector.Resolution) = (_caster.Transform, Layers.MaskOf(Layers.Default), 256));
        var quality = Application.Rendering.Quality;
        Action<bool>[] switches =
        [
            on => quality.Shadows = on ? 2 : 0,
            on => quality.ShadowDistance = on ? 50 : 3,
            on => _caster.CastShadows = on,
            on => _floor.ReceiveShadows = on,
        ];
        // Each switch ends turned on, so the next one starts with a visible shadow and is tested
        // alone.
        foreach (var turn in switches)
        {
            turn(false);
            Assert.False(IsShaded);
            turn(true);
            Assert.True(IsShaded);
        }

        AssertChanges(() => quality.Shadows = 1);
        AssertChanges(() => quality.ShadowResolution = 0);
    }

    [Fact]
    public void Light_on_a_wall_fades_where_the_wall_is_seen_from_the_side()
    {
        var without = Picture();
        var shine = Square(new Vector3(0, 0, 5), Red, "Hearth/Shine");
        Assert.NotEqual(without, Picture());
        // At 80 degrees the wall is seen almost edge-on, and the light must have faded completely.
        shine.Transform.Rotation = Rotations.About(Vector3.UnitY, 80);
        Assert.Equal(without, Picture());
    }

    [Fact]
    public void Tones_change_the_light_and_a_table_replaces_lit_colours()
    {
        AssertChanges(() => Add<Brume_ShaderLabUniform>(new SceneObject("Tones"), tones => tones.terminatorOffset = 0.95f));
        var plain = ColorAt(_shaded);

        // This table swaps red and blue.
        var table = new Texture(4, 2);
        // Two steps per colour make 8 entries in a 4 x 2 texture. Entry 1, for example, holds pure
        // blue and is looked up for pure red.
        table.SetPixels([.. Enumerable.Range(0, 8).Select(i => (Color32)new Color(i / 4, i / 2 % 2, i % 2))]);
        var tones = SceneObject.FindFirst<Brume_ShaderLabUniform>()!;
        (tones.tex3D, tones.size) = (table, 3);
        // A size of 3 would need 27 entries, so the table is refused with an error and the colours
        // stay as they were.
        tones.Tex2dTo3d();
        Assert.Equal(plain, ColorAt(_shaded));
        Assert.Contains("not 3 x 3 x 3", Assert.Single(Errors));
        Errors.Clear();

        tones.size = 2;
        tones.Tex2dTo3d();
        var swapped = ColorAt(_shaded);
        // The first condition makes sure that red and blue differ enough for the swap to be
        // visible; the margin of 3 allows for rounding.
        Assert.True(plain.B > plain.R + 10 && Math.Abs(swapped.R - plain.B) < 3 && Math.Abs(swapped.B - plain.R) < 3, $"{plain} became {swapped}");
    }
}
