/*
 * Runs one level as a simulation in fixed steps. The constructor parses the level, makes bodies of
 * its letters and sets the cat at the start or at the last bowl. update saves up time and calls
 * step, which moves the bodies first, then the cat, then settles what it touches, and last the
 * crumbling cells and the camera. Bodies go first because a rider is carried by the dx they have
 * just made. Lives are lost through hurt and kill, which act in state play alone, and whatever
 * happens is pushed to events, which nothing in this class empties.
 */
import { clamp } from '#lib/numbers.ts';
import { at, type Grid, parseLevel, solids } from '../levels/text.ts';
import { ENT, enemies, fight, isTubeLit } from './bodies.ts';
import {
  type Body,
  type BodyType,
  type Box,
  type Cat,
  type EventType,
  type GameEvent,
  H,
  type Held,
  type Kept,
  type LevelDef,
  nothing,
  PH,
  START_LIVES,
  STEP,
  T,
  W,
} from './records.ts';

export interface GameOptions {
  lives?: number;
  /** Begun before: one comes back to the last bowl. */
  kept?: Kept | undefined;
}
/**
 * shake runs down first, and the cell still bears weight meanwhile; then gone runs down while it
 * is away. The entry is deleted when the cell is back.
 */
interface Crumble {
  shake: number;
  gone: number;
}
/**
 * Taken off right and bottom edges before they are turned into cells, so that a body flush against
 * a border does not count as being in the next cell.
 */
const small = 0.01;
/** How long the cat tumbles before it stands at the last bowl again. */
const dyingFor = 1.1;
const crumbleShakes = 0.5;

/**
 * Defaults for a body from the level; spawn lays its own values over them. x0 and y0 keep the
 * starting place, from which homeOf finds the cell again. keep is true here, while blank sets it
 * to false for bricks and cars.
 */
const plain = (type: BodyType, x: number, y: number, w: number, h: number): Body => ({
  type,
  x,
  y,
  w,
  h,
  x0: x,
  y0: y,
  vx: 0,
  vy: 0,
  alive: true,
  keep: true,
  t: 0,
  hitT: 0,
  squash: 0,
  dying: false,
  deadT: 0,
  onGround: false,
  dx: 0,
  dy: 0,
  hp: 1,
  st: 'walk',
  st_t: 0,
  dir: -1,
  speed: 30,
  angry: false,
  axis: 'h',
  ox: x,
  oy: y,
  a: 0,
  b: 0,
  u: 0,
  d: 1,
  wait: 0,
  span: 0,
  period: 2,
  ph: 0,
  k: 0,
  warn: false,
  bottom: 0,
  next: 0,
  life: 0,
  tint: 0,
});

export class Game {
  readonly def: LevelDef;
  readonly opts: GameOptions;
  readonly lv: Grid;
  /**
   * Level time in seconds. Tubes and droppers take their phase from it, and respawn does not set
   * it back.
   */
  t = 0;
  /**
   * Time given to update that has not yet made up a whole step.
   */
  acc = 0;
  events: GameEvent[] = [];
  ents: Body[] = [];
  /**
   * Keyed by y * width + x, like taken and beaten. A cell without an entry is whole.
   */
  readonly crumble = new Map<number, Crumble>();
  lives: number;
  deaths = 0;
  coins = 0;
  coinsTotal = 0;
  fish = false;
  hasFish = false;
  state: 'play' | 'dying' | 'over' | 'won' = 'play';
  /**
   * Seconds since the state last changed; step reads it to end the dying.
   */
  stateT = 0;
  shake = 0;
  readonly pressed = { jump: false, dash: false };
  /**
   * Jump key of the step before. moveCat tells a fresh press by it, and the height of a bounce or
   * a stomp depends on it.
   */
  inputJumpHeld = false;
  /**
   * x is the left edge of the picture in pixels, to its last value and wait the seconds before it
   * moves. It is null in a level that does not scroll.
   */
  scroll: { speed: number; x: number; to: number; wait: number } | null = null;
  /**
   * tx is the smoothed point ahead of the cat, ay the height of the feet that the picture holds on
   * to.
   */
  cam: { x: number; y: number; tx?: number; ay?: number } = { x: 0, y: 0 };
  /**
   * Set by spawnAll within the constructor. respawn puts a new object here, so a reference held
   * across steps goes stale.
   */
  player!: Cat;
  checkpoint = { x: 0, y: 0 };
  /** Cells whose coin, fish or bowl was taken. */
  readonly taken = new Set<number>();
  /** Where the milk was last drunk. */
  milk = -1;
  /** Where those began who are done for. */
  readonly beaten = new Set<number>();

