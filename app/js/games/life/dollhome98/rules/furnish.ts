/*
 * Furnishes a raised house room by room: a table of wants gives each kind of room its list, and a
 * fresh `Furnisher` puts in one want after another. A want is first narrowed to one kind by wealth
 * and dice, then goes to a placer for walls, middles, tables or hung things. Placers for standing
 * things gather all spots that fit, rank them and take the best one that leaves the free floor in
 * one piece. Whatever is placed goes into the house and, if it stands, into the taken tiles, so
 * earlier wants limit later ones. A want that finds no spot is dropped silently. Lamps are lit
 * once at the end.
 */
import { KINDS } from '../tables/objects.ts';
import { choose, type Dice, roll, WAYS } from './core.ts';
import * as House from './house.ts';
import type { Raised, Room, RoomKind } from './plans.ts';
import type { Item, Point } from './types.ts';

/** What a room wants, the most needed first. `|` parts cheap from dear, `m` stands in the middle, `h` hangs. */
const wants: Readonly<Record<RoomKind, string>> = {
  L: 'sofa_green|sofa|sofa_blue|sofa_floral|sofa_leather, tv_old|tv|tv_big, lamp|lamp_red|lamp_arc, m:rug|rug_blue|rug_floral, armchair_old|armchair|armchair_red|armchair_lux, phone, shelf|shelf_wide|shelf_lux, stereo|radio|piano|fireplace, h:picture_1|picture_2|picture_5, plant|plant_big, coffee|coffee_glass, h:clock|picture_4|map_wall, aquarium|chess|guitar_stand|darts|telescope, flowers|cactus',
  K: 'fridge_old|fridge|fridge_lux, stove_old|stove|stove_lux, sink|sink_lux, counter_white|counter|counter_stone, counter|counter_stone, T:table|table_round|table, trash_in, counter_white|dishwasher, lamp, h:clock|picture_3, cupboard, plant_small',
  D: 'T:table_dining|table_cloth|table_oak, cupboard, lamp_red|lamp_arc, h:picture_3|picture_4, plant, piano|clock_tall, m:rug',
  B: 'bed_double|bed_old|bed_lux, end_table|nightstand, wardrobe|wardrobe_white, lamp_red|lamp, dresser, m:rug_round|rug_small, h:picture_2|picture_1, mirror_full|vanity, plant_small|flowers',
  C: 'bed_kid|bed_1, bed_kid|bed_2, desk_cheap, toybox, lamp_paper, m:rug_kids, shelf, h:map_wall|picture_5, train|dollhouse|horse, computer|guitar_stand',
  T: 'toilet|toilet_lux, basin|basin_lux, shower|bath|bath_claw, h:mirror, sconce, plant_small',
  S: 'computer|computer_lux, shelf_wide|shelf_lux, lamp_arc|lamp, easel|telescope|weights|punchbag, armchair_old, m:rug_small, h:map_wall|picture_2, chess|sewing|workbench',
  H: 'coat, lamp, h:mirror|picture_4, plant|clock_tall, boxes|dresser',
};

/** Puts a family's things into its rooms, so that everybody still gets everywhere. */
export function furnish(raised: Raised, dice: Dice, beds: { couples: number; children: number; babies: number }): void {
  let [children, babies] = [beds.children, beds.babies];
  const bedrooms = raised.rooms.filter(({ kind }) => kind === 'B' || kind === 'C').length;
  for (const room of raised.rooms) {
    const furnisher = new Furnisher(raised, room, dice);
    let list = wants[room.kind].split(',').map((one) => one.trim());
    if (room.kind === 'C') {
      // Many children are shared out between their rooms once there are more than two bedrooms.
      // Five children then ask for ceil(5 / 2) = 3 beds in the first room, ceil(2 / 2) = 1 in the
      // next and 1 in the third. No room asks for more than 4.
      const needed = Math.min(4, bedrooms > 2 ? Math.ceil(children / 2) : children);
      // The beds in the table are only a default: they are taken out and as many as needed go to
      // the front, while the room is still empty. Even with no child left a room asks for one bed.
      list = list.filter((one) => !one.startsWith('bed_'));
      for (let at = 0; at < Math.max(1, needed); at++) list.unshift('bed_kid|bed_1|bed_2');
      children -= needed;
    }
    // All cribs go into the first `B` room, right behind its big bed and before the smaller
    // things. The loop runs `babies` down to 0, so later bedrooms get none.
    if (room.kind === 'B') for (; babies > 0; babies--) list.splice(1, 0, 'crib|crib_2');
    for (const want of list) furnisher.put(want);
  }
  // This goes over the items of the whole house, so it must run once, after the last room. Run for
  // each room, it would add the lamps of earlier rooms again.
  light(raised);
}

