namespace zr;

public partial class AnimationEffect
{
    /// <summary>What to play and where.</summary>
    public class ResInitData
    {
        /// <summary>Template; empty for a sound alone.</summary>
        public string Effect = "";

        public string Audio = "";

        /// <summary>Node of the target; empty for the target itself.</summary>
        public string BindNode = "";

        public float StartTime;

        /// <summary>Seconds that it lives.</summary>
        public float EndTime;

        public bool IsLoop;
        public bool FollowTarget = true;
        public bool AutoScale;

        public ResInitData Clone() => (ResInitData)MemberwiseClone();
    }
}
