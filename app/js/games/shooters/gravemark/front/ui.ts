/*
 * Ties the simulation to its stage: input, sound, saves, menus and time meet in one object that
 * the helpers around it read and change. The constructor queues the painting and hands frame to
 * the stage; each frame first works off what is queued, then advances the current state, then
 * draws. The usual path is title, play, inter, then play again or finale, and back to title.
 * newGame, open and the restarts all pass through enterLevel, which resets what belongs to a
 * single level.
 */
import './gravemark.css';
import { Bookmark } from '#kits/games/bookmark.ts';
import { Input } from '#kits/games/input.ts';
import { Panels } from '#kits/games/panels.ts';
import { type Host, Stage } from '#kits/games/stage.ts';
import { Steps } from '#kits/games/steps.ts';
import { Words } from '#kits/games/words.ts';
import { Work } from '#lib/slices.ts';
import type { TextPair } from '#shell/texts.ts';
import { MAPS } from '../levels/maps.ts';
import { Game } from '../rules/game.ts';
import { DEG, MF, TICRATE } from '../rules/measures.ts';
import { placeThing } from '../rules/moving.ts';
import type { Command, GameEvent, GameMap } from '../rules/records.ts';
import type { SavedGame } from '../rules/saving.ts';
import { Audio } from '../sound/audio.ts';
import { Renderer } from '../view/renderer.ts';
import { sharedGraphics, spriteWork } from '../view/sprites.ts';
import { Chart } from './chart.ts';
import { hearEvents } from './hearing.ts';
import { CodeListener, press } from './keys.ts';
import { Lines } from './lines.ts';
import { buildMenu, type Menu, menuClick, menuItemAt } from './menus.ts';
import { type Action, actions, fixedKeys, keys, type Options, storedOptions } from './options.ts';
import { TICS_A_LETTER } from './overlay.ts';
import { draw, drawLoading } from './picture.ts';
import { Controls } from './play.ts';
import { createSlots, gameOf, placeNow, type Shift, saveSlot } from './slots.ts';
import { Tally } from './tally.ts';
import { TEXTS } from './texts.ts';
import { texturesOf } from './textures.ts';

/**
 * Between 1 and 65536, so the seed is never zero.
 */
const newSeed = () => (Date.now() & 0xffff) + 1;
/**
 * A command that does nothing: the demo's world moves on while its player stands.
 */
const still: Command = { forward: 0, side: 0, run: false, turn: 0, look: 0, fire: false, use: false };

/** The game in a window or on a page of its own: everything around the simulation. */
export class UI {
  readonly root: HTMLElement;
  readonly stage: Stage;
  readonly view: HTMLCanvasElement;
  readonly over: HTMLCanvasElement;
  readonly octx: CanvasRenderingContext2D;
  readonly saves = createSlots();
  readonly audio: Audio;
  readonly renderer = new Renderer(640, 400, sharedGraphics());
  img: ImageData | undefined;
  state: 'title' | 'play' | 'inter' | 'finale' = 'title';
  private played: Game | undefined;
  demo: Game | undefined;
  demoAng = 0;
  readonly tally = new Tally();
  nextId: string | undefined;
  /** The chief of the shift was left in peace. */
  isSpared = false;
  finaleT = 0;
  menu: Menu | undefined;
  menuStack: Menu[] = [];
  private lastSlot = -1;

  readonly input: Input<Action>;
  /** Only for the page of the keys: all else is drawn. */
  readonly panels: Panels;
  readonly controls: Controls;
  readonly bookmark: Bookmark<Shift>;
  readonly steps = new Steps(TICRATE, { longest: 0.2 });
  /** What is still to be painted. */
  readonly work = new Work();
  /** What the first level does without: it is painted while somebody reads the menu. */
  private readonly later = new Work();
  /** Milliseconds since the level, the tally or the last page began. */
  since = 0;
  readonly lines = new Lines();
  readonly chart = new Chart();
  private readonly settings = storedOptions();
  /**
   * The whole game as it was when the level was entered or last saved. A death leads back here.
   */
  private beginning: SavedGame | undefined;

