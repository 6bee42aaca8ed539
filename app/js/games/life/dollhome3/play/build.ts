/*
 * Turns pointer positions into building work on the chosen lot: walls, floors, ground, pools,
 * stairs, openings, paint and roofs. Everything passes through a Plan that carries ok, a reason
 * and a cost: planAt makes one for the current tool, buildGhost draws it, and on release apply
 * hands it to the function that changes the world and settles the money. The shared state is
 * ui.building.work, with the tool, the open drag, the hovered plan and the chosen variants,
 * together with the shown storey. buildDown opens a drag, buildMove renews the hover, and buildUp
 * plans again at the release point before anything is carried out. A click with the hammer goes
 * round the plans and acts on what lies under the pointer. Costs below zero are refunds.
 */
import { make } from '#lib/make.ts';
import { Geo, WALL_H } from '../../kit/geo.ts';
import { fmtMoney, forward, TER } from '../rules/core.ts';
import { footprint, type Lot, layerOf, type Ob, type Wall } from '../rules/world.ts';
import {
  BUILD_COSTS,
  BUILD_TOOLS,
  DOORS,
  FLOOR_LIST,
  FLOORS,
  GROUNDS,
  PAINTS,
  ROOF_STYLES,
  WINDOWS,
} from '../tables/build.ts';
import { OBJECTS } from '../tables/objects.ts';
import type { UI } from '../ui.ts';
import { iconSVG } from '../view/icons.ts';
import type { BuildMode, Edge, Plan } from './building.ts';
import {
  afterBuild,
  bumpDollhome,
  buyClick,
  buyHover,
  cellThumb,
  poolThumb,
  refreshElevators,
  releaseObj,
  sellValue,
  spend,
} from './buy.ts';
import { BAD, OK } from './marks.ts';

/**
 * These tools work on the edges between tiles, so their drags start at a grid corner. buildDown
 * and planAt both ask this list and have to agree, or drag.from would hold a tile where a corner
 * is expected.
 */
const edgeTools = ['wall', 'fence', 'room', 'hammer'];

// The tools.

export function showTools(ui: UI): void {
  // The bar must already be open here. The three parts of the panel have to be in place before
  // renderTool runs, since it finds the buttons, the list and the info box by selector.
  const { panel } = ui.building.bar!;
  const row = make('div', 'dhm3-cat-tabs');
  for (const [key, icon, name] of BUILD_TOOLS) {
    const button = make('button', 'dhm3-icon');
    button.innerHTML = iconSVG(icon, 18);
    button.tabIndex = -1;
    button.dataset.tool = key;
    ui.tips.on(button, name);
    button.onclick = () => {
      // The mode object is read at the moment of the click, not when the button is made, so the
      // button acts on whatever work is current.
      const work = ui.building.work!;
      work.tool = key;
      // A drag begun with another tool may hold a corner where this one wants a tile, and the old
      // hover is a plan for the old tool, so both go.
      work.drag = null;
      work.hover = null;
      ui.renderer.showRoofs = key === 'roof';
      ui.audio.ui('click');
      renderTool(ui);
    };
    row.append(button);
  }
  panel.replaceChildren(row, make('div', 'dhm3-items dhm3-scroll'), make('div', 'dhm3-info'));
  renderTool(ui);
}

/**
 * One entry in the list under the tools. Without a price the button shows the name instead; a
 * picture wins over a colour, and with neither of them a roof icon is drawn.
 */
interface Option {
  key: string;
  name: string;
  price?: number;
  picture?: string;
  colour?: string;
}

/** What the chosen tool can do, and how one chooses it. */
function optionsOf(
  ui: UI,
  work: BuildMode,
): { now: string; list: Option[]; choose: (key: string) => void } | undefined {
  const { atlas } = ui.renderer;
  // Makes a converter for rows of key, name and price. The prefix leads from the key to its atlas
  // cell: floors are looked up as 'fl_' plus the key, paints by the bare key.
  const swatch =
    (prefix: string) =>
    ([key, name, price]: readonly [string, string, number]): Option => ({
      key,
      name,
      price,
      picture: cellThumb(atlas, prefix + key, 56),
    });
  const lot = ui.game.lots[work.lot]!;
  switch (work.tool) {
    case 'door':
      return {
        now: work.door,
        list: Object.entries(DOORS).map(([key, { name, price, colour }]) => ({ key, name, price, colour })),
        choose: (key) => void (work.door = key),
      };
    case 'win':
      return {
        now: work.win,
        list: Object.entries(WINDOWS).map(([key, { name, price, colour }]) => ({ key, name, price, colour })),
        choose: (key) => void (work.win = key),
      };
    // Walls and rooms share the wallpaper list because applyEdges gives a new wall work.paper on
    // both faces.
    case 'paper':
    case 'wall':
    case 'room':
      return { now: work.paper, list: PAINTS.map(swatch('')), choose: (key) => void (work.paper = key) };
    // work.floor is an index, not a key. Index 0 means no floor, which is what applyTiles writes
    // on removal, so the list leaves the first row out.
    case 'floor':
      return {
        now: FLOOR_LIST[work.floor]!,
        list: FLOORS.slice(1).map(swatch('fl_')),
        choose: (key) => void (work.floor = FLOOR_LIST.indexOf(key)),
      };
    // Ground codes are numbers while option keys are strings, hence the way through String here
    // and back through Number in choose.
    case 'terrain':
      return {
        now: String(work.ground),
        list: GROUNDS.map(([ground, name]) => ({
          key: String(ground),
          name,
          price: BUILD_COSTS.terrain,
          picture: cellThumb(atlas, grounds[ground] ?? 'grass0', 56),
        })),
        choose: (key) => void (work.ground = Number(key)),
      };
    case 'pool':
      return {
        now: work.poolMode,
        list: [
          { key: 'dig', name: 'Бассейн', price: BUILD_COSTS.pool, picture: poolThumb(56) },
          {
            key: 'ladder',
            name: 'Лесенка',
            price: OBJECTS.pool_ladder!.price,
            picture: ui.photo.thing('pool_ladder', OBJECTS.pool_ladder!.col),
          },
        ],
        // The cast only satisfies the type checker: at run time the key may also be 'ladder', and
        // planAt and buildDown compare against that.
        choose: (key) => void (work.poolMode = key as 'dig'),
      };
    case 'stair':
      return {
        now: work.stair,
        list: Object.entries(OBJECTS)
          .filter(([, { stairs, elevator }]) => stairs || elevator)
          .map(([key, { name, price, col }]) => ({ key, name, price, picture: ui.photo.thing(key, col) })),
        choose: (key) => void (work.stair = key),
      };
    // Styles and colours share one list, and a leading '#' tells them apart. Unlike the other
    // tools, a choice here changes the lot at once and costs nothing; the highlight follows the
    // style.
    case 'roof':
      return {
        now: lot.roofStyle,
        list: [
          ...ROOF_STYLES.map(([key, name]) => ({ key, name })),
          ...roofColours.map((colour) => ({ key: colour, name: 'Цвет крыши', colour })),
        ],
        choose: (key) => {
          if (key.startsWith('#')) lot.roof = key;
          else lot.roofStyle = key;
          afterBuild(ui, false);
        },
      };
    // The fence and the hammer have nothing to choose, so the list stays empty and the info box
    // falls back to the tool's own name.
    default:
      return undefined;
  }
}

