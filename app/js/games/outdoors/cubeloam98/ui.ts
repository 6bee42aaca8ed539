import './cubeloam98.css';
import { Input } from '#kits/games/input.ts';
import { keyLabel } from '#kits/games/key-label.ts';
import { Look } from '#kits/games/look.ts';
import { type PanelAction, Panels } from '#kits/games/panels.ts';
import { Settings } from '#kits/games/saves.ts';
import { settingRows } from '#kits/games/setting-rows.ts';
import { type Host, Stage } from '#kits/games/stage.ts';
import { Between, Steps } from '#kits/games/steps.ts';
import { make } from '#lib/make.ts';
import { whisper } from './ambience.ts';
import { drawHud, type Toast } from './hud.ts';
import { ACHIEVEMENTS } from './rules/achievements.ts';
import { ITEMS, idOf } from './rules/blocks.ts';
import { seedFromString } from './rules/core.ts';
import { type Difficulty, Game, type GameEvent, type Mode } from './rules/game.ts';
import {
  type Area,
  addToInventory,
  clickSlot,
  closeScreen,
  creativeTake,
  openAt,
  type Stack,
  slotArea,
  stackOf,
  takeResult,
  updateCraftResult,
} from './rules/inventory.ts';
import { restore, serialize } from './rules/save.ts';
import { still, type Wishes } from './rules/walk.ts';
import { key3 } from './rules/world.ts';
import { drawers, paintSlot, pockets, type SlotElement, showFire } from './slots.ts';
import { Audio } from './sounds.ts';
import { IconCache } from './view/icons.ts';
import { buildLogo } from './view/logo.ts';
import { Renderer } from './view/render.ts';
import {
  copyWorld,
  filled,
  newWorldId,
  readWorld,
  removeWorld,
  renameWorld,
  setWorlds,
  type WorldEntry,
  worlds,
  writeWorld,
} from './worlds.ts';

type Action = 'forward' | 'back' | 'left' | 'right' | 'jump' | 'sneak' | 'sprint' | 'inventory' | 'drop' | 'fly';
type ScreenMode = 'menu' | 'loading' | 'play' | 'pause' | 'dead' | 'inventory';

const actions: Record<Action, string> = {
  forward: 'Вперёд',
  back: 'Назад',
  left: 'Влево',
  right: 'Вправо',
  jump: 'Прыжок',
  sneak: 'Осторожный шаг',
  sprint: 'Бег',
  inventory: 'Карманы',
  drop: 'Предмет на землю',
  fly: 'Полёт',
};
const keys: Record<Action, string[]> = {
  forward: ['KeyW', 'ArrowUp', 'PadUp'],
  back: ['KeyS', 'ArrowDown', 'PadDown'],
  left: ['KeyA', 'ArrowLeft', 'PadLeft'],
  right: ['KeyD', 'ArrowRight', 'PadRight'],
  jump: ['Space', 'Pad0'],
  sneak: ['ShiftLeft', 'Pad1'],
  sprint: ['KeyR', 'Pad10'],
  inventory: ['KeyE', 'Pad3'],
  drop: ['KeyQ'],
  fly: ['KeyF'],
};
const difficulties: Record<Difficulty, string> = { easy: 'Лёгкая', normal: 'Обычная', hard: 'Трудная' };
const modes: Record<Mode, string> = { survival: 'Выживание', creative: 'Творчество' };
const steepest = Math.PI / 2 - 0.01;
/** Chunks around the player that stand before anybody sees them. */
const isNear = 3;

/** The frame of the game: pictures, sounds, saves and screens around one running world. */
export class UI {
  mode: ScreenMode = 'menu';
  game: Game | undefined;
  running = true;
  worldId = '';
  yaw = 0;
  pitch = 0;
  readonly mouse = { attack: false, attackClick: false, use: false, useHeld: false, useT: 0 };
  toasts: Toast[] = [];
  messages: { text: string; t: number }[] = [];
  hurtFlash = 0;
  wake = 0;
  hoverSlot: SlotElement | undefined;
  readonly stage: Stage;
  readonly view = make('canvas');
  readonly hud = make('canvas', 'game-hud');
  readonly sound = new Audio();
  readonly icons = new IconCache();
  readonly panels: Panels;
  renderer: Renderer;
  private readonly settings = new Settings('cubeloam98', {
    sound: 7,
    music: 5,
    dither: true,
    bob: true,
    fov: 70,
    renderDistance: 6,
    resolution: '300',
    sens: 5,
    invertY: false,
    knowsPockets: false,
  });
  private readonly input: Input<Action>;
  private readonly look: Look<Action>;
  private readonly steps = new Steps(20, { longest: 0.25 });
  private readonly between = new Between(['x', 'y', 'z'], { jump: 4 });
  private readonly cursor = make('div', 'cubeloam98-cursor', make('canvas'), make('b'));
  private readonly tooltip = make('div', 'cubeloam98-tip');
  private readonly dirt: string;
  chosen = 9;
  private lastHeld = 0;
  private lastJump = 0;
  private lastForward = 0;
  /** Two quick steps forward become a run, until the key is let go. */
  private isRunning = false;
  private missing = 0;
  private sinceSave = 0;
  private sinceWhisper = 0;
  private isStale = true;
  time = 0;
  private slots: SlotElement[] = [];

