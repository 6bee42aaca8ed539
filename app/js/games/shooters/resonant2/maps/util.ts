// How chapters are written down. A map is a grid of letters, each a cell of 4 m; everything else is placed in cells, too:
// column 3.5, row 7 is the middle of the upper edge of that cell.
import type { Line } from '#kits/games/words.ts';
import { CELL, INF } from '../rules/boxes.ts';
import type { Game } from '../rules/game.ts';
import { wake } from '../rules/held.ts';
import { distXZ, hash2, type Vec, vec } from '../rules/math.ts';
import { isFuel, makeProp } from '../rules/phys.ts';
import type {
  Box,
  ButtonSpec,
  ChargerSpec,
  DoorSpec,
  HazardType,
  ItemSpec,
  Legend,
  MapDef,
  NpcOptions,
  PropOptions,
  Ramp,
  ScriptSpec,
  SeesawSpec,
  Spot,
} from '../rules/records.ts';
import type { Condition, Step } from '../rules/scripts.ts';
import type { ItemType, NpcType, PropType } from '../rules/tables.ts';
import { weather, type weathers } from '../rules/weathers.ts';

/** Fills a grid of letters: `grid(30, 20, ' ').rect('A', 2, 2, 8, 6).rows()`. */
export function grid(w: number, h: number, fill: string) {
  // Every row is an array of its own; one array shared by all of them would repeat each letter
  // down the whole column.
  const cells = Array.from({ length: h }, () => Array.from({ length: w }, () => fill));
  const self = {
    set(ch: string, c: number, r: number) {
      // Places outside the grid are passed over silently, so a shape may hang over the border.
      // `ch` has to be a single character, because `rows` joins the cells and `Build` then finds a
      // column by its index in the string.
      if (cells[r]?.[c] !== undefined) cells[r]![c] = ch;
      return self;
    },
    rect(ch: string, c1: number, r1: number, c2: number, r2: number) {
      // Both corners belong to it: from 2, 2 to 8, 6 it fills 7 columns by 5 rows. If the second
      // corner comes before the first, nothing is filled.
      for (let r = r1; r <= r2; r++) for (let c = c1; c <= c2; c++) self.set(ch, c, r);
      return self;
    },
    frame(ch: string, c1: number, r1: number, c2: number, r2: number) {
      // Writes the border and leaves what is inside as it was, so a frame can be drawn around a
      // filled rectangle.
      for (let c = c1; c <= c2; c++) self.set(ch, c, r1).set(ch, c, r2);
      for (let r = r1; r <= r2; r++) self.set(ch, c1, r).set(ch, c2, r);
      return self;
    },
    // Gives new strings at each call, so later changes to the grid do not reach rows handed out
    // before.
    rows: () => cells.map((row) => row.join('')),
  };
  return self;
}

interface Boxes {
  box(x1: number, y1: number, z1: number, x2: number, y2: number, z2: number, tex: string): void;
}
/** From, to, and where it ends above. */
export type Gap = readonly [from: number, to: number, lintel?: number];

/**
 * Cuts a stretch of wall into pieces around its gaps and hands each to `put`. From 0 to 12,
 * between heights 0 and 4, a gap [3, 5, 2.3] gives 0 to 3 at full height, 3 to 5 from 2.3 up to 4,
 * and 5 to 12 at full height.
 */
const emit = (
  gaps: readonly Gap[],
  from: number,
  to: number,
  y1: number,
  y2: number,
  put: (a: number, b: number, low: number, high: number) => void,
) => {
  let at = from;
  // Works on a sorted copy, so the caller's list keeps its order. Sorting matters because `at`,
  // the place up to which the wall is settled, only moves forward.
  for (const [start, end, lintel] of [...gaps].sort((one, other) => one[0] - other[0])) {
    if (start > at) put(at, start, y1, y2);
    // A gap without a lintel, or with one as high as the wall, stays open to the top. One that
    // began before this stretch gets its lintel from the stretch's start.
    if (lintel !== undefined && lintel < y2) put(Math.max(from, start), end, lintel, y2);
    // Where gaps overlap, a short one inside a longer one must not pull `at` back, or the rest of
    // the longer one would be walled up.
    at = Math.max(at, end);
  }
  if (to > at) put(at, to, y1, y2);
};

/**
 * Runs along x, centred on the line `z` with half of `th` on either side. Gaps are in metres along
 * x, and their lintels are heights on the map's scale, not above the floor.
 */
export function wallX(
  b: Boxes,
  x1: number,
  x2: number,
  z: number,
  y1: number,
  y2: number,
  tex: string,
  gaps: readonly Gap[] = [],
  th = 0.2,
): void {
  emit(gaps, x1, x2, y1, y2, (a, c, low, high) => b.box(a, low, z - th / 2, c, high, z + th / 2, tex));
}
/**
 * The same along z: here gaps are measured along z, and `x` is the line that the wall stands on.
 */
export function wallZ(
  b: Boxes,
  z1: number,
  z2: number,
  x: number,
  y1: number,
  y2: number,
  tex: string,
  gaps: readonly Gap[] = [],
  th = 0.2,
): void {
  emit(gaps, z1, z2, y1, y2, (a, c, low, high) => b.box(x - th / 2, low, a, x + th / 2, high, c, tex));
}

