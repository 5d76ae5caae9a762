namespace Korvessa;

/// <summary>
/// What lies above what. Whoever lies above hears keys and gamepads first; what it doesn't take goes on to those below.
/// </summary>
public static class ScreenLayer
{
    public const int
        /// <summary>Below all panels: what keys and gamepad do to the battlefield itself.</summary>
        Battlefield = -1,
        Page = 0,
        /// <summary>Tells more of something on the page.</summary>
        Info = 8,
        /// <summary>Keeps everything below from being pressed while a lesson is given.</summary>
        Blocker = 9,
        /// <summary>Somebody speaks, or a lesson or hint is read.</summary>
        Speech = 10,
        /// <summary>A sheet to fill in or to read that belongs to the page: a code, a tournament, news.</summary>
        Sheet = 11,
        /// <summary>The game waits for somebody.</summary>
        Busy = 12,
        Account = 13,
        /// <summary>The player wants a moment, other settings or an end. What that leads to is asked above it.</summary>
        Pause = 14,
        Dialog = 15,
        /// <summary>Hides the change from one scene to the next.</summary>
        Cover = 16,
        /// <summary>What players never see.</summary>
        Testers = 17;
}
