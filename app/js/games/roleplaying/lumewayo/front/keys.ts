import { abilitiesOf } from '../tables/abilities.ts';
import type { PathId, RaceId } from '../tables/paths.ts';
import { RACES } from '../tables/paths.ts';
import { QUESTS } from '../tables/quests.ts';

export const BAR_SIZE = 12;
interface KeyAction {
  id: string;
  name: string;
  /** A key code. */
  key: string;
}
const digits = ['Digit1', 'Digit2', 'Digit3', 'Digit4', 'Digit5', 'Digit6', 'Digit7', 'Digit8', 'Digit9', 'Digit0'];
export const KEY_ACTIONS: readonly KeyAction[] = [
  { id: 'fwd', name: 'Вперёд', key: 'KeyW' },
  { id: 'left', name: 'Повернуть налево', key: 'KeyA' },
  { id: 'back', name: 'Назад', key: 'KeyS' },
  { id: 'right', name: 'Повернуть направо', key: 'KeyD' },
  { id: 'sl', name: 'Шаг влево', key: 'KeyQ' },
  { id: 'sr', name: 'Шаг вправо', key: 'KeyE' },
  { id: 'jump', name: 'Прыгнуть', key: 'Space' },
  { id: 'auto', name: 'Бежать самому', key: 'KeyR' },
  { id: 'target', name: 'Следующая цель', key: 'Tab' },
  { id: 'act', name: 'Поговорить, взять, ударить', key: 'KeyF' },
  ...[...digits, 'Minus', 'Equal'].map((key, at) => ({ id: `bar${at + 1}`, name: `Умение ${at + 1}`, key })),
  { id: 'sit', name: 'Сесть', key: 'KeyX' },
  { id: 'bag', name: 'Рюкзак', key: 'KeyB' },
  { id: 'char', name: 'Персонаж', key: 'KeyC' },
  { id: 'log', name: 'Журнал', key: 'KeyL' },
  { id: 'map', name: 'Карта', key: 'KeyM' },
  { id: 'skills', name: 'Книга умений', key: 'KeyK' },
  { id: 'party', name: 'Группа', key: 'KeyG' },
];
/** Bug reports, help and the menu keep theirs. */
export const RESERVED_KEYS: readonly string[] = ['Escape', 'F1', 'F8', 'F12'];

export interface Settings {
  /** Only what differs from the usual keys. */
  keys: Record<string, string>;
  /** Size of letters and windows, and pixels of a line at most. */
  ui: number;
  res: number;
  sound: number;
  music: number;
  mouse: number;
  isDitherOff: boolean;
}
export const usualSettings: Settings = {
  keys: {},
  ui: 1,
  res: 1600,
  sound: 0.7,
  music: 0.5,
  mouse: 1,
  isDitherOff: false,
};

const usual = (id: string): string => KEY_ACTIONS.find((action) => action.id === id)?.key ?? '';
export const keyOf = (settings: Pick<Settings, 'keys'>, id: string): string => settings.keys[id] ?? usual(id);

const labels: Readonly<Record<string, string>> = {
  Space: 'Пробел',
  Tab: 'Tab',
  Minus: '-',
  Equal: '=',
  Escape: 'Esc',
  Backquote: '`',
  Comma: ',',
  Period: '.',
  ArrowUp: '↑',
  ArrowDown: '↓',
  ArrowLeft: '←',
  ArrowRight: '→',
  Enter: 'Enter',
  ShiftLeft: 'Shift',
  BracketLeft: '[',
  BracketRight: ']',
  Semicolon: ';',
  Quote: "'",
  Slash: '/',
  Backslash: '\\',
};
export const keyLabel = (code: string): string =>
  labels[code] ?? code.replace(/^(Key|Digit)/, '').replace('Numpad', 'Num ');

export function rebind(
  settings: Pick<Settings, 'keys'>,
  id: string,
  code: string,
): { ok: boolean; why?: string; swapped?: string | undefined } {
  if (RESERVED_KEYS.includes(code)) return { ok: false, why: 'reserved' };
  const old = keyOf(settings, id);
  const other = KEY_ACTIONS.find((action) => action.id !== id && keyOf(settings, action.id) === code);
  const keys = { ...settings.keys, [id]: code, ...(other && { [other.id]: old }) };
  settings.keys = Object.fromEntries(Object.entries(keys).filter(([action, key]) => key !== usual(action)));
  return { ok: true, swapped: other?.id };
}

// What a hero has laid out for himself

export interface HeroUi {
  bar: (string | null)[];
  untracked: string[];
}
export const uiKey = (hero: string): string => `orvane_lumewayo_ui_${hero}`;

export const barAllowed = (path: PathId, race: RaceId): string[] => abilitiesOf(path, race).map(({ id }) => id);
export function defaultBar(path: PathId, race: RaceId): (string | null)[] {
  const own = barAllowed(path, race).filter((id) => id !== RACES[race].racial);
  return Array.from({ length: BAR_SIZE }, (_, at) => (at === BAR_SIZE - 1 ? RACES[race].racial : (own[at] ?? null)));
}

export function loadHeroUi(storage: Pick<Storage, 'getItem'>, hero: string, path: PathId, race: RaceId): HeroUi {
  let stored: Partial<HeroUi> | undefined;
  try {
    stored = JSON.parse(storage.getItem(uiKey(hero)) ?? 'null') ?? undefined;
  } catch {
    stored = undefined;
  }
  const kept = stored?.bar;
  const wanted = Array.isArray(kept) && kept.length === BAR_SIZE ? kept : defaultBar(path, race);
  const allowed = barAllowed(path, race);
  const bar = wanted.map((id, at) => (id && allowed.includes(id) && wanted.indexOf(id) === at ? id : null));
  const untracked = Array.isArray(stored?.untracked) ? stored.untracked.filter((id) => Object.hasOwn(QUESTS, id)) : [];
  return { bar, untracked };
}

/** From another slot, or from the book with `from` −1. */
export function placeOnBar(ui: HeroUi, slot: number, id: string, from: number): boolean {
  const isSlot = (at: number) => at >= 0 && at < BAR_SIZE;
  if (!isSlot(slot)) return false;
  const { bar } = ui;
  const before = isSlot(from) ? from : bar.indexOf(id);
  const old = bar[slot] ?? null;
  if (isSlot(from)) [bar[slot], bar[from]] = [bar[from] ?? null, old];
  else {
    if (before >= 0) bar[before] = old;
    bar[slot] = id;
  }
  return true;
}