  constructor(root: HTMLElement, host?: Host) {
    this.stage = new Stage(root, { className: 'cubeloam98', hasView: false }, host);
    const { element, life } = this.stage;
    element.append(this.view, this.hud);
    this.renderer = this.makeRenderer();
    this.input = new Input(this.stage, { actions, keys, store: 'orvane_cubeloam98_keys', most: 3 });
    this.look = new Look(this.input);
    this.panels = new Panels(this.stage, { input: this.input, sound: () => this.sound.play('click') });
    this.dirt = this.makeDirt();
    this.panels.element.style.setProperty('--logo', `url(${buildLogo(this.icons).toDataURL()})`);
    Object.assign(this.cursor.firstElementChild!, { width: 32, height: 32 });
    this.cursor.hidden = this.tooltip.hidden = true;
    element.append(this.cursor, this.tooltip);
    this.listen(element, life.signal);
    this.stage.onResize(() => this.resize());
    this.stage.onRest(() => this.onRest());
    this.stage.frames((seconds) => this.frame(seconds));
    this.applyOptions();
    this.showMain();
  }

  private makeRenderer(): Renderer {
    const renderer = new Renderer(this.view, {
      onRestored: () => {
        const world = this.game?.world;
        for (const chunk of world?.chunks.values() ?? []) {
          chunk.mesh = null;
          world!.markChunkDirty(chunk.cx, chunk.cz);
        }
        this.renderer = this.makeRenderer();
        this.applyOptions();
      },
    });
    renderer.kiteId = idOf('kite');
    return renderer;
  }

  private listen(element: HTMLElement, signal: AbortSignal): void {
    element.addEventListener('mousedown', (event) => this.mousedown(event), { signal });
    element.addEventListener('pointermove', (event) => this.mousemove(event), { signal });
    element.addEventListener('pointermove', (event) => this.followPointer(event), { signal });
    window.addEventListener(
      'mouseup',
      ({ button }) => {
        if (button === 0) this.mouse.attack = false;
        if (button === 2) this.mouse.useHeld = false;
      },
      { signal },
    );
    for (const event of ['pointerdown', 'keydown'] as const)
      element.addEventListener(event, () => this.sound.init(), { capture: true, signal });
    this.panels.element.addEventListener('keydown', (event) => this.pocketKey(event), { signal });
    this.input.onPress((code) => this.press(code));
    this.input.hintWhile(() => this.isPlaying);
  }

  get options() {
    return this.settings.values;
  }
  get bagKey(): string {
    const [key] = this.input.keys.inventory;
    return this.settings.values.knowsPockets || !key ? '' : this.stage.words.say(keyLabel(key));
  }
  get isPlaying(): boolean {
    return this.mode === 'play' && !this.panels.isOpen;
  }
  /** For a report of a problem. */
  reportState(): unknown {
    const { game } = this;
    return {
      mode: this.mode,
      seed: game?.world.seed,
      place: game && [game.player.x, game.player.y, game.player.z],
      stats: game?.stats,
    };
  }

  // ── Options and size ──

  applyOptions(): void {
    const { sound, music, dither, bob, fov, renderDistance } = this.settings.values;
    this.sound.setVolume((sound / 10) ** 1.5);
    this.sound.setMusicVolume((music / 10) ** 1.5);
    Object.assign(this.renderer, { dither, viewBob: bob, fov });
    if (this.game) this.game.renderDistance = renderDistance;
    this.resize();
  }

