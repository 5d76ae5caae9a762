using System.Threading.RateLimiting;

namespace Korvessa.Server;

/// <summary>How much somebody may ask: as much at once as within a second, by the server's own clock.</summary>
sealed class Pace(TimeProvider time, int aSecond) : RateLimiter
{
    sealed class Turn(bool isAcquired) : RateLimitLease
    {
        internal static readonly Turn taken = new(true), refused = new(false);

        public override bool IsAcquired => isAcquired;

        public override IEnumerable<string> MetadataNames => [];

        public override bool TryGetMetadata(string name, out object? value)
        {
            value = null;
            return false;
        }
    }

    readonly Credit credit = new(time, aSecond, aSecond);

    /// <summary>Whoever has all again need not be remembered.</summary>
    public override TimeSpan? IdleDuration => credit.IsWhole ? TimeSpan.MaxValue : null;

    public override RateLimiterStatistics? GetStatistics() => null;

    protected override RateLimitLease AttemptAcquireCore(int count) => credit.Pay(count) ? Turn.taken : Turn.refused;

    protected override ValueTask<RateLimitLease> AcquireAsyncCore(int count, CancellationToken stop) => new(AttemptAcquireCore(count));
}
