import { Bookmark, type Place } from '#kits/games/bookmark.ts';
import { typeInto } from '#kits/games/field.ts';
import { createSaves, type Save } from '#kits/games/saves.ts';
import type { Line } from '#kits/games/words.ts';
import { wrapText } from '#lib/canvas.ts';
import { STR } from '../data/texts.ts';
import { Game } from '../rules/game.ts';
import { goingOn } from '../rules/going-on.ts';
import type { SavedGame } from '../rules/saved-game.ts';
import type { MenuItem } from './menu-drawing.ts';
import { Menus } from './menus.ts';

const NAME_LENGTH = 24;

/** What the game calls a save by itself. */
const floorName = new RegExp(`^(${STR.floor!.join('|')}) \\d+(, .*)?$`);
const chosenName = (save?: Save): string => (save && !floorName.test(save.name) ? save.name : '');

/** Ten saved games, the one that F5 writes, and the one that the game keeps by itself. */
export abstract class Slots extends Menus {
  protected readonly saves = createSaves<SavedGame>('keepraid3d', { store: 'web', slots: 10 });
  protected readonly bookmark = new Bookmark<SavedGame>(this.place, {
    saves: this.saves,
    panels: {
      message: async (line) => this.showMsg(this.inLines(line)),
      question: (line) =>
        new Promise((resolve) => {
          const words = `${this.inLines(line)}\n\n${this.t('yesNo')}`;
          this.showMsg(
            words,
            () => resolve(true),
            () => resolve(false),
          );
        }),
    },
    here: (isAsked) => this.here(isAsked),
    open: (data) => void this.openSaved(data),
  });
  /** The numbered slot of this game: the lists open there. */
  protected lastSlot = -1;

  protected abstract startLoaded(game: Game): void;

  private inLines(line: Line): string {
    return wrapText(this.place.words.say(line), 270, (part) => this.r.textWidth(part)).join('\n');
  }

  /** Where "Continue" leads from this moment. */
  private here(isAsked = false): Place<SavedGame> | undefined {
    const { game } = this;
    if (!game || this.isOver || (isAsked && game.mode !== 'play')) return undefined;
    const next = goingOn(game);
    const when = new Date().toLocaleString(this.lang, { dateStyle: 'short', timeStyle: 'short' });
    return { data: next.serialize(), name: `${this.t('floor')} ${next.floor + 1}, ${when}` };
  }

  /** A demo, or a game that counts among the best by now. */
  protected abstract get isOver(): boolean;

  protected slotMenu(save: boolean): void {
    const { list } = this.saves;
    const find = (slot: number | string) => list.find((one) => one.slot === slot);
    const lines: MenuItem[] = Array.from({ length: this.saves.slots }, (_, slot) => {
      const saved = find(slot);
      const act = () => (save ? this.beginSave(slot, saved) : void this.loadSlot(slot));
      return { label: saved?.name || this.t(saved ? 'damagedSlot' : 'emptySlot'), isEmpty: !saved, act };
    });
    for (const slot of save ? [] : ['quick', 'auto']) {
      const saved = find(slot);
      if (saved) lines.push({ label: `${this.t(`${slot}Slot`)}: ${saved.name}`, act: () => void this.loadSlot(slot) });
    }
    const chosen = Math.max(0, this.lastSlot);
    this.openMenu({ id: 'slots', title: this.t(save ? 'saveGame' : 'loadGame'), lines, custom: 'slots', chosen });
  }

  protected continueItem(): MenuItem[] {
    return this.bookmark.isThere ? [{ label: this.t('continueGame'), act: () => this.bookmark.goOn() }] : [];
  }

  /** The old name stands ready to be changed, unless it only tells the floor. */
  beginSave(slot: number, save?: Save): void {
    this.typing = slot;
    typeInto(this.place, { ...this.slotField(slot), text: chosenName(save), most: NAME_LENGTH }, (name) => {
      this.typing = -1;
      if (name !== undefined) this.saveSlot(slot, name);
    });
  }

  private get floorName(): string {
    return `${this.t('floor')} ${this.game!.floor + 1}`;
  }

  /** Without a name it is called after its floor. */
  saveSlot(slot: number, name: string): boolean {
    if (!this.game) return false;
    const isKept = this.saves.save(slot, name || this.floorName, this.game.serialize());
    this.menus.close();
    this.screen = 'play';
    if (isKept) this.lastSlot = slot;
    this.showMsg(this.t(isKept ? 'saved' : 'saveFailed'));
    return isKept;
  }

  loadSlot(slot: number | string): boolean {
    const isOpen = this.openSaved(this.saves.load(slot));
    if (isOpen) this.lastSlot = typeof slot === 'number' ? slot : -1;
    return isOpen;
  }

  private openSaved(data: SavedGame | undefined): boolean {
    try {
      if (!data) throw new Error('Nothing is saved here');
      this.startLoaded(Game.deserialize(data));
      return true;
    } catch (error) {
      if (data) console.warn('A saved game could not be read', error);
      this.audio.play('u_nothing');
      return false;
    }
  }
}
