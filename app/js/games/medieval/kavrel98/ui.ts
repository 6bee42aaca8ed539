import './screens/kavrel.css';
import { Input } from '#kits/games/input.ts';
import { Look } from '#kits/games/look.ts';
import { Panels } from '#kits/games/panels.ts';
import { createSaves, Settings } from '#kits/games/saves.ts';
import { type Host, Stage } from '#kits/games/stage.ts';
import { Words } from '#kits/games/words.ts';
import { Aside } from '#lib/aside.ts';
import { isSlowMachine } from '#lib/gpu/renderer.ts';
import { make } from '#lib/make.ts';
import { clamp } from '#lib/numbers.ts';
import { apart, wrapAngle } from './core.ts';
import { Missile } from './flesh/modules.ts';
import { pose } from './flesh/pose.ts';
import { soulOf } from './flesh/souls.ts';
import { bleeding } from './flesh/wounds.ts';
import { type Land, landOf, makeLand } from './land/making.ts';
import { SIGNPOSTS } from './land/places.ts';
import * as Weather from './land/weather.ts';
import { body as movement, World } from './move/move.ts';
import * as Senses from './move/senses.ts';
import type { Fitting } from './play/acts.ts';
import * as Acts from './play/acts.ts';
import { goalLine } from './play/goals.ts';
import { Play, rest, type Will } from './play/play.ts';
import * as Save from './play/save.ts';
import { STARTS, type StartOptions, start } from './play/start.ts';
import { guardTick, news, payDay } from './play/war.ts';
import { type Action, actions, keys } from './screens/controls.ts';
import { Hud } from './screens/hud.ts';
import { Screens } from './screens/screens.ts';
import { tidings } from './screens/tidings.ts';
import { Sound } from './sound/audio.ts';
import { Ears } from './sound/ears.ts';
import { HEROES } from './tables/people.ts';
import type { GameEvent, Person, Place, State } from './types.ts';
import { Device } from './view/device.ts';
import { type LightRecord, prepare, Renderer } from './view/render.ts';
import { Show } from './view/show.ts';

export const defaults = {
  hero: 'elf.m',
  villainName: '',
  lines: 480,
  volume: 80,
  music: 55,
  mouse: 5,
  invert: false,
  brightness: 5,
  dither: true,
  treeRadius: 90,
  detail: 2,
  border: true,
};
export type SettingValues = typeof defaults;

/** How the host wants it shown. */
interface Options extends Partial<Host> {
  lines?: number;
  /** The host takes pictures: no title, no saves of the game's own. */
  shots?: boolean;
}

/** A view that the host sets. */
export interface ViewRecord {
  pos?: [number, number];
  yaw?: number;
  pitch?: number;
  hour?: number;
  mode?: 'first' | 'third';
  hero?: string;
  free?: Place | null;
  fogScale?: number;
  dither?: boolean;
  border?: boolean;
  treeRadius?: number;
  weather?: string | null;
}

/** Seconds of the game between two saves of its own. */
const AUTO_GAP = 90;
const stepTime = 1 / 60;
/** Screens that show more pictures than 125 a second get a step for every second one. */
const shortest = 1 / 126;

/** The game's window. It makes the land behind its menu, turns keys into steps, and steps into a picture. */
export class UI {
  readonly stage: Stage;
  readonly opts: Options;
  readonly settings = new Settings('kavrel98', { ...defaults });
  readonly saves = createSaves<Save.SaveRecord>('kavrel98', { slots: 6 });
  readonly input: Input<Action>;
  readonly panels: Panels;
  readonly hud: Hud;
  readonly sound = new Sound();
  readonly screens: Screens;
  readonly ears: Ears;
  private readonly look: Look<Action>;

  /** `menu` or `play`. */
  screen: 'menu' | 'play' = 'menu';
  W: World | undefined;
  renderer: Renderer | undefined;
  private show: Show | undefined;
  play: Play | undefined;
  private loading: HTMLElement | undefined;
  ready = false;
  destroyed = false;
  failed = false;
  dirty = true;

  yaw = 0;
  pitch = 0;
  mode: 'first' | 'third' = 'first';
  free: Place | null = null;
  hour = 10;
  fogScale = 1;
  fov = 1.16;
  time = 0;

  fitting: Fitting | null = null;
  felling: Acts.Felling | null = null;
  duel: Acts.Duel | null = null;
  duels: { win: boolean; line: string; time: number }[] = [];
  orders = false;
  private quick: string | null = null;
  private lastAuto = 0;
  private owed = 0;
  private kept: Will | null = null;
  private shake = 0;
  private isCrouching = false;
  private isWalking = false;
  private koFor = 0;
  private waiting: (() => void)[] = [];
  private share = 0;
  private reports: number | undefined;
  private paidOn = 0;
  /** Without a graphics card the picture is coarser, and the land behind the menu moves less often. */
  private isSlow = false;
  private frames = 0;

