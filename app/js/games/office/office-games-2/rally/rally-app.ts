/*
 * Runs the chair race in its window: keys and pointer set the held roles, `advance` passes them to
 * the engine with the elapsed seconds, and the events that come back become floating texts, sounds
 * and shaking. `draw` first works out the bends for the current place, then paints floor, walls
 * with the objects between them, rider and panel from those same rows. It also stores where the
 * chair stands on the screen, which pointer steering and floating texts read afterwards. Loading
 * the module creates one game and puts it on the window object.
 */
import { inLanguage, type TextPair } from '#shell/texts.ts';
import { centred, type Message, uiFont } from '../../kit/game-message.ts';
import { ageFloaters, drawFloaters, type Floater } from '../frame/effects.ts';
import { playJingle } from '../frame/jingle.ts';
import { OfficeGame } from '../frame/office-game.ts';
import { Og2 } from '../frame/og2.ts';
import { Corridor, departmentName } from './corridor.ts';
import { departmentLength, type RallyObject } from './course.ts';
import { Og2RallyEngine, type RallyEvent, round } from './engine.ts';
import { entry } from './entry.ts';
import {
  Bends,
  CAMERA_DISTANCE,
  type FloorRow,
  fogAt,
  HALF_ROAD,
  HEIGHT,
  HORIZON,
  mix,
  SPAN,
  type Triple,
  WALL_X,
  WIDTH,
} from './perspective.ts';
import { drawObject, drawRider } from './things.ts';

export { drawIcon } from './picture.ts';
export { mix };

type Role = 'left' | 'right' | 'push' | 'brake';

const light: Triple = [66, 98, 128];
const dark: Triple = [58, 88, 118];
const line: Triple = [230, 226, 200];

export class RallyApp extends OfficeGame<'ready' | 'play' | 'paused' | 'over', Role> {
  readonly engine = new Og2RallyEngine();
  /** The view's lean, in radians. */
  tilt = 0;
  /** Seconds of shaking left. */
  shake = 0;
  floaters: Floater[] = [];
  private readonly bends = new Bends();
  private readonly corridor = new Corridor(this.bends);
  /**
   * Taken once at construction, so `look()` has to refill this same array and not replace it;
   * `drawObjects` reads it by screen row.
   */
  readonly rowOffset = this.bends.rowOffset;
  /**
   * In canvas pixels; the middle until the first drawing sets it.
   */
  private chairX = WIDTH / 2;

  constructor() {
    super({
      id: 'rally',
      title: entry.title,
      width: WIDTH,
      height: HEIGHT,
      modes: { first: 'ready', playing: 'play', paused: 'paused', over: 'over' },
      roles: {
        arrowleft: 'left',
        a: 'left',
        arrowright: 'right',
        d: 'right',
        arrowup: 'push',
        w: 'push',
        arrowdown: 'brake',
        s: 'brake',
      },
      round,
      cells: { time: ['Время', 'Time left'], speed: ['Скорость', 'Speed'] },
    });
  }

  protected cellTexts() {
    const { timeLeft, speed } = this.engine;
    // Time is rounded up, so 0 appears only when nothing is left: 10.2 reads as 11. Speed goes
    // from metres per second to km/h: 12.5 × 3.6 = 45.
    return { time: `${Math.ceil(timeLeft)} с`, speed: `${Math.round(speed * 3.6)} км/ч` };
  }

  protected newGame(): void {
    this.engine.restart();
    this.tilt = this.shake = 0;
    this.floaters = [];
  }

  // ── Controls ──

  /** Space or Enter while riding: pushes for as long as it is held. */
  protected override act(): void {
    this.held.push = true;
  }

  /** The key that begins the ride pushes off at once. */
  override onKeyDown(event: KeyboardEvent): void {
    // Read before the base class handles the key, because that call may switch the mode to 'play'.
    // Afterwards a key that began the ride would look like any other.
    const isStart = this.mode === 'ready' || this.mode === 'over';
    super.onKeyDown(event);
    if (isStart && this.mode === 'play' && (event.key === ' ' || event.key === 'Enter')) this.act();
  }

  /**
   * Space and Enter are not in the table of roles, so the push that `act()` sets has to be let go
   * here. Without this the chair would go on pushing after the key is up.
   */
  override onKeyUp(event: KeyboardEvent): void {
    if (event.key === ' ' || event.key === 'Enter') this.held.push = false;
    super.onKeyUp(event);
  }

