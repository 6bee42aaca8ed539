import { cursor } from '../cast/cursors.ts';
import type { Buf } from '../paint/buffer.ts';
import { font } from '../paint/font.ts';
import { C } from '../paint/palette.ts';
import { Pen } from '../paint/pen.ts';
import { blit, clamp, panel, rectFill } from '../paint/tools.ts';
import type { ModeObject, Script, Spot } from '../records.ts';
import type { Game } from '../stage/game.ts';
import { CAR_COLORS } from './costumes.ts';
import { type Place, placeOnRoad, renderRoad, roadside } from './road.ts';
import { TOOLS, type Tool, toolBar, toolNames, toolSigns } from './tools.ts';

/** Something on the road: its lane (−1, 0, 1), how far it is ahead, and where it is drawn between lanes. */
export interface OnRoad {
  lane: number;
  z: number;
  x: number;
}

interface Car extends OnRoad {
  /** Its own speed. */
  v: number;
  color: string;
  broken: boolean;
  pulled: boolean;
  id: number;
}

interface Van extends OnRoad {
  /** The distance it wants to keep. */
  target: number;
  /** Flattened tyres: bit 1 the left one, bit 2 the right one. */
  flat: number;
  moveT: number;
  dropT: number;
}

export interface DriveOptions {
  /** The room at the end of the way, and where one stands there. */
  dest?: string | null;
  spot?: Partial<Spot>;
  /** What the story notes as soon as it is won. */
  notes?(game: Game): void;
  /** What follows, once the picture is back in a room. */
  onWin?(game: Game): Script;
}

const lanes = [-1, 0, 1] as const;
const sayAt = { x: 160, y: 58 };
/** Farther than this, whoever flees is gone. */
const lostAt = 62;
/** Farther than this, no tyre is hit. */
const shotRange = 23;

/**
 * Driving through the town, seen from behind the own car. Kinds of its own: `patrol`, `chase` (after the van), `travel` (a
 * short way to a room). Other chases derive from it: they set their quarry and override `begin`, `step`, `objects`,
 * `drawTools`, `shoot`, `megaphone`, `win` and `autoplay`. Each try is easier; after the third one may pass it over.
 */
export class Drive implements ModeObject {
  readonly g: Game;
  kind: string;
  dest: string | null;
  from: string;
  music = 'drive';
  t = 0;
  scroll = 0;
  speed = 9;
  lane = 0;
  x = 0;
  tool: Tool = 'steer';
  cars: Car[] = [];
  crates: OnRoad[] = [];
  hover: Tool | null = null;
  spawnT = 1;
  paused = false;
  done = false;
  msg: string | null = null;
  van: Van | null = null;
  vanTires = 0;
  /** Whoever was stopped holds something out, until this time. */
  panel: { until: number } | null = null;
  siren = true;
  left = 0;
  won = false;
  fines = 0;
  protected readonly options: DriveOptions;
  private bumpT = 0;
  /** Seconds until the partner reminds of the pistol again. */
  private remindT = 1.5;

  constructor(g: Game, kind = 'patrol', options: DriveOptions = {}) {
    this.g = g;
    this.kind = kind;
    this.options = options;
    this.dest = options.dest ?? null;
    this.from = g.roomId;
    if (kind === 'patrol') for (const z of [18, 34, 50]) this.spawnCar(z);
    if (kind === 'chase') {
      this.music = 'finale';
      this.van = { lane: 0, x: 0, z: 40, target: 40, flat: 0, moveT: 2, dropT: 3 };
    }
    if (kind === 'travel') {
      this.siren = false;
      this.left = 2.8;
    }
  }

  /** What hangs at the right edge, from above. */
  get tools(): readonly Tool[] {
    return TOOLS;
  }

  get passes(): boolean {
    return this.kind === 'travel';
  }

  /** How often this has been tried before. */
  get tries(): number {
    return this.g.seen[`drive.${this.kind}`] ?? 0;
  }

