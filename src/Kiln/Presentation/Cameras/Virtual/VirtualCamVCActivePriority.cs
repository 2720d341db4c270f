using Hearth;
using VirtualCamEx;

/// <summary>Lets the virtual camera of a cut-scene outrank those of areas and of earlier cut-scenes.</summary>
public class VirtualCamVCActivePriority : Behaviour
{
    protected override void OnEnabled() => SetPriority();

    protected override void OnDisabled() => SetPriority();

    private void SetPriority() => GetComponent<VirtualCamera>()?.Priority = VirtualCamExConfig.TimeLineActivePriority;
}
