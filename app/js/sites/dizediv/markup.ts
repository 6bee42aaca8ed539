// Buttons, links and bars that every page uses.
import { escape } from '#lib/escape.ts';
import { clamp } from '#lib/numbers.ts';
import { siteAddress } from '#shell/sites/hosts.ts';
import { isFighting } from './places.ts';
import type { GameState, Item } from './records.ts';
import { takeFlash } from './state.ts';
import { ITEMS } from './tables/items.ts';

/**
 * Page file names are joined straight onto this, so it has to end where a name can follow.
 */
export const BASE = siteAddress('dizediv', '/');

export type Route = keyof typeof ROUTES;
/**
 * The first spelling in a list is the one url() puts into addresses, so url('smith') ends in
 * smith.html. Reordering a list changes the site's own links to that page. `as const` keeps the
 * keys literal, and Route is taken from them.
 */
export const ROUTES = {
  gate: ['gate', 'login', 'vhod'],
  square: ['square', 'main', 'ploshad'],
  road: ['road', 'trakt', 'map'],
  fight: ['fight', 'boy'],
  hero: ['hero', 'geroy'],
  contracts: ['contracts', 'board', 'doska'],
  smith: ['smith', 'kuznitsa'],
  shop: ['shop', 'lavka'],
  commission: ['commission', 'komissionka'],
  arena: ['arena', 'ladder'],
  chat: ['chat'],
  beasts: ['beasts', 'zverinets'],
  rules: ['rules', 'faq', 'help'],
  author: ['author', 'about'],
} as const;

/**
 * Drawn in this order. The gate and the fight have no entry here; renderSigns adds the fight by
 * itself while one is going on.
 */
export const SIGNS: readonly { key: Route; label: string }[] = [
  { key: 'square', label: 'Площадь' },
  { key: 'road', label: 'Тракт' },
  { key: 'hero', label: 'Герой' },
  { key: 'contracts', label: 'Доска' },
  { key: 'smith', label: 'Кузница' },
  { key: 'shop', label: 'Лавка' },
  { key: 'commission', label: 'Комиссионка' },
  { key: 'arena', label: 'Арена' },
  { key: 'chat', label: 'Чат' },
  { key: 'beasts', label: 'Зверинец' },
  { key: 'rules', label: 'Как играть' },
  { key: 'author', label: 'Про меня!!!' },
];

export const url = (route: Route): string => `${BASE}${ROUTES[route][0]}.html`;
/**
 * The label goes in as markup, so a caller with a name or other free text must escape it first.
 */
export const link = (route: Route, label: string, classes = ''): string =>
  `<a data-url="${url(route)}"${classes && ` class="${classes}"`}>${label}</a>`;

/** `text` is markup; the values of the parameters are not. */
export function btn(
  action: string,
  text: string,
  parameters: Readonly<Record<string, string | number>> = {},
  style = 'ar-btn',
): string {
  // Only the values are escaped. Names, the action and the style go in as they are and should be
  // fixed words: { node: id } becomes a data-node attribute.
  const data = Object.entries(parameters).map(([name, value]) => ` data-${name}="${escape(String(value))}"`);
  return `<button type="button" class="${style}" data-ar-act="${action}"${data.join('')}>${text}</button>`;
}

export function cells(current: number, most: number, filled: string, count = 10): string {
  // 45 of 60 over ten cells is 7.5, which lights 8. A maximum of zero lights none and avoids the
  // division.
  const share = most > 0 ? Math.round(clamp(current / most) * count) : 0;
  // Whatever is above zero keeps at least one cell lit: 1 of 100 rounds to 0 but still shows 1, so
  // a hero barely alive does not look dead.
  const full = current > 0 && most > 0 ? Math.max(1, share) : share;
  const all = Array.from({ length: count }, (_, at) => `<i class="${at < full ? filled : 'ar-cell-off'}"></i>`);
  return `<span class="ar-cells">${all.join('')}</span>`;
}

export function durCells({ itemId, durability, maxDurability }: Item): string {
  if (ITEMS[itemId]?.slot === 'consumable') return '';
  // The limit is five points, not a share of the maximum: 5/40 and 5/10 both change colour.
  const style = durability <= 5 ? 'ar-cell-hp' : 'ar-cell-dur';
  return `${cells(durability, maxDurability, style, 8)} <span class="ar-small">${durability}/${maxDurability}</span>`;
}

export function renderSigns(state: GameState, route: Route | 'missing'): string {
  // `more` is glued to the class before it, so it must begin with a space.
  const sign = (key: Route, label: string, more = '') =>
    link(key, label, `ar-sign${more}${key === route ? ' ar-sign-on' : ''}`);
  const points = state.hero.statPoints;
  const signs = SIGNS.map(({ key, label }) => sign(key, key === 'hero' && points ? `${label} (+${points})` : label));
  // Put in front of the fixed signs, so a fight in progress comes first on any page.
  if (isFighting(state)) signs.unshift(sign('fight', 'Бой!', ' ar-sign-alarm'));
  return `<tr><td class="ar-signs">${signs.join(' ')}</td></tr>`;
}

export function renderNotices(state: GameState, route: Route | 'missing'): string {
  const { combat } = state;
  // Left out on the fight page itself, and once the fight is finished, even though the combat is
  // still in the state.
  const alarm =
    combat && !combat.finished && route !== 'fight'
      ? `<div class="ar-alarm">Идёт бой: ${escape(combat.foeName)}, раунд ${combat.round}. ${link('fight', 'Вернуться в бой')}</div>`
      : '';
  const flash = takeFlash(state);
  const tape = flash
    ? `<div class="ar-tape web-notice${flash.isWarning ? ' ar-tape-warn' : ''}">${escape(flash.text)}</div>`
    : '';
  return alarm || tape ? `<tr><td class="ar-notices">${alarm}${tape}</td></tr>` : '';
}

/** A table of the time: a head with a colour, and rows. */
export const board = (title: string, rows: string, style = ''): string =>
  `<table class="ar-board${style && ` ${style}`}" cellspacing="0"><tr><th colspan="9">${title}</th></tr>${rows}</table>`;
/**
 * Fields are markup and are not escaped here; each caller escapes its own text.
 */
export const row = (...fields: readonly string[]): string =>
  `<tr>${fields.map((field) => `<td>${field}</td>`).join('')}</tr>`;
