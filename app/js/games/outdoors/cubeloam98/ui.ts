/*
 * Joins the rules of the block world to the browser: it turns mouse and keys into wishes, steps
 * the game, and hands the result to the renderer, the sounds and the overlay. One `mode` field
 * steers everything, and the screen methods change it together with the panel that is open. Each
 * frame either builds land, waits, or runs the due steps and then draws. The game answers through
 * a list of events, which is emptied after every step. Saving goes through the bookmark, which
 * calls back for the data, so a save must come while mode and game still describe a living
 * session.
 */
import './cubeloam98.css';
import { Bookmark } from '#kits/games/bookmark.ts';
import { Input } from '#kits/games/input.ts';
import { keyLabel } from '#kits/games/key-label.ts';
import { Look } from '#kits/games/look.ts';
import { Panels } from '#kits/games/panels.ts';
import { Settings } from '#kits/games/saves.ts';
import { settingRows } from '#kits/games/setting-rows.ts';
import { type Host, Stage } from '#kits/games/stage.ts';
import { Between, Steps } from '#kits/games/steps.ts';
import { make } from '#lib/make.ts';
import { Ambience } from './ambience.ts';
import { deedList } from './deed-list.ts';
import { Front } from './front.ts';
import { Hud } from './hud.ts';
import { Notes } from './notes.ts';
import { Pockets } from './pockets.ts';
import { idOf } from './rules/blocks.ts';
import { seedFromString } from './rules/core.ts';
import { throwHeld } from './rules/deeds.ts';
import { type Difficulty, Game, type GameEvent, type Mode } from './rules/game.ts';
import { closeScreen, openAt, stackOf } from './rules/inventory.ts';
import { restore, serialize } from './rules/save.ts';
import { findFooting, widestView } from './rules/start.ts';
import { still, type Wishes } from './rules/walk.ts';
import { key3 } from './rules/world.ts';
import { showFire } from './slots.ts';
import { Audio } from './sounds.ts';
import { IconCache } from './view/icons.ts';
import { buildLogo } from './view/logo.ts';
import { Renderer } from './view/render.ts';
import { copyWorld, isBegun, newWorldId, setWorlds, shelf, type WorldEntry, worlds } from './worlds.ts';

type Action = 'forward' | 'back' | 'left' | 'right' | 'jump' | 'sneak' | 'sprint' | 'inventory' | 'drop' | 'fly';
/**
 * Decides what `frame()` does: 'loading' only builds land and 'pause' stops the steps, while
 * 'inventory' and 'dead' let the world run on without the player's wishes. `here()` gives no save
 * data in 'menu' and 'loading'. A panel can also lie over 'play', as the sign's question does, so
 * test `isAtPlay` before acting for the player.
 */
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
/**
 * The first key of `inventory` is also the one that `bagKey` names in its hint, so the order
 * within a list matters there.
 */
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
/**
 * Text for the key list only. The behaviour itself sits in `mousedown()`, `act()` and `press()`,
 * so a change there needs a change here.
 */
const fixed: [keys: string, does: string][] = [
  ['Левая кнопка', 'Бить. Держать: ломать'],
  ['Правая кнопка', 'Поставить, открыть, применить'],
  ['Колесо, 1–9', 'Взять в руку'],
  ['Нажать колесо', 'В руку то, на что смотрю'],
  ['F5', 'Сохранить'],
];
/**
 * About 89.4 degrees. Stopping just short of straight up or down keeps the view from tipping over
 * its own top.
 */
const steepest = Math.PI / 2 - 0.01;
/** Chunks around the player that stand before anybody sees them. */
const isNear = 3;

