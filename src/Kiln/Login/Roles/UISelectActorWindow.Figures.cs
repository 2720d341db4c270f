using System.Collections;
using Hearth;
using Net;

namespace zr.ui.wui;

/// <summary>The roles' figures on the stage, in their equipment.</summary>
public partial class UISelectActorWindow
{
    /// <summary>Seconds after which a figure that has not come no longer keeps the player waiting.</summary>
    private const float FigureSeconds = 10;

    /// <summary>By slot; none where no figure could be made.</summary>
    private readonly List<ClientModel?> _figures = [];
    private Routine? _loading;

    public IEnumerator WaitForSelectAcotor()
    {
        var deadline = Application.Clock.RealTime + FigureSeconds;
        while (SelectActorScene.Instance is null && Application.Clock.RealTime < deadline)
            yield return Wait.EndOfFrame;
        _figures.AddRange(_roles.Take(ACTOR_MAX_NUM).Select(CreateActor));
        do
            yield return Wait.EndOfFrame;
        while (_figures.Exists(figure => figure is { IsResLoaded: false }) && Application.Clock.RealTime < deadline);

        UIManager.Instance.ShowLoadingBK(false);
        if (IsShow)
            ShowActor(_selected);
    }

    private ClientModel? CreateActor(PkgPlayerBrief role)
    {
        var (models, fashions) = StageFigures.Split(role.shows);
        var figure = ClientModel.CreateClientModel(
            ActorHelper.RoleIdToTypeId(role.rid, role.gender), role.uuid, ActorManager.ReplaceModelList(models, (Actor.EVocationType)role.rid, true),
            fashions, role.effects, OnResLoaded, false, true, StageFigures.FarPosition, false);
        figure?.AttackSpeed = 1;
        figure?.Freeze(StageFigures.OnlyAnimation);
        return figure;
    }

    private void OnResLoaded(Actor figure)
    {
        if (SelectActorScene.Instance is not { } stage)
            return;
        StageFigures.PutUnder(figure, stage.ActorPos);
        figure.mAvatarCtrl?.ResetSuitPos(false, 0);
        figure.Play(StageFigures.Facing, 0);
        StageFigures.Show(figure, figure == _figures.ElementAtOrDefault(_selected));
        figure.mAvatarCtrl?.UpdateVisibleState();
    }

    private void SelectActor(int slot)
    {
        foreach (var (index, figure) in _figures.Index())
            StageFigures.Show(figure, index == slot);
        SelectActorScene.Instance?.PreviewObject = _figures.ElementAtOrDefault(slot)?.GetModelParent();
    }

    private void RemoveFigure(int slot)
    {
        if (slot >= _figures.Count)
            return;
        // Its model goes back to the pool as it is, and the next user expects a visible one.
        StageFigures.Show(_figures[slot], true);
        ActorManager.Instance?.DestroyActor(_figures[slot]?.UID);
        _figures.RemoveAt(slot);
    }
}
