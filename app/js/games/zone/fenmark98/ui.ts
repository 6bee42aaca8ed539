import { serialize } from './rules/saves.ts';
import { setWeather } from './rules/weather.ts';
import './screens/skin/fenmark.css';
import { Bookmark, type Place } from '#kits/games/bookmark.ts';
import { Input } from '#kits/games/input.ts';
import { keyLabel } from '#kits/games/key-label.ts';
import { Panels } from '#kits/games/panels.ts';
import { createSaves, Settings, type Slot } from '#kits/games/saves.ts';
import { type Host, Stage, snap } from '#kits/games/stage.ts';
import { Between, Steps } from '#kits/games/steps.ts';
import { Words } from '#kits/games/words.ts';
import { make } from '#lib/make.ts';
import { clamp } from '#lib/numbers.ts';
import type { World } from './land/world.ts';
import { Picture } from './light/picture.ts';
import type { Actor, DialogAction, GameEvent, Pages, SaveData } from './records.ts';
import { away, DT, formatDate } from './rules/clock.ts';
import { Game } from './rules/game.ts';
import { ITEMS } from './rules/items.ts';
import { isCalm } from './rules/saves.ts';
import { type Action, actions, keys } from './screens/front/controls.ts';
import { Eye } from './screens/front/eye.ts';
import { Menus } from './screens/front/menus.ts';
import { defaults, QUALITY } from './screens/front/options.ts';
import { Arms, sceneOf } from './screens/front/scene.ts';
import { Will } from './screens/front/will.ts';
import { Hud } from './screens/hud/hud.ts';
import { Assets } from './screens/panels/assets.ts';
import { BagScreen } from './screens/panels/bag.ts';
import { Cells } from './screens/panels/cells.ts';
import { Pda } from './screens/panels/pda.ts';
import { Sheets } from './screens/panels/sheets.ts';
import { Spawner } from './screens/panels/spawner.ts';
import { TalkScreen } from './screens/panels/talk.ts';
import { TradeScreen } from './screens/panels/trade.ts';
import { Workshop } from './screens/panels/workshop.ts';
import { vars } from './screens/skin/paint.ts';
import { createAudio } from './sound/audio.ts';
import { TRADERS } from './story/traders.ts';
import type { Camera } from './types.ts';

interface SaveMeta {
  date: string;
  clock: string;
  day: number;
  loc: string;
  diff: string;
}
interface Saved {
  meta: SaveMeta;
  data: SaveData;
}

/** What one should know on coming there for the first time. */
const ARRIVALS: Readonly<Record<string, string>> = {
  '«Тавровск»': 'Вход в «Тавровск» с юга, посередине борта. Лукич внутри, за стойкой. Оружие здесь опускают.',
  Стоянка: 'У костра можно сесть и спросить: подойдите ближе.',
};

const isSaved = (value: unknown): value is Saved =>
  typeof value === 'object' && value !== null && 'meta' in value && 'data' in value;

/** Screens after which one has other things, or less money. */
const changesHands = new Set(['trade', 'loot', 'upgrade', 'repair']);

/** Where the menu looks: an eye that turns slowly about a place of the map. */
const views = [
  { place: 'tavrovsk', r: 62, z: 9, up: 5 },
  { place: 'kitehawk2', r: 17, z: 4, up: 1.6 },
  { place: 'village', r: 40, z: 7, up: 2 },
  { place: 'cranes', r: 52, z: 8, up: 9 },
] as const;

/** The game's window: it turns keys into steps, steps into pictures, and opens whatever lies over them. */
export class UI {
  readonly stage: Stage;
  readonly options = new Settings('fenmark98', { ...defaults });
  readonly saves = createSaves<Saved>('fenmark98', { slots: 6, check: isSaved });
  readonly bookmark: Bookmark<Saved>;
  readonly input: Input<Action>;
  private readonly will: Will;
  readonly panels: Panels;
  readonly audio = createAudio();
  readonly assets = new Assets();
  readonly hud = new Hud(this.assets);
  readonly cells: Cells;
  readonly menus = new Menus(this);
  readonly pda = new Pda(this);
  readonly bag = new BagScreen(this);
  readonly trade = new TradeScreen(this);
  readonly talk = new TalkScreen(this);
  readonly workshop = new Workshop(this);
  readonly spawner = new Spawner(this);
  readonly eye = new Eye();
  private readonly arms = new Arms();
  private readonly steps = new Steps(1 / DT, { longest: 0.12 });
  private readonly between = new Between<'x' | 'y' | 'z' | 'yaw'>(['x', 'y', 'z', 'yaw'], { angles: ['yaw'], jump: 2 });
  readonly sheets = new Sheets(this);

