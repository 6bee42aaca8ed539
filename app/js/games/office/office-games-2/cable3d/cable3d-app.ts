/*
 * Connects the cable game's engine to the screen: it turns keys and clicks into turns, time into
 * steps, and the results of steps into sounds, floating texts and sparks. Time gathers in
 * tickClock until a step is due, and draw uses what is left over to glide the camera between the
 * last two positions. The heading is kept apart from the engine's direction, so that a quarter
 * turn can be shown as a smooth swing.
 */
import { inLanguage, type TextPair } from '#shell/texts.ts';
import type { Message } from '../../kit/game-message.ts';
import { ageFloaters, ageParticles, drawFloaters, type Floater, flyFrom, type Particle } from '../frame/effects.ts';
import { playJingle } from '../frame/jingle.ts';
import { OfficeGame } from '../frame/office-game.ts';
import { Og2 } from '../frame/og2.ts';
import { Og2Cable3dEngine, round, type StepResult } from './engine.ts';
import { entry } from './entry.ts';
import { drawPlan } from './plan.ts';
import { View3d } from './view3d.ts';

export { drawIcon } from './picture.ts';

const size = { width: 560, height: 400 };

class Cable3dApp extends OfficeGame<'ready' | 'playing' | 'over', 'left' | 'right'> {
  readonly engine = new Og2Cable3dEngine();
  /** The camera's, in radians; it follows the cable's. */
  heading = 0;
  /**
   * Grows and shrinks by quarter turns without wrapping, unlike the engine's direction.
   */
  targetHeading = 0;
  /** Milliseconds gathered towards the next step. */
  tickClock = 0;
  view: View3d | null = null;
  particles: Particle[] = [];
  floaters: Floater[] = [];
  /**
   * The level last shown to the player; showGain compares it with the engine's to notice a new
   * one.
   */
  private level = 1;

  constructor() {
    super({
      id: 'cable3d',
      title: entry.title,
      ...size,
      frameCap: 0.1,
      ticksPerSecond: 1000,
      modes: { first: 'ready', playing: 'playing', over: 'over' },
      roles: { arrowleft: 'left', a: 'left', arrowright: 'right', d: 'right' },
      round,
      cells: { length: ['Длина', 'Length'], level: ['Уровень', 'Level'] },
    });
  }

  protected cellTexts() {
    return { length: this.engine.snake.length, level: this.engine.level };
  }

  protected newGame(): void {
    this.engine.restart();
    this.heading = this.targetHeading = this.tickClock = 0;
    this.level = 1;
    this.particles = [];
    this.floaters = [];
    if (this.context) this.view = new View3d(this.context);
  }

  protected override laidOut(): void {
    // Takes level and heading from the engine at once, so no swing and no level notice appear for
    // something that already held.
    this.level = this.engine.level;
    this.heading = this.targetHeading = (this.engine.direction * Math.PI) / 2;
  }

  // ── Steering ──

  protected override press(side: 'left' | 'right'): void {
    this.steer(side);
  }

  steer(side: 'left' | 'right'): void {
    // Turns outside of play are dropped; otherwise they would wait in the engine's queue.
    if (this.mode === 'playing') this.engine.turn(side === 'left' ? -1 : 1);
  }

  protected override pointer(canvas: HTMLCanvasElement): void {
    canvas.addEventListener('pointerdown', (event) => {
      // The left half of the picture turns left, the right half right.
      this.steer(this.pointOf(event).x < size.width / 2 ? 'left' : 'right');
    });
  }

  // ── Time ──

  /** In milliseconds. */
  advance(milliseconds: number): void {
    this.tickClock += milliseconds;
    // The mode is checked before each step because a crash may end the game in the middle of the
    // loop. The step length is read anew too, since a letter can raise the level.
    while (this.mode === 'playing' && this.tickClock >= this.engine.tickMs) {
      this.tickClock -= this.engine.tickMs;
      this.applyStep(this.engine.step());
      // An obstacle ahead costs half a step in advance: at 290 milliseconds the player has 145
      // left to turn aside.
      if (this.engine.isStartled) this.tickClock += this.engine.tickMs / 2;
    }
  }

  applyStep({ turned, kind }: StepResult): void {
    // Added to the old target instead of computed from the direction: a right turn from 3 to 0
    // goes on from 3π/2 to 2π and doesn't swing back three quarters.
    if (turned) this.targetHeading += (turned * Math.PI) / 2;
    if (kind === 'letter') {
      Og2.beep(880, 0.07, 'square');
      this.showGain('#ffffff');
    } else if (kind === 'coffee') {
      Og2.beep(1180, 0.05, 'triangle');
      Og2.beep(1480, 0.09, 'triangle');
      this.showGain('#ffd890');
    } else if (kind === 'crash') {
      this.throwSparks();
      this.finish(110, 0.35, 0.07);
    }
    if (kind) this.updateStatus();
  }

