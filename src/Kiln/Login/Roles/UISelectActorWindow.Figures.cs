using System.Collections;
using Hearth;
using Net;

namespace zr.ui.wui;

/// <summary>The figures of the roles on the stage, in their equipment.</summary>
public partial class UISelectActorWindow
{
    /// <summary>Seconds after which the player no longer has to wait for a missing figure.</summary>
    private const float FigureSeconds = 10;

    /// <summary>Figures by slot; null if one could not be created.</summary>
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
        // The model returns to the pool as it is, and its next user expects it to be visible.
        StageFigures.Show(_figures[slot], true);
        ActorManager.Instance?.DestroyActor(_figures[slot]?.UID);
        _figures.RemoveAt(slot);
    }
}