/**
 * Atlas cells for the ground thumbnails, by terrain code. A code that is not listed gets 'grass0'
 * in optionsOf.
 */
const grounds: Readonly<Record<number, string>> = {
  [TER.dirt]: 'dirt',
  [TER.flowers]: 'flowers',
  [TER.gravel]: 'gravel',
  [TER.sand]: 'sand',
  [TER.plaza]: 'plaza',
  [TER.path]: 'path',
};
const roofColours = ['#7a4a3a', '#4a5a6a', '#5a6a4a', '#8a3a32', '#3a3a42', '#a8825a'];

/**
 * Rebuilds the list from the current state each time, so after a choice the highlight comes from a
 * fresh optionsOf and not from patched buttons. Outside build mode, or with the bar closed,
 * nothing happens.
 */
function renderTool(ui: UI): void {
  const { work, bar } = ui.building;
  if (work?.kind !== 'build' || !bar) return;
  const { panel } = bar;
  for (const button of panel.querySelectorAll<HTMLElement>('[data-tool]'))
    button.classList.toggle('is-on', button.dataset.tool === work.tool);
  const options = optionsOf(ui, work);
  panel.querySelector('.dhm3-items')!.replaceChildren(
    ...(options?.list ?? []).map(({ key, name, price, picture, colour }) => {
      const button = make('button', `dhm3-item${key === options!.now ? ' is-on' : ''}`);
      button.tabIndex = -1;
      if (picture) {
        const image = make('img');
        // Without draggable set to false the browser would start dragging the picture itself when
        // one pulls at the button.
        Object.assign(image, { src: picture, alt: '', draggable: false });
        button.append(image);
      } else if (colour) {
        const patch = make('span', 'dhm3-patch');
        patch.style.background = colour;
        button.append(patch);
      } else button.insertAdjacentHTML('beforeend', iconSVG('b_roof', 30));
      button.append(make('small', '', price === undefined ? name : fmtMoney(price)));
      ui.tips.on(button, name);
      button.onclick = () => {
        options!.choose(key);
        // The hovered plan was reckoned with the former choice, so its price and look no longer
        // hold.
        work.hover = null;
        ui.audio.ui('click');
        renderTool(ui);
      };
      return button;
    }),
  );
  // The tool must have a row in BUILD_TOOLS; its third and fourth entries serve as name and
  // description when no option is chosen.
  const tool = BUILD_TOOLS.find(([key]) => key === work.tool)!;
  const chosen = options?.list.find(({ key }) => key === options.now);
  buildInfo(ui, chosen?.name ?? tool[2], chosen?.price, tool[3]);
  ui.building.refresh();
}

/**
 * An undefined price leaves the price line out, while a price of 0 is shown as 'Бесплатно', so the
 * two must not be merged into one falsy test.
 */
function buildInfo(ui: UI, name: string, price: number | undefined, desc: string): void {
  ui.building.bar?.panel
    .querySelector('.dhm3-info')
    ?.replaceChildren(
      make('b', '', name),
      ...(price === undefined ? [] : [make('span', '', price ? fmtMoney(price) : 'Бесплатно')]),
      make('p', 'dhm3-dim', desc),
    );
}

// Where one points.

const groundAt = (ui: UI, px: number, py: number, z = 0) => {
  // Pointer positions are in frame pixels, but the camera reckons in canvas pixels. With a canvas
  // 1600 wide in a frame of 800, k is 2 and a pointer at 100 becomes 200. The ray is then met with
  // the floor plane of the shown storey.
  const k = ui.canvas.width / ui.frame.width;
  return ui.renderer.cam.ground(px * k, py * k, ui.sight.storey * WALL_H + z);
};
/**
 * Floors to the tile that holds the point, where cornerAt rounds to the nearest grid crossing: a
 * point at 4.7, 2.2 lies in tile 4, 2 but belongs to corner 5, 2.
 */
export const tileAt = (ui: UI, px: number, py: number): readonly [number, number] => {
  const { x, y } = groundAt(ui, px, py);
  return [Math.floor(x), Math.floor(y)];
};
const cornerAt = (ui: UI, px: number, py: number): readonly [number, number] => {
  const { x, y } = groundAt(ui, px, py);
  return [Math.round(x), Math.round(y)];
};

/** The wall under the pointer, where it is drawn: a cut one only as high as it stands. */
export function wallAt(ui: UI, px: number, py: number): { wl: Wall; face: 'a' | 'b' } | null {
  // Sends a ray from the camera through the pointer and meets it with the plane of each wall on
  // this lot and storey, keeping the nearest hit. Null means that no wall was struck.
  const { renderer, game } = ui;
  const { work } = ui.building;
  const k = ui.canvas.width / ui.frame.width;
  const from = renderer.cam.ray(px * k, py * k);
  const { F } = renderer.cam;
  let best: { wl: Wall; face: 'a' | 'b' } | null = null;
  let nearest = Number.POSITIVE_INFINITY;
  for (const wall of game.world.walls) {
    if (!wall || wall.lot !== work?.lot || wall.lv !== ui.sight.storey) continue;
    const axis = wall.o === 'h' ? 1 : 0;
    // An 'h' wall stands on a line of constant y, a 'v' wall on one of constant x, so a single
    // coordinate gives the distance along the ray. The tiny divisor replaces zero when the ray
    // runs parallel to the wall.
    const away = ((wall.o === 'h' ? wall.y : wall.x) - from[axis]) / (F[axis] || 1e-9);
    // How far along the wall the hit lies, from 0 at one end to 1 at the other.
    const along = wall.o === 'h' ? from[0] + F[0] * away - wall.x : from[1] + F[1] * away - wall.y;
    const z = from[2] + F[2] * away - wall.lv * WALL_H;
    const high = renderer.wallHeight(wall, wall.lot);
    // Some slack makes walls easier to hit: a twentieth of a tile past either end and a quarter
    // below the floor. A wall cut lower than 0.5 still answers up to that height.
    if (along < -0.05 || along > 1.05 || z < -0.25 || z > Math.max(high, 0.5) || away > nearest) continue;
    nearest = away;
    // A ray that travels towards greater y, or greater x for a 'v' wall, meets face 'a'; from the
    // other side it meets 'b'.
    best = { wl: wall, face: F[axis] > 0 ? 'a' : 'b' };
  }
  return best;
}

/** The tile into which a face looks. */
const faceTile = (ui: UI, { o, x, y }: Wall, face: 'a' | 'b'): readonly [number, number] => {
  // Face 'a' goes with the first tile edgeTiles returns and 'b' with the second. roomFaces relies
  // on this pairing for every wall it looks at.
  const [one, other] = ui.game.world.edgeTiles(o, x, y);
  const [tx, ty] = face === 'a' ? one! : other!;
  return [tx, ty];
};

/**
 * With no active household there is no money, so whatever has a price is refused.
 */
