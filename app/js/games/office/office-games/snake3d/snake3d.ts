/*
 * Runs a snake game on a square board of cells that is shown at a slant. press() only notes the
 * wished turns, advance() waits until a step is due, and step() moves the snake, eats and detects
 * collisions. Eating a floppy disk leads through eat() to digest(), which brings new food, treats,
 * levels and obstacles. Between steps paint() works out how much of the last one has passed, so
 * the picture glides while the rules go from cell to cell.
 */
import { pick } from '#lib/random.ts';
import { flag, number, oneOf, orNone, whole, wholeRecord } from '#lib/saved-state.ts';
import type { TextPair } from '#shell/texts.ts';
import type { Message } from '../../kit/game-message.ts';
import { count, row, things, within } from '../../kit/kinds.ts';
import type { Arrow } from '../frame/cursor.ts';
import { type GameState, OfficeGame, type Point } from '../frame/office-game.ts';
import { paintSnake } from './paint.ts';

/** What a meal brings: points, and how much the snake grows. */
const meals = {
  floppy: { points: 10, growth: 1 },
  disc: { points: 40, growth: 1 },
  coffee: { points: 20, growth: -3 },
} as const;
type FoodKind = keyof typeof meals;
export interface Food extends Point {
  kind: FoodKind;
  /** Steps until it is gone; floppy disks stay. */
  steps: number;
}

/**
 * Directions are compared by identity, so `dir` and `nextDir` must hold these very objects and not
 * copies.
 */
const directions: Record<Arrow, Point> = {
  left: { x: -1, y: 0 },
  right: { x: 1, y: 0 },
  up: { x: 0, y: -1 },
  down: { x: 0, y: 1 },
};
const isAt =
  ({ x, y }: Point) =>
  (other: Point) =>
    other.x === x && other.y === y;
const mealsALevel = 5;

const gridSize = 14;
const cell = { x: whole(0, gridSize - 1), y: whole(0, gridSize - 1) };
const way = wholeRecord({ x: whole(-1, 1), y: whole(-1, 1) });
/**
 * The shape and ranges of a saved round. The speed limits are those that digest() keeps to.
 */
const round = {
  snake: row(cell),
  lastTail: wholeRecord(cell),
  dir: way,
  nextDir: way,
  foods: things({ ...cell, kind: oneOf(...Object.keys(meals)), steps: orNone(count) }),
  obstacles: things(cell),
  level: whole(1, 1_000_000),
  speed: within(105, 280),
  lastStepTime: number,
  eaten: count,
  isStartled: flag,
  growth: count,
};

export class AppOgSnake3d extends OfficeGame<Arrow> {
  readonly gridSize = gridSize;
  readonly tileW = 22;
  readonly tileH = 12;
  readonly originX = 180;
  readonly originY = 85;
  snake: Point[] = [];
  dir: Point = directions.right;
  nextDir: Point = directions.right;
  foods: Food[] = [];
  obstacles: Point[] = [];
  level = 1;
  speed = 280;
  lastStepTime = 0;
  /** Where the tail was before the last step: the picture glides from there. */
  lastTail: Point = { x: 2, y: 7 };
  /** What the head is just reaching. */
  swallowed: Food | null = null;
  eaten = 0;
  /** Something is in the way: half a step is left to turn aside. */
  isStartled = false;
  /** A second turn pressed within one step. */
  private turnAfter: Point | undefined;
  /**
   * Parts still to be added, one a step; below zero, parts still to be taken off.
   */
  private growth = 0;

  constructor() {
    super({
      id: 'snake3d',
      width: 360,
      height: 290,
      sparks: [8, 0.6, 1.5, 26],
      status: {
        'snake3d-score': ['Очки', 'Score'],
        'snake3d-level': ['Уровень', 'Level'],
        'snake3d-length': ['Длина', 'Length'],
        'snake3d-high': ['Рекорд', 'Best'],
      },
      keys: {
        arrowleft: 'left',
        a: 'left',
        arrowright: 'right',
        d: 'right',
        arrowup: 'up',
        w: 'up',
        arrowdown: 'down',
        s: 'down',
      },
      gate: 0,
      canPause: true,
      round,
    });
  }

  /** No record can tell that a floppy disk stays for ever, nor that one direction is the same as another. */
  protected override laidOut(): void {
    // Puts the shared objects back in place of equal copies. Otherwise press() would see two
    // different directions and take every first turn for a second one. Anything that is not one of
    // the four becomes right.
    const known = (wanted: Point) => Object.values(directions).find(isAt(wanted)) ?? directions.right;
    this.dir = known(this.dir);
    this.nextDir = known(this.nextDir);
    // Without this a missing count would fall to -1 at the next step, and the disk would vanish.
    for (const food of this.foods) food.steps ??= Number.POSITIVE_INFINITY;
  }