  constructor(root: HTMLElement, options: Options = {}) {
    this.opts = options;
    const { lines, shots, ...host } = options;

    const words = new Words();
    this.stage = new Stage(
      root,
      { className: 'kavrel98', words, lines: lines ?? this.settings.values.lines, isHard: true },
      host.isActive ? (host as Host) : undefined,
    );
    const { stage } = this;
    this.input = new Input(stage, { actions, keys, store: 'orvane_kavrel98_keys' });
    this.look = new Look(this.input);
    this.panels = new Panels(stage, {
      input: this.input as unknown as Input,
      look: {
        back: '#20160df4',
        light: '#7a6040',
        dark: '#0c0805',
        text: '#e6d6b0',
        title: '#ffd98a',
        chosen: '#4a3420',
        font: '17px/22px "Liberation Serif", Georgia, serif',
      },
      sound: (name) => this.sound.play(name === 'move' ? 'tick' : 'click'),
    });
    this.hud = new Hud(stage.element);
    this.hud.isShown = false;
    this.screens = new Screens(this);
    this.ears = new Ears(this);
    this.input.onPress((code) => this.pressed(code));
    this.input.hintWhile(() => this.screen === 'play' && !this.panels.isOpen && !this.play?.S.player.fight.down);
    stage.life.onEnd(() => void this.saves.close());
    stage.life.onEnd(() => this.sound.destroy());
    stage.onRest(() => this.sound.rest(!stage.isActive));
    this.applySound();
    this.loading = make('div', 'kvr-loading', 'Земля ещё ровная. Подождите, сейчас насыплют.');
    if (!options.shots) this.screens.title();
    else stage.element.append(this.loading);
    const aside = new Aside<null, Land>(
      { start: () => new Worker(new URL('./land/worker.ts', import.meta.url), { type: 'module' }), alone: makeLand },
      stage.life,
    );
    void aside
      .ask(null, (share) => this.tellShare(share * 0.85))
      .then(
        (land) => this.boot(land),
        (error: unknown) => this.fail(error),
      );
    stage.frames((seconds) => this.frame(seconds));
    void this.saves.ready.then(() => !this.destroyed && this.screen === 'menu' && !shots && this.screens.title(true));
  }

  private tellShare(share: number): void {
    this.share = share;
    this.panels.element
      .querySelector<HTMLElement>('.kvr-making')
      ?.style.setProperty('--share', `${Math.round(share * 100)}%`);
  }
  get made(): number {
    return this.share;
  }

  /** The land is there: what draws it is made in pieces, so that the menu goes on. */
  private boot(land: Land): void {
    const steps = this.making(land);
    let done = 0;
    const next = () => {
      if (this.destroyed || this.failed) return;
      try {
        if (steps.next().done) return;
      } catch (error) {
        this.fail(error);
        return;
      }
      this.tellShare(0.85 + 0.013 * Math.min(11, ++done));
      this.stage.life.after(0, next);
    };
    next();
  }

  private *making(land: Land): Generator<undefined, void> {
    const { stage } = this;
    const { T, F } = landOf(land);
    this.W = new World(T, F);
    yield;
    this.isSlow = isSlowMachine();
    this.showLines();
    const gpu = new Device(stage.view, () => this.fail(new Error('Видеокарта отвлеклась')));
    stage.life.onEnd(() => gpu.destroy());
    yield;
    const made = yield* prepare(gpu, T, F);
    this.renderer = new Renderer(gpu, T, this.W, F, made);
    this.show = new Show(this.renderer);
    yield;
    const hero = this.settings.values.hero in HEROES ? this.settings.values.hero : 'elf.m';
    this.adopt(start(this.W, { side: HEROES[hero]!.kit.side, hero }), false);
    this.ready = true;
    this.loading?.remove();
    this.tellShare(1);
    for (const act of this.waiting.splice(0)) act();
  }

  /** Does something as soon as there is a land to do it in. */
  whenReady(act: () => void): void {
    if (this.ready) act();
    else this.waiting.push(act);
  }

  fail(error: unknown): void {
    if (this.failed || this.destroyed) return;
    this.failed = true;
    this.panels.close();
    this.loading?.remove();
    const text = error instanceof Error ? error.message : String(error);
    this.stage.element.append(make('div', 'kvr-fail', `Игре нужен 3D-ускоритель с поддержкой WebGL2 (${text}).`));
  }

  destroy(): void {
    if (this.destroyed) return;
    if (this.screen === 'play' && !this.opts.shots) void this.autosave(true);
    this.destroyed = true;
    this.stage.destroy();
  }

  // ── Settings ──

  setOption<Key extends keyof SettingValues>(key: Key, value: SettingValues[Key]): void {
    this.settings.change({ [key]: value } as Partial<SettingValues>);
    if (key === 'lines') this.showLines();
    if (key === 'volume' || key === 'music') this.applySound();
    this.dirty = true;
  }
  private showLines(): void {
    const { lines } = this.settings.values;
    if (this.opts.lines === undefined && !this.opts.shots)
      this.stage.show({ lines: Math.max(120, this.isSlow ? Math.min(288, lines) : lines) });
  }
  private applySound(): void {
    const { volume, music } = this.settings.values;
    this.sound.setVolumes(volume / 100, music / 100);
  }

