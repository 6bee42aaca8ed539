import { Input as Wishes } from '#kits/games/input.ts';
import { Between, Steps } from '#kits/games/steps.ts';
import { wrapText } from '#lib/canvas.ts';
import { hex, rgb } from '#lib/pixels.ts';
import type { TextPair } from '#shell/texts.ts';
import { chapterHead, revivalOf, villainOf } from '../data/chapters.ts';
import { DEG, TIC } from '../data/constants.ts';
import { ACTIONS, DEFAULT_KEYS, WHEEL, type Wish } from '../data/controls.ts';
import { STR } from '../data/texts.ts';
import { Bot } from '../rules/bot.ts';
import { BOSS_FLOOR, Game } from '../rules/game.ts';
import type { Input } from '../rules/records.ts';
import { SW } from '../view/screen.ts';
import { Fade, type FadeOptions } from './fade.ts';
import { Slots } from './slots.ts';
import { COLOURS } from './stage.ts';

const DEMO_TICS = TIC * 45;
const HINT_TIME = 4000;
const NOTE_TIME = 1800;
const PSYCHED_TIME = 1000;
/** How long the head of a chapter stays over the view; it is read while walking. */
const HEAD_TIME = 7000;
/** Milliseconds of a frame that may go into pictures that will be needed. */
const PREPARE_TIME = 9;

/** The game on the screen: input, tics, sounds and fades. */
export abstract class Play extends Slots {
  readonly wishes = new Wishes<Wish>(this.place, {
    actions: Object.fromEntries([...ACTIONS, 'next', 'last'].map((action) => [action, STR[action]!])) as Record<
      Wish,
      TextPair
    >,
    keys: { ...DEFAULT_KEYS, ...WHEEL },
  });
  paused = false;
  fz: Fade | null = null;
  demo: Bot | null = null;
  demoN = 0;
  hintUntil = 0;
  private readonly steps = new Steps(TIC, { longest: 0.25 });
  private readonly walkers = new Between(['x', 'y'], { jump: 0.7 });
  private readonly player = new Between(['px', 'py', 'angle'], { angles: ['angle'], jump: 0.7 });
  private readonly doors = new Between(['pos']);
  /** Milliseconds that the screen stands. */
  protected since = 0;
  /** A line of text over the view. */
  private note = { key: '', until: 0 };
  /** What the book says: on the page that is turned, and then over the view. */
  private heads: readonly [page: TextPair, view: TextPair] = [
    ['', ''],
    ['', ''],
  ];
  private headUntil = 0;
  private psyched = 0;
  private preparing: Iterator<unknown> | null = null;

  protected abstract levelExited(): void;
  protected abstract gameOver(): void;
  protected abstract episodeWon(): void;

  // Beginning

  /** The game that was begun is set aside. */
  protected beginNew(episode: number, skill: number): void {
    this.bookmark.keep();
    this.bookmark.begin(() => this.newGame(episode, skill));
  }

  protected newGame(episode: number, skill: number): void {
    this.stopDemo();
    this.lastSlot = -1;
    this.game = new Game({ episode, skill });
    this.menus.close();
    this.beginFloor();
  }

  beginFloor(): void {
    this.takePointer();
    const { episode, floor } = this.game!;
    const head = chapterHead(episode, floor);
    this.startPsyched();
    this.tell(head, floor === BOSS_FLOOR ? villainOf(episode) : head);
    this.bookmark.keep();
  }

  /** A game plays with the mouse from the click that begins it. */
  private takePointer(): void {
    if (this.options.mouse && !this.demo) this.wishes.lockPointer();
  }

  protected get isOver(): boolean {
    return !!this.demo || this.screen === 'scores';
  }

  protected startLoaded(game: Game): void {
    this.stopDemo();
    this.menus.close();
    this.startFizzle({ time: 600 });
    this.game = game;
    this.prepare();
    this.paused = false;
    if (game.mode === 'play') this.resumePlay();
    else this.episodeWon();
  }

