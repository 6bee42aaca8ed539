/*
 * Puts the lift engine into a window: it passes keys and pointer on as controls, turns the
 * engine's events into sounds, floating texts and flying specks, and draws the corridor. `advance`
 * steps the rules, `age` moves what is only for the eye (camera, doors, specks, floaters), and
 * `draw` paints both without changing them. Things keep world positions, and the camera's x is
 * subtracted when they are drawn. A finished floor switches the mode to 'won', and the next level
 * starts with its decoration cleared.
 */
import { inLanguage, type TextPair } from '#shell/texts.ts';
import type { Message } from '../../kit/game-message.ts';
import { ageFloaters, ageParticles, drawFloaters, type Floater, type Particle } from '../frame/effects.ts';
import { playJingle } from '../frame/jingle.ts';
import { OfficeGame } from '../frame/office-game.ts';
import { Og2 } from '../frame/og2.ts';
import { type LiftEvent, Og2LiftEngine, round } from './engine.ts';
import { entry } from './entry.ts';
import { drawLift, drawRoom, drawTimerBar } from './scene.ts';
import { drawBox, drawChair, drawCoffee, drawPuddle, drawShelf, drawWorker, FLOOR_Y, HEIGHT, WIDTH } from './things.ts';

export { drawIcon } from './picture.ts';

interface Speck extends Particle {
  colour: string;
}

class LiftApp extends OfficeGame<'ready' | 'play' | 'paused' | 'won' | 'lost', 'left' | 'right' | 'jump'> {
  readonly engine = new Og2LiftEngine();
  floaters: Floater[] = [];
  /** The world's x at the left edge of the screen. */
  camera = 0;
  private specks: Speck[] = [];
  /** How far the lift's doors stand open, from 0 to 1. */
  private doors = 0;
  /**
   * The last whole second seen by the countdown, at most 5.
   */
  private lastTick = 0;

  constructor() {
    super({
      id: 'lift',
      title: entry.title,
      width: WIDTH,
      height: HEIGHT,
      frameCap: 0.033,
      modes: { first: 'ready', playing: 'play', paused: 'paused', cleared: 'won', over: 'lost' },
      roles: { arrowleft: 'left', a: 'left', arrowright: 'right', d: 'right', arrowup: 'jump', w: 'jump' },
      round,
      cells: { floor: ['Этаж', 'Floor'] },
    });
  }

  /**
   * Counts down from 18 at level 1 to 1 at level 18 and stays there for later levels.
   */
  private get floor(): number {
    return 19 - Math.min(18, this.engine.level);
  }

  protected cellTexts() {
    return { floor: this.floor };
  }

  protected newGame(): void {
    this.engine.restart();
    this.enterFloor();
  }

  protected override nextLevel(): void {
    this.engine.nextLevel();
    this.enterFloor();
  }

  protected override laidOut(): void {
    // A full second makes the camera's share min(1, 7) = 1, so it jumps to its target instead of
    // gliding there.
    this.age(1); // The view is there at once.
  }

  private enterFloor(): void {
    this.floaters = [];
    this.specks = [];
    this.camera = this.doors = 0;
    this.lastTick = 5;
  }

  // ── Hands ──

  /** While one runs, Space jumps. */
  override role(key: string) {
    // In the other modes the base class decides what Space means.
    return key === ' ' && this.mode === 'play' ? 'jump' : super.role(key);
  }

  override onKeyDown(event: KeyboardEvent): void {
    // A new press isn't a repeat and goes through, as do the repeats of a jump already held.
    if (event.key === ' ' && event.repeat && !this.held.jump) {
      event.preventDefault(); // Still held from the press that has begun the game.
    } else super.onKeyDown(event);
  }

  override onKeyUp(event: KeyboardEvent): void {
    // `role` ties Space to the jump only in 'play', so a release in another mode is handled here,
    // lest the jump stay held.
    if (event.key === ' ') this.held.jump = false;
    super.onKeyUp(event);
  }

