/*
 * Runs one tile map that is walked in real time: the heroine moves by pixels, objects by whole
 * tiles, and what happens is queued in events for the caller. Building a Field splits the rows of
 * the map into bare tiles and objects, then lays the kept memory over both. What must outlast the
 * Field goes into the shared State: the memory per map, flags, credits and the current place. The
 * list all holds every object, objs those whose conditions hold now, so a change of flags needs
 * refresh() to show. Each step() runs timers, movement, actions, triggers, moving things,
 * followers and weather, in that order.
 */
import { MAPS } from '../tables/maps.ts';
import { parseCond, test } from './conditions.ts';
import { addSuspicion, COVERS } from './cover.ts';
import {
  ANG,
  BLOCKS_SIGHT,
  COMPASS,
  DIRV,
  DRIFT,
  type FieldEvent,
  type FieldInput,
  type FieldObject,
  type Follower,
  type FollowerDef,
  JUMP,
  type MapDef,
  MOBILE,
  NOISE,
  type ObjectDef,
  PACE,
  SOLID,
  TILES,
  TS,
} from './field-types.ts';
import { forceTarget, pull, push, sense } from './powers.ts';
import type { Direction, FieldMemory, State } from './state.ts';
import { initEnemy, stepEnemy } from './stealth.ts';

/** The objects that stand in somebody's way. */
const solidTypes: ReadonlySet<string> = new Set([
  'crate',
  'npc',
  'lever',
  'brace',
  'fragile',
  'end',
  'cocoon',
  'drift',
]);
/**
 * A type without an entry here gets no prompt, even if its object brings its own verb. Gates are
 * left out because verb() decides about them separately.
 */
const verbs: Readonly<Partial<Record<string, string>>> = {
  npc: 'Поговорить',
  lever: 'Потянуть',
  end: 'Войти',
  cocoon: 'Танец вессила',
  repair: 'Починить',
};

interface Weather {
  /**
   * The phases follow each other in a ring, and t is the time left in the present one. Heat stays
   * between 0 and 1; burn collects damage until it makes a whole point.
   */
  phase: 'calm' | 'warn' | 'blow';
  t: number;
  heat: number;
  burn: number;
}

const asDef = (one: string | FollowerDef): FollowerDef => (typeof one === 'string' ? { look: one } : one);

/** A map that one walks. */
export class Field {
  readonly S: State;
  readonly id: string;
  readonly def: MapDef;
  readonly w: number;
  readonly h: number;
  private readonly tiles: string[][];
  readonly all: FieldObject[] = [];
  /** Those that are there now. */
  objs: FieldObject[] = [];
  followers: Follower[] = [];
  /**
   * Newest point first. Followers are placed on these points, so they go only where she has been.
   */
  trail: { x: number; y: number }[] = [];
  /**
   * Only appended to here; whoever reads the events has to empty the list.
   */
  events: FieldEvent[] = [];
  storm: Weather | null;
  senseCool = 0;
  senseShow = 0;
  /**
   * Seconds since the last use of force, counting up. It starts well above the 0.5 that forbidden
   * asks for, so entering a map does not count as using force.
   */
  wave = 9;
  /** Seconds for which nobody may begin a fight after the last one. */
  truce = 0;
  /**
   * Pixels per second, fixed at take-off by jump() and used by fly() until the jump is over.
   */
  private leap = { vx: 0, vy: 0 };
  /** Where she stands once a guard has let go of her sleeve. */
  ledTo: { x: number; y: number } | undefined;
  /**
   * In pixels: x is the middle of her body and y the edge just below her feet, which is why the
   * tile lookups subtract a little from y.
   */
  readonly p: { x: number; y: number; dir: Direction; sneak: boolean; jump: number; moving: boolean; anim: number };
  prompt: { verb?: string; push?: boolean; pull?: boolean } = {};