const funds = (ui: UI): number => ui.game.active?.funds ?? 0;
/**
 * Spending the last coin is allowed: with 100 in hand a cost of 100 passes and 101 is refused. A
 * refused plan carries cost 0, so no price is shown for work that cannot be done.
 */
const paid = (ui: UI, cost: number): { ok: boolean; reason?: string; cost: number } =>
  cost > funds(ui) ? { ok: false, reason: 'Не хватает денег', cost: 0 } : { ok: true, cost };
const refused = (reason: string) => ({ ok: false, reason, cost: 0 });

// Walls.

/** A wall there would run through the middle of something. */
function splitsObject(ui: UI, o: 'h' | 'v', x: number, y: number, lv: number): boolean {
  // True when the same object fills both tiles beside the edge in one layer. Two different objects
  // that merely stand next to each other do not count, and an edge with a tile beyond the map
  // cannot split anything.
  const { world } = ui.game;
  const [one, other] = world.edgeTiles(o, x, y);
  if (!world.inb(one![0], one![1]) || !world.inb(other![0], other![1])) return false;
  return (['occ', 'rug', 'ground'] as const).some((layer) => {
    const ob = world.objAt(one![0], one![1], layer, lv);
    return ob !== undefined && ob === world.objAt(other![0], other![1], layer, lv);
  });
}

/** The edges from one corner to another: a straight line, or all around. */
function edgesBetween(
  [x0, y0]: readonly [number, number],
  [x1, y1]: readonly [number, number],
  isRoom: boolean,
): Edge[] {
  // From 2, 3 to 5, 4 the width is 3 and the height 1, so a line gives three 'h' edges at y 3, for
  // x 2, 3 and 4, while a room gives 3 + 3 + 1 + 1 = 8 edges. A line stays on the row or column of
  // its first corner, equal lengths run across, and two equal corners give no edges.
  const [left, right, top, bottom] = [Math.min(x0, x1), Math.max(x0, x1), Math.min(y0, y1), Math.max(y0, y1)];
  const across = (y: number): Edge[] => Array.from({ length: right - left }, (_, at) => ({ o: 'h', x: left + at, y }));
  const down = (x: number): Edge[] => Array.from({ length: bottom - top }, (_, at) => ({ o: 'v', x, y: top + at }));
  if (isRoom) return [...across(top), ...across(bottom), ...down(left), ...down(right)];
  return right - left >= bottom - top ? across(y0) : down(x0);
}

/**
 * An edge may lie on the far border of the lot, but must not run past it. On a lot with x 0 and w
 * 10, 'h' edges have x from 0 to 9, while 'v' edges may stand at x 0 to 10.
 */
const isInLot = (lot: Lot, { o, x, y }: Edge): boolean =>
  o === 'h'
    ? x >= lot.x && x < lot.x + lot.w && y >= lot.y && y <= lot.y + lot.h
    : x >= lot.x && x <= lot.x + lot.w && y >= lot.y && y < lot.y + lot.h;

function edgePlan(ui: UI, from: readonly [number, number], to: readonly [number, number], tool: string): Plan {
  // The checks run in a fixed order, and the first to fail gives the reason. A refused plan keeps
  // the whole stroke, so that all of it is drawn in the bad colour; an accepted one holds just the
  // edges to be built.
  const { world, lots } = ui.game;
  const lot = lots[ui.building.work!.lot]!;
  const lv = ui.sight.storey;
  const all = edgesBetween(from, to, tool === 'room');
  const base = { kind: 'edges', tool } as const;
  if (tool === 'hammer') {
    // The hammer passes over gaps and over walls of other lots without complaint, and the plan
    // fails only if nothing is left. Refunds are subtracted from zero: two walls worth 70 each
    // give a cost of -140.
    const edges = all.filter(({ o, x, y }) => world.wallOn(o, x, y, lv)?.lot === lot.id);
    const cost = edges.reduce((sum, { o, x, y }) => sum - wallRefund(ui, world.wallOn(o, x, y, lv)!), 0);
    return { ...base, edges, ok: edges.length > 0, cost };
  }
  // No length yet, as when the pointer merely hovers. No reason is given, and apply keeps quiet
  // about such a plan.
  if (all.length === 0) return { ...base, edges: [], ok: false, cost: 0 };
  if (!all.every((edge) => isInLot(lot, edge))) return { ...base, edges: all, ...refused('За пределами участка') };
  // Edges that already have a wall drop out here, so drawing over an old wall neither replaces it
  // nor costs anything.
  const edges = all.filter(({ o, x, y }) => !world.wallOn(o, x, y, lv));
  if (edges.some(({ o, x, y }) => splitsObject(ui, o, x, y, lv)))
    return { ...base, edges: all, ...refused('Мешает мебель') };
  // Floor on one side of the edge is enough, so an outer wall may stand at the rim of a storey.
  const carries = ({ o, x, y }: Edge) => world.edgeTiles(o, x, y).some(([tx, ty]) => world.hasFloor(tx, ty, lv));
  if (!edges.every(carries)) return { ...base, edges: all, ...refused(lv ? 'Сначала положите пол' : 'Здесь вода') };
  const crowd =
    edges.flatMap(({ o, x, y }) => world.edgeTiles(o, x, y)).length > 0 &&
    edges.some(({ o, x, y }) => isLiftDoor(ui, o, x, y, lv));
  if (crowd) return { ...base, edges: all, ...refused('Здесь ходят') };
  return { ...base, edges, ...paid(ui, edges.length * (tool === 'fence' ? BUILD_COSTS.fence : BUILD_COSTS.wall)) };
}

/** A wall there would close a lift or a staircase. */
function isLiftDoor(ui: UI, o: 'h' | 'v', x: number, y: number, lv: number): boolean {
  const { world } = ui.game;
  // Each tile becomes a single index, so an edge can be compared as a pair of numbers in either
  // order.
  const [one, other] = world.edgeTiles(o, x, y).map(([tx, ty]) => world.idx(tx, ty));
  const isEdge = (a: readonly [number, number, ...unknown[]], b: readonly [number, number, ...unknown[]]) => {
    const [p, q] = [world.idx(a[0], a[1]), world.idx(b[0], b[1])];
    return (p === one && q === other) || (p === other && q === one);
  };
  for (const ob of world.eachInLot(ui.building.work!.lot)) {
    const def = OBJECTS[ob.t]!;
    // A lift is entered from the tile in front of it, on each storey it serves, so that edge has
    // to stay open on all of them.
    if (def.elevator && world.objLevels(ob).includes(lv)) {
      const [fx, fy] = forward(ob.r);
      if (isEdge([ob.x, ob.y], [ob.x + fx, ob.y + fy])) return true;
    } else if (def.stairs) {
      const { entry, exit, bottom, top } = world.stairInfo(ob);
      // A staircase has two ends to keep free: the entry on its own storey and the exit one storey
      // higher.
      if ((lv === ob.lv && isEdge(entry, bottom)) || (lv === ob.lv + 1 && isEdge(exit, top))) return true;
    }
  }
  return false;
}

