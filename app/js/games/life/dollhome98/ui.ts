import './dollhome98.css';
import { Input } from '#kits/games/input.ts';
import { Settings } from '#kits/games/saves.ts';
import { type Host, Stage } from '#kits/games/stage.ts';
import { Words } from '#kits/games/words.ts';
import { Atlas, furnitureSurfaces } from '../kit/surfaces.ts';
import { drawBench, drawPause, drawTitle } from './play/covers.ts';
import { Ear } from './play/ear.ts';
import { type Happening, tell } from './play/events.ts';
import { Faces } from './play/faces.ts';
import { actions, Hands, keys } from './play/hands.ts';
import type { Pen } from './play/kit.ts';
import { Lesson } from './play/lesson.ts';
import { LiveView, PANEL_H } from './play/live.ts';
import { Loader, type Work } from './play/loader.ts';
import { first, Menus } from './play/menus.ts';
import { drawTip, Notes } from './play/notes.ts';
import { Effects } from './play/prompts.ts';
import { Questions } from './play/questions.ts';
import { Records } from './play/records.ts';
import { clearest, Sight } from './play/sight.ts';
import { createSound } from './play/sounds.ts';
import { JournalView, MapView, NewsView, PieView } from './play/views.ts';
import { Game, STARTS } from './rules/game.ts';
import { whyNot } from './rules/jobs.ts';
import { add, goAct } from './rules/queue.ts';
import { create, createDummy, step as stepTown, syncLevels } from './rules/town.ts';
import type { Sim, World } from './rules/types.ts';
import { careerOf } from './tables/careers.ts';
import { Render } from './view/render.ts';
import type { Quality } from './view/sprites.ts';

/** Game minutes in a second at each speed. */
const MINUTES = [0, 1, 3, 10] as const;
/** So many milliseconds one waits for furniture at most. */
const MOVE_IN_MOST = 6000;
/** Seconds between two paintings of what lies over the picture. */
const PAINT_EVERY = 0.06;
const newSeed = (): number => Math.floor(Math.random() * 2 ** 31);

interface Options {
  /** A town of nothing but things, over which the view flies, with the time that each frame takes. */
  bench: boolean;
  /** What the dummy town is made from. */
  seed: number;
}
const optionsOf = (query: URLSearchParams): Options => ({
  bench: query.has('bench'),
  seed: Number(query.get('seed')) || 1,
});

type PageName = '' | 'map' | 'news' | 'journal';

/** What a player sees and does; the rules never ask it for anything. */
export class UI {
  game!: Game;
  render!: Render;
  readonly stage: Stage;
  readonly sight = new Sight(this);
  readonly camera = this.sight.camera;
  readonly live = new LiveView(this);
  readonly pie = new PieView(this);
  readonly map = new MapView(this);
  readonly news = new NewsView(this);
  readonly journal = new JournalView(this);
  readonly effects = new Effects(this);
  readonly lesson = new Lesson(this);
  readonly questions = new Questions(this);
  readonly notes = new Notes();
  /** What follows a click in the newspaper, while it is read and the town stands still. */
  private readonly answers = new Notes();
  readonly loader = new Loader();
  readonly records: Records;
  readonly menus: Menus;
  readonly sound;
  readonly screen = { sw: 800, sh: 600 };
  /** Pixels of the picture for a unit of the screen. */
  unit = 1;
  mode: 'boot' | 'menu' | 'play' | 'bench' = 'boot';
  selected: Sim | null = null;
  speed = 1;
  speedBefore = 1;
  page: PageName = '';
  time = 0;
  dead = false;
  private readonly hands: Hands;
  private readonly settings = new Settings('dollhome98', first);
  readonly faces = new Faces(this);
  private readonly ear = new Ear(this);
  private paintIn = 0;
  private atlas: Atlas | null = null;

