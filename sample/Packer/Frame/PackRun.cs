using System.Collections.Concurrent;
using System.Diagnostics;
using System.Reflection;
using Hearth;
using Kiln;
using Packer.Checks;

namespace Packer;

/// <summary>Builds what has changed since the last run, several units in parallel, and reports progress.</summary>
public sealed class PackRun(string contentFolder, string outputFolder, TextWriter log)
{
    private static readonly TimeSpan _betweenLines = TimeSpan.FromSeconds(2);

    private readonly PackState _state = PackState.Load(outputFolder);
    private readonly ConcurrentDictionary<string, PackState.Built> _built = new();
    private readonly ConcurrentQueue<string> _mistakes = new();
    private readonly HashSet<string> _names = [];
    private readonly Stopwatch _time = Stopwatch.StartNew();
    private readonly Lock _telling = new();
    private TimeSpan _lastLine;
    private int _done;

    /// <summary>Registers the game's classes, since content refers to them by name.</summary>
    static PackRun() => ClassRegistry.AddAssembly(typeof(HashHelper).Assembly);

    private sealed record Work(ContentKind Kind, PackUnit Unit, string Key, string Stamp);

    /// <returns>Whether all content was built. A faulty source does not stop the others.</returns>
    public bool Run()
    {
        if (ReadPlan() is not { } plan)
            return false;
        var content = new ContentFolder(contentFolder);
        var stamps = new UnitStamps(content.Path);
        var work = FindKinds().SelectMany(kind => FindWork(kind, content, stamps)).ToList();
        var isNewPlan = plan.Stamp != _state.Plan;
        MarkUnfinished(work);
        // Recipes take longer than files, so they come first. Each core takes one unit at a time.
        var inOrder = work.OrderBy(item => item.Kind.Turn).ThenByDescending(item => item.Unit.Sources.Contains(PackUnit.Workshop));
        // Twice as many threads as cores: units that wait for another's model hold their thread, and some recipes use several cores.
        var cores = new ParallelOptions { MaxDegreeOfParallelism = Environment.ProcessorCount };
        ThreadPool.SetMinThreads(2 * Environment.ProcessorCount, 1);
        Parallel.ForEach(Partitioner.Create(inOrder, EnumerablePartitionerOptions.NoBuffering), cores, item =>
        {
            Build(item);
            TellProgress(work.Count, item.Unit.Name);
        });
        Publish(plan, isNewPlan);
        TellResult(work.Count, WorldCheck.Find(content, _built.Values.SelectMany(built => built.Bundles)));
        return _mistakes.IsEmpty;
    }

    /// <summary>Reads the patch plan; null if it has a mistake, so that nothing can be published.</summary>
    private PatchPlan? ReadPlan()
    {
        try
        {
            return PatchPlan.Read(contentFolder);
        }
        catch (PackMistake mistake)
        {
            log.WriteLine($"error: {mistake.Message}");
            return null;
        }
    }

    private static IEnumerable<ContentKind> FindKinds() => Assembly.GetExecutingAssembly().GetTypes()
        .Where(type => !type.IsAbstract && type.IsAssignableTo(typeof(ContentKind)))
        .Select(type => (ContentKind)Activator.CreateInstance(type)!);

    /// <summary>The units of a kind that need a build. Others, and units not yet rebuilt, keep their old result.</summary>
    private List<Work> FindWork(ContentKind kind, ContentFolder content, UnitStamps stamps)
    {
        var work = new List<Work>();
        var prefix = kind.GetType().Name + "/";
        try
        {
            foreach (var unit in kind.FindUnits(content))
            {
                if (!_names.Add(unit.Name))
                {
                    _mistakes.Enqueue($"{unit.Name}: made from another source already, so {SourceOf(unit, content)} is left out");
                    continue;
                }
                var key = prefix + unit.Name;
                var stamp = stamps.Of(unit);
                // A warning may have been about a class that exists by now.
                if (!Keep(key) || _built[key].Stamp != stamp || _built[key].Warnings.Length > 0)
                    work.Add(new Work(kind, unit, key, stamp));
            }
        }
        catch (PackMistake mistake)
        {
            _mistakes.Enqueue(mistake.Message);
            foreach (var key in _state.Units.Keys.Where(key => key.StartsWith(prefix, StringComparison.Ordinal)))
                Keep(key);
        }
        return work;
    }