  resize(): void {
    const width = this.stage.root.clientWidth || 640;
    const height = this.stage.root.clientHeight || 480;
    const lines = Number(this.settings.values.resolution);
    const columns = Math.round((lines * width) / height);
    if (this.renderer.width !== columns || this.renderer.height !== lines) this.renderer.resize(columns, lines);
    const scale = Math.max(1, Math.round(height / 300));
    const size = { width: Math.round(width / scale), height: Math.round(height / scale) };
    if (this.hud.width !== size.width || this.hud.height !== size.height) Object.assign(this.hud, size);
    this.isStale = true;
  }

  private onRest(): void {
    this.sound.rest(!this.stage.isActive);
    if (!this.stage.isActive && this.mode === 'play') {
      this.mouse.attack = this.mouse.useHeld = false;
      this.showPause();
    }
  }

  // ── Mouse and keys ──

  mousedown(event: MouseEvent): void {
    if (!this.stage.isActive || !this.isPlaying || !this.game) return;
    event.preventDefault();
    this.stage.focus();
    if (!this.input.isLocked) this.input.lockPointer();
    if (event.button === 0) this.mouse.attack = this.mouse.attackClick = true;
    if (event.button === 1) this.pickBlock();
    if (event.button === 2) Object.assign(this.mouse, { use: true, useHeld: true, useT: 0 });
  }

  mousemove(event: MouseEvent): void {
    if (!this.isPlaying || !this.input.isLocked) return;
    this.turn(event.movementX, event.movementY);
  }
  private turn(right: number, down: number): void {
    const { sens, invertY } = this.settings.values;
    const pace = 0.0025 * (sens / 5);
    this.yaw -= right * pace;
    this.pitch += down * pace * (invertY ? 1 : -1);
    this.pitch = Math.max(-steepest, Math.min(steepest, this.pitch));
  }

  private press(code: string): unknown {
    const { game } = this;
    if (!this.isPlaying || !game) return false;
    if (this.input.isPause(code)) {
      this.showPause();
      return true;
    }
    if (code === 'F5') return this.saveGame() && this.pushMessage('Сохранено');
    const digit = /^Digit([1-9])$/.exec(code);
    if (digit) game.selected = Number(digit[1]) - 1;
    if (code === 'WheelUp') game.selected = (game.selected + 8) % 9;
    if (code === 'WheelDown') game.selected = (game.selected + 1) % 9;
    if (this.input.keys.forward.includes(code)) {
      this.isRunning = this.time - this.lastForward < 0.3;
      this.lastForward = this.time;
    }
    if (this.input.keys.jump.includes(code)) {
      if (this.time - this.lastJump < 0.3) this.toggleFlight();
      this.lastJump = this.time;
    }
    return false;
  }
  private toggleFlight(): void {
    const { game } = this;
    if (game?.mode === 'creative') game.player.flying = !game.player.flying;
  }

  pickBlock(): void {
    const { game } = this;
    const target = game?.target;
    if (!game || !target || 'entity' in target) return;
    const id = target.id === idOf('furnace_lit') ? idOf('furnace') : target.id;
    const there = game.inventory.findIndex((stack, slot) => slot < 9 && stack?.id === id);
    if (there >= 0) game.selected = there;
    else if (game.mode === 'creative') game.inventory[game.selected] = stackOf(id);
  }

  private wishes(): Wishes {
    const { input } = this;
    this.isRunning &&= input.isDown('forward');
    return {
      forward: input.axis('back', 'forward'),
      right: input.axis('left', 'right'),
      jump: input.wants('jump'),
      sneak: input.isDown('sneak'),
      sprint: this.isRunning || input.isDown('sprint'),
      attack: this.mouse.attack,
    };
  }

  // ── Frames ──

  private frame(seconds: number): void {
    const { game } = this;
    this.time += seconds;
    if (!game || !this.running) return;
    if (this.mode === 'loading') {
      this.load(game);
      return;
    }
    const isWaiting = this.mode === 'pause' || (this.mode === 'play' && this.panels.isOpen);
    if (isWaiting && !this.isStale) return;
    this.isStale = false;
    if (!isWaiting) this.run(game, seconds);
    // Whoever runs meets six new chunks a second, and each takes some three milliseconds.
    this.missing = this.renderer.prepare(game, this.missing > 0 ? 5 : 1.8);
    const { player, entities } = game;
    const bodies = [player, ...entities];
    Object.assign(player, { yaw: this.yaw, pitch: this.pitch });
    this.between.show(bodies, this.steps.share, () => this.renderer.draw(game, seconds, this.time));
    drawHud(this.hud.getContext('2d')!, game, this.icons, this);
  }

