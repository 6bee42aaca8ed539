import './ui.css';
import { Bookmark } from '#kits/games/bookmark.ts';
import { heardBy } from '#kits/games/hearing.ts';
import { Input } from '#kits/games/input.ts';
import { Look } from '#kits/games/look.ts';
import { Panels } from '#kits/games/panels.ts';
import { Settings } from '#kits/games/saves.ts';
import { CanvasMenu } from '#kits/games/screens.ts';
import { RES, shooterDefaults } from '#kits/games/shooter-options.ts';
import { type Host, Stage } from '#kits/games/stage.ts';
import { Steps } from '#kits/games/steps.ts';
import { Words } from '#kits/games/words.ts';
import { isSlowMachine } from '#lib/gpu/renderer.ts';
import { make } from '#lib/make.ts';
import { clamp } from '#lib/numbers.ts';
import { levels } from '../levels/levels.ts';
import { Game } from '../rules/game.ts';
import { inventory } from '../rules/player.ts';
import type { Command, Happening, WeaponId } from '../rules/records.ts';
import { itemName, WEAPON_ORDER } from '../rules/tables.ts';
import { createAudio, createMusic } from '../sound/audio.ts';
import { cortexa } from '../texts/cortexa.ts';
import { clapper, sceneOver, t } from '../texts/texts.ts';
import {
  begin,
  bigText,
  drawHud,
  drawMenu,
  drawStats,
  drawVictory,
  freshTimers,
  inMiddle,
  middleOf,
  type Page,
  placeOf,
  tall,
  updateHudTimers,
} from '../view/hud.ts';
import { rememberMotion, withMotionLerp } from '../view/motion.ts';
import { Renderer } from '../view/renderer.ts';
import { type Action, actions, keys } from './controls.ts';
import { Debug } from './debug.ts';
import { Hearsay } from './hearsay.ts';
import { menus } from './menus.ts';
import { type Continue, createEvenings, holdSave, loadSave, moveOldEvening, readPlace, type Save } from './save.ts';

/** What the touch layer does for the game, and the game for it. */
export interface TouchLayer {
  command(): Partial<Command>;
  measureInsets(): { left: number; right: number };
  follow(): void;
  destroy(): void;
}

/** In seconds: who has played longer is asked before it is lost. */
const wellBegun = 20;
const prefersCalm = () => matchMedia('(prefers-reduced-motion: reduce)').matches;
const defaults = { ...shooterDefaults, calm: false, left: false, hinted: false };

/** Stoutjack 98 in a window or on a page of its own. */
export class UI {
  state: 'title' | 'play' | 'dead' | 'stats' | 'victory' = 'title';
  deadT = 0;
  statsT = 0;
  victoryT = 0;
  game: Game | undefined;
  demo: Game | undefined;
  renderer: Renderer | undefined;
  /** The picture could not be had; nothing runs. */
  failed = false;
  save: Save = loadSave();
  private readonly stored: ReturnType<typeof holdSave>;
  private timers = freshTimers();
  private pendingWeapon: WeaponId | undefined;
  private layer: TouchLayer | undefined;
  readonly options = new Settings('stoutjack98', { ...defaults, calm: prefersCalm() });
  readonly stage: Stage;
  readonly input: Input<Action>;
  private readonly look: Look<Action>;
  readonly panels: Panels;
  readonly menu: CanvasMenu<Page>;
  readonly debug: Debug;
  readonly words = new Words({});
  readonly audio: ReturnType<typeof createAudio>;
  readonly hearsay = new Hearsay(this);
  private readonly music = createMusic();
  private readonly steps = new Steps(60);
  private readonly error = make('p', 'stj98-err');
  private time = 0;
  private isBest = false;
  readonly evenings = createEvenings();
  readonly bookmark: Bookmark<Continue>;
  /** Where the film goes on: at the last scene that is over, or with the level after a finished one. */
  private place: Continue | undefined;

  get touch(): TouchLayer | undefined {
    return this.layer;
  }