/** What a wall with all that belongs to it gives back, or only its door or window. */
function wallRefund(ui: UI, wall: Wall, part: 'all' | 'opening' = 'all'): number {
  // Suppose a wall costs 70, its door 200 and a picture on it sells for 30: 'all' gives 300,
  // 'opening' gives 200. Asked for the opening of a wall that has none, it returns the full value.
  // It reads the door, window and hanging things as they are now, so call it before changing them.
  const opening = (wall.door ? (DOORS[wall.door]?.price ?? 0) : 0) + (wall.win ? (WINDOWS[wall.win]?.price ?? 0) : 0);
  if (part === 'opening' && (wall.door || wall.win)) return opening;
  const items = ui.game.world
    .wallItems(wall.o, wall.x, wall.y, wall.lv)
    .reduce((sum, ob) => sum + sellValue(ui, ob), 0);
  return (wall.fence ? BUILD_COSTS.fence : BUILD_COSTS.wall) + items + opening;
}

function applyEdges(ui: UI, plan: Plan & { kind: 'edges' }, px: number, py: number): void {
  // The plan has been checked and priced already, so nothing is checked again here.
  const { world } = ui.game;
  const work = ui.building.work!;
  const lv = ui.sight.storey;
  for (const { o, x, y } of plan.edges)
    if (plan.tool === 'hammer') {
      // Hanging things are released while the wall still stands, since they are looked up by its
      // edge. Their worth is already part of plan.cost.
      for (const ob of world.wallItems(o, x, y, lv)) releaseObj(ui, ob);
      world.removeWall(o, x, y, lv);
    } else world.addWall(o, x, y, { lv, lot: work.lot, fence: plan.tool === 'fence', a: work.paper, b: work.paper });
  spend(ui, plan.cost, px, py);
  // A new room on bare ground gets boards: nobody wants to wake up in the grass.
  if (plan.tool === 'room' && lv === 0) {
    // The rooms have to be worked out again before indoor is asked below, or the space just closed
    // in would still count as outdoors.
    world.computeRooms(ui.game.lots[work.lot]);
    const [xs, ys] = [plan.edges.map(({ x }) => x), plan.edges.map(({ y }) => y)];
    // The limits are corners, not tiles: for a room from corner 2 to corner 5 the loop covers
    // tiles 2, 3 and 4. Water and tiles that already have a floor are left alone, and when
    // work.floor is 0 floor 1 is laid, since 0 would mean none.
    for (let y = Math.min(...ys); y < Math.max(...ys); y++)
      for (let x = Math.min(...xs); x < Math.max(...xs); x++)
        if (world.indoor(x, y) && !world.floorAt(x, y) && !world.isWater(x, y))
          world.floor[world.li(x, y)] = work.floor || 1;
    // The floor array was written to directly, so its version has to be raised by hand.
    world.floorVersion++;
  }
  afterBuild(ui, true);
  ui.audio.ui(plan.tool === 'hammer' ? 'demolish' : 'build');
}

// Ground, floors and pools.

function floorRemoveBlock(ui: UI, x: number, y: number, lv: number): string | null {
  // Gives the reason why this floor must stay, or null if it may go. tilePlan asks it for removing
  // floors and also, on storey 0, for digging a pool.
  const { game } = ui;
  const { work } = ui.building;
  const { world } = game;
  if ((['occ', 'surf', 'rug', 'ground', 'ceil'] as const).some((layer) => world.objAt(x, y, layer, lv)))
    return 'Сначала уберите вещи';
  // Someone dead, hidden or inside an object does not stand on the tile and does not block it.
  for (const sim of game.dollhome.values())
    if (
      !sim.dead &&
      !sim.hidden &&
      sim.inside === null &&
      sim.lv === lv &&
      Math.floor(sim.x) === x &&
      Math.floor(sim.y) === y
    )
      return 'Здесь кто-то стоит';
  // People step off a staircase onto its exit tile one storey up; without floor there they would
  // arrive on nothing.
  const isExit = world
    .objectsInLot(work!.lot, ({ t }) => OBJECTS[t]!.stairs === true)
    .some((ob) => {
      const { exit } = world.stairInfo(ob);
      return exit[0] === x && exit[1] === y && exit[2] === lv;
    });
  return isExit ? 'Это выход с лестницы' : null;
}

/** An upper floor lies on rooms, and reaches two tiles over their edge. */
function isCarried(ui: UI, x: number, y: number, lv: number): boolean {
  // Looks at the 5 by 5 block of tiles one storey down, corners included. If the last indoor tile
  // of a row is x 10, floor may reach x 12 above it, but not x 13.
  const { world } = ui.game;
  for (let dy = -2; dy <= 2; dy++)
    for (let dx = -2; dx <= 2; dx++) if (world.indoor(x + dx, y + dy, lv - 1)) return true;
  return false;
}

function tilePlan(
  ui: UI,
  [x0, y0]: readonly [number, number],
  [x1, y1]: readonly [number, number],
  tool: string,
  isOff: boolean,
): Plan {
  // Both end tiles belong to the rectangle, so a press without movement covers one tile. Refusals
  // on the lot and the storey come first, then each tool has its own rules and narrows the tiles
  // to those that would change.
  const { world, lots } = ui.game;
  const work = ui.building.work!;
  const lot = lots[work.lot]!;
  const lv = ui.sight.storey;
  const all: (readonly [number, number])[] = [];
  for (let y = Math.min(y0, y1); y <= Math.max(y0, y1); y++)
    for (let x = Math.min(x0, x1); x <= Math.max(x0, x1); x++) all.push([x, y]);
  const base = { kind: 'tiles', tool, tiles: all, isOff } as const;
  if (all.some(([x, y]) => world.lotAt(x, y) !== lot.id)) return { ...base, ...refused('За пределами участка') };
  if (tool !== 'floor' && lv > 0) return { ...base, ...refused('Это делают на земле') };
  // Runs a test over the tiles in order and returns the first reason found, or undefined if there
  // is none.
  const first = (test: (x: number, y: number) => string | null) => all.map(([x, y]) => test(x, y)).find(Boolean);
  if (tool === 'floor') {
    // Taking up floor gives nothing back, and a single blocked tile refuses the whole rectangle.
    if (isOff) {
      const tiles = all.filter(([x, y]) => world.floorAt(x, y, lv));
      const why = tiles.map(([x, y]) => floorRemoveBlock(ui, x, y, lv)).find(Boolean);
      return { ...base, tiles, ...(why ? refused(why) : { ok: tiles.length > 0, cost: 0 }) };
    }
    // The storey rules hold above the ground only: a floor needs rooms near it below, no tree
    // beneath it, and must not close the hole over a staircase.
    const why = first((x, y) =>
      world.isWater(x, y) && lv === 0
        ? 'Здесь вода'
        : lv > 0 && !isCarried(ui, x, y, lv)
          ? 'Полу не на чем лежать'
          : lv > 0 && OBJECTS[world.objAt(x, y, 'occ', lv - 1)?.t ?? '']?.tree
            ? 'Мешает дерево'
            : lv > 0 && isOverStairs(ui, x, y, lv)
              ? 'Здесь лестница'
              : null,
    );
    if (why) return { ...base, ...refused(why) };
    // Tiles that have this very floor are neither laid nor paid again: of 12 dragged tiles with 4
    // already done, 8 are charged.
    const tiles = all.filter(([x, y]) => world.floorAt(x, y, lv) !== work.floor);
    return { ...base, tiles, ...paid(ui, tiles.length * FLOORS[work.floor]![2]) };
  }
  if (tool === 'terrain') {
    // Terrain codes from TER.sea upwards are left out, so repainting the ground does not touch
    // them.
    const tiles = all.filter(([x, y]) => world.ter(x, y) !== work.ground && world.ter(x, y) < TER.sea);
    return { ...base, tiles, ...paid(ui, tiles.length * BUILD_COSTS.terrain) };
  }
  if (isOff) {
    // Filling in pays back the full digging price, so 6 pool tiles cost minus six times
    // BUILD_COSTS.pool.
    const tiles = all.filter(([x, y]) => world.ter(x, y) === TER.pool);
    return { ...base, tiles, ok: tiles.length > 0, cost: -tiles.length * BUILD_COSTS.pool };
  }
  const tiles = all.filter(([x, y]) => world.ter(x, y) !== TER.pool);
  const why = tiles
    .map(([x, y]) => (world.floorAt(x, y) || world.indoor(x, y) ? 'Не в доме же' : floorRemoveBlock(ui, x, y, 0)))
    .find(Boolean);
  // A tile has four edges: its own 'h' and 'v', and those of its neighbours at y + 1 and x + 1. A
  // wall on one of them stops the digging.
  const isWalled = tiles.some(([x, y]) =>
    [world.wallOn('h', x, y), world.wallOn('h', x, y + 1), world.wallOn('v', x, y), world.wallOn('v', x + 1, y)].some(
      Boolean,
    ),
  );
  if (why || isWalled) return { ...base, tiles, ...refused(why ?? 'Мешает стена') };
  return { ...base, tiles, ...paid(ui, tiles.length * BUILD_COSTS.pool) };
}

