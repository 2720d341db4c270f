using System.Runtime.InteropServices;

namespace Hearth;

/// <summary>The running renderers, each with the bounds and layer by which cameras select.</summary>
/// <remarks>Bounds and layers are stored side by side, so that cameras need not access unseen renderers.</remarks>
internal sealed class RendererList
{
    private readonly List<Entry> _entries = [];
    private readonly List<Renderer> _stopped = [];

    public int Count => _entries.Count;

    /// <summary>The layers of all renderers at the last <see cref="Measure"/>.</summary>
    public int UsedLayers { get; private set; }

    public ref Entry this[int index] => ref CollectionsMarshal.AsSpan(_entries)[index];

    /// <summary>Adds a renderer, which stays while it is enabled and active.</summary>
    public void Add(Renderer renderer)
    {
        if (renderer.Place >= 0)
            return;
        renderer.Place = _entries.Count;
        _entries.Add(new Entry(renderer));
    }

    /// <summary>Refreshes boxes and layers that may have changed, drops stopped renderers and marks the rest unseen.</summary>
    public void Measure()
    {
        var entries = CollectionsMarshal.AsSpan(_entries);
        var kept = 0;
        UsedLayers = 0;
        for (var i = 0; i < entries.Length; i++)
        {
            if (i + Prefetch.Lead < entries.Length && entries[i + Prefetch.Lead].Moves)
                Prefetch.Of(entries[i + Prefetch.Lead].Space, isLarge: true);
            ref var entry = ref entries[i];
            if (entry.IsOld && !entry.Renderer.IsRunning)
            {
                Drop(entry);
                continue;
            }
            entry.Measure();
            UsedLayers |= entry.LayerBit;
            if (kept < i)
            {
                entries[kept] = entry;
                entry.Renderer.Place = kept;
            }
            kept++;
        }
        CollectionsMarshal.SetCount(_entries, kept);
    }

    /// <summary>Lists renderers that have left or entered the view since the last call.</summary>
    public void TakeChanges(List<Renderer> gone, List<Renderer> come)
    {
        gone.AddRange(_stopped);
        _stopped.Clear();
        foreach (ref var entry in CollectionsMarshal.AsSpan(_entries))
        {
            if (entry.IsSeen != entry.WasSeen)
                (entry.IsSeen ? come : gone).Add(entry.Renderer);
            entry.WasSeen = entry.IsSeen;
        }
    }

    private void Drop(in Entry entry)
    {
        entry.Renderer.Place = -1;
        if (entry.WasSeen)
            _stopped.Add(entry.Renderer);
    }

    /// <summary>A listed renderer; it is on no layer until measured.</summary>
    internal struct Entry(Renderer renderer)
    {
        public readonly Renderer Renderer = renderer;
        public Bounds Bounds;
        public int LayerBit;

        /// <summary>Whether the renderer has reported a change.</summary>
        public bool IsOld = true;

        public bool IsSeen;
        public bool WasSeen;

        /// <summary>Animator of the figure that the renderer belongs to.</summary>
        public Animator? Animator;

        /// <summary>Whether the renderer's box is measured in each frame.</summary>
        public bool Moves;

        /// <summary>The object with which the box moves; null = only the renderer knows its box.</summary>
        public Transform? Space;

        private Bounds _boxInSpace;

        /// <summary>Accesses the renderer itself only if necessary, since most of the time would go into waiting for its memory.</summary>
        public void Measure()
        {
            IsSeen = false;
            if (IsOld)
                ReadRenderer();
            else if (!Moves)
                return;
            var box = Space is null ? Renderer.Bounds : _boxInSpace.Transformed(Space.LocalToWorld);
            // Copied in two parts, because the processor takes longer to copy a whole box that was just written in parts.
            (Bounds.Center, Bounds.Size) = (box.Center, box.Size);
        }

        private void ReadRenderer()
        {
            IsOld = false;
            (LayerBit, Animator) = (Renderer.LayerBit, Renderer.Animator);
            (Moves, Space, _boxInSpace) = (Renderer.Moves, Renderer.Space, Renderer.OwnBounds);
        }
    }
}
