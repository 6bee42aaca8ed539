/*
 * Runs the game's window: it turns keys and mouse into an `Input`, steps the `Game` with it, and
 * then draws and sounds the result. The constructor wires up the stage, panels, saves and audio at
 * once, while the town is made aside and handed to `boot`, which builds the renderer and scene in
 * small steps. `startGame` needs the world from that work, so callers go through `whenReady`.
 * After that `tick` drives everything, and the current mode decides whether a frame is played,
 * flown or merely watched.
 */
import './front/wastrelzp.css';
import { Bookmark } from '#kits/games/bookmark.ts';
import { Input as Keys } from '#kits/games/input.ts';
import { keyLabel } from '#kits/games/key-label.ts';
import { Look } from '#kits/games/look.ts';
import { Panels } from '#kits/games/panels.ts';
import { createSaves, Settings } from '#kits/games/saves.ts';
import { type Host, Stage } from '#kits/games/stage.ts';
import { Words } from '#kits/games/words.ts';
import { Aside } from '#lib/aside.ts';
import { isSlowMachine } from '#lib/gpu/renderer.ts';
import { make } from '#lib/make.ts';
import { openChargen } from './front/chargen.ts';
import { type Action, actions, keys as usualKeys } from './front/controls.ts';
import { act, offerOf, playKeys } from './front/deeds.ts';
import { hear } from './front/ears.ts';
import { openEnding } from './front/ending.ts';
import { Eyes } from './front/eyes.ts';
import { Hud, RADIO } from './front/hud.ts';
import * as menus from './front/menus.ts';
import { Pages } from './front/pages.ts';
import { startDialogue } from './front/talk.ts';
import { Targex } from './front/targex.ts';
import type { Actor } from './rules/actor.ts';
import { spreadFor } from './rules/combat.ts';
import { clamp } from './rules/core.ts';
import { hostileToPlayer } from './rules/factions.ts';
import { Game, type GameRecord, type Options } from './rules/game.ts';
import { actorRay } from './rules/harm.ts';
import { lookTarget } from './rules/objects.ts';
import type { Input, Triple3 } from './rules/records.ts';
import { bindBody, update } from './rules/step.ts';
import { theWorld, type World } from './rules/world.ts';
import { Audio } from './sound/audio.ts';
import { bindStory } from './story/actions.ts';
import { radioLines } from './story/radio.ts';
import { type Env, envAt } from './view/env.ts';
import { FX } from './view/fx.ts';
import { type Made, makeTown } from './view/making.ts';
import { Renderer } from './view/renderer.ts';
import { Scene } from './view/scene.ts';
import { ViewModel } from './view/viewmodel.ts';

/**
 * Both the starting values and the type of the settings, so a new setting is added here once.
 * `quality` comes out as a plain string, not a list of allowed words, which is why `applyQuality`
 * keeps a fallback for a name it does not know.
 */
export const defaults = {
  volume: 0.8,
  music: 0.6,
  tts: false,
  mouse: 5,
  invert: false,
  brightness: 5,
  quality: 'full',
  fov: 5,
};
export type SettingValues = typeof defaults;

/** In minutes of the town: so long its people are after whoever has struck one of them. */
const anger = 10;

export type Mode = 'title' | 'play' | 'fly' | 'panel' | 'targex' | 'dead';

export interface Target {
  a: Actor;
  name: string;
  hostile: boolean;
  /**
   * Health from 0 to 1, present for enemies and for anybody hurt. An unharmed neighbour has none.
   */
  hpFrac?: number;
}
interface UiOptions extends Partial<Host> {
  /** Somebody takes pictures. */
  shots?: boolean;
}

