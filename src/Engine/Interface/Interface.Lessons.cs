namespace Korvessa.Engine;

/// <summary>While somebody is being taught, only what a lesson asks for, or what explains something, can be pressed.</summary>
public sealed partial class Interface
{
    /// <summary>The opacity of the ring around what a lesson asks for, while another control has the focus.</summary>
    internal const float Pale = 0.5f;

    public bool IsTeaching => lesson != null;

    /// <summary>Lets only the controls with these marks be pressed. The first is the one that the lesson asks for.</summary>
    public void Ask(params string[] marks) => (lesson, leads, insteadOfAsked) = (marks, true, null);

    /// <summary>Gives the focus to the control with this mark, and of several to the chosen one, as soon as it is shown.</summary>
    public void LeadTo(string mark) => leadsTo = mark;

    /// <summary>The lesson is over, and everything can be pressed.</summary>
    public void AskNoMore() => (lesson, leads, insteadOfAsked) = (null, false, null);

    /// <summary>Whether something with this mark is on the screen.</summary>
    public bool Has(string mark)
    {
        Look();
        return screens.Exists(screen => !screen.IsClosing && Find(screen.root, control => control is Pressable pressable && pressable.mark == mark) != null);
    }

    internal bool Allows(Pressable control) => control.explains || Names(control);

    internal bool Names(Pressable control) => lesson == null || !control.Screen.HeedsLessons || lesson.Contains(control.mark);

    internal bool IsAskedFor(Control control) =>
        lesson is [var first, ..] && control is Pressable { IsEnabled: true } pressable && pressable.mark == first && pressable.Screen.HeedsLessons;

    /// <summary>
    /// Gives the focus once to the control that a new lesson asks for, as soon as it is shown and nobody writes. In a field one writes at once, for
    /// until then letters are keys that steer, and one of them closes the sheet.
    /// </summary>
    void Lead(Screen screen)
    {
        if (!IsWriting && leadsTo != null && Find(screen.root, IsLedTo) is { } chosen)
        {
            (leadsTo, leads) = (null, false);
            Focus(chosen);
        }
        if (!leads || IsWriting || Find(screen.root, IsAskedFor) is not { } wanted) return;
        leads = false;
        if (wanted is TextField field && input.LastDevice != Device.Gamepad) field.Activate();
        else Focus(wanted);
    }

    bool IsLedTo(Control control) => control is Pressable { IsEnabled: true } pressable && pressable.mark == leadsTo && pressable.chosen?.Invoke() != false;

    /// <summary>Draws a glow around the control that the lesson asks for, unless a dialog lies over it.</summary>
    void PointAtAsked(double now)
    {
        if (lesson == null) return;
        float glow = 16 + 12 * MathF.Sin((float)(now % 1 * Math.Tau));
        for (int i = screens.Count - 1; i >= 0; i--)
        {
            if (screens[i].IsClosing) continue;
            PointIn(screens[i].root);
            if (screens[i].IsDialog) return;
        }

        void PointIn(Control outer)
        {
            foreach (var control in outer.Inside)
            {
                if (!IsAskedFor(control)) PointIn(control);
                else if (IsInSight(control) && ((Pressable)control).Style is var style)
                {
                    // Keys press what has the focus: beside that it only shimmers.
                    float share = Focused == null || Focused == control ? 1 : Pale;
                    Surround(control, SurfaceStyle.Ring(style.RingRadius, style.RingGap, glow: glow), RingedPlace(control), share);
                }
            }
        }
    }
}
