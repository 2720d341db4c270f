using Hearth;

namespace zr.ui.wui;

/// <summary>A life bar in layers, for lives too long for one bar. The layers have five colours, and each covers the one below.</summary>
/// <remarks>After a blow the front jumps to the new value and a trail drains down to it; healing fills the front.</remarks>
internal sealed class LayeredLifeBar
{
    private const int ColourCount = 5;

    /// <summary>Share of a layer that the bars move per frame: within the target layer, and on the way to that layer.</summary>
    private const float SlowStep = 0.01f;
    private const float FastStep = 6 * SlowStep;

    private readonly Sprite?[] _colours = new Sprite?[ColourCount];
    private readonly Slider? _front;
    private readonly Slider? _trail;
    private readonly Image? _fill;
    private readonly Image? _layerBelow;
    private readonly Label? _count;

    private int _layers;
    private long _fullLife;
    private long _lifeOfLayer = 1;

    /// <summary>Layers are counted from 0 at the bottom.</summary>
    private int _shownLayer;
    private int _targetLayer;
    private float _targetFill;

    public LayeredLifeBar(SceneObject? panel)
    {
        _front = panel.FindPart<Slider>("ForegroundSlider");
        _trail = panel.FindPart<Slider>("AlphaSlider");
        _fill = _front.FindPart<Image>("Fill");
        _layerBelow = panel.FindPart<Image>("HpBarBgImage");
        _count = panel.FindPart<Label>("HpBarCountText");
        for (var i = 0; i < ColourCount; i++)
        {
            var holder = panel.FindPart<Image>($"HpImage{i + 1}");
            holder.SetShown(false);
            _colours[i] = holder?.Sprite;
        }
    }

    private float Front
    {
        get => _front?.Value ?? 0;
        set => _front?.Value = value;
    }

    private float Trail
    {
        get => _trail?.Value ?? 0;
        set => _trail?.Value = value;
    }

    /// <summary>Shows a life without animation; with no layers the bar stays empty.</summary>
    public void Start(long life, long fullLife, int layers)
    {
        var parts = Math.Max(layers, 1);
        (_layers, _fullLife) = (layers, Math.Max(fullLife, 1));
        _lifeOfLayer = (_fullLife - 1) / parts + 1;
        life = Math.Clamp(life, 0, _fullLife);
        ShowLayer(_targetLayer = LayerOf(life));
        Trail = Front = _targetFill = life == fullLife ? 1 : FillOf(life);
    }

    /// <summary>Moves the bar to this life over the next frames. If the full life changes, the bar starts again with new layers.</summary>
    public void MoveTo(long life, long fullLife)
    {
        if (Math.Max(fullLife, 1) != _fullLife)
        {
            Start(life, fullLife, _layers);
            return;
        }
        life = Math.Clamp(life, 1, _fullLife);
        (_targetLayer, _targetFill) = (LayerOf(life), FillOf(life - 1));
        if (_targetLayer < _shownLayer)
            Front = 0;
    }

    public void Step()
    {
        if (_shownLayer > _targetLayer)
        {
            Drain();
        }
        else if (_shownLayer < _targetLayer)
        {
            Refill();
        }
        else
        {
            Front = Math.Min(Front + SlowStep, _targetFill);
            Trail = Math.Max(Trail - SlowStep, _targetFill);
        }
    }

    /// <summary>Only the shown layer visibly runs out; the layers in between are skipped.</summary>
    private void Drain()
    {
        if (Trail > 0)
        {
            Trail -= FastStep;
            return;
        }
        ShowLayer(_targetLayer);
        (Front, Trail) = (_targetFill, 1);
    }

    private void Refill()
    {
        if (Front < 1)
        {
            Trail = Front += FastStep;
            return;
        }
        ShowLayer(_targetLayer);
        (Front, Trail) = (0, _targetFill);
    }

    private void ShowLayer(int layer)
    {
        _shownLayer = layer;
        _count?.Text = $"x{layer + 1}";
        Paint(_fill, layer);
        Paint(_layerBelow, layer - 1);
    }

    private void Paint(Image? image, int layer)
    {
        var exists = layer >= 0 && layer < _layers;
        image.SetShown(exists);
        if (exists)
            image?.Sprite = _colours[layer % ColourCount];
    }

    private int LayerOf(long life) => (int)Math.Max(0, (life - 1) / _lifeOfLayer);

    private float FillOf(long life) => (float)((double)(life % _lifeOfLayer) / _lifeOfLayer);
}