  constructor(root: HTMLElement, host?: Host, opts = optionsOf(new URLSearchParams(location.search))) {
    const { values } = this.settings;
    this.sound = createSound({ all: 1, effects: values.sound / 10, music: values.music / 10 });
    this.stage = new Stage(root, { className: 'dollhome98', words: new Words(), widest: 2000 }, host);
    this.stage.life.onEnd(() => this.sound.destroy());
    this.stage.onRest(() => this.sound.rest(!this.stage.isActive));
    const input = new Input(this.stage, { actions, keys, store: 'orvane_dollhome98_keys' });
    this.menus = new Menus(this, input, this.settings);
    this.records = new Records(this, this.menus.panels);
    this.hands = new Hands(this, this.stage, input);
    this.loader.run(opts.bench ? this.loadBench(opts.seed) : this.boot());
    this.stage.frames((seconds) => this.frame(seconds));
  }

  /** What the machine's own checks ask for. */
  get state(): string {
    return this.mode === 'play' && !this.menus.isOpen ? 'play' : this.mode;
  }
  /** The browser asks before a running town is closed. */
  get isPlaying(): boolean {
    return this.mode === 'play' && this.records.isBehind;
  }
  /** Keys and pointer reach the town. */
  get isLive(): boolean {
    return this.mode === 'play' && !this.loader.isBusy && !this.menus.isOpen;
  }
  /** Something lies over the panel. */
  get isCovered(): boolean {
    return this.pie.open || this.page !== '' || this.questions.ask !== null;
  }
  /** Whom the panel tells about. */
  get shown(): Sim {
    return this.sight.watch ?? this.selected!;
  }
  get pointer() {
    return this.hands.pointer;
  }
  get isPressed(): boolean {
    return this.hands.isPressed;
  }
  get isShift(): boolean {
    return this.hands.isShift;
  }

  // Loading.

  private *loadBench(seed: number): Work {
    this.loader.title = 'Собираем город-пустышку';
    yield* this.raiseTown(0.15, createDummy(seed));
    this.mode = 'bench';
  }
  private *boot(): Work {
    yield* this.raiseTown(0.15, create(newSeed()));
    this.mode = 'menu';
    this.menus.showTitle();
  }

  /** Paints the surfaces once, and raises a fresh town. */
  private *raiseTown(from: number, work: Generator<number, World>): Work {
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
    this.sight.viewState = null;
  }

  // Frames.

  private frame(seconds: number): void {
    this.time += seconds;
    this.measure();
    const { loader } = this;
    if (loader.isBusy) loader.stepLoad();
    if (!this.game || this.mode === 'boot' || loader.isBusy) {
      this.paint(seconds, true);
      return;
    }
    if (this.mode !== 'bench') this.pass(seconds);
    this.camera.step(seconds);
    if (this.mode !== 'play') this.sight.wander(seconds);
    else if (!this.menus.isOpen) this.hands.steer(seconds);
    this.sight.draw();
    this.paint(seconds);
  }

  private measure(): void {
    const { stage, camera } = this;
    const { width, height } = stage.view;
    const across = stage.width || 800;
    // Letters are whole down to a window on a screen of 800 by 600; only on less are they made smaller.
    const times = Math.max(1, Math.floor(Math.min(across / 800, stage.height / 600)));
    this.unit = (width / across) * Math.min(times, across / 760, stage.height / 505);
    Object.assign(this.screen, { sw: Math.round(width / this.unit), sh: Math.round(height / this.unit) });
    const size = Math.max(0.6, Math.min(2.4, height / 640));
    if (camera.w !== width || camera.h !== height) camera.resize(width, height, size);
    camera.lift = this.mode === 'play' ? (PANEL_H / 2) * this.unit : 0;
  }

  private pass(seconds: number): void {
    const { game, camera } = this;
    Object.assign(game.focus, { x: camera.x, z: camera.z });
    if (this.mode === 'menu') {
      stepTown(game.world, Math.min(0.1, seconds), camera.x, camera.z);
      return;
    }
    if (this.menus.isOpen || this.questions.ask || this.page === 'news') return;
    game.step(seconds * MINUTES[this.speed]!);
    // Whoever has moved out is played no longer.
    if (this.selected?.free) this.select(game.world.family[0]!);
    this.hear();
    this.ear.listen();
    this.lesson.step();
    // The photograph of a save draws a frame in which no time passes.
    if (seconds > 0) this.records.bookmark.step(seconds);
  }

