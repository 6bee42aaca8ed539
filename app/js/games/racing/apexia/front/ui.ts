import './ui.css';
import { Bookmark } from '#kits/games/bookmark.ts';
import { Input } from '#kits/games/input.ts';
import { keyLabel } from '#kits/games/key-label.ts';
import { Panels } from '#kits/games/panels.ts';
import { type Host, Stage } from '#kits/games/stage.ts';
import { Words } from '#kits/games/words.ts';
import { clamp, wrap } from '../core/math.ts';
import { Debris } from '../drive/debris.ts';
import { Game } from '../drive/game.ts';
import {
  defaultSettings,
  LOOK_KEYS,
  loadProfile,
  newProfile,
  type Profile,
  type Settings,
  saveProfile,
} from '../drive/profile.ts';
import { Shelf, titleOf } from '../drive/shelf.ts';
import { surface } from '../drive/surfaces.ts';
import type { DriveInput } from '../drive/vehicle.ts';
import type { Damage } from '../drive/wreck.ts';
import { EVENT, TYPES } from '../festival/events.ts';
import { rumors } from '../festival/progress.ts';
import { animate, cue, type Figure } from '../people/driver.ts';
import type { Shot } from '../photo/folder.ts';
import { Mode } from '../photo/mode.ts';
import { Audio } from '../sound/audio.ts';
import { STATIONS } from '../sound/stations.ts';
import { Follower, lookSettle, Sun, straight, VIEWS, type View } from '../view/cameras.ts';
import { Effects } from '../view/effects.ts';
import { Hud } from '../view/hud.ts';
import { CityMap } from '../view/map.ts';
import type { CameraInput } from '../view/renderer.ts';
import { Arrival } from './arrival.ts';
import { CityBuilder } from './city-builder.ts';
import { Company } from './company.ts';
import { type Action, actions, driveInput, keys, readPad } from './controls.ts';
import { Menus } from './menus.ts';
import { miniOf } from './mini.ts';
import { Motion } from './motion.ts';
import { tell } from './news.ts';
import { Painter } from './painter.ts';
import { debugPanel } from './screens/debug.ts';
import { map as mapScreen } from './screens/map.ts';
import type { SettingsRow } from './screens/settings.ts';
import { type Standing, standing } from './screens/standing.ts';
import { pause, title } from './screens/title.ts';
import { Senses } from './senses.ts';
import { Showroom } from './showroom.ts';
import { paintWaiting } from './waiting.ts';
import { Whereabouts } from './whereabouts.ts';

