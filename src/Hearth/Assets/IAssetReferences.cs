namespace Hearth;

/// <summary>What one bundle member refers to, found in the open bundles and the built-in resources.</summary>
public interface IAssetReferences
{
    /// <param name="reference">"asset path" or "asset path#member"; a leading "builtin:" means a built-in resource.</param>
    /// <returns>None, after one error, when it is not there or of another class.</returns>
    EngineObject? Find(string reference, Type type);

    T? Find<T>(string reference) where T : EngineObject => (T?)Find(reference, typeof(T));

    /// <summary>Logs a fault of the member that is skipped, with the member's name.</summary>
    void Report(string fault);
}
