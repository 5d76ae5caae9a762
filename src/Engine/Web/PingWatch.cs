namespace Korvessa.Engine;

/// <summary>Passes on what a server sends, and tells of each ping among its frames.</summary>
sealed class PingWatch(Stream line, Action tell) : Stream
{
    const byte Ping = 9;

    /// <summary>How much of the empty line behind the server's first answer has come; frames follow it.</summary>
    int greeting;

    /// <summary>Bytes of the frame that are no header.</summary>
    long payload;

    readonly byte[] header = new byte[10];
    int headerLength;

    void Look(ReadOnlySpan<byte> data)
    {
        while (!data.IsEmpty)
        {
            if (greeting < 4)
            {
                greeting = data[0] == "\r\n\r\n"u8[greeting] ? greeting + 1 : data[0] == '\r' ? 1 : 0;
                data = data[1..];
            }
            else if (payload > 0)
            {
                int passed = (int)Math.Min(payload, data.Length);
                payload -= passed;
                data = data[passed..];
            }
            else
            {
                header[headerLength++] = data[0];
                data = data[1..];
                if (headerLength >= 2 && headerLength == HeaderSize) EndHeader();
            }
        }
    }

    // Only a client masks what it sends, so a server's header holds nothing but the kind and the length.
    int HeaderSize => (header[1] & 127) switch { 126 => 4, 127 => 10, _ => 2 };

    void EndHeader()
    {
        payload = headerLength == 2 ? header[1] & 127 : 0;
        for (int i = 2; i < headerLength; i++) payload = payload << 8 | header[i];
        headerLength = 0;
        if ((header[0] & 15) == Ping) tell();
    }

    public override int Read(byte[] buffer, int offset, int count)
    {
        int length = line.Read(buffer, offset, count);
        Look(buffer.AsSpan(offset, length));
        return length;
    }

    public override async ValueTask<int> ReadAsync(Memory<byte> buffer, CancellationToken stop = default)
    {
        int length = await line.ReadAsync(buffer, stop);
        Look(buffer.Span[..length]);
        return length;
    }

    public override void Write(byte[] buffer, int offset, int count) => line.Write(buffer, offset, count);
    public override ValueTask WriteAsync(ReadOnlyMemory<byte> buffer, CancellationToken stop = default) => line.WriteAsync(buffer, stop);
    public override void Flush() => line.Flush();
    public override Task FlushAsync(CancellationToken stop) => line.FlushAsync(stop);

    public override bool CanRead => true;
    public override bool CanWrite => true;
    public override bool CanSeek => false;
    public override long Length => throw new NotSupportedException();
    public override long Position { get => throw new NotSupportedException(); set => throw new NotSupportedException(); }
    public override long Seek(long offset, SeekOrigin origin) => throw new NotSupportedException();
    public override void SetLength(long value) => throw new NotSupportedException();

    protected override void Dispose(bool isDisposing)
    {
        if (isDisposing) line.Dispose();
        base.Dispose(isDisposing);
    }
}
