/*
 * Draws the small pictures of the overlay: squares for abilities and items, and round portraits of
 * heroes, npcs and creatures. Signs and items are painted once on canvases of their own and copied
 * from there afterwards, while portraits of people are put together anew at each call. The images
 * are public fields to be filled from outside, and drawing works before they are there: a sign
 * that cannot be made is left out, a face stays without features, and a glyph takes the place of a
 * photograph.
 */
import type { Look } from '../rules/records.ts';
import { ABILITIES } from '../tables/abilities.ts';
import { TROUBLES, type TroubleId } from '../tables/foes.ts';
import { ITEMS, type Item, QUALITY } from '../tables/items.ts';
import { LOOK, PATHS, type PathId } from '../tables/paths.ts';
import { npcSpec } from '../tables/people.ts';
import type { Portraits } from '../view/portraits.ts';
import { abilitySigns } from './ability-signs.ts';
import type { Hud } from './hud.ts';
import { lookOf, paintThing } from './item-signs.ts';

/**
 * Source rectangles in the atlas as x, y, width and height, in the order in which drawImage takes
 * them.
 */
type Cells = Readonly<Record<string, readonly [number, number, number, number]>>;

/** What flies from whoever uses it. */
const signs: Readonly<Record<string, string>> = {
  b_shove: 'disc',
  b_call: 'ring',
  b_sweep: 'smoke',
  b_brace: 'star',
  b_helm: 'zzz',
  b_charge: 'bolt',
  b_train: 'spark',
  b_tag: 'leaf',
  b_cover: 'heart',
  b_lunch: 'drop',
  s_bolt: 'bolt',
  s_snap: 'spark',
  s_singe: 'drop',
  s_cable: 'thread',
  s_arc: 'bolt',
  s_ground: 'leaf',
  s_storm: 'star',
  s_damp: 'zzz',
  s_over: 'ring',
  s_socket: 'disc',
  m_stitch: 'thread',
  m_needle: 'leaf',
  m_tea: 'drop',
  m_patch: 'heart',
  m_thread: 'thread',
  m_both: 'ring',
  m_quilt: 'star',
  m_wash: 'smoke',
  m_round: 'disc',
  m_wake: 'spark',
  r_focus: 'ring',
  r_dash: 'leaf',
};
const troubleOf = (id: string) => (id in TROUBLES ? TROUBLES[id as TroubleId] : undefined);
export const signOf = (id: string): string => signs[id] ?? troubleOf(id)?.sign ?? 'spark';
export const colourOf = (id: string): string => {
  const ability = ABILITIES[id];
  // A trouble is red even if an ability has the same id.
  if (troubleOf(id)) return '#d0402c';
  return ability && ability.of in PATHS ? PATHS[ability.of as PathId].colour : '#e8c060';
};

/** Signs of the effects in any colour, each painted once. */
export class Icons {
  atlas: HTMLImageElement | undefined;
  cells: Cells = {};
  faces: HTMLImageElement | undefined;
  portraits: Portraits | undefined;
  /**
   * sign, own and pictureOf share this map, so their keys (name and colour, id and colour, or a
   * look) must not coincide. Nothing is ever removed from it.
   */
  private readonly painted = new Map<string, HTMLCanvasElement>();

  private sign(name: string, colour: string): HTMLCanvasElement | undefined {
    const key = `${name}${colour}`;
    const cell = this.cells[name];
    // Without an atlas or a cell, nothing is stored, so a later call can still paint the sign once
    // both are there.
    if (this.painted.has(key) || !this.atlas || !cell) return this.painted.get(key);
    const canvas = Object.assign(document.createElement('canvas'), { width: 64, height: 64 });
    const pen = canvas.getContext('2d')!;
    pen.drawImage(this.atlas, ...cell, 0, 0, 64, 64);
    // From here on, paint lands only where the sign is already opaque: the atlas gives the shape,
    // the fill gives the colour. Set before drawImage, it would leave the empty canvas empty.
    pen.globalCompositeOperation = 'source-in';
    pen.fillStyle = colour;
    pen.fillRect(0, 0, 64, 64);
    this.painted.set(key, canvas);
    return canvas;
  }

