import './lumewayo.css';
import { type Host, Stage } from '#kits/games/stage.ts';
import { Steps } from '#kits/games/steps.ts';
import { make } from '#lib/make.ts';
import { layOver } from '#lib/stored.ts';
import { friends, isOn } from '#shell/network/friends.ts';
import { Chat } from './front/chat.ts';
import { drawEnding } from './front/ending.ts';
import { hear } from './front/events.ts';
import { type Guide, guideTo } from './front/guide.ts';
import { Hud, type TipLine } from './front/hud.ts';
import { Icons } from './front/icons.ts';
import {
  BAR_SIZE,
  type HeroUi,
  KEY_ACTIONS,
  keyLabel,
  keyOf,
  loadHeroUi,
  placeOnBar,
  rebind,
  type Settings,
  uiKey,
  usualSettings,
} from './front/keys.ts';
import { Pad } from './front/pad.ts';
import { rayActor, rayBoxes } from './front/pick.ts';
import { drawPlayHud } from './front/play-hud.ts';
import { drawCreate, drawHelp, drawMenu, drawSelect, drawSettings, placeName } from './front/screens.ts';
import { HeroStore, type Store, safeStorage } from './front/storage.ts';
import { DENY, nameError, niceName, spoken, startNames, TITLE } from './front/texts.ts';
import { drawOverlays, type Win } from './front/windows.ts';
import { clamp, DT, FIGHT, flat, MAX_HEROES, wrapAngle } from './rules/base.ts';
import { anchorSpot } from './rules/nav.ts';
import { npcQuests, wantsObject } from './rules/quest-rules.ts';
import type { Actor, Command, Hero, Look, Sheet, Spot } from './rules/records.ts';
import { isResting, nearestMed } from './rules/services.ts';
import { type Arrival, enterZone, restOffline, travelOf } from './rules/session.ts';
import { newSheet, xpNeed } from './rules/sheet.ts';
import { World } from './rules/world.ts';
import { createSound, type MusicName, musicFor, type SoundName, STEP_EVERY, STEP_SOUND } from './sound.ts';
import { ABILITIES } from './tables/abilities.ts';
import { ANCHORS } from './tables/anchors.ts';
import { COMPANIONS } from './tables/companions.ts';
import { FOES } from './tables/foes.ts';
import { LOOK, PATH_IDS, PATHS, type PathId, RACE_IDS, RACES, type RaceId, START_ZONE } from './tables/paths.ts';
import { ZONES, zoneName } from './tables/zones.ts';
import type { Triple } from './view/mesh.ts';
import { content, loadTexture } from './view/models.ts';
import { Portraits } from './view/portraits.ts';
import { type Fan, type Figure, Renderer, type Sprite, type View } from './view/renderer.ts';
import { Sparks } from './view/sparks.ts';
import { isShown, Stand } from './view/stand.ts';

type WithoutSeat<T> = T extends { seat: number } ? Omit<T, 'seat'> : never;
type Rect = { x: number; y: number; w: number; h: number };
interface Draft {
  name: string;
  race: RaceId;
  path: PathId;
  sex: 'f' | 'm';
  look: Look;
}
const settingsKey = 'orvane_lumewayo_settings';
const pick = <T>(list: readonly T[]): T => list[Math.floor(Math.random() * list.length)]!;

/** The player's side: turns keys into commands, keeps heroes, and shows what the world says. */
export class UI {
  mode: 'world' | 'select' | 'create' = 'select';
  debug = false;
  world: World;
  time = 0;
  dirty = false;
  saveAt = 0;
  readonly storage: Store;
  readonly store: HeroStore;
  settings: Settings;
  readonly cam = { yaw: 0, pitch: 0.28, dist: 6.5, eye: [0, 2, 6] as Triple, shown: 6.5 };
  readonly held = new Set<string>();
  readonly mouse = { l: false, r: false, hx: 0, hy: 0, moved: 0, onHud: false };
  sent = { f: 0, s: 0, r: 0 };
  leaving: { t: number; exit: boolean } | undefined;
  denyMsg: { text: string; t: number } | undefined;
  banner: { text: string; under?: string; colour: string; t: number } | undefined;
  drag: { id: string; from: number } | undefined;
  slotRects: Rect[] = [];
  uiState: (HeroUi & { key: string }) | undefined;
  floaters: { uid: number; t: number; text: string; col: string; dx: number; big: boolean }[] = [];
  win: Win | undefined;
  charOpen = false;
  bagOpen = false;
  charInset: Rect | undefined;
  menu = false;
  help = false;
  /** The last errand is done, and everybody writes at once. */
  ending: { t: number } | undefined;
  settingsWin: { wait?: string | undefined; msg?: { text: string; col: string } } | undefined;
  setup: { path: PathId; level: number; race: RaceId } = { path: 'bulwark', level: 1, race: 'human' };
  musicWant: MusicName = 'menu';
  musicSince = 0;
  stepT = 0;
  readonly prev = new Map<number, { x: number; y: number; z: number; yaw: number }>();
  readonly prepNames = new Map<number, string>();
  readonly front: { sel: string; draft?: Draft | undefined; confirm: boolean; error?: string | undefined } = {
    sel: '',
    confirm: false,
  };
  heroes: (Sheet & { id: string })[] = [];
  readonly places = new Map<string, string>();
  picked: string[] = [];
  readonly hud: Hud;
  readonly icons = new Icons();
  readonly chat = new Chat();
  readonly sparks = new Sparks();
  readonly audio = createSound();
  readonly opts: { onExit?: (() => void) | undefined };
  readonly glCanvas = make('canvas', 'lumewayo-view');
  readonly renderer: Renderer;
  readonly stand: Stand;
  private readonly portraits: Portraits;
  private readonly stage: Stage;
  private readonly steps = new Steps(1 / DT);
  private marks = { beat: -1, by: new Map<string, 'ready' | 'offer' | 'active' | undefined>() };
  private guides = { beat: -1, by: new Map<string, Guide>() };
  private readonly pad = new Pad(this);
  /** The last letters on the first screen: one word opens the test room. */
  private typed = '';
  private nextHum = 12;
  private sway = 0;
  private share = 0;
  private wasFull = false;
  private seed = Date.now() >>> 0;

  constructor(root: HTMLElement, host?: Host) {
    this.stage = new Stage(root, { className: 'lumewayo', hasView: false }, host);
    this.opts = { onExit: host?.onExit?.bind(host) };
    this.storage = safeStorage(undefined, () => this.warnFull());
    this.store = new HeroStore(this.storage);
    this.settings = this.readSettings();
    const hudCanvas = make('canvas', 'lumewayo-hud');
    this.stage.element.append(this.glCanvas, hudCanvas);
    this.hud = new Hud(hudCanvas);
    this.renderer = new Renderer(this.glCanvas);
    this.stand = new Stand(this.renderer);
    this.portraits = new Portraits(this.renderer, this.stand, this.glCanvas);
    this.icons.portraits = this.portraits;
    this.stage.life.onEnd(() => {
      this.saveHero(true);
      this.stand.destroy();
      this.audio.destroy();
      this.renderer.destroy();
    });
    this.world = new World({ zone: 'showroom' });
    this.loadPictures().catch(console.error);
    this.listen();
    this.set({});
    this.enterFront('select');
    this.stage.onRest(() => {
      this.audio.rest(!this.stage.isActive);
      this.letGo();
    });
    this.stage.frames((seconds) => this.frame(seconds));
  }
  destroy(): void {
    this.stage.destroy();
  }

