import { Bubbles, type Line } from '#kits/games/bubbles.ts';
import { Scenes, type Task } from '#kits/games/scenes.ts';
import { isRecord } from '#lib/records.ts';
import { Art, type Sprite } from '../art.ts';
import { font } from '../paint/font.ts';
import { C, COLORS, PAL0 } from '../paint/palette.ts';
import type {
  Case,
  Closeup,
  Dialog,
  DialogOption,
  Dir,
  Exit,
  Handler,
  Hot,
  Hotspot,
  Look,
  ModeObject,
  Room,
  Script,
  Spot,
  Verb,
  Wait,
} from '../records.ts';
import { RNG } from '../rng.ts';
import { Actor } from './actor.ts';
import { Conversations } from './conversations.ts';
import { sayAll } from './lines.ts';
import { click, type Hover, point } from './pointer.ts';
import { isScript, type RunOptions, type StageScript, type StageTask, Tasks } from './tasks.ts';
import { findPath, gridOf, snap, type WalkGrid } from './walking.ts';

/** As all cases of the series look. */
export const usualLook: Look = { w: 320, h: 200, pal: PAL0, font, wrap: 218, zoom: 1 };

export interface SayOptions {
  /** The voice, when no actor speaks. */
  key?: string;
  color?: number;
  /** The middle and the lowest row, in place of the speaker's head. */
  x?: number;
  y?: number;
  dur?: number;
  width?: number;
}

/** What a saved game holds. */
export interface SavedGame {
  v: 1;
  seed: number;
  room: string;
  f: Record<string, unknown>;
  inv: string[];
  used: Record<string, number>;
  seen: Record<string, number>;
  actors: Record<string, Partial<Actor>>;
  textSpeed: number;
  rngS: number;
}

/** What the scripts ask of whoever shows the game. */
export type GameEvent = { t: 'sfx' | 'music' | 'rehearse'; id: string } | { t: 'autosave'; state: SavedGame };

const copy = <T>(value: T): T => JSON.parse(JSON.stringify(value));
const done = { done: () => true };

/** One play-through of one case: the state, and what scripts do with it. */
export class Game {
  readonly ep: Case;
  readonly art: Art;
  readonly look: Look;
  /** The pockets: two rows, with columns enough for the fullest ones. */
  readonly PANEL: { y: number; x0: number; cw: number; ch: number; cols: number };
  /** The partner's box, which opens them. */
  readonly INV: { x: number; y: number };
  /** What the pointer can do, side by side in the other corner. */
  readonly VERBS: { x: number; y: number; w: number; h: number };
  seed: number;
  rng: RNG;
  roomId = '';
  player = 'drovik';
  actors: Record<string, Actor> = {};
  inv: string[] = [];
  held: string | null = null;
  /** The story's flags: plain values. */
  flags: Record<string, unknown> = {};
  seen: Record<string, number> = {};
  used: Record<string, number> = {};
  /** What the scripts of a room note for this visit; never saved. */
  visit: Record<string, unknown> = {};
  /** The player's latest deed, and how many times in a row he has done it. */
  streak = { deed: '', times: 0 };
  /** The thing that he is busy with: from there one hears whoever is not in the room. */
  turnedTo: Hotspot | null = null;
  lastSay = '';
  events: GameEvent[] = [];
  dialog: Dialog | null = null;
  closeup: Closeup | null = null;
  mode = 'room';
  drive: ModeObject | null = null;
  fx = {
    flash: 0,
    shake: 0,
    dark: false,
    flip: 0,
    flipTo: 0,
    tint: null as readonly [red: number, green: number, blue: number, strength: number] | null,
    dream: false,
  };
  /** 0 is fully visible, 1 black. */
  fade = 0;
  private fadeTo = 0;
  private fadeRate = 4;
  camX = 0;
  camLock: number | null = null;
  hideUI = false;
  textSpeed = 1;
  /** Flashes only brighten the picture, and never fill it. */
  softFlash = false;
  ended = false;
  /** Outside, until the mouse has moved. */
  mx = -30;
  my = -30;
  hover: Hover | null = null;
  verb: Verb = 'walk';
  invOpen = false;
  musicPos: { id: string; t: number } | null = null;
  readonly bubbles: Bubbles;
  private readonly scenes: Scenes<Game>;
  readonly tasks: Tasks;
  readonly talks = new Conversations(this);
  private ambient: Task<Game> | undefined;
  private readonly hots = new Map<string, Hot | null>();

