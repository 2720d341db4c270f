/*
 * Exercises two ways of reusing scene objects. ObjCachePoolMgr keeps objects by pool type and
 * name: Rent loads a template, RecycleTemplate hands it back and LoadFromCache takes a free one
 * out again. ObjInstHelp copies a given template up to a limit and gets the copies back through
 * EffectEmitter.Release. The crab template is added before Start, and App.Step runs the frames in
 * which idle objects are dropped.
 */
using System.Numerics;
using Hearth;
using zr;

namespace Kiln.Tests.Resources;

/// <summary>How pooled objects are rented, bounded and dropped.</summary>
public sealed class ObjectPoolTests : AssetWorld
{
    private const string Crab = "L_Avatar/Crab";

    private static ObjCachePoolMgr Pools => ObjCachePoolMgr.Instance!;

    [Fact]
    public void A_full_pool_takes_back_its_own_and_destroys_the_rest()
    {
        AddTemplate($"Assets/Res/{Crab}.template");
        Start();
        var crabs = Enumerable.Range(0, 5).Select(_ => Rent(ObjCachePoolType.NPC)).ToArray();
        Assert.Equal(5, crabs.Distinct().Count());
        Assert.True(crabs[0].ActiveInHierarchy);

        // Four fit. The fifth finds the pool full, two free ones go and it is added: 4 - 2 + 1 =
        // 3.
        foreach (var crab in crabs)
            Pools.RecycleTemplate(crab, ObjCachePoolType.NPC, Crab);
        App.Step(0.01f);

        // To make room for the fifth, half of the free ones were destroyed.
        Assert.Equal(3, crabs.Count(crab => crab.IsAlive()));
        var again = Pools.LoadFromCache(ObjCachePoolType.NPC, Crab)!;
        Assert.Contains(again, crabs);
        Assert.False(again.ActiveSelf);
    }

    [Fact]
    public void Shrinking_spares_rented_objects_and_returns_how_many_were_free()
    {
        var block = new CachedObjectInfo("crabs", null);
        for (var i = 0; i < 4; i++)
            block.add_to_cache(new object());
        var rented = block.try_hit_cache()!;

        // With ignore_status false a rented object is left alone. Were it removed, shrink(2) would
        // leave two free objects, not one.
        block.destroy_one_cache(rented, ignore_status: false);

        // The result counts the free objects before shrinking. Two of those three are then
        // dropped, so the rented one and one free one make up the limit of 2.
        Assert.Equal(3, block.shrink(2));
        Assert.Equal((2, 1), (block.get_total_cache_count, block.get_free_cache_count));
    }

    [Fact]
    public void Idle_objects_are_destroyed_a_few_at_a_time()
    {
        AddTemplate($"Assets/Res/{Crab}.template");
        Start();
        var crabs = Enumerable.Range(0, 4).Select(_ => Rent(ObjCachePoolType.SMALL_TEMPLATE)).ToArray();
        foreach (var crab in crabs)
            Pools.RecycleTemplate(crab, ObjCachePoolType.SMALL_TEMPLATE, Crab);

        // The longer objects have been idle, the more of them are destroyed at once.
        foreach (var (seconds, left) in new[] { (8, 4), (4, 3), (5, 2), (5, 0) })
        {
            // The seconds add up: nothing goes in the first 8, one object is gone by 12, a second
            // by 17 and the last two by 22.
            Step(seconds);
            Assert.Equal(left, crabs.Count(crab => crab.IsAlive()));
        }
    }

    [Fact]
    public void A_scene_switch_clears_what_belongs_to_the_scene()
    {
        AddTemplate($"Assets/Res/{Crab}.template");
        Start();
        var rented = Rent(ObjCachePoolType.ACTOR);
        Pools.RecycleTemplate(rented, ObjCachePoolType.ACTOR, Crab);
        // Renting again takes the actor out of the pool, so the switch has to destroy an object
        // that is in use.
        rented = Rent(ObjCachePoolType.ACTOR);
        var window = Rent(ObjCachePoolType.UI_TEMPLATE);
        var tree = new object();
        Pools.RecycleHostObject(tree, ObjCachePoolType.AI, "wander");

        Pools.OnDestroyScene(false);
        App.Step(0.01f);
        Assert.False(rented.IsAlive());
        Assert.True(window.IsAlive());
        // The AI pool outlives the switch. Taking the tree empties it, hence null on the second
        // try.
        Assert.Same(tree, Pools.TryLoadHostObject<object>(ObjCachePoolType.AI, "wander"));
        Assert.Null(Pools.TryLoadHostObject<object>(ObjCachePoolType.AI, "wander"));
    }

