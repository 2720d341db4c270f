using Hearth;

namespace zr;

/// <summary>Switches a scene's rain, that is, all child objects of the main camera.</summary>
public class ZSceneManager : Singleton<ZSceneManager>
{
    public void ActiveRain(bool active)
    {
        if (Camera.Main?.Transform is not { } camera)
            return;
        for (var i = 0; i < camera.ChildCount; i++)
            camera.GetChild(i).SceneObject.SetActive(active);
    }
}
