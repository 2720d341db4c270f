namespace zr;

/// <summary>Letters of the command buttons.</summary>
public class DBCommandList
{
    /// <summary>A command, by the letter of its button.</summary>
    public enum OPFlag
    {
        OP_None = 0,
        OP_A, OP_B, OP_C, OP_D, OP_E, OP_F, OP_G, OP_H, OP_I, OP_J, OP_K, OP_L, OP_M,
        OP_O, OP_P, OP_Q, OP_R, OP_S, OP_T, OP_U,
    }

    public static OPFlag BtnToOPFlag(uint btn) => btn <= (uint)OPFlag.OP_U ? (OPFlag)btn : OPFlag.OP_None;
}
