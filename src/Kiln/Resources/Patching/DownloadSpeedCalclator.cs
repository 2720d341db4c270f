using Hearth;

namespace zpatch;

public sealed partial class ZPatchManager
{
    /// <summary>Measures the speed of all downloads, each time over slightly more than a second.</summary>
    [ScriptVisible]
    public sealed class DownloadSpeedCalclator
    {
        private long _lastBytes;
        private long _bytes;
        private float _seconds;
        private bool _hasMeasured;

        /// <summary>Before the first full second with data, the speed measured so far.</summary>
        public float BytesDownloadedPerSec { get; private set; }

        public void Update(SimplePool<DL_BundleContext> pool, float frameTime)
        {
            long now = 0;
            foreach (var file in pool)
                now += file.HttpRequest?.BytesDownloaded ?? 0;
            _bytes += now - _lastBytes;
            _lastBytes = now;
            _seconds += frameTime;
            if (_seconds > 1 || !_hasMeasured && _seconds > 0)
                BytesDownloadedPerSec = _bytes / _seconds;
            if (_seconds <= 1)
                return;
            _hasMeasured = _bytes > 0;
            (_bytes, _seconds) = (0, 0);
        }

        /// <summary>Called when a file leaves the pool, so that its missing bytes do not look like a slowdown.</summary>
        internal void Forget(DL_BundleContext file) => _lastBytes -= file.HttpRequest?.BytesDownloaded ?? 0;
    }
}
