import './orbalis98.css';
import { Bookmark, type Place } from '#kits/games/bookmark.ts';
import { Input } from '#kits/games/input.ts';
import { Panels } from '#kits/games/panels.ts';
import type { Slot } from '#kits/games/saves.ts';
import { type Host, Stage } from '#kits/games/stage.ts';
import { isSlowMachine } from '#lib/gpu/renderer.ts';
import { Audio } from './audio.ts';
import { TwenticScreen } from './panels/cards.ts';
import { Display } from './panels/display.ts';
import { openLoot, openShop } from './panels/goods.ts';
import { goalOf, howTo } from './panels/how-to.ts';
import { settingRows, showFallen, slotMenu } from './panels/menus.ts';
import { make } from './panels/parts.ts';
import { SkimraceScreen } from './panels/race.ts';
import { EndingScreen, PrologueScreen } from './panels/scenes.ts';
import { isPanel, SidePanels } from './panels/side.ts';
import { choose, drawDialog } from './panels/talk.ts';
import { TitleScreen } from './panels/title.ts';
import { rest } from './rules/area.ts';
import { cmdAttack, cmdMove, interact } from './rules/commands.ts';
import { Game } from './rules/game.ts';
import { closeShop } from './rules/goods.ts';
import { deserialize, serialize } from './rules/saved.ts';
import { closeLoot } from './rules/things.ts';
import type { CharacterSpec, Creature, GameEvent, Mode } from './rules/types.ts';
import { steer } from './rules/walking.ts';
import { dist } from './rules/ways.ts';
import {
  keepEnding,
  keepSettings,
  loadSettings,
  type SaveRecord,
  type Settings,
  seenEndings,
  shelf,
} from './stored.ts';
import { turnByHand } from './view/hold.ts';
import { Overlay } from './view/overlay.ts';
import { Renderer } from './view/renderer.ts';

interface SubScreen {
  frame?(dt: number): void;
  key?(event: KeyboardEvent, down: boolean): boolean;
  destroy?(): void;
}
const actions = {
  up: 'Вперёд',
  down: 'Назад',
  left: 'Влево',
  right: 'Вправо',
  turnLeft: 'Камера влево',
  turnRight: 'Камера вправо',
  use: 'Использовать ближайшее',
  pause: 'Пауза',
  next: 'Следующий в отряде',
  sheet: 'Герой',
  bag: 'Вещи',
  journal: 'Журнал',
  map: 'Карта',
  deck: 'Колода твентика',
  rest: 'Отдых',
  save: 'Быстрое сохранение',
  load: 'Быстрая загрузка',
};
export type Action = keyof typeof actions;
const keys: Record<Action, string[]> = {
  up: ['KeyW', 'ArrowUp', 'PadUp'],
  down: ['KeyS', 'ArrowDown', 'PadDown'],
  left: ['KeyA', 'ArrowLeft', 'PadLeft'],
  right: ['KeyD', 'ArrowRight', 'PadRight'],
  turnLeft: ['KeyQ', 'Pad4'],
  turnRight: ['KeyE', 'Pad5'],
  use: ['KeyF', 'Enter', 'Pad0'],
  pause: ['Space', 'Pad2'],
  next: ['Tab', 'Pad3'],
  sheet: ['KeyC'],
  bag: ['KeyI'],
  journal: ['KeyJ'],
  map: ['KeyM'],
  deck: ['KeyK'],
  rest: ['KeyR'],
  save: ['F5'],
  load: ['F9'],
};

/** The frame of the game: one loop that steps it, plays back what happened, and draws. */
export class UI {
  readonly root: HTMLElement;
  readonly host: Host | undefined;
  readonly stage: Stage;
  readonly layer = make('div', 'orb-layer');
  readonly hud = make('div', 'orb-over');
  readonly ovx: CanvasRenderingContext2D;
  /** In units of words and panels, which are larger in large windows. */
  W = 0;
  H = 0;
  r: Renderer | null = null;
  readonly audio = new Audio();
  settings: Settings;
  game: Game | null = null;
  screen: 'title' | 'prologue' | 'game' | 'ending' = 'title';
  sub: SubScreen | null = null;
  readonly side = new SidePanels(this);
  selected: Creature | null = null;
  hover: Creature | null = null;
  hudT = 0;
  destroyed = false;
  private lastT = 0;
  private display: Display | null = null;
  readonly input: Input<Action>;
  readonly menus: Panels;
  readonly bookmark: Bookmark<SaveRecord>;
  readonly overlay: Overlay;

