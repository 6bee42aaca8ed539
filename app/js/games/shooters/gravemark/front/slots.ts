import { Saves } from '#kits/games/saves.ts';
import { isRecord } from '#lib/records.ts';
import { MAPS } from '../levels/maps.ts';
import { Game } from '../rules/game.ts';
import type { SavedGame } from '../rules/saving.ts';
import type { UI } from './ui.ts';

const isSaved = (data: unknown): data is SavedGame =>
  isRecord(data) && 'map' in data && 'mobjs' in data && 'player' in data;

const SLOTS = 8;

/** Eight slots and the game's own. A level with all its monsters awake takes about 15,000 characters. */
export const createSlots = () => new Saves<SavedGame>('gravemark', { slots: SLOTS, check: isSaved });

const two = (value: number): string => String(value).padStart(2, '0');

/** The level, the day and the hour. */
function nameNow(ui: UI, { info }: Game): string {
  const now = new Date();
  const day = `${two(now.getDate())}.${two(now.getMonth() + 1)}`;
  return `${ui.mapName(info)} ${day} ${two(now.getHours())}:${two(now.getMinutes())}`;
}

/** The first one that holds nothing yet. */
export const freeSlot = ({ saves }: UI): number | undefined =>
  Array.from({ length: SLOTS }, (_, slot) => slot).find((slot) => !saves.list.some((save) => save.slot === slot));

/** Answers whether the game is really kept. */
export function saveSlot(ui: UI, slot: number): boolean {
  const { game, saves } = ui;
  if (!game || ui.state !== 'play' || game.player.dead) return false;
  const isKept = saves.save(slot, nameNow(ui, game), game.serialize());
  if (isKept) ui.quickSlot = slot;
  else console.warn(`Gravemark98 save ${slot + 1} was refused`);
  ui.showMsg(ui.t(isKept ? 'saved' : 'saveFailed'));
  return isKept;
}

/** The game's own save, for who goes on tomorrow. */
export function keepShift(ui: UI): void {
  const { game, saves } = ui;
  if (game) saves.auto(game.serialize(), nameNow(ui, game));
}

/** Leaves the game as it is when there is nothing, or nothing readable. */
export function loadSlot(ui: UI, slot: number | string): boolean {
  if (!ui.saves.list.some((save) => save.slot === slot)) return false;
  try {
    const data = ui.saves.load(slot);
    if (!data) throw new Error('The record cannot be read');
    ui.game = Game.deserialize(data, MAPS);
  } catch (error) {
    console.warn('Gravemark98 load failed', error);
    ui.showMsg(ui.t('loadFailed'));
    return false;
  }
  if (typeof slot === 'number') ui.quickSlot = slot;
  ui.enterLevel();
  ui.showMsg(ui.t('loaded'));
  return true;
}