  protected newGame(): void {
    this.level = 1;
    this.speed = 280;
    this.dir = this.nextDir = directions.right;
    this.turnAfter = undefined;
    this.snake = [5, 4, 3].map((x) => ({ x, y: 7 }));
    this.lastTail = { x: 2, y: 7 };
    this.foods = [];
    this.obstacles = [];
    this.swallowed = null;
    this.isStartled = false;
    this.growth = this.eaten = 0;
    // Needs the snake and the emptied lists above, because findRoom() reads them to tell which
    // cells are taken.
    this.spawnFood('floppy');
    this.lastStepTime = performance.now();
  }

  override triggerAction(): void {
    super.triggerAction();
    // Counts from the latest frame, so the first step comes a full interval after the start.
    this.lastStepTime = this.lastFrameTime;
  }

  protected override goOn(rest: number): void {
    // Shifts the step clock by `rest`, so that this time does not count towards the next step.
    this.lastStepTime += rest;
  }

  override readonly handleMouseDown = (): void => {}; // A snake is led by keys alone.

  protected override press(control: Arrow): void {
    const wanted = directions[control];
    // A turn changes between sideways and up or down. Going straight on and going straight back
    // are both no turn, which rules out reversing.
    const isTurn = (from: Point) => (from.x === 0) !== (wanted.x === 0);
    const [head, neck] = this.snake as [Point, Point];
    // Startled, it looks where it could not go: what was straight back still is.
    if (this.isStartled && isAt(neck)({ x: head.x + wanted.x, y: head.y + wanted.y })) return;
    // With one turn waiting, the next is judged against that one and kept for the step after. A
    // third press replaces the second.
    if (this.nextDir !== this.dir) {
      if (isTurn(this.nextDir)) this.turnAfter = wanted;
    } else if (isTurn(this.dir)) this.nextDir = wanted;
  }

  advance(now: number): void {
    if (this.gameState !== 'playing' || now - this.lastStepTime < this.speed) return;
    this.lastStepTime = now;
    this.step();
    // Makes half the interval count as passed: at a speed of 280 the next try comes after 140
    // milliseconds.
    if (this.isStartled) this.lastStepTime -= this.speed / 2;
  }

  step(): void {
    this.dir = this.nextDir;
    this.nextDir = this.turnAfter ?? this.nextDir;
    this.turnAfter = undefined;
    this.swallowed = null;
    const head = { x: this.snake[0]!.x + this.dir.x, y: this.snake[0]!.y + this.dir.y };
    // Unless the snake is growing, its last cell becomes free in this very step, and the head may
    // move into it.
    const body = this.growth > 0 ? this.snake : this.snake.slice(0, -1); // The tail makes room.
    if (!this.isOnDesk(head) || body.some(isAt(head)) || this.obstacles.some(isAt(head))) {
      // The first blocked step only startles: the snake stays put and the treats lose no time. A
      // second one in a row ends the round, while a successful step clears the warning.
      if (this.isStartled) this.crash();
      else this.isStartled = true;
      return;
    }
    this.isStartled = false;
    this.snake.unshift(head);
    if (this.growth > 0) this.growth--;
    else this.lastTail = this.snake.pop()!;
    // Coffee takes off up to three parts at once, in the step after it was eaten: 10 become 7, but
    // 4 become only 3. What cannot be taken is dropped by the next line.
    for (; this.growth < 0 && this.snake.length > 3; this.growth++) this.lastTail = this.snake.pop()!;
    this.growth = Math.max(0, this.growth);
    const food = this.foods.find(isAt(head));
    if (food) this.eat(food);
    // Counts every food down and drops what has run out. A floppy disk's infinity stays infinite.
    this.foods = this.foods.filter((one) => --one.steps > 0);
  }

  private isOnDesk({ x, y }: Point): boolean {
    return x >= 0 && y >= 0 && x < this.gridSize && y < this.gridSize;
  }

  private crash(): void {
    // The head is still on its last free cell, because a blocked step never moves it.
    const { x, y } = this.placeOf(this.snake[0]!);
    this.createSparks(x, y - 8, '#ff6040');
    this.createSparks(x, y - 8, '#ffe060');
    this.shaking = 18;
    this.playNoise(600, 0.4, 0.3);
    this.playTones([330, 247, 165], 0.12, 'sawtooth', 0.05);
    this.finish('gameover');
  }

