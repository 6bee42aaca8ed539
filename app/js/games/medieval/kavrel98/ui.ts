/*
 * Runs one game window from loading to its end. The constructor builds stage, input, panels, HUD,
 * screens and sound around this one object, then asks for the land while the menu can already
 * show. boot turns that land, piece by piece, into a world, a renderer and a first game, after
 * which ready lets frames and waiting calls through. A frame either plays (keys, steps, events,
 * upkeep of the world) or lets the town drift behind the title, and then draws. The helpers are
 * handed the UI itself and share its view fields, which adopt sets anew whenever another state
 * becomes the game.
 */
import './screens/kavrel.css';
import { Input } from '#kits/games/input.ts';
import { Panels } from '#kits/games/panels.ts';
import { createSaves, Settings } from '#kits/games/saves.ts';
import { type Host, Stage } from '#kits/games/stage.ts';
import { Words } from '#kits/games/words.ts';
import { Aside } from '#lib/aside.ts';
import { isSlowMachine } from '#lib/gpu/renderer.ts';
import { make } from '#lib/make.ts';
import { clamp } from '#lib/numbers.ts';
import { wrapAngle } from './core.ts';
import { pose } from './flesh/pose.ts';
import { Hands } from './frame/hands.ts';
import { Keeping } from './frame/keeping.ts';
import { Lessons } from './frame/lessons.ts';
import { Picture } from './frame/picture.ts';
import { showSign, showStatus } from './frame/status.ts';
import { Witness } from './frame/witness.ts';
import { type Land, landOf, makeLand } from './land/making.ts';
import * as Weather from './land/weather.ts';
import { putDown } from './minds/ai.ts';
import { body as movement, World } from './move/move.ts';
import type { Fitting } from './play/acts.ts';
import * as Acts from './play/acts.ts';
import { Play, rest, type Will } from './play/play.ts';
import * as Save from './play/save.ts';
import { STARTS, type StartOptions, start } from './play/start.ts';
import { guardTick, news, payDay } from './play/war.ts';
import { type Action, actions, keys } from './screens/controls.ts';
import { openEnding } from './screens/endings.ts';
import { Hud } from './screens/hud.ts';
import { Screens } from './screens/screens.ts';
import { Sound } from './sound/audio.ts';
import { Ears } from './sound/ears.ts';
import { HEROES } from './tables/people.ts';
import type { Place, State } from './types.ts';
import { Device } from './view/device.ts';
import { prepare, Renderer } from './view/render.ts';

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

/**
 * Length in seconds of one step of the game. drift and run hand it to Play.step, so the steps they
 * take are equally long however long the frame was.
 */