  /** The chair rides towards the pointer while the button is held. */
  protected override pointer(canvas: HTMLCanvasElement): void {
    const follow = (event: PointerEvent) => {
      // A pointer that moves with no button held has no capture, so it does not steer.
      if (!canvas.hasPointerCapture(event.pointerId)) return;
      // Within 24 pixels of the chair neither side is held, which keeps it from swinging to and
      // fro under the pointer. With the chair at 300, a pointer at 320 steers nowhere and one at
      // 330 steers right.
      const aside = this.pointOf(event).x - this.chairX;
      this.held.left = aside < -24;
      this.held.right = aside > 24;
    };
    canvas.addEventListener('pointerdown', (event) => {
      if (event.button !== 0) return;
      // The capture must come before `follow`, which returns at once without it.
      canvas.setPointerCapture(event.pointerId);
      this.held.push = true;
      follow(event);
    });
    canvas.addEventListener('pointermove', follow);
    // The browser sends this when the button is released and also when the gesture is cancelled,
    // so the keys are let go in both cases.
    canvas.addEventListener('lostpointercapture', () => this.releaseKeys());
  }

  // ── Time ──

  advance(seconds: number): void {
    for (const event of this.engine.update(seconds, this.held)) this.react(event);
  }

  /**
   * Turns one engine event into what the player sees and hears. A kind that no branch names gets
   * the short low beep at the end.
   */
  react(event: RallyEvent): void {
    if (event.kind === 'over') this.finish(115, 0.45, 0.07);
    else if (event.kind === 'department') {
      const { points, seconds } = event;
      // The height 150 also tells `say()` to centre the text in the view.
      this.say(`${departmentName(this.engine.z)}: +${seconds} с, +${points}`, '#a0ffb0', 150, 2);
      playJingle([523, 659, 784, 1047], 0.08);
    } else if (event.kind === 'delivery') {
      this.say(`${inLanguage(['Фикус доставлен!', 'Plant delivered!'])} +${event.points}`, '#a0f080', undefined, 2);
    } else if (event.kind === 'paper') {
      this.say(`+${event.points}`, '#ffffff');
      Og2.beep(990, 0.06, 'square', 0.035);
    } else if (event.kind === 'close') {
      this.say(`${inLanguage(['Впритирку!', 'Close!'])} +${event.points}`, '#ffe070');
      Og2.beep(700, 0.05, 'triangle', 0.05);
    } else if (event.kind === 'clock') {
      this.say(`+${event.seconds} с`, '#ff9a90');
      playJingle([880, 1175], 0.07, 'triangle', 0.06);
    } else if (event.kind === 'coffee') {
      this.say(inLanguage(['Кофе!', 'Coffee!']), '#ffc070');
      playJingle([440, 554, 659, 880], 0.05, 'sawtooth', 0.03);
    } else if (event.kind === 'crash') {
      this.shake = 0.4;
      this.say(inLanguage(complaintOf(event.object)), '#ffffff', undefined, 1.2);
      Og2.beep(95, 0.25, 'sawtooth', 0.07);
      Og2.beep(61, 0.3, 'square', 0.05);
    } else if (event.kind === 'slip') {
      this.shake = 0.15;
      this.say(inLanguage(['Мокро!', 'Wet!']), '#b0e0ff');
      playJingle([620, 520, 430], 0.05, 'triangle', 0.05);
    } else if (event.kind === 'scrape') {
      // The larger value wins, so scraping along a wall does not cut short the longer shake of a
      // crash.
      this.shake = Math.max(this.shake, 0.12);
      Og2.beep(130, 0.07, 'sawtooth', 0.05);
    } else if (event.kind === 'hurry') Og2.beep(1320, 0.06, 'square', 0.04);
    else Og2.beep(170, 0.05, 'triangle', 0.04);
  }

  private say(text: string, colour: string, y = HEIGHT - 175, life = 0.9): void {
    // Texts at height 150 stand in the middle; others start above the chair's last drawn place.
    this.floaters.push({ x: y === 150 ? WIDTH / 2 : this.chairX, y, life, text, colour });
  }

  protected override age(seconds: number): void {
    this.shake = Math.max(0, this.shake - seconds);
    // Holding both sides gives 0, so the view straightens up.
    const steer = Number(this.held.right) - Number(this.held.left);
    // Moves a share of the way towards ±0.12 and slows as it gets there. From 0 with right held, a
    // step of 1/60 s covers 0.133 of the way, to 0.016. The cap of 1 keeps a long step from
    // overshooting.
    this.tilt += (0.12 * steer - this.tilt) * Math.min(1, 8 * seconds);
    ageFloaters(this.floaters, seconds, 24);
    this.updateStatus();
  }

