import './streetline90.css';
import { Bookmark, type Place } from '#kits/games/bookmark.ts';
import { Input } from '#kits/games/input.ts';
import { type PanelAction, Panels } from '#kits/games/panels.ts';
import { createSaves, Settings } from '#kits/games/saves.ts';
import { settingRows } from '#kits/games/setting-rows.ts';
import { type Host, Stage } from '#kits/games/stage.ts';
import { Between } from '#kits/games/steps.ts';
import { Words } from '#kits/games/words.ts';
import { make } from '#lib/make.ts';
import { isRecord } from '#lib/records.ts';
import { Work } from '#lib/slices.ts';
import { Audio } from './audio.ts';
import { CarRadio } from './car-radio.ts';
import { Ears } from './ears.ts';
import { City } from './rules/city.ts';
import { clamp, dist, fmtMoney, genderize, STEP } from './rules/core.ts';
import { Game, type Marker, newProgress, nextProgress, type Progress } from './rules/game.ts';
import { WEAPON_ORDER, WEAPONS } from './rules/people.ts';
import { type Car, type Input as Keys, noInput, type TramCar } from './rules/records.ts';
import { obey } from './rules/typed.ts';
import { VEHICLES } from './rules/vehicles.ts';
import { weatherOf } from './rules/weather.ts';
import { World } from './rules/world.ts';
import { Signs } from './signs.ts';
import { story } from './story/index.ts';
import { pedBody } from './view/bodies.ts';
import { drawHud } from './view/hud.ts';
import { CityMap } from './view/map.ts';
import { nightLights } from './view/night-lights.ts';
import { pointOut } from './view/pointers.ts';
import { Renderer } from './view/renderer.ts';

type Screen = 'title' | 'chars' | 'intro' | 'game';
type Action =
  | 'up'
  | 'down'
  | 'left'
  | 'right'
  | 'fire'
  | 'hand'
  | 'walk'
  | 'horn'
  | 'enter'
  | 'next'
  | 'prev'
  | 'taxi'
  | 'radio'
  | 'map';
type Saved = { prog: Progress };

const actions: Record<Action, string> = {
  up: 'Вверх, газ',
  down: 'Вниз, тормоз',
  left: 'Влево',
  right: 'Вправо',
  enter: 'Сесть, выйти',
  fire: 'Огонь',
  hand: 'Ручник (пешком огонь)',
  walk: 'Идти шагом',
  horn: 'Гудок, сирена',
  next: 'Следующее оружие',
  prev: 'Прежнее оружие',
  taxi: 'Бомбить',
  radio: 'Радио',
  map: 'Карта',
};
const keys: Record<Action, string[]> = {
  up: ['ArrowUp', 'KeyW', 'PadUp'],
  down: ['ArrowDown', 'KeyS', 'PadDown'],
  left: ['ArrowLeft', 'KeyA', 'PadLeft'],
  right: ['ArrowRight', 'KeyD', 'PadRight'],
  enter: ['Enter', 'KeyF', 'Pad3'],
  fire: ['ControlLeft', 'KeyX', 'Pad2'],
  hand: ['Space', 'Pad0'],
  walk: ['ShiftLeft', 'ShiftRight'],
  horn: ['KeyH', 'Pad10'],
  next: ['KeyE', 'Pad5'],
  prev: ['KeyQ', 'Pad4'],
  taxi: ['KeyT'],
  radio: ['KeyR', 'Pad1'],
  map: ['KeyM', 'Pad8'],
};
const directions = ['up', 'down', 'left', 'right'] as const;
/** Words that do something when they are typed. */
export const cheats = {
  ZORVIK: 'zorvik',
  ARMOURY: 'armoury',
  TRUVO: 'truvo',
  KVEK: 'kvek',
  ZQO: 'zqo',
  PELFZ: 'pelfz',
} as const;

