import './voltgrave3.css';
import { Input } from '#kits/games/input.ts';
import { Panels } from '#kits/games/panels.ts';
import { Settings } from '#kits/games/saves.ts';
import { type Host, Stage } from '#kits/games/stage.ts';
import { Steps } from '#kits/games/steps.ts';
import { Words } from '#kits/games/words.ts';
import { arenaOf, MAPS, type MapId } from '../arenas/arenas.ts';
import { vsub, wrapAng, yawOf } from '../rules/core.ts';
import { Game, type MatchRules } from '../rules/game.ts';
import type { Command, Player } from '../rules/records.ts';
import { Audio, type Listener } from '../sound/audio.ts';
import { FX } from '../view/effects.ts';
import { HUD } from '../view/hud.ts';
import { Renderer } from '../view/renderer.ts';
import { Scene } from '../view/scene.ts';
import { soundAir, soundWeapons } from './air.ts';
import { Builds } from './builds.ts';
import { Coach } from './coach.ts';
import { readCmd, writeCmd } from './commands.ts';
import { Console } from './console.ts';
import { createDemos, type Recording, type StoredDemo, saveDemo, unpackCommands } from './demos.ts';
import { Hearing } from './hearing.ts';
import { Loading } from './loading.ts';
import { Menu } from './menu.ts';
import { type Action, actions, defaults, keys } from './options.ts';
import { Picture } from './picture.ts';
import { countMatch, holdProgress, loadProgress, type MatchResult, praiseOf } from './progress.ts';
import { Steering } from './steering.ts';
import { texts } from './texts.ts';

export interface MatchConfig extends MatchRules {
  map: MapId;
  serverName?: string | undefined;
  team?: 'red' | 'blue' | undefined;
  /** A flight over the arena. */
  cine?: boolean;
  spectate?: boolean;
  demo?: StoredDemo;
  /** A match of the tiers. */
  sp?: { tier: number; match: number };
  seed?: number;
}
export type Mode = 'menu' | 'loading' | 'play' | 'paused' | 'demo' | 'cine' | 'intermission';

const sliceMs = 18;
const shortestIntermission = 1.5;

/** Voltgrave III in a window or on a page of its own: everything around the match. */
export class UI {
  readonly opts: Host & { noLock?: boolean };
  readonly stage: Stage;
  readonly input: Input<Action>;
  readonly panels: Panels;
  readonly audio = new Audio();
  readonly settings = new Settings('voltgrave3', defaults);
  readonly progress = loadProgress();
  private readonly stored = holdProgress(this.progress);
  readonly demos = createDemos();
  readonly hud: HUD;
  readonly menu: Menu;
  readonly loading = new Loading(this);
  readonly console = new Console(this);
  readonly picture = new Picture(this);
  readonly steering = new Steering(this);
  private readonly hearing = new Hearing(this);
  renderer: Renderer | undefined;
  scene: Scene | undefined;
  mode: Mode = 'menu';
  game: Game | undefined;
  fx: FX | undefined;
  cfg: MatchConfig | undefined;
  lastResult: MatchResult | undefined;
  time = 0;
  fps = 0;
  /** Whom a recording or a flight follows. */
  follow: Player | undefined;
  followT = 0;

  rec: Recording | undefined;
  recording = false;

  /** The last recording on its way into the database. */
  saving: Promise<unknown> = Promise.resolve();
  private readonly steps = new Steps(60);
  readonly builds = new Builds();
  private hasPaused = false;
  private work: { steps: Iterator<number>; cfg: MatchConfig } | undefined;
  coach: Coach | undefined;
  private commands: Int16Array | undefined;
  private commandAt = 0;
  private frames = { count: 0, seconds: 0 };
  /** When the match was over. */
  overT = 0;