  /** As every game tells whether somebody plays. */
  get screen(): string {
    return this.mode === 'world' ? 'play' : this.mode;
  }
  get hero(): Hero {
    return this.world.heroAt(0)!;
  }

  private async loadPictures(): Promise<void> {
    const cellsOf = async (name: string) => (await fetch(`${content}${name}.json`)).json();
    const [surfaces, effects, kit, fx, faces] = await Promise.all([
      ...[cellsOf('surfaces'), cellsOf('fx')],
      ...[loadTexture('tex/kit_station.png'), loadTexture('tex/fx_station.png'), loadTexture('tex/hero_faces.png')],
    ]);
    if (this.stage.life.ended) return;
    Object.assign(this.icons, { atlas: fx, cells: effects, faces });
    this.renderer.setFx(fx as HTMLImageElement, effects);
    this.renderer.setSurfaces(kit as HTMLImageElement, surfaces);
  }

  // Settings

  private readSettings(): Settings {
    try {
      return layOver(usualSettings, JSON.parse(this.storage.getItem(settingsKey) ?? 'null'));
    } catch {
      return { ...usualSettings };
    }
  }
  set(changed: Partial<Settings>): void {
    Object.assign(this.settings, changed);
    const { sound, music, isDitherOff } = this.settings;
    this.audio.setVolumes({ all: 1, effects: sound, music });
    this.renderer.dither = !isDitherOff;
    if (Object.keys(changed).length) this.saveSettings();
  }
  saveSettings(): void {
    this.write(settingsKey, this.settings);
  }
  private write(key: string, value: unknown): boolean {
    try {
      this.storage.setItem(key, JSON.stringify(value));
      return true;
    } catch {
      this.warnFull();
      return false;
    }
  }
  private warnFull(): void {
    if (this.wasFull) return;
    this.wasFull = true;
    this.banner = {
      text: 'Диск полон',
      under: 'Новое не сохранится. Прежние герои на месте',
      colour: '#ff8a7a',
      t: this.time,
    };
  }

  // Heroes

  saveHero(force = false): boolean {
    if (this.debug || this.mode !== 'world' || !this.world || (!force && !this.dirty)) return false;
    const { hero } = this;
    if (this.world.state.zone !== 'greybox') hero.sheet.at = this.safeSpot(hero);
    const copy = structuredClone(hero.sheet);
    copy.savedAt = Date.now();
    copy.restOnSave = isResting(this.world, hero);
    this.saveAt = this.time;
    if (!this.store.save(copy)) {
      this.warnFull();
      return false;
    }
    this.dirty = false;
    return true;
  }
  safeSpot(hero: Hero): Spot & { zone: string } {
    const { zone } = this.world.state;
    const round = (value: number, part: number) => Math.round(value * part) / part;
    if (!hero.inCombat && !hero.dead && !hero.ghost)
      return { zone, x: round(hero.x, 10), z: round(hero.z, 10), yaw: round(hero.yaw, 100) };
    const bound = hero.sheet.anchors[hero.sheet.bind] && ANCHORS[hero.sheet.bind];
    if (bound) return { ...anchorSpot(bound, ZONES), yaw: 0 };
    const { x, z } = nearestMed(this.world, hero);
    return { zone, x, z, yaw: 0 };
  }

  enterFront(mode: 'select' | 'create'): void {
    this.mode = mode;
    this.heroes = this.store.list();
    this.places.clear();
    for (const { id } of this.heroes) this.places.set(id, placeName(this, id));
    Object.assign(this, {
      menu: false,
      win: undefined,
      charOpen: false,
      bagOpen: false,
      leaving: undefined,
      ending: undefined,
      debug: false,
    });
    Object.assign(this.front, { confirm: false, error: undefined });
    this.hud.focus = -1;
    Object.assign(this.cam, { yaw: 0, pitch: 0.1, dist: 4.2 });
    if (mode === 'select' && !this.heroes.length) {
      this.startCreate();
      return;
    }
    if (mode === 'select') this.select(this.heroes.find(({ id }) => id === this.store.last)?.id ?? this.heroes[0]!.id);
  }
  private showRoom(sheet: Sheet): void {
    const isNew = this.world?.state.zone !== 'showroom' || this.renderer.fogFar !== ZONES.showroom!.fogFar;
    this.world = new World({ zone: 'showroom' });
    this.world.addHero(0, { sheet });
    this.prev.clear();
    if (isNew) this.renderer.setZone(this.world.zone);
  }
  select(id: string): void {
    this.front.sel = id;
    const sheet = this.heroes.find((hero) => hero.id === id);
    if (sheet) this.showRoom(sheet);
  }
  startCreate(): void {
    const sex = pick(['f', 'm'] as const);
    const taken = this.heroes.map(({ name }) => name);
    const free = startNames[sex].filter((name) => !taken.includes(name));
    const any = (count: number) => Math.floor(Math.random() * count);
    const look = {
      skin: any(4),
      hair: any(LOOK.hairs),
      hairColour: any(LOOK.hair.length),
      face: sex === 'f' ? any(3) : 3 + any(4),
      coat: any(LOOK.coat.length),
      ears: any(LOOK.ears),
      tail: any(LOOK.tails),
    };
    this.front.draft = {
      name: free.length ? pick(free) : `Гость${any(900) + 100}`,
      race: pick(RACE_IDS),
      path: pick(PATH_IDS),
      sex,
      look,
    };
    this.mode = 'create';
    this.hud.focus = -1;
    this.showDraft();
  }
  showDraft(): void {
    this.front.error = undefined;
    if (this.front.draft) this.showRoom(newSheet(this.front.draft));
  }
  createHero(): boolean {
    const { draft } = this.front;
    if (!draft) return false;
    this.front.error = nameError(
      draft.name,
      this.heroes.map(({ name }) => name),
    );
    if (this.front.error || this.heroes.length >= MAX_HEROES) return false;
    const id = this.store.nextId();
    const sheet = { ...newSheet({ ...draft, name: niceName(draft.name) }), id, createdAt: Date.now() };
    if (!this.store.save(sheet)) {
      this.front.error = 'Герой не сохранился: на диске нет места';
      return false;
    }
    this.store.setLast(id);
    this.front.draft = undefined;
    this.enterFront('select');
    this.select(id);
    return true;
  }
  deleteHero(id: string): void {
    this.store.remove(id);
    try {
      this.storage.removeItem(uiKey(id));
    } catch {}
    this.enterFront('select');
  }

