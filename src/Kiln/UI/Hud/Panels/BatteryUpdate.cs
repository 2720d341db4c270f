using Hearth;

/// <summary>Shows the charge of the device's battery on its object's slider; hides the slider if there is no battery.</summary>
public class BatteryUpdate : Behaviour
{
    private const float SecondsBetweenReadings = 480;

    private Slider? _slider;
    private float _seconds;

    protected override void OnStart()
    {
        _slider = GetComponent<Slider>();
        SceneObject.SetActive(Application.Device.HasBattery);
        Read();
    }

    protected override void OnUpdate()
    {
        if (_slider is null)
            return;
        if (_seconds >= SecondsBetweenReadings)
            Read();
        _seconds += Application.Clock.Delta;
    }

    private void Read()
    {
        _seconds = 0;
        _slider?.Value = PQOSManager.getOSBridge().getBattery();
    }
}
