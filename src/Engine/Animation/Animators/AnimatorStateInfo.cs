namespace Orvel.Engine;

/// <summary>What one layer of an animator shows. Without a state all of it is 0 and empty.</summary>
/// <param name="Name">The state's name, without its group.</param>
/// <param name="NameHash">What <see cref="Animator.Hash"/> gives for the name.</param>
/// <param name="PathHash">Tells the state from those of other layers and groups.</param>
/// <param name="NormalizedTime">The rounds of its clip that were played, and how far the present one is.</param>
/// <param name="Length">The seconds of its clip.</param>
/// <param name="Speed">How fast the clip runs.</param>
/// <param name="Loops">True when the clip begins anew at its end.</param>
public readonly record struct AnimatorStateInfo(
    string Name, int NameHash, int PathHash, int TagHash, float NormalizedTime, float Length, float Speed, bool Loops)
{
    public bool Exists => PathHash != 0;
}