  private run(game: Game, seconds: number): void {
    if (this.isPlaying) this.turnFreely(seconds);
    for (let due = this.steps.due(seconds); due > 0; due--) {
      Object.assign(game.player, { yaw: this.yaw, pitch: this.pitch });
      this.between.remember([game.player, ...game.entities]);
      if (this.isPlaying) this.act(game);
      game.tick(this.isPlaying ? this.wishes() : still);
      this.processEvents();
    }
    if (this.isPlaying) {
      Object.assign(game.player, { yaw: this.yaw, pitch: this.pitch });
      game.updateTarget();
    }
    const fade = (value: number, pace = 1) => Math.max(0, value - seconds * pace);
    this.hurtFlash = fade(this.hurtFlash);
    this.wake = fade(this.wake, 0.6);
    for (const note of [...this.toasts.slice(0, 2), ...this.messages]) note.t -= seconds;
    this.toasts = this.toasts.filter(({ t }) => t > 0);
    this.messages = this.messages.filter(({ t }) => t > 0);
    this.chosen += seconds;
    const held = game.held()?.id ?? 0;
    if (held !== this.lastHeld) {
      this.lastHeld = held;
      this.chosen = 0;
    }
    this.sinceWhisper += seconds;
    if (this.sinceWhisper > 2.5) this.listenAround(game);
    this.sound.yaw = this.yaw;
    this.sound.follow(seconds);
    if (this.mode === 'inventory') {
      showFire(this.panels.element, game);
      if (game.container?.be.type === 'furnace') this.refreshSlots();
    }
    this.sinceSave += seconds;
    if (this.sinceSave > 30) this.saveGame();
  }

  private listenAround(game: Game): void {
    this.sinceWhisper = Math.random();
    const name = whisper(game);
    if (!name) return;
    const { x, eye, z } = game.player;
    const [angle, away] = [Math.random() * 2 * Math.PI, 6 + Math.random() * 8];
    this.sound.playAt(name, x + Math.cos(angle) * away, eye + 2, z + Math.sin(angle) * away, x, eye, z);
  }

  /** Where the pointer may not be taken, its place turns the view. */
  private turnFreely(seconds: number): void {
    if (!this.input.isLockDenied) return;
    this.look.follow(seconds, { mouse: 5 });
    const { right, up } = this.look.take();
    this.turn(right * 400, -up * 400 * (this.settings.values.invertY ? -1 : 1));
  }

  private act(game: Game): void {
    const { mouse, input } = this;
    if (mouse.attackClick || mouse.use) game.updateTarget(); // What is under the crosshair now, not a tick ago.
    if (mouse.attackClick) game.attack();
    if (mouse.useHeld && !mouse.use) {
      mouse.useT += this.steps.length;
      if (mouse.useT >= 0.25) mouse.use = true;
    }
    if (mouse.use) {
      mouse.useT = 0;
      game.use();
    }
    mouse.attackClick = mouse.use = false;
    if (input.take('fly')) this.toggleFlight();
    if (input.take('inventory')) this.showInventory();
    const stack = game.held();
    if (!input.take('drop') || !stack) return;
    const { player } = game;
    const [x, y, z] = player.forward;
    const item = game.dropItem(player.x, player.eye - 0.3, player.z, { ...stack, count: 1 }, x * 6, y * 6 + 1.5, z * 6);
    if (item) item.pickupDelay = 1.5;
    if (--stack.count <= 0) game.inventory[game.selected] = null;
  }

  processEvents(): void {
    const { game } = this;
    if (!game) return;
    const { events } = game;
    game.events = [];
    for (const event of events) this.show(game, event);
  }

  private show(game: Game, event: GameEvent): void {
    const { x, eye, z } = game.player;
    if (event.type === 'sound') this.sound.playAt(event.name, event.x, event.y, event.z, x, eye, z);
    else if (event.type === 'message') this.pushMessage(event.text);
    else if (event.type === 'achievement') {
      this.toasts.push({ name: event.name, desc: event.desc, t: 5 });
      this.sound.play('achievement');
    } else if (event.type === 'hurt') this.hurtFlash = 0.4;
    else if (event.type === 'wake') this.wake = 1;
    else if (event.type === 'burst') this.renderer.burst(event.x, event.y, event.z, event.id, event.count);
    else if (event.type === 'death') this.showDeath();
    else if (event.type === 'open') this.openPlace(game, event);
  }