  setView(view: ViewRecord): void {
    if (!this.ready || !this.play) return;
    const { S, W } = this.play;
    if (view.hero) this.setHero(view.hero);
    if (view.pos) S.player.mv = movement(W, view.pos[0], view.pos[1], view.yaw ?? 0);
    if (view.yaw !== undefined) this.yaw = view.yaw;
    if (view.pitch !== undefined) this.pitch = view.pitch;
    if (view.hour !== undefined) S.hour = this.hour = view.hour;
    if (view.mode) this.mode = view.mode;
    if (view.weather !== undefined) S.wxForce = view.weather;
    this.free = view.free ? [...view.free] : null;
    this.fogScale = view.fogScale ?? 1;
    for (const key of ['dither', 'border'] as const) if (view[key] !== undefined) this.settings.values[key] = view[key];
    if (view.treeRadius) this.settings.values.treeRadius = view.treeRadius;
    this.track();
    this.dirty = true;
  }

  /** Brings what depends on the player's place up to date after a jump. */
  track(): void {
    const { play } = this;
    if (!play) return;
    const { mv, fight } = play.S.player;
    fight.aim = { eye: [mv.pos[0], mv.pos[1] + mv.eye, mv.pos[2]], yaw: this.yaw, pitch: this.pitch };
    this.dirty = true;
  }

  // ── Games begin ──

  setHero(hero: string): void {
    const found = HEROES[hero];
    if (!found) return;
    this.settings.change({ hero });
    const S = this.play?.S;
    if (!S) return;
    const { player } = S;
    player.kit = Save.heroKit(hero);
    player.look = Save.lookOf(player.kit);
    player.fight = Save.heroFight(hero);
    player.team = found.kit.side;
    player.carry = null;
    Acts.forgive(S);
    this.dirty = true;
  }

  /** Makes a state the game that is played, or that is seen behind the title. */
  adopt(S: State, isPlayed = true): void {
    const W = this.W!;
    W.dyn = [];
    this.felling = null;
    this.fitting = null;
    this.free = null;
    this.duel = null;
    this.koFor = 0;
    this.orders = false;
    this.reports = undefined;
    this.hud.orders(null);
    this.play = new Play(S, W);
    this.play.isSeen = (at) => this.renderer?.sees(...at, 1) ?? false;
    const { player } = S;
    S.visited ??= [];
    S.heard ??= [];
    player.team ??= HEROES[this.settings.values.hero]!.kit.side;
    player.look ??= Save.lookOf(player.kit);
    player.carry = S.bodies.find(({ carrier }) => carrier === 'player') ?? null;
    this.yaw = player.mv.yaw;
    this.pitch = player.pitch ?? 0;
    this.mode = player.mode ?? 'first';
    this.lastAuto = S.time;
    this.isCrouching = player.mv.crouch;
    this.isWalking = player.mv.walk;
    if (player.kit.hero && isPlayed) this.settings.values.hero = player.kit.hero;
    S.version++;
    this.track();
    pose(player, 0, true);
  }

  startGame(options: StartOptions): void {
    this.whenReady(() => {
      const { villainName } = this.settings.values;
      const S = start(this.W!, {
        ...options,
        villainName: options.side === 'villain' ? null : villainName,
        seed: 1 + Math.floor(Math.random() * 1e6),
      });
      this.settings.change({
        hero: options.hero,
        ...(options.side === 'villain' && { villainName: S.player.name ?? '' }),
      });
      this.begin(S);
      this.hud.toast(STARTS[options.side].line, 6);
    });
  }

  private begin(S: State): void {
    this.adopt(S);
    this.screen = 'play';
    this.hud.isShown = true;
    this.closeAll();
    this.sound.wake();
  }

  closeAll(): void {
    this.panels.close();
    this.lock();
  }
  /** The player has been put somewhere else, and looks ahead there. */
  resume(): void {
    this.yaw = this.play!.S.player.mv.yaw;
    this.track();
    this.closeAll();
  }
  lock(): void {
    if (this.screen === 'play') this.input.lockPointer();
  }

  toTitle(): void {
    void this.autosave(true);
    this.screen = 'menu';
    this.hud.isShown = false;
    this.panels.close();
    this.screens.title();
  }

  // ── Saves ──

  private snapshot(): Save.SaveData {
    const { play } = this;
    play!.S.player.pitch = this.pitch;
    play!.S.player.mode = this.mode;
    return Save.pack(play!.S, play!.W);
  }

  private recordFor(slot: string | number): Save.SaveRecord {
    const { S, W } = this.play!;
    return Save.record(slot, this.snapshot(), Save.meta(S, W.terrain));
  }

  thumb(): string | undefined {
    return this.stage.snap(160, 120);
  }

  private titleOf({ meta }: Save.SaveRecord): string {
    return `${meta.name}, день ${meta.day}, ${meta.place}`;
  }

