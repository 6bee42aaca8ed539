import './wastrel2.css';
import { Bookmark, type Place } from '#kits/games/bookmark.ts';
import { type Panel, Panels } from '#kits/games/panels.ts';
import { createSaves, Settings } from '#kits/games/saves.ts';
import { settingRows } from '#kits/games/setting-rows.ts';
import type { Stage } from '#kits/games/stage.ts';
import { distance } from '#lib/cells.ts';
import { Lifetime } from '#lib/lifetime.ts';
import type { WastrelAudio } from './audio.ts';
import { runningClock, setClock } from './panels/clock.ts';
import { Console } from './panels/console.ts';
import { dialogue } from './panels/dialogue.ts';
import { hintFor } from './panels/hint.ts';
import { inventory } from './panels/inventory.ts';
import { onKey } from './panels/keys.ts';
import { button, make } from './panels/make.ts';
import { forgetVistas, gameOver, help, mainMenu, pauseMenu, victory, vista } from './panels/menus.ts';
import { sheet } from './panels/sheet.ts';
import { targex } from './panels/targex.ts';
import { wristpad } from './panels/wristpad.ts';
import type { WastrelCharacter } from './rules/character.ts';
import type { WastrelCombat } from './rules/combat.ts';
import { Journey } from './rules/journey.ts';
import { loot } from './rules/loot.ts';
import { isSavedJourney, type SavedJourney, saveJourney } from './rules/saved-journey.ts';
import type { Outcome } from './rules/tale.ts';
import type { Conversation } from './rules/talk.ts';
import type { AimedTarget } from './rules/targets.ts';
import type { Container, Creature, WastrelTemple } from './rules/temple.ts';
import { type Wastrel, wastrels } from './rules/wastrels.ts';
import { say } from './rules/words.ts';
import type { WastrelEngine } from './view/engine.ts';

type BuildModal = (ui: WastrelUI) => HTMLElement;
type Modal = 'inv' | 'cha' | 'wristpad' | 'targex' | 'dialog' | 'timer';

const consoleHeight = 120;
const linesKept = 50;
const breathEvery = 600;
const titles: Partial<Record<Modal, string>> = {
  inv: 'Рюкзак',
  cha: 'Персонаж',
  wristpad: 'Планшет',
  targex: 'Прицельный удар',
  timer: 'Заряд',
};

/** The game's frame: console, menus and panels, and what clicks and keys do. */
export class WastrelUI {
  gameStarted = false;
  activeModal: Modal | null = null;
  timerCountdown = 0;
  timerInterval: ReturnType<typeof setInterval> | null = null;
  logs: string[] = [];
  isAttacking = false;
  isAiming = false;
  private isFighting = false;
  readonly char: WastrelCharacter;
  readonly temple: WastrelTemple;
  readonly combat: WastrelCombat;
  readonly audio: WastrelAudio;
  readonly engine: WastrelEngine;
  readonly stage: Stage;
  readonly container: HTMLElement;
  readonly panels: Panels;
  readonly journey: Journey;
  readonly saves = createSaves<SavedJourney>('wastrel2', { store: 'web', check: isSavedJourney });
  readonly bookmark: Bookmark<SavedJourney>;
  private readonly settings = new Settings('wastrel2', { volume: 10 });
  /** As it was at the last of the three doors that this journey has passed. */
  door: SavedJourney | undefined;
  /** A fight is kept as it begins, and not in its middle. */
  private hasFightChanged = false;
  /** The last line of the log without its time, and how often it came. */
  private lastLine = { text: '', count: 0 };
  /** Ends when the open modal closes. */
  modalLife = new Lifetime();
  private console: Console | undefined;
  private buildModal: BuildModal | undefined;
  private wastrel = wastrels[0]!;

  constructor(
    char: WastrelCharacter,
    temple: WastrelTemple,
    combat: WastrelCombat,
    audio: WastrelAudio,
    engine: WastrelEngine,
    stage: Stage,
  ) {
    this.char = char;
    this.temple = temple;
    this.combat = combat;
    this.audio = audio;
    this.engine = engine;
    this.stage = stage;
    this.container = stage.element;
    const log = (message: string) => this.log(message);
    const companion = {
      talk: (conversation: Conversation) => this.openModal('dialog', () => dialogue(this, conversation)),
      setCharge: () => this.openModal('timer', setClock),
      win: (outcome: Outcome) => this.win(outcome),
      passDoor: () => this.passDoor(),
    };
    this.journey = new Journey({ char, temple, combat, audio, log }, companion, combat.later);
    char.onLevelUp = () => audio.playLevelUp();
    this.buildUI();
    this.setVolume();
    this.panels = new Panels(stage, {
      help: () => help(this),
      sound: () => audio.playUI('click'),
      look: {
        back: '#283a3af4',
        light: '#8eaca2',
        dark: '#141e1d',
        chosen: '#3e5c58',
        font: '11px / 14px var(--font-interface)',
        text: 'var(--paper)',
        shade: 'rgb(0 0 0 / 55%)',
      },
    });
    this.bookmark = new Bookmark(stage, {
      saves: this.saves,
      panels: this.panels,
      here: () => this.here(),
      open: (saved) => this.resume(saved),
    });
    stage.life.onEnd(forgetVistas);
    engine.isResting = () => this.panels.isOpen;
    stage.inLanguage(() => {
      if (this.console) this.translate(this.console);
    });
    stage.onResize(() => this.fit());
    stage.onRest(() => audio.rest(!stage.isActive));
    stage.life.every(breathEvery, () => this.breathe());
    this.openMainMenu();
  }