  protected resumePlay(): void {
    if (!this.game) return;
    this.screen = 'play';
    this.steps.reset();
    this.wishes.release();
    this.takePointer();
    this.hintUntil = performance.now() + HINT_TIME;
    this.audio.playMusic(this.game.level.music);
  }

  private tell(page: TextPair, view = page): void {
    this.heads = [page, view];
    this.headUntil = performance.now() + PSYCHED_TIME + HEAD_TIME;
  }

  /** The bar that fills while the pictures of the floor are made. */
  protected startPsyched(): void {
    this.screen = 'psyched';
    this.psyched = 0;
    this.audio.stopMusic();
    this.prepare();
  }

  private prepare(): void {
    this.preparing = this.r.prepare(this.game!.level);
  }

  /** Makes pictures for a part of a frame, so that none has to be waited for in the middle of a fight. */
  private prepareSome(milliseconds: number): void {
    const until = performance.now() + milliseconds;
    while (this.preparing && performance.now() < until) {
      if (this.preparing.next().done) this.preparing = null;
    }
  }

  protected updatePsyched(dt: number): void {
    this.prepareSome(PREPARE_TIME);
    this.psyched += dt;
    if (this.psyched < PSYCHED_TIME) return;
    this.startFizzle({ time: 400 });
    this.resumePlay();
  }

  // Input

  /** The buttons of the mouse fire and open beside the chosen keys. */
  protected applyKeys(): void {
    const { fire, use, ...others } = this.options.keys;
    this.wishes.keys = {
      ...others,
      fire: [...fire, 'Mouse0'],
      use: [...use, 'Mouse2'],
      next: [...WHEEL.next],
      last: [...WHEEL.last],
    };
  }

  /** What the keys and the mouse want for one tic. */
  buildInput(): Input {
    const { wishes, options } = this;
    const turn = wishes.axis('turnLeft', 'turnRight');
    const isSideways = wishes.wants('strafe');
    const mouse = wishes.takeMove();
    const weapon = (['weapon1', 'weapon2', 'weapon3', 'weapon4'] as const).findIndex((action) => wishes.wants(action));
    const input: Input = {
      fwd: wishes.axis('back', 'forward'),
      strafe: wishes.axis('strafeLeft', 'strafeRight') + (isSideways ? turn : 0),
      turn: isSideways ? 0 : turn,
      mouseTurn: mouse.x * options.sens * 0.035 * DEG,
      run: wishes.wants('run') !== options.alwaysRun,
      fire: wishes.wants('fire'),
      use: wishes.wants('use'),
      weapon: weapon < 0 ? this.turnedWeapon() : weapon,
    };
    if (options.mouseMove && mouse.y) {
      input.fwd = Math.max(-1, Math.min(1, (input.fwd ?? 0) - mouse.y * options.sens * 0.02));
    }
    return input;
  }

  /** The wheel goes through what he carries. */
  private turnedWeapon(): number | undefined {
    const { game, wishes } = this;
    const step = Number(wishes.take('next')) - Number(wishes.take('last'));
    if (!step || !game) return undefined;
    const carried = [0, 1, 2, 3].filter((weapon) => game.weapons[weapon]);
    return carried.at((carried.indexOf(game.chosen) + step) % carried.length);
  }

  // Tics

  protected updatePlay(dt: number): void {
    if (this.paused || !this.game) return;
    this.prepareSome(3);
    if (this.game.mode === 'play') this.bookmark.step(dt / 1000);
    for (let due = this.steps.due(dt / 1000); due > 0 && this.screen === 'play' && !this.fz; due--) {
      const { game } = this;
      this.player.remember([game]);
      this.walkers.remember(this.moving(game));
      this.doors.remember(game.level.doors);
      this.gameTic();
    }
  }

  private *moving({ actors, projectiles }: Game): Generator<{ x: number; y: number }> {
    yield* actors;
    yield* projectiles;
  }

