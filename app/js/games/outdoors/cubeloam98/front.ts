/*
 * Builds the menus shown before play: a main menu, a form for a new world, the list of saved
 * worlds and a page for one of them. Each screen is opened through the shared panels, and its
 * buttons either open another screen or hand the work to the tasks object. Renaming is the
 * exception, as it goes straight to the world store. Nothing about the worlds is kept here: the
 * store is read again whenever a screen needs it, so after a change the screens have to be
 * rebuilt.
 */
import type { PanelAction, Panels } from '#kits/games/panels.ts';
import { make } from '#lib/make.ts';
import type { Difficulty, Mode } from './rules/game.ts';
import { filled, renameWorld, type WorldEntry, worlds } from './worlds.ts';

const difficulties: Record<Difficulty, string> = { easy: 'Лёгкая', normal: 'Обычная', hard: 'Трудная' };
const modes: Record<Mode, string> = { survival: 'Выживание', creative: 'Творчество' };

export interface FrontTasks {
  start(world: WorldEntry): void;
  create(name: string, seed: string, mode: Mode, difficulty: Difficulty): void;
  /** Answers whether there was room for it. */
  copy(world: WorldEntry): boolean;
  remove(world: WorldEntry): void;
  /** The first screen again, with everything behind it. */
  showMain(): void;
  showOptions(): void;
  /**
   * Read each time the main menu is built; while it is undefined the menu has no exit entry.
   */
  leave: (() => void) | undefined;
}

/** What one sees before a world: the title, a new one, and the list of those there are. */
export class Front {
  private readonly panels: Panels;
  private readonly tasks: FrontTasks;

  constructor(panels: Panels, tasks: FrontTasks) {
    this.panels = panels;
    this.tasks = tasks;
  }

  showMain(): void {
    // The sort works on a copy, latest save first. With no worlds `newest` is undefined, which
    // drops both the entry to continue and the one for the list.
    const [newest] = worlds().toSorted((one, other) => other.saved - one.saved);
    const { panels, tasks } = this;
    const list: PanelAction[] = [
      ...(newest ? [{ label: `Продолжить: ${newest.name}`, stays: true, act: () => tasks.start(newest) }] : []),
      { label: 'Новый мир', stays: true, act: () => this.showNew() },
      ...(newest ? [{ label: 'Миры', stays: true, act: () => this.showWorlds() }] : []),
      { label: 'Настройки', stays: true, act: () => tasks.showOptions() },
      { label: 'Клавиши', stays: true, act: () => panels.keys() },
      ...(tasks.leave ? [{ label: 'Выход', stays: true, act: tasks.leave }] : []),
    ];
    panels.open({ title: 'Cubeloam 98', className: 'cubeloam98-menu', escape: 'nothing', actions: list });
  }

  private showNew(): void {
    const field = (length: number) => Object.assign(make('input'), { type: 'text', maxLength: length });
    const [name, seed] = [field(24), field(24)];
    let mode: Mode = 'survival';
    let difficulty: Difficulty = 'normal';
    // Makes a button that steps through the keys of `names` in their written order and wraps at
    // the end. Difficulty starts at index 1, so one click gives 2 (hard) and the next (2 + 1) % 3
    // = 0 (easy). `set` must store the value outside, since the button itself only shows the
    // label.
    const choice = <T extends string>(names: Record<T, string>, first: T, set: (value: T) => void) => {
      const all = Object.keys(names) as T[];
      let at = all.indexOf(first);
      const button = make('button', '', names[first]);
      button.type = 'button';
      button.addEventListener('click', () => {
        at = (at + 1) % all.length;
        button.textContent = names[all[at]!];
        set(all[at]!);
      });
      return button;
    };
    const fields: [string, HTMLElement][] = [
      ['Название', name],
      ['Зерно', seed],
      ['Режим', choice(modes, mode, (value) => (mode = value))],
      ['Сложность', choice(difficulties, difficulty, (value) => (difficulty = value))],
    ];
    const rows = make(
      'div',
      'cubeloam98-new',
      ...fields.flatMap(([label, element]) => [make('span', '', label), element]),
    );
    this.panels.open({
      title: 'Новый мир',
      // Hands back the same elements on every call, so typed text and the chosen labels stay in
      // step with `mode` and `difficulty`.
      body: () => rows,
      isRow: true,
      actions: [
        {
          label: 'Создать',
          stays: true,
          // The values are read at the click, not when the form opens. The name loses its outer
          // spaces and may be empty; the seed goes on exactly as typed.
          act: () => this.tasks.create(name.value.trim(), seed.value, mode, difficulty),
        },
        { label: 'Назад', act: () => {} },
      ],
    });
  }

  private showWorlds(): void {
    // A function rather than ready elements, so each call reads the worlds and the used share
    // afresh.
    const body = () => {
      const rows = worlds().map((world) => {
        const when = new Date(world.saved).toLocaleString('ru', { dateStyle: 'short', timeStyle: 'short' });
        const button = make(
          'button',
          '',
          make('span', '', world.name),
          make('small', '', `${modes[world.mode]} · ${when}`),
        );
        button.type = 'button';
        button.addEventListener('click', () => this.showWorld(world));
        return button;
      });
      const share = filled();
      // The line appears only from 90% full: a share of 0.93 shows 7%, and a share above 1 is held
      // at 0%.
      const left =
        share >= 0.9 ? [make('p', '', `Свободно места: ${Math.max(0, Math.round((1 - share) * 100))}%`)] : [];
      return make('div', 'cubeloam98-worlds', ...left, ...rows);
    };
    this.panels.open({ title: 'Миры', body, actions: [{ label: 'Назад', act: () => {} }] });
  }

  private showWorld(world: WorldEntry): void {
    // Main menu first, then the list opened after it, now with fresh data. Once the last world is
    // gone, only the main menu is opened.
    const again = () => {
      this.tasks.showMain();
      if (worlds().length > 0) this.showWorlds();
    };
    const remove = async () => {
      if (
        !(await this.panels.question(`«${world.name}» исчезнет навсегда.`, {
          yes: 'Удалить',
          no: 'Оставить',
          enter: 1,
        }))
      )
        return;
      this.tasks.remove(world);
      again();
    };
    const copy = () => {
      // The result is kept until the screens are rebuilt, so that the failure message opens after
      // them.
      const isCopied = this.tasks.copy(world);
      again();
      if (!isCopied) void this.panels.message('Не удалось сохранить: мало места');
    };
    const rename = (name: string) => {
      // An empty name leaves the old one in place, but the screens are still rebuilt.
      if (name) renameWorld(world.id, name);
      again();
    };
    this.panels.open({
      title: world.name,
      body: `Зерно: ${world.seed}\n${modes[world.mode]}, сложность: ${difficulties[world.difficulty].toLowerCase()}`,
      actions: [
        { label: 'Войти', stays: true, act: () => this.tasks.start(world) },
        { label: 'Переименовать', stays: true, act: () => this.panels.ask('Название', world.name, rename) },
        { label: 'Копия', stays: true, act: copy },
        { label: 'Удалить', stays: true, act: () => void remove() },
        { label: 'Назад', act: () => {} },
      ],
    });
  }
}
