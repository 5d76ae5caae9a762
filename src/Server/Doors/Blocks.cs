using System.Buffers;
using System.Collections.Concurrent;
using Microsoft.AspNetCore.Connections;

namespace Korvessa.Server;

/// <summary>
/// A buffer pool: where what arrives and goes out lies until somebody reads it. All lines take their blocks from here, and of those that
/// come back only as many are kept as are usually needed: else each crowd would leave its whole memory behind.
/// </summary>
sealed class Blocks : MemoryPool<byte>, IMemoryPoolFactory<byte>
{
    const int Length = 4 << 10, MostKept = 2048;

    sealed class Block(Blocks home) : IMemoryOwner<byte>
    {
        readonly byte[] bytes = GC.AllocateUninitializedArray<byte>(Length, pinned: true);

        public Memory<byte> Memory => bytes;

        public void Dispose() => home.TakeBack(this);
    }

    readonly ConcurrentQueue<Block> free = [];

    public override int MaxBufferSize => Length;

    public MemoryPool<byte> Create(MemoryPoolOptions? options = null) => this;

    public override IMemoryOwner<byte> Rent(int minBufferSize = -1) => free.TryDequeue(out var block) ? block : new Block(this);

    void TakeBack(Block block)
    {
        if (free.Count < MostKept) free.Enqueue(block);
    }

    protected override void Dispose(bool isDisposing) { } // the lines of one door end before those of another
}
