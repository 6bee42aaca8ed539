/*
 * Paints the city's ground onto square canvases, one chunk at a time, in the coordinates of the
 * whole city. `groundChunk` readies the patterns, then lays margins, lawns, the items indexed for
 * that square and tree shades, so later layers cover earlier ones. The helpers share one pen and
 * pass state through it: the current path, caps, dashes and alpha outlive a call, so a changed
 * setting must be put back before the next step relies on it. Random looks come from hashes of
 * fixed seeds and city positions, so a thing that crosses a seam looks the same from both squares.
 */
import { createSurface } from '#lib/canvas.ts';
import type { Building, City, GroundItem } from '../rules/city.ts';
import { cumLen, hash2, type Line, offsetLine, pointAt, type Ring } from '../rules/core.ts';
import type { Road } from '../rules/net.ts';
import type { Pier } from '../rules/piers.ts';
import { eachEdge } from '../rules/shapes.ts';
import { mixed } from './tints.ts';
import { paintYard } from './yards.ts';

export type Pen = CanvasRenderingContext2D;

/** The ground's colours: a dry September. */
export const C = {
  void: '#23262a',
  yard: '#7a7460',
  walk: '#938e82',
  asphalt: '#505053',
  kerb: '#b0aba0',
  paint: 'rgba(232,230,218,0.75)',
  paving: '#989386',
  lawn: '#5a6e3c',
  path: '#8b8472',
  water: '#2e4c62',
  bank: '#a09a8e',
};

/** The light comes from the north-east, low. */
export const light = [0.42, -0.5] as const;

/**
 * Turns a hash value into a colour; the value must lie below the last limit given to `below`.
 */
type Tint = (value: number) => string;

/**
 * Scatters `dots` small squares over a transparent tile. Place, side (1 to 3.5 pixels), colour and
 * strength each take their own hash index, so the same seed gives the same tile again. Strength
 * runs from 0.4 to 1 times `opacity`. The result is translucent and needs a ground colour under
 * it.
 */
export function noiseTile(size: number, seed: number, dots: number, colour: Tint, opacity: number): HTMLCanvasElement {
  const { canvas, context: pen } = createSurface(size, size);
  for (let k = 0; k < dots; k++) {
    const h = (i: number) => hash2(k, seed, i);
    const side = 1 + 2.5 * h(3);
    pen.fillStyle = colour(h(4));
    pen.globalAlpha = opacity * (0.4 + 0.6 * h(5));
    pen.fillRect(h(1) * size, h(2) * size, side, side);
  }
  return canvas;
}

/**
 * Picks the first step whose limit is above the value, so limits must rise: with 0.33, 0.66 and 1,
 * a value of 0.5 takes the second colour. A value that reaches the last limit finds no step and
 * throws.
 */
const below =
  (...steps: readonly (readonly [number, string])[]): Tint =>
  (value) =>
    steps.find(([limit]) => value < limit)![1];

/**
 * Each entry is the argument list of `noiseTile`: size, seed, dots, tint, opacity. The seeds
 * differ, so that no two tiles share a scatter.
 */
const tiles = {
  noise: [128, 1, 900, below([0.5, '#000'], [1, '#fff']), 0.09],
  grass: [96, 2, 700, below([0.33, '#2e4a1c'], [0.66, '#7a9a48'], [1, '#9aa858']), 0.35],
  dirt: [96, 3, 500, below([0.5, '#4a3a24'], [1, '#a08a64']), 0.35],
  asphalt: [128, 4, 1100, below([0.6, '#2a2a2c'], [1, '#77777a']), 0.18],
  walk: [96, 5, 600, below([0.5, '#55524a'], [1, '#b6b2a6']), 0.2],
  water: [128, 6, 120, below([0.5, '#6a8aa8'], [1, '#1c3448']), 0.25],
  leaves: [64, 7, 160, below([0.4, '#c09030'], [0.7, '#a85a20'], [1, '#d8b048']), 0.55],
} satisfies Record<string, readonly [number, number, number, Tint, number]>;
export type PatternName = keyof typeof tiles;

/**
 * Points lie flat as x, y, x, y, and at least one is needed. It does not begin a path, so a caller
 * can gather many lines into one path and paint them together.
 */
