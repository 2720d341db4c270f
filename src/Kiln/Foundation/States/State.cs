using System.Globalization;
using Hearth;

namespace zr;

public partial class Machine
{
    /// <summary>A state: its transitions, its callbacks and its links in the active chain.</summary>
    [ScriptVisible]
    public class State
    {
        public delegate void StateFunction(State state);

        private readonly Dictionary<uint, State> _transitions = [];
        private uint _id;

        /// <summary>The state whose child chain this one belongs to; a transition never leaves that level.</summary>
        private State? _owner;
        private State? _parent;
        private State? _child;
        private StateFunction? _onEnter;
        private StateFunction? _onUpdate;
        private StateFunction? _onExit;

        public State(uint id, Machine machine) : this(id, machine, null) { }

        public State(uint id, Machine machine, State? owner) => Reset(id, machine, owner);

        public string Name => _id.ToString(CultureInfo.InvariantCulture);

        /// <summary>Seconds of game time since the state was entered.</summary>
        public float StateTime { get; private set; }

        public void Reset(uint id, Machine machine, State? owner)
        {
            Release();
            _id = id;
            _owner = owner;
            machine.AddState(this);
        }

        public uint GetID() => _id;

        public State? GetOwner() => _owner;

        public State? GetParent() => _parent;

        public State? GetChild() => _child;

        public void SetChild(State s)
        {
            s._parent = this;
            _child = s;
        }

        /// <summary>The first mapping of an event wins.</summary>
        public void AddTransition(uint e, State s) => _transitions.TryAdd(e, s);

        public State? React(uint e) => _transitions.GetValueOrDefault(e);

        public void SetEnterFunction(StateFunction? f) => _onEnter = f;

        public void SetUpdateFunction(StateFunction? f) => _onUpdate = f;

        public void SetExitFunction(StateFunction? f) => _onExit = f;

        public virtual void Enter(params object?[] param)
        {
            StateTime = 0;
            _onEnter?.Invoke(this);
            _child?.Enter(param);
        }

        /// <summary>Does not exit the child states.</summary>
        public virtual void Exit() => _onExit?.Invoke(this);

        public virtual void Update()
        {
            StateTime += Application.Clock.Delta;
            _onUpdate?.Invoke(this);
            _child?.Update();
        }

        public void Release()
        {
            _owner = _parent = _child = null;
            _onEnter = _onUpdate = _onExit = null;
            _transitions.Clear();
        }

        public virtual void Destroy() => Release();
    }
}
