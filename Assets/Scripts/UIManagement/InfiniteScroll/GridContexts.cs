using System;
using System.Collections.Generic;
using Engine;
using Tarnwick.UIManagement.InfiniteScroll.Interfaces;

namespace Tarnwick.UIManagement.InfiniteScroll;

/// <param name="FillItem">Shows in a cell what its id stands for.</param>
public readonly record struct GridCreationContext(GridLayout Grid, ScrollView ScrollRect, Action<IScrollElement>? FillItem);

/// <param name="ScrollElements">The cells, in the order in which they are laid out.</param>
public readonly record struct GridBuildContext(IReadOnlyList<IScrollElement> ScrollElements, int AmountOfItemsToShow);