  /**
   * The order matters: add() needs S, id and the memory, filled tiles need the finished grid, and
   * refresh() needs p to place followers.
   */
  constructor(S: State, id: string, _rules: null, at: { x: number; y: number; dir: Direction }) {
    const def = MAPS[id];
    if (!def) throw new Error(`no map ${id}`);
    this.S = S;
    this.id = id;
    this.def = def;
    this.h = def.rows.length;
    this.w = Math.max(...def.rows.map((row) => row.length));
    // Drawn where an object stood in the rows, since the tile under it is not written there.
    const ground = def.theme === 'wood' || def.theme.endsWith('garden') ? TILES.grass : TILES.floor;
    this.tiles = def.rows.map((row, y) =>
      Array.from({ length: this.w }, (_, x) => {
        // Rows may differ in length; a short one is filled up with void to the width of the
        // longest.
        const sign = row[x] ?? TILES.void;
        const object = def.at[sign];
        if (!object) return sign;
        this.add(object, x, y);
        // A bridge keeps a tile of its own, so that tileSolid() can ask whether it is down. Other
        // objects leave plain ground behind and block through objSolid() alone.
        return object.type === 'bridge' ? TILES.bridge : ground;
      }),
    );
    // Filled tiles are kept by position and must be laid again each time the map is built, because
    // the rows in the table still show the old tile.
    for (const [x, y] of this.mem(id).filled) this.setTile(x, y, TILES.filled);
    const { storm } = def;
    this.storm = storm ? { phase: 'calm', t: storm.calm, heat: 0, burn: 0 } : null;
    this.p = { ...at, sneak: false, jump: 0, moving: false, anim: 0 };
    this.refresh();
    this.keepPlace();
  }

  private add(def: ObjectDef, x: number, y: number): void {
    // What was remembered wins over the table, field by field: a crate that was moved keeps its
    // place, while an untouched lever starts as the table says.
    const kept = this.mem(this.id).objs[def.id];
    // A copy, so that moving or switching the object does not change the shared table.
    const object = {
      ...def,
      x: kept?.x ?? x,
      y: kept?.y ?? y,
      on: kept?.on ?? def.on ?? false,
      sign: 1,
      k: 0,
      t: DRIFT,
      calm: 0,
      lookT: 0,
    } as FieldObject;
    if (def.type === 'enemy') initEnemy(object);
    this.all.push(object);
  }

  // ── Memory ──

  mem(id = this.id): FieldMemory {
    this.S.maps[id] ??= { objs: {}, beat: [], sensed: {}, taken: [], filled: [] };
    return this.S.maps[id];
  }

  remember(id: string, changes: FieldMemory['objs'][string]): void {
    const { objs } = this.mem();
    // Merged with what is known, so remembering that something is on does not lose where it
    // stands.
    objs[id] = { ...objs[id], ...changes };
  }

  present(object: FieldObject): boolean {
    const memory = this.mem();
    if (memory.objs[object.id]?.gone || (object.type === 'enemy' && memory.beat.includes(object.id))) return false;
    if (!object.cond) return true;
    // Parsed once and kept on the object, since sync() asks this of every object at each refresh.
    object.condParsed ??= parseCond(object.cond);
    return test(this.S, object.condParsed);
  }

  sync(): void {
    this.objs = this.all.filter((object) => this.present(object));
  }

  /**
   * Call it after anything that may change a condition. It rebuilds objs first, because placing a
   * new follower tests for obstacles.
   */
  refresh(): void {
    if (this.ledTo) {
      Object.assign(this.p, this.ledTo);
      // The old trail leads to where she stood before; followers would be set back onto it.
      this.trail = [];
      this.ledTo = undefined;
    }
    this.sync();
    const { followers, follower } = this.def;
    const wanted = (followers ?? (follower ? [follower] : []))
      .map(asDef)
      .filter(({ flag, cond }) => (!flag || this.S.flags[flag]) && (!cond || test(this.S, parseCond(cond))));
    // Whoever was already there is kept with place and animation; only a new key is spawned. The
    // key is the id, or the look when there is none.
    this.followers = wanted.map(({ look, id }) => {
      const key = id ?? look;
      return this.followers.find((one) => one.key === key) ?? { ...this.spawnFollower(look), key };
    });
  }

  // ── Tiles ──

  tile = (x: number, y: number): string => this.tiles[y]?.[x] ?? TILES.void;
  setTile(x: number, y: number, tile: string): void {
    if (this.tiles[y]?.[x] !== undefined) this.tiles[y]![x] = tile;
  }
  /**
   * One answer for the whole map: a single lowered bridge opens every bridge tile. It asks all, so
   * a bridge whose condition fails at present still counts.
   */
  get bridgeDown(): boolean {
    return this.all.some((object) => object.type === 'bridge' && object.on);
  }
  tileSolid(x: number, y: number): boolean {
    const tile = this.tile(x, y);
    return SOLID.has(tile) || (tile === TILES.bridge && !this.bridgeDown);
  }
  sightBlocked(x: number, y: number): boolean {
    // A closed gate hides what is behind it, though its tile is ordinary ground.
    return (
      BLOCKS_SIGHT.has(this.tile(x, y)) ||
      this.objs.some((one) => one.x === x && one.y === y && one.type === 'gate' && !one.on)
    );
  }

