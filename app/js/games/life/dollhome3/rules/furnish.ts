/*
 * Fills the rooms of a house with furniture. furnish makes one Taste for the whole house and one
 * Furnisher for each room, then picks a function by the room's kind. Taste holds the choices that
 * make rooms match, and lists that rooms use up as they go, so the order of rooms affects what
 * each one gets. Placing can fail for want of space, which is why many results are tested before
 * anything is put on or beside a piece. Cribs still wanted at the end are tried in a second pass.
 */
import { DUD, OBJECTS, WOOD } from '../tables/objects.ts';
import { forward, type Rng } from './core.ts';
import type { Style } from './houses.ts';
import { Furnisher, type Room } from './rooms.ts';
import type { Lot, Ob, World } from './world.ts';

/**
 * The cloth colour comes first; beds and chairs take only that entry, while soft furniture gets
 * the pair.
 */
const colours = (rng: Rng): string[] => [rng.pick(DUD), rng.pick(WOOD)];

/** What a family likes, and what it still has to put somewhere. */
class Taste {
  /**
   * The kitchen looks through these to learn whether the house has a dining room.
   */
  readonly rooms: readonly Room[];
  readonly level: Style['level'];
  readonly wood: string;
  readonly cloth: string[];
  readonly kitchenColours: string[];
  readonly chair: string;
  readonly light: string;
  readonly curtain: string;
  readonly pictures: string[];
  readonly greens: string[];
  readonly spare: string[];
  /** How many cribs are wanted, and stand. */
  readonly cribs: number;
  /**
   * Bedrooms, nurseries and the last pass of furnish all raise this, so each knows what the others
   * have already set up.
   */
  placed = 0;
  private readonly rng: Rng;

  /**
   * All choices draw on the same rng, so adding, removing or moving a draw here changes what later
   * draws give for the same seed. level and rng must be set before the first call of tier, which
   * reads both.
   */
  constructor(rooms: readonly Room[], level: Style['level'], cribs: number, rng: Rng) {
    this.rooms = rooms;
    this.level = level;
    this.cribs = cribs;
    this.rng = rng;
    this.wood = rng.pick(WOOD);
    this.cloth = colours(rng);
    this.kitchenColours = [
      rng.pick(['#e8e0d0', '#f0f0f0', '#d8b890', '#3a3a40', '#c8a070']),
      rng.pick([...WOOD, '#4a6a9a', '#4a8a6a', '#a84a3a', '#e8b840']),
    ];
    // A name listed twice fills two places in the draw: at level 0, chair_wood has two of three.
    this.chair = this.tier(
      ['chair_wood', 'stool', 'chair_wood'],
      ['chair_ladder', 'chair_soft', 'chair_wood'],
      ['chair_lux', 'chair_soft'],
    );
    this.light = this.tier(
      ['ceil_bulb', 'ceil_shade'],
      ['ceil_shade', 'ceil_globe', 'ceil_fan'],
      ['ceil_chandelier', 'ceil_globe'],
    );
    this.curtain = rng.pick(['curtain', 'curtain_floral', 'curtain_stripe']);
    // Rooms pop from this list, so a picture from it hangs once in the house. When it runs out,
    // the caller's own fallback is used, and that may repeat.
    this.pictures = rng.shuffle([
      'painting_field',
      'painting_lake',
      'painting_dusk',
      'painting_night',
      'painting_house',
      'painting_feast',
      'painting_squares',
      'painting_lines',
      'painting_aunt',
      'painting_uncle',
      'map_wall',
      'tapestry',
      'fish_trophy',
      'antlers',
      'poster',
    ]);
    // Read by index and not used up: the living room takes the first and larger halls the second,
    // so two such halls ask for the same plant.
    this.greens = rng.shuffle(['plant_ficus', 'plant_big', 'plant_monstera', 'cactus']);
    // Popped like the pictures, by living rooms, single bedrooms, studies and halls.
    this.spare = rng.shuffle([
      'aquarium',
      'bird_cage',
      'globe',
      'clock_grand',
      'guitar',
      'chair_rocking',
      'sculpture',
      'vase',
      'coat_rack',
      'umbrella_stand',
      'sewing',
      'punch_bag',
      'telescope',
      'lamp_fringe',
    ]);
  }

  /** One of those kinds that go with the way the family lives. */
  tier<T>(...kinds: readonly T[][]): T {
    // A level beyond the last list falls back to that list: level 2 with two lists reads index 1.
    return this.rng.pick(kinds[Math.min(this.level, kinds.length - 1)]!);
  }

  /**
   * Hands out the same cloth array every time, unlike wooden, which builds a new one.
   */
  get soft(): Partial<Ob> {
    return { col: this.cloth };
  }
  get wooden(): Partial<Ob> {
    return { col: [this.wood, this.wood] };
  }
}