  constructor(root: HTMLElement, host?: Host) {
    this.root = root;
    const shape = {
      className: 'gravemark',
      words: new Words({}),
      shape: 4 / 3,
      lines: 400,
      columns: 640,
      isHard: true,
    };
    this.stage = new Stage(root, shape, host);
    this.view = this.stage.view;
    this.over = this.stage.hud;
    this.octx = this.over.getContext('2d')!;
    this.audio = new Audio({ sound: this.options.sound / 10, music: this.options.music / 10 });
    this.stage.life.onEnd(() => this.audio.destroy());
    this.input = new Input<Action>(this.stage, {
      actions,
      keys,
      store: 'orvane_gravemark_keys',
      most: 4,
      fixed: fixedKeys,
    });
    this.panels = new Panels(this.stage, {
      input: this.input,
      look: {
        back: '#200804f4',
        light: '#803018',
        dark: '#080000',
        title: '#ff6040',
        text: '#e8c890',
        chosen: '#5a1408',
      },
      sound: (name) => this.audio.play(name === 'move' ? 'stnmov' : 'pistol', 0.6),
    });
    this.controls = new Controls(this.input);
    // Made after the saves and the panels that it is given. The two callbacks run later, when a
    // place is to be kept or opened.
    this.bookmark = new Bookmark<Shift>(this.stage, {
      saves: this.saves,
      panels: this.panels,
      here: (isAsked) => placeNow(this, isAsked),
      open: (shift) => this.open(shift),
    });
    this.listen();
    this.setupRenderer();
    this.audio.setMusic('title');
    const { first, later } = spriteWork(this.renderer.G);
    for (const [at, job] of first.entries()) this.work.add(`sprites ${at}`, job);
    for (const [at, job] of later.entries()) this.later.add(at, job);
    // The title is itself a job. showTitle queues what the demo needs in the same work, so the
    // loading page stays until that is done too.
    this.work.add('title', () => this.showTitle());
    this.stage.frames((seconds) => this.frame(seconds));
  }

  get options(): Options {
    return this.settings.values;
  }

  get game(): Game | undefined {
    return this.played;
  }

  /** The numbered slot that was saved or loaded last: the lists of slots open there. */
  get quickSlot(): number {
    return this.lastSlot;
  }

  /** Where the shift begins again after a death: where the player has kept it, or where he took it up. */
  get restart(): SavedGame | undefined {
    return this.beginning;
  }

  /** A text of the game in the language in use. */
  readonly t = (key: string): string => this.stage.words.say(TEXTS[key] ?? [key, key]);

  readonly mapName = ({ name }: GameMap): string => this.stage.words.say(name as TextPair);

  private listen(): void {
    const { element, life } = this.stage;
    const { signal } = life;
    this.input.onPress((code, event) => press(this, code, event), { repeats: true });
    const code = new CodeListener();
    // A held key repeats its event, and only the first press may count as a letter. The signal
    // takes the listener away when the stage ends.
    element.addEventListener('keydown', ({ key, repeat }) => !repeat && code.hear(this, key), { signal });
    element.addEventListener('pointermove', (event) => this.hover(event), { signal });
    this.stage.onRest(() => this.rest());
    this.input.hintWhile(() => {
      const { state, menu, panels, work, game } = this;
      return state === 'play' && !menu && !panels.isOpen && work.isIdle && !game?.player.dead;
    });
    // A menu holds texts already put into words, so an open one is built anew. It starts again
    // from the main menu with an empty stack.
    this.stage.inLanguage(() => {
      if (this.menu) this.openMenu('main', true);
    });
  }

  /** Nobody comes back into the middle of a fight. */
  private rest(): void {
    const { isActive } = this.stage;
    this.audio.rest(!isActive);
    // The menu is what stops the tics. A dead player has nothing to lose, and one who already has
    // a menu keeps it.
    if (!isActive && this.state === 'play' && !this.menu && !this.game?.player.dead) this.openMenu('main');
  }

  /** Whoever leaves finds the shift as it was. */
  endShift(): void {
    // Must come before showTitle, which drops the game: placeNow has nothing to give without one.
    this.bookmark.keep();
    this.showTitle();
  }

  destroy(): void {
    this.stage.destroy();
  }

  /** For the report of a problem. */
  reportState(): unknown {
    return { state: this.state, game: this.game?.serialize() };
  }

  // ── Picture ──