/** Each lamp lights its room. */
function light({ house }: Raised): void {
  for (const { kind, floor, x, z } of house.items)
    if (KINDS[kind]!.light > 0) House.addLamp(house, floor, x, z, KINDS[kind]!.light);
}

/**
 * Serves one room. What is taken is read from the house when it is built, so it must be made after
 * the rooms before it are done, and from then on new things must come in through `add` to be
 * noticed.
 */
export class Furnisher {
  private readonly raised: Raised;
  private readonly room: Room;
  private readonly dice: Dice;
  /**
   * Keys are `floor,x,z`, the same form as in `raised.kept`. Flat and hung things never get in
   * here, so others may stand on or under them.
   */
  private readonly taken = new Set<string>();
  /**
   * Tiles packed as x + z * 64, which is unique only while x stays within 0 to 63. The floor is
   * not part of the key: stairs block their columns on whichever floor the room lies.
   */
  private readonly steps = new Set<number>();

  constructor(raised: Raised, room: Room, dice: Dice) {
    this.raised = raised;
    this.room = room;
    this.dice = dice;
    for (const stair of raised.house.stairs)
      for (const { start } of House.stairColumns(stair))
        for (let at = 0; at < 3; at++) this.steps.add(start[0] + WAYS[stair.dir]![0] * at + start[1] * 64);
    for (const item of raised.house.items) if (!item.seg) this.take(item);
  }

  /**
   * A want without a prefix does not match the pattern, so `how` stays empty and the whole text
   * counts as names. Wealth weighs 0.7 and the dice 0.3: with five choices, wealth 0.5 and a roll
   * of 0.5, the index is floor(0.5 * 5) = 2. The upper bound keeps a full score from running past
   * the last name.
   */
  put(want: string): void {
    const [, how = '', names = want] = /^(\w):(.*)$/.exec(want) ?? [];
    const choices = names.split('|');
    const { wealth } = this.raised;
    const at = Math.min(choices.length - 1, Math.floor((wealth * 0.7 + roll(this.dice) * 0.3) * choices.length));
    const kind = choices[at]!;
    if (how === 'm') this.middle(kind);
    else if (how === 'T') this.dine(kind);
    else if (how === 'h' || KINDS[kind]!.isHung) this.hang(kind);
    else this.alongWall(kind);
  }

  /**
   * Whether a thing may be put here. Kept tiles are refused, though people may still cross them;
   * that is why `isWalkable` does not ask about them.
   */
  private isOpen(x: number, z: number): boolean {
    const { floor, x: x0, z: z0, w, d } = this.room;
    const key = `${floor},${x},${z}`;
    return x >= x0 && z >= z0 && x < x0 + w && z < z0 + d && !this.taken.has(key) && !this.raised.kept.has(key);
  }

  private isWalkable(x: number, z: number): boolean {
    const { floor, x: x0, z: z0, w, d } = this.room;
    return (
      x >= x0 && z >= z0 && x < x0 + w && z < z0 + d && !this.taken.has(`${floor},${x},${z}`) && !this.isStair(x, z)
    );
  }

  private isStair(x: number, z: number): boolean {
    return this.steps.has(x + z * 64);
  }

