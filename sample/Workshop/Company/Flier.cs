using static Workshop.Stance;

namespace Workshop;

/// <summary>Something small that flies, formed around the origin. It comes twice: as an actor, which hovers above its place on the
/// ground, and as an ornament, which the game moves through the air itself.</summary>
internal abstract class Flier : Creature
{
    private const float Hover = 1.2f;

    private bool _isOrnament;

    public override IEnumerable<Recipe> Recipes => _isOrnament ? base.Recipes : [.. base.Recipes, .. Ornament().Recipes];

    protected override string Folder => _isOrnament ? "Company/" : "";

    protected override (float Height, float Radius) Size => (Hover + 0.4f, 0.25f);

    protected sealed override IEnumerable<Act> Acts
    {
        get
        {
            var idle = Act.Cycle("idle", 2.4f, part => Flying(part) + Move(Body, 0, 0.06f * Act.Wave(part), 0)) with { Blinks = [1.3f] };
            var run = Act.Cycle("run", 1.2f, part => Flying(part) + Turn(Body, 22) + Move(Body, 0, 0.05f * Act.Wave(2 * part), 0));
            Act[] acts = _isOrnament ? [idle] : [idle, idle with { Name = "fightidle" }, run, run with { Name = "fightrun" }];
            return acts.Select(act => act.With(_ => Move(Body, 0, _isOrnament ? 0 : Hover, 0)));
        }
    }

    /// <summary>What keeps it up, for a part of a cycle of some seconds.</summary>
    protected abstract Stance Flying(float part);

    protected override Model Finish(Model model) => _isOrnament ? model : base.Finish(model);

    private Flier Ornament()
    {
        var copy = (Flier)MemberwiseClone();
        copy._isOrnament = true;
        return copy;
    }
}