  constructor(root: HTMLElement, host?: Host & { noLock?: boolean }) {
    this.stage = new Stage(root, { className: 'vlt-root', words: new Words({}), widest: this.widest }, host);
    const { stage } = this;
    this.opts = stage.host;
    stage.element.classList.add('vlt');
    stage.view.classList.add('vlt-view');
    stage.hud.classList.add('vlt-hud');
    this.input = new Input<Action>(stage, { actions, keys, store: 'orvane_voltgrave3_keys', most: 3 });
    this.hud = new HUD(stage.hud);
    this.build();
    this.menu = new Menu(this);
    this.panels = new Panels(stage, {
      input: this.input,
      look: {
        back: '#1c0f0cf4',
        light: '#7a4a28',
        dark: '#080404',
        title: '#ffb040',
        text: '#e8d8c0',
        chosen: '#5a2a14',
      },
      sound: (name) => void this.audio.play(name === 'move' ? 'menu' : 'menu_ok', { vol: 0.5 }),
    });
    this.stage.life.onEnd(() => this.audio.destroy());
    this.stage.life.onEnd(() => this.renderer?.dispose());
    // What is being kept is kept to its end.
    this.stage.life.onEnd(() => void this.saving.then(() => this.demos.close()));
    this.openPicture();
    this.listen();
    this.applySettings();
    stage.frames((seconds) => this.frame(seconds));
    this.menu.show('main');
    this.audio.startMusic(4);
  }

  get o() {
    return this.settings.values;
  }

  private get widest(): number {
    return Number(this.o.video) || 4096;
  }

  // ── What stands on the page ──

  build(): void {
    this.stage.element.append(this.loading.element, this.console.element);
  }

  private openPicture(): void {
    try {
      this.renderer = new Renderer(this.stage.view, { onRestored: () => this.restorePicture() });
      this.scene = new Scene(this.renderer);
    } catch (error) {
      console.warn('Voltgrave III found no 3D picture', error);
      this.renderer = undefined;
      this.panels.open({ title: 'Voltgrave III', body: texts.noPicture, escape: 'nothing' });
    }
  }

  /** The machine has taken the picture away and given it back empty. */
  private restorePicture(): void {
    const { world, baker } = this.renderer!;
    this.renderer!.dispose();
    this.openPicture();
    this.applySettings();
    if (world && baker) this.renderer?.loadWorld(world, baker);
  }

  private listen(): void {
    const { stage, input } = this;
    const { signal } = stage.life;
    for (const event of ['pointerdown', 'keydown'] as const)
      stage.element.addEventListener(event, () => this.audio.wake(), { capture: true, signal });
    input.onPress((code, event) => this.pressed(code, event));
    stage.onRest(() => this.rest());
    stage.inLanguage(() => this.menu?.redraw());
  }

  private rest(): void {
    const { isActive } = this.stage;
    this.audio.rest(!isActive);
    if (!isActive && this.mode === 'play') this.pause();
  }

  applySettings(): boolean {
    const { audio, renderer, fx, o, stage } = this;
    audio.setVolume(o.sfx);
    audio.setMusic(o.music);
    if (renderer) {
      Object.assign(renderer, { bright: o.brightness, gamma: o.gamma, contrast: o.contrast });
      renderer.setFilter(o.filter);
    }
    if (fx) Object.assign(fx.opts, { marks: o.marks, brass: o.brass });
    stage.show({ widest: this.widest, isHard: o.filter === 'hard' });
    return this.settings.change({});
  }

  change(part: Partial<typeof defaults>): void {
    this.settings.change(part);
    this.applySettings();
  }

  get playerName(): string {
    return this.o.name || this.stage.words.say(texts.player);
  }

  // ── Keys ──

  private pressed(code: string, event?: Event): boolean {
    if (this.panels?.isOpen) return false;
    if (code === 'Backquote') {
      this.toggleConsole();
      return true;
    }
    if (this.conOpen) return code !== 'Escape' || (this.toggleConsole(false), true);
    if (this.mode === 'menu' || this.mode === 'paused') return this.menu.press(code);
    if (code === 'Escape' || code === 'Pad9' || (this.mode === 'play' && this.input.isPause(code))) {
      this.leave();
      return true;
    }
    if (this.mode === 'loading') return true;
    if (this.mode === 'intermission') {
      if (this.time - this.overT <= shortestIntermission || !/^(Enter|Space|Mouse0|Pad0)$/.test(code)) return true;
      event?.preventDefault(); // Else the same Enter presses the first button of the results.
      this.finishIntermission();
      return true;
    }
    if (this.mode === 'demo' || this.mode === 'cine') {
      if (/^(Space|Mouse0|Enter|Pad0)$/.test(code)) this.followNext();
      return true;
    }
    return false;
  }

