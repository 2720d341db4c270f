/*
 * Keeps one model for each role, a pair of vocation and gender, and decides which of them can be
 * seen. OnCreated collects the roles, and OnStart loads only the line-up, one gender for each
 * vocation. Each finished load shortens _awaited; once it is empty, FinishWhenLoaded sets
 * LoadFinish and starts loading the remaining roles. What is visible follows from _chosen,
 * IsPlayingShow and _shownGenders, so change those first and then call UpdateActorsState.
 */
using System.Numerics;
using Hearth;
using zr;

/// <summary>The stage for new roles: one figure of each vocation in the line-up, or the chosen one alone.</summary>
public partial class CreateActorScene : Behaviour
{
    private const string InLineUp = "loadidle_back";

    private readonly Dictionary<(uint Vocation, uint Gender), ClientModel> _figures = [];
    /// <summary>
    /// Filled in OnCreated with only those roles that have a VocationInfo, which is why CreateActor
    /// and Restore can use InfoOf without a null check.
    /// </summary>
    private readonly List<(uint Vocation, uint Gender)> _roles = [];

    /// <summary>The gender shown in the line-up for each vocation: its default, or the one chosen last.</summary>
    private readonly Dictionary<uint, uint> _shownGenders = [];

    /// <summary>Figures of the line-up that are still loading.</summary>
    private readonly HashSet<uint> _awaited = [];

    private readonly DragTurner _turner = new();
    /// <summary>
    /// The default (0, 0) stands for no choice: vocations count from 1, so it matches no figure.
    /// </summary>
    private (uint Vocation, uint Gender) _chosen;

    public static CreateActorScene? Instance { get; private set; }

    public Transform ActorPos => Transform;

    /// <summary>Whether the line-up is loaded; the other genders follow in the background.</summary>
    public bool LoadFinish { get; private set; }

    /// <summary>Whether the chosen figure stands alone.</summary>
    public bool IsPlayingShow { get; private set; }

    /// <summary>The gender that each vocation shows first, beginning with vocation 1.</summary>
    internal static List<uint> DefaultGenders => GameConstHelper.GetUintList("GAME_CREATE_ROLE_DEFAULT_SELECT_GENDER");

    /// <summary>The genders that each vocation offers, beginning with vocation 1.</summary>
    internal static List<List<uint>> OfferedGenders => DBTextResource.ParseArrayUintUint(GameConstHelper.GetString("GAME_AVAILABLE_ROLE_ID"));

    public ClientModel? GetCurActor() => _figures.GetValueOrDefault(_chosen);

    public void UpdateActorsState(bool forceHide = false)
    {
        foreach (var (role, figure) in _figures)
        {
            // The chosen figure is visible only during its show, the others only outside it and if
            // their gender is the one shown. With (2, 1) chosen and the show running, (2, 1)
            // stands alone; before the show starts, it is the one missing from the line-up.
            var isShown = !forceHide && (role == _chosen ? IsPlayingShow : !IsPlayingShow && IsInLineUp(role));
            StageFigures.Show(figure, isShown);
            if (isShown)
                Pose(figure, role == _chosen ? StageFigures.Facing : InLineUp);
        }
    }

    /// <summary>Returns to the line-up.</summary>
    public void ResetInitState()
    {
        (_chosen, IsPlayingShow) = (default, false);
        UpdateActorsState();
    }

    /// <summary>Resets all figures to their first look, and hides them.</summary>
    public void Restore()
    {
        (_chosen, IsPlayingShow, _runningShows) = (default, false, 0);
        CancelForcedEnd();
        ResetShownGenders();
        // Hides the line-up too; it stays hidden until UpdateActorsState runs again.
        foreach (var (role, figure) in _figures)
        {
            var (models, fashions) = StageFigures.Split(InfoOf(role)!.create_default_shows);
            figure.mAvatarCtrl?.ChangeFacade(models, fashions, [], new VocationGenderPair(role.Vocation, (byte)role.Gender));
            StageFigures.Show(figure, false);
        }
    }

