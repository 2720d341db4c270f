/*
 * Compares the models that the workshop makes with the rows that refer to them. The theory takes
 * its beasts from data_actor, follows model_id to the model, and checks clips, nodes and foot
 * speed; a separate test covers the King's crown. The cells come from the CSV source through
 * SampleTables, and the models are made anew from their recipes.
 */
using System.Globalization;
using Hearth;
using Sample.Tests.Tables;
using Workshop;

namespace Sample.Tests.Workshop;

/// <summary>The beasts' models fit their rows in the tables.</summary>
public sealed class BeastsTests
{
    private const string BeastType = "1";

    /// <summary>
    /// Static because the static Beasts property reads it to list the theory's cases.
    /// </summary>
    private static readonly SampleTables _tables = new(Repository.Folder);

    public static TheoryData<string> Beasts => [.. _tables.Keyed("data_actor", "type").Where(row => row.Cell == BeastType).Select(row => row.Key)];

    [Theory]
    [MemberData(nameof(Beasts))]
    public void A_beast_has_what_the_game_looks_up_and_its_feet_do_not_slide_at_its_speed(string actor)
    {
        var modelId = Cell("data_actor", actor, "model_id");
        var model = Library.Recipes.OfType<ModelRecipe>()
            .Single(recipe => recipe.AssetPath == $"Assets/Res/{Cell("model", modelId, "model")}.model").Make();
        // An actor has up to three skills; empty cells are skipped, as they have no row in
        // data_skill.
        var skills = Enumerable.Range(0, 3).Select(i => Cell("data_actor", actor, $"skill_idx_{i}")).Where(id => id.Length > 0);
        string[] clips = ["idle", "fightidle", "run", "fightrun", "behit", "die", "stun", Cell("data_actor", actor, "create_ani"),
            .. skills.Select(id => Cell("data_skill", id, "skill_ani"))];
        // The appended empty name lets an empty create_ani or skill_ani pass.
        Assert.Empty(clips.Except(model.Clips.Select(clip => clip.Name).Append("")));
        Assert.Empty(new[] { "root_node", "Bip001", "Bip001 Head", "head_link" }.Except(model.Root.Tree.Select(node => node.Name)));

        // The clip is in the model's own units, so the scale is divided out: runspeed 400 at scale
        // 2 gives 400 / 100 / 2 = 2.
        var speed = Number(Cell("data_actor", actor, "runspeed")) / 100 / Number(Cell("model", modelId, "scale"));
        var run = model.Clips.Single(clip => clip.Name == "run");
        foreach (var foot in run.Bones.Where(track => track.Path.Split(' ') is ["Foot" or "Fore" or "Hind" or "Hand", _]))
            AssertStandsStill(foot, run.Length, speed);
    }

    [Fact]
    public void The_Kings_crown_keeps_its_size_while_he_rises_from_his_puddle()
    {
        var king = Library.Recipes.OfType<ModelRecipe>().Single(recipe => recipe.AssetPath.EndsWith("/UnfiredKing.model")).Make();
        var tracks = king.Clips.Single(clip => clip.Name == "create").Bones;
        var crown = tracks.Single(track => track.Path.EndsWith("Crown"));
        // The prefix test also matches the crown's own track, so more than one match is needed to
        // have a scaled parent too. The scales multiply down the tree: a body squashed to 0.5
        // needs a crown stretched to 2.
        var below = tracks.Where(track => track.Scales.Length > 1 && crown.Path.StartsWith(track.Path)).ToArray();
        Assert.True(below.Length > 1);
        for (var i = 0; i < crown.Scales.Length; i++)
            Assert.InRange(below.Aggregate(1f, (height, track) => height * track.Scales[i].Y), 0.99f, 1.01f);
    }

    private static void AssertStandsStill(BoneTrack foot, float seconds, float speed)
    {
        // The lowest place of the foot serves as the ground, with a small margin for rounding.
        var ground = foot.Positions.Min(place => place.Y) + 1e-4f;
        var standing = foot.Positions.Zip(foot.Positions.Skip(1)).Where(pair => pair.First.Y < ground && pair.Second.Y < ground).ToArray();
        Assert.NotEmpty(standing);
        // N positions span N - 1 steps: 21 positions in one second are 0.05 seconds apart, so 0.1
        // backwards per step is a speed of 2. The tolerance is 2 percent.
        Assert.All(standing, pair => Assert.Equal(speed, (pair.First.Z - pair.Second.Z) / seconds * (foot.Positions.Length - 1), speed * 0.02f));
    }

    private static string Cell(string table, string key, string column) => _tables.Keyed(table, column).Single(row => row.Key == key).Cell;

    private static float Number(string cell) => float.Parse(cell, CultureInfo.InvariantCulture);
}