  constructor(seed: number, ep: Case, art = new Art(ep)) {
    this.ep = ep;
    this.art = art;
    this.look = { ...usualLook, ...ep.LOOK };
    const { w, h, zoom } = this.look;
    const [x0, cw] = [4 * zoom, 26 * zoom];
    this.PANEL = { y: h - 50 * zoom, x0, cw, ch: 23 * zoom, cols: Math.floor((w - 2 * x0) / cw) };
    this.INV = { x: w - cw, y: 2 * zoom };
    this.VERBS = { x: 3 * zoom, y: 3 * zoom, w: 17 * zoom, h: 15 * zoom };
    this.seed = seed;
    this.rng = new RNG(seed);
    this.bubbles = new Bubbles({ seconds: (text) => this.textDur(text) });
    this.scenes = new Scenes<Game>(this, { failed: (message) => this.bubbles.note(message) });
    this.tasks = new Tasks(this.scenes);
  }

  get time(): number {
    return this.scenes.time;
  }

  get room(): Room | undefined {
    return this.ep.ROOMS[this.roomId];
  }

  get grid(): WalkGrid | null {
    return this.room ? gridOf(this.room, this.look) : null;
  }

  get speech(): readonly Line[] {
    return this.bubbles.lines;
  }

  get log(): readonly string[] {
    return this.bubbles.log;
  }

  // ── Scripts ──

  run(script: StageScript | Script, options?: RunOptions): StageTask {
    return this.tasks.run(script, options);
  }
  /** A blocking script is under way that does not wait for the player's answer in a conversation. */
  get busy(): boolean {
    return this.tasks.isBusy;
  }
  /** The player is on his way to something that he wants to do. */
  get isApproaching(): boolean {
    return this.tasks.isApproaching;
  }

  /** The player only watches. */
  get cutscene(): boolean {
    return this.busy && !this.dialog;
  }

  get skipping(): boolean {
    return this.scenes.skipping;
  }

  /** Hurries through the scene under way. */
  skipScene(): void {
    if (!this.busy && !this.isApproaching) return;
    this.scenes.skip();
    this.hurry();
  }

  private hurry(): void {
    this.bubbles.skip();
    this.fade = this.fadeTo;
    for (const actor of Object.values(this.actors)) {
      const goal = actor.path?.at(-1);
      if (goal) [actor.x, actor.y] = goal;
      if (goal) actor.path = null;
    }
  }

  *exec(handler: Handler | undefined, key: string): Script {
    if (handler === null || handler === undefined) return;
    if (typeof handler === 'string') yield* sayAll(this, [handler]);
    else if (Array.isArray(handler)) {
      if (handler.length) yield* this.exec(handler[Math.min(this.count(key), handler.length) - 1], `${key}#`);
    } else if (typeof handler === 'function') {
      const made = handler.call(this, this);
      if (isScript(made)) yield* all(made);
      else if (typeof made === 'string' || Array.isArray(made) || typeof made === 'function' || isExit(made))
        yield* this.exec(made as Handler, key);
    } else if (isExit(handler)) yield* this.goRoom(handler.room, handler, { from: this.roomId });
  }

  until(test: (game: Game) => boolean): Wait {
    return { fn: test };
  }

  // ── Words ──

  get speaker(): string {
    return this.player;
  }

  textDur(text: string): number {
    return (1 + 0.055 * text.length) * this.textSpeed;
  }

  say(id: string | null, text: string, { key, color, x, y, dur, width }: SayOptions = {}): Line {
    const actor = id === null ? undefined : this.actors[id];
    const who = id ?? key ?? '*';
    const seconds = this.skipping ? 0 : (dur ?? this.textDur(text));
    const line = this.bubbles.say(who, text, {
      seconds,
      colour: color ?? this.colorOf(who),
      ...(x !== undefined && y !== undefined && { at: { x, y } }),
      ...(width !== undefined && { width }),
    });
    this.lastSay = text;
    if (actor) {
      actor.talkT = seconds;
      this.listen(actor);
    }
    return line;
  }

