using System.Numerics;
using Hearth;

/// <summary>Plays a sheet of pictures round and round on the renderer's common material, row by row from the top.</summary>
public class PlayUV : Behaviour
{
    private const float FirstDelay = 0.02f;

    [Stored] public int tileX;
    [Stored] public int tileY;

    /// <summary>Seconds for each picture.</summary>
    [Stored] public float perTime;

    [Stored] public string texName = "_MainTex";

    private (int Columns, int Rows) _sheet;
    private int _next;

    // The counts and the time hold from the next Begin on, the name from the next picture on.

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