  private openPlace(game: Game, { what, x, y, z }: Extract<GameEvent, { type: 'open' }>): void {
    if (what === 'sign') {
      const sign = game.world.blockEntities.get(key3(x, y, z));
      this.panels.ask(
        'Табличка',
        sign?.type === 'sign' ? sign.text : '',
        (text) => game.world.blockEntities.set(key3(x, y, z), { type: 'sign', text }),
        28,
      );
      return;
    }
    openAt(game, what, x, y, z);
    this.showInventory({ table: 'Стол', furnace: 'Печь', chest: 'Сундук' }[what]);
  }

  pushMessage(text: string): void {
    this.messages.push({ text, t: 4 });
  }

  // ── Worlds ──

  saveGame(): boolean {
    const { game, worldId } = this;
    this.sinceSave = 0;
    if (!game || !worldId) return false;
    const isKept = writeWorld(worldId, serialize(game));
    if (isKept)
      setWorlds(
        worlds().map((world) =>
          world.id === worldId ? { ...world, saved: Date.now(), mode: game.mode, difficulty: game.difficulty } : world,
        ),
      );
    else this.pushMessage('Не удалось сохранить: мало места');
    return isKept;
  }

  createWorld(name: string, seedText: string, mode: Mode, difficulty: Difficulty): void {
    const seed = seedFromString(seedText);
    const id = newWorldId();
    const entry: WorldEntry = { id, name: name || 'Новый мир', seed, mode, difficulty, saved: Date.now() };
    setWorlds([entry, ...worlds()]);
    this.startGame(id, entry);
  }

  startGame(id: string, opts: Pick<WorldEntry, 'seed' | 'name' | 'mode' | 'difficulty'>): void {
    this.leaveWorld();
    this.worldId = id;
    this.showLoading('Создание мира...');
    this.stage.life.after(30, () => {
      try {
        const saved = readWorld(id);
        const options = { renderDistance: this.settings.values.renderDistance, ...opts };
        this.game = saved ? restore(saved, options) : new Game(options);
        this.yaw = this.game.player.yaw;
        this.pitch = this.game.player.pitch;
        this.steps.reset();
      } catch (error) {
        console.error(error);
        this.worldId = '';
        this.showMain();
        void this.panels.message('Ошибка загрузки мира');
      }
    });
  }

  /** The land around the player first; the rest comes while one walks. */
  private load(game: Game): void {
    const all = (isNear * 2 + 1) ** 2;
    const missing = this.renderer.prepare(game, 24, isNear);
    this.panels.element
      .querySelector<HTMLElement>('.game-panel-bar')
      ?.style.setProperty('--share', `${((all - missing) / all) * 100}%`);
    if (missing > 0) return;
    if (game.tickCount === 0 && game.time === 1000) {
      game.findFooting();
      this.yaw = game.widestView();
    }
    if (game.player.dead) this.showDeath();
    else this.resume();
  }

  private leaveWorld(): void {
    if (this.game) this.renderer.forget(this.game.world);
    this.game = undefined;
    this.worldId = '';
    this.toasts = [];
    this.messages = [];
    this.hud.getContext('2d')!.clearRect(0, 0, this.hud.width, this.hud.height);
  }

  quitToMenu(): void {
    this.leaveWorld();
    this.showMain();
  }

  resume(): void {
    const { game } = this;
    if (this.mode === 'loading' && game?.tickCount === 0) this.sinceSave = 25; // A new land is kept soon.
    this.panels.close();
    this.setLayer('');
    this.mode = 'play';
    this.input.forgetPresses();
    this.input.lockPointer();
  }

  // ── Screens ──

  private setLayer(look: '' | 'is-dirt' | 'is-dead'): void {
    const { element } = this.panels;
    element.classList.toggle('is-dirt', look === 'is-dirt');
    element.classList.toggle('is-dead', look === 'is-dead');
    element.style.backgroundImage = look === 'is-dirt' ? `url(${this.dirt})` : '';
  }

  makeDirt(): string {
    const canvas = make('canvas');
    Object.assign(canvas, { width: 64, height: 64 });
    const pen = canvas.getContext('2d')!;
    for (let at = 0; at < 16; at++) this.icons.tile(pen, 'dirt', (at % 4) * 16, (at >> 2) * 16, 16);
    pen.fillStyle = 'rgb(0 0 0 / 60%)';
    pen.fillRect(0, 0, 64, 64);
    return canvas.toDataURL();
  }

