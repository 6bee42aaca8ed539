import { Bookmark, type Place } from '#kits/games/bookmark.ts';
import type { Panels } from '#kits/games/panels.ts';
import { createSaves, type Save, type Slot } from '#kits/games/saves.ts';
import { placeToSpare } from '#kits/games/spared.ts';
import type { Stage } from '#kits/games/stage.ts';
import * as Holdings from '../rules/holdings.ts';
import { write } from '../rules/save.ts';
import type { GameState } from '../rules/types.ts';
import { type Page, readPage, readRuns, writePage } from './chronicles.ts';
import type { GameView } from './map-door.ts';

/** Where a campaign goes on. */
export const campaignRecord = (id: string): string => `auto-${id}`;
/** Records of single maps are told apart by the time at which the war began. */
const newRecord = () => `auto-${Date.now().toString(36)}`;

/** The record in which a saved war goes on. */
function recordOf(text: string): Slot {
  const page = readPage(text);
  return page ? campaignRecord(page.campaign) : (/"record":"(auto-[^"]+)"/.exec(text)?.[1] ?? 'auto');
}

interface Table {
  stage: Stage;
  panels: Panels;
  game(): GameView | null;
  open(text: string, slot: Slot): void;
}

/** All wars that were begun: they lie side by side, and each waits where it was left. */
export class Wars {
  /** Texts as `write` makes them. */
  readonly saves = createSaves<string>('realmhold98', { check: (data): data is string => typeof data === 'string' });
  private readonly table: Table;
  readonly bookmark: Bookmark<string>;
  /** The record of the war that is played. */
  private own: Slot = 'auto';
  /** What the player of a new war had on its first morning. */
  private firstMorning: string | undefined;

  constructor(table: Table) {
    this.table = table;
    this.bookmark = new Bookmark(table.stage, {
      saves: this.saves,
      slot: () => this.own,
      slotOf: recordOf,
      panels: table.panels,
      here: () => this.here(),
      open: (text, slot) => table.open(text, slot),
    });
  }

  private here(): Place<string> | undefined {
    const game = this.table.game();
    if (!game) return undefined;
    const { state } = game;
    if (state.over) return state.campaign && pageAfter(state.campaign.id, state.mapName);
    const now = game.afterVictory?.() ?? (game.canSave?.() === false ? undefined : state);
    return now && { data: write(now), name: nameOf(now), picture: game.thumb?.() };
  }

  /** Whoever comes to the map plays this war from now on. */
  enter(state: GameState): void {
    this.own = state.record ?? 'auto';
    this.firstMorning = undefined;
  }
  /** A new war. */
  begin(state: GameState): void {
    state.record = state.campaign ? campaignRecord(state.campaign.id) : newRecord();
    this.enter(state);
    this.firstMorning = belongings(state);
  }
  /** The way to the menu. A land that was only looked at is forgotten, but not the campaign that has led there. */
  leave({ state }: GameView): void {
    if (!state.campaign?.mission && belongings(state) === this.firstMorning) this.bookmark.finish();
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

  private pageOf(campaign: string): Save | undefined {
    return this.saves.list.find(({ slot, name }) => slot === campaignRecord(campaign) && pageEnds.test(name));
  }
  /** The next chapter begins: nobody misses the page that has led there. */
  async turnPage(campaign: string): Promise<void> {
    const page = this.pageOf(campaign);
    if (page) await this.saves.remove(page.slot);
  }
  /** A campaign is told anew: its closed chronicle waits in the list. Resolves with whether there was room for it. */
  async setAside(campaign: string, title: string): Promise<boolean> {
    await this.turnPage(campaign);
    const { data, name } = pageAfter(campaign, title);
    return this.saves.save(placeToSpare(this.saves.list), name, data);
  }

  /** Whether the player may save by hand now. */
  get maySave(): boolean {
    const game = this.table.game();
    return !!game && !game.state.over && game.canSave?.() !== false;
  }
  /** What whoever saves there would miss: another war, or a later day of this one. */
  otherIn(slot: Slot): Save | undefined {
    const there = this.saves.list.find((save) => save.slot === slot && !save.isDamaged);
    const game = this.table.game();
    if (!there || !game) return undefined;
    const [, title = there.name, day = 0] = /^(.*, день )(\d+)$/.exec(there.name) ?? [];
    return nameOf(game.state).startsWith(title) && Number(day) <= game.state.day ? undefined : there;
  }
  saveTo(slot: Slot): Promise<boolean> {
    const { data, name = '', picture } = this.here()!;
    return this.saves.save(slot, name, data, picture, this.bookmark.played);
  }
}

/** After a chapter one goes on with the campaign's page. */
function pageAfter(campaign: string, title: string) {
  const run = readRuns()[campaign];
  const page: Page = { campaign, ...(run && { run }) };
  return { data: writePage(page), name: `${title}: ${run?.finished ? 'летопись закрыта' : 'следующая глава'}` };
}
const pageEnds = /: (летопись закрыта|следующая глава)$/;

/** All that changes when somebody does more than look. */
const belongings = (state: GameState): string =>
  JSON.stringify([
    state.day,
    state.script.flags,
    state.players
      .filter(({ human }) => human)
      .map(({ seen: _, ...player }) => [
        player,
        state.heroes.filter(({ owner }) => owner === player.id),
        Holdings.list(state, player.id),
      ]),
  ]);
const nameOf = ({ mapName, day }: GameState) => `${mapName || 'Война'}, день ${day}`;