/**
 * A staircase also shows up in the storey above its own. Comparing ob.lv with lv - 1 picks the one
 * coming up from below; a staircase that starts on this storey does not count.
 */
const isOverStairs = (ui: UI, x: number, y: number, lv: number): boolean => {
  const ob = ui.game.world.objAt(x, y, 'occ', lv);
  return ob !== undefined && OBJECTS[ob.t]!.stairs === true && ob.lv === lv - 1;
};

function applyTiles(ui: UI, plan: Plan & { kind: 'tiles' }, px: number, py: number): void {
  const { world } = ui.game;
  const work = ui.building.work!;
  const lv = ui.sight.storey;
  // Floors are stored for each storey, terrain only once for the ground, hence li with lv and idx
  // without it. Removing means 0 for a floor and grass for a pool.
  for (const [x, y] of plan.tiles)
    if (plan.tool === 'floor') world.floor[world.li(x, y, lv)] = plan.isOff ? 0 : work.floor;
    else world.terrain[world.idx(x, y)] = plan.tool === 'terrain' ? work.ground : plan.isOff ? TER.grass : TER.pool;
  // The arrays were changed directly, past the methods of the world, so the three versions have to
  // be raised here.
  world.floorVersion++;
  world.version++;
  world.wallVersion++;
  spend(ui, plan.cost, px, py);
  // This must come after the terrain is written, because ladders are tested against the new water.
  if (plan.tool === 'pool') validateLadders(ui, px, py);
  if (lv > 0) refreshElevators(ui);
  afterBuild(ui, lv > 0);
  ui.audio.ui(plan.isOff ? 'demolish' : 'build');
}

/** Ladders that no longer lead into water go, and are paid back. */
function validateLadders(ui: UI, px?: number, py?: number): void {
  const { world } = ui.game;
  const { lot } = ui.building.work!;
  let sum = 0;
  for (const ob of world.objectsInLot(lot, ({ t }) => OBJECTS[t]!.poolEdge === true)) {
    // The ladder is tested as if it were to be placed anew. Its own id is ignored, or it would
    // stand in its own way.
    if (world.canPlace(ob.t, ob.x, ob.y, ob.r, { lot, ignore: ob.id }).ok) continue;
    releaseObj(ui, ob);
    world.removeObject(ob.id);
    sum += OBJECTS[ob.t]!.price;
  }
  // The refunds are gathered and paid in one go; if no ladder had to leave, no money moves.
  if (sum > 0) spend(ui, -sum, px, py);
}

// Stairs, lifts, ladders.

const objectPlan = (
  type: string,
  x: number,
  y: number,
  r: number,
  lv: number,
  checked: { ok: boolean; reason?: string | undefined; top?: number | undefined },
  money: number,
): Plan => {
  const { price } = OBJECTS[type]!;
  // The placement check speaks first: lack of money is named only where the object would otherwise
  // fit. A price equal to the funds still passes.
  const isDear = checked.ok && price > money;
  const ok = checked.ok && !isDear;
  // A top found by the check travels along in st, and applyObject copies it into the placed
  // object.
  return {
    kind: 'bplace',
    type,
    x,
    y,
    r,
    lv,
    ok,
    reason: isDear ? 'Не хватает денег' : checked.reason,
    cost: ok ? price : 0,
    st: checked.top !== undefined && ok ? { top: checked.top } : {},
  };
};

function stairHover(ui: UI, px: number, py: number): Plan {
  const work = ui.building.work!;
  const { world } = ui.game;
  const at = groundAt(ui, px, py);
  const def = OBJECTS[work.stair]!;
  const r = work.turn;
  const [w, d] = footprint(def, r);
  // Sets the footprint round the pointer: with width 3 it starts one tile to the left, while with
  // width 1 or 2 it starts at the pointer's own tile.
  const [x, y] = [Math.floor(at.x) - Math.floor((w - 1) / 2), Math.floor(at.y) - Math.floor((d - 1) / 2)];
  const checked = def.elevator
    ? world.elevatorCheck(work.stair, x, y, r, ui.sight.storey, work.lot)
    : world.stairsCheck(work.stair, x, y, r, ui.sight.storey, work.lot);
  return objectPlan(work.stair, x, y, r, ui.sight.storey, checked, funds(ui));
}

function ladderHover(ui: UI, px: number, py: number): Plan {
  const work = ui.building.work!;
  const { world } = ui.game;
  const k = ui.canvas.width / ui.frame.width;
  // A ladder belongs to the ground, so the pointer is met with height 0 here, whatever storey is
  // shown.
  const at = ui.renderer.cam.ground(px * k, py * k, 0);
  const [x, y] = [Math.floor(at.x), Math.floor(at.y)];
  const check = (r: number) => world.canPlace('pool_ladder', x, y, r, { lot: work.lot });
  let { turn } = work;
  // Over water the ladder turns itself. If the chosen turn does not fit, the other three are tried
  // in order, wrapping round: from 3 come 0, 1 and 2. If none fits, the chosen turn stays and its
  // own check supplies the reason.
  if (!check(turn).ok && world.ter(x, y) === TER.pool)
    turn = [1, 2, 3].map((turn) => (work.turn + turn) & 3).find((r) => check(r).ok) ?? turn;
  return objectPlan('pool_ladder', x, y, turn, 0, check(turn), funds(ui));
}

