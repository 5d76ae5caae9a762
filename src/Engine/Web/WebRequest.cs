using System.Net.Sockets;
using System.Text;

namespace Korvessa.Engine;

/// <summary>A question to a server, and once <see cref="IsDone"/> its answer.</summary>
public sealed class WebRequest : IWaitable
{
    const int LargestAnswer = 512 << 20;
    static readonly TimeSpan patience = TimeSpan.FromSeconds(30);

    readonly CancellationTokenSource stop = new();
    Task work = Task.CompletedTask;
    long received, expected;
    (int status, string error, byte[] data) answer = (0, "", []);

    public bool IsDone { get; private set; }

    /// <summary>Nobody listens at this address, so asking again at once is of no use.</summary>
    public bool IsUnheard { get; private set; }

    /// <summary>The share of the answer that has arrived, 0 to 1; 0 while its size is unknown.</summary>
    public float Progress => IsDone ? 1 : expected > 0 ? Math.Min(1, (float)received / expected) : 0;

    /// <summary>Why there is no answer, or that the server refused; empty if all went well.</summary>
    public string Error => IsDone ? answer.error : "";

    /// <summary>What the server said of it, such as 200 or 404; 0 if no whole answer came.</summary>
    public int Status => IsDone ? answer.status : 0;

    /// <summary>Somebody is there who can't prove to be the server, so nothing was sent.</summary>
    public bool IsDistrusted { get; private set; }

    public byte[] Data => IsDone ? answer.data : [];

    public string Text => Encoding.UTF8.GetString(Data);

    /// <summary>One that is never sent.</summary>
    internal static WebRequest Refused(string why) => new() { IsDone = true, answer = (0, why, []) };

    public void Cancel() => stop.Cancel();

    internal void Begin(HttpMessageInvoker server, HttpRequestMessage message) => work = Task.Run(() => Ask(server, message));

    /// <summary>Hands the answer over to the world, if it is there.</summary>
    /// <param name="waits">Whether to stand still until it is.</param>
    internal bool Arrived(bool waits)
    {
        if (waits) work.Wait();
        return IsDone = work.IsCompleted;
    }

    async Task Ask(HttpMessageInvoker server, HttpRequestMessage message)
    {
        try
        {
            stop.CancelAfter(patience);
            using var response = await server.SendAsync(message, stop.Token);
            answer.status = (int)response.StatusCode;
            expected = response.Content.Headers.ContentLength ?? 0;
            answer.data = await Read(await response.Content.ReadAsStreamAsync(stop.Token));
            if (!response.IsSuccessStatusCode) answer.error = $"{answer.status} {response.ReasonPhrase}";
        }
        catch (OperationCanceledException) { answer = (0, $"{message.RequestUri} did not answer in time", []); }
        catch (Exception error) // whatever it is, no failure may look like an empty answer
        {
            IsUnheard = error.InnerException is SocketException { SocketErrorCode: SocketError.ConnectionRefused };
            IsDistrusted = error is HttpRequestException { HttpRequestError: HttpRequestError.SecureConnectionError };
            answer = (0, Log.ReasonOf(error), []);
        }
    }

    async Task<byte[]> Read(Stream stream)
    {
        using var whole = new MemoryStream((int)Math.Min(expected, LargestAnswer));
        var piece = new byte[1 << 16];
        for (int length; (length = await stream.ReadAsync(piece, stop.Token)) > 0; received = whole.Length)
        {
            whole.Write(piece, 0, length);
            if (whole.Length > LargestAnswer) throw new IOException($"the answer is longer than {LargestAnswer >> 20} MB");
            stop.CancelAfter(patience); // a slow line is no silent one
        }
        if (expected > 0 && whole.Length < expected) throw new IOException($"the answer broke off after {whole.Length} of {expected} bytes");
        return whole.ToArray();
    }
}