/** Width, depth and height of what stands along walls. */
const furniture = {
  locker: { w: 1.2, d: 0.5, h: 1.9 },
  shelf: { w: 2, d: 0.44, h: 2.2 },
  cabinet: { w: 1.1, d: 0.5, h: 1 },
  bench: { w: 1.6, d: 0.45, h: 0.48 },
  pipes: { w: 1, d: 0.2, h: 0 },
  ficus: { w: 0.5, d: 0.5, h: 0.5 },
  rack: { w: 1, d: 0.6, h: 2.1 },
  heater: { w: 1.2, d: 0.16, h: 0 },
} as const;

export type Litter = 'tuft' | 'rubble' | 'papers' | 'manhole' | 'patch' | 'stones' | 'sticks';

/** Sides of a cell: up and down as the grid is written, then left and right. */
export type Side = 'n' | 's' | 'w' | 'e';

interface Opening {
  /** Width in metres, and where along the edge its middle is. */
  wide?: number;
  /**
   * Counted from the end of the edge with the smaller coordinate. An edge is 4 m long, so 2 is its
   * centre, and a width of 2.4 there opens 0.8 to 3.2.
   */
  at?: number;
  /**
   * Metres above the floor of the cell that is named, not above zero.
   */
  high?: number;
}

/** A chapter on the way to becoming a `MapDef`. Its methods take columns and rows; heights are metres. */
export class Build implements Boxes {
  /**
   * The methods fill this very object, and `done` returns it without copying.
   */
  readonly def: MapDef;
  /**
   * Openings by grid line, such as 'x 15' for the line above row 15, in metres along that line.
   * They are only collected here; `walls` cuts them when the map is done, so gaps and doors may be
   * given in any order.
   */
  private readonly gaps = new Map<string, Gap[]>();

  constructor(
    rows: readonly string[],
    legend: Readonly<Record<string, Partial<Legend>>>,
    sky: keyof typeof weathers,
    start: Spot,
    kit: MapDef['kit'] = {},
  ) {
    // The start arrives in cells like everything else and is turned into metres here.
    this.def = {
      grid: rows,
      legend,
      weather: weather(sky),
      start: { ...start, x: start.x * CELL, z: start.z * CELL },
      boxes: [],
      ramps: [],
      doors: [],
      props: [],
      npcs: [],
      items: [],
      chargers: [],
      hazards: [],
      buttons: [],
      seesaws: [],
      vehicles: [],
      paths: {},
      caches: [],
      signs: [],
      lamps: [],
      decor: [],
      scripts: [],
      kit,
    };
  }

  // ── Walls ──

  /** In metres: for those who build by hand. */
  box(
    x1: number,
    y1: number,
    z1: number,
    x2: number,
    y2: number,
    z2: number,
    tex: string,
    more: Partial<Box> = {},
  ): void {
    // `more` comes last and can override the defaults, as `poster` does to make its sheet not
    // solid.
    this.def.boxes.push({ x1, y1, z1, x2, y2, z2, solid: true, tex, ...more });
  }
  /** A block on the ground of a cell: `block(3, 4, 2, 1, 1.2, 'wood')` is 2 m wide, 1 m deep and 1.2 m high. */
  block(c: number, r: number, w: number, d: number, h: number, tex: string, y = this.floor(c, r)): this {
    // The column and row are the middle of the block, while its width and depth are in metres.
    const [x, z] = [c * CELL, r * CELL];
    this.box(x - w / 2, y, z - d / 2, x + w / 2, y + h, z + d / 2, tex);
    return this;
  }
  /**
   * Corners are in cells, but `y0` and `y1` are heights on the map's scale; the cell's floor is
   * not added. The lower corner also serves as `base`.
   */
  ramp(
    c1: number,
    r1: number,
    c2: number,
    r2: number,
    dir: Ramp['dir'],
    y0: number,
    y1: number,
    tex = 'concrete',
  ): this {
    this.def.ramps.push({ x1: c1 * CELL, x2: c2 * CELL, z1: r1 * CELL, z2: r2 * CELL, dir, y0, y1, base: y0, tex });
    return this;
  }
  /** Steps that rise along a direction, from one height to another. */
  stairs(
    c1: number,
    r1: number,
    c2: number,
    r2: number,
    dir: Ramp['dir'],
    y0: number,
    y1: number,
    tex = 'concrete',
  ): this {
    const [x1, x2, z1, z2] = [c1 * CELL, c2 * CELL, r1 * CELL, r2 * CELL];
    // As many steps as keep each rise within 0.3 m: a climb of 1 m takes 4 steps of 0.25 m. If
    // `y1` is not above `y0`, no steps are made.
    const count = Math.ceil((y1 - y0) / 0.3);
    const isX = dir[0] === 'x';
    const length = (isX ? x2 - x1 : z2 - z1) / count;
    // The steps are solid down to one common level, 5 cm below the lower of `y0` and the floor at
    // the first corner, so nothing shows beneath them.
    const ground = Math.min(y0, this.floor(c1, r1)) - 0.05;
    for (let at = 0; at < count; at++) {
      // For a direction with '-', strips are taken from the far end: of four, the lowest step is
      // strip 3, at the larger coordinate.
      const step = dir[1] === '+' ? at : count - 1 - at;
      const from = (isX ? x1 : z1) + step * length;
      // The first step already stands one rise above `y0`, and the last ends exactly at `y1`.
      const top = y0 + ((at + 1) * (y1 - y0)) / count;
      if (isX) this.box(from, ground, z1, from + length, top, z2, tex);
      else this.box(x1, ground, from, x2, top, from + length, tex);
    }
    return this;
  }