/** The frame of the game: pictures, sounds, saves and screens around one running world. */
export class UI {
  /**
   * Set it before calling `bookmark.keep()`, because `here()` reads it to decide whether there is
   * anything to save.
   */
  mode: ScreenMode = 'menu';
  game: Game | undefined;
  running = true;
  /** The one that is played, or about to be. */
  private entry: WorldEntry | undefined;
  /**
   * The view angles are owned here, not by the player. `run()` and `frame()` copy them onto the
   * player again and again, so a turn written to `game.player` alone is lost; `enter()` is the
   * place that reads them back from a loaded game.
   */
  yaw = 0;
  pitch = 0;
  /**
   * `attack` and `useHeld` last as long as the button is down. `attackClick` and `use` are single
   * orders that outlive a quick release and wait for the next step to consume them. `useT` gathers
   * the time since the last use while the right button is held.
   */
  readonly mouse = { attack: false, attackClick: false, use: false, useHeld: false, useT: 0 };
  readonly notes = new Notes();
  readonly stage: Stage;
  readonly view = make('canvas');
  readonly hud = make('canvas', 'game-hud');
  readonly sound = new Audio();
  private readonly ambience = new Ambience();
  readonly icons = new IconCache();
  /**
   * Field initialisers run from top to bottom, so `hud` and `icons` have to stay above this line.
   */
  private readonly over = new Hud(this.hud, this.icons);
  readonly panels: Panels;
  private readonly front: Front;
  private readonly pockets = new Pockets(this.icons, {
    click: () => this.sound.play('click'),
    // `stage` is not set yet when this field is initialised. That works because the arrow looks it
    // up only when a pointer event arrives.
    pointOf: (event) => this.stage.pointOf(event, this.stage.width, this.stage.height),
  });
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
  private readonly dirt: string;
  private lastJump = 0;
  private lastForward = 0;
  /** Two quick steps forward become a run, until the key is let go. */
  private isRunning = false;
  /**
   * What `prepare()` last reported as still to build. Above zero, the next frame grants it the
   * larger allowance.
   */
  private missing = 0;
  private readonly bookmark: Bookmark<Record<string, unknown>>;
  private wasKept = false;
  /**
   * Asks for one more picture while the world waits. Without it a resized or newly configured
   * canvas would stay as it was until the pause ends.
   */
  private isStale = true;
  time = 0;

  /**
   * The order matters: the renderer must exist before `applyOptions()` writes to it, the input
   * before the look and the panels that receive it, and both `front` and `dirt` before
   * `showMain()` uses them.
   */
  constructor(root: HTMLElement, host?: Host) {
    this.stage = new Stage(root, { className: 'cubeloam98', hasView: false }, host);
    const { element, life } = this.stage;
    element.append(this.view, this.hud);
    this.renderer = this.makeRenderer();
    this.input = new Input(this.stage, { actions, keys, store: 'orvane_cubeloam98_keys', most: 3, fixed });
    this.look = new Look(this.input);
    this.panels = new Panels(this.stage, { input: this.input, sound: () => this.sound.play('click') });
    this.bookmark = new Bookmark(this.stage, {
      saves: shelf,
      panels: this.panels,
      slot: () => this.entry?.id ?? '',
      here: () => this.here(),
      open: (record) => this.enter(record),
    });
    this.dirt = this.makeDirt();
    this.panels.element.style.setProperty('--logo', `url(${buildLogo(this.icons).toDataURL()})`);
    // `leave` stays undefined when the host offers no exit. Calling through `call` keeps the host
    // as `this`, which taking the method out of its object would lose.
    const { onExit } = this.stage.host;
    this.front = new Front(this.panels, {
      start: (world) => this.startGame(world),
      copy: (world) => copyWorld(world, this.bookmark.waiting(world.id)),
      remove: ({ id }) => this.bookmark.finish(id),
      create: (...wishes) => this.createWorld(...wishes),
      showMain: () => this.showMain(),
      showOptions: () => this.showOptions(),
      leave: onExit && (() => onExit.call(this.stage.host)),
    });
    element.append(this.pockets.cursor, this.pockets.tooltip);
    this.listen(element, life.signal);
    this.stage.onResize(() => this.resize());
    this.stage.onRest(() => this.onRest());
    this.stage.frames((seconds) => this.frame(seconds));
    this.applyOptions();
    this.showMain();
  }

