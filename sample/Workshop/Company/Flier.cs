using static Workshop.Stance;

namespace Workshop;

/// <summary>Base of the small companions that hover above their place on the ground. Their clay is formed around the origin.</summary>
internal abstract class Flier : Creature
{
    private const float Hover = 1.2f;

    protected override (float Height, float Radius) Size => (Hover + 0.4f, 0.25f);

    protected sealed override IEnumerable<Act> Acts
    {
        get
        {
            var idle = Act.Cycle("idle", 2.4f, part => Move(Body, 0, 0.06f * Act.Wave(part), 0)) with { Blinks = [1.3f] };
            var run = Act.Cycle("run", 1.2f, part => Turn(Body, 22) + Move(Body, 0, 0.05f * Act.Wave(2 * part), 0));
            var dive = Act.Once("attack_1", (0, Rest), (0.07f, Move(Body, 0, 0.1f, -0.1f)), (0.15f, Move(Body, 0, -0.4f, 0.8f) + Turn(Body, 45)),
                (0.4f, Rest));
            var twirl = Act.Once("skill_1", (0, Rest), (0.3f, Move(Body, 0, 0.3f, 0) + Turn(Body, 0, 180) + Grow(Body, 0.3f, 0.3f, 0.3f)),
                (0.6f, Turn(Body, 0, 360)));
            return new[] { idle, idle with { Name = "fightidle" }, run, run with { Name = "fightrun" }, dive, twirl }
                .Select(act => act.With(part => Move(Body, 0, Hover, 0) + Flying(act.Loop ? part : part / 3)));
        }
    }

    /// <summary>How the flier keeps itself in the air, for a part of a cycle, 0 to 1.</summary>
    protected abstract Stance Flying(float part);
}
