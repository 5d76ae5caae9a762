using QN.Util;

namespace Korvessa.Tests;

/// <summary>The server itself fails in the midst of judging a battle, and nobody loses his victory by that.</summary>
public class TroubleTests
{
    static Task Break(TestServer server) => server.Get<Arena>().Fight(_ =>
    {
        EventManager.Subscribe("StopMenu", _ => throw new InvalidOperationException("The roof has fallen in."));
        return true;
    });

    static (ProofState state, long recordings) Kept(TestServer server) => server.Get<Store>().Read(data =>
        ((ProofState)data.Number($"SELECT state FROM reports WHERE timestamp = 1"), data.Number($"SELECT COUNT(*) FROM recordings")));

    /// <param name="isMended">By its next start.</param>
    [TestCase(true, ExpectedResult = 1)]
    [TestCase(false, ExpectedResult = 0)]
    public async Task<int> WhatCantBeJudgedIsTriedOnceMore(bool isMended)
    {
        await using var server = await TestServer.Start();
        var (ann, bob) = (await server.Player("ann"), await server.Player("bob"));
        var recording = await Reported.Fight(server, ann, bob);
        int own = recording.warbands[0].id;
        if (server.Second != null) await server.Second.Close(); // or it judges what this one can't
        await Break(server);
        await Reported.Tell(ann, own, recording, time: 1);
        Assert.That(await Reported.Victories(server, own), Is.Zero);
        Assert.That(Kept(server), Is.EqualTo((ProofState.Unjudged, 1)));
        recording.seed++;
        await Reported.Tell(ann, own, recording, time: 2); // the next comes out as it should, or not, whatever has happened to this one
        await Reported.Victories(server, own);
        Assert.That(server.Get<Store>().Read(data => data.Number($"SELECT state FROM reports WHERE timestamp = 2")), Is.EqualTo((int)ProofState.Refuted));
        await Cleaning.Clean(server.Get<Store>(), server.clock.GetUtcNow().AddDays(7).ToUnixTimeSeconds());
        if (isMended) await server.Restart();
        else
        {
            await Break(server);
            await server.Get<Reports>().TryAgain();
        }
        server.clock.Advance(TimeSpan.FromSeconds(5));
        Assert.That(() => Kept(server), Is.EqualTo((isMended ? ProofState.Proven : ProofState.Refuted, 0)).After(60_000, 20));
        return await Reported.Victories(server, own);
    }

    /// <summary>Else anybody could fill the log and the disc.</summary>
    [Test]
    public async Task NothingThatAStrangerWritesIsTheServersOwnFault()
    {
        await using var server = await TestServer.Start();
        var (ann, bob) = (await server.Player("ann"), await server.Player("bob"));
        var recording = await Reported.Fight(server, ann, bob);
        string honest = Json.Write(recording);
        int account = server.Get<Tokens>().Find(ann.Token)!.Account;
        var report = server.Get<Store>().Read(data =>
            new Report(
                0, account, recording.warbands[0].id, KnownWarband.Find(data, recording.warbands[1].id), server.clock.GetUtcNow().ToUnixTimeSeconds(), false, honest));
        Assert.That((await server.Get<Arena>().Judge(report, server.Get<Seals>())).State, Is.EqualTo(ProofState.Proven));
        var damage = new Damage(seed: 3);
        for (int i = 0; i < Damage.Times / 4; i++)
        {
            string text = damage.To(honest);
            Assert.That((await server.Get<Arena>().Judge(report with { Recording = text }, server.Get<Seals>())).Trouble, Is.Null, text);
        }
    }

    [Test]
    public void ALiveMatchWaitsToo()
    {
        using var live = new Live.LiveGames(seed: 3, size: 3);
        foreach (var one in new[] { live.server, live.server.Second }.OfType<TestServer>()) Break(one).Wait();
        live.Fight(1);
        Assert.That(live.RunUntil(() => AreThere($"SELECT COUNT(*) FROM live_matches WHERE ended > 0"), 300));
        Becomes(ProofState.Unjudged);
        Cleaning.Clean(live.server.Get<Store>(), live.server.clock.GetUtcNow().AddDays(7).ToUnixTimeSeconds()).Wait();
        live.server.Get<MatchArchive>().TryAgain().Wait();
        Becomes(ProofState.Proven);

        void Becomes(ProofState state)
        {
            live.server.clock.Advance(TimeSpan.FromSeconds(5));
            Assert.That(() => AreThere($"SELECT COUNT(*) FROM live_matches WHERE state = {(int)state}"), Is.True.After(60_000, 20));
        }

        bool AreThere(FormattableString matches) => live.server.Get<Store>().Read(data => data.Number(matches)) > 0;
    }
}