  private showGain(colour: string): void {
    const { lastPoints, level } = this.engine;
    const middle = size.width / 2;
    this.floaters.push({ x: middle, y: 190, life: 0.9, text: `+${lastPoints}`, colour });
    // What follows happens only with the first gain after a change of level.
    if (level === this.level) return;
    this.level = level;
    const text: TextPair = [`Уровень ${level}: привезли мебель`, `Level ${level}: furniture has arrived`];
    this.floaters.push({ x: middle, y: 120, life: 2, text: inLanguage(text), colour: '#a0ffb0' });
    playJingle([523, 659, 784], 0.08);
  }

  private throwSparks(): void {
    const [head] = this.engine.snake;
    const place = head && this.view?.project(head.x, 0.3, head.z);
    // If there is no place on the screen for the head, the loop doesn't run and no sparks fly.
    for (let count = 0; place && count < 40; count++) {
      this.particles.push(flyFrom(place.x, place.y, { speed: [60, 240], lift: 120, life: [0.4, 0.6] }));
    }
  }

  protected override age(seconds: number): void {
    ageParticles(this.particles, seconds, 500);
    ageFloaters(this.floaters, seconds, 30);
  }

  // ── Drawing ──

  draw(time: number, seconds: number): void {
    // Covers a share of the remaining angle, 15 percent in a frame of 1/60 second. The limit of 1
    // keeps a frame longer than 1/9 second from overshooting.
    this.heading += (this.targetHeading - this.heading) * Math.min(1, seconds * 9);
    const { context, view, engine } = this;
    if (!context || !view) return;
    // Outside of play it is 1, so the camera stands at the head's final cell.
    const fraction = this.mode === 'playing' ? Math.min(1, this.tickClock / engine.tickMs) : 1;
    const [head] = engine.snake as [{ x: number; z: number }];
    const before = engine.prevSnake[0] ?? head;
    // Halfway through a step from z 4 to z 5 the camera is at 4.5. After a blocked step both
    // positions are the same, so it stands still.
    view.place(before.x + (head.x - before.x) * fraction, before.z + (head.z - before.z) * fraction, this.heading);
    view.draw(engine, fraction, time);
    if (engine.isShort) {
      context.fillStyle = `rgba(4, 4, 20, ${time % 2.6 < 0.08 ? 0.35 : 0.84})`; // Now and then a lamp tries once more.
      context.fillRect(0, 0, size.width, size.height);
    }
    // Painted after the darkness, as are the plan and the texts, so that they stay bright when the
    // lights are out.
    for (const { x, y, life } of this.particles) {
      context.fillStyle = life > 0.4 ? '#fff8c0' : '#ffa030';
      context.fillRect(x - 1.5, y - 1.5, 3, 3);
    }
    drawPlan(context, engine, this.heading, time);
    drawFloaters(context, this.floaters, 22);
    this.drawMessage(time);
  }

  protected override summary(): TextPair {
    const { snake, level } = this.engine;
    return [`Длина ${snake.length}, уровень ${level}`, `Length ${snake.length}, level ${level}`];
  }

  protected override message(): Message | undefined {
    const message = super.message();
    // Running into a wall or furniture keeps the usual message; this one is for a cable that met
    // itself.
    if (message && this.engine.isShort) {
      return {
        ...message,
        title: ['Кабель включён сам в себя', 'The cable is plugged into itself'],
        lines: [['Свет погас на всём этаже.', 'The lights are out on the whole floor.'], ...message.lines],
      };
    }
    if (this.mode !== 'ready') return message;
    return {
      title: entry.title,
      lines: [
        ['Соберите срочные письма, не врезаясь ни во что.', 'Collect urgent letters without running into anything.'],
        [
          'Стрелки поворачивают кабель. План справа вверху.',
          'The arrows turn the cable. The plan is at the upper right.',
        ],
        ['Кофе сматывает часть кабеля, но быстро остывает.', 'Coffee winds up some of the cable, but soon gets cold.'],
      ],
      button: ['Включить', 'Plug in'],
    };
  }
}

export const cable3dApp = new Cable3dApp();

declare global {
  interface Window {
    cable3dApp?: Cable3dApp;
  }
}
// Makes the running game reachable from outside the module, under the name declared above.
window.cable3dApp = cable3dApp;