function applyObject(ui: UI, plan: Plan & { kind: 'bplace' | 'place' }, px: number, py: number): void {
  const { world } = ui.game;
  // st is copied, so the placed object does not share its state with the plan.
  const ob = world.placeObject(plan.type, plan.x, plan.y, plan.r, {
    lv: plan.lv,
    lot: ui.building.work!.lot,
    st: { ...plan.st },
  });
  // Over a staircase there is a hole.
  if (OBJECTS[plan.type]!.stairs) for (const [x, y] of world.tilesOf(ob)) world.floor[world.li(x, y, plan.lv + 1)] = 0;
  spend(ui, plan.cost, px, py);
  afterBuild(ui, true);
  ui.audio.ui('build');
}

function buildObjAt(ui: UI, px: number, py: number): Ob | null {
  const { world } = ui.game;
  const { lot } = ui.building.work!;
  // Only building parts of this lot count, not furniture. The test asks for every storey the
  // object reaches, so a staircase or a lift can be taken down from each of them.
  const isOurs = (ob: Ob | undefined): ob is Ob =>
    ob !== undefined &&
    ob.lot === lot &&
    OBJECTS[ob.t]!.build === true &&
    world.objLevels(ob).includes(ui.sight.storey);
  // The drawn shape is tried first. If the pointer misses it, what stands on the tile below still
  // counts.
  const { hit } = ui.renderer.pick(px, py, { dollhome: false, filter: isOurs });
  if (hit?.kind === 'obj') return hit.ob;
  const [x, y] = tileAt(ui, px, py);
  return (['occ', 'ground'] as const).map((layer) => world.objAt(x, y, layer, ui.sight.storey)).find(isOurs) ?? null;
}

function demolishObj(ui: UI, ob: Ob, px?: number, py?: number): void {
  const { game } = ui;
  const { world } = game;
  // Those on this lot who are off the floor or have the object in their queue are stopped while it
  // still exists; afterwards they would be using something that is gone.
  for (const sim of game.dollhome.values())
    if (!sim.dead && sim.lot === ob.lot && (sim.zOff !== 0 || sim.queue.some(({ target }) => target === ob)))
      game.agenda.hardStop(sim);
  const def = OBJECTS[ob.t]!;
  // The tiles are noted before the removal, since the hole above has to be closed afterwards.
  const tiles = world.tilesOf(ob);
  world.removeObject(ob.id);
  // The hole over the staircase gets floor 1, but only where rooms below still carry it.
  if (def.stairs)
    for (const [x, y] of tiles) if (isCarried(ui, x, y, ob.lv + 1)) world.floor[world.li(x, y, ob.lv + 1)] = 1;
  spend(ui, -def.price, px, py);
  afterBuild(ui, def.stairs === true);
  bumpDollhome(ui);
  ui.audio.ui('demolish');
}

function hammerClick(ui: UI, px: number, py: number): void {
  // The order matters: a building part first, then a wall, then a roof piece. planAt prefers an
  // object to a wall too, so the preview agrees with what the click takes.
  const ob = buildObjAt(ui, px, py);
  if (ob) {
    demolishObj(ui, ob, px, py);
    return;
  }
  const found = wallAt(ui, px, py);
  if (!found) {
    hammerRoof(ui, px, py);
    return;
  }
  const { wl } = found;
  const { world } = ui.game;
  // First one looks what it is worth: with the wall goes all that hangs on it.
  const isOpening = wl.door !== null || wl.win !== null;
  const refund = wallRefund(ui, wl, isOpening ? 'opening' : 'all');
  // A wall with a door or window loses only that and stays; it takes a second click to bring the
  // wall down.
  if (isOpening) {
    Object.assign(wl, { door: null, win: null });
    world.wallVersion++;
  } else {
    // The refund above already counts the hanging things, so it had to be worked out before they
    // are released.
    for (const item of world.wallItems(wl.o, wl.x, wl.y, wl.lv)) releaseObj(ui, item);
    world.removeWall(wl.o, wl.x, wl.y, wl.lv);
  }
  spend(ui, -refund, px, py);
  afterBuild(ui, true);
  ui.audio.ui('demolish');
}

function hammerRoof(ui: UI, px: number, py: number): void {
  const lot = ui.game.lots[ui.building.work!.lot]!;
  const [x, y] = tileAt(ui, px, py);
  // Roof pieces may overlap, and the one laid last goes first.
  const piece = lot.roofPieces.findLast(
    (one) => one.lv === ui.sight.storey && x >= one.x && y >= one.y && x < one.x + one.w && y < one.y + one.h,
  );
  if (!piece) return;
  lot.roofPieces = lot.roofPieces.filter((one) => one !== piece);
  // The piece is paid back by area: 4 by 3 tiles give 12 times BUILD_COSTS.roof.
  spend(ui, -piece.w * piece.h * BUILD_COSTS.roof, px, py);
  afterBuild(ui, false);
  ui.audio.ui('demolish');
}

// Doors, windows, paint, roofs.

function openingHover(ui: UI, px: number, py: number, part: 'door' | 'win'): Plan | null {
  const wl = wallAt(ui, px, py)?.wl;
  if (!wl) return null;
  const work = ui.building.work!;
  const base = { kind: 'opening', part, wl } as const;
  const price = part === 'door' ? DOORS[work.door]!.price : WINDOWS[work.win]!.price;
  // A fence may have a door, but no window.
  if (wl.fence && part === 'win') return { ...base, ...refused('В заборе окон не бывает. Бывают щели') };
  if (ui.game.world.wallItems(wl.o, wl.x, wl.y, wl.lv).length > 0)
    return { ...base, ...refused('Сначала снимите картину') };
  if (part === 'door' ? wl.door === work.door : wl.win === work.win)
    return { ...base, ...refused(part === 'door' ? 'Такая дверь здесь уже есть' : 'Такое окно здесь уже есть') };
  // What was there is given back, as by the hammer.
  const given = wl.door || wl.win ? wallRefund(ui, wl, 'opening') : 0;
  // Only the difference is charged: a door for 300 in place of a window for 120 costs 180. If the
  // old one was dearer the cost falls below zero and money comes back.
  return { ...base, ...paid(ui, price - given) };
}

function applyOpening(ui: UI, plan: Plan & { kind: 'opening' }, px: number, py: number): void {
  const work = ui.building.work!;
  // A wall holds a door or a window, not both, so setting one clears the other.
  Object.assign(plan.wl, plan.part === 'door' ? { door: work.door, win: null } : { door: null, win: work.win });
  ui.game.world.wallVersion++;
  spend(ui, plan.cost, px, py);
  afterBuild(ui, true);
  ui.audio.ui('build');
}

/** All faces that look into the same room. */
function roomFaces(ui: UI, wall: Wall, face: 'a' | 'b'): (readonly [Wall, 'a' | 'b'])[] {
  const { world } = ui.game;
  const [x, y] = faceTile(ui, wall, face);
  // The room is known by the value roomAt gives for the tile in front of the face; each face of
  // the same lot and storey with an equal value belongs to it. A wall standing inside one room
  // therefore counts with both faces.
  const room = world.roomAt(x, y, wall.lv);
  return world.walls.flatMap((one): (readonly [Wall, 'a' | 'b'])[] => {
    if (!one || one.fence || one.lot !== wall.lot || one.lv !== wall.lv) return [];
    return (['a', 'b'] as const).flatMap((side) => {
      const [tx, ty] = faceTile(ui, one, side);
      return world.inb(tx, ty) && world.roomAt(tx, ty, one.lv) === room ? [[one, side] as const] : [];
    });
  });
}

