// Paints a game that runs into a picture of 320 × 240.
import { createSurface, fillBox } from '#lib/canvas.ts';
import { clamp } from '#lib/numbers.ts';
import { FISH } from '../levels/fish.ts';
import { indoors } from '../levels/lay.ts';
import { FILL } from '../levels/text.ts';
import { isDangerous, isTubeLit, tubePhase } from '../rules/bodies.ts';
import type { Game } from '../rules/game.ts';
import { type Body, type GameEvent, H, T, type Theme, W } from '../rules/records.ts';
import { type Canvas, canvas, crop, danger, edgeOf, type Frames, layers, type Sprites, type skins } from './assets.ts';
import { coversOf, numberRegions } from './regions.ts';

type Pen = CanvasRenderingContext2D;
type Picture = Canvas | HTMLImageElement;
export type Skin = (typeof skins)[number]['id'];

/**
 * `life` counts down in seconds and `max` is what it is measured against for fading; speeds are in
 * dots per second and `g` pulls downwards. The opacity is life / max × 1.5, so a particle begins
 * to fade when two thirds of `max` are left. `life` may start above `max`, as it can in `dust`.
 */
interface Particle {
  x: number;
  y: number;
  vx: number;
  vy: number;
  life: number;
  max: number;
  col: string;
  size: number;
  g: number;
  sway: boolean;
}

/**
 * The place of an id in this list is also the place of its pair of frames, see `fishFrame`.
 * Reordering one without the other shows the wrong fish.
 */
const fishIds: string[] = FISH.map(({ id }) => id);
/**
 * A theme without an entry gets the sandy default in `dust`.
 */
const dustColours: Partial<Record<Theme, string>> = { neon: '#5a4a80', mountain: '#f6eefa' };
const windowLight: Record<Theme, string> = { meadow: '#a8dcf4', mountain: '#f8cca8', site: '#f4d898', neon: '#f8c86a' };
/**
 * `hear` also asks this table whether a stomped creature has feathers at all, so a new key changes
 * dust into feathers for that creature.
 */
const featherColours: Partial<Record<string, string>> = { hen: '#ffffff', bird: '#c88a5a', diver: '#c88a5a' };
/** How far each layer follows the way, and how far it follows up and down; the sky stands still. */
const follows: Record<Theme, readonly (readonly [number, number])[]> = {
  meadow: [
    [0.08, 0.03],
    [0.2, 0.06],
    [0.42, 0.12],
  ],
  mountain: [
    [0.06, 0.03],
    [0.14, 0.06],
    [0.28, 0.1],
    [0.46, 0.14],
  ],
  site: [
    [0.08, 0.03],
    [0.2, 0.07],
    [0.4, 0.12],
  ],
  neon: [
    [0.12, 0.04],
    [0.34, 0.1],
  ],
};
/** The same number for a cell whenever it is asked. */
const chanceAt = (x: number, y: number): number => {
  // `Math.imul` keeps the low 32 bits exactly. A plain product of two such numbers can pass 2 **
  // 53 and lose them, and the mixing lives on those bits.
  const sum = Math.imul(x, 374761393) ^ Math.imul(y, 668265263);
  const mixed = Math.imul(sum ^ (sum >>> 13), 1274126177);
  // `>>> 0` makes the number unsigned, so the result is at least 0 and below 1. Callers can
  // therefore scale it to a list index without running past the end. Cell (0, 0) gives 0.
  return ((mixed ^ (mixed >>> 16)) >>> 0) / 2 ** 32;
};
const round = Math.round;
const random = (around: number): number => (Math.random() * 2 - 1) * around;

/** The frames of somebody by the side to which he looks: 1 is right, −1 left. */
export const frameOf = (frames: Frames, side: number, frame: number): Canvas =>
  (side > 0 ? frames.right : frames.left)[frame % 3]!;

/**
 * `x` is the middle of the picture and `y` its foot: 16 × 16 at (8, 16) fills the square from (0,
 * 0). A negative `sx` mirrors it; a negative `sy` turns it over at the foot, so that it hangs
 * below `y`.
 */
export function drawSprite(pen: Pen, picture: Picture, x: number, y: number, sx = 1, sy = 1, rot = 0): void {
  const { width, height } = picture;
  // Without any turning the corner itself is rounded, which keeps the dots sharp, and the pen's
  // state need not be saved.
  if (sx === 1 && sy === 1 && !rot) {
    pen.drawImage(picture, round(x - width / 2), round(y - height));
    return;
  }
  pen.save();
  pen.translate(round(x), round(y));
  // Moves the turning point up to half the height and back again, so the picture spins around its
  // middle and not around its feet.
  if (rot) {
    pen.translate(0, -height / 2);
    pen.rotate(rot);
    pen.translate(0, height / 2);
  }
  // The scale is set last and so acts on the picture first, measured from the foot: somebody
  // stretched stays on the ground.
  pen.scale(sx, sy);
  pen.drawImage(picture, -width / 2, -height);
  pen.restore();
}

/** Whatever hurts has a red edge. */
function drawDangerous(pen: Pen, picture: Canvas, x: number, y: number, side = 1): void {
  // The edge reaches one dot beyond the picture on each side, hence the foot one lower. It has to
  // come first, or it would lie over the picture.
  drawSprite(pen, edgeOf(picture), x, y + 1, side);
  drawSprite(pen, picture, x, y, side);
}

