/*
 * Paints the still part of the scene, seen in a diamond projection, into one large canvas: black
 * ground, floor tiles, dirt, decor, light and walls, in that order. Ground finds the lamps in the
 * layout, lets LightMap work out how bright each place is, multiplies the floor by that and lights
 * wall faces in strips from the same map. Tiles supplies tile sizes, sprites and what has been
 * revealed; unrevealed tiles are skipped. The work is a generator, so a caller can spread it over
 * several frames, and the picture is complete only once that has run to its end.
 */
import type { Surface } from '#lib/canvas.ts';
import { clouds, speck } from '#lib/noise.ts';
import { layout } from '../rules/layout.ts';
import { rock, type WastrelTemple, wall } from '../rules/temple.ts';
import { drawDecor } from './decor.ts';
import { type Lamp, LightMap } from './light.ts';
import { propOf } from './props.ts';
import { signs } from './signs.ts';
import { createStill } from './still.ts';
import { type WallKind, wallFace, wallHeight, wallWidth } from './walls.ts';

/**
 * The sprites must include floor, sand and ceramic, and each of those with Alt added, since
 * paintFloor looks them up without a check.
 */
export interface Tiles {
  readonly tileW: number;
  readonly tileH: number;
  readonly sprites: Readonly<Record<string, HTMLCanvasElement>>;
  isTileRevealed(x: number, y: number): boolean;
}

const lowWall = 9;

/** The zone decides what walls are made of and how dark it is between the lamps. */
const wallOf = (x: number, y: number): WallKind =>
  y <= 12 ? 'stone' : y <= 28 || (x > 18 && y > 30) ? 'painted' : 'rough';
const ambientAt = (y: number) =>
  y <= 12.5 ? ([0.2, 0.17, 0.19] as const) : y <= 28.5 ? ([0.16, 0.19, 0.23] as const) : ([0.15, 0.17, 0.2] as const);

/** Clouds that go on over the edges of a square: towards its end they give way to those before its beginning. */
function seamless(size: number, across: number, down: number, seed: number): (x: number, y: number) => number {
  const margin = 56;
  // The share grows from 0 to 1 over the last 56 points: with a size of 256 it is 0 at 200 and 0.5
  // at 228, so at 256 the value would equal that at 0.
  const share = (at: number) => Math.max(0, 1 - (size - at) / margin);
  const row = (x: number, y: number) => {
    const here = clouds(x / across, y / down, seed);
    const part = share(x);
    return part ? here + (clouds((x - size) / across, y / down, seed) - here) * part : here;
  };
  return (x, y) => {
    const here = row(x, y);
    const part = share(y);
    return part ? here + (row(x, y - size) - here) * part : here;
  };
}

function dirtPicture(): HTMLCanvasElement {
  const size = 256;
  const spots = seamless(size, 32, 16, 31);
  const cracks = seamless(size, 21, 11, 51);
  const { canvas, context } = createStill(size, size);
  const image = context.createImageData(size, size);
  for (let y = 0; y < size; y++) {
    for (let x = 0; x < size; x++) {
      const spot = spots(x, y) * 110 + 74 + (speck(x, y, 8) - 0.5) * 46;
      // Noise passes through 0.5 along thin winding lines, and this narrow band around them makes
      // the cracks.
      const crack = Math.abs(cracks(x, y) - 0.5) < 0.006 ? 0.4 : 1;
      image.data.set([spot * crack * 1.06, spot * crack, spot * crack * 0.94, 255], (y * size + x) * 4);
    }
  }
  context.putImageData(image, 0, 0);
  return canvas;
}

/** Everything that never moves and hides nobody: floor, walls and the light on them, painted once after each change. */
export class Ground {
  readonly surface: Surface;
  /** The floor as it would be in full light. */
  readonly floor: Surface;
  readonly light: LightMap;
  lamps: Lamp[] = [];
  /** Where tile 0, 0 begins in the picture. */
  readonly originX: number;
  readonly originY = wallHeight + 16;
  private dirt: CanvasPattern | undefined;
  /**
   * One scratch canvas that paintFace reuses for each wall face, so a face must be copied out
   * before the next begins.
   */
  private readonly face = createStill(wallWidth, wallHeight);
  private readonly tiles: Tiles;
  private readonly temple: WastrelTemple;