const help =
  'Стрелки или W, A, S, D: идти и ехать. Enter: сесть и выйти, в трамвай тоже. Ctrl или X: огонь. Пробел: ручник. F5: записать, F9: вернуть.\n\nЖёлтая стрелка висит над таксофоном, который звонит. Подойди пешком: дело начнётся само. M открывает карту. Милиция забывает того, кого не видит; малярка помогает ей забыть.\n\nT: бомбить. R: радио. H: гудок. E и Q: оружие.';

const look = {
  back: '#10162af0',
  light: '#4a64a8',
  dark: '#04060e',
  title: '#ffe46c',
  chosen: '#18347c',
  shade: 'rgb(4 6 14 / 30%)',
};

const isSaved = (data: unknown): data is Saved => {
  const { prog } = Object(data) as { prog?: unknown };
  return isProgress(prog) && (prog.begun === undefined || isProgress(prog.begun));
};

const isProgress = (prog: unknown): prog is Progress => {
  if (!isRecord(prog) || !isRecord(prog.stats) || !isRecord(prog.grudges)) return false;
  const usual = newProgress(0);
  const isLike = Object.entries(usual).every(
    ([key, value]) => typeof prog[key] === typeof value && Array.isArray(prog[key]) === Array.isArray(value),
  );
  const [char, chapter] = [Number(prog.char), Number(prog.chapter)];
  return (
    isLike && !!story.CHARACTERS[char] && !!story.CHAPTERS[chapter] && Object.values(prog.stats).every(Number.isFinite)
  );
};

/** The whole game as the player meets it. */
export class UI {
  readonly root: HTMLElement;
  readonly cv: HTMLCanvasElement;
  r: Renderer | undefined;
  W = 0;
  H = 0;
  readonly layer = make('div', 'sln90-layer');
  screen: Screen = 'title';
  overlay: string | null = null;
  onBack: (() => void) | null = null;
  readonly settings = new Settings('streetline90', { volume: 8, music: 6, scheme: 'direct', zoom: 5, weather: true });
  game: Game | undefined;
  city: City | undefined;
  readonly cam = { x: 0, y: 0, zoom: 1 };
  zoomMul = 1;
  acc = 0;
  tw: World | undefined;
  twCar: Car | undefined;
  introT = 0;
  introPlain = '';
  introHTML = '';
  lastTick = 0;
  fps = 0;
  fpsT = 0;
  fpsN = 0;
  destroyed = false;
  readonly audio = new Audio();
  private readonly stage: Stage;
  private readonly controls: Input<Action>;
  private readonly panels: Panels;
  private readonly saves = createSaves<Saved>('streetline90', { store: 'web', slots: 6, check: isSaved });
  private readonly bookmark: Bookmark<Saved>;
  private readonly work = new Work();
  private readonly between = new Between(['x', 'y', 'a'], { jump: 60, angles: ['a'] });
  private wish = { slot: 0, enter: false, next: false, prev: false, taxi: false };
  private readonly radio = new CarRadio();
  private readonly map = new CityMap();
  private readonly signs = new Signs();
  private doneCount = 0;
  /** How much of the city stands already. */
  private built = 0;
  private readonly ears = new Ears(this.audio);

  constructor(root: HTMLElement, host?: Host) {
    this.stage = new Stage(root, { className: 'sln90', words: new Words(), widest: 1500 }, host);
    const { stage } = this;
    this.root = stage.element;
    this.cv = stage.view;
    this.cv.after(this.layer);
    this.controls = new Input(stage, { actions, keys, store: 'orvane_streetline90_keys', most: 3 });
    this.panels = new Panels(stage, {
      input: this.controls,
      look,
      sound: (name) => this.audio.sfx(name),
      help: () => ({ title: 'Как здесь живут', body: help, actions: [{ label: 'Понятно', act: () => {} }] }),
    });
    this.bookmark = new Bookmark(stage, {
      saves: this.saves,
      panels: this.panels,
      here: () => this.here(),
      open: (data) => this.resume(data),
    });
    this.bindInput();
    for (const [word, action] of Object.entries(cheats)) this.controls.onWord(word, () => this.cheat(action));
    stage.onRest(() => this.audio.card.rest(!stage.isActive));
    stage.life.onEnd(() => this.audio.destroy());
    this.setVolumes();
    this.work.add('city', () => this.buildCity());
    stage.frames((seconds) => this.frame(seconds));
    this.showTitle();
  }