  private isIn = 'menu';
  readonly picture: Picture;
  world: World | undefined;
  mapImg: CanvasImageSource | undefined;
  demo: Game | undefined;
  game: Game | undefined;
  /** What begins as soon as the land is there, and how much of it is. */
  private waiting: (() => void) | undefined;
  private share = 0;
  private deadT = 0;
  private sleepT = 0;
  private seconds = 0;
  private shownAt = 0;
  /** The picture no longer shows what is. */
  private isStale = true;
  private camera: Camera | undefined;
  private isDestroyed = false;
  /** What the ears have not had yet: they are asked once a frame. */
  private heard: GameEvent[] = [];

  constructor(root: HTMLElement, host?: Host) {
    this.stage = new Stage(root, { className: 'fenmark98', words: new Words(), lines: 300 }, host);
    const { stage } = this;
    this.input = new Input(stage, { actions, keys, store: 'orvane_fenmark98_keys', most: 3 });
    this.will = new Will(this.input, this.options);
    this.input.hintWhile(() => this.game !== undefined && !this.panels.isOpen && !this.game.dead);
    this.panels = new Panels(stage, {
      help: () => this.menus.help(),
      input: this.input as unknown as Input,
      look: {
        back: '#1d1c18f2',
        light: '#6a6552',
        dark: '#0a0a08',
        text: '#d8d2b8',
        title: '#e4c05a',
        chosen: '#3c3a2c',
        font: '13px/18px "Trebuchet MS", "Liberation Sans", sans-serif',
      },
      sound: (name) => this.sound(name === 'move' ? 'hover' : 'click'),
    });
    this.assets.paintAside(stage.life);
    this.cells = new Cells(this.assets, () => stage.element);
    stage.element.append(this.sheets.card);
    stage.life.onEnd(() => void this.saves.close());
    this.bookmark = new Bookmark(stage, {
      saves: this.saves,
      panels: this.panels,
      here: (isAsked) => this.here(isAsked),
      open: (saved) => this.open(saved),
      wasQuickNumbered: true,
    });
    stage.life.onEnd(() => this.audio.card.destroy());
    stage.onRest(() => this.rest());
    this.setVolumes();
    for (const [name, value] of Object.entries(vars())) stage.element.style.setProperty(name, value);
    this.input.onPress((code) => this.pressed(code));
    // «Ряска» on the keys of a Russian keyboard.
    this.input.onWord('hzcrf', () => this.game && this.mode === 'play' && this.spawner.open());
    const hear = (event: KeyboardEvent) => {
      if (!this.panels.isOpen || event.repeat || event.altKey || !this.keyOfPanel(event.code)) return;
      event.preventDefault();
      event.stopImmediatePropagation();
    };
    stage.element.addEventListener('keydown', hear, { capture: true, signal: stage.life.signal });
    this.picture = new Picture(stage.view, stage.life, {
      share: (share) => this.tellShare(share * 0.8),
      land: (world) => this.settle(world),
      map: (picture) => {
        this.mapImg = picture;
        this.setOut();
      },
      ready: () => this.setOut(),
      fail: (error) =>
        this.menus.showError('Ошибка', error instanceof Error && error.stack ? error.stack : String(error)),
    });
    stage.onResize(() => this.setQuality());
    this.menus.showMainMenu();
    stage.frames((seconds) => this.frame(seconds));
    // Whoever is still at the first page learns that he can go on.
    void this.saves.ready.then(() => this.menus.isAtStart && !this.isDestroyed && this.menus.showMainMenu());
  }

  /** The page that is open, or `play`. */
  get mode(): string {
    return this.isIn;
  }
  turnTo(mode: string): void {
    this.isIn = mode;
  }
  /** The land beside a page is drawn once more. */
  drawAnew(): void {
    this.isStale = true;
  }

  destroy(): void {
    if (this.isDestroyed) return;
    this.isDestroyed = true;
    this.stage.destroy();
  }

