namespace Korvessa.Engine;

/// <summary>What was copied last: the computer's own where a window shares it, so that other programs can paste it too.</summary>
public sealed class Clipboard : WorldPart
{
    string copied = "";

    public Func<string?>? read;
    public Action<string>? write;

    public string Text
    {
        get => read == null ? copied : read() ?? "";
        set
        {
            copied = value;
            write?.Invoke(value);
        }
    }
}