function paintHover(ui: UI, px: number, py: number, isRoom: boolean): Plan | null {
  const found = wallAt(ui, px, py);
  if (!found) return null;
  const { paper } = ui.building.work!;
  const base = { kind: 'paint' } as const;
  if (found.wl.fence) return { ...base, faces: [], ...refused('Забор и так хорош') };
  const faces = isRoom ? roomFaces(ui, found.wl, found.face) : ([[found.wl, found.face]] as const);
  const price = PAINTS.find(([key]) => key === paper)![2];
  // Only faces that change are paid for: of 10 faces with 4 already in this paper, 6 are charged.
  // The plan still holds all 10, so the whole room lights up.
  const changed = faces.filter(([wall, side]) => wall[side] !== paper);
  return { ...base, faces: [...faces], ...paid(ui, changed.length * price) };
}

function applyPaint(ui: UI, plan: Plan & { kind: 'paint' }, px: number, py: number): void {
  const { paper } = ui.building.work!;
  // The same filter as in paintHover, so that what is painted matches the price. If nothing
  // changes, it ends without money or sound.
  const changed = plan.faces.filter(([wall, side]) => wall[side] !== paper);
  if (changed.length === 0) return;
  for (const [wall, side] of changed) wall[side] = paper;
  ui.game.world.wallVersion++;
  spend(ui, plan.cost, px, py);
  afterBuild(ui, false);
  ui.audio.ui('paint');
}

function roofPlan(ui: UI, [x0, y0]: readonly [number, number], [x1, y1]: readonly [number, number]): Plan {
  const lot = ui.game.lots[ui.building.work!.lot]!;
  // Both end tiles count, hence the + 1: from tile 3 to tile 6 the width is 4, and a plain click
  // gives a roof of one tile.
  const [x, y, w, h] = [Math.min(x0, x1), Math.min(y0, y1), Math.abs(x1 - x0) + 1, Math.abs(y1 - y0) + 1];
  const base = { kind: 'roof', x, y, w, h, lv: ui.sight.storey } as const;
  // The border of the lot and the money are the only tests; whether rooms lie below is not asked.
  if (x < lot.x || y < lot.y || x + w > lot.x + lot.w || y + h > lot.y + lot.h)
    return { ...base, ...refused('За пределами участка') };
  return { ...base, ...paid(ui, w * h * BUILD_COSTS.roof) };
}

function applyRoofPlan(ui: UI, plan: Plan & { kind: 'roof' }, px: number, py: number): void {
  const lot = ui.game.lots[ui.building.work!.lot]!;
  const { x, y, w, h, lv } = plan;
  // Each piece takes the lot's style at the moment it is laid. A lot without a style, or with
  // 'none', gives 'gable'.
  const style = !lot.roofStyle || lot.roofStyle === 'none' ? 'gable' : lot.roofStyle;
  lot.roofPieces = [...lot.roofPieces, { x, y, w, h, lv, style }];
  spend(ui, plan.cost, px, py);
  afterBuild(ui, false);
  ui.audio.ui('build');
}

// The pointer.

const isShift = (ui: UI, event?: MouseEvent): boolean => event?.shiftKey ?? ui.hand.holds('ShiftLeft', 'ShiftRight');

/** What a press here would do with the chosen tool. */
function planAt(ui: UI, px: number, py: number, event?: MouseEvent): Plan | null {
  const work = ui.building.work!;
  const { tool, drag } = work;
  if (edgeTools.includes(tool)) {
    const corner = cornerAt(ui, px, py);
    // While dragging, the hammer too works on a line of edges; what the pointer touches counts
    // only without a drag.
    if (drag) return edgePlan(ui, drag.from, corner, tool);
    // From a corner to itself there are no edges, so the plan is empty, and buildGhost shows a
    // post at the corner instead.
    if (tool !== 'hammer') return edgePlan(ui, corner, corner, tool);
    const ob = buildObjAt(ui, px, py);
    const wl = ob ? undefined : wallAt(ui, px, py)?.wl;
    // This is for show only: apply does nothing with a 'down' plan, and the click itself goes
    // through hammerClick. The cost follows the same rule there, opening first and then the whole
    // wall.
    return ob || wl
      ? {
          kind: 'down',
          ob: ob ?? undefined,
          wl,
          ok: true,
          cost: -(ob ? OBJECTS[ob.t]!.price : wallRefund(ui, wl!, wl!.door || wl!.win ? 'opening' : 'all')),
        }
      : null;
  }
  switch (tool) {
    case 'floor':
    case 'terrain':
    case 'pool': {
      if (tool === 'pool' && work.poolMode === 'ladder') return ladderHover(ui, px, py);
      const tile = tileAt(ui, px, py);
      // Before the press the rectangle is the single tile under the pointer. Shift turns laying
      // floors or digging into taking them away; terrain ignores it.
      return tilePlan(ui, drag?.from ?? tile, tile, tool, isShift(ui, event));
    }
    case 'roof': {
      const tile = tileAt(ui, px, py);
      return roofPlan(ui, drag?.from ?? tile, tile);
    }
    case 'stair':
      return stairHover(ui, px, py);
    case 'door':
    case 'win':
      return openingHover(ui, px, py, tool);
    case 'paper':
      return paintHover(ui, px, py, isShift(ui, event));
    default:
      return null;
  }
}

export function buildDown(ui: UI, px: number, py: number, event?: MouseEvent): void {
  const work = ui.building.work!;
  if (work.kind !== 'build') return;
  const { tool } = work;
  // Doors, windows, paint, stairs and ladders open no drag: they act when the button is released
  // as a click.
  if (edgeTools.includes(tool)) work.drag = { tool, from: cornerAt(ui, px, py) };
  else if (['floor', 'terrain', 'roof'].includes(tool) || (tool === 'pool' && work.poolMode !== 'ladder'))
    work.drag = { tool, from: tileAt(ui, px, py) };
  if (work.drag) work.hover = planAt(ui, px, py, event);
  ui.building.refresh();
}

export function buildMove(ui: UI, px: number, py: number, event?: MouseEvent): void {
  const { work } = ui.building;
  if (!work) return;
  // The position is kept because buildGhost needs it to draw the corner post when a plan has no
  // edges.
  [work.x, work.y] = [px, py];
  if (work.kind === 'buy') buyHover(ui, px, py);
  else work.hover = planAt(ui, px, py, event);
  ui.building.refresh();
}

