/*
 * Checks that CompressedString turns text into Base64 of a gzip stream and back without loss, that
 * it gets on with other gzip readers and writers, and that damaged or oversized input ends in an
 * exception instead of wrong text. The tests only call Encode and Decode and share nothing but one
 * long text, which none of them changes.
 */
using System.IO.Compression;

namespace Korvessa.Tests;

public class CompressedStringTests
{
    /// <summary>
    /// Letters beyond ASCII take several bytes in UTF-8, so a mix-up of characters and bytes would
    /// show.
    /// </summary>
    static readonly string save = string.Join(",", Enumerable.Range(0, 500).Select(i => $"{{\"name\":\"Jörg {i}\",\"mark\":\"🐀\"}}"));

    [TestCase("")]
    [TestCase("a")]
    [TestCase("{\"name\":\"Гном 🐀\"}\r\n")]
    public void TextsComeBack(string text) => Assert.That(CompressedString.Decode(CompressedString.Encode(text)), Is.EqualTo(text));

    [Test]
    public void AnyGzipReaderUnderstandsIt([Values(true, false)] bool empty)
    {
        string stored = CompressedString.Encode(empty ? "" : save);
        Assert.That(stored, Does.Match("^[A-Za-z0-9+/]+=*$"));
        var packed = Convert.FromBase64String(stored);
        // A gzip stream begins with these two marks, and the 8 names its method, deflate.
        Assert.That(packed[..3], Is.EqualTo(new byte[] { 0x1F, 0x8B, 8 }));
        using var reader = new StreamReader(new GZipStream(new MemoryStream(packed), CompressionMode.Decompress));
        Assert.That(reader.ReadToEnd(), Is.EqualTo(empty ? "" : save));
    }

    [Test]
    public void ReadsWhatOtherGzipWritersMake()
    {
        using var packed = new MemoryStream();
        using (var gzip = new GZipStream(packed, CompressionLevel.Fastest)) gzip.Write("one text"u8);
        // Some writers break Base64 into lines, so Decode has to pass over the line ends.
        string lines = string.Join("\r\n", Convert.ToBase64String(packed.ToArray()).Chunk(20).Select(line => new string(line)));
        Assert.That(CompressedString.Decode(lines), Is.EqualTo("one text"));
    }

    [Test]
    public void ACutTextIsAnErrorWhereverItIsCut()
    {
        string stored = CompressedString.Encode(save);
        // Starts at length 0, so an empty stored text is an error too. Some cuts break the Base64
        // and others only the gzip stream within, hence the two kinds of exception.
        for (int length = 0; length < stored.Length; length++)
            Assert.That(() => CompressedString.Decode(stored[..length]),
                Throws.InstanceOf<FormatException>().Or.InstanceOf<InvalidDataException>(), $"cut at {length}");
    }

    [Test]
    public void AFlippedBitIsAnErrorOrChangesNothing()
    {
        var packed = Convert.FromBase64String(CompressedString.Encode(save));
        int refused = 0;
        for (int i = 0; i < packed.Length; i++)
        {
            packed[i] ^= 0x10;
            string stored = Convert.ToBase64String(packed);
            // The same XOR again restores the byte, so each round has just one wrong bit.
            packed[i] ^= 0x10;
            // The header's date says nothing of the text, nor do the bits that fill up the last byte.
            try { Assert.That(CompressedString.Decode(stored), Is.EqualTo(save), $"byte {i}"); }
            catch (InvalidDataException) { refused++; }
        }
        // At most nine flips may go unnoticed; the date alone takes four bytes of the header.
        Assert.That(refused, Is.GreaterThan(packed.Length - 10));
    }

    [Test]
    public void ATextFarLongerThanAnyOfTheGameIsRefused()
    {
        var claimsMost = new byte[5 << 20];
        claimsMost.AsSpan(^4).Fill(0xFF); // its length, of 4 GB
        // The second text is a sound stream that packs small, so only its unpacked length can get
        // it refused.
        foreach (string stored in new[] { Convert.ToBase64String(claimsMost), CompressedString.Encode(new string(' ', 70_000_000)) })
            Assert.That(() => CompressedString.Decode(stored), Throws.InstanceOf<InvalidDataException>());
    }
}