  objSolid({ type, on, hidden, solid }: FieldObject): boolean {
    if (type === 'fragile' && hidden) return true;
    // For these two only the switch counts; a solid mark in the table has no effect.
    if (type === 'bridge' || type === 'gate') return !on;
    return solidTypes.has(type) || Boolean(solid);
  }

  /**
   * Passes over the types in MOBILE, so whoever needs those has to search objs. With several on
   * one tile the first accepted in list order is returned.
   */
  objAt(x: number, y: number, accepts: (object: FieldObject) => boolean = () => true): FieldObject | undefined {
    return this.objs.find((one) => !MOBILE.has(one.type) && one.x === x && one.y === y && accepts(one));
  }

  walkable(x: number, y: number): boolean {
    return !this.tileSolid(x, y) && !this.objAt(x, y, (object) => this.objSolid(object));
  }

  /**
   * The tiles touched by a body 10 pixels wide and 6 high. At x = 21 it covers the pixels 16 to
   * 25; the last pixel is counted, not the edge after it, so standing flush with a tile does not
   * touch it.
   */
  bodySpan(x: number, y: number) {
    return {
      left: Math.floor((x - 5) / TS),
      right: Math.floor((x + 4) / TS),
      top: Math.floor((y - 6) / TS),
      bottom: Math.floor((y - 1) / TS),
    };
  }

  private covers(x: number, y: number): boolean {
    const span = this.bodySpan(this.p.x, this.p.y);
    return x >= span.left && x <= span.right && y >= span.top && y <= span.bottom;
  }
  isUnderBody = (x: number, y: number): boolean => this.covers(x, y);

  blocked(x: number, y: number): boolean {
    const { left, right, top, bottom } = this.bodySpan(x, y);
    for (let row = top; row <= bottom; row++) {
      for (let column = left; column <= right; column++) {
        if (!this.walkable(column, row)) return true;
        // Asked of objs directly, so a drift stops her whether or not objAt() passes over it.
        if (this.objs.some((one) => one.type === 'drift' && one.x === column && one.y === row)) return true;
      }
    }
    return false;
  }

  get playerTile(): readonly [number, number] {
    return [Math.floor(this.p.x / TS), Math.floor((this.p.y - 1) / TS)];
  }

  /**
   * Measured from the middle of the body, 3 pixels above the feet, in the direction she faces.
   */
  ahead(pixels: number): readonly [number, number] {
    const [dx, dy] = DIRV[this.p.dir];
    return [Math.floor((this.p.x + dx * pixels) / TS), Math.floor((this.p.y - 3 + dy * pixels) / TS)];
  }

  /** Whether somebody here stops whoever he sees. */
  get isWatched(): boolean {
    return this.objs.some(({ type, watch }) => type === 'enemy' && watch);
  }
  get sheltered(): boolean {
    return this.tile(...this.playerTile) === TILES.roof;
  }

  // ── A step ──

  step(seconds: number, input: FieldInput): void {
    this.truce = Math.max(0, this.truce - seconds);
    this.senseCool = Math.max(0, this.senseCool - seconds);
    this.senseShow = Math.max(0, this.senseShow - seconds);
    this.wave += seconds;
    const { p } = this;
    p.sneak = input.sneak;
    // In the air the direction keys do nothing; the flight runs to its end first.
    if (p.jump > 0) this.fly(seconds);
    else this.walk(seconds, input.dx, input.dy);
    // Actions come after the movement, so they meet what is before her at her new place.
    if (input.interact) this.interact();
    if (input.sense && !this.def.powerless) sense(this);
    if (input.push && !this.def.powerless) push(this);
    if (input.pull && !this.def.powerless) pull(this);
    this.triggers();
    // sync() and takeOff() replace objs instead of changing it, so a refresh set off in here
    // leaves the loop on the list it began with.
    for (const object of this.objs) {
      if (object.type === 'drift') this.drift(object, seconds);
      if (object.type === 'enemy') stepEnemy(this, object, seconds);
    }
    this.moveFollower(seconds);
    this.weather(seconds);
    this.look();
    this.keepPlace();
  }