  constructor(root: HTMLElement, host?: Host) {
    this.host = host;
    this.settings = loadSettings();
    this.stage = new Stage(root, { className: 'orbalis98', widest: 1440, quality: isSlowMachine() ? 0.66 : 1 }, host);
    const { stage } = this;
    this.root = stage.element;
    this.ovx = stage.hud.getContext('2d')!;
    this.overlay = new Overlay(this.ovx);
    this.root.append(this.hud, this.layer);
    stage.lightOne(this.layer);
    this.input = new Input<Action>(stage, { actions, keys, store: 'orvane_orbalis98_keys' });
    this.menus = new Panels(stage, {
      input: this.input,
      look: {
        back: '#1c2630f4',
        light: '#6a8494',
        dark: '#0a0e12',
        text: '#e4dcc8',
        title: '#f0c468',
        chosen: '#345064',
      },
      sound: () => this.sfx('click'),
      help: () => howTo(this),
    });
    this.bookmark = new Bookmark(stage, {
      saves: shelf,
      panels: this.menus,
      here: (isAsked) => {
        if (isAsked) return this.canSave ? this.placeNow(this.game!) : undefined;
        this.remember();
        return this.game ? this.quiet : undefined;
      },
      open: (record) => this.open(record),
    });
    try {
      this.r = new Renderer(stage.view);
    } catch (error) {
      console.warn('Orbalis 98 goes on without its picture', error);
    }
    stage.life.onEnd(() => {
      this.sub?.destroy?.();
      this.r?.dispose();
      this.audio.destroy();
    });
    stage.onResize(() => this.fit());
    stage.onRest(() => this.rest());
    this.listen();
    stage.frames((_, now) => this.frame(now));
    this.showTitle();
  }

  private fit(): void {
    const { width, height, hud } = this.stage;
    const size = Math.max(1, Math.min(2.5, width / 820, height / 600));
    this.root.style.setProperty('--size', `${size}`);
    this.W = width / size;
    this.H = height / size;
    this.ovx.setTransform(hud.width / Math.max(1, this.W), 0, 0, hud.height / Math.max(1, this.H), 0, 0);
    this.root.classList.toggle('is-narrow', width < 760);
  }

  private listen(): void {
    const { root, input, stage } = this;
    const { signal } = stage.life;
    input.onPress((code, event) => {
      this.audio.ensure();
      if (event instanceof KeyboardEvent) return this.key(event, true);
      return code.startsWith('Pad') && this.key(new KeyboardEvent('keydown', { code }), true);
    });
    root.addEventListener('keyup', (event) => this.sub?.key?.(event, false), { signal });
    stage.view.addEventListener(
      'click',
      (event) => {
        const { left, top } = root.getBoundingClientRect();
        const scale = root.clientWidth / root.getBoundingClientRect().width;
        this.click((event.clientX - left) * scale, (event.clientY - top) * scale, event.shiftKey);
      },
      { signal },
    );
    turnByHand(stage.view, () => this.r?.cam, signal);
    root.addEventListener('pointerdown', () => this.audio.ensure(), { signal });
  }

  // ── The loop ──

  readonly frame = (now: number): void => {
    if (this.destroyed) return;
    const dt = Math.min(0.1, Math.max(0, (now - this.lastT) / 1000));
    this.lastT = now;
    this.audio.soundOn = this.settings.sound;
    this.audio.musicOn = this.settings.music;
    this.audio.update();
    if (this.sub?.frame) {
      if (!this.isMatch || !this.menus.isOpen) this.sub.frame(dt);
      return;
    }
    const { game } = this;
    if (this.screen !== 'game' || !game) return;
    const isWaiting = this.menus.isOpen;
    if (game.mode === 'play' && !this.side.opened && !isWaiting) this.steer(game, dt);
    if (!isWaiting) game.update(dt);
    this.handleEvents();
    if (this.game !== game || this.sub?.frame) return;
    // Whoever has left can be neither looked at nor attacked any more.
    if (this.selected && !game.creatures.includes(this.selected)) this.selected = null;
    this.sinceQuiet += dt;
    if (this.sinceQuiet > 1) this.remember();
    this.bookmark.step(dt);
    if (this.r) {
      this.r.selected = this.selected?.dead ? null : (this.selected?.uid ?? null);
      this.r.render(game, dt);
      if (!game.combat && this.isFighting) this.music();
      this.isFighting = game.combat;
      this.clearOverlay();
      this.overlay.draw(game, dt, this);
    }
    this.hudT -= dt;
    if (this.hudT > 0) return;
    this.hudT = 0.12;
    this.findHover(game);
    this.display?.update();
  };

