/*
 * Loads the shared world tables once, when the service is built, and offers them as lookups by id.
 * A row that cannot be read is left out of its dictionary, so callers must expect an id without an
 * entry. If the file gave no tables, all these lookups are empty.
 */
using System.Globalization;

namespace Kiln.Sample.Server;

/// <summary>The tables that several parts of the server share. Features read their own from <see cref="TableFile"/>.</summary>
[Service]
public sealed class Tables
{
    private readonly Dictionary<string, string> _constants;

    public Tables(TableFile file)
    {
        // Unlike the tables below, which log a bad row and go on, a repeated name here throws.
        _constants = file.Rows("ub_game").ToDictionary(row => row.Text("name"), row => row.Text("cvalue"));
        Actors = file.ById("data_actor", "id", row => new ActorRow(row));
        Vocations = file.ById("rule_vocation", "id", row => new VocationRow(row));
        Instances = file.ById("instance", "id", row => new InstanceRow(row, file));
        Skills = file.ById("data_skill", "id", row => new SkillRow(row, file));
        Buffs = file.ById("data_buff", "id", row => new BuffRow(row, file));
    }

    public IReadOnlyDictionary<uint, ActorRow> Actors { get; }

    public IReadOnlyDictionary<uint, VocationRow> Vocations { get; }

    public IReadOnlyDictionary<uint, InstanceRow> Instances { get; }

    public IReadOnlyDictionary<uint, SkillRow> Skills { get; }

    public IReadOnlyDictionary<uint, BuffRow> Buffs { get; }

    /// <summary>A game constant that is an id or a count.</summary>
    public uint Id(string constant) => (uint)TableRow.NumberOf(_constants[constant]);

    /// <summary>
    /// An empty value throws here, whereas Id reads it as 0.
    /// </summary>
    public float Float(string constant) => float.Parse(_constants[constant], CultureInfo.InvariantCulture);

    /// <summary>
    /// Throws if no actor has both this vocation and this gender.
    /// </summary>
    public ActorRow ActorOf(uint vocation, uint gender) => Actors.Values.First(actor => actor.Vocation == vocation && actor.Gender == gender);
}
