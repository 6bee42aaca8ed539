/*
 * Keeps which things the assistant owns and wears, and paints them. `load` cleans what was stored,
 * `equip` and `unequip` change one place, save, and let the assistant redraw itself through
 * `apply`. Sunglasses are the exception: the assistant holds their state, so the methods here ask
 * or set it there and keep the place for the eyes in agreement. Pictures of single items are
 * painted once and cached, while a preview paints the whole figure each time.
 */
import { followStored, layOver, readStored, writeStored } from '#lib/stored.ts';
import { paintFigure } from '../figure/body.ts';
import { fastenings, height, placing, type Slot, standing, width } from '../figure/pose.ts';
import { Raster } from '../figure/raster.ts';
import { type Picture, pictureOf } from '../figure/svg.ts';
import { appPinnet } from '../pinnet.ts';
import { quizQuestions } from '../small-talk/questions.ts';
import { type Item, items, slots } from '../wardrobe-items.ts';

type Outfit = Partial<Record<Slot, string | null>>;

const storageKey = 'orvane_pinnet_wardrobe';
/**
 * Half the side of the square on which an item is painted, and so the point where it is fastened.
 */
const middle = 40;

/** Clothes and props: what the assistant owns, and one thing on each part of it. */
export class PinnetWardrobe {
  readonly slots = slots;
  readonly items = items;
  /**
   * These stand until something usable is read from storage.
   */
  owned: string[] = ['sunglasses', 'bowtie'];
  equipped: Record<Slot, string | null> = { head: null, eyes: null, neck: null, feet: null };
  private readonly pictures = new Map<string, Picture>();

  constructor() {
    // Only reads. Drawing waits for the last line of the module, when the wardrobe is on `window`.
    this.load();
    followStored(storageKey, () => {
      this.load();
      this.apply();
    });
  }

  load(): void {
    // The present values serve as defaults, so a missing part leaves them in force.
    const stored = readStored(storageKey, { owned: this.owned, equipped: this.equipped });
    if (!Array.isArray(stored.owned)) return;
    // Unknown ids are dropped first, because `isOwned` below already relies on the new list.
    this.owned = stored.owned.filter((id) => this.getItem(id));
    const worn = layOver<Record<Slot, unknown>>({ head: '', eyes: '', neck: '', feet: '' }, stored.equipped);
    for (const { id } of slots) {
      // Stored values can be of any type; an empty place becomes the text 'null', which matches no
      // item. A thing is worn only if it exists, belongs to this place and is owned.
      const item = this.getItem(String(worn[id]));
      this.equipped[id] = item?.slot === id && this.isOwned(item.id) ? item.id : null;
    }
  }

  save(): boolean {
    return writeStored(storageKey, { owned: this.owned, equipped: this.equipped });
  }

  apply(): void {
    appPinnet.applyWardrobe();
  }

  getItem(id: string): Item | undefined {
    return items.find((item) => item.id === id);
  }

  getItems(slot: Slot | 'all'): readonly Item[] {
    return slot === 'all' ? items : items.filter((item) => item.slot === slot);
  }

  isOwned(id: string): boolean {
    return this.owned.includes(id);
  }

  /** Makes a downloaded item its own. */
  own(id: string): boolean {
    if (!this.getItem(id) || this.isLocked(id)) return false;
    // Owning something twice adds no second entry, but still saves and reports the result.
    if (!this.isOwned(id)) this.owned.push(id);
    return this.save();
  }

  /** An item of the quiz is free after a round without a mistake. */
  isLocked(id: string): boolean {
    if (this.getItem(id)?.lock !== 'quiz') return false;
    const talk = window.pinnetSmallTalk;
    if (talk?.quizAced) return false;
    // The best score must reach the size of a round: with 5 questions, 4 keeps the item locked and
    // 5 opens it. If the size is missing or 0, the number of questions counts, and after that 3.
    return (talk?.quizHighScore ?? 0) < (talk?.quizRoundSize || quizQuestions.length || 3);
  }

  getEquippedId(slot: Slot): string | null {
    return this.equipped[slot];
  }