  private steer(game: Game, dt: number): void {
    const { input, r } = this;
    const x = Number(input.isDown('right')) - Number(input.isDown('left'));
    const z = Number(input.isDown('down')) - Number(input.isDown('up'));
    const yaw = r?.cam.yaw ?? 0;
    steer(game, x * Math.cos(yaw) + z * Math.sin(yaw), z * Math.cos(yaw) - x * Math.sin(yaw), dt);
    if (r) r.cam.yaw += (Number(input.isDown('turnRight')) - Number(input.isDown('turnLeft'))) * dt * 2;
  }

  handleEvents(): void {
    for (const event of this.game?.drain() ?? []) this.onEvent(event);
  }

  onEvent(event: GameEvent): void {
    const { r } = this;
    if (event.kind === 'mode') this.onMode(event.mode);
    else if (event.kind === 'sfx') this.sfx(event.id);
    else if (event.kind === 'toast') this.overlay.tell(event.text, event.large);
    else if (event.kind === 'float') this.overlay.floats.push({ ...event, t: 0 });
    else if (event.kind === 'dialog') {
      if (this.game?.dialog) drawDialog(this);
    } else if (event.kind === 'fx') r?.effect(event.fx, event.x, event.z);
    else if (event.kind === 'moveMark') r?.effect('mark', event.x, event.z);
    else if (event.kind === 'bolt') r?.bolt(event.from, event.to, event.delay, event.col);
    else if (event.kind === 'shake') r?.shake(event.v);
    else if (event.kind === 'levelup') {
      if (event.pid === 'player') {
        this.sfx('level');
        this.overlay.tell('Новый уровень! Нажмите на портрет');
      }
    } else if (event.kind === 'area') this.areaChanged();
  }

  private areaChanged(): void {
    if (this.screen !== 'game' || !this.game?.area) return;
    this.faceArea();
    this.selected = this.hover = null;
    this.overlay.floats = [];
    this.audio.music(this.game.area.def.music);
    this.overlay.tell(this.game.area.def.n, true);
    this.sinceQuiet = Number.POSITIVE_INFINITY;
  }

  /** Whoever arrives looks into the place and not out of it; a duel is seen from the side. */
  private faceArea(): void {
    const { game, r } = this;
    if (!r || !game?.area) return;
    const { area, leader, duel } = game;
    const [x, z] = leader ? [area.w / 2 - leader.x, area.h / 2 - leader.z] : [0, -1];
    Object.assign(r.cam, { tx: null, yaw: duel ? 0.95 : Math.atan2(-x, -z) });
  }

  onMode(mode: Mode): void {
    const { game } = this;
    if (!game) return;
    this.closeSub();
    this.layer.replaceChildren();
    if (mode === 'dialog') drawDialog(this);
    else if (mode === 'shop') openShop(this);
    else if (mode === 'loot') openLoot(this);
    else if (mode === 'twentic') this.sub = new TwenticScreen(this);
    else if (mode === 'skimrace') this.sub = new SkimraceScreen(this);
    else if (mode === 'ending') {
      keepEnding(game.ending ?? '');
      this.bookmark.keep();
      this.audio.music('ending');
      this.sub = new EndingScreen(this);
    } else if (mode === 'gameover') this.showGameOver();
    else this.side.redraw();
    this.hud.hidden = mode === 'twentic' || mode === 'skimrace' || mode === 'ending';
    if (mode !== 'twentic' && mode !== 'loot' && mode !== 'shop' && mode !== 'gameover')
      this.root.focus({ preventScroll: true });
    if (mode === 'play' && game.area) this.audio.music(game.combat ? 'battle' : game.area.def.music);
  }