  /** The player turns to whoever speaks, and his partner to him. */
  private listen(speaker: Actor): void {
    const { hero } = this;
    const isHere = speaker.room === this.roomId && hero.room === this.roomId && speaker.visible;
    if (!isHere || speaker === hero) return;
    const isPartner = speaker.follow === this.player;
    const [turning, to] = isPartner ? [speaker, hero] : [hero, speaker];
    if (!turning.path && !turning.act && Math.abs(turning.x - to.x) > 14) this.faceTo(turning.id, to.x);
  }

  /** What an actor says, or a voice without a body. */
  line(who: string, text: string, options?: SayOptions): Line {
    return this.actors[who] ? this.say(who, text, options) : this.say(null, text, { key: who, ...options });
  }

  /** What an actor or a voice speaks in. */
  colorOf(voice: string): number {
    return this.actors[voice]?.color ?? this.ep.COLORS?.[voice] ?? COLORS[voice] ?? C.white;
  }

  skipLine(): void {
    this.bubbles.skip();
    for (const actor of Object.values(this.actors)) actor.talkT = 0;
  }

  // ── Conversations ──

  talkTo(id: string): Wait {
    return this.talks.begin(id);
  }
  get dialogOptions(): readonly DialogOption[] {
    return this.talks.options;
  }
  endDialog(): void {
    this.dialog = null;
  }

  // ── Actors ──

  addActor(id: string, options?: Partial<Omit<Actor, 'id'>>): Actor {
    const actor = new Actor(id, { color: this.colorOf(id), blinkT: 1 + this.rng.next() * 3, ...options });
    this.actors[id] = actor;
    return actor;
  }

  /** An actor that must be there. */
  actor(id: string): Actor {
    const actor = this.actors[id];
    if (!actor) throw new Error(`no actor ${id}`);
    return actor;
  }

  get hero(): Actor {
    return this.actor(this.player);
  }

  place(id: string, room: string | null, x = 0, y = 0, dir?: Dir): void {
    const actor = this.actors[id];
    if (!actor) return;
    Object.assign(actor, { room, x, y, path: null, ...(dir && { dir }) });
  }

  face(id: string, dir: Dir): void {
    if (this.actors[id]) this.actors[id].dir = dir;
  }

  faceTo(id: string, x: number): void {
    const actor = this.actors[id];
    if (actor) actor.dir = x < actor.x ? 'w' : 'e';
  }

  anim(id: string, act: string, seconds: number): Wait {
    const actor = this.actors[id];
    if (!actor || this.skipping) return done;
    Object.assign(actor, { act, actT: seconds, keepAct: false });
    return { until: this.time + seconds };
  }

  walkTo(id: string, x: number, y: number, { speed, free = false, teleport = false }: WalkOptions = {}): Wait {
    const actor = this.actors[id];
    if (!actor) return done;
    const isHere = actor.room === this.roomId;
    if (!isHere || this.skipping || teleport) {
      [actor.x, actor.y] = isHere && !free ? snap(this.grid, x, y) : [x, y];
      actor.path = null;
      return done;
    }
    actor.path = free || !this.grid ? [[x, y]] : findPath(this.grid, actor.x, actor.y, x, y);
    actor.speedMul = speed ?? (actor.hypno && id === this.player ? 0.75 : 1);
    const { path } = actor;
    return { done: () => actor.path === null || actor.path !== path || path.length === 0 };
  }

  get visibleActors(): Actor[] {
    return Object.values(this.actors).filter(({ room, visible }) => visible && room === this.roomId);
  }

  /** What can be done with an actor here. */
  actorHot({ id }: Actor): Hot | null {
    const key = `${this.roomId}.${id}`;
    let hot = this.hots.get(key);
    if (hot === undefined) {
      const [everywhere, here] = [this.ep.ACTORS?.[id], this.room?.actors?.[id]];
      const items = { ...everywhere?.items, ...here?.items };
      hot = everywhere || here ? { ...everywhere, ...here, items } : null;
      this.hots.set(key, hot);
    }
    return hot && (!hot.when || hot.when(this)) ? hot : null;
  }

