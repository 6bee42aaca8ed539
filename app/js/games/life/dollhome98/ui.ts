import './dollhome98.css';
import { Input } from '#kits/games/input.ts';
import { type Panel, type PanelAction, Panels } from '#kits/games/panels.ts';
import { createSaves, type Save, Settings, type Slot } from '#kits/games/saves.ts';
import { settingRows } from '#kits/games/setting-rows.ts';
import { type Host, Stage } from '#kits/games/stage.ts';
import { Words } from '#kits/games/words.ts';
import { Atlas, furnitureSurfaces } from '../kit/surfaces.ts';
import { Ear } from './play/ear.ts';
import { type Happening, tell } from './play/events.ts';
import { glass, measure, type Pen, wrap, write } from './play/kit.ts';
import { Lesson, TASKS } from './play/lesson.ts';
import { LiveView, PANEL_H, type Zone } from './play/live.ts';
import { pickAt, pickSim } from './play/pick.ts';
import { type Ask, askSize, drawAskText, Effects } from './play/prompts.ts';
import { createSound } from './play/sounds.ts';
import { JournalView, MapView, NewsView, PieView } from './play/views.ts';
import { clamp } from './rules/core.ts';
import { Game, STARTS } from './rules/game.ts';
import { type HouseView, toViewer } from './rules/house.ts';
import { whyNot } from './rules/jobs.ts';
import type { Target } from './rules/menus.ts';
import { add, goAct } from './rules/queue.ts';
import { apply, file, type SaveFile, VERSION } from './rules/save.ts';
import { hiddenBy, indoors } from './rules/sim.ts';
import { create, step as stepTown, syncLevels } from './rules/town.ts';
import type { Item, Lot, Sim, World } from './rules/types.ts';
import { careerOf } from './tables/careers.ts';
import { Camera } from './view/camera.ts';
import { lightRooms, skyAt } from './view/light.ts';
import { Render } from './view/render.ts';
import type { Quality } from './view/sprites.ts';

const LOAD_BUDGET = 12;
const NOTE_TIME = 4.2;
const NOTE_HOLD = 1.6;
const NOTE_QUEUE = 6;
/** Game minutes in a second at each speed. */
const MINUTES = [0, 1, 3, 10] as const;
const AUTO_EVERY = 60;
/** So many milliseconds one waits for furniture at most. */
const MOVE_IN_MOST = 6000;

export type WallMode = 'cut' | 'down' | 'up' | 'roof';
type PageName = '' | 'map' | 'news' | 'journal';
interface Note {
  text: string;
  bad: boolean;
}

/** The turn of the view in which the fewest roofs stand before a house. */
function clearest(lots: readonly Lot[], home: Lot): number {
  const [x, z] = [home.x + home.w / 2, home.z + home.d / 2];
  const hidden = (rot: number) => {
    const [vx, vz] = toViewer(rot);
    return lots.reduce((sum, lot) => {
      if (lot === home || lot.house.floors.length === 0) return sum;
      const [dx, dz] = [lot.x + lot.w / 2 - x, lot.z + lot.d / 2 - z];
      const [near, aside] = [dx * vx + dz * vz, Math.abs(dx * vz - dz * vx)];
      return near > 0 && near < 50 ? sum + Math.max(0, 34 - aside) * (50 - near) : sum;
    }, 0);
  };
  return [0, 1, 2, 3].reduce((best, rot) => (hidden(rot) < hidden(best) ? rot : best), 0);
}

/** What a player sees and does; the rules never ask it for anything. */
export class UI {
  game!: Game;
  render!: Render;
  readonly camera = new Camera();
  readonly stage: Stage;
  readonly live = new LiveView(this);
  readonly pie = new PieView(this);
  readonly map = new MapView(this);
  readonly news = new NewsView(this);
  readonly journal = new JournalView(this);
  readonly effects = new Effects(this);
  readonly lesson = new Lesson(this);
  readonly sound;
  readonly screen = { sw: 800, sh: 600 };
  /** Pixels of the picture for a unit of the screen. */
  unit = 1;
  mode: 'boot' | 'menu' | 'play' = 'boot';
  selected: Sim | null = null;
  speed = 1;
  floor = 0;
  wallMode: WallMode = 'cut';
  autoCut = true;
  follow = false;
  viewState: HouseView | null = null;
  page: PageName = '';
  pointer: { x: number; y: number } | null = null;
  pointed: { lot: Lot; item: Item; until: number } | null = null;
  time = 0;
  isShift = false;
  ask: Ask | null = null;
  readonly asks: Ask[] = [];
  loadError = '';
  progress = 0;
  saving = false;
  private readonly panels: Panels;
  private readonly input;
  private readonly settings = new Settings('dollhome98', { sound: 7, music: 4, quality: 'medium', tips: true });
  private readonly saves = createSaves<SaveFile>('dollhome98', { slots: 6, version: VERSION, check: isFile });
  private readonly backups = createSaves<SaveFile>('dollhome98_backup', { slots: 6, check: isFile });
  private note: (Note & { at: number; until: number }) | null = null;
  private readonly notes: Note[] = [];
  private loader: Generator<number | Promise<unknown>, void> | null = null;
  private loadWait = false;
  private zones: Zone[] = [];
  private drag: { x: number; y: number; moved: number; button: number } | null = null;
  private wheel = 0;
  private paintIn = 0;
  private kept = 0;
  private drift = 0;
  private dead = false;
  private speedBefore = 1;
  private readonly rooms = new Float32Array(120);
  private readonly portraits = new Map<string, HTMLCanvasElement>();
  private atlas: Atlas | null = null;

