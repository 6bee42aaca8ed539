import './ui.css';
import { Input } from '#kits/games/input.ts';
import { keyLabel } from '#kits/games/key-label.ts';
import { Panels } from '#kits/games/panels.ts';
import { type Host, Stage } from '#kits/games/stage.ts';
import { Words } from '#kits/games/words.ts';
import { BY_ID } from '../cars/catalogue.ts';
import { clamp, hexRgb, wrap } from '../core/math.ts';
import { Debris, type Piece } from '../drive/debris.ts';
import { Game, type GameEvent } from '../drive/game.ts';
import {
  defaultSettings,
  LOOK_KEYS,
  loadProfile,
  newProfile,
  type Profile,
  type Settings,
  saveProfile,
} from '../drive/profile.ts';
import { surface } from '../drive/surfaces.ts';
import type { DriveInput, Vehicle } from '../drive/vehicle.ts';
import { WEATHER } from '../drive/weather.ts';
import { isOpen } from '../festival/contest.ts';
import { EVENT, TYPES } from '../festival/events.ts';
import { animate, cue, type Figure } from '../people/driver.ts';
import type { Shot } from '../photo/folder.ts';
import { Mode } from '../photo/mode.ts';
import { type BoardKind, plank } from '../scene/board.ts';
import { inst, speciesOf } from '../scene/skeleton.ts';
import { Audio } from '../sound/audio.ts';
import { STATIONS } from '../sound/stations.ts';
import { Follower, lookSettle, Sun, straight, VIEWS, type View } from '../view/cameras.ts';
import type { Thrown } from '../view/car-drawing.ts';
import { Effects } from '../view/effects.ts';
import { Hud } from '../view/hud.ts';
import { CityMap, type MiniState } from '../view/map.ts';
import type { CameraInput } from '../view/renderer.ts';
import type { Prop, Tree } from '../world/records.ts';
import { CityBuilder } from './city-builder.ts';
import { Company } from './company.ts';
import { actions, driveInput, keys, readPad } from './controls.ts';
import { Menus } from './menus.ts';
import { tell } from './news.ts';
import { Painter } from './painter.ts';
import { debugPanel } from './screens/debug.ts';
import { eventCard } from './screens/festival.ts';
import { garage } from './screens/garage.ts';
import { map as mapScreen } from './screens/map.ts';
import type { SettingsRow } from './screens/settings.ts';
import { pause, title } from './screens/title.ts';
import type { Showroom } from './showroom.ts';
import { paintWaiting } from './waiting.ts';

export const TICK = 1 / 60;
/** Steps that one frame may catch up with at most. */
const MOST_STEPS = 6;

interface Registration {
  name?: string;
  look?: Readonly<Record<string, unknown>>;
}

/** What fingers add, where there are some. */
export interface TouchLayer {
  settingsRows(): readonly SettingsRow[];
  merge(input: DriveInput): DriveInput;
  follow(): void;
  destroy(): void;
}

/** Owns the city, the picture, the sound and the game that is on. */
export class UI {
  readonly root: HTMLElement;
  readonly stage: Stage;
  readonly el: HTMLElement;
  readonly view: HTMLCanvasElement;
  readonly hudCv: HTMLCanvasElement;
  readonly input;
  readonly panels: Panels;
  readonly menus: Menus;
  readonly company = new Company();
  /** What stands on the stage behind a menu, and how it is turned. */
  showroom: Showroom | null = null;
  stageYaw = 0.4;
  driver: Figure | undefined;
  debris: Debris | undefined;
  touch: TouchLayer | undefined;
  readonly audio = new Audio();
  readonly hud = new Hud();
  readonly fx = new Effects();
  readonly painter: Painter;
  readonly city: CityBuilder;
  mode: 'title' | 'play' = 'title';
  game: Game | null = null;
  titleGame: Game | null = null;
  map: CityMap | undefined;
  camMode: View = 'chase';
  readonly look = straight();
  readonly follower = new Follower();
  readonly sun = new Sun();
  readonly pad = { active: false, steer: 0, thr: 0, brk: 0 };
  acc = 0;
  time = 0;
  lightsOn = false;
  popupK = 0;
  private waited = 0;
  private splashedAt = -99;
  private isDark = false;
  locName = '';
  locSub = '';
  locT = 0;
  locCheck = 0;
  errShown = false;
  /** Somebody else's camera, as a photographer's. */
  shot: CameraInput | undefined;
  photoMode: Mode | undefined;
  /** What was taken since the game began. */
  readonly shots: Shot[] = [];
  /** Whether there is a machine round the game, with folders. */
  readonly hasMachine: boolean;
  private radioCard = { title: '', sub: '', t: 0, talk: '', talkT: 0 };
  private profile: Profile;
  hasProfile: boolean;
  /** What to do once the city stands. */
  private wish: (() => void) | undefined;
  private savedAt = 0;
  private isFresh = false;
  private isSilent = false;
  private poses: [
    thing: { x: number; y: number; z: number; yaw: number },
    x: number,
    y: number,
    z: number,
    yaw: number,
  ][] = [];

