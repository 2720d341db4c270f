using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace JsonEx;

/// <summary>Lets listeners choose which properties of a type are written and read.</summary>
public class ContractResolverFilter : DefaultContractResolver
{
    public delegate void PropertiesFilter(ref IList<JsonProperty> properties);

    public event PropertiesFilter? PropertiesFilterEvent;

    protected override IList<JsonProperty> CreateProperties(Type type, MemberSerialization memberSerialization)
    {
        var properties = base.CreateProperties(type, memberSerialization);
        PropertiesFilterEvent?.Invoke(ref properties);
        return properties;
    }
}
