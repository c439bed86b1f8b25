/*
 * Binds the Business on this object, its entity and its Interaction, which Business.Construct
 * takes. The entity comes from the game-wide repository, so it outlives this object.
 */
using Engine;
using Tarnwick.Businesses.Safe;
using Tarnwick.Interactions;

namespace Tarnwick.Businesses;

/// <summary>Gives the objects of one business its entity and its zone.</summary>
public sealed class BusinessInstaller : ObjectInstaller
{
    [Authored(Required = true)] private Interaction interaction = null!;

    public override void InstallBindings()
    {
        var business = Get<Business>()!;
        var id = new BusinessId(business.RecordId, business.Id);
        // The repository returns null for missing content. The exception names the business here,
        // before a null entity can reach Business.
        Container.Bind<BusinessEntity>().From(container =>
            container.Get<BusinessRepository>().Get(id) ?? throw new ContentException($"The business {id.Value} cannot be created"));
        Container.Bind<Business>().FromRoot();
        Container.Bind<Interaction>().Given(interaction);
        Container.BindAll<BusinessSafeRefresherService>();
    }
}
