using Hearth;

/// <summary>A grid whose later lines run the other way than the first, so that a short one keeps to the far end.</summary>
[ScriptVisible]
public class LBSysBtnsLayoutGroup : GridLayoutGroup
{
    protected override bool RunsFromRight(int index, int columns) => base.RunsFromRight(index, columns) == index < columns;
}
