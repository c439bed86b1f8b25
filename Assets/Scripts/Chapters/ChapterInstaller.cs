/*
 * Looks up the level's chapter by the record's id and binds it with the icon, whose id matches the
 * one that Chapter.Construct asks for.
 */
using Engine;

namespace Tarnwick.Chapters;

/// <summary>Binds the chapter of a chapter level.</summary>
public sealed class ChapterInstaller : Installer
{
    private ChapterRepository _repository = null!;

    [Authored(Required = true)] private ChapterRecord record = null!;

    public void Construct(ChapterRepository repository) => _repository = repository;

    public override void InstallBindings()
    {
        Container.Bind<ChapterEntity>().Given(_repository.Get(record.Id));
        Container.Bind<Sprite>().Given(record.ChapterIcon).Id(Chapter.CHAPTER_ICON_ID);
    }
}
