/*
 * Builds the camera and the input and time helpers for camera tests. The constructor makes the
 * lens alone; a test then calls either StartRig or StartFreeCamera, which calls StartRig itself,
 * before it uses Rig. Movement happens only inside Step, which also updates the timers.
 */
using System.Numerics;
using Hearth;
using zr;

namespace Kiln.Tests.Presentation;

/// <summary>Gives tests a main camera that looks along z and down. Its rig, once started, has a target at the origin.</summary>
public abstract class CameraTest : GameTest
{
    protected const float Frame = 1f / 30;

    protected CameraTest()
    {
        AssemblyBridge.Instance.ComponentEmployer = new ZComponent();
        Lens = new SceneObject("Camera") { Tag = "MainCamera" }.AddComponent<Camera>();
        Lens.Transform.EulerAngles = new Vector3(30, 0, 0);
    }

    protected Camera Lens { get; }

    /// <summary>
    /// Null until StartRig has run.
    /// </summary>
    protected CameraControl Rig { get; private set; } = null!;

    protected Vector3 Place => Lens.Transform.Position;

    protected static void AssertNear(Vector3 expected, Vector3 actual) =>
        Assert.True(Vector3.Distance(expected, actual) < 0.05f, $"{actual} is not {expected}");

    /// <summary>
    /// Compares whole rotations, so a roll counts as a difference too. Half a degree is allowed.
    /// </summary>
    protected void AssertLooks(float pitch, float yaw) =>
        Assert.InRange(Rotations.Angle(Rotations.FromEuler(new Vector3(pitch, yaw, 0)), Lens.Transform.Rotation), 0, 0.5f);

    protected static BoxCollider PutBox(Vector3 place, Vector3 size, int layer)
    {
        var box = new SceneObject("Box") { Layer = layer }.AddComponent<BoxCollider>();
        (box.Transform.Position, box.Size) = (place, size);
        return box;
    }

    protected void StartRig()
    {
        Rig = Lens.SceneObject.AddComponent<CameraControl>();
        (Rig.Target, Rig.FollowOffset) = (new SceneObject("Target").Transform, Vector3.UnitY);
        // Gives the rig time to settle, so tests begin from a camera at rest.
        Step(3);
    }

    protected Camera3DControl StartFreeCamera()
    {
        StartRig();
        CameraCtrlMgr.Instance.CameraType = CameraCtrlMgr.E_CAMERA_TYPE.Free;
        Rig.Enabled3DControl(true, true);
        Step(1);
        return Rig.New3DControl!;
    }

    protected void Step(float seconds)
    {
        // Rounds to whole frames but runs at least one: 0.2 seconds are 6 frames, and 0 is a
        // single one.
        for (var frames = Math.Max(1, MathF.Round(seconds / Frame)); frames > 0; frames--)
        {
            App.Step(Frame);
            Utils.TimerManager.GetInstance().Update();
        }
    }

    protected void Drag(Vector2 from, Vector2 to, float seconds = 0.2f)
    {
        Application.Input.InjectPointer(from, true);
        Step(0);
        // The pointer jumps in one move and then rests, so the given seconds are the length of the
        // press.
        Application.Input.InjectPointer(to);
        Step(seconds);
        Application.Input.InjectPointer(to, false);
        Step(0.5f);
    }

    protected static List<CEventBaseArgs?> Record(ClientEvent id)
    {
        var events = new List<CEventBaseArgs?>();
        ClientEventMgr.Instance.SubscribeClientEvent(id, events.Add);
        // The list keeps filling after the return, as long as events are raised.
        return events;
    }
}
