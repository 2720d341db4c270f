/*
 * Gives 100 extra players a companion each, waits until every companion has its AI object, then
 * times Update on those objects alone. The trees are called directly and not through game.Step, so
 * the rest of a frame stays out of the figure.
 */
using System.Numerics;
using Kiln.Harness;
using Net;

namespace Kiln.Bench;

/// <summary>Measures what the behaviour trees of many companions add to a frame.</summary>
internal sealed class WorldMindsBench : BenchGroup
{
    private const int Pets = 100, InRow = 10, Frames = 200, Rounds = 7;
    private const uint Sparrow = 2;

    public override void Run()
    {
        using var game = WorldGame.Enter(new WorldOptions { WorldFolder = SampleWorld.Pack(), PictureFolder = null });
        // Integer arithmetic lays out ten rows of ten: x runs from -5 to 4 and y from 0 to 9, so
        // number 37 gets (2, 3).
        var owners = Enumerable.Range(0, Pets)
            .Select(i => (Player)game.AddExtra(new PkgPlayerBrief { rid = 1, gender = 1 }, new Vector2(i % InRow - InRow / 2, i / InRow))).ToList();
        owners.ForEach(owner => owner.UpdatePetId(Sparrow));
        game.StepUntil(() => owners.TrueForAll(owner => owner.GetPet()?.GetAI() != null), "makes the companions");
        game.Step(2);

        var minds = owners.ConvertAll(owner => owner.GetPet()!.GetAI()!);
        var seconds = BestSeconds(Rounds, () =>
        {
            for (var frame = 0; frame < Frames; frame++)
                minds.ForEach(static mind => mind.Update());
        });
        TimeAtMost(0.5, seconds / Frames * 1000, "ms", $"one tick of the trees of {Pets} companions that wait beside their owners");
    }
}
