using System.Text.Json;
using Kiln.Protocol;

namespace Kiln.Sample.Server;

/// <summary>Reads each stage from the packed world when it is first needed.</summary>
[Service]
public sealed class Stages(TableFile tables, ServerSettings settings, ILogger<Stages> log)
{
    private readonly Dictionary<uint, Stage?> _stages = [];

    /// <summary>Null if the stage's files are missing or damaged, which is logged once.</summary>
    public Stage? Of(InstanceRow instance)
    {
        if (!_stages.TryGetValue(instance.Stage, out var stage))
            _stages.Add(instance.Stage, stage = Read(instance.Stage));
        return stage;
    }

    private Stage? Read(uint id)
    {
        var map = tables.Find("data_stage_map", "id", id)?.Id("map");
        var folder = Path.Join(settings.WorldFolder, "server");
        try
        {
            return new Stage(Path.Join(folder, "levels", $"{id}.json"), Path.Join(folder, "grids", $"{map}.grid"));
        }
        catch (Exception failure) when (failure is IOException or InvalidDataException or JsonException)
        {
            log.LogError("Stage {Stage} cannot be entered: {Reason}", id, failure.Message);
            return null;
        }
    }
}