  // ── Beginning, saving, ending ──

  showTitle(): void {
    this.closeSub();
    this.layer.replaceChildren();
    this.hud.replaceChildren();
    this.display = null;
    this.game = null;
    this.side.forget();
    this.screen = 'title';
    this.clearOverlay();
    this.audio.music('title');
    this.sub = new TitleScreen(this);
  }

  startNewGame(spec: CharacterSpec): void {
    this.bookmark.begin(() => this.arrive(spec));
  }
  private arrive(spec: CharacterSpec): void {
    this.closeSub();
    this.layer.replaceChildren();
    const game = this.makeGame();
    game.newGame(spec);
    game.drain();
    this.game = game;
    this.quiet = undefined;
    this.sinceQuiet = Number.POSITIVE_INFINITY;
    this.screen = 'prologue';
    this.sub = new PrologueScreen(this, () => {
      this.closeSub();
      this.enterGame();
    });
    this.root.focus({ preventScroll: true });
  }
  private makeGame = (): Game => new Game({ settings: this.settings.game, seenEndings: this.seenEndings() });

  enterGame(): void {
    const game = this.game!;
    this.screen = 'game';
    this.layer.replaceChildren();
    this.display = new Display(this);
    this.hud.hidden = false;
    this.hud.replaceChildren(this.display.element);
    this.r?.forget();
    this.faceArea();
    this.selected = this.hover = null;
    this.clearOverlay();
    this.audio.music(game.area!.def.music);
    if (game.mode === 'dialog') drawDialog(this);
    this.overlay.tell(game.area!.def.n, true);
    this.root.focus({ preventScroll: true });
  }

  /** The last quiet moment: who leaves a talk, a fight or a match comes back to it. */
  private quiet: Place<SaveRecord> | undefined;
  /** Endless where one has just arrived: that moment is kept at once. */
  private sinceQuiet = 0;

  /** Close to foes it is seldom quiet enough, so that a lost fight never costs the evening. */
  private remember(): void {
    const { game } = this;
    if (!game?.leader || !game.isQuiet) return;
    const { x, z } = game.leader;
    const isFoe = (c: Creature) => c.faction === 'hostile' && !c.dead && dist(c.x, c.z, x, z) < 12;
    if (this.sinceQuiet < 30 && game.creatures.some(isFoe)) return;
    const hasArrived = this.sinceQuiet === Number.POSITIVE_INFINITY;
    this.sinceQuiet = 0;
    this.quiet = this.placeNow(game);
    if (hasArrived) this.bookmark.keep();
  }

  private get canSave(): boolean {
    const { game } = this;
    return Boolean(game && !game.combat && game.mode === 'play' && !game.duel);
  }

  /** What a record is called if nobody names it. */
  get placeName(): string {
    const { area, player } = this.game!;
    return `${area!.def.n} — ${player!.name}`;
  }

  private placeNow(game: Game): Place<SaveRecord> {
    const name = this.placeName;
    return { data: { ...serialize(game), label: name, areaName: game.area!.def.n }, name };
  }

  private readonly notNow = 'Сейчас нельзя сохраниться';

  writeSave(slot: Slot, label = ''): boolean {
    const place = this.canSave ? this.placeNow(this.game!) : undefined;
    const { played } = this.bookmark;
    const isKept = place !== undefined && shelf.save(slot, label || this.placeName, place.data, undefined, played);
    this.overlay.tell(isKept ? 'Игра сохранена' : place ? 'Не удалось сохранить: нет места' : this.notNow);
    return isKept;
  }

  private async quickSave(): Promise<void> {
    if (!this.canSave) this.overlay.tell(this.notNow);
    else if (await this.bookmark.quickSave()) this.overlay.tell('Игра сохранена');
  }

  private async quickLoad(): Promise<void> {
    if (!(await this.bookmark.quickLoad())) this.overlay.tell('Быстрой записи ещё нет');
  }