  /** Answers with what went wrong, or nothing. */
  async saveTo(slot: string | number): Promise<string | null> {
    const why = Save.blocked(this.play!.S);
    if (why) return why;
    const record = this.recordFor(slot);
    const isKept = await this.saves.save(slot, this.titleOf(record), record, this.thumb());
    return isKept ? null : 'Не удалось сохранить: нет места';
  }

  /** Takes a record for the game; a damaged one is refused, and stays. */
  private load(record: Save.SaveRecord): void {
    if (!Save.isWhole(record)) throw new Error('запись изменена чужой рукой');
    this.begin(Save.unpack(Save.migrate(record.data), this.W!));
  }

  /** Says why nothing was loaded; what was played before goes on. */
  private refuse(text: string): false {
    this.hud.isShown = true;
    this.hud.toast(text, 4);
    void this.panels.message(text).then(() => {
      if (this.destroyed || this.screen !== 'menu') return;
      this.hud.isShown = false;
      if (!this.panels.isOpen) this.screens.title();
    });
    return false;
  }
  private refuseFor(error: unknown): boolean {
    return !this.destroyed && this.refuse(`Не удалось загрузить: ${error instanceof Error ? error.message : error}`);
  }

  async loadFrom(slot: string | number): Promise<boolean> {
    try {
      const record = await this.saves.load(slot);
      if (this.destroyed) return false;
      if (!record) return this.refuse('Ячейка пуста');
      await new Promise<void>((done) => this.whenReady(done));
      if (this.destroyed) return false;
      this.load(record);
      const { name, day, place } = record.meta;
      this.hud.toast(`Загружено: ${name}, день ${day}, ${place}`, 4);
      return true;
    } catch (error) {
      return this.refuseFor(error);
    }
  }

  async autosave(force = false): Promise<void> {
    const { play } = this;
    if (this.screen !== 'play' || this.opts.shots || !play || Save.blocked(play.S)) return;
    if (!force && play.S.time - this.lastAuto < AUTO_GAP) return;
    this.lastAuto = play.S.time;
    const slot = Save.autoSlot(this.saves.list);
    const record = this.recordFor(slot);
    const isKept = await this.saves.save(slot, this.titleOf(record), record, this.thumb());
    if (isKept && !this.destroyed && this.screen === 'play') this.hud.toast('Автосохранение', 2);
  }

  quickSave(): boolean {
    const why = Save.blocked(this.play!.S);
    if (why) {
      this.hud.toast(why, 3);
      return false;
    }
    const record = this.recordFor(Save.QUICK);
    this.quick = JSON.stringify(record);
    this.hud.toast('Быстрое сохранение');
    void this.saves.save(Save.QUICK, this.titleOf(record), record, this.thumb()).then((isKept) => {
      if (!isKept && !this.destroyed)
        this.hud.toast('Быстрое сохранение только до закрытия окна: в хранилище нет места', 4);
    });
    return true;
  }

  async quickLoad(): Promise<void> {
    try {
      const record = this.quick ? (JSON.parse(this.quick) as Save.SaveRecord) : await this.saves.load(Save.QUICK);
      if (this.destroyed) return;
      if (!record) {
        this.hud.toast('Быстрого сохранения нет');
        return;
      }
      this.load(record);
      this.hud.toast('Быстрая загрузка');
    } catch (error) {
      this.refuseFor(error);
    }
  }

  // ── Keys ──

  private pressed(code: string): void {
    if (this.screen !== 'play' || this.panels.isOpen || !this.play) return;
    if (this.input.isPause(code)) {
      if (this.orders) this.toggleOrders(false);
      else this.screens.pause();
      return;
    }
    const digit = /^Digit([1-6])$/.exec(code);
    if (this.orders && digit) {
      Acts.command(this.play, Number(digit[1]) - 1);
      this.toggleOrders(false);
      return;
    }
    this.stage.focus();
    if (!this.input.isLocked && code === 'Mouse0') this.lock();
  }

  toggleOrders(on: boolean): void {
    if (!on) {
      this.orders = false;
      this.hud.orders(null);
      return;
    }
    const found = Acts.orderLines(this.play!);
    if (!found.ok) {
      this.hud.toast(found.why);
      return;
    }
    this.orders = true;
    this.hud.orders(found.lines);
  }