  private own(id: string, colour: string): HTMLCanvasElement | undefined {
    const key = `${id}${colour}`;
    const paths = abilitySigns[id];
    if (this.painted.has(key) || !paths) return this.painted.get(key);
    const canvas = Object.assign(document.createElement('canvas'), { width: 72, height: 72 });
    const pen = canvas.getContext('2d')!;
    // The paths are written for a square of 24 units, which this stretches to 72 pixels.
    pen.scale(3, 3);
    pen.fillStyle = pen.strokeStyle = colour;
    pen.lineWidth = 1.8;
    pen.lineCap = pen.lineJoin = 'round';
    // The first path is filled and the second one stroked, either of them in the same colour.
    const [solid, lines] = paths;
    pen.fill(new Path2D(solid));
    pen.stroke(new Path2D(lines));
    this.painted.set(key, canvas);
    return canvas;
  }

  ability({ pen }: Hud, id: string, x: number, y: number, size: number, isDim = false): void {
    const colour = colourOf(id);
    const ground = pen.createLinearGradient(x, y, x + size, y + size);
    ground.addColorStop(0, isDim ? '#2a2c38' : colour);
    ground.addColorStop(1, '#10142a');
    pen.fillStyle = ground;
    pen.fillRect(x, y, size, size);
    const ink = isDim ? '#7a8094' : '#ffffff';
    // A sign of the ability's own goes before the one from the atlas; with neither, the coloured
    // square stands alone.
    const sign = this.own(id, ink) ?? this.sign(signOf(id), ink);
    if (sign) pen.drawImage(sign, x + size * 0.12, y + size * 0.12, size * 0.76, size * 0.76);
    pen.strokeStyle = isDim ? '#4a4e60' : 'rgba(240,216,144,0.9)';
    pen.lineWidth = 1;
    pen.strokeRect(x + 0.5, y + 0.5, size - 1, size - 1);
  }

  /** A thing as it looks, on the colour of its quality; what errands ask for has a mark. */
  thing(
    hud: Hud,
    [x, y, size]: readonly [x: number, y: number, size: number],
    { id, count, isTorn }: { id: string; count: number; isTorn: boolean },
  ): void {
    const { pen } = hud;
    const item = ITEMS[id]!;
    const { colour } = QUALITY[item.q]!;
    hud.rect(x, y, size, size, '#161b30');
    // The tint grows with quality: q 2 gives 0.16 + 0.14 = 0.3. A torn thing gets a faint 0.1
    // whatever its quality.
    pen.globalAlpha = isTorn ? 0.1 : 0.16 + item.q * 0.07;
    hud.rect(x, y, size, size, colour);
    pen.globalAlpha = isTorn ? 0.35 : 1;
    pen.drawImage(this.pictureOf(item), x + 2, y + 2, size - 4, size - 4);
    // Border, mark and count are drawn at full strength even on a torn thing.
    pen.globalAlpha = 1;
    pen.strokeStyle = isTorn ? '#ff7060' : colour;
    pen.lineWidth = 2;
    pen.strokeRect(x + 1, y + 1, size - 2, size - 2);
    if (item.kind === 'quest') hud.text('!', x + 4, y + 2, '#ffe060', { bold: true, size: 11 });
    if (count > 1)
      hud.text(String(count), x + size - 3, y + size - 2, '#ffffff', {
        bold: true,
        size: 10,
        align: 'right',
        base: 'bottom',
      });
  }
  private pictureOf(item: Item): HTMLCanvasElement {
    const look = lookOf(item);
    // The look is the key, so items that look the same share one canvas.
    const known = this.painted.get(look);
    if (known) return known;
    const canvas = Object.assign(document.createElement('canvas'), { width: 78, height: 78 });
    const pen = canvas.getContext('2d')!;
    pen.scale(3, 3);
    // At three pixels a unit, 78 pixels are 26 units; the shift leaves 24 of them between margins
    // of one.
    pen.translate(1, 1);
    paintThing(pen, look);
    this.painted.set(look, canvas);
    return canvas;
  }

