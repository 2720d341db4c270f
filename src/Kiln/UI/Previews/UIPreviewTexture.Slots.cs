using System.Numerics;
using Hearth;

/// <remarks>Up to 20 open previews have spots of their own, so that none shows another's object.</remarks>
public partial class UIPreviewTexture
{
    private const int SlotCount = 20;
    private const int NoSlot = -1;

    private static readonly Vector3 _firstSpot = new(0, -1000, 0);
    private static readonly Vector3 _spotDistance = new(50, 0, 0);
    private static readonly bool[] _taken = new bool[SlotCount];

    private int _slot = NoSlot;

    /// <summary>False if all slots were taken and the preview shares the first.</summary>
    private bool _ownsSlot;

    static UIPreviewTexture() => Kiln.Singletons.Register(() => Array.Clear(_taken));

    /// <summary>The shown object's position; without an object, the slot's spot.</summary>
    public Vector3 Position => mSceneObject.IsAlive() ? mSceneObject.Transform.Position : _firstSpot + _slot * _spotDistance;

    /// <summary>Takes the first free slot; slot 0 if all are taken.</summary>
    public static int GetStaticModelShowIdx()
    {
        var slot = Math.Max(0, Array.IndexOf(_taken, false));
        _taken[slot] = true;
        return slot;
    }

    public void ResetStaticModelShowIdx()
    {
        if (_ownsSlot)
            _taken[_slot] = false;
        (_slot, _ownsSlot) = (NoSlot, false);
    }

    private void TakeSlot()
    {
        _ownsSlot = _taken.Contains(false);
        _slot = GetStaticModelShowIdx();
    }
}