  private hear(): void {
    for (const event of this.game.world.events.splice(0)) {
      const happening: Happening = tell(this, event);
      if (happening.note) this.toast(happening.note, event.bad ?? happening.bad);
      if (happening.sound) this.sound.play(happening.sound);
      if (happening.ask) this.questions.add(happening.ask, event);
    }
  }

  // The screen over the picture.

  repaint(): void {
    this.paintIn = 0;
  }

  private paint(seconds: number, isNow = false): void {
    this.paintIn -= seconds;
    if (this.paintIn > 0 && !isNow) return;
    this.paintIn = PAINT_EVERY;
    const { hud } = this.stage;
    const pen = hud.getContext('2d')!;
    const { sw, sh } = this.screen;
    pen.setTransform(1, 0, 0, 1, 0, 0);
    pen.clearRect(0, 0, hud.width, hud.height);
    pen.setTransform(hud.width / sw, 0, 0, hud.height / sh, 0, 0);
    // On a small screen letters are made smaller: better soft than with lines left out.
    pen.imageSmoothingEnabled = hud.width < sw;
    this.hands.zones = [];
    if (this.mode === 'boot' || this.loader.isBusy || this.loader.loadError) this.loader.drawLoading(pen, sw, sh);
    else if (this.mode === 'menu') drawTitle(pen, sw, sh);
    else if (this.mode === 'bench') drawBench(pen, this.render.gpu, this.sight.cost, this.loader.loadMs);
    else this.paintPlay(pen, sw, sh);
  }

  private paintPlay(pen: Pen, sw: number, sh: number): void {
    const { page, questions, pie } = this;
    const { zones } = this.hands;
    const top = sh - PANEL_H;
    this.effects.paint(pen);
    zones.push(...this.live.paint(pen, sw, sh));
    if (!this.isCovered && !this.live.wishes.dreamList) zones.push(...this.lesson.paint(pen, 8, 56));
    if (this.speed === 0 && !this.menus.isOpen) drawPause(pen, sw, sh);
    if (page) zones.push(...this[page].paint(pen, sw, sh));
    // Above the wishes, and above what one sees of a shift: both want to be clicked meanwhile.
    if (page === 'news') this.answers.drawNote(pen, sw, top - 22, this.time);
    if (page) this.notes.rest(this.time);
    else this.notes.drawNote(pen, sw, top - (this.shown.inside ? 116 : 88), this.time);
    if (pie.open) zones.push(...pie.paint(pen, sw, sh));
    if (questions.ask) zones.push(...questions.drawAsk(pen, sw, top));
    const tip = this.hands.isDragging ? null : this.hands.zone?.tip?.();
    if (tip && this.pointer) drawTip(pen, tip, this.pointer, [sw, sh, PANEL_H]);
  }

  toast(text: string, bad = false): void {
    (this.page === 'news' ? this.answers : this.notes).add(text, bad, this.time);
  }

  /** Escape closes what lies on top, and at last opens the pause. */
  back(): void {
    if (this.questions.ask) this.questions.answer(false);
    else if (this.pie.open) this.pie.back();
    else if (this.live.closeTop()) this.repaint();
    else if (this.page) this.toggle('');
    else this.menus.pause();
  }

  // What keys and buttons do.

  setSpeed(speed: number): void {
    if (speed > 0) this.speedBefore = speed;
    this.speed = speed;
    this.sound.play('tick');
  }
  toggle(page: PageName): void {
    if (page && this.questions.ask) return; // Escape would answer instead of closing the page.
    this.page = this.page === page ? '' : page;
    this.answers.clear();
    this.pie.open = false;
    if (this.page) this.sound.play(page === 'news' ? 'paper' : 'tick');
  }
  openJournal(skill: string): void {
    Object.assign(this.journal, { tab: 'skills', skill });
    this.page = '';
    this.toggle('journal');
  }

