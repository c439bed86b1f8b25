/*
 * An event calls Popup, which draws one of the authored settings at random and has the factory
 * create a popup for it over the target; when the draw gives null, nothing is created.
 */
using Corvane.Utility;
using Engine;
using Tarnwick.UIManagement.ExpressionPopups;

namespace Tarnwick.Utility.Triggers;

/// <summary>Shows one of its speech bubbles, picked at random, over a target.</summary>
public sealed class ExpressionPopupTrigger : Component
{
    private ExpressionPopupFactory _factory = null!;

    [Authored] private ExpressionPopupSettings[] expressionPopupSettings = [];
    [Authored(Required = true)] private Transform target = null!;

    public void Construct(ExpressionPopupFactory factory) => _factory = factory;

    [Callable]
    public void Popup()
    {
        if (expressionPopupSettings.Random() is { } settings) _factory.CreateExpressionPopup(target, settings);
    }
}