  /** The world between its last two tics: on a display of 60 frames, 70 tics would judder. */
  private showBetween(game: Game, draw: () => void): void {
    const { share } = this.steps;
    this.player.show([game], share, () =>
      this.walkers.show(this.moving(game), share, () => this.doors.show(game.level.doors, share, draw)),
    );
  }

  gameTic(): void {
    const { game, demo } = this;
    if (!game) return;
    game.tic(demo ? demo.input() : this.buildInput());
    for (const { snd, x, y } of game.events) this.playAt(snd, x, y);
    if (demo) {
      if (game.mode !== 'play' || demo.t > DEMO_TICS) this.stopDemo();
      return;
    }
    if (game.mode === 'dead') this.fadeAfterDeath(game);
    else if (game.mode === 'exited') this.levelExited();
    else if (game.mode === 'bosskill' && game.bossKill!.tics > 100) this.showDeathcamText();
    else if (game.mode === 'won') this.episodeWon();
    for (const key of game.messages.splice(0)) this.note = { key, until: performance.now() + NOTE_TIME };
    if (game.mode === 'play' && ['KeyQ', 'KeyJ', 'KeyX'].every((code) => this.wishes.held.has(code)))
      this.useHeldCheat(game);
  }

  private useHeldCheat(game: Game): void {
    for (const code of ['KeyQ', 'KeyJ', 'KeyX']) this.wishes.held.delete(code);
    game.heldCheat();
    for (const key of game.messages.splice(0)) this.showMsg(this.t(key));
  }

  private fadeAfterDeath(game: Game): void {
    game.mode = 'fizzling';
    const done = () => {
      if (!game.respawn()) return this.gameOver();
      this.startPsyched();
      this.tell(revivalOf(game.lives));
    };
    this.startFizzle({ time: 1100, color: rgb(160, 0, 0), viewOnly: true, done });
  }

  private showDeathcamText(): void {
    this.screen = 'deathcamText';
    this.since = 0;
    this.wishes.unlockPointer();
  }

  protected startDeathcam(): void {
    this.startFizzle({ time: 500 });
    this.game?.startDeathcam();
    this.screen = 'play';
    this.steps.reset();
  }

  /** A sound from a place of the floor: quieter with distance, and from its side. */
  playAt(name: string, x?: number, y?: number): void {
    const { game } = this;
    if (!game || x === undefined || y === undefined) {
      this.audio.play(name);
      return;
    }
    const dx = x - game.px;
    const dy = y - game.py;
    const d = Math.hypot(dx, dy);
    const pan = d > 0.5 ? (0.75 * (-dx * Math.sin(game.angle) + dy * Math.cos(game.angle))) / d : 0;
    this.audio.play(name, 1 / (1 + 0.16 * Math.max(0, d - 1.5)), pan);
  }

  // Fades

  protected startFizzle(options: FadeOptions): void {
    this.fz = new Fade(this.r.px, options);
  }

  protected updateFizzle(dt: number): void {
    const { fz } = this;
    if (!fz?.advance(dt)) return;
    this.fz = null;
    fz.finish();
  }

  // The demo

  protected startDemo(): void {
    this.demoN = (this.demoN + 1) % 3;
    const game = new Game({ episode: 0, skill: 1, floor: this.demoN, seed: 7 + this.demoN });
    game.invulnerable = game.hideInvulnerable = true;
    this.menus.close();
    this.startFizzle({ time: 600 });
    this.game = game;
    this.demo = new Bot(game, { walk: true, collect: true });
    this.prepare();
    this.resumePlay();
  }

  protected stopDemo(): void {
    if (!this.demo) return;
    this.demo = null;
    this.game = null;
    this.startFizzle({ time: 600 });
    this.showTitle();
  }

  // Saving at once

  protected async quickSave(): Promise<void> {
    if (await this.bookmark.quickSave()) this.note = { key: 'saved', until: performance.now() + NOTE_TIME };
  }

  protected async quickLoad(): Promise<void> {
    if (!(await this.bookmark.quickLoad())) this.note = { key: 'noQuickSave', until: performance.now() + NOTE_TIME };
  }