  // ── The beginning and the end ──

  /** The words with which it begins. */
  *begin(): Script {
    if (this.kind !== 'chase') return;
    if (this.tries === 0)
      yield* this.talk(
        'plimb: Из него падают ящики! Уворачивайся стрелками! Или рулём! Рулём красивее!',
        'drovik: Подъеду ближе и прострелю ему шины. Обе. Одной мало, другой скучно.',
        'plimb: Пистолет справа, под рулём! Или цифра два! Я его протёр!',
      );
  }

  /** Lines at the fixed place over the road. */
  protected *talk(...said: readonly string[]): Script {
    for (const line of said) {
      const [who = ''] = line.split(': ');
      yield this.g.line(who, line.slice(who.length + 2), sayAt);
    }
  }

  say(text: string) {
    return this.g.say('drovik', text, sayAt);
  }

  /** Back to the room one came from, or on to where one wanted. */
  leave(): void {
    if (this.done) return;
    this.done = true;
    const { dest, from, options, g } = this;
    g.run(g.leaveMode(dest ?? from, dest ? options.spot : g.saveSpot()), { name: 'leave' });
  }

  /** The quarry is caught. */
  win(): void {
    if (this.won) return;
    Object.assign(this, { won: true, paused: true });
    const { g, options, from } = this;
    options.notes?.(g);
    const scene = function* (this: Drive): Script {
      g.sfx('crash');
      g.fx.shake = 1;
      yield* this.talk('plimb: Попали! Он сел на брюхо! Как я после обеда!', 'drovik: Дальше он поедет только вниз.');
      this.done = true;
      yield* g.leaveMode(from, g.saveSpot());
      if (options.onWin) yield* options.onWin(g);
    };
    g.run(scene.call(this), { name: 'win' });
  }

  /** It has got away; one catches up with it at the next corner. */
  lose(...said: readonly string[]): void {
    const { g } = this;
    this.paused = true;
    g.count(`drive.${this.kind}`);
    const scene = function* (this: Drive): Script {
      yield* this.talk(...said);
      if (this.tries === this.patience)
        yield* this.talk('plimb: Дровик, если надоело, нажми на дверку. Я порулю! Я видел, как это делают!');
      yield g.fadeOut(4);
      this.restart();
      yield g.fadeIn(4);
      this.paused = false;
    };
    g.run(scene.call(this), { name: 'again' });
  }

  /** Everything as at the beginning, but a little easier. */
  protected restart(): void {
    Object.assign(this, { cars: [], crates: [], lane: 0, x: 0, tool: 'steer' });
    if (this.van) Object.assign(this.van, { z: 36, target: 34, moveT: 2, dropT: 4 });
  }

  // ── Input ──

  key(name: string): boolean {
    const steps: Readonly<Record<string, -1 | 1>> = {
      ArrowLeft: -1,
      a: -1,
      A: -1,
      ф: -1,
      Ф: -1,
      ArrowRight: 1,
      d: 1,
      D: 1,
      в: 1,
      В: 1,
    };
    const step = steps[name];
    const tool = /^[1-9]$/.test(name) ? this.tools[Number(name) - 1] : undefined;
    if (step) this.steer(step);
    else if (tool) this.selectTool(tool);
    return step !== undefined || tool !== undefined;
  }

  toolAt(x: number, y: number): Tool | null {
    const at = Math.floor((y - toolBar.y) / toolBar.size);
    return x >= toolBar.x && x < toolBar.x + toolBar.size && y >= toolBar.y ? (this.tools[at] ?? null) : null;
  }

  pointer(x: number, y: number): void {
    this.hover = this.toolAt(x, y);
  }

  selectTool(tool: Tool): void {
    if (this.paused || this.g.busy) return;
    if (tool === 'exit') this.giveUp();
    else if (tool === 'horn') this.honk();
    else if (tool === 'megaphone') this.megaphone();
    else this.tool = tool;
  }

