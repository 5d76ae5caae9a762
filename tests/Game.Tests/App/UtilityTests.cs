/*
 * Checks small helpers one by one: weighted choice, shuffling, pooling, reading of timestamps,
 * asset manifests, waiting for requests and the cleaning of names. The class has no fields, so
 * each test builds its own objects. Simple helpers are compared by test cases, while the manifest
 * test writes a bundle, loads it over a frame and then questions it.
 */
namespace Korvessa.Tests;

public class UtilityTests
{
    /// <summary>
    /// The weights 10, 0 and 30 add up to 40. A roll of 9 lies below 10 and gives a; 10 is past it,
    /// skips the empty b and gives c. A roll equal to the sum still gives the last entry.
    /// </summary>
    [TestCase(9, ExpectedResult = "a")]
    [TestCase(10, ExpectedResult = "c")] // b weighs nothing
    [TestCase(40, ExpectedResult = "c")]
    public object? ARollFallsOnOneEntry(int roll) => ChanceEntry.At([new(10, "a"), new(0, "b"), new(30, "c")], roll).result;

    [Test]
    public void ShufflingDrawsOnceForEachElementButOne()
    {
        using var world = new World();
        // The second list is copied before the shuffle, so it can prove that nothing was lost and
        // then be shuffled from the same start.
        List<int> once = [.. Enumerable.Range(0, 20)], again = [.. once], single = [1];
        var stream = new GameRandom(9);
        RandomUtil.ShuffleList(stream, once);
        Assert.That(stream.CallCount, Is.EqualTo(19));
        Assert.That(once, Is.Not.Ordered.And.EquivalentTo(again));
        // A new stream with the same seed has to bring an equal list into the same order.
        RandomUtil.ShuffleList(new GameRandom(9), again);
        Assert.That(again, Is.EqualTo(once));
        RandomUtil.ShuffleList(stream, single);
        // A list of one element needs no draw, so the count stays at the 19 that the list of
        // twenty took.
        Assert.That(stream.CallCount, Is.EqualTo(19));
    }

    [Test]
    public void PoolsHandOutTheSameThingsAfterAReset()
    {
        var pool = new ObjectPool<object>(1);
        object[] first = [pool.Get(), pool.Get(), pool.Expand()];
        Assert.That(first, Is.Unique);
        pool.Reset();
        // Plain objects equal only themselves, so this asks for the same three instances in the
        // same order, the one from Expand included.
        Assert.That(new[] { pool.Get(), pool.Get(), pool.Get() }, Is.EqualTo(first));
    }

    /// <summary>
    /// Month and day may be written with one digit, but the seconds must be there and must be
    /// whole. The Z shows that the result is marked as UTC.
    /// </summary>
    [TestCase("2019-3-7 18:05:09", ExpectedResult = "2019-03-07T18:05:09.0000000Z")]
    [TestCase("2019-03-07", ExpectedResult = "refused")]
    [TestCase("2019-03-07 18:05", ExpectedResult = "refused")]
    [TestCase("2019-03-07 18:05:09.5", ExpectedResult = "refused")]
    public string ReadsTheServersMoments(string text)
    {
        try { return Util.DateTimeFromString(text).ToString("o"); }
        catch (FormatException) { return "refused"; }
    }

    [Test]
    public void AManifestFindsItsEntriesByNameAndKind()
    {
        var arms = new BundleWriter("arms");
        arms.Add("axe", "test_axe", """{"damage":3}"""u8.ToArray());
        // The JSON breaks off after the colon, so this entry is listed in the manifest but can't
        // be read.
        arms.Add("broken", "test_axe", """{"damage":"""u8.ToArray());
        arms.Add("list", "manifest", """{"entries":["arms,axe","arms,broken"]}"""u8.ToArray());
        using var world = new World();
        world.bundles.Add(arms);
        var request = AssetLoader.LoadAsync<AssetManifest>("arms", "list")!;
        // The request exists at once, but its asset is there only after a frame has run.
        Assert.That(request.GetAsset<AssetManifest>(), Is.Null);
        world.Run(frames: 1);
        var manifest = request.GetAsset<AssetManifest>()!;
        // The map is built twice to show that the entries can still be found after a repetition.
        for (int i = 0; i < 2; i++) DataWorld.Finish(world, manifest.BuildMap());
        Assert.That(manifest.GetEntry<TestAxe>("axe")!.damage, Is.EqualTo(3));
        // Three ways to get null: a known name with the wrong kind, an unknown name, and the
        // loaded manifest asked for as another kind.
        Assert.That((manifest.GetEntry<TextAsset>("axe"), manifest.GetEntry<TestAxe>("bow"), request.GetAsset<TestAxe>()),
            Is.EqualTo(((object?)null, (object?)null, (object?)null)));
        Assert.That(AssetLoader.LoadAsync<TextAsset>("arms", ""), Is.Null);
        Assert.That(world.log.Errors, Has.Some.Contains("\"arms,broken\", which can't be had").And.Exactly(1).EqualTo("trying to load empty asset name from arms"));
    }

    [Test]
    public void NobodyWaitsForARequestThatLoadsNothing()
    {
        using var world = new World();
        var request = new AssetLoadRequest();
        // The request never counts as done, yet the coroutine that waits for it ends within Start.
        // IsDone therefore can't be used to tell whether a wait would last.
        Assert.That((world.tasks.Start(WaitForIt()).IsDone, request.IsDone), Is.EqualTo((true, false)));

        IEnumerator<Wait> WaitForIt()
        {
            yield return Wait.For(request);
        }
    }

    /// <summary>What nobody sees is gone; what belongs to a letter or a picture stays with it.</summary>
    [TestCase("ra\u200Bbb\u00ADit\u2060 \u202Eeno", ExpectedResult = "rabbit eno")]
    [TestCase("r\u200Da\uFE0Fbbit \u200Drat\u034F", ExpectedResult = "rabbit rat")] // joins nothing that knows such signs
    [TestCase("\u200F\u3164\u2800", ExpectedResult = "")]
    [TestCase("Zoe\u0308, Łucja, Ёлка, Ağaç, Ελένη, 王小明", ExpectedResult = "Zoe\u0308, Łucja, Ёлка, Ağaç, Ελένη, 王小明")]
    [TestCase("می\u200Cخواهم", ExpectedResult = "می\u200Cخواهم")]
    [TestCase("क्\u200Dष \u05E9\u05C1\u05DC\u05D5\u05DD", ExpectedResult = "क्\u200Dष \u05E9\u05C1\u05DC\u05D5\u05DD")]
    [TestCase("👩🏽\u200D🌾 ❤\uFE0F\u200D🔥 1\uFE0F\u20E3", ExpectedResult = "👩🏽\u200D🌾 ❤\uFE0F\u200D🔥 1\uFE0F\u20E3")]
    [TestCase("🏴\U000E0067\U000E0062\U000E0073\U000E0063\U000E0074\U000E007F a\U000E0067", ExpectedResult = "🏴\U000E0067\U000E0062\U000E0073\U000E0063\U000E0074\U000E007F a")]
    public string ANameFromOutsideShowsAllThatItHolds(string name) => StringHelper.InOneLine(name);
}
