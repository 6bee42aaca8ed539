import './streetline90.css';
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
import { RADIO } from './radio.ts';
import { City } from './rules/city.ts';
import { clamp, dist, fmtMoney, genderize, STEP } from './rules/core.ts';
import { Game, type Marker, newProgress, type Progress } from './rules/game.ts';
import { WEAPON_ORDER, WEAPONS } from './rules/people.ts';
import { type Car, type Input as Keys, noInput, type TramCar } from './rules/records.ts';
import { CLASSIC, TANK, VEHICLES } from './rules/vehicles.ts';
import { World } from './rules/world.ts';
import { story } from './story/index.ts';
import { heardByDay, heardByNight, heardNear } from './surroundings.ts';
import { pedBody } from './view/bodies.ts';
import type { Pen } from './view/ground.ts';
import { cap, drawHud, wrap } from './view/hud.ts';
import { drawMap, paintMap } from './view/map.ts';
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
  'Стрелки или W, A, S, D: идти и ехать. Enter: сесть и выйти, в трамвай тоже. Ctrl или X: огонь. Пробел: ручник.\n\nЖёлтая стрелка висит над таксофоном, который звонит. Подойди пешком: дело начнётся само. M открывает карту. Милиция забывает того, кого не видит; малярка помогает ей забыть.\n\nT: бомбить. R: радио. H: гудок. E и Q: оружие.';

