/*
 * Logs each fault as an error; the content check runs only when the bundles themselves show no
 * faults, so its findings stay hidden until those are gone.
 */
namespace Korvessa;

/// <summary>Looks for the same faults as <c>./play check</c>.</summary>
[Kind("bundles")]
public sealed class BundlesScene : WorkScene
{
    public override string Help => "reads all content, and names every fault";

    protected override IEnumerator<Wait> Work()
    {
        var faults = World.bundles.FindFaults();
        foreach (string fault in faults.Count > 0 ? faults : ContentCheck.Faults()) Log.Error(fault);
        Log.Info("finished testing");
        yield break;
    }
}
