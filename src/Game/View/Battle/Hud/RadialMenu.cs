namespace Korvessa;

/// <summary>What a button of the ring stands for, in the order of the buttons.</summary>
public enum RadialActions { Skip, Cancel, Move, Attack, Target, Shoot, Reload, Pouch, Magic, Retreat }

/// <summary>One choice on the ring. Items and spells have an index, and their own icon.</summary>
public sealed record RadialButton(RadialActions Action, Action Press, int Index = -1, string Icon = "");

/// <summary>The ring of choices around the active warrior. What is added waits until the ring is shown again.</summary>
public sealed class RadialMenu : Component
{
    readonly List<RadialButton> pending = [];

    public IReadOnlyList<RadialButton> Buttons { get; private set; } = [];

    /// <summary>The item or spell that asks to be pressed again.</summary>
    public int FlashingIndex { get; private set; } = -1;

    public void AddButton(RadialActions action, Action callback) => pending.Add(new(action, callback));

    public void AddItemButton(int index, string icon, Action<int> callback) =>
        pending.Add(new(RadialActions.Pouch, () => callback(index), index, icon));

    public void AddMagicButton(int index, string icon, Action<int> callback) =>
        pending.Add(new(RadialActions.Magic, () => callback(index), index, icon));

    /// <summary>Shows the buttons that were added since, instead of the old ones.</summary>
    public void Show()
    {
        Buttons = [.. pending.OrderBy(button => button.Action)];
        pending.Clear();
        FlashingIndex = -1;
    }

    public void Hide() => (Buttons, FlashingIndex) = ([], -1);

    public void FlashByIndex(int index) => FlashingIndex = index;

    public TargetSelector GetTargetSelector() => Get<TargetSelector>()!;
}

/// <summary>Offers one button for each warrior that could be shot at.</summary>
public sealed class TargetSelector : Component
{
    Action<Character>? callback;

    public IReadOnlyList<Character> Targets { get; private set; } = [];

    public Character? Current { get; private set; }

    /// <summary>With only one target there is nothing to choose.</summary>
    public void Display(IReadOnlyList<Character> targets, Character? current, Action<Character> chosen)
    {
        Clear();
        if (BattleController.tutorialBattle || targets.Count < 2) return;
        (Targets, Current, callback) = ([.. targets], current, chosen);
    }

    public void Choose(Character target) => callback?.Invoke(target);

    public void Clear() => (Targets, Current, callback) = ([], null, null);
}
