namespace zr;

/// <summary>An amount of one kind of money.</summary>
[Hearth.ScriptVisible]
public class Money
{
    public ushort Type;
    public ulong Num;
}
