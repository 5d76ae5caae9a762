/*
 * Checks which body parts show for a warrior's skills, state and deeds. The first test switches
 * plain scene objects through a MutationVisualController; the second dresses a whole model and
 * follows its gifts through a sting and a volley of spines.
 */
namespace Korvessa.Tests.View;

public class MutationTests
{
    [TestCase("tail", false, ExpectedResult = "tail")]
    [TestCase("tail", true, ExpectedResult = "back")] // it goes with its bearer's life
    [TestCase("tail arm", true, ExpectedResult = "back arm")]
    [TestCase("", false, ExpectedResult = "back")]
    public string ABodyShowsWhatItsSkillsMadeOfIt(string skills, bool dead)
    {
        using var world = new World();
        SceneObject tail = new("tail"), back = new("back"), arm = new("arm");
        var body = new MutationVisualController
        {
            record = new CharacterData { skills = [.. skills.Split(' ')], dead = dead },
            mutations = { new("tail", tail, visibleWhenDead: false, back), new("arm", arm) },
        };
        world.Add(new SceneObject("model") { body, tail, back, arm });
        world.Run(frames: 1);
        return string.Join(' ', new[] { tail, back, arm }.Where(part => part.IsActive).Select(part => part.name));
    }

    /// <summary>As a battle dresses it, and while it strikes.</summary>
    [TestCase("cupbearer", ExpectedResult = "gift_scorpiontail gift_spines, gift_scorpiontail_strikes gift_spines, gift_scorpiontail, gift_scorpiontail gift_spines")]
    [TestCase("possessed_prem", ExpectedResult = "gift_scorpiontail_large gift_spines_large, gift_scorpiontail_strikes_large gift_spines_large, "
        + "gift_scorpiontail_large, gift_scorpiontail_large gift_spines_large")]
    public string GiftsGrowStrikeAndGrowAgain(string kind)
    {
        var (world, model) = WarriorModelTests.Dress("possessed", kind, warrior => warrior.skills.AddRange(["scorpiontail", "spines"]));
        // Dress hands over a running world, which this test has to dispose of.
        using (world)
        {
            var (gifts, seen) = (model.Gifts!, new List<string>());
            Look();
            gifts.ScorpionSting(true);
            Look();
            gifts.ScorpionSting(false);
            gifts.FireSpines();
            Look();
            // Fired spines are missing at the third look and must have grown again after this
            // wait.
            world.Run(seconds: 3);
            Look();
            return string.Join(", ", seen);

            void Look()
            {
                // Runs a frame first, so that the change just asked for can reach the figures.
                world.Run(frames: 1);
                // Sorting makes the text independent of the order in which the parts hang on the
                // model.
                seen.Add(string.Join(' ', model.Host.GetAll<FigureView>().Select(part => part.figure!.AssetName).Where(name => name.StartsWith("gift_")).Order()));
            }
        }
    }
}
