/*
 * Sets up an eye and a Spawner, then leaves the rest to the Spawner's Update, which starts a
 * separate Hang task for each press. Several chests can therefore hang at once, each with its own
 * five seconds.
 */
namespace Korvessa;

/// <summary>Puts things somewhere into the air and takes them away again, to see what that costs.</summary>
[Kind("spawner")]
public sealed class SpawnerScene : WorkScene
{
    public override string Help => "with each press of the space bar, hangs a chest into the air for five seconds";

    public override bool IsShown => true;

    protected override IEnumerator<Wait> Work()
    {
        AddEye(new(0, 0, -30), new(0, 0, 15));
        Add(new Spawner());
        yield break;
    }
}

public sealed class Spawner : Component
{
    const float Seconds = 5;

    readonly StrongboxTemplate testObject = new();

    protected override void Update()
    {
        if (World.Part<Input>().WentDown(Key.Space)) Start(Hang());
    }

    IEnumerator<Wait> Hang()
    {
        var copy = testObject.Build();
        // The eye is at z = -30 and looks along positive z, so a chest hangs about 30 to 60 ahead
        // of it.
        copy.LocalPosition = new(RandomUtil.Range(-20, 20), RandomUtil.Range(-15, 15), RandomUtil.Range(0, 30));
        World.Add(copy);
        yield return Wait.Seconds(Seconds);
        copy.Destroy();
    }
}