    protected override void OnCreated()
    {
        Instance = this;
        ResetShownGenders();
        // The position in the list gives the vocation: [[1, 2], [1]] becomes (1, 1), (1, 2) and
        // (2, 1). Roles without data are dropped here.
        foreach (var (index, genders) in OfferedGenders.Index())
            _roles.AddRange(genders.Select(gender => ((uint)index + 1, gender)).Where(role => InfoOf(role) is not null));
        PreviewLight.CloseAllLight();
    }

    protected override void OnStart()
    {
        var lineUp = _roles.FindAll(IsInLineUp);
        // Must be filled before the first CreateActor, which takes out the entry of a figure that
        // can't be created.
        _awaited.UnionWith(lineUp.Select(TypeOf));
        lineUp.ForEach(CreateActor);
        PreloadTimelines();
        // Needed when nothing is left to wait for, as with an empty line-up or when no figure
        // could be created: no callback would then set LoadFinish.
        FinishWhenLoaded();
    }

    protected override void OnLateUpdate()
    {
        if (IsPlayingShow && QualitySetting.GraphicLevel > QualitySetting.Low && GetCurActor()?.Trans is { } figure)
            _turner.Update(figure);
    }

    protected override void OnDestroyed()
    {
        Instance = null;
        StageFigures.Destroy(_figures.Values);
    }

    private static VocationInfo? InfoOf((uint Vocation, uint Gender) role) =>
        DBVocationInfo.Instance?.GetVocationInfo(role.Vocation, (byte)role.Gender);

    private static uint TypeOf((uint Vocation, uint Gender) role) => ActorHelper.RoleIdToTypeId(role.Vocation, role.Gender);

    /// <summary>
    /// A vocation without an entry counts as showing gender 0.
    /// </summary>
    private bool IsInLineUp((uint Vocation, uint Gender) role) => _shownGenders.GetValueOrDefault(role.Vocation) == role.Gender;

    private void ResetShownGenders()
    {
        foreach (var (index, gender) in DefaultGenders.Index())
            _shownGenders[(uint)index + 1] = gender;
    }

    private void CreateActor((uint Vocation, uint Gender) role)
    {
        var (models, fashions) = StageFigures.Split(InfoOf(role)!.create_default_shows);
        var figure = ClientModel.CreateClientModel(
            TypeOf(role), 0, models, fashions, [], OnActorLoaded, true, false, StageFigures.FarPosition, HasBestGraphics);
        if (figure is null)
        {
            // No callback will come for this role, so its entry would keep LoadFinish false for
            // good.
            _awaited.Remove(TypeOf(role));
            return;
        }

        figure.AttackSpeed = 1;
        _figures[role] = figure;
    }

    private void OnActorLoaded(Actor figure)
    {
        // Loading can outlast the stage, and then there is no node left to put the figure under.
        if (!this.IsAlive())
            return;
        StageFigures.Show(figure, false);
        figure.Freeze(StageFigures.OnlyAnimation);
        StageFigures.PutUnder(figure, ActorPos);
        // Does nothing for figures loaded in the background, whose types were not awaited.
        _awaited.Remove(figure.TypeIdx);
        FinishWhenLoaded();
        // The choice can fall on a figure that is still loading. It was hidden above, so it must
        // be shown now that it is ready.
        if (IsPlayingShow && figure == GetCurActor())
            UpdateActorsState();
    }

    private void FinishWhenLoaded()
    {
        // Background figures also end up here; without the LoadFinish check they would start
        // another round of loading.
        if (LoadFinish || _awaited.Count > 0)
            return;
        LoadFinish = true;
        // Includes line-up roles whose creation failed, which get a second attempt here.
        foreach (var role in _roles.FindAll(role => !_figures.ContainsKey(role)))
            CreateActor(role);
    }

    private static void Pose(Actor figure, string animation)
    {
        if (figure.Trans is not { } place || !figure.IsResLoaded)
            return;
        (place.LocalPosition, place.LocalRotation) = (Vector3.Zero, Quaternion.Identity);
        // UpdateActorsState may run repeatedly; an animation that is already playing must not jump
        // back to its start.
        if (figure.IsPlaying(animation))
            return;
        figure.AnimationCtrl?.CullMode = AnimatorCulling.Always;
        figure.StateEffectPlayer?.TriggerManual();
        figure.Play(animation, 0);
    }
}