  constructor(root: HTMLElement, host?: Host) {
    this.root = root;
    this.hasMachine = host !== undefined;
    this.stage = new Stage(root, { className: 'apexia', words: new Words(), hasView: true }, host);
    this.el = this.stage.element;
    this.view = this.stage.view;
    this.hudCv = this.stage.hud;
    const { life } = this.stage;
    this.input = new Input(this.stage, { actions, keys, store: 'apxh_riga_keys' });
    this.panels = new Panels(this.stage, {
      input: this.input,
      look: { title: '#ffd45a', back: '#10181eee' },
      sound: (name) => this.audio.play({ move: 'blip', choose: 'select', back: 'back' }[name]),
    });
    this.painter = new Painter(this.view, life);
    this.city = new CityBuilder(this.painter.renderer, life);
    const stored = loadProfile();
    this.hasProfile = stored !== null;
    this.profile = stored ?? newProfile();
    this.menus = new Menus(this);
    life.onEnd(() => this.audio.destroy());
    life.onEnd(() => this.game?.save());
    life.onEnd(() => this.touch?.destroy());
    this.listen();
    this.audio.onTrack = ({ title, artist, station }) =>
      Object.assign(this.radioCard, { title, sub: `${artist} · ${station}`, t: 5 });
    this.audio.onTalk = (text, dj) => Object.assign(this.radioCard, { talk: `${dj}: «${text}»`, talkT: 6 });
    this.applySettings();
    this.stage.frames((seconds) => this.frame(seconds));
    title(this.menus);
  }

  private listen(): void {
    const { signal } = this.stage.life;
    this.input.onPress((code) => {
      if (this.mode !== 'play' || this.menuOpen || !this.game) return false;
      if (this.input.isPause(code)) this.openPause();
      else return this.press(code);
      return true;
    });
    const whilePlaying = (word: string, act: (game: Game) => void) =>
      this.input.onWord(word, () => {
        if (!this.game) return;
        act(this.game);
        this.audio.play('select');
      });
    whilePlaying('LIGO', (game) => {
      game.clock = 23.4;
      game.setWeather('clear', true);
    });
    whilePlaying('SPROTE', (game) => {
      Object.assign(game.entry, { c1: '#d8a83a', c2: '#f0d890', metal: true, dirt: 0 });
      game.repaint();
    });
    whilePlaying('ATSLEGA', () => debugPanel(this.menus));
    whilePlaying('ZIBENS', (game) => game.strike(true));
    this.stage.onRest(() => {
      this.audio.rest(!this.stage.isActive);
      if (!this.stage.isActive) this.game?.save();
    });
    window.addEventListener('pagehide', () => this.game?.save(), { signal });
    this.el.addEventListener(
      'pointerdown',
      (event) => {
        if (
          this.mode !== 'play' ||
          this.menuOpen ||
          this.settings().mlook === 'off' ||
          !(event.target instanceof HTMLCanvasElement)
        )
          return;
        this.look.drag = event.pointerId;
        this.el.setPointerCapture(event.pointerId);
        this.el.classList.add('apxa-looking');
      },
      { signal },
    );
    this.el.addEventListener(
      'pointermove',
      (event) => {
        if (this.look.drag !== event.pointerId) return;
        const { msens, minv } = this.settings();
        this.look.yaw += event.movementX * 0.005 * msens;
        this.look.pitch = clamp(this.look.pitch - event.movementY * 0.004 * msens * (minv ? -1 : 1), -1.1, 1.1);
      },
      { signal },
    );
    for (const name of ['pointerup', 'pointercancel'] as const)
      this.el.addEventListener(name, (event) => this.lookUp(event), { signal });
  }