  /** The sunglasses are put on by a hand of their own. */
  isWorn(id: string): boolean {
    return id === 'sunglasses' ? appPinnet.persistentGlasses : Object.values(this.equipped).includes(id);
  }

  takeOff(id: string): void {
    const slot = this.getItem(id)?.slot;
    if (id === 'sunglasses') appPinnet.setGlasses(false);
    else if (slot && this.equipped[slot] === id) this.unequip(slot);
  }

  getOutfit(): Record<Slot, string | null> {
    // A copy, so that a caller cannot change what is worn without saving.
    return { ...this.equipped };
  }

  equip(id: string): boolean {
    const item = this.getItem(id);
    if (!item || !this.isOwned(id)) return false;
    if (id === 'sunglasses') {
      // The place is emptied because sunglasses and other things for the eyes exclude each other.
      this.equipped.eyes = null;
      this.save();
      appPinnet.setGlasses(true);
      return true;
    }
    // Whatever was worn in this place is replaced without a separate removal.
    this.equipped[item.slot] = id;
    this.save();
    // The same exclusion from the other side.
    if (item.slot === 'eyes' && appPinnet.persistentGlasses) appPinnet.setGlasses(false);
    this.apply();
    return true;
  }

  unequip(slot: Slot): void {
    this.equipped[slot] = null;
    this.save();
    this.apply();
  }

  clearEyesForGlasses(): void {
    // Saves without calling `apply`, so redrawing is left to the caller.
    this.equipped.eyes = null;
    this.save();
  }

  // ── Pictures ──

  itemSvg(id: string): string {
    return this.picture(id)?.markup ?? '';
  }

  /** The same with its place relative to the point where it is fastened. */
  wornSvg(id: string): string {
    const picture = this.picture(id);
    if (!picture) return '';
    const { left, top, width: wide, height: high } = picture;
    // The offset is measured from the fastening point: a picture whose left edge is at 30 gets
    // -10px.
    const style = `left:${left - middle}px;top:${top - middle}px;width:${wide}px;height:${high}px`;
    return `<div class="pinnet-worn" style="${style}">${picture.markup}</div>`;
  }

  private picture(id: string): Picture | undefined {
    const item = this.getItem(id);
    if (!item) return undefined;
    // An item always looks the same by itself, so its id is enough as a key.
    let picture = this.pictures.get(id);
    if (!picture) {
      const raster = new Raster(middle * 2, middle * 2);
      item.paint(raster, middle, middle);
      picture = pictureOf(raster);
      this.pictures.set(id, picture);
    }
    return picture;
  }

  /** The assistant in an outfit, `size` pixels high. */
  previewSvg(outfit: Outfit = this.equipped, size = 96): string {
    const raster = new Raster(width, height);
    // Sunglasses named in the outfit count, and so do those being worn, but only if the outfit has
    // nothing else for the eyes.
    const wearsGlasses = outfit.eyes === 'sunglasses' || (!outfit.eyes && appPinnet.persistentGlasses);
    paintFigure(raster, { ...standing, worn: wearsGlasses ? ['glasses'] : [] });
    const place = placing(standing);
    for (const { id } of slots) {
      const item = this.getItem(outfit[id] ?? '');
      // Sunglasses were already painted with the figure. Other things are placed at the fastening
      // point of their part.
      if (item && item.id !== 'sunglasses') item.paint(raster, ...place(fastenings[id][0], fastenings[id][1]));
    }
    const { markup, width: wide, height: high } = pictureOf(raster);
    // The width follows the proportions of the picture: 60 by 120 at size 96 gives 48 pixels.
    return `<span class="pinnet-preview" style="display:inline-block;height:${size}px;width:${Math.round((size * wide) / high)}px">${markup}</span>`;
  }
}

export const pinnetWardrobe = new PinnetWardrobe();

declare global {
  interface Window {
    pinnetWardrobe?: PinnetWardrobe;
  }
}
window.pinnetWardrobe = pinnetWardrobe;
// Comes after the assignment, so that the assistant can find the wardrobe on `window` when it
// draws.
pinnetWardrobe.apply();
