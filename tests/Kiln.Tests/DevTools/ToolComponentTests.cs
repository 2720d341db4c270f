/*
 * Runs the developers' components in a small scene and checks their effects on objects, the
 * camera, files and the log. Scene tests build the objects that a component looks for, call it or
 * step the application by frames, and then compare the scene. The file and download tests work in
 * the test's own Folder. Errors from the base class holds what was logged as an error.
 */
using System.Numerics;
using Hearth;
using InEditor;
using Kiln.Protocol;
using Newtonsoft.Json;

namespace Kiln.Tests.DevTools;

/// <summary>The developers' small tools: previews, trials, a test download, a shared file and a joystick.</summary>
public sealed class ToolComponentTests : GameTest
{
    [Fact]
    public void A_shared_file_is_written_when_its_last_user_lets_go()
    {
        var path = Path.Join(Folder, "list.json");
        File.WriteAllText(path, "[1");
        Assert.ThrowsAny<JsonException>(() => new SerializedFile<List<int>>(path));
        // The constructor has thrown, so there is no object to dispose. The failed path must not
        // stay in Databases, where a later user would find it.
        Assert.Empty(SerializedFile<List<int>>.Databases);

        File.WriteAllText(path, "[1]");
        // Both objects have the same path and share one value, so what is added through the first
        // is written by the second.
        var (first, second) = (new SerializedFile<List<int>>(path), new SerializedFile<List<int>>(path));
        first.Value!.Add(2);
        first.Dispose();
        // A repeated Dispose must not count as another user letting go. Otherwise the file would
        // be written here, while second is still in use.
        first.Dispose();
        Assert.Equal("[1]", File.ReadAllText(path));
        second.Dispose();
        Assert.Equal([1, 2], JsonConvert.DeserializeObject<int[]>(File.ReadAllText(path))!);
    }

    [Fact]
    public void The_skill_preview_starts_effects_at_their_bone_and_stops_those_that_may_be_interrupted()
    {
        var preview = new SceneObject("Model").AddComponent<EditorSkillCtrl>();
        var (bone, shelf) = (new SceneObject("root_node", preview.Transform), new SceneObject("Effects"));
        var (spark, ring) = (new SceneObject("Spark", shelf.Transform), new SceneObject("Ring", shelf.Transform));
        spark.SetActive(false);
        // The effect is found by the last part of its path, so "Skill/Spark" starts the object
        // Spark. It is activated and moved from the shelf to the bone root_node.
        preview.PlayEffect(new TriggerSetting { EffectPath = "Skill/Spark" });
        preview.PlayEffect(new TriggerSetting { EffectPath = "Ring", InterrputEnable = false });
        Assert.True(spark.ActiveSelf && spark.Transform.Parent == bone.Transform);

        preview.ClearEffect(onlyInterruptible: true);
        // Ring was started with InterrputEnable off and survives the clearing that stops Spark.
        Assert.Equal((false, true), (spark.ActiveSelf, ring.ActiveSelf));
    }

    [Fact]
    public void The_overdraw_view_restores_what_it_has_changed()
    {
        var camera = new SceneObject("Camera").AddComponent<Camera>();
        var scene = Application.Scenes.Active.Surroundings;
        // Fog is switched on so that the view has something to turn off when it is added and to
        // restore when its mode is changed.
        scene.Fog = true;
        var view = camera.SceneObject.AddComponent<DebugOverdrawMode>();
        Assert.Equal((false, CameraClear.Color, "Custom/Overdraw"), (scene.Fog, camera.Clear, camera.ReplacementShader?.Name));
        view.ChangeMode();
        Assert.Equal((true, CameraClear.Sky, null), (scene.Fog, camera.Clear, camera.ReplacementShader?.Name));
    }

    [Fact]
    public void A_test_download_keeps_its_file_and_a_failed_one_says_why()
    {
        KilnSettings.Current.Developer.Tools = true;
        using var web = new Foundation.WebServer();
        web.Contents["/file"] = [1, 2, 3];
        var lines = new List<string>();
        Log.Written += Remember;
        // The good address comes first. The failed download after it must leave the three bytes in
        // place, which is why the file is compared in both rounds.
        foreach (var address in new[] { web.Address + "file", "nowhere" })
        {
            // Without this, the line of the first round would end the wait of the second at once.
            lines.Clear();
            zr.DebugCommand.ToProcessCommand("test_download", [address], null);
            StepUntil(() => lines.Exists(line => line.Contains("test_download: ")));
            Assert.Equal([1, 2, 3], File.ReadAllBytes(Path.Join(Folder, "download")));
        }
        Log.Written -= Remember;
        Assert.EndsWith("WebRequest.Create Failed!", Assert.Single(Errors, line => line.Contains("test_download: ")));

        void Remember(string text, string stack, LogKind kind, bool fromMainThread) => lines.Add(text);
    }

    [Fact]
    public void Trying_a_material_leaves_nothing_behind_and_destroys_nothing_else()
    {
        var (own, tried) = (new Material(Shader.Find("Unlit/Transparent")!), new Material(Shader.Find("Unlit/Transparent")!));
        var target = new SceneObject("Target").AddComponent<MeshRenderer>();
        target.SharedMaterial = own;
        var trial = new SceneObject("Trial").AddComponent<TestMaterial>();
        (trial.m_Target, trial.m_Material) = (target.SceneObject, tried);
        App.Step(0.03f);
        App.Step(0.03f);
        // Target and Trial are the two roots made here, so a count of 2 means that no helper
        // object stays in the scene. Both materials must survive because they belong to the
        // caller.
        Assert.Equal((2, true, true), (Application.Scenes.Active.Roots.Count(), own.IsAlive(), tried.IsAlive()));
    }

    [Fact]
    public void The_stick_follows_a_finger_on_the_left_and_rests_without_one()
    {
        var root = new SceneObject("Stick");
        var thumb = new SceneObject("Thumb", root.Transform).AddComponent<Image>();
        new SceneObject("Background", root.Transform).AddComponent<Image>().Rect.SizeDelta = new Vector2(4);
        var stick = root.AddComponent<TestJoystick>();
        stick.mUICamera = new SceneObject("Camera").AddComponent<Camera>();
        stick.mUICamera.Orthographic = true;

        Touch(0, TouchPhase.Began);
        Assert.Equal((-0.75f, 1), (stick.position.X, thumb.Color.A));
        // Half of the width no longer belongs to the stick's side. A finger that slides there
        // counts as lifted: the position returns to zero and the thumb becomes invisible.
        Touch(0.5f, TouchPhase.Moved);
        Assert.Equal((Vector2.Zero, 0, false), (stick.position, thumb.Color.A, stick.IsFingerDown));

        void Touch(float shareOfWidth, TouchPhase phase)
        {
            Application.Input.InjectTouch(0, phase, new Vector2(Application.Screen.Width * shareOfWidth, Application.Screen.Height / 2));
            // The stick reads touches during a frame, so the injected touch has no effect before
            // this step.
            App.Step(0.03f);
        }
    }
}
