import type { Colour, Picture } from '#lib/pixels.ts';
import { SKY_HEIGHT, SKY_WIDTH } from '../art/sky.ts';
import { TEXTURES } from '../data/walls.ts';
import type { Game } from '../rules/game.ts';
import type { Level } from '../rules/level.ts';
import type { Actor, PushWall } from '../rules/records.ts';
import { FINE, KIND_SHIFT, LIGHT, lightOf } from './lighting.ts';
import { doorTexture } from './rooms.ts';
import { SW } from './screen.ts';
import { type Surroundings, surroundingsOf } from './surroundings.ts';

/** Half the width of the view at a distance of 1. */
const SPREAD = 0.66;
/** A pixel is higher than wide on the 4:3 stage. */
const ASPECT = 1.2;
const JAMB = 1 + TEXTURES.indexOf('doorjamb');

/** What it draws into: the view is the part of the screen at `vx`, `vy`, `vw` wide and `vh` high. */
interface Frame {
  readonly px: Uint32Array;
  readonly vx: number;
  readonly vy: number;
  readonly vw: number;
  readonly vh: number;
  /** The textures in the order of a level's wall codes. */
  readonly texList: readonly (Picture | undefined)[];
}

export interface Sprite {
  x: number;
  y: number;
  pic: Picture;
  actor?: Actor;
  /** Shines by itself. */
  glows: boolean;
  /** Where it stands before the player: ahead, and to the right. */
  depth: number;
  aside: number;
}

/** A colour times k / 256 (a whole number), without taking it apart. */
const dim = (colour: Colour, k: number): Colour =>
  (0xff000000 | ((((colour & 0xff00ff) * k) >>> 8) & 0xff00ff) | ((((colour & 0xff00) * k) >>> 8) & 0xff00)) >>> 0;

/** The maze as the player sees it: one ray for each column of the view. */
export class View3D {
  private readonly frame: Frame;
  /** Depth of the wall in each column. */
  private readonly zbuf = new Float32Array(SW);
  private lit: Level | undefined;
  /** Light and kind of room, for a quarter of a tile each way. */
  private light = new Uint16Array(0);
  private surroundings: Surroundings = { grounds: [], ceilings: [], sky: new Uint32Array(0) };
  /** The column of the sky behind each column of the view. */
  private readonly skyColumns = new Uint16Array(SW);
  /** Pixels of a wall one tile high at a distance of 1. */
  private focus = 0;
  private flare = 0;
  private readonly seen: Sprite[] = [];

  constructor(frame: Frame) {
    this.frame = frame;
  }

  /** Works out the light of a floor, unless it is the last one. */
  lightLevel(level: Level): void {
    if (this.lit === level) return;
    this.lit = level;
    this.light = lightOf(level);
    this.surroundings = surroundingsOf(level);
  }

  draw(game: Game, sprites: readonly Sprite[]): void {
    this.lightLevel(game.level);
    this.focus = this.frame.vw / 2 / SPREAD / ASPECT;
    const isFlashing = game.weapon > 0 && game.weaponFrame > 1 && game.weaponFrame < 4 && game.weaponTics > 2;
    this.flare = isFlashing ? 90 : 0;
    this.drawPlanes(game);
    this.drawWalls(game);
    this.drawSprites(game, sprites);
  }

  /** What reaches a place of the light that is kept for it. */
  private litAt(x: number, y: number): number {
    const { w, h } = this.lit!;
    const column = Math.max(0, Math.min(w * FINE - 1, Math.floor(x * FINE)));
    const row = Math.max(0, Math.min(h * FINE - 1, Math.floor(y * FINE)));
    return this.light[row * w * FINE + column]! & LIGHT;
  }

  /** Less light with distance, more in the flash of a shot. */
  private seenLight(light: number, distance: number): number {
    const k = (light + this.flare / (1 + distance * 0.5)) * fading(distance);
    return k > 256 ? 256 : k | 0;
  }

  /** Along a wall the light changes without steps. */
  private wallLight(x: number, y: number, side: number): number {
    const { w, solid } = this.lit!;
    const [aside, ahead] = side ? [0.5 / FINE, 0] : [0, 0.5 / FINE];
    const place = (side ? x : y) * FINE + 0.5;
    const share = place - Math.floor(place);
    const isWall = (atX: number, atY: number) => solid[Math.floor(atY) * w + Math.floor(atX)] === 1;
    const here = this.litAt(x, y);
    const before = isWall(x - aside, y - ahead) ? here : this.litAt(x - aside, y - ahead);
    const after = isWall(x + aside, y + ahead) ? here : this.litAt(x + aside, y + ahead);
    return before + (after - before) * share;
  }