  private open(record: SaveRecord): void {
    this.closeSub();
    this.menus.close();
    this.layer.replaceChildren();
    const { label, areaName: _, savedAt: __, played: ___, ...saved } = record;
    const game = this.makeGame();
    deserialize(game, saved);
    game.drain();
    this.game = game;
    this.quiet = { data: record, name: label ?? '' };
    this.sinceQuiet = 0;
    this.side.forget();
    this.enterGame();
    const goal = goalOf(game);
    if (goal) game.addLog(goal, '#f0d080'); // What one was about to do.
    this.overlay.tell(`Загружено: ${label ?? game.area!.def.n}`);
  }

  seenEndings = seenEndings;

  private set(change: (settings: Settings) => void): void {
    change(this.settings);
    keepSettings(this.settings);
    Object.assign(this.game?.settings ?? {}, this.settings.game);
  }

  // ── Menus ──

  openSettings(): void {
    this.menus.options(
      'Настройки',
      settingRows(this.settings, (change) => this.set(change)),
    );
  }
  openSlots(isSaving: boolean): void {
    this.menus.open(slotMenu(this, this.menus, isSaving));
  }
  showGameOver(): void {
    this.bookmark.keep();
    showFallen(this);
  }

  private rest(): void {
    const { isActive } = this.stage;
    this.audio.rest(!isActive);
    if (isActive || this.screen !== 'game' || this.game?.mode !== 'play') return;
    if (!this.side.opened && !this.sub && !this.menus.isOpen) this.openMenu();
  }

  openMenu(): void {
    this.menus.open({
      title: 'Пауза',
      actions: [
        { label: 'Продолжить', act: () => {} },
        { label: 'Сохранить', stays: true, act: () => this.openSlots(true), isDisabled: !this.canSave },
        { label: 'Загрузить', stays: true, act: () => this.openSlots(false) },
        { label: 'Настройки', stays: true, act: () => this.openSettings() },
        { label: 'Главное меню', stays: true, act: () => this.leaveGame() },
      ],
    });
  }

  /** Cards, a race or a duel: nobody takes them up again. */
  private get isMatch(): boolean {
    return Boolean(this.game && (this.game.duel || ['twentic', 'skimrace'].includes(this.game.mode)));
  }
  get isPlaying(): boolean {
    return this.isMatch;
  }
  mayClose(): boolean {
    return this.menus.mayClose(this.isMatch);
  }

  private leaveGame(): void {
    const leave = () => {
      this.bookmark.keep();
      this.menus.close();
      this.showTitle();
    };
    void this.menus.leave(this.isMatch, leave);
  }

  closeSub(): void {
    const { sub } = this;
    this.sub = null;
    sub?.destroy?.();
  }

  // ── The player's hand ──

  private key(event: KeyboardEvent, down: boolean): boolean {
    const { code } = event;
    if (this.input.isHelp(code)) return false; // In a talk, at the cards and in a race, too.
    if (this.sub?.key) return this.sub.key(event, down);
    const { game } = this;
    if (!game || this.screen !== 'game') return false;
    const digit = /^(?:Digit|Numpad)([1-9])$/.exec(code)?.[1];
    if (game.mode === 'dialog') {
      if (code === 'Escape') this.openMenu();
      else if (digit) choose(this, Number(digit) - 1);
      else if (/Up$|Down$/.test(code)) this.moveChoice(code.endsWith('Up') ? -1 : 1);
      else if (/Enter|Space|Pad0/.test(code)) {
        const chosen = this.layer.querySelector<HTMLElement>('.orb-answers button:focus');
        if (chosen) chosen.click();
        else if (game.dialog?.replies.length === 1) choose(this, 0);
        else this.moveChoice(1); // The next press takes it.
      }
      event.preventDefault(); // The button itself would press once more.
      return true;
    }
    if (game.mode === 'shop' || game.mode === 'loot') {
      if (code === 'Escape') {
        if (game.mode === 'shop') closeShop(game);
        else closeLoot(game);
        this.handleEvents();
      }
      return code === 'Escape';
    }
    if (game.mode !== 'play') return false;
    if (code === 'Escape') {
      if (this.side.opened) this.side.close();
      else this.openMenu();
      return true;
    }
    const action = (Object.keys(actions) as Action[]).find((id) => this.input.keys[id].includes(code));
    if (isPanel(action)) {
      if (this.side.opened === action) this.side.close();
      else this.side.open(action);
      return true;
    }
    if (this.side.opened) return false;
    if (digit) this.display?.entries()[Number(digit) - 1]?.act();
    else if (action === 'pause') game.paused = !game.paused;
    else if (action === 'use') this.useNearest();
    else if (action === 'next') this.lead(game.active[(game.active.indexOf(game.leaderId) + 1) % game.active.length]!);
    else if (action === 'rest') rest(game);
    else if (action === 'save') void this.quickSave();
    else if (action === 'load') void this.quickLoad();
    else return false;
    return true;
  }

