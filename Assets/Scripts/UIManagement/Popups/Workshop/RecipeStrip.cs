using System.Collections.Generic;
using Engine;
using Tarnwick.UIManagement.Screens.Workshop;
using Tarnwick.Workshops;

namespace Tarnwick.UIManagement.Popups.Workshop;

/// <summary>A row of recipe tiles.</summary>
public sealed class RecipeStrip : CanvasComponent
{
    private Container _container = null!;

    [Authored(Required = true)] private RecipeElementUI template = null!;

    public void Construct(Container container) => _container = container;

    /// <summary>Call it once; the tiles live as long as the strip.</summary>
    public void Show(IEnumerable<WorkshopRecipeEntity> recipes)
    {
        foreach (var recipe in recipes) _container.Instantiate(template, Transform).Initialize(recipe);
    }
}
