import { Between, Steps } from '#kits/games/steps.ts';
import { wrapText } from '#lib/canvas.ts';
import { make } from '#lib/make.ts';
import { hex, rgb } from '#lib/pixels.ts';
import type { TextPair } from '#shell/texts.ts';
import { chapterHead, revivalOf, villainOf } from '../data/chapters.ts';
import { DEG, TIC } from '../data/constants.ts';
import { WHEEL } from '../data/controls.ts';
import { Bot } from '../rules/bot.ts';
import { BOSS_FLOOR } from '../rules/floors.ts';
import { Game } from '../rules/game.ts';
import type { Input } from '../rules/records.ts';
import type { UI } from '../ui.ts';
import { SH, SW } from '../view/screen.ts';
import { COLOURS, type Stage } from './stage.ts';

const DEMO_TICS = TIC * 45;
const HINT_TIME = 4000;
const NOTE_TIME = 1800;
const PSYCHED_TIME = 1000;
/** How long the head of a chapter stays over the view; it is read while walking. */
const HEAD_TIME = 7000;
/** Milliseconds of a frame that may go into pictures that will be needed. */
const PREPARE_TIME = 9;

/** The game on the screen: input, tics, sounds and fades. */
export class Play {
  private readonly ui: UI;
  private readonly stage: Stage;
  private readonly hint = make('div', 'kr-hint');
  private isPaused = false;
  demo: Bot | null = null;
  private demoN = 0;
  private hintUntil = 0;
  private readonly steps = new Steps(TIC, { longest: 0.25 });
  private readonly walkers = new Between(['x', 'y'], { jump: 0.7 });
  private readonly player = new Between(['px', 'py', 'angle'], { angles: ['angle'], jump: 0.7 });
  private readonly doors = new Between(['pos']);
  /** A line of text over the view. */
  private note = { key: '', until: 0 };
  /** What the book says: on the page that is turned, and then over the view. */
  private heads: readonly [page: TextPair, view: TextPair] = [
    ['', ''],
    ['', ''],
  ];
  private headUntil = 0;
  /** The row below what the book says. */
  private headEnd = 32;
  private psyched = 0;
  private preparing: Iterator<unknown> | null = null;

  constructor(ui: UI) {
    this.ui = ui;
    this.stage = ui.stage;
    this.stage.place.element.append(this.hint);
  }

  // Beginning

  /** The game that was begun is set aside. */
  beginNew(episode: number, skill: number): void {
    this.ui.slots.bookmark.keep();
    this.ui.slots.bookmark.begin(() => this.newGame(episode, skill));
  }

  newGame(episode: number, skill: number): void {
    this.stopDemo();
    this.ui.slots.forgetSlot();
    this.ui.take(new Game({ episode, skill }));
    this.ui.menus.pile.close();
    this.beginFloor();
  }

  beginFloor(): void {
    this.takePointer();
    const { episode, floor } = this.ui.game!;
    const head = chapterHead(episode, floor);
    this.startPsyched();
    this.tell(head, floor === BOSS_FLOOR ? villainOf(episode) : head);
    this.ui.slots.bookmark.keep();
  }

  /** A game plays with the mouse from the click that begins it. */
  private takePointer(): void {
    if (this.stage.options.mouse && !this.demo) this.ui.wishes.lockPointer();
  }

  /** Nobody goes on with a demo, nor with a game that counts among the best by now. */
  get isOver(): boolean {
    return !!this.demo || this.ui.screen === 'scores';
  }

  startLoaded(game: Game): void {
    this.stopDemo();
    this.ui.menus.pile.close();
    this.stage.startFizzle({ time: 600 });
    this.ui.take(game);
    this.prepare();
    this.isPaused = false;
    if (game.mode === 'play') this.resumePlay();
    else this.ui.endings.episodeWon();
  }

  resumePlay(): void {
    if (!this.ui.game) return;
    this.ui.turnTo('play');
    this.steps.reset();
    this.ui.wishes.release();
    this.takePointer();
    this.hintUntil = performance.now() + HINT_TIME;
    this.stage.audio.playMusic(this.ui.game.level.music);
  }

  private tell(page: TextPair, view = page): void {
    this.heads = [page, view];
    this.headUntil = performance.now() + PSYCHED_TIME + HEAD_TIME;
  }

  /** The bar that fills while the pictures of the floor are made. */
  private startPsyched(): void {
    this.ui.turnTo('psyched');
    this.psyched = 0;
    this.stage.audio.stopMusic();
    this.prepare();
  }

  private prepare(): void {
    this.preparing = this.stage.r.prepare(this.ui.game!.level);
  }

  /** Makes pictures for a part of a frame, so that none has to be waited for in the middle of a fight. */
  private prepareSome(milliseconds: number): void {
    const until = performance.now() + milliseconds;
    while (this.preparing && performance.now() < until) {
      if (this.preparing.next().done) this.preparing = null;
    }
  }