  /** Fire and water are heard around the hero. */
  private breathe(): void {
    const { char, engine, audio } = this;
    if (!this.gameStarted || this.isPaused || !this.isActive()) {
      audio.breathe(0);
      return;
    }
    this.bookmark.step(breathEvery / 1000);
    const fires = engine.ground.lamps.filter(({ flicker = 0 }) => flicker > 0.3);
    const nearest = Math.min(...fires.map((fire) => distance(fire, char)));
    const drips = Math.random() < 0.16;
    const drip = { distance: 2 + 12 * Math.random(), side: 2 * Math.random() - 1 };
    audio.breathe(Math.max(0, 1 - nearest / 6), drips ? drip : undefined);
  }

  destroy(): void {
    this.bookmark.keep();
    this.gameStarted = false;
    this.stopCountdown();
    this.modalLife.end();
  }

  readonly isActive = (): boolean => this.stage.isActive;
  private find = <E extends HTMLElement>(selector: string) => this.container.querySelector<E>(selector);

  // ── The frame ──

  buildUI(): void {
    this.console = new Console(this);
    const modal = make('div', 'wa-modal');
    modal.hidden = true;
    this.stage.lightOne(modal);
    const view = make('div', 'wa-view', this.engine.canvas, make('div', 'wa-hint'), modal);
    this.container.replaceChildren(make('div', 'wa-wrapper', view, this.console.element));
    const { signal } = this.stage.life;
    this.container.addEventListener('keydown', (event) => onKey(this, event), { signal });
    this.engine.canvas.addEventListener('mousemove', () => this.showHint(), { signal });
  }

  /** Everything that stands on the screen is written anew; what was said in the log stays as it was said. */
  private translate({ element }: Console): void {
    this.console = new Console(this);
    element.replaceWith(this.console.element);
    this.showLog();
    if (this.activeModal && this.buildModal) this.openModal(this.activeModal, this.buildModal);
    if (this.find('.wa-behind')) this.layVista();
    this.updateHUD();
  }

  /** On large screens everything is drawn two or three times as large. */
  private fit(): void {
    const { width, height } = this.stage;
    const frame = this.find('.wa-wrapper');
    if (!frame || !width || !height) return;
    const zoom = Math.max(1, Math.floor(Math.min(width / 720, height / 520)));
    frame.style.zoom = this.panels.element.style.zoom = `${zoom}`;
    frame.style.width = `${Math.ceil(width / zoom)}px`;
    frame.style.height = `${Math.ceil(height / zoom)}px`;
    this.engine.resize(Math.ceil(width / zoom), Math.max(160, Math.ceil(height / zoom) - consoleHeight));
  }

  /** What happens again is counted, so that it does not push everything else out of sight. */
  log(message: string): void {
    const text = say(message);
    const isAgain = text === this.lastLine.text;
    this.lastLine = { text, count: isAgain ? this.lastLine.count + 1 : 1 };
    const time = new Date().toLocaleTimeString('ru-RU', { hour12: false });
    const line = `[${time}] ${isAgain ? say`${text} (×${this.lastLine.count})` : text}`;
    this.logs = [...(isAgain ? this.logs.slice(0, -1) : this.logs), line].slice(-linesKept);
    this.showLog();
  }

  private showLog(): void {
    const body = this.find('#wa-log-content');
    if (!body) return;
    body.replaceChildren(...this.logs.map((line) => make('div', 'wa-log-line', line)));
    body.scrollTop = body.scrollHeight;
  }

  updateHUD(): void {
    if (this.combat.inCombat !== this.isFighting) {
      // In a fight a click on an enemy is meant as a blow, and after it no longer.
      this.isFighting = this.isAttacking = this.combat.inCombat;
      this.isAiming &&= this.isFighting;
      this.hasFightChanged = true;
      this.bookmark.keep();
      this.hasFightChanged = false;
    }
    this.console?.update();
    this.engine.canvas.classList.toggle('is-attacking', this.isAttacking);
    this.showHint();
  }

