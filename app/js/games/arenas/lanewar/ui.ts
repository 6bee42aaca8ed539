import './lanewar.css';
import { Input } from '#kits/games/input.ts';
import { Panels } from '#kits/games/panels.ts';
import { Settings } from '#kits/games/saves.ts';
import { type Host, Stage } from '#kits/games/stage.ts';
import { Steps } from '#kits/games/steps.ts';
import { Words } from '#kits/games/words.ts';
import type { Random } from '#lib/random.ts';
import { Work } from '#lib/slices.ts';
import { readStored, writeStored } from '#lib/stored.ts';
import type { TextPair } from '#shell/texts.ts';
import { confirmPick, newGame, prepareLand, startLesson, startLoading, startPick } from './front/beginning.ts';
import { moveView, unitUnder } from './front/camera.ts';
import { grantChest, startChest } from './front/chests.ts';
import { isPlaying, mayClose, onVictory } from './front/ending.ts';
import { draw, update } from './front/frame.ts';
import { beginTarget } from './front/hands.ts';
import { COL_KEY, PROF_KEY, SEL_KEY } from './front/kept.ts';
import { type Action, actions, goBack, keys, pressKey, walkMenus } from './front/keys.ts';
import { lookModel, skinOf } from './front/looks.ts';
import { drop, listen } from './front/pointer.ts';
import { sendChat } from './front/typing.ts';
import { type Collection, normalize, type Opened } from './rules/cosmetics.ts';
import type { Game } from './rules/game.ts';
import type { Lesson } from './rules/lesson.ts';
import type { Place, Unit } from './rules/types.ts';
import { Audio } from './sound.ts';
import type { Cosmetic } from './tables/cosmetics.ts';
import { sideNames, type TextKey, texts, tournamentNames } from './tables/texts.ts';
import type { IconSet } from './view/ability-icons.ts';
import { H, Renderer, W } from './view/renderer.ts';

export type Screen = 'title' | 'lobby' | 'heroes' | 'armory' | 'pick' | 'loading' | 'game' | 'fatal';
export type Overlay = 'menu' | 'options' | 'help' | 'shop' | 'talents';

export interface PickSlot {
  team: number;
  bot: boolean;
  name: string;
  hero?: string;
  shown?: boolean;
  model?: string;
}
export interface Targeting {
  kind: 'ability' | 'item' | 'scan' | 'amove';
  slot: number | 'tp';
}
interface Assets {
  tex?: HTMLCanvasElement;
  mini?: HTMLCanvasElement | undefined;
  icons?: IconSet;
}
export interface ChatLine {
  from: string;
  text: string;
  sys?: boolean;
  color?: string;
  at: number;
}