/** The game's window: input, camera, pages, picture and sound around one `Game`. */
export class UI {
  readonly stage: Stage;
  readonly element: HTMLElement;
  readonly canvas: HTMLCanvasElement;
  readonly layer = make('div', 'zp-layer');
  readonly kit: Panels;
  readonly input: Keys<Action>;
  readonly look: Look<Action>;
  readonly store = new Settings('wastrelzp', { ...defaults });
  readonly saves = createSaves<GameRecord>('wastrelzp', { slots: 8 });
  readonly bookmark: Bookmark<GameRecord>;
  readonly options: UiOptions;
  private played: Game | undefined;
  private isIn: Mode = 'title';
  /**
   * Codes that went down since the last frame. `press` adds to it between frames and `tick`
   * empties it at the end, whether or not anybody looked, so a key cannot take effect a frame
   * late.
   */
  readonly pressed = new Set<string>();
  /**
   * Field initialisers run before the constructor's body, so `Eyes`, `Pages` and `Targex` receive
   * a UI that has no stage, input or hud yet. Their constructors may keep the reference but must
   * not read those through it.
   */
  readonly eyes = new Eyes(this);
  readonly pages = new Pages(this);
  readonly targex = new Targex(this);
  /**
   * The surroundings as last drawn. `render` replaces it, and `play` hands it to the rules in the
   * following frame, so they run one picture behind; this value serves until the first one is
   * drawn.
   */
  private env: Env = envAt(1116, { name: '', cloud: 0.35, dark: 0, fog: 0.05, haze: 0.2, wind: 0.3 });
  target: Target | null = null;
  /** What the hand would do here. */
  offer = '';
  spreadPx = 8;
  renderer: Renderer | undefined;
  scene: Scene | undefined;
  hud: Hud;
  audio: Audio;
  readonly effects = new FX();
  readonly held = new ViewModel();
  world: World | undefined;
  isReady = false;
  /** Somebody is after the player. */
  isFighting = false;
  private share = 0;
  private waiting: (() => void)[] = [];
  private turned: [number, number] = [0, 0];
  private wasFiring = false;
  private isSneaking = false;
  private isDestroyed = false;
  private isSlow = false;
  private frames = 0;

  constructor(root: HTMLElement, options: UiOptions = {}) {
    this.options = options;
    const { shots, ...host } = options;
    this.stage = new Stage(
      root,
      { className: 'wastrelzp', words: new Words(), hasView: false },
      host.isActive ? (host as Host) : undefined,
    );
    const { stage } = this;
    this.element = stage.element;
    this.canvas = stage.view;
    this.canvas.classList.add('zp-view');
    const hud = make('canvas', 'zp-hud');
    this.element.append(this.canvas, hud, this.layer);
    this.input = new Keys(stage, { actions, keys: usualKeys, store: 'orvane_wastrelzp_keys' });
    this.look = new Look(this.input);
    this.kit = new Panels(stage, {
      input: this.input as unknown as Keys,
      look: {
        back: '#140c04f2',
        light: '#6a4a1c',
        dark: '#080502',
        text: '#ffcf86',
        title: '#ffe3ae',
        chosen: '#5a3a10',
        font: '15px/21px "Courier New", "Liberation Mono", monospace',
      },
      // Read when the click happens and not now: `audio` is assigned further down in this
      // constructor.
      sound: () => this.audio.uiSound('click'),
      help: () => menus.helpPanel(this),
    });
    // Repeats are asked for because open pages may want them, for instance to move through a list.
    // `press` drops them itself during play.
    this.input.onPress((code, event) => this.press(code, event), { repeats: true });
    this.input.hintWhile(() => this.mode === 'play' && !this.kit.isOpen && !this.options.shots);
    this.hud = new Hud(this, hud);
    // The overlay is sized in device pixels: a stage 800 wide at a ratio of 2 gets a canvas of
    // 1600. The floor of 2 keeps it from having no area when the stage is folded to nothing.
    stage.onResize(() =>
      Object.assign(hud, {
        width: Math.max(2, Math.round(stage.width * this.ratio)),
        height: Math.max(2, Math.round(stage.height * this.ratio)),
      }),
    );
    this.audio = new Audio(this.hearer());
    this.audio.radioLines = radioLines;
    stage.life.onEnd(() => this.audio.destroy());
    stage.life.onEnd(() => void this.saves.close());
    this.bookmark = new Bookmark(stage, {
      saves: this.saves,
      panels: this.kit,
      here: (isAsked) => menus.placeOf(this, isAsked),
      open: (record) => menus.resume(this, record),
    });
    stage.onRest(() => this.rest());
    if (!shots) menus.openMainMenu(this);
    // The menu is already open by now and is opened once more when the saves have been read and
    // renamed. By then the player may have started a game or closed the window, hence the checks.
    void this.renumberSaves().then(
      () => !this.isDestroyed && this.mode === 'title' && !shots && menus.openMainMenu(this, true),
    );
    const aside = new Aside<null, Made>(
      { start: () => new Worker(new URL('./view/worker.ts', import.meta.url), { type: 'module' }), alone: makeTown },
      stage.life,
    );
    // The making of the town fills the bar up to 0.9. The rest belongs to `making`, which goes on
    // from 0.91.
    void aside
      .ask(null, (share) => this.tellShare(share * 0.9))
      .then(
        (made) => this.boot(made),
        (error: unknown) => this.fail(error),
      );
    stage.frames((seconds) => this.tick(seconds));
  }

