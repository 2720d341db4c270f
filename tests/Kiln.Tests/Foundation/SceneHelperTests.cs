/*
 * Checks helpers that search, switch, time and destroy scene objects. Each test builds its own
 * small object tree, calls the static helpers or adds a delay component, then compares the tree or
 * a list of recorded calls. Delays need frames to pass, so those tests move the clock through
 * Step, whereas the searches and removals are checked with no frame in between.
 */
using Hearth;
using zr;

namespace Kiln.Tests.Foundation;

/// <summary>The small tools on scene objects: searches, listeners, lifetimes and delays.</summary>
public sealed class SceneHelperTests : GameTest
{
    [Fact]
    public void The_two_searches_differ_in_their_order()
    {
        var root = new SceneObject("A");
        // B becomes the first child of A and the direct X the second. A depth-first search
        // therefore goes A, B, deep X, while a search that looks at direct children first meets
        // the other X.
        var deep = new SceneObject("X", new SceneObject("B", root.Transform).Transform);
        var direct = new SceneObject("X", root.Transform);
        Assert.Same(deep.Transform, CommonTool.FindChildInHierarchy(root.Transform, "X"));
        Assert.Same(direct.Transform, SceneObjectHelper.FindChildInHierarchy(root.Transform, "X"));
        Assert.Null(CommonTool.FindChildInHierarchy(null, "X"));
        Assert.Null(SceneObjectHelper.FindChildInHierarchy(root.Transform, "Y"));

        CommonTool.SetChildLayer(root.Transform, 7);
        // The root keeps layer 0: the call changes its descendants at both depths, but not the
        // object it is given.
        Assert.Equal((0, 7, 7), (root.Layer, deep.Layer, direct.Layer));
        CommonTool.RemoveAllChildrenExcept(root.Transform, "B");
        Assert.Equal(1, root.Transform.ChildCount);
        Assert.False(direct.IsAlive());
    }

    [Fact]
    public void Listeners_are_called_only_for_real_changes()
    {
        var obj = new SceneObject("A");
        var calls = new List<bool>();
        // The object is already active when the listener is added, and that state is not reported
        // afterwards. Of the five calls below, only the first switch to false and the last to true
        // change anything, hence two entries.
        obj.AddComponent<SceneObjectOnEnable>().AddEnableEvent(calls.Add);
        CommonTool.SetActive(obj, true);
        CommonTool.SetActive(obj, false);
        CommonTool.SetActive(obj, false);
        CommonTool.SetActive(null, true);
        CommonTool.SetActive(obj, true);
        Assert.Equal([false, true], calls);
    }

    [Fact]
    public void Scripts_see_destroyed_objects_as_null()
    {
        var obj = new SceneObject("A");
        Assert.False(CommonTool.IsNull(obj) || CommonTool.IsNull(obj.Transform) || CommonTool.IsNull("nul"));
        EngineObject.DestroyNow(obj);
        // The text "null" counts as null, while "nul" above does not. A Texture just made does
        // too, so a true result alone does not prove that an object was destroyed.
        Assert.True(CommonTool.IsNull(obj) && CommonTool.IsNull("null") && CommonTool.IsNull(null) && CommonTool.IsNull(new Texture(1, 1)));
    }

    [Theory]
    [InlineData(false, 10, 3)]
    [InlineData(false, 0, 2.5f)]
    [InlineData(true, 10, -1)]
    public void Effects_last_as_long_as_their_longest_part(bool loop, float rate, float length)
    {
        var effect = new SceneObject("effect");
        // A part lasts its delay plus the longer of duration and lifetime: 0.5 + 2 = 2.5 here and
        // 0 + 3 = 3 for the next. At rate 0 the duration drops out, leaving 2.5 and 1. An emitting
        // loop gives -1, and the third part would give 18 if it were not switched off.
        AddParticles(0.5f, 1, 2, rate);
        AddParticles(0, 3, 1, rate).Loop = loop;
        AddParticles(9, 9, 9, rate).Emitting = false;
        Assert.Equal(length, CommonTool.ParticleSystemLength(effect.Transform));

        ParticleSystem AddParticles(float delay, float duration, float lifetime, float rate)
        {
            var particles = new SceneObject("part", effect.Transform).AddComponent<ParticleSystem>();
            (particles.StartDelay, particles.Duration, particles.StartLifetime, particles.Rate, particles.Loop) =
                (delay, duration, lifetime, rate, false);
            return particles;
        }
    }

    [Fact]
    public void A_delay_ends_once_and_can_be_started_again()
    {
        var calls = new List<object?>();
        var obj = new SceneObject("A");
        var delay = obj.AddComponent<DelayEnableComponent>();
        delay.AddEndCallBack(new DelayTimeComponent.EndCallBackInfo(calls.Add, "replaced"));
        // Set discards the callback added before it, so "replaced" must never show up in the list.
        delay.SetEndCallBack(new DelayTimeComponent.EndCallBackInfo(calls.Add, "end"));
        // Three frames make 0.45 s, which is still too early; the fourth reaches 0.6 s and ends
        // the delay.
        Step(3);
        Assert.True(obj.ActiveSelf);
        Step(1);
        Assert.False(obj.ActiveSelf);
        Assert.Equal(["end"], calls);

        delay.Start();
        delay.OnStop();
        // The second stop finds nothing running and reports nothing. The callback itself survives
        // the end of a delay, so a restart needs no new registration.
        delay.OnStop();
        Assert.Equal(["end", "end"], calls);
        delay.Start();
        delay.Reset();
        delay.OnStop();
        Assert.Equal(2, calls.Count);
    }

    [Fact]
    public void A_delay_may_end_its_own_object()
    {
        var obj = new SceneObject("A");
        obj.AddComponent<DelayDestroyComponent>().DelayTime = 0.1f;
        Step(2);
        Assert.False(obj.IsAlive());
    }

    private void Step(int frames)
    {
        for (var i = 0; i < frames; i++)
            App.Step(0.15f);
    }
}
