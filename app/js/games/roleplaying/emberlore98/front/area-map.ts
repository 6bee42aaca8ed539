/*
 * Paints a small map in two layers. survey turns the layout into a canvas of one pixel a cell, and
 * draw stretches that picture and puts objects, people and goals over it from the current game
 * state. Call survey again when the layout changes, because draw would otherwise stretch the old
 * ground over the new size.
 */
import type { Game } from '../rules/game.ts';
import type { Layout } from '../rules/types.ts';
import { goalMarks } from './goals.ts';

type Rgb = readonly [red: number, green: number, blue: number];

function groundColour(L: Layout, at: number): Rgb {
  const solid = L.solid[at]!;
  if (solid === 1) return [58, 44, 30];
  if (solid === 2) return [70, 62, 50];
  if (solid === 3) return [10, 8, 6];
  if (!L.floor[at]) return [20, 16, 12];
  // The order decides: water that cannot be walked gets this colour, not the blue below, and a
  // roof shows only on dry, walkable floor.
  if (L.nav.walk[at] !== 1) return [100, 86, 64];
  // NaN marks a cell without water, so a level of 0 still counts as water.
  if (!Number.isNaN(L.water[at]!)) return [60, 90, 100];
  return L.roof[at] ? [170, 150, 118] : [150, 134, 100];
}

/** Where the corner of the area lies on a picture, and how large a cell is there. */
export interface MapPlace {
  x: number;
  z: number;
  scale: number;
  dot: number;
}

/** The area from above: its ground is painted once, people and goals whenever it is shown. */
export class AreaMap {
  private base: HTMLCanvasElement | undefined;

  survey(L: Layout): void {
    const base = Object.assign(document.createElement('canvas'), { width: L.w, height: L.h });
    const pen = base.getContext('2d', { willReadFrequently: true })!;
    const image = pen.createImageData(L.w, L.h);
    // Four bytes a pixel: cell 10 fills bytes 40 to 43, with 255 for opaque.
    for (let at = 0; at < L.w * L.h; at++) image.data.set([...groundColour(L, at), 255], at * 4);
    pen.putImageData(image, 0, 0);
    this.base = base;
  }

  draw(g: Game, pen: CanvasRenderingContext2D, place: MapPlace, time: number): void {
    const { base } = this;
    const { scale, dot } = place;
    if (!base || !g.L) return;
    pen.imageSmoothingEnabled = false;
    pen.drawImage(base, place.x, place.z, g.L.w * scale, g.L.h * scale);
    const circle = (x: number, z: number, r: number) => {
      pen.beginPath();
      pen.arc(place.x + x * scale, place.z + z * scale, r, 0, Math.PI * 2);
    };
    const put = (x: number, z: number, colour: string, r: number) => {
      pen.fillStyle = colour;
      circle(x, z, r);
      pen.fill();
    };
    for (const obj of g.objs) {
      if (!g.objOn(obj)) continue;
      if (obj.t === 'exit') put(obj.x, obj.z, '#a8f0a0', dot);
      else if (obj.t === 'box' && !obj.empty) put(obj.x, obj.z, '#7a5a20', dot * 0.6);
      else if (obj.t === 'door') put(obj.x, obj.z, '#e0b070', dot * 0.6);
    }
    for (const c of g.ents) {
      if (c.gone || c.dead) continue;
      if (c.faction === 'hostile' && c.aware) put(c.x, c.z, '#ff5030', dot);
      else if (c.kind === 'npc' && c.dlg) put(c.x, c.z, '#ffe070', dot * 0.8);
    }
    pen.lineWidth = 2;
    for (const { x, z, isMain } of goalMarks(g)) {
      pen.strokeStyle = isMain ? '#ffcf40' : '#a0d0ff';
      // The ring swings between 1.3 and 2.3 dots: with a dot of 4, from 5.2 to 9.2 pixels.
      circle(x, z, dot * (1.8 + 0.5 * Math.sin(time * 4)));
      pen.stroke();
    }
    // Drawn last, so the party stays visible over other marks.
    for (const c of g.party) put(c.x, c.z, c === g.leader ? '#ffffff' : '#80e090', dot * (c === g.leader ? 1.1 : 0.8));
  }
}
