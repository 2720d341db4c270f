using Newtonsoft.Json;

namespace zr;

public partial class PackRecorder
{
    /// <summary>One recorded message. Each of its two texts is made when it is first asked for.</summary>
    public class PackData(ushort protocol, object pack, PackData.EPackType packType, Type type)
    {
        private string? _indented, _compact;

        public enum EPackType
        {
            Send = 1,
            Recv = 2,
        }

        public ushort Protocol { get; set; } = protocol;

        public object Pack { get; set; } = pack;

        public EPackType PackType { get; set; } = packType;

        public Type Type { get; } = type;

        public string GetJson() => _indented ??= JsonConvert.SerializeObject(Pack, Formatting.Indented);

        /// <summary>On one line.</summary>
        public string GetJson2() => _compact ??= JsonConvert.SerializeObject(Pack, Formatting.None);
    }
}
