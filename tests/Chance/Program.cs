/*
 * Chooses by the shape of the arguments between a shift of seeds, a Crew that plays many seeds,
 * and one Playthrough that tells of its deeds; anything else prints the usage. The exit code is 0
 * if all went well and 1 if not, but a shift ends with 0 whatever its reports say.
 */
using Kiln.Chance;

const string Usage = """
    Lets chance play the game, to find what goes wrong where two systems meet. It needs a built checkout with a packed world.
      Chance FIRST COUNT [PROCESSES]   plays seeds, shortens the story of each that fails, and sums up
      Chance SEED                      plays one seed, and tells of each deed
      Chance SEED DEED...              plays only these deeds of a seed, such as 3.1=skill
    """;

switch (args)
{
    // Stands before the next case, which would match these three arguments too. The end is
    // exclusive: 3 and 6 play 3, 4 and 5.
    case [Crew.Shift, var from, var to]:
        for (var seed = int.Parse(from); seed < int.Parse(to); seed++)
            Console.WriteLine(Crew.Report(seed));
        return 0;
    case [var first, var count, .. var processes] when int.TryParse(count, out var seeds):
        return new Crew(int.Parse(first), seeds).Play(processes is [var some] ? int.Parse(some) : 1) ? 0 : 1;
    // A deed such as 3.1=skill is no integer, so it falls through to here.
    case [var only, .. var deeds]:
        var story = new Playthrough(int.Parse(only)) { Only = deeds.Length == 0 ? null : [.. deeds.Select(Moment.Parse)], Tell = Console.WriteLine };
        return story.Play().Failure is null ? 0 : 1;
    default:
        Console.WriteLine(Usage);
        return 1;
}
