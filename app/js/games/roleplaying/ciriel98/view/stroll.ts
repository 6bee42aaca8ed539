import type { Field } from '../rules/field.ts';
import { DIRV, type FieldInput, type FieldObject, noInput, TS } from '../rules/field-types.ts';
import { isLit } from '../rules/stealth.ts';

type Tile = readonly [x: number, y: number];

/** Walks where somebody has pointed, and speaks to whoever stands there. */
export class Stroll {
  private readonly field: Field;
  private way: Tile[] = [];
  private object: FieldObject | undefined;
  private stuck = 0;

  constructor(field: Field) {
    this.field = field;
  }

  /** Where she is going, for a mark on the ground. */
  get goal(): Tile | undefined {
    return this.object ? [this.object.x, this.object.y] : this.way.at(-1);
  }

  stop(): void {
    this.way = [];
    this.object = undefined;
  }

  /** People are taller than their tile: whoever points at a head means the person below. */
  to(x: number, y: number): boolean {
    const { field } = this;
    const isMeant = (object: FieldObject) => field.verb(object) !== undefined;
    this.object = field.objAt(x, y, isMeant) ?? field.objAt(x, y + 1, isMeant) ?? undefined;
    this.stuck = 0;
    const ends: Tile[] = [[x, y]];
    if (this.object && field.objSolid(this.object)) {
      const { x: column, y: row } = this.object;
      ends.splice(0, 1, ...Object.values(DIRV).map(([dx, dy]): Tile => [column + dx, row + dy]));
    }
    const ways = ends
      .filter(([column, row]) => field.walkable(column, row))
      .flatMap((end) => {
        const way = this.wayTo(end);
        return way ? [way] : [];
      });
    const [shortest] = ways.toSorted((one, other) => one.length - other.length);
    this.way = shortest?.slice(1) ?? [];
    if (!shortest) this.object = undefined;
    return shortest !== undefined;
  }

  /** Around whoever keeps watch, if there is such a way. */
  private wayTo(end: Tile): readonly Tile[] | null {
    const { field } = this;
    return field.path(field.playerTile, end, (x, y) => isLit(field, x, y)) ?? field.path(field.playerTile, end);
  }

  /** What would be pressed now; nothing when she has arrived. */
  input(seconds: number): FieldInput | undefined {
    const { p } = this.field;
    const [next] = this.way;
    if (next) {
      const [dx, dy] = [next[0] * TS + 8 - p.x, next[1] * TS + 12 - p.y];
      if (Math.abs(dx) < 2 && Math.abs(dy) < 2) {
        this.way.shift();
        // Whoever keeps watch has gone on meanwhile.
        if (this.way.some(([x, y]) => isLit(this.field, x, y))) this.way = this.wayTo(this.way.at(-1)!)?.slice(1) ?? [];
        return this.input(seconds);
      }
      this.stuck = p.moving ? 0 : this.stuck + seconds;
      if (this.stuck > 0.5) {
        this.stop();
        return undefined;
      }
      const isAcross = Math.abs(dx) >= 2 && (Math.abs(dy) < 2 || Math.abs(dx) < Math.abs(dy));
      return { ...noInput, dx: isAcross ? Math.sign(dx) : 0, dy: isAcross ? 0 : Math.sign(dy) };
    }
    const { object } = this;
    if (!object) return undefined;
    if (this.field.target() === object) {
      this.stop();
      return { ...noInput, interact: true };
    }
    this.stuck += seconds;
    if (this.stuck > 0.3) this.stop();
    const [x, y] = this.field.playerTile;
    return { ...noInput, dx: Math.sign(object.x - x), dy: object.x === x ? Math.sign(object.y - y) : 0 };
  }
}
