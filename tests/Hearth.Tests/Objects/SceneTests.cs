/*
 * Follows a scene change from the request to the finished scene, and checks which objects live
 * through it. LoadVillage installs a source that knows one name and asks for that scene. The
 * change itself happens in a later App.Step, so tests can still prepare handlers and objects after
 * the request. ReadyScene hands over roots made beforehand with Outside.
 */
namespace Hearth.Tests.Objects;

/// <summary>Scene changes, and what survives them.</summary>
public class SceneTests : EngineTest
{
    private Operation LoadVillage(params SceneObject[] roots)
    {
        Application.Scenes.Source = name => name == "village" ? new ReadyScene(roots) : null;
        return Application.Scenes.Load("village");
    }

    private Recorder Outside(string name)
    {
        var part = SceneObject.CreateOutside(name).AddComponent<Recorder>();
        part.Label = name;
        // The part was not given the test's list, so these handlers write to it. They stay silent
        // until the scene takes the object in.
        part.On("created", () => Notes.Add(name + ":created")).On("enabled", () => Notes.Add(name + ":enabled"));
        return part;
    }

    [Fact]
    public void A_new_scene_replaces_the_old_one_in_a_later_frame()
    {
        var old = Recorder.Add(new SceneObject("old"), Notes);
        TakeNotes();
        Application.Scenes.Loaded += name => Notes.Add("loaded:" + name);
        var loading = LoadVillage(Outside("a").SceneObject, Outside("b").SceneObject);
        Assert.True(old.IsAlive());
        // Can still be attached after the request, because nothing is loaded before the next step.
        // It runs after Loaded, with the new scene already active.
        loading.Completed += _ => Notes.Add("done:" + Application.Scenes.Active.Name);
        App.Step(0.02f);
        Assert.Equal(
            "old:disabled old:destroyed a:created b:created a:enabled b:enabled loaded:village done:village", TakeNotes());
        Assert.Equal(["a", "b"], Application.Scenes.Active.Roots.Select(root => root.Name));
    }

    [Fact]
    public void A_scene_asked_for_at_the_start_of_a_frame_comes_in_the_next()
    {
        Operation? loading = null;
        // Posted work runs inside the coming step. The load it asks for is not done when that step
        // ends, but one step later.
        Application.MainThread.Post(() => loading = LoadVillage());
        App.Step(0.02f);
        Assert.False(loading!.Done);
        App.Step(0.02f);
        Assert.Equal("village", Application.Scenes.Active.Name);
    }

    [Fact]
    public void What_dying_objects_leave_behind_goes_with_them()
    {
        SceneObject? left = null;
        // Creates an object while the old scene is being cleared away; it must not slip into the
        // new one.
        Recorder.Add(new SceneObject("old"), Notes).On("destroyed", () => left = new SceneObject("left"));
        LoadVillage();
        App.Step(0.02f);
        Assert.NotNull(left);
        Assert.False(left.IsAlive());
    }

    [Fact]
    public void Marked_roots_are_kept_and_marked_children_only_once_detached()
    {
        var core = new SceneObject("core") { KeptAcrossScenes = true };
        var below = new SceneObject("below", core.Transform);
        var parent = new SceneObject("parent");
        var marked = new SceneObject("marked", parent.Transform) { KeptAcrossScenes = true };
        var freed = new SceneObject("freed", parent.Transform) { KeptAcrossScenes = true };
        // The mark counts for roots. This object becomes one here and survives, while "marked"
        // stays below its parent and dies with it.
        freed.Transform.SetParent(null);
        LoadVillage();
        App.Step(0.02f);
        Assert.Equal(
            [true, true, false, false, true],
            new[] { core, below, parent, marked, freed }.Select(item => item.IsAlive()));
        // Survivors are not listed among the roots of the new scene.
        Assert.Empty(Application.Scenes.Active.Roots);
    }

    [Fact]
    public void An_unknown_scene_is_an_error_and_leaves_the_old_one()
    {
        var old = new SceneObject("old");
        var loading = Application.Scenes.Load("nowhere");
        App.Step(0.02f);
        // The operation finishes in spite of the error, so nobody waits for it forever.
        Assert.True(loading.Done);
        Assert.True(old.IsAlive());
        Assert.Contains("nowhere", Assert.Single(TakeErrors()));
    }

    private sealed class ReadyScene(SceneObject[] roots) : SceneSource
    {
        public override bool IsReady => true;

        public override float Progress => 1;

        public override IReadOnlyList<SceneObject> Build(Scene scene) => roots;
    }
}
