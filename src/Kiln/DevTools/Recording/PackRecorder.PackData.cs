using Newtonsoft.Json;

namespace zr;

public partial class PackRecorder
{
    /// <summary>A recorded message. Each of its two texts is created on first use.</summary>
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

        /// <summary>The message on one line.</summary>
        public string GetJson2() => _compact ??= JsonConvert.SerializeObject(Pack, Formatting.None);
    }
}