  /** A mission is kept by no save. */
  get isPlaying(): boolean {
    return this.screen === 'game' && !!this.game?.mission;
  }

  mayClose(): boolean {
    return this.panels.mayClose(this.isPlaying, 'Дело не доделано, и этого никто не запомнит. Уйти?');
  }

  bindInput(): void {
    this.controls.onPress((code) => this.onKey(code));
  }

  /** Answers whether a key was used up before it became a wish. */
  private onKey(code: string): boolean {
    if (this.screen === 'intro' && /^(Enter|Space|Escape|Mouse0|Pad0)$/.test(code)) {
      if (this.introT * 60 < this.introPlain.length) this.introT = 1e4;
      else this.startPlay();
      return true;
    }
    if (this.screen !== 'game') return false;
    if (this.overlay === 'map') {
      if (this.controls.keys.map.includes(code) || code === 'Escape' || code === 'Enter') this.overlay = null;
      return this.map.press(code) || !directions.some((name) => this.controls.keys[name].includes(code));
    }
    if (this.controls.isPause(code)) {
      this.pause();
      return true;
    }
    if (code === 'F5' || code === 'F9') {
      if (code === 'F9') void this.loadQuick();
      else if (this.game) void this.saveQuick(this.game);
      return true;
    }
    const slot = /^Digit([1-9])$/.exec(code)?.[1];
    if (slot) this.wish.slot = Number(slot);
    return false;
  }

  // ── Frames ──

  frame(dt: number): void {
    if (this.destroyed) return;
    this.fpsN++;
    this.fpsT += dt;
    if (this.fpsT >= 1) {
      this.fps = this.fpsN / this.fpsT;
      this.fpsT = this.fpsN = 0;
    }
    this.W = this.cv.width;
    this.H = this.cv.height;
    // Where frames are slow, more is done in each.
    if (!this.work.isIdle) this.work.run({ ms: clamp(dt * 600, 11, 55) });
    if (this.screen === 'game') this.gameFrame(dt);
    else if (this.screen === 'intro') this.introFrame(dt);
    else this.titleFrame(dt);
  }

  private *buildCity(): Generator<void> {
    const city = new City();
    for (const share of city.stages()) {
      this.built = share;
      yield;
    }
    this.city = city;
    this.r = new Renderer(this.cv, city);
    yield;
    const world = titleWorldOf(city);
    Object.assign(this.cam, city.places.sq1905);
    for (let step = 0; step < 120; step++) {
      world.step(STEP, noInput);
      if (step % 4 === 3) yield;
    }
    this.tw = world;
  }

  titleWorld(): World {
    if (!this.tw) this.finishWork();
    return this.tw!;
  }

  /** Whoever is quicker than the city waits for it once. */
  private finishWork(): City {
    this.work.run();
    return this.city!;
  }