  private commands(): void {
    const { input, play } = this;
    if (!play) return;
    const { S } = play;
    const { player } = S;
    if (input.take('save')) this.quickSave();
    if (input.take('load')) void this.quickLoad();
    if (input.take('camera')) this.mode = this.mode === 'first' ? 'third' : 'first';
    if (input.take('crouch')) this.isCrouching = !this.isCrouching;
    if (input.take('walk')) this.isWalking = !this.isWalking;
    if (player.fight.down) {
      for (const action of Object.keys(actions) as Action[]) input.take(action);
      return;
    }
    if (input.take('kick')) play.kick();
    if (input.take('act')) this.act();
    if (input.take('carry')) {
      const offer = Acts.offerNow(play);
      if (offer?.kind === 'chair') {
        const chair = offer.what as State['chairs'][number];
        chair.pusher = 0;
        player.mv.pushing = chair.id;
      } else Acts.carry(play);
    }
    if (input.take('bandage')) Acts.bandage(play);
    if (input.take('torch')) Acts.toggleTorch(play);
    if (input.take('shield')) Acts.toggleShield(play);
    if (input.take('reload')) {
      if (player.fight.mode === 'crossbow' && !player.fight.loaded) Missile.press(player);
      else if (player.fight.shieldLoad > 0) player.fight.pulling = { t: 0 };
      else if (!Missile.pullOut(S, player, player.bag, play.events)) play.toast('В вас ничего не торчит');
    }
    if (input.take('melee')) Acts.pickMode(play, ['melee']);
    if (input.take('bow')) Acts.pickMode(play, ['bow', 'crossbow']);
    if (input.take('crossbow')) Acts.pickMode(play, ['crossbow']);
    if (input.take('throw')) Acts.pickMode(play, ['javelin', 'taxe']);
    if (input.take('orders')) this.toggleOrders(!this.orders);
    if (input.take('bag')) this.screens.bag();
    if (input.take('map')) this.screens.map();
    if (input.take('deeds')) this.screens.deeds();
  }

  private act(): void {
    const offer = Acts.offerNow(this.play!);
    if (!offer) return;
    const left = Acts.doOffer(this.play!, offer);
    if (left) this.screens.open(left);
  }

  // ── Frames ──

  private will(seconds: number): Will {
    const { input, look, settings, play } = this;
    const { player } = play!.S;
    const strikes = !this.panels.isOpen && (input.isDown('strike') || input.take('strike'));
    const guards = !this.panels.isOpen && (input.isDown('guard') || input.take('guard'));
    const isBusy = strikes || guards;
    look.follow(seconds, {
      mouse: settings.values.mouse,
      invert: settings.values.invert,
      pace: isBusy && player.fight.mode === 'melee' ? 0.45 : player.fight.draw ? 0.6 : 1,
    });
    const { right, up } = look.take();
    this.yaw = wrapAngle(this.yaw + right);
    this.pitch = clamp(this.pitch + up, -1.45, 1.45);
    player.mv.crouch = this.isCrouching;
    player.mv.walk = this.isWalking;
    return {
      fwd: input.axis('back', 'forward'),
      side: input.axis('left', 'right'),
      yaw: this.yaw,
      pitch: this.pitch,
      sprint: input.isDown('sprint'),
      jump: input.take('jump'),
      strike: strikes,
      guard: guards,
      hand: [right * 7, up * 7],
    };
  }

  /** What was pressed and moved while no step was due is not lost. */
  private since(will: Will): Will {
    const { kept } = this;
    if (kept) {
      will.jump ||= kept.jump;
      will.strike ||= kept.strike;
      will.guard ||= kept.guard;
      will.hand = [will.hand[0] + kept.hand[0], will.hand[1] + kept.hand[1]];
    }
    this.kept = will;
    return will;
  }

  /** One step for each picture, as long as it is, so that nothing stutters; more when a picture took long. */
  private steps(will: Will): void {
    const parts = Math.max(1, Math.round(this.owed / stepTime));
    for (let part = 0; part < parts; part++) {
      this.play!.step(this.owed / parts, will);
      // The hand has moved once, however many steps a slow picture takes.
      Object.assign(will, { jump: false, hand: [0, 0] });
    }
    this.owed = 0;
    this.kept = null;
  }

  private frame(seconds: number): void {
    if (this.failed || !this.ready || !this.play) return;
    this.time += seconds;
    const isPlaying = this.screen === 'play' && !this.panels.isOpen && !this.opts.shots;
    if (isPlaying) {
      this.commands();
      if (this.panels.isOpen) return;
      this.owed = Math.min(0.1, this.owed + seconds);
      const will = this.since(this.will(seconds));
      if (this.owed >= shortest) this.steps(will);
      this.react(this.play.events.splice(0));
      this.world(seconds);
    } else if (this.screen === 'menu' && seconds > 0 && !this.opts.shots) this.drift(seconds);
    if (this.panels.isOpen) this.hud.prompt('');
    this.hud.update(seconds);
    if (this.screen === 'menu' && this.isSlow && this.frames++ % 12) return;
    this.draw(seconds);
  }

  /** What lies behind the title: the town, seen by somebody who strolls. */
  private drift(seconds: number): void {
    const { play } = this;
    if (!play) return;
    const turn = 0.12 * Math.sin(this.time * 0.09);
    this.free = [884 + 7 * Math.sin(this.time * 0.05), 10.2, 979];
    this.yaw = 0.02 + turn;
    this.pitch = -0.02;
    Object.assign(play.S, { hour: 7.4, wxForce: 'fair' });
    play.S.player.mv.pos = [884, 7.3, 944];
    for (let due = Math.min(3, Math.round(seconds * 60)); due > 0; due--) play.step(stepTime, rest());
    play.S.player.fight.life = 100;
    play.events.length = 0;
  }

