import { HeldRecord } from '#kits/games/held-record.ts';
import { Input } from '#kits/games/input.ts';
import { Panels } from '#kits/games/panels.ts';
import { Settings } from '#kits/games/saves.ts';
import { type Host, Stage } from '#kits/games/stage.ts';
import { Steps } from '#kits/games/steps.ts';
import { Words } from '#kits/games/words.ts';
import { clamp } from '#lib/numbers.ts';
import { i18n } from '#shell/texts.ts';
import { Mouse } from '../kit/mouse.ts';
import { Aim } from './front/aim.ts';
import { Camera } from './front/camera.ts';
import { Chests } from './front/chests.ts';
import { COLL_KEY, type Collection, loadCollection, loadProfile, PROF_KEY, type Profile } from './front/collection.ts';
import { isPlaying, mayClose } from './front/ending.ts';
import { draw, update } from './front/frame.ts';
import { type Action, keyTable, names, press } from './front/keys.ts';
import type { Lesson } from './front/lesson.ts';
import { prepareMatchArt } from './front/match.ts';
import { News } from './front/news.ts';
import { listen } from './front/pointer.ts';
import { addWords } from './front/secrets.ts';
import { newPick, type Pick } from './front/select.ts';
import { type Look, lookOf, splash } from './picture/looks.ts';
import { terrainSteps } from './picture/terrain.ts';
import type { Game } from './rules/game.ts';
import { sharedMap } from './rules/map.ts';
import type { Unit } from './rules/types.ts';
import { type Audio, createAudio } from './sound.ts';
import { ALL_SKINS } from './tables/skins.ts';
import { STR, type Strings } from './tables/strings.ts';
import { GOLD, H, W } from './view/measures.ts';
import { Renderer } from './view/renderer.ts';

export type Screen = 'title' | 'select' | 'loading' | 'game' | 'end' | 'collection' | 'profile' | 'failed';
export type Overlay = 'menu' | 'options' | 'help' | 'shop' | 'chest';

const usualOptions = { sound: 7, music: 5, edge: true, quick: false, autoLearn: false, names: true };

/** The game in its window, from the foyer to the last curtain. */
export class UI {
  screen: Screen = 'title';
  overlay: Overlay | undefined;
  /** Where help leads back to. */
  private below: Overlay | undefined;
  isTyping = false;
  readonly aim = new Aim();
  readonly news = new News();
  readonly camera: Camera;
  readonly chests: Chests;
  g: Game | undefined;
  player: Unit | undefined;
  spectator = false;
  viewTeam = 0;
  S: Strings = STR.ru;
  lang: 'ru' | 'en' = 'ru';
  readonly opts: Partial<Host>;
  readonly R: Renderer;
  readonly stage: Stage;
  readonly input: Input<Action>;
  readonly panels: Panels;
  readonly audio: Audio;
  private readonly settings = new Settings('spirelane', usualOptions);
  readonly mouse = new Mouse({ x: W / 2, y: H / 2 });
  isHeld = false;
  /** The table stays without a key held down. */
  keepsScore = false;
  steps: (() => void)[] = [];
  stepI = 0;
  jobs: { key: string; job(): void }[] = [];
  private readonly asked = new Set<string>();
  loadJobs = 0;
  t = 0;
  last: number | undefined;
  profile: Profile = loadProfile();
  readonly storedProfile = new HeldRecord(PROF_KEY, this.profile);
  coll: Collection = loadCollection();
  private readonly storedCollection = new HeldRecord(COLL_KEY, this.coll.record);
  /** Whether the last match has brought a chest; nothing while it goes on. */
  hasChest: boolean | undefined;
  pick: Pick = newPick();
  lesson: Lesson | undefined;
  /** Where the player is expected, until he gets there. */
  post: { x: number; y: number } | undefined;
  private endedFor = 0;
  speed = 1;
  trouble = '';
  hovered: Unit | undefined;
  readonly clock = new Steps(30, { longest: 0.1 });
  private featured = ALL_SKINS[Math.floor(Math.random() * ALL_SKINS.length)]!.id;