export const linePath = (pen: Pen, line: Line): void => {
  pen.moveTo(line[0]!, line[1]!);
  for (let at = 2; at < line.length; at += 2) pen.lineTo(line[at]!, line[at + 1]!);
};
/**
 * Closes the ring itself, so the first point need not be repeated at the end.
 */
export const ringPath = (pen: Pen, ring: Ring): void => {
  linePath(pen, ring);
  pen.closePath();
};

/**
 * Starts a path of its own and leaves it, with its style and width, on the pen. `drawItem` uses
 * that to stroke the same line a second time.
 */
function stroke(pen: Pen, line: Line, style: string | CanvasPattern, width: number): void {
  pen.beginPath();
  linePath(pen, line);
  pen.strokeStyle = style;
  pen.lineWidth = width;
  pen.stroke();
}

/** Paints the ground once, square by square. */
export class Ground {
  /**
   * Unset until `groundInit` has run; any method that paints with a pattern depends on that.
   */
  pat!: Record<PatternName, CanvasPattern>;
  /**
   * Opaque, unlike `pat.asphalt`, which holds the speckles alone.
   */
  private asphalt!: CanvasPattern;
  private readonly city: City;

  constructor(city: City) {
    this.city = city;
  }

  /**
   * Runs its work once: `pat` doubles as the mark that it is done. The one-pixel surface exists
   * just to lend a context for `createPattern`, since a pattern may be used on other canvases too.
   */
  groundInit(): void {
    if (this.pat) return;
    const { context } = createSurface(1, 1);
    const made = Object.entries(tiles).map(([name, tile]) => [
      name,
      context.createPattern(noiseTile(...(tile as unknown as Parameters<typeof noiseTile>)), 'repeat')!,
    ]);
    this.pat = Object.fromEntries(made) as Record<PatternName, CanvasPattern>;
    // With its ground in it, so that a crossing of two streets is no darker than either.
    const whole = createSurface(128, 128);
    whole.context.fillStyle = C.asphalt;
    whole.context.fillRect(0, 0, 128, 128);
    whole.context.drawImage(noiseTile(...(tiles.asphalt as unknown as Parameters<typeof noiseTile>)), 0, 0);
    this.asphalt = context.createPattern(whole.canvas, 'repeat')!;
  }

  /**
   * Returns a new canvas on each call and keeps none. A square without indexed items still gets
   * its margins, lawns and tree shades.
   */
  groundChunk(cx: number, cy: number): HTMLCanvasElement {
    this.groundInit();
    const { chunkSize: size, margins, renderIndex } = this.city;
    const { canvas, context: pen } = createSurface(size, size, { alpha: false });
    pen.fillStyle = C.void;
    pen.fillRect(0, 0, size, size);
    const [X0, Y0] = [cx * size, cy * size];
    // From here on, drawing is in city coordinates: with a size of 1000, chunk (2, 1) begins at
    // (2000, 1000). Patterns follow the transform as well, so their tiles run on across seams
    // instead of starting anew in each square.
    pen.translate(-X0, -Y0);
    pen.lineJoin = 'round';
    // One path for all margins, filled three times: plain earth first, then two translucent
    // speckles over it.
    pen.beginPath();
    for (const ring of margins) ringPath(pen, ring);
    for (const style of [C.yard, this.pat.noise, this.pat.dirt]) {
      pen.fillStyle = style;
      pen.fill();
    }
    this.lawns(pen, X0, Y0, size);
    const items = renderIndex.get(`${cx},${cy}`);
    if (items) this.drawGroundItems(pen, items);
    this.treeShades(pen, X0, Y0, size);
    return canvas;
  }