  /** Ground, ceilings, and the sky over open yards. */
  private drawPlanes({ px, py, angle, level }: Game): void {
    const { px: fb, vx, vy, vw, vh } = this.frame;
    const { focus, light, flare, skyColumns } = this;
    const { grounds, ceilings, sky } = this.surroundings;
    const [cos, sin] = [Math.cos(angle), Math.sin(angle)];
    const width = level.w * FINE;
    const last = light.length - 1;
    const half = vh >> 1;
    if (sky.length) this.turnSky(angle);
    for (let row = 0; row < half; row++) {
      const distance = (0.5 * focus) / (half - row - 0.5);
      const fade = fading(distance);
      const shine = flare / (1 + distance * 0.5);
      const step = (2 * SPREAD * distance) / vw;
      const size = Math.max(0, Math.min(3, Math.round(Math.log2(step * 64))));
      const bits = 6 - size;
      const side = 1 << bits;
      const mask = side - 1;
      const ground = grounds[size]!;
      const ceiling = ceilings[size]!;
      const skyRow = Math.max(0, SKY_HEIGHT - 1 - Math.floor(((half - 1 - row) * SW) / vw)) * SKY_WIDTH;
      let x = px + distance * (cos + sin * SPREAD) - (sin * step) / 2;
      let y = py + distance * (sin - cos * SPREAD) + (cos * step) / 2;
      let above = (vy + row) * SW + vx;
      let below = (vy + vh - 1 - row) * SW + vx;
      for (let column = 0; column < vw; column++, above++, below++) {
        let at = ((y * FINE) | 0) * width + ((x * FINE) | 0);
        if (at < 0) at = 0;
        else if (at > last) at = last;
        const place = light[at]!;
        const kind = place >> KIND_SHIFT;
        let k = (((place & LIGHT) + shine) * fade) | 0;
        if (k > 256) k = 256;
        const pixel = (((y * side) & mask) << bits) | ((x * side) & mask);
        const roof = ceiling[kind];
        fb[above] = roof ? dim(roof[pixel]!, k) : sky[skyRow + skyColumns[column]!]!;
        fb[below] = dim(ground[kind]![pixel]!, k);
        x -= sin * step;
        y += cos * step;
      }
    }
  }

  private turnSky(angle: number): void {
    const { skyColumns } = this;
    const { vw } = this.frame;
    for (let column = 0; column < vw; column++) {
      const turned = angle + Math.atan(((2 * (column + 0.5)) / vw - 1) * SPREAD);
      skyColumns[column] = Math.floor((turned / (2 * Math.PI)) * SKY_WIDTH) & (SKY_WIDTH - 1);
    }
  }

  private drawWalls(game: Game): void {
    const { vx, vw } = this.frame;
    const { zbuf } = this;
    const [cos, sin] = [Math.cos(game.angle), Math.sin(game.angle)];
    for (let column = 0; column < vw; column++) {
      const aside = ((2 * (column + 0.5)) / vw - 1) * SPREAD;
      const rayX = cos - sin * aside;
      const rayY = sin + cos * aside;
      cast(game, rayX, rayY);
      zbuf[vx + column] = hit.distance;
      this.drawColumn(game, vx + column, rayX, rayY);
    }
  }

  private drawColumn(game: Game, column: number, rayX: number, rayY: number): void {
    const { px: fb, vy, vh, texList } = this.frame;
    const { distance, side, texture, across } = hit;
    const pic = texList[texture];
    if (!pic) return;
    const back = Math.max(0, distance - 0.06); // Just before the wall: inside there is no light.
    const light = this.wallLight(game.px + rayX * back, game.py + rayY * back, side);
    const bright = (this.seenLight(light, distance) * (side ? 0.8 : 1)) | 0;
    const height = this.focus / distance;
    const top = vh / 2 - height / 2;
    const from = Math.max(0, Math.ceil(top - 0.5));
    const to = Math.min(vh, Math.ceil(top + height - 0.5));
    const step = 64 / height;
    const strip = Math.min(63, (across * 64) | 0);
    let source = (from + 0.5 - top) * step;
    for (let row = from, at = (vy + from) * SW + column; row < to; row++, at += SW) {
      fb[at] = dim(pic.px[((source & 63) << 6) | strip]!, bright);
      source += step;
    }
  }

  private drawSprites(game: Game, sprites: readonly Sprite[]): void {
    const [cos, sin] = [Math.cos(game.angle), Math.sin(game.angle)];
    const seen = this.seen;
    seen.length = 0;
    for (const sprite of sprites) {
      const dx = sprite.x - game.px;
      const dy = sprite.y - game.py;
      sprite.depth = dx * cos + dy * sin;
      sprite.aside = -dx * sin + dy * cos;
      if (sprite.depth > 0.25 && Math.abs(sprite.aside) < sprite.depth * SPREAD + 0.8) seen.push(sprite);
    }
    seen.sort(farthestFirst);
    for (const { x, y, pic, depth, aside, glows } of seen) {
      const bright = glows ? 256 : Math.max(100, this.seenLight(this.litAt(x, y), depth) * 1.12);
      this.drawSprite(pic, depth, aside, Math.min(256, bright) | 0);
    }
  }