  /** A window that lies behind others takes no keys away from them, as when the language changes. */
  private focusIn(place: HTMLElement): void {
    if (this.isActive()) place.querySelector('button')?.focus({ preventScroll: true });
  }

  // ── Menus ──

  /** A menu lies over the game, and everything waits. */
  get isPaused(): boolean {
    return this.gameStarted && this.panels.isOpen;
  }

  private show(panel: Panel): void {
    this.panels.close();
    this.panels.open(panel);
  }

  openMainMenu(): void {
    this.bookmark.keep();
    this.gameStarted = false;
    this.journey.stop();
    this.combat.reset();
    this.stopCountdown();
    this.closeModal();
    this.show(mainMenu(this));
    this.layVista();
  }

  /** Settings, rules and records that are opened from the main menu lie over its picture, not over an idle console. */
  private layVista(): void {
    this.find('.wa-behind')?.remove();
    const picture = vista(this.stage.life, this.isActive, { hasTitle: true });
    this.find('.wa-wrapper')?.append(make('div', 'wa-title wa-behind', picture));
  }

  private readonly setVolume = () => this.audio.setVolume(this.settings.values.volume / 10);

  openOptions(): void {
    const { level } = settingRows(this.settings, this.setVolume);
    this.panels.options('Настройки', [level('volume', 'Звук')]);
  }

  togglePause(): void {
    if (!this.gameStarted) return;
    if (this.isPaused) this.panels.close();
    else this.show(pauseMenu(this));
    this.audio.playUI('click');
  }

  startGame(wastrel: Wastrel): void {
    this.wastrel = wastrel;
    this.char.become(wastrel);
    this.door = undefined;
    this.enter(() => this.journey.begin());
  }

  /** Who has come as far as a door may want to go back to it yet. */
  restart(): void {
    const start = () => this.startGame(this.wastrel);
    if (this.door) this.bookmark.begin(start);
    else start();
  }

  /** Goes on from the last door, or from where the game was left. */
  resume(saved: SavedJourney): void {
    this.wastrel = wastrels.find(({ id }) => id === saved.char.id) ?? this.wastrel;
    this.door = saved.door ?? (saved.open.length > 0 ? saved : undefined);
    this.enter(() => this.journey.resume(saved));
  }

  private enter(begin: () => void): void {
    this.logs = [];
    this.lastLine = { text: '', count: 0 };
    // Whoever goes back from one fight into another begins it anew, and his clicks are blows again.
    this.isFighting = this.isAttacking = this.isAiming = false;
    this.stopCountdown();
    this.closeModal();
    this.gameStarted = true;
    this.find('.wa-behind')?.remove();
    this.panels.close();
    begin();
    this.updateHUD();
    this.audio.playUI('open');
    this.audio.startAmbient();
  }

  private passDoor(): void {
    this.door = saveJourney(this.journey);
    this.bookmark.keep();
    this.log('Дверь пройдена. Сдохнешь, начнёшь отсюда.');
  }

  /** Whoever leaves between two fights goes on from there, and in the middle of one from where it began. */
  private here(): Place<SavedJourney> | undefined {
    const { gameStarted, combat, char, journey, timerInterval, door } = this;
    const isQuiet = (this.hasFightChanged || !combat.inCombat) && timerInterval === null;
    if (!gameStarted || !isQuiet || char.hp <= 0 || journey.isOver) return undefined;
    return { data: { ...saveJourney(journey), door }, name: say`${char.name}, уровень ${char.level}` };
  }

  // ── Modals ──

  openModal(kind: Modal, build: BuildModal = () => make('div')): void {
    this.buildModal = build;
    const place = this.find('.wa-modal');
    if (!place) return;
    this.modalLife.end();
    this.modalLife = new Lifetime();
    this.activeModal = kind;
    const title = titles[kind];
    const close = button('×', () => this.closeModal(), 'wa-close');
    const bar = title ? [make('header', '', title, close)] : [];
    place.replaceChildren(make('section', `wa-panel is-${kind}`, ...bar, build(this)));
    place.hidden = false;
    if (!place.contains(document.activeElement)) this.focusIn(place);
  }

  toggleModal(kind: 'inv' | 'cha' | 'wristpad'): void {
    if (!this.gameStarted || this.isPaused) return;
    this.audio.playUI('click');
    if (this.activeModal === kind) this.closeModal();
    else if (!this.activeModal || this.canClose) this.openModal(kind, { inv: inventory, cha: sheet, wristpad }[kind]);
  }