  /** What lies below first: earth, water, footways, then asphalt, so that crossings are whole. */
  drawGroundItems(pen: Pen, items: readonly GroundItem[]): void {
    // Roads are pulled out of the list because each of their layers must be finished for all roads
    // before the next begins. Painted road by road, the kerb and footway of one street would cut
    // across the asphalt of another.
    const roads = items.flatMap((item) => (item.t === 'road' ? [item.road] : []));
    const isLow = ({ t }: GroundItem) =>
      t === 'paving' || t === 'lawn' || t === 'path' || t === 'plinth' || t === 'water' || t === 'pier';
    for (const item of items) if (isLow(item)) this.drawItem(pen, item);
    for (const road of roads) if (road.bridge) this.bridge(pen, road);
    for (const road of roads) this.sidewalks(pen, road);
    // The kerb is 5 wider than the asphalt that covers it, so a strip of 2.5 stays visible on
    // either side.
    for (const road of roads) stroke(pen, road.pts, C.kerb, road.w + 5);
    // Round ends carry the asphalt half a width past the last point and fill the notch where
    // streets meet at an angle. The caps go back to butt at once, or the markings would grow
    // longer too.
    pen.lineCap = 'round';
    for (const road of roads) stroke(pen, road.pts, this.asphalt, road.w);
    pen.lineCap = 'butt';
    for (const road of roads) this.patches(pen, road);
    for (const road of roads) this.markings(pen, road);
    // The remaining items keep their order in the list, so a later one covers an earlier one.
    for (const item of items) if (!isLow(item) && item.t !== 'road') this.drawItem(pen, item);
  }

  private drawItem(pen: Pen, item: GroundItem): void {
    switch (item.t) {
      case 'paving':
        this.paving(pen, item);
        break;
      case 'lawn':
        pen.beginPath();
        ringPath(pen, item.ring);
        this.fillLawn(pen);
        break;
      case 'path':
        if (item.closed) {
          pen.beginPath();
          ringPath(pen, item.pts);
          pen.strokeStyle = C.path;
          pen.lineWidth = item.w;
          pen.stroke();
        } else stroke(pen, item.pts, C.path, item.w);
        // Both branches leave their path and width on the pen, so this stroke lays the speckles
        // exactly over the plain colour.
        pen.strokeStyle = this.pat.walk;
        pen.stroke();
        break;
      case 'plinth':
        this.plinth(pen, item.building);
        break;
      case 'water':
        this.water(pen, item.ring);
        break;
      case 'pier':
        this.pier(pen, item.pier);
        break;
      case 'zebra':
        this.zebra(pen, item);
        break;
      case 'stop':
        stroke(pen, item.line, C.paint, 5);
        break;
      case 'rail':
        this.rails(pen, item.pts);
        break;
      case 'yard':
        paintYard(pen, item.yard);
        break;
      case 'garage':
        this.garage(pen, item.garage);
        break;
      case 'shade':
        this.shade(pen, item.building);
    }
  }

  /**
   * `sr` is the footway on the positive side of the line and `sl` the one on the negative side;
   * zero means none. With `w` 60 and a footway of 20, its middle runs 40 from the centre line and
   * its outer edge 50.
   */
  sidewalks(pen: Pen, road: Pick<Road, 'pts' | 'w' | 'sl' | 'sr'>): void {
    const { pts, w, sl, sr } = road;
    for (const [side, width] of [
      [1, sr],
      [-1, sl],
    ] as const) {
      if (!width) continue;
      const middle = offsetLine(pts, side * (w / 2 + width / 2));
      // Square ends reach past the line's end to close corners between footways, and the extra
      // unit of width overlaps the neighbours so that no hairline shows.
      pen.lineCap = 'square';
      stroke(pen, middle, C.walk, width + 1);
      stroke(pen, middle, this.pat.walk, width + 1);
      pen.lineCap = 'butt';
      stroke(pen, offsetLine(pts, side * (w / 2 + width)), 'rgba(40,38,34,0.18)', 1);
    }
  }

  /** Only what lies over water; the rest of the road is a street like others. */
  private bridge(pen: Pen, road: Road): void {
    // Decks are matched by the road object itself, so a copy of a road would find none. The centre
    // line is the mean of the two rails: starts at (0, 0) and (0, 40) give (0, 20). The width and
    // footways stay those of the road.
    for (const deck of this.city.decks) {
      if (deck.road !== road) continue;
      const [left, right] = deck.rails as [Line, Line];
      const pts = [
        (left[0]! + right[0]!) / 2,
        (left[1]! + right[1]!) / 2,
        (left[2]! + right[2]!) / 2,
        (left[3]! + right[3]!) / 2,
      ];
      this.deck(pen, { ...road, pts });
    }
  }

