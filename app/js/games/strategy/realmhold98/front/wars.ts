import { Bookmark, type Place } from '#kits/games/bookmark.ts';
import type { Panels } from '#kits/games/panels.ts';
import { createSaves, type Save, type Slot } from '#kits/games/saves.ts';
import type { Stage } from '#kits/games/stage.ts';
import { isRecord } from '#lib/records.ts';
import * as Heroes from '../rules/heroes.ts';
import * as Holdings from '../rules/holdings.ts';
import { write } from '../rules/save.ts';
import type { GameState } from '../rules/types.ts';
import type { GameView } from './map-door.ts';

const campaignRecord = (id: string) => `auto-${id}`;
/** Records of single maps are told apart by the time at which the war began. */
export const newRecord = (campaign: string | undefined): string => campaignRecord(campaign ?? Date.now().toString(36));

const chapterEnd = 'следующая глава';
/** After a mission one goes on with the campaign's page. */
const chapterText = (campaign: string) => JSON.stringify({ game: 'realmhold98', campaign });
export function chapterOf(text: string): string | null {
  if (text.length > 200) return null;
  const record: unknown = JSON.parse(text);
  return isRecord(record) && typeof record.campaign === 'string' ? record.campaign : null;
}

/** The record in which a saved war goes on. */
const recordOf = (text: string): Slot => /"record":"(auto-[^"]+)"/.exec(text)?.[1] ?? 'auto';

interface Table {
  stage: Stage;
  panels: Panels;
  game(): GameView | null;
  open(text: string): void;
}

/** All wars that were begun: they lie side by side, and each waits where it was left. */
export class Wars {
  /** Texts as `write` makes them. */
  readonly saves = createSaves<string>('realmhold98', { check: (data): data is string => typeof data === 'string' });
  private readonly table: Table;
  readonly bookmark: Bookmark<string>;
  /** The record of the war that is played. */
  private own: Slot = 'auto';

  constructor(table: Table) {
    this.table = table;
    this.bookmark = new Bookmark(table.stage, {
      saves: this.saves,
      slot: () => this.own,
      slotOf: recordOf,
      panels: table.panels,
      here: () => this.here(),
      open: (text) => table.open(text),
    });
  }

  private here(): Place<string> | undefined {
    const game = this.table.game();
    if (!game) return undefined;
    const { state } = game;
    if (state.over)
      return state.campaign && { data: chapterText(state.campaign.id), name: `${state.mapName}: ${chapterEnd}` };
    if (game.canSave?.() === false) return undefined;
    return { data: write(state), name: nameOf(state), picture: game.thumb?.() };
  }

  /** Whoever comes to the map plays this war from now on. */
  enter(state: GameState): void {
    this.own = state.record ?? 'auto';
  }
  /** The way to the menu. A land that was only looked at is forgotten. */
  leave({ state }: GameView): void {
    if (untouched(state)) this.bookmark.finish();
    else this.bookmark.keep();
  }
  /** Nobody goes on with a single map that has ended; a campaign has its next page. */
  end({ state }: GameView): void {
    if (state.campaign) this.bookmark.keep();
    else this.bookmark.finish();
  }

  get isThere(): boolean {
    return this.bookmark.isThere;
  }

  /** Where a campaign's mission is under way. */
  missionOf(campaign: string, mission: string): Save | undefined {
    const isOwn = ({ slot, name, isDamaged }: Save) =>
      !isDamaged && (slot === campaignRecord(campaign) || slot === 'auto') && name.startsWith(`${mission}, день`);
    return this.saves.list.filter(isOwn).sort((one, other) => other.time - one.time)[0];
  }

  /** Whether the player may save by hand now. */
  get maySave(): boolean {
    const game = this.table.game();
    return !!game && !game.state.over && game.canSave?.() !== false;
  }
  saveTo(slot: Slot): Promise<boolean> {
    const { data, name = '', picture } = this.here()!;
    return this.saves.save(slot, name, data, picture);
  }
}
/** The first morning, and nobody has done anything yet. */
const untouched = (state: GameState): boolean =>
  state.day === 1 &&
  state.players.every(
    ({ id, human }) =>
      !human ||
      (Heroes.heroesOf(state, id).every((hero) => hero.steps >= Heroes.daySteps(state, hero) - 1e-6) &&
        Holdings.list(state, id).every(({ today }) => !today)),
  );
const nameOf = ({ mapName, day }: GameState) => `${mapName || 'Война'}, день ${day}`;