  private rest(): void {
    const { isActive } = this.stage;
    this.audio.card.rest(!isActive);
    if (!isActive && this.game && !this.game.dead && !this.panels.isOpen) this.menus.pause();
  }

  // ── To begin ──

  showLoading(text: string): void {
    this.input.lockPointer(); // This click begins the game; until it is there, the panel has the pointer.
    this.panels.close();
    const body = make('div', 'fen-loading');
    body.innerHTML =
      '<div class="logo"><small>Blightrun</small><strong>FENMARK</strong><span>Mudhaven · издание 1999 года</span></div><div class="game-panel-bar"></div><p></p>';
    body.querySelector('p')!.textContent = text;
    this.panels.open({ body: () => body, escape: 'nothing', className: 'fen-menu loading' });
    this.tellShare(this.share);
  }

  /** The land is there, and the menu's own game begins on it. */
  private settle(world: World): void {
    if (this.world) return; // The same once more, built by somebody else.
    this.world = world;
    const demo = new Game(world, { seed: 3 });
    demo.time = 18.6 * 60;
    setWeather(demo, 'clear', { instant: true, hold: true });
    Object.assign(demo, { events: [], isInvulnerable: true, isUnseen: true });
    this.demo = demo;
    this.assets.warmAssets(demo, this.itemsOf(demo));
  }

  /** Nobody sets out before the land is there: until then the loading screen tells how far it is. */
  private whenThere(act: () => void): void {
    this.waiting = act;
    this.setOut();
  }

  private setOut(): void {
    const { waiting, world, mapImg, picture, stage } = this;
    if (!waiting || !world || !mapImg || !picture.isReady) return;
    this.waiting = undefined;
    stage.life.after(30, waiting);
  }

  /** Once the first picture of a game stands behind the loading screen. */
  private whenSeen(act: () => void): void {
    const { stage, picture } = this;
    if (this.isStale || picture.isBusy) stage.life.after(20, () => this.whenSeen(act));
    else act();
  }

  private tellShare(share: number): void {
    this.share = share;
    const bar = this.panels.element.querySelector<HTMLElement>('.game-panel-bar');
    bar?.style.setProperty('--share', `${Math.round(share * 100)}%`);
  }

  private *itemsOf({ player, traderStock }: Game): Generator<string> {
    for (const { id } of player.inv) yield id;
    for (const stock of Object.values(traderStock)) for (const { id } of stock) yield id;
    yield* Object.keys(ITEMS);
  }

  setQuality(): void {
    this.isStale = true;
    const { stage, picture, options } = this;
    const { clientWidth, clientHeight } = stage.root;
    const H = QUALITY[options.values.quality] ?? 300;
    const aspect = clientWidth > 50 && clientHeight > 50 ? clamp(clientWidth / clientHeight, 1.2, 2.2) : 1.6;
    const W = Math.round((H * aspect) / 2) * 2;
    if (stage.view.width !== W || stage.view.height !== H) stage.show({ lines: H, columns: W });
    picture.lens.setSize(stage.view.width, stage.view.height);
    picture.dither = options.values.dither;
  }

  setVolumes(): void {
    const { effects, music } = this.options.values;
    this.audio.card.setVolumes({ effects: effects / 10, music: music / 10 });
  }

  newGame(difficulty: number): void {
    this.showLoading('Высадка на Mudhaven...');
    this.whenThere(() => {
      const game = new Game(this.world!, { difficulty, seed: Math.floor(Math.random() * 1e9) });
      game.setFlag('intro_unread');
      this.enter(game);
      this.readOn(game);
      this.bookmark.keep();
    });
  }

  /** Pages that nobody has read to their end yet are shown first, also to whoever closed the window on them. */
  private readOn(game: Game): void {
    if (game.flag('intro_unread')) this.menus.showIntro(() => this.goAshore(game));
    else if (game.unread) this.showUnread(game.unread);
    else this.closePanel();
  }

  private goAshore(game: Game): void {
    game.setFlag('intro_unread', 0);
    this.closePanel();
    this.bookmark.keep();
    const [use, bolt, detector, pda] = (['use', 'bolt', 'detector', 'pda'] as const).map((one) => this.keyName(one));
    game.emit({
      type: 'hint',
      text: `WASD — движение, мышь — обзор, ${use} — действие, ${bolt} — болт, ${detector} — детектор, ${pda} — КПК. Спускайтесь по тропе на запад, к мачте «Тавровска» с красным огнём.`,
    });
  }