  closeModal(): void {
    this.modalLife.end();
    this.activeModal = null;
    const place = this.find('.wa-modal');
    if (!place) return;
    place.hidden = true;
    place.replaceChildren();
    if (this.gameStarted && !this.isPaused) this.stage.focus();
  }

  get canClose(): boolean {
    return (
      ['inv', 'cha', 'wristpad', 'targex'].includes(this.activeModal ?? '') ||
      (this.activeModal === 'timer' && !this.timerInterval)
    );
  }

  /** The world answers to clicks while nothing lies over it but the running clock. */
  get isOpenToClicks(): boolean {
    return this.gameStarted && !this.isPaused && (!this.activeModal || this.timerInterval !== null);
  }

  // ── The world ──

  onWorldClick(x: number, y: number): void {
    if (!this.isOpenToClicks || !this.engine.isTileRevealed(x, y)) return;
    this.audio.startAmbient(); // It could not begin while the sound was off.
    const enemy = this.temple.getEnemyAt(x, y);
    const isAlive = enemy !== undefined && !enemy.isDead;
    if (isAlive && this.isAttacking) this.attack(enemy);
    else if (isAlive && this.combat.inCombat) this.log(this.journey.describe(x, y) ?? '');
    else if (this.combat.inCombat) this.combat.handleCombatTileClick(x, y);
    else this.journey.go(x, y);
    this.updateHUD();
  }

  private attack(enemy: Creature): void {
    const { combat } = this;
    if (!combat.inCombat) {
      this.journey.stop();
      this.journey.provoke(enemy);
    }
    if (combat.turn !== 'player' || combat.isBusy) return;
    if (this.isAiming) this.openModal('targex', () => targex(this, enemy));
    else combat.handleCombatTileClick(enemy.x, enemy.y);
  }

  strikeAt(enemy: Creature, target: AimedTarget): void {
    this.closeModal();
    this.isAiming = false;
    this.combat.executePlayerAttack(enemy, target);
    this.updateHUD();
  }

  onRightClick(): void {
    if (!this.isOpenToClicks) return;
    this.isAttacking = !this.isAttacking;
    if (!this.isAttacking) this.isAiming = false;
    this.audio.playUI('click');
    this.updateHUD();
  }

  toggleAim(): void {
    if (!this.isOpenToClicks) return;
    this.isAiming = !this.isAiming;
    if (this.isAiming) this.isAttacking = true;
    this.audio.playUI('click');
    this.updateHUD();
  }

  pressTurn(): void {
    if (!this.isOpenToClicks) return;
    this.journey.stop();
    if (this.combat.inCombat || this.combat.hasFoes) this.combat.toggleOrEndTurn();
    else this.log('Драться не с кем. Пока.');
    this.updateHUD();
  }

  private showHint(): void {
    const hint = this.find('.wa-hint');
    const { engine } = this;
    const tile = engine.hoverTile;
    if (!hint || !tile) return;
    const isSeen = this.isOpenToClicks && engine.isTileRevealed(tile.x, tile.y);
    const { text, route } = isSeen ? hintFor(this, tile) : { text: '', route: [] };
    hint.textContent = text;
    engine.route = route;
  }

  lootContainer(container: Container): void {
    loot(container, this.char, this.audio, (message) => this.log(message));
  }

  openVossleyDialogue(): void {
    if (this.activeModal !== 'dialog') this.journey.openVossley();
  }

  // ── The charge ──

  startCountdown(seconds: number): void {
    this.bookmark.keep(); // Whoever leaves while the clock runs sets it anew.
    this.journey.layCharge();
    this.timerCountdown = seconds;
    const clock = runningClock();
    clock.show(seconds);
    this.openModal('timer', () => clock.element);
    this.stage.focus();
    this.timerInterval = setInterval(() => {
      if (this.isPaused || !this.isActive()) return;
      this.timerCountdown--;
      clock.show(this.timerCountdown);
      if (this.timerCountdown > 0) this.audio.playTimerTick();
      else {
        this.stopCountdown();
        this.closeModal();
        this.journey.explode();
      }
    }, 1000);
  }

  private stopCountdown(): void {
    if (this.timerInterval !== null) clearInterval(this.timerInterval);
    this.timerInterval = null;
    this.timerCountdown = 0;
  }

  // ── Endings ──

  onPlayerDeath(): void {
    if (!this.gameStarted || this.isPaused) return;
    this.journey.stop();
    this.stopCountdown();
    this.log('Вы погибли.');
    this.closeModal();
    this.updateHUD();
    this.show(gameOver(this));
  }

  private win(outcome: Outcome): void {
    this.gameStarted = false;
    this.bookmark.finish();
    this.audio.playLevelUp();
    this.closeModal();
    this.show(victory(this, outcome));
  }
}
