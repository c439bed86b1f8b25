namespace Corvane.PoolManagement;

/// <summary>For a component on a pooled object that wants to hear when it is handed out.</summary>
public interface ISpawnable
{
    void OnSpawn();
}
