import { Input } from '#kits/games/input.ts';
import { Panels } from '#kits/games/panels.ts';
import { Settings } from '#kits/games/saves.ts';
import { type Host, Stage } from '#kits/games/stage.ts';
import { Steps } from '#kits/games/steps.ts';
import { Words } from '#kits/games/words.ts';
import { clamp } from '#lib/numbers.ts';
import { i18n, type TextPair } from '#shell/texts.ts';
import { drawEnd, drawLoading } from './front/around.ts';
import {
  COLL_KEY,
  type Collection,
  loadCollection,
  loadProfile,
  PROF_KEY,
  type Profile,
  store,
} from './front/collection.ts';
import { hear } from './front/events.ts';
import { drawCollection, drawHub, drawProfile } from './front/hub.ts';
import { drawHud } from './front/hud.ts';
import { Lesson } from './front/lesson.ts';
import { act, followMouse, pressGame } from './front/orders.ts';
import { drawChest, drawFailure, drawHelp, drawMenu, drawOptions, drawToast } from './front/overlays.ts';
import { drawScore } from './front/score.ts';
import { drawSelect, newPick, type Pick } from './front/select.ts';
import { drawShop } from './front/shop.ts';
import { icon, type Look, lookOf, pets, splash, sprites } from './picture/looks.ts';
import { terrainSteps } from './picture/terrain.ts';
import { say } from './rules/bots/talk.ts';
import { Game, type Seat } from './rules/game.ts';
import { sharedMap } from './rules/map.ts';
import { seatsFor } from './rules/seats.ts';
import type { Unit } from './rules/types.ts';
import { isLosing } from './rules/votes.ts';
import { type Audio, createAudio, type MusicTitle, type SoundName } from './sound.ts';
import { englishName } from './tables/chat.ts';
import { ALL_SKINS, baseId } from './tables/skins.ts';
import { STR, type Strings } from './tables/strings.ts';
import { GOLD, H, HUD_Y, W, Z } from './view/measures.ts';
import { Renderer } from './view/renderer.ts';
import { drawWorld, isShown } from './view/world.ts';

export type Screen = 'title' | 'select' | 'loading' | 'game' | 'end' | 'collection' | 'profile' | 'failed';
export type Overlay = 'menu' | 'options' | 'help' | 'shop' | 'chest';
export type Action =
  | 'q'
  | 'w'
  | 'e'
  | 'r'
  | 'd'
  | 'f'
  | 'i1'
  | 'i2'
  | 'i3'
  | 'i4'
  | 'i5'
  | 'i6'
  | 'attack'
  | 'stop'
  | 'recall'
  | 'shop'
  | 'camlock'
  | 'score'
  | 'chat';

const names: Readonly<Record<Action, TextPair>> = {
  q: ['Умение 1', 'Ability 1'],
  w: ['Умение 2', 'Ability 2'],
  e: ['Умение 3', 'Ability 3'],
  r: ['Умение 4', 'Ability 4'],
  d: ['Заклинание 1', 'Spell 1'],
  f: ['Заклинание 2', 'Spell 2'],
  i1: ['Вещь 1', 'Thing 1'],
  i2: ['Вещь 2', 'Thing 2'],
  i3: ['Вещь 3', 'Thing 3'],
  i4: ['Вещь 4', 'Thing 4'],
  i5: ['Вещь 5', 'Thing 5'],
  i6: ['Вещь 6', 'Thing 6'],
  attack: ['Идти и бить', 'Walk and strike'],
  stop: ['Стоять', 'Stop'],
  recall: ['Домой', 'Go home'],
  shop: ['Лавка', 'Shop'],
  camlock: ['Камера', 'Camera'],
  score: ['Таблица', 'Table'],
  chat: ['Чат', 'Chat'],
};
const keyTable: Readonly<Record<Action, readonly string[]>> = {
  q: ['KeyQ'],
  w: ['KeyW'],
  e: ['KeyE'],
  r: ['KeyR'],
  d: ['KeyD'],
  f: ['KeyF'],
  i1: ['Digit1'],
  i2: ['Digit2'],
  i3: ['Digit3'],
  i4: ['Digit4'],
  i5: ['Digit5'],
  i6: ['Digit6'],
  attack: ['KeyA'],
  stop: ['KeyS'],
  recall: ['KeyB'],
  shop: ['KeyP'],
  camlock: ['KeyY'],
  score: ['Tab'],
  chat: ['Enter', 'NumpadEnter'],
};