  /** How often a chase must be lost until the partner may drive. */
  protected readonly patience: number = 3;

  /** A chase is not left, until it has been lost so often: then the partner drives, and wins. */
  private giveUp(): void {
    const isChase = this.kind !== 'patrol' && this.kind !== 'travel';
    if (!isChase) this.leave();
    else if (this.tries >= this.patience) this.win();
    else this.g.say('plimb', this.refusal, sayAt);
  }

  protected get refusal(): string {
    return 'Нельзя! Мы упустим фургон!';
  }

  click(x: number, y: number, button = 0): void {
    if (this.g.busy) {
      this.g.skipLine();
      return;
    }
    const tool = this.toolAt(x, y);
    if (button === 2) this.tool = 'steer';
    else if (tool) this.selectTool(tool);
    else if (this.paused || this.done) return;
    else if (this.tool === 'gun') this.shoot(x, y);
    else if (this.tool === 'megaphone') this.megaphone();
    else if (!this.useTool(x, y)) {
      const own = 160 + 60 * this.x;
      this.steer(x < own - 20 ? -1 : x > own + 20 ? 1 : 0);
    }
  }

  /** A click with a tool of the chase's own; false for the wheel. */
  protected useTool(_x: number, _y: number): boolean {
    return false;
  }

  steer(direction: -1 | 0 | 1): void {
    if (!this.paused && !this.done) this.lane = clamp(this.lane + direction, -1, 1);
  }

  // ── What one can do ──

  /** The nearest car in one's own lane. */
  get ahead(): Car | undefined {
    const before = this.cars.filter(({ lane, z, pulled }) => lane === this.lane && z > 1 && z < 34 && !pulled);
    return before.sort((one, other) => one.z - other.z)[0];
  }

  private isFree(lane: number, z: number, but?: Car): boolean {
    return !this.cars.some((car) => car !== but && car.lane === lane && Math.abs(car.z - z) < 6);
  }

  honk(): void {
    const { g } = this;
    g.sfx('horn');
    if (this.kind === 'chase') this.say('Фургон не реагирует. Там внутри смеются громче.');
    if (this.kind !== 'patrol') return;
    const car = this.ahead;
    const free = car ? lanes.filter((lane) => lane !== car.lane && this.isFree(lane, car.z, car)) : [];
    if (car && free.length) car.lane = g.rng.pick(free);
  }

  megaphone(): void {
    const { g } = this;
    g.sfx('megaphone');
    const car = this.kind === 'patrol' ? this.ahead : undefined;
    if (car) car.pulled = true;
    const answers = car?.broken ? patrolWrecks : patrolOthers;
    const answer = answers[(g.count(`drive.said.${car?.broken ?? ''}`) - 1) % answers.length]!;
    const scene = function* (this: Drive): Script {
      if (this.kind === 'chase') {
        yield this.say('Фургон! Прижмитесь к обочине!');
        yield g.line('flinder', 'Не могу! Я в прямом эфире!', { x: 160, y: 90 });
      } else if (!car) yield this.say('Эй! Никто! Остановитесь!');
      else {
        yield this.say(car.broken ? 'Гражданин с одной фарой! К обочине!' : 'Гражданин! Просто так! К обочине!');
        if (car.broken) {
          this.panel = { until: this.t + 5 };
          this.fines++;
          g.sfx('cash');
        }
        yield g.line('driver', answer, { x: 160, y: 62 });
        this.panel = null;
      }
    };
    g.run(scene.call(this), { name: 'megaphone' });
  }

  shoot(x: number, y: number): void {
    const { g, van } = this;
    g.sfx('gun');
    g.fx.flash = 0.2;
    if (!van) {
      if (this.kind === 'patrol') this.say('Стрелять по своим избирателям? Я не избираюсь.');
      return;
    }
    const tyre = ([-1, 1] as const).find((side) => {
      const at = this.tyreAt(van, side);
      return Math.hypot(x - at.x, y - at.y) < 5 + 12 * at.s + 3 * this.tries;
    });
    if (van.z > shotRange) this.say('Далеко. Пуля успеет передумать.');
    else if (tyre) this.burst(van, tyre < 0 ? 1 : 2);
  }