  private keepPlace(): void {
    const { dir } = this.p;
    // While she waits to be led away, the place she will be led to is saved, not the one where she
    // was caught.
    const { x, y } = this.ledTo ?? this.p;
    this.S.field = { map: this.id, x: Math.round(x * 10) / 10, y: Math.round(y * 10) / 10, dir };
  }

  private walk(seconds: number, dx: number, dy: number): void {
    const { p } = this;
    p.moving = false;
    if (!dx && !dy) return;
    // On a diagonal she keeps the axis she faces: facing left and pressing right and down turns
    // her right, facing up with the same keys turns her down.
    if (dx && (!dy || p.dir === 'left' || p.dir === 'right')) p.dir = dx > 0 ? 'right' : 'left';
    else p.dir = dy > 0 ? 'down' : 'up';
    // A diagonal is scaled by 0.71 on both axes, so it is no faster than a straight way.
    const pace = (p.sneak ? PACE.sneak : PACE.walk) * seconds * (dx && dy ? Math.SQRT1_2 : 1);
    const before = { x: p.x, y: p.y };
    // The axes are tried one after the other, so a wall stops one of them and she slides along it
    // with the other. Slipping is only for a straight push.
    if (!this.blocked(p.x + dx * pace, p.y)) p.x += dx * pace;
    else if (!dy) this.slip(pace, 'y');
    if (!this.blocked(p.x, p.y + dy * pace)) p.y += dy * pace;
    else if (!dx) this.slip(pace, 'x');
    const way = Math.hypot(p.x - before.x, p.y - before.y);
    // Measured by the way really made: pushing against a wall neither animates her nor makes
    // noise.
    p.moving = way > 0.01;
    if (!p.moving) return;
    p.anim += way;
    this.trail.unshift({ x: p.x, y: p.y });
    this.trail.length = Math.min(this.trail.length, 160);
  }

  /** Whoever brushes a corner is led around it; whoever stands right before somebody or something wants to be there. */
  private slip(pace: number, axis: 'x' | 'y'): void {
    const { p } = this;
    const [dx, dy] = DIRV[p.dir];
    const [x, y] = this.playerTile;
    if (this.objAt(x + dx, y + dy, (one) => this.objSolid(one))) return;
    // The nearest free offset wins, up to 11 pixels to either side, and the spot 2 pixels further
    // on must be free too. She moves by one pace at most, so a wide offset takes several steps.
    for (let off = 1; off <= 11; off++) {
      for (const side of [-1, 1]) {
        const at = { x: p.x, y: p.y };
        at[axis] += side * off;
        if (this.blocked(at.x, at.y) || this.blocked(at.x + dx * 2, at.y + dy * 2)) continue;
        p[axis] += side * Math.min(pace, off);
        return;
      }
    }
  }

  /** Where she comes down when she jumps now: behind one low thing. */
  private get landing(): readonly [number, number] | undefined {
    const [x, y] = this.ahead(14);
    const [dx, dy] = DIRV[this.p.dir];
    const isLow = this.tile(x, y) === TILES.low && this.walkable(x + dx, y + dy);
    return isLow ? [x + dx, y + dy] : undefined;
  }

  private jump([x, y]: readonly [number, number]): void {
    const { p } = this;
    // The speed is chosen so that the flight ends at this point after exactly JUMP seconds.
    const to = { x: x * TS + 8, y: y * TS + 12 };
    p.jump = JUMP;
    this.leap = { vx: (to.x - p.x) / JUMP, vy: (to.y - p.y) / JUMP };
  }

  private fly(seconds: number): void {
    const { p, leap } = this;
    // No more than what is left of the jump, so a long last frame does not carry her past the
    // landing. Nothing is tested on the way, since landing has already checked the end.
    const time = Math.min(seconds, p.jump);
    p.x += leap.vx * time;
    p.y += leap.vy * time;
    p.jump = Math.max(0, p.jump - seconds);
    p.moving = false;
    this.trail.unshift({ x: p.x, y: p.y });
  }

  /** How far she is heard now. */
  get noise(): number {
    if (!this.p.moving) return 0;
    return this.p.sneak ? NOISE.sneak : NOISE.walk;
  }

  // ── Objects ──

  visible(object: FieldObject): boolean {
    return !object.hidden || Boolean(this.mem().sensed[object.id]);
  }

