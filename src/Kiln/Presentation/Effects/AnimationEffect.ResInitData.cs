namespace zr;

public partial class AnimationEffect
{
    /// <summary>Which effect to play, and where.</summary>
    public class ResInitData
    {
        /// <summary>Path of the template; empty for a sound alone.</summary>
        public string Effect = "";

        public string Audio = "";

        /// <summary>Name of the target's node; empty for the target itself.</summary>
        public string BindNode = "";

        public float StartTime;

        /// <summary>Lifetime in seconds.</summary>
        public float EndTime;

        public bool IsLoop;
        public bool FollowTarget = true;
        public bool AutoScale;

        public ResInitData Clone() => (ResInitData)MemberwiseClone();
    }
}