  constructor(def: LevelDef, opts: GameOptions = {}) {
    this.def = def;
    this.opts = opts;
    this.lv = parseLevel(def);
    // Zero or missing lives mean the usual number.
    this.lives = opts.lives && opts.lives > 0 ? opts.lives : START_LIVES;
    if (def.scroll) {
      // from and to are counted in cells. W is taken off because x is the left edge: the right
      // edge comes to rest at to.
      const { speed, from = 0, to = this.lv.w, delay = 0 } = def.scroll;
      this.scroll = { speed, x: from * T, to: to * T - W, wait: delay };
    }
    // Bodies must exist before takeUp can sort out the beaten ones. takeUp ends in respawn, which
    // snaps the camera itself.
    this.spawnAll();
    if (opts.kept) this.takeUp(opts.kept);
    else this.snapCamera();
  }

  /**
   * Coins and fish are not stored, because takeUp works them out again from the taken cells.
   */
  get kept(): Kept {
    const { lives, milk, taken, beaten } = this;
    return { lives, milk, taken: [...taken], beaten: [...beaten] };
  }
  /** What another release has moved lies where it lies today. */
  private takeUp({ lives, milk, taken, beaten }: Kept): void {
    const { w, tiles } = this.lv;
    this.lives = clamp(lives, 1, START_LIVES);
    for (const cell of taken) {
      // A cell beyond the level reads as empty, and one that no longer holds a coin, fish or bowl
      // is dropped.
      const thing = tiles[cell] ?? '.';
      if (!'oFC'.includes(thing)) continue;
      this.taken.add(cell);
      if (thing === 'o') this.coins++;
      else if (thing === 'F') this.fish = true;
    }
    // milk is -1 when no bowl was found. That matches no cell, and the start of the level remains
    // the checkpoint.
    if (tiles[milk] === 'C') this.drink(milk, milk % w, Math.floor(milk / w));
    for (const cell of beaten) this.beaten.add(cell);
    this.ents = this.ents.filter((body) => !this.beaten.has(this.homeOf(body)));
    this.respawn();
  }
  /** The cell in which the level has somebody. */
  homeOf({ x0, y0, w, h }: Body): number {
    // The lowest row and the middle of the body are used, so its size does not matter: a van 56
    // wide still points at its one letter. In a level 100 cells wide, row 5 and column 12 give
    // 512.
    return Math.floor((y0 + h - 1) / T) * this.lv.w + Math.floor((x0 + w / 2) / T);
  }

  emit(type: EventType, x: number, y: number, more: Partial<GameEvent> = {}): void {
    this.events.push({ type, x, y, ...more });
  }

  // ── Cells ──

  at(x: number, y: number): string {
    return at(this.lv, x, y);
  }
  /**
   * A shaking cell has gone at 0 and therefore still counts as there.
   */
  private isAway(x: number, y: number): boolean {
    return (this.crumble.get(y * this.lv.w + x)?.gone ?? 0) > 0;
  }
  solidAt(x: number, y: number): boolean {
    const cell = this.at(x, y);
    // The belts < and > block like walls; stand gives them their push.
    return solids.includes(cell) || cell === '<' || cell === '>';
  }
  oneWayAt(x: number, y: number): boolean {
    const cell = this.at(x, y);
    return cell === '-' || (cell === 'c' && !this.isAway(x, y));
  }
  topOf({ y, type, squash }: Body): number {
    // For the 0.25 s after a bounce the top of the spring lies 3 lower.
    return type === 'spring' && squash > 0 ? y + 3 : y;
  }

  // ── Who is there ──

  makePlayer(x: number, y: number): Cat {
    return {
      x,
      y,
      w: PH.w,
      h: PH.h,
      vx: 0,
      vy: 0,
      face: 1,
      onGround: false,
      groundCx: undefined,
      groundCy: undefined,
      coyote: 0,
      buffer: 0,
      dashT: 0,
      dashDir: 1,
      dashReady: true,
      dashCool: 0,
      wall: 0,
      wallCoy: 0,
      wallSide: 0,
      wallLock: 0,
      lockDir: 0,
      dropT: 0,
      invul: 0,
      ride: null,
      prevBottom: y + PH.h,
      landV: 0,
      hurtT: 0,
      fan: false,
      idle: 0,
      conv: 0,
    };
  }
  /**
   * step walks through ents while behaviours add to it, so a new brick or car gets its first
   * update in the same step.
   */
  add(body: Body): Body {
    this.ents.push(body);
    return body;
  }

