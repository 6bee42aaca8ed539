import { typeInto } from '#kits/games/field.ts';
import { createSaves, type Save } from '#kits/games/saves.ts';
import { STR } from '../data/texts.ts';
import { Game } from '../rules/game.ts';
import type { SavedGame } from '../rules/saved-game.ts';
import type { MenuItem } from './menu-drawing.ts';
import { Menus } from './menus.ts';

const NAME_LENGTH = 24;

const floorName = new RegExp(`^(${STR.floor!.join('|')}) \\d+$`);
const chosenName = (save?: Save): string => (save && !floorName.test(save.name) ? save.name : '');

/** Ten saved games, and the one that the game keeps by itself at the beginning of each floor. */
export abstract class Slots extends Menus {
  protected readonly saves = createSaves<SavedGame>('keepraid3d', { store: 'web', slots: 10 });
  /** The slot of this game, for saving and loading without a menu. */
  protected lastSlot = -1;

  protected abstract startLoaded(game: Game): void;

  protected slotMenu(save: boolean): void {
    const { list } = this.saves;
    const find = (slot: number | string) => list.find((one) => one.slot === slot);
    const lines: MenuItem[] = Array.from({ length: this.saves.slots }, (_, slot) => {
      const saved = find(slot);
      const act = () => (save ? this.beginSave(slot, saved) : void this.loadSlot(slot));
      return { label: saved?.name || this.t(saved ? 'damagedSlot' : 'emptySlot'), isEmpty: !saved, act };
    });
    const auto = find('auto');
    if (auto && !save) lines.push({ label: this.autoName(auto), act: () => void this.loadSlot('auto') });
    const chosen = Math.max(0, this.lastSlot);
    this.openMenu({ id: 'slots', title: this.t(save ? 'saveGame' : 'loadGame'), lines, custom: 'slots', chosen });
  }

  private autoName({ name }: Save): string {
    return `${this.t('floorStart')}: ${name}`;
  }

  protected continueItem(): MenuItem[] {
    const { newest } = this.saves;
    return newest ? [{ label: this.t('continueGame'), act: () => void this.loadSlot(newest.slot) }] : [];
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

  /** Whoever loses on a floor can begin it anew with all that was carried there. */
  protected saveFloorStart(): boolean {
    return this.saves.auto(this.game!.serialize(), this.floorName);
  }

  loadSlot(slot: number | string): boolean {
    const data = this.saves.load(slot);
    try {
      if (!data) throw new Error('Nothing is saved here');
      this.startLoaded(Game.deserialize(data));
      this.lastSlot = typeof slot === 'number' ? slot : -1;
      return true;
    } catch (error) {
      if (data) console.warn(`Saved game ${slot} could not be read`, error);
      this.audio.play('u_nothing');
      return false;
    }
  }

  /** Saves or loads the slot that was used last, without a menu. */
  protected quickSlot(save: boolean): void {
    const record = this.saves.list.find(({ slot }) => slot === this.lastSlot);
    if (save && record) this.saveSlot(this.lastSlot, chosenName(record));
    else if (save) this.slotMenu(true);
    else if (record) this.loadSlot(this.lastSlot);
    else this.showMsg(this.t('noQuickSave'));
  }
}
