using QN.Util;

namespace Korvessa;

/// <summary>The end of a battle: who won, in which way, and what it brings, counted piece by piece.</summary>
public sealed class GameResultDisplay : Component
{
    const float FadeSeconds = 0.5f, BannerSeconds = 0.125f, MarkSeconds = 1.5f;

    readonly Visibility banner = new(), text = new(), shardGroup = new(), goldGroup = new();
    Action? continueAction;

    public bool IsShown { get; private set; }

    /// <summary>Whether the result lies at the left of the screen, because whoever decided the battle stands at the right.</summary>
    public bool LiesAtLeft { get; private set; }

    public bool HasWon { get; private set; }

    public string Result { get; private set; } = "";

    /// <summary>How much of each part is to be seen.</summary>
    public float Banner => banner.Share;
    public float Text => text.Share;
    public float ShardGroup => shardGroup.Share;
    public float GoldGroup => goldGroup.Share;

    /// <summary>The shards counted so far.</summary>
    public int ShardCount { get; private set; }

    /// <summary>Whether there is gold to be counted besides.</summary>
    public bool HasGold { get; private set; }

    /// <summary>The gold to which the page counts now.</summary>
    public int Gold { get; private set; }

    /// <summary>How the last shard that was counted is pressed onto the page.</summary>
    public Stamp Stamp { get; } = new();

    /// <summary>How the gold is marked once it is counted. That lasts for a moment.</summary>
    public Stamp GoldStamp { get; } = new();

    /// <summary>Whether everything is counted, so that the player may go home.</summary>
    public bool CanContinue { get; private set; }

    /// <param name="place">What must stay in sight beside it.</param>
    public void Show(bool won, int shards, int bonusGold, string result, Action continued, Vector3? place = null)
    {
        const float RightPart = 0.55f;
        LiesAtLeft = place is { } seen && CameraScript.Current?.Get<Camera>() is { } eye && eye.ToScreen(seen).X > RightPart * eye.Size.X;
        (IsShown, HasWon, Result, continueAction, CanContinue, HasGold) = (true, won, result, continued, false, bonusGold > 0);
        InstructionText.RemoveAll();
        Start(Animate(shards, bonusGold));
    }

    /// <summary>Called by the button that leads home. It acts once.</summary>
    public void Continue()
    {
        if (!CanContinue) return;
        CanContinue = false;
        continueAction?.Invoke();
    }

    IEnumerator<Wait> Animate(int shards, int bonusGold)
    {
        Sounds.Play("result");
        yield return Wait.Seconds(0.25f);
        EventManager.Trigger("ResetBattleMusic");
        yield return banner.Fade(1, BannerSeconds);
        yield return Wait.Seconds(0.5f);
        yield return text.Fade(1, FadeSeconds);
        yield return shardGroup.Fade(1, FadeSeconds);
        for (int i = 0; i < shards; i++)
        {
            yield return Wait.For(Stamp.Animate());
            ShardCount = i + 1;
        }
        if (HasGold)
        {
            yield return goldGroup.Fade(1, FadeSeconds);
            Gold = bonusGold;
            Start(MarkGold());
        }
        CanContinue = true;
    }

    IEnumerator<Wait> MarkGold()
    {
        yield return Wait.For(GoldStamp.Animate());
        yield return Wait.Seconds(MarkSeconds);
        yield return Wait.For(GoldStamp.Lift());
    }
}