  constructor(root: HTMLElement, host?: Host) {
    const { values } = this.settings;
    this.sound = createSound({ all: 1, effects: values.sound / 10, music: values.music / 10 });
    this.stage = new Stage(root, { className: 'dollhome98', words: new Words(), widest: 2000 }, host);
    const { life } = this.stage;
    this.input = new Input(this.stage, {
      actions: {
        up: 'Вверх',
        down: 'Вниз',
        left: 'Влево',
        right: 'Вправо',
        nearer: 'Ближе',
        farther: 'Дальше',
        turnLeft: 'Повернуть налево',
        turnRight: 'Повернуть направо',
      },
      keys: {
        up: ['KeyW', 'ArrowUp'],
        down: ['KeyS', 'ArrowDown'],
        left: ['KeyA', 'ArrowLeft'],
        right: ['KeyD', 'ArrowRight'],
        nearer: ['Equal', 'KeyZ'],
        farther: ['Minus', 'KeyX'],
        turnLeft: ['Comma', 'KeyQ'],
        turnRight: ['Period', 'KeyE'],
      },
      store: 'orvane_dollhome98_keys',
    });
    this.panels = new Panels(this.stage, {
      input: this.input,
      look: {
        back: '#16264aee',
        light: '#6d90d0',
        dark: '#060d20',
        text: '#e8f0ff',
        title: '#ffd84a',
        chosen: '#3a62ae',
        shade: 'rgb(6 12 30 / 35%)',
      },
      sound: (name) => this.sound.play(name === 'move' ? 'hover' : 'tick'),
      help: () => this.helpPanel(),
    });
    this.input.onPress((code) => this.key(code));
    this.listen();
    life.onEnd(() => this.sound.destroy());
    life.onEnd(() => void Promise.all([this.saves.close(), this.backups.close()]));
    this.stage.onRest(() => this.sound.rest(!this.stage.isActive));
    this.load(this.boot());
    this.stage.frames((seconds) => this.frame(seconds));
  }

  /** What the machine's own checks ask for. */
  get state(): string {
    return this.mode === 'play' && !this.panels.isOpen ? 'play' : this.mode;
  }
  /** The browser asks before a running town is closed. */
  get isPlaying(): boolean {
    return this.mode === 'play' && this.time - this.kept > 20;
  }
  /** Something lies over the panel. */
  get isCovered(): boolean {
    return this.pie.open || this.page !== '' || this.ask !== null;
  }

  // Loading.

  private load(work: Generator<number | Promise<unknown>, void>): void {
    this.loader = work;
    this.progress = 0;
    this.loadError = '';
  }

  private *boot(): Generator<number | Promise<unknown>, void> {
    yield* this.raiseTown(0.15);
    this.mode = 'menu';
    this.showMenu();
  }

  /** Paints the surfaces once, and raises a fresh town. */
  private *raiseTown(from: number): Generator<number | Promise<unknown>, void> {
    if (!this.atlas) {
      const atlas = new Atlas();
      let at = 0;
      const all = Object.entries(furnitureSurfaces);
      for (const [name, recipe] of all) {
        atlas.paint(name, recipe);
        yield (from * at++) / all.length;
      }
      this.atlas = atlas;
      const making = Render.create(this.stage.view, atlas, this.settings.values.quality as Quality, this.stage.life);
      let made = making.next();
      for (; !made.done; made = making.next()) yield from;
      this.render = made.value;
    }
    const work = create(Math.floor(Math.random() * 2 ** 31));
    let step = work.next();
    for (; !step.done; step = work.next()) yield from + (0.94 - from) * step.value;
    for (const _ of this.render.raise(step.value)) yield 0.95;
    this.show(step.value);
    yield 0.97;
  }

  private show(world: World): void {
    this.game = new Game(world);
    world.clock = 8 * 60 + 10;
    this.render.show(world);
    this.selected = null;
    this.viewState = null;
  }

  private stepLoad(): void {
    if (this.loadWait || !this.loader) return;
    const { loader } = this;
    const until = performance.now() + LOAD_BUDGET;
    try {
      do {
        const step = loader.next();
        if (step.done) {
          if (this.loader === loader) this.loader = null;
          return;
        }
        if (typeof step.value === 'number') this.progress = step.value;
        else {
          this.loadWait = true;
          // Each answer belongs to the task that asked.
          void step.value.then(
            () => this.loader === loader && (this.loadWait = false),
            (error) => this.loader === loader && this.failLoad(error),
          );
          return;
        }
      } while (performance.now() < until);
    } catch (error) {
      this.failLoad(error);
    }
  }
  private failLoad(error: unknown): void {
    console.error(error);
    this.loader = null;
    this.loadWait = false;
    const message = error instanceof Error ? error.message : String(error);
    this.loadError = /webgl/i.test(message) ? 'Игре нужна видеокарта с поддержкой WebGL.' : message;
  }

  // Frames.

  private frame(seconds: number): void {
    this.time += seconds;
    const { stage, camera } = this;
    const { width, height } = stage.view;
    const across = stage.width || 800;
    const ratio = width / across;
    const times = Math.min(across / 800, stage.height / 600);
    this.unit = ratio * (times >= 2 ? Math.floor(times) : Math.min(1, times));
    Object.assign(this.screen, { sw: Math.round(width / this.unit), sh: Math.round(height / this.unit) });
    const size = Math.max(0.6, Math.min(2.4, height / 640));
    if (camera.w !== width || camera.h !== height) camera.resize(width, height, size);
    camera.lift = this.mode === 'play' ? (PANEL_H / 2) * this.unit : 0;
    if (this.loader) this.stepLoad();
    if (!this.game || this.mode === 'boot' || this.loader) {
      this.paint(seconds, true);
      return;
    }
    this.pass(seconds);
    this.moveCamera(seconds);
    this.draw();
    this.paint(seconds);
  }

