using System.Globalization;
using System.Text;

namespace Korvessa.Tests;

[Category(TestServer.OnFile)]
public class KilledServerTests
{
    /// <summary>More of them, by "KILLS=50 ./test", take their time.</summary>
    static readonly int kills = int.Parse(Environment.GetEnvironmentVariable("KILLS") ?? "10", CultureInfo.InvariantCulture);

    /// <summary>A player whose fate tells how often he has paid.</summary>
    sealed record Payer(string Token)
    {
        internal int confirmed;
    }

    [Test]
    public async Task AKilledServerHasAllThatItConfirmedOnce()
    {
        const int Payers = 20, Fate = 1_000_000;
        await using var first = await TestServer.Start();
        await first.Close();
        string folder = first.options.data;
        var payers = new List<Payer>();
        using (var store = Store.Open(new ServeOptions { data = folder }))
            await store.Write(data =>
            {
                for (int id = 1; id <= Payers; id++)
                {
                    data.Run($"INSERT INTO accounts (address, name, password, created, fate) VALUES ({$"{id}"}, '', '', 0, {Fate})");
                    payers.Add(new Payer(Tokens.Give(data, id, "", TimeProvider.System.GetUtcNow().ToUnixTimeSeconds())));
                }
            });
        for (int kill = 0; kill < kills; kill++)
        {
            using var server = new ServerProcess(folder);
            using var web = new HttpClient { BaseAddress = new Uri(server.Address) };
            int answers = 0;
            var load = payers.Select(payer => Pay(web, payer, () =>
            {
                if (Interlocked.Increment(ref answers) == 30 + 17 * kill) server.Kill();
            })).ToList();
            await Task.WhenAll(load);
            await server.End();
        }
        using (var store = Store.Open(new ServeOptions { data = folder }))
            for (int id = 1; id <= Payers; id++)
            {
                long paid = Fate - store.Read(data => data.Number($"SELECT fate FROM accounts WHERE id = {id}"));
                int confirmed = payers[id - 1].confirmed;
                Assert.That(paid, Is.EqualTo(confirmed).Or.EqualTo(confirmed + 1), "only the last one may have been made without an answer");
            }
    }

    /// <summary>Pays until the server is gone. What got no answer is sent again to the next one, as the game does.</summary>
    static async Task Pay(HttpClient web, Payer payer, Action answered)
    {
        const string body = """{"amount":1}""";
        while (true)
        {
            var message = new HttpRequestMessage(HttpMethod.Post, Questions.Root + "/fate/spend") { Content = new StringContent(body, Encoding.UTF8) };
            message.Headers.Add("XAUTHTOKEN", payer.Token);
            message.Headers.Add("Hash", Api.RequestHash(body));
            message.Headers.Add("Request-Id", $"{payer.confirmed}");
            try
            {
                using var response = await web.SendAsync(message);
                if ((int)response.StatusCode == 200) payer.confirmed++;
                answered();
            }
            catch (HttpRequestException) { return; }
        }
    }
}
