using System.Collections;
using Hearth;

namespace zr;

/// <summary>Holds the mixer's groups, and fades from one of its mixes to another.</summary>
public partial class AudioManager
{
    private const int TransitionSteps = 20;

    private readonly Dictionary<string, AudioMixerGroup> _groups = [];
    private AudioMixer? _mixer;
    private Routine? _transition;
    private AudioSnapshot? _endSnapshot;

    public void InitMixer(AudioMixer? mixer)
    {
        _mixer = mixer;
        foreach (var group in mixer?.FindGroups(AudioMixer.Master) ?? [])
            _groups[group.Name] = group;
    }

    /// <summary>Null for an unknown name or before there is a mixer.</summary>
    public AudioMixerGroup? GetAudioMixerGroup(string name) => _groups.GetValueOrDefault(name);

    /// <summary>Null for an unknown name or before there is a mixer.</summary>
    public AudioSnapshot? GetAudioMixerSnapshot(string name) => _mixer?.FindSnapshot(name);

    /// <summary>Fades from one mix to another within some seconds of real time; does nothing if either is null.</summary>
    public void TransitionSnapshots(AudioSnapshot? fromSnapshot, AudioSnapshot? toSnapshot, float transitionTime)
    {
        if (fromSnapshot is null || toSnapshot is null)
            return;
        EndTransition();
        _endSnapshot = toSnapshot;
        _transition = Start(Blend(fromSnapshot, toSnapshot, transitionTime / TransitionSteps));
    }

    /// <summary>Jumps to the end of the last transition.</summary>
    public void EndTransition()
    {
        if (_transition is null || _endSnapshot is null)
            return;
        _transition.Stop();
        _mixer?.SwitchTo(_endSnapshot);
    }

    private IEnumerator Blend(AudioSnapshot from, AudioSnapshot to, float stepSeconds)
    {
        for (var step = 0; step < TransitionSteps; step++)
        {
            var weight = step / (float)TransitionSteps;
            _mixer?.Blend([from, to], [1 - weight, weight]);
            var next = Application.Clock.RealTime + stepSeconds;
            while (Application.Clock.RealTime < next)
                yield return null;
        }
        _mixer?.SwitchTo(to);
    }
}