  constructor(root: HTMLElement, host?: Host) {
    this.stage = new Stage(root, { className: 'stj98', words: this.words, ...this.picture }, host);
    const { stage } = this;
    this.audio = createAudio(this.volumes, this.music);
    this.input = new Input<Action>(stage, { actions, keys, store: 'orvane_stoutjack98_keys', most: 3 });
    this.look = new Look(this.input);
    this.panels = new Panels(stage, {
      input: this.input,
      look: {
        back: '#0a1e3cf0',
        light: '#78c8ff8c',
        dark: '#04101f',
        title: '#ffd040',
        text: '#d8f0ff',
        chosen: '#5a4418',
      },
      sound: () => void this.audio.play('switch'),
    });
    const middle = () => middleOf(this.width);
    this.menu = new CanvasMenu<Page>({
      place: (at, menu) => placeOf(at, menu, this.width),
      get middle() {
        return middle();
      },
      sound: () => void this.audio.play('switch'),
      left: () => this.closeMenu(),
    });
    this.debug = new Debug(this);
    this.bookmark = new Bookmark(stage, {
      saves: this.evenings,
      panels: this.panels,
      here: () => this.place && { data: this.place, name: this.nameOf(this.place) },
      open: (place) => this.goTo(readPlace(place)),
    });
    if (this.save.cont) moveOldEvening(this.save, this.evenings, this.nameOf(this.save.cont));
    this.stored = holdSave(this.save);
    this.error.hidden = true;
    stage.element.append(this.error);
    stage.life.onEnd(() => this.audio.destroy());
    stage.life.onEnd(() => this.renderer?.destroy());
    this.listen();
    try {
      this.renderer = this.makeRenderer();
    } catch (error) {
      this.fail(error);
      return;
    }
    stage.frames((seconds) => this.frame(seconds));
    this.toTitle();
  }

  private listen(): void {
    const { stage, input } = this;
    const { signal } = stage.life;
    input.onPress((code, event) => this.pressed(code, event), { repeats: true });
    for (const word of ['zqv', 'stockup', 'purgeit'])
      input.onWord(word, () => this.state === 'play' && this.cheat(word));
    const at = (event: PointerEvent) => {
      const { x, y } = stage.pointOf(event, this.width, tall);
      return [x, y] as const;
    };
    stage.element.addEventListener(
      'pointermove',
      (event) => (this.debug.isOpen ? this.debug.menu.move(...at(event)) : this.menu.move(...at(event))),
      { signal },
    );
    stage.onRest(() => this.rest());
  }

  fail(error: unknown): void {
    this.failed = true;
    const reason = error instanceof Error ? error.message : '';
    this.error.hidden = false;
    this.stage.inLanguage(() => {
      this.error.textContent = this.words.say(t.failed) + reason;
    });
  }

  /** The machine may take the picture away and give it back empty. */
  private makeRenderer(): Renderer {
    return new Renderer(this.stage.view, () => {
      const game = this.renderer?.game;
      this.renderer?.destroy();
      this.renderer = this.makeRenderer();
      if (game) this.renderer.setLevel(game);
    });
  }

  get picture() {
    const quality = RES[this.options.values.res] ?? 1;
    return { quality, widest: isSlowMachine() ? 560 : 1920, isHard: quality < 0.6 };
  }

  get volumes() {
    const { effects, music } = this.options.values;
    return { effects: effects / 10, music: music / 10 };
  }

  /** Of the layout, which is 600 high. */
  get width(): number {
    return (this.stage.width / Math.max(1, this.stage.height)) * tall;
  }

  private rest(): void {
    const { isActive } = this.stage;
    this.audio.rest(!isActive || this.debug.isOpen);
    if (!isActive && this.state === 'play' && !this.menu.menu) this.openMenu('pause');
  }

  // ── Each frame ──

  private frame(seconds: number): void {
    const { renderer, menu, game } = this;
    if (!renderer) return;
    this.time += seconds;
    const isWaiting = this.panels.isOpen || this.debug.isOpen || !!menu.menu;
    const isRunning = game !== undefined && !isWaiting && this.state !== 'victory';
    if (isRunning) this.advance(game, seconds);
    const shown = this.game ?? this.demo;
    if (!shown) return;
    this.touch?.follow();
    const draw = () => renderer.draw(isRunning || !game ? seconds : 0, this.viewOptions(shown));
    withMotionLerp(shown, isRunning ? this.steps.share : 1, draw);
    if (isRunning) {
      if (updateHudTimers(this.timers, seconds)) this.audio.play('cortexa');
      this.hearsay.follow(game, seconds);
      this.music[game.levelIndex]?.mood(clamp(game.enemies.length / 7));
    }
    if (this.state === 'dead') this.deadT += seconds;
    else if (this.state === 'stats') this.statsT += seconds;
    else if (this.state === 'victory') this.victoryT += seconds;
    this.drawHud();
  }