  actorScale({ scale, y }: Actor): number {
    if (scale !== null) return scale;
    const [top, small, bottom, large] = this.room?.depth ?? [0, 1, this.look.h, 1];
    return small + (large - small) * Math.max(0, Math.min(1, (y - top) / (bottom - top || 1)));
  }

  spriteFor(actor: Actor): Sprite {
    const { costume, path, hypno } = actor;
    // Whoever looks into his box holds it.
    const act = !actor.act && this.invOpen && actor.id === this.player && !path?.length ? 'box' : actor.act;
    const moves = this.art.costume(costume).moves;
    const [pictures, aSecond] = moves?.[act || (hypno ? 'hypno' : '')] ?? moves?.['*'] ?? [0, 0];
    const anim = pictures ? Math.floor(this.time * aSecond) % pictures : undefined;
    const pose = { ...actor.pose, act, anim, t: anim === undefined ? 0 : anim / aSecond };
    return this.art.sprite(costume, pose, this.actorScale(actor));
  }

  // ── Things ──

  give(id: string): void {
    if (!this.inv.includes(id)) this.inv.push(id);
  }

  drop(id: string): void {
    this.inv = this.inv.filter((one) => one !== id);
    if (this.held === id) this.held = null;
  }

  has(id: string): boolean {
    return this.inv.includes(id);
  }

  swap(old: string, id: string): void {
    this.inv = this.inv.map((one) => (one === old ? id : one));
    if (this.held === old) this.held = null;
  }

  itemName(id: string): string {
    return this.ep.ITEMS[id]?.name ?? id;
  }

  itemIcon(id: string): string {
    return this.ep.ITEMS[id]?.icon ?? id;
  }

  count(key: string): number {
    this.seen[key] = (this.seen[key] ?? 0) + 1;
    return this.seen[key];
  }

  /** True when this is asked for the first time. */
  first(key: string): boolean {
    return this.count(key) === 1;
  }

  // ── Rooms ──

  sfx(id: string): void {
    this.events.push({ t: 'sfx', id });
  }

  music(id: string): void {
    this.events.push({ t: 'music', id });
  }

  /** Has a song of the case's `SONGS` sung aside; `music` then plays it with its words, and the band alone until it is ready. */
  rehearse(id: string): void {
    this.events.push({ t: 'rehearse', id });
  }

  /**
   * Keeps the game by itself, also in the middle of a script: whoever loads it begins again from what `setup` makes of the
   * flags.
   */
  keep(): void {
    this.events.push({ t: 'autosave', state: this.saveState() });
  }

  private fadeInto(level: 0 | 1, rate: number): Wait {
    this.fadeTo = level;
    this.fadeRate = rate;
    if (this.skipping) this.fade = level;
    return { done: () => this.fade === level || this.fadeTo !== level };
  }

  fadeOut(rate = 4): Wait {
    return this.fadeInto(1, rate);
  }

  fadeIn(rate = 4): Wait {
    return this.fadeInto(0, rate);
  }

  *goRoom(
    id: string,
    pos?: Partial<Spot>,
    { fade = 4, from = this.roomId }: { fade?: number; from?: string } = {},
  ): Script {
    yield this.fadeOut(fade);
    this.setRoom(id, pos);
    const made = this.room?.enter?.(this, from);
    yield this.fadeIn(fade);
    if (isScript(made)) yield* all(made);
  }

  setRoom(id: string, pos?: Partial<Spot>): void {
    const before = this.roomId;
    this.roomId = id;
    this.forgetRoom();
    if (pos) this.moveHero(id, pos, before);
    this.arrange(this.room?.setup);
  }

  private forgetRoom(): void {
    if (this.ambient) this.scenes.cancel(this.ambient);
    this.ambient = undefined;
    this.hover = null;
    this.turnedTo = null;
    Object.assign(this.fx, { dark: false, dream: false, tint: null, flip: 0, flipTo: 0 });
    this.camLock = null;
  }