  showMain(): void {
    this.mode = 'menu';
    this.panels.close();
    this.setLayer('is-dirt');
    const [newest] = worlds().toSorted((one, other) => other.saved - one.saved);
    const { onExit } = this.stage.host;
    const list: PanelAction[] = [
      ...(newest ? [{ label: `${newest.name}`, stays: true, act: () => this.startGame(newest.id, newest) }] : []),
      { label: 'Новый мир', stays: true, act: () => this.showNew() },
      ...(newest ? [{ label: 'Миры', stays: true, act: () => this.showWorlds() }] : []),
      { label: 'Настройки', stays: true, act: () => this.showOptions() },
      { label: 'Клавиши', stays: true, act: () => this.panels.keys() },
      ...(onExit ? [{ label: 'Выход', stays: true, act: () => onExit.call(this.stage.host) }] : []),
    ];
    this.panels.open({ title: 'Cubeloam 98', className: 'cubeloam98-menu', escape: 'nothing', actions: list });
  }

  private showNew(): void {
    const field = (length: number) => Object.assign(make('input'), { type: 'text', maxLength: length });
    const [name, seed] = [field(24), field(24)];
    let mode: Mode = 'survival';
    let difficulty: Difficulty = 'normal';
    const choice = <T extends string>(names: Record<T, string>, first: T, set: (value: T) => void) => {
      const all = Object.keys(names) as T[];
      let at = all.indexOf(first);
      const button = make('button', '', names[first]);
      button.type = 'button';
      button.addEventListener('click', () => {
        at = (at + 1) % all.length;
        button.textContent = names[all[at]!];
        set(all[at]!);
      });
      return button;
    };
    const fields: [string, HTMLElement][] = [
      ['Название', name],
      ['Зерно', seed],
      ['Режим', choice(modes, mode, (value) => (mode = value))],
      ['Сложность', choice(difficulties, difficulty, (value) => (difficulty = value))],
    ];
    const rows = make(
      'div',
      'cubeloam98-new',
      ...fields.flatMap(([label, element]) => [make('span', '', label), element]),
    );
    this.panels.open({
      title: 'Новый мир',
      body: () => rows,
      isRow: true,
      actions: [
        { label: 'Создать', stays: true, act: () => this.createWorld(name.value.trim(), seed.value, mode, difficulty) },
        { label: 'Назад', act: () => {} },
      ],
    });
  }

  private showWorlds(): void {
    const body = () => {
      const rows = worlds().map((world) => {
        const when = new Date(world.saved).toLocaleString('ru', { dateStyle: 'short', timeStyle: 'short' });
        const button = make(
          'button',
          '',
          make('span', '', world.name),
          make('small', '', `${modes[world.mode]} · ${when}`),
        );
        button.type = 'button';
        button.addEventListener('click', () => this.showWorld(world));
        return button;
      });
      const share = filled();
      const left =
        share >= 0.9 ? [make('p', '', `Свободно места: ${Math.max(0, Math.round((1 - share) * 100))}%`)] : [];
      return make('div', 'cubeloam98-worlds', ...left, ...rows);
    };
    this.panels.open({ title: 'Миры', body, actions: [{ label: 'Назад', act: () => {} }] });
  }

  private showWorld(world: WorldEntry): void {
    const again = () => {
      this.showMain();
      if (worlds().length > 0) this.showWorlds();
    };
    const remove = async () => {
      if (
        !(await this.panels.question(`«${world.name}» исчезнет навсегда.`, {
          yes: 'Удалить',
          no: 'Оставить',
          enter: 1,
        }))
      )
        return;
      removeWorld(world.id);
      again();
    };
    const copy = () => {
      const isCopied = copyWorld(world);
      again();
      if (!isCopied) void this.panels.message('Не удалось сохранить: мало места');
    };
    const rename = (name: string) => {
      if (name) renameWorld(world.id, name);
      again();
    };
    this.panels.open({
      title: world.name,
      body: `Зерно: ${world.seed}\n${modes[world.mode]}, сложность: ${difficulties[world.difficulty].toLowerCase()}`,
      actions: [
        { label: 'Войти', stays: true, act: () => this.startGame(world.id, world) },
        { label: 'Переименовать', stays: true, act: () => this.panels.ask('Название', world.name, rename) },
        { label: 'Копия', stays: true, act: copy },
        { label: 'Удалить', stays: true, act: () => void remove() },
        { label: 'Назад', act: () => {} },
      ],
    });
  }

