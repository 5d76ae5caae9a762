namespace Korvessa.Engine;

/// <summary>An asset that holds many small things by their names. What one folder's lacks comes from the next one's.</summary>
public interface ICompletable
{
    /// <param name="behind">The same asset of the next folder, which nobody may change.</param>
    void Complete(Asset behind);
}