  private viewOptions(shown: Game) {
    const { light, shadows, calm } = this.options.values;
    const options = { time: this.time, brightness: 0.68 + light * 0.064, shadows, calm };
    if (shown === this.game) return options;
    const [x, z, r, h] = levels[shown.levelIndex]!.sight;
    const angle = this.time * 0.05 + 2.6;
    const eye = [x + Math.sin(angle) * r, shown.W.height(x, z) + h, z + Math.cos(angle) * r];
    return { ...options, camera: { eye, at: [x, h * 0.55, z], fov: 62, near: 0.2, far: 900 } };
  }

  private advance(game: Game, seconds: number): void {
    if (!this.touch) this.look.follow(seconds, this.options.values);
    for (let due = this.steps.due(seconds); due > 0; due--) {
      rememberMotion(game);
      game.tick(this.state === 'play' ? this.command() : undefined);
      const { events } = game;
      game.events = [];
      for (const event of events) this.hear(event, game);
      if (this.state === 'stats') break;
    }
  }

  /** What keys, pad and fingers say in this step; each press reaches exactly one. */
  private command(): Command {
    const { input, game, steps } = this;
    const turn = this.look.take();
    const [lx, ly, rx, ry] = input.sticks as [number, number, number, number];
    const chosen = WEAPON_ORDER.find((id) => input.take(`take_${id}`)) ?? this.pendingWeapon;
    const weapon = input.take('last') ? game?.player.prevW : chosen;
    const cycle = (Number(input.take('next')) - Number(input.take('previous'))) as -1 | 0 | 1;
    this.pendingWeapon = undefined;
    if (weapon || cycle) this.timers.wsel = 1.6;
    const command: Command = {
      fwd: Math.abs(ly) > 0.1 ? -ly : input.axis('back', 'forward'),
      strafe: Math.abs(lx) > 0.1 ? lx : input.axis('left', 'right'),
      jump: input.wants('jump'),
      down: input.isDown('down'),
      walk: input.isDown('walk'),
      fire: input.wants('fire'),
      alt: input.wants('alt'),
      reload: input.take('reload'),
      // Looking along +z, the right hand lies at −x: a turn to the right makes the yaw smaller.
      turn: -turn.right - rx * 0.05 - input.axis('turnLeft', 'turnRight') * 2.6 * steps.length,
      look: turn.up - ry * 0.035 + input.axis('lookDown', 'lookUp') * 1.3 * steps.length,
      ...(weapon && { weapon }),
      ...(cycle && { cycle }),
    };
    const fingers = this.touch?.command();
    if (!fingers) return command;
    return {
      ...command,
      fwd: fingers.fwd || command.fwd,
      strafe: fingers.strafe || command.strafe,
      jump: command.jump || !!fingers.jump,
      fire: command.fire || !!fingers.fire,
      alt: command.alt || !!fingers.alt,
      turn: command.turn! + (fingers.turn ?? 0),
      look: command.look! + (fingers.look ?? 0),
    };
  }

  private drawHud(): void {
    const { menu, game, state, touch } = this;
    const { say } = this.words;
    const { pen, w } = begin(this.stage.hud);
    const isTouch = touch !== undefined;
    if (game && (state === 'play' || state === 'dead')) {
      const needsClick = !isTouch && state === 'play' && !menu.menu && this.input.wantsPointer;
      const insets = touch?.measureInsets() ?? { left: 10, right: 10 };
      // A menu lies where words would be.
      const timers = menu.menu
        ? { ...this.timers, popup: undefined, boast: undefined, cortexa: undefined }
        : this.timers;
      drawHud(pen, w, game, timers, { say, insets, isTouch, needsClick });
    }
    if (state === 'dead' && !menu.menu) drawDeath(pen, w, game, this.deadT, say, isTouch);
    else if (state === 'stats' && game) drawStats(pen, w, game, this.statsT, { say, isTouch, isBest: this.isBest });
    else if (state === 'victory') drawVictory(pen, w, this.place?.kept?.score, this.victoryT, say);
    if (menu.menu) drawMenu(pen, w, menu.menu, say, this.time);
    if (this.debug.isOpen) this.debug.draw(pen, w);
  }