  /**
   * Without footways the slab still gets a rim of 12 on each side. For `w` 60 that makes it 92
   * wide, and the edge lines, centred 45 out and 2 thick, end flush with its border at 46.
   */
  deck(pen: Pen, { pts, w, sl, sr }: Pick<Road, 'pts' | 'w' | 'sl' | 'sr'>): void {
    const f = Math.max(sl, sr, 12);
    stroke(pen, pts, '#6e6c66', w + 2 * f + 8);
    for (const side of [-1, 1]) stroke(pen, offsetLine(pts, side * (w / 2 + f + 3)), '#3a3a3c', 2);
  }

  /**
   * Old repairs, one for each full 140 of length: a road of 300 gets two, one of 100 none. The
   * seed comes from the road's first point, so every square that the road crosses puts them in the
   * same places.
   */
  patches(pen: Pen, road: Road): void {
    const { pts, w } = road;
    const cum = cumLen(pts);
    const length = cum.at(-1)!;
    const seed = Math.round(7 * pts[0]! + 13 * pts[1]!);
    pen.fillStyle = 'rgba(30,30,32,0.22)';
    for (let k = 0; k < Math.floor(length / 140); k++) {
      const h = (i: number) => hash2(seed, k, i);
      const [x, y, a] = pointAt(pts, cum, h(1) * length);
      // Up to 0.35 of the width to either side of the centre line, along the normal (-sin a, cos
      // a).
      const off = (h(2) - 0.5) * 0.7 * w;
      pen.save();
      pen.translate(x - Math.sin(a) * off, y + Math.cos(a) * off);
      pen.rotate(a);
      const [along, across] = [8 + 26 * h(3), 5 + 12 * h(4)];
      pen.fillRect(-along / 2, -across / 2, along, across);
      pen.restore();
    }
  }

  private markings(pen: Pen, road: Road): void {
    const { pts, kind, w, closed } = road;
    if (kind === 'lane' || closed) return;
    const cum = cumLen(pts);
    const length = cum.at(-1)!;
    if (length < 320) return;
    // The paint stops 150 short of both ends to keep crossings clear. The 320 above ensures that
    // at least 20 is left between the two points.
    const line = [...pointAt(pts, cum, 150).slice(0, 2), ...pointAt(pts, cum, length - 150).slice(0, 2)];
    if (kind === 'side') {
      pen.setLineDash([22, 26]);
      stroke(pen, line, C.paint, 2.4);
    } else if (kind === 'main') {
      // No dash is set yet, so the double line of a main street is solid. The dashes for the lane
      // lines come after it.
      for (const off of [-3, 3]) stroke(pen, offsetLine(line, off), C.paint, 1.8);
    }
    pen.setLineDash([16, 30]);
    if (kind !== 'side')
      for (const side of [-1, 1]) stroke(pen, offsetLine(line, side * (w / 2 - 25)), 'rgba(232,230,218,0.34)', 1.6);
    // An empty list means solid again; without it the leaves and all later strokes would be
    // dashed.
    pen.setLineDash([]);
    // Leaves lie where nobody drives.
    pen.globalAlpha = 0.34;
    for (const side of [-1, 1]) stroke(pen, offsetLine(pts, side * (w / 2 - 4)), this.pat.leaves, 9);
    pen.globalAlpha = 1;
  }

  /**
   * The four numbers are the ends of a line across the road; stripes are set along it, 6 wide and
   * 12 apart, each reaching half of `width` to both sides. A length of 60 gives five, at 4, 16,
   * 28, 40 and 52. If both ends coincide the loop does not run, so the division by zero never
   * reaches the canvas.
   */
  zebra(pen: Pen, { zebra, width = 30 }: { zebra: readonly number[]; width?: number }): void {
    const [ax, ay, bx, by] = zebra as [number, number, number, number];
    const length = Math.hypot(bx - ax, by - ay);
    const [ux, uy] = [(bx - ax) / length, (by - ay) / length];
    const [nx, ny] = [(-uy * width) / 2, (ux * width) / 2];
    pen.fillStyle = 'rgba(232,230,218,0.82)';
    for (let d = 4; d < length - 4; d += 12) {
      const [x, y] = [ax + ux * d, ay + uy * d];
      pen.beginPath();
      pen.moveTo(x - nx, y - ny);
      pen.lineTo(x + ux * 6 - nx, y + uy * 6 - ny);
      pen.lineTo(x + ux * 6 + nx, y + uy * 6 + ny);
      pen.lineTo(x + nx, y + ny);
      pen.fill();
    }
  }

