using System.Globalization;
using System.Runtime.CompilerServices;

namespace Korvessa.Engine;

/// <summary>
/// What a control says just now, asked anew each frame: <c>new Label(() => $"{warband.gold} gold")</c>. Strings are
/// shown letter for letter; a text of the table is given as <c>new Words("t.gold", ("gold", warband.gold))</c>.
/// An interpolated string is only made when it differs from what is shown already, so asking costs no memory.
/// </summary>
[InterpolatedStringHandler]
public readonly struct LiveText
{
    readonly Words words;
    readonly Scratch? scratch;
    readonly int start;

    public LiveText(int literalLength, int valueCount)
    {
        scratch = Scratch.ofWorld.Value;
        start = scratch.length;
    }

    LiveText(Words words) => this.words = words;

    public static implicit operator LiveText(string plain) => new(new PlainText(plain));
    public static implicit operator LiveText(Words words) => new(words);
    public static implicit operator LiveText(Glyph glyph) => new((Words)glyph);

    public void AppendLiteral(string text) => scratch?.Write(text);
    public void AppendFormatted(string? text) => scratch?.Write(text);
    public void AppendFormatted<T>(T value) => AppendFormatted(value, null);
    public void AppendFormatted<T>(T value, string? format) => scratch?.Write(value, format);

    /// <summary>The words to show, which are the shown ones as long as nothing changed.</summary>
    internal Words Read(in Words shown)
    {
        if (scratch == null) return words;
        var written = scratch.letters.AsSpan(start, scratch.length - start);
        scratch.length = start;
        return shown.kind == Words.Kind.Plain && written.SequenceEqual(shown.text) ? shown : new PlainText(written.ToString());
    }

    sealed class Scratch
    {
        internal static readonly WorldSlot<Scratch> ofWorld = new(() => new Scratch());

        internal char[] letters = new char[256];
        internal int length;

        internal void Write(ReadOnlySpan<char> text)
        {
            while (length + text.Length > letters.Length) Grow();
            text.CopyTo(letters.AsSpan(length));
            length += text.Length;
        }

        internal void Write<T>(T value, string? format)
        {
            if (value is not ISpanFormattable)
            {
                Write(value is IFormattable text ? text.ToString(format, CultureInfo.InvariantCulture) : value?.ToString());
                return;
            }
            int written;
            // The cast in the call is free for numbers, where a variable of the interface's type would cost memory.
            while (!((ISpanFormattable)value).TryFormat(letters.AsSpan(length), out written, format, CultureInfo.InvariantCulture)) Grow();
            length += written;
        }

        void Grow() => Array.Resize(ref letters, letters.Length * 2);
    }
}