  legendAt(c: number, r: number): Partial<Legend> {
    // Fractions are rounded down to their cell, and a place outside the grid is read as a space. A
    // letter without an entry has its floor at 9, whereas an entry that merely lacks `f` gives 0
    // in `floor`.
    return this.def.legend[this.def.grid[Math.floor(r)]?.[Math.floor(c)] ?? ' '] ?? { f: 9 };
  }
  floor(c: number, r: number): number {
    return this.legendAt(c, r).f ?? 0;
  }

  /**
   * Names the grid line that a side lies on, and the corner where the edge begins. The right side
   * of column 3 and the left side of column 4 are both 'z 4', so an opening may be given from
   * either cell. Column and row must be whole numbers, or `walls` will not find the key.
   */
  private edge(c: number, r: number, side: Side): { key: string; x: number; z: number; isX: boolean } {
    const [col, row] = [side === 'e' ? c + 1 : c, side === 's' ? r + 1 : r];
    const isX = side === 'n' || side === 's';
    return { key: `${isX ? 'x' : 'z'} ${isX ? row : col}`, x: col * CELL, z: row * CELL, isX };
  }

  /** Leaves a way through the wall on one side of a cell. */
  gap(c: number, r: number, side: Side, { wide = 1.4, at = 1.5, high = 2.3 }: Opening = {}): this {
    const { key, x, z, isX } = this.edge(c, r, side);
    // With the defaults on a floor at 0, `gap(3, 4, 'n')` opens x from 12.8 to 14.2 below a lintel
    // at 2.3, kept under 'x 4'.
    const from = (isX ? x : z) + at - wide / 2;
    const floor = this.floor(c, r);
    const list = this.gaps.get(key) ?? [];
    // The lintel is counted from the named cell's floor, so where the floors on the two sides
    // differ, it matters which cell is named.
    list.push([from, from + wide, floor + high]);
    this.gaps.set(key, list);
    return this;
  }

  door(c: number, r: number, side: Side, spec: Partial<Omit<DoorSpec, 'base'>> & Opening = {}): this {
    const { wide, at = 1.5, high = 2.3, type = 'swing', ...rest } = spec;
    // The width is settled once, for the opening and the leaf alike, so that the one fits the
    // other. `gap` has a default of its own, which would be too narrow for a field or a sliding
    // door.
    const width = wide ?? (type === 'swing' ? 1.4 : type === 'field' ? 2.4 : 2);
    this.gap(c, r, side, { wide: width, at, high });
    const { x, z, isX } = this.edge(c, r, side);
    const y = this.floor(c, r);
    const from = (isX ? x : z) + at - width / 2;
    const thick = type === 'field' ? 0.04 : 0.07;
    // The lowest corner, then the highest. `thick` goes to both sides of the line, so it is half
    // the thickness.
    const base = isX
      ? ([from, y, z - thick, from + width, y + high, z + thick] as const)
      : ([x - thick, y, from, x + thick, y + high, from + width] as const);
    // `rest` is spread last: a caller may replace the texture, and tags, locks and lines pass
    // through untouched.
    this.def.doors.push({
      type,
      base,
      tex: type === 'field' ? 'field' : type === 'swing' ? 'door_wood' : 'door_metal',
      ...rest,
    });
    return this;
  }

  /** A pane that lets sight and bullets through. */
  window(
    c: number,
    r: number,
    side: Side,
    { wide = 2, at = 2, sill = 1, high = 2.2 }: Opening & { sill?: number } = {},
  ): this {
    // Opens the full height first and then fills it again, with plaster up to the sill and glass
    // above. `high` is counted from the floor, so by default the pane is 2.2 - 1 = 1.2 m tall.
    this.gap(c, r, side, { wide, at, high });
    const { x, z, isX } = this.edge(c, r, side);
    const y = this.floor(c, r);
    const from = (isX ? x : z) + at - wide / 2;
    const put = (low: number, top: number, thick: number, tex: string, more: Partial<Box> = {}) =>
      isX
        ? this.box(from, low, z - thick, from + wide, top, z + thick, tex, more)
        : this.box(x - thick, low, from, x + thick, top, from + wide, tex, more);
    put(y, y + sill, 0.1, 'plaster');
    put(y + sill, y + high, 0.02, 'glass', { clear: true });
    return this;
  }