  /** A picture of 64 pixels is a tile wide and high, and stands on the ground. */
  private drawSprite(pic: Picture, depth: number, aside: number, bright: number): void {
    const { px: fb, vx, vy, vw, vh } = this.frame;
    const { zbuf, focus } = this;
    const height = focus / depth;
    const width = height * ASPECT;
    const left = vw / 2 + (aside * focus * ASPECT) / depth - width / 2;
    const top = vh / 2 - height / 2;
    const fromRow = Math.max(0, Math.ceil(top - 0.5));
    const toRow = Math.min(vh, Math.ceil(top + height - 0.5));
    const toColumn = Math.min(vw, Math.ceil(left + width - 0.5));
    const step = pic.h / height;
    for (let column = Math.max(0, Math.ceil(left - 0.5)); column < toColumn; column++) {
      if (depth >= zbuf[vx + column]!) continue;
      const strip = Math.min(pic.w - 1, (((column + 0.5 - left) / width) * pic.w) | 0);
      let source = (fromRow + 0.5 - top) * step;
      for (let row = fromRow, at = (vy + fromRow) * SW + vx + column; row < toRow; row++, at += SW) {
        const colour = pic.px[(source | 0) * pic.w + strip]!;
        if (colour) fb[at] = dim(colour, bright);
        source += step;
      }
    }
  }
}

const farthestFirst = (one: Sprite, other: Sprite): number => other.depth - one.depth;

const fading = (distance: number): number => 1.16 / (1 + distance * 0.05);

/** What the last ray met. */
const hit = { distance: 0, side: 0, texture: 0, across: 0 };

function meet(distance: number, side: number, texture: number, across: number): void {
  hit.distance = Math.max(0.02, distance);
  hit.side = side;
  hit.texture = texture;
  hit.across = across;
}

/** Follows a ray from tile to tile up to the first wall, door leaf or sliding wall. */
function cast({ px, py, level, pushwall }: Game, rayX: number, rayY: number): void {
  const { w, h, solid, wall, doorAt, doors } = level;
  let x = Math.floor(px);
  let y = Math.floor(py);
  const stepX = rayX < 0 ? -1 : 1;
  const stepY = rayY < 0 ? -1 : 1;
  const perX = rayX === 0 ? 1e9 : Math.abs(1 / rayX);
  const perY = rayY === 0 ? 1e9 : Math.abs(1 / rayY);
  let nextX = (rayX < 0 ? px - x : x + 1 - px) * perX;
  let nextY = (rayY < 0 ? py - y : y + 1 - py) * perY;
  let entered = 0;
  let side = 0;
  let fromDoor = false;
  for (;;) {
    if (x < 0 || y < 0 || x >= w || y >= h) {
      meet(entered, side, 0, 0);
      return;
    }
    const tile = y * w + x;
    if (solid[tile]) {
      const place = side ? px + rayX * entered : py + rayY * entered;
      const along = place - Math.floor(place);
      // Texts and faces on walls must not be mirrored.
      const isTurned = side ? rayY > 0 : rayX < 0;
      meet(entered, side, fromDoor ? JAMB : wall[tile]!, isTurned ? 1 - along : along);
      return;
    }
    if (pushwall && isIn(pushwall, x, y) && castPushwall(pushwall, px, py, rayX, rayY, Math.min(nextX, nextY))) return;
    const door = doors[doorAt[tile]!];
    fromDoor = door !== undefined;
    if (door) {
      const distance = door.alongX ? (y + 0.5 - py) / rayY : (x + 0.5 - px) / rayX;
      const across = door.alongX ? px + rayX * distance - x : py + rayY * distance - y;
      if (distance > 0 && across >= door.pos && across < 1 && across >= 0) {
        meet(distance, door.alongX ? 1 : 0, doorTexture(door), across - door.pos);
        return;
      }
    }
    if (nextX < nextY) {
      entered = nextX;
      nextX += perX;
      x += stepX;
      side = 0;
    } else {
      entered = nextY;
      nextY += perY;
      y += stepY;
      side = 1;
    }
  }
}

const isIn = ({ x, y, dx, dy }: PushWall, tileX: number, tileY: number): boolean =>
  (tileX === x && tileY === y) || (tileX === x + dx && tileY === y + dy);

/** The sliding wall is a whole block between two tiles. `leaves` is where the ray leaves the tile it is in. */
function castPushwall(wall: PushWall, px: number, py: number, rayX: number, rayY: number, leaves: number): boolean {
  const left = wall.x + wall.dx * wall.off;
  const top = wall.y + wall.dy * wall.off;
  const [x0, x1] = rayX === 0 ? [-1e9, 1e9] : [(left - px) / rayX, (left + 1 - px) / rayX];
  const [y0, y1] = rayY === 0 ? [-1e9, 1e9] : [(top - py) / rayY, (top + 1 - py) / rayY];
  const enterX = Math.min(x0, x1);
  const enterY = Math.min(y0, y1);
  const enters = Math.max(enterX, enterY);
  if (enters > Math.min(Math.max(x0, x1), Math.max(y0, y1)) || enters <= 0 || enters > leaves + 1e-6) return false;
  const side = enterX > enterY ? 0 : 1;
  const along = side ? px + rayX * enters - left : py + rayY * enters - top;
  const isTurned = side ? rayY > 0 : rayX < 0;
  meet(enters, side, wall.tex, Math.min(0.999, Math.max(0, isTurned ? 1 - along : along)));
  return true;
}