export interface Line {
  text: string;
  color: string;
  t: number;
}
const question: TextPair = [
  'Спектакль ещё идёт. Уйти через партер, по ногам?',
  'The show is still on. Leave through the stalls, over everybody’s feet?',
];
const usualOptions = { sound: 7, music: 5, edge: true, quick: false, autoLearn: false, names: true };

/** The game in its window, from the foyer to the last curtain. */
export class UI {
  screen: Screen = 'title';
  overlay: Overlay | undefined;
  chatOpen = false;
  targeting: { kind: 'ability' | 'spell' | 'item' | 'attack'; slot: number } | undefined;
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
  readonly keys: Record<string, boolean> = {};
  mx = W / 2;
  my = H / 2;
  mouseIn = false;
  isHeld = false;
  camLocked = true;
  dragMini = false;
  alpha = 1;
  steps: (() => void)[] = [];
  stepI = 0;
  jobs: { key: string; job(): void }[] = [];
  private readonly asked = new Set<string>();
  loadJobs = 0;
  t = 0;
  last: number | undefined;
  fps = 0;
  fpsN = 0;
  fpsT = 0;
  profile: Profile = loadProfile();
  coll: Collection = loadCollection();
  chest: { phase: 'idle' | 'opening' | 'reveal'; t: number; got: Look | undefined } | undefined;
  collSel = { champ: 'hollund', skin: baseId('hollund') };
  toast: { text: string; color: string; t: number } | undefined;
  endReward: { chest: string | false } | undefined;
  pick: Pick = newPick();
  lesson: Lesson | undefined;
  /** Where the player is expected, until he gets there. */
  post: { x: number; y: number } | undefined;
  chat: Line[] = [];
  /** Who felled whom, newest last. */
  feed: { killer: string | undefined; victim: string; team: number; t: number }[] = [];
  banner: { text: string; color: string; t: number } | undefined;
  endedFor = 0;
  speed = 1;
  trouble = '';
  hovered: Unit | undefined;
  private readonly clock = new Steps(30, { longest: 0.1 });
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
    const { life, element, view } = this.stage;
    this.R = new Renderer(view, this);
    this.input = new Input(this.stage, { actions: names, keys: keyTable, store: 'orvane_spirelane_keys', most: 2 });
    this.panels = new Panels(this.stage, { input: this.input, look: { title: GOLD }, sound: () => this.play('click') });
    this.input.onPress((code) => !this.panels.isOpen && this.press(code));
    const { signal } = life;
    element.addEventListener('pointermove', (event) => this.point(event), { signal });
    element.addEventListener(
      'pointerleave',
      () => {
        this.mouseIn = false;
      },
      { signal },
    );
    window.addEventListener(
      'keyup',
      ({ code }) => {
        delete this.keys[code];
      },
      { signal },
    );
    const letGo = () => {
      this.dragMini = false;
      this.isHeld = false;
    };
    window.addEventListener('pointerup', letGo, { signal });
    window.addEventListener(
      'blur',
      () => {
        letGo();
        for (const code of Object.keys(this.keys)) delete this.keys[code];
      },
      { signal },
    );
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
    this.addWords();
    life.frames((_, now) => this.frame(now));
  }

  destroy(): void {
    this.stage.destroy();
  }

  /** Nobody leaves the stage by a slip of the hand. */
  private get isUnderWay(): boolean {
    return this.screen === 'game' && !!this.player && !this.lesson && this.g!.winner < 0;
  }

  mayClose(): boolean {
    return this.panels.mayClose(this.isUnderWay, question);
  }

  leaveMatch(): void {
    void this.panels.leave(this.isUnderWay, () => this.go('title'), question);
  }

  /** Arrows, Tab and Enter in whatever is drawn to be clicked, while nobody plays. */
  private walkButtons(code: string): boolean {
    if (this.screen === 'game' && (!this.overlay || this.overlay === 'shop')) return false;
    const { blocks } = this.R;
    if (!blocks.walk(code, { covers: ['veil'], isBackwards: this.input.held.has('ShiftLeft') })) return false;
    ({ x: this.mx, y: this.my } = blocks.pointer);
    this.mouseIn = true;
    this.play('click');
    return true;
  }

  get options(): typeof usualOptions {
    return this.settings.values;
  }
  setOptions(change: Partial<typeof usualOptions>): void {
    this.settings.change(change);
    const { sound, music } = this.options;
    this.audio.setVolumes({ effects: sound / 10, music: music / 10 });
  }

  /** Whoever types these words at any time gets what they say. */
  private addWords(): void {
    const during = (deed: (game: Game, player: Unit) => void) => () => {
      if (this.screen === 'game' && this.g && this.player) deed(this.g, this.player);
    };
    this.input.onWord(
      'SHLEIF',
      during((game, player) => game.giveGold(player, 1998)),
    );
    this.input.onWord(
      'GRIMER',
      during((_, player) => {
        player.hp = player.maxHp;
        player.mp = player.maxMp;
        player.cds.fill(0);
      }),
    );
    this.input.onWord('SUNDUK', () => {
      if (this.screen !== 'collection') return;
      this.coll.addChest(this.collSel.champ);
      this.saveColl();
      this.play('applause');
    });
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
    this.fpsN++;
    this.fpsT += dt;
    if (this.fpsT >= 1) {
      this.fps = this.fpsN;
      this.fpsN = 0;
      this.fpsT -= 1;
    }
    this.prepare();
    try {
      this.update(dt);
      this.draw(dt);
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

  update(dt: number): void {
    if (this.toast && (this.toast.t += dt) > 2.6) this.toast = undefined;
    if (this.banner && (this.banner.t += dt) > 3) this.banner = undefined;
    if (this.chest) this.updateChest(dt);
    if (this.screen === 'loading' && !this.jobs.length && this.stepI >= this.steps.length) this.enterMatch();
    if (this.screen !== 'game' || !this.g) return;
    this.updateMatch(this.g, dt);
    if (!this.dragMini) this.updateCamera(dt);
  }

  private updateMatch(game: Game, dt: number): void {
    const isPaused = this.panels.isOpen || ['menu', 'options', 'help'].includes(this.overlay ?? '');
    if (!isPaused) {
      if (this.player && this.isHeld) followMouse(this, game, this.player);
      for (let due = this.clock.due(dt) * this.speed; due > 0 && game.winner < 0; due--) game.step();
      this.alpha = this.speed > 1 ? 1 : this.clock.share;
      this.R.pass(dt * this.speed);
      for (const line of this.chat) line.t += dt;
      for (const one of this.feed) one.t += dt;
      this.lesson?.update(game, dt);
      const { post, player } = this;
      if (post && player && (game.time > 90 || Math.hypot(post.x - player.x, post.y - player.y) < 1100))
        this.post = undefined;
      if (this.options.autoLearn && this.player) for (const slot of [3, 0, 1, 2]) game.learn(this.player, slot);
    }
    const { events } = game;
    game.events = [];
    for (const event of events) hear(this, game, event);
    this.hovered = this.pickUnit();
    if (game.winner < 0) return;
    this.endedFor += dt;
    if (this.endedFor > 4 && this.screen === 'game') this.showEnd(game);
  }

  draw(_: number): void {
    const { R } = this;
    const { ctx } = R;
    const ratio = this.stage.view.width / W;
    ctx.setTransform(ratio, 0, 0, ratio, 0, 0);
    ctx.globalAlpha = 1;
    ctx.imageSmoothingEnabled = false;
    R.blocks.pointer = this.mouseIn ? { x: this.mx, y: this.my } : { x: -1, y: -1 };
    R.blocks.begin();
    if (this.screen !== 'game') R.t = this.t;
    const screens: Readonly<Record<Screen, () => void>> = {
      title: () => drawHub(this),
      select: () => drawSelect(this),
      loading: () => drawLoading(this),
      game: () => this.drawMatch(),
      end: () => drawEnd(this),
      collection: () => drawCollection(this),
      profile: () => drawProfile(this),
      failed: () => drawFailure(this),
    };
    screens[this.screen]();
    const overlays: Readonly<Record<Overlay, () => void>> = {
      menu: () => drawMenu(this),
      options: () => drawOptions(this),
      help: () => drawHelp(this),
      shop: () => drawShop(this),
      chest: () => drawChest(this),
    };
    if (this.overlay) overlays[this.overlay]();
    drawToast(this);
    if (this.mouseIn) R.blocks.drawTip();
    this.stage.element.style.cursor = this.targeting ? 'crosshair' : 'default';
  }

  private drawMatch(): void {
    const game = this.g!;
    const { viewTeam, player, spectator, alpha, hovered } = this;
    drawWorld(this.R, game, { viewTeam, player, spectator, alpha, hovered, names: this.options.names });
    drawHud(this, game);
    if (this.keys.Tab || this.keys[this.input.keys.score[0] ?? '']) drawScore(this, game, 60);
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

  // ── The camera and what lies under the mouse ──

  updateCamera(dt: number): void {
    const { player, R, keys } = this;
    if (player && (this.camLocked || keys.Space) && !this.dragMini) {
      const alpha = this.alpha;
      R.centerOn(player.px + (player.x - player.px) * alpha, player.py + (player.y - player.py) * alpha);
      return;
    }
    let dx = Number(!!keys.ArrowRight) - Number(!!keys.ArrowLeft);
    let dy = Number(!!keys.ArrowDown) - Number(!!keys.ArrowUp);
    if (this.options.edge && this.mouseIn && !this.overlay && (this.opts.isActive?.() ?? true)) {
      dx += Number(this.mx >= W - 6) - Number(this.mx < 6);
      dy += Number(this.my >= H - 6) - Number(this.my < 6);
    }
    if (!dx && !dy) return;
    const [x, y] = R.toWorld(W / 2, HUD_Y / 2);
    R.centerOn(x + dx * 2200 * dt, y + dy * 2200 * dt);
  }

  pickUnit(): Unit | undefined {
    const { g, R } = this;
    if (!g || !this.mouseIn || this.my >= HUD_Y) return undefined;
    const [x, y] = R.toWorld(this.mx, this.my);
    let best: Unit | undefined;
    let least = 1;
    for (const unit of g.units) {
      if (unit.dead || unit.kind === 'trap' || !isShown(unit, this)) continue;
      const height = heightOf(unit, R);
      const [dx, dy] = [
        (x - unit.x) / Math.max(55, 1.1 * unit.r),
        (y - (unit.y - height / 2 - unit.z)) / (height / 2 + 20),
      ];
      const away = Math.hypot(dx, dy);
      if (away >= 1) continue;
      const score = unit.kind === 'champ' ? away - 0.3 : away;
      if (score < least) [best, least] = [unit, score];
    }
    return best;
  }

  private point(event: PointerEvent): void {
    const { x, y } = this.stage.pointOf(event, W, H);
    this.mx = x;
    this.my = y;
    this.mouseIn = event.target instanceof HTMLCanvasElement;
  }

  // ── Keys and clicks ──

  private press(code: string): boolean {
    if (code.startsWith('Mouse')) return this.click(Number(code.at(-1)));
    this.keys[code] = true;
    if (code === 'Escape') {
      this.escape();
      return true;
    }
    if (this.input.isHelp(code) && (this.screen === 'title' || this.screen === 'game')) {
      this.overlay = 'help';
      return true;
    }
    if (this.walkButtons(code)) return true;
    if (this.screen === 'game' && !this.overlay && this.g) return pressGame(this, this.g, code);
    if (this.screen === 'game' && this.overlay === 'shop' && this.input.keys.shop.includes(code))
      this.overlay = undefined;
    if (code === 'Enter' && !this.overlay) {
      if (this.screen === 'title') this.go('select');
      else if (this.screen === 'select') this.startMatch();
      else if (this.screen === 'end') this.go('title');
    }
    return code !== 'Tab';
  }

  private click(button: number): boolean {
    const { x, y } = this.input.pointer;
    this.mx = x * W;
    this.my = y * H;
    this.mouseIn = true;
    const region = this.R.blocks.under(this.mx, this.my);
    if (region) {
      if (region.isDisabled) return true;
      if (button === 2 && region.rightAct) region.rightAct();
      else if (region.act && button !== 1) {
        if (region.id !== 'mini') this.play('click');
        region.act();
      }
      return true;
    }
    if (this.screen === 'game' && !this.overlay && this.g) act(this, this.g, button);
    return true;
  }

  escape(): void {
    if (this.overlay === 'chest') {
      if (this.chest?.phase !== 'opening') this.closeChest();
    } else if (this.screen === 'select' || this.screen === 'collection' || this.screen === 'profile') this.go('title');
    else if (this.screen !== 'game') this.overlay = undefined;
    else if (this.chatOpen) this.chatOpen = false;
    else if (this.targeting) this.targeting = undefined;
    else if (this.overlay === 'shop') this.overlay = undefined;
    else if (this.overlay === 'options' || this.overlay === 'help') this.overlay = 'menu';
    else this.overlay = this.overlay === 'menu' ? undefined : 'menu';
  }

  go(screen: Screen): void {
    this.screen = screen;
    this.overlay = undefined;
    this.targeting = undefined;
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

  music(title: MusicTitle): void {
    this.audio.music(title);
  }
  play(name: SoundName): void {
    this.audio.play(name);
  }

  // ── A match ──

  startMatch(): void {
    const { cid, lane, spells, diff } = this.pick;
    const skinId = this.coll.skinOf(cid);
    const me: Seat = {
      cid,
      team: 0,
      lane: lane ?? lookOf(skinId).champ.lanes[0]!,
      name: this.lang === 'en' ? 'You' : 'Вы',
      spells,
      isPlayer: true,
    };
    this.begin(seatsFor(Math.random, [me]), diff);
  }

  watch(): void {
    this.begin(seatsFor(Math.random), 2);
  }

  startLesson(): void {
    this.lesson = new Lesson(this);
    this.begin(this.lesson.seats(), 0, true);
  }

  private begin(seats: readonly Seat[], diff: number, isLesson = false): void {
    if (!isLesson) this.lesson = undefined;
    const dressed = seats.map((seat): Seat => {
      const others = ALL_SKINS.filter((skin) => skin.cid === seat.cid);
      const skinId = seat.isPlayer
        ? this.coll.skinOf(seat.cid)
        : Math.random() < 0.55
          ? baseId(seat.cid)
          : others[Math.floor(Math.random() * others.length)]!.id;
      const name = this.lang === 'en' ? englishName(seat.name) : seat.name;
      return { ...seat, name, skinId, lookFx: lookOf(skinId).fx };
    });
    this.g = new Game({ seats: dressed, random: Math.random, diff, isLesson });
    this.player = this.g.pupil;
    this.spectator = !this.player;
    this.viewTeam = this.player?.team ?? 0;
    Object.assign(this, {
      chat: [],
      feed: [],
      banner: undefined,
      endedFor: 0,
      speed: 1,
      camLocked: true,
      post: undefined,
      targeting: undefined,
      overlay: undefined,
      endReward: undefined,
    });
    this.screen = 'loading';
    this.prepareMatchArt();
  }

  prepareMatchArt(): void {
    for (const { skinId, cid } of this.g!.champs) {
      this.queue(`m:${skinId}`, () => {
        sprites(skinId);
        if (cid === 'tessany') sprites(skinId, { rocket: true });
        pets(skinId);
      });
      this.queue(`l:${skinId}`, () => void splash(skinId, 138, 172, 'tall'));
      const isOwn = skinId === this.player?.skinId;
      this.queue(`f:${skinId}${isOwn ? '!' : ''}`, () => {
        for (const size of isOwn ? [24, 32, 64] : [24, 32]) icon(skinId, size);
      });
    }
    this.loadJobs = this.jobs.length;
  }

  private enterMatch(): void {
    this.screen = 'game';
    this.clock.reset();
    this.R.fx = [];
    this.R.floats.list = [];
    this.music('match');
    this.play('gong');
    const company = this.g!.champs.filter(({ brain, team }) => brain && team === this.viewTeam);
    for (const one of company.slice(0, 3)) say(this.g!, one, 'start');
    if (this.player && !this.lesson) this.sendToPost(this.player);
    const [x, y] = this.player ? [this.player.x, this.player.y] : [7000, 7000];
    this.R.centerOn(x, y);
    this.stage.focus();
  }

  /** Who is new to it is told where he stands. */
  private sendToPost({ team, def }: Unit): void {
    const lane = this.pick.lane ?? def.lanes[0]!;
    const { structs, camps } = this.g!;
    this.sys(`${this.S.yourPlace}: ${this.S[lane]}.`);
    this.post =
      this.profile.wins + this.profile.losses > 3
        ? undefined
        : lane === 'jungle'
          ? camps.find(({ def: { key }, side }) => key === 'blue' && side === team)
          : structs.find((one) => one.team === team && one.lane === lane && one.tier === 'outer');
  }

  sys(text: string): void {
    this.say(text, '#ffd878');
  }
  say(text: string, color = '#ffffff'): void {
    this.chat.push({ text, color, t: 0 });
    if (this.chat.length > 40) this.chat.shift();
  }
  say2(text: string, color = '#ffffff'): void {
    this.toast = { text, color, t: 0 };
  }

  surrender(): void {
    const { g, player, S } = this;
    if (!g || !player) return;
    this.overlay = undefined;
    if (g.time < 900) {
      this.sys(S.surrenderEarly);
      return;
    }
    if (!isLosing(g, player.team)) {
      this.sys(`${S.surrenderVote}: 1/5 — ${S.surrenderFail}`);
      return;
    }
    this.sys(`${S.surrenderVote}: 4/5`);
    const heart = g.structs.find(({ kind, team }) => kind === 'nexus' && team === player.team);
    if (heart) g.killUnit(heart);
  }

  /** Answers whether all of it could be kept. */
  recordResult(winner: number): void {
    const { player, profile, coll } = this;
    if (!player) return;
    const isWon = winner === player.team;
    profile[isWon ? 'wins' : 'losses']++;
    const record = (profile.champ[player.cid] ??= { w: 0, l: 0 });
    record[isWon ? 'w' : 'l']++;
    const isKept = store.set(PROF_KEY, profile);
    if (coll.complete()) this.endReward = { chest: false };
    else {
      this.endReward = { chest: coll.addChest(player.cid) };
      this.saveColl();
    }
    if (!isKept)
      this.say2(this.lang === 'en' ? 'The result could not be saved.' : 'Результат не удалось сохранить.', '#ff9070');
  }

  private showEnd(game: Game): void {
    this.recordResult(game.winner);
    this.screen = 'end';
    this.overlay = undefined;
  }

  // ── Costumes and chests ──

  saveColl(): void {
    if (!store.set(COLL_KEY, this.coll.record))
      this.say2(this.lang === 'en' ? 'The wardrobe could not be saved.' : 'Гардероб не удалось сохранить.', '#ff9070');
  }

  openChests(): void {
    this.overlay = 'chest';
    this.chest ??= { phase: 'idle', t: 0, got: undefined };
    this.startChestOpen();
  }

  startChestOpen(): void {
    const { chest, coll, S } = this;
    if (!chest || chest.phase === 'opening') return;
    if (coll.complete()) this.say2(S.allOwned, '#ffe070');
    else if (!coll.chests.length) this.say2(S.noChests, '#ff9070');
    else {
      Object.assign(chest, { phase: 'opening', t: 0, got: undefined });
      this.play('chest_shake');
    }
  }

  updateChest(dt: number): void {
    const { chest } = this;
    if (!chest) return;
    chest.t += dt;
    if (chest.phase !== 'opening' || chest.t <= 1.35) return;
    const skin = this.coll.open(Math.random);
    this.saveColl();
    Object.assign(chest, { phase: 'reveal', t: 0, got: skin && lookOf(skin.id) });
    this.play('chest_open');
    this.stage.life.after(250, () => this.play('skin_reveal'));
    if (!skin) return;
    splash(skin.id, 480, 270);
    this.collSel = { champ: skin.cid, skin: skin.id };
  }

  closeChest(): void {
    this.overlay = undefined;
    this.chest = undefined;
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

function heightOf(unit: Unit, renderer: Renderer): number {
  if (unit.kind === 'nexus') return 380;
  if (unit.kind === 'tower') return 300;
  if (unit.structure) return 200;
  if (unit.kind === 'champ') return (renderer.champSet(unit).top * 0.92) / Z;
  return unit.kind === 'monster' ? Math.max(90, 1.2 * unit.r) : 90;
}