  /** Whether all free tiles still hang together when these are taken, and each thing can be reached. */
  private staysWhole(tiles: readonly Point[]): boolean {
    // First the room's walkable tiles are collected and the candidate's are taken away. A flood
    // fill from any one of them must then reach all the rest, or somebody would be cut off.
    const { floor, x: x0, z: z0, w, d } = this.room;
    const open = new Set<number>();
    for (let z = z0; z < z0 + d; z++) for (let x = x0; x < x0 + w; x++) if (this.isWalkable(x, z)) open.add(x + z * 64);
    for (const [x, z] of tiles) open.delete(x + z * 64);
    // Fewer than three free tiles count as a blocked room, even if they touch.
    if (open.size < 3) return false;
    const [first] = open;
    const seen = new Set([first!]);
    const next = [first!];
    for (let cell = next.pop(); cell !== undefined; cell = next.pop())
      for (const beside of [cell + 1, cell - 1, cell + 64, cell - 64]) {
        if (seen.has(beside) || !open.has(beside)) continue;
        seen.add(beside);
        next.push(beside);
      }
    if (seen.size !== open.size) return false;
    // Being connected is not enough: a thing already standing here must still have a reached tile
    // along one of its edges. The candidate itself is not in the house yet, so its own access is
    // not tested here; `alongWall` looks at its front for that.
    return this.raised.house.items.every((item) => {
      if (item.floor !== floor || item.outdoor || KINDS[item.kind]!.isFlat || KINDS[item.kind]!.isHung) return true;
      const covered = House.tilesOf(item);
      if (!covered.some(([x, z]) => x >= x0 && z >= z0 && x < x0 + w && z < z0 + d)) return true;
      return covered.some(([x, z]) => WAYS.some(([dx, dz]) => seen.has(x + dx + (z + dz) * 64)));
    });
  }

  private add(kind: string, x: number, z: number, facing: number): Item {
    const item = House.addItem(this.raised.house, kind, this.room.floor, x, z, facing);
    this.take(item);
    return item;
  }
  private take(item: Item): void {
    const { isFlat, isHung } = KINDS[item.kind]!;
    if (!isFlat && !isHung) for (const [x, z] of House.tilesOf(item)) this.taken.add(`${item.floor},${x},${z}`);
  }

  /**
   * Tries every facing and every corner tile where the footprint fits, and keeps spots with a wall
   * behind and walkable floor in front. Positions are centres, hence the half footprints. The dice
   * are rolled only for spots that pass.
   */
  private alongWall(kind: string): void {
    const { house } = this.raised;
    const { floor, x: x0, z: z0, w, d } = this.room;
    const base = KINDS[kind]!;
    const places: { x: number; z: number; facing: number; rank: number; tiles: Point[] }[] = [];
    const isKitchen = ['fridge', 'stove', 'counter', 'kitchen_sink', 'dishwasher'].includes(base.base);
    for (let facing = 0; facing < 4; facing++) {
      const [fw, fd] = House.footprint({ kind, facing });
      const [dx, dz] = WAYS[facing]!;
      for (let z = z0; z <= z0 + d - fd; z++)
        for (let x = x0; x <= x0 + w - fw; x++) {
          const tiles = House.tilesOf({ index: 0, kind, floor, x: x + fw / 2, z: z + fd / 2, facing });
          if (!tiles.every(([tx, tz]) => this.isOpen(tx, tz))) continue;
          // The back row: tiles with no tile of the same thing behind them. Each of these needs a
          // wall, so nothing sticks out past a wall's end. Doors and arches rule a spot out, while
          // other cuts such as windows only lower its rank.
          const back = tiles.filter(([tx, tz]) => !tiles.some(([ox, oz]) => ox === tx - dx && oz === tz - dz));
          const walls = back.map(([tx, tz]) => House.wallBeside(house, floor, tx, tz, (facing + 2) & 3));
          if (!walls.every((wall) => wall && wall.cut?.kind !== 'door' && wall.cut?.kind !== 'arch')) continue;
          const front = tiles
            .map(([tx, tz]) => [tx + dx, tz + dz] as const)
            .filter(([tx, tz]) => !tiles.some(([ox, oz]) => ox === tx && oz === tz));
          // Kept tiles are fine in front, since one only has to stand there, but stairs and other
          // things are not.
          if (!front.every(([tx, tz]) => this.isWalkable(tx, tz))) continue;
          let rank = roll(this.dice) * 1.4;
          // High things do not stand before windows, and things of a kitchen stand in a row.
          if (walls.some((wall) => wall?.cut)) rank -= base.d > 0 && isTall(kind) ? 2.5 : 0.2;
          // With rolls between 0 and 1 the dice give at most 1.4, so a bonus of 1.6 for a
          // neighbour outweighs them when corners and windows are equal.
          if (isKitchen)
            rank += 1.6 * this.neighbours(tiles, ['fridge', 'stove', 'counter', 'kitchen_sink', 'dishwasher'], facing);
          if (base.base === 'end_table') rank += 2.5 * this.neighbours(tiles, ['bed', 'sofa'], facing);
          // Works only if the sofa is already there, which is why it comes before the television
          // in the list for `L`.
          if (base.base === 'tv') rank += 3 * this.opposite(x + fw / 2, z + fd / 2, facing);
          if (tiles.some(([tx, tz]) => (tx === x0 || tx === x0 + w - 1) && (tz === z0 || tz === z0 + d - 1)))
            rank += ['lamp', 'plant', 'bookshelf', 'coat'].includes(base.base) ? 1.2 : 0.4;
          places.push({ x: x + fw / 2, z: z + fd / 2, facing, rank, tiles });
        }
    }
    // The flood fill is the costly test, so it runs from the best rank downwards and stops at the
    // first spot that passes.
    const best = places.sort((a, b) => b.rank - a.rank).find(({ tiles }) => this.staysWhole(tiles));
    if (!best) return;
    this.add(kind, best.x, best.z, best.facing);
    if (['desk', 'computer'].includes(base.base)) this.chairAt(best.x, best.z, best.facing, kind);
  }

