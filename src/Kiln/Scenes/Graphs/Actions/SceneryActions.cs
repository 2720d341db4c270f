using zr;
using zr.Dungeon;

namespace Loom.Runtime;

/// <summary>Creates one of the level's trigger volumes.</summary>
public class CreateColliderAction : IAction
{
    public int Id;

    protected override void Run() => ColliderObjectManager.Instance.CreateColliderObject(Id);
}

/// <summary>Removes a door for good for this role.</summary>
public class RemoveDoorAction : IAction
{
    public int DoorId;

    protected override void Run()
    {
        if (CustomDataMgr.Instance.IsExistSceneObjectId(CustomDataType.SceneRemovedDoors, DoorId))
            return;

        CustomDataMgr.Instance.AddSceneObjectData(CustomDataType.SceneRemovedDoors, DoorId, true);
        DoorObjectManager.Instance.RemoveDoorObject(DoorId);
    }
}

/// <summary>Shows or hides an ordinary object, and creates it first if needed.</summary>
public class SetOrdinaryObjectActiveAction : IAction
{
    public int OrdinaryObjectId;
    public bool IsActive;

    protected override void Run() => OrdinaryObjectManager.Instance.CreateOrdinaryObject(OrdinaryObjectId)?.BindSceneObject.SetActive(IsActive);
}

/// <summary>Plays an animation on a scene object if the role has not seen it yet. The object records it.</summary>
public class PlaySceneObjectAnimationAction : IAction
{
    public int Id;
    public string? AnimationName;

    protected override void Run()
    {
        if (!string.IsNullOrEmpty(AnimationName) && !CustomDataMgr.Instance.IsExistSceneObjectId(CustomDataType.SceneObjectPlayedAnimation, Id))
            ClientEventMgr.Fire(ClientEvent.CE_SCENE_OBJECT_PLAY_ANIMATION, new CEventEventParamArgs([Id, AnimationName]));
    }
}

/// <summary>Switches a mirror scene behind a fade, which the scripts draw.</summary>
public abstract class MirrorSceneAction(bool enters) : IAction
{
    public int Id;
    public string? ScreenFadeInColor;

    protected override void Run()
    {
        ClientEventMgr.FireWith(ClientEvent.CE_PLAY_SCREEN_FADE_IN, ScreenFadeInColor);
        ClientEventMgr.Fire(ClientEvent.CE_ENTER_OR_EXIT_MIRROR_SCENE, new CEventEventParamArgs([Id, enters]));
    }
}

/// <summary>Switches a mirror scene on.</summary>
public class EnterMirrorSceneAction() : MirrorSceneAction(enters: true);

/// <summary>Switches a mirror scene off.</summary>
public class ExitMirrorSceneAction() : MirrorSceneAction(enters: false);

/// <summary>Shows parts of a streamed map, wherever the camera looks.</summary>
public class LoadScenePartAction : IAction
{
    public List<int> scenePartIdx = [];

    protected override void Run() => QuadTreeSceneManager.Instance?.LoadScenePart(scenePartIdx);
}

/// <summary>Starts or stops the rain.</summary>
public class SceneActiveRainAction : IAction
{
    public bool IsActive;

    protected override void Run() => ZSceneManager.Instance.ActiveRain(IsActive);
}