  /** Only the pointer that drags the view lets it go. */
  lookUp({ pointerId }: PointerEvent): void {
    if (this.look.drag !== pointerId) return;
    this.look.drag = null;
    this.look.idle = 0;
    if (this.el.hasPointerCapture(pointerId)) this.el.releasePointerCapture(pointerId);
    this.el.classList.remove('apxa-looking');
  }

  // ── Modes ──

  get menuOpen(): boolean {
    return this.panels.isOpen || this.menus.top !== undefined;
  }
  /** The last page is gone, and the street has the keyboard again. */
  onMenusClosed(): void {
    this.stageYaw = 0.4;
    this.input.release();
    this.stage.focus();
  }
  settings(): Settings {
    return (this.game ?? this.titleGame)?.settings ?? this.profile.settings;
  }

  applySettings(): void {
    const settings = this.settings();
    const { renderer } = this.painter;
    renderer.opts.dither = settings.dither;
    renderer.opts.draw = settings.draw;
    renderer.opts.flora = settings.flora;
    // A machine without a graphics card draws simply, unless its owner has said otherwise.
    renderer.setGfx(renderer.isSlow && settings.gfx === 'ultra' ? 'low' : settings.gfx);
    this.stage.show(
      settings.res
        ? { quality: settings.res / Math.max(1, this.stage.height) / Math.min(2, devicePixelRatio || 1) }
        : { quality: 1, widest: 2560 },
    );
    this.audio.setVolumes({
      master: settings.vol,
      music: settings.music,
      engine: settings.engine,
      sfx: settings.sfx,
      ambient: settings.ambient,
    });
    if (this.audio.station !== settings.radio) this.audio.setStation(settings.radio);
    if ((VIEWS as readonly string[]).includes(settings.cam)) this.camMode = settings.cam as View;
    if (this.game) {
      this.game.applyAssists();
      this.game.save();
    } else if (this.hasProfile) saveProfile({ ...(loadProfile() ?? this.profile), settings });
  }

  /** Keeps the game that was on, and shows its city behind the menu. */
  toTitle(): void {
    this.game?.save();
    this.game?.leave();
    const stored = loadProfile();
    this.hasProfile = stored !== null;
    this.profile = stored ?? newProfile();
    this.game = null;
    this.mode = 'title';
    this.makeTitle();
    this.panels.close();
    title(this.menus);
  }

  private makeTitle(): void {
    if (!this.city.isReady) return;
    this.titleGame = new Game(this.city.world, this.profile, { isTitle: true });
    const { HUB } = this.city.world.map;
    this.titleGame.veh.place(HUB.x - 12, HUB.z + 14, 2.2, this.city.world);
  }

  /** Writes over the old profile: there is always one that is whole. */
  newGame({ name = '', look = {} }: Registration): void {
    const profile = newProfile(name);
    profile.settings = { ...defaultSettings(), ...this.settings() };
    const own = Object.fromEntries([...LOOK_KEYS, 'fit'].flatMap((key) => (key in look ? [[key, look[key]]] : [])));
    if (Object.keys(own).length) profile.driver = own;
    const isKept = saveProfile(profile);
    this.hasProfile = isKept;
    this.when(() => {
      this.startGame(profile, true);
      if (!isKept) this.tellUnsaved();
    });
  }
  resume(): void {
    const profile = loadProfile() ?? this.profile;
    this.when(() => this.startGame(profile));
  }
  /** At once, or when the city stands. */
  private when(act: () => void): void {
    this.panels.close();
    this.menus.closeAll();
    if (this.city.isReady) act();
    else this.wish = act;
  }