  /**
   * A yes or no, given as 1 or 0 so that it can be multiplied into a rank. Tiles must share an
   * edge, and the facing must be the same, so that both things look out from the wall the same
   * way.
   */
  private neighbours(tiles: readonly Point[], bases: readonly string[], facing: number): number {
    return this.raised.house.items.some(
      (item) =>
        item.floor === this.room.floor &&
        bases.includes(KINDS[item.kind]!.base) &&
        item.facing === facing &&
        House.tilesOf(item).some(([x, z]) => tiles.some(([tx, tz]) => Math.abs(tx - x) + Math.abs(tz - z) === 1)),
    )
      ? 1
      : 0;
  }

  /** How well somebody on the sofa sees it. */
  private opposite(x: number, z: number, facing: number): number {
    const sofa = this.raised.house.items.find(
      (item) => KINDS[item.kind]!.base === 'sofa' && item.floor === this.room.floor && this.isInside(item),
    );
    // Counts only if the sofa looks back at the spot and lies more than one tile ahead; then it
    // falls with the sideways offset. A sofa 4 ahead and 1 aside gives 1 / 2, which adds 1.5 to
    // the rank.
    if (!sofa) return 0;
    const [dx, dz] = WAYS[facing]!;
    const isFacing = sofa.facing === ((facing + 2) & 3);
    const aside = Math.abs(dx ? sofa.z - z : sofa.x - x);
    const ahead = dx * (sofa.x - x) + dz * (sofa.z - z);
    return isFacing && ahead > 1 ? 1 / (1 + aside) : 0;
  }

  private isInside({ x, z }: Item): boolean {
    const { x: x0, z: z0, w, d } = this.room;
    return x > x0 && z > z0 && x < x0 + w && z < z0 + d;
  }

  /**
   * Steps from the centre of the desk over half its depth and half a tile more. For a wide one the
   * centre lies on a tile edge, so it also shifts by 0.5: a 2 by 1 desk centred at (6, 0.5) that
   * faces +z gives (6.5, 1.5), tile (6, 1). The chair turns back to the desk, and is left out if
   * it would block the way.
   */
  private chairAt(x: number, z: number, facing: number, kind: string): void {
    const [dx, dz] = WAYS[facing]!;
    const away = KINDS[kind]!.d / 2 + 0.5;
    const wide = KINDS[kind]!.w > 1 ? 0.5 : 0;
    const [cx, cz] = [x + dx * away + Math.abs(dz) * wide, z + dz * away + Math.abs(dx) * wide];
    const tile: Point = [Math.floor(cx), Math.floor(cz)];
    if (this.isOpen(...tile) && this.staysWhole([tile]))
      this.add(KINDS[kind]!.base === 'desk' ? 'chair' : 'chair_office', tile[0] + 0.5, tile[1] + 0.5, (facing + 2) & 3);
  }

