namespace Korvessa;

/// <summary>Shows on a warrior's model what its skills have made of its body: other arms, a tail, spines.</summary>
public sealed class MutationVisualController : Component
{
    /// <param name="key">The skill that brings it.</param>
    /// <param name="mutation">What is seen then.</param>
    /// <param name="visibleWhenDead">Otherwise it goes with its bearer's life.</param>
    /// <param name="overrides">What it takes the place of, such as the arm that was there.</param>
    public sealed record Mutation(string key, SceneObject? mutation, bool visibleWhenDead = true, params SceneObject[] overrides);

    public readonly List<Mutation> mutations = [];
    public SceneObject? tentacleIdle, tentacleAttack, tailIdle, tailAttack;
    public Animator? SpinesController;

    /// <summary>Whose body it is, where no warrior of a battle stands above the model.</summary>
    public CharacterData? record;

    protected override void Started() => UpdateMutations();

    /// <summary>Call it when the warrior has learnt or lost a skill.</summary>
    public void UpdateMutations()
    {
        var bearer = Host.GetAbove<Character>()?.data ?? record;
        foreach (var change in mutations)
        {
            bool isShown = bearer != null && bearer.skills.Contains(change.key) && (change.visibleWhenDead || !bearer.dead);
            if (change.mutation != null) change.mutation.IsActive = isShown;
            foreach (var usual in change.overrides) usual.IsActive = !isShown;
        }
    }

    public void TentacleSlap(bool strikes) => Swap(tentacleIdle, tentacleAttack, strikes);

    public void ScorpionSting(bool strikes) => Swap(tailIdle, tailAttack, strikes);

    public void FireSpines() => SpinesController?.Trigger("shoot");

    static void Swap(SceneObject? idle, SceneObject? attack, bool strikes)
    {
        if (idle != null) idle.IsActive = !strikes;
        if (attack != null) attack.IsActive = strikes;
    }
}
