namespace Korvessa.Engine;

/// <summary>Who enters which trigger.</summary>
public sealed partial class Physics
{
    // Rounding must not let a body that has just entered seem to be outside.
    const float Hair = 0.01f;

    /// <summary>
    /// Moves an object straight to a point, as a push or a throw does. Each trigger on the way is set off while the
    /// object stands where it enters. To put an object elsewhere without crossing what lies between, set its position.
    /// </summary>
    public void Carry(SceneObject thing, Vector3 to)
    {
        var from = thing.Position;
        float length = Exact.Distance(from, to);
        if (length > 0 && Carry(thing, Ray.Towards(from, to), 0, length)) thing.Position = to;
    }

    /// <summary>
    /// Moves an object from one distance along a line to another. Where it enters depends on the line alone, not on
    /// the frames that cut it into parts.
    /// </summary>
    /// <returns>False if what it set off put it elsewhere.</returns>
    internal bool Carry(SceneObject thing, Ray line, float from, float to)
    {
        while (triggers.Count > 0 && FindEntry(thing, line, from, to) is (var at, { } trigger, { } body))
        {
            var place = line.At(at);
            thing.Position = place;
            trigger.inside.Add(body);
            trigger.TellEntered(body);
            if (!thing.Exists() || thing.Position != place) return false;
            from = at;
        }
        thing.Position = line.At(to);
        ForgetWhoLeft();
        return true;
    }

    /// <summary>The first trigger that the object enters, or that comes over somebody as the object carries it along.</summary>
    (float at, Collider? trigger, Collider? body) FindEntry(SceneObject thing, Ray line, float from, float to)
    {
        var first = (at: to, trigger: (Collider?)null, body: (Collider?)null);
        thing.Position = line.Origin; // measured from here, the answer has the same bits in every frame
        FindPairs(thing);
        foreach (var (trigger, body) in pairs)
        {
            bool carriesTrigger = movers.Contains(trigger);
            if (movers.Contains(body) == carriesTrigger) continue;
            var (mover, other) = carriesTrigger ? (trigger, body) : (body, trigger);
            if (other.Shape.MetBy(mover.Shape, line.Direction, first.at, out float at) && at >= from
                && (at < first.at || first.trigger == null)) first = (at, trigger, body);
        }
        return first;
    }

    /// <summary>Settles what was put elsewhere, switched on or made bigger in this frame, by where it stands now.</summary>
    protected internal override void AfterFrame()
    {
        if (!isUnsettled) return;
        ForgetWhoLeft();
        FindPairs(null);
        foreach (var pair in pairs)
            if (pair.trigger.Shape.Touches(pair.body.Shape)) entering.Add(pair);
        foreach (var collider in movers) collider.isUnsettled = false;
        isUnsettled = false;

        foreach (var (trigger, body) in entering)
        {
            if (!trigger.running || !body.running) continue; // switched off by one who entered before
            trigger.inside.Add(body);
            trigger.TellEntered(body);
        }
        entering.Clear();
    }

    /// <summary>Pairs of a trigger and somebody who may enter it now, of whom one at least is on the move, in the order of the scene.</summary>
    /// <param name="thing">What moves; without it, all that moved since triggers were last settled.</param>
    void FindPairs(SceneObject? thing)
    {
        movers.Clear();
        pairs.Clear();
        foreach (var collider in solids) AddMover(collider, thing);
        foreach (var collider in triggers) AddMover(collider, thing);
        foreach (var trigger in triggers)
            if (movers.Contains(trigger))
            {
                foreach (var body in solids) AddPair(trigger, body);
                foreach (var body in triggers) AddPair(trigger, body);
            }
            else
                foreach (var body in movers) AddPair(trigger, body);
    }

    void AddMover(Collider collider, SceneObject? thing)
    {
        if (thing == null ? collider.isUnsettled : IsPartOf(collider.Host, thing)) movers.Add(collider);
    }

    /// <summary>The layer decides who may enter, but nobody enters a trigger that hangs on himself.</summary>
    void AddPair(Collider trigger, Collider body)
    {
        if ((1u << body.Host.layer & trigger.EnteredBy) != 0 && !trigger.inside.Contains(body)
            && !IsPartOf(trigger.Host, body.Host) && !IsPartOf(body.Host, trigger.Host)) pairs.Add((trigger, body));
    }

    void ForgetWhoLeft()
    {
        foreach (var trigger in triggers)
            for (int i = trigger.inside.Count - 1; i >= 0; i--)
                if (!trigger.Shape.Grown(Hair).Touches(trigger.inside[i].Shape)) trigger.inside.RemoveAt(i);
    }

    static bool IsPartOf(SceneObject thing, SceneObject whole)
    {
        for (var part = thing; part != null; part = part.Parent)
            if (part == whole) return true;
        return false;
    }
}