  // ── What has happened ──

  private hear(event: Happening, game: Game): void {
    const { timers, audio } = this;
    const { say } = this.words;
    const { player } = game;
    this.renderer?.show(event);
    this.hearsay.hear(event, game);
    if (event.t === 'waveDone' && !game.isBusy) timers.toasts.push({ text: say(t.quiet), t: 0 });
    if (event.t === 'sound') {
      const { s, x, z, vol = 1 } = event;
      if (s === 'gate') timers.toasts.push({ text: say(t.gateOpen), t: 0 });
      const pitch = 0.93 + Math.random() * 0.14;
      audio.play(s, { ...heardBy(player, x, z), level: vol, pitch });
    } else if (event.t === 'hurt') {
      timers.flash.r = Math.min(1, timers.flash.r + event.dmg / 25);
      timers.hurtT = 0.3;
      if (event.dir !== undefined) timers.hurts.push({ dir: event.dir, t: 0 });
    } else if (event.t === 'take') {
      timers.flash.g = 0.6;
      timers.toasts.push({ text: `+ ${say(itemName(event.kind))}`, t: 0 });
    } else if (event.t === 'switch') timers.wsel = 1.6;
    else if (event.t === 'blood') timers.hitT = 0.1;
    else if (event.t === 'kill') Object.assign(timers, { hitT: 0.14, killT: 0.22 });
    else if (event.t === 'secret') timers.popup = { title: '', text: say(event.text), t: 0 };
    else if (event.t === 'mark') this.keepMark(game);
    else if (event.t === 'pdie') this.fall(game);
    else if (event.t === 'done') this.finishLevel(game);
  }

  /** A scene is over: whoever falls later, or goes home, begins again here. */
  private keepMark({ mark, scene }: Game): void {
    this.timers.toasts.push({ text: this.words.say(sceneOver(scene)), t: -1.5 });
    this.audio.play('whack');
    if (!this.place || !mark) return;
    this.place = { ...this.place, mark, falls: mark.stats.falls };
    this.bookmark.keep();
  }

  private fall({ stats }: Game): void {
    Object.assign(this, { state: 'dead', deadT: 0 });
    if (!this.place) return;
    this.place = { ...this.place, falls: stats.falls };
    this.bookmark.keep();
  }

  /** What Jack says over his shoulder. */
  boast(line: string): void {
    this.timers.boast = { text: `— ${line}`, t: -0.4 };
  }

  /** From a list; the next step takes it up. */
  chooseWeapon(id: WeaponId): void {
    this.pendingWeapon = id;
  }

  /** Fingers have a layer of their own, a mouse needs none. */
  playBy(layer: TouchLayer | undefined): void {
    this.layer = layer;
  }

  /** She says it when she has thought about it. */
  tell(line: string, wait = 0.6): void {
    const text = this.words.say(cortexa[line]!);
    // Late is fine; a whole fight late is not.
    this.timers.cortexaQueue = [...this.timers.cortexaQueue.slice(-1), { text, wait }];
    this.hearsay.log.push(line);
  }

  /** Whoever leaves while he reads the tally has finished the level all the same. */
  private finishLevel(game: Game): void {
    const { save } = this;
    const { stats, levelIndex: level, skillIndex: skill } = game;
    this.state = 'stats';
    this.statsT = 0;
    this.music[level]?.mood(0);
    const before = level > 0 ? (this.place?.kept?.score ?? 0) : 0;
    const own = stats.score - before;
    this.isBest = own > (save.best[level] ?? 0);
    if (this.isBest) save.best[level] = own;
    const isWon = level + 1 === levels.length;
    const next = isWon ? level : level + 1;
    save.unlocked = Math.max(save.unlocked, next);
    this.saveGame();
    this.place = { level: next, skill, kept: inventory(game), ...(isWon && { isWon }) };
    this.bookmark.keep();
  }

  // ── Levels ──

