/*
 * Builds the visible part of the tree from scratch on each call of Expand. It empties the content,
 * places the nodes one after another along a shared cursor, descends into the nodes whose indexes
 * match, and finally runs the click callbacks of the chosen ones. Fill Nodes and set ContentObject
 * before the first call. Node clicks come back to Expand, so it can run inside a node's Click.
 */
using System.Numerics;
using Hearth;

/// <summary>Lays out a tree of up to three levels in one line; every change creates all items again.</summary>
[ScriptVisible]
public partial class UIExpandScrollView : Behaviour
{
    public enum EStyle { Horizontal, Vertical }

    [Stored] public SceneObject? ContentObject;
    [Stored] public EStyle Style = EStyle.Vertical;
    public List<FirstClassNode> Nodes = [];
    public int CurrentExpandFirstIndex;
    public int CurrentExpandSecondIndex;
    public int CurrentExpandThirdIndex;

    /// <summary>
    /// Distance from the start of the list for the next placement; it is shared by all levels, so
    /// the order of the Place calls decides the layout.
    /// </summary>
    private int _cursor;

    /// <summary>Nodes are expanded by their <c>Index</c>, but chosen by their position in the list.</summary>
    public void Expand(int first, int second = -1, int third = -1)
    {
        (CurrentExpandFirstIndex, CurrentExpandSecondIndex, CurrentExpandThirdIndex, _cursor) = (first, second, third, 0);
        var content = ContentObject!.Transform;
        while (content.ChildCount > 0)
        {
            var item = content.GetChild(content.ChildCount - 1);
            // Detaching lowers ChildCount at once, so the loop ends even if destruction is
            // delayed.
            item.SetParent(null);
            Destroy(item.SceneObject);
        }

        for (var i = 0; i < Nodes.Count; i++)
        {
            var node = Nodes[i];
            Place(node, i > 0 ? node.SelfHeight + node.Offset : 0);
            if (node.Index == first)
                LayOutChildren(node);
        }

        var entries = Nodes.FindLast(node => node.Index == first)?.Nodes;
        var chosenThird = entries?.FindLast(node => node.Index == second)?.Nodes.ElementAtOrDefault(third);
        // A second of -1 chooses nothing. A node that is being clicked is skipped, since its own
        // Click runs the callback after this layout.
        if (entries?.ElementAtOrDefault(second) is { } chosen && chosen != SecondClassNode.CurrentClick)
            chosen.Select();
        chosenThird?.OnItemClicked();
    }

    private static int HalfStep(Node node) => node.SelfHeight / 2 + node.Offset;

    /// <summary>
    /// Distance between centres. With a parent of 40, a gap of 5 and children of 30, the first
    /// child is 20 + 5 + 15 = 40 away and the next 35.
    /// </summary>
    private static int StepTo(Node child, int place, Node parent) =>
        place > 0 ? child.SelfHeight + child.Offset : HalfStep(parent) + child.SelfHeight / 2;

    private void LayOutChildren(FirstClassNode parent)
    {
        for (var i = 0; i < parent.Nodes.Count; i++)
        {
            var node = parent.Nodes[i];
            Place(node, StepTo(node, i, parent));
            if (node.Index == CurrentExpandSecondIndex)
                LayOutChildren(node);
        }

        FirstClassNode.CurrentExpand = parent;
        // Runs once the children are placed, so the callback can use their objects.
        if (parent.ExpandCallback is { } tell)
            Guard.Run(tell);
        FirstClassNode.CurrentExpand = null;
    }

    private void LayOutChildren(SecondClassNode parent)
    {
        for (var i = 0; i < parent.Nodes.Count; i++)
            Place(parent.Nodes[i], StepTo(parent.Nodes[i], i, parent));
        // Corrects for the next sibling, whose step assumes a predecessor of the parent's size.
        // With a parent of 40, a last child of 20 and gaps of 5, the cursor goes back 10; the
        // sibling's step of 45 then ends 35 past the child's centre, which is 10 + 5 + 20.
        if (parent.Nodes.Count > 0)
            _cursor += HalfStep(parent.Nodes[^1]) - HalfStep(parent);
        SecondClassNode.CurrentExpand = parent;
        if (parent.ExpandCallback is { } tell)
            Guard.Run(tell);
        SecondClassNode.CurrentExpand = null;
    }

    private void Place(Node node, int step)
    {
        _cursor += step;
        node.MakeUIObject(ContentObject!.Transform)?.Transform.LocalPosition =
            Style == EStyle.Horizontal ? new Vector3(_cursor, 0, 0) : new Vector3(0, -_cursor, 0);
    }
}