  /** What Escape does outside of menus. */
  private leave(): void {
    if (this.mode === 'play') this.pause();
    else if (this.mode === 'loading') {
      this.work = undefined;
      this.loading.end();
      this.mode = 'menu';
      this.menu.render(this.menu.cur, this.menu.arg);
    } else if (this.mode === 'intermission') this.finishIntermission();
    else if (this.mode === 'demo' || this.mode === 'cine') this.backToMenu();
  }

  private followNext(): void {
    const { players } = this.game!;
    if (this.mode === 'cine') {
      // Down from the sky, into somebody's shoes.
      this.mode = 'demo';
      this.cfg = { ...this.cfg!, cine: false, spectate: true };
    }
    this.follow = players[(players.indexOf(this.follow ?? players[0]!) + 1) % players.length];
    this.followT = this.time;
    this.picture.jump();
  }

  /** After a birth or a gate one looks where it led. */
  takeView(p: Player): void {
    if (!p.forceView) return;
    this.steering.face(p.forceView);
    p.forceView = undefined;
    this.picture.jump();
  }

  // ── Matches ──

  startMatch(cfg: MatchConfig): void {
    if (!this.renderer) return;
    this.endSession();
    this.cfg = cfg;
    this.mode = 'loading';
    this.menu.hide();
    this.work = { steps: this.getReady(cfg), cfg };
    this.loading.begin(cfg);
  }

  private *getReady({ map, bots }: MatchConfig): Generator<number> {
    for (const share of this.builds.prepare(map, this.renderer)) yield share * 0.85;
    const models = [this.o.model, ...bots.map(({ bot }) => bot)];
    let learnt = 0;
    for (const _ of this.audio.learn(models)) yield Math.min(1, 0.85 + (0.15 * ++learnt) / (2 * models.length));
  }

  private load(): void {
    const { work } = this;
    if (!work) return;
    const until = performance.now() + sliceMs;
    for (;;) {
      const { done, value } = work.steps.next();
      if (done) break;
      if (performance.now() < until) continue;
      this.loading.show(value);
      return;
    }
    this.work = undefined;
    this.begin(work.cfg);
  }

  private begin(cfg: MatchConfig): void {
    const { world, nav, baker } = this.builds.get(cfg.map)!;
    const { demo } = cfg;
    const isPlayed = !cfg.cine && !cfg.spectate && !demo;
    const start = demo ?? {
      map: cfg.map,
      gametype: cfg.gametype,
      fraglimit: cfg.fraglimit,
      timelimit: cfg.timelimit,
      mod: cfg.mod,
      bots: cfg.bots,
      seed: cfg.seed ?? 1 + Math.floor(Math.random() * 2 ** 30),
      player: { name: this.playerName, model: this.o.model, team: cfg.team },
    };
    const watched = cfg.cine || cfg.spectate;
    this.game = new Game({ ...start, world, nav, player: watched ? undefined : start.player });
    this.fx = new FX(world, { marks: this.o.marks, brass: this.o.brass });
    this.scene!.forget();
    if (this.renderer!.world !== world) this.renderer!.loadWorld(world, baker);
    this.commands = demo && unpackCommands(demo.data);
    this.commandAt = 0;
    this.recording = isPlayed;
    this.rec = isPlayed ? { ...start, cmds: [] } : undefined;
    this.beginPlay();
  }

  beginPlay(): void {
    const { game, cfg, input } = this;
    if (!game || !cfg) return;
    this.loading.end();
    this.steps.reset();
    this.hud.reset();
    this.picture.jump();
    this.hearing.begin();
    this.coach = cfg.sp?.tier === 1 && cfg.sp.match === 1 ? new Coach() : undefined;
    this.followT = this.time;
    this.follow = game.local ?? game.players[0];
    if (cfg.cine) this.mode = 'cine';
    else if (cfg.spectate || cfg.demo) {
      this.mode = 'demo';
      if (cfg.demo) this.audio.say('demo');
    } else {
      this.mode = 'play';
      this.hasPaused = false;
      this.steering.letGo();
      this.takeView(game.local!);
      input.release();
      this.hearing.announce('prepare');
      if (!this.opts.noLock) input.lockPointer();
    }
    this.audio.startMusic(cfg.cine ? 4 : (MAPS[cfg.map].music ?? 0));
    this.stage.focus();
  }

