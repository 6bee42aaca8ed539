/*
 * Joins the rules of a game with tray, ball and folders to the window, sounds and pictures of its
 * disc. Keys and pointer move the tray in the engine, `advance` lets the engine run and turns the
 * events it returns into sounds, flying bits and rising texts, and `draw` paints the engine's
 * state with those effects on top. The engine holds the round itself; the particles and floaters
 * here are only for show. One instance is made on loading and shared.
 */
import { inLanguage, type TextPair } from '#shell/texts.ts';
import { centred, type Message, uiFont } from '../../kit/game-message.ts';
import { ageFloaters, ageParticles, drawFloaters, type Floater, type Particle } from '../frame/effects.ts';
import { playJingle } from '../frame/jingle.ts';
import { OfficeGame } from '../frame/office-game.ts';
import { Og2 } from '../frame/og2.ts';
import { type ArchiveEvent, type BonusType, Og2ArchiveEngine, round } from './engine.ts';
import { entry } from './entry.ts';
import { drawBall, drawBonus, drawFolder, drawRoom, drawTimers, drawTray, rowColour } from './paint.ts';

export { drawIcon } from './picture.ts';

interface Paper extends Particle {
  color: string;
}

const bonusNames: Readonly<Record<BonusType, TextPair>> = {
  wide: ['Широкий лоток', 'Wide tray'],
  slow: ['Перерыв', 'Break'],
  life: ['Ещё попытка', 'One more try'],
  multi: ['Под копирку', 'Carbon copies'],
};

class ArchiveApp extends OfficeGame<'play' | 'paused' | 'cleared' | 'over', 'left' | 'right'> {
  readonly engine = new Og2ArchiveEngine();
  particles: Paper[] = [];
  floaters: Floater[] = [];

  constructor() {
    super({
      id: 'archive',
      title: entry.title,
      width: 480,
      height: 400,
      modes: { first: 'play', playing: 'play', paused: 'paused', cleared: 'cleared', over: 'over' },
      roles: { arrowleft: 'left', a: 'left', arrowright: 'right', d: 'right' },
      round,
      cells: { lives: ['Попытки', 'Tries left'], level: ['Стеллаж', 'Rack'] },
    });
  }

  protected cellTexts() {
    // Never shows less than none, whatever the engine counts down to.
    return { lives: Math.max(0, this.engine.lives), level: this.engine.level };
  }

  /**
   * The engine is reset rather than replaced, so effects of the old round have to be emptied here
   * as well.
   */
  protected newGame(): void {
    this.engine.reset();
    this.particles = [];
    this.floaters = [];
  }

  protected override nextLevel(): void {
    this.engine.nextLevel();
  }

  protected override act(): void {
    // Silent when the engine reports that nothing was thrown.
    if (this.engine.launch()) Og2.beep(520, 0.05, 'square');
  }

  protected override pointer(canvas: HTMLCanvasElement): void {
    const { signal } = this.life;
    const isPlaying = () => this.mode === 'play' && !Og2.isBossShown(this.winId);
    const follow = (event: PointerEvent) => {
      const point = this.pointOf(event);
      // Held keys are reported before the question whether the pointer means to steer, so that the
      // answer can take them into account.
      if (this.held.left || this.held.right) this.pointerWill.keysSteer();
      if (isPlaying() && this.pointerWill.means(point)) this.engine.setPaddleX(point.x);
    };
    // Also beside the window, so that the tray does not lag behind a quick hand.
    document.addEventListener('pointermove', (event) => !this.isLeftAlone() && follow(event), { signal });
    // The press is reported first, then the tray goes to the pointer, and only then is the ball
    // thrown, from the new place. Any button moves the tray, but only the main one throws.
    canvas.addEventListener('pointerdown', (event) => {
      this.pointerWill.pressed();
      follow(event);
      if (event.button === 0) this.act();
    });
  }

  // ── Time ──

  advance(seconds: number): void {
    const { engine, held } = this;
    // Both keys held cancel out to 0, and the tray stays.
    const direction = Number(held.right) - Number(held.left);
    // 440 pixels a second whatever the frame rate: a frame of 0.05 seconds moves the tray by 22.
    // It moves before the update, so that the ball meets it where it now is.
    if (direction) engine.setPaddleX(engine.paddle.x + direction * 440 * seconds);
    const events = engine.update(seconds);
    for (const event of events) this.react(event);
    if (events.length > 0) this.updateStatus();
  }

