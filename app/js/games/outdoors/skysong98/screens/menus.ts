// Title, pause and the small book, with all that their buttons lead to.
import type { Panels } from '#kits/games/panels.ts';
import type { Saves, Settings } from '#kits/games/saves.ts';
import { settingRows } from '#kits/games/setting-rows.ts';
import { make } from '#lib/make.ts';
import { type Chapter, chapters, items, motifs, plain } from '../rules/data.ts';
import { chapterOf, type Tale, type TaleState } from '../rules/tale.ts';

/**
 * What the menus ask of the game around them. They keep no state of the tale themselves: a button
 * either opens another panel or calls one of these methods, and the host does the rest.
 */
export interface MenuHost {
  readonly panels: Panels;
  readonly saves: Saves<TaleState>;
  readonly settings: Settings<{ volume: number; music: number }>;
  /** Leaves the game, where that is possible. */
  readonly exit: (() => void) | undefined;
  /**
   * `hasOld` is the same flag the title was opened with, so the host knows whether there is
   * already a tale to go on with.
   */
  startAnew(hasOld: boolean): void;
  startAt(chapter: Chapter): void;
  continue(): void;
  load(data: TaleState): void;
  /** The break is over. */
  goOn(): void;
  toTitle(): void;
  applySettings(): void;
}

export class Menus {
  private readonly host: MenuHost;

  constructor(host: MenuHost) {
    this.host = host;
  }

  title(hasTale: boolean): void {
    const { host } = this;
    const { panels, exit } = host;
    panels.open({
      title: 'Skysong',
      className: 'sks98-title',
      body: () => make('p', '', 'Тихий цикл'),
      escape: 'nothing',
      actions: [
        ...(hasTale ? [{ label: 'Продолжить', act: () => host.continue() }] : []),
        { label: 'Сказка сначала', stays: true, act: () => host.startAnew(hasTale) },
        { label: 'Серии', stays: true, act: () => this.chapters() },
        ...(hasTale ? [this.loading] : []),
        this.setting,
        ...(exit ? [{ label: 'Выход', stays: true, act: exit }] : []),
      ],
    });
  }

  pause(tale: Tale): void {
    const { host } = this;
    const { panels, saves } = host;
    // A function, not a string: chapter and map are read from the tale when the name is asked for.
    // The chapter number must be one that `chapterOf` finds.
    const name = () => `${chapterOf(tale.state.chapter)!.title}: ${tale.map.title}`;
    panels.open({
      title: 'Передышка',
      actions: [
        { label: 'Дальше', act: () => host.goOn() },
        { label: 'Дела и строчки', stays: true, act: () => this.book(tale) },
        { label: 'Сохранить', stays: true, act: () => panels.save(saves, name, () => structuredClone(tale.state)) },
        this.loading,
        this.setting,
        { label: 'Клавиши', stays: true, act: () => panels.keys() },
        { label: 'В меню', act: () => host.toTitle() },
      ],
    });
  }

  /** What is to be done, what one carries, and all lines in one's throat. */
  book(tale: Tale): void {
    // Built from the tale's state on each call, so nothing is cached here. Every item and line
    // carried must have an entry in `items` and `motifs`, or building the page throws.
    const body = () => {
      const errands = tale.errands.map(({ title, step }) => make('li', '', make('b', '', title), ` ${step}`));
      const carried = tale.state.items.map((item) => make('li', '', items[item]!));
      const lines = tale.state.motifs.map((id) => {
        const line = make('li', 'sks98-line', plain(motifs[id]!.text));
        // The mood goes on the element as `data-mood`, where a style can pick it up.
        line.dataset.mood = motifs[id]!.mood;
        return line;
      });
      return make(
        'div',
        'sks98-book',
        make(
          'section',
          '',
          make('h3', '', 'Дела'),
          make('ul', '', ...errands),
          ...(carried.length ? [make('h3', '', 'В узелке'), make('ul', '', ...carried)] : []),
        ),
        make(
          'section',
          '',
          make('h3', '', `Строчки: ${lines.length} из ${Object.keys(motifs).length}`),
          make('ul', '', ...lines),
        ),
      );
    };
    this.host.panels.open({
      title: chapterOf(tale.state.chapter)!.title,
      className: 'sks98-wide',
      key: 'book', // Its key closes it as well.
      body,
      actions: [{ label: 'Закрыть', act: () => {} }],
    });
  }

  /**
   * Shared by the title and the pause. Field values are set before the constructor's body stores
   * `host`, so `this.host` may be read only inside `act`, when the button is pressed; read
   * directly here it would still be undefined.
   */
  private readonly loading = {
    label: 'Загрузить',
    stays: true,
    act: () => this.host.panels.load(this.host.saves, (data) => this.host.load(data)),
  };

  private readonly setting = {
    label: 'Настройки',
    stays: true,
    act: () => {
      const { settings, panels } = this.host;
      const { level } = settingRows(settings, () => this.host.applySettings());
      panels.options('Настройки', [level('volume', 'Звук'), level('music', 'Музыка')]);
    },
  };

  private chapters(): void {
    // The whole chapter is handed over, not its number: a tale made from one copies the flags,
    // items and lines it lists, which is why any episode can be a beginning.
    const actions = chapters.map((chapter) => ({
      label: `${chapter.number}. ${chapter.title}`,
      act: () => this.host.startAt(chapter),
    }));
    this.host.panels.open({
      title: 'Серии',
      body: 'Можно начать с любой: что надо, Устя уже помнит.',
      actions: [...actions, { label: 'Назад', act: () => {} }],
    });
  }
}

/** Whoever only looked into an episode has nothing that a new one must leave in the list. */
export function forgetGlance(saves: Saves<TaleState>): void {
  // Works on the `auto` slot alone. With nothing in it, or a chapter number that is not found,
  // nothing is removed.
  const before = saves.load('auto');
  const start = before && chapterOf(before.chapter);
  if (!start) return;
  // Lengths are enough for a tale begun at this chapter, because play only adds to these three
  // lists. A start with 2 flags, 1 done and 5 lines gives "2,1,5"; one line learned makes it
  // "2,1,6", and the save stays. Steps walked, items and errands do not count.
  const sizeOf = ({ flags, done, motifs: known }: Pick<Chapter, 'flags' | 'done' | 'motifs'>) =>
    [flags.length, done.length, known.length].join();
  if (sizeOf(before) === sizeOf(start)) saves.remove('auto');
}