/**
 * Seats and screen are asked for first, while the room is still empty; smaller things take what is
 * left.
 */
function living(f: Furnisher, home: Taste): void {
  const { room, rng } = f;
  const { level, pictures, greens, spare, soft, wooden } = home;
  f.watch(
    home.tier(['tv_cheap'], ['tv', 'tv'], ['tv_big', 'tv_lux']),
    home.tier(['sofa_cheap', 'sofa_futon'], ['sofa', 'sofa_floral'], ['sofa_leather', 'sofa_lux']),
    soft,
  );
  f.wall(home.tier(['shelf_cheap'], ['shelf', 'shelf_wide'], ['shelf_lux', 'shelf_wide']), wooden);
  f.wall(
    home.tier(['armchair_bag', 'armchair_granny'], ['armchair', 'armchair_granny'], ['armchair_lux', 'armchair_egg']),
    soft,
  );
  // Above level 0 there is always a try for music; at level 0 only half the time.
  if (level || rng.chance(0.5)) f.wall(home.tier(['stereo'], ['stereo', 'jukebox'], ['stereo_lux']));
  f.wall(greens[0]!);
  f.wall(home.tier(['lamp_floor'], ['lamp_floor', 'lamp_paper'], ['lamp_arc', 'lamp_fringe']));
  // The phone, lamp or photo is tried only if the end table found a place, since it has to stand
  // on one.
  if (f.wall('table_end', wooden)) f.on(rng.pick(['phone', 'lamp_table', 'photo']), (ob) => ob.t === 'table_end');
  // A room of 6 by 6 counts 36 and gets the extras; one of 8 by 4 counts 32 and does not.
  if (room.w * room.h > 32) {
    if (level === 2) f.wall(rng.pick(['fireplace', 'piano']));
    f.wall(spare.pop() ?? 'globe');
  }
  f.rug(rng.pick(['rug_big', 'rug_plain', 'rug_floral', 'rug_round', 'rug_small', 'rug_stripe', 'rug_bear']));
  // Level 0 tries one picture, level 2 three.
  for (let at = 0; at < 1 + level; at++) f.hang(pictures.pop() ?? 'poster');
  f.hang(rng.pick(['clock_wall', 'clock_cuckoo', 'wall_sconce', 'shelf_wall']));
}

function kitchen(f: Furnisher, home: Taste): void {
  const { room, rng, world, lot } = f;
  const { level, wood, cloth, kitchenColours, wooden } = home;
  const props = { col: kitchenColours };
  const counter = home.tier(['counter_cheap'], ['counter'], ['counter_stone']);
  const [fridge, stove, sink] = [
    home.tier(['fridge_cheap'], ['fridge'], ['fridge_lux']),
    home.tier(['stove_cheap'], ['stove'], ['stove_lux']),
    home.tier(['sink_kitchen'], ['sink_kitchen'], ['sink_kitchen_lux']),
  ];
  // Every order has a fridge, a stove, a sink and at least two counters; only the sequence and the
  // sixth piece differ.
  const orders = [
    [fridge, counter, stove, sink, counter, counter],
    [stove, counter, sink, counter, fridge, 'trash_kitchen'],
    [counter, stove, counter, sink, fridge, counter],
    [sink, counter, stove, fridge, counter, 'dishwasher'],
    [fridge, sink, counter, stove, counter, 'washer'],
    [counter, sink, stove, counter, fridge, 'dishwasher'],
  ];
  f.line(rng.pick(orders), {});
  // The row was placed without colours, so counters and kitchen sinks are painted afterwards. The
  // search covers the lot on this level, not just this room. Each object gets its own copy of the
  // array, so a later change to one does not reach the others.
  for (const ob of world.objectsInLot(
    lot.id,
    (one) => one.lv === room.lv && (OBJECTS[one.t]!.counter === true || one.t.startsWith('sink_k')),
  ))
    ob.col = [...props.col];
  const isCounter = (ob: Ob) => OBJECTS[ob.t]!.counter === true;
  // Shuffling and cutting gives two different gadgets, never the same one twice.
  for (const type of rng
    .shuffle(['microwave', 'coffee_maker', 'toaster', 'blender', 'bread_box', 'radio', 'samovar'])
    .slice(0, 2))
    f.on(type, isCounter);
  // A kitchen under 24 tiles leaves the table to the dining room if there is one: 5 by 4 goes
  // without, 6 by 4 gets its own. If nothing fits in the open floor, a plastic table against the
  // wall is tried.
  const table =
    home.rooms.some(({ kind }) => kind === 'D') && room.w * room.h < 24
      ? undefined
      : (f.free(
          home.tier(
            ['table_square', 'table_plastic'],
            ['table_square', 'table_round'],
            ['table_round', 'counter_island'],
          ),
          wooden,
        ) ?? f.wall('table_plastic'));
  if (table) f.chairs(table, home.chair, 4, { col: [wood, cloth[0]!] });
  if (table && rng.chance(0.6)) f.on('fruit_bowl', (ob) => ob === table);
  f.hang(rng.pick(['cupboard', 'cupboard_glass']));
  f.hang('calendar');
  if (level) f.hang('hood');
  f.wall('trash_kitchen');
}