const isSaved = (data: unknown): data is Saved => {
  const { prog } = Object(data) as { prog?: unknown };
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
  private readonly work = new Work();
  private readonly between = new Between(['x', 'y', 'a'], { jump: 60, angles: ['a'] });
  private wish = { slot: 0, enter: false, next: false, prev: false, taxi: false };
  private station = 1;
  private announced = 40;
  private mapPicture: HTMLCanvasElement | undefined;
  private signs = { t: 0, street: '', house: '' };
  private doneCount = 0;
  /** How much of the city stands already. */
  private built = 0;
  private rings = 0;

  constructor(root: HTMLElement, host?: Host) {
    this.stage = new Stage(root, { className: 'sln90', words: new Words(), widest: 1500 }, host);
    const { stage } = this;
    this.root = stage.element;
    this.cv = stage.view;
    this.cv.after(this.layer);
    this.controls = new Input(stage, { actions, keys, store: 'orvane_streetline90_keys', most: 3 });
    this.panels = new Panels(stage, {
      input: this.controls,
      look: {
        back: '#10162af0',
        light: '#4a64a8',
        dark: '#04060e',
        title: '#ffe46c',
        chosen: '#18347c',
        shade: 'rgb(4 6 14 / 30%)',
      },
      sound: (name) => this.audio.sfx(name),
      help: () => ({ title: 'Как здесь живут', body: help, actions: [{ label: 'Понятно', act: () => {} }] }),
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
      return true;
    }
    if (this.controls.isPause(code)) {
      this.pause();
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
    const world = this.makeTitleWorld(city);
    for (let step = 0; step < 120; step++) {
      world.step(STEP, noInput);
      if (step % 4 === 3) yield;
    }
    this.tw = world;
  }

  private makeTitleWorld(city: City): World {
    const place = city.places.sq1905!;
    const world = new World(city, { seed: 9, spawn: place, density: 1.2 });
    world.player.invisible = true;
    world.god = true;
    world.freeze = 0;
    Object.assign(this.cam, place);
    return world;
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
      this.nightLights(pen);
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

  /** Windows in which people are getting up, while there is no city yet. */
  private nightLights(pen: Pen): void {
    const { W, H } = this;
    pen.setTransform(1, 0, 0, 1, 0, 0);
    pen.fillStyle = '#0c1022';
    pen.fillRect(0, 0, W, H);
    const lit = Math.floor(this.built * 240) + 24;
    for (let at = 0; at < lit; at++) {
      const [column, row] = [(at * 37) % 34, (at * 53) % 17];
      pen.fillStyle = at % 5 ? '#3a3420' : '#ffd88a';
      pen.fillRect(((column + 0.3) / 34) * W, ((row + 0.3) / 17) * H, W / 90, H / 42);
    }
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
    this.getIn(world.player.car);
    for (const name of ['enter', 'next', 'prev', 'taxi'] as const) if (controls.take(name)) wish[name] = true;
    if (controls.take('map') && !this.panels.isOpen) this.overlay = 'map';
    if (controls.take('radio')) this.tune();
    const isRunning = !this.panels.isOpen && !this.overlay && this.stage.isActive;
    if (isRunning) {
      this.acc = Math.min(0.1, this.acc + dt);
      for (; this.acc >= STEP; this.acc -= STEP) {
        this.between.remember(this.moving(world));
        game.update(STEP, this.input());
        this.listen(game);
      }
      this.afterwards(game);
    }
    if (this.game !== game) return;
    this.between.show(this.moving(world), isRunning ? this.acc / STEP : 1, () => {
      if (isRunning) this.updateCam(dt);
      Object.assign(r.cam, this.cam);
      this.fit(r);
      r.draw(world, [...game.markers(), ...this.oneself(game)], this.weather(game), isRunning ? dt : 0);
    });
    this.drawOver(game, dt);
    this.audio.drive(isRunning ? world.player.car : null, dt);
    this.audio.music(this.station, isRunning && !!world.player.car);
  }

  /** Whoever has just been put somewhere is shown where he stands. */
  private oneself({ mode, modeT, world: { player } }: Game): Marker[] {
    const isNew = mode === 'play' && modeT < 6 && !player.car && !player.tram;
    return isNew ? [{ x: player.x, y: player.y, ground: false, color: '#ffffff' }] : [];
  }

  private moving({ cars, peds, trams }: World): (Car | World['player'] | TramCar)[] {
    return [...cars, ...peds, ...trams.flatMap((tram) => tram.cars)] as (Car | World['player'] | TramCar)[];
  }

  /** A chapter begins at its hour; a day takes half of one. */
  private weather({ world, chapter }: Game): { dusk: number; rain: number } {
    const hour = (chapter.hour + world.time / 75) % 24;
    const sun = Math.sin(((hour - 6.5) / 24) * 2 * Math.PI);
    const wave = Math.sin(world.time / 140 + chapter.hour);
    const rain = this.settings.values.weather ? clamp((wave - 0.62 + chapter.rain) * 3, 0, 1) : 0;
    return { dusk: clamp(0.42 - sun * 1.9, 0, 1) * 0.94 + rain * 0.08, rain };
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
    this.readSigns(game, dt);
    const { street, house } = this.signs;
    this.pointOut(pen, game, stage.width, stage.height);
    drawHud(pen, stage.width, stage.height, { game, street, house, radio: RADIO[this.station]!.name, time: r!.time });
    if (this.overlay === 'map') {
      this.mapPicture ??= paintMap(this.city!);
      drawMap(pen, stage.width, stage.height, this.mapPicture, game, performance.now() / 1000);
    }
    pen.setTransform(1, 0, 0, 1, 0, 0);
  }

  /** What lies outside of the picture is shown at its edge, with the way in metres. */
  private pointOut(pen: Pen, game: Game, w: number, h: number): void {
    const { x: cx, y: cy, zoom } = this.cam;
    for (const { x, y, color = '#ffe040' } of game.markers().slice(0, 6)) {
      const scale = (zoom * h) / 720;
      const [dx, dy] = [(x - cx) * scale, (y - cy) * scale];
      if (Math.abs(dx) < w / 2 - 24 && Math.abs(dy) < h / 2 - 24) continue;
      const share = Math.min((w / 2 - 40) / Math.abs(dx || 1), (h / 2 - 46) / Math.abs(dy || 1));
      const [px, py] = [w / 2 + dx * share, h / 2 + dy * share];
      pen.save();
      pen.translate(px, py);
      pen.font = 'bold 12px Arial, sans-serif';
      pen.textAlign = 'center';
      pen.lineWidth = 3;
      pen.strokeStyle = '#101016';
      const metres = `${Math.round(dist(x, y, game.world.px, game.world.py) / 100) * 10} м`;
      const side = dy > 0 ? -16 : 24;
      pen.strokeText(metres, 0, side);
      pen.fillStyle = '#ffffff';
      pen.fillText(metres, 0, side);
      pen.rotate(Math.atan2(dy, dx));
      pen.beginPath();
      pen.moveTo(15, 0);
      pen.lineTo(-8, -10);
      pen.lineTo(-3, 0);
      pen.lineTo(-8, 10);
      pen.closePath();
      pen.fillStyle = color;
      pen.stroke();
      pen.fill();
      pen.restore();
    }
  }

  /** The name of the street, or both of them; and what one knows of the house in front of which one stands. */
  private readSigns(game: Game, dt: number): void {
    this.signs.t -= dt;
    if (this.signs.t > 0) return;
    const { city, world } = game;
    const lane = city.net.nearestLane(world.px, world.py, undefined, 400);
    const road = lane && city.roads[city.net.lanes[lane.lane]!.seg];
    const street = road ? (road.once ? `${road.name} (на углу: ${road.once})` : road.name) : '';
    const house = world.player.car ? undefined : this.houseNear(game);
    if (house?.story && house.name !== this.signs.house) game.msg(`${house.name}. ${house.story}`, 'story', 5);
    this.signs = { t: 0.3, street, house: house?.name ?? '' };
  }

  private houseNear({ city, world }: Game) {
    const { px, py } = world;
    const ids = city.bHash.query(px - 60, py - 60, px + 60, py + 60);
    return ids
      .map((id) => city.buildings[id]!)
      .find(({ name, bb }) => name && px > bb[0] - 62 && px < bb[2] + 62 && py > bb[1] - 62 && py < bb[3] + 62);
  }

  // ── What is heard ──

  private listen(game: Game): void {
    const { world } = game;
    const { px, py } = world;
    for (const { kind, x, y, extra = {} } of world.heard.splice(0)) {
      const [dx, dy] = [x - px, y - py];
      if (kind === 'weapon') this.audio.at(String(extra.sound), dx, dy, 0.7);
      else if (kind === 'horn') this.audio.at(hornOf(String(extra.mid)), dx, dy);
      else if (kind === 'crash') this.audio.at('crash', dx, dy, clamp(Number(extra.impact) / 320, 0.12, 0.9));
      else this.audio.at(kind, dx, dy, 0.9);
      if (kind === 'boom' || kind === 'cannon')
        this.r!.shake = Math.max(this.r!.shake, 26 / (1 + Math.hypot(dx, dy) / 300));
      if (kind === 'crash' && Math.hypot(dx, dy) < 40)
        this.r!.shake = Math.max(this.r!.shake, Number(extra.impact) / 30);
    }
    for (const sound of game.sounds.splice(0)) this.audio.sfx(sound);
  }

  private afterwards(game: Game): void {
    const { world, prog } = game;
    this.rings -= 1;
    const [phone] = world.ringing;
    if (phone && this.rings <= 0) {
      this.rings = 150;
      for (const id of world.ringing)
        this.audio.at('ringing', this.city!.places[id]!.x - world.px, this.city!.places[id]!.y - world.py, 0.7);
    }
    const siren = world.cars.find((car) => car.siren && dist(car.x, car.y, world.px, world.py) < 900);
    this.audio.card.loop('siren', siren ? 0.16 / (1 + dist(siren.x, siren.y, world.px, world.py) / 300) : 0);
    this.audio.card.loop('rain', this.weather(game).rain * 0.3);
    this.audio.card.loop('city', world.player.car ? 0.02 : 0.06);
    const { player } = world;
    const isWalking = !player.car && !player.tram && Math.hypot(player.vx, player.vy) > 30;
    if (isWalking && world.time > this.stepT) {
      this.stepT = world.time + 34 / Math.hypot(player.vx, player.vy);
      this.audio.sfx('step', 0.16);
    }
    this.overhear(game);
    this.announce(game);
    if (game.shop) this.openShop(game);
    if (prog.done.length !== this.doneCount) {
      this.doneCount = prog.done.length;
      this.autosave();
    }
    if (game.mode === 'over' && this.overlay !== 'gameover') this.showGameOver();
    if (game.mode === 'done' && game.modeT > 4 && this.overlay !== 'chapter') this.showChapterEnd();
  }

  /** Somebody beats a carpet, somebody's elephant has an opinion. */
  private overhear(game: Game): void {
    const { world, city } = game;
    if (world.time < this.overheard) return;
    this.overheard = world.time + 5 + Math.random() * 9;
    const { px, py } = world;
    const area = city.areas.find(
      ({ bb }) => px > bb[0] - 500 && px < bb[2] + 500 && py > bb[1] - 500 && py < bb[3] + 500,
    );
    const isAtPond = px > 7100 && px < 10_300 && py > 1900 && py < 7700;
    const usual = this.weather(game).dusk > 0.5 ? heardByNight : heardByDay;
    const near = isAtPond ? heardNear.pond : area && heardNear[area.name];
    const list = near && Math.random() < 0.7 ? near : usual;
    const name = list[Math.floor(Math.random() * list.length)]!;
    this.audio.at(name, (Math.random() - 0.5) * 900, 300, isIndoors(world) ? 0.16 : 0.34);
  }
  private overheard = 0;
  private stepT = 0;

  /** In every car somebody else's station is on. Whoever has switched the radio off has peace. */
  private getIn(car: Car | null): void {
    if (car === this.lastCar) return;
    this.lastCar = car;
    if (!car || this.station === 0) return;
    this.station = 1 + ((car.id * 7) % (RADIO.length - 1));
    this.announced = 9;
  }
  private lastCar: Car | null = null;

  private tune(): void {
    this.station = (this.station + 1) % RADIO.length;
    this.announced = 12;
    this.game?.msg(RADIO[this.station]!.name || 'Радио выключено. Слышно, как думает мотор.', 'info', 2);
  }

  private announce(game: Game): void {
    const { says } = RADIO[this.station]!;
    if (!game.world.player.car || !says.length || game.mission?.cur.do === 'wait') return;
    this.announced -= STEP;
    if (this.announced > 0) return;
    this.announced = 50;
    game.msg(`♪ ${says[Math.floor(game.world.time / 50) % says.length]!}`, 'info', 6);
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
    const { newest } = this.saves;
    const load = () => this.panels.load(this.saves, (data) => this.resume(data));
    this.panels.open({
      className: 'sln90-title',
      escape: 'nothing',
      actions: [
        ...(newest
          ? [
              {
                label: 'Продолжить',
                act: () => {
                  const data = this.saves.load(newest.slot);
                  if (data) this.resume(data);
                  else this.showTitle();
                },
              },
            ]
          : []),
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
          this.panels.close();
          this.begin(index);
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
    this.showIntro();
  }

  private resume({ prog }: Saved): void {
    const game = new Game(this.finishWork(), story);
    game.resume(prog, { seed: 1 + Math.floor(Math.random() * 1e6) });
    this.take(game);
    this.panels.close();
    this.startPlay();
  }

  private take(game: Game): void {
    this.game = game;
    this.doneCount = game.prog.done.length;
    this.overheard = this.stepT = 0;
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
    this.announced = 40;
    this.controls.release();
    game.msg('Звонит таксофон — подойди к нему пешком. Карта города — клавиша M.', 'info', 6);
    this.root.focus({ preventScroll: true });
  }

  private pause(): void {
    const { game } = this;
    if (!game) return;
    const name = () => this.labelOf(game.prog);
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
    this.autosave();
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
            this.autosave();
            this.showIntro();
          },
        },
        { label: 'Главное меню', act: () => this.showTitle() },
      ],
    });
  }

  private showChapterEnd(): void {
    const game = this.game!;
    this.overlay = 'chapter';
    const isLast = game.prog.chapter === story.CHAPTERS.length - 1;
    if (!isLast) this.autosaveNext();
    this.panels.open({
      title: `Глава «${game.chapter.title}» окончена`,
      body: `${genderize(game.chapter.end, game.fem)}\n\n${summary(game)}`,
      escape: 'nothing',
      actions: [
        {
          label: isLast ? 'Остаться в городе' : 'Дальше',
          act: () => {
            this.overlay = null;
            if (isLast) {
              game.mode = 'play';
              return;
            }
            const next = this.saves.load('auto');
            game.resume(next?.prog ?? nextProgress(game.serialize()), { seed: 1 + Math.floor(Math.random() * 1e6) });
            this.take(game);
            this.showIntro();
          },
        },
        { label: 'Главное меню', act: () => this.showTitle() },
      ],
    });
  }

  // ── Saves ──

  private labelOf({ chapter, score, char }: Progress): string {
    return `Глава ${chapter + 1} · ${fmtMoney(score)} руб. · ${story.CHARACTERS[char]!.name}`;
  }

  private keep(prog: Progress): void {
    if (!this.saves.auto({ prog }, this.labelOf(prog)))
      this.game?.msg('Записать не удалось: в памяти нет места. Прежняя запись цела.', 'info', 6);
  }

  autosave(): void {
    if (this.game) this.keep(this.game.serialize());
  }

  /** The beginning of the next chapter. */
  autosaveNext(): void {
    if (this.game) this.keep(nextProgress(this.game.serialize()));
  }

  // ── Words that somebody has told one ──

  cheat(action: string): void {
    const { game } = this;
    if (!game || this.screen !== 'game') return;
    const { world, prog } = game;
    const { player } = world;
    const put = (mid: string) => {
      const from = player.car ?? player;
      const ahead = player.car ? 70 + player.car.m.L / 2 : 70;
      world.spawnCar(mid, from.x + Math.cos(from.a) * ahead, from.y + Math.sin(from.a) * ahead, from.a, {
        parked: true,
      });
    };
    const deeds: Readonly<Record<string, () => void>> = {
      zorvik: () => world.setWanted(0),
      armoury() {
        for (const id of WEAPON_ORDER)
          if (id !== 'fist') player.weapons[id] = (player.weapons[id] ?? 0) + 3 * WEAPONS[id]!.pickup;
        player.armor = 100;
      },
      truvo: () => put(CLASSIC),
      kvek: () => put(TANK),
      zqo() {
        world.god = !world.god;
      },
      pelfz() {
        prog.score += 10_000;
      },
    };
    const deed = deeds[action];
    if (!deed) return;
    deed();
    const more = action === 'zqo' ? (world.god ? ': бессмертие' : ': бессмертие выключено') : '';
    game.msg(`Чит-код принят${more}`, 'info');
    this.audio.sfx('pickup');
  }

  cap(pen: Pen, x: number, y: number, on: boolean, lit: boolean): void {
    cap(pen, x, y, on, lit);
  }
  wrap(pen: Pen, text: string, width: number): string[] {
    return wrap(pen, text, width);
  }

  destroy(): void {
    if (this.destroyed) return;
    if (this.screen === 'game') this.autosave();
    this.destroyed = true;
    this.stage.destroy();
  }
}

/** Behind a windscreen one hears less. */
const isIndoors = (world: World): boolean => world.player.car !== null;

/** The same person at the beginning of the next chapter. */
export const nextProgress = (prog: Progress): Progress => ({
  ...prog,
  chapter: Math.min(prog.chapter + 1, story.CHAPTERS.length - 1),
  chapterStart: prog.score,
  mult: 1,
  lives: prog.lives + 1,
  exported: [],
});

const hornOf = (mid: string): string => {
  if (['klop', 'komar', 'laska', 'pirozhok'].includes(mid)) return 'hornSmall';
  if (['slon', 'samosval', 'avtobus', 'potop', 'moloko', 'poliv', 'dovod', 'kulak'].includes(mid)) return 'hornBig';
  if (mid === 'lebed') return 'quack';
  return mid === 'militia' || mid === 'bobik' ? 'hornMilitia' : 'horn';
};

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