  private eat(food: Food): void {
    const { points, growth } = meals[food.kind];
    const { x, y } = this.placeOf(food);
    // Worked out before digest() can raise the level, so the fifth floppy disk of level 1 still
    // brings 10. A disc at level 3 brings 120.
    const gain = points * this.level;
    this.foods.splice(this.foods.indexOf(food), 1);
    // Kept until the next step, so that paintSnake() can show it while the head arrives.
    this.swallowed = food;
    this.growth += growth;
    this.score += gain;
    this.createSparks(x, y - 6, food.kind === 'coffee' ? '#d0a070' : '#80d0ff');
    this.createFloatingText(`+${gain}`, x, y - 14, '#ffff60');
    this.playTones(food.kind === 'floppy' ? [440, 660] : [660, 880, 1320], 0.05);
    if (food.kind === 'floppy') this.digest();
    this.saveHighScore();
    this.updateHUD();
  }

  /** Each floppy disk brings the next one; some bring a treat, and some a harder level. */
  private digest(): void {
    this.eaten++;
    this.spawnFood('floppy');
    // Every third floppy disk brings a treat. Coffee comes only at odd counts such as 3, 9 or 15,
    // and only for a snake longer than 8; otherwise it is a disc.
    if (this.eaten % 3 === 0) this.spawnFood(this.snake.length > 8 && this.eaten % 2 ? 'coffee' : 'disc');
    if (this.eaten % mealsALevel !== 0) return;
    this.level++;
    // Milliseconds per step: 260 at level 2, 120 at level 9, and 105 from level 10 on.
    this.speed = Math.max(105, 280 - 20 * (this.level - 1));
    for (let count = 0; count < 2; count++) this.spawnObstacle();
    this.announce([`УРОВЕНЬ ${this.level}`, `LEVEL ${this.level}`]);
    this.playTones([523, 659, 784, 1047], 0.07);
  }

  spawnFood(kind: FoodKind): void {
    const place = this.findRoom(0);
    // With no free cell left, nothing is added.
    if (place) this.foods.push({ kind, ...place, steps: kind === 'floppy' ? Number.POSITIVE_INFINITY : 40 });
  }

  /** Never right in front of the snake, nor where it would close a corner. */
  private spawnObstacle(): void {
    const place = this.findRoom(1);
    if (place) this.obstacles.push(place);
  }

  private findRoom(margin: number): Point | undefined {
    // With a margin of 0 any free cell will do. A margin of 1 keeps off the outermost cells, away
    // from the neighbours of other obstacles, diagonals included, and at least five cells from the
    // head: for a head at (5, 7), (8, 8) is too near and (8, 9) is not.
    const taken = [...this.snake, ...this.foods, ...this.obstacles];
    const free: Point[] = [];
    const { gridSize } = this;
    const [head] = this.snake;
    for (let y = margin; y < gridSize - margin; y++) {
      for (let x = margin; x < gridSize - margin; x++) {
        const isNear = margin > 0 && Math.abs(head!.x - x) + Math.abs(head!.y - y) < 5;
        const reach = (other: Point) => Math.max(Math.abs(other.x - x), Math.abs(other.y - y)) <= margin;
        if (!isNear && !taken.some(isAt({ x, y })) && !(margin > 0 && this.obstacles.some(reach))) free.push({ x, y });
      }
    }
    return free.length > 0 ? pick(this.random, free) : undefined;
  }

  protected override summary(): TextPair {
    const { level, snake } = this;
    return [`Длина ${snake.length}, уровень ${level}`, `Length ${snake.length}, level ${level}`];
  }

  protected override message(): Message | undefined {
    const message = super.message();
    if (!message) return undefined;
    const start: TextPair = ['Пробел: начать', 'Space: start'];
    const again: TextPair = ['Пробел: ещё раз', 'Space: play again'];
    const buttons: Partial<Record<GameState, TextPair>> = { ready: start, gameover: again };
    // The hint about the space bar moves from the text to the button, so its line is taken out
    // here; lines are matched by their Russian wording.
    const lines = message.lines.filter(([russian]) => russian !== start[0]);
    return { ...message, lines, button: buttons[this.gameState] ?? message.button, isKeyOnly: true };
  }

  /** The middle of a cell on the canvas. */
  placeOf({ x, y }: Point): Point {
    // The extra 1 moves from the upper corner to the middle of the tile: cell (5, 7) lies at (158,
    // 163).
    return { x: this.originX + ((x - y) * this.tileW) / 2, y: this.originY + ((x + y + 1) * this.tileH) / 2 };
  }

  protected paint(context: CanvasRenderingContext2D): void {
    const share =
      this.gameState === 'ready' || this.isStartled
        ? 1
        : Math.min(1, (this.lastFrameTime - this.lastStepTime) / this.speed);
    // A step time later than the frame time would give a negative share and draw the snake behind
    // its starting cells.
    paintSnake(context, this, Math.max(0, share));
  }

  protected hud() {
    return {
      'snake3d-score': this.score,
      'snake3d-level': this.level,
      'snake3d-length': this.snake.length,
      'snake3d-high': this.best,
    };
  }
}

export const game = new AppOgSnake3d();