  constructor(temple: WastrelTemple, tiles: Tiles) {
    this.temple = temple;
    this.tiles = tiles;
    const { width, height } = temple;
    // Shifts the picture so that the leftmost tile, at x 0 in the last row, begins exactly at 0.
    this.originX = ((height - 1) * tiles.tileW) / 2;
    this.surface = createStill(
      ((width + height) * tiles.tileW) / 2,
      ((width + height) * tiles.tileH) / 2 + this.originY,
    );
    const { canvas } = this.surface;
    this.floor = createStill(canvas.width, canvas.height);
    this.light = new LightMap(width, height);
  }

  /**
   * Upper left corner of the box around a tile's diamond; the diamond's own top corner is half a
   * tile width further right.
   */
  private place(x: number, y: number): [number, number] {
    const { tileW, tileH } = this.tiles;
    return [this.originX + ((x - y) * tileW) / 2, this.originY + ((x + y) * tileH) / 2];
  }

  paint(): void {
    // The empty loop drives the generator to its end in one go.
    for (const _ of this.painting());
  }

  /** The same in pieces of a few milliseconds. */
  *painting(): Generator<void> {
    const { context, canvas } = this.surface;
    context.setTransform(1, 0, 0, 1, 0, 0);
    context.fillStyle = '#000';
    context.fillRect(0, 0, canvas.width, canvas.height);
    this.lamps = this.findLamps();
    yield;
    // The lamps must have been found by now, and the light must be known before lightFloor and
    // paintWall read it.
    this.light.shine(ambientAt, this.lamps, this.passes);
    yield* this.forEachTile((x, y, code) => {
      if (code !== rock && code !== wall) this.paintFloor(x, y);
    });
    // Overlay leaves black black, so dirt does not show on tiles that were not painted.
    this.wearFloor();
    yield;
    for (const thing of layout.decor) {
      if (this.tiles.isTileRevealed(thing.x, thing.y)) drawDecor(context, thing, ...this.place(thing.x, thing.y));
    }
    // Copied after the decor but before the light, which is what keeps this floor in full light.
    this.floor.context.drawImage(canvas, 0, 0);
    yield;
    // Comes before the walls because they bring their own light and would otherwise be darkened
    // twice.
    this.lightFloor();
    yield* this.forEachTile((x, y, code) => {
      if (code === wall) this.paintWall(x, y);
    });
  }

  private *forEachTile(visit: (x: number, y: number, code: number) => void): Generator<void> {
    for (let y = 0; y < this.temple.height; y++) {
      for (let x = 0; x < this.temple.width; x++) {
        if (this.tiles.isTileRevealed(x, y)) visit(x, y, this.temple.map[y]![x]!);
      }
      yield;
    }
  }

  private findLamps(): Lamp[] {
    const things = [...layout.things, ...this.temple.containers].flatMap(({ kind, x, y }) => {
      const lamp = propOf(kind)?.lamp;
      return lamp ? [{ ...lamp, x, y }] : [];
    });
    const onWalls = layout.signs.flatMap(([kind, x, y, side]) => {
      const lamp = signs[kind]?.lamp;
      // Moves the lamp out of the wall: addLamp adds another half tile, so the light starts 1.2
      // tiles along, in front of the face. Started inside, its rays would pass through the wall
      // tile and be stopped there.
      return lamp ? [{ ...lamp, x: side === 'east' ? x + 0.7 : x, y: side === 'south' ? y + 0.7 : y }] : [];
    });
    const daylight: Lamp[] = [
      { x: 1.6, y: 35.5, colour: [3.4, 3.3, 2.9], reach: 9 },
      { x: 13.5, y: 34, colour: [0.55, 0.62, 0.7], reach: 4.2 },
    ];
    const candles = layout.decor.filter(({ kind }) => kind === 'candles');
    return [
      ...things,
      ...onWalls,
      ...candles.map(({ x, y }): Lamp => ({ x, y, colour: [0.8, 0.5, 0.22], reach: 3.2, flicker: 0.35, height: 6 })),
      ...daylight,
    ].filter(({ x, y }) => this.tiles.isTileRevealed(Math.floor(x), Math.floor(y)));
  }

