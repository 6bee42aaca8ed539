/*
 * Runs a game of paddle, balls and bricks, floor by floor, with gameState as the switch between
 * its phases. A new game or a next floor goes through build, which lays the bricks and ends in
 * serve, where a ball waits in the state ready until triggerAction sends it off. Each frame moves
 * the paddle, balls, lasers and capsules in that order, and only then asks whether the floor is
 * clear or the last ball is gone. Steel bricks are those with endless hits, and the tests for a
 * cleared floor rest on that.
 */
import { flag, number, oneOf, orNone, record, whole } from '#lib/saved-state.ts';
import { inLanguage, type TextPair } from '#shell/texts.ts';
import type { Message } from '../../kit/game-message.ts';
import { count, duration, things, within } from '../../kit/kinds.ts';
import { OfficeGame, type Point } from '../frame/office-game.ts';
import { colours, levels } from './levels.ts';
import { paintBrickwen } from './paint.ts';
import { type Ball, type Brick, ballRadius, type Capsule, capsuleWeights, field } from './things.ts';

const normalWidth = 60;
const wideWidth = 92;
const fastest = 6;
/** With so few bricks left, and none hit for so many frames, the caretaker throws in a laser. */
const lastBricks = 4;
const patience = 700;
/** Frames for which a roof stays up without walls. */
const roofTime = 330;

const place = { x: number, y: number };
const size = { w: number, h: number };
/**
 * Bounces off the paddle stay within 6, so 12 each way leaves room for any ball in play.
 */
const pace = within(-2 * fastest, 2 * fastest);
/**
 * Empty hits are allowed for steel and turned back into endless ones by laidOut. The bounds of
 * lives match the limit of six in take.
 */
const round = {
  lives: whole(1, 6),
  level: whole(1, levels.length),
  paddle: record({ ...place, ...size, laserTimer: duration, wideTimer: duration }),
  balls: things({ ...place, vx: pace, vy: pace }),
  bricks: things({ ...place, ...size, color: oneOf(...Object.values(colours)), hits: orNone(count), isHard: flag }),
  drops: things({ ...place, ...size, vy: number, type: oneOf(...capsuleWeights.map(([type]) => type)) }),
  lasers: things(place),
  chain: count,
  idle: count,
};

export class AppOgBrickwen extends OfficeGame<'left' | 'right'> {
  lives = 3;
  level = 1;
  paddle = { x: 130, y: 355, w: normalWidth, h: 10, laserTimer: 0, wideTimer: 0 };
  balls: Ball[] = [];
  bricks: Brick[] = [];
  drops: Capsule[] = [];
  lasers: Point[] = [];
  /** Frames since the last wall fell. */
  private withoutWalls = 0;
  /** Bricks broken since the ball was last on the paddle. */
  private chain = 0;
  /** Frames since a brick was hit: a ball must not fly between two steel bricks for ever. */
  private idle = 0;

  constructor() {
    super({
      id: 'brickwen',
      ...field,
      sparks: [8, 0.6, 1.4, 26],
      status: {
        'brickwen-score': ['Очки', 'Score'],
        'brickwen-high': ['Рекорд', 'Best'],
        'brickwen-lives': undefined,
      },
      keys: { arrowleft: 'left', a: 'left', arrowright: 'right', d: 'right' },
      canPause: true,
      round,
    });
  }

  /** No record can tell that steel never breaks. */
  protected override laidOut(): void {
    // Only empty hits are filled in, so counts such as 1 or 2 stay. Left at null, steel would
    // break at the first blow, since null less one is -1.
    for (const brick of this.bricks) brick.hits ??= Number.POSITIVE_INFINITY;
  }

  protected newGame(): void {
    this.lives = 3;
    this.level = 1;
    // The width is set back before serve runs, or a paddle still wide from the last round would be
    // moved 16 to the right.
    Object.assign(this.paddle, { x: 130, w: normalWidth });
    this.build();
  }

  private build(): void {
    // Floors count from 1, the plans from 0.
    const plan = levels[this.level - 1]!;
    this.bricks = plan.flatMap((line, row) =>
      [...line].flatMap((letter, column) => {
        const color = colours[letter];
        // A letter without a colour leaves a gap in the wall.
        if (!color) return [];
        const hits = letter === 'X' ? Number.POSITIVE_INFINITY : letter === '#' ? 2 : 1;
        // Columns are 30 apart and bricks 28 wide, rows 14 apart and bricks 12 high, so gaps of 2
        // remain: column 3 in row 2 lies at 101, 64. isHard is stored because hits runs down and
        // the points are given at the end.
        return [{ x: 11 + 30 * column, y: 36 + 14 * row, w: 28, h: 12, color, hits, isHard: hits > 1 }];
      }),
    );
    this.serve();
  }

