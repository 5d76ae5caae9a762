namespace Korvessa;

/// <summary>Shows an effect where its object stands, from the beginning whenever that is switched on.</summary>
public sealed class PlayedEffect(string name) : Component
{
    Effect? effect;

    /// <summary>Nobody waits for its end, and nobody ends it.</summary>
    internal bool isLeftAlone;

    /// <summary>Its object is only switched off at the end, to be switched on again.</summary>
    public bool isReused;

    protected override void Enabled()
    {
        foreach (var view in Host.Components.OfType<View>().ToList()) view.IsEnabled = true;
        Start(Play());
    }

    IEnumerator<Wait> Play()
    {
        if (!World.Part<Display>().isShown)
        {
            if (isLeftAlone) Vanish();
            yield break;
        }
        if (effect == null) yield return Wait.For(AssetLoader.LoadNeeded<Effect>("effects", name, Show, called: $"the effect {name}"));
        float duration = effect?.Duration ?? 0;
        if (float.IsInfinity(duration)) yield break;
        yield return Wait.Seconds(duration);
        Vanish();
    }

    void Show(Effect loaded)
    {
        effect = loaded;
        foreach (var view in loaded.Views()) Host.Add(view);
    }

    /// <summary>What flies upwards by itself flies this way.</summary>
    public void Aim(Vector3 way) => Host.Rotation = Turns.Looking(way) * Turns.AboutX(90);

    /// <summary>No more specks come; the effect is gone with the last that flies.</summary>
    public void End()
    {
        if (!this.Exists()) return;
        StopAllTasks();
        Start(Fade());
    }

    IEnumerator<Wait> Fade()
    {
        float longest = 0;
        foreach (var view in Host.Components.OfType<View>().ToList())
            if (view is Particles cloud)
            {
                cloud.Stop();
                longest = Math.Max(longest, cloud.emission.life);
            }
            else view.IsEnabled = false;
        yield return Wait.Seconds(longest);
        Vanish();
    }

    void Vanish()
    {
        if (isReused) Host.IsActive = false;
        else Host.Destroy();
    }
}
