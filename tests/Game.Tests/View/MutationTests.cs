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
}
