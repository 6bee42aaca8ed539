import { hashText } from '#lib/hash-text.ts';
import { isRecord } from '#lib/records.ts';
import { followStored, layOver, readStored, writeStored } from '#lib/stored.ts';
import { sizeOfEntry } from '#shell/catalogue/sizes.ts';
import { type CatalogueEntry, gameManager } from '#shell/catalogue.ts';
import type { TextPair } from '#shell/texts.ts';

export type GamesSort = 'default' | 'nameAsc' | 'nameDesc' | 'priceAsc' | 'priceDesc' | 'english';
export type StoreState = 'installed' | 'downloading' | 'owned' | 'store';

export interface Offer {
  sku: string;
  title: string;
  price: number;
}

export interface Order extends Offer {
  id: string;
  game: string;
  at: number;
  /** How much of it a game has handed out already. */
  taken: number;
}

export interface Download {
  id: string;
  doneKB: number;
  totalKB: number;
  paused: boolean;
  autoLaunch: boolean;
  kbps: number;
}

const storageKey = 'orvane_gantry';

const firstSettings = {
  account: 'retro_user',
  connection: 'modem56',
  notify: true,
  limitEnabled: false,
  limitKbps: 32,
  extraFriends: [] as string[],
  gamesSort: 'default' as GamesSort,
  orders: [] as Order[],
  /** How far the downloads had come when the machine was last on. */
  unfinished: {} as Record<string, number>,
};

const readSettings = () =>
  readStored(storageKey, firstSettings, (defaults, stored) => {
    const record = layOver(defaults, stored);
    return {
      ...record,
      extraFriends: record.extraFriends.filter((name) => typeof name === 'string'),
      orders: record.orders.filter(isRecord),
    };
  });

export const settings = readSettings();
followStored(storageKey, () => {
  const { orders, ...others } = readSettings();
  Object.assign(settings, others);
  settings.orders.splice(0, settings.orders.length, ...orders); // Others hold the list.
});

export const saveSettings = (): boolean => writeStored(storageKey, settings);

/** Kilobytes a second of each line, as the client's packing makes them. */
export const connections: Record<string, { name: TextPair; kbps: number }> = {
  modem28: { name: ['Модем 28,8', 'Modem 28.8'], kbps: 72 },
  modem33: { name: ['Модем 33,6', 'Modem 33.6'], kbps: 96 },
  modem56: { name: ['Модем 56K', 'Modem 56K'], kbps: 160 },
  isdn: { name: ['ISDN', 'ISDN'], kbps: 288 },
  dsl: { name: ['Выделенная линия', 'Leased line'], kbps: 640 },
  lan: { name: ['Локальная сеть', 'Local network'], kbps: 2400 },
};

export function lineSpeed(): number {
  const { kbps } = connections[settings.connection] ?? connections.modem56!;
  return settings.limitEnabled ? Math.min(kbps, Math.max(1, settings.limitKbps)) : kbps;
}

/** The client packs a large game until it fits the evening: over a 56K modem none takes longer than a minute and a half. */
export const packingOf = ({ totalKB }: Pick<Download, 'totalKB'>): number => Math.max(1, Math.round(totalKB / 14_400));

export const downloads = new Map<string, Download>();

export function keepUnfinished(): void {
  settings.unfinished = Object.fromEntries([...downloads.values()].map(({ id, doneKB }) => [id, Math.floor(doneKB)]));
  saveSettings();
}

/** What was broken off by the end of a day waits, paused, where it had come to. */
export function findUnfinished(): void {
  for (const [id, kilobytes] of Object.entries(settings.unfinished)) {
    if (downloads.has(id) || gameManager.isInstalled(id) || !gameManager.ownsOnGantry(id)) continue;
    const [totalKB, done] = [sizeInKB(id), Number(kilobytes) || 0];
    const doneKB = Math.min(totalKB, Math.max(0, done));
    downloads.set(id, { id, doneKB, totalKB, paused: true, autoLaunch: false, kbps: 0 });
  }
}

/** A game that is not finished has nothing to launch and is not shown. */
export const storeGames = (): string[] =>
  gameManager.getGantryGameIds().filter((id) => gameManager.getGame(id)?.launch);

export const gameOf = (id: string): CatalogueEntry => gameManager.getGame(id) ?? { id };
export const titleOf = (id: string): string => gameOf(id).title ?? gameOf(id).name ?? id;
export const priceOf = (id: string): number => gameOf(id).price ?? 0;
export const sizeInKB = (id: string): number => sizeOfEntry(gameOf(id));

export function getGameState(id: string): StoreState {
  if (gameManager.isInstalled(id)) return 'installed';
  if (downloads.has(id)) return 'downloading';
  return gameManager.ownsOnGantry(id) ? 'owned' : 'store';
}

const byName = new Intl.Collator('ru', { numeric: true, sensitivity: 'base' });
const compareNames = (a: string, b: string) => byName.compare(titleOf(a), titleOf(b));
/** A game without English says so in its English text. */
export const isInRussian = (id: string): boolean => /\bRussian\b/.test(gameOf(id).about?.[1] ?? '');

const orders: Record<GamesSort, (a: string, b: string) => number> = {
  default: (a, b) => Number(gameManager.isInstalled(b)) - Number(gameManager.isInstalled(a)),
  nameAsc: compareNames,
  nameDesc: (a, b) => compareNames(b, a),
  priceAsc: (a, b) => priceOf(a) - priceOf(b) || compareNames(a, b),
  priceDesc: (a, b) => priceOf(b) - priceOf(a) || compareNames(a, b),
  english: (a, b) => Number(isInRussian(a)) - Number(isInRussian(b)) || compareNames(a, b),
};

export const sortGameIds = (ids: readonly string[], sort: GamesSort = settings.gamesSort): string[] =>
  ids.toSorted(orders[sort] ?? orders.default);

const base36 = (value: number) => Math.floor(value).toString(36).toUpperCase();

export function recordOrder(game: string, { sku, title, price }: Offer): Order {
  const at = Date.now();
  const tail = hashText(sku + Math.random()) % 46656;
  const order = { id: `T${base36(at)}${base36(tail)}`, game, sku, title, price, at, taken: 0 };
  settings.orders.push(order);
  saveSettings();
  return order;
}

/** Buys a game: an order, and the game among what the user owns, where everybody hears of it. Nothing is sold unwritten. */
export function buyGame(id: string): Order | undefined {
  const order = recordOrder(id, { sku: id, title: titleOf(id), price: priceOf(id) });
  if (!saveSettings()) {
    settings.orders.pop();
    return undefined;
  }
  if (!gameManager.state.purchased.includes(id)) gameManager.state.purchased.push(id);
  gameManager.saveState();
  return order;
}
