/*
 * Wraps one loaded backdrop so that its camera and objects go on and off together. Init finds the
 * camera and the figure's root by their names, moves the backdrop away and leaves it switched off
 * until OnRender. Without a camera it can never render, but it still accepts figures.
 */
using System.Numerics;
using Hearth;

public partial class UISceneManager
{
    /// <summary>A backdrop: its objects far below the world, its camera, and the place for a figure.</summary>
    [ScriptVisible]
    public class UIScene
    {
        public const string HERO_ROOT = "HeroRoot";
        public const string UISCENE_CAMERA = "UISceneCamera";

        /// <summary>
        /// 500 units below the first preview's spot, whose UIPreview layer this camera draws too.
        /// </summary>
        private static readonly Vector3 _belowTheWorld = new(0, -1500, 0);

        public SceneObject m_SceneGo = null!;
        public Transform m_SceneTrans = null!;
        public Transform? m_HeroRoot;
        public Camera? m_SceneCamera;

        /// <summary>The helper that last put a figure here.</summary>
        public UIModelWithSceneHelper? m_Helper;

        // Kept for the scripts.
        public string? m_SceneName;
        public SkinConfig? m_SkinConfig;

        private (Vector3 Position, Quaternion Rotation) _cameraPose;

        public UIScene(SceneObject scene) => Init(scene);

        public void Init(SceneObject scene)
        {
            (m_SceneGo, m_SceneTrans) = (scene, scene.Transform);
            m_SceneCamera = m_SceneTrans.Find(UISCENE_CAMERA)?.GetComponent<Camera>();
            m_HeroRoot = m_SceneTrans.Find(HERO_ROOT);
            (m_SceneTrans.Position, m_SceneTrans.LocalRotation, m_SceneTrans.LocalScale) = (_belowTheWorld, Quaternion.Identity, Vector3.One);
            OffRender();
            if (m_SceneCamera is not { } camera)
                return;
            // A local pose, so moving the backdrop above does not affect it. ResetSceneCamera
            // returns to it after others have moved the camera.
            _cameraPose = (camera.Transform.LocalPosition, camera.Transform.LocalRotation);
            camera.CullingMask = Layers.MaskOf("UIPreview", "Water", "UI");
            camera.AllowHdr = camera.AllowMultisampling = camera.OcclusionCulling = false;
            camera.DepthTextureMode = DepthTextureMode.None;
        }

        public void OnRender() => Switch(true);

        public void OffRender() => Switch(false);

        public bool IsRendering() => m_SceneCamera.IsAlive() && m_SceneCamera.Enabled;

        public Transform? AddTarget(UIModelWithSceneHelper helper, Transform? target)
        {
            m_Helper = helper;
            // The figure keeps its world pose, so the caller must still place it below the
            // returned root.
            target?.SetParent(m_HeroRoot, keepWorldPose: true);
            return m_HeroRoot;
        }

        public void RemoveTarget()
        {
            // The helper may have been destroyed before its backdrop; it is forgotten either way,
            // so a second call does nothing.
            if (m_Helper.IsAlive())
                m_Helper.UnspawnModel();
            m_Helper = null;
        }

        public void ResetSceneCamera()
        {
            if (m_SceneCamera.IsAlive())
                (m_SceneCamera.Transform.LocalPosition, m_SceneCamera.Transform.LocalRotation) = _cameraPose;
        }

        private void Switch(bool on)
        {
            // The camera's state alone decides: if it already matches, the object's active state
            // is not touched.
            if (!m_SceneCamera.IsAlive() || m_SceneCamera.Enabled == on)
                return;
            m_SceneCamera.Enabled = on;
            m_SceneGo.SetActive(on);
        }
    }
}
