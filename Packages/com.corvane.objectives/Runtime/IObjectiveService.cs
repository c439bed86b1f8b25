namespace Corvane.Objectives;

public interface IObjectiveService
{
    /// <summary>Adds progress, and completes the objective when that reaches the maximum.</summary>
    void Update(string id, string? catalogueId, int progress);

    void Complete(string id, string? catalogueId);
    void Complete(IObjectiveEntity objective);

    /// <summary>Also possible before the objective is completed.</summary>
    void Claim(string id, string? catalogueId);
    void Claim(IObjectiveEntity objective);
}
