import './game-menu.css';
import { escape } from '#lib/escape.ts';
import { hideByBossKey } from '#shell/boss-key.ts';
import { menuBar } from '#shell/controls/menu-bar.ts';
import type { MenuItem } from '#shell/controls/open-menu.ts';
import { inLanguage, type TextPair, t } from '#shell/texts.ts';
import { type WindowRecord, winManager } from '#shell/windows.ts';

/** What a small game tells its menus. */
interface GameCommands {
  title: TextPair;
  icon: string;
  about: TextPair;
  /** The controls: `'← →  paddle'`. */
  keys: readonly TextPair[];
  newGame(): void;
  /** Left out by games that cannot be paused. */
  pause?: { isOn(): boolean; toggle(): void };
  /** Keeps what the round on hand has reached: the page may go in the middle of it. */
  keepBest(): void;
  /** Behind the boss screen no menu answers. */
  isHidden(): boolean;
  hide(): void;
  /** Opens the launcher of the game's disc. */
  showOthers(): void;
}

export interface GameMenu {
  element: HTMLElement;
  /** The user is in the menus: the game waits. */
  isUsed(): boolean;
}

const texts = {
  newGame: ['Новая игра', 'New Game'],
  pause: ['Пауза', 'Pause'],
  boss: ['Начальник идёт!', 'The Boss Is Coming!'],
  others: ['Другие игры диска', 'Other Games on the Disc'],
  rules: ['Как играть...', 'How to Play...'],
} satisfies Record<string, TextPair>;

/** The menus of a small game: Game and Help. */
export function gameMenu(opened: WindowRecord, game: GameCommands): GameMenu {
  const { id, life } = opened;
  window.addEventListener('pagehide', () => game.keepBest(), { signal: life.signal });
  const boxes = () => [...winManager.windows.values()].filter(({ options }) => options.parent === id);
  hideByBossKey(life, {
    isHidden: () => boxes().length === 0,
    hide: () => {
      for (const { id: box } of boxes()) winManager.closeWindow(box);
    },
    show: () => {},
  });
  const item = (text: TextPair, action: () => void, shortcut?: string): MenuItem => ({
    label: inLanguage(text),
    action,
    ...(shortcut && { shortcut }),
  });
  const gameItems = () => [
    item(texts.newGame, () => game.newGame(), 'F2'),
    ...(game.pause ? [pauseItem(game.pause)] : []),
    item(texts.boss, () => game.hide(), 'F12'),
    { separator: true },
    item(texts.others, () => game.showOthers()),
    { separator: true },
    { label: t('menu.exit'), action: () => winManager.closeWindow(id) },
  ];
  /** Opening the menu rests the game: what counts is how it was before. */
  const pauseItem = ({ isOn, toggle }: NonNullable<GameCommands['pause']>): MenuItem => {
    const wasOn = isOn();
    const turn = () => isOn() === wasOn && toggle();
    return { ...item(texts.pause, turn, 'P'), checked: wasOn };
  };
  const unlessHidden = (items: () => MenuItem[]) => () => (game.isHidden() ? [] : items());
  const menus = () => [
    { label: t('menu.game'), items: unlessHidden(gameItems) },
    { label: t('menu.help'), items: unlessHidden(() => [item(texts.rules, () => showRules(id, game), 'F1')]) },
  ];
  const { element } = menuBar({ menus, shortcuts: true }, life);
  return { element, isUsed: () => element.querySelector('.is-open, .is-current') !== null };
}

function showRules(parent: string, { title, icon, about, keys }: GameCommands): void {
  const rows = keys.map((line) => {
    const [key, effect] = inLanguage(line).split('  ') as [string, string];
    return `<tr><th>${escape(key)}</th><td>${escape(effect)}</td></tr>`;
  });
  const message = `${escape(inLanguage(about))}<table class="game-keys">${rows.join('')}</table>`;
  winManager.openDialog({ title: inLanguage(title), icon, message, width: 380, parent });
}