function dining(f: Furnisher, home: Taste): void {
  const { rng } = f;
  const { wood, cloth, pictures, wooden } = home;
  const table = f.free(
    home.tier(
      ['table_dining'],
      ['table_dining', 'table_cloth', 'table_oak'],
      ['table_glass', 'table_banquet', 'table_oak'],
    ),
    wooden,
  );
  // The comma keeps both calls under the one condition, so without a table neither chairs nor a
  // centrepiece are tried.
  if (table)
    f.chairs(table, home.chair, 6, { col: [wood, cloth[0]!] }),
      f.on(rng.pick(['flowers', 'candles', 'flowers_lux']), (ob) => ob === table);
  f.wall(rng.pick(['dresser', 'wine_rack', 'clock_grand']));
  f.hang(pictures.pop() ?? 'painting_fruit');
}

function bath(f: Furnisher, home: Taste): void {
  const { room } = f;
  // A tub needs more than 11 tiles and a free place. If either is lacking, the room gets a shower,
  // and in a small room the tub is not even tried.
  if (
    !(
      room.w * room.h > 11 &&
      f.wall(home.tier(['bathtub'], ['bathtub', 'bathtub_claw'], ['bathtub_claw', 'bathtub_lux']))
    )
  )
    f.wall(home.tier(['shower'], ['shower'], ['shower_lux']));
  f.wall(home.tier(['toilet'], ['toilet'], ['toilet', 'toilet_lux']));
  // The vanity may not fit where a plain sink still does.
  f.wall(home.tier(['sink_bath'], ['sink_bath', 'sink_vanity'], ['sink_vanity'])) ?? f.wall('sink_bath');
  if (room.w * room.h > 11) f.wall(home.tier(['shower'], ['shower', 'washer'], ['shower_lux', 'washer']));
  f.hang('mirror');
  f.hang('towel_rack');
  f.rug('doormat');
}

function bedroom(f: Furnisher, home: Taste): void {
  const { rng } = f;
  const { level, wood, cloth, pictures, wooden } = home;
  const bed = f.wall(
    home.tier(['bed_double'], ['bed_double', 'bed_double_old'], ['bed_double_lux', 'bed_canopy', 'bed_round']),
    { col: [wood, cloth[0]!] },
  );
  // When no double bed fits, a single one is tried so that the room still has somewhere to sleep.
  if (!bed) f.wall('bed_single');
  for (let at = 0; at < 2; at++)
    if (f.wall('nightstand', wooden)) f.on(at ? 'alarm_clock' : 'lamp_table', (ob) => ob.t === 'nightstand');
  f.wall(home.tier(['dresser'], ['wardrobe', 'dresser'], ['wardrobe_lux', 'dresser_wide']), wooden);
  // The count is checked before placing, and goes up only if the crib really stands.
  if (home.placed < home.cribs && f.wall('crib')) home.placed++;
  if (level) f.wall(rng.pick(['vanity', 'mirror_full', 'armchair']));
  f.rug(rng.pick(['rug_small', 'rug_stripe', 'rug_floral', 'rug_round']));
  f.hang(pictures.pop() ?? 'painting_dusk');
}

function single(f: Furnisher, home: Taste): void {
  const { wood, cloth, pictures, spare, wooden } = home;
  f.wall(home.tier(['bed_cot', 'bed_iron'], ['bed_single', 'bed_iron'], ['bed_single']), { col: [wood, cloth[0]!] });
  if (f.wall('desk_cheap', wooden)) deskChair(f, 'desk_cheap');
  f.wall('dresser', wooden);
  f.wall(spare.pop() ?? 'guitar');
  f.hang('poster');
  f.hang(pictures.pop() ?? 'map_wall');
}

function children(f: Furnisher, home: Taste): void {
  const { room, rng } = f;
  const { wood, cloth } = home;
  f.wall('bed_kid');
  // A second bed needs more than 15 tiles, so 4 by 4 is the smallest square room that is tried.
  if (room.w * room.h > 15) f.wall('bed_single', { col: [wood, cloth[0]!] });
  f.wall(rng.pick(['toybox', 'dollhouse', 'rocking_horse']));
  if (f.wall('desk_school')) deskChair(f, 'desk_school');
  f.wall(rng.pick(['toybox', 'train_set', 'toy']));
  f.rug('rug_kids');
  f.hang('poster');
}

