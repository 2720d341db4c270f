/*
 * Defines the three levels of the tree that UIExpandScrollView lays out. The view calls
 * MakeUIObject for a node whenever it is to be shown, and a click goes through Click, which may
 * ask the view for a new layout before it runs the node's callback. Callbacks take no arguments,
 * so they find their node in the static fields. Whoever builds the tree has to set the indexes and
 * the links to the view and the parent.
 */
using System.Numerics;
using Hearth;

public partial class UIExpandScrollView
{
    /// <summary>A node of any level. While one of its callbacks runs, a static field of its class refers to it.</summary>
    [ScriptVisible]
    public abstract class Node
    {
        /// <summary>
        /// Size along the layout direction, thus a width in a horizontal list. The view relies on
        /// this number and does not measure the object.
        /// </summary>
        public int SelfHeight;
        /// <summary>
        /// Gap before this node when it follows a sibling; an expanded parent's Offset is also the
        /// gap before its first child.
        /// </summary>
        public int Offset = 5;
        public int Index;
        public object? Param;
        public SceneObject? UIItemTemplateObject;
        /// <summary>
        /// Replaced at each layout that shows the node. After its branch is collapsed it still
        /// refers to the destroyed object, so check that it is alive.
        /// </summary>
        public SceneObject? UIItemObject;
        public UIExpandScrollView? ParentExpandScrollView;
        public Action? ClickedCallback;
        public Action? SpawnCallback;

        public void NotifyClicked() => OnItemClicked();

        public void OnItemClicked() => Click(toggles: true);

        /// <summary>
        /// Lets the view run the callback from within Expand. Toggling there would close the branch
        /// that has just been opened.
        /// </summary>
        internal void Select() => Click(toggles: false);

        internal SceneObject? MakeUIObject(Transform content)
        {
            // The view has already moved its cursor, so a node without a template leaves an empty
            // space.
            if (!UIItemTemplateObject.IsAlive())
                return null;
            MarkSpawn(true);
            UIItemObject = Clone(UIItemTemplateObject, content);
            UIItemObject.SetActive(true);
            (UIItemObject.Transform.LocalScale, UIItemObject.Transform.LocalPosition) = (Vector3.One, Vector3.Zero);
            if (SpawnCallback is { } fill)
                Guard.Run(fill);
            MarkSpawn(false);
            return UIItemObject;
        }

        private protected abstract void MarkSpawn(bool running);

        private protected abstract void MarkClick(bool running);

        private protected virtual void Toggle() { }

        private void Click(bool toggles)
        {
            // Marked before Toggle, because Expand compares the chosen node with this mark to
            // avoid running its callback a second time.
            MarkClick(true);
            if (toggles)
                Toggle();
            // Marked again, since the new layout may have selected a node and cleared the mark.
            MarkClick(true);
            // Runs after the toggle, so the callback meets the new layout and its new objects.
            if (ClickedCallback is { } tell)
                Guard.Run(tell);
            MarkClick(false);
        }
    }

    [ScriptVisible]
    public class FirstClassNode : Node
    {
        public static FirstClassNode? CurrentSpawn;
        public static FirstClassNode? CurrentClick;
        public static FirstClassNode? CurrentExpand;

        public List<SecondClassNode> Nodes = [];
        public Action? ExpandCallback;

        public void Expand() => ParentExpandScrollView?.Expand(Index);

        /// <summary>
        /// -1 matches no node as long as indexes start at 0, so all branches close.
        /// </summary>
        public void Retract() => ParentExpandScrollView?.Expand(-1);

        public bool IsExpanding() => ParentExpandScrollView?.CurrentExpandFirstIndex == Index;

        /// <summary>
        /// Clicking node 2 calls Expand(2) while it is closed and Expand(-1) while it is open.
        /// </summary>
        private protected override void Toggle() => ParentExpandScrollView?.Expand(IsExpanding() ? -1 : Index);

        private protected override void MarkSpawn(bool running) => CurrentSpawn = running ? this : null;

        private protected override void MarkClick(bool running) => CurrentClick = running ? this : null;
    }

    [ScriptVisible]
    public class SecondClassNode : Node
    {
        public static SecondClassNode? CurrentSpawn;
        public static SecondClassNode? CurrentClick;
        public static SecondClassNode? CurrentExpand;

        public List<ThirdClassNode> Nodes = [];
        public FirstClassNode? Parent;
        public Action? ExpandCallback;

        /// <summary>
        /// Parent must be set once the node has a view; without a view the arguments are not
        /// evaluated.
        /// </summary>
        public void Expand() => ParentExpandScrollView?.Expand(Parent!.Index, Index);

        public void Retract() => ParentExpandScrollView?.Expand(Parent!.Index);

        public bool IsExpanding() => ParentExpandScrollView?.CurrentExpandSecondIndex == Index;

        private protected override void Toggle()
        {
            // A node without children changes no layout; its click just runs the callback.
            if (Nodes.Count > 0)
                ParentExpandScrollView?.Expand(Parent!.Index, IsExpanding() ? -1 : Index);
        }

        private protected override void MarkSpawn(bool running) => CurrentSpawn = running ? this : null;

        private protected override void MarkClick(bool running) => CurrentClick = running ? this : null;
    }

    [ScriptVisible]
    public class ThirdClassNode : Node
    {
        public static ThirdClassNode? CurrentSpawn;
        public static ThirdClassNode? CurrentClick;

        public SecondClassNode? Parent;

        private protected override void MarkSpawn(bool running) => CurrentSpawn = running ? this : null;

        private protected override void MarkClick(bool running) => CurrentClick = running ? this : null;
    }
}
