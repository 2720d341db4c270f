/*
 * Drives the login scene's tool through its stages and cameras without loading a scene. The
 * constructor builds an inactive owner and fills the tool with empty objects; each test activates
 * the owner and then reads positions and active flags from those objects.
 */
using System.Numerics;
using Hearth;
using zr;

namespace Kiln.Tests.Login;

/// <summary>The login scene's stages and cameras follow what the player does there.</summary>
public sealed class SceneToolTests : GameTest
{
    private readonly CreateSelectActorSceneTool _tool;

    public SceneToolTests()
    {
        var owner = new SceneObject("Tool");
        // The owner stays inactive until a test switches it on, so the tool is activated only
        // after its cameras and nodes are set.
        owner.SetActive(false);
        _tool = owner.AddComponent<CreateSelectActorSceneTool>();
        (_tool.DefaultCameraFar, _tool.DefaultCameraNear) = (new SceneObject("Far"), new SceneObject("Near"));
        (_tool.AmplifyCamera, _tool.ReduceCamera) = (new SceneObject("Closer").Transform, new SceneObject("Wider").Transform);
        (_tool.CreateActorsNode, _tool.SelectActorsNode) = (new SceneObject("Create").Transform, new SceneObject("Select").Transform);
    }

    [Fact]
    public void The_stage_for_new_roles_waits_far_away_while_roles_are_chosen()
    {
        // The state is set before activation, so the tool has to read it when it starts. The later
        // changes must reach it while it is running.
        Game.Instance.CurLoginSceneState = Game.LoginSceneState.CreateActor;
        _tool.SceneObject.SetActive(true);
        Assert.Equal((Vector3.Zero, true, false), (_tool.CreateActorsNode!.Position, _tool.DefaultCameraFar!.ActiveSelf, _tool.IsCameraNear()));

        Game.Instance.CurLoginSceneState = Game.LoginSceneState.SelectActor;
        // The stage is not switched off but moved 10000 along X, and it returns to zero when the
        // state changes back.
        Assert.Equal(new Vector3(10000, 0, 0), _tool.CreateActorsNode.Position);
        Game.Instance.CurLoginSceneState = Game.LoginSceneState.CreateActor;
        Assert.Equal(Vector3.Zero, _tool.CreateActorsNode.Position);

        _tool.SetCameraFar(false);
        Assert.True(_tool.IsCameraNear());
        Assert.Empty(Errors);
    }

    [Fact]
    public void A_zoom_camera_is_switched_on_where_it_is_needed()
    {
        _tool.SceneObject.SetActive(true);
        // True picks AmplifyCamera, which takes the given position; ReduceCamera must stay
        // switched off.
        _tool.AmplifyReduceCamera(true, new Vector3(0, 1.5f, 2));
        Assert.Equal((new Vector3(0, 1.5f, 2), true, false),
            (_tool.AmplifyCamera!.Position, _tool.AmplifyCamera.SceneObject.ActiveSelf, _tool.ReduceCamera!.SceneObject.ActiveSelf));
        _tool.HideAmplifyReduceCamera();
        Assert.False(_tool.AmplifyCamera.SceneObject.ActiveSelf);
    }
}
