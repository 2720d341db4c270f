namespace Hearth.Tests;

public class CallbackTests : EngineTest
{
    /// <summary>A recorder on an inactive object, so that the test can prepare it before it comes to life.</summary>
    private Recorder Add(string label, Transform? parent = null)
    {
        var item = new SceneObject(label, parent);
        item.SetActive(false);
        var recorder = item.AddComponent<Recorder>();
        (recorder.Label, recorder.Notes) = (label, Notes);
        return recorder;
    }

    [Fact]
    public void A_tree_is_created_before_its_first_part_is_enabled()
    {
        var top = Add("top");
        var child = Add("child", top.Transform);
        child.SceneObject.SetActive(true);
        Assert.Equal("", TakeNotes());

        top.SceneObject.SetActive(true);
        Assert.Equal("top:created child:created top:enabled child:enabled", TakeNotes());

        App.Step(0.02f);
        Assert.Equal("top:start child:start top:update child:update top:late child:late", TakeNotes());

        top.SceneObject.SetActive(false);
        App.Step(0.02f);
        top.SceneObject.SetActive(true);
        Assert.Equal("top:disabled child:disabled top:enabled child:enabled", TakeNotes());
    }
}