  enterWorld(): void {
    const sheet = this.store.load(this.front.sel);
    if (!sheet) return;
    restOffline(sheet, xpNeed(sheet.lvl), Date.now());
    this.store.setLast(this.front.sel);
    const zone = sheet.at && ZONES[sheet.at.zone] ? sheet.at.zone : START_ZONE[sheet.race];
    const at = sheet.at?.zone === zone ? { ...sheet.at } : { zone, ...ZONES[zone]!.spawn };
    this.mode = 'world';
    this.begin(enterZone(sheet, at, this.chance()));
    const isFirst = !sheet.played;
    if (isFirst) {
      const { fwd, left, right } = { fwd: this.label('fwd'), left: this.label('left'), right: this.label('right') };
      this.chat.add(
        `${fwd} — идти, ${left} и ${right} — поворачивать. Поговорить: ${this.label('act')} или правая кнопка мыши`,
        '#a0ffb0',
        this.time,
      );
      this.chat.add('Над кем горит «!», тому что-то нужно. F1 — как играть', '#a0ffb0', this.time);
    }
    this.sound1('join');
    this.saveHero(true);
  }
  private chance() {
    return { seed: ++this.seed, day: Math.floor(Date.now() / 86_400_000) };
  }
  private begin(world: World): void {
    this.world = world;
    this.prev.clear();
    this.stand.forget();
    this.steps.reset();
    this.uiState = undefined;
    this.sent = { f: 0, s: 0, r: 0 };
    this.win = undefined;
    this.hud.focus = -1;
    Object.assign(this.cam, { yaw: this.hero.yaw, pitch: 0.24, dist: 6.5 });
    this.renderer.setZone(world.zone);
    this.banner = { text: zoneName(world.state.zone), under: 'Станция «Vessmark»', colour: '#f0d890', t: this.time };
  }
  changeZone(at: Arrival): void {
    const before = { world: this.world, hero: this.hero };
    this.begin(enterZone(this.hero.sheet, at, this.chance(), before));
    this.dirty = true;
    this.saveHero();
  }

  /** A room in which anything can be tried; nothing of it is kept. */
  newWorld(setup: Partial<UI['setup']> = {}): void {
    Object.assign(this.setup, setup);
    const { path, level, race } = this.setup;
    Object.assign(this, { debug: true, mode: 'world' });
    const world = new World({ zone: 'greybox', level, ...this.chance() });
    world.addHero(0, { name: 'Проба', path, race, level });
    this.begin(world);
  }

  heroUi(): HeroUi {
    const { sheet, path, race } = this.hero;
    const id = this.debug || !sheet.id ? 'debug' : sheet.id;
    const key = [id, path, race].join(':');
    if (this.uiState?.key !== key)
      this.uiState = { key, ...loadHeroUi(this.debug ? { getItem: () => null } : this.storage, id, path, race) };
    return this.uiState;
  }
  saveHeroUi(): void {
    const { bar, untracked } = this.heroUi();
    if (!this.debug) this.write(uiKey(this.hero.sheet.id ?? 'debug'), { bar, untracked });
  }

  // Leaving

  logout(exit = false): void {
    this.menu = false;
    const { hero } = this;
    if (this.debug) {
      this.enterFront('select');
      return;
    }
    if (hero.dead || hero.ghost) {
      this.deny('Сначала вернитесь в сознание');
      return;
    }
    if (hero.inCombat) {
      this.deny(DENY.combat!);
      return;
    }
    if (isResting(this.world, hero)) {
      this.toSelect(exit);
      return;
    }
    if (!hero.sit) this.cmd({ t: 'sit', on: true });
    this.leaving = { t: this.time, exit };
  }
  leaveTick(): void {
    const { leaving, hero, time } = this;
    if (!leaving) return;
    if (hero.inCombat || hero.dead || (!hero.sit && time - leaving.t > 0.4)) {
      this.leaving = undefined;
      this.deny('Выход отменён');
    } else if (time - leaving.t >= 20) this.toSelect(leaving.exit);
  }
  private toSelect(exit: boolean): void {
    this.leaving = undefined;
    this.saveHero(true);
    this.sound1('leave');
    this.enterFront('select');
    if (exit) this.opts.onExit?.();
  }

  // Commands

  cmd(command: WithoutSeat<Command>): void {
    this.world.queue.push({ ...command, seat: 0 } as Command);
  }
  /** A command after which its window has nothing more to say. */
  deed(command: WithoutSeat<Command>): void {
    this.cmd(command);
    if (command.t !== 'accept' && command.t !== 'turnIn') this.win = undefined;
  }
  deny(text: string): void {
    this.denyMsg = { text, t: this.time };
    this.sound1('deny');
  }

  sendInput(): void {
    const { held, mouse, sent, hero, cam } = this;
    const key = (id: string) => Number(held.has(id));
    const f = Number(held.has('fwd') || (mouse.l && mouse.r)) - key('back');
    let s = key('sr') - key('sl');
    let r = key('right') - key('left');
    if (mouse.r) [s, r] = [clamp(s + r, -1, 1), 0];
    if (f !== sent.f || s !== sent.s || r !== sent.r) {
      this.sent = { f, s, r };
      this.cmd({ t: 'move', f, s, r });
    }
    if (mouse.r && !hero.dead && Math.abs(wrapAngle(cam.yaw - hero.yaw)) > 0.001) this.cmd({ t: 'face', yaw: cam.yaw });
  }

  tabTarget(): number {
    const { hero, cam, world } = this;
    const [fx, fz] = [Math.sin(cam.yaw), -Math.cos(cam.yaw)];
    const ahead = world
      .foes()
      .filter((foe) => !foe.dead && foe.state !== 'evade')
      .map((foe) => ({ uid: foe.uid, away: flat(foe, hero), dot: fx * (foe.x - hero.x) + fz * (foe.z - hero.z) }))
      .filter(({ away, dot }) => away <= 40 && dot / Math.max(away, 0.01) >= 0.2)
      .sort((one, other) => one.away - other.away);
    if (!ahead.length) return 0;
    const { uid } = ahead[(ahead.findIndex((one) => one.uid === hero.target) + 1) % ahead.length]!;
    this.cmd({ t: 'target', uid });
    return uid;
  }

