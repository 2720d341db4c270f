using zr.instance_behaviour;

namespace zr;

public abstract partial class CommonInstanceState
{
    /// <summary>The compiled behaviours that a script can add, by class name.</summary>
    private static readonly Dictionary<string, Type> _compiledKinds = typeof(Behaviour).Assembly.GetTypes()
        .Where(type => type.IsSubclassOf(typeof(Behaviour)) && type.Namespace == typeof(Behaviour).Namespace && type.GetConstructor([]) != null)
        .ToDictionary(type => type.Name);

    /// <summary>Behaviours in the order in which their names were first added; they are always called in this order.</summary>
    protected OrderedDictionary<string, Behaviour> Behaviours { get; } = [];

    /// <summary>Creates the compiled behaviour with this name, or else the scripted one; null if there is neither.</summary>
    public virtual Behaviour? AddComponent(string name) => Register(name, MakeCompiled(name) ?? LuaBehaviour.Find(name));

    public T? AddComponent<T>() where T : Behaviour => AddComponent(typeof(T).Name) as T;

    public Behaviour? GetComponent(string name) => Behaviours.TryGetValue(name, out var behaviour) ? behaviour : null;

    public T? GetComponent<T>() where T : Behaviour => GetComponent(typeof(T).Name) as T;

    protected static Behaviour? MakeCompiled(string name) =>
        _compiledKinds.TryGetValue(name, out var kind) ? (Behaviour?)Activator.CreateInstance(kind) : null;

    /// <summary>Derived states add their behaviours here.</summary>
    protected virtual void InitBehaviours() { }

    protected Behaviour? Register(string name, Behaviour? behaviour)
    {
        if (behaviour == null)
            return null;
        behaviour.Instance = this;
        return Behaviours[name] = behaviour;
    }

    /// <summary>A behaviour that fails is logged, and the others still get their turn.</summary>
    private void CallBehaviours(Action<Behaviour> hook)
    {
        for (var i = 0; i < Behaviours.Count; i++)
        {
            var (name, behaviour) = Behaviours.GetAt(i);
            try
            {
                hook(behaviour);
            }
            catch (Exception failure)
            {
                GameDebug.LogException(name, failure);
            }
        }
    }
}
