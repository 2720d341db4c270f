using Hearth;
using KilnEngine;

namespace zr;

public partial class MarryFireworkManager
{
    /// <summary>A burning firework: its time, and the effect and sound that it holds.</summary>
    [ScriptVisible]
    public class EmitInfo
    {
        private float _mostSeconds;
        private float _seconds;
        private string _effectPath = "";
        private SceneObject? _effect;
        private AssetResource? _sound;

        public uint EmitID { get; private set; }

        public bool IsFinish { get; private set; }

        public void Reset(uint emitId, float maxLifeTime, string effectPath) =>
            (EmitID, _mostSeconds, _effectPath, _seconds, IsFinish) = (emitId, maxLifeTime, effectPath, 0, false);

        public void SetObject(SceneObject? obj) => _effect = obj;

        public void SetAuido(AssetResource? handle) => _sound = handle;

        public void Update()
        {
            if (!IsFinish && (_seconds += Application.Clock.Delta) > _mostSeconds)
                Stop();
        }

        /// <summary>Releases the effect and the sound.</summary>
        public void Stop()
        {
            (_seconds, IsFinish) = (0, true);
            if (_effect.IsAlive())
                ObjCachePoolMgr.Instance?.RecycleTemplate(_effect, ObjCachePoolType.SFX, _effectPath);
            _sound?.destroy();
            (_effect, _sound) = (null, null);
        }

        /// <summary>False if the firework is over or another one has replaced it.</summary>
        internal bool IsPlaying(uint id) => EmitID == id && !IsFinish;
    }
}