  select(sim: Sim): void {
    this.selected = sim;
    Object.assign(this.sight, { watch: null, floor: sim.floor, autoCut: true });
    this.sound.play('tick');
  }
  nextSim(): void {
    const { family } = this.game.world;
    this.lookAt(family[(family.indexOf(this.selected!) + 1) % family.length]!);
  }
  /** Shows somebody; of the household he is chosen as well. */
  lookAt(sim: Sim): void {
    if (!sim.free && sim !== this.selected) this.select(sim);
    this.sight.lookAt(sim);
  }
  lookHome(): void {
    const lot = this.game.world.family[0]?.home;
    if (lot) this.sight.lookAtLot(lot);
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
    else this.toast(`${sim.name}: очередь полна`, true);
  }
  setQuality(quality: Quality): void {
    this.settings.change({ quality });
    this.render?.setQuality(quality);
  }

  // Beginning, going on, leaving.

  /** A new household wakes up; a town in which somebody has lived is raised anew. */
  start(index: number): void {
    const { family, funds } = STARTS[index]!;
    this.menus.panels.close();
    const begin = () => {
      this.game.start(family, funds);
      this.enter();
      if (this.settings.values.tips) this.lesson.at = 0;
    };
    const isFresh = this.game.world.family.length === 0;
    if (isFresh) begin();
    const work = function* (ui: UI): Work {
      if (!isFresh) {
        yield* ui.raiseTown(0.02, create(newSeed()));
        begin();
      }
      yield* ui.moveIn();
      ui.sound.play('alarm');
      ui.toast('Будильник звонит. Он тут новый и старается.');
      ui.toast('Щелчок по вещи или человеку покажет, что можно сделать. Остальное они сделают сами. Плохо.');
    };
    this.loader.run(work(this));
  }

  /** Nobody moves into an empty house: its things are painted before one looks in. */
  private *moveIn(): Work {
    const until = performance.now() + MOVE_IN_MOST;
    for (let round = 0; round < 4; round++) {
      this.sight.draw();
      const { sprites } = this.render;
      const all = sprites.waiting;
      if (all === 0) return;
      while (sprites.waiting > 0) {
        if (performance.now() > until) return;
        this.render.things.work(8);
        yield 1 - (0.5 * sprites.waiting) / all;
      }
    }
  }

  private enter(view?: Partial<ReturnType<UI['savedView']>>): void {
    const { world } = this.game;
    const { camera, sight } = this;
    this.mode = 'play';
    this.selected = world.family.find(({ age }) => age === 'adult' || age === 'elder') ?? world.family[0]!;
    Object.assign(this, { speed: 1, page: '' });
    this.notes.clear();
    this.questions.clear();
    this.lesson.stop();
    this.pie.open = false;
    while (this.live.closeTop());
    const home = world.family[0]!.home!;
    const [x, z] = [home.x + home.w / 2, home.z + home.d / 2];
    sight.restore({ x, z, zoom: 1, rot: clearest(world.lots, home), floor: this.selected.floor });
    if (view) this.restoreView(view);
    syncLevels(world, camera.x, camera.z);
    this.render.show(world);
    this.sound.music('morning');
    this.stage.focus();
  }
  /** Goes on from a record, and waits until somebody is ready. */
  resume(view: Partial<ReturnType<UI['savedView']>>): void {
    this.menus.panels.close();
    this.enter(view);
    this.setSpeed(0);
    this.loader.run(this.moveIn());
  }

  leave(): void {
    this.records.bookmark.keep();
    this.mode = 'menu';
    this.speed = 1;
    this.menus.showTitle();
  }

  savedView() {
    const { sight, selected, lesson, questions } = this;
    return { ...sight.saved(), selected: selected?.id ?? -1, lesson: lesson.at, asked: questions.events };
  }
  restoreView(view: Partial<ReturnType<UI['savedView']>>): void {
    this.sight.restore(view);
    if (view.lesson !== undefined) this.lesson.at = view.lesson;
    const sim = this.game.world.dollhome[view.selected ?? -1];
    if (sim && !sim.free) this.selected = sim;
    // What somebody was asked when he left is asked once more.
    for (const event of view.asked ?? []) {
      const { ask } = tell(this, event);
      if (ask) this.questions.add(ask, event);
    }
    this.repaint();
  }

  destroy(): void {
    if (this.dead) return;
    this.records.bookmark.keep();
    this.dead = true;
    this.stage.destroy();
  }
}