  startGame(profile: Profile, isFresh = false): void {
    this.titleGame = null;
    this.profile = profile;
    this.game = new Game(this.city.world, profile);
    this.game.onPropBroken = ({ x, z }) => this.city.chunks?.refresh(x, z);
    this.debris = new Debris(this.city.world);
    this.mode = 'play';
    this.acc = 0;
    this.follower.camPos = null;
    this.isFresh = this.isSilent = isFresh;
    this.hud.seen = isFresh ? 0 : 1;
    this.hud.sweep = 1.4;
    this.hud.toasts.length = 0;
    Object.assign(this.look, straight());
    this.locName = this.locSub = '';
    this.locT = this.locCheck = 0;
    this.lightsOn = false;
    this.audio.setEngineType(this.game.veh.spec.eng);
    this.audio.play('key');
    this.applySettings();
    if (isFresh) this.firstLook();
    // Whoever is new here sees on the small map where all the others have gone.
    if (!profile.prologue) {
      const [x, z] = EVENT.prologue!.via[0]!;
      this.game.waypoint = { x, z };
    }
    this.stage.focus();
  }

  /** Across the water, to the three spires; then the street. */
  private firstLook(): void {
    const { veh } = this.game!;
    const town = this.city.world.map.LANDMARKS.find(({ type }) => type === 'peter')!;
    this.look.yaw = wrap(Math.atan2(town.x - veh.x, veh.z - town.z) - veh.yaw);
    this.look.idle = -7;
  }

  openPause(): void {
    this.game?.save();
    pause(this.menus);
  }
  travel(x: number, z: number, yaw: number): void {
    this.game?.travel(x, z, yaw);
    this.follower.camPos = null;
  }

  /** As if that key had been pressed. */
  press(code: string): boolean {
    const does = (action: keyof typeof actions) => this.input.keys[action].includes(code);
    if (does('camera')) {
      this.camMode = VIEWS[(VIEWS.indexOf(this.camMode) + 1) % VIEWS.length]!;
      this.settings().cam = this.camMode;
      this.follower.camPos = null;
      Object.assign(this.look, straight());
    } else if (does('lights')) this.lightsOn = !this.lightsOn;
    else if (does('horn')) {
      this.audio.play('horn');
      if (this.driver) cue(this.driver, 'horn');
    } else if (does('radio')) this.cycleRadio();
    else if (does('map')) mapScreen(this.menus);
    else if (does('photo')) this.photo();
    else if (does('act')) this.act();
    else if (does('reset')) this.game?.resetCar();
    else return false;
    return true;
  }
  /** What one may do where one stands. */
  here(): { text: string; sub: string; act(): void } | null {
    const { game } = this;
    if (!game || game.race || game.veh.speed > 14) return null;
    const { veh, profile, world } = game;
    const isNear = (x: number, z: number, reach: number) => Math.hypot(x - veh.x, z - veh.z) < reach;
    const ev = game.events.find(
      (one) =>
        isOpen(profile, one) &&
        !(one.id === 'prologue' && profile.prologue && profile.credits > 3000) &&
        isNear(...(one.via[0] as [number, number]), 13),
    );
    if (ev) return { text: ev.name, sub: TYPES[ev.type].name, act: () => eventCard(this.menus, ev) };
    const out = world.map.OUTPOSTS.find(({ id, x, z }) => profile.outposts.includes(id) && isNear(x, z, 12));
    if (out) return { text: out.name, sub: 'Гараж', act: () => garage(this.menus) };
    return null;
  }
  private act(): void {
    this.here()?.act();
  }
  photo(): void {
    const { game, menus } = this;
    menus.closeAll();
    if (!game) return;
    this.photoMode = new Mode(this, game);
    menus.push(this.photoMode.scr);
  }
  /** Draws the street once in another size, for as long as somebody takes to look at it. */
  still<Result>(width: number, height: number, look: () => Result): Result {
    const { view } = this;
    const kept = { width: view.width, height: view.height };
    Object.assign(view, { width, height });
    try {
      this.render(0);
      return look();
    } finally {
      Object.assign(view, kept);
    }
  }
  cycleRadio(): void {
    const settings = this.settings();
    settings.radio = (settings.radio + 1) % (STATIONS.length + 1);
    this.audio.setStation(settings.radio);
    if (!settings.radio) Object.assign(this.radioCard, { title: 'Радио выключено', sub: '', t: 1.6, talkT: 0 });
  }

  // ── A frame ──

  private frame(seconds: number): void {
    this.waited += seconds;
    // A telephone may rest between two pictures.
    const { fps = 0 } = this.settings() as Settings & { fps?: number };
    if (fps && this.waited * 1000 < 1000 / fps - 2) return;
    const dt = this.waited;
    this.waited = 0;
    this.time += dt;
    try {
      if (this.city.isReady) {
        this.update(dt);
        this.withMotionLerp(() => this.render(dt));
      } else this.build();
    } catch (error) {
      if (!this.errShown) console.error(error);
      this.errShown = true;
    }
  }

