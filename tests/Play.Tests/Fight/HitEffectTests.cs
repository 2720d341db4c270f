/*
 * Shows one effect on the player's figure and reads the scale of the effect's first child. The
 * template's root is scaled to 2 beforehand, so a result of 1 means that the scale was reset and 2
 * that it was kept. Following the target or naming a bind node is each enough to reset it.
 */
using System.Numerics;
using Hearth;
using Kiln.Harness;
using KilnEngine;
using zr;

namespace Kiln.Play.Tests.Fight;

/// <summary>The size of a hit effect whose template has a scaled root.</summary>
public sealed class HitEffectTests
{
    private const string Effect = "L_Effects/Templates/Buff/Chips.template";

    [Theory]
    [InlineData(true, "", 1)]
    [InlineData(false, "root_node", 1)]
    [InlineData(false, "", 2)]
    public void An_effect_keeps_its_templates_size_only_if_it_is_bound_to_nothing(bool follows, string node, float size)
    {
        using var game = WorldGame.Enter();
        AssetResource? template = null;
        ResourceLoader.Instance!.LoadAssetAsync("Assets/Res/" + Effect, loaded => template = loaded);
        // The scale is set on the loaded template itself, so this has to happen before the effect
        // is made from it.
        game.StepUntil(() => template != null, "loads the template");
        ((SceneObject)template!.asset_!).Transform.LocalScale = new Vector3(2);

        var data = new AnimationEffect.ResInitData { Effect = Effect, FollowTarget = follows, BindNode = node, EndTime = 1 };
        EffectManager.Instance.AddAnimationEffect(new AnimationEffect(data, game.Player.Trans!.SceneObject, 1, null));
        game.StepUntil(() => SceneObject.Find("AnimationEffect") != null, "shows the effect");

        Assert.Equal(new Vector3(size), SceneObject.Find("AnimationEffect")!.Transform.GetChild(0).LocalScale);
    }
}