/**
 * Holds the picture `buf` and all that is remembered between frames for painting it. `show` must
 * come before `update`, `hear` or `draw`, because `game` has no value until then; `drawBackground`
 * alone copes without a game. `hear` turns events into particles, `update` moves them and uncovers
 * regions, and `draw` paints the lot. `draw` also sets `cx` and `cy`, on which the choice of
 * visible cells rests.
 */
export class Renderer {
  readonly S: Sprites;
  readonly buf: Canvas;
  readonly g: Pen;
  game!: Game;
  theme: Theme = 'meadow';
  skin: Skin = 'striped';
  /**
   * The upper left corner of the picture in the level, in whole dots and with the shaking
   * included.
   */
  cx = 0;
  cy = 0;
  parts: Particle[] = [];
  region: Int32Array = new Int32Array();
  /**
   * By the number of the region: 0 is still hidden, 1 is laid bare, anything between is fading.
   */
  regionReveal: number[] = [];
  /**
   * Like `region`, but with the coins and fish shut in among the hidden cells. Uncovering and
   * painting go by this one.
   */
  private covers: Int32Array = new Int32Array();
  /**
   * Reading dots back from a canvas is slow, so each sky is asked once.
   */
  private readonly skyCache = new Map<string, { top: string; bot: string }>();
  private readonly waterTops: Canvas[];
  private readonly van: HTMLCanvasElement;

  constructor(S: Sprites) {
    this.S = S;
    const { canvas: buf, context } = createSurface(W, H);
    this.buf = buf;
    this.g = context;
    // The four frames of the water's surface. They are one dot higher than a cell, for the red
    // edge on top, and `drawWater` places them one dot higher to match. The edge starts at −1, so
    // its sides fall off the canvas and neighbouring cells join without red lines between them.
    this.waterTops = [0, 1, 2, 3].map((frame) => {
      const part = canvas(T, T + 1);
      const pen = part.getContext('2d')!;
      // Without the picture the frames stay empty, and painting goes on without a surface.
      if (!S.raw.Water) return part;
      const wave = crop(S.raw.Water, frame * T, 0, T, T);
      pen.drawImage(edgeOf(wave), -1, 0);
      pen.drawImage(wave, 0, 1);
      return part;
    });
    this.van = S.van[0]!;
  }

  /**
   * Particles of the last game are dropped. The regions come after the assignment since they are
   * read from the new game's level.
   */
  show(game: Game, skin: Skin): void {
    Object.assign(this, { game, theme: game.def.theme, skin, parts: [] });
    this.buildRegions();
  }

  /**
   * Sets every region back to hidden, also those already found. The three results belong together:
   * the values in `covers` are indexes into `regionReveal`.
   */
  buildRegions(): void {
    const { region, count } = numberRegions(this.game.lv);
    this.region = region;
    this.regionReveal = Array.from({ length: count }, () => 0);
    this.covers = coversOf(this.game.lv, region);
  }

  // ── Particles ──

  private part(particle: Omit<Particle, 'sway'> & { sway?: boolean }): void {
    // At 300 particles new ones are dropped quietly and the old ones live on. The default stands
    // before the spread so that a given `sway` wins.
    if (this.parts.length < 300) this.parts.push({ sway: false, ...particle });
  }
  /**
   * `sp` scales the speed: 1.6, as for a dash, gives up to 48 dots per second to either side and
   * up to 48 upwards.
   */
  dust(x: number, y: number, n: number, sp: number, colour = dustColours[this.theme] ?? '#e8d8b8'): void {
    for (let count = 0; count < n; count++)
      this.part({
        x: x + random(4),
        y: y - 1,
        vx: random(30 * sp),
        vy: -Math.random() * 30 * sp,
        life: 0.35 + Math.random() * 0.2,
        max: 0.5,
        col: colour,
        size: 2,
        g: 60,
      });
  }
  /**
   * They fly up at first; `sway` then makes `update` brake them and let them rock down.
   */
  feathers(x: number, y: number, who: string): void {
    for (let count = 0; count < 8; count++)
      this.part({
        x,
        y,
        vx: random(45),
        vy: -Math.random() * 90,
        life: 0.8 + Math.random() * 0.4,
        max: 1.2,
        col: featherColours[who] ?? '#d8c8a8',
        size: 2,
        g: 120,
        sway: true,
      });
  }
  private sparks(x: number, y: number, colours: readonly string[], n = 7): void {
    for (let count = 0; count < n; count++) {
      // Shares the full circle evenly: twelve sparks leave 30 degrees apart.
      const way = (count / n) * 2 * Math.PI;
      this.part({
        x,
        y,
        vx: Math.cos(way) * 42,
        vy: Math.sin(way) * 42,
        life: 0.4,
        max: 0.4,
        col: colours[count % colours.length]!,
        size: 1 + (count % 2),
        g: 20,
      });
    }
  }

  /** What has happened leaves something in the air. */
  hear({ type, x, y, who }: GameEvent): void {
    // The first match wins, so the stomp with feathers has to stand before the plain one. Events
    // that aren't named here leave nothing in the air.
    if (type === 'land') this.dust(x, y, 5, 1);
    else if (type === 'jump' || type === 'walljump') this.dust(x, y, 4, 0.8);
    else if (type === 'dash') this.dust(x, y, 8, 1.6);
    else if (type === 'bounce') this.dust(x, y, 6, 1.4, '#e2aa64');
    else if (type === 'crumble') this.dust(x, y, 9, 1.3);
    else if (type === 'carout') this.dust(x, y + 8, 10, 2, '#8a8a98');
    else if (type === 'coin') this.sparks(x, y, ['#ffd34a', '#fff6b8']);
    else if (type === 'fish') this.sparks(x, y, ['#41f2ff', '#ffffff', '#f08a2a'], 18);
    else if (type === 'milk') this.sparks(x, y, ['#fff1e8', '#3a7bd5'], 12);
    else if (type === 'drown') this.sparks(x, y, ['#d8f6ff', '#8adcf4'], 16);
    else if (type === 'stomp' && who && featherColours[who]) this.feathers(x, y, who);
    else if (type === 'stomp') this.dust(x, y, 8, 1.5);
    else if (type === 'kill') this.sparks(x, y, ['#ffffff', '#ffe88a'], 10);
  }