  // ── Drawing ──

  draw(time: number): void {
    const { context, engine } = this;
    if (!context) return;
    // The camera follows 82% of the rider's way aside, so the chair itself moves over the screen
    // by the other 18%: at x = 1 it stands 0.18 × `HALF_ROAD` from the middle.
    const cameraX = engine.x * 0.82;
    const rows = this.bends.look(engine.course, engine.z, cameraX);
    this.chairX = WIDTH / 2 + (engine.x - cameraX) * HALF_ROAD;
    context.save();
    // The trembling fades with the time left: a crash starts at 14 × 0.4 = 5.6 pixels.
    const trembling = this.shake > 0 ? 14 * this.shake : 0;
    // The origin moves to the middle so that turning and scaling pivot there; the later translate
    // moves it back. Two different rates keep the trembling from running along one line.
    context.translate(WIDTH / 2 + trembling * Math.sin(time * 71), HEIGHT / 2 + trembling * Math.sin(time * 97));
    context.rotate(-this.tilt * 0.35);
    // With a lean of 0.12 and 5.6 pixels of trembling this is 1 + 0.074 + 0.037, about 1.11.
    const overscan = 1 + 0.62 * Math.abs(this.tilt) + trembling / 150; // No corner may show.
    context.scale(overscan, overscan);
    context.translate(-WIDTH / 2, -HEIGHT / 2);
    context.fillStyle = mix([0, 0, 0], 1);
    context.fillRect(0, 0, WIDTH, HEIGHT);
    this.drawFloor(rows);
    this.drawObjects(rows, cameraX, time);
    // Stays at 1 once the push is over, which `drawRider` shows as feet drawn in.
    const kick = Math.min(1, engine.sinceKick / 0.34);
    // His clock is slowed below a speed of 6 and is 0 at a standstill, so tie and plant then hold
    // still.
    drawRider(
      context,
      this.chairX,
      HEIGHT - 12,
      this.tilt,
      kick,
      time * Math.min(1, engine.speed / 6),
      engine.hasPlant,
    );
    // What follows is painted outside the leaning view, so the clock and the texts stay upright
    // and do not shake.
    context.restore();
    if (engine.boost > 0) this.drawRush(context, time);
    this.drawPanel(context, time);
    drawFloaters(context, this.floaters, 22);
    this.drawMessage(time);
  }

  /** Each strip shows one pixel: the next, nearer one covers the rest, so that no gap opens when the view leans. */
  drawFloor(rows: readonly FloorRow[]): void {
    const { context } = this;
    if (!context) return;
    for (const { y, t, cx, zRel, world } of rows) {
      const fog = fogAt(zRel);
      const half = HALF_ROAD * t;
      // The floor changes shade every 3 units of the way: 4 falls in band 1 and is light, 7 in
      // band 2 and is dark. Comparing with 0 also works for a negative `world`, where the
      // remainder is -1.
      context.fillStyle = mix(Math.floor(world / 3) % 2 !== 0 ? light : dark, fog);
      context.fillRect(cx - WALL_X * half, y, 2 * WALL_X * half, 2);
      // Half the width of an edge line. The minimum of 1 keeps the lines visible far away.
      const w = Math.max(1, 0.035 * half);
      context.fillStyle = mix(line, fog);
      context.fillRect(cx - half - w, y, 2 * w, 2);
      context.fillRect(cx + half - w, y, 2 * w, 2);
      // The middle line is dashed, 4 units on and 4 off.
      if (Math.floor(world / 4) % 2 === 0) context.fillRect(cx - 0.6 * w, y, 1.2 * w, 2);
    }
  }