const stepTime = 1 / 60;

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
  private readonly hands: Hands;
  readonly keeping: Keeping;
  /**
   * Field initialisers run before the constructor's body, so Lessons, like Witness below, is
   * handed a UI that has no stage, input or hud yet. Their own constructors may keep the reference
   * but must not reach through it for those.
   */
  readonly lessons = new Lessons(this);
  private readonly witness = new Witness(this);

  /** `menu` or `play`. */
  screen: 'menu' | 'play' = 'menu';
  W: World | undefined;
  picture: Picture | undefined;
  play: Play | undefined;
  private loading: HTMLElement | undefined;
  ready = false;
  destroyed = false;
  failed = false;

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
  orders = false;
  /**
   * Calls to whenReady that came before the land was there. making runs them in the order they
   * came, once ready is true.
   */
  private waiting: (() => void)[] = [];
  private share = 0;
  /**
   * What news answered last, handed back to it in the next frame. adopt clears it, because the
   * number belongs to the game that was left.
   */
  private reports: number | undefined;
  /**
   * The day for which payDay last ran. world compares S.day with it, so that the many frames of
   * one day do not pay again.
   */
  private paidOn = 0;
  /** Without a graphics card the picture is coarser, and the land behind the menu moves less often. */
  isSlow = false;
  private frames = 0;
  /**
   * The line count last given to the stage. Zero cannot come out of showLines, which answers 120
   * or more, so its first result always gets through.
   */
  private shownLines = 0;

  constructor(root: HTMLElement, options: Options = {}) {
    this.opts = options;
    // lines and shots are the game's own options; what remains can go to the stage as a Host,
    // though just when it has an isActive. A line count from the host outranks the player's
    // setting.
    const { lines, shots, ...host } = options;

    const words = new Words();
    this.stage = new Stage(
      root,
      { className: 'kavrel98', words, lines: lines ?? this.settings.values.lines, isHard: true },
      host.isActive ? (host as Host) : undefined,
    );
    const { stage } = this;
    this.input = new Input(stage, { actions, keys, store: 'orvane_kavrel98_keys' });
    this.hands = new Hands(this);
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
    this.keeping = new Keeping(this);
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
    if (!options.shots) this.screens.menus.title();
    else stage.element.append(this.loading);
    const aside = new Aside<null, Land>(
      { start: () => new Worker(new URL('./land/worker.ts', import.meta.url), { type: 'module' }), alone: makeLand },
      stage.life,
    );
    // The land counts for the first 85 parts in a hundred of the loading bar; boot fills the rest.
    // A failure here ends in fail, as one in the later pieces does.
    void aside
      .ask(null, (share) => this.tellShare(share * 0.85))
      .then(
        (land) => this.boot(land),
        (error: unknown) => this.fail(error),
      );
    stage.frames((seconds) => this.frame(seconds));
    // The title can be up before the saves have been read. It is shown again once they are, unless
    // a game has begun meanwhile, the window is gone or the host takes pictures.
    void this.saves.ready.then(
      () => !this.destroyed && this.screen === 'menu' && !shots && this.screens.menus.title(true),
    );
  }

  /**
   * The share is kept as well as shown, because the page with the bar may not be open at this
   * moment; a page built later can ask made. A share of 0.426 gives the bar 43%.
   */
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
    // Runs the generator up to its next yield and then hands control back through a timer, so that
    // frames and clicks get their turn between pieces. An error in a piece goes to fail and no
    // further piece is asked for.
    const next = () => {
      if (this.destroyed || this.failed) return;
      try {
        if (steps.next().done) return;
      } catch (error) {
        this.fail(error);
        return;
      }
      // Eleven pieces at most move the bar: 0.85 + 0.013 × 11 = 0.993, so it cannot look full
      // early. The last piece returns above this line, and making itself has told the full 1 by
      // then.
      this.tellShare(0.85 + 0.013 * Math.min(11, ++done));
      this.stage.life.after(0, next);
    };
    next();
  }

  /**
   * Each yield ends a piece, and those inside prepare pass through as well. The order is fixed by
   * need: the world comes before the renderer that is given it, isSlow before the first resize can
   * ask for lines, and the picture before ready, since frame draws from then on.
   */
  private *making(land: Land): Generator<undefined, void> {
    const { stage } = this;
    const { T, F } = landOf(land);
    this.W = new World(T, F);
    yield;
    this.isSlow = isSlowMachine();
    stage.onResize(() => this.showLines());
    const gpu = new Device(stage.view, () => this.fail(new Error('Видеокарта отвлеклась')));
    stage.life.onEnd(() => gpu.destroy());
    yield;
    const made = yield* prepare(gpu, T, F);
    this.picture = new Picture(this, new Renderer(gpu, T, this.W, F, made));
    yield;
    // A stored name that the table no longer has would break the lookup in the next line, so it
    // falls back to a hero who is there. The game begun here is scenery, and adopt is told so with
    // false.
    const hero = this.settings.values.hero in HEROES ? this.settings.values.hero : 'elf.m';
    this.adopt(start(this.W, { side: HEROES[hero]!.kit.side, hero }), false);
    this.ready = true;
    this.loading?.remove();
    this.tellShare(1);
    // ready is already true here, so a call that itself uses whenReady runs at once instead of
    // joining the list that is being emptied.
    for (const act of this.waiting.splice(0)) act();
  }

  get renderer(): Renderer | undefined {
    return this.picture?.renderer;
  }

  /** Does something as soon as there is a land to do it in. */
  whenReady(act: () => void): void {
    if (this.ready) act();
    else this.waiting.push(act);
  }

  /**
   * The first error wins; later ones, and those after destroy, are dropped. From here on frame
   * returns at its first line, and nothing sets failed back.
   */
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
    this.keeping.bookmark.keep(); // While there is still a picture to photograph.
    this.destroyed = true;
    this.stage.destroy();
  }

  // ── Settings ──

  setOption<Key extends keyof SettingValues>(key: Key, value: SettingValues[Key]): void {
    this.settings.change({ [key]: value } as Partial<SettingValues>);
    if (key === 'lines') this.showLines();
    if (key === 'volume' || key === 'music') this.applySound();
  }
  private showLines(): void {
    if (this.opts.lines !== undefined || this.opts.shots) return;
    // A low window has no room for more lines than it is high.
    const room = Math.round(this.stage.height * (globalThis.devicePixelRatio || 1));
    // The setting is an upper bound. With 480 set and a window 400 high at a pixel ratio of 1, 400
    // lines are shown, or 288 on a slow machine; a window 100 high still gets 120.
    const lines = Math.max(120, Math.min(this.settings.values.lines, room, this.isSlow ? 288 : room));
    if (lines === this.shownLines) return;
    this.shownLines = lines;
    this.stage.show({ lines });
  }
  private applySound(): void {
    const { volume, music } = this.settings.values;
    this.sound.setVolumes(volume / 100, music / 100);
  }

  /**
   * Fields left out keep their value, except free and fogScale, which go back to null and 1. The
   * hero comes before the place, and track comes last because it copies the place and the angles
   * set above it. Settings are written straight into values here, not through settings.change.
   */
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
  }

  /** He looks further to the right and up. */
  turn(right: number, up: number): void {
    this.yaw = wrapAngle(this.yaw + right);
    // The bound of 1.45 lies just short of a quarter turn, about 1.571, so the view never points
    // straight up or down, where yaw would lose its meaning.
    this.pitch = clamp(this.pitch + up, -1.45, 1.45);
  }

  /** Brings what depends on the player's place up to date after a jump. */
  track(): void {
    const { play } = this;
    if (!play) return;
    const { mv, fight } = play.S.player;
    // The aim is a copy, not a link to yaw and pitch. Whoever moves the player or sets the angles
    // from outside the steps has to call track, or the aim stays at the old place.
    fight.aim = { eye: [mv.pos[0], mv.pos[1] + mv.eye, mv.pos[2]], yaw: this.yaw, pitch: this.pitch };
  }

  // ── Games begin ──

  setHero(hero: string): void {
    // An unknown name changes nothing. A known one is stored even when no game is there yet;
    // otherwise the running state gets new kit, look, fight and side, and a body being carried is
    // put down.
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
    if (player.carry) putDown(S, player.carry);
    Acts.forgive(S);
  }

  /** Makes a state the game that is played, or that is seen behind the title. */
  adopt(S: State, isPlayed = true): void {
    const W = this.W!;
    W.dyn = [];
    this.felling = null;
    this.fitting = null;
    this.free = null;
    this.lessons.duel = null;
    this.screens.defeat.forget();
    this.orders = false;
    this.reports = undefined;
    this.hud.orders(null);
    this.play = new Play(S, W);
    // Without a renderer nothing counts as seen.
    this.play.isSeen = (at) => this.renderer?.sees(...at, 1) ?? false;
    const { player } = S;
    // These fields are filled just where the state lacks them, so a state that brings its own
    // keeps them.
    S.visited ??= [];
    S.heard ??= [];
    player.team ??= HEROES[this.settings.values.hero]!.kit.side;
    player.look ??= Save.lookOf(player.kit);
    // The carried body is looked up again in S.bodies, so that player.carry is the very object in
    // that list and not a second one. Nobody carried gives null.
    player.carry = S.bodies.find(({ carrier }) => carrier === 'player') ?? null;
    this.yaw = player.mv.yaw;
    this.pitch = player.pitch ?? 0;
    this.mode = player.mode ?? 'first';
    this.hands.take(player.mv);
    if (player.kit.hero && isPlayed) this.settings.values.hero = player.kit.hero;
    S.version++;
    // Must follow the three lines that set yaw, pitch and mode from the state, since the aim is
    // made from the first two.
    this.track();
    pose(player, 0, true);
  }

  startGame(options: StartOptions): void {
    this.whenReady(() => {
      const { villainName } = this.settings.values;
      // The seed runs from 1 to 1000000 and is never 0. A player on the villain's side passes null
      // as the villain's name, because he is that villain; the name he ends up with is stored
      // below and given to the next game played on another side.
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
      this.keeping.bookmark.keep();
      this.hud.toast(STARTS[options.side].line, 6);
    });
  }

  begin(S: State): void {
    this.adopt(S);
    this.screen = 'play';
    this.hud.isShown = true;
    this.panels.close();
    this.input.lockPointer();
    this.sound.wake();
  }

  /** The player has been put somewhere else, and looks ahead there. */
  resume(): void {
    this.yaw = this.play!.S.player.mv.yaw;
    this.track();
    this.panels.close();
  }

  toTitle(): void {
    // The state stays in play behind the title, and from the next frame drift overwrites its hour
    // and the player's place. The bookmark has to be taken before that.
    this.keeping.bookmark.keep();
    this.input.unlockPointer();
    this.screen = 'menu';
    this.hud.isShown = false;
    this.panels.close();
    this.screens.menus.title();
  }

  // ── Keys ──

  /** Answers whether it has used the key up. */
  private pressed(code: string): boolean {
    if (this.screen !== 'play' || this.panels.isOpen || !this.play) return false;
    if (this.input.isPause(code)) {
      if (this.orders) this.toggleOrders(false);
      else this.screens.menus.pause();
      return true;
    }
    // The keys 1 to 6 answer to indexes 0 to 5, so Digit3 gives the third order, index 2. They are
    // used up just while the orders are shown; otherwise they go on to their usual actions.
    const digit = /^Digit([1-6])$/.exec(code);
    if (this.orders && digit) {
      Acts.command(this.play, Number(digit[1]) - 1);
      this.toggleOrders(false);
      return true;
    }
    this.stage.focus();
    return false;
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

  // ── Frames ──

  private frame(seconds: number): void {
    if (this.failed || !this.ready || !this.play) return;
    this.time += seconds;
    const isPlaying = this.screen === 'play' && !this.panels.isOpen && !this.opts.shots;
    if (isPlaying) {
      this.hands.commands();
      // A command may have opened a page. The rest of this frame is then skipped, so that no step
      // is made under it.
      if (this.panels.isOpen) return;
      this.hands.step(seconds);
      this.witness.tell(this.play.events.splice(0));
      this.world(seconds);
    } else if (this.screen === 'menu' && seconds > 0 && !this.opts.shots) this.drift(seconds);
    if (this.panels.isOpen) this.hud.prompt('');
    this.hud.update(seconds);
    // On a slow machine the menu draws when the counter divides by 12, so one frame in twelve. The
    // game behind it has still been stepped above.
    if (this.screen === 'menu' && this.isSlow && this.frames++ % 12) return;
    this.draw(seconds);
    if (isPlaying) showSign(this);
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
    // A long frame is not made up for: 0.1 s would be 6 steps but gets 3, so that a slow machine
    // does not fall further behind.
    for (let due = Math.min(3, Math.round(seconds * 60)); due > 0; due--) play.step(stepTime, rest());
    // Whatever happened to the stroller in these steps is undone, so he cannot die behind the
    // title. His events are dropped too, as nobody tells them here and they would pile up.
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
    // guardTick stands first so that it runs in every playing frame; an open page just holds back
    // the ending.
    if (guardTick(play) && !this.panels.isOpen) openEnding(this);
    this.lessons.step(play);
    this.ears.step(seconds, weather);
    showStatus(this, play);
    this.screens.defeat.step(seconds);
    this.keeping.step(seconds);
  }

  // ── What happened ──

  /** While a page is open, what its buttons did is heard and told at once. */
  hearNow(): void {
    // frame tells no events while a page is open, so without this they would wait until it closes.
    this.play!.tell(true);
    this.witness.tell(this.play!.events.splice(0));
  }

  // ── The picture ──

  /** Shows a place as it is now; what is answered brings one's own eyes back. */
  lookFrom([x, z, up, yaw, pitch]: readonly [number, number, number, number, number]): () => void {
    const before = [this.yaw, this.pitch] as const;
    this.free = [x, this.W!.terrain.heightAt(x, z) + up, z];
    [this.yaw, this.pitch] = [yaw, pitch];
    // The caller has to run this once he has seen enough. It sets free to null whatever it was
    // before, and gives back the angles noted above.
    return () => {
      this.free = null;
      [this.yaw, this.pitch] = before;
    };
  }

  draw(seconds = 0): void {
    if (!this.picture || !this.play) return;
    this.picture.draw(seconds);
  }

  /** For scripts and pictures: a second of the game, without a frame. */
  run(seconds: number, will: Partial<Will> = {}): void {
    // Steps Play alone: events are not told, and what world does in a frame (weather on the torch,
    // pay, lessons, bookmarks) does not happen. Fields in will override a resting will that looks
    // along the present yaw and pitch.
    for (let at = 0; at < seconds; at += stepTime)
      this.play!.step(stepTime, { ...rest(this.yaw, this.pitch), ...will });
  }
}