  update(dt: number): void {
    for (const part of this.parts) {
      part.life -= dt;
      part.vy += part.g * dt;
      // A feather falls at 22 dots per second at most and rocks by up to 18 to the side. The
      // exponential makes the braking independent of the frame rate: after 0.4 seconds about 37
      // percent of the sideways speed is left.
      if (part.sway) {
        part.vy = Math.min(part.vy, 22);
        part.x += Math.sin(part.life * 9) * 18 * dt;
        part.vx *= Math.exp(-2.5 * dt);
      }
      part.x += part.vx * dt;
      part.y += part.vy * dt;
    }
    // Sorted out after the loop, since removing from a list while walking through it would skip
    // neighbours.
    this.parts = this.parts.filter(({ life }) => life > 0);
    const { player: p, lv } = this.game;
    // The cell under the middle of the player, counted row by row as in `covers`.
    const cell = Math.floor((p.y + p.h / 2) / T) * lv.w + Math.floor((p.x + p.w / 2) / T);
    // Above or below the level the index finds nothing, which counts as outside any region.
    const inside = this.covers[cell] ?? -1;
    // Must come before the loop below: there the value leaves 0, and that is what keeps the secret
    // from being announced again in the next frame.
    if (inside >= 0 && this.regionReveal[inside] === 0) this.game.emit('secret', p.x, p.y);
    // A region once begun goes on opening even when the player has left it, and takes a third of a
    // second. Nothing here closes it again.
    for (const [at, value] of this.regionReveal.entries())
      if (at === inside || value > 0) this.regionReveal[at] = Math.min(1, value + dt * 3);
    // Whoever is carried by a fan leaves a little dust, in about three updates of ten.
    const { fan, onGround } = p;
    if (fan && !onGround && Math.random() < 0.3) this.dust(p.x + 5, p.y + p.h, 1, 0.6, '#d8f0f8');
  }

  // ── The picture ──

  draw(t: number): void {
    const { game, g } = this;
    // The jolt shrinks with `shake`: at 0.25 it is at most 2 dots up or down, at 0.125 at most 1.
    const jolt = game.shake > 0 ? round(((Math.random() - 0.5) * 4 * game.shake) / 0.25) : 0;
    // Whole numbers, so that cells meet without seams and dots stay sharp.
    this.cx = round(game.cam.x);
    this.cy = round(game.cam.y) + jolt;
    // Painted before the pen is moved, because the background works out its own, slower shift.
    this.drawBackground(t, this.cx, this.cy);
    g.save();
    // From here to `restore` all places are those of the level. What is painted later lies in
    // front: water over the player, and the covers over everything, so that creatures and
    // particles in a hidden place don't give it away.
    g.translate(-this.cx, -this.cy);
    this.drawDecor(true, t);
    this.drawTiles(t);
    this.drawDecor(false, t);
    for (const body of game.ents) if (body.alive) this.drawEnt(g, body, t);
    this.drawPlayer(t);
    this.drawWater(t);
    this.drawPits();
    for (const { x, y, life, max, col, size } of this.parts) {
      g.globalAlpha = clamp((life / max) * 1.5);
      fillBox(g, col, round(x), round(y), size, size);
    }
    g.globalAlpha = 1;
    this.drawCovers();
    g.restore();
    // The pack belongs to the edge of the picture and not to the level, so it waits until the pen
    // is back.
    if (game.scroll) this.drawPack(g, t);
  }

  /**
   * The colours of the first and last row of a sky. A missing picture gives undefined and isn't
   * remembered, so it can still be found at a later call.
   */
  skyInfo(key: string): { top: string; bot: string } | undefined {
    const known = this.skyCache.get(key);
    const picture = this.S.raw[key];
    if (known || !picture) return known;
    const { context } = createSurface(1, picture.height, { willReadFrequently: true });
    // Shifted by two, so the surface one dot wide holds the picture's third column.
    context.drawImage(picture, -2, 0);
    const at = (row: number) => `rgb(${context.getImageData(0, row, 1, 1).data.slice(0, 3).join()})`;
    const info = { top: at(0), bot: at(picture.height - 1) };
    this.skyCache.set(key, info);
    return info;
  }

