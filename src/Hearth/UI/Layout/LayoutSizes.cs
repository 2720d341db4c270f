/*
 * Merges the requests of an object's usable layout elements into one minimum, preferred and
 * flexible size. Three separate Best values collect them, so the minimum may come from one
 * component and the preferred size from another.
 */
namespace Hearth;

/// <summary>Sizes that an object requests along one axis (0 = width, 1 = height).</summary>
internal readonly record struct LayoutSizes(float Min, float Preferred, float Flexible)
{
    public static LayoutSizes Of(SceneObject target, int axis)
    {
        var min = new Best(0);
        var preferred = new Best(0);
        var flexible = new Best(0);
        var components = target.Components;
        for (var i = 0; i < components.Count; i++)
        {
            if (components[i] is not ILayoutElement element || !components[i].IsUsable)
                continue;
            var priority = element.LayoutPriority;
            min.Offer(axis == 0 ? element.MinWidth : element.MinHeight, priority);
            preferred.Offer(axis == 0 ? element.PreferredWidth : element.PreferredHeight, priority);
            flexible.Offer(axis == 0 ? element.FlexibleWidth : element.FlexibleHeight, priority);
        }
        // Keeps the preferred size from falling below the minimum: 60 and 40 give 60 and 60.
        return new LayoutSizes(min.Value, Math.Max(min.Value, preferred.Value), flexible.Value);
    }

    private struct Best(float value)
    {
        /// <summary>
        /// The lowest possible start lets the first non-negative offer replace the initial value,
        /// whatever its priority.
        /// </summary>
        private int _priority = int.MinValue;

        public float Value { get; private set; } = value;

        public void Offer(float value, int priority)
        {
            if (value < 0 || priority < _priority)
                return;
            // Offers of 30 and 50 at priority 0 give 50; a later 20 at priority 1 replaces it.
            Value = priority > _priority ? value : Math.Max(Value, value);
            _priority = priority;
        }
    }
}
