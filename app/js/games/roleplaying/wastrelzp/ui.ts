import './front/wastrelzp.css';
import { Bookmark } from '#kits/games/bookmark.ts';
import { Input as Keys } from '#kits/games/input.ts';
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
import { Hud, RADIO } from './front/hud.ts';
import * as menus from './front/menus.ts';
import { startDialogue } from './front/talk.ts';
import * as targex from './front/targex.ts';
import type { Actor } from './rules/actor.ts';
import { spreadFor } from './rules/combat.ts';
import { approach, clamp } from './rules/core.ts';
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
import { type Camera, Renderer } from './view/renderer.ts';
import { Scene } from './view/scene.ts';
import { ViewModel } from './view/viewmodel.ts';
import { wieldKind } from './view/wield.ts';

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

/** In milliseconds: who was just striking has not read yet what came by itself. */
const deafTime = 500;

export interface PanelRecord {
  el: HTMLElement;
  pause?: boolean;
  onClose?(): void;
  /** Answers whether it has used the key up. */
  key?(code: string, event?: Event): boolean;
  /** Escape leaves it, unless it says otherwise. */
  modal?: boolean;
}
export interface Target {
  a: Actor;
  name: string;
  hostile: boolean;
  hpFrac?: number;
}
interface UiOptions extends Partial<Host> {
  /** Somebody takes pictures. */
  shots?: boolean;
}

/** The game's window: input, camera, pages, picture and sound around one `Game`. */
export class UI {
  readonly stage: Stage;
  readonly el: HTMLElement;
  readonly canvas: HTMLCanvasElement;
  readonly layer = make('div', 'zp-layer');
  readonly kit: Panels;
  readonly input: Keys<Action>;
  readonly look: Look<Action>;
  readonly store = new Settings('wastrelzp', { ...defaults });
  readonly saves = createSaves<GameRecord>('wastrelzp', { slots: 8 });
  readonly bookmark: Bookmark<GameRecord>;
  readonly opts: UiOptions;
  game: Game | undefined;
  mode = 'title';
  prevMode: string | undefined;
  panels: PanelRecord[] = [];
  readonly pressed = new Set<string>();
  cam: Camera = { x: 0, y: 60, z: 0, yaw: 0, pitch: 0, fov: 1.05 };
  view = { yaw: 0, pitch: 0, third: false };
  env: Env = envAt(1116, { name: '', cloud: 0.35, dark: 0, fog: 0.05, haze: 0.2, wind: 0.3 });
  aimT = 0;
  scoped = false;
  aimZoom = 1;
  target: Target | null = null;
  /** What the hand would do here. */
  offer = '';
  spreadPx = 8;
  r: Renderer | undefined;
  scene: Scene | undefined;
  hudUI: Hud;
  audio: Audio;
  readonly fx = new FX();
  readonly vm = new ViewModel();
  world: World | undefined;
  /** Who speaks, for the camera and his gestures. */
  speaker: Actor | undefined;
  menuCam = { t: 0 };
  /** What the camera circles while the tale is ended. */
  tour: { x: number; z: number; t: number } | undefined;
  deathT = 0;
  targex: targex.TargexState | undefined;
  isReady = false;
  /** Somebody is after the player. */
  isFighting = false;
  /** Until then no click and no Enter counts on a page that came by itself. */
  private deafUntil = 0;
  private share = 0;
  private waiting: (() => void)[] = [];
  private turned: [number, number] = [0, 0];
  private wasFiring = false;
  private isSneaking = false;
  private isDestroyed = false;
  private isSlow = false;
  private frames = 0;
  private shake = 0;