  private pass(seconds: number): void {
    const { game, camera } = this;
    Object.assign(game.focus, { x: camera.x, z: camera.z });
    if (this.mode === 'menu') {
      stepTown(game.world, Math.min(0.1, seconds), camera.x, camera.z);
      return;
    }
    if (this.panels.isOpen || this.ask || this.page === 'news') return;
    game.step(seconds * MINUTES[this.speed]!);
    this.hear();
    this.ear.listen();
    this.lesson.step();
    if (this.time - this.kept > AUTO_EVERY) this.keep();
  }

  private hear(): void {
    const { world } = this.game;
    if (world.events.length === 0) return;
    const events = world.events.splice(0);
    for (const event of events) {
      const happening: Happening = tell(this, event);
      if (happening.note) this.toast(happening.note, event.bad);
      if (happening.sound) this.sound.play(happening.sound);
      if (happening.ask) this.askLater(happening.ask);
    }
  }

  private moveCamera(seconds: number): void {
    const { camera, input } = this;
    camera.step(seconds);
    if (this.mode === 'menu') {
      this.drift += seconds * 0.012;
      camera.setView({
        x: 184 + 70 * Math.sin(this.drift * 2.1),
        z: 158 + 46 * Math.sin(this.drift * 3.1),
        zoom: 2,
        rot: 0,
      });
      return;
    }
    if (this.panels.isOpen) return;
    const [dx, dy] = [input.axis('left', 'right'), input.axis('up', 'down')];
    if (dx || dy) {
      this.follow = false;
      const speed = 620 * this.unit * seconds;
      camera.pan(dx * speed, dy * speed);
    }
    if (input.take('nearer')) this.zoomStep(-1);
    if (input.take('farther')) this.zoomStep(1);
    if (input.take('turnLeft')) this.turn(-1);
    if (input.take('turnRight')) this.turn(1);
    const { selected: sim } = this;
    if (this.follow && sim && !this.drag) {
      const share = 1 - Math.exp(-seconds * 3);
      const [x, z] = sim.inside ? sim.inside.doorOut : [sim.x, sim.z];
      camera.x += (x - camera.x) * share;
      camera.z += (z - camera.z) * share;
    }
  }

  /** Which house is cut open, and how. */
  private syncActive(): void {
    const { camera, selected: sim, game } = this;
    const { rot } = camera;
    this.viewState = null;
    if (camera.zoom > 1 || this.mode !== 'play') return;
    if (
      this.autoCut &&
      sim &&
      !sim.inside &&
      !sim.car &&
      Math.hypot(sim.x - camera.x, sim.z - camera.z) < 22 &&
      this.wallMode !== 'roof'
    ) {
      const own = indoors(sim);
      const lot = own ?? (sim.lot === sim.home && sim.home ? sim.home : hiddenBy(game.world, sim, rot));
      if (lot && !lot.closed && lot.house.floors.length > 0) {
        const floor = own ? (this.follow ? sim.floor : this.floor) : 0;
        this.viewState = {
          house: lot.house,
          floor: Math.min(floor, lot.house.floors.length - 1),
          mode: this.wallMode,
          rot,
        };
        return;
      }
    }
    const lot = this.activeHouse();
    if (lot)
      this.viewState = {
        house: lot.house,
        floor: Math.min(this.floor, lot.house.floors.length - 1),
        mode: this.wallMode,
        rot,
      };
  }
  private activeHouse(): Lot | null {
    const { camera, game } = this;
    const lot = game.world.ground.lotAt(camera.x, camera.z);
    return lot && !lot.closed && lot.house.floors.length > 0 ? lot : null;
  }

  private draw(): void {
    const { game, render, camera } = this;
    const { world } = game;
    this.syncActive();
    this.syncChanges(world);
    const { light, sky, night, shadows } = skyAt(world.clock / 60);
    const lamps = lightRooms(world, this.viewState, light, night, this.rooms);
    render.work(this.mode === 'play' ? 6 : 9);
    render.frame(camera, {
      time: this.time,
      rooms: this.rooms,
      sky,
      night,
      lamps,
      shadows,
      selected: this.mode === 'play' ? this.selected : null,
      state: this.viewState,
    });
  }

  /** What has been carried, burnt, grown or opened looks otherwise now. */
  private syncChanges(world: World): void {
    for (const set of [world.reflag, world.reskin])
      if (set.size > 0) {
        for (const item of set) {
          const lot = world.lots.find(({ house }) => house.items[item.index] === item);
          if (lot) this.render.touch(lot);
        }
        set.clear();
      }
    for (const door of world.changed) {
      const away = Math.hypot(door.lot.x + door.item.x - this.camera.x, door.lot.z + door.item.z - this.camera.z);
      if (away < 14 && this.mode === 'play' && door.open) this.sound.play('door', { level: 0.35 });
      this.render.touch(door.lot);
    }
    world.changed.clear();
  }

  // The screen over the picture.

  private paint(seconds: number, isNow = false): void {
    this.paintIn -= seconds;
    if (this.paintIn > 0 && !isNow) return;
    this.paintIn = 0.06;
    const { hud } = this.stage;
    const pen = hud.getContext('2d')!;
    const { sw, sh } = this.screen;
    pen.setTransform(1, 0, 0, 1, 0, 0);
    pen.clearRect(0, 0, hud.width, hud.height);
    pen.setTransform(hud.width / sw, 0, 0, hud.height / sh, 0, 0);
    pen.imageSmoothingEnabled = false;
    this.zones = [];
    if (this.mode === 'boot' || this.loader || this.loadError) {
      this.drawLoading(pen, sw, sh);
      return;
    }
    if (this.mode === 'menu') {
      this.drawTitle(pen, sw, sh);
      return;
    }
    this.effects.paint(pen);
    this.zones.push(...this.live.paint(pen, sw, sh));
    if (!this.isCovered) this.zones.push(...this.lesson.paint(pen, 8, 56));
    if (this.speed === 0 && !this.panels.isOpen) this.drawPause(pen, sw);
    if (this.page === 'map') this.zones.push(...this.map.paint(pen, sw, sh));
    else if (this.page === 'news') this.zones.push(...this.news.paint(pen, sw, sh));
    else if (this.page === 'journal') this.zones.push(...this.journal.paint(pen, sw, sh));
    if (this.pie.open) this.zones.push(...this.pie.paint(pen, sw, sh));
    if (this.ask) this.drawAsk(pen, sw, sh);
    this.drawNote(pen, sw, sh);
    this.drawTip(pen, sw, sh);
  }

