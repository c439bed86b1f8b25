namespace Engine;

/// <summary>The four ways to bind a class. Each makes one instance per context.</summary>
public abstract class Binder
{
    private protected Binder() { }

    /// <summary>Found under its own class.</summary>
    public Binding<T> Bind<T>() => Add(new Binding<T>(Owner, typeof(T), false));

    /// <summary>Found under every interface that it implements.</summary>
    public Binding<T> BindInterfaces<T>() => Add(new Binding<T>(Owner, null, true));

    /// <summary>Found under both.</summary>
    public Binding<T> BindAll<T>() => Add(new Binding<T>(Owner, typeof(T), true));

    /// <summary>Found under one interface or base class.</summary>
    public Binding<T> Bind<TContract, T>() where T : TContract => Add(new Binding<T>(Owner, typeof(TContract), false));

    private protected abstract Container Owner { get; }

    private protected abstract Binding<T> Add<T>(Binding<T> binding);
}
