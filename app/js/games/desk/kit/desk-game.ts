import type { Lifetime } from '#lib/lifetime.ts';
import { menuBar } from '#shell/controls/menu-bar.ts';
import type { MenuItem } from '#shell/controls/open-menu.ts';
import { addTexts, t } from '#shell/texts.ts';
import { winManager } from '#shell/windows.ts';

addTexts({
  'deskGame.new': ['Новая игра', 'New Game'],
  'deskGame.rules': ['Правила игры', 'Rules of the Game'],
});

interface DeskGame {
  /** Of the program. Its icon and its page of the help have the same name, its window `app_` before it. */
  id: string;
  /** Keys of texts. */
  about: { title: string; text: string };
  /** What its own menu entries do, by name. */
  commands: Readonly<Record<string, () => unknown>>;
}

/** The menus of the games that come with the machine: Game, ended by Exit, and Help. */
export class DeskGameMenus {
  private readonly commands: ReadonlyMap<string, () => unknown>;

  constructor({ id, about, commands }: DeskGame) {
    this.commands = new Map(
      Object.entries({
        exit: () => winManager.closeWindow(`app_${id}`),
        help: () => window.appDialogs?.openHelp?.(id),
        about: () => winManager.openDialog({ title: t(about.title), icon: id, message: t(about.text) }),
        ...commands,
      }),
    );
  }

  run(command: string): void {
    this.commands.get(command)?.();
  }

  item(label: string, command: string, more: Partial<MenuItem> = {}): MenuItem {
    return { label: t(label), action: () => this.run(command), ...more };
  }

  bar(gameItems: () => readonly MenuItem[], life: Lifetime): HTMLElement {
    const menus = () => [
      {
        label: t('menu.game'),
        items: () => [...gameItems(), { separator: true }, this.item('menu.exit', 'exit')],
      },
      {
        label: t('menu.help'),
        items: [this.item('deskGame.rules', 'help', { shortcut: 'F1' }), this.item('menu.about', 'about')],
      },
    ];
    return menuBar({ menus, shortcuts: true }, life).element;
  }
}