  tyreAt(van: OnRoad, side: -1 | 1): Place {
    const { x, y, s } = this.carScreen(van);
    return { x: x + side * 25 * s, y: y - 5 * s, s };
  }

  private burst(van: Van, bit: 1 | 2): void {
    if (van.flat & bit) return;
    van.flat |= bit;
    this.vanTires++;
    this.g.sfx('pop');
    van.moveT = 0.2;
    van.target += 13 - 3 * Math.min(3, this.tries);
    if (van.flat === 3) this.win();
    else this.say('Одна есть. Теперь он хромает.');
  }

  // ── Time ──

  update(seconds: number): void {
    this.t += seconds;
    if (this.done) return;
    const bumped = this.bumpT > 0 ? 0.5 : 1;
    this.bumpT = Math.max(0, this.bumpT - seconds);
    this.scroll += this.speed * bumped * seconds;
    this.x += clamp(this.lane - this.x, -3.4 * seconds, 3.4 * seconds);
    if (this.kind === 'travel' && (this.left -= seconds) <= 0) this.leave();
    if (this.paused || this.g.busy) return; // Nobody is run over while he reads.
    this.stepCars(seconds);
    this.step(seconds);
  }

  private stepCars(seconds: number): void {
    for (const car of this.cars) {
      car.z -= (this.speed - (car.pulled ? 0 : car.v)) * seconds;
      car.x += clamp((car.pulled ? 1.75 : car.lane) - car.x, -1.6 * seconds, 1.6 * seconds);
      if (!car.pulled && Math.abs(car.z) < 1.6 && Math.abs(car.x - this.x) < 0.62) {
        car.z = 4;
        this.bump();
      }
    }
    this.cars = this.cars.filter(({ z }) => z > -6);
    this.spawnT -= seconds;
    if (this.spawnT > 0) return;
    this.spawnT = 1.4 + this.g.rng.next() * 1.8 + this.tries * 0.5;
    this.spawnCar(64);
  }

  spawnCar(z: number): void {
    const { rng } = this.g;
    const lane = rng.pick(lanes);
    if (!this.isFree(lane, z)) return;
    const [v, color] = [3 + rng.next() * 3, rng.pick(CAR_COLORS)];
    this.cars.push({ lane, z, x: lane, v, color, broken: rng.next() < 0.4, pulled: false, id: rng.int(1_000_000) });
  }

  /** Something was in the way. */
  protected bump(): void {
    this.bumpT = 0.7;
    this.g.sfx('crash');
    this.g.fx.shake = 0.5;
    if (this.van) this.van.target += 7 - Math.min(4, this.tries * 1.5);
  }

  /** What belongs to this kind of drive. */
  protected step(seconds: number): void {
    if (this.van) this.stepVan(this.van, seconds);
  }

  protected readonly reminder: string = 'Уже близко! Бери пистолет! Он справа, под рулём!';

  /** Whoever is near enough for a shot, and still only steers, hears what else is at hand. */
  protected remind(seconds: number): void {
    if (this.tool === 'gun') return;
    this.remindT -= seconds;
    if (this.remindT > 0 || this.g.speech.length) return;
    this.remindT = 9;
    this.g.say('plimb', this.reminder, sayAt);
  }