  /** Puts thin walls between rooms: wherever letters of different rooms meet and one of them is `walled`. */
  private walls(): void {
    const { grid: rows, legend } = this.def;
    const at = (c: number, r: number): (Partial<Legend> & { ch: string }) | undefined => {
      const ch = rows[r]?.[c];
      // Fills in what an entry leaves out, for `between` needs both heights. A letter without an
      // entry is open ground at 0 with no ceiling; only a place outside the grid is undefined.
      return ch === undefined ? undefined : { f: 0, c: INF, w: 'concrete', ...legend[ch], ch };
    };
    const [w, h] = [rows[0]!.length, rows.length];
    // First the lines between rows, whose walls run along x, then the lines between columns.
    for (const isX of [true, false]) {
      const [lines, length] = isX ? [h, w] : [w, h];
      // The outer border of the grid is not among the lines, so a room that touches it gets no
      // wall there.
      for (let line = 1; line < lines; line++) {
        let run: { from: number; y1: number; y2: number; tex: string } | undefined;
        // Ends the current run at `to` and builds it with those gaps of its line that overlap it.
        // Without a run it does nothing.
        const finish = (to: number) => {
          if (!run) return;
          const gaps = (this.gaps.get(`${isX ? 'x' : 'z'} ${line}`) ?? []).filter(
            ([a, b]) => b > run!.from * CELL && a < to * CELL,
          );
          (isX ? wallX : wallZ)(this, run.from * CELL, to * CELL, line * CELL, run.y1, run.y2, run.tex, gaps);
          run = undefined;
        };
        // Goes one step past the last cell, where `at` finds nothing, so that a run reaching the
        // end is closed too.
        for (let along = 0; along <= length; along++) {
          const [a, b] = isX ? [at(along, line - 1), at(along, line)] : [at(line - 1, along), at(line, along)];
          const wall = a && b ? between(a, b) : undefined;
          // Neighbouring edges with the same heights and texture become one long wall instead of a
          // box for every cell.
          if (run && wall && wall.y1 === run.y1 && wall.y2 === run.y2 && wall.tex === run.tex) continue;
          finish(along);
          if (wall) run = { from: along, ...wall };
        }
      }
    }
  }

  /** Tells whether nothing stands within reach of a place. */
  private freePlaces(): (x: number, z: number, reach: number) => boolean {
    const { props, npcs, items, chargers, buttons, decor, vehicles, start, boxes } = this.def;
    // A copy made at the time of the call, so `litter` and `dress` belong after whatever they
    // should keep clear of. `boxes`, in contrast, is the live list: furniture with a box, once
    // placed by `dress`, already blocks the next piece.
    const taken = [...props, ...npcs, ...items, ...chargers, ...buttons, ...decor, ...vehicles, start];
    return (x, z, reach) =>
      taken.every((thing) => Math.hypot(thing.x - x, thing.z - z) > reach) &&
      boxes.every(
        ({ x1, x2, z1, z2 }) =>
          x + reach * 0.7 < x1 || x - reach * 0.7 > x2 || z + reach * 0.7 < z1 || z - reach * 0.7 > z2,
      );
  }

  /** Small things on the ground of some letters that nobody stumbles over. */
  litter(letters: string, models: readonly Litter[], { seed = 1, share = 0.6 } = {}): this {
    const isFree = this.freePlaces();
    for (const [r, row] of this.def.grid.entries())
      for (const [c, ch] of [...row].entries())
        for (const half of [0, 1]) {
          // Each decision passes its own `of`, so that place, model, turn and size do not all hang
          // on the same number. Cell, half and seed make up the rest, and another seed gives
          // another arrangement.
          const chance = (of: number) => hash2(c * 2 + half + seed * 31, r + of * 113);
          // A cell gets two tries, one for each half, and may end up with none, one or two things.
          if (!letters.includes(ch) || chance(1) > share) continue;
          // Keeps to the middle of the cell, 0.8 to 3.2 m from its edge, for values of `hash2`
          // from 0 to 1.
          const [x, z] = [(c + 0.2 + chance(2) * 0.6) * CELL, (r + 0.2 + chance(3) * 0.6) * CELL];
          if (!isFree(x, z, 0.9)) continue;
          const model = models[Math.floor(chance(4) * models.length)]!;
          // NaN marks a height that was not given, the same as in `decor`.
          this.def.decor.push({ model, x, z, y: Number.NaN, yaw: chance(5) * 6.28, size: 0.6 + chance(6) * 0.8 });
        }
    return this;
  }

