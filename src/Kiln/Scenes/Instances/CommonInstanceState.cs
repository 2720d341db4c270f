using Behaviour = zr.instance_behaviour.Behaviour;

namespace zr;

public abstract partial class CommonInstanceState(uint id, Machine machine) : Machine.State(id, machine)
{
    public Behaviour? AddComponent(string name) => null;
    public Behaviour? GetComponent(string name) => null;
    public T? AddComponent<T>() where T : Behaviour => null;
    public T? GetComponent<T>() where T : Behaviour => null;
    public virtual string ActorNameText(Actor? actor) => "";
    public virtual bool IsFriend(Actor? actor) => false;
    public bool IsInState(uint id) => false;
}
