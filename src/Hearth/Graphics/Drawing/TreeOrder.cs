/*
 * Orders two transforms by lifting the deeper one to the other's depth, then both until they share
 * a parent.
 */
namespace Hearth;

/// <summary>Compares positions in the scene tree: parents come before children, siblings keep their order.</summary>
internal static class TreeOrder
{
    public static int Compare(Transform a, Transform b)
    {
        var (depthA, depthB) = (DepthOf(a), DepthOf(b));
        var deeper = depthA - depthB;
        for (; depthA > depthB; depthA--)
            a = a.Parent!;
        for (; depthB > depthA; depthB--)
            b = b.Parent!;
        // One contains the other, or both are the same: depths 3 and 1 give 2, so the descendant
        // follows.
        if (a == b)
            return deeper;
        // Ends at the latest with two roots, whose parents are both null.
        while (a.Parent != b.Parent)
            (a, b) = (a.Parent!, b.Parent!);
        return a.SiblingIndex - b.SiblingIndex;
    }

    private static int DepthOf(Transform transform)
    {
        var depth = 0;
        for (var above = transform.Parent; above is not null; above = above.Parent)
            depth++;
        return depth;
    }
}