  drawLoading(pen: Pen, sw: number, sh: number): void {
    pen.fillStyle = '#16305e';
    pen.fillRect(0, 0, sw, sh);
    const [x, y] = [Math.floor(sw / 2 - 160), Math.floor(sh / 2)];
    write(pen, 'DOLLHOME 98', sw / 2, y - 70, '#ffd84a', { face: 'big', align: 'center', shadow: '#0a1a3c' });
    if (this.loadError) {
      write(pen, 'Город не загрузился', sw / 2, y - 12, '#ffb0a0', { face: 'bold', align: 'center' });
      for (const [at, line] of wrap(this.loadError, 420).entries())
        write(pen, line, sw / 2, y + 8 + at * 14, '#ffffff', { align: 'center' });
      return;
    }
    write(pen, 'Загружаем город', sw / 2, y - 17, '#ffffff', { face: 'bold', align: 'center' });
    pen.fillStyle = '#10234a';
    pen.fillRect(x, y, 320, 16);
    pen.fillStyle = '#5c8fd6';
    pen.fillRect(x + 2, y + 2, (320 - 4) * this.progress, 12);
    const lines = [
      'Расставляем соседей по окнам',
      'Ставим запятые',
      'Будим автобус',
      'Варим одно яйцо',
      'Прячем гнома',
      'Печатаем вчерашнее',
    ];
    write(pen, lines[Math.floor(this.progress * 5.9)]!, sw / 2, y + 28, '#9ab8e8', { align: 'center' });
  }

  private drawTitle(pen: Pen, sw: number, sh: number): void {
    const y = Math.max(14, sh * 0.07);
    const x = Math.round(sw / 2);
    glass(pen, x - 200, Math.round(y - 12), 400, 92, 'deep', 14);
    pen.save();
    pen.translate(x, Math.round(y + 2));
    pen.scale(2, 2);
    write(pen, 'DOLLHOME 98', 0, 0, '#ffd84a', { face: 'big', align: 'center', shadow: '#0a1a3c' });
    pen.restore();
    write(pen, 'Двести человек, одна газета и ваш диван', x, Math.round(y + 56), '#ffffff', {
      face: 'bold',
      align: 'center',
      shadow: '#0a1a3c',
    });
    if (this.saveNote)
      write(pen, this.saveNote, sw / 2, sh - 20, '#ffffff', { face: 'bold', align: 'center', shadow: '#0a1a3c' });
  }
  private saveNote = '';

  drawPause(pen: Pen, sw: number): void {
    const { sh } = this.screen;
    pen.strokeStyle = '#d21f1f';
    pen.lineWidth = 6;
    pen.strokeRect(3, 3, sw - 6, sh - 6);
    const x = sw / 2;
    pen.fillStyle = '#d21f1f';
    pen.beginPath();
    pen.arc(x, 34, 20, 0, 7);
    pen.fill();
    pen.fillStyle = '#ffffff';
    pen.fillRect(x - 8, 24, 6, 20);
    pen.fillRect(x + 2, 24, 6, 20);
  }

  toast(text: string, bad = false): void {
    const { note, notes, time } = this;
    if (!text) return;
    if (note && time < note.until && time - note.at < NOTE_HOLD) {
      if (note.text !== text && notes.length < NOTE_QUEUE && !notes.some((one) => one.text === text))
        notes.push({ text, bad });
      return;
    }
    this.note = { text, bad, at: time, until: time + NOTE_TIME };
  }

  private drawNote(pen: Pen, sw: number, sh: number): void {
    const { time } = this;
    if (this.notes.length > 0 && (!this.note || time - this.note.at > NOTE_HOLD)) {
      const next = this.notes.shift()!;
      this.note = { ...next, at: time, until: time + NOTE_TIME };
    }
    const { note } = this;
    if (!note || time > note.until) return;
    const lines = wrap(note.text, Math.min(430, sw - 240)).slice(0, 3);
    const w = Math.min(sw - 16, Math.max(...lines.map((line) => measure(line, 'bold'))) + 28);
    const h = 14 + lines.length * 13;
    // Above the wishes, and above what one sees of a shift: both want to be clicked meanwhile.
    const y = sh - PANEL_H - (this.selected?.inside ? 116 : 88) - h;
    const x = Math.floor(sw / 2 - w / 2);
    glass(pen, x, y, w, h, note.bad ? 'night' : 'deep', 9);
    for (const [at, line] of lines.entries())
      write(pen, line, sw / 2, y + 8 + at * 13, note.bad ? '#ffb0a0' : '#ffffff', { face: 'bold', align: 'center' });
  }

