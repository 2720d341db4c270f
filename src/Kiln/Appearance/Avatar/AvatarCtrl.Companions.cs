/*
 * Loads, shows, moves and removes the four companions that accompany a model. Each Load method
 * decides whether its companion is allowed and hands LoadCompanion either the id or 0, which only
 * removes. LoadCompanion empties the old slot, looks up the part and fills the slot again; when
 * the object arrives, a fly item is made to move it, and its layer and visibility are set. Link
 * nodes may be found before or after that load, since a companion remembers its link and passes it
 * on. Per-frame code must call ProcessUpdateAllFlyItemFollow for the companions to keep up.
 */
using System.Collections;
using Hearth;
using zr.ui.wui;

namespace zr;

/// <summary>The model's four companions. They are objects of their own: a fly item moves each one in every frame.</summary>
public partial class AvatarCtrl
{
    /// <summary>Holds one kind of companion.</summary>
    /// <param name="kind">The companion's name in error messages.</param>
    private sealed class Companion(string kind, Func<SceneObject, Actor?, FlyActorItem> makeItem)
    {
        public string Kind => kind;

        public PooledSlot Slot { get; } = new();

        /// <summary>
        /// Null until the object has loaded and again after Remove, so code that loops over
        /// companions has to allow for its absence.
        /// </summary>
        public FlyActorItem? Item { get; private set; }

        /// <summary>A switch for scripts, on for every new companion.</summary>
        public bool IsWanted { get; set; } = true;

        /// <summary>The node of the model at which the companion rests; null for companions that stay at the model's feet.</summary>
        public SceneObject? Link
        {
            get;
            set
            {
                // Kept even without an item, so a link found before the load is not lost: Follow
                // hands it over later. An item that already exists gets the new node at once.
                field = value;
                Item?.SetLinkObj(value);
            }
        }

        public void Follow(SceneObject obj, Actor? owner)
        {
            Item = makeItem(obj, owner);
            Item.SetLinkObj(Link);
            // A new object starts switched on, so a hide request made before or during its load
            // does not carry over.
            IsWanted = true;
        }

        /// <summary>
        /// Drops the object and its item but keeps Link, so the next load rests at the same node.
        /// It may be called when nothing is loaded.
        /// </summary>
        public void Remove()
        {
            Slot.Empty();
            Item?.Destroy();
            Item = null;
        }
    }

    /// <summary>
    /// The order is fixed by the four properties below, which pick their companion by index; move
    /// an entry only together with its property.
    /// </summary>
    private readonly Companion[] _companions =
    [
        new("elfin", static (obj, owner) => new EflinFlyActorItem(obj, owner)),
        new("magical pet", static (obj, owner) => new MagicalPetFlyActorItem(obj, owner)),
        new("god domain", static (obj, owner) => new GodDoMainActorItem(obj, owner)),
        new("illusory", static (obj, owner) => new IllusoryFlyActorItem(obj, owner)),
    ];

    private Companion Elfin => _companions[0];

    private Companion MagicalPet => _companions[1];

    private Companion GodDomain => _companions[2];

    private Companion Illusory => _companions[3];

    /// <summary>
    /// An avatar without an owner counts as a player here.
    /// </summary>
    private bool IsPlayerOrClientModel => mOwner is null || mOwner.IsPlayer() || mOwner.IsClientModel();

    /// <summary>Whether god domain and illusory show; figures in windows have them only on request.</summary>
    private bool ShowsAuras => IsPlayerOrClientModel && (!IsFigureInWindow || GodMainShowModel());

    private int AuraLayer => mOwner?.IsUIModel() == true ? Layers.UIPreview : ParentLayer;

    public bool GodMainShowModel() => LiveOwner is ClientModel { GodMainShowModel: true };

    /// <summary>Loads the elfin; other players never show one.</summary>
    public IEnumerator LoadElfin(uint id)
    {
        // The pattern also holds when there are no rules, so only an explicit true forbids.
        // Figures in windows and ownerless avatars pass as well as the local player.
        var allowed = InstanceManager.Instance.Rules is not { m_ForbidElfin: true } && (mOwner is null || IsFigureInWindow || IsLocalPlayerModel());
        // Permission is settled now, but the removal and the load begin only when the returned
        // enumerator is run. If forbidden, id 12 becomes 0 and the current elfin still goes.
        return LoadCompanion(Elfin, allowed ? id : 0, static (look, path) => look.ElfinResPath = path);
    }

    public IEnumerator LoadMagicalPet(uint id)
    {
        var allowed = InstanceManager.Instance.Rules is not { m_ForbidMagicPet: true } && IsPlayerOrClientModel;
        return LoadCompanion(MagicalPet, allowed ? id : 0, static (look, path) => look.MagicalPetResPath = path);
    }

    public IEnumerator LoadGodDoMain(uint id)
    {
        // Although its name does not say so, this flag forbids the companion when true.
        var allowed = InstanceManager.Instance.Rules is not { m_GodDoMain: true } && ShowsAuras;
        return LoadCompanion(GodDomain, allowed ? id : 0, static (look, path) => look.GodDoMainPath = path);
    }