  /** Objects and walls together, the farthest first: a bend hides what stands behind it. */
  drawObjects(rows: readonly FloorRow[], cameraX: number, time = 0): void {
    const { context, engine, rowOffset } = this;
    if (!context) return;
    // Needs at least one row.
    const lastRow = rows.at(-1)!.y;
    // Things already hit disappear, except puddles, which stay on the floor. `filter` makes a new
    // array, so sorting it leaves the engine's own list in order.
    const visible = engine.objects
      .filter(({ hit, type, z }) => (!hit || type === 'puddle') && z - engine.z > 0.3 && z - engine.z < 80)
      .sort((one, other) => one.z - other.z);
    // The corridor calls back with a distance, and whatever still waits at or beyond it is painted
    // then. The list ends with the farthest object, so taking from its end goes from far to near;
    // nearer objects wait for a call with a smaller distance.
    this.corridor.draw(context, engine.z, cameraX, (from) => {
      for (let object = visible.at(-1); object && object.z - engine.z >= from; object = visible.at(-1)) {
        visible.pop();
        const zRel = object.z - engine.z;
        // Perspective scale: 1 at distance 0 and a half at `CAMERA_DISTANCE`, shrinking towards
        // the horizon.
        const t = CAMERA_DISTANCE / (zRel + CAMERA_DISTANCE);
        const y = HORIZON + t * SPAN;
        const unit = HALF_ROAD * t;
        // Objects nearer than the last floor row take that row's bend, so the index stays within
        // the rows drawn.
        const bend = rowOffset[Math.min(lastRow, Math.round(y))]!;
        const x = WIDTH / 2 + (bend - cameraX) * unit + engine.objectX(object) * unit;
        drawObject(context, object, x, y, unit, fogAt(zRel), { time, walksTo: engine.walksTo(object) });
      }
    });
  }

  /** Lines of speed, from the coffee. */
  private drawRush(context: CanvasRenderingContext2D, time: number): void {
    context.strokeStyle = 'rgba(255,255,255,0.5)';
    context.lineWidth = 2;
    context.beginPath();
    for (let ray = 0; ray < 26; ray++) {
      // Steps of 2.399 radians, about 137 degrees, scatter the rays evenly around without a
      // visible pattern.
      const angle = ray * 2.399;
      // Each ray runs outwards from 150 to 380 and starts again; the 67 per ray keeps them out of
      // step.
      const start = 150 + ((time * 620 + ray * 67) % 230);
      const [x, y] = [Math.cos(angle) * 1.3, Math.sin(angle)];
      context.moveTo(WIDTH / 2 + x * start, HORIZON + 30 + y * start);
      context.lineTo(WIDTH / 2 + x * (start + 40), HORIZON + 30 + y * (start + 40));
    }
    context.stroke();
  }

  /** The clock above, and how far it is to the next department. */
  private drawPanel(context: CanvasRenderingContext2D, time: number): void {
    const { timeLeft, z } = this.engine;
    const isShort = timeLeft <= 5 && this.mode === 'play';
    context.fillStyle = 'rgba(0,0,0,0.55)';
    context.fillRect(WIDTH / 2 - 60, 8, 120, 40);
    context.font = uiFont(22, 'bold');
    context.textBaseline = 'alphabetic';
    // In the last 5 seconds the digits are red for the first half of every 0.4 s.
    context.fillStyle = isShort && time % 0.4 < 0.2 ? '#ff5040' : '#ffffff';
    centred(context, timeLeft.toFixed(1), WIDTH / 2, 29);
    context.fillStyle = '#405060';
    context.fillRect(WIDTH / 2 - 52, 37, 104, 5);
    context.fillStyle = '#50e080';
    // The bar fills within one department and starts again at its end: halfway through, 52 of the
    // 104 pixels are green.
    context.fillRect(WIDTH / 2 - 52, 37, (104 * (z % departmentLength)) / departmentLength, 5);
  }

  protected override summary(): TextPair {
    const metres = Math.floor(this.engine.z);
    return [`Проехали ${metres} м`, `You rode ${metres} m`];
  }

  protected override message(): Message | undefined {
    if (this.mode === 'ready') {
      return {
        title: entry.title,
        lines: [
          ['Держите пробел или ↑, чтобы отталкиваться.', 'Hold Space or ↑ to push off.'],
          ['До следующего отдела надо успеть, пока есть время.', 'Reach the next department before time runs out.'],
          ['Часы дают секунды, кофе скорость, бумаги очки.', 'Clocks give seconds, coffee speed, papers points.'],
        ],
        button: ['Поехали', 'Ride'],
      };
    }
    return super.message();
  }
}

/**
 * Also takes a crash without an object, which gets the general exclamation.
 */
function complaintOf(object: RallyObject | undefined): TextPair {
  if (object?.type === 'colleague') return ['Осторожнее!', 'Watch out!'];
  return object?.type === 'plant' ? ['Фикус!', 'The plant!'] : ['Бах!', 'Crash!'];
}

export const rallyApp = new RallyApp();

declare global {
  interface Window {
    rallyApp?: RallyApp;
  }
}
window.rallyApp = rallyApp;