  private drawTip(pen: Pen, sw: number, sh: number): void {
    const { pointer } = this;
    if (!pointer || this.drag) return;
    const zone = this.zoneAt(pointer);
    const tip = zone?.tip?.();
    if (!tip) return;
    const width = 250;
    const rows = [
      ...wrap(tip.title, width).map((text) => ({ text, ink: '#102a66', face: 'bold' as const })),
      ...(tip.text ? wrap(tip.text, width).map((text) => ({ text, ink: '#2a3c6c', face: 'small' as const })) : []),
      ...(tip.line ? wrap(tip.line, width).map((text) => ({ text, ink: '#2a7a34', face: 'small' as const })) : []),
      ...(tip.later ? wrap(tip.later, width).map((text) => ({ text, ink: '#a83a24', face: 'small' as const })) : []),
      ...(tip.keys ? [{ text: tip.keys, ink: '#6a7698', face: 'small' as const }] : []),
    ];
    const w = Math.min(width + 20, Math.max(...rows.map(({ text, face }) => measure(text, face))) + 20);
    const h = rows.length * 13 + 14;
    const x = Math.round(clamp(pointer.x + 14, 4, sw - w - 4));
    // Over the panel it stands above the pointer, or it would hide what one reads there.
    const y = Math.round(
      pointer.y > sh - PANEL_H - 40 || pointer.y + 18 + h > sh ? pointer.y - h - 10 : pointer.y + 18,
    );
    glass(pen, x, Math.max(2, y), Math.round(w), h, 'white', 8);
    for (const [at, { text, ink, face }] of rows.entries())
      write(pen, text, x + 10, Math.max(2, y) + 8 + at * 13, ink, { face });
  }

  // Questions: the next one waits for its turn.

  askLater(ask: Ask): void {
    if (this.ask) this.asks.push(ask);
    else this.ask = ask;
    this.paintIn = 0;
  }
  answer(isYes: boolean): void {
    const { ask } = this;
    this.ask = this.asks.shift() ?? null;
    if (isYes) ask?.run();
    else ask?.cancel?.();
    this.sound.play('tick');
  }
  private drawAsk(pen: Pen, sw: number, sh: number): void {
    const ask = this.ask!;
    const { w, h } = askSize(ask.text);
    const [x, y] = [Math.floor((sw - w) / 2), Math.floor((sh - PANEL_H - h) / 2)];
    this.zones.push({ x: 0, y: 0, w: sw, h: sh, click: () => {} });
    drawAskText(pen, ask, x, y);
    this.live.button(pen, x + 16, y + h - 34, 170, 24, { label: ask.yes });
    this.live.button(pen, x + w - 186, y + h - 34, 170, 24, { label: ask.no });
    this.zones.push(
      { x: x + 16, y: y + h - 34, w: 170, h: 24, click: () => this.answer(true) },
      { x: x + w - 186, y: y + h - 34, w: 170, h: 24, click: () => this.answer(false) },
    );
  }

  // Pointer and keys.

  private pointOf(event: MouseEvent): { x: number; y: number } {
    return this.stage.pointOf(event, this.screen.sw, this.screen.sh);
  }
  private zoneAt({ x, y }: { x: number; y: number }): Zone | undefined {
    return this.zones.findLast((zone) => x >= zone.x && y >= zone.y && x < zone.x + zone.w && y < zone.y + zone.h);
  }

  private listen(): void {
    const { element, life } = this.stage;
    const on = <Name extends keyof HTMLElementEventMap>(name: Name, act: (event: HTMLElementEventMap[Name]) => void) =>
      element.addEventListener(name, act, { signal: life.signal, passive: false });
    on('pointermove', (event) => this.move(event));
    on('pointerleave', () => {
      if (!this.drag) this.pointer = null;
    });
    on('pointerdown', (event) => {
      if (this.mode !== 'play' || this.loader || this.panels.isOpen || !(event.target instanceof HTMLCanvasElement))
        return;
      this.pointer = this.pointOf(event);
      this.isShift = event.shiftKey;
      if (this.zoneAt(this.pointer)) this.drag = { ...this.pointer, moved: 0, button: -1 };
      else {
        this.drag = { ...this.pointer, moved: 0, button: event.button };
        element.setPointerCapture(event.pointerId);
      }
      this.press(event.button);
    });
    on('pointerup', (event) => {
      const { drag } = this;
      this.drag = null;
      if (!drag || drag.button < 0 || drag.moved > 5 || this.mode !== 'play' || this.panels.isOpen) return;
      this.pointer = this.pointOf(event);
      this.clickTown(event.button);
    });
    on('wheel', (event) => {
      event.preventDefault();
      this.turnWheel(event.deltaY);
    });
  }

  private move(event: PointerEvent): void {
    const { drag } = this;
    const to = this.pointOf(event);
    if (drag && drag.button >= 0 && this.mode === 'play') {
      const [dx, dy] = [to.x - this.pointer!.x, to.y - this.pointer!.y];
      drag.moved += Math.abs(dx) + Math.abs(dy);
      if (drag.moved > 5) {
        this.follow = false;
        this.camera.pan(-dx * this.unit, -dy * this.unit);
      }
    }
    this.pointer = to;
  }

  turnWheel(delta: number): void {
    if (this.mode !== 'play' || this.panels.isOpen) return;
    this.pie.open = false;
    const zone =
      this.pointer &&
      this.zones.findLast(
        ({ x, y, w, h, wheel }) =>
          wheel && this.pointer!.x >= x && this.pointer!.y >= y && this.pointer!.x < x + w && this.pointer!.y < y + h,
      );
    if (zone && !this.isCovered) {
      zone.wheel!(delta);
      return;
    }
    if (this.isCovered) return;
    this.wheel += delta;
    if (Math.abs(this.wheel) < 40) return;
    this.zoomStep(Math.sign(this.wheel));
    this.wheel = 0;
  }

  private press(button: number): void {
    const zone = this.pointer && this.zoneAt(this.pointer);
    zone?.click?.(button);
    this.paintIn = 0;
  }

  private clickTown(button: number): void {
    const { pointer, selected } = this;
    if (!pointer || !selected) return;
    const [px, py] = [pointer.x * this.unit, pointer.y * this.unit];
    const person = pickSim(this, px, py);
    if (person && !person.free && button === 0 && person !== selected && !this.isShift) {
      this.select(person);
      return;
    }
    const target = person ? ({ type: 'sim', sim: person } as const) : pickAt(this, px, py);
    if (target) this.openPie(target, pointer.x, pointer.y);
  }