  /** A face in a ring: skin, hair, and ears where there are some. */
  portrait(
    { pen }: Hud,
    cx: number,
    cy: number,
    r: number,
    who: { skin: string; hair: string; face: number; isKitsel: boolean; coat: string },
  ): void {
    const { skin, hair, face, isKitsel, coat } = who;
    const disc = (x: number, y: number, radius: number, colour: string) => {
      pen.fillStyle = colour;
      pen.beginPath();
      pen.arc(x, y, radius, 0, 2 * Math.PI);
      pen.fill();
    };
    disc(cx, cy, r + 2, '#d8bf72');
    disc(cx, cy, r, '#1a2240');
    pen.save();
    pen.beginPath();
    pen.arc(cx, cy, r, 0, 2 * Math.PI);
    // Until restore, everything is cut off at the ring. Without the save and restore around it,
    // the clip would stay on the shared pen and cut later drawing too.
    pen.clip();
    disc(cx, cy + r * 1.25, r * 0.75, coat);
    disc(cx, cy + r * 0.02, r * 0.78, hair);
    if (isKitsel)
      for (const side of [-1, 1]) {
        // side mirrors the ear about the middle. Its tip lies about 1.25 r from the centre, so the
        // clip takes it off at the ring.
        pen.fillStyle = hair;
        pen.beginPath();
        pen.moveTo(cx + side * r * 0.2, cy - r * 0.6);
        pen.lineTo(cx + side * r * 0.72, cy - r * 1.02);
        pen.lineTo(cx + side * r * 0.72, cy - r * 0.25);
        pen.fill();
      }
    pen.fillStyle = skin;
    pen.beginPath();
    pen.ellipse(cx, cy + r * 0.16, r * 0.6, r * 0.68, 0, 0, 2 * Math.PI);
    pen.fill();
    // The faces lie in one row of eight square cells, as high as the image: face 10 takes cell 10
    // % 8 = 2, which begins at 2 × size.
    const size = this.faces ? this.faces.height : 0;
    if (this.faces)
      pen.drawImage(this.faces, (face % 8) * size, 0, size, size, cx - r * 0.72, cy - r * 0.66, r * 1.44, r * 1.5);
    pen.fillStyle = hair;
    pen.beginPath();
    // The fringe comes after the features, so that it covers the forehead: the arc runs from left
    // to right over the top, and two curves lead back beneath it.
    pen.arc(cx, cy - r * 0.05, r * 0.76, Math.PI * 1.06, Math.PI * 1.94);
    pen.quadraticCurveTo(cx + r * 0.2, cy - r * 0.3, cx, cy - r * 0.36);
    pen.quadraticCurveTo(cx - r * 0.3, cy - r * 0.24, cx - r * 0.74, cy - r * 0.14);
    pen.fill();
    pen.restore();
  }
  hero(hud: Hud, cx: number, cy: number, r: number, { look, race }: { look: Look; race: string }): void {
    // An index past the end starts over: 7 in a list of 5 takes entry 2. It must not be negative,
    // as % would keep the sign.
    const pick = <T>(list: readonly T[], at: number) => list[at % list.length]!;
    this.portrait(hud, cx, cy, r, {
      skin: pick(LOOK.skin, look.skin),
      hair: pick(LOOK.hair, look.hairColour),
      face: look.face,
      isKitsel: race === 'kitsel',
      coat: pick(LOOK.coat, look.coat),
    });
  }
  person(hud: Hud, cx: number, cy: number, r: number, id: string): void {
    const { skin, hairColour, face, race, coat } = npcSpec(id);
    this.portrait(hud, cx, cy, r, { skin, hair: hairColour, face, isKitsel: race === 'kitsel', coat });
  }
  /** Whoever is no person has a photograph. */
  creature(hud: Hud, cx: number, cy: number, r: number, model: string | undefined, height: number, glyph = ''): void {
    const { pen } = hud;
    const disc = (radius: number, colour: string) => {
      pen.fillStyle = colour;
      pen.beginPath();
      pen.arc(cx, cy, radius, 0, 2 * Math.PI);
      pen.fill();
    };
    disc(r + 2, '#d8bf72');
    disc(r, '#1a2240');
    const picture = model && this.portraits?.of(model, height);
    if (!picture) {
      hud.text(glyph, cx, cy, '#7ad8ff', { bold: true, size: Math.round(1.1 * r), align: 'center', base: 'middle' });
      return;
    }
    pen.save();
    // Clips to the path left by the last disc, since fill does not use a path up. The disc of
    // radius r therefore has to be the last one drawn before this.
    pen.clip();
    pen.drawImage(picture, cx - r, cy - r, 2 * r, 2 * r);
    pen.restore();
  }
}
