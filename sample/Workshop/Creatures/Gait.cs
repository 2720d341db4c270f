using static Workshop.Stance;

namespace Workshop;

/// <summary>Moves feet so that each stands still on the ground while the creature goes by at its speed.</summary>
/// <param name="Speed">Units a second, in the model's own size.</param>
/// <param name="Seconds">Time in which all feet step once.</param>
/// <param name="Standing">The share of the time that each foot spends on the ground.</param>
/// <param name="Lift">How high a foot swings.</param>
internal sealed record Gait(float Speed, float Seconds, float Standing, float Lift)
{
    /// <summary>How far the toes drop after a foot has left the ground. They reach almost half of these degrees.</summary>
    private const float ToeDrop = 30;

    /// <param name="feet">Each foot, with the part of the cycle at which it lands.</param>
    public Act Run(params (string Foot, float Lands)[] feet) =>
        Act.Cycle("run", Seconds, part => feet.Aggregate(Rest, (all, foot) => all + Step(foot.Foot, (part - foot.Lands + 1) % 1)));

    private Stance Step(string foot, float part)
    {
        var sweep = Speed * Seconds * Standing;
        if (part < Standing)
            return Move(foot, 0, 0, sweep * (0.5f - part / Standing));

        // The foot first swings a little further back, and later past where it lands.
        var swing = (part - Standing) / (1 - Standing);
        var ahead = Noise.Soft(swing) - 0.5f - 0.1f * Act.Wave(swing);
        var height = MathF.Sin(swing * MathF.PI);
        return Move(foot, 0, Lift * height, sweep * ahead) + Turn(foot, ToeDrop * height * (1 - 1.5f * swing));
    }
}