  private titleFrame(dt: number): void {
    const pen = this.cv.getContext('2d', { alpha: false })!;
    const { tw, r } = this;
    if (!tw || !r) {
      nightLights(pen, this.W, this.H, this.built);
      return;
    }
    if (!this.stage.isActive) return;
    for (this.acc = Math.min(0.05, this.acc + dt); this.acc >= STEP; this.acc -= STEP) tw.step(STEP, noInput);
    tw.heard.length = 0;
    // The camera rides along with somebody, until he is somewhere else.
    if (!this.twCar || this.twCar.removed || !this.twCar.driver || this.twCar.ai.mode !== 'traffic')
      this.twCar = tw.cars.find((car) => car.driver && dist(car.x, car.y, this.cam.x, this.cam.y) < 1500);
    const aim = this.twCar ?? this.cam;
    const away = dist(aim.x, aim.y, this.cam.x, this.cam.y);
    const pace = Math.min(1, (away > 500 ? 0.5 : 1.4) * dt);
    this.cam.x += (aim.x - this.cam.x) * pace;
    this.cam.y += (aim.y - this.cam.y) * pace;
    Object.assign(tw.player, { x: this.cam.x, y: this.cam.y });
    Object.assign(r.cam, this.cam, { zoom: 0.9 });
    this.fit(r);
    r.draw(tw, [], { dusk: 0.38, rain: 0 }, dt);
  }

  private fit(r: Renderer): void {
    r.W = this.W;
    r.H = this.H;
    r.scale = this.H / 720;
  }

  introFrame(dt: number): void {
    this.introT += dt;
    const pen = this.cv.getContext('2d', { alpha: false })!;
    pen.setTransform(1, 0, 0, 1, 0, 0);
    pen.fillStyle = '#07080a';
    pen.fillRect(0, 0, this.W, this.H);
    const typed = this.layer.querySelector<HTMLElement>('.sln90-typed');
    if (!typed || typed.dataset.full) return;
    const count = Math.min(this.introPlain.length, Math.floor(this.introT * 60));
    if (count >= this.introPlain.length) {
      typed.innerHTML = this.introHTML;
      typed.dataset.full = '1';
      return;
    }
    typed.textContent = this.introPlain.slice(0, count);
    if (count % 3 || count === this.lastTick) return;
    this.lastTick = count;
    this.audio.sfx('click', 0.3);
  }

  /** What the keys say, for the world. */
  input(): Keys {
    const { controls, wish } = this;
    const isDriving = !!this.game?.world.player.car;
    const space = controls.isDown('hand');
    const made: Keys = {
      up: controls.isDown('up'),
      down: controls.isDown('down'),
      left: controls.isDown('left'),
      right: controls.isDown('right'),
      fire: controls.isDown('fire') || (space && !isDriving),
      hand: space && isDriving,
      walk: controls.isDown('walk'),
      horn: controls.isDown('horn'),
      enter: wish.enter,
      next: wish.next,
      prev: wish.prev,
      slot: wish.slot,
      taxi: wish.taxi,
      scheme: this.settings.values.scheme,
    };
    // A press counts once, however many steps a frame has.
    this.wish = { slot: 0, enter: false, next: false, prev: false, taxi: false };
    return made;
  }

  private gameFrame(dt: number): void {
    const { game, r, controls, wish } = this;
    if (!game || !r) return;
    const { world } = game;
    this.radio.getIn(world.player.car);
    for (const name of ['enter', 'next', 'prev', 'taxi'] as const) if (controls.take(name)) wish[name] = true;
    if (controls.take('map') && !this.panels.isOpen) {
      this.overlay = 'map';
      this.map.open({ x: world.px, y: world.py });
    }
    if (controls.take('radio')) this.radio.tune(game);
    const isRunning = !this.panels.isOpen && !this.overlay && this.stage.isActive;
    if (isRunning) {
      this.acc = Math.min(0.1, this.acc + dt);
      for (; this.acc >= STEP; this.acc -= STEP) {
        this.between.remember(moving(world));
        game.update(STEP, this.input());
        r.shake = Math.max(r.shake, this.ears.listen(game));
      }
      this.afterwards(game, dt);
    }
    if (this.game !== game) return;
    this.between.show(moving(world), isRunning ? this.acc / STEP : 1, () => {
      if (isRunning) this.updateCam(dt);
      Object.assign(r.cam, this.cam);
      this.fit(r);
      r.draw(
        world,
        [...game.markers(), ...oneself(game)],
        weatherOf(game, this.settings.values.weather),
        isRunning ? dt : 0,
      );
    });
    this.drawOver(game, dt);
    this.audio.drive(isRunning ? world.player.car : null, dt);
    this.audio.music(this.radio.station, isRunning && !!world.player.car);
  }