  private stepVan(van: Van, seconds: number): void {
    const { rng } = this.g;
    if (van.z <= shotRange) this.remind(seconds);
    van.target = Math.max(11, van.target - (1.1 + this.tries * 0.5) * seconds);
    van.z += clamp(van.target - van.z, -4 * seconds, 6 * seconds);
    van.x += clamp(van.lane - van.x, -1.5 * seconds, 1.5 * seconds);
    van.moveT -= seconds;
    if (van.moveT <= 0) {
      van.moveT = 1.8 + rng.next() * 1.8 + this.tries * 0.4;
      van.lane = clamp(van.lane + rng.pick([-1, 1]), -1, 1);
    }
    van.dropT -= seconds;
    if (van.dropT <= 0) {
      van.dropT = 2 + rng.next() * 1.6 + this.tries * 0.7;
      this.crates.push({ lane: Math.round(van.x), x: van.x, z: van.z - 1 });
      this.g.sfx('drop');
    }
    this.stepCrates(seconds);
    if (van.z > lostAt)
      this.lose('plimb: Уехал! Помаши ему! Нет? Тогда догоняем!', 'drovik: За углом пробка. Там он нас и подождёт.');
  }

  private stepCrates(seconds: number): void {
    for (const crate of this.crates) {
      crate.z -= this.speed * seconds;
      if (Math.abs(crate.z) > 1 || Math.abs(crate.x - this.x) > 0.5) continue;
      crate.z = -9;
      this.bump();
      this.g.sfx('crunch');
    }
    this.crates = this.crates.filter(({ z }) => z > -6);
  }

  /** Drives as somebody who can: away from what comes, and shoots when it is near. */
  autoplay(): void {
    if (this.paused || this.done || this.g.busy) return;
    if (this.kind === 'patrol') this.leave();
    const threats = [...this.cars.filter(({ pulled }) => !pulled), ...this.crates];
    const room = (lane: number) =>
      Math.min(40, ...threats.filter((one) => Math.abs(one.x - lane) < 0.7 && one.z > -3).map(({ z }) => z));
    const best = lanes.reduce((one, other) => (room(other) > room(one) + 2 ? other : one), this.lane as -1 | 0 | 1);
    this.steer(Math.sign(best - this.lane) as -1 | 0 | 1);
    if (!this.van || this.van.z > shotRange) return;
    const at = this.tyreAt(this.van, this.van.flat & 1 ? 1 : -1);
    this.shoot(at.x, at.y);
  }

  // ── Pictures ──

  carScreen({ x, z }: Pick<OnRoad, 'x' | 'z'>): Place {
    return placeOnRoad(x, z);
  }

  render(frame: Buf, game: Game): void {
    this.renderRoad(frame);
    for (const { draw } of this.objects(frame).sort((one, other) => other.z - one.z)) draw();
    const blinks = this.siren ? Math.floor(this.t * 6) % 2 : 0;
    const shakes = Math.floor(this.t * 12) % 2;
    game.art.spr(frame, 'velmontRear', { frame: blinks }, 1, 160 + 70 * this.x, 196 - shakes);
    if (this.panel) this.drawPanel(frame);
    this.drawTools(frame, game);
    if (this.msg) font.drawCentered(frame, this.msg, 160, 22, C.yellow[4]);
    if (!game.busy) this.drawPointer(frame, game);
  }

  /** A wheel that shows where one steers, or a sight. */
  protected drawPointer(frame: Buf, { mx, my }: Game): void {
    if (this.tool !== 'gun' || this.hover) {
      const { buf, hx, hy } = cursor('use', this.hover !== null);
      blit(frame, buf, mx - hx, my - hy);
      return;
    }
    for (let step = 3; step < 9; step++) {
      for (const [dx, dy] of [
        [step, 0],
        [-step, 0],
        [0, step],
        [0, -step],
      ] as const)
        frame.set(mx + dx, my + dy, step % 2 ? C.red[4] : C.white);
    }
    frame.set(mx, my, C.red[4]);
  }

  renderRoad(frame: Buf): void {
    renderRoad(frame, this.scroll);
  }