export const TICK = 1 / 60;
const leaveRace = 'Гонка не запомнится, остальное запомнится. Уйти с трассы?';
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
  readonly showroom = new Showroom();
  driver: Figure | undefined;
  private fingers: TouchLayer | undefined;
  readonly audio = new Audio();
  readonly hud = new Hud();
  readonly fx = new Effects();
  readonly senses: Senses;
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
  private isDark = false;
  readonly whereabouts = new Whereabouts();
  errShown = false;
  /** Somebody else's camera, as a photographer's. */
  private lent: CameraInput | undefined;
  private photographer: Mode | undefined;
  /** What was taken since the game began. */
  readonly shots: Shot[] = [];
  /** Whether there is a machine round the game, with folders. */
  readonly hasMachine: boolean;
  private radioCard = { title: '', sub: '', t: 0, talk: '', talkT: 0 };
  private profile: Profile;
  readonly shelf = new Shelf();
  readonly bookmark: Bookmark<Profile>;
  /** Whoever has pressed a button on one reads its names. */
  private holdsPad = false;
  /** What to do once the city stands. */
  private wish: (() => void) | undefined;
  private isFresh = false;
  private isSilent = false;
  private readonly motion = new Motion();
  private readonly arrival = new Arrival();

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
    const { fx, audio, hud, follower } = this;
    this.senses = new Senses({ fx, audio, hud, follower, life });
    this.painter = new Painter(this.view, life);
    this.city = new CityBuilder(this.painter.renderer, life);
    this.profile = loadProfile() ?? newProfile();
    this.menus = new Menus(this);
    this.bookmark = new Bookmark(this.stage, {
      saves: this.shelf,
      panels: this.panels,
      here: (isAsked) => {
        // A race is kept by nobody: what one asks for must not become something else.
        if (isAsked && this.isPlaying) return;
        const data = this.game?.noted();
        return data && { data, name: titleOf(data) };
      },
      open: (profile) => this.resume(profile),
      isOwn: () => loadProfile()?.savedAt === this.game?.profile.savedAt,
    });
    life.onEnd(() => this.audio.destroy());
    life.onEnd(() => this.dropTouch());
    this.listen();
    this.audio.onTrack = ({ title, artist, station }) =>
      Object.assign(this.radioCard, { title, sub: `${artist} · ${station}`, t: 5 });
    this.audio.onTalk = (text, dj, seconds) =>
      Object.assign(this.radioCard, { talk: `${dj}: «${text}»`, talkT: Math.max(6, seconds + 1) });
    this.audio.rumours = () => (this.game ? rumors(this.game).map(({ rumour }) => rumour) : []);
    this.applySettings();
    this.stage.frames((seconds) => this.frame(seconds));
    title(this.menus);
  }

  private listen(): void {
    const { signal } = this.stage.life;
    this.input.onPress((code, event) => {
      this.holdsPad = code.startsWith('Pad');
      if (this.mode !== 'play' || this.menuOpen || !this.game) return false;
      if (this.input.isPause(code)) this.openPause();
      else if (!this.press(code)) return false;
      // The key that opens a page must not press what is lit on it, too.
      event?.preventDefault();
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
    this.stage.onRest(() => this.audio.rest(!this.stage.isActive));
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
    this.showroom.close();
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
    } else {
      const stored = loadProfile();
      if (stored) saveProfile({ ...stored, settings });
    }
  }

  /** Keeps the game that was on, and shows its city behind the menu. */
  toTitle(): void {
    this.bookmark.keep();
    this.game?.fallen.standUp();
    this.profile = this.game?.profile ?? this.profile;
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

  newGame({ name = '', look = {} }: Registration): void {
    const profile = newProfile(name);
    profile.settings = { ...defaultSettings(), ...this.settings() };
    const own = Object.fromEntries([...LOOK_KEYS, 'fit'].flatMap((key) => (key in look ? [[key, look[key]]] : [])));
    if (Object.keys(own).length) profile.driver = own;
    this.when(() => this.startGame(profile, true));
  }
  /** Sound, picture and help are those of the machine, whichever summer is opened. */
  resume(profile: Profile): void {
    profile.settings = this.settings();
    this.game?.fallen.standUp();
    this.when(() => this.startGame(profile));
  }
  mayClose(): boolean {
    return this.panels.mayClose(this.isPlaying, leaveRace);
  }
  /** Whether there is a race that nobody could take up again. */
  get isPlaying(): boolean {
    return this.game?.race?.finished === false;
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
    this.game.fallen.onChange = ({ x, z }) => this.city.chunks?.refresh(x, z);
    this.senses.debris = new Debris(this.city.world);
    this.mode = 'play';
    this.acc = 0;
    this.follower.cut();
    this.isFresh = this.isSilent = isFresh;
    this.hud.seen = isFresh ? 0 : 1;
    this.hud.sweep = 1.4;
    this.hud.toasts.length = 0;
    Object.assign(this.look, straight());
    this.whereabouts.forget();
    this.lightsOn = false;
    this.audio.setEngineType(this.game.veh.spec.eng);
    this.audio.play('key');
    this.applySettings();
    if (isFresh) {
      this.firstLook();
      const byKeys = `${this.keyFor('up')} — газ, F1 — все клавиши`;
      const byPad = 'Правый курок — газ, левый — тормоз';
      const start = this.touch ? 'Руль слева, педали справа' : this.holdsPad ? byPad : byKeys;
      this.hud.toast(start, { sub: 'Машина ваша', col: '#ffd23a', dur: 12 });
    } else this.tellOfWay(this.game);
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
    this.bookmark.keep();
    pause(this.menus);
  }
  travel(x: number, z: number, yaw: number): void {
    this.game?.travel(x, z, yaw);
    this.follower.cut();
  }

  /** As if that key had been pressed. */
  press(code: string): boolean {
    const does = (action: keyof typeof actions) => this.input.keys[action].includes(code);
    if (does('camera')) {
      this.camMode = VIEWS[(VIEWS.indexOf(this.camMode) + 1) % VIEWS.length]!;
      this.settings().cam = this.camMode;
      this.follower.cut();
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
    else if (does('save')) void this.quickSave();
    else if (does('load')) void this.quickLoad();
    else return false;
    return true;
  }
  private async quickSave(): Promise<void> {
    if (this.isPlaying) this.hud.toast('На трассе не записывают', { sub: 'После финиша' });
    else if (await this.bookmark.quickSave()) this.hud.toast('Записано');
  }
  private quickLoad(): Promise<void> {
    return this.panels.leave(
      this.isPlaying,
      async () => {
        if (!(await this.bookmark.quickLoad()))
          this.hud.toast('Возвращаться некуда', { sub: 'Ещё ничего не записано' });
      },
      leaveRace,
    );
  }
  /** What the key under the prompt would do. */
  here(): Standing | null {
    return this.game && standing(this.menus);
  }
  private act(): void {
    this.here()?.act();
  }
  photo(): void {
    const { game, menus } = this;
    menus.closeAll();
    if (!game) return;
    this.photographer = new Mode(this, game);
    menus.push(this.photographer.scr);
  }
  get photoMode(): Mode | undefined {
    return this.photographer;
  }
  get shot(): CameraInput | undefined {
    return this.lent;
  }
  /** The street is seen through another camera, until it is given back. */
  lookThrough(camera: CameraInput): void {
    this.lent = camera;
  }
  endPhoto(): void {
    this.lent = undefined;
    this.photographer = undefined;
    this.follower.cut();
  }

  get touch(): TouchLayer | undefined {
    return this.fingers;
  }
  takeTouch(layer: TouchLayer): void {
    this.fingers = layer;
  }
  dropTouch(): void {
    const layer = this.fingers;
    this.fingers = undefined;
    layer?.destroy();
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
        if (this.isArriving(dt)) return;
        this.update(dt);
        this.withMotionLerp(() => this.render(dt));
      } else this.build();
    } catch (error) {
      if (!this.errShown) console.error(error);
      this.errShown = true;
    }
  }

  /** Whoever has just come sees that his street is still being built, and waits with the car. */
  private isArriving(dt: number): boolean {
    if (!this.game || this.menuOpen || this.shot) return false;
    const share = this.arrival.share(dt, this.game.veh, this.city.chunks!);
    if (share !== undefined) paintWaiting(this.hudCv, share, this.time, true);
    return share !== undefined;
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
      this.motion.keep([veh, game.tram, ...(game.race?.rivals ?? []), ...game.traffic.cars]);
      game.step(TICK, input);
      this.acc = Math.max(0, this.acc - TICK);
      input.shiftUp = input.shiftDown = false;
    }
    for (const event of game.drain()) {
      this.senses.hear(event, game, this.mode === 'play');
      if (this.mode === 'play') tell(this, event, game);
    }
    if (isDriving) this.drive(dt, game);
    this.fx.update(this.menuOpen ? 0 : dt);
    this.hud.update(dt);
    lookSettle(this.look, this.settings().mret, dt);
    this.sound(game, isDriving);
    this.radioCard.t = Math.max(0, this.radioCard.t - dt);
    this.radioCard.talkT = Math.max(0, this.radioCard.talkT - dt);
    if (isDriving) this.bookmark.step(dt);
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
    this.senses.debris?.update(dt, [{ footprint, vx, vz, y }], veh);
    for (const hit of this.senses.debris?.hits ?? [])
      if (hit.mat === 'water') this.fx.splash(hit.x, 0.1, hit.z, 12);
      else this.audio.play('knock', clamp(hit.k / 12, 0.05, 0.6));
    this.whereabouts.update(dt, game);
    this.tellOfRadio(game);
    // Whoever drives has found the pedal: now there is one line to read, beside the map that comes with it.
    if (this.hud.seen === 0 && veh.speed > 1.5) {
      this.hud.toasts.length = 0;
      this.tellOfWay(game);
    }
    if (this.hud.seen < 1 && (veh.speed > 1.5 || this.hud.seen > 0))
      this.hud.seen = Math.min(1, this.hud.seen + dt * 0.8);
    this.isDark = game.clock > 21.3 || game.clock < 5 || game.wx.mist > 0.4 || game.wx.rain > 0.5;
    const isLit = this.lightsOn || this.isDark;
    this.popupK = clamp(this.popupK + (isLit ? dt : -dt) * 1.8, 0, 1);
  }

  private tellOfWay({ profile }: Game): void {
    if (profile.prologue) return;
    const sub = `Можно и не спешить${this.holdsPad || this.touch ? '' : '. F1 — все клавиши'}`;
    this.hud.toast('Красная линия на карте ведёт к первой гонке', { sub, dur: 9 });
  }

  /** After a minute of silence, a newcomer hears that there is a radio. */
  private tellOfRadio({ profile }: Game): void {
    if (!this.isSilent || profile.stats.time < 60 || this.game?.race) return;
    this.isSilent = false;
    if (!profile.prologue && this.game?.waypoint)
      this.hud.toast(EVENT.prologue!.name, { sub: 'Линия на карте ведёт туда', col: TYPES.sprint.col, dur: 6 });
    if (!this.settings().radio) this.hud.toast('В машине есть радио', { sub: this.keyFor('radio'), dur: 6 });
  }

  private sound(game: Game, isDriving: boolean): void {
    const { veh, wx, wetK, world } = game;
    const { HUB } = world.map;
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
            fire: isDriving && (veh.dmg as Damage | null)?.burning ? 1 : 0,
            crowd: clamp(1 - Math.hypot(veh.x - HUB.x, veh.z - HUB.z) / 220, 0, 1),
          }
        : null,
    );
  }

  // ── Drawing ──

  withMotionLerp(draw: () => void): void {
    this.motion.between(clamp(this.acc / TICK, 0, 1), draw);
  }

  render(dt: number): void {
    const game = this.game ?? this.titleGame;
    if (!game) return;
    const { veh } = game;
    const isTitle = this.mode === 'title';
    const isInside = this.camMode === 'cockpit' && !isTitle && !this.shot;
    if (this.showroom.isOpen && this.city.isReady) {
      this.showroom.draw((exhibit, yaw) => this.painter.drawShowroom(exhibit, yaw, this.time, true));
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
      debris: this.senses.debris,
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
        place: { ...this.whereabouts.told, ...(this.isFresh && this.hud.seen < 1 && { name: '' }) },
        radio: this.radioCard,
        isInside,
        rewinding: game.rewinding,
        map: this.map,
        mini: miniOf(game),
        race: { game, prompt: this.prompt(), fixKey: this.touch ? '✚' : this.keyFor('fix') },
      });
  }

  private prompt() {
    const here = this.here();
    return here && { key: this.touch ? 'Сюда' : this.keyFor('act'), text: here.text, sub: here.sub };
  }
  /** What must be pressed for it, on what the player holds. */
  private keyFor(action: Action): string {
    const codes = this.input.keys[action];
    const label = keyLabel(codes.find((code) => code.startsWith('Pad') === this.holdsPad) ?? codes[0] ?? '');
    return typeof label === 'string' ? label : label[0];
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

  destroy(): void {
    this.stage.destroy();
  }
}
