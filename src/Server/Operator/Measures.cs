using System.Net;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Http;
using Microsoft.Extensions.Diagnostics.HealthChecks;
using Microsoft.Extensions.Hosting;
using Prometheus;

namespace Korvessa.Server;

/// <summary>Tells programs of this computer, and nobody else, whether the server is well and what it does: "/health" and "/metrics".</summary>
[Kind("measures")]
sealed class Measures : ServerPart
{
    public override void Prepare(IHostApplicationBuilder builder) => builder.Services.AddHealthChecks().AddCheck<CanKeep>("data");

    /// <summary>Whether anything can be kept.</summary>
    sealed class CanKeep(Store store) : IHealthCheck
    {
        public async Task<HealthCheckResult> CheckHealthAsync(HealthCheckContext context, CancellationToken stop)
        {
            try
            {
                await store.Write(data => data.Run($"UPDATE scripts SET name = name"));
                return HealthCheckResult.Healthy();
            }
            catch (StoreException error) { return HealthCheckResult.Unhealthy(error.Message); }
        }
    }

    /// <summary>Marks what only programs of this computer may ask. How its address is written makes no difference.</summary>
    sealed class OnlyHere;

    public override void Open(WebApplication server)
    {
        server.Use((http, next) =>
        {
            bool isHidden = http.GetEndpoint()?.Metadata.GetMetadata<OnlyHere>() != null;
            if (!isHidden || http.Connection.RemoteIpAddress is { } asker && IPAddress.IsLoopback(asker)) return next(http);
            http.Response.StatusCode = 404;
            return Task.CompletedTask;
        });
        server.MapHealthChecks("/health").WithMetadata(new OnlyHere());
        server.MapMetrics("/metrics").WithMetadata(new OnlyHere());
    }
}
