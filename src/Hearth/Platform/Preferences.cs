/*
 * Keeps all values in memory: the constructor reads the JSON file once, getters and setters touch
 * only the dictionaries, and Save writes them back if something changed. Set removes a key from
 * all three dictionaries before storing it, so a new type replaces the old one. A damaged file is
 * moved aside and the values start empty, while an unreadable one blocks Save for as long as this
 * object lives.
 */
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Hearth;

/// <summary>Stores small values by key between runs. A value of another type reads as the default.</summary>
public sealed class Preferences
{
    /// <summary>
    /// Content has only fields, which the serializer skips without IncludeFields. The named
    /// literals let NaN and the infinities be stored; otherwise they would throw.
    /// </summary>
    private static readonly JsonSerializerOptions _json = new()
    {
        WriteIndented = true,
        IncludeFields = true,
        NumberHandling = JsonNumberHandling.AllowNamedFloatingPointLiterals,
    };

    private readonly string _path;
    private readonly Content _content;
    private bool _unreadable;
    private bool _changed;

    internal Preferences(string path)
    {
        _path = path;
        _content = Read();
    }

    public int GetInt(string key, int otherwise = 0) => _content.Integers.GetValueOrDefault(key, otherwise);

    public float GetFloat(string key, float otherwise = 0) => _content.Floats.GetValueOrDefault(key, otherwise);

    public string GetText(string key, string otherwise = "") => _content.Texts.GetValueOrDefault(key, otherwise);

    public void SetInt(string key, int value) => Set(_content.Integers, key, value);

    public void SetFloat(string key, float value) => Set(_content.Floats, key, value);

    public void SetText(string key, string value) => Set(_content.Texts, key, value);

    public bool Has(string key) =>
        _content.Integers.ContainsKey(key) || _content.Floats.ContainsKey(key) || _content.Texts.ContainsKey(key);

    /// <summary>
    /// The single "|" runs all three removals, where "||" would stop at the first success.
    /// </summary>
    public void Delete(string key) =>
        _changed |= _content.Integers.Remove(key) | _content.Floats.Remove(key) | _content.Texts.Remove(key);

    /// <summary>Writes changes now; quitting does so too. A file that could not be read is left as it is.</summary>
    public void Save()
    {
        if (!_changed || _unreadable)
            return;
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(_path)!);
            // Writing beside the old file and then renaming keeps the old one whole if writing
            // breaks off. A failure leaves _changed set, so the next Save tries again.
            File.WriteAllText(_path + ".new", JsonSerializer.Serialize(_content, _json));
            File.Move(_path + ".new", _path, overwrite: true);
            _changed = false;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Error($"preferences cannot be saved: {failure.Message}");
        }
    }

    private void Set<T>(Dictionary<string, T> values, string key, T value)
    {
        // Storing an equal value again leaves _changed alone and so causes no write.
        if (values.TryGetValue(key, out var old) && EqualityComparer<T>.Default.Equals(old, value))
            return;
        Delete(key);
        values[key] = value;
        _changed = true;
    }

    private Content Read()
    {
        try
        {
            if (File.Exists(_path))
                return Parse(File.ReadAllText(_path));
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            // Perhaps another program only holds the file for a moment.
            _unreadable = true;
            Log.Error($"preferences cannot be read, so none are saved until the next start: {failure.Message}");
        }
        return new Content();
    }

    private Content Parse(string text)
    {
        try
        {
            // A file holding just the JSON word null deserializes to null without an exception.
            return JsonSerializer.Deserialize<Content>(text, _json) ?? new Content();
        }
        catch (JsonException failure)
        {
            Log.Error($"preferences are damaged, so they begin anew: {failure.Message}");
            // If this move fails with an exception that Read handles, saving is blocked, so the
            // damaged file is not overwritten.
            File.Move(_path, _path + ".damaged", overwrite: true);
            return new Content();
        }
    }

    private sealed class Content
    {
        public Dictionary<string, int> Integers = [];
        public Dictionary<string, float> Floats = [];
        public Dictionary<string, string> Texts = [];
    }
}
