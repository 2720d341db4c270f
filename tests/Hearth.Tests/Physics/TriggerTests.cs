/*
 * Checks which colliders receive trigger callbacks, and when. Each object made by Add carries a
 * Sensor that writes its callbacks into the test's shared Notes, so one text shows both sides in
 * the order they were called. The constructor sets up a trigger sphere of radius 5 and, out of
 * reach at x = 20, a capsule with a Body. A test then moves or changes these objects, calls Step
 * to advance the engine, and compares the notes of that step alone.
 */
using System.Numerics;

namespace Hearth.Tests.Physics;

/// <summary>Which objects get the triggers' callbacks.</summary>
public class TriggerTests : EngineTest
{
    private sealed class Sensor : Behaviour
    {
        public List<string> Notes { get; set; } = [];

        protected internal override void OnTriggerEntered(Collider other) => Note("meets", other);

        protected internal override void OnTriggerStays(Collider other) => Note("has", other);

        protected internal override void OnTriggerLeft(Collider other) => Note("loses", other);

        private void Note(string what, Collider other) => Notes.Add($"{Name} {what} {other.Name};");
    }

    private readonly SphereCollider _area;
    private readonly CapsuleCollider _actor;

    public TriggerTests()
    {
        _area = Add<SphereCollider>("area");
        _area.Radius = 5;
        _area.IsTrigger = true;
        _actor = Add<CapsuleCollider>("actor");
        _actor.Transform.Position = new Vector3(20, 0, 0);
        _actor.SceneObject.AddComponent<Body>();
    }

    private T Add<T>(string name) where T : Collider
    {
        var item = new SceneObject(name);
        // Replacing the sensor's own list with the shared one lets a single text hold the notes of
        // all objects.
        item.AddComponent<Sensor>().Notes = Notes;
        return item.AddComponent<T>();
    }

    private string Step()
    {
        App.Step(0.1f);
        return TakeNotes();
    }

    /// <summary>
    /// The actor overlaps the area widely but is only millionths off its middle along z, so nearly
    /// vanishing distances must not hide the overlap.
    /// </summary>
    [Theory]
    [InlineData(3e-6f)]
    [InlineData(8e-6f)]
    public void One_who_stands_a_hair_beside_the_middle_is_inside(float beside)
    {
        (_actor.Height, _actor.Transform.Position) = (2, new Vector3(0, 1, beside));
        Assert.Contains("area meets actor", Step());
    }

    [Fact]
    public void Both_sides_hear_of_entering_staying_and_leaving()
    {
        Assert.Equal("", Step());
        // At 5.2 the actor's middle is already outside the radius of 5, so its own thickness makes
        // the contact; at 5.6 that no longer suffices.
        _actor.Transform.Position = new Vector3(5.2f, 0, 0);
        // The step that reports entering reports staying too.
        Assert.Equal("area meets actor; actor meets area; area has actor; actor has area;", Step());
        Assert.Equal("area has actor; actor has area;", Step());
        _actor.Transform.Position = new Vector3(5.6f, 0, 0);
        Assert.Equal("area loses actor; actor loses area;", Step());
        Assert.Equal("", Step());
    }

    [Fact]
    public void Only_a_trigger_and_a_body_make_a_report_and_two_bodies_make_one()
    {
        _actor.Transform.Position = Vector3.Zero;
        EngineObject.DestroyNow(_actor.GetComponent<Body>());
        Assert.Equal("", Step());
        // A body on either side is enough, here on the trigger itself.
        _area.SceneObject.AddComponent<Body>();
        Assert.StartsWith("area meets actor;", Step());
        _actor.SceneObject.AddComponent<Body>();
        // With bodies on both sides the pair is still reported once per side, not twice.
        Assert.Equal("area has actor; actor has area;", Step());
        _area.IsTrigger = false;
        // The two still overlap, but without a trigger the contact counts as ended.
        Assert.StartsWith("area loses actor;", Step());
    }

    [Fact]
    public void Who_goes_off_inside_does_not_leave_and_is_met_again()
    {
        _actor.Transform.Position = Vector3.Zero;
        // Uses up the notes of the first meeting, so that the next step must be silent.
        Step();
        _actor.SceneObject.SetActive(false);
        Assert.Equal("", Step());
        _actor.SceneObject.SetActive(true);
        Assert.StartsWith("area meets actor;", Step());
        EngineObject.DestroyNow(_actor.GetComponent<Body>());
        Assert.Equal("", Step());
    }

    private sealed class BodyTaker : Behaviour
    {
        protected internal override void OnTriggerEntered(Collider other) => DestroyNow(other.GetComponent<Body>());
    }

    /// <summary>
    /// Both areas overlap the actor in the same step. Whichever meets it first destroys its body,
    /// so the other pair must be dropped although it overlapped when the step began. The test
    /// leaves open which area comes first.
    /// </summary>
    [Fact]
    public void Who_loses_the_body_in_one_area_is_not_met_by_the_next()
    {
        var second = Add<SphereCollider>("second");
        (second.Radius, second.IsTrigger) = (5, true);
        _area.SceneObject.AddComponent<BodyTaker>();
        second.SceneObject.AddComponent<BodyTaker>();
        _actor.Transform.Position = Vector3.Zero;
        Assert.Single(Step().Split(';'), note => note.Contains("actor meets"));
        Assert.Equal("", Step());
    }

    [Fact]
    public void The_ground_counts_as_well()
    {
        var ground = Add<MeshCollider>("ground");
        // The triangle is flat and lies under the actor: seen from the ground's corner the actor
        // is at x = 2, z = 1, inside the slanted edge x + z = 9. Only the height decides, with no
        // contact at -2 and contact at -0.9.
        ground.Mesh = new Mesh { Positions = [new(0, 0, 0), new(0, 0, 9), new(9, 0, 0)], Triangles = [0, 1, 2] };
        ground.Transform.Position = new Vector3(18, -2, -1);
        _actor.IsTrigger = true;
        Assert.Equal("", Step());
        ground.Transform.Position = new Vector3(18, -0.9f, -1);
        Assert.StartsWith("actor meets ground;", Step());
    }
}