  private spawnAll(): void {
    const { w, h } = this.lv;
    // Coins and fish stay cells and are merely counted here; touch finds them later. Letters that
    // spawn does not know make no body.
    for (let cy = 0; cy < h; cy++)
      for (let cx = 0; cx < w; cx++) {
        const cell = this.at(cx, cy);
        const [x, y] = [cx * T, cy * T];
        if (cell === 'P') this.checkpoint = { x: x + 2, y: y + T - PH.h };
        else if (cell === 'o') this.coinsTotal++;
        else if (cell === 'F') this.hasFish = true;
        else this.spawn(cell, cx, cy, x, y);
      }
    // Made after the loop, because P may stand in any cell. Without a P the cat starts at 0, 0.
    this.player = this.makePlayer(this.checkpoint.x, this.checkpoint.y);
  }
  private spawn(cell: string, cx: number, cy: number, x: number, y: number): void {
    // Puts a body in the middle of its cell with its feet on the lower border; more can overrule
    // the defaults.
    const stand = (type: BodyType, wide: number, high: number, more: Partial<Body> = {}) =>
      this.add(Object.assign(plain(type, x + (T - wide) / 2, y + T - high, wide, high), more));
    // The droppers and lanes further down take their offset from the column, so that neighbours do
    // not act together. A dropper in column 3 gets 15 % 8 / 8 = 0.875 of a round, a lane there 21
    // % 5 * 0.5 = 0.5 s.
    if (cell === 'd') stand('dog', 20, 14, { speed: 26 });
    else if (cell === 'D') stand('dog', 20, 14, { speed: 31, angry: true, hp: 2 });
    else if (cell === 'h') stand('hen', 12, 11, { speed: 18 });
    else if (cell === 'b') stand('bird', 12, 9, { speed: 34 });
    else if (cell === 'v') stand('diver', 13, 10, { speed: 24 });
    else if (cell === 'k') stand('hedgehog', 13, 10, { speed: 15 });
    else if (cell === 'r') stand('rat', 13, 8, { speed: 52 });
    else if (cell === 'u') stand('vacuum', 16, 7, { speed: 38, hp: 2 });
    else if (cell === 'e') stand('drone', 14, 9, { speed: 28 });
    else if (cell === 'V') stand('van', 56, 36, { speed: 58, hp: 5, dir: -1 });
    else if (cell === 'H') this.mover(cx, cy, 'h');
    else if (cell === 'I') this.mover(cx, cy, 'v');
    else if (cell === 's') stand('spring', 16, 9, { bouncy: true });
    else if (cell === 'q')
      this.add(
        Object.assign(plain('dropper', x, y, T, T), {
          period: 2,
          ph: ((cx * 5) % 8) / 8,
          bottom: this.floorBelow(cx, cy),
        }),
      );
    else if (cell === 'L' || cell === 'J')
      this.add(Object.assign(plain('lane', x, y, T, T), { dir: cell === 'L' ? 1 : -1, next: ((cx * 7) % 5) * 0.5 }));
    else if (cell === 'n' || cell === 'm')
      this.add(Object.assign(plain('tube', x, y, T, 6), { period: 3.2, ph: cell === 'n' ? 0 : 0.5, solidTop: true }));
    else if (cell === 'f') this.add(plain('fan', x, y, T, T));
  }
  /**
   * Looks for the first solid cell under a dropper. One-way cells do not stop a brick, and without
   * a floor the lower border of the level is the end.
   */
  private floorBelow(cx: number, cy: number): number {
    let row = cy + 1;
    while (row < this.lv.h && !this.solidAt(cx, row)) row++;
    return row * T;
  }

  /** A platform travels between the stop markers of its row or column. */
  mover(cx: number, cy: number, axis: 'h' | 'v'): Body {
    const { w, h } = this.lv;
    const [from, most] = axis === 'h' ? [cx, w] : [cy, h];
    const isStop = (place: number) => (axis === 'h' ? this.at(place, cy) : this.at(cx, place)) === ':';
    let [a, b] = [0, 0];
    // The search starts one cell away, so a stop that was found is never 0 and 0 can stand for
    // none.
    for (let place = from - 1; place >= 0 && !a; place--) if (isStop(place)) a = place - from;
    for (let place = from + 1; place < most && !b; place++) if (isStop(place)) b = place - from;
    // Without a stop on either side it runs four cells to the right, or four cells up. With one
    // stop, its own cell is the other end.
    if (!a && !b) {
      if (axis === 'h') b = 4;
      else a = -4;
    }
    const [x, y] = [(cx - 1) * T, cy * T];
    // a is zero or negative, and u starts at -a, so that plat's sum of origin, a and u begins at
    // the platform's own place. Stops 3 cells left and 2 right give u 3 and a span of 5 cells.
    const ends = { a: a * T, b: b * T, u: -a * T, span: (b - a) * T };
    return this.add(
      Object.assign(plain('plat', x, y, 48, 8), { axis, ox: x, oy: y, d: 1, speed: 42, solidTop: true, ...ends }),
    );
  }

  // ── Moving ──

  moveX(body: Box, dx: number): -1 | 0 | 1 {
    if (dx === 0) return 0;
    body.x += dx;
    const [top, bottom] = [Math.floor(body.y / T), Math.floor((body.y + body.h - small) / T)];
    // Just the column at the leading edge is asked, so dx has to stay shorter than a cell or a
    // thin wall could be skipped.
    const column = Math.floor((dx > 0 ? body.x + body.w - small : body.x) / T);
    for (let row = top; row <= bottom; row++) {
      if (!this.solidAt(column, row)) continue;
      // Sets the body flush against the wall. The sign returned is the side of the wall, and cling
      // uses it.
      body.x = dx > 0 ? column * T - body.w : (column + 1) * T;
      return dx > 0 ? 1 : -1;
    }
    return 0;
  }

