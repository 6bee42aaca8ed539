import { pick, type Random } from '#lib/random.ts';
import { flag, oneOf, orNone, whole, wholeRecord } from '#lib/saved-state.ts';
import { count, row, things } from '../../kit/kinds.ts';

/** A cell of the floor: `x` to the right, `z` ahead of one who looks from the door. */
export interface Cell {
  x: number;
  z: number;
}

export const furnitureKinds = ['desk', 'cabinet', 'plant', 'carton', 'cooler', 'copier'] as const;
export interface Furniture extends Cell {
  kind: (typeof furnitureKinds)[number];
  /** The level that brought it. */
  level: number;
}

export interface StepResult {
  /** −1 after a turn to the left, +1 to the right. */
  turned: -1 | 0 | 1;
  kind?: 'letter' | 'coffee' | 'crash';
}

/** Ahead, to the right, back, to the left. */
export const directions = [
  [0, 1],
  [1, 0],
  [0, -1],
  [-1, 0],
] as const;

export const floorSize = 16;
const lettersALevel = 5;
const startLength = 4;
const startFurniture: readonly Omit<Furniture, 'level'>[] = [
  { x: 3, z: 4, kind: 'desk' },
  { x: 12, z: 4, kind: 'desk' },
  { x: 3, z: 11, kind: 'cabinet' },
  { x: 12, z: 11, kind: 'plant' },
];
/** Coffee gets cold after so many steps. */
const coffeeSteps = 45;

const cell = { x: whole(0, floorSize - 1), z: whole(0, floorSize - 1) };
export const round = {
  snake: row(cell),
  prevSnake: row(cell),
  direction: whole(0, 3),
  score: count,
  level: whole(1, 1_000_000),
  furniture: things({ ...cell, kind: oneOf(...furnitureKinds), level: count }),
  letter: wholeRecord(cell),
  coffee: orNone(wholeRecord({ ...cell, stepsLeft: count })),
  letters: count,
  isStartled: flag,
  growth: count,
};

const isAt = (one: Cell | null, x: number, z: number) => one !== null && one.x === x && one.z === z;

export class Og2Cable3dEngine {
  readonly random: Random;
  snake: Cell[] = [];
  /** The cells before the last step. */
  prevSnake: Cell[] = [];
  /** Index into `directions`. */
  direction = 0;
  score = 0;
  level = 1;
  state: 'playing' | 'over' = 'playing';
  furniture: Furniture[] = [];
  letter: Cell = { x: 0, z: 0 };
  coffee: (Cell & { stepsLeft: number }) | null = null;
  letters = 0;
  /** What the last letter or coffee gave. */
  lastPoints = 0;
  /** Something is in the way: half a step is left to turn aside. */
  isStartled = false;
  /** The cable was plugged into itself. */
  isShort = false;
  private growth = 0;
  private turns: (-1 | 1)[] = [];

  constructor(random: Random = Math.random) {
    this.random = random;
    this.restart();
  }

  get tickMs(): number {
    return Math.max(125, 290 - 20 * (this.level - 1));
  }

  restart(): void {
    this.snake = Array.from({ length: startLength }, (_, index) => ({ x: 8, z: startLength - index }));
    this.prevSnake = this.snake;
    this.direction = this.score = this.letters = this.growth = 0;
    this.level = 1;
    this.state = 'playing';
    this.isStartled = this.isShort = false;
    this.furniture = startFurniture.map((piece) => ({ ...piece, level: 1 }));
    this.coffee = null;
    this.turns = [];
    this.letter = { x: 8, z: 9 };
  }

  /** Made at the next step; a second one waits for the step after it. */
  turn(side: -1 | 1): void {
    if (this.turns.length < 2) this.turns.push(side);
  }

  step(): StepResult {
    if (this.state === 'over') return { turned: 0 };
    const turned = this.turns.shift() ?? 0;
    this.direction = (this.direction + turned + 4) % 4;
    const [dx, dz] = directions[this.direction]!;
    const [head] = this.snake as [Cell];
    const next = { x: head.x + dx, z: head.z + dz };
    if (this.isBlocked(next.x, next.z)) {
      this.prevSnake = this.snake;
      if (!this.isStartled) {
        this.isStartled = true;
        return { turned };
      }
      this.state = 'over';
      this.isShort = this.snake.some((cell) => isAt(cell, next.x, next.z));
      return { turned, kind: 'crash' };
    }
    this.isStartled = false;
    this.prevSnake = this.snake;
    this.snake = [next, ...this.snake];
    if (this.growth > 0) this.growth--;
    else this.snake.pop();
    const kind = this.pickUp(next);
    if (this.coffee && --this.coffee.stepsLeft <= 0) this.coffee = null;
    return kind ? { turned, kind } : { turned };
  }

  /** The end of the cable moves on in the same step, unless the cable grows. */
  isBlocked(x: number, z: number): boolean {
    if (x < 0 || z < 0 || x >= floorSize || z >= floorSize) return true;
    const staying = this.growth > 0 ? this.snake.length : this.snake.length - 1;
    for (let index = 0; index < staying; index++) if (isAt(this.snake[index]!, x, z)) return true;
    return this.furniture.some((piece) => isAt(piece, x, z));
  }

  private pickUp({ x, z }: Cell): 'letter' | 'coffee' | undefined {
    if (isAt(this.letter, x, z)) {
      this.gain(10 * this.level);
      this.growth += 2;
      this.letters++;
      if (this.letters % lettersALevel === 0) this.levelUp();
      this.letter = this.freeCell(2) ?? this.letter;
      if (this.letters % 3 === 0 && !this.coffee) this.brewCoffee();
      return 'letter';
    }
    if (!isAt(this.coffee, x, z)) return undefined;
    this.gain(25 * this.level);
    this.coffee = null;
    this.snake.length = Math.max(startLength, this.snake.length - 3); // A rest: some of the cable is wound up.
    this.growth = 0;
    return 'coffee';
  }

  private gain(points: number): void {
    this.lastPoints = points;
    this.score += points;
  }

  private brewCoffee(): void {
    const cell = this.freeCell(3);
    if (cell) this.coffee = { ...cell, stepsLeft: coffeeSteps };
  }

  /** Faster, and more furniture is brought in, never so close together that nobody gets through. */
  private levelUp(): void {
    this.level++;
    for (let piece = 0; piece < 2; piece++) {
      const cell = this.freeCell(4, (x, z) => !this.furniture.some((one) => isNear(one, x, z, 1)));
      if (cell) this.furniture.push({ ...cell, kind: pick(this.random, furnitureKinds), level: this.level });
    }
  }

  /** A free cell at least so far from the head, and not in a corner, where nothing could turn. */
  private freeCell(distance: number, suits: (x: number, z: number) => boolean = () => true): Cell | undefined {
    const cells: Cell[] = [];
    const [head] = this.snake as [Cell];
    for (let z = 1; z < floorSize - 1; z++) {
      for (let x = 1; x < floorSize - 1; x++) {
        const isTaken = isAt(this.letter, x, z) || isAt(this.coffee, x, z) || this.snake.some((one) => isAt(one, x, z));
        if (isTaken || this.isBlocked(x, z) || isNear(head, x, z, distance - 1) || !suits(x, z)) continue;
        cells.push({ x, z });
      }
    }
    return cells.length > 0 ? pick(this.random, cells) : undefined;
  }
}

const isNear = (one: Cell, x: number, z: number, reach: number) =>
  Math.max(Math.abs(one.x - x), Math.abs(one.z - z)) <= reach;