function nursery(f: Furnisher, home: Taste): void {
  const { wood, cloth } = home;
  // A nursery tries at least one crib even when none is wanted, so placed can end up above cribs.
  // The first is plain, the others are crib_lux.
  for (let at = 0; at < Math.max(1, home.cribs); at++) if (f.wall(at ? 'crib_lux' : 'crib')) home.placed++;
  f.wall('chair_rocking');
  f.wall('toybox');
  f.wall('bed_single', { col: [wood, cloth[0]!] });
  f.rug('rug_round');
}

function study(f: Furnisher, home: Taste): void {
  const { rng } = f;
  const { pictures, spare, wooden } = home;
  if (f.wall(home.tier(['desk'], ['desk'], ['desk_lux']), wooden)) {
    deskChair(f, 'desk', home.tier(['computer_cheap'], ['computer'], ['computer_lux']));
    f.on('lamp_desk', (ob) => ob.t.startsWith('desk'));
  }
  f.wall(home.tier(['shelf'], ['shelf', 'shelf_wide'], ['shelf_lux']), wooden);
  f.wall(
    rng.pick(['easel', 'telescope', 'weights', 'treadmill', 'workbench', 'drums', 'potter_wheel', 'sewing', 'piano']),
  );
  f.wall(spare.pop() ?? 'globe');
  f.hang(pictures.pop() ?? 'painting_lines');
}

/**
 * Also serves every room whose letter is not in the table of kinds.
 */
function hall(f: Furnisher, home: Taste): void {
  const { room, rng } = f;
  const { greens, spare } = home;
  f.wall(rng.pick(['coat_rack', 'umbrella_stand']));
  if (room.w * room.h > 12) f.wall(greens[1]!), f.wall(spare.pop() ?? 'knight');
  f.hang('wall_sconce');
}

const kinds: Readonly<Record<string, (f: Furnisher, home: Taste) => void>> = {
  L: living,
  K: kitchen,
  D: dining,
  B: bath,
  R: bedroom,
  S: single,
  C: children,
  N: nursery,
  O: study,
};

/** What stands in each kind of room, from what was given away to what one shows. */
export function furnish(world: World, lot: Lot, rooms: readonly Room[], style: Style, rng: Rng, cribs = 0): void {
  // One Taste for all rooms; making it inside the loop would lose the matching woods and refill
  // the lists.
  const home = new Taste(rooms, style.level, cribs, rng);
  const { light, curtain } = home;
  for (const room of rooms) {
    const f = new Furnisher(world, lot, room, rng);
    (kinds[room.kind] ?? hall)(f, home);
    f.light(room.kind === 'C' ? 'ceil_stars' : room.kind === 'B' ? 'ceil_globe' : light);
    // Bathrooms get no curtain, and the kinds L, R, D and O get two.
    if (room.kind !== 'B') f.hang(curtain, true);
    if (/[LRDO]/.test(room.kind)) f.hang(curtain, true);
  }
  // Runs after all rooms are furnished, so leftover cribs take only space that nothing else used.
  // Each suitable room gets at most one more.
  for (const room of rooms) {
    if (home.placed >= cribs) break;
    if (/[LRSH]/.test(room.kind) && new Furnisher(world, lot, room, rng).wall('crib')) home.placed++;
  }
}

/** A computer on the desk, and the chair before it. */
function deskChair(
  f: Furnisher,
  desk: string,
  chair = 'chair_office',
  machine: string | null = 'computer_cheap',
): void {
  const { world, lot, room } = f;
  // Looks only inside this room's rectangle and on its level, so a desk next door is not taken. Of
  // several matches the last in the list is used.
  const found = world
    .objectsInLot(
      lot.id,
      (ob) =>
        ob.t.startsWith(desk) &&
        ob.lv === room.lv &&
        ob.x >= room.x &&
        ob.y >= room.y &&
        ob.x < room.x + room.w &&
        ob.y < room.y + room.h,
    )
    .at(-1);
  if (!found) return;
  const [fx, fy] = forward(found.r);
  // Tries the tile in front of each part of the desk until the chair fits, then stops, so there is
  // one chair at most.
  for (const [x, y] of world.tilesOf(found)) {
    // Turned half round to face the desk: rotation 3 gives 5 & 3, which is 1.
    if (!f.put(chair, x + fx, y + fy, (found.r + 2) & 3)) continue;
    // The machine goes on the desk tile behind that chair. If it cannot be placed, the chair stays
    // without it.
    if (machine && world.canPlace(machine, x, y, found.r, { lv: room.lv }).ok)
      world.placeObject(machine, x, y, found.r, { lv: room.lv });
    return;
  }
}