  /** While the button is held, the worker runs to the pointer, and jumps when it is above his head. */
  protected override pointer(canvas: HTMLCanvasElement): void {
    const follow = (event: PointerEvent) => {
      // Moves without a pressed button have no capture and must not steer.
      if (!canvas.hasPointerCapture(event.pointerId)) return;
      const { x, y } = this.pointOf(event);
      const { player } = this.engine;
      const aside = x - (player.x - this.camera);
      // Within 16 pixels either side he stands still; otherwise he would keep running back and
      // forth across the pointer.
      this.held.left = aside < -16;
      this.held.right = aside > 16;
      // For a standing worker 40 high, the pointer must be more than 54 above the floor line. A
      // `buttons` value over 1 means that a button other than the main one is held, which also
      // jumps.
      this.held.jump = y < FLOOR_Y + Math.min(0, player.y) - player.h - 14 || event.buttons > 1;
    };
    canvas.addEventListener('pointerdown', (event) => {
      canvas.setPointerCapture(event.pointerId);
      follow(event);
    });
    canvas.addEventListener('pointermove', follow);
    // Comes after a normal release and after a cancelled touch alike, so no direction stays held.
    canvas.addEventListener('lostpointercapture', () => this.releaseKeys());
  }

  // ── Time ──

  advance(seconds: number): void {
    const { engine, held } = this;
    engine.controls = { left: held.left, right: held.right, jump: held.jump };
    const events = engine.update(seconds);
    for (const event of events) this.react(event);
    if (events.length > 0) this.updateStatus();
    const second = Math.ceil(engine.remaining);
    // Beeps when a new whole second begins below 5: at 4, 3, 2 and 1, in alternating pitch. A loss
    // of several seconds gives one beep, and coffee can make a second sound again.
    if (second < this.lastTick && engine.state === 'playing') Og2.beep(second % 2 ? 980 : 820, 0.04, 'square', 0.03);
    this.lastTick = Math.min(5, second);
  }

  private react(event: LiftEvent): void {
    const { player } = this.engine;
    // The chain ends in an `else` that stands for 'chairHit'; a new event needs its own branch
    // before it.
    if (event === 'timeUp') this.finish(110, 0.5, 0.07);
    else if (event === 'finish') this.leave();
    else if (event === 'jump') Og2.beep(430, 0.06, 'triangle', 0.05);
    else if (event === 'land') this.scatter('#d8d4c8', 5, 40);
    else if (event === 'coffee') {
      this.say('+50, +1,5 с', '#ffe070');
      playJingle([784, 1047], 0.05, 'triangle', 0.05);
    } else if (event === 'stomp') {
      this.say('+50', '#a0ffb0');
      this.scatter('#2c2f36', 12, 160);
      playJingle([330, 494], 0.05, 'square', 0.04);
    } else if (event === 'puddle') {
      this.say('−2 с', '#a8d8ff');
      this.scatter('#8cc0ee', 14, 120);
      playJingle([520, 390, 300], 0.05, 'triangle', 0.05);
    } else {
      this.say('−3 с', '#ff8a7a');
      this.scatter('#2c2f36', 12, 160);
      Og2.beep(95, 0.22, 'sawtooth', 0.07);
    }
    if (event === 'jump' && player.vx !== 0) this.scatter('#d8d4c8', 3, 40);
  }

  private leave(): void {
    this.mode = 'won';
    this.settling = 1.1;
    // The score runs on over the floors and is handed in after each; `submitScore` keeps it only
    // if it beats the best.
    Og2.submitScore('lift', this.engine.score);
    playJingle([988, 784, 0, 523, 659, 784], 0.1, 'triangle', 0.06);
  }

  private say(text: string, colour: string): void {
    const { x, y, h } = this.engine.player;
    // A world position, 8 above the head; `draw` takes off the camera.
    this.floaters.push({ x, y: FLOOR_Y + y - h - 8, life: 0.9, text, colour });
  }

  private scatter(colour: string, count: number, speed: number): void {
    const { x, y } = this.engine.player;
    for (let speck = 0; speck < count; speck++) {
      const vx = (Math.random() - 0.5) * 2 * speed;
      this.specks.push({ x, y: FLOOR_Y + y - 2, vx, vy: -Math.random() * speed, life: 0.4, colour });
    }
  }

  protected override age(seconds: number): void {
    const { player, length, liftX } = this.engine;
    ageFloaters(this.floaters, seconds, 28);
    ageParticles(this.specks, seconds, 420);
    // Keeps the worker about a third from the left and looks 0.22 seconds ahead of his run: at
    // full speed some 52 pixels.
    const ahead = player.x - WIDTH * 0.32 + player.vx * 0.22;
    const target = Math.min(length - WIDTH, Math.max(0, ahead));
    // Covers a share of the remaining way, about 12% in a sixtieth of a second. The limit of 1
    // keeps a long step from overshooting.
    this.camera += (target - this.camera) * Math.min(1, 7 * seconds);
    const isNear = this.mode !== 'won' && liftX - player.x < 260;
    // The doors open in about 0.4 seconds when the worker comes within 260, and close in about 0.6
    // once he is in.
    this.doors = Math.min(1, Math.max(0, this.doors + (isNear ? 2.4 : -1.8) * seconds));
  }

