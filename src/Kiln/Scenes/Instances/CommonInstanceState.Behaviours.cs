using zr.instance_behaviour;

namespace zr;

public abstract partial class CommonInstanceState
{
    /// <summary>The only classes that a name from a script can stand for.</summary>
    private static readonly Dictionary<string, Type> _compiledKinds = typeof(Behaviour).Assembly.GetTypes()
        .Where(type => type.IsSubclassOf(typeof(Behaviour)) && type.Namespace == typeof(Behaviour).Namespace && type.GetConstructor([]) != null)
        .ToDictionary(type => type.Name);

    /// <summary>In the order in which their names were first added, which is that of every pass over them.</summary>
    protected OrderedDictionary<string, Behaviour> Behaviours { get; } = [];

    /// <summary>Makes the compiled behaviour of that name, or else the scripted one; none when there is neither.</summary>
    public virtual Behaviour? AddComponent(string name) => Register(name, MakeCompiled(name) ?? LuaBehaviour.Find(name));

    public T? AddComponent<T>() where T : Behaviour => AddComponent(typeof(T).Name) as T;

    public Behaviour? GetComponent(string name) => Behaviours.TryGetValue(name, out var behaviour) ? behaviour : null;

    public T? GetComponent<T>() where T : Behaviour => GetComponent(typeof(T).Name) as T;

    protected static Behaviour? MakeCompiled(string name) =>
        _compiledKinds.TryGetValue(name, out var kind) ? (Behaviour?)Activator.CreateInstance(kind) : null;

    /// <summary>Where a derived state adds its behaviours.</summary>
    protected virtual void InitBehaviours() { }

    protected Behaviour? Register(string name, Behaviour? behaviour)
    {
        if (behaviour == null)
            return null;
        behaviour.Instance = this;
        return Behaviours[name] = behaviour;
    }

    /// <summary>One that fails is logged and keeps no other from its turn.</summary>
    private void TellBehaviours(Action<Behaviour> hook)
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