  private build(): void {
    // Whoever waits wants the city, whoever reads the menu a smooth pointer.
    this.city.run(this.wish ? 90 : 34);
    paintWaiting(this.hudCv, this.city.share, this.time, !!this.wish);
    if (!this.city.isReady) return;
    this.hudCv.getContext('2d')!.clearRect(0, 0, this.hudCv.width, this.hudCv.height);
    this.painter.enter(this.city);
    this.map = new CityMap(this.city.world);
    this.makeTitle();
    this.wish?.();
    this.wish = undefined;
  }

  update(dt: number): void {
    const game = this.game ?? this.titleGame;
    if (!game) return;
    readPad(this.pad);
    const isDriving = this.mode === 'play' && !this.menuOpen;
    if (isDriving) this.acc += dt;
    else if (this.mode === 'title') game.updateWeather(dt);
    this.menus.top?.frame?.(dt);
    this.touch?.follow();
    const own = isDriving ? driveInput(this.input, this.pad) : undefined;
    const input = own && (this.touch?.merge(own) ?? own);
    for (let steps = 0; input && this.acc >= TICK; steps++) {
      if (steps === MOST_STEPS) this.acc = 0;
      const { veh } = game;
      this.poses = [veh, ...(game.race?.rivals ?? []), ...game.traffic.cars].map((thing) => [
        thing,
        thing.x,
        thing.y,
        thing.z,
        thing.yaw,
      ]);
      game.step(TICK, input);
      this.acc = Math.max(0, this.acc - TICK);
      input.shiftUp = input.shiftDown = false;
    }
    for (const event of game.drain()) {
      this.hear(event, game);
      if (this.mode === 'play') tell(this, event, game);
    }
    if (isDriving) this.drive(dt, game);
    this.fx.update(this.menuOpen ? 0 : dt);
    this.hud.update(dt);
    lookSettle(this.look, this.settings().mret, dt);
    this.sound(game, isDriving);
    this.radioCard.t = Math.max(0, this.radioCard.t - dt);
    this.radioCard.talkT = Math.max(0, this.radioCard.talkT - dt);
    if (this.mode === 'play' && this.time - this.savedAt > 60) {
      this.savedAt = this.time;
      game.save();
    }
  }

  private drive(dt: number, game: Game): void {
    const { veh } = game;
    this.fx.wheels(veh, game.wetK, dt);
    this.fx.burn(game, dt);
    this.driver = this.company.driverOf(game);
    animate(this.driver, dt, {
      steer: veh.delta,
      speed: veh.speed,
      latG: veh.ayL,
      lonG: veh.axL,
      yawRate: veh.r,
      heave: veh.vy,
      back: this.input.isDown('back') && this.camMode !== 'cockpit',
    });
    const { footprint, vx, vz, y } = veh;
    this.debris?.update(dt, [{ footprint, vx, vz, y }], veh);
    for (const hit of this.debris?.hits ?? [])
      if (hit.mat === 'water') this.fx.splash(hit.x, 0.1, hit.z, 12);
      else this.audio.play('knock', clamp(hit.k / 12, 0.05, 0.6));
    this.updateLocation(dt);
    this.tellOfRadio(game);
    if (this.hud.seen < 1 && (veh.speed > 1.5 || this.hud.seen > 0))
      this.hud.seen = Math.min(1, this.hud.seen + dt * 0.8);
    this.isDark = game.clock > 21.3 || game.clock < 5 || game.wx.mist > 0.4 || game.wx.rain > 0.5;
    const isLit = this.lightsOn || this.isDark;
    this.popupK = clamp(this.popupK + (isLit ? dt : -dt) * 1.8, 0, 1);
  }

  updateLocation(dt: number): void {
    this.locT = Math.max(0, this.locT - 0.5 * dt);
    this.locCheck -= dt;
    if (this.locCheck > 0) return;
    this.locCheck = 0.7;
    const { world, veh } = this.game!;
    const name = world.districtAt(veh.x, veh.z)?.name ?? 'Рига';
    world.ground(veh.x, veh.z, veh.y + 1);
    const sub = world.lastEdge?.name ?? '';
    if (name !== this.locName) {
      this.locName = name;
      this.locSub = sub;
      this.locT = 2.5;
    } else if (sub && sub !== this.locSub) this.locSub = sub;
  }