  get game(): Game | undefined {
    return this.played;
  }
  get mode(): Mode {
    return this.isIn;
  }
  turnTo(mode: Mode): void {
    this.isIn = mode;
  }
  /** Nobody is played any more. */
  leaveGame(): void {
    this.played = undefined;
    this.isIn = 'title';
  }

  get settings(): SettingValues {
    return this.store.values;
  }
  /** Slots were called by the letters 1 to 8 once. */
  private async renumberSaves(): Promise<void> {
    const { saves } = this;
    await saves.ready;
    // Goes over a copy, since moving a save may change the list underway. Slot '3' becomes number
    // 2. If number 2 is taken, the save stays under its old name and nothing is overwritten.
    for (const { slot } of [...saves.list]) {
      const number = typeof slot === 'string' && /^[1-8]$/.test(slot) ? Number(slot) - 1 : undefined;
      if (number !== undefined && saves.list.every((one) => one.slot !== number)) await saves.move(slot, number);
    }
  }
  /**
   * Capped at 2, because the cost of drawing grows with the square of it. A missing or zero device
   * ratio counts as 1.
   */
  private get ratio(): number {
    return Math.min(2, devicePixelRatio || 1);
  }
  /**
   * What the audio may ask about the window. The getters look things up at each use, because there
   * is no game yet when the audio is made and later ones replace it. Inside a getter `this` is the
   * returned object, so they go through `ui`; the arrow functions keep the outer `this`.
   */
  private hearer() {
    const ui = this;
    return {
      el: this.element,
      get cam() {
        return ui.eyes.cam;
      },
      get game() {
        return ui.game;
      },
      get settings() {
        return ui.settings;
      },
      isMenu: () => this.mode !== 'play',
      say: (lines: readonly string[]) => lines.length > 0 && this.hud.say(RADIO, lines.join(' ')),
    };
  }

  // ── Beginning and end ──

  private boot(made: Made): void {
    const steps = this.making(made);
    // Takes one step of the generator and then yields to a timer, so the page can paint the bar
    // and answer input in between. An error thrown within a step lands in the catch here, and a
    // window closed halfway stops the chain.
    const next = () => {
      if (this.isDestroyed) return;
      try {
        const { done, value } = steps.next();
        if (done) return;
        this.tellShare(value);
      } catch (error) {
        this.fail(error);
        return;
      }
      this.stage.life.after(0, next);
    };
    next();
  }

  private *making(made: Made): Generator<number> {
    this.isSlow = isSlowMachine();
    yield 0.91;
    this.world = theWorld();
    yield 0.93;
    const r = new Renderer(this.canvas);
    this.stage.life.onEnd(() => r.destroy());
    r.isSlow = this.isSlow;
    r.initWorld(this.world.map, made.layers.grounds);
    yield 0.95;
    const scene = new Scene(r, this.world, made);
    // The scene reports 0 to 1 of its own work, which is squeezed into 0.95 to 0.99: half done
    // shows as 0.97.
    for (const share of scene.build(made)) yield 0.95 + share * 0.04;
    this.renderer = r;
    this.scene = scene;
    // Has to come after both assignments above, since it returns at once without a renderer and a
    // scene.
    this.applyQuality();
    this.isReady = true;
    this.tellShare(1);
    // `isReady` is already true, so a deed that calls `whenReady` again runs its own at once.
    // `splice(0)` empties the list while handing it over, and nothing can run twice.
    for (const deed of this.waiting.splice(0)) deed();
  }