  loadDemo(): void {
    if (this.failed) return;
    const { newest } = this.evenings;
    const { level } = readPlace((newest && this.evenings.load(newest.slot)) ?? {});
    if (this.demo?.levelIndex !== level) this.demo = new Game({ level, skill: 0 });
    this.demo!.enemies = [];
    this.game = undefined;
    this.renderer!.setLevel(this.demo!);
    this.audio.music('title');
  }

  toTitle(): void {
    if (this.state === 'victory') this.bookmark.finish();
    else this.bookmark.keep();
    this.place = undefined;
    this.state = 'title';
    this.input.unlockPointer();
    this.loadDemo();
    this.openMenu('main');
  }

  private nameOf({ level, mark, falls = 0, isWon }: Continue): string {
    const { say } = this.words;
    const scene = isWon ? t.titles : clapper(mark?.scene ?? 0, falls);
    return `${say(levels[level]!.name)} · ${say(scene)}`;
  }

  goTo(place: Continue): void {
    if (place.isWon) this.showVictory(place);
    else this.startLevel(place);
  }

  /** Building a level takes a moment; the picture before it says so. */
  startLevel(place: Continue): void {
    const { level, skill, kept, mark, falls = 0 } = place;
    this.place = place;
    this.save.skill = skill;
    this.save.unlocked = Math.max(this.save.unlocked, level);
    this.menu.close();
    this.timers = freshTimers();
    this.game = new Game({
      level,
      skill,
      seed: Math.floor(Math.random() * 1e9),
      falls,
      ...(kept && { kept }),
      ...(mark && { mark }),
    });
    this.renderer!.setLevel(this.game);
    this.hearsay.reset();
    this.state = 'play';
    this.look.take();
    this.saveGame();
    this.bookmark.keep();
    this.steps.reset();
    this.input.release();
    this.audio.music(`level${level}`);
    this.stage.focus();
    if (!this.touch) this.input.lockPointer();
    const { say } = this.words;
    const isAgain = mark !== undefined || falls > 0;
    const isFirst = level === 0 && !this.touch && !isAgain; // Fingers have had their own hints.
    const text = isFirst
      ? say(t.firstHint)
      : isAgain
        ? say(clapper(mark?.scene ?? 0, falls))
        : `${level + 1} / ${levels.length}`;
    this.timers.popup = { title: say(levels[level]!.name), text, t: isFirst ? 0.3 : 3.5 };
  }

  /** The scenes that are over have to be played again, too; where he was waits in the list. */
  restartLevel(): void {
    const { game, place } = this;
    if (!game || !place) return;
    const { level, skill, kept } = place;
    const start = () => this.bookmark.begin(() => this.startLevel({ level, skill, ...(kept && { kept }) }));
    void this.panels.leave(game.stats.time > wellBegun, start, t.reallyRestart);
  }

  /** After a fall: from the last scene that is over, or from the beginning. */
  retake(): void {
    if (!this.place) return;
    this.startLevel(this.place);
    if (this.game!.takes > 1) this.timers.toasts.push({ text: this.words.say(t.props), t: -1 });
  }

  nextLevel(): void {
    if (this.place) this.goTo(this.place);
  }

  private showVictory(place: Continue): void {
    this.place = place;
    Object.assign(this, { state: 'victory', victoryT: 0 });
    this.menu.close();
    this.audio.music('end');
    this.input.unlockPointer();
    this.stage.focus();
  }

  saveGame(): void {
    if (!this.stored.keep(this.save)) this.timers.toasts.push({ text: this.words.say(t.notSaved), t: 0 });
  }

  cheat(word: string): void {
    const told = this.game?.cheat(word);
    if (told) this.timers.toasts.push({ text: this.words.say(t[told]), t: 0 });
  }

  // ── Menus and keys ──

  openMenu(id: string): void {
    const page = menus[id]!(this);
    this.menu.open({ id, ...page } as Page);
    if (this.state !== 'title') this.input.unlockPointer();
    this.input.release();
  }

  closeMenu(): void {
    this.menu.close();
    if (this.state === 'title') {
      this.openMenu('main');
      return;
    }
    this.input.forgetPresses();
    if (!this.touch) this.input.lockPointer();
    this.stage.focus();
  }

