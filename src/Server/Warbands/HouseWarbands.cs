using Microsoft.Extensions.Hosting;
using Microsoft.Extensions.Logging;

namespace Korvessa.Server;

/// <summary>Warbands that live on the server itself, so that whoever looks for an opponent finds one, on the first day too.</summary>
[Kind("house warbands")]
sealed class HouseWarbands : ServerPart
{
    const int Powers = 20, Weakest = 60, Strongest = 1000;

    public override void Prepare(IHostApplicationBuilder builder) => builder.Services.AddHostedService<Founder>();

    /// <summary>Founds those that are missing, also of factions that are new.</summary>
    sealed class Founder(Store store, GameWorlds worlds, TimeProvider time, Complaints complaints, ILogger<Founder> log)
        : Chore(time, complaints, log)
    {
        readonly TimeProvider time = time;

        protected override TimeSpan Interval => TimeSpan.FromMinutes(1);

        protected override async Task<bool> Work(CancellationToken stop)
        {
            var factions = await worlds.Run(_ => WarbandTemplate.GetWarbands().Select(WarbandTemplate.GetWarbandStringFromType).ToList());
            var there = store.Read(data =>
                data.All($"SELECT faction, holder FROM warbands WHERE account = 0", row => (row.GetString(0), row.GetString(1)))).ToHashSet();
            var missing =
                from place in Enumerable.Range(0, Powers)
                from faction in factions
                where !there.Contains((faction, $"{place}"))
                select (faction, place);
            await Task.WhenAll(missing.Select(warband => Found(warband.faction, warband.place, stop)));
            return false;
        }

        async Task Found(string faction, int place, CancellationToken stop)
        {
            var founded = await worlds.Run(world =>
            {
                stop.ThrowIfCancellationRequested(); // few have to wait when the server closes
                var founding = new Founding(faction, seed: place + 1) { power = Weakest + place * (Strongest - Weakest) / (Powers - 1) };
                GameWorlds.Finish(world, founding.Run());
                var data = founding.Warband!.CopyToApiData();
                data.bundle = 0; // any game may meet it
                return new Upload(new WarbandRequest { data = data, device_token = $"{place}" }, Packed.Pack(Json.Write(data)), Examined.Of(world, data));
            });
            long now = time.GetUtcNow().ToUnixTimeSeconds();
            await store.Write(data =>
            {
                // Another server may have been quicker.
                if (data.Number($"SELECT COUNT(*) FROM warbands WHERE account = 0 AND faction = {faction} AND holder = {$"{place}"}") > 0) return;
                founded.Add(data, account: 0, now, worlds.Standard);
            });
        }
    }
}
