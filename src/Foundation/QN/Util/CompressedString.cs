using System.Buffers;
using System.Buffers.Binary;
using System.IO.Compression;
using System.IO.Hashing;
using System.Text;

namespace QN.Util;

/// <summary>The form in which the game keeps its data files: the text as UTF-8, packed with gzip, written as Base64.</summary>
public static class CompressedString
{
    /// <summary>No text of the game comes near this length, in bytes.</summary>
    const int Longest = 1 << 26;

    const int HeaderSize = 10, TrailerSize = 8; // of a gzip file: at its end stand the text's checksum and length

    static readonly ZLibCompressionOptions packing = new() { CompressionLevel = 6 };

    // The class library packs nothing into nothing at all, which no reader takes for a gzip file.
    static readonly byte[] packedNothing = [0x1F, 0x8B, 8, 0, 0, 0, 0, 0, 0, 3, 3, 0, 0, 0, 0, 0, 0, 0, 0, 0];

    public static string Encode(string text)
    {
        ArgumentNullException.ThrowIfNull(text);
        if (text == "") return Convert.ToBase64String(packedNothing);
        var packed = new MemoryStream(text.Length / 4);
        using (var gzip = new GZipStream(packed, packing, leaveOpen: true)) gzip.Write(Encoding.UTF8.GetBytes(text));
        return Convert.ToBase64String(packed.GetBuffer().AsSpan(0, (int)packed.Length));
    }

    /// <exception cref="FormatException">The text is not Base64.</exception>
    /// <exception cref="InvalidDataException">What it holds is cut, damaged or no gzip file.</exception>
    public static string Decode(string stored)
    {
        var packed = base64_decode(stored);
        if (packed.Length < HeaderSize + TrailerSize)
            throw new InvalidDataException($"expected a gzip file and found {packed.Length} bytes");
        uint checksum = BinaryPrimitives.ReadUInt32LittleEndian(packed.AsSpan(^TrailerSize));
        uint length = BinaryPrimitives.ReadUInt32LittleEndian(packed.AsSpan(^(TrailerSize / 2)));
        // Deflate packs no tighter than this, so a damaged length can't ask for all memory.
        if (length > Math.Min(Longest, 1032L * packed.Length)) throw Damaged();

        var buffer = ArrayPool<byte>.Shared.Rent((int)length);
        try
        {
            var text = buffer.AsSpan(0, (int)length);
            using var gzip = new GZipStream(new MemoryStream(packed), CompressionMode.Decompress);
            if (gzip.ReadAtLeast(text, text.Length, throwOnEndOfStream: false) < text.Length || gzip.ReadByte() >= 0
                || Crc32.HashToUInt32(text) != checksum) throw Damaged();
            return Encoding.UTF8.GetString(text);
        }
        finally { ArrayPool<byte>.Shared.Return(buffer); }

        static InvalidDataException Damaged() => new("the packed text is cut or damaged");
    }

    public static string base64_encode(byte[] data) => Convert.ToBase64String(data ?? throw new ArgumentNullException(nameof(data)));

    public static string base64_encode(string data) =>
        Convert.ToBase64String(Encoding.UTF8.GetBytes(data ?? throw new ArgumentNullException(nameof(data))));

    public static byte[] base64_decode(string text) => Convert.FromBase64String(text);

    public static string base64_decode_to_string(string text) => Encoding.UTF8.GetString(base64_decode(text));
}