  whenReady(deed: () => void): void {
    if (this.isReady) deed();
    else this.waiting.push(deed);
  }
  private tellShare(share: number): void {
    this.share = share;
    this.element.style.setProperty('--made', `${Math.round(share * 100)}%`);
    this.element.classList.toggle('is-made', share >= 1);
  }
  get made(): number {
    return this.share;
  }
  fail(error: unknown): void {
    if (this.isDestroyed) return;
    console.error(error);
    const text = error instanceof Error ? error.message : String(error);
    this.layer.replaceChildren(
      make('div', 'zp-fail', `Город не показывается: ${text}. Нужен 3D-ускоритель с WebGL2. У соседа есть?`),
    );
  }
  applyQuality(): void {
    const { renderer, scene, settings, isSlow } = this;
    if (!renderer || !scene) return;
    // On a slow machine the smaller number wins: 'full' gives min(0.42, 1) and 'low' gives
    // min(0.42, 0.5), so both end at 0.42. The distances for trees and houses below are then fixed
    // as well, whatever quality was chosen.
    const share = { full: 1, half: 0.7, low: 0.5 }[settings.quality] ?? 1;
    renderer.scale = isSlow ? Math.min(0.42, share) : share;
    scene.shadowsOn = settings.quality !== 'low' && !isSlow;
    scene.townFar = isSlow ? 800 : Number.POSITIVE_INFINITY;
    scene.treeFar = isSlow ? 420 : settings.quality === 'low' ? 700 : 1300;
    scene.treeNear = isSlow ? 50 : 170;
  }
  private rest(): void {
    const isResting = !this.stage.isActive;
    this.audio.rest(isResting);
    if (isResting && this.mode === 'play' && !this.options.shots) menus.openPause(this);
  }
  destroy(): void {
    if (this.isDestroyed) return;
    // The order matters: the bookmark is kept while `played` is still set, and the stage is taken
    // down last. `isDestroyed` is raised before that, so late timers and answers find it and do
    // nothing.
    this.bookmark.keep();
    this.played = undefined; // It is kept, and its picture is about to go.
    this.isDestroyed = true;
    this.stage.destroy();
  }
  get isPlaying(): boolean {
    return false; // Leaving keeps the game by itself.
  }

  /** Makes a game the one that is played. */
  startGame({ restore, seed, ...options }: Options): void {
    this.pages.closeAll();
    const game = new Game({
      ...options,
      ...(restore && { restore }),
      seed: seed ?? restore?.seed ?? 0,
      world: this.world!,
    });
    this.played = game;
    game.ui = { openChargen: (done) => openChargen(this, done), startDialogue: (actor) => startDialogue(this, actor) };
    game.ev.on('*', (event) => {
      this.hud.onEvent(event);
      hear(this, event);
    });
    bindBody(game);
    bindStory(game);
    // The talk closes first, then the tale is told.
    const tellEnd = () => this.stage.life.after(400, () => this.game === game && openEnding(this));
    game.ev.on('ending', () => {
      game.flags.isEnding = true; // Whoever leaves in the middle hears it again.
      tellEnd();
    });
    // A restored game that was left during its ending will not send the event again, so the flag
    // stands in for it.
    if (game.flags.isEnding) tellEnd();
    this.hud.clear();
    this.effects.clear();
    this.isIn = 'play';
    this.isSneaking = false;
    this.isFighting = false;
    this.audio.music();
    // Also called when the game has no station but the audio still plays one, so that the radio of
    // the previous game does not carry on into this one.
    if (game.flags.radio || this.audio.station) this.audio.setStation(game.flags.radio as string | undefined);
    this.eyes.lookAhead();
    // Works in 'play' mode alone, so it has to follow the change of mode above.
    this.lock();
    // Whoever wakes is spoken to first.
    if (!game.flags.chargenDone && !this.options.shots)
      this.stage.life.after(700, () => {
        const doctor = game.cell.actors.find(({ npcId }) => npcId === 'doctor');
        if (this.game === game && this.mode === 'play' && doctor && !game.flags.chargenDone)
          startDialogue(this, doctor);
      });
  }
  lock(): void {
    if (this.mode === 'play') this.input.lockPointer();
  }

  // ── Keys ──

