namespace zr;

/// <summary>Keeps spare records of looks, by the form that they describe.</summary>
public class PropertyFactory : Singleton<PropertyFactory>
{
    private readonly Dictionary<AvatarShowType, Stack<object>> _spares = [];

    public object GetPropertyByType(AvatarShowType type) => PopProperty(type);

    /// <summary>The record that was recycled last, with its old contents, or a new one.</summary>
    public object PopProperty(AvatarShowType type) =>
        _spares.TryGetValue(type, out var spares) && spares.TryPop(out var spare) ? spare : CreateProperty(type);

    public object CreateProperty(AvatarShowType type) => type == AvatarShowType.MECHA ? new MechaProperty() : new AvatarProperty();

    public void RecycleProperty(AvatarShowType type, object property)
    {
        if (!_spares.TryGetValue(type, out var spares))
            _spares[type] = spares = [];
        spares.Push(property);
    }
}