  pause(): void {
    if (this.mode !== 'play') return;
    this.mode = 'paused';
    if (!this.hasPaused) this.audio.say('paused'); // Once in a match is funny.
    this.hasPaused = true;
    this.input.release();
    this.input.unlockPointer();
    this.audio.stopLoops();
    this.menu.show('paused');
  }

  resume(): void {
    if (this.mode !== 'paused') return;
    this.menu.hide();
    this.mode = 'play';
    this.steps.reset();
    this.input.release();
    if (!this.opts.noLock) this.input.lockPointer();
    this.stage.focus();
  }

  endSession(): void {
    this.saveDemo();
    this.game = undefined;
    this.fx = undefined;
    this.follow = undefined;
    this.audio.stopLoops();
    this.input.unlockPointer();
    this.hud.clear();
  }

  /** Ends a match that is not over, or a recording, or a flight. */
  backToMenu(): void {
    const { cfg, mode } = this;
    this.endSession();
    if (cfg) this.menu.backdrop.lookAt(cfg.map);
    this.mode = 'menu';
    const screen =
      mode === 'cine' ? 'arenas' : cfg?.demo ? 'demos' : cfg?.sp ? 'sp' : cfg?.serverName ? 'servers' : 'skirmish';
    this.menu.showFrom('main', screen);
    this.audio.startMusic(4);
  }

  /** The last frag is seen for a while, then the board, then what it was worth. */
  private finishMatch(): void {
    const { game, cfg } = this;
    if (!game || !cfg || this.mode === 'intermission') return;
    this.mode = 'intermission';
    this.overT = this.time;
    this.input.release();
    this.audio.stopLoops();
    const { local } = game;
    if (!local || cfg.demo) return;
    this.lastResult = countMatch(this.progress, game, cfg.sp, this.o.skill);
    if (!this.stored.keep(this.progress)) void this.panels.message(texts.notKept);
  }

  finishIntermission(): void {
    if (this.mode !== 'intermission') return;
    const { cfg, lastResult } = this;
    this.endSession();
    if (cfg) this.menu.backdrop.lookAt(cfg.map);
    this.mode = 'menu';
    this.audio.startMusic(4);
    if (cfg?.demo || !cfg) this.menu.show('main');
    else if (cfg.sp) {
      this.menu.showFrom('main', 'results', lastResult);
      const praise = praiseOf(this.progress, lastResult!, cfg.sp.tier);
      if (praise) this.audio.say(praise);
    } else this.menu.showFrom('main', cfg.serverName ? 'servers' : 'skirmish');
  }

  // ── Recordings ──

  demoCmd(index: number): Command | undefined {
    return this.commands && readCmd(this.commands, index);
  }

  /** Answers whether there was one. */
  forgetRecording(): boolean {
    const was = this.recording;
    this.recording = false;
    this.rec = undefined;
    return was;
  }

  saveDemo(): void {
    const { rec, game } = this;
    this.forgetRecording();
    if (!rec || !game?.local) return;
    const { say } = this.stage.words;
    const name = `${say(arenaOf(rec.map).name)}, ${game.local.score}:${Math.max(0, ...game.players.filter((one) => one !== game.local).map(({ score }) => score))}`;
    this.saving = saveDemo(this.demos, rec, name).then((isKept) => {
      if (this.stage.life.ended) return;
      if (isKept === false) void this.panels.message(texts.demoNotKept);
      else if (this.menu.cur === 'demos') this.menu.redraw();
    });
  }

  // ── Each frame ──