  showOptions(): void {
    const { level, flag, choice } = settingRows(this.settings, () => this.applyOptions());
    this.panels.options('Настройки', [
      level('sound', 'Звук'),
      level('music', 'Музыка'),
      level('sens', 'Мышь', { from: 1, to: 15 }),
      flag('invertY', 'Мышь наоборот'),
      level('fov', 'Угол зрения', { from: 50, to: 100, step: 5 }),
      level('renderDistance', 'Даль', { from: 3, to: 10 }),
      choice('resolution', 'Чёткость', {
        200: '200 строк',
        240: '240 строк',
        300: '300 строк',
        480: '480 строк',
        720: '720 строк',
      }),
      flag('dither', 'Крапинки'),
      flag('bob', 'Покачивание'),
    ]);
  }

  showLoading(text: string): void {
    this.mode = 'loading';
    this.panels.close();
    this.setLayer('is-dirt');
    const body = () => make('div', '', make('p', '', 'Построение ландшафта'), make('div', 'game-panel-bar'));
    this.panels.open({ title: text, className: 'cubeloam98-loading', escape: 'nothing', body });
  }

  showPause(): void {
    this.mode = 'pause';
    this.setLayer('');
    this.saveGame();
    const leave = () => {
      if (this.saveGame()) this.quitToMenu();
      else void this.panels.message('Не удалось сохранить: мало места');
    };
    this.panels.open({
      title: 'Пауза',
      className: 'cubeloam98-pause',
      escape: () => this.resume(),
      actions: [
        { label: 'Вернуться в игру', act: () => this.resume() },
        { label: 'Настройки', stays: true, act: () => this.showOptions() },
        { label: 'Достижения', stays: true, act: () => this.showAchievements() },
        { label: 'Сохранить и выйти', stays: true, act: leave },
      ],
    });
  }

  showAchievements(): void {
    const { game } = this;
    if (!game) return;
    const rows = Object.entries(ACHIEVEMENTS).map(([id, { name, desc }]) => {
      const isDone = game.achievements.has(id);
      return make(
        'div',
        `cubeloam98-deed ${isDone ? 'done' : 'todo'}`,
        `${isDone ? '✔ ' : ''}`,
        make('b', '', name),
        make('small', '', desc),
      );
    });
    const { mined, placed, kills, deaths, crafted } = game.stats;
    const line = `Добыто блоков: ${mined} · Поставлено: ${placed} · Убито: ${kills} · Смертей: ${deaths} · Скрафчено: ${crafted}`;
    this.panels.open({
      title: 'Достижения',
      className: 'cubeloam98-ach',
      body: () => make('div', '', make('div', 'game-panel-rows', ...rows), make('p', '', line)),
      actions: [{ label: 'Назад', act: () => {} }],
    });
  }

  showDeath(): void {
    const { game } = this;
    if (!game) return;
    if (this.mode === 'inventory') this.closePockets();
    this.panels.close();
    this.mode = 'dead';
    this.setLayer('is-dead');
    this.saveGame();
    const respawn = () => {
      game.respawn();
      this.resume();
    };
    this.panels.open({
      title: 'Вы погибли!',
      className: 'cubeloam98-death',
      body: `${game.deathReason}\nОчки: ${game.stats.mined + 10 * game.stats.kills}`,
      escape: 'nothing',
      actions: [
        { label: 'Возродиться', act: respawn },
        {
          label: 'В главное меню',
          act: () => {
            game.respawn();
            this.saveGame();
            this.quitToMenu();
          },
        },
      ],
    });
  }

  // ── Pockets ──

  showInventory(title = ''): void {
    const { game } = this;
    if (!game) return;
    this.mode = 'inventory';
    this.mouse.attack = this.mouse.useHeld = false;
    const makeSlot = (area: Area, i: number) => this.slotEl(area, i);
    const isShelf = game.mode === 'creative' && title === '';
    if (title === '' && !this.settings.values.knowsPockets) this.settings.change({ knowsPockets: true });
    this.slots = [];
    this.panels.open({
      ...(title && { title }),
      className: 'cubeloam98-inventory',
      body: () => (isShelf ? drawers(makeSlot) : pockets(game, makeSlot)),
      escape: () => this.closePockets(),
    });
    this.refreshSlots();
  }

  private closePockets(): void {
    if (this.game) closeScreen(this.game);
    this.cursor.hidden = this.tooltip.hidden = true;
    this.hoverSlot = undefined;
    this.slots = [];
    this.resume();
  }

