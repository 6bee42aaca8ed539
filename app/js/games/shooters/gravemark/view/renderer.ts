/*
 * Paints a level column by column, walking a binary space partition from the eye outwards.
 * `renderView` sets up the eye, the light and the clip arrays, then `renderNode` descends to
 * leaves whose segs draw ceiling, floor and wall together. Every column keeps an open window
 * between `ceilClip` and `floorClip`, which nearer segs shrink, and the walk stops once
 * `solidCols` reaches the width. On the way it fills `depth`, `visited` and `veils` for the
 * drawing of things, which therefore has to come after `renderView` in the same frame.
 */
import { sideOf } from '../levels/geometry.ts';
import type { Game } from '../rules/game.ts';
import type { Box, Level, Node, Seg } from '../rules/records.ts';
import { type Columns, Graphics } from './graphics.ts';
import { buildColormaps, buildDepthLights, DEPTH_SHIFT, DEPTHS, INVULNERABLE, lightLevel } from './light.ts';

export type HudStyle = 'bar' | 'full' | 'none';

/** How much taller than wide a pixel is on the 4:3 stage. */
const ASPECT = 1.2;
/**
 * Segs are cut off at this depth, because the projection divides by depth.
 */
const NEAR = 1;
const SKY_DEPTH = 10_000_000;
const SKY = 'SKY';
export const BAR_HEIGHT = 32;

/** An opening with bars, a net or a fence, to be drawn among the things. */
export interface Veil {
  seg: Seg;
  depth: number;
}

/** Draws what the player sees into a frame of 32-bit colours. It reads the game and changes nothing in it. */
export class Renderer {
  W = 0;
  H = 0;
  scale = 1;
  fb = new Uint32Array(0);
  /**
   * Distance along the line of sight for each pixel, not the straight distance from the eye.
   */
  depth = new Float32Array(0);
  /**
   * First open row of a column; `floorClip` holds the row after the last open one, so the column
   * is closed once the two meet.
   */
  ceilClip = new Int16Array(0);
  floorClip = new Int16Array(0);
  colDx = new Float32Array(0);
  colDy = new Float32Array(0);
  colAng = new Float32Array(0);

  vx = 0;
  vy = 0;
  vz = 0;
  va = 0;
  cos = 1;
  sin = 0;
  cy = 0;
  viewH = 0;
  frac = 0;
  frameId = 0;
  /**
   * Holds, per sector, the `frameId` of the last frame in which the walk reached it.
   */
  visited: Uint32Array<ArrayBuffer> = new Uint32Array(0);
  solidCols = 0;
  leveltime = 0;

  /**
   * Colour maps end to end, 256 entries each, so callers add `map * 256` to a palette index.
   */
  cm: Uint32Array = new Uint32Array(0);
  /**
   * The one colour map that overrides light and distance, or -1 for none.
   */
  fixed = -1;
  extralight = 0;
  gamma = 0;
  cmKey = '';
  hud: HudStyle = 'bar';
  freelook = true;

  readonly G: Graphics;
  /** Pixels for one unit at one unit's distance. */
  focal = 0;
  focalY = 0;
  readonly veils: Veil[] = [];
  L!: Level;
  private readonly depthLights = buildDepthLights();

  constructor(width: number, height: number, graphics = new Graphics()) {
    this.G = graphics;
    this.resize(width, height);
    this.buildColormaps();
  }

  resize(width: number, height: number): void {
    // An unchanged size keeps the buffers; any other replaces them all, so an old `fb` must not be
    // held across a resize.
    if (this.W === width && this.H === height) return;
    this.W = width;
    this.H = height;
    this.scale = width / 320;
    this.fb = new Uint32Array(width * height);
    this.depth = new Float32Array(width * height);
    this.ceilClip = new Int16Array(width);
    this.floorClip = new Int16Array(width);
    this.colDx = new Float32Array(width);
    this.colDy = new Float32Array(width);
    // Half the width makes the view 90 degrees wide. At 640 pixels `focal` is 320 and `focalY` 320
    // / 1.2, about 266.7.
    this.focal = width / 2;
    this.focalY = this.focal / ASPECT;
    this.colAng = Float32Array.from({ length: width }, (_, x) => Math.atan((x + 0.5 - width / 2) / this.focal));
  }