  /**
   * Tests neither free tiles nor the way through, so `m` suits only things that others may stand
   * on. Rounding down keeps it on whole tiles: 4 wide in a room of 7 starts at 1, with its centre
   * at 3.
   */
  private middle(kind: string): void {
    const { x, z, w, d } = this.room;
    const facing = w >= d ? 0 : 1;
    const [fw, fd] = House.footprint({ kind, facing });
    if (fw > w || fd > d) return;
    this.add(kind, x + Math.floor((w - fw) / 2) + fw / 2, z + Math.floor((d - fd) / 2) + fd / 2, facing);
  }

  /** A table with chairs around it. */
  private dine(kind: string): void {
    const { x: x0, z: z0, w, d } = this.room;
    const places: { x: number; z: number; facing: number; rank: number; tiles: Point[] }[] = [];
    for (const facing of [0, 1]) {
      const [fw, fd] = House.footprint({ kind, facing });
      for (let z = z0; z <= z0 + d - fd; z++)
        for (let x = x0; x <= x0 + w - fw; x++) {
          const tiles = House.tilesOf({ index: 0, kind, floor: this.room.floor, x: x + fw / 2, z: z + fd / 2, facing });
          if (!tiles.every(([tx, tz]) => this.isOpen(tx, tz))) continue;
          // Looks 0.4 past the middle of each side, which falls in the next tile. Seats are whole
          // numbers from 0 to 4, so a roll below 1 only decides between tables with equally many.
          const seats = WAYS.filter(([dx, dz]) =>
            this.isOpen(Math.floor(x + fw / 2 + dx * (fw / 2 + 0.4)), Math.floor(z + fd / 2 + dz * (fd / 2 + 0.4))),
          ).length;
          places.push({ x: x + fw / 2, z: z + fd / 2, facing, rank: seats + roll(this.dice), tiles });
        }
    }
    const best = places.sort((a, b) => b.rank - a.rank).find(({ tiles }) => this.staysWhole(tiles));
    if (!best) return;
    const table = this.add(kind, best.x, best.z, best.facing);
    const chair = choose(this.dice, ['chair', 'chair_white', 'chair_soft', 'stool']);
    const tiles = House.tilesOf(table);
    let count = 0;
    // Walks round the edge of the table; its own tiles and chairs already set are no longer open.
    // The way through is tested anew for each chair, because the one before has narrowed the room.
    // At most four are set, each facing the table.
    for (const [x, z] of tiles)
      for (const [side, [dx, dz]] of WAYS.entries()) {
        const tile: Point = [x + dx, z + dz];
        if (count >= 4 || !this.isOpen(...tile) || !this.staysWhole([tile])) continue;
        this.add(chair, tile[0] + 0.5, tile[1] + 0.5, (side + 2) & 3);
        count++;
      }
  }

  /**
   * Hung things take no floor, so `taken` does not know them. `busy` is built from the house
   * instead, to keep pictures from sharing a tile or vanishing behind something tall. Only uncut
   * walls away from stairs count, and the dice choose among them evenly, without ranks.
   */
  private hang(kind: string): void {
    const { house } = this.raised;
    const { floor, x: x0, z: z0, w, d } = this.room;
    const places: { x: number; z: number; facing: number }[] = [];
    const busy = new Set<number>();
    for (const item of house.items)
      if (item.floor === floor && (KINDS[item.kind]!.isHung || isTall(item.kind)))
        for (const [tx, tz] of House.tilesOf(item)) busy.add(tx + tz * 64);
    for (let z = z0; z < z0 + d; z++)
      for (let x = x0; x < x0 + w; x++)
        for (let facing = 0; facing < 4; facing++) {
          const wall = House.wallBeside(house, floor, x, z, (facing + 2) & 3);
          if (wall && !wall.cut && !busy.has(x + z * 64) && !this.isStair(x, z))
            places.push({ x: x + 0.5, z: z + 0.5, facing });
        }
    if (places.length === 0) return;
    const { x, z, facing } = choose(this.dice, places);
    this.add(kind, x, z, facing);
  }
}

/**
 * Goes by `base` and not by kind, so variants with the same base count alike. Both the window
 * penalty in `alongWall` and the busy tiles in `hang` depend on this list.
 */
const isTall = (kind: string): boolean =>
  ['bookshelf', 'fridge', 'dresser', 'cupboard', 'fireplace', 'tv', 'lamp', 'clock', 'piano', 'stereo'].includes(
    KINDS[kind]!.base,
  );