  /** The sky and what lies behind; `lower` is how far the camera stands above the lowest place. */
  drawBackground(t: number, cx: number, cy: number, theme = this.theme, g = this.g, lower = this.above(cy)): void {
    const { raw } = this.S;
    const sky = this.skyInfo(`${theme}1`);
    // The colour lies under the picture and fills what it doesn't cover, or everything when there
    // is none.
    fillBox(g, sky?.top ?? '#223', 0, 0, W, H);
    if (raw[`${theme}1`]) g.drawImage(raw[`${theme}1`]!, 0, 0);
    if (theme === 'meadow')
      for (let cloud = 0; cloud < 5; cloud++) {
        const picture = raw[cloud % 2 ? 'Cloud2' : 'Cloud1'];
        // The way of a cloud is 120 longer than the picture. As it is drawn 100 further left, it
        // runs from −100 to 340 and is wrapped there, mostly out of sight. The doubled remainder
        // keeps `x` positive when the camera has outrun the cloud.
        const wide = W + 120;
        const x = (((cloud * 97 + t * (3 + cloud) - cx * 0.05) % wide) + wide) % wide;
        if (picture) g.drawImage(picture, round(x) - 100, 12 + ((cloud * 37) % 70));
      }
    // Starts at 2 because picture 1 is the sky, so layer 2 takes the first entry of `follows`. A
    // further layer needs an entry there too, or the line that unpacks it throws.
    for (let layer = 2; layer <= layers[theme]; layer++) {
      const picture = raw[`${theme}${layer}`];
      if (!picture) continue;
      const [along, up] = follows[theme][layer - 2]!;
      // At the lowest place the layers lie at 0. A camera 100 dots higher moves a layer with 0.12
      // down by 12.
      const y = round(lower * up);
      // Brings the start to 0 or less, within one width, so copies laid to the right leave no gap:
      // for 500 × 0.2 and a width of 320 it is −420 % 320 = −100.
      const left = -round(((cx * along) % picture.width) + picture.width) % picture.width;
      for (let x = left; x < W; x += picture.width) g.drawImage(picture, x, y);
    }
  }
  /**
   * Never below 0, also when a jolt pushes the camera under the lowest place; without a game it is
   * 0.
   */
  private above(cy: number): number {
    return this.game ? Math.max(0, this.game.lv.h * T - H - cy) : 0;
  }

  /**
   * The cells that the picture touches, cut-off ones included, kept within the level. It is worked
   * out anew from `cx` and `cy` at each reading.
   */
  private get seen(): { left: number; right: number; top: number; bottom: number } {
    const { w, h } = this.game.lv;
    return {
      left: Math.max(0, Math.floor(this.cx / T)),
      right: Math.min(w - 1, Math.floor((this.cx + W) / T)),
      top: Math.max(0, Math.floor(this.cy / T)),
      bottom: Math.min(h - 1, Math.floor((this.cy + H) / T)),
    };
  }
  /**
   * What counts as ground for the choice of edges. Hidden cells do, so the ground beside them
   * shows no edge that would betray them. Below the level all is full, so its last row has no
   * underside.
   */
  private isFull(x: number, y: number): boolean {
    const { lv } = this.game;
    const cell = this.game.at(x, y);
    return y >= lv.h || FILL.includes(cell) || cell === 'X' || cell === '<' || cell === '>';
  }