  updateCam(dt: number): void {
    const { player } = this.game!.world;
    const { car, tram } = player;
    const aim = car ?? tram ?? player;
    const speed = Math.hypot(aim.vx, aim.vy);
    let zoom = car ? clamp(1.02 - speed / 800, 0.6, 1.02) : tram ? 0.9 : 1.12;
    if (car && (car.m.boat || car.m.kind === 'heavy')) zoom *= 0.88;
    zoom *= this.zoomMul;
    const { cam } = this;
    cam.zoom += (zoom - cam.zoom) * Math.min(1, 1.2 * dt);
    const [dx, dy] = [clamp(0.45 * aim.vx, -220, 220), clamp(0.45 * aim.vy, -160, 160)];
    const share = Math.min(1, 4.5 * dt);
    cam.x += (aim.x + dx - cam.x) * share;
    cam.y += (aim.y + dy - cam.y) * share;
  }

  private drawOver(game: Game, dt: number): void {
    const { stage, r } = this;
    const pen = r!.x;
    const scale = this.W / stage.width;
    pen.setTransform(scale, 0, 0, scale, 0, 0);
    this.signs.read(game, dt);
    const { street, house } = this.signs;
    pointOut(pen, game, this.cam, stage.width, stage.height);
    drawHud(pen, stage.width, stage.height, { game, street, house, radio: this.radio.name, time: r!.time });
    if (this.overlay === 'map') {
      const { controls, map } = this;
      map.move(controls.axis('left', 'right') * dt * 500, controls.axis('up', 'down') * dt * 500);
      map.draw(pen, stage.width, stage.height, game, performance.now() / 1000);
    }
    pen.setTransform(1, 0, 0, 1, 0, 0);
  }

  // ── What is heard ──

  private afterwards(game: Game, dt: number): void {
    const { prog } = game;
    this.bookmark.step(dt);
    this.ears.listenAround(game, weatherOf(game, this.settings.values.weather));
    this.radio.announce(game);
    if (game.shop) this.openShop(game);
    if (prog.done.length !== this.doneCount) {
      this.doneCount = prog.done.length;
      this.bookmark.keep();
    }
    if (game.mode === 'over' && this.overlay !== 'gameover') this.showGameOver();
    if (game.mode === 'done' && game.modeT > 4 && this.overlay !== 'chapter') this.showChapterEnd();
  }

  // ── Screens ──

  setLayer(markup: string, kind = 'hud'): void {
    this.layer.innerHTML = markup;
    this.layer.dataset.kind = kind;
  }

  showTitle(): void {
    this.screen = 'title';
    this.overlay = null;
    this.game = undefined;
    this.audio.card.stopLoops();
    this.audio.drive(null, 0);
    this.panels.close();
    this.setLayer('<div class="sln90-logo">STREETLINE 90<small>Свердловск. Звонит телефон.</small></div>', 'title');
    const load = () => this.panels.load(this.saves, (data) => this.resume(data));
    this.panels.open({
      className: 'sln90-title',
      escape: 'nothing',
      actions: [
        ...(this.bookmark.isThere ? [{ label: 'Продолжить', act: () => this.bookmark.goOn() }] : []),
        { label: 'Новая игра', act: () => this.showChars() },
        { label: 'Загрузить', stays: true, act: load },
        { label: 'Настройки', stays: true, act: () => this.showOptions() },
        { label: 'Кто это сделал', stays: true, act: () => void this.panels.message(credits, 'Четвёртый этаж') },
        ...(this.stage.host.onExit ? [{ label: 'Выход', stays: true, act: () => this.stage.host.onExit!() }] : []),
      ],
    });
  }

