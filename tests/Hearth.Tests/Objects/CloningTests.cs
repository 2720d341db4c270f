/*
 * Checks what a clone carries over from a component or an object, and which of its references are
 * redirected. The constructor builds a top with a Holder and an inactive child whose tag, layer
 * and position are set, so that lost values show. Holder has stored members of many shapes, from
 * lists and arrays to structs and assets, beside members that are not stored. Tests fill it, clone
 * it and compare the identity of what the copy refers to. The last test clones a template that
 * lives outside the scene.
 */
using System.Numerics;

namespace Hearth.Tests.Objects;

/// <summary>What is copied with an object, and where the copy's references point.</summary>
public class CloningTests : EngineTest
{
    private sealed class Entry
    {
        [Stored] public SceneObject? Target;
        [Stored] public int Count;
        /// <summary>
        /// Not stored, so a copy starts with the initial 7. The test writes 1 to the original to
        /// tell the two apart.
        /// </summary>
        public int Runtime = 7;
    }

    private struct Pair
    {
        [Stored] public Component? Part;
        [Stored] public float Weight;
    }

    private sealed class Settings : DataAsset
    {
        [Stored] public SceneObject? Owner;
    }

    private class Base : Behaviour
    {
        /// <summary>
        /// Private to the base class, so it reaches a copy of Holder only if cloning also visits
        /// the private fields of base classes.
        /// </summary>
        [Stored] private int _secret;

        public int Secret
        {
            get => _secret;
            set => _secret = value;
        }
    }

    private sealed class Holder : Base
    {
        [Stored] public SceneObject? Inside;
        [Stored] public Transform? Outside;
        /// <summary>
        /// Has no setter, yet its entries, a null among them, must arrive in the copy.
        /// </summary>
        [Stored] public List<Entry?> Entries { get; } = [];
        [Stored] public SceneObject?[] Array = [];
        [Stored] public Pair Pair;
        [Stored] public Settings? Shared;
        [Stored] public Settings? Own;
        [Stored] public Vector3 Place { get; set; }
        [Stored] public object? Constant;
        public Entry? Runtime;
        public Entry? SeenWhenCreated { get; private set; }

        /// <summary>
        /// Remembers what was there at creation. A value other than null in the copy proves that
        /// stored members are filled before this callback runs.
        /// </summary>
        protected internal override void OnCreated() => SeenWhenCreated = Entries.Count > 0 ? Entries[0] : null;
    }

    private readonly Holder _holder;
    private readonly SceneObject _child;

    public CloningTests()
    {
        _holder = new SceneObject("top").AddComponent<Holder>();
        _child = new SceneObject("child", _holder.Transform) { Tag = "MatReplace", Layer = Layers.Water };
        _child.Transform.LocalPosition = Vector3.UnitX;
        _child.SetActive(false);
    }

    [Fact]
    public void References_inside_the_tree_point_into_the_copy()
    {
        var outside = new SceneObject("outside").Transform;
        _holder.Inside = _child;
        _holder.Outside = outside;
        _holder.Entries.AddRange([new Entry { Target = _child, Count = 3, Runtime = 1 }, null]);
        _holder.Array = [_child, outside.SceneObject];
        _holder.Pair = new Pair { Part = _holder, Weight = 0.5f };
        // Without Embedded, the asset is shared: the copy refers to the same instance, and its
        // Owner is left alone.
        _holder.Shared = new Settings { Owner = _child };
        // An embedded asset is copied along with its holder, so the Owner in the copy points to
        // the copied child.
        _holder.Own = new Settings { Owner = _child, Embedded = true };
        _holder.Constant = _child;
        _holder.Place = Vector3.One;
        _holder.Secret = 42;
        _holder.Runtime = new Entry();

        // Cloning a component clones its whole object with the children, and returns the matching
        // component of the copy.
        var copy = EngineObject.Clone(_holder);
        var child = copy.Transform.GetChild(0).SceneObject;
        Assert.NotSame(_child, child);
        Assert.All([copy.Inside, copy.Entries[0]!.Target, copy.Array[0], copy.Own!.Owner, copy.Constant], it => Assert.Same(child, it));
        Assert.Same(outside, copy.Outside);
        Assert.Same(outside.SceneObject, copy.Array[1]);
        Assert.Equal(new Pair { Part = copy, Weight = 0.5f }, copy.Pair);
        Assert.Same(_holder.Shared, copy.Shared);
        Assert.Equal((Vector3.One, 42, 3, 7), (copy.Place, copy.Secret, copy.Entries[0]!.Count, copy.Entries[0]!.Runtime));
        Assert.Equal(2, copy.Entries.Count);
        Assert.Null(copy.Runtime);
        Assert.NotNull(copy.SeenWhenCreated);
        // Redirecting must happen in the copy's own entries, not in those of the original.
        Assert.Same(_child, _holder.Entries[0]!.Target);
    }

    [Fact]
    public void A_copy_has_names_flags_and_local_pose_of_the_original()
    {
        _holder.Enabled = false;
        _holder.SceneObject.KeptAcrossScenes = true;
        var parent = new SceneObject("parent").Transform;
        parent.Position = new Vector3(0, 5, 0);
        // Cloned twice, the top gets the suffix twice while the child keeps its name. The local
        // pose is kept below the new parent, so the child ends at (0, 5, 0) + (1, 0, 0) = (1, 5,
        // 0).
        var copy = EngineObject.Clone(EngineObject.Clone(_holder.SceneObject), parent);
        var child = copy.Transform.GetChild(0).SceneObject;
        Assert.Equal("top(Clone)(Clone)", copy.Name);
        Assert.Equal(("child", "MatReplace", Layers.Water, false), (child.Name, child.Tag, child.Layer, child.ActiveSelf));
        Assert.Equal(new Vector3(1, 5, 0), child.Transform.Position);
        Assert.False(copy.GetComponent<Holder>()!.Enabled);
        Assert.Same(parent, copy.Transform.Parent);
        Assert.False(copy.KeptAcrossScenes);
    }

    [Fact]
    public void No_callback_runs_on_a_template_but_its_copies_live()
    {
        var template = SceneObject.CreateOutside("template");
        var part = template.AddComponent<Recorder>();
        var inner = SceneObject.CreateOutside("inner");
        inner.Transform.SetParent(template.Transform);
        template.SetActive(false);
        // Being switched off hides parts from this search on a template too.
        Assert.Empty(template.GetComponentsInChildren<Recorder>());
        template.SetActive(true);
        part.Label = "written";
        part.Enabled = false;
        part.Enabled = true;
        App.Step(0.02f);
        Assert.Empty(part.Notes);
        Assert.Null(SceneObject.Find("template"));

        var copy = EngineObject.Clone(template);
        App.Step(0.02f);
        Assert.Equal(
            "written:created written:enabled written:start written:update written:late",
            string.Join(' ', copy.GetComponent<Recorder>()!.Notes));
        // Only the copy put an object named "inner" into the scene. The template's own one stays
        // invisible to searches, as "template" did above.
        Assert.NotNull(SceneObject.Find("inner"));
        EngineObject.DestroyNow(template);
        Assert.Empty(part.Notes);
    }
}