  private drawTiles(t: number): void {
    const { left, right, top, bottom } = this.seen;
    for (let y = top; y <= bottom; y++)
      for (let x = left; x <= right; x++) {
        const cell = this.game.at(x, y);
        // The wall goes first, as things are painted on it. A hidden cell gets nothing from
        // `drawCell`; its ground comes from `drawCovers`.
        if (this.isIndoors(cell, x, y)) this.drawWall(x, y);
        if (cell !== '.' && cell !== 'X' && cell !== indoors) this.drawCell(cell, x, y, t);
      }
  }
  private isIndoors(cell: string, x: number, y: number): boolean {
    if (cell === indoors) return true;
    if (cell === '.' || cell === '?' || cell === '<' || cell === '>' || FILL.includes(cell)) return false;
    // A thing in a room has its own letter where the room's would be, so one neighbour of the room
    // is enough to give it a wall behind.
    return [this.game.at(x - 1, y), this.game.at(x + 1, y), this.game.at(x, y + 1), this.game.at(x, y - 1)].includes(
      indoors,
    );
  }
  private drawWall(x: number, y: number): void {
    const { g, theme } = this;
    g.drawImage(this.S.tiles[theme], 16, 32, T, T, x * T, y * T, T, T);
    fillBox(g, 'rgba(14,8,28,0.5)', x * T, y * T, T, T);
    // One number decides on furniture, on which piece and on the window, so a room looks the same
    // in each frame.
    const luck = chanceAt(x, y);
    const { high, low } = this.S.furniture[theme];
    const isFree = this.game.at(x, y) === indoors;
    // Divided by its own limit, the number is spread over the list again: 0.06 of 0.12 with four
    // pieces picks number 2. High things hang under a ceiling; low ones need a floor and a cell
    // that holds nothing else.
    if (this.isFull(x, y - 1) && luck < 0.12) g.drawImage(high[Math.floor((luck / 0.12) * high.length)]!, x * T, y * T);
    else if (isFree && this.isFull(x, y + 1) && luck < 0.14)
      g.drawImage(low[Math.floor((luck / 0.14) * low.length)]!, x * T, y * T);
    // A window here and there, with what light there is.
    const isMiddle = this.isFull(x, y - 2) && !this.isFull(x, y - 1) && !this.isFull(x, y + 1);
    // The cell to the left must have missed the limit, so two windows never stand side by side. A
    // window also can't meet furniture, which needs a full cell directly above or below.
    if (!isMiddle || luck > 0.13 || chanceAt(x - 1, y) <= 0.13) return;
    fillBox(g, '#1a1230', x * T + 1, y * T + 2, 14, 12);
    fillBox(g, windowLight[theme], x * T + 2, y * T + 3, 12, 10);
    fillBox(g, '#1a1230', x * T + 7, y * T + 3, 1, 10);
    fillBox(g, '#1a1230', x * T + 2, y * T + 7, 12, 1);
  }
  private ground(x: number, y: number): void {
    const { g, theme } = this;
    const sheet = this.S.tiles[theme];
    const [isLeftOpen, isRightOpen] = [!this.isFull(x - 1, y), !this.isFull(x + 1, y)];
    // Columns of the sheet: 0 has a left edge, 2 a right edge, 3 both and 1 neither.
    const column = isLeftOpen && isRightOpen ? 3 : isLeftOpen ? 0 : isRightOpen ? 2 : 1;
    const isTop = !this.isFull(x, y - 1);
    const isUnder = !this.isFull(x, y + 1) && y + 1 < this.game.lv.h;
    const isDeep = this.isFull(x, y - 2) && this.isFull(x, y - 3);
    // Row 0 is the surface, the two cells below it take row 1, and from the fourth on it is row 2.
    // An underside goes before depth. `isDeep` needn't ask about the cell directly above, since
    // `isTop` has done so.
    const row = isTop ? 0 : isUnder ? 3 : isDeep ? 2 : 1;
    g.drawImage(sheet, column * T, row * T, T, T, x * T, y * T, T, T);
  }
  private drawCell(cell: string, x: number, y: number, t: number): void {
    const { g, game, theme } = this;
    const { props, coins, fish, raw } = this.S;
    const sheet = this.S.tiles[theme];
    const [px, py] = [x * T, y * T];
    // A function, so the set is asked for coins and fish alone. A taken one matches no later case
    // and leaves its cell empty.
    const isTaken = () => game.taken.has(y * game.lv.w + x);
    if (FILL.includes(cell)) this.ground(x, y);
    else if (cell === '?') g.drawImage(sheet, 16, 80, T, T, px, py, T, T);
    else if (cell === '<' || cell === '>') g.drawImage(props.belts[cell][Math.floor(t * 22) % 16]!, px, py);
    else if (cell === '-') {
      // Column 0 is the left end of a plank, 1 its middle, 2 its right end and 3 a plank of a
      // single cell.
      const [isLeft, isRight] = [game.at(x - 1, y) === '-', game.at(x + 1, y) === '-'];
      const column = isLeft && isRight ? 1 : isLeft ? 2 : isRight ? 0 : 3;
      g.drawImage(sheet, column * T, 64, T, T, px, py, T, T);
    } else if (cell === 'c') {
      // No entry means that nobody has stepped on it. With an entry it trembles by a dot and shows
      // a crack; while `gone` is above 0 nothing is painted.
      const entry = game.crumble.get(y * game.lv.w + x);
      if (entry && entry.gone > 0) return;
      const jolt = entry ? round(Math.sin(t * 60 + x)) : 0;
      g.drawImage(sheet, 0, 80, T, T, px + jolt, py, T, T);
      if (entry) g.drawImage(props.crack, px + jolt, py - 3);
    } else if (cell === '^') {
      g.drawImage(edgeOf(props.spikes), px - 1, py - 1);
      g.drawImage(props.spikes, px, py);
    } else if (cell === 'o' && !isTaken()) {
      // The column is part of the sum, so coins in a row turn and bob one after another.
      const frame = Math.floor(t * 9 + x * 0.7) % 6;
      g.drawImage(coins[frame]!, px, py + round(Math.sin(t * 3 + x) * 1.2));
    } else if (cell === 'F' && !isTaken()) {
      const frame = fish[this.fishFrame(t)];
      const bob = Math.sin(t * 2) * 2;
      // The glow swings between 0.15 and 0.55. The opacity must be back at 1 before the fish is
      // painted.
      g.globalAlpha = 0.35 + 0.2 * Math.sin(t * 4);
      fillBox(g, '#c8fdff', px - 4, py - 4 + round(bob), 24, 22);
      g.globalAlpha = 1;
      if (frame) g.drawImage(frame, px - 4, py + round(bob));
    } else if (cell === 'C') {
      // `game.milk` holds the number of one cell, and the bowl there gets flowers behind it.
      if (game.milk === y * game.lv.w + x) drawSprite(g, raw.Flowers ?? props.milk, px + 8, py + 16);
      drawSprite(g, props.milk, px + 8, py + 18);
    } else if (cell === 'E') {
      const door = raw[`${theme}Entrance`];
      if (door) drawSprite(g, door, px + 8, py + 16);
      if (game.def.id.endsWith('van')) this.cages(px - 44, py + 16);
    }
  }
  private fishFrame(t: number): number {
    const at = this.game.def.fish ? fishIds.indexOf(this.game.def.fish) : 0;
    // Two frames for each fish: place 2 in the list at t = 0.3 gives 2 × 2 + 1 = 5. An id that
    // isn't in the list falls back to the first fish.
    return Math.max(0, at) * 2 + (Math.floor(t * 5) % 2);
  }
  /** Those for whom one has come. The lock falls when the van is done for. */
  private cages(x: number, foot: number): void {
    const { g, S, game } = this;
    // Also false when there is no van among the bodies, so the cages are open then.
    const isShut = game.ents.some(({ type, alive, dying }) => type === 'van' && alive && !dying);
    for (const [at, skin] of (['orange', 'white'] as const).entries()) {
      // The player can't sit in a cage as well, so a black cat takes the place of the one with his
      // skin.
      const frames = S.cats[skin === this.skin ? 'black' : skin];
      const place = x + at * 22;
      drawSprite(g, frames.down[Math.floor(game.t * 1.5 + at) % 3]!, place, foot);
      if (isShut) drawSprite(g, S.props.cage, place, foot);
    }
  }