  updatePsyched(dt: number): void {
    this.prepareSome(PREPARE_TIME);
    this.psyched += dt;
    if (this.psyched < PSYCHED_TIME) return;
    this.stage.startFizzle({ time: 400 });
    this.resumePlay();
  }

  // Input

  /** The buttons of the mouse fire and open beside the chosen keys. */
  applyKeys(): void {
    const { fire, use, ...others } = this.stage.options.keys;
    this.ui.wishes.keys = {
      ...others,
      fire: [...fire, 'Mouse0'],
      use: [...use, 'Mouse2'],
      next: [...WHEEL.next],
      last: [...WHEEL.last],
    };
  }

  /** What the keys and the mouse want for one tic. */
  buildInput(): Input {
    const { wishes } = this.ui;
    const { options } = this.stage;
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
    const { game, wishes } = this.ui;
    const step = Number(wishes.take('next')) - Number(wishes.take('last'));
    if (!step || !game) return undefined;
    const carried = [0, 1, 2, 3].filter((weapon) => game.weapons[weapon]);
    return carried.at((carried.indexOf(game.chosen) + step) % carried.length);
  }

  // Tics

  updatePlay(dt: number): void {
    if (this.isPaused || !this.ui.game) return;
    this.prepareSome(3);
    if (this.ui.game.mode === 'play') this.ui.slots.bookmark.step(dt / 1000);
    for (let due = this.steps.due(dt / 1000); due > 0 && this.ui.screen === 'play' && !this.stage.fz; due--) {
      const { game } = this.ui;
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
    const { game } = this.ui;
    const { demo } = this;
    if (!game) return;
    game.tic(demo ? demo.input() : this.buildInput());
    for (const { snd, x, y } of game.events) this.playAt(snd, x, y);
    if (demo) {
      if (game.mode !== 'play' || demo.t > DEMO_TICS) this.stopDemo();
      return;
    }
    if (game.mode === 'dead') this.fadeAfterDeath(game);
    else if (game.mode === 'exited') this.ui.tally.levelExited();
    else if (game.mode === 'bosskill' && game.bossKill!.tics > 100) this.showDeathcamText();
    else if (game.mode === 'won') this.ui.endings.episodeWon();
    for (const key of game.messages.splice(0)) this.note = { key, until: performance.now() + NOTE_TIME };
    if (game.mode === 'play' && ['KeyQ', 'KeyJ', 'KeyX'].every((code) => this.ui.wishes.held.has(code)))
      this.useHeldCheat(game);
  }

  private useHeldCheat(game: Game): void {
    for (const code of ['KeyQ', 'KeyJ', 'KeyX']) this.ui.wishes.held.delete(code);
    game.heldCheat();
    for (const key of game.messages.splice(0)) this.ui.messages.show(this.stage.t(key));
  }

  private fadeAfterDeath(game: Game): void {
    game.mode = 'fizzling';
    const done = () => {
      if (!game.respawn()) return this.ui.endings.gameOver();
      this.startPsyched();
      this.tell(revivalOf(game.lives));
    };
    this.stage.startFizzle({ time: 1100, color: rgb(160, 0, 0), viewOnly: true, done });
  }

  private showDeathcamText(): void {
    this.ui.turnTo('deathcamText');
    this.ui.wishes.unlockPointer();
  }

  startDeathcam(): void {
    this.stage.startFizzle({ time: 500 });
    this.ui.game?.startDeathcam();
    this.ui.turnTo('play');
    this.steps.reset();
  }

  /** A sound from a place of the floor: quieter with distance, and from its side. */
  private playAt(name: string, x?: number, y?: number): void {
    const { game } = this.ui;
    if (!game || x === undefined || y === undefined) {
      this.stage.audio.play(name);
      return;
    }
    const dx = x - game.px;
    const dy = y - game.py;
    const d = Math.hypot(dx, dy);
    const pan = d > 0.5 ? (0.75 * (-dx * Math.sin(game.angle) + dy * Math.cos(game.angle))) / d : 0;
    this.stage.audio.play(name, 1 / (1 + 0.16 * Math.max(0, d - 1.5)), pan);
  }

  // The demo

  startDemo(): void {
    this.demoN = (this.demoN + 1) % 3;
    const game = new Game({ episode: 0, skill: 1, floor: this.demoN, seed: 7 + this.demoN });
    game.invulnerable = game.hideInvulnerable = true;
    this.ui.menus.pile.close();
    this.stage.startFizzle({ time: 600 });
    this.ui.take(game);
    this.demo = new Bot(game, { walk: true, collect: true });
    this.prepare();
    this.resumePlay();
  }

  stopDemo(): void {
    if (!this.demo) return;
    this.demo = null;
    this.ui.giveUp();
    this.stage.startFizzle({ time: 600 });
    this.ui.showTitle();
  }

  // Saving at once

  async quickSave(): Promise<void> {
    if (await this.ui.slots.bookmark.quickSave()) this.note = { key: 'saved', until: performance.now() + NOTE_TIME };
  }

  async quickLoad(): Promise<void> {
    if (!(await this.ui.slots.bookmark.quickLoad()))
      this.note = { key: 'noQuickSave', until: performance.now() + NOTE_TIME };
  }

  // The mouse

  get paused(): boolean {
    return this.isPaused;
  }

  /** A menu takes over: whoever leaves it plays on. */
  forgetPause(): void {
    this.isPaused = false;
  }

  /** Time stands, and the pointer is free until somebody goes on. */
  pause(isPaused: boolean): void {
    if (isPaused === this.isPaused) return;
    this.isPaused = isPaused;
    if (isPaused) this.ui.wishes.lendPointer();
    else this.ui.wishes.takePointerBack();
  }

  updateHint(): void {
    const { isLocked, isLockDenied } = this.ui.wishes;
    const isRead =
      this.ui.screen === 'play' && !this.isPaused && !this.stage.fz && !this.demo && performance.now() < this.hintUntil;
    const isFree = this.stage.options.mouse && !isLocked && !isLockDenied;
    const text = isRead ? `${this.keysHint()}${isFree ? this.stage.t('mouseHint') : ''}` : '';
    if (this.hint.textContent !== text) this.hint.textContent = text;
    this.hint.classList.toggle('on', text !== '');
    this.hint.style.top = `${((this.headEnd + 2) / SH) * 100}%`;
  }

  /** Who begins stands before a closed door. */
  private keysHint(): string {
    if (this.ui.game?.floor !== 0) return '';
    const { keys, mouse } = this.stage.options;
    const rows = (['use', 'fire'] as const).map((name) => {
      const button = mouse ? `, ${this.stage.t(name === 'use' ? 'rightButton' : 'leftButton')}` : '';
      return `${this.stage.keyName(keys[name][0])}${button}: ${this.stage.t(name).toLowerCase()}`;
    });
    return `${rows.join('\n')}\n`;
  }

  // Drawing

  drawPlay(): void {
    const { r } = this.stage;
    const { game } = this.ui;
    if (!game) return;
    r.drawBorder();
    const noWeapon = game.mode === 'deathcam' || game.mode === 'bosskill';
    this.showBetween(game, () => r.drawView(game, { noWeapon }));
    r.drawStatusBar(game, this.stage.statusTexts());
    if (this.demo)
      r.text(this.stage.t('demoBanner'), SW / 2, r.vy + 4, rgb(255, 240, 80), 'tiny', 'center', rgb(0, 0, 0));
    if (performance.now() < this.note.until)
      r.text(this.stage.t(this.note.key), SW / 2, r.vy + 10, COLOURS.selected, 'small', 'center', rgb(0, 0, 0));
    else if (performance.now() < this.headUntil && game.mode === 'play' && !this.demo)
      this.drawHead(this.heads[1], r.vy > 40 ? 6 : r.vy + 6); // A small view has room above it.
    if (game.mode === 'deathcam')
      r.text(this.stage.t('deathCam'), SW / 2, r.vy + 6, COLOURS.title, 'small', 'center', rgb(0, 0, 0));
    if (this.isPaused) this.stage.plaque(this.stage.t('paused'), r.vy + Math.round(r.vh / 2) - 8);
  }

  /** A sentence in the middle, on as many lines as it needs. */
  private drawHead(text: TextPair, y: number): void {
    const { r } = this.stage;
    const width = y < r.vy ? 250 : Math.min(250, r.vw - 12);
    const lines = wrapText(text[this.stage.lang === 'en' ? 1 : 0], width, (part) => r.textWidth(part));
    for (const [row, line] of lines.entries())
      r.text(line, SW / 2, y + row * 11, COLOURS.selected, 'small', 'center', rgb(0, 0, 0));
    this.headEnd = y + lines.length * 11;
  }

  drawPsyched(): void {
    const { r } = this.stage;
    const { game } = this.ui;
    if (!game) return;
    r.drawBorder();
    r.rect(r.vx, r.vy, r.vw, r.vh, rgb(0, 72, 72));
    r.drawStatusBar(game, this.stage.statusTexts());
    const name = game.level.name[this.stage.lang === 'en' ? 1 : 0];
    r.text(name, SW / 2, 36, COLOURS.title, 'big', 'center', hex('#002020'));
    this.drawHead(this.heads[0], 112);
    this.stage.windowBox(60, 64, 200, 40);
    r.text(this.stage.t('getPsyched'), SW / 2, 73, COLOURS.text, 'small', 'center');
    r.rect(72, 90, 176, 6, COLOURS.dark);
    r.rect(72, 90, Math.round(176 * Math.min(1, this.psyched / PSYCHED_TIME)), 6, rgb(220, 40, 20));
  }
}
