namespace Hearth;

/// <summary>Finds the assets that one bundle member refers to.</summary>
public interface IAssetReferences
{
    /// <param name="reference">"asset path" or "asset path#member"; a leading "builtin:" means a built-in resource.</param>
    /// <returns>Null, with an error logged, if the asset is missing or of another class.</returns>
    EngineObject? Find(string reference, Type type);

    T? Find<T>(string reference) where T : EngineObject => (T?)Find(reference, typeof(T));

    /// <summary>Logs a fault in the member, with its name; the faulty part is skipped.</summary>
    void Report(string fault);
}
