namespace Korvessa.Tests;

/// <summary>A gate that asks whoever comes near whether to open it, and creaks when it does.</summary>
sealed class Gate(SoundClip creak) : Screen
{
    readonly BoxCollider threshold = new() { Size = new(4, 4, 4), EnteredBy = 1 };
    readonly SoundSource hinges = new() { clip = creak };
    bool isVisited, isOpen;

    protected override Control Layout() => new Button("t.gate.open", () => Start(Swing())) { enabled = () => isVisited && !isOpen };

    protected override void Created()
    {
        Host.With(threshold, hinges);
        threshold.Entered += _ => isVisited = true;
    }

    IEnumerator<Wait> Swing()
    {
        isOpen = true;
        hinges.Play();
        for (int angle = 10; angle <= 90; angle += 10)
        {
            Host.Yaw = angle;
            yield return Wait.Seconds(0.1f);
        }
    }
}
