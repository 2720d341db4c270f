using Hearth;

/// <summary>A grid whose later lines run in the opposite direction to the first, so that a short line starts at the far end.</summary>
[ScriptVisible]
public class LBSysBtnsLayoutGroup : GridLayoutGroup
{
    protected override bool RunsFromRight(int index, int columns) => base.RunsFromRight(index, columns) == index < columns;
}