  private rayAt(px: number, py: number): { eye: Triple; dir: Triple } {
    const { eye } = this.cam;
    const target = this.lookTarget();
    const unit = (v: Triple): Triple => v.map((part) => part / (Math.hypot(...v) || 1)) as unknown as Triple;
    const cross = (a: Triple, b: Triple): Triple => [
      a[1] * b[2] - a[2] * b[1],
      a[2] * b[0] - a[0] * b[2],
      a[0] * b[1] - a[1] * b[0],
    ];
    const ahead = unit([target[0] - eye[0], target[1] - eye[1], target[2] - eye[2]]);
    const right = unit(cross(ahead, [0, 1, 0]));
    const up = cross(right, ahead);
    const wide = Math.tan((fieldOfView * Math.PI) / 360);
    const [sx, sy] = [
      ((px / this.hud.w) * 2 - 1) * wide * (this.hud.w / this.hud.h),
      (1 - (py / this.hud.h) * 2) * wide,
    ];
    return { eye, dir: unit([0, 1, 2].map((at) => ahead[at]! + right[at]! * sx + up[at]! * sy) as unknown as Triple) };
  }
  pickAt(px: number, py: number): Actor | undefined {
    const { eye, dir } = this.rayAt(px, py);
    const wall = rayBoxes(this.world.boxes, eye, dir, 60) + 0.6;
    let [best, nearest]: [Actor | undefined, number] = [undefined, wall];
    for (const actor of this.world.state.actors) {
      if (actor === this.hero || !isShown(actor, this.world.state.tick)) continue;
      const scale = actor.kind === 'foe' ? FOES[actor.id]!.scale : 1;
      const t = rayActor({ ...actor, h: actor.h * scale }, eye, dir);
      if (t !== undefined && t < nearest) [best, nearest] = [actor, t];
    }
    return best;
  }
  clickWorld(px: number, py: number, right: boolean): void {
    const actor = this.pickAt(px, py);
    if (!actor) {
      if (!right) this.cmd({ t: 'target', uid: 0 });
      return;
    }
    this.cmd({ t: 'target', uid: actor.uid });
    if (right) this.actOn(actor, px, py);
  }
  private actOn(actor: Actor, px: number, py: number): void {
    const { uid } = actor;
    if (actor.kind === 'npc' && !actor.ward) this.cmd({ t: 'talk', uid });
    else if (actor.kind === 'obj') this.cmd({ t: 'use', uid });
    else if (actor.kind === 'foe' && !actor.dead) this.attack(actor);
    else if (actor.kind === 'foe' && actor.loot?.[this.hero.uid]) {
      if (flat(actor, this.hero) <= FIGHT.use + actor.r) this.win = { type: 'loot', uid, x: px, y: py };
      else this.deny(DENY.far!);
    }
  }
  private isWanted(actor: Actor): boolean {
    if (actor.kind === 'npc') return ['ready', 'offer'].includes(this.markOf(actor.id) ?? '');
    return actor.kind === 'obj' ? Boolean(actor.chest) || wantsObject(this.hero.sheet, actor.id) : actor.kind === 'foe';
  }
  /** For those who would rather press a key than aim: first whoever can be spoken to, then whoever can be fought. */
  private actNearest(): void {
    const { hero, world } = this;
    const isFightable = (actor: Actor | undefined) => actor?.kind === 'foe' && !actor.dead && actor.state !== 'evade';
    const near = world.state.actors
      .filter((actor) => actor.kind !== 'hero' && isShown(actor, world.state.tick) && !isFightable(actor))
      .filter((actor) => actor.kind !== 'foe' || actor.loot?.[hero.uid])
      .map((actor) => ({ actor, away: flat(actor, hero) - actor.r }))
      .filter(({ away }) => away < FIGHT.use)
      // Whoever waits for somebody comes before what merely stands there.
      .map(({ actor, away }) => ({ actor, away: away - (this.isWanted(actor) ? FIGHT.use : 0) }))
      .sort((one, other) => one.away - other.away)[0]?.actor;
    const isAttacked = world
      .foes()
      .some((foe) => foe.state === 'fight' && foe.aim === hero.uid && flat(foe, hero) < PATHS[hero.path].reach + foe.r);
    if (near && !isAttacked) {
      this.cmd({ t: 'target', uid: near.uid });
      if (near.kind === 'foe') this.cmd({ t: 'loot', uid: near.uid });
      else this.actOn(near, this.hud.w / 2, this.hud.h / 2);
      return;
    }
    if (!isFightable(world.byUid(hero.target))) {
      const close = world
        .foes()
        .filter((foe) => isFightable(foe) && flat(foe, hero) < 9)
        .sort((one, other) => flat(one, hero) - flat(other, hero))[0];
      if (close) this.cmd({ t: 'target', uid: close.uid });
      else {
        const far = world.byUid(this.tabTarget());
        if (!far || flat(far, hero) > 24) return;
      }
    }
    this.attack();
  }
  /** Whoever stands too far away to strike is told so. */
  private attack(foe = this.world.byUid(this.hero.target)): void {
    this.cmd({ t: 'attack', on: true });
    const { hero } = this;
    if (foe && flat(foe, hero) > PATHS[hero.path].reach + foe.r + 0.5)
      this.denyMsg = { text: 'Подойдите ближе', t: this.time };
  }

  useSlot(at: number): void {
    const id = this.heroUi().bar[at];
    const ability = id ? ABILITIES[id] : undefined;
    if (!ability) return;
    const { hero, world } = this;
    let uid = hero.target;
    const target = world.byUid(uid);
    if (ability.target === 'ally') {
      const isFriend = (target?.kind === 'hero' && !target.dead) || (target?.kind === 'npc' && target.ward);
      uid = isFriend ? uid : hero.uid;
    } else if (ability.target === 'enemy' && !(target?.kind === 'foe' && !target.dead)) uid = this.tabTarget();
    this.cmd({ t: 'cast', ab: ability.id, uid });
    if (ability.target === 'enemy' && uid && !hero.attacking) this.cmd({ t: 'attack', on: true });
  }

  dropDrag(x: number, y: number): void {
    const { drag } = this;
    this.drag = undefined;
    if (!drag) return;
    const state = this.heroUi();
    const slot = this.slotRects.findIndex(
      (one) => x >= one.x && x <= one.x + one.w && y >= one.y && y <= one.y + one.h,
    );
    if (slot >= 0) placeOnBar(state, slot, drag.id, drag.from);
    else if (drag.from >= 0) state.bar[drag.from] = null;
    else return;
    this.saveHeroUi();
    this.sound1('shuffle');
  }

  /** What burns over somebody's head; it is reckoned a few times a second, not in each frame. */
  markOf(npc: string): 'ready' | 'offer' | 'active' | undefined {
    const beat = Math.floor(this.time * 4);
    if (this.marks.beat !== beat) this.marks = { beat, by: new Map() };
    if (!this.marks.by.has(npc)) {
      const states = npcQuests(this.hero.sheet, npc).map(({ state }) => state);
      this.marks.by.set(
        npc,
        (['ready', 'offer', 'active'] as const).find((state) => states.includes(state)),
      );
    }
    return this.marks.by.get(npc);
  }

  /** Where an errand goes on, reckoned as rarely. */
  guideTo(quest: string): Guide {
    const beat = Math.floor(this.time * 3);
    if (this.guides.beat !== beat) this.guides = { beat, by: new Map() };
    if (!this.guides.by.has(quest)) this.guides.by.set(quest, guideTo(this.world, this.hero, quest));
    return this.guides.by.get(quest);
  }

  // Windows

