/*
 * Copies stored values while a tree is cloned. Copy decides by the kind of value whether to share
 * it, replace it by its mapped copy or rebuild it; for records it calls StoredFields.Copy, whose
 * compiled copier calls back into Copy for members that are not plain. Originals must be added
 * before values that refer to them are copied, or the references keep pointing to the originals.
 */
using System.Collections;

namespace Hearth;

/// <summary>Maps originals to their copies, so that references inside a copied tree point into the copy.</summary>
internal sealed class CopyMap
{
    private readonly Dictionary<EngineObject, EngineObject> _copies = [];

    public void Add(EngineObject original, EngineObject copy) => _copies.Add(original, copy);

    public EngineObject? Find(EngineObject original) => _copies.GetValueOrDefault(original);

    /// <summary>Whether values of a type can simply be assigned, because they cannot refer to the copied tree.</summary>
    public static bool IsPlain(Type type)
    {
        if (type.IsPrimitive || type.IsEnum || type == typeof(string))
            return true;
        // A struct without stored members counts as plain and is assigned whole.
        if (type.IsValueType)
            return StoredFields.Of(type).All.All(static field => IsPlain(field.Type));
        // Data assets are excluded because embedded ones need their own copy.
        return type.IsSubclassOf(typeof(Asset)) && !type.IsAssignableTo(typeof(DataAsset));
    }

    /// <summary>Copies a stored value; lists and records are copied with their contents.</summary>
    public object? Copy(object? value)
    {
        switch (value)
        {
            case null or string:
                return value;
            case EngineObject original:
                // Engine objects that are neither mapped nor embedded data stay shared.
                return Find(original) ?? (original is DataAsset { Embedded: true } data ? CopyEmbedded(data) : original);
            case Array array when IsPlain(array.GetType().GetElementType()!):
                return array.Clone();
            case Array array:
                return CopyItems(array, Array.CreateInstance(array.GetType().GetElementType()!, array.Length));
            case IList { IsFixedSize: false } list:
                return CopyItems(list, (IList)Activator.CreateInstance(list.GetType())!);
        }
        var fields = StoredFields.Of(value.GetType());
        // An object without stored members is shared, not copied.
        if (fields.All.Count == 0)
            return value;
        var copy = Activator.CreateInstance(value.GetType(), nonPublic: true)!;
        fields.Copy(value, copy, this);
        return copy;
    }

    private IList CopyItems(IList from, IList to)
    {
        for (var i = 0; i < from.Count; i++)
        {
            // Arrays already have their full length, while lists start empty and must grow.
            if (to.IsFixedSize)
                to[i] = Copy(from[i]);
            else
                to.Add(Copy(from[i]));
        }
        return to;
    }

    private DataAsset CopyEmbedded(DataAsset original)
    {
        var copy = (DataAsset)Activator.CreateInstance(original.GetType(), nonPublic: true)!;
        copy.Name = original.Name;
        copy.Embedded = true;
        // Comes before the fields are copied, so that a reference back to this asset finds the
        // copy instead of recursing endlessly.
        Add(original, copy);
        StoredFields.Of(original.GetType()).Copy(original, copy, this);
        return copy;
    }
}