  private showUnread({ type, title, pages }: Pages): void {
    const game = this.game!;
    const { dlg } = game;
    const isRead = () => void (game.unread = undefined);
    const goOn = () => {
      isRead();
      // Whoever was talking goes on afterwards.
      if (dlg && game.dlg) this.talk.open(dlg.actor);
      else this.closePanel();
    };
    if (type === 'end') this.menus.showEnd(title, pages, isRead);
    else this.menus.showStory(title, pages, goOn);
  }

  private enter(game: Game): void {
    this.game = game;
    game.events = [];
    Object.assign(this, { heard: [], deadT: 0, sleepT: 0, isStale: true });
    this.will.begin(game);
    this.hud.clear();
    this.assets.warmAssets(game, this.itemsOf(game));
  }

  toMenu(): void {
    this.game = undefined;
    this.hud.clear();
    this.input.unlockPointer();
    this.menus.showMainMenu();
  }

  // ── Each frame ──

  private frame(seconds: number): void {
    this.seconds += seconds;
    const { game, panels } = this;
    const isPlaying = game !== undefined && !panels.isOpen;
    if (game && (isPlaying || this.heard.length)) this.audio.hear(game, this.heard.splice(0), isPlaying ? seconds : 0);
    if (isPlaying) this.play(game, seconds);
    else if (!game && this.demo) this.show(this.demo, seconds);
    else if (this.isStale && game) this.draw(game, 0);
    this.assets.pumpAssets(isPlaying ? 2 : game ? 14 : 7);
  }

  /** The menu's own game: nobody plays it, and it does not mind. */
  private show(demo: Game, seconds: number): void {
    const at = Math.floor(this.seconds / 24) % views.length;
    const { place, r, z, up } = views[at]!;
    const anchor = demo.world.places[place]!;
    if (away(demo.player, anchor) > 30) {
      const z0 = demo.world.heightAt(anchor.x, anchor.y);
      Object.assign(demo.player, { x: anchor.x, y: anchor.y, z: z0 });
    }
    for (let due = Math.min(2, this.steps.due(seconds)); due > 0; due--) demo.tick();
    demo.events = [];
    this.audio.hear(demo, [], seconds, true);
    // It turns so slowly that thirty pictures a second will do.
    if (this.seconds - this.shownAt < 0.03) return;
    this.shownAt = this.seconds;
    const angle = this.seconds * 0.035 + at * 1.7;
    const [x, y] = [anchor.x + Math.cos(angle) * r, anchor.y + Math.sin(angle) * r];
    const high = Math.max(demo.world.heightAt(x, y), 0) + z;
    const target = demo.world.heightAt(anchor.x, anchor.y) + up;
    this.camera = { x, y, z: high, yaw: angle + Math.PI, pitch: Math.atan2(target - high, r), fov: 1.15 };
    this.paint(demo, this.camera);
    this.hud.wipe(this.stage.hud);
  }

  private play(game: Game, seconds: number): void {
    this.will.look(seconds, this.eye.zoomOf(game));
    const movers = [game.player, ...game.near];
    for (let due = this.steps.due(seconds); due > 0; due--) {
      this.between.remember(movers);
      game.tick(this.will.command(game));
      this.hear();
      if (this.panels.isOpen) break;
    }
    if (this.game !== game) return;
    this.hud.age(seconds);
    this.eye.fade(seconds);
    this.arms.step(game, seconds);
    this.sleepT = Math.max(0, this.sleepT - seconds);
    if (isCalm(game)) this.bookmark.step(seconds);
    this.nameBolt(game);
    this.between.show(movers, this.panels.isOpen ? 1 : this.steps.share, () => this.draw(game, seconds));
    if (!game.dead) return;
    this.deadT += seconds;
    if (this.deadT > 2.6 && !this.panels.isOpen) this.menus.showDeath(game.deathCause);
  }

  /** Whoever comes to the first trap learns what goes ahead of him. */
  private nameBolt(game: Game): void {
    if (game.flag('bolt_named') || away(game.player, game.world.markers.tutorial_bus!) > 13) return;
    game.setFlag('bolt_named');
    if (game.stats.bolts) return;
    this.hud.teach(`В автобусе потрескивает. Сначала летит болт (${this.keyName('bolt')}), потом ступает нога.`);
  }

