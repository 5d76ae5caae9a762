namespace Korvessa;

/// <summary>Where a player writes a name. A sign that no name can have is not taken, and named below.</summary>
public sealed class NameField : Pile
{
    string refused = "";

    /// <param name="ended">The player is done.</param>
    /// <param name="usual">Shown while nothing is written.</param>
    public NameField(Func<string> name, Action<string> change, Action ended, string usual = "") => Add(new Column
    {
        gap = 6, at = Anchor.Fill, children =
        {
            new TextField(name, written => change(Take(written)))
            {
                most = 24, hint = new Label(new PlainText(usual)), mark = "name", isWrittenAnew = true,
                ended = () =>
                {
                    refused = "";
                    ended();
                },
            },
            new Label(() => new Words("t.name.sign", ("sign", refused))) { style = Letters.Second, lines = 1, visible = () => refused != "" },
        },
    });

    string Take(string written)
    {
        string signs = string.Concat(written.Where(letter => !Naming.Takes(letter)));
        if (signs != "") refused = signs; // and stays, for the next letter follows soon
        return string.Concat(written.Where(Naming.Takes));
    }
}