  private moveHero(room: string, { x = 0, y = 0, dir = 's' }: Partial<Spot>, before: string): void {
    this.place(this.player, room, x, y, dir);
    for (const actor of Object.values(this.actors)) {
      const isNear = (actor.room ?? '') === before || actor.room === room;
      if (actor.follow !== this.player || !isNear) continue;
      const aside = x > this.look.w / 2 ? -followDistance : followDistance;
      this.place(actor.id, room, ...snap(this.grid, x + aside * 0.8, y + 3), dir);
    }
  }

  private arrange(setup: ((game: Game) => void) | undefined): void {
    setup?.(this);
    this.ep.dress?.(this);
    const { room } = this;
    const theme = typeof room?.music === 'function' ? room.music(this) : room?.music;
    if (theme) this.music(theme);
    this.centerCam(true);
    if (room?.ambient) this.ambient = this.run((game) => room.ambient!(game), { blocking: false, name: 'ambient' });
  }

  centerCam(now = false): void {
    const { room, hero, look, camX, camLock } = this;
    if (!room) return;
    const most = (room.w ?? look.w) - look.w;
    const atHero = hero.room === this.roomId ? hero.x - look.w / 2 : camX;
    this.camX = follow(camX, camLock ?? this.atSpeaker(follow(0, atHero, most, true)) ?? atHero, most, now);
  }

  /** Whoever answers from afar does not come nearer: the picture does. `from` is where it begins beside the player. */
  private atSpeaker(from: number): number | undefined {
    if (!this.busy && !this.dialog) return undefined;
    const speaker = this.visibleActors.find(({ talkT, id, follow }) => talkT > 0 && id !== this.player && !follow);
    return !speaker || this.isInPicture(speaker, from) ? undefined : speaker.x - this.look.w / 2;
  }

  isInPicture({ x }: Actor, from = this.camX): boolean {
    const edge = 12 * this.look.zoom;
    return x >= from + edge && x <= from + this.look.w - edge;
  }

  saveSpot(): Spot {
    const { x, y, dir } = this.hero;
    return { x, y, dir };
  }

  // ── Games within the game ──

  /** The one way into whatever takes the screen: fades, and its music. */
  *enterMode(
    mode: string,
    made: () => ModeObject,
    { music, fade = 3 }: { music?: string; fade?: number } = {},
  ): Script {
    yield this.fadeOut(fade);
    this.mode = mode;
    this.drive = made();
    if (music) this.music(music);
    yield this.fadeIn(fade);
  }

  /** And the one way out, back to where one was or on to another room; `from` is what its `enter` hears. */
  *leaveMode(
    room = this.roomId,
    pos: Partial<Spot> = this.saveSpot(),
    { fade = 3, from = this.roomId }: { fade?: number; from?: string } = {},
  ): Script {
    yield this.fadeOut(fade);
    this.mode = 'room';
    this.drive = null;
    yield* this.goRoom(room, pos, { fade, from });
  }

  // ── Saved games ──

  get canSave(): boolean {
    const isResting = !this.busy && !this.dialog && !this.closeup && this.mode === 'room' && !this.room?.noSave;
    return isResting && this.fade <= 0 && this.fadeTo === 0 && this.fx.flip === this.fx.flipTo && !this.ended;
  }

  saveState(): SavedGame {
    const actors = Object.values(this.actors).map((actor) => [actor.id, actor.kept] as const);
    return {
      v: 1,
      seed: this.seed,
      room: this.roomId,
      f: copy(this.flags),
      inv: [...this.inv],
      used: { ...this.used },
      seen: { ...this.seen },
      actors: Object.fromEntries(actors),
      textSpeed: this.textSpeed,
      rngS: this.rng.s,
    };
  }

  loadState(saved: SavedGame): void {
    if (!this.ep.ROOMS[saved.room]) throw new Error(`no room ${saved.room}`);
    const { f: flags, inv, used, seen, actors } = copy(saved);
    this.tasks.clear();
    this.events = [];
    Object.assign(this, {
      seed: saved.seed,
      flags,
      inv,
      used,
      seen,
      dialog: null,
      closeup: null,
      mode: 'room',
      drive: null,
    });
    Object.assign(this, { held: null, invOpen: false, fade: 0, fadeTo: 0, ended: false, visit: {} });
    this.bubbles.clear();
    this.textSpeed = saved.textSpeed;
    for (const [id, state] of Object.entries(actors)) {
      Object.assign(this.actors[id] ?? this.addActor(id), state, { path: null, actT: 0, talkT: 0 });
    }
    this.roomId = saved.room;
    this.forgetRoom();
    this.arrange(this.room?.onLoad ?? this.room?.setup);
    this.rng.s = saved.rngS;
  }