  private press(code: string, event?: Event): boolean {
    if (this.kit.isOpen) return false;
    const isRepeated = event instanceof KeyboardEvent && event.repeat;
    const panel = this.pages.top;
    if (panel) {
      if (this.pages.isDeaf && /^(Enter|NumpadEnter|Space|Pad0)$/.test(code)) {
        event?.preventDefault();
        return true;
      }
      if (panel.key?.(code, event)) return true;
      if (this.input.isHelp(code) && !isRepeated) {
        this.kit.help();
        return true;
      }
      return menus.panelKey(this, panel, code, event);
    }
    if (isRepeated) return false;
    if (this.mode === 'play' || this.mode === 'fly') {
      if (this.input.isPause(code)) {
        menus.openPause(this);
        return true;
      }
      this.pressed.add(code);
    }
    return false;
  }

  /** What the player wants in this frame. */
  private readInput(dt: number): Input {
    const { input, eyes, settings, game } = this;
    // Turning slows down with the weapon raised: past 0.3 of the aiming movement the pace is 0.6,
    // or 0.28 through a scope.
    const slow = eyes.aim > 0.3 ? (eyes.scoped ? 0.28 : 0.6) : 1;
    this.look.follow(dt, { mouse: settings.mouse, invert: settings.invert, pace: slow });
    const { right, up } = this.look.take();
    this.turned = [right, up];
    eyes.turn(right, up);
    if (input.take('sneak')) this.isSneaking = !this.isSneaking;
    const isFiring = input.isDown('fire') || input.take('fire');
    // True in the first frame of a pull alone; `wasFiring` remembers the frame before. Holding the
    // button keeps `fire` true but does not set this again.
    const firePressed = isFiring && !this.wasFiring;
    this.wasFiring = isFiring;
    const isAiming = input.isDown('aim');
    const { player } = game!;
    const { cam, view } = eyes;
    return {
      move: [input.axis('left', 'right'), input.axis('back', 'forward')],
      yaw: view.yaw,
      pitch: view.pitch,
      sprint: input.isDown('sprint'),
      jump: input.take('jump'),
      sneak: this.isSneaking,
      fire: isFiring,
      firePressed,
      reload: input.take('reload'),
      aimPressed: isAiming && eyes.aim < 0.05,
      aim: eyes.aim > 0.6,
      origin: [cam.x, cam.y, cam.z] as Triple3,
      dir: eyes.direction,
      ...(!view.third && player.weapon().mag && { muzzle: this.held.muzzle }),
    };
  }
  // ── Each frame ──

  tick(dt: number): void {
    if (this.isDestroyed) return;
    const { game, kit, pressed } = this;
    if (!kit.isOpen) {
      if (game && (this.mode === 'play' || this.mode === 'fly')) {
        // Read before the mode is looked at again, since F8 and `playKeys` may change it. In 'fly'
        // the input has turned the eyes but is not handed to the rules.
        const input = this.readInput(dt);
        if (pressed.has('F8')) this.isIn = this.isIn === 'fly' ? 'play' : 'fly';
        playKeys(this);
        if (this.mode === 'fly') this.eyes.fly(dt);
        else if (this.mode === 'play') this.play(dt, input);
      } else if (game) this.modeTick(dt);
    }
    pressed.clear();
    this.audio.update(dt);
    // With a kit panel open the picture is still drawn, but no time passes in it.
    this.render(kit.isOpen ? 0 : dt);
  }

  /**
   * One frame of play, in a fixed order: the rules move first, then the weapon and the eyes
   * follow, and the target is looked for from where the eyes have ended up. `act` is asked for
   * last, when the offer on the screen belongs to this frame.
   */
  private play(dt: number, input: Input): void {
    const game = this.game!;
    game.lastEnv = this.env;
    update(game, dt, input);
    game.player.flags.aims = this.eyes.aim > 0.3;
    this.held.update(game.player, this.turned, dt);
    this.eyes.takeAim(dt);
    this.eyes.follow(dt);
    this.updateTarget();
    this.audio.steps(dt);
    this.noticeFight();
    this.bookmark.step(dt);
    if (this.input.take('act')) act(this);
  }

