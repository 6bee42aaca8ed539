import './lanewar.css';
import { HeldRecord } from '#kits/games/held-record.ts';
import { Input } from '#kits/games/input.ts';
import { Panels } from '#kits/games/panels.ts';
import { Settings } from '#kits/games/saves.ts';
import { type Host, Stage } from '#kits/games/stage.ts';
import { Steps } from '#kits/games/steps.ts';
import { Words } from '#kits/games/words.ts';
import type { Random } from '#lib/random.ts';
import { readStored } from '#lib/stored.ts';
import { Mouse } from '../kit/mouse.ts';
import { Camera } from './front/camera.ts';
import { Chat } from './front/chat.ts';
import { Chests } from './front/chests.ts';
import { isPlaying, mayClose } from './front/ending.ts';
import { draw, update } from './front/frame.ts';
import { Hands } from './front/hands.ts';
import { COL_KEY, PROF_KEY, SEL_KEY } from './front/kept.ts';
import { type Action, actions, keys, pressKey, walkMenus } from './front/keys.ts';
import { Lineup } from './front/lineup.ts';
import { Loading } from './front/loading.ts';
import { botModel } from './front/looks.ts';
import { News } from './front/news.ts';
import { listen } from './front/pointer.ts';
import { sendChat } from './front/typing.ts';
import { normalize } from './rules/cosmetics.ts';
import type { Game } from './rules/game.ts';
import { Lesson } from './rules/lesson.ts';
import type { Unit } from './rules/types.ts';
import { Audio } from './sound.ts';
import { sideNames, type TextKey, texts, tournamentNames } from './tables/texts.ts';
import type { IconSet } from './view/ability-icons.ts';
import { H, Renderer, W } from './view/renderer.ts';

export type Screen = 'title' | 'lobby' | 'heroes' | 'armory' | 'pick' | 'loading' | 'game' | 'fatal';
export type Overlay = 'menu' | 'options' | 'help' | 'shop' | 'talents';

interface Assets {
  tex?: HTMLCanvasElement;
  mini?: HTMLCanvasElement | undefined;
  icons?: IconSet;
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
  readonly news = new News();
  readonly mouse = new Mouse({ x: -1, y: -1 }); // Outside: until it has moved, it lights no row of a menu.
  readonly hands = new Hands();
  readonly camera: Camera;
  readonly chat: Chat;
  readonly chests: Chests;
  readonly lineup: Lineup;
  readonly loading = new Loading((land) => {
    this.A.tex = land;
  });
  screen: Screen = 'title';
  overlay: Overlay | undefined;
  /** Where options and help lead back to. */
  private below: Overlay | undefined;
  g: Game | undefined;
  player: Unit | undefined;
  lesson: Lesson | undefined;
  /** The table of the end is shown. */
  isOver = false;
  private isCounted = false;
  profile = readStored(PROF_KEY, { name: 'Alexey_98', wins: 0, losses: 0, lessons: 0 });
  private readonly storedProfile = new HeldRecord(PROF_KEY, this.profile);
  sel = readStored(SEL_KEY, { team: 0, mode: 0, hero: 'pyrelle', diff: 0, cheats: false });
  private readonly storedChoice = new HeldRecord(SEL_KEY, this.sel, Object.keys(this.sel));
  fps = 0;
  error = '';
  private fpsN = 0;
  private fpsT = 0;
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
    this.camera = new Camera(this.R);
    this.chat = new Chat(this.stage, (text) => sendChat(this, text));
    const { chance } = this;
    this.lineup = new Lineup({ chance, modelOf: (hero) => botModel(chance, hero) });
    const collection = normalize(readStored<object>(COL_KEY, {}, (_, value) => Object(value)));
    const storedCollection = new HeldRecord(COL_KEY, collection);
    this.chests = new Chests(collection, {
      chance,
      keep: (changed) => this.keep(storedCollection, changed),
      play: (sound) => this.audio.play(sound),
    });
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
  teamName(team: 0 | 1): string {
    const isWatched = this.lineup.slots.every(({ bot }) => bot);
    return this.words.say(isWatched ? tournamentNames[team]! : sideNames[team]!);
  }

  // ── Frames ──

  frame(seconds: number): void {
    if (this.screen === 'fatal') return;
    this.fpsN++;
    this.fpsT += seconds;
    if (this.fpsT >= 1) {
      this.fps = this.fpsN;
      this.fpsN = this.fpsT = 0;
    }
    try {
      update(this, seconds);
      draw(this, seconds);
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
    this.R.blocks.wrap(this.error, 170, 270, 460, { size: 12 });
  }

  isDown(action: Action): boolean {
    return !this.chat.isOpen && this.input.isDown(action);
  }

  refuse(key: TextKey): void {
    this.news.tell(this.S(key), '#ff9080');
    this.audio.play('fail');
  }

  // ── Over the picture ──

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
  back(): void {
    const isPage = this.overlay === 'options' || this.overlay === 'help';
    this.overlay = isPage ? this.below : undefined;
  }

  // ── What is kept ──

  private keep(record: HeldRecord, value: object): void {
    if (!record.keep(value))
      this.news.tell(this.words.say(['Компьютер не дал это записать', 'The computer refused to keep this']), '#ff9080');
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
    this.keep(this.storedChoice, this.sel);
  }
  changeProfile(part: Partial<typeof this.profile>): void {
    this.profile = { ...this.profile, ...part };
    this.keep(this.storedProfile, this.profile);
  }

  viewTeam(): number {
    return this.player ? this.player.team : -1;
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

  enter(game: Game): void {
    this.g = game;
    this.player = game.heroes.find((hero) => !hero.bot);
    this.lesson = game.isLesson && this.player ? new Lesson(game, this.player) : undefined;
    this.isOver = this.isCounted = false;
    this.hands.empty();
    this.chests.begin();
    this.chat.clear();
    this.news.clear();
    this.R.forget();
    this.steps.reset();
    this.screen = 'game';
    this.overlay = undefined;
    this.audio.playTune('match');
  }
  /** A match counts once, however often its end is told. */
  isFirstEnd(): boolean {
    const isFirst = !this.isCounted;
    this.isCounted = true;
    return isFirst;
  }
  showEnd(): void {
    this.isOver = true;
    this.overlay = undefined;
    this.hands.aim();
    this.news.hush();
  }
  leaveMatch(): void {
    this.g = this.player = this.lesson = undefined;
    this.isOver = false;
  }
}