  private world(seconds: number): void {
    const play = this.play!;
    const { S } = play;
    const { player } = S;
    if (this.felling && !Acts.fellStep(play, this.felling, seconds)) this.felling = null;
    const weather = Weather.at(S);
    if (player.fight.torch && Weather.douses(weather, player.mv.pos)) {
      player.fight.torch = false;
      this.hud.toast('Ливень залил факел');
    }
    this.reports = news(play, this.reports);
    if (S.day !== this.paidOn) {
      this.paidOn = S.day;
      payDay(play);
    }
    if (guardTick(play) && !this.panels.isOpen) this.screens.ending();
    this.lesson(play);
    this.ears.step(seconds, weather);
    this.lines(play);
    this.fallen(play, seconds);
    if (S.time - this.lastAuto >= AUTO_GAP) void this.autosave();
  }

  private lines(play: Play): void {
    const { S } = play;
    const { player } = S;
    const { hud } = this;
    const { fight, mv } = player;
    hud.goal(goalLine(play));
    const offer = fight.down ? null : Acts.offerNow(play);
    const aimed = fight.down ? null : Acts.aimedPerson(play, 26);
    const person = aimed && this.sees(aimed) ? aimed : null;
    const sign = SIGNPOSTS.find(({ at }) => Math.hypot(at[0] - mv.pos[0], at[1] - mv.pos[2]) < 4.5);
    const carried = Acts.carryPrompt(play);
    hud.prompt(
      carried ||
        (person && offer?.kind !== 'road'
          ? Acts.personLine(play, person)
          : (offer?.text ?? '') || (sign ? Acts.signText(sign, this.yaw) : '')),
    );
    const clock = `День ${S.day}, ${Math.floor(S.hour)}:${String(Math.floor((S.hour % 1) * 60)).padStart(2, '0')} · ${Weather.at(S).name}`;
    const arms = fight.mode !== 'melee' ? Acts.ammoLine(player) : '';
    const silver = player.bag.find(({ id }) => id === 'silver')?.n ?? 0;
    hud.info([arms, bleeding(fight) ? 'Кровь идёт: [B]' : '', `${silver} сер.`, clock].filter(Boolean).join('\n'));
    hud.cross(!fight.down && this.mode === 'first', fight);
    const work = fight.binding
      ? fight.binding.t / fight.binding.time
      : player.skinning
        ? player.skinning.t / 5
        : fight.reload
          ? fight.reload.t / fight.reload.time
          : fight.pulling
            ? fight.pulling.t / 2.4
            : fight.draw
              ? clamp(fight.draw.t / Missile.drawTime(player, fight.mode))
              : null;
    hud.body(fight.life, mv.stamina, work, player.kit);
  }

  /** Nobody reads a name through a wall. */
  private sees(p: Person): boolean {
    const { fight, mv } = this.play!.S.player;
    return apart(p.mv.pos, mv.pos) < 3.5 || Senses.clear(this.W!, fight.aim.eye, Senses.chest(p));
  }

  /** Somebody who lies there can only wait for a friend. */
  private fallen(play: Play, seconds: number): void {
    const { fight } = play.S.player;
    if (!fight.down) {
      if (this.koFor > 0) this.screens.wake();
      this.koFor = 0;
      return;
    }
    const before = this.koFor;
    this.koFor += seconds;
    if (before === 0) this.screens.ko(fight.down === 'ko');
    this.screens.koTick(Math.max(0, fight.ko), fight.stable === true);
    if (fight.down === 'dead' && this.koFor > 1.5) this.screens.dead();
  }

  // ── What happened ──

  /** While a page is open, what its buttons did is heard and told at once. */
  hearNow(): void {
    this.play!.tell(true);
    this.react(this.play!.events.splice(0));
  }

  private react(events: readonly GameEvent[]): void {
    for (const event of events) {
      this.ears.hear(event);
      this.splash(event);
      const said = tidings(event, this.play!.S);
      if (said?.loud) this.hud.banner(said.loud, 4);
      if (said?.text) this.hud.toast(said.text, 6);
      if (event.kind === 'toast') this.hud.toast(String(event.text), Number(event.seconds));
      else if (event.kind === 'hit' && event.to === 0) this.struck(event);
      else if (event.kind === 'blocked' && event.to === 0) this.shake = Math.max(this.shake, 0.35);
      else if (event.kind === 'rescued') this.screens.rescued(event);
      else if (event.kind === 'visited') this.hud.banner(String(event.name), 3);
      else if (event.kind === 'slept') void this.autosave(true);
      else if (event.kind === 'healed')
        this.hud.toast(
          event.dead ? `${event.healer}: «Холодный. Опоздали на руку»` : `${event.healer}: «Клади. Дышит»`,
          3,
        );
      else if (event.kind === 'owner') this.hud.toast('Хозяин считает скот по головам. Одной меньше', 3);
      else if (event.kind === 'packFlees') this.hud.toast('Стая уходит', 3);
      else if (event.kind === 'duel') this.startDuel(Number(event.foe));
      else if (event.kind === 'down' && this.duel?.foe === event.who)
        this.finishDuel(true, event.cause === 'ko' ? 'без сознания' : 'мёртв');
    }
  }

