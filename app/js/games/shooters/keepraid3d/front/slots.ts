import { Bookmark, type Place } from '#kits/games/bookmark.ts';
import { typeInto } from '#kits/games/field.ts';
import { createSaves, type Save } from '#kits/games/saves.ts';
import { isSpared, namedSlots } from '#kits/games/spared.ts';
import type { Line } from '#kits/games/words.ts';
import { wrapText } from '#lib/canvas.ts';
import { STR } from '../data/texts.ts';
import { Game } from '../rules/game.ts';
import { goingOn } from '../rules/going-on.ts';
import type { SavedGame } from '../rules/saved-game.ts';
import type { UI } from '../ui.ts';
import { type MenuItem, slotField } from './menu-drawing.ts';
import type { Stage } from './stage.ts';

const NAME_LENGTH = 24;

const whenKept = { day: '2-digit', month: '2-digit', hour: '2-digit', minute: '2-digit', hour12: false } as const;

/** What the game calls a save by itself. */
const floorName = new RegExp(`^(${STR.floor!.join('|')}) \\d+(, .*)?$`);
const chosenName = (save?: Save): string => (save && !floorName.test(save.name) ? save.name : '');

/** Ten saved games, the one that F5 writes, and the one that the game keeps by itself. */
export class Slots {
  readonly bookmark: Bookmark<SavedGame>;
  /** The slot whose name is being typed into a field over it, or −1. */
  typing = -1;
  private readonly saves = createSaves<SavedGame>('keepraid3d', { store: 'web', slots: 10 });
  /** The numbered slot of this game: the lists open there. */
  private lastSlot = -1;
  private readonly ui: UI;
  private readonly stage: Stage;

  constructor(ui: UI) {
    this.ui = ui;
    this.stage = ui.stage;
    this.bookmark = new Bookmark<SavedGame>(this.stage.place, {
      saves: this.saves,
      panels: {
        message: async (line) => this.ui.messages.show(this.inLines(line)),
        question: (line) =>
          new Promise((resolve) => {
            const words = `${this.inLines(line)}\n\n${this.stage.t('yesNo')}`;
            this.ui.messages.show(
              words,
              () => resolve(true),
              () => resolve(false),
            );
          }),
      },
      here: (isAsked) => this.here(isAsked),
      open: (data) => this.openSaved(data),
    });
  }

  private inLines(line: Line): string {
    return wrapText(this.stage.place.words.say(line), 270, (part) => this.stage.r.textWidth(part)).join('\n');
  }

  /** Where "Continue" leads from this moment. */
  private here(isAsked = false): Place<SavedGame> | undefined {
    const { game } = this.ui;
    if (!game || this.ui.play.isOver || (isAsked && game.mode !== 'play')) return undefined;
    const next = goingOn(game);
    const when = new Date().toLocaleString(this.stage.lang, whenKept);
    return { data: next.serialize(), name: `${this.stage.t('floor')} ${next.floor + 1}, ${when}` };
  }

  /** A new game has none yet. */
  forgetSlot(): void {
    this.lastSlot = -1;
  }

  slotMenu(save: boolean): void {
    const { list } = this.saves;
    const find = (slot: number | string) => list.find((one) => one.slot === slot);
    const lines: MenuItem[] = Array.from({ length: this.saves.slots }, (_, slot) => {
      const saved = find(slot);
      const act = () => (save ? this.beginSave(slot, saved) : void this.loadSlot(slot));
      return { label: saved?.name || this.stage.t(saved ? 'damagedSlot' : 'emptySlot'), isEmpty: !saved, act };
    });
    for (const slot of save ? [] : namedSlots) {
      const saved = find(slot);
      if (saved)
        lines.push({
          label: `${this.stage.t(isSpared(slot) ? 'sparedSlot' : `${slot}Slot`)}: ${saved.name}`,
          act: () => void this.loadSlot(slot),
        });
    }
    // Nobody can take up an empty slot: a list to load from opens at a game.
    const first = save ? 0 : lines.findIndex((line) => !line.isEmpty);
    const chosen = Math.max(0, this.lastSlot < 0 ? first : this.lastSlot);
    this.ui.menus.openMenu({
      id: 'slots',
      title: this.stage.t(save ? 'saveGame' : 'loadGame'),
      lines,
      custom: 'slots',
      chosen,
    });
  }

  continueItem(): MenuItem[] {
    return this.bookmark.isThere ? [{ label: this.stage.t('continueGame'), act: () => this.bookmark.goOn() }] : [];
  }

  /** The old name stands ready to be changed, unless it only tells the floor. */
  private beginSave(slot: number, save?: Save): void {
    this.typing = slot;
    typeInto(this.stage.place, { ...slotField(slot), text: chosenName(save), most: NAME_LENGTH }, (name) => {
      this.typing = -1;
      if (name !== undefined) this.saveSlot(slot, name);
    });
  }

  private get floorName(): string {
    return `${this.stage.t('floor')} ${this.ui.game!.floor + 1}`;
  }

  /** Without a name it is called after its floor. */
  saveSlot(slot: number, name: string): boolean {
    if (!this.ui.game) return false;
    const isKept = this.saves.save(slot, name || this.floorName, this.ui.game.serialize());
    this.ui.menus.pile.close();
    this.ui.turnTo('play');
    if (isKept) this.lastSlot = slot;
    this.ui.messages.show(this.stage.t(isKept ? 'saved' : 'saveFailed'));
    return isKept;
  }

  loadSlot(slot: number | string): boolean {
    const isThere = this.saves.list.some((one) => one.slot === slot);
    if (!isThere) this.stage.audio.play('u_nothing');
    const isOpen = isThere && this.bookmark.goOn(slot) === true;
    if (isOpen) this.lastSlot = typeof slot === 'number' ? slot : -1;
    return isOpen;
  }

  private openSaved(data: SavedGame): boolean {
    try {
      this.ui.play.startLoaded(Game.deserialize(data));
      return true;
    } catch (error) {
      console.warn('A saved game could not be read', error);
      this.stage.audio.play('u_nothing');
      return false;
    }
  }
}