  moveY(
    body: Box & { onGround?: boolean; groundCx?: number | undefined; groundCy?: number | undefined },
    dy: number,
    ignoreOneWay = false,
  ): -1 | 0 | 1 {
    // Cleared on every call and set again on a floor. landOnBodies therefore has to come after
    // this, or standing on a platform would be lost.
    body.onGround = false;
    // Where the feet were before the move decides about one-way cells: they hold if the feet were
    // not more than 0.5 below their top.
    const before = body.y + body.h;
    // A body at rest looks for its floor deeper than the edge of its feet is drawn in.
    const isResting = dy === 0;
    // Feet flush with a floor at 160 would be asked at 159.99, one cell too high; with 0.02 added
    // they are asked at 160.01. If there is no floor, the 0.02 is taken back below.
    body.y += isResting ? 0.02 : dy;
    const [left, right] = [Math.floor(body.x / T), Math.floor((body.x + body.w - small) / T)];
    if (dy >= 0) {
      const row = Math.floor((body.y + body.h - small) / T);
      for (let column = left; column <= right; column++) {
        const isFloor =
          this.solidAt(column, row) || (!ignoreOneWay && this.oneWayAt(column, row) && before <= row * T + 0.5);
        if (!isFloor) continue;
        body.y = row * T - body.h;
        Object.assign(body, { onGround: true, groundCx: column, groundCy: row });
        return 1;
      }
      if (isResting) body.y -= 0.02;
      return 0;
    }
    // On the way up only solid cells stop a body; one-way cells let it through.
    const row = Math.floor(body.y / T);
    for (let column = left; column <= right; column++) {
      if (!this.solidAt(column, row)) continue;
      body.y = (row + 1) * T;
      return -1;
    }
    return 0;
  }

  landOnBodies(p: Cat): void {
    // A rising cat passes through, and so does one that is dropping down on purpose.
    if (p.vy < 0 || p.dropT > 0) return;
    const bottom = p.y + p.h;
    for (const body of this.ents) {
      if (!body.alive || body.dying || !(body.solidTop || body.bouncy)) continue;
      // A tube that goes out lets its rider fall, since the ride is granted anew in each step.
      if (body.type === 'tube' && !isTubeLit(this, body)) continue;
      if (p.x + p.w <= body.x + 1 || p.x >= body.x + body.w - 1) continue;
      const top = this.topOf(body);
      // The feet must start at most 1.5 below the top and end at or below it. With the top at 100,
      // feet going from 101 to 102 land; feet that start at 102 do not.
      if (p.prevBottom > top + 1.5 || bottom < top) continue;
      p.y = top - p.h;
      p.dashReady = true;
      if (body.bouncy) {
        p.vy = -(this.inputJumpHeld ? PH.bounceHeld : PH.bounceV);
        // Without this, a jump pressed just after the bounce would still count as one from the
        // ground.
        p.coyote = 0;
        body.squash = 0.25;
        this.emit('bounce', p.x + p.w / 2, body.y, { who: body.type });
      } else Object.assign(p, { vy: 0, onGround: true, ride: body, groundCx: undefined, groundCy: undefined });
      // The first body that fits in the list wins; the cat rides one at a time.
      return;
    }
  }

  updateCrumble(dt: number): void {
    const { player: p } = this;
    const { w } = this.lv;
    // Deleting the current entry is allowed while a Map is walked through.
    for (const [cell, entry] of this.crumble) {
      const [x, y] = [(cell % w) * T, Math.floor(cell / w) * T];
      if (entry.gone > 0) {
        entry.gone -= dt;
        if (entry.gone > 0) continue;
        // The cell does not come back while the cat overlaps it, but asks again after another 0.2
        // s.
        const isCovered = p.x < x + T && p.x + p.w > x && p.y < y + T && p.y + p.h > y;
        if (isCovered) entry.gone = 0.2;
        else this.crumble.delete(cell);
      } else if (entry.shake > 0) {
        entry.shake -= dt;
        if (entry.shake > 0) continue;
        // From the first touch it holds for half a second and is then away for 3.2 s.
        entry.gone = 3.2;
        this.emit('crumble', x + 8, y + 8);
      }
    }
  }

  hazards(p: Cat): void {
    // The box is 2 narrower on both sides, so a graze at the edge does no harm.
    const [left, right] = [Math.floor((p.x + 2) / T), Math.floor((p.x + p.w - 2) / T)];
    const bottom = p.y + p.h;
    for (let row = Math.floor(p.y / T); row <= Math.floor((bottom - small) / T); row++)
      for (let column = left; column <= right; column++) {
        const cell = this.at(column, row);
        // How far the feet are below the top of this cell. Spikes need more than 8 and ~ more than
        // 7, so feet that are 5 deep are still unharmed; w drowns at once.
        const deep = bottom - row * T;
        if (cell === '^' && deep > 8) this.hurt(column * T + 8, 'spike');
        if (cell === 'w' || (cell === '~' && deep > 7)) {
          this.kill('drown');
          return;
        }
      }
    if (p.y > this.lv.h * T + 24) this.kill('fall');
  }

