using Hearth;
using VirtualCamEx;

/// <summary>Gives a cut-scene's virtual camera priority over those of areas and of earlier cut-scenes.</summary>
public class VirtualCamVCActivePriority : Behaviour
{
    protected override void OnEnabled() => SetPriority();

    protected override void OnDisabled() => SetPriority();

    private void SetPriority() => GetComponent<VirtualCamera>()?.Priority = VirtualCamExConfig.TimeLineActivePriority;
}