  toggle(type: 'map' | 'log' | 'skills' | 'party'): void {
    const isOpen = this.win?.type === type;
    this.win = isOpen ? undefined : { type, uid: 0, x: 0, y: 0 };
    this.hud.focus = -1;
    this.sound1(isOpen ? 'close' : 'open');
  }
  openNpc(uid: number): void {
    const npc = this.world.byUid(uid);
    if (npc?.kind !== 'npc') return;
    const def = this.world.zone.npcs.find(({ id }) => id === npc.id);
    const offers = npcQuests(this.hero.sheet, npc.id);
    const urgent = offers.filter(({ state }) => state === 'ready' || state === 'offer');
    const trains = def?.trains && (def.trains === 'all' || def.trains === this.hero.path);
    if (def?.stock && !offers.length) {
      this.openVendor(uid);
      return;
    }
    if (!trains && !def?.stock && urgent.length === 1 && !offers.some(({ state }) => state === 'active')) {
      this.openQuest(urgent[0]!.id, uid);
      return;
    }
    const said = spoken(this.chat.hello(npc.id), this.hero.sheet);
    this.win = { type: 'npc', uid, x: 0, y: 0, said };
    this.hud.focus = -1;
  }
  openQuest(quest: string, uid = 0): void {
    this.win = { type: 'quest', uid, x: 0, y: 0, quest };
    this.hud.focus = -1;
    this.sound1('page');
  }
  openVendor(uid: number): void {
    this.win = { type: 'vendor', uid, x: 0, y: 0 };
    this.bagOpen = true;
    this.charOpen = false;
  }
  openSkills(uid: number): void {
    this.win = { type: 'skills', uid, x: 0, y: 0 };
  }
  track(id: string, isShownNow: boolean): void {
    const state = this.heroUi();
    state.untracked = isShownNow ? state.untracked.filter((other) => other !== id) : [...state.untracked, id];
    this.saveHeroUi();
  }
  closeMenu(): void {
    this.menu = false;
    this.hud.focus = -1;
  }
  openHelp(): void {
    this.help = true;
    this.menu = false;
    this.hud.focus = -1;
    this.letGo();
  }
  closeHelp(): void {
    this.help = false;
    this.hud.focus = -1;
  }
  closeEnding(): void {
    this.ending = undefined;
    this.hud.focus = -1;
  }
  openSettings(): void {
    this.settingsWin = {};
    this.menu = false;
    this.hud.focus = -1;
  }
  closeSettings(): void {
    this.settingsWin = undefined;
    this.hud.focus = -1;
  }
  settingsKey({ code }: Pick<KeyboardEvent, 'code'>): void {
    const open = this.settingsWin;
    if (!open) return;
    if (!open.wait) {
      if (code === 'Escape') this.closeSettings();
      return;
    }
    if (code === 'Escape') {
      this.settingsWin = {};
      return;
    }
    const { ok, swapped } = rebind(this.settings, open.wait, code);
    if (!ok) {
      open.msg = { text: `${keyLabel(code)} занята отчётами об ошибках и меню, выберите другую`, col: '#ff8a7a' };
      return;
    }
    const other = KEY_ACTIONS.find(({ id }) => id === swapped);
    this.settingsWin = other
      ? {
          msg: {
            text: `Клавиши поменялись местами: «${other.name}» теперь на ${this.label(other.id)}`,
            col: '#f0d890',
          },
        }
      : {};
    this.saveSettings();
  }

  /** In the hours in which a friend's machine is on, it is the friend who answers the notice. */
  friendNames(): Record<string, string> {
    const there = friends.filter((friend) => isOn(friend, new Date()));
    return Object.fromEntries(
      Object.keys(COMPANIONS)
        .slice(0, there.length)
        .map((id, at) => [id, there[at]!.name]),
    );
  }
  pick(id: string): void {
    this.picked = this.picked.includes(id)
      ? this.picked.filter((other) => other !== id)
      : [...this.picked, id].slice(0, 3);
  }
  hire(): void {
    if (!this.picked.length) return;
    this.deed({ t: 'hire', ids: this.picked, names: this.friendNames() });
    this.picked = [];
  }

  // Keys and mouse

  private label(id: string): string {
    return keyLabel(keyOf(this.settings, id));
  }
  private letGo(): void {
    this.held.clear();
    Object.assign(this.mouse, { l: false, r: false });
  }
  private listen(): void {
    const { element, life } = this.stage;
    const options = { signal: life.signal };
    element.addEventListener('keydown', (event) => this.keyDown(event), options);
    element.addEventListener('keyup', (event) => this.held.delete(this.actionOf(event.code) ?? ''), options);
    element.addEventListener('blur', () => this.letGo(), options);
    element.addEventListener('pointerdown', (event) => this.pointerDown(event), options);
    element.addEventListener('pointermove', (event) => this.pointerMove(event), options);
    element.addEventListener('pointerup', (event) => this.pointerUp(event), options);
    element.addEventListener(
      'wheel',
      (event) => {
        event.preventDefault();
        if (this.mode === 'world') this.cam.dist = clamp(this.cam.dist * (event.deltaY > 0 ? 1.12 : 0.89), 1.6, 15);
      },
      { ...options, passive: false },
    );
  }
  private actionOf(code: string): string | undefined {
    const arrows: Record<string, string> = {
      ArrowUp: 'fwd',
      ArrowDown: 'back',
      ArrowLeft: 'left',
      ArrowRight: 'right',
    };
    return KEY_ACTIONS.find(({ id }) => keyOf(this.settings, id) === code)?.id ?? arrows[code];
  }

