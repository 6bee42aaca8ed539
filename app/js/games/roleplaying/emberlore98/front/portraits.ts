/*
 * Turns creatures into picture data for the front. Faces and whole figures share one canvas and
 * one renderer, which is made on first use; where it is missing, flat drawings from ICONS stand
 * in. Faces are kept by look, while a figure is painted anew at each call.
 */
import type { Creature } from '../rules/types.ts';
import { Renderer } from '../view/renderer.ts';
import { ICONS } from './icons.ts';
import { isTiny, make } from './parts.ts';

/** Faces and figures as pictures, each painted once. */
export class Portraits {
  private readonly canvas = Object.assign(make('canvas', 'ember-preview'), { width: 192, height: 192 });
  private readonly known = new Map<string, string>();
  private painter: Renderer | null | undefined;

  /** It is made when the first picture is wanted, so that the menu stands at once. */
  get renderer(): Renderer | null {
    // Undefined means not tried yet, null means it failed; a failure is therefore remembered and
    // not tried again for each picture.
    if (this.painter !== undefined) return this.painter;
    try {
      this.painter = new Renderer(this.canvas, { keeps: true });
    } catch (error) {
      console.warn('Emberlore 98 draws its portraits by hand', error);
      this.painter = null;
    }
    return this.painter;
  }
  destroy(): void {
    this.painter?.destroy();
  }

  of(c: Creature): string {
    // Only what is in this key leads to a new face: another helmet does, other armour does not.
    const key = JSON.stringify([c.look, c.equip.head ?? null, c.mouse]);
    const known = this.known.get(key) ?? this.paintFace(c);
    this.known.set(key, known);
    return known;
  }
  private paintFace(c: Creature): string {
    const isMan = !c.look.kind || c.look.kind === 'humanoid';
    // Spiders and tiny beasts are shown whole, the rest by the head.
    const head = isMan || (c.look.kind !== 'spider' && !isTiny(c));
    try {
      this.renderer?.renderPreview(c, { head, bg: [0.08, 0.07, 0.06] });
      if (this.renderer) return this.canvas.toDataURL();
    } catch {
      // A flat one is better than none.
    }
    return ICONS.portrait2d(c.look, 64);
  }

  /** The whole figure. */
  body(c: Creature): string {
    const { canvas, renderer } = this;
    if (!renderer) return ICONS.portrait2d(c.look, 128);
    const { width, height } = canvas;
    Object.assign(canvas, { width: 300, height: 400 });
    renderer.renderPreview(c, { bg: [0.13, 0.1, 0.075] });
    const made = canvas.toDataURL();
    // The picture must be read out before this, since setting a canvas's size wipes it. The old
    // size is put back for the faces.
    Object.assign(canvas, { width, height });
    return made;
  }
}