  /** What grows and stands there: behind the way, and a little of it before. */
  private drawDecor(isBehind: boolean, t: number): void {
    const { g, game, theme } = this;
    const { raw, props } = this.S;
    const { left, right, top, bottom } = this.seen;
    const meadowThings = ['Tree1', 'Bush', 'Stones', 'Tree2', 'Trunk', 'Bush', 'Felled', 'Stones'];
    // Looks beyond the picture, six rows down and four columns to each side, because tall or wide
    // things reach into it from there. Row 0 is left out, as the ground needs a look above it.
    for (let y = Math.max(1, top); y <= bottom + 6; y++)
      for (let x = left - 4; x <= right + 4; x++) {
        const isFloor = FILL.includes(game.at(x, y)) && game.at(x, y - 1) === '.' && game.at(x, y - 2) === '.';
        if (!isFloor || y >= game.lv.h) continue;
        const luck = chanceAt(x, y);
        const [px, py] = [x * T + 8, y * T];
        if (!isBehind) {
          // Below 0.12 it is flowers, up to 0.34 grass. The same number picks the strip of the
          // picture: 0.2 starts at dot 18.
          if (theme === 'meadow' && luck < 0.34) {
            const picture = raw[luck < 0.12 ? 'Flowers' : 'Grass'];
            if (picture)
              g.drawImage(
                picture,
                Math.floor(luck * 90) % 32,
                0,
                16,
                picture.height,
                px - 8,
                py - picture.height + 2,
                16,
                picture.height,
              );
          }
          if (theme === 'meadow' && luck > 0.97 && raw.Butterfly)
            g.drawImage(
              raw.Butterfly,
              (Math.floor(t * 9) % 4) * 8,
              0,
              8,
              8,
              px + round(Math.sin(t + x) * 16),
              py - 26 + round(Math.sin(t * 2.3 + x) * 8),
              8,
              8,
            );
          // The pass in front ends here; what follows belongs to the one behind.
          continue;
        }
        // Of neighbours only the luckiest stands there.
        if (luck > 0.2 || [-3, -2, -1, 1, 2, 3].some((dx) => chanceAt(x + dx, y) < luck)) continue;
        // Gives 0 to 7: 0.06 / 0.2 × 8 is 2.4, so kind 2. As the least of seven neighbours wins,
        // low kinds turn up more often than high ones.
        const kind = Math.floor((luck / 0.2) * 8);
        // Large things want room: level ground on both sides.
        const isWide = [-2, -1, 1, 2].every((dx) => this.isFull(x + dx, y) && !this.isFull(x + dx, y - 1));
        if (theme === 'meadow') {
          const picture = raw[meadowThings[kind]!];
          if (picture && isWide) drawSprite(g, picture, px, py + 2);
        } else if (theme === 'mountain') {
          // Stones need no level ground and take kinds 0 to 4, the sign takes 5, and 6 and 7 leave
          // the place empty.
          if (raw.Stones && kind < 5) drawSprite(g, raw.Stones, px, py + 1);
          else if (isWide && kind === 5) drawSprite(g, props.sign, px, py);
        } else if (theme === 'site') {
          const picture = [props.vent, props.boxes[0], props.sign, props.boxes[0]][kind % 4]!;
          drawSprite(g, picture, px, py);
        } else if (isWide) {
          const sign = props.signs[kind % props.signs.length]!;
          // Each sign dims for about 0.2 seconds in every 7; the column shifts the moment, so they
          // don't all go at once.
          const isLit = (t * 0.7 + x) % 5 > 0.15;
          g.globalAlpha = isLit ? 1 : 0.35;
          drawSprite(g, sign, px, py - 22);
          g.globalAlpha = 1;
          fillBox(g, '#0b0a18', px - 1, py - 22, 2, 22);
        }
      }
  }

  private drawWater(t: number): void {
    const { g, game } = this;
    const { left, right, top, bottom } = this.seen;
    const frame = Math.floor(t * 6) % 4;
    for (let y = top; y <= bottom; y++)
      for (let x = left; x <= right; x++) {
        const cell = game.at(x, y);
        if (cell !== '~' && cell !== 'w') continue;
        g.globalAlpha = 0.86;
        // Odd columns are one frame ahead, which keeps the surface from moving as one block.
        if (cell === '~') g.drawImage(this.waterTops[(frame + (x % 2)) % 4]!, x * T, y * T - 1);
        else {
          fillBox(g, (x + y) % 2 ? '#2a78c0' : '#2872b8', x * T, y * T, T, T);
          const { Bubbles } = this.S.raw;
          if (Bubbles && chanceAt(x, y) < 0.12)
            g.drawImage(Bubbles, (Math.floor(t * 4 + x) % 4) * 8, 0, 8, 16, x * T + 4, y * T, 8, 16);
        }
        // Set back for each cell, so that whatever is painted next isn't see-through.
        g.globalAlpha = 1;
      }
  }

  /** Where the level ends below and nothing carries; high enough to be seen over what the cat says. */
  private drawPits(): void {
    const { left, right } = this.seen;
    const { h } = this.game.lv;
    for (let x = left; x <= right; x++) {
      if (this.game.at(x, h - 1) !== '.') continue;
      fillBox(this.g, '#0a0618', x * T, (h - 2) * T, T, 2 * T);
      fillBox(this.g, danger, x * T, (h - 2) * T - 1, T, 1);
    }
  }

