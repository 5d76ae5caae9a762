namespace Korvessa;

/// <summary>Shows on a warrior's model what its skills have made of its body: other arms, a tail, spines.</summary>
public sealed class MutationVisualController : Component
{
    /// <summary>So long spines take to grow again.</summary>
    const float SpinelessSeconds = 2.5f;

    /// <param name="key">The skill that brings it.</param>
    /// <param name="mutation">What is seen then.</param>
    /// <param name="visibleWhenDead">Otherwise it goes with its bearer's life.</param>
    /// <param name="overrides">What it takes the place of, such as the arm that was there.</param>
    public sealed record Mutation(string key, SceneObject? mutation, bool visibleWhenDead = true, params SceneObject[] overrides);

    public readonly List<Mutation> mutations = [];

    /// <summary>The shapes that some of them have only while they strike, by their skills.</summary>
    readonly Dictionary<string, SceneObject> strikes = [];

    /// <summary>Whose body it is, where no warrior of a battle stands above the model.</summary>
    public CharacterData? record;

    protected override void Started() => UpdateMutations();

    /// <param name="striking">Its shape in a blow, if that is another.</param>
    public void Add(string key, SceneObject? atRest, SceneObject? striking = null)
    {
        mutations.Add(new(key, atRest));
        if (striking == null) return;
        strikes[key] = striking;
        striking.IsActive = false;
    }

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

    public void TentacleSlap(bool strikes) => Swap("tentacle", strikes);

    public void ScorpionSting(bool strikes) => Swap("scorpiontail", strikes);

    public void FireSpines()
    {
        if (AtRest("spines") is { } spines) Start(GrowAgain(spines));
    }

    static IEnumerator<Wait> GrowAgain(SceneObject spines)
    {
        spines.IsActive = false;
        yield return Wait.Seconds(SpinelessSeconds);
        spines.IsActive = true;
    }

    SceneObject? AtRest(string key) => mutations.Find(change => change.key == key)?.mutation;

    void Swap(string key, bool isStriking)
    {
        if (!strikes.TryGetValue(key, out var striking)) return;
        striking.IsActive = isStriking;
        if (AtRest(key) is { } atRest) atRest.IsActive = !isStriking;
    }
}
