namespace Korvessa.Engine;

/// <summary>
/// What a control says: a text of the game's table, written as its key, <c>new Label("t.menu.quit")</c>, where
/// needed with values for its places. Mark-up is read in the table's text only, never in a value. What
/// players typed or servers sent is a <see cref="PlainText"/>.
/// </summary>
public readonly struct Words
{
    internal enum Kind : byte { Key, Plain, Rich, Glyph }

    internal readonly string text;
    internal readonly Kind kind;
    internal readonly (string name, object value)[] values;

    Words(string text, Kind kind, (string, object)[]? values = null) =>
        (this.text, this.kind, this.values) = (text, kind, values ?? []);

    public Words(string key, params (string name, object value)[] values) : this(key, Kind.Key, values) { }

    public static implicit operator Words(string key) => new(key, Kind.Key);
    public static implicit operator Words(PlainText plain) => new(plain.Text, Kind.Plain);
    public static implicit operator Words(RichText rich) => new(rich.Text, Kind.Rich, rich.Values);

    public static implicit operator Words(Glyph glyph) => new(glyph.Sign, Kind.Glyph, [("", glyph)]);

    /// <summary>The key of the text table, or the text itself.</summary>
    public string Key => text;

    internal bool Equals(in Words other) =>
        kind == other.kind && text == other.text && values.AsSpan().SequenceEqual(other.values);
}

/// <summary>Text that is shown letter for letter.</summary>
public readonly record struct PlainText(string Text);

/// <summary>Text that is no longer a key but holds mark-up, as one that was translated already.</summary>
/// <param name="Values">For its places; mark-up in them is none.</param>
public readonly record struct RichText(string Text, params (string name, object value)[] Values);
