/*
 * Replays skill effects by switching scene objects off and on, finding them by the last part of
 * their effect path. OnHitEffect picks a setting by index and hands it to PlayEffect, which
 * attaches the object to a bone and records the setting in _played. ClearEffect walks that record
 * to switch the objects off again. Separately, a single callback can be set to run on each update.
 */
using System.Numerics;
using Hearth;

/// <summary>Previews the effects of a model's skills in an editor, with effect objects from the open scene.</summary>
public class EditorSkillCtrl : Behaviour
{
    public delegate void UpdateSkill();

    private const string RootNode = "root_node";

    /// <summary>Settings that were played, by the name of their effect.</summary>
    private readonly Dictionary<string, TriggerSetting> _played = [];
    private AnimationTriggerSetting? _triggers;
    private UpdateSkill? _eachFrame;
    private Transform? _rootNode;

    /// <summary>
    /// Replaces the callback set before; only one is held.
    /// </summary>
    public void SetUpdateSkillFunc(UpdateSkill func) => _eachFrame = func;

    public void RemoveUpdateSKillFunc() => _eachFrame = null;

    /// <param name="index">Index among the model's trigger settings.</param>
    public void OnHitEffect(int index)
    {
        // Does nothing if the model has no AnimationTriggerSetting or the index is out of range.
        if (_triggers?.TriggerSettings.ElementAtOrDefault(index) is { } setting)
            PlayEffect(setting);
    }

    /// <summary>Restarts the effect at its bone.</summary>
    public void PlayEffect(TriggerSetting setting)
    {
        if (string.IsNullOrEmpty(setting.EffectPath))
        {
            Log.Error($"动作{setting.Animation?.Name}没有特效");
            return;
        }

        var name = GetEffectNameFromPath(setting.EffectPath);
        // Looked up once and then kept; while it is not found, each call searches again.
        _rootNode ??= Transform.Find(RootNode);
        if (GetEffectTransFromNode(name) is { } effect)
        {
            // Switching off first matters: activating an object that is already active would not
            // restart it.
            effect.SceneObject.SetActive(false);
            effect.SceneObject.SetActive(true);
            // Falls back from the setting's bone to the root node, then to this object. The
            // position and scale are reset afterwards, as they are relative to the new parent; the
            // rotation is not reset.
            effect.SetParent(setting.BindBone ?? _rootNode ?? Transform);
            (effect.LocalPosition, effect.LocalScale) = (Vector3.Zero, Vector3.One);
        }

        // Recorded even if no object was found. A later setting with the same effect name replaces
        // the earlier one, so its interrupt flag is what ClearEffect checks.
        _played[name] = setting;
    }

    /// <summary>
    /// Entries stay in the record, so a later call goes through them again.
    /// </summary>
    public void ClearEffect(bool onlyInterruptible)
    {
        foreach (var (name, setting) in _played)
        {
            if (!onlyInterruptible || setting.InterrputEnable)
                GetEffectTransFromNode(name)?.SceneObject.SetActive(false);
        }
    }

    /// <summary>
    /// "a/b/fire" gives "fire". Without a slash, LastIndexOf returns -1 and the whole path is kept;
    /// an extension is not removed.
    /// </summary>
    public string GetEffectNameFromPath(string path) => path[(path.LastIndexOf('/') + 1)..];

    public Transform? GetEffectTransFromNode(string effectName) => FindSceneObjectInActiveScene(effectName)?.Transform;

    /// <summary>Also finds inactive objects.</summary>
    public SceneObject? FindSceneObjectInActiveScene(string name) =>
        Application.Scenes.Active.Roots.Select(root => root.Name == name ? root : FindChild(name, root)).FirstOrDefault(found => found != null);

    public SceneObject? FindChild(string name, SceneObject parent) => EditorUIHelper.FindChild(parent, name);

    protected override void OnCreated() => _triggers = GetComponent<AnimationTriggerSetting>();

    protected override void OnUpdate() => _eachFrame?.Invoke();
}