  private draw(game: Game, seconds: number): void {
    this.isStale = false;
    this.camera = this.eye.cameraFor(game, seconds, this.options.values);
    this.paint(game, this.camera);
    const { hud } = this.stage;
    this.hud.draw(
      hud,
      game,
      {
        project: (x, y, z) => this.project(x, y, z),
        key: (action) => this.keyName(action),
        zoom: this.eye.zoomOf(game),
        flash: this.eye.flashT + this.sleepT,
        showsHints: this.options.values.hints,
        torch: this.will.torch,
      },
      hud.width / Math.max(1, this.stage.width),
    );
  }

  private paint(game: Game, camera: Camera): void {
    const isOwn = game === this.game;
    const { arms, eye, will } = this;
    this.picture.draw(sceneOf(game, camera, eye, isOwn ? arms : undefined, isOwn && will.torch));
  }

  private project(x: number, y: number, z: number) {
    const { lens } = this.picture;
    const at = lens.project(x, y, z);
    return at && { x: at.sx / lens.W, y: at.sy / lens.H, far: at.z };
  }

  private keyName(action: Action): string {
    const [code] = this.input.keys[action];
    return code ? this.stage.words.say(keyLabel(code)) : '?';
  }

  // ── Keys ──

  private pressed(code: string): boolean {
    const { game, input, panels } = this;
    if (panels.isOpen) return false;
    if (!game) return true;
    const is = (action: Action) => input.keys[action].includes(code);
    if (input.isPause(code)) this.menus.pause();
    else if (game.dead) return true;
    else if (is('bag')) this.bag.open();
    else if (is('pda')) this.pda.open();
    else if (is('map')) this.pda.open('map');
    else if (is('save')) void this.saveQuickly();
    else if (is('load')) void this.loadQuickly();
    else return false;
    return true;
  }

  private keyOfPanel(code: string): boolean {
    const { mode, input } = this;
    const is = (...names: Action[]) => names.some((name) => input.keys[name].includes(code));
    if (document.activeElement instanceof HTMLInputElement) return false;
    if (
      (mode === 'inventory' && is('bag')) ||
      (mode === 'loot' && is('bag', 'use')) ||
      (mode === 'pda' && is('pda', 'map')) ||
      (mode === 'trade' && is('bag'))
    ) {
      this.closePanel(); // The key that opened it.
      return true;
    }
    if (mode === 'inventory' || mode === 'loot') return this.bag.key(code);
    if (mode === 'dialog') return this.talk.key(code);
    return mode === 'pda' && this.pda.key(code);
  }

  // ── What the rules say ──

  hear(): void {
    const { game } = this;
    if (!game) return;
    const { events } = game;
    game.events = [];
    this.heard.push(...events);
    for (const event of events) (this.hears[event.type] as ((event: GameEvent) => void) | undefined)?.(event);
    if (events.some(({ type }) => type === 'quest' || type === 'slept')) this.bookmark.keep();
  }

  private readonly hears: { [Type in GameEvent['type']]?: (event: Extract<GameEvent, { type: Type }>) => void } = {
    msg: ({ text, color }) => this.pushMsg(text, color),
    news: (news) => {
      this.hud.tell({ ...news, t: 0 });
    },
    hint: ({ text }) => this.hud.teach(text),
    location: ({ name }) => {
      this.hud.announce(name);
      if (Object.hasOwn(ARRIVALS, name)) this.hud.teach(ARRIVALS[name]!);
    },
    encyclopedia: () => this.pushMsg('Новая запись в энциклопедии КПК', '#9fd08a'),
    story: (pages) => this.showUnread(pages),
    end: (pages) => this.showUnread(pages),
    talk: ({ actor }) => this.talk.open(actor),
    loot: ({ target }) => this.bag.open(target),
    sleep: () => this.menus.openSleep(),
    lightning: (event) => {
      const { after, volume } = this.eye.onLightning(event);
      this.stage.life.after(after * 1000, () => this.sound('thunder', volume));
    },
    shot: () => {
      this.arms.sinceShot = 0;
      this.eye.shake = Math.max(this.eye.shake, 0.25);
    },
    knife: () => void (this.arms.sinceShot = 0),
    throw: () => void (this.arms.sinceShot = 0),
    hurt: ({ amount }) => void (this.eye.shake = Math.min(1.5, this.eye.shake + amount / 25)),
  };

