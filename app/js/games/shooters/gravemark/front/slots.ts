import type { Place } from '#kits/games/bookmark.ts';
import { Saves } from '#kits/games/saves.ts';
import { isRecord } from '#lib/records.ts';
import { MAPS } from '../levels/maps.ts';
import { Game } from '../rules/game.ts';
import type { SavedGame } from '../rules/saving.ts';
import type { UI } from './ui.ts';

const isSaved = (data: unknown): data is Shift =>
  isRecord(data) && 'map' in data && 'mobjs' in data && 'player' in data;

const SLOTS = 8;

/** Eight slots and the game's own. A level with all its monsters awake takes about 15,000 characters. */
export const createSlots = () => new Saves<Shift>('gravemark', { slots: SLOTS, check: isSaved });

const two = (value: number): string => String(value).padStart(2, '0');

/** The level, the day and the hour. */
function nameNow(ui: UI, { info }: Game): string {
  const now = new Date();
  const day = `${two(now.getDate())}.${two(now.getMonth() + 1)}`;
  return `${ui.mapName(info)} ${day} ${two(now.getHours())}:${two(now.getMinutes())}`;
}

/** Answers whether the game is really kept. */
export function saveSlot(ui: UI, slot: number): boolean {
  const { game, saves } = ui;
  if (!game || ui.state !== 'play') return false;
  if (game.player.dead) {
    ui.lines.tell(ui.t('deadSave'));
    return false;
  }
  const isKept = saves.save(slot, nameNow(ui, game), game.serialize());
  if (!isKept) console.warn(`Gravemark98 save ${slot + 1} was refused`);
  ui.lines.tell(ui.t(isKept ? 'saved' : 'saveFailed'));
  return isKept;
}

/** What is kept of a run: the last shift may be over, and its tale still to be read. */
export type Shift = SavedGame & { end?: 'slain' | 'spared' };

/** Where "Continue" leads from this moment: after a shift, to the next one; after a death, to where one rises again. */
export function placeNow(ui: UI, isAsked = false): Place<Shift> | undefined {
  const { game, state, nextId, restart } = ui;
  if (!game || state === 'title') return undefined;
  if (state === 'play') {
    if (!game.player.dead) return { data: game.serialize(), name: nameNow(ui, game) };
    return isAsked || !restart ? undefined : { data: restart, name: nameNow(ui, game) };
  }
  const data = game.serialize();
  if (nextId === undefined)
    return { data: { ...data, end: ui.isSpared ? 'spared' : 'slain' }, name: nameNow(ui, game) };
  const next = Game.deserialize(data, MAPS);
  next.startMap(nextId);
  return { data: next.serialize(), name: nameNow(ui, next) };
}

/** Nothing when it cannot be read. */
export function gameOf(shift: Shift | undefined): Game | undefined {
  try {
    if (!shift) throw new Error('The record cannot be read');
    return Game.deserialize(shift, MAPS);
  } catch (error) {
    console.warn('Gravemark98 load failed', error);
    return undefined;
  }
}