  private key(code: string): boolean | undefined {
    if (this.mode !== 'play' || this.loader || this.panels.isOpen) return;
    if (code === 'Escape') {
      if (this.ask) this.answer(false);
      else if (this.pie.open) this.pie.open = false;
      else if (this.live.dreamList) this.live.dreamList = null;
      else if (this.live.cardOpen) this.live.cardOpen = false;
      else if (this.page) this.toggle('');
      else this.pause();
      return true;
    }
    if (code === 'Enter' && this.ask) {
      this.answer(true);
      return true;
    }
    const deeds: Record<string, () => void> = {
      Space: () => this.setSpeed(this.speed ? 0 : this.speedBefore),
      KeyP: () => this.setSpeed(this.speed ? 0 : this.speedBefore),
      Digit1: () => this.setSpeed(1),
      Digit2: () => this.setSpeed(2),
      Digit3: () => this.setSpeed(3),
      KeyM: () => this.toggle('map'),
      KeyN: () => this.toggle('news'),
      KeyJ: () => this.toggle('journal'),
      KeyF: () => this.selected && this.lookAt(this.selected),
      Tab: () => this.nextSim(),
      PageUp: () => this.setFloor(this.floor + 1),
      PageDown: () => this.setFloor(this.floor - 1),
      Home: () => this.nextWalls(),
      F5: () => void this.saveGame('quick', 'Быстрая запись'),
      F9: () => void this.loadGame('quick', 'Быстрая запись'),
    };
    const deed = deeds[code];
    if (!deed) return;
    deed();
    return true;
  }

  setSpeed(speed: number): void {
    if (speed > 0) this.speedBefore = speed;
    this.speed = speed;
    this.sound.play('tick');
  }
  zoomStep(by: number): void {
    this.camera.setView({ zoom: this.camera.zoom + by });
  }
  turn(by: number): void {
    this.camera.setView({ rot: this.camera.rot + by + 4 });
  }
  setFloor(floor: number): void {
    const top = (this.viewState?.house.floors.length ?? 1) - 1;
    this.floor = clamp(floor, 0, top);
    this.follow = false;
    if (floor > top) this.toast('Выше только крыша и голуби');
  }
  nextWalls(): void {
    const modes: WallMode[] = ['cut', 'down', 'up', 'roof'];
    this.wallMode = modes[(modes.indexOf(this.wallMode) + 1) % 4]!;
  }
  toggle(page: PageName): void {
    this.page = this.page === page ? '' : page;
    this.pie.open = false;
    if (this.page) this.sound.play(page === 'news' ? 'paper' : 'tick');
  }
  openJournal(skill: string): void {
    Object.assign(this.journal, { tab: 'skills', skill });
    this.page = '';
    this.toggle('journal');
  }
  openPie(target: Target, x: number, y: number): void {
    this.pie.show(target, x, y);
  }

  select(sim: Sim): void {
    this.selected = sim;
    this.sound.play('tick');
    this.floor = sim.floor;
  }
  nextSim(): void {
    const { family } = this.game.world;
    this.select(family[(family.indexOf(this.selected!) + 1) % family.length]!);
    this.lookAt(this.selected!);
  }
  lookAt(sim: Sim): void {
    const [x, z] = sim.inside ? sim.inside.doorOut : [sim.x, sim.z];
    this.camera.setView({ x, z });
    this.follow = sim === this.selected;
    this.floor = sim.floor;
  }
  lookAtPoint(x: number, z: number): void {
    this.follow = false;
    this.camera.setView({ x, z, zoom: Math.min(this.camera.zoom, 1) });
  }
  lookAtLot({ x, z, w, d }: Lot): void {
    this.lookAtPoint(x + w / 2, z + d / 2);
  }
  lookHome(): void {
    const lot = this.game.world.family[0]?.home;
    if (lot) this.lookAtLot(lot);
  }
  pointAt(lot: Lot, item: Item): void {
    this.pointed = { lot, item, until: this.time + 8 };
    this.floor = item.floor;
    this.lookAtPoint(lot.x + item.x, lot.z + item.z);
  }

  /** Sends somebody to where a job from the paper is given. */
  applyJob(sim: Sim, id: string): void {
    const career = careerOf(id);
    const { world } = this.game;
    const lot = world.lots.find((one) => one.id === career?.lot);
    if (!career || !lot || !sim.needs) return;
    const reason = whyNot(sim, career);
    if (reason) {
      this.toast(`${sim.name}: ${reason.charAt(0).toLowerCase()}${reason.slice(1)}`, true);
      return;
    }
    const [x, z] = lot.doorOut;
    if (add(world, sim, goAct({ x, z, enter: lot, run: true }, { job: id })))
      this.toast(`${sim.name} идёт устраиваться: ${career.name}`);
  }

  /** A face on a small canvas, made once for each look. */
  portrait(sim: Sim, size: number): HTMLCanvasElement | null {
    const key = `${sim.id}|${Object.values(sim.look).join()}|${sim.age}`;
    let face = this.portraits.get(key);
    if (!face) {
      if (this.portraitsLeft <= 0 && size < 90) return null;
      this.portraitsLeft--;
      face = this.render.portrait(sim, 96);
      this.portraits.set(key, face);
    }
    return face;
  }
  /** Only a few new faces are painted at a time. */
  private get portraitsLeft(): number {
    if (this.time - this.facesAt > 0.2) Object.assign(this, { facesAt: this.time, facesLeft: 3 });
    return this.facesLeft;
  }
  private set portraitsLeft(count: number) {
    this.facesLeft = count;
  }
  private readonly ear = new Ear(this);
  private facesAt = -1;
  private facesLeft = 3;

  // Menus.