    [Fact]
    public void Objects_destroyed_elsewhere_or_unknown_to_the_pool_never_come_back()
    {
        AddTemplate($"Assets/Res/{Crab}.template");
        Start();
        var crab = Rent(ObjCachePoolType.SFX);
        Pools.RecycleTemplate(crab, ObjCachePoolType.SFX, Crab);
        // The crab is destroyed while it lies in the pool, which must notice that instead of
        // handing out a dead object.
        EngineObject.DestroyNow(crab);
        Assert.Null(Pools.LoadFromCache(ObjCachePoolType.SFX, Crab));

        var stranger = new SceneObject("Stranger");
        // The pool did not lend this object, so it destroys it at once, without a frame in
        // between.
        Pools.RecycleTemplate(stranger, ObjCachePoolType.SFX, Crab);
        Assert.False(stranger.IsAlive());
        Assert.Null(Pools.LoadFromCache(ObjCachePoolType.TEXT_ASSET, Crab));
        Assert.Contains("pool type TEXT_ASSET is not defined!", Assert.Single(Errors));
    }

    [Fact]
    public void Copies_of_one_template_are_limited()
    {
        var template = new SceneObject("Spark");
        var copies = Enumerable.Range(0, 3).Select(_ => ObjInstHelp.Instance.InstantiateReuse(template, 2)!).ToArray();
        Assert.Equal(["Spark(Clone)", "Spark(Clone)", "EmptySceneObject"], copies.Select(copy => copy.Name));
        EngineObject.DestroyNow(copies[0]);
        // Destroying a copy frees its place. The 9 has no effect: the limit of 2 from the first
        // call still holds, so the call after this one gets an empty object.
        Assert.Equal("Spark(Clone)", ObjInstHelp.Instance.InstantiateReuse(template, 9)!.Name);
        Assert.Equal("EmptySceneObject", ObjInstHelp.Instance.InstantiateReuse(template, 9)!.Name);

        // A released copy is switched off and kept for the next call, while an empty object is
        // destroyed.
        EffectEmitter.Release(copies[1]);
        EffectEmitter.Release(copies[2]);
        Assert.Equal((false, false), (copies[1].ActiveSelf, copies[2].IsAlive()));
        Assert.Same(copies[1], ObjInstHelp.Instance.InstantiateReuse(template, 9));

        EffectEmitter.Release(copies[1]);
        ObjInstHelp.Instance.ClearInstedObject();
        Assert.False(copies[1].IsAlive());
    }

    [Fact]
    public void A_reused_copy_looks_like_its_template_whatever_was_done_to_it()
    {
        var template = new SceneObject("Blow");
        template.Transform.LocalScale = new Vector3(2);
        template.AddComponent<MeshRenderer>().SharedMaterial = new Material("Unlit/Transparent");
        var sheet = template.AddComponent<UVAnimation>();
        (sheet.TileX, sheet.FramesPerSecond, sheet.HideWhenStopPlaying) = (4, 10, true);
        var hidden = new SceneObject("Hidden", template.Transform).AddComponent<MeshRenderer>();
        hidden.Enabled = false;

        // With a limit of 1, later rounds get a copy only if the released one is reused, so they
        // meet the scale, renderer and layer that the round before left changed.
        for (var use = 0; use < 3; use++)
        {
            var copy = ObjInstHelp.Instance.InstantiateReuse(template, 1)!;
            var (flash, other) = (copy.GetComponent<MeshRenderer>()!, copy.Transform.GetChild(0).SceneObject);
            Assert.Equal((2f, false, Layers.Default), (copy.Transform.LocalScale.X, other.GetComponent<MeshRenderer>()!.Enabled, other.Layer));
            Assert.False(flash.Enabled, "the whole sheet is shown before the first update");
            // The first frame shows the sheet. At 10 frames a second, 0.1 s moves on by one of 4
            // tiles, an offset of 0.25; five more steps pass the end and hide it.
            App.Step(0.01f);
            App.Step(0.1f);
            Assert.Equal((true, 0.25f), (flash.Enabled, flash.Material!.GetTextureOffset("_MainTex").X));
            for (var i = 0; i < 5; i++)
                App.Step(0.1f);
            Assert.False(flash.Enabled);

            copy.GetOrAddComponent<ParticleControl>().Scale = 3;
            other.GetComponent<MeshRenderer>()!.Enabled = true;
            copy.SetLayerOfTree(Layers.UI);
            EffectEmitter.Release(copy);
        }
    }

    private SceneObject Rent(ObjCachePoolType type)
    {
        var wrapper = new ObjectWrapper();
        Run(Pools.LoadTemplate(Crab, type, null, wrapper));
        return Assert.IsType<SceneObject>(wrapper.obj);
    }

    private void Step(float seconds)
    {
        for (var time = 0f; time < seconds; time += 0.1f)
            App.Step(0.1f);
    }
}