  private struck(event: GameEvent): void {
    const { S } = this.play!;
    const by = soulOf(S, event.who as number)?.mv.pos ?? S.beasts.find(({ id }) => id === event.who)?.mv.pos;
    const power = clamp(Number(event.harm) / 40);
    this.hud.flash(
      `radial-gradient(transparent 35%, rgb(130 10 4 / ${Math.round(30 + 45 * power)}%))`,
      0.25 + 0.3 * power,
    );
    this.shake = Math.max(this.shake, 0.5 + power);
    if (by)
      this.hud.mark(wrapAngle(Math.atan2(by[0] - S.player.mv.pos[0], S.player.mv.pos[2] - by[2]) - this.yaw), power);
  }

  private splash({ kind, at, ...event }: GameEvent): void {
    const fx = this.renderer?.fx;
    if (!fx || !at) return;
    if (kind === 'hit' || kind === 'hitBeast') {
      const stuff = event.material ?? 'flesh';
      if (stuff === 'straw') fx.spray('straw', at, [0, 0.4, 0], 9, 1.6);
      else if (stuff === 'flesh' && Number(event.harm) > 5) fx.spray('blood', at, [0, 0.3, 0], event.cut ? 16 : 6, 1.4);
      else if (stuff === 'plate' || stuff === 'mail' || stuff === 'iron') fx.spray('spark', at, [0, 0.5, 0], 7, 2.6);
    } else if (kind === 'blocked' || kind === 'clang')
      fx.spray('spark', at, [0, 0.6, 0], event.by === 'shield' ? 4 : 9, 2.4);
    else if (kind === 'splash') fx.spray('water', at, [0, 1, 0], 12, 2);
    else if (kind === 'landed') fx.spray('dust', at, [0, 0.4, 0], 4, 0.8);
  }

  startDuel(foe: number): void {
    const { S } = this.play!;
    const soul = soulOf(S, foe);
    if (!soul) return;
    const { weapon, shield } = S.player.fight;
    this.duel = {
      start: S.time,
      done: false,
      foe,
      me: { weapon, shield },
      against: { side: soul.kit.side, weapon: soul.fight.weapon, shield: soul.fight.shield, exp: soul.fight.exp },
    };
    soul.fight.hostile = 0;
  }
  /** A lesson ends before somebody lies there: the other lowers his weapon. */
  private lesson({ S }: Play): void {
    const { duel } = this;
    if (!duel || duel.done) return;
    const foe = soulOf(S, duel.foe);
    const me = S.player.fight;
    const isLost = me.life < 35 || me.down !== null;
    if (!isLost && (!foe || foe.fight.life > 30)) return;
    if (foe) Object.assign(foe.fight, { hostile: null, act: null, guard: null, life: 100 });
    Acts.forgive(S);
    if (isLost && !me.down) me.life = Math.max(35, me.life);
    this.finishDuel(!isLost, isLost ? 'синяк на всю неделю' : 'опустил руку');
  }

  finishDuel(win: boolean, cause: string): void {
    const { duel } = this;
    if (!duel || duel.done) return;
    duel.done = true;
    const line = Acts.duelLine(this.play!.S, duel, win, cause);
    this.duels.push({ win, line, time: this.play!.S.time - duel.start });
    this.screens.outcome(win, line);
  }

  // ── The picture ──

  /** Shows a place as it is now; what is answered brings one's own eyes back. */
  lookFrom([x, z, up, yaw, pitch]: readonly [number, number, number, number, number]): () => void {
    const before = [this.yaw, this.pitch] as const;
    this.free = [x, this.W!.terrain.heightAt(x, z) + up, z];
    [this.yaw, this.pitch] = [yaw, pitch];
    return () => {
      this.free = null;
      [this.yaw, this.pitch] = before;
    };
  }

