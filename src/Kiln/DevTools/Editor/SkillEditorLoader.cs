using Hearth;
using KilnFirstPass;
using zr;

/// <summary>Starts the game from the skill editor's scene: into the test scene, without a login, and with the editor's panel.</summary>
public class SkillEditorLoader : Behaviour
{
    protected override void OnCreated()
    {
        SceneObject.Find("SkillPanel")?.KeptAcrossScenes = true;
        // The test scene is loaded from here, which destroys all objects that are not kept.
        SceneObject.KeptAcrossScenes = true;
        Game.Instance.IsSkillEditorScene = true;
        SceneObject.AddComponent<NewInitSceneLoader>();
    }
}