  buildColormaps(): void {
    // A new `gamma` shows only after this method has run again; with the same value the call costs
    // nothing.
    const key = String(this.gamma);
    if (this.cmKey === key) return;
    this.cmKey = key;
    this.cm = buildColormaps(this.gamma);
  }

  /** Draws the level and the things in it; weapon and HUD follow from the caller. */
  renderView(game: Game, frac: number, ahead = { turn: 0, look: 0 }): void {
    this.setUp(game, frac, ahead);
    this.renderNode(game.L.bsp);
  }

  /** `ahead` is what the player has turned since the last tic. */
  private setUp(game: Game, frac: number, ahead: { turn: number; look: number }): void {
    const { player, L } = game;
    const { mo } = player;
    this.L = L;
    this.frac = frac;
    this.leveltime = game.leveltime;
    // `frac` blends the previous position into the present one: from 100 to 110 at 0.5 the eye
    // stands at 105. The angle below is not blended but takes the turn in `ahead` on top.
    this.vx = mo.px + (mo.x - mo.px) * frac;
    this.vy = mo.py + (mo.y - mo.py) * frac;
    this.vz = player.lastViewz + (player.viewz - player.lastViewz) * frac;
    this.va = mo.angle + ahead.turn;
    this.cos = Math.cos(this.va);
    this.sin = Math.sin(this.va);
    this.viewH = this.hud === 'bar' ? this.H - BAR_HEIGHT * this.scale : this.H;
    // The row of the horizon. Looking up pushes it down: in a view 336 rows high with `focalY`
    // 266.7, a pitch of 0.2 moves it from 168 to 222. It is rounded to a whole row, which
    // `drawPlane` relies on.
    this.cy = Math.round(this.viewH / 2 + (this.freelook ? Math.tan(player.pitch + ahead.look) * this.focalY : 0));
    this.extralight = player.extralight;
    const { invuln, light } = player.powers;
    // Steady above 128, then on and off in runs of eight: 120 to 127 is on, 112 to 119 is off.
    const blinks = (left: number) => left > 128 || (left & 8) !== 0;
    this.fixed = invuln > 0 && blinks(invuln) ? INVULNERABLE : light > 0 && blinks(light) ? 1 : -1;
    // A new number makes all earlier marks in `visited` stale without clearing the array. Fresh
    // arrays hold 0, which no frame uses, as the count is raised before the first walk.
    this.frameId++;
    if (this.visited.length !== L.sectors.length) this.visited = new Uint32Array(L.sectors.length);
    this.solidCols = 0;
    this.veils.length = 0;
    this.ceilClip.fill(0);
    this.floorClip.fill(this.viewH);
    for (let x = 0; x < this.W; x++) {
      const side = (x + 0.5 - this.W / 2) / this.focal;
      // The ray of this column, scaled to advance one unit in depth. Eye plus ray times depth is
      // then a point in the level, as `drawPlane` uses it.
      this.colDx[x] = this.cos + this.sin * side;
      this.colDy[x] = this.sin - this.cos * side;
    }
  }

  /** Front to back, until every column is closed. */
  renderNode(node: Node): void {
    if (this.solidCols >= this.W) return;
    if (node.leaf) {
      this.renderSubsector(node.leaf, node.sector);
      return;
    }
    // The child on the eye's side goes first, so its walls have already narrowed the columns when
    // the box of the far child is tested.
    if (sideOf(this.vx, this.vy, node.x, node.y, node.dx, node.dy) >= 0) {
      this.renderNode(node.front);
      if (this.boxVisible(node.bbox)) this.renderNode(node.back);
    } else {
      this.renderNode(node.back);
      if (this.boxVisible(node.fbox)) this.renderNode(node.front);
    }
  }