  // ── Drawing ──

  draw(time: number): void {
    const { context, engine } = this;
    if (!context) return;
    const { player, timeLimit, remaining, liftX, level } = engine;
    // Rounded once and used for everything in the world, so that things don't shift by a pixel
    // against each other.
    const camera = Math.round(this.camera);
    // Coffee can lift the remaining time above the limit; without the bound, `gone` would turn
    // negative.
    drawRoom(context, { camera, level, gone: 1 - Math.min(1, remaining / timeLimit), liftX });
    const isIn = this.mode === 'won';
    const showWorker = () => drawWorker(context, player, player.x - camera, time);
    // Once the floor is won, `drawLift` receives the drawing of the worker as a function, and he
    // isn't drawn again in front of the furniture.
    drawLift(context, liftX - camera, this.doors, this.floor, time, isIn ? showWorker : undefined);
    for (const shelf of engine.shelves) drawShelf(context, shelf, shelf.x - camera);
    for (const puddle of engine.puddles) drawPuddle(context, puddle, puddle.x - camera);
    for (const box of engine.boxes) drawBox(context, box, box.x - camera);
    for (const coffee of engine.coffees) drawCoffee(context, coffee, coffee.x - camera, time);
    for (const chair of engine.chairs) drawChair(context, chair, chair.x - camera, time);
    if (!isIn) showWorker();
    for (const { x, y, life, colour } of this.specks) {
      // Specks start with 0.4 seconds of life and fade over the last third of a second.
      context.globalAlpha = Math.min(1, Math.max(0, life * 3));
      context.fillStyle = colour;
      context.fillRect(x - camera - 2, y - 2, 4, 4);
    }
    // Without this, the texts that follow would take on the last speck's transparency.
    context.globalAlpha = 1;
    const left = remaining.toFixed(1);
    const text: TextPair = [`ДО КОНЦА РАБОЧЕГО ДНЯ ${left.replace('.', ',')} с`, `THE WORKING DAY ENDS IN ${left} s`];
    drawTimerBar(context, remaining / timeLimit, inLanguage(text));
    drawFloaters(
      context,
      this.floaters.map((floater) => ({ ...floater, x: floater.x - camera })),
      11,
    );
    if (this.mode === 'lost') {
      context.fillStyle = 'rgba(10,10,40,0.45)'; // The lights go out.
      context.fillRect(0, 0, WIDTH, HEIGHT);
    }
    this.drawMessage(time);
  }

  protected override summary(): TextPair {
    return [`До первого этажа: ${this.floor - 1}`, `Floors left: ${this.floor - 1}`];
  }

  protected override message(): Message | undefined {
    const { score, lastBonus, level } = this.engine;
    if (this.mode === 'ready') {
      return {
        title: entry.title,
        lines: [
          ['Успейте к лифту до конца рабочего дня.', 'Reach the lift before the working day ends.'],
          ['Стрелки: бег. Пробел: прыжок, чем дольше, тем выше.', 'Arrows run. Space jumps: the longer, the higher.'],
          ['На кресло можно прыгнуть сверху. Кофе добавляет время.', 'Jump onto chairs from above. Coffee adds time.'],
          ['Лужи и столкновения время отнимают.', 'Puddles and collisions cost time.'],
        ],
        button: ['Бежать', 'Run'],
      };
    }
    if (this.mode === 'won') {
      const isOut = level >= 18;
      // The number of the floor below: 17 after level 1.
      const next = 18 - level;
      return {
        title: isOut
          ? ['Первый этаж: свобода!', 'The first floor: freedom!']
          : ['Лифт едет вниз', 'The lift goes down'],
        figure: String(score),
        lines: [[`За этаж и остаток времени: +${lastBonus}`, `For the floor and the time left: +${lastBonus}`]],
        button: isOut ? ['Вернуться за зонтом', 'Back for the umbrella'] : [`Этаж ${next}`, `Floor ${next}`],
      };
    }
    const message = super.message();
    // The base class supplies the message; only the title of a lost game is replaced.
    if (this.mode !== 'lost' || !message) return message;
    return { ...message, title: ['Рабочий день окончен. Лифт ушёл', 'The working day is over. The lift has gone'] };
  }
}

/**
 * The one instance, shared by the launcher's entry and `window.liftApp`.
 */
export const liftApp = new LiftApp();

declare global {
  interface Window {
    liftApp?: LiftApp;
  }
}
window.liftApp = liftApp;
