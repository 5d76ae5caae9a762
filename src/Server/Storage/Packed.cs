using System.IO.Compression;
using System.Text;

namespace Korvessa.Server;

/// <summary>Long texts take a tenth of the room on the disc, and of the time to get there.</summary>
static class Packed
{
    internal static byte[] Pack(string text)
    {
        var packed = new MemoryStream(text.Length / 8);
        using (var zip = new DeflateStream(packed, CompressionLevel.Fastest)) zip.Write(Encoding.UTF8.GetBytes(text));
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