  private keyDown(event: KeyboardEvent): void {
    if (event.ctrlKey || event.metaKey || event.altKey) return;
    this.audio.wake();
    const { code } = event;
    if (this.settingsWin?.wait || (this.settingsWin && code === 'Escape')) {
      event.preventDefault();
      event.stopPropagation();
      this.settingsKey(event);
      return;
    }
    if (code === 'F1') {
      event.preventDefault();
      this.help ? this.closeHelp() : this.openHelp();
      return;
    }
    if (this.mode === 'create' && !this.settingsWin && !this.help && this.typeName(event)) return;
    if (this.mode === 'select' && !this.settingsWin) {
      this.typed = `${this.typed}${code.replace('Key', '')}`.slice(-4);
      if (this.typed === 'GREY') {
        this.newWorld();
        return;
      }
    }
    if (code === 'Escape') {
      event.preventDefault();
      this.stepBack();
      return;
    }
    const isDown = this.mode === 'world' && (this.hero.dead || this.hero.ghost);
    if (this.isMenu || ((this.win || isDown) && (code === 'Enter' || code === 'NumpadEnter'))) {
      if (this.menuKey(code)) event.preventDefault();
      return;
    }
    const action = this.actionOf(code);
    if (!action) return;
    event.preventDefault();
    if (!event.repeat) this.press(action);
  }
  private typeName(event: KeyboardEvent): boolean {
    const { draft } = this.front;
    if (!draft) return false;
    if (event.code === 'Backspace') draft.name = draft.name.slice(0, -1);
    else if (event.key.length === 1 && draft.name.length < 14) draft.name += event.key;
    else return false;
    this.front.error = undefined;
    event.preventDefault();
    return true;
  }
  /** Whether arrows and Enter go through buttons. */
  get isMenu(): boolean {
    return Boolean(this.mode !== 'world' || this.menu || this.help || this.settingsWin || this.ending);
  }
  menuKey(code: string): boolean {
    const { hud } = this;
    const ways: Record<string, number> = { ArrowDown: 1, ArrowRight: 1, Tab: 1, ArrowUp: -1, ArrowLeft: -1 };
    if (code in ways) {
      hud.moveFocus(ways[code]!);
      return true;
    }
    if (code !== 'Enter' && code !== 'NumpadEnter' && code !== 'Space') return false;
    this.drawHud(); // What was lit on the screen before must not answer.
    const button = hud.lit;
    this.sound1('press');
    button?.fn(false);
    return true;
  }
  /** One step back: the topmost window first, then the menu. */
  stepBack(): void {
    this.hud.focus = -1;
    if (this.help) this.closeHelp();
    else if (this.settingsWin) this.closeSettings();
    else if (this.ending) this.closeEnding();
    else if (this.menu) this.closeMenu();
    else if (this.mode === 'create' && this.heroes.length) this.enterFront('select');
    else if (this.mode !== 'world') this.front.confirm = false;
    else if (this.drag) this.drag = undefined;
    else if (this.win) this.win = undefined;
    else if (this.bagOpen || this.charOpen) Object.assign(this, { bagOpen: false, charOpen: false });
    else if (this.hero.cast) this.cmd({ t: 'stopCast' });
    else if (this.hero.target) this.cmd({ t: 'target', uid: 0 });
    else {
      this.menu = true;
      this.letGo();
    }
  }
  press(action: string): void {
    const { hero } = this;
    if (action.startsWith('bar')) {
      this.useSlot(Number(action.slice(3)) - 1);
      return;
    }
    const deeds: Record<string, () => void> = {
      target: () => this.tabTarget(),
      act: () => this.actNearest(),
      jump: () => this.cmd({ t: 'jump' }),
      auto: () => this.cmd({ t: 'autorun', on: !hero.auto }),
      sit: () => this.cmd({ t: 'sit', on: !hero.sit }),
      bag: () => (this.bagOpen = !this.bagOpen),
      char: () => (this.charOpen = !this.charOpen),
      log: () => this.toggle('log'),
      map: () => this.toggle('map'),
      skills: () => this.toggle('skills'),
      party: () => this.showParty(),
    };
    if (deeds[action]) deeds[action]();
    else this.held.add(action);
  }
  private showParty(): void {
    const isNear = this.world
      .things()
      .some(
        (thing) =>
          this.world.zone.objects.some(({ id, act }) => id === thing.id && act === 'board') &&
          flat(thing, this.hero) < 6,
      );
    if (this.world.state.party || isNear) this.toggle('party');
    else this.deny('Компанию ищут у доски объявлений');
  }

  private toHud({ clientX, clientY }: MouseEvent): [number, number] {
    const box = this.stage.element.getBoundingClientRect();
    return [((clientX - box.left) / box.width) * this.hud.w, ((clientY - box.top) / box.height) * this.hud.h];
  }
  isOver(x: number, y: number, w: number, h: number): boolean {
    const { hx, hy } = this.mouse;
    return hx >= x && hx < x + w && hy >= y && hy < y + h;
  }
  private pointerDown(event: PointerEvent): void {
    this.stage.focus();
    this.audio.wake();
    const [x, y] = this.toHud(event);
    Object.assign(this.mouse, { hx: x, hy: y, moved: 0 });
    const button = this.hud.buttonAt(x, y);
    this.mouse.onHud = Boolean(button);
    if (button) {
      if (event.button === 0) button.drag?.();
      return;
    }
    this.stage.element.setPointerCapture(event.pointerId);
    if (event.button === 0) this.mouse.l = true;
    if (event.button === 2) this.mouse.r = true;
  }
  private pointerMove(event: PointerEvent): void {
    const [x, y] = this.toHud(event);
    const { mouse, cam, settings } = this;
    Object.assign(mouse, { hx: x, hy: y, moved: mouse.moved + Math.abs(event.movementX) + Math.abs(event.movementY) });
    if (!mouse.l && !mouse.r) return;
    cam.yaw = wrapAngle(cam.yaw + event.movementX * 0.0052 * settings.mouse);
    cam.pitch = clamp(cam.pitch + event.movementY * 0.004 * settings.mouse, -0.5, 1.3);
  }
  private pointerUp(event: PointerEvent): void {
    const [x, y] = this.toHud(event);
    const { mouse } = this;
    const isClick = mouse.moved < 6;
    if (event.button === 0) mouse.l = false;
    if (event.button === 2) mouse.r = false;
    if (this.drag && (!isClick || this.drag.from < 0)) {
      this.dropDrag(x, y);
      return;
    }
    this.drag = undefined;
    if (mouse.onHud) {
      const button = this.hud.buttonAt(x, y);
      if (!button || !isClick) return;
      if (button.isLit !== undefined) this.sound1('press');
      this.hud.focus = -1;
      button.fn(event.button === 2);
    } else if (isClick && this.mode === 'world' && !this.menu) this.clickWorld(x, y, event.button === 2);
  }

  // Time

  private frame(seconds: number): void {
    this.time += seconds;
    this.pad.read(seconds);
    const isPaused = this.menu || this.help || this.settingsWin || this.ending;
    if (this.mode === 'world') {
      if (!isPaused) {
        this.sendInput();
        for (let due = this.steps.due(seconds); due > 0; due--) this.step();
        this.share = this.steps.share;
      }
      if (this.mode === 'world') this.leaveTick();
    }
    this.sound(seconds);
    this.draw(this.share);
  }

  private step(): void {
    if (this.mode !== 'world') return;
    const { world } = this;
    for (const { uid, x, y, z, yaw } of world.state.actors) {
      const before = this.prev.get(uid);
      if (before) Object.assign(before, { x, y, z, yaw });
      else this.prev.set(uid, { x, y, z, yaw });
    }
    const { yaw } = this.hero;
    world.step();
    const events = world.events.splice(0);
    for (const event of events) hear(this, event);
    const { hero } = this;
    if (!this.mouse.l && !this.mouse.r) {
      const turned = wrapAngle(hero.yaw - yaw);
      this.cam.yaw = wrapAngle(
        this.cam.yaw + turned + (hero.vx || hero.vz ? wrapAngle(hero.yaw - this.cam.yaw - turned) * 0.05 : 0),
      );
    }
    hero.sheet.played += DT;
    this.chat.tick(world, hero, this.time);
    this.hum();
    const trip = travelOf(events, hero);
    if (trip) {
      this.changeZone(trip);
      return;
    }
    if (world.state.tick % 900 === 0) this.dirty = true;
    if (this.dirty && this.time - this.saveAt > 20) this.saveHero();
  }

  // Sound

