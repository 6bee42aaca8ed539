/*
 * Draws artifact cells and lets a thing be carried between them by two clicks or one drag.
 * Carrying only records the hero and the place; the move itself is left to the artDrop callback,
 * which is also expected to clear artCarry. Call begin before the cells are drawn again, since a
 * release looks for its target among the cells recorded during drawing. The tip text and swapOwn
 * do not use the carrying state.
 */
import type { Shell } from '../front/shell.ts';
import type { Regions } from '../front/views.ts';
import * as Heroes from '../rules/heroes.ts';
import type { ArtPlace, Hero } from '../rules/types.ts';
import { ART_RANKS, ART_SETS, ART_SLOTS, ARTIFACTS } from '../tables/artifacts.ts';
import { drawArtifact } from '../view/art.ts';
import type { Surface } from '../view/surface.ts';

/** What one reads about a thing that a hero has. */
export function artLines(hero: Hero, id: string): string[] {
  const art = ARTIFACTS[id]!;
  // The final digit is dropped so that numbered places match their kind, as 'ring2' would match
  // 'ring'. The first match supplies the label, which is why rings get a word of their own below.
  const label = ART_SLOTS.find(([slot]) => slot.replace(/\d$/, '') === art.slot)?.[1] ?? '';
  const lines = [
    art.name,
    art.about,
    `${ART_RANKS[art.rank][0]}, ${art.slot === 'ring' ? 'кольцо' : label.toLowerCase()}`,
  ];
  const set = art.set ? ART_SETS[art.set] : undefined;
  if (!set) return lines;
  const worn = Heroes.setsOn(hero)[set.id] ?? 0;
  return [
    ...lines,
    `Набор: ${set.name}, надето ${worn} из ${set.items.length}`,
    `За 2 вещи: ${set.twoAbout}`,
    `За все: ${set.fullAbout}`,
  ];
}

interface ArtCell {
  hero: Hero;
  ref: ArtPlace;
  x: number;
  y: number;
  size: number;
}
/**
 * Places of different kinds are never equal; two of the same kind are compared by slot name or bag
 * index.
 */
const isSame = (a: ArtPlace, b: ArtPlace): boolean =>
  'slot' in a ? 'slot' in b && a.slot === b.slot : 'bag' in b && a.bag === b.bag;
const keyOf = (ref: ArtPlace) => ('slot' in ref ? ref.slot : ref.bag);

/** Things that are taken up and put down, by two clicks or by dragging. */
export class Gear {
  artCarry: { hero: Hero; ref: ArtPlace; fresh: boolean } | null = null;
  private cells: ArtCell[] = [];
  private readonly ui: Shell;
  private readonly artDrop: (hero: Hero, ref: ArtPlace) => void;

  constructor(ui: Shell, artDrop: (hero: Hero, ref: ArtPlace) => void) {
    this.ui = ui;
    this.artDrop = artDrop;
  }
  begin(): void {
    this.cells = [];
  }

  artCell(
    g: Surface,
    regions: Regions,
    hero: Hero,
    ref: ArtPlace,
    [x, y, size]: readonly [number, number, number],
    label?: string,
  ): void {
    const { ctx } = g;
    const { artCarry } = this;
    const isTaken = artCarry !== null && artCarry.hero === hero && isSame(artCarry.ref, ref);
    const art = Heroes.artAt(hero, ref);
    ctx.fillStyle = '#0a1024';
    ctx.fillRect(x, y, size, size);
    ctx.strokeStyle = isTaken ? '#ffe060' : '#6a5430';
    ctx.lineWidth = isTaken ? 2 : 1;
    ctx.strokeRect(x + 0.5, y + 0.5, size - 1, size - 1);
    if (art) drawArtifact(ctx, art, x + 2, y + 2, size - 4);
    this.cells.push({ hero, ref, x, y, size });
    regions.add({
      id: `art-${hero.id}-${keyOf(ref)}`,
      x,
      y,
      w: size,
      h: size,
      act: () => this.press(hero, ref),
      // Uses the artifact and the hand as they were at drawing time, whereas press reads the
      // current ones. The tip therefore changes only after another draw.
      info: () => (artCarry ? [] : art ? artLines(hero, art) : label ? [label, 'Пусто'] : []),
    });
  }

  /**
   * With something in the hand a press puts it down; otherwise it takes up what the cell holds,
   * and an empty cell does nothing.
   */
  private press(hero: Hero, ref: ArtPlace): void {
    if (this.artCarry) this.artDrop(hero, ref);
    else if (Heroes.artAt(hero, ref)) {
      this.artCarry = { hero, ref, fresh: true };
      this.ui.sfx('click', 0.5);
    }
  }

  /** Let go over another cell in the same press, it is put down there; elsewhere it stays in the hand. */
  artUp(x: number, y: number): void {
    const { artCarry } = this;
    if (!artCarry?.fresh) return;
    // Only the first release after taking up can drop. A plain click thus leaves the thing in the
    // hand, and the next press puts it down.
    artCarry.fresh = false;
    // The right and bottom edges are excluded, so cells that touch never both claim a point.
    const cell = this.cells.find((one) => x >= one.x && y >= one.y && x < one.x + one.size && y < one.y + one.size);
    if (cell && !(cell.hero === artCarry.hero && isSame(cell.ref, artCarry.ref))) this.artDrop(cell.hero, cell.ref);
  }

  drawCarried(g: Surface, x: number, y: number): void {
    const { artCarry } = this;
    const art = artCarry && Heroes.artAt(artCarry.hero, artCarry.ref);
    if (art) drawArtifact(g.ctx, art, x - 16, y - 16, 32);
  }
}
export { isSame };

/** On its own cell, a worn thing is taken off and one from the bag is put on. */
export function swapOwn(hero: Hero, ref: ArtPlace): boolean {
  const art = Heroes.artAt(hero, ref);
  if (!art) return false;
  // Aims just past the last thing in the bag: with three there, at index 3.
  if ('slot' in ref) return Heroes.moveArt(hero, ref, hero, { bag: hero.bag.length });
  const fitting = ART_SLOTS.map(([slot]) => slot).filter((slot) => Heroes.fits(art, slot));
  // Prefers an empty fitting slot and otherwise takes the first fitting one. If nothing fits, slot
  // is undefined and the result is false without a move.
  const slot = fitting.find((one) => !hero.arts[one]) ?? fitting[0];
  return slot !== undefined && Heroes.moveArt(hero, ref, hero, { slot });
}