  /** Whether an open column looks towards a box. */
  private boxVisible({ x1, y1, x2, y2 }: Box): boolean {
    if (this.vx >= x1 && this.vx <= x2 && this.vy >= y1 && this.vy <= y2) return true;
    let left = this.W;
    let right = -1;
    let behind = 0;
    for (let corner = 0; corner < 4; corner++) {
      const dx = (corner & 1 ? x2 : x1) - this.vx;
      const dy = (corner & 2 ? y2 : y1) - this.vy;
      const away = dx * this.cos + dy * this.sin;
      const beside = dx * this.sin - dy * this.cos;
      // A corner this near or behind cannot be projected, so the box is taken to reach the edge of
      // the screen on that side. That may let a hidden box through but does not lose a visible
      // one.
      if (away < NEAR) {
        behind++;
        if (beside < 0) left = 0;
        else right = this.W - 1;
        continue;
      }
      const x = this.W / 2 + (beside / away) * this.focal;
      if (x < left) left = Math.floor(x);
      if (x > right) right = Math.ceil(x);
    }
    if (behind === 4) return false;
    const last = Math.min(this.W - 1, right);
    // One open column is enough; a box behind closed columns spares the walk its whole subtree.
    for (let x = Math.max(0, left); x <= last; x++) if (this.ceilClip[x]! < this.floorClip[x]!) return true;
    return false;
  }

  private renderSubsector(leaf: readonly Seg[], sector: number): void {
    this.visited[sector] = this.frameId;
    for (const seg of leaf) this.renderSeg(seg);
  }