  /**
   * An arrow property, so that it keeps its this when handed to shine. Walls, rock and places off
   * the map stop light altogether; elsewhere the factors met along a ray multiply, so two steps at
   * 0.75 leave 0.5625.
   */
  private readonly passes = (x: number, y: number): number => {
    const code = this.temple.map[y]?.[x];
    if (code === undefined || code === rock || code === wall) return 0;
    if (this.temple.isFloor(x, y)) return 1;
    const thing = layout.things.find((one) => one.x === x && one.y === y);
    if (thing) return thing.kind === 'pillar' ? 0.1 : (propOf(thing.kind)?.passes ?? 0.75);
    return this.temple.getDoorAt(x, y) ? 0 : 0.75;
  };

  private paintFloor(x: number, y: number): void {
    const { sprites } = this.tiles;
    const zone = wallOf(x, y) === 'painted' ? 'ceramic' : wallOf(x, y) === 'rough' ? 'sand' : 'floor';
    // Ceramic forms a strict chequerboard, while the others are mixed by noise that depends on the
    // tile alone, so a repaint gives the same floor.
    const dark = zone === 'ceramic' ? (x + y) % 2 : speck(x, y, 2) > 0.5;
    this.surface.context.drawImage(sprites[dark ? `${zone}Alt` : zone]!, ...this.place(x, y));
  }

  /** Dirt that lies across the tiles, and grit. */
  private wearFloor(): void {
    const { context, canvas } = this.surface;
    this.dirt ??= context.createPattern(dirtPicture(), 'repeat')!;
    context.save();
    context.globalCompositeOperation = 'overlay';
    context.fillStyle = this.dirt;
    context.fillRect(0, 0, canvas.width, canvas.height);
    context.restore();
  }

  /** Multiplies the floor by the light, laid down in the same projection. */
  private lightFloor(): void {
    const { context } = this.surface;
    const { tileW, tileH } = this.tiles;
    // The light canvas has fineness points per tile. With 6 of them the step is 12, and six points
    // along x lead half a tile width right and half a tile height down, just like place.
    const step = 2 * this.light.fineness;
    context.save();
    context.globalCompositeOperation = 'multiply';
    context.imageSmoothingEnabled = true;
    context.setTransform(
      tileW / step,
      tileH / step,
      -tileW / step,
      tileH / step,
      this.originX + tileW / 2,
      this.originY,
    );
    context.drawImage(this.light.canvas, 0, 0);
    context.restore();
  }

  /** A wall is as high as it can be without hiding floor behind it. */
  private heightOf(x: number, y: number, hasFace: boolean): number {
    // Smaller x and y lie further back, so negative offsets ask what this wall would cover.
    const isGround = (aside: number, down: number) => {
      const code = this.temple.map[y + down]?.[x + aside];
      return code !== undefined && code !== rock && code !== wall && this.tiles.isTileRevealed(x + aside, y + down);
    };
    if (!hasFace && !isGround(1, 1)) return lowWall; // Beyond the end of a wall.
    if (isGround(0, -1) || isGround(-1, 0) || isGround(-1, -1)) return lowWall;
    if (isGround(-2, -2) || isGround(-1, -2) || isGround(-2, -1)) return wallHeight - 22;
    return wallHeight;
  }