  frame(seconds: number): void {
    this.time += seconds;
    const { frames } = this;
    frames.count++;
    frames.seconds += seconds;
    if (frames.seconds >= 0.5) {
      this.fps = Math.round(frames.count / frames.seconds);
      this.frames = { count: 0, seconds: 0 };
    }
    try {
      this.audio.warm();
      if (this.mode === 'menu') this.audio.rehearse();
      if (this.mode === 'loading') {
        this.hud.clear();
        this.load();
      } else if (this.game) this.gameFrame(seconds);
      if (this.mode === 'menu' || this.mode === 'paused') this.menu.backdrop.frame(seconds);
    } catch (error) {
      this.errorOut(error);
    }
  }

  errorOut(error: unknown): void {
    console.error(error);
    this.game = undefined;
    this.work = undefined;
    this.forgetRecording();
    this.loading.end();
    this.mode = 'menu';
    this.input.unlockPointer();
    this.menu.show('main');
    this.menu.dialog('Voltgrave III', this.stage.words.say(texts.failed));
  }

  private gameFrame(seconds: number): void {
    const game = this.game!;
    if (this.mode === 'play' && !this.conOpen) this.steering.read(seconds);
    const isRunning = !this.panels.isOpen && ['play', 'demo', 'cine'].includes(this.mode);
    if (isRunning) for (let due = this.steps.due(seconds); due > 0 && this.game; due--) this.step(game);
    if (!this.game) return;
    const isMoving = isRunning || this.mode === 'intermission';
    if (isMoving) {
      this.fx!.update(seconds);
      this.scene!.animate(game, seconds);
    }
    this.picture.show(game, isRunning ? this.steps.share : 1, { seconds, isStill: !isMoving });
    this.updateLoops(game);
    if (game.state === 'over') this.finishMatch();
  }

  private step(game: Game): void {
    let command: Command | undefined;
    if (this.mode === 'play') {
      command = this.steering.command();
      if (this.recording && game.state === 'play') this.rec!.cmds.push(...writeCmd(command));
    } else if (this.cfg?.demo) {
      command = this.demoCmd(this.commandAt++);
      if (!command) {
        this.backToMenu();
        return;
      }
    }
    this.picture.remember(game);
    game.tick(command);
    const { events } = game;
    game.events = [];
    for (const event of events) {
      this.fx!.hear(event);
      this.hearing.hear(event);
    }
    const { local } = game;
    if (this.mode === 'play' && local?.forceView) this.takeView(local);
  }

  viewPlayer(): Player | undefined {
    if (this.mode === 'cine') return undefined;
    return this.cfg?.demo || this.cfg?.spectate ? this.follow : this.game?.local;
  }

  get listener(): Listener {
    return this.picture.look;
  }

  updateLoops(game: Game): void {
    soundWeapons(this, game);
    soundAir(this, game);
  }

  feelPain(amount: number): void {
    const me = this.viewPlayer();
    const from = me?.lastAttacker;
    const side = from && me ? wrapAng(yawOf(vsub(from.ps.origin, me.ps.origin)) - this.steering.view.yaw) : undefined;
    this.hud.feel(amount, side);
    if (from) this.hud.blame(from.id, this.time);
  }

  // ── The console ──

  get conOpen(): boolean {
    return this.console.isOpen;
  }

  toggleConsole(force = !this.conOpen): void {
    if (force === this.conOpen) return;
    this.console.show(force);
    if (force) {
      this.input.release();
      this.steering.letGo();
      this.input.unlockPointer();
    } else {
      this.stage.focus();
      if (this.mode === 'play' && !this.opts.noLock) this.input.lockPointer();
    }
  }

  /** For the report of a problem. */
  reportState(): unknown {
    const { mode, cfg, game } = this;
    return { mode, map: cfg?.map, time: game?.time, players: game?.players.map(({ name, score }) => [name, score]) };
  }

  /** So much is done of a match that nobody wants to lose it by a slip of the hand. */
  get isPlaying(): boolean {
    return (this.mode === 'play' || this.mode === 'paused') && (this.game?.time ?? 0) > 20;
  }

  mayClose(): boolean {
    this.pause();
    return this.panels.mayClose(this.isPlaying);
  }

  destroy(): void {
    if (!this.stage.life.ended) this.saveDemo();
    this.game = undefined;
    this.stage.destroy();
  }
}
