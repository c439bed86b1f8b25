namespace Corvane.PoolManagement;

/// <summary>For a component on a pooled object that wants to hear when it is given back.</summary>
public interface IReturnable
{
    void OnReturn();
}
