using static Workshop.Stance;

namespace Workshop;

/// <summary>Base of the clay creatures that can be fought. Most of them flinch, reel and stand ready in the same way.</summary>
internal abstract class Beast : Creature
{
    protected const string Dust = "Skill/Dust";

    protected override string Material => Prop.WetClay;

    protected sealed override IEnumerable<Act> Acts =>
    [
        Idle, Ready, Run, Run with { Name = "fightrun" }, Flinch, Reel, Die, .. Others,
    ];

    protected abstract Act Idle { get; }

    /// <summary>Running, at the beast's speed in the actor table.</summary>
    protected abstract Act Run { get; }

    /// <summary>Dying. The beast must lie still after two seconds, when it begins to crumble.</summary>
    protected abstract Act Die { get; }

    /// <summary>The beast's skills, each with its blow at its "hit_time" in data_battle_fx, and whatever else it can do.</summary>
    protected abstract Act[] Others { get; }

    /// <summary>How the beast faces a foe.</summary>
    protected abstract Stance Wary { get; }

    /// <summary>How far blows and dizziness throw the beast about: 1 for a light beast, less for a heavy one.</summary>
    protected virtual float Lightness => 1;

    protected virtual Act Ready => Act.Cycle("fightidle", 0.7f / MathF.Sqrt(Lightness), part =>
        Wary + Stretch(Body, 0.04f * Lightness * Act.Wave(part)) + Turn(Head, 3 * Act.Wave(part - 0.2f)));

    protected virtual Act Flinch
    {
        get
        {
            var thrown = (Move(Body, 0, 0, -0.1f) + Turn(Body, -14, 6, 4) + Turn(Head, -18, 0, 8) + Stretch(Body, -0.14f)) * Lightness;
            return Act.Once("behit", (0, Wary), (0.07f, thrown + EyesShut), (0.2f, Wary + thrown * -0.4f + EyesShut * 0.6f),
                (0.32f, Wary + thrown * 0.15f), (0.44f, Wary));
        }
    }

    protected virtual Act Reel => Act.Cycle("stun", 1.6f, part =>
    {
        var (ahead, aside) = (Act.Wave(part + 0.25f), Act.Wave(part));
        return (Turn(Body, 6 * ahead, 0, 7 * aside) + Turn(Head, 8 + 10 * aside, 0, -12 * ahead)) * MathF.Sqrt(Lightness) + EyesShut * 0.55f;
    });

    /// <summary>Lets a beast that could hide a person fade in front of the player.</summary>
    protected override Model Finish(Model model)
    {
        const float Tall = 3;
        if (Size.Height > Tall)
            model.Root.Components["FadingCover"] = new { Size.Radius, Size.Height, Most = 0.6f };
        return base.Finish(model);
    }

    /// <summary>Acts of a beast that is thrown through the air when it is beaten.</summary>
    /// <param name="sprawled">Stance in the air, with all limbs stretched out.</param>
    /// <param name="lying">Stance on the ground at the end.</param>
    protected static Act[] Flight(Stance sprawled, Stance lying)
    {
        Stance Tumbling(float back, float aside) => sprawled + FeetCarried + Move(Body, 0, 0.2f, 0) + Turn(Body, -back, 0, aside);
        return
        [
            Act.Cycle("floating", 0.6f, part => Tumbling(40, 10 * Act.Wave(part))),
            Act.Cycle("falling", 0.5f, part => Tumbling(65, 8 * Act.Wave(part))),
            Act.Once("falldown", (0, Tumbling(65, 0)), (0.12f, lying + Stretch(Body, -0.1f)), (0.26f, lying + Move(Body, 0, 0.07f, 0)),
                (0.4f, lying), (1, lying)),
        ];
    }
}
