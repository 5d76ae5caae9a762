namespace Korvessa;

/// <summary>What an item that was used leaves to be seen on a warrior.</summary>
public sealed class ItemEffect : Component
{
    /// <summary>Lets the player see that somebody eats, drinks or smears something on, if he can see him.</summary>
    public static void Consume(Character user)
    {
        const float Breast = 2;
        if (user.player.IsLocal || user.hiddenState == HiddenState.Visible) Effects.Play("herb_used", user.Host, Breast);
    }

    public void Show() => Host.IsActive = true;

    public void Hide() => Host.IsActive = false;
}
