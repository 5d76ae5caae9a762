using Microsoft.Extensions.Hosting;
using Microsoft.Extensions.Logging;

namespace Korvessa.Server;

/// <summary>New content changes what things are worth, and takes some away. So the warbands that others get are made fit for it again.</summary>
[Kind("reexamination")]
sealed class Reexamination : ServerPart
{
    const int AtOnce = 50;

    public override void Prepare(IHostApplicationBuilder builder) => builder.Services.AddHostedService<Examiner>();

    sealed class Examiner(Store store, GameWorlds worlds, TimeProvider time, Complaints complaints, ILogger<Examiner> log)
        : Chore(time, complaints, log)
    {
        protected override TimeSpan Interval => TimeSpan.FromMinutes(1);

        protected override async Task<bool> Work(CancellationToken stop)
        {
            await store.Write(data => NoticeRules(data, worlds.Rules));
            int content = CurrentBundleVersion.content;
            while (true)
            {
                var old = store.Read(data => data.All($"""
                    SELECT id, own, hash, account FROM warbands JOIN warband_texts ON warband = id WHERE examined < {content} ORDER BY examined LIMIT {AtOnce}
                    """, row => (id: row.GetInt32(0), own: row.GetFieldValue<byte[]>(1), hash: row.GetString(2), account: row.GetInt32(3))));
                if (old.Count == 0) return false;
                foreach (var (id, own, hash, account) in old)
                {
                    var prizes = store.Read(data => Warbands.PrizesOf(data, account));
                    var seen = await worlds.Run(world =>
                    {
                        stop.ThrowIfCancellationRequested();
                        return Examine(world, own, prizes);
                    });
                    // Unless its owner has sent it anew meanwhile.
                    await store.Write(data =>
                    {
                        bool isSame = data.Run($"""
                            UPDATE warbands SET power = {seen.Power}, own_power = {seen.OwnPower}, rating = {seen.Rating}, examined = {content}
                            WHERE id = {id} AND hash = {hash}
                            """) > 0;
                        if (isSame) data.Run($"UPDATE warband_texts SET offered = {Packed.Pack(seen.Offered)}, print = {seen.Print} WHERE warband = {id}");
                    });
                }
            }
        }

        /// <summary>Whoever runs a server may have edited what decides a battle, and the content has the same number still.</summary>
        static void NoticeRules(Data data, string rules)
        {
            if (data.Run($"UPDATE seals SET rules = {rules} WHERE rules <> {rules}") > 0) data.Run($"UPDATE warbands SET examined = 0");
        }

        /// <summary>Whom today's game can't play has no power, and so is lent to nobody.</summary>
        static Examined Examine(World world, byte[] own, List<string> prizes)
        {
            try { return Examined.Of(world, Json.Read<WarbandApiData>(Packed.Unpack(own)), prizes); }
            catch (Refusal) { return new("", "", Bundle: 0, Rating: 0, OwnPower: 0, Power: 0, Offered: "", Print: 0); }
        }
    }
}