  private renderSeg(seg: Seg): void {
    const dx1 = seg.x1 - this.vx;
    const dy1 = seg.y1 - this.vy;
    const dx2 = seg.x2 - this.vx;
    const dy2 = seg.y2 - this.vy;
    // Only from its front, which is to the right of who walks along it.
    if (dx2 * dy1 - dy2 * dx1 <= 0) return;
    const { sectors, sides } = this.L;
    const front = sectors[seg.sector]!;
    const back = seg.other < 0 ? undefined : sectors[seg.other]!;
    const side = sides[seg.side]!;
    const isPlain =
      back &&
      back.floor === front.floor &&
      back.ceil === front.ceil &&
      back.light === front.light &&
      back.floorTex === front.floorTex &&
      back.ceilTex === front.ceilTex;
    // Nothing changes across such a seg, so it is neither drawn nor allowed to touch the clip
    // arrays. With a `mid` texture it goes on only to be noted as a veil.
    if (isPlain && !side.mid) return;

    let depth1 = dx1 * this.cos + dy1 * this.sin;
    let depth2 = dx2 * this.cos + dy2 * this.sin;
    if (depth1 < NEAR && depth2 < NEAR) return;
    let beside1 = dx1 * this.sin - dy1 * this.cos;
    let beside2 = dx2 * this.sin - dy2 * this.cos;
    const length = Math.hypot(seg.x2 - seg.x1, seg.y2 - seg.y1);
    let along1 = side.offset + seg.offset;
    let along2 = along1 + length;
    if (depth1 < NEAR) {
      // Moves the near end along the seg to depth `NEAR`, taking the texture position with it.
      // From depth -3 to 5 the share is 4 / 8, so the first half is cut away.
      const share = (NEAR - depth1) / (depth2 - depth1);
      beside1 += (beside2 - beside1) * share;
      along1 += (along2 - along1) * share;
      depth1 = NEAR;
    } else if (depth2 < NEAR) {
      const share = (NEAR - depth2) / (depth1 - depth2);
      beside2 += (beside1 - beside2) * share;
      along2 += (along1 - along2) * share;
      depth2 = NEAR;
    }
    const screen1 = this.W / 2 + (beside1 / depth1) * this.focal;
    const screen2 = this.W / 2 + (beside2 / depth2) * this.focal;
    // A column belongs to the seg that covers its centre. Where two segs meet at 10.2, one ends
    // before column 10 and the other begins with it, without gap or overlap.
    const from = Math.max(0, Math.ceil(screen1 - 0.5));
    const to = Math.min(this.W, Math.ceil(screen2 - 0.5));
    if (from >= to) return;
    if (back && side.mid) this.veils.push({ seg, depth: (depth1 + depth2) / 2 });
    if (isPlain) return;

    const { ceilClip, floorClip, cy, vz, focalY } = this;
    const span = screen2 - screen1;
    // Depth does not run evenly across the screen, but its inverse does, and so does `along`
    // divided by depth. Midway between depths 100 and 300 the result is 150, not 200.
    const inverse1 = 1 / depth1;
    const inverseStep = (1 / depth2 - inverse1) / span;
    const alongStart = along1 * inverse1;
    const alongStep = (along2 / depth2 - alongStart) / span;

    const isSky = front.ceilTex === SKY;
    const joinsSky = isSky && back?.ceilTex === SKY;
    const lights = this.lightsOf(front.light);
    // Walls that run east are a little darker, walls that run north a little lighter: corners show.
    const slant = seg.y1 === seg.y2 ? -10 : seg.x1 === seg.x2 ? 10 : 0;
    const wallLights = this.lightsOf(front.light + slant);
    const ceilFlat = isSky ? undefined : this.G.flat(front.ceilTex, this.leveltime);
    const floorFlat = this.G.flat(front.floorTex, this.leveltime);
    // Where both sectors have sky for a ceiling no upper wall is made, and the loop paints sky in
    // the step between them instead.
    const upper = back && back.ceil < front.ceil && !joinsSky ? this.G.texture(side.upper) : undefined;
    const lower = back && back.floor > front.floor ? this.G.texture(side.lower) : undefined;
    const middle = back ? undefined : this.G.texture(side.mid);

    for (let x = from; x < to; x++) {
      let top = ceilClip[x]!;
      let bottom = floorClip[x]!;
      // Skipping closed columns also keeps `solidCols` right, as each column is counted once.
      if (top >= bottom) continue;
      const beyond = x + 0.5 - screen1;
      const inverse = inverse1 + inverseStep * beyond;
      const away = 1 / inverse;
      const along = (alongStart + alongStep * beyond) * away;
      const size = focalY * inverse;
      const ceilRow = Math.round(cy - (front.ceil - vz) * size);
      const floorRow = Math.round(cy - (front.floor - vz) * size);

      if (ceilRow > top) {
        const end = Math.min(ceilRow, bottom);
        if (ceilFlat) this.drawPlane(x, top, end, front.ceil, ceilFlat, lights);
        else this.drawSkyCol(x, top, end);
        top = end;
      }
      if (floorRow < bottom) {
        const begin = Math.max(floorRow, top);
        this.drawPlane(x, begin, bottom, front.floor, floorFlat, lights);
        bottom = begin;
      }
      const map = wallLights[Math.min(DEPTHS - 1, away >> DEPTH_SHIFT)]!;
      if (!back) {
        // The foot of the texture rests on `origFloor`, not `floor`, so a floor that has moved
        // away from it does not drag the picture along.
        if (top < bottom) this.drawWall(x, top, bottom, middle!, along, front.origFloor + middle!.h, size, away, map);
        // Equal clips close the column for everything behind this wall.
        ceilClip[x] = floorClip[x] = 0;
        this.solidCols++;
        continue;
      }
      if (back.ceil < front.ceil || joinsSky) {
        const row = Math.round(cy - (back.ceil - vz) * size);
        const end = Math.min(row, bottom);
        if (end > top) {
          // Pegged by its lower edge to the neighbour's ceiling, so the picture rises and sinks
          // with that ceiling. The lower wall hangs by its top from the neighbour's floor.
          if (upper) this.drawWall(x, top, end, upper, along, back.ceil + upper.h, size, away, map);
          else if (back.ceil < front.ceil) this.drawSkyCol(x, top, end);
          if (upper || back.ceil < front.ceil) top = end;
        }
      }
      if (lower) {
        const row = Math.round(cy - (back.floor - vz) * size);
        const begin = Math.max(row, top);
        if (begin < bottom) {
          this.drawWall(x, begin, bottom, lower, along, back.floor, size, away, map);
          bottom = begin;
        }
      }
      // What is left between upper and lower wall is the window for the segs behind. A gap of no
      // height closes the column just as a solid wall does.
      ceilClip[x] = top;
      floorClip[x] = bottom;
      if (top >= bottom) this.solidCols++;
    }
  }

  lightsOf(light: number): Uint16Array {
    if (this.fixed >= 0) return this.fixedLights[this.fixed]!;
    // Light comes in steps of 8, and one `extralight` adds two steps: light 160 gives table 20, or
    // 22 with `extralight` 1. The clamp keeps to tables 0 to 31.
    return this.depthLights[Math.max(0, Math.min(31, (light >> 3) + this.extralight * 2))]!;
  }

  /**
   * Each table repeats one map for every depth, so callers index by distance whether or not the
   * light is fixed.
   */
  private readonly fixedLights = Array.from({ length: 33 }, (_, map) => new Uint16Array(DEPTHS).fill(map * 256));