  hurt(fromX: number, why: string): void {
    const { player: p } = this;
    // Two harms in one step cost one life, because the first sets invul.
    if (p.invul > 0 || this.state !== 'play') return;
    this.lives--;
    // Counts lost lives, by a hit as well as by a fall.
    this.deaths++;
    if (this.lives <= 0) {
      this.endAll(why);
      return;
    }
    // Thrown away from what hurt it, and to the right if both middles are the same.
    const way = p.x + p.w / 2 < fromX ? -1 : 1;
    Object.assign(p, {
      vx: way * PH.hurtVX,
      vy: -PH.hurtVY,
      invul: PH.invul,
      hurtT: 0.32,
      dashT: 0,
      wall: 0,
      onGround: false,
      ride: null,
    });
    this.shake = 0.25;
    this.emit('hurt', p.x + p.w / 2, p.y + p.h / 2, { why });
  }
  private endAll(why: string): void {
    Object.assign(this, { lives: 0, state: 'over', stateT: 0 });
    this.emit('over', this.player.x, this.player.y, { why });
  }

  /**
   * Unlike hurt, this does not ask for invul: water, a fall and the pack take a life even just
   * after a hit.
   */
  kill(why: string): void {
    if (this.state !== 'play') return;
    const { player: p } = this;
    this.lives--;
    this.deaths++;
    // Sent before the end is settled, so the last life gives this event and over as well.
    this.emit(why === 'drown' ? 'drown' : 'die', p.x + p.w / 2, p.y + p.h / 2, { why });
    if (this.lives <= 0) {
      this.endAll(why);
      return;
    }
    Object.assign(this, { state: 'dying', stateT: 0 });
    // The body hops up before it drops, except after a fall, when it is already below the picture.
    Object.assign(p, { vx: 0, vy: why === 'fall' ? 0 : -220 });
  }

  respawn(): void {
    // The new cat looks the way the old one did, and the rest of its state starts afresh. Coins,
    // taken cells and beaten enemies stay as they were.
    const { face } = this.player;
    this.player = Object.assign(this.makePlayer(this.checkpoint.x, this.checkpoint.y), { invul: 1, face });
    Object.assign(this, { state: 'play', stateT: 0 });
    // The picture goes back to 90 left of the checkpoint, kept between its start and its end, and
    // rests for 1.2 s.
    if (this.scroll) {
      const from = (this.def.scroll!.from ?? 0) * T;
      this.scroll.x = clamp(this.checkpoint.x - 90, from, this.scroll.to);
      this.scroll.wait = 1.2;
    }
    // A van still in the fight begins again with full health; a beaten one has hp 0 and is left
    // alone.
    for (const body of this.ents) if (body.type === 'van' && body.hp > 0) this.resetVan(body);
    this.snapCamera();
    this.emit('respawn', this.player.x, this.player.y);
  }
  resetVan(van: Body): void {
    // With hp back at 5 the van also waits again until the cat comes near.
    Object.assign(van, { x: van.x0, y: van.y0, vx: 0, vy: 0, dir: -1, st: 'walk', st_t: 0, hp: 5, hitT: 0 });
  }

  // ── The camera ──

  private get camLimits(): [number, number] {
    // A level smaller than the picture gives 0, so the camera stays in the corner.
    return [Math.max(0, this.lv.w * T - W), Math.max(0, this.lv.h * T - H)];
  }
  updateCamera(dt: number): void {
    const { player: p, cam, scroll, state } = this;
    const bottom = p.y + p.h;
    if (scroll) cam.x = scroll.x;
    else {
      const ahead = p.x + 28 * p.face;
      // Two followers in a row: tx goes slowly to the point ahead, and the camera goes faster to
      // tx. So a quick turn does not jerk the picture. Math.min keeps a long dt from overshooting.
      cam.tx = cam.tx === undefined ? ahead : cam.tx + (ahead - cam.tx) * Math.min(1, 3 * dt);
      cam.x += (cam.tx + p.w / 2 - W / 2 - cam.x) * Math.min(1, 9 * dt);
    }
    const isAnchored = p.onGround || p.wall !== 0 || state !== 'play';
    // The height is taken anew on the ground, on a wall, below the old anchor or more than 150
    // above it. An ordinary jump therefore does not rock the picture.
    if (isAnchored || cam.ay === undefined || bottom > cam.ay || p.y < cam.ay - 150) cam.ay = bottom;
    // The feet are held at 62 per cent of the height, and a fast fall is followed twice as
    // quickly.
    cam.y += (cam.ay - H * 0.62 - cam.y) * Math.min(1, (p.vy > 200 ? 10 : 5) * dt);
    this.clampCamera();
  }
  private clampCamera(): void {
    const [right, bottom] = this.camLimits;
    this.cam.x = clamp(this.cam.x, 0, right);
    this.cam.y = clamp(this.cam.y, 0, bottom);
  }
  snapCamera(): void {
    const { player: p, scroll } = this;
    const ay = p.y + p.h;
    // Sets tx and ay too, so the next updateCamera has nothing to catch up with.
    this.cam = {
      tx: p.x + 28 * p.face,
      ay,
      x: scroll ? scroll.x : p.x + p.w / 2 - W / 2 + 28 * p.face,
      y: ay - H * 0.62,
    };
    this.clampCamera();
  }