  private showChars(): void {
    this.screen = 'chars';
    this.setLayer('', 'chars');
    const body = () => {
      const cards = story.CHARACTERS.map((person, index) => {
        const button = make('button');
        button.type = 'button';
        button.append(portrait(index), make('b', '', person.name), make('small', '', person.about));
        button.addEventListener('click', () => {
          this.bookmark.begin(() => this.begin(index));
        });
        return button;
      });
      return make('div', 'sln90-people', ...cards);
    };
    this.panels.open({
      title: 'Кто снимет трубку?',
      body,
      escape: () => this.showTitle(),
      actions: [{ label: 'Назад', act: () => this.showTitle() }],
    });
  }

  private begin(char: number): void {
    const game = new Game(this.finishWork(), story);
    game.newGame(char, { seed: 1 + Math.floor(Math.random() * 1e6) });
    this.take(game);
    this.panels.close();
    this.showIntro();
  }

  private async loadQuick(): Promise<void> {
    const { game } = this;
    if (!(await this.bookmark.quickLoad()))
      game?.msg('Возвращаться пока некуда: F5 ещё ничего не записала.', 'info', 3);
  }

  private async saveQuick(game: Game): Promise<void> {
    if (!(await this.bookmark.quickSave())) return;
    game.msg(game.mission ? 'Записано. Кроме этого дела: его никто не запомнит.' : 'Записано.', 'info', 3);
  }

  private resume({ prog }: Saved): void {
    const game = new Game(this.finishWork(), story);
    game.resume(prog, { seed: 1 + Math.floor(Math.random() * 1e6) });
    this.take(game);
    this.panels.close();
    // Whoever left before a chapter's first step has not heard what it is about.
    const { stats, begun } = game.prog;
    if (stats.time === begun?.stats.time) this.showIntro();
    else this.startPlay();
  }

  private take(game: Game): void {
    this.game = game;
    this.doneCount = game.prog.done.length;
    this.ears.begin();
  }

  showIntro(): void {
    const { chapter, prog, fem } = this.game!;
    this.screen = 'intro';
    this.introT = 0;
    this.lastTick = 0;
    this.introPlain = genderize(chapter.intro, fem);
    // The first line is what the whole chapter is about.
    const [first = '', ...rest] = this.introPlain.split('\n');
    this.introHTML = `<b>${first}</b>\n${rest.join('\n')}`;
    this.setLayer(
      `<div class="sln90-intro"><h2>Глава ${prog.chapter + 1}. ${chapter.title}</h2><div class="sln90-typed"></div><p class="sln90-next">Enter</p></div>`,
      'overlay',
    );
    this.root.focus({ preventScroll: true });
  }

  startPlay(): void {
    const { game, r } = this;
    if (!game || !r) return;
    this.screen = 'game';
    this.overlay = null;
    this.setLayer('', 'hud');
    Object.assign(this.cam, { x: game.world.px, y: game.world.py, zoom: 1.05 });
    r.prepare(this.cam.x, this.cam.y, 620);
    this.acc = 0;
    this.radio.begin();
    this.controls.release();
    const isCalled = Object.keys(game.chapter.phones).some((phone) => game.availableFor(phone));
    if (isCalled) game.msg('Звонит таксофон — подойди к нему пешком. Карта города — клавиша M.', 'info', 6);
    this.root.focus({ preventScroll: true });
  }

