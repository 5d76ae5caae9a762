namespace Korvessa;

/// <summary>Shows for a moment what the warband was given, and lets it fly away to its purse.</summary>
public sealed class RewardReveal
{
    const float WaitSeconds = 1, ComeSeconds = 0.5f, StaySeconds = 2, GoSeconds = 2;

    /// <param name="Text">How much of it or, if that can't be counted, what it is.</param>
    sealed record Gift(string Icon, string Text, Color Ink);

    readonly List<Gift> shown = []; // one, while there is something to see
    Func<double> now = () => 0;
    double start;

    public void Animate(World world, string icon, string text, Color ink)
    {
        (now, start) = (() => world.clock.RealTime, world.clock.RealTime + WaitSeconds);
        shown.Clear();
        shown.Add(new(icon, text, ink));
    }

    public void Hide() => shown.Clear();

    float Presence()
    {
        float time = (float)(now() - start), leaving = time - ComeSeconds - StaySeconds;
        if (leaving > GoSeconds) Hide();
        return Math.Clamp(time / ComeSeconds, 0, 1) * Math.Clamp(1 - leaving / GoSeconds, 0, 1);
    }

    public Control Content() => new Repeat<Gift>(() => shown.ToArray(), gift => new Group
    {
        at = new(bottom: 36), blocksPointer = false, presence = Presence, children =
        {
            new Row
            {
                ground = Look.Pool, gap = 16, children =
                {
                    new Picture(gift.Icon) { width = 96, height = 96, color = gift.Ink },
                    new Label(new PlainText(gift.Text))
                    {
                        style = gift.Text is ['+', ..] ? Letters.Number with { Size = 64 } : Letters.Story, align = Align.Middle,
                    },
                },
            },
        },
    });
}