  /** After a minute of silence, a newcomer hears that there is a radio. */
  private tellOfRadio({ profile }: Game): void {
    if (!this.isSilent || profile.stats.time < 60 || this.game?.race) return;
    this.isSilent = false;
    const label = keyLabel(this.input.keys.radio[0] ?? '');
    if (!profile.prologue)
      this.hud.toast(EVENT.prologue!.name, { sub: 'Линия на карте ведёт туда', col: TYPES.sprint.col, dur: 6 });
    if (!this.settings().radio)
      this.hud.toast('В машине есть радио', { sub: typeof label === 'string' ? label : label[0], dur: 6 });
  }

  private sound(game: Game, isDriving: boolean): void {
    const { veh, wx, wetK } = game;
    this.audio.schedule();
    this.audio.follow(
      isDriving || this.mode === 'play'
        ? {
            rpm: veh.rpm,
            load: isDriving ? veh.load : 0,
            slip: isDriving ? veh.skid : 0,
            speed: isDriving ? veh.speed : 0,
            loose: surface(veh.surf).loose,
            isInWater: veh.waterT > 0,
            rain: wx.rain,
            wet: wetK,
            scrape: this.fx.scrapeK,
            inside: this.camMode === 'cockpit',
          }
        : null,
    );
  }

  // ── What happened ──

  private hear(event: GameEvent, game: Game): void {
    const { fx, audio, hud } = this;
    if (event.t === 'shift') audio.play('shift');
    else if (event.t === 'car') audio.setEngineType(game.veh.spec.eng);
    else if (event.t === 'reset') this.follower.camPos = null;
    else if (event.t === 'rewind') audio.play('rewind');
    else if (event.t === 'unsaved') this.tellUnsaved();
    else if (event.t === 'weather' && this.mode === 'play' && !event.instant)
      hud.toast(WEATHER[event.w]!.name, { dur: 2, col: '#cfe0ea' });
    else if (event.t === 'splash') {
      fx.splash(game.veh.x, 0.1, game.veh.z);
      audio.play('splash');
      if (this.time - this.splashedAt > 30) hud.toast('Сыровато', { col: '#bfe0f4' });
      this.splashedAt = this.time;
    } else if (event.t === 'land') {
      audio.play('thud', clamp(event.speed / 5, 0.2, 1));
      fx.shake = Math.min(1, fx.shake + event.speed * 0.08);
    } else if (event.t === 'lightning') {
      fx.bolts.push({ x: event.x, z: event.z, t: 0, seed: event.seed });
      this.stage.life.after(Math.min(5000, (event.d / 340) * 1000), () =>
        audio.play('thunder', clamp(1.2 - event.d / 2600, 0.25, 1)),
      );
    } else if (event.t === 'hit') this.hit(event);
    else if (event.t === 'brush') this.onBrush(event, game);
  }

  private hit({ speed, slide, x, y, z, obj }: Extract<GameEvent, { t: 'hit' }>): void {
    const { fx, audio } = this;
    if (obj.src && 's' in obj.src && 'kind' in obj.src) this.shakeTree(obj.src as Tree, speed);
    if (speed < 1.6 && slide > 3) {
      fx.scrapeK = 1;
      fx.sparks(x, y, z, 2);
      return;
    }
    audio.play(speed > 3 ? 'crunch' : 'thud', clamp(speed / 11, 0.2, 1));
    if (speed > 4) fx.sparks(x, y, z, speed * 0.5);
    fx.shake = Math.min(1, fx.shake + speed * 0.06);
  }

  /** It trembles, and lets go of what was loose. */
  private shakeTree({ x, y, z, s, kind }: Tree, impact: number): void {
    if (impact < 1) return;
    const k = Math.min(1, impact / 12);
    const sp = speciesOf(kind);
    const { H, Wd } = inst(x, z, s, sp);
    this.fx.push = { x, z, r: 0.7 * Wd + 2, k: 0.18 + 0.4 * k };
    this.fx.leafBurst(x, y + 0.62 * H, z, Math.round(10 + 30 * k), hexRgb(sp.col), 0.7 * Wd, 0, 0, 0.4);
    this.audio.play('rustle', 0.5 + k);
  }