  /**
   * The last branch takes every event not named above it as a cleared rack, so a new kind of event
   * needs its own branch before it.
   */
  private react(event: ArchiveEvent): void {
    if (event === 'wall') Og2.beep(290, 0.03, 'triangle', 0.03);
    else if (event === 'paddle') Og2.beep(390, 0.05, 'triangle', 0.06);
    else if (event === 'hit') Og2.beep(240, 0.06, 'square', 0.03);
    else if (event === 'broken') this.showBroken();
    else if (event === 'bonus') this.showBonus();
    else if (event === 'lifeLost') playJingle([330, 262, 196], 0.11, 'triangle', 0.07);
    else if (event === 'gameOver') this.finish(110, 0.5, 0.07);
    else {
      this.mode = 'cleared';
      this.settling = 0.6;
      playJingle([523, 659, 784, 1047], 0.09);
    }
  }

  /** Of several folders destroyed in one frame, the last one stands for all. */
  private showBroken(): void {
    const { lastBroken, lastPoints, streak } = this.engine;
    if (!lastBroken) return;
    const { x, y, row } = lastBroken;
    // Eight bits fly out along the folder's width, sideways by up to 60 pixels a second either way
    // and upwards by up to 80.
    for (let count = 0; count < 8; count++) {
      const vx = (Math.random() - 0.5) * 120;
      const vy = -Math.random() * 80;
      this.particles.push({ x: x + Math.random() * 44, y: y + 9, vx, vy, life: 0.7, color: rowColour(row) });
    }
    // Ten points or fewer raise no text.
    if (lastPoints > 10) {
      this.floaters.push({ x: x + 22, y: y + 12, life: 0.7, text: `+${lastPoints}`, colour: '#fff2a8' });
    }
    // Each folder in a streak sounds a semitone higher: a streak of 3 gives about 523 Hz. From 12
    // on it stays an octave up, at 880.
    Og2.beep(440 * 2 ** (Math.min(streak, 12) / 12), 0.06, 'square', 0.035);
  }

  private showBonus(): void {
    const { lastBonus, paddle } = this.engine;
    if (!lastBonus) return;
    const text = inLanguage(bonusNames[lastBonus]);
    // Rises from just above the tray.
    this.floaters.push({ x: paddle.x, y: paddle.y - 14, life: 1.1, text, colour: '#fff' });
    playJingle([784, 1175], 0.06, 'triangle', 0.06);
  }

  protected override age(seconds: number): void {
    ageParticles(this.particles, seconds, 260);
    ageFloaters(this.floaters, seconds, 34);
  }

  // ── Drawing ──

  draw(time: number): void {
    const { context, engine } = this;
    if (!context) return;
    drawRoom(context, engine.width, engine.height);
    // Destroyed folders stay in the engine's list and are told apart by `alive`.
    for (const folder of engine.bricks) if (folder.alive) drawFolder(context, folder);
    for (const bonus of engine.bonuses) drawBonus(context, bonus, time);
    drawTray(context, engine.paddle);
    for (const ball of engine.balls) drawBall(context, ball);
    for (const { x, y, life, color } of this.particles) {
      // Fades with the 0.7 seconds a bit is born with: at 0.35 left it is half clear. A canvas
      // ignores a negative alpha and would keep the one before, hence the floor of 0.
      context.globalAlpha = Math.max(0, life / 0.7);
      context.fillStyle = color;
      context.fillRect(x, y, 4, 4);
    }
    // Otherwise the timers and texts that follow would be as faint as the last bit.
    context.globalAlpha = 1;
    drawTimers(context, engine.wideTimer, engine.slowTimer);
    drawFloaters(context, this.floaters);
    // Shown as long as at least one ball waits on the tray.
    if (this.mode === 'play' && engine.balls.some(({ stuck }) => stuck)) this.drawHint(context, time);
    this.drawMessage(time);
  }

  private drawHint(context: CanvasRenderingContext2D, time: number): void {
    // Blinks: 0.8 seconds on, 0.4 off.
    if (time % 1.2 > 0.8) return;
    context.font = uiFont(11);
    context.textBaseline = 'alphabetic';
    context.fillStyle = '#c8ccd8';
    const text: TextPair = ['Пробел или щелчок: бросить мяч', 'Space or a click: throw the ball'];
    centred(context, inLanguage(text), this.engine.width / 2, this.engine.height - 70);
  }

  protected override summary(): TextPair {
    return [`Стеллаж ${this.engine.level}`, `Rack ${this.engine.level}`];
  }

  protected override message(): Message | undefined {
    // Only a cleared rack has words of its own; the other modes keep those of the frame.
    if (this.mode !== 'cleared') return super.message();
    const { level, score } = this.engine;
    return {
      title: [`Стеллаж ${level} разобран`, `Rack ${level} is cleared`],
      figure: String(score),
      lines: [[`Премия за стеллаж: ${100 * level}`, `Bonus for the rack: ${100 * level}`]],
      button: ['Следующий стеллаж', 'Next rack'],
    };
  }
}

/**
 * The test of begun rounds finds the game by this name, made of its id and `App`.
 */
export const archiveApp = new ArchiveApp();

declare global {
  interface Window {
    archiveApp?: ArchiveApp;
  }
}
window.archiveApp = archiveApp;