  sound1(name: SoundName, at?: Actor): void {
    if (!at || this.mode !== 'world' || at === this.hero) return void this.audio.play(name);
    const { hero, cam } = this;
    const distance = flat(at, hero);
    const side =
      distance > 0.5 ? ((at.x - hero.x) * Math.cos(cam.yaw) + (at.z - hero.z) * Math.sin(cam.yaw)) / distance : 0;
    this.audio.play(name, { distance, side });
  }
  /** The station by itself: a train that thinks of leaving, a kettle, somebody's clock. */
  private hum(): void {
    if (this.time < this.nextHum) return;
    this.nextHum = this.time + 14 + Math.random() * 22;
    const own = {
      base: ['train2', 'clock', 'kettle', 'dog'],
      supply: ['machine', 'robot', 'glass'],
      control: ['machine', 'hum', 'clock'],
    };
    const names = own[this.world.state.zone as keyof typeof own] ?? ['hum', 'glass', 'egg', 'clock'];
    this.audio.play(pick(names) as SoundName, { distance: 12 + Math.random() * 14, side: Math.random() * 2 - 1 });
  }
  sound(dt: number): void {
    const isBossy =
      this.mode === 'world' && this.world.foes().some(({ id, state }) => state === 'fight' && FOES[id]!.isBoss);
    const want = this.mode === 'world' && !this.ending ? musicFor(this.world, isBossy) : 'menu';
    if (want !== this.musicWant) Object.assign(this, { musicWant: want, musicSince: this.time });
    const isCalming = ['crises', 'boss'].includes(this.audio.playing ?? '') && !['crises', 'boss'].includes(want);
    if (this.audio.playing !== want && (!isCalming || this.time - this.musicSince > 5)) this.audio.music(want);
    if (this.mode !== 'world') return;
    const { hero } = this;
    const before = this.prev.get(hero.uid);
    const speed = before ? Math.hypot(hero.x - before.x, hero.z - before.z) / DT : 0;
    if (hero.dead || hero.ghost || !hero.ground || speed < 0.5) this.stepT = 0;
    else if ((this.stepT += dt) >= STEP_EVERY && this.audio.context) {
      this.stepT = 0;
      const { dur, vol, from, to } = STEP_SOUND;
      this.audio.strike([{ noise: true, f: from, to, dur, vol, r: 0.03 }]);
    }
  }

  // The picture

  positionOf(actor: Actor): { x: number; y: number; z: number; yaw: number } {
    const before = this.prev.get(actor.uid);
    if (!before || this.mode !== 'world' || Math.abs(before.x - actor.x) + Math.abs(before.z - actor.z) > 4)
      return actor;
    const k = this.share;
    const between = (key: 'x' | 'y' | 'z') => before[key] + (actor[key] - before[key]) * k;
    return {
      x: between('x'),
      y: between('y'),
      z: between('z'),
      yaw: before.yaw + wrapAngle(actor.yaw - before.yaw) * k,
    };
  }

  resize(): void {
    const { clientWidth, clientHeight } = this.stage.element;
    const fit = (canvas: HTMLCanvasElement, w: number, h: number) => {
      if (canvas.width !== w || canvas.height !== h) Object.assign(canvas, { width: w, height: h });
    };
    const { ui, res } = this.settings;
    fit(this.hud.canvas, Math.max(1, Math.round(clientWidth / ui)), Math.max(1, Math.round(clientHeight / ui)));
    const width = Math.max(1, Math.min(res, clientWidth));
    fit(this.glCanvas, width, Math.max(1, Math.round((width * clientHeight) / Math.max(1, clientWidth))));
  }

  private lookTarget(): Triple {
    const at = this.positionOf(this.hero);
    if (this.mode !== 'world') return [at.x, at.y + 0.95, at.z];
    return [at.x, at.y + (this.hero.sit || this.hero.dead ? 0.9 : 1.5), at.z];
  }
  private placeCamera(): void {
    const { cam } = this;
    const target = this.lookTarget();
    const sway = this.mode === 'world' ? 0 : Math.sin(this.time * 0.25) * 0.12;
    const [yaw, pitch] = [cam.yaw + sway, cam.pitch];
    const back: Triple = [-Math.sin(yaw) * Math.cos(pitch), Math.sin(pitch), Math.cos(yaw) * Math.cos(pitch)];
    const room = rayBoxes(this.world.boxes, target, back, cam.dist + 0.3) - 0.3;
    // Walls push the eye at once; it comes back slowly.
    cam.shown = Math.min(Math.max(0.5, room), cam.shown + (cam.dist - cam.shown) * 0.15);
    cam.eye = [
      target[0] + back[0] * cam.shown,
      Math.max(0.25, target[1] + back[1] * cam.shown),
      target[2] + back[2] * cam.shown,
    ];
  }

  /** A lift or a neighbour between the eye and the hero, who would fill the whole picture. */
  private isInTheWay({ x, z, y, r, h, kind }: Actor): boolean {
    if (this.mode !== 'world' || kind === 'foe' || kind === 'hero') return false;
    const [ex, ey, ez] = this.cam.eye;
    const [dx, dz] = [this.hero.x - ex, this.hero.z - ez];
    const k = clamp(((x - ex) * dx + (z - ez) * dz) / (dx * dx + dz * dz || 1), 0, 0.85);
    const high = ey + (this.hero.y + 1 - ey) * k;
    return high < y + h + 0.6 && Math.hypot(x - ex - dx * k, z - ez - dz * k) < (k > 0 ? r * 0.8 + 0.2 : r + 0.5);
  }
  view(): View {
    const { world, time } = this;
    this.placeCamera();
    const figures: Figure[] = [];
    const sprites: Sprite[] = [];
    const fans: Fan[] = [];
    for (const actor of world.state.actors) {
      if (!isShown(actor, world.state.tick) || flat(actor, this.hero) > 95) continue;
      const figure = this.stand.figure(actor, this.positionOf(actor), world.zone, time);
      const isInEye = actor === this.hero && this.mode === 'world' && this.cam.shown < 1.1;
      if (figure && !isInEye && !this.isInTheWay(actor)) figures.push(figure);
      if (actor.kind === 'foe' && actor.prep) this.showPrep(actor, sprites, fans);
      if (actor.uid === this.hero.target && actor !== this.hero && figure) {
        const tint: Triple = actor.kind === 'foe' ? [1, 0.35, 0.25] : [0.4, 1, 0.6];
        sprites.push({
          cell: 'ring',
          x: figure.x,
          y: figure.y + 0.07,
          z: figure.z,
          size: Math.max(1.3, actor.r * 3.2),
          tint,
          alpha: 0.9,
          isFlat: true,
          turn: time,
        });
      }
    }
    sprites.push(...this.sparks.sprites(time));
    return {
      eye: this.cam.eye,
      target: this.lookTarget(),
      fov: fieldOfView,
      time,
      figures,
      sprites,
      fans,
      openGates: world.gates,
    };
  }