  private paintWall(x: number, y: number): void {
    const { context } = this.surface;
    const { tileW, tileH } = this.tiles;
    const [left, top] = this.place(x, y);
    const isRoom = (code: number | undefined) => code !== undefined && code !== rock && code !== wall;
    const south = isRoom(this.temple.map[y + 1]?.[x]) && this.tiles.isTileRevealed(x, y + 1);
    const east = isRoom(this.temple.map[y]?.[x + 1]);
    const height = this.heightOf(x, y, south || east);

    context.save();
    context.setTransform(1, 0, 0, 1, left, top - height);
    context.beginPath();
    context.moveTo(tileW / 2, 0);
    context.lineTo(tileW, tileH / 2);
    context.lineTo(tileW / 2, tileH);
    context.lineTo(0, tileH / 2);
    context.closePath();
    const [red, green, blue] = this.light.at(x + 0.5, y + 0.5);
    const tone = (base: number, lit: number) => Math.round(base * (0.5 + lit * 0.5));
    context.fillStyle = `rgb(${tone(30, red)},${tone(26, green)},${tone(25, blue)})`;
    context.fill();
    context.restore();
    if (south) this.paintFace(x, y, 'south', left, top + tileH / 2 - height, height);
    else this.paintEdge(left, top + tileH / 2, height, 'south');
    if (east) this.paintFace(x, y, 'east', left + tileW / 2, top + tileH - height, height);
    else this.paintEdge(left + tileW / 2, top + tileH, height, 'east');
  }

  private paintEdge(x: number, y: number, height: number, side: 'south' | 'east'): void {
    const { context } = this.surface;
    context.save();
    // Slants the rectangle by half a pixel per pixel, down for south and up for east, to follow
    // the lower edges of a tile twice as wide as high.
    context.setTransform(1, side === 'south' ? 0.5 : -0.5, 0, 1, x, y - height);
    context.fillStyle = side === 'south' ? '#0a0908' : '#070606';
    context.fillRect(0, 0, wallWidth, height);
    context.restore();
  }

  private paintFace(x: number, y: number, side: 'south' | 'east', left: number, top: number, height: number): void {
    const { face } = this;
    const { context } = face;
    context.globalCompositeOperation = 'source-over';
    context.drawImage(wallFace(wallOf(x, y), Math.floor(speck(x, y, 6) * 6)), 0, 0);
    const hung = layout.signs.filter((sign) => sign[1] === x && sign[2] === y && sign[3] === side && height > 30);
    // Signs that do not glow go on before the light is multiplied in and darken with the wall;
    // glowing ones wait until after it.
    for (const [kind] of hung) if (!signs[kind]?.glows) signs[kind]?.draw(context);

    context.globalCompositeOperation = 'multiply';
    const parts = 8;
    for (let part = 0; part < parts; part++) {
      // A wall seen from below runs to the right with x, one seen from the right runs to the right against y.
      const along = (part + 0.5) / parts;
      // Reads the light a quarter tile in front of the face, because the wall tile itself lets
      // none through.
      const [atX, atY] = side === 'south' ? [x + along, y + 1.25] : [x + 1.25, y + 1 - along];
      const colour = this.light
        .at(atX, atY)
        .map((value) => Math.round(255 * Math.min(1, value * (side === 'south' ? 1.12 : 0.9))));
      context.fillStyle = `rgb(${colour.join()})`;
      context.fillRect((part * wallWidth) / parts, 0, wallWidth / parts, wallHeight);
    }
    const dusk = context.createLinearGradient(0, 0, 0, wallHeight);
    dusk.addColorStop(0, '#5a5a62');
    dusk.addColorStop(0.4, '#c8c8c8');
    dusk.addColorStop(0.85, '#fff');
    dusk.addColorStop(1, '#7a7a7a');
    context.fillStyle = dusk;
    context.fillRect(0, 0, wallWidth, wallHeight);
    context.globalCompositeOperation = 'source-over';
    for (const [kind] of hung) if (signs[kind]?.glows) signs[kind].draw(context);

    const target = this.surface.context;
    target.save();
    target.setTransform(1, side === 'south' ? 0.5 : -0.5, 0, 1, left, top);
    context.fillStyle = 'rgba(255, 240, 210, 0.16)';
    context.fillRect(0, wallHeight - height, wallWidth, 1);
    // Takes only the bottom rows of the face, so a low wall of 9 shows its lowest nine rows and is
    // not squeezed.
    target.drawImage(face.canvas, 0, wallHeight - height, wallWidth, height, 0, 0, wallWidth, height);
    target.restore();
  }
}