  /**
   * Undefined means that the object cannot be used now, and target() then looks past it.
   */
  verb(object: FieldObject): string | undefined {
    const { type, verb, key, on, id } = object;
    if (!this.visible(object)) return undefined;
    // Only a closed gate with a key can be used by hand; the others wait for a lever or the like.
    if (type === 'gate') return key && !on ? (verb ?? 'Открыть') : undefined;
    if (type === 'cocoon' && this.S.flags[`danced_${this.id}`]) return undefined;
    if (type === 'repair' && this.mem().taken.includes(id)) return undefined;
    return verbs[type] && (verb ?? verbs[type]);
  }

  target(): FieldObject | null {
    const accepts = (object: FieldObject) => this.verb(object) !== undefined;
    // What is before her comes first, then what lies on her own tile.
    return this.objAt(...this.ahead(14), accepts) ?? this.objAt(...this.playerTile, accepts) ?? null;
  }

  private look(): void {
    const object = this.target();
    // The jump is offered only without a target, the same order in which interact() chooses.
    const verb = object ? this.verb(object) : this.landing ? 'Перепрыгнуть' : undefined;
    const kinds = this.def.powerless ? [] : this.forceVerbs(forceTarget(this));
    this.prompt = { ...(verb && { verb }), push: kinds.includes('push'), pull: kinds.includes('pull') };
  }

  private interact(): void {
    const object = this.target();
    const { landing } = this;
    if (!object && landing) this.jump(landing);
    if (!object) return;
    const { type, id, label, key } = object;
    if (type === 'repair') this.fixed(id);
    else if (type === 'cocoon') this.events.push({ type: 'dance' });
    else if (type === 'lever') this.pullLever(object);
    else if (type === 'gate') {
      // The key is the name of a flag, so nothing is used up by opening.
      if (key && !this.S.flags[key]) this.events.push({ type: 'note', text: `${object.name ?? 'Дверь'}: заперто` });
      else this.open(object);
    } else if (label) this.events.push({ type: 'scene', label, obj: id });
  }

  /** A lever moves whatever it belongs to, back and forth. */
  pullLever(lever: FieldObject): void {
    lever.on = !lever.on;
    this.remember(lever.id, { on: lever.on });
    // The flag is set before anything opens, because open() refreshes and the conditions should
    // already see it.
    if (lever.flag) this.S.flags[lever.flag] = lever.on;
    this.openAll(lever.opens, lever.on);
  }

  /**
   * Also closes, with isOpen false; the event is called open either way.
   */
  open(object: FieldObject, isOpen = true): void {
    object.on = isOpen;
    this.remember(object.id, { on: isOpen });
    this.events.push({ type: 'open', obj: object.id });
    this.refresh();
  }

  openAll(ids: string | undefined, isOpen = true): void {
    for (const id of ids?.split(' ') ?? []) {
      // Searched in all, so something not present yet can be opened in advance. Unknown ids are
      // passed over.
      const object = this.all.find((one) => one.id === id);
      if (object) this.open(object, isOpen);
    }
  }

  /** It is no longer there, today and tomorrow. */
  takeOff(object: FieldObject): void {
    this.remember(object.id, { gone: true });
    this.objs = this.objs.filter((one) => one !== object);
  }

  triggers(): void {
    const [x, y] = this.playerTile;
    const trigger = this.objAt(x, y, ({ type }) => type === 'trigger');
    if (!trigger) return;
    // Taken off before its flag and scene, so it fires once and standing on the tile does not
    // repeat it.
    this.takeOff(trigger);
    if (trigger.flag) this.S.flags[trigger.flag] = true;
    if (!trigger.label) return;
    this.events.push({ type: 'scene', label: trigger.label, obj: trigger.id });
  }

  /**
   * Answers true only the first time. A wrong id or a finished repair changes nothing, so the pay
   * cannot be had twice.
   */
  fixed(id: string): boolean {
    const object = this.all.find((one) => one.id === id);
    const { taken } = this.mem();
    if (object?.type !== 'repair' || taken.includes(id)) return false;
    taken.push(id);
    if (object.flag) this.S.flags[object.flag] = true;
    const pay = object.pay ?? 0;
    this.S.credits += pay;
    this.events.push({ type: 'lines', lines: object.done ?? [], name: object.name ?? '', obj: id, pay });
    const cover = this.coverActive;
    // Under a cover, honest work lowers suspicion by the duty value of that cover.
    if (cover) {
      this.events.push({ type: 'cover', add: -cover.duty, why: 'duty', obj: id });
      addSuspicion(this.S, -cover.duty, 'duty');
    }
    this.refresh();
    return true;
  }

