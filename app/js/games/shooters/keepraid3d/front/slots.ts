import { writeStored } from '#lib/stored.ts';
import { STR } from '../data/texts.ts';
import { Game } from '../rules/game.ts';
import { Menus } from './menus.ts';
import { STORAGE } from './options.ts';

const SLOTS = 10;
const NAME_LENGTH = 24;

interface SaveRecord {
  name: string;
  data: unknown;
}

const slotKey = (slot: number): string => `${STORAGE}slot${slot}`;

/** An unreadable slot counts as empty; only a new save replaces it. */
function readSlot(slot: number): SaveRecord | undefined {
  try {
    const record = JSON.parse(localStorage.getItem(slotKey(slot)) ?? 'null') as SaveRecord | null;
    return typeof record?.name === 'string' && record.data ? record : undefined;
  } catch {
    return undefined;
  }
}

const floorName = new RegExp(`^(${STR.floor!.join('|')}) \\d+$`);
const chosenName = (record?: SaveRecord): string => (record && !floorName.test(record.name) ? record.name : '');

/** Ten saved games. */
export abstract class Slots extends Menus {
  private typing: { slot: number; text: string } | null = null;
  /** The slot of this game, for saving and loading without a menu. */
  protected lastSlot = -1;

  protected abstract startLoaded(game: Game): void;

  protected slotMenu(save: boolean): void {
    const items = Array.from({ length: SLOTS }, (_, slot) => {
      const record = readSlot(slot);
      return {
        label: record?.name ?? this.t('emptySlot'),
        slot,
        empty: !record,
        act: () => (save ? this.beginSave(slot, record) : this.loadSlot(slot)),
      };
    });
    const cur = Math.max(0, this.lastSlot);
    this.openMenu({ id: 'slots', title: this.t(save ? 'saveGame' : 'loadGame'), items, custom: 'slots', save, cur });
  }

  /** The old name stands ready to be changed, unless it only tells the floor. */
  beginSave(slot: number, record?: SaveRecord): void {
    this.typing = { slot, text: chosenName(record) };
  }

  protected typedName(slot: number): string | undefined {
    return this.typing?.slot === slot ? this.typing.text : undefined;
  }

  /** Answers whether the key belongs to the name being typed. */
  typeKey(event: KeyboardEvent): boolean {
    const { typing } = this;
    if (!typing) return false;
    if (event.code === 'Escape') {
      this.typing = null;
    } else if (event.code === 'Enter' || event.code === 'NumpadEnter') {
      this.typing = null;
      this.saveSlot(typing.slot, typing.text.trim());
    } else if (event.code === 'Backspace') {
      typing.text = typing.text.slice(0, -1);
    } else if (event.key.length === 1 && typing.text.length < NAME_LENGTH) {
      typing.text += event.key;
    }
    return true;
  }

  /** Without a name it is called after its floor. */
  saveSlot(slot: number, name: string): boolean {
    if (!this.game) return false;
    const record = { name: name || `${this.t('floor')} ${this.game.floor + 1}`, data: this.game.serialize() };
    const isKept = writeStored(slotKey(slot), record);
    this.menuStack = [];
    this.screen = 'play';
    if (isKept) this.lastSlot = slot;
    this.showMsg(this.t(isKept ? 'saved' : 'saveFailed'));
    return isKept;
  }

  loadSlot(slot: number): boolean {
    const record = readSlot(slot);
    try {
      if (!record) throw new Error('Nothing is saved here');
      this.startLoaded(Game.deserialize(record.data));
      this.lastSlot = slot;
      return true;
    } catch (error) {
      if (record) console.warn(`Saved game ${slot + 1} could not be read`, error);
      this.audio.play('u_nothing');
      return false;
    }
  }

  /** Saves or loads the slot that was used last, without a menu. */
  protected quickSlot(save: boolean): void {
    const record = readSlot(this.lastSlot);
    if (save && record) this.saveSlot(this.lastSlot, chosenName(record));
    else if (save) this.slotMenu(true);
    else if (record) this.loadSlot(this.lastSlot);
    else this.showMsg(this.t('noQuickSave'));
  }
}