  /** Furniture along the outer walls of some letters, where nothing else stands. */
  dress(letters: string, models: readonly (keyof typeof furniture)[], seed = 1, share = 0.55): this {
    const { def } = this;
    const { grid: rows } = def;
    const isFree = this.freePlaces();
    for (const [r, row] of rows.entries())
      for (const [c, ch] of [...row].entries()) {
        if (!letters.includes(ch)) continue;
        for (const [index, [dc, dr, yaw]] of (
          [
            [0, -1, 0],
            [0, 1, Math.PI],
            [-1, 0, Math.PI / 2],
            [1, 0, -Math.PI / 2],
          ] as const
        ).entries()) {
          // A side counts as an outer wall if the grid has a space there or ends. Each of the four
          // sides is drawn for separately, so a corner cell may get furniture on two.
          if ((rows[r + dr]?.[c + dc] ?? ' ') !== ' ' || hash2(c * 4 + index + seed * 97, r) > share) continue;
          const model = models[Math.floor(hash2(c + seed, r * 4 + index) * models.length)]!;
          const { w, d, h } = furniture[model];
          const along = 1.2 + hash2(r + seed, c * 4 + index) * 1.6;
          // From the edge of the cell to the middle of the piece: 0.28 m for a locker, which is
          // 0.5 m deep.
          const off = d / 2 + 0.03;
          // Against a left or right wall x is fixed by the depth and z varies along the wall;
          // against the other two it is the reverse.
          const x = c * CELL + (dc ? (dc < 0 ? off : CELL - off) : along);
          const z = r * CELL + (dr ? (dr < 0 ? off : CELL - off) : along);
          if (!isFree(x, z, w / 2 + 0.75)) continue;
          const y = this.floor(c, r);
          // Pipes go as far as the ceiling.
          const { c: ceiling = y + 3 } = this.legendAt(c, r);
          // Size 1 stands for 3 m up to the ceiling, which is also what a room without one is
          // taken to have. The cap of 30 m limits the size to 10.
          def.decor.push({ model, x, z, y, yaw, size: Math.min(30, ceiling - y) / 3 });
          // Pipes and heaters have no height in the table and get no box. For the others, width
          // and depth change places on the left and right walls.
          if (h > 0)
            this.box(
              x - (dc ? d : w) / 2,
              y,
              z - (dc ? w : d) / 2,
              x + (dc ? d : w) / 2,
              y + h,
              z + (dc ? w : d) / 2,
              '',
            );
        }
      }
    return this;
  }

  // ── What stands and lives there ──