  paving(
    pen: Pen,
    { rings, bb, color = C.paving }: { rings: readonly Ring[]; bb: readonly number[]; color?: string },
  ): void {
    pen.save();
    pen.beginPath();
    for (const ring of rings) ringPath(pen, ring);
    // By the even-odd rule a ring inside another becomes a hole. The clip lasts until `restore`.
    pen.clip('evenodd');
    const [x0, y0, x1, y1] = bb as [number, number, number, number];
    for (const style of [color, this.pat.walk]) {
      pen.fillStyle = style;
      pen.fillRect(x0, y0, x1 - x0, y1 - y0);
    }
    pen.fillStyle = 'rgba(70,64,56,0.22)';
    // Joints sit on multiples of 18 in city coordinates, not at the edge of the box, so that
    // adjoining areas share one grid: a box from x 50 has its first joint at 54.
    for (let x = Math.ceil(x0 / 18) * 18; x < x1; x += 18) pen.fillRect(x, y0, 1, y1 - y0);
    for (let y = Math.ceil(y0 / 18) * 18; y < y1; y += 18) pen.fillRect(x0, y, x1 - x0, 1);
    pen.restore();
  }

  /**
   * Draws one circle for each marked cell of a grid stored row by row. The radius is 0.82 to 1.12
   * cells, more than the 0.71 from centre to corner, so neighbours merge into a lawn with a ragged
   * edge.
   */
  lawns(pen: Pen, X0: number, Y0: number, size: number): void {
    const { cell, lawn, CW, CH } = this.city;
    pen.beginPath();
    let isAny = false;
    // A circle can reach over the border of its cell, so the scan starts one cell before the
    // square and ends about one after it, within the grid.
    const first = (v: number) => Math.max(0, Math.floor(v / cell) - 1);
    for (let row = first(Y0); row < Math.min(CH, (Y0 + size) / cell + 1); row++)
      for (let column = first(X0); column < Math.min(CW, (X0 + size) / cell + 1); column++) {
        if (!lawn[row * CW + column]) continue;
        isAny = true;
        const [x, y] = [(column + 0.5) * cell, (row + 0.5) * cell];
        const r = cell * (0.82 + 0.3 * hash2(column, row, 41));
        pen.moveTo(x + r, y);
        // An angle of 7 is more than a full turn, and the canvas draws that as a whole circle.
        pen.arc(x, y, r, 0, 7);
      }
    if (isAny) this.fillLawn(pen);
  }

  /**
   * Fills the path that the caller has left on the pen. All circles of a lawn must be in that one
   * path, or the translucent layers would darken where they overlap.
   */
  private fillLawn(pen: Pen): void {
    pen.fillStyle = C.lawn;
    pen.fill();
    pen.fillStyle = this.pat.grass;
    pen.fill();
    pen.globalAlpha = 0.22;
    pen.fillStyle = this.pat.leaves;
    pen.fill();
    pen.globalAlpha = 1;
  }

  /** Shallow and green at the granite, deep in the middle, with ripples that the wind has left lying. */
  private water(pen: Pen, ring: Ring): void {
    pen.beginPath();
    ringPath(pen, ring);
    // The bank is stroked before the fill, which hides its inner half: 12 of the 24 stay visible
    // on land.
    pen.strokeStyle = C.bank;
    pen.lineWidth = 24;
    pen.stroke();
    pen.strokeStyle = '#6c675e';
    pen.lineWidth = 5;
    pen.stroke();
    pen.fillStyle = C.water;
    pen.fill();
    pen.save();
    pen.clip();
    // Clipped to the ring, these strokes reach 130, 75 and 35 in from the bank. They overlap
    // there, so the green is strongest at the edge and fades in steps towards the middle.
    for (const [width, colour] of [
      [260, 'rgba(74,116,120,0.3)'],
      [150, 'rgba(92,134,128,0.3)'],
      [70, 'rgba(116,150,134,0.32)'],
    ] as const) {
      pen.strokeStyle = colour;
      pen.lineWidth = width;
      pen.stroke();
    }
    pen.fillStyle = this.pat.water;
    pen.fill();
    this.ripples(pen, ring);
    // `ripples` has begun a path of its own, so the ring must be traced again for the dark rim.
    pen.beginPath();
    ringPath(pen, ring);
    pen.strokeStyle = 'rgba(8,18,28,0.42)';
    pen.lineWidth = 16;
    pen.stroke();
    pen.restore();
  }

