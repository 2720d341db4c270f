/*
 * Covers how objects and components end, at once or after a delay, and what can be done with them
 * during and after that. The constructor builds an active parent and child and drops the notes of
 * their creation. Tests hook actions into the disabled and destroyed callbacks, destroy something,
 * and compare the notes and the IsAlive answers. In the sequences checked here a tree is first
 * disabled, then gets its destroyed callbacks from the top down, and counts as dead only after
 * that.
 */
namespace Hearth.Tests.Objects;

/// <summary>Destroying objects and components, and what still works afterwards.</summary>
public class DestroyingTests : EngineTest
{
    private readonly Recorder _top;
    private readonly Recorder _child;

    public DestroyingTests()
    {
        _top = Recorder.Add(new SceneObject("top"), Notes);
        _child = Recorder.Add(new SceneObject("child", _top.Transform), Notes);
        Notes.Clear();
    }

    [Fact]
    public void A_tree_dies_as_one_after_all_its_callbacks()
    {
        // Already off, the child gets no second disabled callback when the tree dies, only
        // destroyed.
        _child.Enabled = false;
        TakeNotes();
        _top.On("destroyed", () => Assert.True(_child.IsAlive() && _top.SceneObject.IsAlive()));
        // The top has had its own destroyed callback by now but still counts as alive, while the
        // objects are already inactive.
        _child.On("destroyed", () => Assert.True(_top.IsAlive() && !_child.SceneObject.ActiveInHierarchy));

        EngineObject.DestroyNow(_top.SceneObject);
        Assert.Equal("top:disabled top:destroyed child:destroyed", TakeNotes());
        Assert.False(_top.IsAlive() || _child.IsAlive() || _child.SceneObject.IsAlive() || _child.Transform.IsAlive());
        Assert.Null(SceneObject.Find("top"));
        // A dead component prints as "null", yet the name of a dead object can still be read.
        Assert.Equal("null", _top.ToString());
        Assert.Equal("child", _child.SceneObject.Name);
    }

    [Fact]
    public void A_delayed_destroy_leaves_the_frame_to_the_object()
    {
        EngineObject.Destroy(_top.SceneObject);
        // Asking twice must not run the callbacks twice. The tree goes at the end of the step,
        // long before the 0.3 seconds of the child's own request are over.
        EngineObject.Destroy(_top.SceneObject);
        EngineObject.Destroy(_child, 0.3f);
        Assert.Same(_top.SceneObject, SceneObject.Find("top"));
        App.Step(0.1f);
        Assert.EndsWith("child:late top:disabled child:disabled top:destroyed child:destroyed", TakeNotes());
    }

    [Fact]
    public void A_component_goes_after_seconds_of_game_time()
    {
        EngineObject.Destroy(_child, 0.3f);
        // Two steps make 0.2 seconds, short of 0.3; the third one reaches it. The object outlives
        // its component.
        App.Step(0.1f);
        App.Step(0.1f);
        Assert.True(_child.IsAlive());
        App.Step(0.1f);
        Assert.False(_child.IsAlive());
        Assert.True(_child.SceneObject.IsAlive());
        Assert.Null(_child.SceneObject.GetComponent<Recorder>());
    }

    [Fact]
    public void What_leaves_the_dying_tree_in_time_lives_on()
    {
        var pool = new SceneObject("pool").Transform;
        // Leaving during the top's disabled callback is early enough: the child gets neither
        // disabled nor destroyed.
        _top.On("disabled", () => _child.Transform.SetParent(pool));
        EngineObject.DestroyNow(_top.SceneObject);
        Assert.Equal("top:disabled top:destroyed", TakeNotes());
        Assert.True(_child.IsUsable);
        Assert.Same(pool, _child.Transform.Parent);
    }

    [Fact]
    public void What_leaves_after_its_own_end_or_comes_in_late_dies_all_the_same()
    {
        var pool = new SceneObject("pool").Transform;
        var guest = Recorder.Add(new SceneObject("guest"), Notes);
        TakeNotes();
        // The child leaves after its own destroyed callback, which is too late to be spared. The
        // guest arrives in the dying tree and gets both of its callbacks before it dies with it.
        _child.On("destroyed", () =>
        {
            _child.Transform.SetParent(pool);
            guest.Transform.SetParent(_top.Transform);
        });
        EngineObject.DestroyNow(_top.SceneObject);
        Assert.Equal("top:disabled child:disabled top:destroyed child:destroyed guest:disabled guest:destroyed", TakeNotes());
        Assert.False(_child.IsAlive() || guest.IsAlive());
        Assert.Equal(0, pool.ChildCount);
    }

    [Fact]
    public void Flags_written_while_dying_are_only_stored()
    {
        // Inside the destroyed callback, neither switching flags nor destroying the same object
        // again may add a note.
        _top.On("destroyed", () =>
        {
            _top.SceneObject.SetActive(false);
            _top.SceneObject.SetActive(true);
            _child.Enabled = false;
            _child.Enabled = true;
            EngineObject.DestroyNow(_top.SceneObject);
        });
        EngineObject.DestroyNow(_top.SceneObject);
        Assert.Equal("top:disabled child:disabled top:destroyed child:destroyed", TakeNotes());
    }

    [Fact]
    public void Calls_asked_for_while_dying_are_never_made()
    {
        _child.On("destroyed", () => _child.CallLater("OnStart", 0));
        EngineObject.DestroyNow(_child);
        // Drops the notes of the child's own end, which contain its name and would spoil the check
        // below.
        TakeNotes();
        App.Step(0.1f);
        Assert.DoesNotContain("child", TakeNotes());
    }

    [Fact]
    public void A_weak_reference_ends_with_its_target()
    {
        // The field still holds the child, so only its destruction can empty the first reference.
        // A plain string has no such end.
        var (part, text) = (new WeakRef<Recorder>(_child), new WeakRef<string>("text"));
        Assert.Same(_child, part.Target);
        EngineObject.DestroyNow(_top.SceneObject);
        Assert.Null(part.Target);
        Assert.Equal("text", text.Target);
    }

    private sealed class ShortLived : Behaviour
    {
        protected internal override void OnCreated() => DestroyNow(this);
    }

    [Fact]
    public void A_component_may_end_itself_while_it_is_created() =>
        Assert.False(_top.SceneObject.AddComponent<ShortLived>().IsAlive());

    [Fact]
    public void Acting_on_a_destroyed_object_is_one_error_and_nothing_else()
    {
        var dead = _top.SceneObject;
        EngineObject.DestroyNow(dead);
        TakeNotes();
        dead.SetActive(false);
        Assert.False(dead.AddComponent<Recorder>().IsAlive());
        dead.Transform.SetParent(new SceneObject("other").Transform);
        // One error each for SetActive, AddComponent and SetParent. The routine below is started
        // after this count and gives null.
        Assert.Equal(3, TakeErrors().Length);
        Assert.Equal("", TakeNotes());
        Assert.Null(_top.StartRoutine(Array.Empty<int>().GetEnumerator()));
    }
}