  /** The warning, and how much of its time has gone. */
  private showPrep({ prep, y }: Extract<Actor, { kind: 'foe' }>, sprites: Sprite[], fans: Fan[]): void {
    if (!prep) return;
    const k = clamp((this.world.state.tick + this.share - prep.from) / (prep.until - prep.from), 0, 1);
    const tint: Triple = [1, 0.16, 0.1];
    const disc = (x: number, z: number, r: number) => {
      sprites.push({ cell: 'disc', x, y: y + 0.09, z, size: (r * 64) / 29, tint, alpha: 0.62, isFlat: true });
      sprites.push({
        cell: 'disc',
        x,
        y: y + 0.1,
        z,
        size: (r * k * 64) / 29,
        tint: [1, 0.5, 0.2],
        alpha: 0.6,
        isFlat: true,
      });
    };
    if (prep.kind === 'cone') {
      fans.push({ x: prep.x, y, z: prep.z, r: prep.r, yaw: prep.yaw, arc: prep.arc, tint, alpha: 0.34 });
      fans.push({
        x: prep.x,
        y: y + 0.01,
        z: prep.z,
        r: prep.r * k,
        yaw: prep.yaw,
        arc: prep.arc,
        tint: [1, 0.5, 0.2],
        alpha: 0.4,
      });
    } else if (prep.kind === 'circles') for (const { x, z } of prep.pts) disc(x, z, prep.r);
    else disc(prep.x, prep.z, prep.r);
  }

  charView(): View {
    const { hero } = this;
    this.sway += 0.004;
    const at = { x: 0, y: 0, z: 0, yaw: Math.PI + 0.6 * Math.sin(this.sway) };
    const still = { ...hero, vx: 0, vz: 0, cast: null, sit: false, dead: false, ghost: false, ground: true, uid: -1 };
    const figure = this.stand.figure(
      still,
      at,
      { ...this.world.zone, lamps: [{ x: 1, y: 3, z: 3, colour: [1, 0.95, 0.9], reach: 9 }] },
      this.time,
    );
    return {
      eye: [0, 1.15, 4.2],
      target: [0, 0.92, 0],
      fov: 30,
      time: this.time,
      figures: figure ? [figure] : [],
      sprites: [],
      fans: [],
      openGates: new Set(),
    };
  }

  draw(alpha: number): void {
    this.share = alpha;
    this.resize();
    this.renderer.gray = this.mode === 'world' && (this.hero.dead || this.hero.ghost) ? 1 : 0;
    this.portraits.take();
    this.renderer.render(this.view());
    if (this.charInset && this.charOpen) {
      const k = this.glCanvas.width / this.hud.w;
      const { x, y, w, h } = this.charInset;
      this.renderer.renderInset(this.charView(), [x * k, (this.hud.h - y - h) * k, w * k, h * k]);
    }
    this.drawHud();
  }

  private drawHud(): void {
    const { hud } = this;
    const { w, h } = hud;
    hud.begin();
    if (this.mode === 'world') {
      drawPlayHud(this);
      if (this.debug) this.drawSetup(w);
      drawOverlays(this, w, h);
      if (this.drag && this.mouse.moved > 5)
        this.icons.ability(hud, this.drag.id, this.mouse.hx - 18, this.mouse.hy - 18, 36);
    } else if (this.mode === 'create') drawCreate(this, w, h);
    else drawSelect(this, w, h);
    // Whatever lies under a menu cannot be pressed.
    const cover = (draw: (ui: UI, width: number, height: number) => void) => {
      hud.buttons = [];
      draw(this, w, h);
    };
    if (this.ending) cover(drawEnding);
    if (this.menu) cover(drawMenu);
    if (this.settingsWin) cover(drawSettings);
    if (this.help) cover(drawHelp);
    hud.end();
  }

  project(x: number, y: number, z: number): [x: number, y: number] | undefined {
    const m = this.renderer.viewProj;
    const clip = (row: number) => m[row]! * x + m[row + 4]! * y + m[row + 8]! * z + m[row + 12]!;
    const w = clip(3);
    if (w <= 0.1) return undefined;
    return [((clip(0) / w) * 0.5 + 0.5) * this.hud.w, (0.5 - (clip(1) / w) * 0.5) * this.hud.h];
  }

  drawFloaters(): void {
    const { hud, time } = this;
    this.floaters = this.floaters.filter(({ t }) => time - t < 1.3);
    for (const { uid, t, text, col, dx, big } of this.floaters) {
      const actor = this.world.byUid(uid);
      if (!actor) continue;
      const k = (time - t) / 1.3;
      const at = this.positionOf(actor);
      const place = this.project(at.x, at.y + (actor.h || 1.9) + 0.2 + 1.2 * k, at.z);
      if (!place) continue;
      hud.pen.globalAlpha = 1 - k * k;
      hud.text(text, place[0] + dx, place[1], col, { align: 'center', bold: true, size: big ? 18 : 14 });
    }
    hud.pen.globalAlpha = 1;
  }

  hintParts(): string[] {
    const key = (id: string) => this.label(id);
    return [
      `${['fwd', 'left', 'back', 'right'].map(key).join(' ')}: движение`,
      `${key('target')}: цель`,
      'ПКМ: атака, разговор, добыча',
      `${key('bar1')}–${key(`bar${BAR_SIZE}`)}: умения`,
      'Esc: меню',
      ...[
        `${key('sit')}: сесть`,
        `${key('bag')}: рюкзак`,
        `${key('char')}: персонаж`,
        `${key('log')}: журнал`,
        `${key('map')}: карта`,
      ],
    ];
  }
  drawHint(w: number, h: number): void {
    const parts = this.hintParts();
    for (let count = parts.length; count >= 3; count--)
      for (const size of [11, 10, 9]) {
        const line = parts.slice(0, count).join('   ');
        if (this.hud.measure(line, size) > w - 16) continue;
        this.hud.text(line, w / 2, h - 15, '#9aa2b8', { align: 'center', size });
        return;
      }
  }

  drawSetup(w: number): void {
    const { hud, setup } = this;
    const x = w - 240;
    hud.panel(x, 10, 230, 112);
    hud.text(`${TITLE}. Этап 2: графика`, x + 10, 16, '#f0d890', { bold: true });
    for (const [at, path] of PATH_IDS.entries())
      hud.button(x + 8 + at * 72, 34, 70, 20, PATHS[path].name, setup.path === path, () => this.newWorld({ path }));
    for (const [at, level] of [1, 2, 4, 6, 8, 10].entries())
      hud.button(x + 8 + at * 36, 58, 34, 20, String(level), setup.level === level, () => this.newWorld({ level }));
    for (const [at, race] of RACE_IDS.entries())
      hud.button(x + 8 + at * 108, 82, 106, 20, RACES[race].name, setup.race === race, () => this.newWorld({ race }));
    hud.button(x, 126, 230, 20, 'Начать комнату заново', false, () => this.newWorld());
  }

  abilityTip(id: string): TipLine[] {
    const { name, about, cost, cd, cast, range, of } = ABILITIES[id]!;
    const facts = [
      cost ? `${cost} ${of in PATHS && PATHS[of as PathId].isRage ? 'ярости' : 'сил'}` : '',
      cast ? `готовить ${String(cast).replace('.', ',')} с` : 'сразу',
      cd ? `раз в ${cd} с` : '',
      range ? `до ${range} м` : '',
    ];
    return [
      { text: name, bold: true },
      { text: facts.filter(Boolean).join(' · '), colour: '#a8b0c8' },
      { text: about, colour: '#c8b890' },
    ];
  }
}
const fieldOfView = 58;