  /** What stands and drives on the road, each with its distance. */
  objects(frame: Buf): { z: number; draw(): void }[] {
    const { art } = this.g;
    const draw = (thing: OnRoad, id: string, pose: { v?: string; frame?: number } = {}) => ({
      z: thing.z,
      draw: () => {
        const { x, y, s } = this.carScreen(thing);
        art.spr(frame, id, pose, s, x, y);
      },
    });
    return [
      ...roadside(frame, this.scroll),
      ...this.cars.map((car) => draw(car, 'carRear', { v: car.color, frame: car.broken ? 1 : 0 })),
      ...this.crates.map((crate) => draw(crate, 'crate')),
      ...(this.van ? [draw(this.van, 'vanRear', { frame: this.van.flat })] : []),
    ];
  }

  drawTools(frame: Buf, game: Game): void {
    const { x, y, size } = toolBar;
    if (game.busy) return;
    for (const [at, tool] of this.tools.entries()) {
      const isOn = tool === this.tool || tool === this.hover;
      panel(frame, x, y + at * size, size, size, isOn ? C.gold : C.navy);
      toolSigns[tool](new Pen(frame, x + size / 2, y + at * size + size / 2));
    }
    const { hover, van } = this;
    const right = x - 4;
    if (hover)
      font.draw(
        frame,
        toolNames[hover],
        right - font.measure(toolNames[hover]),
        y + this.tools.indexOf(hover) * size + 7,
        C.yellow[4],
      );
    if (van) {
      const near = clamp(1 - (van.z - 11) / 40, 0, 1);
      const label = 'Фургон:';
      const left = 8 + font.measure(label);
      font.draw(frame, label, 4, 4, C.grey[5]);
      rectFill(frame, left, 6, 60, 5, C.grey[1]);
      rectFill(frame, left, 6, Math.round(60 * near), 5, van.z <= shotRange ? C.green[4] : C.orange[3]);
      font.draw(frame, `Шины: ${this.vanTires}/2`, 228, 4, C.gold[4]);
    }
    if (this.kind === 'patrol') font.draw(frame, `Штрафы: ${this.fines}`, 4, 4, C.gold[4]);
  }

  /** Through the window somebody in a cap holds out what he has. */
  drawPanel(frame: Buf): void {
    panel(frame, 90, 70, 140, 70, C.navy);
    const pen = new Pen(frame);
    pen.part(pen.rect(98, 78, 124, 54), C.sky, { b: 3, sh: 0, hi: 0 });
    pen.part(pen.ell(180, 112, 17, 18), C.skin, { b: 3 });
    pen.part(pen.path('M161 104 Q163 88 181 88 Q199 88 200 104 L206 107 L161 107 Z'), C.blue, { b: 2 });
    for (const x of [173, 187]) {
      pen.part(pen.ell(x, 112, 3, 3), C.grey, { b: 5, sh: 0, hi: 0 });
      pen.px(x - 1, 112, C.black);
    }
    pen.part(pen.path('M168 121 Q174 116 180 120 Q186 116 192 121 Q180 126 168 121 Z'), C.hair, { b: 1 });
    pen.part(pen.rect(106, 116, 26, 13), C.sand, { b: 4, sh: 0 });
    font.draw(frame, '$', 113, 120, C.green[2], 0);
  }
}

const patrolWrecks = [
  'А я думал, она подмигивает.',
  'Вторая фара у жены. Мы развелись.',
  'Возьмите бумажку и забудьте меня. Я уже себя забыл.',
  'Я плачу каждый день. Иногда и штраф.',
];
const patrolOthers = [
  'За что? А, просто так. Ну, за просто так у меня нет.',
  'Я еду к маме. Хотите к маме?',
  'Вы не полиция. У полиции нет кролика.',
  'Третий раз сегодня. Все хотят поговорить.',
];

/** Enters a drive: fades, music, and the first words. The drive goes on by itself afterwards. */
export function* startDrive(g: Game, kind: string, options: DriveOptions = {}): Script {
  yield* enterDrive(g, () => new Drive(g, kind, options));
}

/** The same for a chase of a case's own. */
export function* enterDrive(g: Game, make: () => Drive): Script {
  const drive = make();
  yield* g.enterMode('drive', () => drive, { music: drive.music });
  yield* drive.begin();
}
