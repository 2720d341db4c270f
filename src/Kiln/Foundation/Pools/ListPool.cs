using System.Numerics;
using Hearth;
using Kiln;

namespace KilnEngine;

/// <summary>Temporary lists by element type, for the length of one call; main thread only.</summary>
public static class Pool<T>
{
    public static class List
    {
        /// <summary>Above this many lent lists of one type, an error is logged: some were never returned.</summary>
        private const int MostLent = 100;

        private static readonly Queue<List<T>> _free = new();

        static List() => Singletons.Register(Reset);

        /// <summary>Lists lent and not yet returned.</summary>
        public static int Count { get; set; }

        public static List<T> New() => New(0);

        public static List<T> New(int capacity)
        {
            if (++Count > MostLent)
                Log.Error($"{DateTime.Now}\t超预设容量！{typeof(T).FullName}");

            var list = _free.TryDequeue(out var free) ? free : [];
            if (list.Capacity < capacity)
                list.Capacity = (int)BitOperations.RoundUpToPowerOf2((uint)capacity);
            return list;
        }

        public static void Free(List<T> list)
        {
            if (--Count < 0)
                throw new InvalidOperationException(typeof(T).FullName);

            list.Clear();
            _free.Enqueue(list);
        }

        private static void Reset()
        {
            Count = 0;
            _free.Clear();
        }
    }
}