  constructor(root: HTMLElement, opts: Partial<Host> = {}) {
    this.opts = opts;
    // The match goes on behind other windows; only the camera asks who is in front.
    const host: Host = { isActive: () => true, ...(opts.onExit && { onExit: () => opts.onExit!() }) };
    this.stage = new Stage(
      root,
      { className: 'spirelane', words: new Words({}), shape: W / H, lines: H, columns: W },
      host,
    );
    const { life, view } = this.stage;
    this.R = new Renderer(view, this);
    this.camera = new Camera(this.R);
    this.chests = new Chests({
      collection: this.coll,
      keep: () => this.saveColl(),
      play: (name) => this.audio.play(name),
      refuse: (why) => this.news.tell(this.S[why], why === 'allOwned' ? '#ffe070' : '#ff9070'),
      later: (milliseconds, act) => life.after(milliseconds, act),
    });
    this.input = new Input(this.stage, { actions: names, keys: keyTable, store: 'orvane_spirelane_keys', most: 2 });
    this.panels = new Panels(this.stage, {
      input: this.input,
      look: { title: GOLD },
      sound: () => this.audio.play('click'),
    });
    this.input.onPress((code) => {
      if (!this.panels.isOpen) press(this, code);
      return !this.panels.isOpen && this.input.isHelp(code); // The game has a page of its own.
    });
    listen(this);
    const { sound, music } = this.options;
    this.audio = createAudio({ effects: sound / 10, music: music / 10 });
    life.onEnd(() => this.audio.destroy());
    this.stage.inLanguage(() => {
      this.lang = i18n.currentLang === 'en' ? 'en' : 'ru';
      this.S = STR[this.lang];
    });
    this.stage.onResize(() => this.fit());
    this.steps = terrainSteps(sharedMap(), (picture) => {
      this.R.terrain = picture;
    });
    this.audio.music('hub');
    addWords(this);
    life.frames((_, now) => this.frame(now));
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

  get options(): typeof usualOptions {
    return this.settings.values;
  }
  setOptions(change: Partial<typeof usualOptions>): void {
    this.settings.change(change);
    const { sound, music } = this.options;
    this.audio.setVolumes({ effects: sound / 10, music: music / 10 });
  }

  /** The picture has one or two pixels for each of its own. */
  private fit(): void {
    const { width } = this.stage;
    if (!width) return;
    const ratio = Math.min(2, Math.max(1, Math.ceil((width * (devicePixelRatio || 1)) / W - 0.15)));
    if (this.stage.view.width !== W * ratio) this.stage.show({ lines: H * ratio, columns: W * ratio });
  }

  // ── Frames ──

  frame(now: number): void {
    const dt = clamp((now - (this.last ?? now)) / 1000, 0, 0.1);
    this.last = now;
    this.t += dt;
    this.prepare();
    try {
      update(this, dt);
      draw(this);
    } catch (error) {
      this.fail(error);
    }
  }

  /** Pictures are painted a little in each frame: first the land, then who is wanted next. */
  private prepare(): void {
    const begun = performance.now();
    while (this.stepI < this.steps.length && performance.now() - begun < 30) this.steps[this.stepI++]!();
    if (this.stepI >= this.steps.length) this.runJobs(this.screen === 'game' ? 8 : 18);
  }

  queue(key: string, job: () => void): void {
    if (this.asked.has(key)) return;
    this.asked.add(key);
    this.jobs.push({ key, job });
  }

  /** A few jobs, and no more than fit into a frame. */
  runJobs(most: number): void {
    const begun = performance.now();
    for (let count = 0; count < most && this.jobs.length && (count === 0 || performance.now() - begun < 24); count++)
      this.jobs.shift()!.job();
  }

  /** Something went wrong while drawing or reckoning: it is told, and the foyer still works. */
  fail(error: unknown): void {
    console.error(error);
    this.trouble = String(error instanceof Error ? error.message : error);
    this.g = undefined;
    this.player = undefined;
    this.overlay = undefined;
    this.screen = 'failed';
  }

  // ── Over the picture ──

  show(overlay: Overlay): void {
    this.below = this.overlay;
    this.overlay = overlay;
  }
  close(): void {
    this.overlay = undefined;
  }
  back(): void {
    const isPage = this.overlay === 'help' || this.overlay === 'options';
    this.overlay = isPage ? this.below : undefined;
  }
  toggleHelp(): void {
    if (this.overlay === 'help') this.back();
    else this.show('help');
  }
  type(isTyping: boolean): void {
    this.isTyping = isTyping;
  }

  go(screen: Screen): void {
    this.screen = screen;
    this.overlay = undefined;
    this.aim.drop();
    if (screen === 'title' || screen === 'collection' || screen === 'profile') {
      this.g = undefined;
      this.player = undefined;
      this.lesson = undefined;
      this.audio.music('hub');
    } else if (screen === 'select') {
      this.pick = newPick(this.pick);
      this.audio.music('select');
    }
  }

  prepareMatchArt(): void {
    prepareMatchArt(this);
    this.loadJobs = this.jobs.length;
  }

  /** The next one begins while the make-up dries. */
  enter(game: Game, lesson: Lesson | undefined): void {
    this.g = game;
    this.lesson = lesson;
    this.player = game.pupil;
    this.spectator = !this.player;
    this.viewTeam = this.player?.team ?? 0;
    this.endedFor = 0;
    this.speed = 1;
    this.keepsScore = false;
    this.post = this.hasChest = undefined;
    this.news.clear();
    this.camera.lock();
    this.aim.drop();
    this.overlay = undefined;
    this.screen = 'loading';
  }
  turnTo(screen: 'game' | 'end'): void {
    this.screen = screen;
    this.overlay = undefined;
  }
  /** For a moment after the end one still sees the stage. */
  isCurtain(seconds: number): boolean {
    this.endedFor += seconds;
    return this.endedFor > 4;
  }
  reward(hasChest: boolean): void {
    this.hasChest = hasChest;
  }
  expectAt(post: { x: number; y: number } | undefined): void {
    this.post = post;
  }
  /** How far between two steps of the match the picture is. */
  get alpha(): number {
    return this.speed > 1 ? 1 : this.clock.share;
  }
  setSpeed(speed: number): void {
    this.speed = speed;
  }
  keepScore(isKept: boolean): void {
    this.keepsScore = isKept;
  }
  hover(unit: Unit | undefined): void {
    this.hovered = unit;
  }
  /** The button is held down, and leads. */
  lead(isHeld: boolean): void {
    this.isHeld = isHeld;
  }

  // ── Costumes and chests ──

  saveColl(): void {
    if (!this.storedCollection.keep(this.coll.record))
      this.news.tell(
        this.lang === 'en' ? 'The wardrobe could not be saved.' : 'Гардероб не удалось сохранить.',
        '#ff9070',
      );
  }

  openChests(): void {
    this.show('chest');
    this.chests.open();
  }
  closeChest(): void {
    this.close();
    this.chests.close();
  }

  // ── The foyer's window ──

  featuredLook(): Look {
    return lookOf(this.featured);
  }
  nextFeatured(): void {
    const at = ALL_SKINS.findIndex(({ id }) => id === this.featured);
    this.featured = ALL_SKINS[(at + 7) % ALL_SKINS.length]!.id;
  }
  assetsReady(): boolean {
    return this.stepI >= this.steps.length;
  }
  /** A picture that is painted when it is first wanted. */
  lazySplash(look: Look, width: number, height: number, kind = ''): HTMLCanvasElement {
    return splash(look.id, width, height, kind);
  }
}