/** The whole game on a root element: screens, camera, hands and voice of the player. */
export class UI {
  readonly R: Renderer;
  readonly A: Assets = {};
  readonly audio = new Audio();
  readonly options = new Settings('lanewar', {
    sfx: 0.7,
    music: 0.5,
    edge: true,
    dmgnums: true,
    quickcast: false,
    creepHp: true,
    fps: false,
  });
  readonly words = new Words({});
  readonly stage: Stage;
  readonly canExit: boolean;
  screen: Screen = 'title';
  overlay: Overlay | undefined;
  /** Where options and help lead back to. */
  below: Overlay | undefined;
  g: Game | undefined;
  player: Unit | undefined;
  /** What is still to be painted of the land, and the share that is there. */
  readonly land = new Work();
  landShare = 0;
  lesson: Lesson | undefined;
  profile = readStored(PROF_KEY, { name: 'Alexey_98', wins: 0, losses: 0, lessons: 0 });
  sel = readStored(SEL_KEY, { team: 0, mode: 0, hero: 'pyrelle', diff: 0, cheats: false });
  col: Collection = normalize(readStored<object>(COL_KEY, {}, (_, stored) => Object(stored)));
  chest: { phase: 'shake' | 'show'; t: number; res: Opened } | undefined;
  reward: { hero: string; granted: boolean; item?: Cosmetic } | undefined;
  toast: { text: string; color?: string | undefined; at: number } | undefined;
  banner: { text: string; color: string; t: number }[] = [];
  feed: { text: string; color: string; at: number }[] = [];
  chats: ChatLine[] = [];
  pings: { x: number; y: number; t: number; color: string }[] = [];
  /** Outside until a mouse has been seen: nothing in the menus is lit by nobody. */
  mx = -1;
  my = -1;
  mouseIn = false;
  drag: { where: Place; i: number; x: number; y: number } | undefined;
  dragMini = false;
  targeting: Targeting | undefined;
  chatOpen = false;
  selected: Unit | undefined;
  hovered: Unit | undefined;
  follow = false;
  followUnit: Unit | undefined;
  pickSlots: PickSlot[] = [];
  pickTaken: Record<string, string> = {};
  pickTimer = 0;
  pickT = 0;
  picked = false;
  loadSteps: (() => void)[] = [];
  loadI = 0;
  loadK = 0;
  loadTip = 0;
  endShown = false;
  recorded = false;
  t = 0;
  fps = 0;
  error = '';
  private fpsN = 0;
  private fpsT = 0;
  isLesson = false;
  waitsToLoad = 0;
  sinceCut = 9;
  /** Seconds since the view was moved by hand. */
  sinceLook = 0;
  readonly looks = new Map<string, string>();
  readonly steps = new Steps(30, { longest: 0.25 });
  readonly input: Input<Action>;
  readonly panels: Panels;
  readonly chance: Random = Math.random;

  constructor(root: HTMLElement, opts?: Partial<Host>) {
    const host: Host | undefined = opts?.isActive
      ? { isActive: opts.isActive, ...(opts.onExit && { onExit: opts.onExit }) }
      : undefined;
    this.canExit = opts?.onExit !== undefined;
    this.stage = new Stage(
      root,
      { className: 'lanewar', words: this.words, shape: W / H, lines: H, columns: W, longestFrame: 0.25 },
      host,
    );
    const { view, life } = this.stage;
    this.R = new Renderer(view);
    this.input = new Input(this.stage, { actions, keys, store: 'orvane_lanewar_keys' });
    this.panels = new Panels(this.stage, {
      input: this.input,
      look: { title: '#f0d890' },
      sound: () => this.audio.play('click'),
    });
    this.input.onPress((code, event) => !this.panels.isOpen && (walkMenus(this, code) || pressKey(this, code, event)));
    listen(this);
    life.onEnd(() => this.audio.destroy());
    this.applyVolumes();
    this.stage.inLanguage(() => {
      this.audio.language = this.words.language;
    });
    this.stage.onResize(() => this.resize());
    this.stage.onRest(() => this.audio.rest(!this.stage.isActive));
    prepareLand(this);
    this.stage.frames((seconds) => this.frame(seconds));
    this.audio.playTune('title');
  }

  destroy(): void {
    this.stage.destroy();
  }

  get isPlaying(): boolean {
    return isPlaying(this);
  }
  mayClose(): boolean {
    return mayClose(this);
  }

  resize(): void {
    const isHard = this.stage.width / W >= 1.5;
    if (this.stage.view.classList.contains('is-hard') !== isHard) this.stage.show({ isHard });
  }

  // ── Words ──

  readonly S = (key: TextKey): string => this.words.say(texts[key]);
  readonly L = (pair: TextPair): string => this.words.say(pair);
  teamName(team: 0 | 1): string {
    const isWatched = this.pickSlots.every(({ bot }) => bot);
    return this.L(isWatched ? tournamentNames[team]! : sideNames[team]!);
  }

  // ── Frames ──

  frame(seconds: number): void {
    if (this.screen === 'fatal') return;
    this.t += seconds;
    this.fpsN++;
    this.fpsT += seconds;
    if (this.fpsT >= 1) {
      this.fps = this.fpsN;
      this.fpsN = this.fpsT = 0;
    }
    try {
      this.update(seconds);
      this.draw(seconds);
    } catch (error) {
      this.fatal(error);
    }
  }