  private eye(): { pos: Place; yaw: number; pitch: number; roll: number } {
    const { S, W } = this.play!;
    const { mv, fight } = S.player;
    if (this.free) return { pos: this.free, yaw: this.yaw, pitch: this.pitch, roll: 0 };
    if (this.fitting) return this.chairView(this.fitting);
    const tremble = this.shake * 0.03;
    const [wx, wy] = [Math.sin(this.time * 61) * tremble, Math.cos(this.time * 47) * tremble];
    const isDown = fight.down !== null;
    if (this.mode === 'third' && !isDown) {
      const [s, c] = [Math.sin(this.yaw), Math.cos(this.yaw)];
      const far = 3.2;
      const at: Place = [
        mv.pos[0] - s * far * Math.cos(this.pitch) + c * 0.5,
        mv.pos[1] + mv.eye + 0.25 - Math.sin(this.pitch) * far,
        mv.pos[2] + c * far * Math.cos(this.pitch) + s * 0.5,
      ];
      at[1] = Math.max(at[1], W.terrain.heightAt(at[0], at[2]) + 0.3);
      return { pos: at, yaw: this.yaw + wx, pitch: this.pitch + wy, roll: 0 };
    }

    const stride = S.player.anim?.phase ?? 0;
    const pace = clamp(mv.speed / 4);
    const bob = Math.abs(Math.sin(stride * 2 * Math.PI)) * 0.045 * pace;
    const limp = Acts.limp(S.player) * Math.sin(stride * 2 * Math.PI) * 0.03 * pace;
    const sunk = isDown ? Math.min(1.3, this.koFor * 2.4) : 0;
    // Whoever looks at his feet bends forward.
    const ahead = 0.07 + 0.26 * clamp(-this.pitch - 0.35);
    const [s, c] = [Math.sin(this.yaw), Math.cos(this.yaw)];
    return {
      pos: [mv.pos[0] + s * ahead, mv.pos[1] + Math.max(0.22, mv.eye - sunk) + bob, mv.pos[2] - c * ahead],
      yaw: this.yaw + wx,
      pitch: this.pitch + wy,
      roll: limp + (isDown ? Math.min(1.2, this.koFor * 1.8) : 0),
    };
  }

  /** Whoever is fitted sees himself from where the master sits, and turns a little. */
  private chairView({ angle, place }: Fitting): { pos: Place; yaw: number; pitch: number; roll: number } {
    const { pos } = this.play!.S.player.mv;
    const turn = angle + 0.5 * Math.sin(this.time * 0.35);
    const high = place?.endsWith('Shin') ? 0.62 : 1.25;
    return {
      pos: Acts.fitterEye(pos, turn, high + 0.25),
      yaw: turn,
      pitch: -0.14,
      roll: 0,
    };
  }

  draw(seconds = 0): void {
    const { renderer, show, play, settings, stage } = this;
    if (!renderer || !show || !play) return;
    const { S } = play;
    this.shake = Math.max(0, this.shake - seconds * 3.2);
    renderer.fx.step(seconds, play.W.terrain.meshHeightAt);
    const eye = this.eye();
    const weather = Weather.at(S);
    const { values } = settings;
    const night = renderer.light.night;
    const glow = this.fitting ? Acts.fitGlow(play, this.fitting.place, this.time) : null;
    const lights: LightRecord[] = show.lights(S, eye.pos, this.time, night, glow ? [glow] : []);
    const shot = {
      eye: {
        ...eye,
        fov:
          this.fov - (S.player.fight.draw && S.player.fight.mode === 'bow' ? 0.16 * clamp(S.player.fight.draw.t) : 0),
      },
      hour: S.hour,
      weather,
      time: this.time,
      seed: S.seed,
      dither: values.dither,
      brightness: 0.75 + values.brightness * 0.05,
      treeRadius: this.isSlow && !this.opts.shots ? Math.min(40, values.treeRadius) : values.treeRadius,
      detail: this.isSlow && !this.opts.shots ? Math.min(1, values.detail) : values.detail,
      border: values.border,
      fogScale: this.fogScale,
      lights,
      width: stage.view.width,
      height: stage.view.height,
    };
    renderer.begin(shot);
    const isFirst = this.mode === 'first' && !this.free && !S.player.fight.down && !this.fitting;
    if (!(this.screen === 'menu' && !this.opts.shots)) show.all(S, eye.pos, isFirst);
    else show.all({ ...S, player: { ...S.player, frames: undefined } }, eye.pos, true);
    renderer.draw(shot, show.sprites(S, eye.pos, this.time, weather, smokes(S, eye.pos, this.time, weather)));
    this.dirty = false;
  }

  /** For scripts and pictures: a second of the game, without a frame. */
  run(seconds: number, will: Partial<Will> = {}): void {
    for (let at = 0; at < seconds; at += stepTime)
      this.play!.step(stepTime, { ...rest(this.yaw, this.pitch), ...will });
  }
}

/** Columns that stand over fires far away: four numbers a puff. */
export function smokes(
  S: State,
  eye: Place,
  t: number,
  { windDir: w, wind }: Weather.Weather,
): [number, number, number, number][] {
  return S.smokes
    .filter(({ at }) => apart(at, eye) <= 1600)
    .flatMap(({ at }) =>
      Array.from({ length: 18 }, (_, k): [number, number, number, number] => {
        const ws = 0.4 + 1.2 * wind;
        const p = (0.05 * t + k / 18) % 1;
        const drift = 22 * p * p * ws;
        return [
          at[0] + w[0] * drift + 1.5 * Math.sin(2.1 * k + 0.3 * t),
          at[1] + 1 + (62 * p) / (0.6 + 0.4 * ws),
          at[2] + w[1] * drift + 1.5 * Math.cos(1.7 * k),
          2.2 + 11 * p,
        ];
      }),
    );
}