  // ── Time ──

  update(seconds: number): void {
    if (this.drive && this.mode !== 'room') this.drive.update?.(seconds);
    this.scenes.step(seconds);
    this.tasks.forgetDead();
    if (!this.busy) this.scenes.skipping = false;
    else if (this.skipping) this.hurry();
    this.bubbles.step(seconds);
    for (const actor of Object.values(this.actors)) this.stepActor(actor, seconds);
    this.stepEffects(seconds);
    this.centerCam();
    this.room?.update?.(this, seconds);
  }

  private stepActor(actor: Actor, seconds: number): void {
    actor.step(this.time, seconds);
    if (actor.follow && !actor.scripted && actor.room === this.roomId) this.stepFollow(actor, seconds);
  }

  private stepFollow(actor: Actor, seconds: number): void {
    const leader = this.actors[actor.follow!];
    if (!leader || leader.room !== actor.room || (this.busy && actor.act)) return;
    actor.idleT -= seconds;
    const distance = Math.hypot(leader.x - actor.x, (leader.y - actor.y) * 1.5);
    if (distance < followDistance * 1.7) this.idle(actor);
    if (distance < followDistance * 1.7 || actor.idleT > 0) return;
    actor.idleT = 0.35;
    // Behind whoever stands and looks, so that he sees something.
    const isRight = leader.path || leader.dir === 'n' || leader.dir === 's' ? leader.x < actor.x : leader.dir === 'w';
    const aside = isRight ? followDistance : -followDistance;
    this.walkTo(actor.id, leader.x + aside, leader.y + 2, { speed: distance > 110 ? 1.3 : 1 });
  }

  /** Nobody who waits looks at one point for ever. */
  private idle(actor: Actor): void {
    if (actor.idleT > -5 || this.busy || this.dialog || actor.path) return;
    actor.idleT = this.time % 2; // By the clock, not by chance: what is seen must not change what happens.
    const looks: readonly Dir[] = ['s', 'e', 's', 'w'];
    actor.dir = looks[Math.floor(this.time * 3.7) % looks.length]!;
  }

  private stepEffects(seconds: number): void {
    const { fx } = this;
    const towards = (value: number, goal: number, step: number) =>
      value < goal ? Math.min(goal, value + step) : Math.max(goal, value - step);
    this.fade = towards(this.fade, this.fadeTo, this.fadeRate * seconds);
    fx.flash = towards(fx.flash, 0, seconds * 2);
    fx.shake = towards(fx.shake, 0, seconds);
    fx.flip = this.skipping ? fx.flipTo : towards(fx.flip, fx.flipTo, seconds * 1.4);
  }

  // ── The pointer ──

  pointer(x: number, y: number): void {
    point(this, x, y);
  }

  click(x: number, y: number, button = 0, isDouble = false): void {
    click(this, x, y, button, isDouble);
  }
}

/** The next place of a camera that comes after somebody, within a room that is so much wider than the picture. */
function follow(from: number, wanted: number, most: number, isAtOnce: boolean): number {
  if (most <= 0) return 0;
  const target = Math.max(0, Math.min(most, wanted));
  const left = target - from;
  return isAtOnce || Math.abs(left) < 0.5 ? target : from + left * 0.12;
}

interface WalkOptions {
  speed?: number;
  /** Straight on, over everything. */
  free?: boolean;
  teleport?: boolean;
}

/** So far beside the player his partner stands. */
export const followDistance = 32;

const isExit = (made: unknown): made is Exit => isRecord(made) && typeof made.room === 'string';

function* all(script: Script): Script {
  let seconds = 0;
  for (;;) {
    const { done: isOver, value } = script.next(seconds);
    if (isOver) return value;
    seconds = yield value as Wait;
  }
}