  // ── Time ──

  update(dt: number, held: Held = nothing): void {
    // After a long pause no more than a tenth of a second is made up, about twelve steps, instead
    // of a long burst.
    this.acc = Math.min(0.1, this.acc + dt);
    while (this.acc >= STEP) {
      this.acc -= STEP;
      this.step(held);
    }
  }

  /** One hundred and twentieth of a second. */
  step(held: Held): void {
    const dt = STEP;
    const { player: p } = this;
    this.t += dt;
    this.stateT += dt;
    this.shake = Math.max(0, this.shake - dt);
    // Before the cat, so that platforms have their new place and dx when carry asks for them.
    for (const body of this.ents) this.updateEnt(body, dt);
    if (this.ents.some(({ alive, keep }) => !alive && !keep))
      this.ents = this.ents.filter(({ alive, keep }) => alive || keep);
    // touch and hazards need the cat's new place, and touch needs the prevBottom that moveCat
    // stores. In over and won the cat stands still while bodies and camera go on.
    if (this.state === 'play') {
      this.moveCat(p, held, dt);
      this.touch(p);
      this.hazards(p);
      this.stepScroll(dt);
    } else if (this.state === 'dying') {
      // A dying cat falls through floors, since no cells are asked here.
      p.vy += PH.gFall * dt;
      p.y += p.vy * dt;
      if (this.stateT > dyingFor) this.respawn();
    }
    this.updateCrumble(dt);
    this.updateCamera(dt);
  }

  updateEnt(body: Body, dt: number): void {
    body.t += dt;
    body.hitT = Math.max(0, body.hitT - dt);
    body.squash = Math.max(0, body.squash - dt);
    // The timers above still run for a dead body that is kept, but it does nothing more.
    if (!body.alive) return;
    // Beaten bodies fall through the level for 1.2 s without their behaviour; then keep is cleared
    // and step removes them.
    if (body.dying) {
      body.deadT += dt;
      body.vy += PH.gFall * dt;
      body.x += body.vx * dt;
      body.y += body.vy * dt;
      if (body.deadT > 1.2) Object.assign(body, { alive: false, keep: false });
      return;
    }
    // Springs, tubes and fans have no entry in ENT and simply stay where they are.
    ENT[body.type]?.(this, body, dt);
  }

  private stepScroll(dt: number): void {
    const { scroll, player: p } = this;
    if (!scroll) return;
    // While wait runs the picture stands still, but both of its edges already count.
    if (scroll.wait > 0) scroll.wait -= dt;
    else scroll.x = Math.min(scroll.to, scroll.x + scroll.speed * dt);
    // The pack is only a step behind the edge of the picture.
    if (p.x + p.w < scroll.x + 10 && scroll.x < scroll.to) this.kill('pack');
    // The right edge holds the cat back without harm.
    if (p.x + p.w > scroll.x + W) p.x = scroll.x + W - p.w;
  }

  // ── How a cat moves ──