  private pause(): void {
    const { game } = this;
    if (!game) return;
    const name = () => labelOf(game.prog);
    const actions: PanelAction[] = [
      { label: 'Продолжить', act: () => {} },
      {
        label: 'Сохранить',
        stays: true,
        act: () => this.panels.save(this.saves, name, () => ({ prog: game.serialize() })),
      },
      { label: 'Загрузить', stays: true, act: () => this.panels.load(this.saves, (data) => this.resume(data)) },
      { label: 'Что я за человек', stays: true, act: () => void this.panels.message(summary(game), 'Личное дело') },
      { label: 'Настройки', stays: true, act: () => this.showOptions() },
      { label: 'В меню', stays: true, act: () => void this.panels.leave(this.isPlaying, () => this.leave()) },
    ];
    this.panels.open({ title: 'Пауза', actions });
  }

  private leave(): void {
    this.bookmark.keep();
    this.showTitle();
  }

  private showOptions(): void {
    const { level, choice, flag } = settingRows(this.settings, () => this.setVolumes());
    this.panels.options('Настройки', [
      level('volume', 'Звук'),
      level('music', 'Радио'),
      choice('scheme', 'Ходить', { direct: 'Куда нажал', turn: 'Поворачиваясь' }),
      level('zoom', 'Высота камеры', { from: 0, to: 10 }),
      flag('weather', 'Дождь'),
    ]);
  }

  private setVolumes(): void {
    const { volume, music, zoom } = this.settings.values;
    this.audio.setVolumes(volume / 10, music / 10);
    this.zoomMul = 1.3 - zoom * 0.06;
  }

  private openShop(game: Game): void {
    const { name } = game.shop!;
    game.shop = null;
    const { player } = game.world;
    const ware = (id: string, price: number, label: string, act: () => void) => ({
      label: `${label}: ${fmtMoney(price)} руб.`,
      stays: true,
      act: () => {
        if (!game.spend(price)) return void this.panels.message('Столько у тебя нет. Здесь смотрят молча.');
        act();
        this.audio.sfx(id === 'armor' ? 'garage' : 'pickup');
      },
    });
    this.panels.open({
      title: name,
      actions: [
        ...WEAPON_ORDER.slice(1).map((id) =>
          ware(id, WEAPONS[id]!.price, `${WEAPONS[id]!.name} (${WEAPONS[id]!.pickup})`, () => {
            player.weapons[id] = (player.weapons[id] ?? 0) + WEAPONS[id]!.pickup;
            player.cur = id;
          }),
        ),
        ware('armor', 250, 'Телогрейка', () => {
          player.armor = 100;
        }),
        { label: 'Я только посмотреть', act: () => {} },
      ],
    });
  }

  // ── Ends ──

  showGameOver(): void {
    this.overlay = 'gameover';
    this.onBack = null;
    this.panels.open({
      title: 'ИГРА ОКОНЧЕНА',
      body: 'Жизни кончились. Свердловск умеет ждать — начнёшь главу заново?',
      escape: 'nothing',
      actions: [
        {
          label: 'Начать главу заново',
          act: () => {
            this.game!.restartChapter();
            this.doneCount = this.game!.prog.done.length;
            this.overlay = null;
            this.showIntro();
          },
        },
        { label: 'Главное меню', act: () => this.leave() },
      ],
    });
  }

  private showChapterEnd(): void {
    const game = this.game!;
    this.overlay = 'chapter';
    const isLast = game.prog.chapter === story.CHAPTERS.length - 1;
    this.bookmark.keep();
    this.panels.open({
      title: `Глава «${game.chapter.title}» окончена`,
      body: `${genderize(game.chapter.end, game.fem)}\n\n${summary(game)}`,
      escape: 'nothing',
      actions: [
        {
          label: isLast ? 'Остаться в городе' : 'Дальше',
          act: () => {
            this.overlay = null;
            if (isLast) return game.stay();
            game.resume(nextProgress(game.prog), { seed: 1 + Math.floor(Math.random() * 1e6) });
            this.take(game);
            this.showIntro();
          },
        },
        { label: 'Главное меню', act: () => this.showTitle() },
      ],
    });
  }

  // ── Saves ──