  /** Planks across, with gaps that one can lose a key through, and posts that are always wet. */
  private pier(pen: Pen, { parts }: Pier): void {
    pen.fillStyle = 'rgba(6,16,26,0.4)';
    // Shadows of all parts come first, so that none falls on the planks of another part. Odd
    // places in the flat list are y: each corner moves 7 left and 9 down, away from the light.
    for (const part of parts) {
      pen.beginPath();
      ringPath(
        pen,
        Array.from(part, (value, at) => value + (at % 2 ? 9 : -7)),
      );
      pen.fill();
    }
    for (const part of parts) {
      // Three corners are enough for a rectangle. After the turn the first side runs along x, and
      // the second must point to positive y, since the planks are laid from 0 to `wide`.
      const [ax, ay, bx, by, cx, cy] = part as unknown as [number, number, number, number, number, number];
      const [long, wide] = [Math.hypot(bx - ax, by - ay), Math.hypot(cx - bx, cy - by)];
      const isLong = long > wide;
      pen.save();
      pen.translate(ax, ay);
      pen.rotate(Math.atan2(by - ay, bx - ax));
      pen.fillStyle = '#4c3a28';
      pen.fillRect(0, 0, long, wide);
      // Planks lie across the longer side, 5.8 wide in steps of 7, and the dark base shows through
      // the 1.2 between. A tone of 0.2 mixes in the darker wood by 0.45; the share stays within
      // 0.75.
      for (let s = 0; s < (isLong ? long : wide) - 1; s += 7) {
        const tone = hash2(Math.round(ax + s), Math.round(ay), 6);
        pen.fillStyle = mixed('#a8875c', tone < 0.5 ? '#7a6648' : '#c8b088', Math.abs(tone - 0.5) * 1.5);
        if (isLong) pen.fillRect(s + 0.6, 0, 5.8, wide);
        else pen.fillRect(0, s + 0.6, long, 5.8);
      }
      pen.fillStyle = '#3c2e20';
      for (let s = 4; s < (isLong ? long : wide); s += 46)
        for (const side of [0, isLong ? wide : long]) {
          pen.beginPath();
          pen.arc(isLong ? s : side, isLong ? side : s, 3.4, 0, 7);
          pen.fill();
        }
      pen.restore();
    }
  }

  private ripples(pen: Pen, ring: Ring): void {
    // The pen's shift tells which square is being painted, so no corner has to be passed in. This
    // holds as long as the pen is only moved, neither scaled nor turned.
    const { e, f } = pen.getTransform();
    const size = this.city.chunkSize;
    const [left, top] = [-e, -f];
    pen.lineWidth = 1.6;
    for (const [tone, seed] of [
      ['rgba(180,210,220,0.2)', 1],
      ['rgba(10,26,40,0.22)', 2],
    ] as const) {
      pen.strokeStyle = tone;
      pen.beginPath();
      // Cells of 64 by 26 are counted from the city's origin, and about half stay empty. A ripple
      // may start 40 into its cell and be 36 long, 12 too many, hence the extra column on the
      // left.
      for (let row = Math.floor(top / 26) - 1; row < (top + size) / 26 + 1; row++)
        for (let column = Math.floor(left / 64) - 1; column < (left + size) / 64 + 1; column++) {
          const h = (k: number) => hash2(column, row, seed * 10 + k + ring.length);
          if (h(1) > 0.5) continue;
          const [x, y] = [column * 64 + h(2) * 40, row * 26 + h(3) * 22];
          const long = 10 + h(4) * 26;
          pen.moveTo(x, y);
          pen.quadraticCurveTo(x + long / 2, y - 4, x + long, y);
        }
      pen.stroke();
    }
  }

  /**
   * Under each bright rail lies a wider dark line, moved by 1 to the same side for both, so the
   * rails seem raised.
   */
  private rails(pen: Pen, pts: Line): void {
    stroke(pen, pts, 'rgba(120,112,100,0.34)', 27);
    for (const side of [-7.6, 7.6]) {
      stroke(pen, offsetLine(pts, side + 1), 'rgba(20,20,22,0.6)', 2.6);
      stroke(pen, offsetLine(pts, side), '#a8a69e', 1.6);
    }
  }