  private moveChoice(by: number): void {
    const answers = [...this.layer.querySelectorAll<HTMLElement>('.orb-answers button')];
    const at = answers.indexOf(document.activeElement as HTMLElement);
    answers[at < 0 ? (by > 0 ? 0 : answers.length - 1) : (at + by + answers.length) % answers.length]?.focus();
  }

  lead(pid: string): void {
    const { game } = this;
    this.root.focus({ preventScroll: true });
    if (!game || game.duel || game.roster[pid]?.dead) return;
    game.leaderId = pid;
    game.ledBefore = null;
  }

  click(x: number, y: number, shift: boolean): void {
    const { game, r } = this;
    if (!game || !r || game.mode !== 'play' || this.screen !== 'game' || this.side.opened) return;
    const found = r.pick(game, ...this.onCanvas(x, y));
    if (!found) return;
    this.sfx('click');
    if ('ground' in found) {
      cmdMove(game, found.x, found.z);
      this.selected = null;
    } else if ('uid' in found) {
      this.selected = found;
      if (found.faction === 'hostile') {
        if (!shift && game.leader) game.leader.queue = [];
        cmdAttack(game, found);
      } else if (found !== game.leader) interact(game, found);
    } else interact(game, found);
  }
  private onCanvas(x: number, y: number): [number, number] {
    const { view, width, height } = this.stage;
    return [(x / width) * view.width, (y / height) * view.height];
  }

  useNearest(): void {
    const game = this.game!;
    const { leader } = game;
    if (!leader) return;
    const things = game.objects.filter(
      ({ type, found, looted }) => type !== 'trig' && (type !== 'mine' || found) && !looted,
    );
    const people = game.creatures.filter(
      (c) => !c.dead && c !== leader && c.faction !== 'hostile' && (c.dlg || c.bark || c.pid),
    );
    let best: (typeof things)[number] | Creature | null = null;
    let least = 4;
    for (const one of [...things, ...people]) {
      // Whoever walks along stands nearer than all else.
      const away = dist(one.x, one.z, leader.x, leader.z) + ('uid' in one && one.pid ? 1.6 : 0);
      if (away < least) [best, least] = [one, away];
    }
    const door = game.doors.find(
      ({ open, locked, x, z }) => !open && locked && dist(x + 0.5, z + 0.5, leader.x, leader.z) < Math.min(least, 2),
    );
    if (door) interact(game, door);
    else if (best) interact(game, best);
    else this.overlay.tell('Рядом нет ничего интересного');
  }

  private findHover(game: Game): void {
    const { x, y } = this.input.pointer;
    const found =
      this.r && game.mode === 'play' ? this.r.pick(game, x * this.stage.view.width, y * this.stage.view.height) : null;
    this.hover = found && 'uid' in found ? found : null;
    this.pointed = found && 'n' in found ? found : null;
    this.stage.view.style.cursor = found && !('ground' in found) ? 'pointer' : '';
  }
  pointed: { n: string; x: number; z: number } | null = null;

  // ── Over the picture ──

  sfx(id: string): void {
    this.audio.play(id);
    if (id === 'alert') this.audio.music('battle');
  }
  music(): void {
    const { game } = this;
    if (game?.area) this.audio.music(game.area.def.music);
  }
  clearOverlay(): void {
    this.ovx.clearRect(0, 0, this.W, this.H);
  }

  private isFighting = false;

  reportState(): unknown {
    const { game } = this;
    return game?.area ? { area: game.area.id, quests: game.quests, log: game.log.slice(-12) } : undefined;
  }

  destroy(): void {
    if (this.destroyed) return;
    this.destroyed = true;
    this.stage.destroy();
  }
}