  private here(): Place<Saved> | undefined {
    const { game } = this;
    if (!game || this.screen === 'title') return undefined;
    const prog = game.leave();
    return { data: { prog }, name: labelOf(prog) };
  }

  // ── Words that somebody has told one ──

  cheat(action: string): void {
    const { game } = this;
    if (game && this.screen === 'game' && obey(action, game)) this.audio.sfx('pickup');
  }

  destroy(): void {
    if (this.destroyed) return;
    this.destroyed = true;
    this.stage.destroy();
  }
}

/** Whoever has just been put somewhere is shown where he stands. */
function oneself({ mode, modeT, world: { player } }: Game): Marker[] {
  const isNew = mode === 'play' && modeT < 6 && !player.car && !player.tram;
  return isNew ? [{ x: player.x, y: player.y, ground: false, color: '#ffffff' }] : [];
}

function moving({ cars, peds, trams }: World): (Car | World['player'] | TramCar)[] {
  return [...cars, ...peds, ...trams.flatMap((tram) => tram.cars)] as (Car | World['player'] | TramCar)[];
}

function labelOf({ chapter, score, char }: Progress): string {
  return `Глава ${chapter + 1} · ${fmtMoney(score)} руб. · ${story.CHARACTERS[char]!.name}`;
}

/** The square behind the title: nobody there minds the player. */
function titleWorldOf(city: City): World {
  const world = new World(city, { seed: 9, spawn: city.places.sq1905!, density: 1.2 });
  world.player.invisible = true;
  world.god = true;
  world.freeze = 0;
  return world;
}

function portrait(index: number): HTMLCanvasElement {
  const { shirt, hair, fem, type } = story.CHARACTERS[index]!;
  const canvas = make('canvas');
  canvas.width = canvas.height = 192;
  const pen = canvas.getContext('2d')!;
  pen.fillStyle = '#77736a';
  pen.fillRect(0, 0, 192, 192);
  pen.fillStyle = 'rgba(40,38,34,0.3)';
  for (let at = 0; at < 192; at += 32) {
    pen.fillRect(at, 0, 2, 192);
    pen.fillRect(0, at, 192, 2);
  }
  pen.translate(96, 100);
  pen.rotate(-Math.PI / 2);
  const look = {
    skin: '#e8c0a0',
    hair,
    shirt,
    pants: '#2c3444',
    hat: null,
    scarf: null,
    helmet: null,
    band: null,
    stripes: false,
    fem,
    glasses: type === 'student',
    bag: type === 'student',
  };
  pedBody(pen, { look, dead: false, state: 'walk', weapon: null }, 0.7, 11);
  return canvas;
}

const summary = ({ prog, chapter }: Game): string => {
  const { stats } = prog;
  const wanted = chapter.export.filter((mid) => !prog.exported.includes(mid)).map((mid) => VEHICLES[mid]!.name);
  const minutes = Math.round(stats.time / 60);
  return [
    `Дел сделано: ${stats.missions}. Пассажиров довезено: ${stats.fares}.`,
    `Чужих машин: ${stats.stolen}. Вывезено за границу: ${stats.exported}. Разбито: ${stats.cars}.`,
    `Милиция приглашала: ${stats.busted}. Травмпункт: ${stats.wasted}. Больше всего фуражек: ${stats.maxWanted}.`,
    `Потрачено: ${fmtMoney(stats.spent)} руб. Прожито в городе: ${minutes} мин.`,
    `Заначек найдено: ${prog.found.length} из 40. Беспределов: ${prog.taken.length} из 12, удалось ${stats.frenzies}.`,
    ...(wanted.length ? [`«Вывозим всё» ждёт: ${wanted.join(', ')}.`] : []),
  ].join('\n');
};

const credits =
  'Город рисовали по памяти. Где память кончалась, ставили гараж.\n\nТаксистов озвучивали таксисты. Трамвай играет себя.\n\nПеревод на русский: Vordex. С какого, не сказали.';