    public IEnumerator LoadIllusory(uint id)
    {
        // As with the god domain, a true flag forbids.
        var allowed = InstanceManager.Instance.Rules is not { m_IllusoryDoMain: true } && ShowsAuras;
        return LoadCompanion(Illusory, allowed ? id : 0, static (look, path) => look.IllusoryResPath = path);
    }

    public void DestroyEflin() => Elfin.Remove();

    public void DestroyMagicalPet() => MagicalPet.Remove();

    public void DestroyGodDomainFlyItem() => GodDomain.Remove();

    public void DestroyIllusory() => Illusory.Remove();

    /// <param name="DestroyLinkObj">Also destroys the link points, unless they have gone to the pool with their model.</param>
    public void DestroyAllFlyItem(bool DestroyLinkObj)
    {
        foreach (var companion in _companions)
        {
            companion.Remove();
            if (!DestroyLinkObj)
                continue;
            // A link is destroyed only while it is still below the living root. One that left with
            // a pooled model belongs to that model, and destroying it would damage the next
            // wearer.
            if (_parent.IsAlive() && companion.Link.IsAlive() && companion.Link.Transform.IsBelow(_parent.Transform))
                EngineObject.Destroy(companion.Link);
            // Forgotten even if not destroyed, so that no later companion follows a node of a
            // model that is gone.
            companion.Link = null;
        }
    }

    public void ResetAllFlyActorItem()
    {
        foreach (var companion in _companions)
            companion.Item?.Reset();
    }

    public void ProcessUpdateAllFlyItemFollow()
    {
        foreach (var companion in _companions)
            companion.Item?.UpdateFlyActorFollow();
    }

    /// <summary>
    /// Puts all four on one layer, replacing the separate AuraLayer that god domain and illusory
    /// may have received on loading.
    /// </summary>
    public void SetAllFlyItemRenderLayer(int model_layer)
    {
        foreach (var companion in _companions)
            SetRenderLayer(companion.Slot.Object, model_layer, ignoreMatReplace: false, castShadow: false);
    }

    /// <summary>Shows or hides all companions; those switched off by scripts stay hidden.</summary>
    public void SetAllFlyItemSceneObjectVisiable(bool state)
    {
        // Reads IsWanted without changing it: after SetElfinShow(false), a call with true shows
        // the others and leaves the elfin hidden.
        foreach (var companion in _companions)
            SetSceneObjectVisible(companion.Slot.Object, state && companion.IsWanted);
    }

    public void SetElfinShow(bool show) => ShowCompanion(Elfin, show);

    public void SetMagicalPetShow(bool show) => ShowCompanion(MagicalPet, show);

    public void SetGodDoMainShow(bool show) => ShowCompanion(GodDomain, show);

    public void SetIllusoryShow(bool show) => ShowCompanion(Illusory, show);

    private void ShowCompanion(Companion companion, bool show)
    {
        // Recorded even while the model is not drawn. With show true and IsDrawn false the object
        // stays hidden now, but a later SetAllFlyItemSceneObjectVisiable(true) reveals it.
        companion.IsWanted = show;
        SetSceneObjectVisible(companion.Slot.Object, show && IsDrawn);
    }

    private void FindCompanionLinks(SceneObject model)
    {
        // Only these two get nodes here; the links of god domain and illusory are left alone.
        Elfin.Link = UIHelper.FindChild(model, SPIRIT_LINK_NAME);
        MagicalPet.Link = UIHelper.FindChild(model, MAGICAL_PET_LINK_NAME);
    }

    /// <param name="id">The part to load; 0 only removes the current companion.</param>
    private IEnumerator LoadCompanion(Companion companion, uint id, Action<AvatarProperty, string> notePath)
    {
        // Comes before every check, so an id of 0, an unknown id or a missing root also leaves no
        // old companion behind.
        companion.Remove();
        if (id == 0)
            yield break;
        if (DBAvatarPart.GetAvatarPartData(id) is not { } row)
        {
            GameDebug.LogError($"{companion.Kind} id {id} not found");
            yield break;
        }
        if (GetModelParent() is null)
            yield break;

        var path = row.SuitablePath(IsLocalPlayerModel(), false);
        yield return companion.Slot.Fill(path, GetModelCachePoolType(), obj =>
        {
            // The owner is read when the object arrives, not when the load was requested.
            companion.Follow(obj, mOwner);
            var layer = companion == Elfin || companion == MagicalPet ? ParentLayer : AuraLayer;
            SetRenderLayer(obj, layer, ignoreMatReplace: false, castShadow: false);
            // IsWanted need not be tested, because Follow has just set it to true.
            SetSceneObjectVisible(obj, IsDrawn);
            // The path is noted only after a successful arrival, so a look never names a companion
            // whose load was cut short.
            if (GetAvatartProperty_onlySelf() is { } look)
                notePath(look, path);
        });
    }
}
