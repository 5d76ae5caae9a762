using System.IO.Compression;
using System.Text;

namespace Korvessa.Server;

/// <summary>Long texts take a tenth of the room on the disc, and of the time to get there.</summary>
static class Packed
{
    internal static byte[] Pack(string text) => Pack(text.Length, packed => packed.Write(Encoding.UTF8.GetBytes(text)));

    /// <param name="length">About how long the text is.</param>
    internal static byte[] Pack(int length, Action<Stream> write)
    {
        var packed = new MemoryStream(length / 8);
        using (var zip = new DeflateStream(packed, CompressionLevel.Fastest)) write(zip);
        return packed.ToArray();
    }

    internal static string Unpack(byte[] packed)
    {
        var text = new MemoryStream(packed.Length * 10);
        Unpack(packed, text);
        return Encoding.UTF8.GetString(text.GetBuffer(), 0, (int)text.Length);
    }

    /// <summary>Writes the text into something longer, such as a reply.</summary>
    internal static void Unpack(byte[] packed, Stream text)
    {
        using var zip = new DeflateStream(new MemoryStream(packed), CompressionMode.Decompress);
        zip.CopyTo(text);
    }
}