  // ── Followers ──

  spawnFollower(look: string): Follower {
    const { x, y } = this.p;
    const start = { x, y: y + 1 };
    // The first free side, 18 pixels away, which is also the distance moveFollower() keeps. If all
    // are taken, the follower starts almost on her own spot.
    const free = [
      [0, 18],
      [0, -18],
      [18, 0],
      [-18, 0],
    ].find(([dx, dy]) => !this.blocked(x + dx!, y + dy!));
    const at = free ? { x: x + free[0]!, y: y + free[1]! } : start;
    // Gives behind() a point to find before she has taken a step.
    if (this.trail.length === 0) this.trail.push({ x: at.x, y: at.y });
    return { look, key: look, ...at, dir: 'up', frame: 'idle0', anim: 0 };
  }

  /**
   * Adds up the trail from her backwards and returns the first point at least that far along it,
   * or undefined while the trail is too short.
   */
  private behind(distance: number): { x: number; y: number } | undefined {
    let last: { x: number; y: number } = this.p;
    let way = 0;
    for (const point of this.trail) {
      way += Math.hypot(point.x - last.x, point.y - last.y);
      if (way >= distance) return point;
      last = point;
    }
    return undefined;
  }

  moveFollower(seconds: number): void {
    for (const [at, follower] of this.followers.entries()) {
      follower.anim += seconds;
      const goal = this.behind(18 * (at + 1));
      const [dx, dy] = goal ? [goal.x - follower.x, goal.y - follower.y] : [0, 0];
      if (!goal || Math.hypot(dx, dy) <= 0.5) {
        follower.frame = `idle${Math.floor(follower.anim / 0.6) % 2}`;
        continue;
      }
      if (Math.abs(dx) > Math.abs(dy)) follower.dir = dx > 0 ? 'right' : 'left';
      else follower.dir = dy > 0 ? 'down' : 'up';
      // Set straight onto the trail point, without a collision test, since she has walked there
      // herself. The first keeps 18 pixels of trail, the second 36.
      Object.assign(follower, { x: goal.x, y: goal.y, frame: `walk${Math.floor(follower.anim * 8) % 4}` });
    }
  }

  // ── Things that move by themselves ──

  driftFree(object: FieldObject, x: number, y: number): boolean {
    // A drift does not move onto her; it has to turn instead.
    if (this.covers(x, y)) return false;
    // Pits stop walkers but not drifts.
    if (this.tileSolid(x, y) && this.tile(x, y) !== TILES.pit) return false;
    return !this.objAt(x, y, (one) => one !== object && this.objSolid(one));
  }

  drift(object: FieldObject, seconds: number): void {
    object.t -= seconds;
    if (object.t > 0) return;
    // Added, not set, so time overrun by one frame is taken off the next wait.
    object.t += DRIFT;
    const { lane = 'E0' } = object;
    const [dx, dy] = DIRV[COMPASS[lane[0]!]!];
    const count = Number(lane.slice(1));
    // k counts the tiles from the start. With a count of 2 it runs 0, 1, 2, 1, 0 and turns at both
    // ends.
    if (object.sign > 0 ? object.k >= count : object.k <= 0) object.sign = object.sign > 0 ? -1 : 1;
    const [x, y] = [object.x + dx * object.sign, object.y + dy * object.sign];
    if (!this.driftFree(object, x, y)) {
      // Blocked: it turns and waits for its next turn. k stays as it is, so the ends of the lane
      // do not shift.
      object.sign = object.sign > 0 ? -1 : 1;
      return;
    }
    Object.assign(object, { x, y, k: object.k + object.sign });
  }