  /**
   * When the renderer reports a restore, a new one on the same canvas takes its place. The new one
   * knows none of the settings, hence the second `applyOptions()`. Other code should read
   * `this.renderer` each time and not hold on to an old one.
   */
  private makeRenderer(): Renderer {
    const renderer = new Renderer(this.view, {
      onRestored: () => {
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
    element.addEventListener('pointermove', (event) => this.pockets.followPointer(event), { signal });
    // Listens on the window, since a button pressed over the game may be let go outside it; on the
    // element alone the blow would go on with no button down. The single orders `attackClick` and
    // `use` are left standing on purpose, so that a short click still counts.
    window.addEventListener(
      'mouseup',
      ({ button }) => {
        if (button === 0) this.mouse.attack = false;
        if (button === 2) this.mouse.useHeld = false;
      },
      { signal },
    );
    // Browsers let sound start only after a gesture by the user. The capture phase gets the event
    // before any inner element can stop it.
    for (const event of ['pointerdown', 'keydown'] as const)
      element.addEventListener(event, () => this.sound.init(), { capture: true, signal });
    // A key held down repeats its event; only the first one reaches the pockets.
    this.panels.element.addEventListener('keydown', ({ code, repeat }) => repeat || this.pockets.press(code), {
      signal,
    });
    this.input.onPress((code) => this.press(code));
    this.input.hintWhile(() => this.isAtPlay);
  }

  /**
   * Label of the pockets key for a hint, or nothing once the player has opened the pockets by
   * themselves or when no key is bound.
   */
  get bagKey(): string {
    const [key] = this.input.keys.inventory;
    return this.settings.values.knowsPockets || !key ? '' : this.stage.words.say(keyLabel(key));
  }
  /** Hands and eyes are the player's: no panel lies over the world. */
  get isAtPlay(): boolean {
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

  /**
   * The setting fixes the number of rows, and the columns follow the shape of the window: 300 rows
   * in 1280 by 720 give 533 columns. The overlay has its own whole-number scale, here round(720 /
   * 300) = 2, so it becomes 640 by 360. A size of zero, as before layout, falls back to 640 by
   * 480.
   */
  resize(): void {
    const width = this.stage.root.clientWidth || 640;
    const height = this.stage.root.clientHeight || 480;
    const lines = Number(this.settings.values.resolution);
    const columns = Math.round((lines * width) / height);
    if (this.renderer.width !== columns || this.renderer.height !== lines) this.renderer.resize(columns, lines);
    const scale = Math.max(1, Math.round(height / 300));
    const size = { width: Math.round(width / scale), height: Math.round(height / scale) };
    // Assigning a canvas size wipes the canvas even if the number is the same, so it is done only
    // on a real change.
    if (this.hud.width !== size.width || this.hud.height !== size.height) Object.assign(this.hud, size);
    this.isStale = true;
  }

  /**
   * Held buttons are dropped, because their release may never be heard. Only a game at play gets
   * the pause panel; an open inventory or the death screen stays as it is.
   */
  private onRest(): void {
    this.sound.rest(!this.stage.isActive);
    if (this.stage.isActive) return;
    this.mouse.attack = this.mouse.useHeld = false;
    if (this.isAtPlay) this.showPause();
  }

  // ── Mouse and keys ──

  mousedown(event: MouseEvent): void {
    if (!this.stage.isActive || !this.isAtPlay || !this.game) return;
    event.preventDefault();
    this.stage.focus();
    if (this.input.wantsPointer) return; // This click takes the pointer and does nothing else.
    if (event.button === 0) this.mouse.attack = this.mouse.attackClick = true;
    if (event.button === 1) this.pickBlock();
    if (event.button === 2) Object.assign(this.mouse, { use: true, useHeld: true, useT: 0 });
  }

  mousemove(event: MouseEvent): void {
    if (!this.isAtPlay || !this.input.isLocked) return;
    this.turn(event.movementX, event.movementY);
  }
  /**
   * Takes pointer movement in pixels. At sensitivity 5, a move of 100 to the right lowers yaw by
   * 0.25 radians. Moving down lowers pitch too, unless the mouse is inverted, and pitch is then
   * held within `steepest`.
   */
  private turn(right: number, down: number): void {
    const { sens, invertY } = this.settings.values;
    const pace = 0.0025 * (sens / 5);
    this.yaw -= right * pace;
    this.pitch += down * pace * (invertY ? 1 : -1);
    this.pitch = Math.max(-steepest, Math.min(steepest, this.pitch));
  }

  /**
   * Returns true when the key is used up here, as for pause and F5. Slots, running and flight
   * react as well but return false, so the same key still counts as an ordinary one.
   */
  private press(code: string): unknown {
    const { game } = this;
    if (!this.isAtPlay || !game) return false;
    if (this.input.isPause(code)) {
      this.showPause();
      return true;
    }
    if (code === 'F5') {
      this.bookmark.keep();
      // The message appears only if nothing is left waiting for this world after the save.
      if (!this.bookmark.waiting(this.entry!.id)) this.pushMessage('Сохранено');
      return true;
    }
    const digit = /^Digit([1-9])$/.exec(code);
    if (digit) game.selected = Number(digit[1]) - 1;
    // Adding 8 and taking the remainder of 9 is one step back without a negative number: from slot
    // 0 it leads to 8, from 5 to 4.
    if (code === 'WheelUp') game.selected = (game.selected + 8) % 9;
    if (code === 'WheelDown') game.selected = (game.selected + 1) % 9;
    if (this.input.keys.forward.includes(code)) {
      // Only a second press within 0.3 seconds starts a run; a slower one sets the flag back to
      // false. The stamp is written afterwards, or each press would be compared with itself.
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

  /**
   * Takes the block under the crosshair into the hand. Only the first nine slots are searched. If
   * it is not there, creative mode overwrites the selected slot with it, and other modes change
   * nothing. A lit furnace counts as the plain one, and creatures are passed over.
   */
  pickBlock(): void {
    const { game } = this;
    const target = game?.target;
    if (!game || !target || 'entity' in target) return;
    const id = target.id === idOf('furnace_lit') ? idOf('furnace') : target.id;
    const there = game.inventory.findIndex((stack, slot) => slot < 9 && stack?.id === id);
    if (there >= 0) game.selected = there;
    else if (game.mode === 'creative') game.inventory[game.selected] = stackOf(id);
  }

  /**
   * Reading the wishes uses up `attackClick`, so call this once for a step, and after `act()`,
   * which needs the same flag to strike.
   */
  private wishes(): Wishes {
    const { input, mouse } = this;
    this.isRunning &&= input.isDown('forward');
    const attack = mouse.attack || mouse.attackClick; // Also a click that was shorter than a step.
    mouse.attackClick = false;
    return {
      forward: input.axis('back', 'forward'),
      right: input.axis('left', 'right'),
      jump: input.wants('jump'),
      sneak: input.isDown('sneak'),
      sprint: this.isRunning || input.isDown('sprint'),
      attack,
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
    // The step comes before `wasKept` is read, because the bookmark may save inside `run()` and
    // the new chunks should then be skipped in this very frame.
    if (!isWaiting) this.run(game, seconds);
    // Whoever runs meets six new chunks a second, and each takes some three milliseconds. To save is enough for one frame.
    const isSaved = this.wasKept && !isWaiting;
    this.wasKept = false;
    if (!isSaved) this.missing = this.renderer.prepare(game, this.missing > 0 ? 5 : 1.8);
    const { player, entities } = game;
    const bodies = [player, ...entities];
    Object.assign(player, { yaw: this.yaw, pitch: this.pitch });
    this.between.show(bodies, this.steps.share, () => this.renderer.draw(game, seconds, this.time));
    this.over.draw(game, this.notes, this);
  }

  /**
   * Does as many fixed steps as the elapsed time calls for, which may be none. An event can open a
   * panel or end a life between two of them, so `isAtPlay` is asked again in each step, and the
   * remaining ones pass with `still`.
   */
  private run(game: Game, seconds: number): void {
    if (this.isAtPlay) this.turnFreely(seconds);
    for (let due = this.steps.due(seconds); due > 0; due--) {
      Object.assign(game.player, { yaw: this.yaw, pitch: this.pitch });
      // Must come before the tick, while the bodies still stand at their old places; `frame()`
      // later gives the same bodies to `show()` with the share of the step.
      this.between.remember([game.player, ...game.entities]);
      if (this.isAtPlay) this.act(game);
      game.tick(this.isAtPlay ? this.wishes() : still);
      this.processEvents();
    }
    if (this.isAtPlay) {
      // The view turns between steps too, so the target is found anew for each picture and not
      // only for each step.
      Object.assign(game.player, { yaw: this.yaw, pitch: this.pitch });
      game.updateTarget();
    }
    this.notes.pass(seconds, game.held()?.id ?? 0);
    this.ambience.pass(seconds, game, this.sound);
    this.sound.yaw = this.yaw;
    this.sound.follow(seconds);
    if (this.mode === 'inventory') {
      showFire(this.panels.element, game);
      if (game.container?.be.type === 'furnace') this.pockets.refreshSlots();
    }
    this.bookmark.step(seconds);
  }

  /** Where the pointer may not be taken, its place turns the view. */
  private turnFreely(seconds: number): void {
    if (!this.input.isLockDenied) return;
    this.look.follow(seconds, { mouse: 5 });
    const { right, up } = this.look.take();
    // `turn()` applies the mouse inversion itself, and the sign here cancels it. Looking up
    // therefore stays up whichever way `invertY` is set.
    this.turn(right * 400, -up * 400 * (this.settings.values.invertY ? -1 : 1));
  }

  /**
   * Carries out the single orders for one step. With the right button held, `useT` grows by the
   * step length, and at 0.25 the next use falls due, which sets the count back to zero. A fresh
   * click skips the count and is used at once.
   */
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
    mouse.use = false;
    if (input.take('fly')) this.toggleFlight();
    if (input.take('inventory')) this.showInventory();
    if (input.take('drop')) throwHeld(game);
  }

  processEvents(): void {
    const { game } = this;
    if (!game) return;
    const { events } = game;
    // A new list goes in before the old one is walked. Events that the handlers themselves cause
    // land in the new list and wait for the next call, so the loop cannot grow under its own feet.
    game.events = [];
    for (const event of events) this.show(game, event);
  }

  private show(game: Game, event: GameEvent): void {
    const { x, eye, z } = game.player;
    if (event.type === 'sound') this.sound.playAt(event.name, event.x, event.y, event.z, x, eye, z);
    else if (event.type === 'message') this.pushMessage(event.text, event.seconds);
    else if (event.type === 'achievement') {
      this.notes.toasts.push({ name: event.name, desc: event.desc, t: 5 });
      this.sound.play('achievement');
    } else if (event.type === 'hurt') this.notes.hurtFlash = 0.4;
    else if (event.type === 'wake') this.notes.wake = 1;
    else if (event.type === 'burst') this.renderer.crumbs.burst(event.x, event.y, event.z, event.id, event.count);
    else if (event.type === 'death') this.showDeath();
    else if (event.type === 'open') this.openPlace(game, event);
  }

  /**
   * A sign asks for its text in a panel and writes the answer back into the world. The other
   * places are opened in the rules first and shown second, since the pockets are drawn from the
   * state of the game.
   */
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

  pushMessage(text: string, seconds = 4): void {
    this.notes.messages.push({ text, t: seconds });
  }

  // ── Worlds ──

  private here() {
    const { game } = this;
    if (!game || this.mode === 'menu' || this.mode === 'loading') return undefined;
    this.wasKept = true;
    return { data: serialize(game), name: game.name };
  }

  createWorld(name: string, seedText: string, mode: Mode, difficulty: Difficulty): void {
    const seed = seedFromString(seedText);
    const entry = { id: newWorldId(), name: name || 'Новый мир', seed, mode, difficulty, saved: Date.now() };
    setWorlds([entry, ...worlds()]);
    this.startGame(entry);
  }

  /**
   * `entry` is set first because the bookmark asks for its id through `slot`, and `enter()` takes
   * seed and mode from it. A world with a save goes through the bookmark, which comes back to
   * `enter()` with the record; an unbegun one goes there directly with none.
   */
  private startGame(world: WorldEntry): void {
    this.entry = world;
    if (isBegun(world.id) || this.bookmark.waiting(world.id)) this.bookmark.goOn(world.id);
    else this.enter();
  }

  private enter(saved?: Record<string, unknown>): void {
    this.showLoading('Создание мира...');
    // Building a game blocks the page. The short delay gives the browser a chance to paint the
    // loading screen before that.
    this.stage.life.after(30, () => {
      try {
        const { seed, name, mode, difficulty } = this.entry!;
        const options = { renderDistance: this.settings.values.renderDistance, seed, name, mode, difficulty };
        this.game = saved ? restore(saved, options) : new Game(options);
        this.yaw = this.game.player.yaw;
        this.pitch = this.game.player.pitch;
        this.steps.reset();
      } catch (error) {
        console.error(error);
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
    // Choosing where to stand and look reads the land, so it waits until the near chunks are
    // there.
    if (game.tickCount === 0 && game.time === 1000) {
      findFooting(game);
      this.yaw = widestView(game);
    }
    // A world can be saved while the player lies dead, and then it opens on the death screen
    // again.
    if (game.player.dead) this.showDeath();
    else this.resume();
  }

  private leaveWorld(): void {
    if (this.game) this.renderer.forget(this.game.world);
    this.game = undefined;
    this.notes.clear();
    this.over.clear();
  }

  /**
   * The save has to come first: after `leaveWorld()` there is no game, and in the menu `here()`
   * returns nothing.
   */
  quitToMenu(): void {
    this.bookmark.keep();
    this.leaveWorld();
    this.showMain();
  }

  /**
   * The way back to play from loading, pause, pockets and death. `isNew` is read before the mode
   * changes, and the first save comes after it, since `here()` refuses while loading. Old clicks
   * and presses are thrown away so that the button just pressed does not strike or build in the
   * world.
   */
  resume(): void {
    const { game } = this;
    const isNew = this.mode === 'loading' && game?.tickCount === 0;
    this.panels.close();
    this.setLayer('');
    this.mode = 'play';
    if (isNew) this.bookmark.keep();
    Object.assign(this.mouse, { attack: false, attackClick: false, use: false, useHeld: false });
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
    // Sixteen tiles fill a square of four by four: number 6 lands in column 2, row 1, at 32 by 16.
    // The dark layer on top keeps the menu text readable.
    for (let at = 0; at < 16; at++) this.icons.tile(pen, 'dirt', (at % 4) * 16, (at >> 2) * 16, 16);
    pen.fillStyle = 'rgb(0 0 0 / 60%)';
    pen.fillRect(0, 0, 64, 64);
    return canvas.toDataURL();
  }

  showMain(): void {
    this.mode = 'menu';
    this.input.unlockPointer();
    this.panels.close();
    this.setLayer('is-dirt');
    this.front.showMain();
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

  /**
   * `load()` finds the bar by its class name `game-panel-bar`, so the two must change together.
   * Escape does nothing here, because there is no world to return to yet.
   */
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
    this.bookmark.keep();
    this.panels.open({
      title: 'Пауза',
      className: 'cubeloam98-pause',
      escape: () => this.resume(),
      actions: [
        { label: 'Вернуться в игру', act: () => this.resume() },
        { label: 'Настройки', stays: true, act: () => this.showOptions() },
        { label: 'Достижения', stays: true, act: () => this.showAchievements() },
        { label: 'Сохранить и выйти', stays: true, act: () => this.quitToMenu() },
      ],
    });
  }

  showAchievements(): void {
    const { game } = this;
    if (!game) return;
    this.panels.open({
      title: 'Достижения',
      className: 'cubeloam98-ach',
      body: () => deedList(game),
      actions: [{ label: 'Назад', act: () => {} }],
    });
  }

  /**
   * Closing the pockets ends in `resume()`, which sets the mode to 'play'. That is why 'dead' is
   * set only afterwards. The save then keeps the death itself, so leaving at this point does not
   * undo it.
   */
  showDeath(): void {
    const { game } = this;
    if (!game) return;
    if (this.mode === 'inventory') this.closePockets();
    this.panels.close();
    this.mode = 'dead';
    this.setLayer('is-dead');
    this.bookmark.keep();
    const respawn = () => {
      game.respawn();
      // Home may be far away, and its land is no longer there.
      if (this.renderer.prepare(game, 0, isNear) > 0) this.showLoading(game.name);
      else this.resume();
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
            // The player is brought back before the save, so the world opens next time with a
            // living one and not on this screen.
            game.respawn();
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
    const isShelf = game.mode === 'creative' && title === '';
    if (title === '' && !this.settings.values.knowsPockets) this.settings.change({ knowsPockets: true });
    this.panels.open({
      ...(title && { title }),
      className: 'cubeloam98-inventory',
      body: () => this.pockets.open(game, isShelf),
      escape: () => this.closePockets(),
      key: 'inventory',
    });
    this.pockets.refreshSlots();
  }

  /**
   * The rules close their side first, while the game still knows which place was open. `resume()`
   * then closes the panel and takes the pointer again.
   */
  private closePockets(): void {
    if (this.game) closeScreen(this.game);
    this.pockets.close();
    this.resume();
  }

  // ── The end ──

  destroy(): void {
    if (!this.running) return;
    this.running = false;
    if (this.game) closeScreen(this.game);
    this.sound.destroy();
    this.renderer.dispose();
    this.stage.destroy();
  }
}