  pushMsg(text: string, colour: string): void {
    this.hud.pushMsg(text, colour);
    const note = this.panels.element.querySelector<HTMLElement>('.note');
    if (!note) return;
    note.textContent = text;
    note.style.color = colour;
  }

  sound(name: string, level = 1): void {
    this.audio.play(name, { level });
  }

  /** What a conversation leads to. */
  follow(action: DialogAction, actor: Actor): void {
    if (action === 'trade') {
      if (actor.person && Object.hasOwn(TRADERS, actor.person)) this.trade.open(actor);
    } else if (action === 'sleep') this.menus.openSleep();
    else this.workshop.open(actor, action);
  }

  /** Eyes closed for a moment. */
  nod(): void {
    this.sleepT = 1;
  }

  // ── Panels ──

  closePanel(): void {
    if (changesHands.has(this.mode)) this.bookmark.keep();
    this.sheets.card.hidden = true;
    this.panels.close();
    this.isIn = 'play';
    this.steps.reset();
    this.stage.focus();
  }

  // ── Saves ──

  saveMeta(game: Game): SaveMeta {
    const { player, world } = game;
    const nearest = Object.values(world.places)
      .filter(({ name }) => name)
      .sort((a, b) => away(a, player) - away(b, player))[0];
    return {
      date: formatDate(new Date()),
      clock: game.clock(),
      day: game.day(),
      loc: player.zone?.name || nearest?.name || '',
      diff: game.diff.name,
    };
  }

  private placeOf(game: Game): Place<Saved> {
    const meta = this.saveMeta(game);
    return {
      name: `${meta.loc} · день ${meta.day}, ${meta.clock}`,
      data: { meta, data: serialize(game) },
      picture: snap(this.stage.view, 160, 120),
    };
  }

  /** What the player keeps himself may be in the middle of a fight; "Continue" leads to where one could live on. */
  private here(isAsked = false): Place<Saved> | undefined {
    const { game } = this;
    if (!game) return undefined;
    const may = isAsked ? !game.dead && game.emission.phase === 'none' : isCalm(game);
    return may ? this.placeOf(game) : undefined;
  }

  /** During an emission only the game itself keeps what was done. */
  private get mayKeep(): boolean {
    const { game } = this;
    if (!game || game.dead) return false;
    if (game.emission.phase === 'none') return true;
    this.pushMsg('Во время выброса сохраняться нельзя.', '#e8905a');
    return false;
  }

  async saveTo(slot: Slot): Promise<void> {
    if (!this.mayKeep) return;
    const { name = '', data, picture } = this.placeOf(this.game!);
    const isKept = await this.saves.save(slot, name, data, picture, this.bookmark.played);
    if (!isKept && !this.isDestroyed) this.pushMsg('Не удалось сохранить: нет места.', '#ff8060');
  }

  private async saveQuickly(): Promise<void> {
    if (this.mayKeep && (await this.bookmark.quickSave()))
      this.pushMsg(`Сохранено. Вернуться сюда: ${this.keyName('load')}.`, '#a0e0a0');
  }

  private async loadQuickly(): Promise<void> {
    if (!(await this.bookmark.quickLoad()))
      this.pushMsg(`Быстрой записи нет. Её делает ${this.keyName('save')}.`, '#e0a060');
  }

  private open(saved: Saved): boolean {
    const { world } = this;
    if (!world) {
      // In the menu: no game is being played that could be lost.
      this.showLoading('Загрузка сохранения...');
      this.whenThere(() => void this.open(saved));
      return true;
    }
    let game: Game;
    try {
      game = Game.deserialize(saved.data, { world });
    } catch (error) {
      const back = () => (this.game ? this.menus.pause() : this.menus.showMainMenu());
      this.menus.showError('Ошибка загрузки', error instanceof Error ? error.message : String(error), back);
      return false;
    }
    this.showLoading('Загрузка сохранения...');
    this.whenThere(() => {
      this.enter(game);
      this.whenSeen(() => {
        this.readOn(game);
        this.pushMsg(`Загружено: ${saved.meta.loc}, ${saved.meta.clock}`, '#a0e0a0');
      });
    });
    return true;
  }
}
