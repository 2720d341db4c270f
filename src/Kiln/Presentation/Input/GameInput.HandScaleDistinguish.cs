using System.Numerics;
using Hearth;

namespace zr;

public partial class GameInput
{
    /// <summary>Measures how far two fingers moving in opposite directions have spread.</summary>
    public class HandScaleDistinguish
    {
        private readonly Finger?[] _fingers = new Finger?[2];

        private readonly record struct Finger(int Id, Vector2 Start, Vector2 Now)
        {
            public Vector2 Way => Now - Start;
        }

        /// <summary>The fingers' distance as a multiple of that at the start of the pinch; 1 without a pinch, -1 before the first update.</summary>
        public float Scale { get; private set; } = -1;

        public void Update(IReadOnlyList<Touch> touches)
        {
            if (touches.Count != 2)
            {
                Reset();
                return;
            }

            var (first, second) = (Track(0, touches[0]), Track(1, touches[1]));
            if (first.Way == Vector2.Zero || second.Way == Vector2.Zero)
                return;
            if (Vector2.Dot(first.Way, second.Way) < 0 && first.Start != second.Start)
                Scale = Vector2.Distance(first.Now, second.Now) / Vector2.Distance(first.Start, second.Start);
            else
                Reset();
        }

        private Finger Track(int slot, Touch touch)
        {
            var finger = _fingers[slot] ?? new Finger(touch.FingerId, touch.Position, touch.Position);
            if (finger.Id == touch.FingerId)
                finger = finger with { Now = touch.Position };
            _fingers[slot] = finger;
            return finger;
        }

        private void Reset()
        {
            Array.Clear(_fingers);
            Scale = 1;
        }
    }
}