  fatal(error: unknown): void {
    console.error(error);
    this.screen = 'fatal';
    this.error = error instanceof Error ? error.message : String(error);
    this.R.menuBg();
    this.R.stone(150, 220, 500, 120, this.S('fatal'));
    this.R.wrap(this.error, 170, 270, 460, { size: 12 });
  }

  update(seconds: number): void {
    update(this, seconds);
  }

  camera(seconds: number): void {
    moveView(this, seconds);
  }

  isDown(action: Action): boolean {
    return !this.chatOpen && this.input.isDown(action);
  }

  draw(seconds: number): void {
    draw(this, seconds);
  }

  // ── What is told ──

  showToast(text: string, color?: string): void {
    this.toast = { text, color, at: performance.now() };
  }

  announce(text: string, color = '#ffe9a0'): void {
    this.banner.push({ text, color, t: 0 });
    if (this.banner.length > 3) this.banner.shift();
  }

  pushChat(line: Omit<ChatLine, 'at'>): void {
    this.chats.push({ ...line, at: this.t });
    if (this.chats.length > 60) this.chats.shift();
  }

  sendChat(typed: string): void {
    sendChat(this, typed);
  }

  ping(x: number, y: number, color = '#80ff80'): void {
    this.pings.push({ x, y, t: 0, color });
  }

  // ── Hands ──

  beginTarget(kind: Targeting['kind'], slot: number | 'tp'): void {
    beginTarget(this, kind, slot);
  }

  refuse(key: TextKey): void {
    this.showToast(this.S(key), '#ff9080');
    this.audio.play('fail');
  }

  unitAt(px: number, py: number, filter?: (unit: Unit) => boolean): Unit | undefined {
    return unitUnder(this, px, py, filter);
  }

  drop(): void {
    drop(this);
  }

  escape(): void {
    goBack(this);
  }

  toggle(overlay: Overlay): void {
    if (!this.player) return;
    this.overlay = this.overlay === overlay ? undefined : overlay;
  }
  show(overlay: Overlay): void {
    this.below = this.overlay;
    this.overlay = overlay;
  }
  close(): void {
    this.overlay = undefined;
  }
  showKeys(): void {
    this.panels.keys();
  }

  // ── What is kept ──

  keep(key: string, value: unknown): void {
    if (!writeStored(key, value))
      this.showToast(this.L(['Компьютер не дал это записать', 'The computer refused to keep this']), '#ff9080');
  }
  setOption(part: Partial<typeof this.options.values>): void {
    this.options.change(part);
    this.applyVolumes();
  }
  private applyVolumes(): void {
    const { sfx, music } = this.options.values;
    this.audio.setVolumes(sfx, music);
  }
  select(part: Partial<typeof this.sel>): void {
    this.sel = { ...this.sel, ...part };
    this.keep(SEL_KEY, this.sel);
  }
  saveCol(): void {
    this.keep(COL_KEY, this.col);
  }

  // ── Looks and chests ──

  viewTeam(): number {
    return this.player ? this.player.team : -1;
  }
  lookModel(hero: string): string {
    return lookModel(this, hero);
  }
  skinOf(unit: Unit): string {
    return skinOf(this, unit);
  }
  grantChest(hero: string, src: 'match' | 'debug'): boolean {
    return grantChest(this, hero, src);
  }
  startChest(fromReward: boolean): void {
    startChest(this, fromReward);
  }

  // ── From the title to the horn ──

  go(screen: Screen): void {
    this.screen = screen;
    this.overlay = undefined;
    this.audio.playTune(screen === 'pick' || screen === 'loading' ? 'pick' : 'title');
  }
  exit(): void {
    this.stage.host.onExit?.();
  }

  startPick(): void {
    startPick(this);
  }

  confirmPick(): boolean {
    return confirmPick(this);
  }

  startLesson(): void {
    startLesson(this);
  }

  startLoading(): void {
    startLoading(this);
  }

  newGame(): void {
    newGame(this);
  }

  onVictory(game: Game, team: number): void {
    onVictory(this, game, team);
  }
}