  /**
   * Strokes the outline alone, so 12 of the 24 show outside the walls. Wagons and stalls stand on
   * the ground without one.
   */
  private plinth(pen: Pen, { rings, kind }: Building): void {
    if (kind === 'wagon' || kind === 'stall') return;
    pen.beginPath();
    for (const ring of rings) ringPath(pen, ring);
    pen.strokeStyle = '#85806f';
    pen.lineWidth = 24;
    pen.stroke();
    pen.strokeStyle = 'rgba(40,36,30,0.25)';
    pen.lineWidth = 6;
    pen.stroke();
  }

  /** All quads turn the same way, so that together they are one shadow. */
  private shade(pen: Pen, { rings, h }: Building): void {
    // The shadow grows with the height up to 190: a height of 100 reaches 62, which shifts it by
    // about 26 left and 31 down.
    const reach = Math.min(h, 190) * 0.62;
    const [dx, dy] = [-light[0] * reach, -light[1] * reach];
    pen.beginPath();
    eachEdge(rings[0]!, (ax, ay, bx, by) => {
      // The sign of the cross product tells which way the swept wall would turn, and the corner
      // order is chosen to match. Quads of opposite turn would cancel under the nonzero rule and
      // leave holes.
      const isRight = (bx - ax) * dy - (by - ay) * dx > 0;
      const quad = isRight
        ? [ax, ay, bx, by, bx + dx, by + dy, ax + dx, ay + dy]
        : [ax, ay, ax + dx, ay + dy, bx + dx, by + dy, bx, by];
      ringPath(pen, quad);
    });
    pen.fillStyle = 'rgba(16,20,38,0.3)';
    pen.fill('nonzero');
  }

  private treeShades(pen: Pen, X0: number, Y0: number, size: number): void {
    const { props } = this.city;
    pen.fillStyle = 'rgba(16,20,38,0.24)';
    pen.beginPath();
    // The search is 50 wider than the square, so that a tree standing outside still casts its
    // shade in. With `v` at 1 the radius is 24 and the shift 12 by 14, well within that margin.
    for (const id of this.city.propHash.query(X0 - 50, Y0 - 50, X0 + size + 50, Y0 + size + 50)) {
      const { type, x, y, v } = props[id]!;
      if (type !== 'tree') continue;
      const r = 15 + v * 9;
      pen.moveTo(x - 12 + r, y + 14);
      pen.ellipse(x - 12, y + 14, r, r * 0.85, -0.8, 0, 7);
    }
    // One fill for all, so that overlapping crowns do not darken each other's shade.
    pen.fill();
  }

  /**
   * Drawn in a frame turned by `a`: side walls along x, the back wall at x 34, the open front
   * towards negative x. The arrow lies before the opening and points in. A kind not listed here is
   * grey.
   */
  private garage(pen: Pen, { x, y, a, kind }: { x: number; y: number; a: number; kind: string }): void {
    const colour =
      { spray: '#3a7a9c', bomb: '#b8442c', arms: '#4a5a3c', export: '#b08a30', deliver: '#7a5a8a' }[kind] ?? '#666';
    pen.save();
    pen.translate(x, y);
    pen.rotate(a);
    pen.fillStyle = '#6c6a64';
    pen.fillRect(-74, -30, 110, 60);
    pen.fillStyle = this.pat.asphalt;
    pen.fillRect(-74, -30, 110, 60);
    pen.fillStyle = mixed(colour, '#000000', 0.25);
    pen.fillRect(-38, -38, 78, 8);
    pen.fillRect(-38, 30, 78, 8);
    pen.fillRect(34, -38, 10, 76);
    pen.fillStyle = colour;
    pen.fillRect(-38, -38, 78, 4);
    pen.fillRect(-38, 30, 78, 4);
    pen.strokeStyle = '#e8d060';
    pen.lineWidth = 3;
    pen.strokeRect(-27, -19, 54, 38);
    pen.fillStyle = colour;
    pen.beginPath();
    pen.moveTo(-58, -10);
    pen.lineTo(-42, 0);
    pen.lineTo(-58, 10);
    pen.fill();
    pen.restore();
  }
}
