using System.Numerics;
using Hearth;

/// <summary>Loops through a sheet of pictures on the renderer's shared material, row by row from the top.</summary>
public class PlayUV : Behaviour
{
    private const float FirstDelay = 0.02f;

    [Stored] public int tileX;
    [Stored] public int tileY;

    /// <summary>Seconds per picture.</summary>
    [Stored] public float perTime;

    [Stored] public string texName = "_MainTex";

    private (int Columns, int Rows) _sheet;
    private int _next;

    // Counts and time take effect at the next Begin, the name at the next picture.

    public int TileX { set => tileX = value; }

    public int TileY { set => tileY = value; }

    public float PerTime { set => perTime = value; }

    public string TexName { set => texName = value; }

    public void Begin()
    {
        Stop();
        _sheet = (tileX, tileY);
        CallRepeatedly(nameof(ShowNext), FirstDelay, perTime);
    }

    public void Stop() => CancelCall(nameof(ShowNext));

    protected override void OnStart() => Begin();

    private void ShowNext()
    {
        var (columns, rows) = _sheet;
        if (columns < 1 || rows < 1)
            return;
        if (_next >= columns * rows)
            _next = 0;
        var size = new Vector2(1f / columns, 1f / rows);
        var material = GetComponent<Renderer>()?.SharedMaterial;
        material?.SetTextureScale(texName, size);
        material?.SetTextureOffset(texName, size * new Vector2(_next % columns, rows - _next / columns - 1));
        _next++;
    }
}