export function buildUp(ui: UI, px: number, py: number, isClick: boolean, event?: MouseEvent): void {
  const work = ui.building.work!;
  [work.x, work.y] = [px, py];
  if (work.kind === 'buy') {
    if (isClick) buyClick(ui, px, py, isShift(ui, event));
    return;
  }
  // For tools that open no drag, a release that is not a click does nothing.
  const wasDrag = work.drag !== null;
  // This has to be asked first: pressing the hammer opens a drag too, so a plain click would
  // otherwise end as an empty line of edges.
  if (work.tool === 'hammer' && isClick) {
    work.drag = null;
    hammerClick(ui, px, py);
  } else if (wasDrag || isClick) {
    // Plan before clearing the drag, since planAt takes the starting point from it.
    const plan = planAt(ui, px, py, event);
    work.drag = null;
    if (plan) apply(ui, plan, px, py);
  }
  // The world may just have changed, so the hover is reckoned anew; the old one would still offer
  // what has been built.
  work.hover = planAt(ui, px, py, event);
  ui.building.refresh();
}

function apply(ui: UI, plan: Plan, px: number, py: number): unknown {
  if (!plan.ok) {
    // A press and release on one corner is no mistake worth a warning, so it passes without sound
    // or message.
    if (plan.kind === 'edges' && plan.edges.length === 0) return undefined;
    ui.audio.ui('deny');
    return ui.tips.say(plan.reason ?? 'Здесь нельзя');
  }
  switch (plan.kind) {
    case 'edges':
      return applyEdges(ui, plan, px, py);
    case 'tiles':
      return applyTiles(ui, plan, px, py);
    case 'place':
    case 'bplace':
      return applyObject(ui, plan, px, py);
    case 'opening':
      return applyOpening(ui, plan, px, py);
    case 'paint':
      return applyPaint(ui, plan, px, py);
    case 'roof':
      return applyRoofPlan(ui, plan, px, py);
    default:
      return undefined;
  }
}

// How a plan is shown.

const identity = [1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1];

const tileMark = (geo: Geo, [x, y]: readonly [number, number, ...unknown[]], lv: number, tint: typeof OK): void => {
  // The mark floats 0.05 above the floor so that the two surfaces do not fight for the same
  // pixels, and it keeps 0.08 from the tile's borders so that neighbouring marks stay apart.
  const z = lv * WALL_H + 0.05;
  geo.quad([x + 0.08, y + 0.92, z], [x + 0.92, y + 0.92, z], [x + 0.92, y + 0.08, z], [x + 0.08, y + 0.08, z], tint, {
    n: [0, 0, 1],
  });
};

function openingGeo(geo: Geo, { o, x, y, lv }: Wall, kind: 'door' | 'win', tint: typeof OK): void {
  const base = lv * WALL_H;
  // Heights above the storey's floor: a door starts at the bottom, a window at 0.95. The block is
  // 0.2 thick, more than the 0.14 of edgeGeo.
  const [low, high] = kind === 'door' ? [0.02, 2.2] : [0.95, 2.25];
  if (o === 'h') geo.block(x + 0.1, x + 0.9, y - 0.1, y + 0.1, base + low, base + high, tint, { e: 0.5 });
  else geo.block(x - 0.1, x + 0.1, y + 0.1, y + 0.9, base + low, base + high, tint, { e: 0.5 });
}

/**
 * Covers one whole edge, 0.14 thick and centred on the grid line. Walls can be passed in as well,
 * as they have the same o, x and y.
 */
const edgeGeo = (geo: Geo, { o, x, y }: Edge, lv: number, high: number, tint: typeof OK): void => {
  const base = lv * WALL_H + 0.02;
  if (o === 'h') geo.block(x, x + 1, y - 0.07, y + 0.07, base, base + high, tint);
  else geo.block(x - 0.07, x + 0.07, y, y + 1, base, base + high, tint);
};

export function buildGhost(ui: UI, geo: Geo, plan: Plan): void {
  const { renderer, game } = ui;
  const { work } = ui.building;
  const tint = plan.ok ? OK : BAD;
  const lv = ui.sight.storey;
  switch (plan.kind) {
    case 'place':
    case 'bplace': {
      const def = OBJECTS[plan.type]!;
      const ob = {
        t: plan.type,
        x: plan.x,
        y: plan.y,
        r: plan.r,
        lv: plan.lv,
        lot: work!.lot,
        st: plan.st,
        col: work!.placing?.col ?? work!.colors[plan.type] ?? def.col,
        id: 1,
        layer: layerFor(plan.type),
        art: work!.placing?.art,
      } as unknown as Ob;
      // The model is built in a Geo of its own, so that the tint can be laid over all of it when
      // it is pushed into the shared one.
      const own = new Geo(renderer.atlas);
      renderer.placeGeo(own, ob);
      geo.push(own.toArray(), identity, tint);
      // Stairs mark where one steps on and, a storey higher, where one steps off. A lift marks the
      // tile in front, a pool ladder the tile behind it on the ground, and other things their
      // footprint.
      if (def.stairs) {
        const { entry, exit } = game.world.stairInfo(ob);
        tileMark(geo, entry, plan.lv, tint);
        tileMark(geo, exit, plan.lv + 1, tint);
      } else if (def.elevator) tileMark(geo, [plan.x + forward(plan.r)[0], plan.y + forward(plan.r)[1]], plan.lv, tint);
      else if (def.poolEdge) tileMark(geo, [plan.x - forward(plan.r)[0], plan.y - forward(plan.r)[1]], 0, tint);
      else for (const tile of game.world.footTiles(def, plan.x, plan.y, plan.r)) tileMark(geo, tile, plan.lv, tint);
      return;
    }
    case 'edges':
      for (const edge of plan.edges)
        edgeGeo(
          geo,
          edge,
          lv,
          plan.tool === 'fence' ? 0.9 : plan.tool === 'hammer' ? 0.6 : 1.4,
          plan.tool === 'hammer' ? BAD : tint,
        );
      // Nothing to draw yet, so a post one unit high shows the corner from which a wall would
      // start.
      if (plan.edges.length === 0 && work!.x !== undefined) {
        const [x, y] = cornerAt(ui, work!.x, work!.y!);
        geo.block(x - 0.07, x + 0.07, y - 0.07, y + 0.07, lv * WALL_H, lv * WALL_H + 1, OK);
      }
      return;
    case 'tiles':
      for (const tile of plan.tiles) tileMark(geo, tile, lv, tint);
      return;
    case 'opening':
      openingGeo(geo, plan.wl, plan.part, tint);
      return;
    case 'paint':
      // Walls are marked at their drawn height plus 0.03, so the mark just tops a cut wall as well
      // as a full one.
      for (const [wall] of plan.faces) edgeGeo(geo, wall, wall.lv, renderer.wallHeight(wall, wall.lot) + 0.03, tint);
      return;
    case 'roof':
      for (let y = plan.y; y < plan.y + plan.h; y++)
        for (let x = plan.x; x < plan.x + plan.w; x++) tileMark(geo, [x, y], lv, tint);
      return;
    default:
      // What the hammer would take is drawn in the bad colour although the plan is ok, to show
      // that it will disappear.
      if (plan.wl) edgeGeo(geo, plan.wl, plan.wl.lv, renderer.wallHeight(plan.wl, plan.wl.lot) + 0.03, BAD);
      else if (plan.ob) for (const tile of game.world.tilesOf(plan.ob)) tileMark(geo, tile, lv, BAD);
  }
}

const layerFor = (type: string) => layerOf(OBJECTS[type]!, type);