  prop(type: PropType, c: number, r: number, more: PropOptions & { y?: number } = {}): this {
    this.def.props.push({ type, x: c * CELL, z: r * CELL, ...more });
    return this;
  }
  fridge(c: number, r: number, more: PropOptions & { y?: number } = {}): this {
    return this.prop('fridge', c, r, more);
  }
  npc(type: NpcType, c: number, r: number, more: NpcOptions = {}): this {
    this.def.npcs.push({ type, x: c * CELL, z: r * CELL, ...more });
    return this;
  }
  item(type: ItemType, c: number, r: number, more: Partial<ItemSpec> = {}): this {
    this.def.items.push({ type, x: c * CELL, z: r * CELL, ...more });
    return this;
  }
  /** On a wall: `side` is that of the cell which the wall closes. */
  charger(type: ChargerSpec['type'], c: number, r: number, side: Side, charge?: number): this {
    const { x, z, yaw } = onWall(c, r, side);
    // The key is left out when no charge is given, but a charge of 0 is kept.
    this.def.chargers.push({ type, x, z, yaw, y: this.floor(c, r) + 1.3, ...(charge !== undefined && { charge }) });
    return this;
  }
  /** On the side of a block that stands free: its exact place, and where it faces. */
  chargerAt(type: ChargerSpec['type'], c: number, r: number, yaw: number): this {
    this.def.chargers.push({ type, x: c * CELL, z: r * CELL, yaw, y: this.floor(c, r) + 1.3 });
    return this;
  }
  button(id: string, c: number, r: number, side: Side, more: Partial<ButtonSpec> = {}): this {
    const { x, z, yaw } = onWall(c, r, side);
    // `id` is what a script's condition names, as in `['button', 'trolley']`.
    this.def.buttons.push({ id, x, z, yaw, y: this.floor(c, r) + 1.3, ...more });
    return this;
  }
  sign(
    text: string,
    c: number,
    r: number,
    side: Side,
    { y = 2.65, w = 2, h = 0.5, bg = '#20303a', fg = '#e8e4d0', glow = false } = {},
  ): this {
    const { x, z, yaw } = onWall(c, r, side);
    this.def.signs.push({ text, bg, fg, x, z, yaw, y: this.floor(c, r) + y, w, h, glow });
    return this;
  }
  /** The same by somebody's own hand, on cardboard. */
  hand(text: string, c: number, r: number, side: Side, size: { y?: number; w?: number; h?: number } = {}): this {
    return this.sign(text, c, r, side, { ...size, bg: 'card', fg: '#2a1a10' });
  }
  /** A sheet of paper on a wall, in any texture. */
  poster(c: number, r: number, side: Side, tex = 'poster', w = 0.7, h = 0.9, y = 1.2): this {
    const { x, z, yaw } = onWall(c, r, side);
    // The sine is about 0 on upper and lower walls and 1 or -1 on the others. Comparing with 0.5
    // avoids trusting an exact zero, since the sine of `Math.PI` is a tiny number instead.
    const isX = Math.abs(Math.sin(yaw)) < 0.5;
    const floor = this.floor(c, r) + y;
    const [hx, hz] = isX ? [w / 2, 0.015] : [0.015, w / 2];
    this.box(x - hx, floor, z - hz, x + hx, floor + h, z + hz, tex, { solid: false, picture: true });
    return this;
  }
  hazard(
    id: string,
    type: HazardType,
    c1: number,
    r1: number,
    c2: number,
    r2: number,
    y1: number,
    y2: number,
    on = true,
  ): this {
    // `y1` and `y2` are heights on the map's scale. The cell's floor is not added, unlike for
    // lamps and signs.
    this.def.hazards.push({ id, type, on, box: [c1 * CELL, y1, r1 * CELL, c2 * CELL, y2, r2 * CELL] });
    return this;
  }
  /** A platform that moves from where it is by so many metres when it is opened. */
  lift(
    id: string,
    c1: number,
    r1: number,
    c2: number,
    r2: number,
    y: number,
    move: readonly [number, number, number],
    speed = 0.25,
    tex = 'metal',
  ): this {
    // Kept among the doors, so a script opens it like one. `y` is the surface to stand on, with
    // 0.25 m of platform below it: -3.02 gives a slab from -3.27.
    this.def.doors.push({
      id,
      type: 'slide',
      lift: true,
      base: [c1 * CELL, y - 0.25, r1 * CELL, c2 * CELL, y, r2 * CELL],
      move,
      speed,
      tex,
    });
    return this;
  }
  seesaw(c: number, r: number, spec: Omit<SeesawSpec, 'x' | 'z'>): this {
    this.def.seesaws.push({ x: c * CELL, z: r * CELL, ...spec });
    return this;
  }
  lamp(
    c: number,
    r: number,
    y = 2.9,
    { reach = 14, col = [0.85, 0.78, 0.6] as readonly [number, number, number], bare = false } = {},
  ): this {
    this.def.lamps.push({ x: c * CELL, z: r * CELL, y: this.floor(c, r) + y, reach, col, bare });
    return this;
  }
  /** A lamp for each cell of these letters, every so many cells. */
  lamps(letters: string, every = 2, y = 2.9, more: Parameters<Build['lamp']>[3] = {}): this {
    // Rows are counted from the first one that holds any of the letters, so the pattern starts at
    // the top of the room; columns are counted from the grid's edge. `every` has to be at least 2,
    // since no column leaves 1 when divided by 1.
    const first = this.def.grid.findIndex((row) => [...row].some((ch) => letters.includes(ch)));
    for (const [r, row] of this.def.grid.entries())
      for (const [c, ch] of [...row].entries())
        if (letters.includes(ch) && (r - first) % every === 0 && c % every === 1) this.lamp(c + 0.5, r + 0.5, y, more);
    return this;
  }
  decor(
    model: string,
    c: number,
    r: number,
    { y, yaw = 0, size = 1, tag }: { y?: number; yaw?: number; size?: number; tag?: string } = {},
  ): this {
    // A height that is left out becomes NaN, not the floor of the cell.
    this.def.decor.push({ model, x: c * CELL, z: r * CELL, y: y ?? Number.NaN, yaw, size, ...(tag && { tag }) });
    return this;
  }
  /** One that shines, at the end of its arm. */
  streetlamp(c: number, r: number, yaw = 0): this {
    // Moves the light 0.8 m from the post in the direction of the yaw; at 0 that is towards larger
    // z.
    const [lampC, lampR] = [c + Math.sin(yaw) * 0.2, r + Math.cos(yaw) * 0.2];
    return this.decor('streetlamp', c, r, { yaw }).lamp(lampC, lampR, 3.9, { bare: true, reach: 15 });
  }
  vehicle(type: 'airboat' | 'buggy', c: number, r: number, yaw: number, locked = false): this {
    this.def.vehicles.push({ type, x: c * CELL, z: r * CELL, yaw, locked });
    return this;
  }
  path(name: string, ...points: readonly (readonly [c: number, r: number, y?: number])[]): this {
    // A point without a height gets null. Using a name again replaces the earlier path.
    this.def.paths[name] = points.map(([c, r, y]) => ({ x: c * CELL, z: r * CELL, y: y ?? null }));
    return this;
  }
  cache(c1: number, r1: number, c2: number, r2: number): this {
    this.def.caches.push({ x1: c1 * CELL, x2: c2 * CELL, z1: r1 * CELL, z2: r2 * CELL });
    return this;
  }
  script(name: string, when: Condition, steps: readonly Step[], more: Partial<ScriptSpec> = {}): this {
    this.def.scripts.push({ name, when, steps, ...more });
    return this;
  }
  camera(c: number, r: number, yaw: number, y?: number): this {
    this.def.menuCam = { x: c * CELL, z: r * CELL, yaw, ...(y !== undefined && { y }) };
    return this;
  }
  hook(tick: (game: Game, dt: number) => void): this {
    // Adds to the tick instead of replacing it: hooks run in the order they were given. Pyres,
    // woodpiles and a chapter's own rules all depend on this, so nobody should assign `def.tick`
    // directly.
    const { tick: before } = this.def;
    this.def.tick = before
      ? (game, dt) => {
          before(game, dt);
          tick(game, dt);
        }
      : tick;
    return this;
  }
  /** A pile of wood that waits for somebody with a burning thing; `['lit', name, count]` tells how many burn. */
  pyre(name: string, c: number, r: number, y = this.floor(c, r)): this {
    // Holds the place as well as the name, for instance 'exam 5.5,4.5'. Several pyres may share a
    // name and still burn separately, while `lit:exam` counts them together.
    const tag = `${name} ${c},${r}`;
    const [x, z] = [c * CELL, r * CELL];
    this.def.hazards.push({ id: tag, type: 'fire', on: false, box: [x - 0.5, y, z - 0.5, x + 0.5, y + 0.9, z + 0.5] });
    return this.decor('campfire', c, r, { y, tag, size: 1.4 }).hook((game) => {
      if (game.flag(`on:${tag}`)) {
        // True about four times a second, when the time passes a quarter: at 3.01 with a tick of
        // 0.02, 12.04 and 11.96 round down to 12 and 11.
        if (Math.floor(game.time * 4) !== Math.floor((game.time - game.dt) * 4))
          game.addDynLight(vec(x, y + 1, z), [1, 0.6, 0.25], 11, 0.4);
        return;
      }
      // Any live burning prop will do, carried or lying, within 1.3 m to the side and between 0.5
      // m below and 2.4 m above the foot of the pile.
      const torch = game.props.find(
        ({ dead, burning, pos }) =>
          !dead && burning > 0 && distXZ(pos, { x, z }) < 1.3 && pos.y > y - 0.5 && pos.y < y + 2.4,
      );
      if (!torch) return;
      // From the next tick on, this flag leads to the early return above, so a pyre adds to `lit`
      // only once.
      game.flags[`on:${tag}`] = 1;
      game.flags[`lit:${name}`] = game.flag(`lit:${name}`) + 1;
      for (const hazard of game.hazards) if (hazard.id === tag) hazard.on = true;
      game.sound('light', vec(x, y + 0.5, z));
    });
  }
  /** Where fire is needed, wood does not run out: once nothing burnable is left around, another stool comes down. */
  woodpile(c: number, r: number, reach: number): this {
    const [x, z] = [c * CELL, r * CELL];
    return this.hook((game) => {
      // Looks around once every 4 seconds, when the time passes a multiple of 4, and not on every
      // tick.
      if (Math.floor(game.time / 4) === Math.floor((game.time - game.dt) / 4)) return;
      const isNear = ({ pos }: { pos: Vec }) => distXZ(pos, { x, z }) < reach;
      // No stool comes while the player is away or while live fuel lies within reach. Frozen props
      // do not count as fuel here, so a fixed one does not stop the supply.
      if (!isNear(game.player) || game.props.some((prop) => !prop.dead && !prop.frozen && isFuel(prop) && isNear(prop)))
        return;
      wake(makeProp(game, 'stool', x, this.floor(c, r) + 1.6, z, {}));
    });
  }
  /** Keeps everybody on a roof, and out of nobody's sight. */
  fence(c: number, r: number, w: number, d: number): this {
    return this.block(c, r, w, d, 6, '');
  }
  /** Rooms that the studio's atlas does not know say so themselves. */
  unlisted(c: number, r: number, side: Side, y = 2.3): this {
    return this.sign('НЕТ В АТЛАСЕ', c, r, side, { y, w: 1.5, h: 0.32, bg: '#6a5a2a' });
  }

