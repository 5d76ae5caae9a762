namespace Korvessa;

/// <summary>The object of a warrior in battle: a body that others bump into, legs, and numbers.</summary>
[Kind("battle/Character"), Kind("battle/Creature"), Kind("battle/Halfling")]
public sealed class WarriorTemplate : Template
{
    internal const float Height = 3.2f, Radius = 0.85f;

    public override SceneObject Build()
    {
        var middle = new Vector3(0, Height / 2, 0);
        var warrior = new SceneObject("warrior")
        {
            new StatLine(), new WalkAgent { movesObject = false, crossesLinks = false }, new MoveController(),
            new WalkObstacle { radius = Radius, height = Height, centre = middle },
            new CapsuleCollider { Radius = Radius, Height = Height, Centre = middle }, new Character(),
            new SceneObject("marker") { new CharacterMarker() },
            new SceneObject("sound") { new SoundSource(), new SoundSource(), new SoundSource(), new CharacterSound() },
        };
        warrior.layer = Layers.Player;
        return warrior;
    }
}