  /** Leaves fly from a hedge, and boards from a fence. */
  onBrush({ obj, x, z }: Extract<GameEvent, { t: 'brush' }>, { veh }: Game): void {
    const plant = obj.src as {
      type?: string;
      kind?: string;
      y?: number;
      h?: number;
      w?: number;
      len?: number;
      seed?: number;
      x: number;
      z: number;
      yaw: number;
    };
    const sp = Math.min(1, veh.speed / 25);
    if (plant.seed === undefined) {
      if (this.broken === plant || veh.speed < 2.5) return;
      this.broken = plant;
      this.fx.debris(plant as never, veh);
      if (plant.type === 'board') this.planks(plant as Prop, veh);
      this.audio.play('knock', 0.4 + sp);
      this.fx.shake = Math.min(1, this.fx.shake + 0.1 + 0.1 * sp);
      return;
    }
    if (sp < 0.03 || Math.random() > 0.3 + sp * 0.3) return;
    const wide = plant.w ?? 1.5;
    this.fx.leafBurst(
      x,
      (plant.y ?? veh.y) + 0.45 * (plant.h ?? 1.5),
      z,
      Math.round(4 + 12 * sp),
      [0.42, 0.52, 0.26],
      Math.min(2.5, 0.6 * wide),
      veh.vx,
      veh.vz,
      1 + 2.5 * sp,
    );
    this.fx.push = {
      x: plant.x,
      z: plant.z,
      r: Math.max(2, 0.8 * (plant.type === 'hedge' ? (plant.len ?? 3) : wide) + 1),
      k: 0.25 + 0.35 * sp,
    };
    this.audio.play('rustle', 0.2 + 0.4 * sp);
    this.fx.shake = Math.min(1, this.fx.shake + 0.01 + 0.02 * sp);
  }
  private broken: object | undefined;
  private planks({ sign = '', x, y, z, yaw }: Prop, veh: Vehicle): void {
    const kind = sign.slice(0, 2) as BoardKind;
    const pieces = [0, 1, 2, 3, 4, 5].map((k): Piece => {
      const look: Thrown = { batch: plank(kind, k), paint: [1, 1, 1] };
      return { look, at: [k % 2 ? 0.62 : -0.62, 0.72 + Math.floor(k / 2) * 0.5, 0], h: [0.55, 0.195, 0.03], m: 9 };
    });
    this.debris?.spawnBoard(pieces, x, y, z, yaw, veh, veh.spec.mass);
  }

  private tellUnsaved(): void {
    this.hud.toast('Игра не сохранилась: в памяти нет места', { sub: 'Прежняя запись цела', col: '#ff9a7a', dur: 5 });
  }

  // ── Drawing ──

  /** Between the last two steps, so that sixty of them do not judder on another display. */
  withMotionLerp(draw: () => void): void {
    const k = clamp(this.acc / TICK, 0, 1);
    const now = this.poses.map(([thing]) => [thing.x, thing.y, thing.z, thing.yaw] as const);
    if (k < 1)
      for (const [thing, x, y, z, yaw] of this.poses) {
        if (Math.abs(thing.x - x) + Math.abs(thing.z - z) > 20) continue;
        const turned = wrap(thing.yaw - yaw);
        Object.assign(thing, {
          x: x + (thing.x - x) * k,
          y: y + (thing.y - y) * k,
          z: z + (thing.z - z) * k,
          yaw: yaw + turned * k,
        });
      }
    try {
      draw();
    } finally {
      for (const [at, [thing]] of this.poses.entries()) {
        const [x, y, z, yaw] = now[at]!;
        Object.assign(thing, { x, y, z, yaw });
      }
    }
  }

