using Newtonsoft.Json.Linq;

namespace Tessel;

/// <summary>Hook for reading a level's objects from JSON or writing them; the game's own does nothing.</summary>
public class FileSerializerProcessor
{
    public virtual bool CanProcess(Type type) => true;

    public virtual void OnBeforeSerialize(Type type, object instance) { }

    public virtual void OnAfterSerialize(Type type, object instance, JObject data) { }

    public virtual void OnBeforeDeserialize(Type type, JObject data) { }

    public virtual void OnAfterDeserialize(Type type, object instance) { }
}