  menuKey(code: string): boolean {
    const { menu } = this;
    // Whoever plays with the left hand need not leave it there.
    if (menu.menu?.id === 'log' && this.input.keys.log.includes(code)) {
      menu.back(); // The key that opened it.
      return true;
    }
    const own = { KeyW: 'ArrowUp', KeyS: 'ArrowDown', KeyA: 'ArrowLeft', KeyD: 'ArrowRight' }[code] ?? code;
    if (menu.menu?.id === 'main' && ['Escape', 'Backspace', 'Pad1'].includes(own)) return true;
    return menu.key(own);
  }

  private pressed(code: string, event?: Event): boolean {
    const isRepeated = event instanceof KeyboardEvent && event.repeat;
    if (this.panels.isOpen || this.failed) return false;
    if (code === 'F7' && !isRepeated && !this.debug.isOpen) {
      this.debug.openDebug();
      return true;
    }
    if (event instanceof PointerEvent) {
      if (this.touch) return true; // The layer over the picture hears fingers.
      return this.click(event);
    }
    if (this.debug.isOpen) return this.debug.debugKey(code, isRepeated) || true;
    if (this.menu.menu) return this.menuKey(code);
    if (isRepeated) return false;
    const isOn = code === 'Space' || code === 'Enter' || code === 'Pad0';
    if (this.input.isPause(code)) return this.escape();
    if (this.state === 'play') {
      const isKeeping = ['F5', 'F9'].includes(code) && !this.input.isBound(code);
      if (isKeeping) this.timers.toasts.push({ text: this.words.say(t.keepsItself), t: -1 });
      if (this.input.keys.log.includes(code)) this.openMenu('log');
      return this.input.keys.log.includes(code);
    }
    if (isOn) this.goOn();
    return true;
  }

  private escape(): boolean {
    if (this.state === 'play' || this.state === 'dead') this.openMenu('pause');
    else if (this.state === 'victory') this.toTitle();
    return true;
  }

  /** After an end: the next level, or another take. */
  goOn(least = 1): void {
    if (this.state === 'dead' && this.deadT > least) this.retake();
    else if (this.state === 'stats' && this.statsT > least) this.nextLevel();
    else if (this.state === 'victory' && this.victoryT > 3) this.toTitle();
  }

  private click(event: PointerEvent): boolean {
    const { x, y } = this.stage.pointOf(event, this.width, tall);
    if (this.debug.isOpen) {
      this.debug.debugClick(x, y);
      return true;
    }
    if (this.menu.menu) {
      this.menu.click(x, y, event.button);
      return true;
    }
    if (this.state === 'play') return false;
    this.goOn();
    return true;
  }

  /** For the report of a problem. */
  reportState(): unknown {
    const { game, state } = this;
    return {
      state,
      level: game?.levelIndex,
      stats: game?.stats,
      enemies: game?.enemies.length,
      weapon: game?.player.cur,
    };
  }

  /** So much is done since the last scene was over that nobody wants to lose it by a slip of the hand. */
  get isPlaying(): boolean {
    const { state, game, place } = this;
    return state === 'play' && game !== undefined && game.stats.time - (place?.mark?.stats.time ?? 0) > wellBegun;
  }

  /** To the title, or out of the window. */
  leave(): void {
    void this.panels.leave(this.isPlaying, () => (this.menu.close(), this.toTitle()), t.reallyLeave);
  }

  mayClose(): boolean {
    if (this.isPlaying && !this.menu.menu) this.openMenu('pause');
    return this.panels.mayClose(this.isPlaying, t.reallyLeave);
  }

  destroy(): void {
    this.touch?.destroy();
    this.layer = undefined;
    this.stage.destroy();
  }
}

function drawDeath(
  pen: CanvasRenderingContext2D,
  w: number,
  game: Game | undefined,
  deadT: number,
  say: Words['say'],
  isTouch: boolean,
): void {
  pen.fillStyle = `rgba(60,8,0,${Math.min(0.55, deadT * 0.5)})`;
  pen.fillRect(0, 0, w, tall);
  inMiddle(pen, w, (wide) => {
    bigText(pen, say(t.died), wide / 2, tall * 0.42, 38, '#ffb090');
    if (deadT < 1 || !game) return;
    const next = say(clapper(game.scene, game.stats.falls));
    bigText(pen, `${say(isTouch ? t.againTouch : t.again)}: ${next}`, wide / 2, tall * 0.52, 17, '#ffe8a0');
  });
}