  /** A low room beside a high one has a thick roof: over a thin one, the sky would look in. */
  private roofs(): void {
    const { grid: rows, legend } = this.def;
    const tops: Record<string, number> = {};
    const ceiling = (c: number, r: number) => legend[rows[r]?.[c] ?? '']?.c ?? 0;
    for (const [r, row] of rows.entries())
      for (const [c, ch] of [...row].entries()) {
        // Letters without a ceiling are under the open sky and get no `top`.
        if (!ceiling(c, r)) continue;
        const highest = Math.max(
          ceiling(c, r),
          ceiling(c - 1, r),
          ceiling(c + 1, r),
          ceiling(c, r - 1),
          ceiling(c, r + 1),
        );
        // One value serves all cells of a letter, so a single high neighbour raises the roof of
        // the whole room. A ceiling of 3.4 beside one of 5.4 gives 5.8, just over the wall between
        // them, which ends at 5.78.
        tops[ch] = Math.max(tops[ch] ?? 0, highest + 0.4);
      }
    // Builds a new legend, because the entries passed in are read-only and belong to the chapter.
    // A `top` that an entry already has wins over the computed one.
    this.def.legend = Object.fromEntries(
      Object.entries(legend).map(([ch, entry]) => [ch, ch in tops ? { top: tops[ch]!, ...entry } : entry]),
    );
  }

  done(): MapDef {
    // To be called once, after everything is placed: `walls` adds its boxes to the list each time,
    // and a gap or door given later would have no opening cut for it.
    this.roofs();
    this.walls();
    return this.def;
  }
}

/** Cells to metres, for conditions that want a rectangle. */
export const area = (c1: number, r1: number, c2: number, r2: number) =>
  [c1 * CELL, r1 * CELL, c2 * CELL, r2 * CELL] as const;
