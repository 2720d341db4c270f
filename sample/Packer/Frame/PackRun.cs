using System.Collections.Concurrent;
using System.Diagnostics;
using System.Reflection;
using System.Security.Cryptography;
using System.Text;

namespace Packer;

/// <summary>Builds what has changed since the last run, several units side by side, and tells how far it is.</summary>
public sealed class PackRun(string contentFolder, string outputFolder, TextWriter log)
{
    private static readonly TimeSpan s_betweenLines = TimeSpan.FromSeconds(0.5);

    private readonly ConcurrentDictionary<string, PackState.Built> _built = new();
    private readonly ConcurrentQueue<string> _mistakes = new();
    private readonly Stopwatch _time = Stopwatch.StartNew();
    private TimeSpan _lastLine;
    private int _done;

    /// <returns>Whether all content was built. One faulty source stops none of the others.</returns>
    public bool Run()
    {
        var content = new ContentFolder(contentFolder);
        var state = PackState.Load(outputFolder);
        var code = CodeStamp();
        var work = new List<(ContentKind Kind, PackUnit Unit, string Key, string Stamp)>();
        foreach (var kind in FindKinds())
        {
            foreach (var unit in FindUnits(kind, content))
            {
                var key = $"{kind.GetType().Name}/{unit.Name}";
                var stamp = Stamp(unit, code);
                if (state.Units.TryGetValue(key, out var old) && old.Stamp == stamp && old.Files.All(IsThere))
                    _built[key] = old;
                else
                    work.Add((kind, unit, key, stamp));
            }
        }

        Parallel.ForEach(work, item =>
        {
            Build(item.Kind, item.Unit, item.Key, item.Stamp);
            Tell(work.Count, item.Unit.Name);
        });
        Finish(state);
        foreach (var warning in _built.Values.SelectMany(built => built.Warnings).Order(StringComparer.Ordinal))
            log.WriteLine($"warning: {warning}");
        foreach (var mistake in _mistakes.Order(StringComparer.Ordinal))
            log.WriteLine($"error: {mistake}");
        log.WriteLine($"Packed {_built.Count} pieces of content, {work.Count} of them new, in {_time.Elapsed.TotalSeconds:0.0} s");
        return _mistakes.IsEmpty;
    }

    private static IEnumerable<ContentKind> FindKinds() => Assembly.GetExecutingAssembly().GetTypes()
        .Where(type => !type.IsAbstract && type.IsAssignableTo(typeof(ContentKind)))
        .Select(type => (ContentKind)Activator.CreateInstance(type)!);

    private PackUnit[] FindUnits(ContentKind kind, ContentFolder content)
    {
        try
        {
            return kind.FindUnits(content).ToArray();
        }
        catch (PackMistake mistake)
        {
            _mistakes.Enqueue(mistake.Message);
            return [];
        }
    }

    private void Build(ContentKind kind, PackUnit unit, string key, string stamp)
    {
        try
        {
            var output = new PackOutput();
            kind.Build(unit, output);
            foreach (var (file, bytes) in output.Files)
                SafeFile.Write(Path.Join(outputFolder, file), bytes);
            _built[key] = new PackState.Built(stamp, [.. output.Files.Select(file => file.File)], [.. output.Bundles], [.. output.Warnings]);
        }
        catch (Exception failure)
        {
            _mistakes.Enqueue($"{unit.Name}: {(failure is PackMistake ? failure.Message : failure.ToString())}");
        }
    }

    private void Finish(PackState state)
    {
        var files = _built.Values.SelectMany(built => built.Files).ToHashSet();
        foreach (var old in state.Units.Values.SelectMany(built => built.Files).Where(file => !files.Contains(file)))
            File.Delete(Path.Join(outputFolder, old));

        var bundles = _built.Values.SelectMany(built => built.Bundles).OrderBy(bundle => bundle.AssetPath, StringComparer.Ordinal).ToArray();
        foreach (var fault in Catalogue.FindFaults(bundles))
            _mistakes.Enqueue(fault);
        state.Units = new Dictionary<string, PackState.Built>(_built);
        state.Version = Catalogue.Write(outputFolder, bundles, state.Version);
        state.Save(outputFolder);
    }

    private bool IsThere(string file) => File.Exists(Path.Join(outputFolder, file));

    private void Tell(int all, string name)
    {
        lock (_built)
        {
            _done++;
            if (_time.Elapsed - _lastLine < s_betweenLines && _done < all)
                return;
            _lastLine = _time.Elapsed;
            log.WriteLine($"Packing {_done} of {all}: {name}");
        }
    }

    private static string Stamp(PackUnit unit, string code)
    {
        var text = new StringBuilder(code).Append(unit.Extra);
        foreach (var source in unit.Sources)
        {
            var file = new FileInfo(source);
            text.Append('|').Append(source).Append('|').Append(file.Exists ? $"{file.Length}|{file.LastWriteTimeUtc.Ticks}" : "none");
        }
        return Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(text.ToString())));
    }

    /// <summary>Changes with every change of the code that builds content.</summary>
    private static string CodeStamp() => string.Join(
        '|', new[] { typeof(PackRun).Assembly, typeof(Hearth.BundleFormat).Assembly, Assembly.Load("Workshop") }
            .Select(assembly => assembly.ManifestModule.ModuleVersionId));
}