  setupRenderer(): void {
    const { renderer, options } = this;
    // The size goes to the renderer, the stage and the image alike. ImageData throws when its
    // buffer does not fit: 640 × 400 needs exactly 1,024,000 bytes.
    const [width, height] = options.detail ? [640, 400] : [320, 200];
    renderer.resize(width, height);
    renderer.hud = options.hud;
    renderer.freelook = options.freelook;
    renderer.gamma = options.gamma;
    renderer.cmKey = '';
    renderer.buildColormaps();
    this.stage.show({ lines: height, columns: width });
    // A view over the renderer's memory, not a copy. It has to be made again whenever the size
    // changes.
    this.img = new ImageData(new Uint8ClampedArray(renderer.fb.buffer as ArrayBuffer), width, height);
  }

  changeOptions(part: Partial<Options>): void {
    // Goes first, since everything below reads the options anew.
    this.settings.change(part);
    this.setupRenderer();
    this.audio.volumes.sound = this.options.sound / 10;
    this.audio.volumes.music = this.options.music / 10;
    this.audio.applyVolumes();
  }

  // ── Title ──

  showTitle(): void {
    // The game and the state are changed before closeMenus, which would lock the pointer again if
    // the state were still play. The menus are closed before the main one opens, so nothing is
    // left to go back to.
    this.played = undefined;
    this.state = 'title';
    this.input.unlockPointer();
    this.startDemo();
    this.closeMenus();
    this.openMenu('main');
  }

  startDemo(): void {
    // A fixed seed, so the title begins with the same world each time.
    this.demo = new Game({ maps: MAPS, skill: 2, seed: 7 });
    const { player, info } = this.demo;
    const { x, y, angle } = info.demo ?? { x: 256, y: 200, angle: 90 };
    player.notarget = true;
    // The demo's player cannot be shot, for nobody steers him out of danger.
    player.mo.flags &= ~MF.SHOOTABLE;
    placeThing(this.demo, player.mo, x, y);
    [player.mo.px, player.mo.py] = [x, y];
    // The middle of the swing that runDemo gives to his gaze.
    this.demoAng = player.mo.angle = angle * DEG;
    this.audio.setMusic('title');
    this.prepare(this.demo);
  }

  /** Paints what the level shows and makes what it sounds like, before anybody is there. */
  private prepare({ L }: Game): void {
    // Only queues: the jobs run in frame, behind the loading page. Sounds already made and
    // textures already painted are left out, so coming back to a level costs little.
    const { G } = this.renderer;
    for (const name of this.audio.missing()) this.work.add(name, () => this.audio.make(name));
    for (const name of texturesOf(L, G)) if (!G.isPainted(name)) this.work.add(name, () => void G.texture(name));
  }

  // ── Flow ──

  newGame(skill: number, map?: string): void {
    this.played = new Game({ maps: MAPS, skill, map, seed: newSeed() });
    // The slot belonged to the former run.
    this.lastSlot = -1;
    this.enterLevel();
    // After enterLevel, because placeNow gives nothing while the state is still title.
    this.bookmark.keep();
  }

  enterLevel(): void {
    const { game } = this;
    if (!game) return;
    // Set before closeMenus, which locks the pointer only during play.
    this.state = 'play';
    this.demo = undefined;
    this.since = 0;
    this.chart.close();
    this.closeMenus();
    // Mouse movement and a chosen weapon from before must not reach the first tic.
    this.controls.forget();
    this.input.release();
    this.steps.reset();
    // Other levels may need the sprites that the first does without, so what is left of them is
    // painted at once instead of a little with each frame.
    if (game.info !== MAPS[0]) this.later.run();
    this.prepare(game);
    this.audio.setMusic(game.info.music);
    // Taken before the first tic, so a death leads back to just this moment.
    this.beginning = game.serialize();
    this.lines.tell(this.mapName(game.info));
  }

  /** The next step out of a tally or the last page. */
  advance(): void {
    // The first press fills the tally, the next one leaves it. Without a next level the way goes
    // to the finale, otherwise the same game goes on with the new map.
    if (this.state === 'inter') {
      if (!this.tally.isComplete) {
        this.tally.complete();
        this.audio.play('barexp', 0.6);
      } else if (this.nextId === undefined) {
        this.state = 'finale';
        this.finaleT = 0;
        this.since = 0;
        this.audio.setMusic('finale');
      } else {
        // startMap comes first, since enterLevel takes the music, the textures and the restart
        // from the current map.
        this.game?.startMap(this.nextId);
        this.enterLevel();
        this.bookmark.keep();
      }
    } else if (this.state === 'finale') {
      // A text of 100 letters is typed out at 300 tics. A press before that sets 301 and shows it
      // whole; a press after it ends the run.
      const full = this.finaleText.length * TICS_A_LETTER;
      if (this.finaleT < full) this.finaleT = full + 1;
      else {
        this.bookmark.finish();
        this.showTitle();
      }
    }
  }