export const inArea = (c1: number, r1: number, c2: number, r2: number): Condition => ['in', ...area(c1, r1, c2, r2)];
export const m = (cells: number) => cells * CELL;

function onWall(c: number, r: number, side: Side): { x: number; z: number; yaw: number } {
  // 0.13 m, written in cells. Walls are 0.2 m thick and centred on the line, so this is 3 cm in
  // front of their surface.
  const off = 0.13 / CELL;
  // On the given edge of the cell, looking into it.
  const at = {
    n: [c, Math.floor(r) + off, 0],
    s: [c, Math.floor(r) + 1 - off, Math.PI],
    w: [Math.floor(c) + off, r, Math.PI / 2],
    e: [Math.floor(c) + 1 - off, r, -Math.PI / 2],
  }[side] as [number, number, number];
  // Only the coordinate across the wall is snapped to the edge; the one along it stays as given.
  // For 13.9, 22 on side 's' this gives x 55.6 and z 91.87, just short of the line at 92.
  return { x: at[0] * CELL, z: at[1] * CELL, yaw: at[2] };
}

type Cell = Partial<Legend> & { ch: string };
/**
 * Decides whether a wall stands between two neighbouring cells, and from what height to what
 * height. It relies on the defaults that `walls` has filled in for `f` and `c`.
 */
function between(a: Cell, b: Cell): { y1: number; y2: number; tex: string } | undefined {
  if (a.ch === b.ch || (a.room && a.room === b.room) || (!a.walled && !b.walled)) return undefined;
  // Rooms that are parts of rock, or lie on different floors, have their walls from the ground itself.
  const inside = [a, b].filter(({ walled }) => walled);
  // Spaces that lie wholly above one another, or whose floors are more than 6 m apart, get no
  // wall.
  if (a.f! >= (b.c ?? INF) || b.f! >= (a.c ?? INF) || Math.abs(a.f! - b.f!) > 6) return undefined;
  const indoors = [a, b].filter(({ c }) => c! < INF);
  // The higher ceiling decides, plus 0.38 m. If both sides are open to the sky, the wall ends 3.2
  // m above the highest walled floor; there is at least one, since pairs without any have returned
  // already.
  const top =
    indoors.length > 0 ? Math.max(...indoors.map(({ c }) => c! + 0.38)) : Math.max(...inside.map(({ f }) => f! + 3.2));
  const [low, solid] = a.f! > b.f! ? [b, a] : [a, b];
  // With floors more than 2.6 m apart, the wall starts at the upper one. It is built if the upper
  // room is walled, or if the lower room is and its ceiling rises more than 0.1 m above that
  // floor.
  if (Math.abs(a.f! - b.f!) > 2.6) {
    // A room that is higher than what stands beside it has its wall on top of that.
    const isOpen = low.walled && low.c! > solid.f! + 0.1;
    return solid.walled || isOpen ? { y1: solid.f!, y2: top, tex: texOf(a, b) } : undefined;
  }
  // Starts 2 cm below the lower floor. A hall from -3 to 1.6 beside one with its ceiling at 0.2
  // gets a wall from -3.02 to 1.98.
  return { y1: Math.min(a.f!, b.f!) - 0.02, y2: top, tex: texOf(a, b) };
}
/** Each side looks as the room that it looks into wants it. */
const texOf = (a: Cell, b: Cell) => (a.w === b.w ? a.w! : `${a.w}|${b.w}`);

export const say = (speaker: string, ru: string, en: string, time?: number): Step =>
  time === undefined ? ['say', speaker, [ru, en]] : ['say', speaker, [ru, en], time];
export const goal = (ru: string, en: string): Step => ['goal', [ru, en]];
export const hint = (ru: string, en: string, time = 5): Step => ['hint', [ru, en], time];
export type { Line };

/** Energy balls for whoever has the charged grip. Two seconds apart, one for each place, ten in all. */
export function dispensers(game: Game, dt: number, spots: readonly { x: number; z: number; y?: number }[]): void {
  // The flag is a countdown in seconds. Unset it counts as 0, so the first call supplies balls at
  // once. There is one countdown for the whole game, not one for each list of spots.
  const left = (game.flags.dispenser ?? 0) - dt;
  game.flags.dispenser = left;
  if (left > 0) return;
  game.flags.dispenser = 2;
  const balls = game.props.filter(({ type, dead }) => type === 'dominion_ball' && !dead);
  for (const spot of spots) {
    // A place whose last ball still lies within 2.5 m is passed over until that ball is taken away
    // or gone.
    if (balls.some(({ pos }) => distXZ(pos, spot) < 2.5)) continue;
    if (balls.length > 10) return;
    // `y` is the height of the floor, not of the ball, which appears 1.2 m above it.
    const floor = spot.y ?? game.world.spawnY(spot.x, spot.z);
    const ball = makeProp(game, 'dominion_ball', spot.x, floor + 1.2, spot.z, {});
    wake(ball);
    // Joins the list so that the places after it in this round take the new ball into account.
    balls.push(ball);
    game.sound('pulsar_ball', vec(spot.x, floor + 1.4, spot.z), 0.4);
  }
}