  private pocketKey(event: KeyboardEvent): void {
    const { game, hoverSlot } = this;
    if (this.mode !== 'inventory' || !game || event.repeat) return;
    if (this.input.keys.inventory.includes(event.code)) {
      event.preventDefault();
      this.settings.change({ knowsPockets: true });
      this.panels.stepBack();
      return;
    }
    const digit = /^Digit([1-9])$/.exec(event.code);
    if (!digit || !hoverSlot || !['inv', 'chest'].includes(hoverSlot.area)) return;
    // The thing under the pointer and the one on the belt change places.
    const slots = slotArea(game, hoverSlot.area)!;
    const belt = Number(digit[1]) - 1;
    [slots[hoverSlot.index], game.inventory[belt]] = [game.inventory[belt] ?? null, slots[hoverSlot.index] ?? null];
    this.refreshSlots();
  }

  slotEl(area: Area, i: number): SlotElement {
    const canvas = make('canvas');
    Object.assign(canvas, { width: 32, height: 32 });
    const element = Object.assign(make('div', 'cubeloam98-slot', canvas, make('b'), make('u')), {
      area,
      index: i,
    }) as SlotElement;
    element.addEventListener('mousedown', (event) => {
      event.preventDefault();
      this.slotClick(area, i, event.button, event.shiftKey);
    });
    element.addEventListener('pointerenter', () => {
      this.hoverSlot = element;
      this.showTip();
    });
    element.addEventListener('pointerleave', () => {
      this.hoverSlot = undefined;
      this.tooltip.hidden = true;
    });
    this.slots.push(element);
    paintSlot(element, this.stackFor(area, i), this.icons);
    return element;
  }

  slotClick(area: Area, i: number, button: number, shift: boolean): void {
    const { game } = this;
    if (!game) return;
    this.sound.play('click');
    if (area === 'creative') {
      if (shift) addToInventory(game, stackOf(i, ITEMS[i]!.stack === 1 ? 1 : 64));
      else creativeTake(game, i, button);
    } else if (area === 'result') takeResult(game, shift);
    else clickSlot(game, area, i, button, shift);
    this.refreshSlots();
  }

  stackFor(area: Area, i: number): Stack | null {
    const { game } = this;
    if (!game) return null;
    if (area === 'inv') return game.inventory[i] ?? null;
    if (area === 'armor') return game.armor[i] ?? null;
    if (area === 'craft') return game.craft[Math.floor(i / game.craftSize) * 3 + (i % game.craftSize)] ?? null;
    if (area === 'creative') return stackOf(i);
    if (area === 'result') {
      updateCraftResult(game);
      return game.craftResult;
    }
    const open = game.container?.be;
    return open?.type === area ? (open.slots[i] ?? null) : null;
  }

  refreshSlots(): void {
    const { game } = this;
    this.slots = this.slots.filter((slot) => slot.isConnected || slot.area !== 'creative');
    for (const slot of this.slots)
      if (slot.area !== 'creative') paintSlot(slot, this.stackFor(slot.area, slot.index), this.icons);
    const held = game?.cursor;
    this.cursor.hidden = !held;
    if (held) {
      const [canvas, count] = this.cursor.children as unknown as [HTMLCanvasElement, HTMLElement];
      const pen = canvas.getContext('2d')!;
      pen.clearRect(0, 0, 32, 32);
      pen.drawImage(this.icons.icon(held.id), 0, 0);
      count.textContent = held.count > 1 ? String(held.count) : '';
    }
    this.showTip();
  }

  private showTip(): void {
    const stack = this.hoverSlot && this.stackFor(this.hoverSlot.area, this.hoverSlot.index);
    this.tooltip.hidden = !stack || !!this.game?.cursor;
    if (stack) this.tooltip.textContent = ITEMS[stack.id]!.name;
  }
  private followPointer(event: PointerEvent): void {
    if (this.mode !== 'inventory') return;
    const { x, y } = this.stage.pointOf(event, this.stage.width, this.stage.height);
    for (const one of [this.cursor, this.tooltip]) Object.assign(one.style, { left: `${x}px`, top: `${y}px` });
  }

  // ── The end ──

  destroy(): void {
    if (!this.running) return;
    this.running = false;
    if (this.game) {
      closeScreen(this.game);
      if (this.mode !== 'menu') this.saveGame();
    }
    this.sound.destroy();
    this.renderer.dispose();
    this.stage.destroy();
  }
}