  render(dt: number): void {
    const game = this.game ?? this.titleGame;
    if (!game) return;
    const { veh } = game;
    const isTitle = this.mode === 'title';
    const isInside = this.camMode === 'cockpit' && !isTitle && !this.shot;
    if (this.showroom && this.city.isReady) {
      this.painter.drawShowroom(this.showroom, this.stageYaw, this.time, true);
      this.hudCv.getContext('2d')!.clearRect(0, 0, this.hudCv.width, this.hudCv.height);
      return;
    }
    const cam =
      this.shot ??
      (isTitle
        ? this.titleCamera(game)
        : this.follower.place(
            veh,
            this.city.world,
            {
              view: this.camMode,
              look: this.look,
              isBack: this.input.isDown('back'),
              fov: this.settings().fov,
              shake: this.fx.shake,
            },
            dt,
            this.time,
          ));
    const { extra, renderer } = this.painter;
    extra.splice(0, extra.length, ...this.company.states(game, cam, dt, this.isDark, renderer.isSlow ? 16 : 44));
    this.painter.draw({
      game,
      cam,
      dt,
      time: this.time,
      fx: this.fx,
      sun: this.sun,
      isInside,
      popup: this.popupK,
      driver: isTitle ? undefined : this.driver,
      debris: this.debris,
      units: this.settings().units,
      hasMirror:
        this.settings().mirror && !isTitle && !this.shot && ['cockpit', 'hood', 'bumper'].includes(this.camMode),
    });
    const pen = this.hudCv.getContext('2d')!;
    this.hud.isTouch = this.touch !== undefined;
    if (isTitle || this.shot || this.menus.top) pen.clearRect(0, 0, this.hudCv.width, this.hudCv.height);
    else
      this.hud.draw(pen, this.hudCv.width, this.hudCv.height, {
        // At the very beginning, a street's name is all there is to read.
        veh,
        units: this.settings().units,
        clock: game.clock,
        place: { name: this.isFresh && this.hud.seen < 1 ? '' : this.locName, sub: this.locSub, t: this.locT },
        radio: this.radioCard,
        isInside,
        rewinding: game.rewinding,
        map: this.map,
        mini: this.mini(game),
        race: { game, prompt: this.prompt() },
      });
  }

  private prompt() {
    const here = this.here();
    const label = keyLabel(this.input.keys.act[0] ?? '');
    return here && { key: typeof label === 'string' ? label : label[0], text: here.text, sub: here.sub };
  }

  /** What the small map shows besides streets. */
  private mini(game: Game): MiniState {
    const { veh, race, profile, gps, waypoint, world } = game;
    if (race)
      return {
        veh,
        route: race.route,
        from: race.pProg,
        to: race.pProg + 900,
        pins: race.rivals.map(({ x, z }) => ({ x, z, col: '#f4f4f0', r: 3.4 })),
      };
    const near = (x: number, z: number) => Math.abs(x - veh.x) < 700 && Math.abs(z - veh.z) < 700;
    return {
      veh,
      route: gps,
      from: 0,
      to: gps?.total ?? 0,
      pins: [
        ...game.events
          .filter((ev) => isOpen(profile, ev) && near(...(ev.via[0] as [number, number])))
          .map((ev) => ({ x: ev.via[0]![0], z: ev.via[0]![1], col: TYPES[ev.type].col, r: 5 })),
        ...world.map.OUTPOSTS.filter(({ x, z }) => near(x, z)).map(({ x, z }) => ({ x, z, col: '#ffffff', r: 4.4 })),
        ...(waypoint ? [{ ...waypoint, col: '#e8401e', r: 5, isFar: true }] : []),
      ],
    };
  }

  /** The car stands to the right of the menu, and behind it, across the river, the three spires. */
  private titleCamera({ veh }: Game): CameraInput {
    const town = this.city.world.map.LANDMARKS.find(({ type }) => type === 'peter')!;
    const a = Math.atan2(town.x - veh.x, veh.z - town.z) + Math.sin(this.time * 0.06) * 0.16;
    const [fx, fz] = [Math.sin(a), -Math.cos(a)];
    return {
      x: veh.x - fx * 7.6,
      y: veh.y + 1.9,
      z: veh.z - fz * 7.6,
      tx: veh.x + fz * 1.7,
      ty: veh.y + 1.3,
      tz: veh.z - fx * 1.7,
      fov: 46,
    };
  }

  carPicture(id: string): HTMLCanvasElement {
    const car = BY_ID[id]!;
    return this.painter.thumbnail({
      id,
      x: 0,
      y: 0,
      z: 0,
      yaw: 0,
      paint1: hexRgb(car.col),
      paint2: hexRgb(car.col2 ?? car.col),
      livery: car.livery ?? 'none',
    });
  }

  destroy(): void {
    this.stage.destroy();
  }
}
