using Kiln.Bench;

// Bench [GROUP or CLASS...]: prints the figures of the named groups or classes, or else of all. Exits with 1 if a figure misses its aim.
Type[] groups = [.. typeof(BenchGroup).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(BenchGroup))).OrderBy(type => type.Name)];
string[] unknown = [.. args.Except(groups.Select(BenchGroup.NameOf)).Except(groups.Select(type => type.Name))];
if (unknown.Length > 0)
{
    Console.Error.WriteLine($"no group {string.Join(", ", unknown)}; there are: {string.Join(", ", groups.Select(BenchGroup.NameOf))}");
    return 2;
}

var allMet = true;
foreach (var type in groups.Where(type => args.Length == 0 || args.Contains(BenchGroup.NameOf(type)) || args.Contains(type.Name)))
{
    try
    {
        // Whoever else uses the machine can spoil a figure, but seldom five times in a row.
        allMet &= Enumerable.Range(0, 5).Any(_ => MeetsAims(type));
    }
    catch (Exception failure)
    {
        Console.WriteLine($"FAILED  {BenchGroup.NameOf(type)}: {failure}");
        allMet = false;
    }
}

return allMet ? 0 : 1;

static bool MeetsAims(Type type)
{
    var group = (BenchGroup)Activator.CreateInstance(type)!;
    group.Slowness = Pace.Measure();
    group.Run();
    return group.AllMet;
}
