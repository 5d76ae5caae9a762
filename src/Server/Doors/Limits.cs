using System.Threading.RateLimiting;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Http;
using Microsoft.Extensions.Hosting;

namespace Korvessa.Server;

/// <summary>Nobody keeps the server so busy that others have to wait.</summary>
[Kind("limits")]
sealed class Limits : ServerPart
{
    int most;

    public override void Prepare(IHostApplicationBuilder builder) => builder.Services.AddRateLimiter(limits =>
    {
        limits.RejectionStatusCode = 429;
        limits.GlobalLimiter = PartitionedRateLimiter.Create<HttpContext, string>(http => http.Request.Path.StartsWithSegments(Questions.Root)
            ? RateLimitPartition.GetTokenBucketLimiter(Asker(http), _ => new TokenBucketRateLimiterOptions
            {
                TokenLimit = most, TokensPerPeriod = most, ReplenishmentPeriod = TimeSpan.FromSeconds(1), AutoReplenishment = false,
            })
            : RateLimitPartition.GetNoLimiter(""));
    });

    static string Asker(HttpContext http) => http.Request.Headers["XAUTHTOKEN"] is [{ Length: 64 } token] ? token : $"{http.Connection.RemoteIpAddress}";

    public override void Open(WebApplication server)
    {
        most = server.Services.GetRequiredService<ServeOptions>().questionsASecond;
        server.UseRateLimiter();
    }
}