  private moveCat(p: Cat, held: Held, dt: number): void {
    // Just a fresh press counts, so the old key states must be read before the next lines
    // overwrite them. It also makes one press count once when update runs several steps with the
    // same held.
    const wantsJump = held.jump && !this.inputJumpHeld;
    const wantsDash = held.dash && !this.pressed.dash;
    this.inputJumpHeld = held.jump;
    this.pressed.dash = held.dash;
    // landOnBodies and fight compare this with the feet after the move to see from where the cat
    // came.
    p.prevBottom = p.y + p.h;
    // Run down before new values are set, so a timer started in this step keeps its full length.
    for (const timer of ['coyote', 'buffer', 'dashCool', 'wallCoy', 'wallLock', 'dropT', 'invul', 'hurtT'] as const)
      p[timer] = Math.max(0, p[timer] - dt);
    // The press is remembered for a moment, so a jump asked for shortly before landing still
    // happens.
    if (wantsJump) p.buffer = PH.buffer;
    if (p.ride) this.carry(p, p.ride);
    // After a hit there is no steering, and after a wall jump the cat is driven away from the
    // wall. Left and right together give 0.
    const way = p.hurtT > 0 ? 0 : p.wallLock > 0 ? p.lockDir : Number(held.right) - Number(held.left);
    this.accelerate(p, way, dt);
    // A dash begun in the air uses up dashReady until the cat lands, bounces or hits an enemy; one
    // begun on the ground does not.
    if (wantsDash && p.dashReady && p.dashCool === 0 && p.hurtT === 0) {
      Object.assign(p, {
        dashT: PH.dashT,
        dashDir: way || p.face,
        dashReady: p.onGround,
        dashCool: PH.dashCool,
        vy: 0,
        wall: 0,
      });
      this.emit('dash', p.x + p.w / 2, p.y + p.h);
    }
    this.jump(p, held);
    this.fall(p, held, dt);
    // Read after jump, which clears onGround: a cat that has just jumped loses the push of the
    // belt.
    const wasOnGround = p.onGround;
    const speed = p.dashT > 0 ? p.dashDir * PH.dash : p.vx + (wasOnGround ? p.conv : 0);
    const hit = this.moveX(p, speed * dt);
    if (hit) {
      p.vx = 0;
      p.dashT = 0;
    }
    this.cling(p, hit, way);
    // The falling speed is kept because landing sets vy to 0, and the land event needs it.
    const before = p.vy;
    const landed = this.moveY(p, p.vy * dt, p.dropT > 0);
    // The ride is given up in each step and granted again by landOnBodies if the cat still stands
    // there.
    p.ride = null;
    if (landed) {
      p.vy = 0;
      if (landed === 1) this.stand(p);
    }
    this.landOnBodies(p);
    if (p.onGround) {
      p.coyote = PH.coyote;
      p.dashReady = true;
      p.wall = 0;
      // Small drops make no sound of landing; the feet must come down faster than 90.
      if (!wasOnGround && before > 90) {
        p.landV = before;
        this.emit('land', p.x + p.w / 2, p.y + p.h);
      }
    }
    p.dashT = Math.max(0, p.dashT - dt);
    p.idle = p.onGround && way === 0 && !held.jump ? p.idle + dt : 0;
  }

  /** Whoever stands on something goes with it, if there is room. */
  private carry(p: Cat, ride: Body): void {
    if (!ride.alive) {
      p.ride = null;
      return;
    }
    // Goes through moveX, so a wall holds the cat back while the platform moves on.
    this.moveX(p, ride.dx);
    const top = this.topOf(ride) - p.h;
    // If the platform would push the head into a solid cell, the cat keeps its height.
    if (!this.solidAt(Math.floor((p.x + p.w / 2) / T), Math.floor(top / T))) p.y = top;
    p.prevBottom = p.y + p.h;
  }
  private accelerate(p: Cat, way: number, dt: number): void {
    const most = PH.run * way;
    const rate = (p.onGround ? (way === 0 ? PH.friction : PH.accel) : PH.airAccel) * dt;
    // The change is cut to rate on both sides, so vx comes to rest at its goal and does not swing
    // past it.
    p.vx += clamp(most - p.vx, -rate, rate);
    if (way && p.wallLock === 0) p.face = way > 0 ? 1 : -1;
  }
  private jump(p: Cat, held: Held): void {
    if (p.buffer === 0 || p.hurtT > 0) return;
    // Thin is a body that is ridden or a one-way cell. Down and jump together go through these; on
    // solid ground they make an ordinary jump.
    const isOnThin =
      p.onGround && (p.ride !== null || (p.groundCx !== undefined && this.oneWayAt(p.groundCx, p.groundCy!)));
    if (held.down && isOnThin) {
      // For 0.2 s moveY passes over one-way cells and landOnBodies does nothing, which is enough
      // to get clear of the floor.
      Object.assign(p, { dropT: 0.2, buffer: 0, coyote: 0, onGround: false, ride: null });
      return;
    }
    // coyote allows a jump shortly after walking off an edge; it is cleared so that the same edge
    // does not give a second one.
    if (p.onGround || p.coyote > 0) {
      Object.assign(p, { vy: -PH.jump, buffer: 0, coyote: 0, onGround: false, ride: null, dashT: 0 });
      this.emit('jump', p.x + p.w / 2, p.y + p.h);
    } else if (p.wall || p.wallCoy > 0) {
      // wallSide outlasts wall, so a jump just after letting go still knows which way is off.
      const away = p.wallSide > 0 ? -1 : 1;
      Object.assign(p, {
        vy: -PH.wallJumpY,
        vx: away * PH.wallJumpX,
        buffer: 0,
        wall: 0,
        wallCoy: 0,
        wallLock: PH.wallLock,
        lockDir: away,
        face: away,
        dashT: 0,
      });
      this.emit('walljump', p.x + p.w / 2, p.y + p.h);
    }
  }
  private fall(p: Cat, held: Held, dt: number): void {
    // A dash runs level: gravity rests until it is over.
    if (p.dashT > 0) {
      p.vy = 0;
      return;
    }
    // Falling, rising with jump held and rising without it have a gravity each, so the length of
    // the press shapes the jump.
    const g = p.vy >= 0 ? PH.gFall : held.jump ? PH.gHold : PH.gRise;
    // A cat on a wall slides down no faster than PH.slide.
    p.vy = Math.min(p.wall && p.vy > 0 ? PH.slide : PH.fallMost, p.vy + g * dt);
    // The stream is one cell wide and reaches from 4 below the top of the fan to 7 cells above it.
    p.fan = this.ents.some(
      ({ type, alive, x, y }) =>
        type === 'fan' && alive && p.x + p.w > x && p.x < x + T && p.y + p.h <= y + 4 && p.y > y - 7 * T,
    );
    if (p.fan) p.vy = Math.max(-150, p.vy - PH.fan * dt);
  }
  /** Claws hold on rough walls, not on concrete and glass of the town. */
  private cling(p: Cat, hit: number, way: number): void {
    // It needs a wall hit in this step, the key towards that wall, no ground, and no rise faster
    // than 40.
    const isHeld = hit !== 0 && way === hit && !p.onGround && p.vy > -40;
    // wallCoy leaves 0.1 s for a wall jump after the cat has let go.
    if (isHeld) Object.assign(p, { wall: hit, wallSide: hit, wallCoy: 0.1 });
    else if (p.wall && (way !== p.wall || p.onGround || !this.isBeside(p, p.wall))) p.wall = 0;
  }
  private isBeside({ x, y, w, h }: Box, side: number): boolean {
    // Asks the cell 1 beyond the side, at half height, so the hold ends when the middle of the
    // body has passed the end of the wall.
    const column = Math.floor((side > 0 ? x + w + 1 : x - 1) / T);
    return this.solidAt(column, Math.floor((y + h / 2) / T));
  }
  private stand(p: Cat): void {
    // Called right after moveY has found a floor, which has filled in both values. With two cells
    // underfoot, the left one that holds decides about the belt.
    const [cx, cy] = [p.groundCx!, p.groundCy!];
    const cell = this.at(cx, cy);
    p.conv = cell === '>' ? 42 : cell === '<' ? -42 : 0;
    // Each crumbling cell under the feet starts to shake. One that has an entry is left alone, so
    // standing still does not start its time again.
    for (let column = Math.floor(p.x / T); column <= Math.floor((p.x + p.w - small) / T); column++) {
      const key = cy * this.lv.w + column;
      if (this.at(column, cy) === 'c' && !this.crumble.has(key))
        this.crumble.set(key, { shake: crumbleShakes, gone: 0 });
    }
  }