  /** A ball waits on the paddle. */
  private serve(): void {
    const { paddle } = this;
    // The centre stays where it was: a paddle 92 wide at 100 becomes one 60 wide at 116, both
    // centred on 146.
    Object.assign(paddle, { x: paddle.x + (paddle.w - normalWidth) / 2, w: normalWidth, laserTimer: 0, wideTimer: 0 });
    // Reads x after the paddle has shrunk, so the ball sits in the middle and just touches the
    // top.
    this.balls = [{ x: paddle.x + normalWidth / 2, y: paddle.y - ballRadius, vx: 0, vy: 0 }];
    this.drops = [];
    this.lasers = [];
    this.chain = this.idle = 0;
    this.gameState = 'ready';
  }

  nextLevel(): void {
    // Raised first, because build reads the level. There must be a next floor, which holds since
    // clearLevel sets levelclear only below the last one.
    this.level++;
    this.build();
    this.updateHUD();
  }

  override triggerAction(): void {
    if (this.gameState === 'ready') {
      this.gameState = 'playing';
      const [first] = this.balls;
      // Up and to the right at about 2.7. The first touch of the paddle brings it to the pace of
      // the floor.
      if (first) Object.assign(first, { vx: 1.4, vy: -2.3 });
      this.sndPaddle();
    } else if (this.gameState === 'playing') {
      if (this.paddle.laserTimer > 0) this.fireLasers();
    } else if (this.gameState === 'levelclear') this.nextLevel();
    else super.triggerAction();
  }

  fireLasers(): void {
    // Shots come in pairs, so with six in the air one more pair may follow, which makes eight at
    // most.
    if (this.lasers.length > 6) return;
    const { x, y, w } = this.paddle;
    this.lasers.push({ x: x + 5, y }, { x: x + w - 5, y });
    this.playTone(1400, 0.07, 'sawtooth', 0.04);
  }

  sndPaddle(): void {
    this.playTone(330, 0.05);
  }

  // ── One frame ──

  advance(): void {
    this.update();
  }

  /**
   * The paddle also moves while a ball waits and after the end. The rest of the frame is for play
   * alone.
   */
  update(): void {
    this.movePaddle();
    this.withoutWalls = this.gameState === 'victory' ? this.withoutWalls + 1 : 0;
    // The count passes this number once in each victory, so the roof falls a single time.
    if (this.withoutWalls === roofTime) this.dropRoof();
    if (this.gameState === 'ready') {
      const [first] = this.balls;
      // A waiting ball goes along with the paddle.
      if (first) first.x = this.paddle.x + this.paddle.w / 2;
    }
    if (this.gameState !== 'playing') return;
    for (const ball of this.balls) this.moveBall(ball);
    this.wait();
    this.balls = this.balls.filter(({ y }) => y < field.height + ballRadius);
    this.moveLasers();
    // Capsules are caught before lives are counted, so an extra life taken in the frame of the
    // last loss still helps.
    this.moveDrops();
    // Steel does not count. A cleared floor is tested first, so if the last brick breaks as the
    // last ball leaves, no life is lost.
    if (!this.bricks.some(({ hits }) => Number.isFinite(hits))) this.clearLevel();
    else if (this.balls.length === 0) this.loseBall();
  }

  private movePaddle(): void {
    const { paddle, keys } = this;
    const width = paddle.wideTimer > 0 ? wideWidth : normalWidth;
    // The width changes by 2 a frame and x by half of that, so the paddle grows around its centre:
    // 60 to 92 takes 16 frames. The difference is even, so it ends exactly on the target.
    const growth = Math.sign(width - paddle.w) * 2;
    paddle.w += growth;
    paddle.x += (Number(keys.right) - Number(keys.left)) * 5.2 - growth / 2;
    paddle.x = Math.min(field.width - paddle.w, Math.max(0, paddle.x));
    // Outside play the timers stand still.
    if (this.gameState !== 'playing') return;
    paddle.wideTimer = Math.max(0, paddle.wideTimer - 1);
    paddle.laserTimer = Math.max(0, paddle.laserTimer - 1);
  }

