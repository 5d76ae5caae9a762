namespace Korvessa.Engine;

/// <summary>Who enters which trigger.</summary>
public sealed partial class Physics
{
    // Rounding must not let a body that has just entered seem to be outside.
    const float Hair = 0.01f;

    readonly List<(Collider trigger, Collider body)> entering = [];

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
        while (FindEntry(thing, line, from, to) is var (at, trigger, body) && trigger != null)
        {
            var place = line.At(at);
            thing.Position = place;
            trigger.inside.Add(body!);
            trigger.TellEntered(body!);
            if (!thing.Exists() || thing.Position != place) return false;
            from = at;
        }
        thing.Position = line.At(to);
        foreach (var trigger in triggers) ForgetWhoLeft(trigger);
        return true;
    }

    /// <summary>The first trigger that the object enters, or that comes over somebody as the object carries it along.</summary>
    (float at, Collider? trigger, Collider? body) FindEntry(SceneObject thing, Ray line, float from, float to)
    {
        var first = (at: to, trigger: (Collider?)null, body: (Collider?)null);
        thing.Position = line.Origin; // measured from here, the answer has the same bits in every frame
        foreach (var trigger in triggers)
        {
            bool carriesTrigger = IsPartOf(trigger.Host, thing);
            foreach (var body in solids) Consider(trigger, body);
            foreach (var body in triggers) Consider(trigger, body);

            void Consider(Collider trigger, Collider body)
            {
                if (!MayEnter(body, trigger) || IsPartOf(body.Host, thing) == carriesTrigger || trigger.inside.Contains(body)) return;
                var (mover, other) = carriesTrigger ? (trigger, body) : (body, trigger);
                if (!other.Shape.MetBy(mover.Shape, line.Direction, first.at, out float at) || at < from) return;
                if (at < first.at || first.trigger == null) first = (at, trigger, body);
            }
        }
        return first;
    }

    /// <summary>Settles what was put elsewhere, switched on or made bigger in this frame, by where it stands now.</summary>
    protected internal override void AfterFrame()
    {
        if (!isUnsettled) return;
        isUnsettled = false;
        foreach (var trigger in triggers)
        {
            ForgetWhoLeft(trigger);
            foreach (var body in solids) Consider(trigger, body);
            foreach (var body in triggers) Consider(trigger, body);
        }
        foreach (var collider in solids) collider.isUnsettled = false;
        foreach (var collider in triggers) collider.isUnsettled = false;

        for (int i = 0; i < entering.Count; i++)
        {
            var (trigger, body) = entering[i];
            if (!trigger.running || !body.running) continue; // switched off by one who entered before
            trigger.inside.Add(body);
            trigger.TellEntered(body);
        }
        entering.Clear();

        void Consider(Collider trigger, Collider body)
        {
            if ((trigger.isUnsettled || body.isUnsettled) && MayEnter(body, trigger)
                && !trigger.inside.Contains(body) && trigger.Shape.Touches(body.Shape)) entering.Add((trigger, body));
        }
    }

    static void ForgetWhoLeft(Collider trigger)
    {
        for (int i = trigger.inside.Count - 1; i >= 0; i--)
            if (!trigger.Shape.Grown(Hair).Touches(trigger.inside[i].Shape)) trigger.inside.RemoveAt(i);
    }

    /// <summary>The layer decides, but nobody enters a trigger that hangs on himself.</summary>
    static bool MayEnter(Collider body, Collider trigger) =>
        (1u << body.Host.layer & trigger.EnteredBy) != 0 && !IsPartOf(trigger.Host, body.Host) && !IsPartOf(body.Host, trigger.Host);

    static bool IsPartOf(SceneObject thing, SceneObject whole)
    {
        for (var part = thing; part != null; part = part.Parent)
            if (part == whole) return true;
        return false;
    }
}