  private showMenu(): void {
    this.sound.stopLoops();
    this.sound.music('title');
    const open = () => {
      if (this.dead || this.mode !== 'menu') return;
      const newest = this.saves.newest;
      const actions: PanelAction[] = [
        ...(newest
          ? [
              {
                label: `Продолжить: ${newest.name || 'автосохранение'}`,
                act: () => void this.loadGame(newest.slot, newest.name),
              },
            ]
          : []),
        { label: 'Новая жизнь', act: () => this.start(0) },
        { label: 'Выбрать семью', stays: true, act: () => this.chooseFamily() },
        ...(this.saves.list.length > 0 ? [{ label: 'Загрузить', stays: true, act: () => this.loadPanel() }] : []),
        { label: 'Настройки', stays: true, act: () => this.options() },
        { label: 'Клавиши', stays: true, act: () => this.panels.keys() },
        { label: 'О газете и людях', stays: true, act: () => this.credits() },
        ...(this.stage.host.onExit ? [{ label: 'Выход', stays: true, act: () => this.stage.host.onExit!() }] : []),
      ];
      this.panels.open({ title: 'Доброе утро, Затон', escape: 'nothing', actions, className: 'dollhome98-menu' });
    };
    void this.saves.ready.then(open, open);
  }

  private chooseFamily(): void {
    this.panels.open({
      title: 'Кто проснётся?',
      actions: [
        ...STARTS.map(({ family, funds, hint }, at) => ({
          label: `${family}ы · §${funds} · ${hint}`.replace(/(ин|ов|ев|ёв)ы/, '$1ы'),
          act: () => this.start(at),
        })),
        { label: 'Назад', act: () => {} },
      ],
    });
  }

  /** A new household wakes up; a town in which somebody has lived is raised anew. */
  private start(index: number): void {
    const { family, funds } = STARTS[index]!;
    this.panels.close();
    const begin = () => {
      this.game.start(family, funds);
      this.enter();
      this.lesson.at = this.settings.values.tips ? 0 : TASKS.length;
    };
    const wake = () => {
      this.sound.play('alarm');
      this.toast('Будильник звонит. Он тут новый и старается.');
      this.toast('Щелчок по вещи или человеку покажет, что можно сделать. Остальное они сделают сами. Плохо.');
    };
    const isFresh = this.game.world.family.length === 0;
    if (isFresh) begin();
    const work = function* (ui: UI) {
      if (!isFresh) {
        yield* ui.raiseTown(0.02);
        begin();
      }
      yield* ui.moveIn();
      wake();
    };
    this.load(work(this));
  }

  /** Nobody moves into an empty house: its things are painted before one looks in. */
  private *moveIn(): Generator<number, void> {
    const until = performance.now() + MOVE_IN_MOST;
    for (let round = 0; round < 4; round++) {
      this.draw();
      const { sprites } = this.render;
      const all = sprites.waiting;
      if (all === 0) return;
      while (sprites.waiting > 0) {
        if (performance.now() > until) return;
        this.render.work(8);
        yield 1 - (0.5 * sprites.waiting) / all;
      }
    }
  }

  private enter(view?: Partial<ReturnType<UI['savedView']>>): void {
    const { world } = this.game;
    this.mode = 'play';
    this.kept = this.time;
    this.selected = world.family.find(({ age }) => age === 'adult' || age === 'elder') ?? world.family[0]!;
    Object.assign(this, { speed: 1, page: '', floor: this.selected.floor, wallMode: 'cut', follow: false, ask: null });
    this.asks.length = 0;
    this.pie.open = false;
    const home = world.family[0]!.home!;
    this.camera.setView({ x: home.x + home.w / 2, z: home.z + home.d / 2, zoom: 1, rot: clearest(world.lots, home) });
    if (view) this.restoreView(view);
    syncLevels(world, this.camera.x, this.camera.z);
    this.render.show(world);
    this.sound.music('morning');
    this.stage.focus();
  }

  pause(): void {
    this.panels.open({
      title: 'Пауза',
      actions: [
        { label: 'Продолжить', act: () => {} },
        { label: 'Сохранить', stays: true, act: () => this.savePanel() },
        { label: 'Загрузить', stays: true, act: () => this.loadPanel() },
        { label: 'Настройки', stays: true, act: () => this.options() },
        { label: 'Клавиши', stays: true, act: () => this.panels.keys() },
        { label: 'В меню', act: () => void this.leave() },
      ],
    });
  }

  private async leave(): Promise<void> {
    await this.keep();
    this.mode = 'menu';
    this.speed = 1;
    this.showMenu();
  }

  help(): void {
    this.panels.help();
  }
  private helpPanel(): Panel {
    const text = [
      'Щелчок по вещи, человеку, дому или воде показывает, что можно сделать. Shift ставит дело первым в очередь.',
      'Слева вверху очередь дел: серые сим придумал сам, щелчок отменяет.',
      'Пузыри над панелью: желания. Щелчок обещает их исполнить, и тогда дают счастье. За счастье дают награды.',
      'Мышь с нажатой кнопкой, WASD или стрелки двигают город, колесо приближает, Q и E поворачивают.',
      'Пробел: пауза. 1, 2, 3: скорость. N: газета, M: карта, J: журнал, F: показать сима, Tab: следующий.',
      'Деньги приносят работа, рыба, грядки, картины и то, что потеряли другие. Уносят: счета и красные счета.',
    ];
    return {
      title: 'Как здесь живут',
      body: text.join('\n\n'),
      actions: [
        { label: 'Понятно', act: () => {} },
        { label: 'Клавиши', stays: true, act: () => this.panels.keys() },
      ],
      isRow: true,
    };
  }

  private credits(): void {
    void this.panels.message(
      'Город вырастили, вымели и заселили в студии Harthwell. Газету писали всем подъездом. Ни один Сомов не утонул. Поправка: в долгах.',
      'О газете и людях',
    );
  }

