namespace Korvessa;

/// <summary>
/// What can be seen of a weapon in use. Whoever carves a weapon names its effects by their marks, as "trail", or
/// "bullet arrow" where one plays an effect of the author's choice.
/// </summary>
public abstract class WeaponEffect : Component
{
    /// <summary>The effect that the weapon asked for.</summary>
    public string look = "";

    protected FigureView Model => Need<FigureView>();

    protected Character? Owner => Host.GetAbove<Character>();

    /// <summary>An enemy that nobody has noticed is not betrayed by its weapon.</summary>
    protected bool IsSeen => Model.wearer is { IsEnabled: true };

    /// <summary>The blow or shot leaves now.</summary>
    public virtual void Show() { }

    /// <summary>Its owner stands idle again.</summary>
    public virtual void Hide() { }

    /// <summary>An attack begins.</summary>
    public virtual void Reset() { }

    /// <summary>Adds the effects that a carved weapon names.</summary>
    internal static void AddTo(SceneObject weapon, Figure figure)
    {
        foreach (string wish in figure.effects)
        {
            var words = wish.Split(' ');
            if (Kinds.Make<WeaponEffect>(words[0]) is not { } effect) continue; // packing has told of it
            if (words.Length > 1) effect.look = words[1];
            weapon.Add(effect);
        }
    }
}
