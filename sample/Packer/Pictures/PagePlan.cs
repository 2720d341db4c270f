namespace Packer.Pictures;

/// <summary>Finds places for rectangles on pages whose sides are powers of two.</summary>
internal static class PagePlan
{
    private const int LargestSide = 2048;

    /// <summary>Page and lower left corner of every rectangle, and the sizes of the pages.</summary>
    public static (int Page, int X, int Y)[] Place((int Width, int Height)[] sizes, out List<(int Width, int Height)> pages)
    {
        pages = [];
        var places = new (int Page, int X, int Y)[sizes.Length];
        // Tall rectangles go first, so that the rows fill well.
        var left = Enumerable.Range(0, sizes.Length).OrderByDescending(i => sizes[i].Height).ThenByDescending(i => sizes[i].Width).ToList();
        while (left.Count > 0)
        {
            var page = pages.Count;
            var placed = FillSmallest([.. left.Select(i => sizes[i])], out var size);
            if (placed.Length == 0)
                throw new PackMistake($"a picture is larger than {LargestSide} pixels");
            for (var i = 0; i < placed.Length; i++)
                places[left[i]] = (page, placed[i].X, placed[i].Y);
            left.RemoveRange(0, placed.Length);
            pages.Add(size);
        }
        return places;
    }

    /// <summary>Tries ever larger pages until all fit; the largest takes as many as it can.</summary>
    private static (int X, int Y)[] FillSmallest((int Width, int Height)[] sizes, out (int Width, int Height) page)
    {
        page = (64, 64);
        while (true)
        {
            var placed = FillRows(sizes, page);
            if (placed.Length == sizes.Length || page == (LargestSide, LargestSide))
                return placed;
            page = page.Width > page.Height ? (page.Width, page.Height * 2) : (page.Width * 2, page.Height);
        }
    }

    private static (int X, int Y)[] FillRows((int Width, int Height)[] sizes, (int Width, int Height) page)
    {
        var placed = new List<(int X, int Y)>();
        var (x, y, rowHeight) = (0, 0, 0);
        foreach (var (width, height) in sizes)
        {
            if (x + width > page.Width)
                (x, y, rowHeight) = (0, y + rowHeight, 0);
            if (width > page.Width || y + height > page.Height)
                break;
            placed.Add((x, y));
            x += width;
            rowHeight = Math.Max(rowHeight, height);
        }
        return [.. placed];
    }
}