  private options(): void {
    const { settings, sound } = this;
    const { level } = settingRows(settings, () =>
      sound.setVolumes({ effects: settings.values.sound / 10, music: settings.values.music / 10 }),
    );
    const { choice } = settingRows(settings, () => this.setQuality(settings.values.quality as Quality));
    const { flag } = settingRows(settings, () => {
      if (!settings.values.tips) this.lesson.at = TASKS.length;
    });
    this.panels.options('Настройки', [
      level('sound', 'Звук'),
      level('music', 'Музыка'),
      choice('quality', 'Картинки вещей', { low: 'Грубые', medium: 'Обычные', high: 'Тонкие' }),
      flag('tips', 'Советы новосёлам'),
    ]);
  }
  setQuality(quality: Quality): void {
    this.settings.change({ quality });
    this.render?.setQuality(quality);
  }

  // Saves.

  savedView() {
    const { camera, floor, wallMode, autoCut, follow, selected } = this;
    return {
      x: camera.x,
      z: camera.z,
      zoom: camera.zoom,
      rot: camera.rot,
      floor,
      mode: wallMode,
      autoCut,
      follow,
      selected: selected?.id ?? -1,
      lesson: this.lesson.at,
    };
  }
  restoreView(view: Partial<ReturnType<UI['savedView']>>): void {
    const { x = this.camera.x, z = this.camera.z, zoom = 1, rot = 0 } = view;
    this.camera.setView({ x, z, zoom, rot });
    Object.assign(this, {
      floor: view.floor ?? 0,
      wallMode: view.mode ?? 'cut',
      autoCut: view.autoCut ?? true,
      follow: view.follow ?? false,
    });
    this.lesson.at = view.lesson ?? TASKS.length;
    const sim = this.game.world.dollhome[view.selected ?? -1];
    if (sim && !sim.free) this.selected = sim;
    this.paintIn = 0;
  }

  private savePanel(): void {
    const names = Array.from({ length: this.saves.slots }, (_, slot) =>
      this.saves.list.find((one) => one.slot === slot),
    );
    this.panels.open({
      title: 'Сохранить',
      actions: [
        ...names.map((save, slot) => ({
          label: `${slot + 1}. ${save?.name || 'Пусто'}`,
          stays: true,
          act: () =>
            this.panels.ask(
              'Название',
              save?.name || this.saveName(),
              (text) => void this.saveGame(slot, text || this.saveName()),
            ),
        })),
        { label: 'Назад', act: () => {} },
      ],
    });
  }
  private saveName(): string {
    const { world } = this.game;
    return `${world.family[0]!.surname}, день ${world.day + 1}`;
  }
  private loadPanel(): void {
    const label = ({ slot, name, isDamaged }: Save) =>
      `${slot === 'auto' ? 'Сама' : slot === 'quick' ? 'F5' : Number(slot) + 1}. ${name || 'Автосохранение'}${isDamaged ? ' (повреждено)' : ''}`;
    this.panels.open({
      title: 'Загрузить',
      ...(this.saves.list.length === 0 && { body: 'Записей нет.' }),
      actions: [
        ...this.saves.list
          .filter(({ slot }) => !String(slot).includes('unreadable'))
          .map((save) => ({
            label: label(save),
            act: () => void this.loadGame(save.slot, save.name || 'Автосохранение'),
          })),
        { label: 'Назад', act: () => {} },
      ],
    });
  }

  /** The record that stood there before becomes the backup; if it cannot be read, the old backup stays. */
  async saveGame(slot: Slot, name: string): Promise<boolean> {
    if (this.saving || this.mode !== 'play') return false;
    this.saving = true;
    try {
      const data = file(this.game, this.savedView());
      const before = await this.saves.load(slot);
      if (before) await this.backups.save(slot, name, before);
      const picture = this.stage.snap();
      const isKept = await this.saves.save(slot, name, data, picture);
      if (!isKept) throw new Error('для записи нет места');
      this.kept = this.time;
      if (slot !== 'auto') {
        this.toast(`Сохранено: ${name}`);
        this.sound.play('save');
      }
      return true;
    } catch (error) {
      this.toast(`Не удалось сохранить, прежний файл цел: ${error instanceof Error ? error.message : error}`, true);
      return false;
    } finally {
      this.saving = false;
    }
  }

  async loadGame(slot: Slot, name: string): Promise<boolean> {
    let reason = '';
    for (const [store, isBackup] of [
      [this.saves, false],
      [this.backups, true],
    ] as const) {
      try {
        const data = await store.load(slot);
        if (this.dead) return false;
        if (!data) {
          reason ||= 'файл не читается';
          continue;
        }
        const { view } = apply(this.game, data);
        this.panels.close();
        this.enter(view);
        this.setSpeed(0);
        this.load(this.moveIn());
        this.toast(
          isBackup
            ? `«${name}» повреждён (${reason}), загружена резервная копия. Пробел: продолжить`
            : `Загружено: ${name}. Пробел: продолжить`,
          isBackup,
        );
        return true;
      } catch (error) {
        reason ||= error instanceof Error ? error.message : String(error);
      }
    }
    this.toast(`Не удалось загрузить: ${reason}`, true);
    if (this.mode === 'menu') {
      this.saveNote = `Не удалось загрузить: ${reason}`;
      this.showMenu();
    }
    return false;
  }

  keep(): Promise<boolean> {
    this.kept = this.time;
    return this.saveGame('auto', this.saveName());
  }

  mayClose(): boolean {
    if (this.mode === 'play') void this.keep();
    return true;
  }

  destroy(): void {
    if (this.dead) return;
    if (this.mode === 'play') void this.keep();
    this.dead = true;
    this.stage.destroy();
  }
}

function isFile(data: unknown): data is SaveFile {
  return Number.isInteger(Object(data).version) && typeof Object(data).state === 'object';
}
