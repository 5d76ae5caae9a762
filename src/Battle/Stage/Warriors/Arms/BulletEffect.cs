namespace Korvessa;

/// <summary>What a weapon shoots or throws, on its way to the target. It arrives before anybody feels it.</summary>
[Kind("bullet")]
public sealed class BulletEffect : WeaponEffect
{
    const float Delay = 0.1f;

    Missile? missile;

    /// <summary>Seconds of flight.</summary>
    public float speed = 0.1f;
    public Vector3 target;

    public override void Show()
    {
        if (!IsSeen || (Blade.Of(Model, Bone.Held, Bone.HandR) ?? Blade.Of(Model, Bone.HeldL, Bone.HandL)) is not { } barrel) return;
        if (!missile.Exists()) World.Add(new SceneObject(look) { new PlayedEffect(look), (missile = new()) });
        missile.Fly(barrel.Now().tip, target, Delay, speed);
    }

    /// <summary>What a weapon has made goes with it.</summary>
    protected override void Destroyed()
    {
        if (missile.Exists()) missile.Host.Destroy();
    }

    sealed class Missile : Component
    {
        const float Thin = 0.035f;

        readonly Trail trail;

        internal Missile() => trail = new(Edge) { memory = 0.09f, color = Color.Hex("FFF4D8C0") };

        protected override void Created() => Host.Add(trail);

        (Vector3, Vector3) Edge() => (Host.Position - new Vector3(0, Thin, 0), Host.Position + new Vector3(0, Thin, 0));

        internal void Fly(Vector3 from, Vector3 to, float delay, float seconds)
        {
            StopAllTasks();
            Host.IsActive = true;
            Host.Position = from;
            Host.LookAt(to);
            Start(Fly());

            IEnumerator<Wait> Fly()
            {
                trail.Play();
                yield return Wait.Seconds(delay);
                for (float share = 0; share < 1; share += World.clock.FrameTime / seconds)
                {
                    Host.Position = from + (to - from) * share;
                    yield return Wait.Frame;
                }
                trail.Stop();
                Host.IsActive = false;
            }
        }
    }
}