  /** Before a fight one is kept, in it no more. */
  private noticeFight(): void {
    const { player, cell, flags, time } = this.game!;
    const isFought = cell.actors.some(({ ai, dead }) => !dead && ai?.state === 'combat' && ai.target === player);
    // Whoever has angered his neighbours comes back to before he did.
    const isGuilty = time - Number(flags.crimeT ?? -anger) < anger;
    if (isFought && !this.isFighting && !isGuilty) this.bookmark.keep();
    this.isFighting = isFought;
  }

  private modeTick(dt: number): void {
    if (this.mode === 'dead') menus.deathTick(this, dt);
    else if (this.mode === 'targex') this.targex.step(dt);
    else this.eyes.wander(dt);
  }

  private updateTarget(): void {
    const game = this.game!;
    const { cam, direction: dir } = this.eyes;
    const at: Triple3 = [cam.x, cam.y, cam.z];
    const world = game.cell.cw.raycast(at, dir, 120) ?? null;
    // The distance to the wall limits the search for people, so nobody is picked out behind it.
    // Where the ray meets nothing, 120 is the limit. The player is passed along so as not to be
    // his own target.
    const actor = actorRay(game, at, dir, world?.t ?? 120, game.player) ?? null;
    const a = actor?.a;
    const hostile = !!a && hostileToPlayer(game, a);
    // Friends are named up to a distance of 60, enemies as far as the ray goes. The dead are never
    // a target.
    this.target =
      a && actor && !a.dead && (actor.t < 60 || hostile)
        ? { a, name: a.name, hostile, ...((hostile || a.hp < a.hpMax) && { hpFrac: a.hp / a.hpMax }) }
        : null;
    const weapon = game.player.weapon();
    // A spread of 0.02 gives 0.02 × 6 × 57.3, about 6.9 pixels. 0.001 is raised to 4 and 0.2 is
    // cut to 60, so the crosshair neither vanishes nor fills the screen. Weapons without spread
    // get 8.
    this.spreadPx = weapon.spread
      ? clamp(spreadFor(game.player, weapon, { aim: this.eyes.aim > 0.6 }) * 6 * 57.3, 4, 60)
      : 8;
    // Offers are written with E as the first letter; it is swapped for the key the player has set.
    // A text that begins otherwise is left alone.
    this.offer = offerOf(this, lookTarget(game, at, dir)).replace(/^E/, this.keyOf('act'));
  }

  /** What stands on the key that the player has chosen. */
  keyOf(action: Action): string {
    const [code] = this.input.keys[action];
    return code ? this.stage.words.say(keyLabel(code)) : '?';
  }

  /**
   * One enemy in combat with the player settles it at once, sneaking or not. Otherwise there is a
   * label only while sneaking: a hostile actor who searches or is aware above 0.3 calls for
   * caution, and so does anybody whose awareness reaches 1. Null means that nothing is to be
   * shown.
   */
  stealthState(): { label: string; danger?: boolean } | null {
    const { player, cell } = this.game!;
    let [isCaution, aware] = [false, 0];
    for (const actor of cell.actors) {
      const { ai, dead } = actor;
      if (!ai || dead || actor.isPlayer) continue;
      if (ai.state === 'combat' && ai.target === player) return { label: 'ОПАСНОСТЬ', danger: true };
      if ((ai.state === 'search' || ai.aware > 0.3) && hostileToPlayer(this.game!, actor)) isCaution = true;
      aware = Math.max(aware, ai.aware ?? 0);
    }
    if (!player.sneak) return null;
    return { label: isCaution || aware >= 1 ? 'ВНИМАНИЕ' : 'СКРЫТ' };
  }

  private render(dt: number): void {
    const { renderer, scene, game } = this;
    // Comes before the check for a renderer, so the overlay is drawn even while the town is still
    // being made.
    this.hud.draw(dt);
    if (!renderer || !scene || !this.isReady) return;
    // Without a graphics card the picture behind a menu need not move at once.
    const isStill = this.mode === 'title' || (this.kit.isOpen && this.frames > 3);
    // At the title a slow machine draws when the count is 0, skips 1 to 9 and draws again at 10.
    if (this.isSlow && isStill && this.frames++ % 10) return;
    if (!isStill) this.frames = 0;
    if (!game || this.mode === 'title') {
      menus.renderIdle(this, dt);
      return;
    }
    this.env = menus.drawGame(this, renderer, scene, dt);
  }
}