  private drawCovers(): void {
    const { left, right, top, bottom } = this.seen;
    const { w } = this.game.lv;
    for (let y = top; y <= bottom; y++)
      for (let x = left; x <= right; x++) {
        const region = this.covers[y * w + x]!;
        if (region < 0 || this.regionReveal[region]! >= 1) continue;
        // Fades as the region opens. Underneath lies what the earlier steps have already painted.
        this.g.globalAlpha = 1 - this.regionReveal[region]!;
        this.ground(x, y);
        // Whoever looks closely sees a crack.
        if (chanceAt(x, y) < 0.2) this.g.drawImage(this.S.props.crack, x * T, y * T);
      }
    this.g.globalAlpha = 1;
  }

  // ── Who is there ──

  private drawEnt(g: Pen, body: Body, t: number): void {
    // Bodies more than 40 dots outside the picture are skipped; the margin leaves room for
    // pictures wider than their body.
    if (body.x + body.w < this.cx - 40 || body.x > this.cx + W + 40) return;
    const { S, theme } = this;
    const { props } = S;
    const [x, foot] = [body.x + body.w / 2, body.y + body.h];
    // Somebody who was hit flickers, ten times a second, but not while dying.
    if (body.hitT > 0 && !body.dying && Math.floor(t * 20) % 2) return;
    // Dying goes before stunned, and both before walking. Steps follow the body's own clock
    // `body.t`, so two of a kind needn't walk in time.
    const creature = (frames: Frames, speed: number, still = false) => {
      const picture = body.dying
        ? frames.up[0]!
        : body.st === 'stun'
          ? frames.down[0]!
          : frameOf(frames, body.dir, still ? 0 : Math.floor(body.t * speed));
      (isDangerous(body) ? drawDangerous : drawSprite)(g, picture, x, foot + 1);
    };
    // The red edge can be mirrored but not turned over or spun, so `sy` and `rot` take effect just
    // on a machine that is harmless at the moment.
    const machine = (picture: Canvas, ...turned: [sx: number, sy: number, rot?: number]) =>
      isDangerous(body) ? drawDangerous(g, picture, x, foot, turned[0]) : drawSprite(g, picture, x, foot, ...turned);
    if (body.type === 'dog') {
      creature(body.angry ? S.angry : S.dog, body.st === 'charge' ? 14 : 6, body.st === 'alert');
      if (body.st === 'alert') this.mark(g, x + body.dir * 6, body.y - 8, '!');
    } else if (body.type === 'hen') creature(S.hen, 6);
    else if (body.type === 'hedgehog') creature(S.hedgehog, 4);
    else if (body.type === 'rat') creature(S.rat, 12);
    else if (body.type === 'bird') creature(S.bird, 9);
    else if (body.type === 'diver') creature(S.diver, body.st === 'dive' ? 0 : 8);
    else if (body.type === 'vacuum') machine(S.vacuum[Math.floor(t * 8) % 2]!, body.dir, body.dying ? -1 : 1);
    else if (body.type === 'drone') machine(S.drone[Math.floor(t * 20) % 3]!, 1, 1, body.dying ? body.t * 4 : 0);
    else if (body.type === 'van') this.drawVan(g, body, t);
    else if (body.type === 'plat') {
      const sheet = S.tiles[theme];
      for (const column of [0, 1, 2])
        g.drawImage(sheet, column * T, 64, T, T, round(body.x) + column * T, round(body.y), T, T);
    } else if (body.type === 'spring') drawSprite(g, props.boxes[body.squash > 0 ? 1 : 0], x, foot);
    else if (body.type === 'dropper')
      g.drawImage(props.dropper, body.x + (body.warn ? round(Math.sin(t * 50)) : 0), body.y);
    else if (body.type === 'brick') {
      fillBox(g, danger, round(body.x), round(body.y), 10, 8);
      fillBox(g, '#b5562e', round(body.x) + 1, round(body.y) + 1, 8, 6);
      fillBox(g, '#d8784a', round(body.x) + 2, round(body.y) + 2, 3, 1);
    } else if (body.type === 'lane') g.drawImage(props.vent, body.x, body.y);
    else if (body.type === 'car') drawSprite(g, S.cars[body.tint]!, x, foot, body.vx > 0 ? 1 : -1);
    else if (body.type === 'tube') {
      const isLit = isTubeLit(this.game, body);
      // In the second half of its phase a lit tube flickers eight times a second, a warning that
      // the phase is running on.
      const isFailing = isLit && tubePhase(this.game, body) > 0.5 && Math.floor(t * 16) % 2 === 0;
      const { off, yellow, blue } = props.tubes;
      g.drawImage(isLit && !isFailing ? (body.ph ? blue : yellow) : off, body.x, body.y);
    } else if (body.type === 'fan') {
      g.drawImage(props.fans[Math.floor(t * 14) % 2]!, body.x, body.y);
      g.globalAlpha = 0.28;
      for (let streak = 0; streak < 5; streak++) {
        // A streak climbs 108 dots in 1.2 seconds and begins again at the fan. The 27 between
        // streaks spreads them over that height.
        const up = (t * 90 + streak * 27 + body.x) % 108;
        fillBox(g, '#ffffff', body.x + 2 + ((streak * 5) % 12), body.y - up, 1, 7);
      }
      g.globalAlpha = 1;
    }
  }
  private drawVan(g: Pen, body: Body, t: number): void {
    const [x, foot] = [body.x + body.w / 2, body.y + body.h];
    const isOut = body.st === 'stun';
    // A running engine shakes the van by one dot; stunned or dying it is still.
    const jolt = isOut || body.dying ? 0 : Math.floor(t * 16) % 2;
    if (isDangerous(body)) drawDangerous(g, this.van, x, foot + 1 - jolt, body.dir);
    else drawSprite(g, this.van, x, foot + 1 - jolt, body.dir, body.dying ? -1 : 1);
    // The places are mirrored with `dir`. The wheel changes every five dots of way, so it stands
    // when the van stands. `& 1` gives 0 or 1 for negative places too, where a remainder could
    // give −1 and find no picture.
    if (!body.dying)
      for (const side of [-20, 16])
        g.drawImage(this.S.props.wheels[Math.floor(body.x / 5) & 1]!, round(x + side * body.dir) - 6, round(foot) - 11);
    // The stars are 2.1 apart, about a third of a circle, on a flat ring 20 wide and 4 high to
    // each side.
    if (isOut)
      for (let star = 0; star < 3; star++)
        this.mark(g, x + Math.cos(t * 5 + star * 2.1) * 20, body.y - 6 + Math.sin(t * 5 + star * 2.1) * 4, '*');
    // How often it still wants to be jumped on.
    if (body.hp < 5 && !body.dying)
      for (let at = 0; at < body.hp; at++) fillBox(g, '#ff4a4a', round(x) - 14 + at * 6, round(body.y) - 12, 4, 3);
  }
  private mark(g: Pen, x: number, y: number, kind: '!' | '*'): void {
    const [px, py] = [round(x), round(y)];
    if (kind === '!') {
      fillBox(g, '#ffffff', px - 1, py, 2, 5);
      fillBox(g, '#e8425a', px - 1, py + 6, 2, 2);
    } else {
      fillBox(g, '#ffe84a', px - 1, py, 3, 1);
      fillBox(g, '#ffe84a', px, py - 1, 1, 3);
    }
  }

