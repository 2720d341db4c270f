using System.Numerics;
using Hearth;

namespace zr.ui.wui;

/// <summary>A picture that the player scratches off; reports when little enough of it is left.</summary>
[ScriptVisible]
public class ScratchImage4Drag : Behaviour, IDragHandler, IBeginDragHandler
{
    public delegate void PixelRemainTrigger(PointerEvent eventData);

    /// <summary>An object that follows the pointer, such as a coin.</summary>
    [Stored] public RectTransform? dragTargetGo;

    /// <summary>The rectangle in which the pointer's position is measured.</summary>
    [Stored] public RectTransform? transTargetGo;
    [Stored] public bool dragSelf;

    /// <summary>Used by scripts.</summary>
    [Stored] public bool whenStarAndEndDragSetSibling;

    /// <summary>Share of the picture that is left when <see cref="OnDrag4Trigger"/> is first raised.</summary>
    [Stored] public float RemainPercentWarnign = 0.25f;

    /// <summary>The colour of scratched pixels.</summary>
    [Stored] public Color mask = new(1, 1, 1, 0);

    /// <summary>Size of the picture, in canvas units.</summary>
    [Stored] public int texWidth = 1024;
    [Stored] public int texHeight = 1024;

    /// <summary>Width of a stroke, in pixels of the picture.</summary>
    [Stored] public float round;

    private Texture? _picture;
    private Color32[] _clean = [];

    /// <summary>Raised for every movement once no more than <see cref="RemainPercentWarnign"/> is left.</summary>
    public event PixelRemainTrigger? OnDrag4Trigger;
    public event PixelRemainTrigger? OnDrag4Begin;

    public void OnBeginDrag(PointerEvent pointer) => OnDrag4Begin?.Invoke(pointer);

    public void OnDrag(PointerEvent pointer)
    {
        if (!dragSelf || _picture is null || !transTargetGo.IsAlive()
            || !transTargetGo.ScreenToLocal(pointer.Position, pointer.EnterCamera, out var point))
            return;
        if (dragTargetGo.IsAlive())
            dragTargetGo.Transform.LocalPosition = new Vector3(point, 0);
        var x = (int)((point.X + texWidth / 2) / texWidth * _picture.Width);
        var y = (int)((point.Y + texHeight / 2) / texHeight * _picture.Height);
        Scratch(_picture, x, y);
        _picture.Apply();
        if (GetAllPoint() <= (int)(RemainPercentWarnign * _clean.Length))
            OnDrag4Trigger?.Invoke(pointer);
    }

    /// <summary>Counts the pixels that are not scratched yet.</summary>
    public int GetAllPoint()
    {
        var count = 0;
        var pixels = _picture?.Pixels ?? [];
        for (var i = 0; i < pixels.Length; i++)
            if (pixels[i] == _clean[i])
                count++;
        return count;
    }

    /// <summary>Restores the whole picture.</summary>
    public void ResetImg()
    {
        if (_picture is null)
            return;
        _clean.CopyTo(_picture.Pixels, 0);
        _picture.Apply();
    }

    protected override void OnStart()
    {
        if (GetComponent<RawImage>() is not { Texture: { } source } image)
            return;
        _clean = [.. source.Pixels];
        _picture = new Texture(source.Width, source.Height);
        image.Texture = _picture;
        ResetImg();
    }

    protected override void OnDestroyed()
    {
        OnDrag4Trigger = null;
        Destroy(_picture);
    }

    /// <summary>Scratches a square around a point. Near an edge of the picture, the square is smaller.</summary>
    private void Scratch(Texture picture, int x, int y)
    {
        for (var i = 0; i < round * 0.5f; i++)
        {
            for (var k = 0; k < round * 0.5f; k++)
            {
                if (x - i < 0 || x + i >= picture.Width || y - k < 0 || y + k >= picture.Height)
                    continue;
                Color32 color = mask;
                picture.Pixels[(y + k) * picture.Width + x + i] = color;
                picture.Pixels[(y - k) * picture.Width + x + i] = color;
                picture.Pixels[(y + k) * picture.Width + x - i] = color;
                picture.Pixels[(y - k) * picture.Width + x - i] = color;
            }
        }
    }
}
