using System.Net;
using System.Net.Sockets;
using System.Text;
using System.Threading.Channels;
using Korvessa.Server;

namespace Korvessa.Benchmarks;

/// <summary>
/// Players who ask at a fixed rate, over lines that stand open. They share the computer with the server, so they do no more than
/// is needed: a web client would take more of it than the server does.
/// </summary>
sealed class Askers : IDisposable
{
    const int Lines = 200;

    readonly Channel<Line> free = Channel.CreateUnbounded<Line>();
    readonly List<string> tokens;

    internal Askers(Uri address, List<string> tokens)
    {
        this.tokens = tokens;
        for (int i = 0; i < Lines; i++) free.Writer.TryWrite(new Line(address));
    }

    sealed class Line : IDisposable
    {
        readonly Socket socket = new(SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
        readonly byte[] buffer = new byte[1 << 14];

        internal Line(Uri address) => socket.Connect(IPAddress.Parse(address.Host), address.Port);

        /// <returns>The status of the answer, which is read to its end.</returns>
        internal async Task<int> Ask(byte[] question)
        {
            for (int sent = 0; sent < question.Length;) sent += await socket.SendAsync(question.AsMemory(sent));
            int read = 0, head = -1;
            while (head < 0)
            {
                read += await Receive(read);
                head = buffer.AsSpan(0, read).IndexOf("\r\n\r\n"u8);
            }
            string said = Encoding.ASCII.GetString(buffer, 0, head);
            int at = said.IndexOf("Content-Length: ", StringComparison.Ordinal) + 16, end = said.IndexOf('\r', at);
            int left = int.Parse(said.AsSpan(at, (end < 0 ? said.Length : end) - at)) - (read - head - 4);
            while (left > 0) left -= await Receive(0);
            return int.Parse(said.AsSpan(9, 3));
        }

        async Task<int> Receive(int from) =>
            await socket.ReceiveAsync(buffer.AsMemory(from)) is > 0 and var length ? length : throw new IOException("the server has hung up");

        public void Dispose() => socket.Dispose();
    }

    /// <returns>Whether the server agreed.</returns>
    internal async Task<bool> Ask(string verb, string path, string body, int number)
    {
        string head = $"{verb} {Questions.Root}{path} HTTP/1.1\r\nHost: localhost\r\nXAUTHTOKEN: {tokens[number % tokens.Count]}\r\nHash: {Api.RequestHash(body)}\r\n";
        if (body != "") head += $"Request-Id: {Guid.NewGuid():N}\r\nContent-Type: application/json\r\nContent-Length: {Encoding.UTF8.GetByteCount(body)}\r\n";
        var line = await free.Reader.ReadAsync();
        int status = await line.Ask(Encoding.UTF8.GetBytes($"{head}\r\n{body}"));
        free.Writer.TryWrite(line);
        return status == 200;
    }

    public void Dispose()
    {
        while (free.Reader.TryRead(out var line)) line.Dispose();
    }
}