  get finaleText(): string {
    return this.t(this.isSpared ? 'e2text' : 'e1text');
  }

  leaveLevel({ secret, spared }: Extract<GameEvent, { kind: 'exit' }>): void {
    // Leaving counts once: after the first exit the state is inter, and a second one changes
    // nothing.
    if (!this.game || this.state !== 'play') return;
    const { info } = this.game;
    // A secret exit without a map of its own leads to the usual next one. Undefined means that
    // this was the last shift.
    this.nextId = (secret && info.secretNext) || info.next;
    this.isSpared = spared;
    this.state = 'inter';
    this.tally.begin();
    this.since = 0;
    this.chart.close();
    this.lines.hush();
    // Kept only now, when state, nextId and isSpared are set: placeNow builds from them either the
    // start of the next level or the mark of a finished run.
    this.bookmark.keep();
  }

  /** After a death: from where the game was taken up last. */
  beginAgain(): void {
    const { restart } = this;
    if (!restart) return;
    // Nothing has been played at leveltime 0, so the level is made afresh with a new seed.
    if (restart.leveltime === 0) {
      this.restartLevel();
      return;
    }
    // The same shift, with other luck: or whoever did the same again would fall again.
    this.played = Game.deserialize({ ...restart, chance: restart.chance + 1 }, MAPS);
    this.enterLevel();
  }

  /** For whoever has kept a moment out of which nobody comes alive. */
  restartLevel(): void {
    if (!this.game) return;
    this.played = Game.again(this.game, newSeed());
    this.enterLevel();
  }

  quit(): void {
    this.stage.host.onExit?.();
  }

  get canQuit(): boolean {
    return this.stage.host.onExit !== undefined;
  }

  // ── Saves ──

  nameOfSlot(slot: number | string): string | undefined {
    return this.saves.list.find((save) => save.slot === slot)?.name;
  }

  saveSlot(slot: number): boolean {
    // Taken before saving, so that a death leads back to the moment in the slot. If the save is
    // refused, the old restart stays.
    const shift = this.game?.serialize();
    const isKept = saveSlot(this, slot);
    if (isKept) {
      this.lastSlot = slot;
      this.beginning = shift;
    }
    return isKept;
  }

  loadSlot(slot: number | string): boolean {
    // An empty slot is never opened, and lastSlot changes only after a success. The quick save has
    // no number and leaves it alone.
    const isOpen = this.saves.list.some((save) => save.slot === slot) && this.bookmark.goOn(slot) === true;
    if (isOpen && typeof slot === 'number') this.lastSlot = slot;
    return isOpen;
  }

  /** Goes on from there, or leaves the game as it is and tells that the record cannot be read. */
  private open(shift: Shift | undefined): boolean {
    // Read before anything is replaced, so a broken record leaves the current game untouched.
    const game = gameOf(shift);
    if (!game) {
      this.lines.tell(this.t('loadFailed'));
      return false;
    }
    this.played = game;
    this.enterLevel();
    // A finished last shift is entered and left again at once, since leaveLevel works only from
    // play. The player gets its tally, and from there the finale.
    if (shift?.end) this.leaveLevel({ kind: 'exit', secret: false, spared: shift.end === 'spared' });
    else this.lines.tell(this.t('loaded'));
    return true;
  }

  async quickSave(): Promise<void> {
    if (this.game?.player.dead) {
      this.lines.tell(this.t('deadSave'));
      return;
    }
    // Taken before the wait, during which the game may move on. The restart then belongs to the
    // moment when saving was asked for.
    const shift = this.game?.serialize();
    if (!(await this.bookmark.quickSave())) return;
    this.beginning = shift;
    this.lines.tell(this.t('saved'));
  }

  async quickLoad(): Promise<void> {
    if (!(await this.bookmark.quickLoad())) this.lines.tell(this.t('noQuick'));
  }