  // ── What lies about ──

  private touch(p: Cat): void {
    const { w } = this.lv;
    for (let row = Math.floor(p.y / T); row <= Math.floor((p.y + p.h - small) / T); row++)
      for (let column = Math.floor(p.x / T); column <= Math.floor((p.x + p.w - small) / T); column++)
        this.take(this.at(column, row), row * w + column, column, row);
    this.smell(p);
    for (const body of this.ents) {
      if (!body.alive || body.dying || !enemies.has(body.type)) continue;
      // The enemy's box is 1 smaller on all sides, so mere contact of the edges is no fight.
      if (p.x < body.x + body.w - 1 && p.x + p.w > body.x + 1 && p.y < body.y + body.h - 1 && p.y + p.h > body.y)
        fight(this, p, body);
    }
  }
  /** Whoever jumps over a bowl has found it all the same. */
  private smell(p: Cat): void {
    // Looks up to three cells down from the middle of the feet and stops at the first floor, so a
    // bowl beneath a platform is not found through it.
    const column = Math.floor((p.x + p.w / 2) / T);
    const foot = Math.floor((p.y + p.h - small) / T);
    for (let row = foot + 1; row <= foot + 3 && !this.solidAt(column, row) && !this.oneWayAt(column, row); row++)
      if (this.at(column, row) === 'C') this.take('C', row * this.lv.w + column, column, row);
  }
  private take(cell: string, key: number, column: number, row: number): void {
    // A taken cell keeps its letter in the level; taken is what stops it from being collected
    // twice.
    if (!'oFCE'.includes(cell) || this.taken.has(key)) return;
    const [x, y] = [column * T + 8, row * T + 8];
    if (cell === 'E') {
      // A van before the door is dealt with first.
      if (this.ents.some(({ type, alive, dying }) => type === 'van' && alive && !dying)) return;
      Object.assign(this, { state: 'won', stateT: 0 });
      this.emit('end', x, y);
      return;
    }
    this.taken.add(key);
    if (cell === 'o') {
      this.coins++;
      this.emit('coin', x, y);
    } else if (cell === 'F') {
      this.fish = true;
      this.emit('fish', x, y);
    } else {
      this.drink(key, column, row);
      this.emit('milk', x, y);
    }
  }
  private drink(cell: number, column: number, row: number): void {
    // The same offset as for P, so the cat stands on the lower border of the cell with the bowl.
    // takeUp calls this as well, without a milk event.
    this.checkpoint = { x: column * T + 2, y: row * T + T - PH.h };
    this.milk = cell;
  }
}