  override onMouseMove({ x }: Point): void {
    if (this.gameState !== 'playing' && this.gameState !== 'ready') return;
    // The middle of the paddle goes to the mouse, held back so that neither end leaves the field.
    this.paddle.x = Math.min(field.width - this.paddle.w, Math.max(0, x - this.paddle.w / 2));
  }

  override onCanvasClick(): void {
    this.triggerAction();
  }

  private moveBall(ball: Ball): void {
    // Each step is at most 2 pixels at the speed the frame began with: a speed of 5 gives three
    // steps of 1.67. Larger leaps would carry the ball deep into a brick and blur which side it
    // met.
    const steps = Math.ceil(Math.hypot(ball.vx, ball.vy) / 2);
    for (let step = 0; step < steps; step++) {
      ball.x += ball.vx / steps;
      ball.y += ball.vy / steps;
      this.meetWalls(ball);
      this.meetPaddle(ball);
      // Searched anew at each step, since a blow may have removed a brick. Only the first match is
      // hit, even where two bricks touch the ball.
      const brick = this.bricks.find(
        ({ x, y, w, h }) =>
          ball.x > x - ballRadius &&
          ball.x < x + w + ballRadius &&
          ball.y > y - ballRadius &&
          ball.y < y + h + ballRadius,
      );
      if (brick) this.bounceOff(ball, brick);
    }
  }

  /** Nothing was hit for a while: what can end that? */
  private wait(): void {
    // A brick that breaks sets this back. Blows on steel, or a first blow on a hard brick, let it
    // run on.
    this.idle++;
    if (this.idle === patience && this.bricks.filter(({ hits }) => Number.isFinite(hits)).length <= lastBricks) {
      // The capsule starts at least 20 from either wall: the largest x is the width less 36, and
      // it is 16 wide.
      this.drops.push({ x: 20 + this.random() * (field.width - 56), y: 0, w: 16, h: 10, vy: 1.1, type: 'L' });
    }
    if (this.idle < 1200) return;
    this.idle = 0;
    // Turning by 0.4 radians, about 23 degrees, breaks a path that repeats itself and keeps the
    // speed.
    for (const ball of this.balls) turn(ball, 0.4);
  }

  private meetWalls(ball: Ball): void {
    // The direction is set, not flipped, so a ball still beyond the edge at the next step is not
    // sent back out. There is no wall at the bottom.
    if (ball.x < ballRadius) ball.vx = Math.abs(ball.vx);
    else if (ball.x > field.width - ballRadius) ball.vx = -Math.abs(ball.vx);
    if (ball.y < ballRadius) ball.vy = Math.abs(ball.vy);
  }

  /** Where it meets the paddle decides where it goes. */
  private meetPaddle(ball: Ball): void {
    const { x, y, w, h } = this.paddle;
    const isOn = ball.y > y - ballRadius && ball.y < y + h && ball.x > x - ballRadius && ball.x < x + w + ballRadius;
    // A ball on its way up passes, so one that still overlaps the paddle does not bounce twice.
    if (!isOn || ball.vy < 0) return;
    // Each touch adds 2 percent, but never leaves the ball under the pace of the floor or over 6.
    const speed = Math.min(fastest, Math.max(this.pace, Math.hypot(ball.vx, ball.vy) * 1.02));
    // The middle sends the ball straight up, the ends about 60 degrees aside. At three quarters of
    // the width the angle is 0.25 * 2.1 = 0.525, so half the speed goes sideways.
    const angle = ((ball.x - x) / w - 0.5) * 2.1;
    ball.vx = Math.sin(angle) * speed;
    ball.vy = -Math.cos(angle) * speed;
    this.chain = 0;
    this.sndPaddle();
  }

  /** How fast a ball is on this floor, at least. */
  private get pace(): number {
    // Floor 1 has 3.2, floor 5 has 3.88.
    return 3.2 + 0.17 * (this.level - 1);
  }

