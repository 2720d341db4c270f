using System.Globalization;
using Hearth;
using Kiln;

namespace zr.debug;

public partial class FreeCameraDebugPanel
{
    /// <summary>A setting of the free camera; every change of its widgets is applied at once.</summary>
    public interface CameraSetInfo
    {
        /// <summary>Shows the camera's value; without a camera the widgets stay as they are.</summary>
        void RefreshData();
    }

    /// <summary>0 for a text that is not a number.</summary>
    private static float Read(string text) => float.TryParse(text, CultureInfo.InvariantCulture, out var value) && float.IsFinite(value) ? value : 0;

    private static string Write(float value) => value.ToString(CultureInfo.InvariantCulture);

    /// <summary>A number, with buttons that step it. Its object's name says which number; an unknown name controls nothing.</summary>
    public class FreeCameraCtrlSetInfo : CameraSetInfo
    {
        private const float Step = 0.5f;

        private static readonly Dictionary<string, Value> _values = new()
        {
            ["VarSetField_RotateSpeed"] = new(camera => camera.RotateBaseSpeed, (camera, to) => camera.RotateBaseSpeed = to),
            ["VarSetField_FollowDisUpdateSpeed"] = new(
                camera => camera.FollowDistanceUpdateSpeed, (camera, to) => camera.FollowDistanceUpdateSpeed = to),
            ["VarSetField_MinFollowDis"] = new(camera => camera.MinCameraFollowDis, (camera, to) => camera.MinCameraFollowDis = to),
            ["VarSetField_MaxFollowDis"] = new(camera => camera.MaxCameraFollowDis, (camera, to) => camera.MaxCameraFollowDis = to),
            ["VarSetField_MaxYRotate"] = new(camera => camera.MaxYRotate, (camera, to) => camera.MaxYRotate = to),
            ["VarSetField_MinYRotate"] = new(camera => camera.MinYRotate, (camera, to) => camera.MinYRotate = to),
            ["VarSetField_CameraSplitSceneCullDistance"] =
                new(camera => camera.CameraSplitSceneCullDistance, (camera, to) => camera.CameraSplitSceneCullDistance = to),
            ["VarSetField_CameraFarClip"] = new(camera => camera.CameraFarClip, (camera, to) => camera.CameraFarClip = to),
        };

        private readonly InputField _input;
        private readonly Value? _value;

        /// <summary>Value from which the buttons step; typing does not change it.</summary>
        private float _remembered;

        public FreeCameraCtrlSetInfo(SceneObject field)
        {
            (_input, _value) = (field.Part<InputField>("Input/Field"), _values.GetValueOrDefault(field.Name));
            field.OnClick("Input/AddBtn", () => _input.Text = Write(_remembered += Step));
            field.OnClick("Input/MinusBtn", () => _input.Text = Write(_remembered -= Step));
            _input.Changed.Add(text =>
            {
                if (Get3DControl() is { } camera)
                    _value?.Set(camera, Read(text));
            });
        }

        public void RefreshData()
        {
            if (_value != null && Get3DControl() is { } camera)
                _input.Text = Write(_value.Get(camera));
            _remembered = Read(_input.Text);
        }

        private sealed record Value(Func<Camera3DControl, float> Get, Action<Camera3DControl, float> Set);
    }

    /// <summary>The offset from the target to the point that the camera looks at.</summary>
    public class XYZOffsetSetInfo : CameraSetInfo
    {
        private readonly InputField[] _inputs;

        public XYZOffsetSetInfo(SceneObject field)
        {
            _inputs = [field.Part<InputField>("X/Field"), field.Part<InputField>("Y/Field"), field.Part<InputField>("Z/Field")];
            foreach (var (axis, input) in _inputs.Index())
                input.Changed.Add(text => Get3DControl()?.CameraOffset[axis] = Read(text));
            RefreshData();
        }

        public void RefreshData()
        {
            if (Get3DControl() is not { } camera)
                return;
            foreach (var (axis, input) in _inputs.Index())
                input.Text = Write(camera.CameraOffset[axis]);
        }
    }

    /// <summary>Keeps the camera from turning up and down.</summary>
    public class YFreezeSetInfo : CameraSetInfo
    {
        private readonly Toggle _toggle;

        public YFreezeSetInfo(SceneObject field)
        {
            _toggle = field.Part<Toggle>("title/Toggle");
            _toggle.Changed.Add(isOn => Get3DControl()?.IsYRotateFreeze = isOn);
            RefreshData();
        }

        public void RefreshData()
        {
            if (Get3DControl() is { } camera)
                _toggle.IsOn = camera.IsYRotateFreeze;
        }
    }
}