  constructor(root: HTMLElement, options: UiOptions = {}) {
    this.opts = options;
    const { shots, ...host } = options;
    this.stage = new Stage(
      root,
      { className: 'wastrelzp', words: new Words(), hasView: false },
      host.isActive ? (host as Host) : undefined,
    );
    const { stage } = this;
    this.el = stage.element;
    this.canvas = stage.view;
    this.canvas.classList.add('zp-view');
    const hud = make('canvas', 'zp-hud');
    this.el.append(this.canvas, hud, this.layer);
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
      sound: () => this.audio.uiSound('click'),
      help: () => menus.helpPanel(this),
    });
    this.input.onPress((code, event) => this.press(code, event), { repeats: true });
    this.input.hintWhile(() => this.mode === 'play' && !this.kit.isOpen && !this.opts.shots);
    this.hudUI = new Hud(this, hud);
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
    void this.renumberSaves().then(
      () => !this.isDestroyed && this.mode === 'title' && !shots && menus.openMainMenu(this, true),
    );
    const aside = new Aside<null, Made>(
      { start: () => new Worker(new URL('./view/worker.ts', import.meta.url), { type: 'module' }), alone: makeTown },
      stage.life,
    );
    void aside
      .ask(null, (share) => this.tellShare(share * 0.9))
      .then(
        (made) => this.boot(made),
        (error: unknown) => this.fail(error),
      );
    stage.frames((seconds) => this.tick(seconds));
  }

  get settings(): SettingValues {
    return this.store.values;
  }
  /** Slots were called by the letters 1 to 8 once. */
  private async renumberSaves(): Promise<void> {
    const { saves } = this;
    await saves.ready;
    for (const { slot } of [...saves.list]) {
      const number = typeof slot === 'string' && /^[1-8]$/.test(slot) ? Number(slot) - 1 : undefined;
      if (number !== undefined && saves.list.every((one) => one.slot !== number)) await saves.move(slot, number);
    }
  }
  private get ratio(): number {
    return Math.min(2, devicePixelRatio || 1);
  }
  private hearer() {
    const ui = this;
    return {
      el: this.el,
      get cam() {
        return ui.cam;
      },
      get game() {
        return ui.game;
      },
      get settings() {
        return ui.settings;
      },
      isMenu: () => this.mode !== 'play',
      say: (lines: readonly string[]) => lines.length > 0 && this.hudUI.say(RADIO, lines.join(' ')),
    };
  }

  // ── Beginning and end ──

  private boot(made: Made): void {
    const steps = this.making(made);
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
    for (const share of scene.build(made)) yield 0.95 + share * 0.04;
    this.r = r;
    this.scene = scene;
    this.applyQuality();
    this.isReady = true;
    this.tellShare(1);
    for (const deed of this.waiting.splice(0)) deed();
  }

  whenReady(deed: () => void): void {
    if (this.isReady) deed();
    else this.waiting.push(deed);
  }
  private tellShare(share: number): void {
    this.share = share;
    this.el.style.setProperty('--made', `${Math.round(share * 100)}%`);
    this.el.classList.toggle('is-made', share >= 1);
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
    const { r, scene, settings, isSlow } = this;
    if (!r || !scene) return;
    const share = { full: 1, half: 0.7, low: 0.5 }[settings.quality] ?? 1;
    r.scale = isSlow ? Math.min(0.42, share) : share;
    scene.shadowsOn = settings.quality !== 'low' && !isSlow;
    scene.treeFar = isSlow ? 420 : settings.quality === 'low' ? 700 : 1300;
    scene.treeNear = isSlow ? 50 : 170;
  }
  private rest(): void {
    const isResting = !this.stage.isActive;
    this.audio.rest(isResting);
    if (isResting && this.mode === 'play' && !this.opts.shots) menus.openPause(this);
  }
  destroy(): void {
    if (this.isDestroyed) return;
    this.bookmark.keep();
    this.game = undefined; // It is kept, and its picture is about to go.
    this.isDestroyed = true;
    this.stage.destroy();
  }
  get isPlaying(): boolean {
    return false; // Leaving keeps the game by itself.
  }

  /** Makes a game the one that is played. */
  startGame({ restore, seed, ...options }: Options): void {
    this.closeAllPanels();
    const game = new Game({
      ...options,
      ...(restore && { restore }),
      seed: seed ?? restore?.seed ?? 0,
      world: this.world!,
    });
    this.game = game;
    game.ui = { openChargen: (done) => openChargen(this, done), startDialogue: (actor) => startDialogue(this, actor) };
    game.ev.on('*', (event) => {
      this.hudUI.onEvent(event);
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
    if (game.flags.isEnding) tellEnd();
    this.view = { yaw: game.player.yaw, pitch: 0, third: this.view.third };
    this.hudUI.notes = [];
    this.fx.parts = [];
    this.mode = 'play';
    this.prevMode = undefined;
    this.isSneaking = false;
    this.isFighting = false;
    this.targex = undefined;
    this.audio.music();
    if (game.flags.radio || this.audio.station) this.audio.setStation(game.flags.radio as string | undefined);
    this.updateCamera(0);
    this.lock();
    // Whoever wakes is spoken to first.
    if (!game.flags.chargenDone && !this.opts.shots)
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

  get keys(): Set<string> {
    return this.input.held;
  }

  private press(code: string, event?: Event): boolean {
    if (this.kit.isOpen) return false;
    const isRepeated = event instanceof KeyboardEvent && event.repeat;
    const panel = this.panels.at(-1);
    if (panel) {
      if (this.isDeaf && /^(Enter|NumpadEnter|Space|Pad0)$/.test(code)) {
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
    const { input, view, settings, game } = this;
    const slow = this.aimT > 0.3 ? (this.scoped ? 0.28 : 0.6) : 1;
    this.look.follow(dt, { mouse: settings.mouse, invert: settings.invert, pace: slow });
    const { right, up } = this.look.take();
    this.turned = [right, up];
    view.yaw += right;
    view.pitch = clamp(view.pitch + up, -1.5, 1.5);
    if (input.take('sneak')) this.isSneaking = !this.isSneaking;
    const isFiring = input.isDown('fire') || input.take('fire');
    const firePressed = isFiring && !this.wasFiring;
    this.wasFiring = isFiring;
    const isAiming = input.isDown('aim');
    const player = game!.player;
    const dir: Triple3 = this.lookDir();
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
      aimPressed: isAiming && this.aimT < 0.05,
      aim: this.aimT > 0.6,
      origin: [this.cam.x, this.cam.y, this.cam.z] as Triple3,
      dir,
      ...(!view.third && player.weapon().mag && { muzzle: this.vm.muzzle }),
    };
  }
  lookDir(): Triple3 {
    const { yaw, pitch } = this.cam;
    return [Math.sin(yaw) * Math.cos(pitch), Math.sin(pitch), -Math.cos(yaw) * Math.cos(pitch)];
  }

  // ── Each frame ──

  tick(dt: number): void {
    if (this.isDestroyed) return;
    const { game, kit, pressed } = this;
    if (!kit.isOpen) {
      if (game && (this.mode === 'play' || this.mode === 'fly')) {
        const input = this.readInput(dt);
        if (pressed.has('F8')) this.mode = this.mode === 'fly' ? 'play' : 'fly';
        playKeys(this);
        if (this.mode === 'fly') this.fly(dt);
        else if (this.mode === 'play') this.play(dt, input);
      } else if (game) this.modeTick(dt);
    }
    pressed.clear();
    this.audio.update(dt);
    this.render(kit.isOpen ? 0 : dt);
  }

  private play(dt: number, input: Input): void {
    const game = this.game!;
    game.lastEnv = this.env;
    update(game, dt, input);
    game.player.flags.aims = this.aimT > 0.3;
    this.vm.update(game.player, this.turned, dt);
    this.updateAim(dt);
    this.updateCamera(dt);
    this.updateTarget();
    this.audio.steps(dt);
    this.noticeFight();
    this.bookmark.step(dt);
    if (this.input.take('act')) act(this);
  }

  /** Before a fight one is kept, in it no more. */
  private noticeFight(): void {
    const { player, cell } = this.game!;
    const isFought = cell.actors.some(({ ai, dead }) => !dead && ai?.state === 'combat' && ai.target === player);
    if (isFought && !this.isFighting) this.bookmark.keep();
    this.isFighting = isFought;
  }

  private modeTick(dt: number): void {
    if (this.mode === 'dead') menus.deathTick(this, dt);
    else if (this.mode === 'targex') targex.targexTick(this, dt);
    else if (this.tour) this.tourCamera(dt);
    else if (this.speaker) this.talkCamera(dt);
  }

  updateAim(dt: number): void {
    const { player } = this.game!;
    const { wv } = this.vm;
    const kind = wieldKind(wv.id ? player.weapon() : undefined);
    const mayAim =
      this.mode === 'play' &&
      (kind === 'rifle' || kind === 'pistol') &&
      wv.k >= 1 &&
      !player.holstered &&
      player.reloading <= 0 &&
      !player.swim &&
      !player.dead;
    const wants = mayAim && this.input.isDown('aim');
    this.aimT = approach(this.aimT, wants ? 1 : 0, dt * (wants ? 6 : 9));
    const scope = mayAim ? (player.weapon().scope ?? 0) : 0;
    this.scoped = scope > 0 && wants && this.aimT > 0.9;
    const goal = this.scoped ? scope : 1 + (this.view.third ? 0.3 : 0.25) * this.aimT;
    if (this.scoped || this.aimZoom > goal + 0.5) this.aimZoom = goal;
    else this.aimZoom = approach(this.aimZoom, goal, dt * 6);
  }

  updateCamera(dt: number): void {
    const { cam, view, game } = this;
    const { player, cell } = game!;
    const speed = Math.hypot(player.vx, player.vz);
    this.menuCam.t += dt * speed;
    const bob = Math.min(1, speed / 5) * (1 - this.aimT) * (view.third ? 0 : 0.022);
    const eye = player.swim ? 1.5 : player.sneak ? 1.05 : 1.64;
    const high = player.y + eye;
    const y =
      dt > 0 && Math.abs(cam.y - high) < 1 ? approach(cam.y, high, dt * (6 + Math.abs(cam.y - high) * 14)) : high;
    this.shake = approach(this.shake, 0, dt * 2);
    const wild = this.shake * 0.02;
    Object.assign(cam, {
      x: player.x,
      y: y + Math.sin(this.menuCam.t * 3.5) * bob * 0.4,
      z: player.z,
      yaw: view.yaw + (Math.random() - 0.5) * wild,
      pitch: view.pitch + (Math.random() - 0.5) * wild,
      fov: (1.0 + this.settings.fov * 0.035) / this.aimZoom,
      far: cell.exterior ? 3000 : 80,
    });
    if (!view.third) return;
    const dir = this.lookDir();
    const [rx, rz] = [Math.cos(cam.yaw), Math.sin(cam.yaw)];
    const from: Triple3 = [player.x + rx * 0.45, high + 0.12, player.z + rz * 0.45];
    const back = 2.9 - this.aimT * 1.3;
    const wall = cell.cw.raycast(...from, -dir[0], -dir[1], -dir[2], back + 0.2);
    const d = Math.max(0.3, Math.min(back, (wall?.t ?? 99) - 0.25));
    Object.assign(cam, { x: from[0] - dir[0] * d, y: from[1] - dir[1] * d, z: from[2] - dir[2] * d });
  }
  jolt(by: number): void {
    this.shake = Math.min(2, this.shake + by);
  }

  updateTarget(): void {
    const game = this.game!;
    const { cam } = this;
    const dir = this.lookDir();
    const at: Triple3 = [cam.x, cam.y, cam.z];
    const world = game.cell.cw.raycast(...at, ...dir, 120) ?? null;
    const actor = actorRay(game, at, dir, world?.t ?? 120, game.player) ?? null;
    const a = actor?.a;
    const hostile = !!a && hostileToPlayer(game, a);
    this.target =
      a && actor && !a.dead && (actor.t < 60 || hostile)
        ? { a, name: a.name, hostile, ...((hostile || a.hp < a.hpMax) && { hpFrac: a.hp / a.hpMax }) }
        : null;
    const weapon = game.player.weapon();
    this.spreadPx = weapon.spread
      ? clamp(spreadFor(game.player, weapon, { aim: this.aimT > 0.6 }) * 6 * 57.3, 4, 60)
      : 8;
    this.offer = offerOf(this, lookTarget(game, at, dir));
  }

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

  fly(dt: number): void {
    const { cam, view, keys } = this;
    cam.yaw = view.yaw;
    cam.pitch = view.pitch;
    const step = (keys.has('ShiftLeft') ? 120 : 25) * dt;
    const [fx, fy, fz] = this.lookDir();
    const go = (x: number, y: number, z: number, k: number) =>
      Object.assign(cam, { x: cam.x + x * k, y: cam.y + y * k, z: cam.z + z * k });
    if (keys.has('KeyW')) go(fx, fy, fz, step);
    if (keys.has('KeyS')) go(fx, fy, fz, -step);
    if (keys.has('KeyD')) go(Math.cos(cam.yaw), 0, Math.sin(cam.yaw), step);
    if (keys.has('KeyA')) go(Math.cos(cam.yaw), 0, Math.sin(cam.yaw), -step);
    if (keys.has('KeyE') || keys.has('Space')) cam.y += step;
    if (keys.has('KeyQ')) cam.y -= step;
  }

  private tourCamera(dt: number): void {
    const { cam, tour, world } = this;
    if (!tour || !world) return;
    tour.t += dt * 0.05;
    const away = 62;
    const [x, z] = [tour.x + Math.cos(tour.t) * away, tour.z + Math.sin(tour.t) * away];
    const high = Math.max(world.cw.groundAt(x, z, 200), world.map.groundH(tour.x, tour.z)) + 20;
    Object.assign(cam, { x, z, y: high, yaw: Math.atan2(tour.x - x, -(tour.z - z)), pitch: -0.3, fov: 1, far: 3000 });
  }

  /** Looks whoever speaks in the face. */
  talkCamera(dt: number): void {
    const { cam, speaker, game } = this;
    if (!speaker || !game) return;
    const { player } = game;
    const panel = speaker.npcId === 'planner' && game.cell.objects.find(({ type }) => type === 'panel');
    if (panel) {
      // The machine looks through its dials.
      const [fx, fz] = [Math.sin(panel.yaw), -Math.cos(panel.yaw)];
      const aside = 0;
      const at = { x: panel.x + fx * 1.5 - fz * aside, y: 1.5, z: panel.z + fz * 1.5 + fx * aside };
      Object.assign(cam, at, { yaw: panel.yaw + Math.PI, pitch: -0.38, fov: 0.95 });
      return;
    }
    const face = speaker.y + speaker.height * 0.86;
    const yaw = Math.atan2(speaker.x - player.x, -(speaker.z - player.z));
    // Whoever stands too near is looked at over one's own shoulder, as far as the wall allows.
    const wall = game.cell.cw.raycast(speaker.x, face, speaker.z, -Math.sin(yaw), 0, Math.cos(yaw), 1.4);
    const near = clamp((wall?.t ?? 1.4) - 0.2, 0.45, 1.15);
    const ease = dt > 0 ? 1 - Math.exp(-dt * 6) : 1;
    const goal = { x: speaker.x - Math.sin(yaw) * near, y: face + 0.02, z: speaker.z + Math.cos(yaw) * near };
    cam.x += (goal.x - cam.x) * ease;
    cam.y += (goal.y - cam.y) * ease;
    cam.z += (goal.z - cam.z) * ease;
    cam.yaw = yaw - 0.02;
    // The words stand below, so the face is kept above the middle.
    cam.pitch = -0.17;
    cam.fov = 0.82;
    speaker.yaw += Math.atan2(Math.sin(yaw + Math.PI - speaker.yaw), Math.cos(yaw + Math.PI - speaker.yaw)) * ease;
    this.view.yaw = yaw;
    this.view.pitch = 0;
  }

  private render(dt: number): void {
    const { r, scene, game } = this;
    this.hudUI.draw(dt);
    if (!r || !scene || !this.isReady) return;
    // Without a graphics card the picture behind a menu need not move at once.
    const isStill = this.mode === 'title' || (this.kit.isOpen && this.frames > 3);
    if (this.isSlow && isStill && this.frames++ % 10) return;
    if (!isStill) this.frames = 0;
    if (!game || this.mode === 'title') {
      menus.renderIdle(this, dt);
      return;
    }
    menus.drawGame(this, r, scene, dt);
  }

  // ── Pages ──

  private get isDeaf(): boolean {
    return performance.now() < this.deafUntil;
  }
  openPanel(panel: PanelRecord): PanelRecord {
    const now = performance.now();
    if (this.panels.length === 0 && now - this.input.struckAt < deafTime) this.deafUntil = now + deafTime;
    this.panels.push(panel);
    this.layer.append(panel.el);
    if (this.mode !== 'panel') this.prevMode = this.mode;
    this.mode = 'panel';
    if (this.game && panel.pause !== false) this.game.paused = true;
    this.input.release();
    this.input.unlockPointer();
    this.audio.uiSound('open');
    panel.el.querySelector<HTMLElement>('[autofocus], button:not(:disabled)')?.focus({ preventScroll: true });
    return panel;
  }
  closePanel(which?: PanelRecord): void {
    const panel = which ?? this.panels.at(-1);
    if (!panel || !this.panels.includes(panel)) return;
    this.panels = this.panels.filter((one) => one !== panel);
    panel.el.remove();
    panel.onClose?.();
    if (this.panels.length === 0) {
      this.mode = !this.prevMode || this.prevMode === 'panel' ? 'play' : this.prevMode;
      if (this.game) this.game.paused = false;
      this.stage.focus();
      // Not while one page only follows another.
      queueMicrotask(() => this.panels.length > 0 || this.kit.isOpen || this.lock());
    } else this.panels.at(-1)!.el.querySelector<HTMLElement>('button:not(:disabled)')?.focus({ preventScroll: true });
    this.audio.uiSound('close');
  }
  closeAllPanels(): void {
    this.kit.close();
    while (this.panels.length > 0) this.closePanel();
  }
  panelEl(name: string, markup = ''): HTMLElement {
    const inner = make('div', `zp-crt ${name}`);
    inner.innerHTML = markup;
    const el = make('div', 'zp-panel', inner);
    el.addEventListener('click', (event) => event.isTrusted && this.isDeaf && event.stopPropagation(), {
      capture: true,
    });
    for (const type of ['mousedown', 'pointerdown', 'wheel'])
      el.addEventListener(type, (event) => event.stopPropagation());
    this.stage.lightOne(el);
    return el;
  }
}