  weather(seconds: number): void {
    const { storm } = this;
    const rule = this.def.storm;
    if (!storm || !rule) return;
    storm.t -= seconds;
    if (storm.t <= 0) {
      storm.phase = ({ calm: 'warn', warn: 'blow', blow: 'calm' } as const)[storm.phase];
      // The overrun is carried into the next phase, whose length comes from the map.
      storm.t += rule[storm.phase];
      this.events.push({ type: 'storm', phase: storm.phase });
    }
    // Under a roof she cools even while it blows, twice as fast as she heats up.
    if (storm.phase !== 'blow' || this.sheltered) {
      storm.heat = Math.max(0, storm.heat - 2 * seconds);
      return;
    }
    storm.heat = Math.min(1, storm.heat + seconds);
    const heroine = this.S.party.find(({ id }) => id === 'ciriel');
    if (!heroine) return;
    storm.burn += rule.hpPerSec * seconds;
    if (storm.burn < 1) return;
    // Only whole points are taken and the rest is kept. At 2 points a second and steps of 0.25,
    // burn grows by 0.5 and every second step costs one point.
    const whole = Math.floor(storm.burn);
    storm.burn -= whole;
    // The storm leaves her at least one point.
    heroine.hp = Math.max(1, heroine.hp - whole);
    this.events.push({ type: 'scorch', hp: heroine.hp });
  }

  /** What one is here for now. */
  get goal(): string {
    // The first entry that holds wins, so the order in the table is the order of importance, and
    // one without a condition serves as the fallback.
    return this.def.goals?.find(([cond]) => !cond || test(this.S, parseCond(cond)))?.[1] ?? '';
  }

  // ── Covers ──

  get coverActive(): { duty: number; seen: number } | undefined {
    return this.S.cover ? COVERS[this.S.cover.id] : undefined;
  }
  /** A lamp-mender does not creep, and needs no force to do her work. */
  get forbidden(): boolean {
    return this.p.sneak || this.wave < 0.5;
  }

  forceVerbs(object: FieldObject | undefined): string[] {
    if (!object) return [];
    // A bridge offers only the way that changes it: push when it is on, pull when it is off.
    if (object.type === 'bridge') return [object.on ? 'push' : 'pull'];
    const known: Readonly<Record<string, string[]>> = {
      crate: ['push', 'pull'],
      lever: ['push', 'pull'],
      brace: ['push'],
      fragile: ['push'],
      grab: ['pull'],
    };
    return known[object.type] ?? [];
  }

  /**
   * Breadth-first search in four directions, so the way has the fewest steps. It includes both
   * ends and is null when nothing leads there.
   */
  path(
    from: readonly [number, number],
    to: readonly [number, number],
    isShunned?: (x: number, y: number) => boolean,
  ): (readonly [number, number])[] | null {
    // One number per tile, good only for x within the width: at width 10, both (3, 2) and (13, 1)
    // would give 23. Hence the check of x before a key is looked up.
    const key = ([x, y]: readonly [number, number]) => y * this.w + x;
    const before = new Map<number, readonly [number, number] | null>([[key(from), null]]);
    const queue = [from];
    // The loop also reaches what is pushed while it runs, which makes the array a queue.
    for (const at of queue) {
      if (at[0] === to[0] && at[1] === to[1]) {
        const way = [at];
        for (let back = before.get(key(at)); back; back = before.get(key(back))) way.unshift(back);
        return way;
      }
      for (const [dx, dy] of [DIRV.right, DIRV.left, DIRV.down, DIRV.up]) {
        const next = [at[0] + dx, at[1] + dy] as const;
        if (next[0] < 0 || next[0] >= this.w || before.has(key(next)) || !this.walkable(...next)) continue;
        if (isShunned?.(...next)) continue;
        before.set(key(next), at);
        queue.push(next);
      }
    }
    return null;
  }

  /** After a fight. */
  resolve(id: string, _won: 'won'): void {
    const { beat } = this.mem();
    // Listed before the refresh below, which then leaves the enemy out of objs.
    if (!beat.includes(id)) beat.push(id);
    const enemy = this.all.find((one) => one.id === id);
    if (enemy?.flag) this.S.flags[enemy.flag] = true;
    if (enemy?.opens) this.openAll(enemy.opens);
    if (enemy?.label) this.events.push({ type: 'scene', label: enemy.label, obj: id });
    this.truce = 1.5;
    this.refresh();
  }

  /** It was left standing: it goes home and looks the other way for a while. */
  release(id: string): void {
    const enemy = this.all.find((one) => one.id === id);
    // Longer than after a victory, because this enemy is still there and could begin again at
    // once.
    this.truce = 5;
    if (!enemy) return;
    [enemy.px, enemy.py] = enemy.home;
    Object.assign(enemy, {
      mode: 'patrol',
      alert: 0,
      ri: 0,
      goal: null,
      wait: 0,
      path: null,
      angle: ANG[enemy.face ?? 'right'],
    });
  }
}