  /** A column of wall; `peg` is the height at which the texture has its top. */
  private drawWall(
    x: number,
    from: number,
    to: number,
    { w, h, cols }: Columns,
    along: number,
    peg: number,
    size: number,
    away: number,
    map: number,
  ): void {
    const { fb, depth, W, cm, cy, vz } = this;
    // Pixels are stored column after column. The mask repeats the texture, also for negative
    // positions, and needs a width that is a power of two; `mask` asks the same of the height.
    const column = (Math.floor(along) & (w - 1)) * h;
    const mask = h - 1;
    // Units of height per row. `v` counts texels down from `peg`: with `peg` 128 and the eye at
    // 41, the horizon shows texel 87.
    const step = 1 / size;
    let v = peg - vz + (from + 0.5 - cy) * step + h * 4096; // Above 0, or the cut below would round the wrong way.
    for (let y = from, at = from * W + x; y < to; y++, at += W) {
      fb[at] = cm[map + cols[column + (v & mask)]!]!;
      depth[at] = away;
      v += step;
    }
  }

  /** A column of floor or ceiling. */
  private drawPlane(x: number, from: number, to: number, height: number, flat: Columns, lights: Uint16Array): void {
    const { fb, depth, W, cm, cy, vx, vy } = this;
    const { w, h, cols } = flat;
    const maskX = w - 1;
    const maskY = h - 1;
    const dx = this.colDx[x]!;
    const dy = this.colDy[x]!;
    // For a ceiling above the eye both this and the divisor below are negative, so one formula
    // serves both planes. With the eye 41 above the floor and `focalY` 266.7, a point 100 rows
    // below the horizon is about 109 away.
    const over = (this.vz - height) * this.focalY;
    for (let y = from, at = from * W + x; y < to; y++, at += W) {
      // The divisor cannot be 0: `cy` and `y` are whole, so half a row always remains.
      const away = over / (y + 0.5 - cy);
      const index = away >> DEPTH_SHIFT;
      const map = lights[index < DEPTHS ? Math.max(index, 0) : DEPTHS - 1]!;
      const u = Math.floor(vx + dx * away) & maskX;
      const v = Math.floor(vy + dy * away) & maskY;
      fb[at] = cm[map + cols[u * h + v]!]!;
      depth[at] = away;
    }
  }

  /** The sky turns with the view: 256 texels for a quarter of a turn. */
  drawSkyCol(x: number, from: number, to: number): void {
    const { fb, depth, W, cm, cy, viewH } = this;
    const { w, h, cols } = this.G.texture(this.G.has(this.L.sky) ? this.L.sky : 'SKY1');
    const across = Math.floor((-(this.va - this.colAng[x]!) / (Math.PI / 2)) * 256);
    // The remainder of a negative number is negative; adding `w` brings it back into the texture,
    // so with 256 columns -10 becomes 246.
    const column = (((across % w) + w) % w) * h;
    // Only the map for invulnerability tints the sky; other fixed light, distance and sector light
    // leave it as painted.
    const map = this.fixed === INVULNERABLE ? INVULNERABLE * 256 : 0;
    const base = cy - 0.62 * viewH;
    // Stretches 128 texels over 1.25 view heights, starting 0.62 of a height above the horizon.
    // Past either end the outermost texel repeats.
    const share = 128 / (1.25 * viewH);
    for (let y = from, at = from * W + x; y < to; y++, at += W) {
      const row = Math.max(0, Math.min(127, Math.floor((y - base) * share)));
      fb[at] = cm[map + cols[column + row]!]!;
      // So far off that the wall test of things never hides them behind sky.
      depth[at] = SKY_DEPTH;
    }
  }

  /** The colour map of something at a distance in a sector. */
  mapAt(light: number, away: number, bright: boolean): number {
    // A fixed map wins even over `bright`.
    if (this.fixed >= 0) return this.fixed * 256;
    return bright ? 0 : this.lightsOf(light)[Math.min(DEPTHS - 1, away >> DEPTH_SHIFT)]!;
  }

  /** The colour map of something in hand. */
  mapInHand(light: number, bright: boolean): number {
    if (this.fixed >= 0) return this.fixed * 256;
    return bright ? 0 : lightLevel(light + 16 * this.extralight, 48) * 256;
  }
}