  private bounceOff(ball: Ball, brick: Brick): void {
    // Both distances are measured in half sizes of the brick with the ball added, so they run from
    // -1 to 1 and can be compared although the brick is wider than high. The larger one names the
    // side that was met, and the ball is sent away from it.
    const across = (ball.x - brick.x - brick.w / 2) / (brick.w / 2 + ballRadius);
    const down = (ball.y - brick.y - brick.h / 2) / (brick.h / 2 + ballRadius);
    if (Math.abs(across) > Math.abs(down)) ball.vx = Math.sign(across) * Math.abs(ball.vx);
    else ball.vy = Math.sign(down) * Math.abs(ball.vy);
    if (Math.abs(ball.vy) < 0.5) turn(ball, 0.3); // Else it would go to and fro for minutes.
    this.hit(brick);
  }

  private hit(brick: Brick): void {
    // Endless less one is still endless, so steel takes this path without a case of its own.
    brick.hits--;
    if (brick.hits > 0) {
      this.playTone(Number.isFinite(brick.hits) ? 620 : 900, 0.05, 'triangle', 0.08);
      return;
    }
    this.idle = 0;
    this.bricks.splice(this.bricks.indexOf(brick), 1);
    this.createDebris(brick.x, brick.y, brick.color);
    this.maybeSpawnDrop(brick.x, brick.y);
    // Counted before the points: the first brick of a chain brings 10, the third 14. From the
    // twentieth on it stays at 48, or 63 for a hard one.
    this.chain = Math.min(20, this.chain + 1);
    this.playTone(440 + 30 * this.chain, 0.06);
    this.addScore((brick.isHard ? 25 : 10) + 2 * (this.chain - 1));
  }

  private addScore(points: number): void {
    this.score += points;
    this.saveHighScore();
    this.updateHUD();
  }

  // ── Capsules and lasers ──

  maybeSpawnDrop(x: number, y: number): void {
    if (this.random() > 0.28) return;
    const draw = this.random();
    let sum = 0;
    // The weights are added up until they reach the draw, so a heavier kind takes a wider share. W
    // steps in if the sum ends below the draw.
    const drawn = capsuleWeights.find(([, weight]) => draw <= (sum += weight));
    this.drops.push({ x: x + 10, y, w: 16, h: 10, vy: 1.1, type: drawn?.[0] ?? 'W' });
  }

  private moveDrops(): void {
    const { paddle } = this;
    this.drops = this.drops.filter((drop) => {
      drop.y += drop.vy;
      const isCaught =
        drop.y + drop.h > paddle.y &&
        drop.y < paddle.y + paddle.h &&
        drop.x + drop.w > paddle.x &&
        drop.x < paddle.x + paddle.w;
      // This may change the paddle, the lives or the balls, but not drops, which is being filtered
      // here.
      if (isCaught) this.take(drop);
      return !isCaught && drop.y < field.height;
    });
  }

  private take({ type, x, y }: Capsule): void {
    const { paddle } = this;
    const name = {
      L: ['ЛАЗЕР!', 'LASER!'],
      M: ['ТРИ МЯЧА!', 'THREE BALLS!'],
      W: ['ШИРЕ!', 'WIDER!'],
      S: ['ТИШЕ!', 'SLOWER!'],
      '+': ['+1 ЖИЗНЬ!', '+1 LIFE!'],
    } as const;
    // The timers are set, not added up: a second capsule only starts the time again.
    if (type === 'L') paddle.laserTimer = 600;
    else if (type === 'W') paddle.wideTimer = 900;
    else if (type === '+') this.lives = Math.min(6, this.lives + 1);
    else if (type === 'S') for (const ball of this.balls) setSpeed(ball, this.pace * 0.8);
    else {
      const [ball] = this.balls;
      for (const angle of [-0.5, 0.5]) {
        // Nine balls are the limit, so with eight in play only one is added. If the last ball has
        // just gone, there is none to copy.
        if (!ball || this.balls.length >= 9) break;
        // A copy, since turn changes the ball it is given.
        const other = { ...ball };
        turn(other, angle);
        this.balls.push(other);
      }
    }
    this.createFloatingText(inLanguage(name[type]), x + 8, y - 6, '#ffe060');
    this.playTones([523, 659, 784], 0.05);
    this.addScore(15);
  }

  private moveLasers(): void {
    this.lasers = this.lasers.filter((laser) => {
      // A shot is 8 long and moves 6 a frame, less than a brick is high, so it cannot skip one. It
      // ends at the first brick it meets, steel too.
      laser.y -= 6;
      const brick = this.bricks.find(
        ({ x, y, w, h }) => laser.x > x && laser.x < x + w && laser.y < y + h && laser.y + 8 > y,
      );
      if (brick) this.hit(brick);
      return !brick && laser.y > -8;
    });
  }

