using zr.instance_behaviour;

namespace zr;

public class CommonLuaInstanceState(uint id, Machine machine) : CommonInstanceState(id, machine)
{
    public BossBehaviour? DataBossBehaviour { get; private set; }
    public DropBehaviour? DropBehaviour { get; private set; }
}
