/*
 * Finds the behaviour tree for the AI's file and gives it back when the AI is destroyed.
 * InitBehaivorTree first tries the sources that answer at once and only then starts a routine, so
 * _tree can stay null for some ticks, which Active allows for. AIFile ties the steps together: a
 * routine compares it with the file it was started for, and OnDestroy empties it, so a late result
 * is dropped.
 */
using System.Collections;
using System.Numerics;
using Hearth;
using Kiln;
using KilnEngine;
using Newtonsoft.Json.Linq;
using zr;
using Tree = BehaviourTree.BehaviourTree;

/// <remarks>Finds the tree in the pool of trees, the pool of documents, the loader's cache, or the file.</remarks>
public abstract partial class BehaviourAI
{
    public const string AI_PATH_PREFIX = "Assets/Res";

    /// <summary>The tree of an actor with <see cref="Actor.IsUseVisualTreeAI"/>, which replaces the JSON tree and runs on its own.</summary>
    public TaskTree? mTree;

    private Tree? _tree;

    public string AIFile { get; private set; } = "";

    private static ObjCachePoolMgr? Pools => ObjCachePoolMgr.Instance;

    public Tree? GetBehaviourTree() => _tree;

    public void SetBehaviourTree(Tree? tree) => _tree = tree;

    public override void OnDestroy()
    {
        if (_tree != null)
        {
            // A pooled tree must not keep its last owner alive.
            _tree.Reset(null);
            // The pool key is the tree's name, while TryLoadAIFileImmediate asks by file, so the
            // two must match.
            Pools?.RecycleHostObject(_tree, ObjCachePoolType.AI, _tree.GetName());
        }
        (_tree, AIFile) = (null, "");
    }

    protected void InitBehaivorTree()
    {
        AIFile = GetBehaivorTreeFile();
        if (AIFile.Length == 0 || TryLoadAIFileImmediate(AIFile))
            return;

        // A visual-tree actor also tries the immediate JSON sources first; only this slow path
        // tells the two kinds apart.
        MainGame.HeartBehavior?.StartRoutine(RunningProperty.SelfActor is { IsUseVisualTreeAI: true } ? LoadTreeAIFile(AIFile) : LoadAIFile(AIFile));
    }

    protected bool TryLoadAIFileImmediate(string file)
    {
        _tree = Pools?.TryLoadHostObject<Tree>(ObjCachePoolType.AI, file);
        // OnDestroy cleared the pooled tree's owner, so it needs this AI before it runs.
        _tree?.Reset(this);
        return _tree != null
            || Build(file, Pools?.TryLoadHostObject<JObject>(ObjCachePoolType.AIJSON, file))
            || Build(file, JsonText.ParseObject((ResourceLoader.Instance?.try_load_cached_asset(PathOf(file)) as TextAsset)?.Text));
    }

    protected IEnumerator LoadAIFile(string file)
    {
        var result = new AssetResource();
        yield return ResourceLoader.Instance?.load_asset(PathOf(file), typeof(TextAsset), result);

        if (result.asset == null)
            GameDebug.LogError("BehaviourAI::LoadAIFile, read ai file error 1:" + file);
        else if (result.asset is not TextAsset text)
            GameDebug.LogError("BehaviourAI::LoadAIFile,can not read ai file:" + file);
        else if (AIFile == file)
            Build(file, JsonText.ParseObject(text.Text));
        // Reached on success and failure alike; the text has been parsed by now.
        result.destroy();
    }

    protected IEnumerator LoadTreeAIFile(string file)
    {
        var result = new TemplateResource();
        yield return ResourceLoader.Instance?.load_template(PathOf(file), result, parent: RunningProperty.SelfActor?.Trans);

        // The wait may outlast the actor or its file, and then nobody would own the loaded object.
        if (RunningProperty.SelfActor is not { } self || AIFile != file)
            EngineObject.Destroy(result.obj_);
        else if (!result.obj_.IsAlive())
            GameDebug.LogError("LoadMonsterTreeFile Error! -> " + file);
        else if ((mTree = result.obj_.GetComponent<TaskTree>()) == null)
            GameDebug.LogError("GetMonsterTree Component Fail!");
        else
            StartTaskTree(mTree, self);
    }

    /// <summary>
    /// The id and the registration come before SetActive, so this method doesn't activate a tree
    /// whose AI is not yet on record.
    /// </summary>
    private void StartTaskTree(TaskTree tree, Actor self)
    {
        (tree.Uuid, tree.Enabled) = (self.UID.obj_idx, Enabled);
        TreeDataAIManager.Instance.AddTreeDataAI(tree.Uuid, this);
        (tree.Transform.LocalPosition, tree.Transform.LocalScale) = (Vector3.Zero, Vector3.One);
        tree.SceneObject.SetActive(true);
    }

    private static string PathOf(string file) => $"{AI_PATH_PREFIX}/{file}";

    private bool Build(string file, JObject? document)
    {
        if (document == null)
            return false;

        _tree = new Tree(file, document, this);
        // Pooled right after use, so the next AI with this file can skip parsing.
        Pools?.RecycleHostObject(document, ObjCachePoolType.AIJSON, file);
        return true;
    }
}