    private static string SourceOf(PackUnit unit, ContentFolder content) =>
        unit.Sources[0] == PackUnit.Workshop ? "the workshop's recipe" : Path.GetRelativePath(content.Path, unit.Sources[0]).Replace('\\', '/');

    private bool Keep(string key)
    {
        if (!_state.Units.TryGetValue(key, out var old) || !old.Files.All(file => File.Exists(Path.Join(outputFolder, file))))
            return false;
        _built[key] = old;
        return true;
    }

    /// <summary>Makes the next run build these units and write the lists, in case this run is interrupted.</summary>
    private void MarkUnfinished(List<Work> work)
    {
        foreach (var item in work)
        {
            if (_state.Units.TryGetValue(item.Key, out var old))
                _state.Units[item.Key] = old with { Stamp = "" };
        }
        _state.Plan = null;
        _state.Save(outputFolder);
    }

    private void Build(Work work)
    {
        try
        {
            var output = new PackOutput();
            work.Kind.Build(work.Unit, output);
            foreach (var (file, bytes) in output.Files)
                SafeFile.WriteAllBytes(Path.Join(outputFolder, file), bytes);
            _built[work.Key] = new PackState.Built(
                work.Stamp, [.. output.Files.Select(file => file.File)], [.. output.Bundles], [.. output.Warnings]);
        }
        catch (Exception failure)
        {
            _mistakes.Enqueue($"{work.Unit.Name}: {(failure is PackMistake or InvalidDataException ? failure.Message : failure.ToString())}");
        }
    }

    /// <summary>Removes files that nothing makes any more, and writes the lists of the rest.</summary>
    private void Publish(PatchPlan plan, bool isNewPlan)
    {
        var files = _built.Values.SelectMany(built => built.Files).ToHashSet();
        foreach (var old in _state.Units.Values.SelectMany(built => built.Files).Where(file => !files.Contains(file)))
            File.Delete(Path.Join(outputFolder, old));

        var bundles = _built.Values.SelectMany(built => built.Bundles).OrderBy(bundle => bundle.AssetPath, StringComparer.Ordinal).ToArray();
        foreach (var fault in Catalogue.FindFaults(bundles))
            _mistakes.Enqueue(fault);
        _state.Units = new Dictionary<string, PackState.Built>(_built);
        _state.Version = Catalogue.Write(outputFolder, bundles, plan, isNewPlan, _state.Version);
        _state.Plan = plan.Stamp;
        _state.Save(outputFolder);
    }

    private void TellProgress(int all, string name)
    {
        lock (_telling)
        {
            _done++;
            if (_time.Elapsed - _lastLine < _betweenLines && _done < all)
                return;
            _lastLine = _time.Elapsed;
            log.WriteLine($"Packing {_done} of {all}: {name}");
        }
    }

    private void TellResult(int changed, IEnumerable<string> findings)
    {
        foreach (var warning in _built.Values.SelectMany(built => built.Warnings).Concat(findings).Distinct().Order(StringComparer.Ordinal))
            log.WriteLine($"warning: {warning}");
        // Several kinds report the same mistake in the names that they share.
        foreach (var mistake in _mistakes.Distinct().Order(StringComparer.Ordinal))
            log.WriteLine($"error: {mistake}");
        log.WriteLine($"Packed {_built.Count} pieces of content, {changed} of them new, in {_time.Elapsed.TotalSeconds:0.0} s");
    }
}