  // ── Menus ──

  openMenu(id: string, isAlone = false): void {
    // The menu open until now goes on the stack for backMenu, unless the new one is to stand
    // alone.
    if (isAlone) this.menuStack = [];
    else if (this.menu) this.menuStack.push(this.menu);
    this.menu = buildMenu(this, id);
    this.input.release();
    this.input.unlockPointer(); // Menus are for pointing at.
  }

  ask(question: string, yes: () => void): void {
    if (this.menu) this.menuStack.push(this.menu);
    // A question has no items; its key serves both as the id and as the text shown.
    this.menu = { id: question, items: [], selected: 0, top: 0, question: { words: this.t(question), yes } };
  }

  /** The title never stands without its menu. */
  backMenu(): void {
    // With an empty stack the menu closes and play goes on, but on the title nothing happens.
    const before = this.menuStack.pop();
    if (before) this.menu = buildMenuAgain(this, before);
    else if (this.state !== 'title') this.closeMenus();
  }

  closeMenus(): void {
    this.menu = undefined;
    this.menuStack = [];
    // Keys held in the menu must not go on acting in the game.
    this.input.release();
    if (this.state === 'play') this.input.lockPointer();
  }

  menuClick(event: MouseEvent): void {
    const { x, y } = this.stagePos(event);
    if (this.menu) menuClick(this, this.menu, event.button, x, y);
  }

  stagePos(event: MouseEvent): { x: number; y: number } {
    // The same 320 × 200 in which the menus are drawn, whatever the size of the window.
    return this.stage.pointOf(event, 320, 200);
  }

  private hover(event: PointerEvent): void {
    const { menu } = this;
    if (!menu || menu.question || menu.page !== undefined) return;
    const { x, y } = this.stagePos(event);
    const row = menuItemAt(menu, x, y);
    // A pointer beside the rows leaves the selection where it was.
    if (row >= 0) menu.selected = row;
  }

  // ── Time ──

  private frame(seconds: number): void {
    // While work waits, neither the clock nor any state moves. About 30 ms of it are done per
    // frame, so the bar can be redrawn in between.
    if (!this.work.isIdle) {
      this.work.run({ ms: 30 });
      drawLoading(this);
      return;
    }
    // A small share, so that painting ahead does not make the frames stutter.
    this.later.run({ ms: 4 });
    const milliseconds = seconds * 1000;
    this.since += milliseconds;
    this.lines.pass(milliseconds);
    if (this.state === 'title') this.runDemo(seconds);
    else if (this.state === 'inter') {
      if (this.tally.step(this.since)) this.audio.play('pistol', 0.5);
    } else if (this.state === 'finale') this.finaleT += this.steps.due(seconds);
    else if (!this.menu && !this.panels.isOpen) this.runGame(seconds);
    draw(this);
  }

  private runDemo(seconds: number): void {
    const { demo } = this;
    if (!demo) return;
    // One frame may owe several tics or none, so the world keeps its pace at any frame rate.
    for (let due = this.steps.due(seconds); due > 0; due--) {
      demo.tic(still);
      hearEvents(this, demo);
    }
    // Somebody who waits for his shift, and looks who else is there.
    demo.player.mo.angle = this.demoAng + Math.sin(this.since / 5200) * 0.9;
  }

  private runGame(seconds: number): void {
    if (!this.game?.player.dead) this.bookmark.step(seconds);
    // Read even when no tic is due: the turn adds up until a command takes it, and the picture
    // shows it meanwhile.
    this.controls.readMouse(seconds, this.options);
    // Tested again before each tic: once the shift is over, the tics still due are dropped instead
    // of running behind the tally.
    for (let due = this.steps.due(seconds); due > 0 && this.game && this.state === 'play'; due--) {
      const { game } = this;
      // command clears the mouse turn it has used, so with two tics due the first takes all of it
      // and nothing is turned twice.
      game.tic(this.controls.command(this.options));
      hearEvents(this, game);
    }
  }
}

/** Its values may have changed since. */
function buildMenuAgain(ui: UI, before: Menu): Menu {
  // A question is given back as it is, for its answer function cannot be built again from the id.
  // Other menus are built anew with the same row selected.
  return before.question ? before : { ...buildMenu(ui, before.id), selected: before.selected };
}