  createDebris(x: number, y: number, color: string): void {
    for (let piece = 0; piece < 8; piece++) {
      this.particles.push({
        x: x + 20 * this.random(),
        y: y + 10 * this.random(),
        vx: (this.random() - 0.5) * 2.2,
        vy: (this.random() - 0.5) * 2.2,
        color,
        life: 26 + Math.floor(this.random() * 12),
      });
    }
  }

  // ── Ends ──

  get hasRoof(): boolean {
    // False from the very frame in which dropRoof runs.
    return this.withoutWalls < roofTime;
  }

  /** Frames since the roof has come loose. */
  get roofFall(): number {
    // Below zero until then: -330 when the count starts, 0 when the roof comes loose.
    return this.withoutWalls - roofTime;
  }

  private dropRoof(): void {
    this.shaking = 70;
    this.playNoise(300, 1.4, 0.5);
    this.playNoise(900, 0.8, 0.3);
    for (let tile = 0; tile < 220; tile++) {
      this.particles.push({
        x: this.random() * field.width,
        y: -this.random() * 260,
        vx: this.random() - 0.5,
        vy: 2 + this.random() * 2,
        color: ['#b85038', '#d07050', '#8c3c2c', '#a0a8b0'][tile % 4]!,
        life: 150,
      });
    }
  }

  private loseBall(): void {
    this.lives--;
    this.shaking = 14;
    this.playNoise(500, 0.4);
    this.playTones([330, 262, 196], 0.1);
    // With a life left, serve also takes away capsules, lasers and the wide paddle.
    if (this.lives > 0) this.serve();
    else this.finish('gameover');
    this.updateHUD();
  }

  private clearLevel(): void {
    // Floor 1 brings 120, floor 3 brings 160.
    this.addScore(100 + 20 * this.level);
    this.playTones([523, 659, 784, 1047]);
    this.finish(this.level < levels.length ? 'levelclear' : 'victory');
  }

  protected override summary(): TextPair {
    return [`Этаж ${this.level} из ${levels.length}`, `Floor ${this.level} of ${levels.length}`];
  }

  protected override message(): Message | undefined {
    if (this.gameState === 'levelclear') {
      return {
        title: [`Этаж ${this.level} свободен`, `Floor ${this.level} is open`],
        figure: String(this.score),
        lines: [remarks[this.level % remarks.length]!],
        button: ['Выше', 'Higher'],
      };
    }
    if (this.gameState === 'victory') {
      return {
        title: ['Стен больше нет', 'No walls are left'],
        figure: String(this.score),
        lines: [
          this.hasRoof
            ? ['Крыша пока держится.', 'The roof holds, so far.']
            : ['Крыша больше не держится.', 'The roof no longer does.'],
        ],
        button: ['Построить заново', 'Build them again'],
      };
    }
    // A waiting ball needs no message over the field.
    return this.gameState === 'ready' ? undefined : super.message();
  }

  protected paint(context: CanvasRenderingContext2D): void {
    paintBrickwen(context, this);
  }

  protected hud() {
    return {
      'brickwen-score': this.score,
      'brickwen-high': this.best,
      'brickwen-lives': '♥'.repeat(Math.max(0, this.lives)),
    };
  }
}

const remarks = [
  ['Отделы наконец познакомились.', 'The departments have met at last.'],
  ['Сквозняк согласован.', 'The breeze has been approved.'],
  ['Проектировщик просил передать, что так и задумано.', 'The architect says that this was the plan.'],
] as const satisfies readonly TextPair[];

function turn(ball: Ball, angle: number): void {
  // Both values are kept before either is written, since the second line needs the old vx. The
  // speed stays the same.
  const { vx, vy } = ball;
  ball.vx = vx * Math.cos(angle) - vy * Math.sin(angle);
  ball.vy = vx * Math.sin(angle) + vy * Math.cos(angle);
}

function setSpeed(ball: Ball, speed: number): void {
  // A ball at rest has length 0. The 1 avoids a division by zero, and such a ball stays at rest.
  const factor = speed / (Math.hypot(ball.vx, ball.vy) || 1);
  ball.vx *= factor;
  ball.vy *= factor;
}

export const game = new AppOgBrickwen();
