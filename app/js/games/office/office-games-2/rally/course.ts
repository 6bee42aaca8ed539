import { between, pick, type Random } from '#lib/random.ts';
import { flag, number, oneOf, putState, record, type State, takeState } from '#lib/saved-state.ts';
import { count, duration, things, within } from '../../kit/kinds.ts';

export type ObjectType = 'paper' | 'clock' | 'coffee' | 'puddle' | 'carton' | 'plant' | 'cart' | 'colleague';

export interface RallyObject {
  type: ObjectType;
  /** Metres along the course. */
  z: number;
  /** Half road widths from the centre line. */
  x: number;
  /** Who walks to and fro does it so far. */
  walk: number;
  /** Set once the chair has touched it. */
  hit: boolean;
}

/** Half of its width, in half road widths. */
export const halfWidths: Readonly<Record<ObjectType, number>> = {
  paper: 0.16,
  clock: 0.16,
  coffee: 0.16,
  puddle: 0.3,
  carton: 0.2,
  plant: 0.15,
  cart: 0.24,
  colleague: 0.13,
};

interface Bend {
  start: number;
  length: number;
  curve: number;
}

/** Metres between two departments. */
export const departmentLength = 250;

const lanes = [-0.66, 0, 0.66] as const;

const fields = {
  objects: things({ type: oneOf(...Object.keys(halfWidths)), z: number, x: number, walk: number, hit: flag }),
  bends: things({ start: number, length: within(1, 1000), curve: number }),
  bentTo: duration,
  filledTo: duration,
  sinceGift: count,
};
export const isCourse = record(fields);

/** The corridor as far as it is known yet: its bends, and what stands in them. */
export class Course {
  readonly random: Random;
  objects: RallyObject[] = [];
  private bends: Bend[] = [];
  private bentTo = 30;
  private filledTo = 26;
  private sinceGift = 0;

  constructor(random: Random) {
    this.random = random;
  }

  get state(): State {
    return takeState(this, fields);
  }

  set state(state: State) {
    putState(this, fields, state, this.state);
  }

  /** Builds on ahead of the chair, and forgets what lies behind it. */
  follow(z: number): void {
    while (this.bentTo < z + 260) this.addBend();
    while (this.filledTo < z + 110) this.addObstacles();
    this.objects = this.objects.filter((object) => object.z > z - 4);
    this.bends = this.bends.filter(({ start, length }) => start + length > z - 4);
  }

  /** How sharply the corridor bends: half road widths per metre squared, to the right when positive. */
  curveAt(z: number): number {
    const bend = this.bends.find(({ start, length }) => z >= start && z < start + length);
    return bend ? bend.curve * Math.sin((Math.PI * (z - bend.start)) / bend.length) ** 2 : 0;
  }

  private addBend(): void {
    const length = between(this.random, 45, 95);
    const sharpness = 0.006 + 0.008 * this.random() + 0.003 * Math.min(1, this.bentTo / 1500);
    this.bends.push({ start: this.bentTo, length, curve: this.random() < 0.5 ? sharpness : -sharpness });
    this.bentTo += length + between(this.random, 5, 50);
  }

  private put(type: ObjectType, x: number, z: number, walk = 0): void {
    this.objects.push({ type, x, z, walk, hit: false });
  }

  /** One arrangement after the other, ever closer together. */
  private addObstacles(): void {
    const { random } = this;
    const z = this.filledTo;
    const hardness = Math.min(1, z / 1800);
    const lane = pick(random, lanes);
    const other = pick(
      random,
      lanes.filter((one) => one !== lane),
    );
    let length = 0;
    if (++this.sinceGift > 5 + Math.floor(3 * random())) {
      this.sinceGift = 0;
      this.put(random() < 0.55 ? 'clock' : 'coffee', lane, z);
    } else {
      const kind = random();
      if (kind < 0.3) {
        length = 10;
        for (let sheet = 0; sheet < 5; sheet++) this.put('paper', lane + ((other - lane) * sheet) / 8, z + sheet * 2.5);
        if (random() < 0.3 + hardness / 2) this.put('puddle', other, z + 7);
      } else if (kind < 0.45) this.put('puddle', lane, z);
      else if (kind < 0.62) this.put('colleague', 0, z, 0.45 + 0.4 * random());
      else if (kind < 0.8 - 0.2 * hardness) this.put(pick(random, ['carton', 'plant', 'cart']), lane, z);
      else {
        // Two of three lanes are closed, and what is wanted lies in the third.
        for (const closed of lanes) {
          if (closed === lane) this.put('paper', closed, z);
          else this.put(pick(random, ['carton', 'cart', 'plant']), closed, z);
        }
      }
    }
    this.filledTo = z + length + 17 - 7 * hardness + 5 * random();
  }
}