  // The mouse

  /** Time stands, and the pointer is free until somebody goes on. */
  protected pause(isPaused: boolean): void {
    this.paused = isPaused;
    if (isPaused) this.wishes.lendPointer();
    else this.wishes.takePointerBack();
  }

  protected updateHint(): void {
    const { isLocked, isLockDenied } = this.wishes;
    const isRead =
      this.screen === 'play' && !this.paused && !this.fz && !this.demo && performance.now() < this.hintUntil;
    const isFree = this.options.mouse && !isLocked && !isLockDenied;
    const text = isRead ? `${this.keysHint()}${isFree ? this.t('mouseHint') : ''}` : '';
    if (this.hint.textContent !== text) this.hint.textContent = text;
    this.hint.classList.toggle('on', text !== '');
  }

  /** Who begins stands before a closed door. */
  private keysHint(): string {
    if (this.game?.floor !== 0) return '';
    const { keys, mouse } = this.options;
    const rows = (['use', 'fire'] as const).map((name) => {
      const button = mouse ? `, ${this.t(name === 'use' ? 'rightButton' : 'leftButton')}` : '';
      return `${this.keyName(keys[name][0])}${button}: ${this.t(name).toLowerCase()}`;
    });
    return `${rows.join('\n')}\n`;
  }

  // Drawing

  drawPlay(): void {
    const { r, game } = this;
    if (!game) return;
    r.drawBorder();
    const noWeapon = game.mode === 'deathcam' || game.mode === 'bosskill';
    this.showBetween(game, () => r.drawView(game, { noWeapon }));
    r.drawStatusBar(game, this.statusTexts());
    if (this.demo) r.text(this.t('demoBanner'), SW / 2, r.vy + 4, rgb(255, 240, 80), 'tiny', 'center', rgb(0, 0, 0));
    if (performance.now() < this.note.until)
      r.text(this.t(this.note.key), SW / 2, r.vy + 10, COLOURS.selected, 'small', 'center', rgb(0, 0, 0));
    else if (performance.now() < this.headUntil && game.mode === 'play' && !this.demo)
      this.drawHead(this.heads[1], r.vy > 40 ? 6 : r.vy + 6); // A small view has room above it.
    if (game.mode === 'deathcam')
      r.text(this.t('deathCam'), SW / 2, r.vy + 6, COLOURS.title, 'small', 'center', rgb(0, 0, 0));
    if (this.paused) this.plaque(this.t('paused'), r.vy + Math.round(r.vh / 2) - 8);
  }

  /** A sentence in the middle, on as many lines as it needs. */
  private drawHead(text: TextPair, y: number): void {
    const { r } = this;
    const width = y < r.vy ? 250 : Math.min(250, r.vw - 12);
    const lines = wrapText(text[this.lang === 'en' ? 1 : 0], width, (part) => r.textWidth(part));
    for (const [row, line] of lines.entries())
      r.text(line, SW / 2, y + row * 11, COLOURS.selected, 'small', 'center', rgb(0, 0, 0));
  }

  drawPsyched(): void {
    const { r, game } = this;
    if (!game) return;
    r.drawBorder();
    r.rect(r.vx, r.vy, r.vw, r.vh, rgb(0, 72, 72));
    r.drawStatusBar(game, this.statusTexts());
    const name = game.level.name[this.lang === 'en' ? 1 : 0];
    r.text(name, SW / 2, 36, COLOURS.title, 'big', 'center', hex('#002020'));
    this.drawHead(this.heads[0], 112);
    this.windowBox(60, 64, 200, 40);
    r.text(this.t('getPsyched'), SW / 2, 73, COLOURS.text, 'small', 'center');
    r.rect(72, 90, 176, 6, COLOURS.dark);
    r.rect(72, 90, Math.round(176 * Math.min(1, this.psyched / PSYCHED_TIME)), 6, rgb(220, 40, 20));
  }
}