  /**
   * The first state that fits is painted and ends the method, so their order is their rank:
   * flickering, dying, wall, idling, and then running or jumping.
   */
  private drawPlayer(t: number): void {
    const { g, game } = this;
    const { player: p, state } = game;
    if (state === 'won') return; // Inside already.
    if (p.invul > 0 && Math.floor(t * 18) % 2 && state === 'play') return;
    const frames = this.S.cats[this.skin];
    const [x, foot] = [p.x + p.w / 2, p.y + p.h + 1];
    if (state === 'dying' || state === 'over') {
      // Spins around the middle, a full turn in about 0.9 seconds.
      drawSprite(g, frames.up[0]!, x, foot, 1, 1, game.stateT * 7);
      return;
    }
    if (p.wall) {
      drawSprite(g, frames.up[Math.floor(t * 5) % 3]!, x + p.wall * 2, foot);
      return;
    }
    if (p.idle > 3.5) {
      // For the first 0.16 of every third second it is frame 1, otherwise 0 and 2 change each
      // second: 6.1 gives 1, 4.2 gives 2 and 5.2 gives 0.
      drawSprite(g, frames.down[p.idle % 3 < 0.16 ? 1 : Math.floor(p.idle) % 2 ? 0 : 2]!, x, foot);
      return;
    }
    // The height is divided by the same number, so 1.25 wide goes with 0.8 high.
    const stretch = p.dashT > 0 ? 1.25 : 1;
    const isMoving = Math.abs(p.vx) > 12;
    // In the air 1 is rising and 2 falling. On the ground a speed of 12 or less counts as
    // standing.
    const frame = !p.onGround ? (p.vy < 0 ? 1 : 2) : isMoving ? Math.floor(t * 11) % 3 : 0;
    if (p.dashT > 0) {
      g.globalAlpha = 0.3;
      // Two faint copies trail 10 and 20 dots behind the dash; they come first, so the cat lies
      // over them.
      for (const back of [10, 20]) drawSprite(g, frameOf(frames, p.face, 1), x - back * p.dashDir, foot);
      g.globalAlpha = 1;
    }
    drawSprite(
      g,
      frameOf(frames, p.face, frame),
      x,
      foot,
      stretch,
      1 / stretch,
      p.onGround ? 0 : clamp(p.vy / 900, -0.2, 0.2) * p.face,
    );
  }

  drawPack(g: Pen, t: number): void {
    const { wolf } = this.S;
    // Asked here too, since the method can be called from outside without the check in `draw`.
    if (!wolf || !this.game.scroll) return;
    const { player: p } = this.game;
    // The pack follows the player's feet as seen in the picture, but its middle stays between 40
    // and 232.
    const height = clamp(round(p.y + p.h - this.cy), 40, 232);
    for (const i of [0, 1, 2]) {
      const picture = frameOf(wolf, 1, Math.floor(10 * t + i) % 3);
      // Three wolves, 22 dots apart in height, the middle one 10 further in; each sways by 3 at
      // its own moment.
      drawDangerous(g, picture, -6 + 10 * (i % 2) + 3 * Math.sin(4 * t + i), height + (i - 1) * 22 + 1);
    }
    // Darkness from the left edge, gone after 30 dots. It is painted over the wolves and so
    // swallows their hind parts.
    const shadow = g.createLinearGradient(0, 0, 30, 0);
    shadow.addColorStop(0, 'rgba(10,6,20,0.9)');
    shadow.addColorStop(1, 'rgba(10,6,20,0)');
    g.globalAlpha = 0.5;
    g.fillStyle = shadow;
    g.fillRect(0, 0, 30, H);
    g.globalAlpha = 1;
  }
}
