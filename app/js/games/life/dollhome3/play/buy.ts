/*
 * Runs the catalogue: things are bought, picked up, turned, put down, stored or sold, and the
 * panel to choose them from is drawn. What is in hand lies in `work.placing`; `buyHover` makes a
 * plan from it and the pointer, and `putHere` carries out that stored plan, so a hover has to come
 * before the press. Selling and storing end in `gone`, which like `putHere` calls `afterBuild` to
 * mark the work as changed. Money moves through `spend`, with a negative sum for a refund. The
 * slower settling, such as moving people off blocked tiles, waits until the mode is left.
 */
import { make } from '#lib/make.ts';
import { type Geo, WALL_H } from '../../kit/geo.ts';
import type { Atlas } from '../../kit/surfaces.ts';
import { leaveCrib } from '../rules/arms.ts';
import { fmtMoney, TER } from '../rules/core.ts';
import type { Household } from '../rules/game.ts';
import type { Item, Sim } from '../rules/sim.ts';
import { sold } from '../rules/work.ts';
import { footprint, type Lot, layerOf, type Ob } from '../rules/world.ts';
import { CLUTTER, DUD, FUNCS, OBJECTS, WOOD } from '../tables/objects.ts';
import type { UI } from '../ui.ts';
import { iconSVG } from '../view/icons.ts';
import { buildMove } from './build.ts';
import type { Plan } from './building.ts';
import { itemLook } from './item-look.ts';

/** What one has in hand: new, moved, or out of somebody's pockets. */
export interface Placement {
  /**
   * At most one source is expected: `move` for a thing that stands on the lot, `fromInv` for
   * somebody's pocket, `fromFam` for the family's store. With none of them the thing is new and
   * must be paid for.
   */
  type: string;
  col: string[];
  /**
   * The object stays in the world while it is in hand and merely carries a held mark, so letting
   * go needs no putting back.
   */
  move?: Ob;
  st?: Ob['st'];
  fromInv?: { sim: Sim; idx: number; item?: Item };
  /**
   * An index into the family's store. 0 is the first item, so it has to be compared with undefined
   * and not tested for truth.
   */
  fromFam?: number;
  art?: number;
  value?: number;
  broken?: boolean;
}

type At = readonly [x?: number, y?: number];
/**
 * Without a position the last place of the pointer is used, and 200, 200 if there was none yet.
 */
const placeOf = (ui: UI, [x, y]: At) => ({ x: x ?? ui.building.work?.x ?? 200, y: y ?? ui.building.work?.y ?? 200 });

export function float(ui: UI, text: string, good: boolean, ...at: At): void {
  ui.building.work?.floats.push({ ...placeOf(ui, at), text, good, t: performance.now() });
  // Twelve at most: the thirteenth pushes out the oldest.
  if (ui.building.work && ui.building.work.floats.length > 12) ui.building.work.floats.shift();
}

/** A negative sum is given back. What a thing costs was looked at before. */
export function spend(ui: UI, amount: number, ...at: At): void {
  // The funds are not checked here; `placeCheck` has done so for a purchase. An amount of -120
  // adds 120 to the funds, floats as +120 and plays the sound of a sale.
  const hh = ui.game.active;
  if (!hh || amount === 0) return;
  hh.funds -= amount;
  float(ui, amount > 0 ? `−${fmtMoney(amount)}` : `+${fmtMoney(-amount)}`, amount < 0, ...at);
  ui.audio.ui(amount > 0 ? 'buy' : 'sell');
  ui.hud.refresh();
  ui.building.refresh();
}

/**
 * Makes the list on first use and hands out the household's own array, so a push or a splice on it
 * changes the store itself.
 */
const famInv = (hh: Household): Item[] => (hh.inv ??= []);

/** What is bought today is taken back for its price; later, for two thirds. */
export const sellValue = (ui: UI, ob: Ob): number => {
  if (CLUTTER.has(ob.t)) return 0;
  // A value of 0 or none falls back to the list price. For a value of 300 the seller gets 300
  // while the thing is fresh, 198 later and 90 if it is broken. Fresh ends when the mode is left.
  const value = ob.value || OBJECTS[ob.t]!.price;
  return ui.building.work?.fresh.has(ob.id) ? value : Math.round(value * (ob.broken ? 0.3 : 0.66));
};

/** Whoever is known in the shop pays a tenth less. */
function priceNow({ game }: UI, type: string): number {
  // One member with the reward is enough for the whole household: a price of 250 becomes 225.
  const isKnown = game.active && game.members(game.active).some((sim) => sim.hasReward('discount'));
  return Math.round(OBJECTS[type]!.price * (isKnown ? 0.9 : 1));
}

/**
 * Things that the family already owns cost nothing to put down, wherever they come from.
 */
const placeCost = (ui: UI, p: Placement): number =>
  p.move || p.fromInv || p.fromFam !== undefined ? 0 : priceNow(ui, p.type);

function placeCheck(
  ui: UI,
  p: Placement,
  x: number,
  y: number,
  r: number,
): { ok: true; cost: number } | { ok: false; reason: string } {
  // The tests go from place to money, so the player hears of a bad spot before a lack of funds.
  // With no active household the lot is -1 and the funds count as 0.
  const { world, active } = ui.game;
  const def = OBJECTS[p.type]!;
  // The thing being moved still stands in the world, so its own id is ignored; otherwise it would
  // block a place that overlaps its old one.
  const checked = world.canPlace(p.type, x, y, r, {
    lot: active?.lot ?? -1,
    lv: ui.sight.storey,
    ignore: p.move?.id ?? 0,
  });
  if (!checked.ok) return checked;
  const layer = layerOf(def, p.type);
  if (layer === 'ceil' && !world.indoor(x, y, ui.sight.storey))
    return { ok: false, reason: 'Потолочный светильник вешают в комнате' };
  // Just for things that stand on the ground floor: no tile of the footprint may lie on a road or
  // a pavement.
  if (
    ui.sight.storey === 0 &&
    layer === 'occ' &&
    world.footTiles(def, x, y, r).some(([tx, ty]) => world.ter(tx, ty) === TER.road || world.ter(tx, ty) === TER.walk)
  )
    return { ok: false, reason: 'За пределами участка' };
  const cost = placeCost(ui, p);
  // A price equal to the funds is still allowed.
  return cost > (active?.funds ?? 0) ? { ok: false, reason: 'Не хватает денег' } : { ok: true, cost };
}

/**
 * Gives the reason in words, or null if the thing may be moved. Selling and storing ask this first
 * and then add their own rule.
 */
function cantMove(ui: UI, ob: Ob): string | null {
  const def = OBJECTS[ob.t]!;
  if (ob.lot !== ui.building.work?.lot) return 'Это не ваш участок';
  if (def.rabbit || def.tree) return 'Этот предмет нельзя сдвинуть';
  if (def.build) return 'Это меняют в режиме строительства';
  if (ob.t === 'cat') return 'Кот ляжет сам, где захочет';
  // Hidden types are fixed, apart from clutter, tombstones and the family's own paintings, which
  // have to be movable although the catalogue does not offer them.
  if (def.hidden && !CLUTTER.has(ob.t) && ob.t !== 'tombstone' && ob.t !== 'painting_own')
    return 'Этот предмет нельзя сдвинуть';
  // Both distances must be under 2: a fire at 10, 10 holds a thing at 11, 11 but not one at 12,
  // 10.
  return ui.game.fires.some(({ x, y }) => Math.abs(x - ob.x) < 2 && Math.abs(y - ob.y) < 2)
    ? 'Сначала потушите пожар'
    : null;
}
const cantStash = (ob: Ob): string | null => (CLUTTER.has(ob.t) ? 'Такое не хранят. Выбросите' : null);
const cantSell = (ob: Ob): string | null => (ob.t === 'tombstone' ? 'Такое не продают' : null);

/** Whoever uses a thing, lies in it or waits for it lets go, before it moves. */
export function releaseObj(ui: UI, ob: Ob): void {
  const { game } = ui;
  // What stands on the thing is let go as well, since it moves or goes together with it.
  const all = [ob, ...game.world.surfaceItems(ob)];
  const ids = new Set(all.map(({ id }) => id));
  for (const sim of game.dollhome.values()) {
    if (sim.dead) continue;
    if (sim.inCrib !== null && ids.has(sim.inCrib)) leaveCrib(game, sim);
    // A seat taken, an errand in the queue or an entry in `use` each count. The queue is compared
    // by object and the others by id.
    const isBusy =
      (sim.seatOf !== null && ids.has(sim.seatOf)) ||
      sim.queue.some(({ target }) => all.includes(target as Ob)) ||
      all.some(({ use }) => Object.values(use).includes(sim.id));
    if (isBusy) game.agenda.hardStop(sim);
  }
  // Cleared after the loop, because the test above reads `use` for one person after another.
  for (const one of all) one.use = {};
}

/**
 * Returns false so that a caller can refuse and give back its own failure in one step.
 */
function refuse(ui: UI, why: string): false {
  ui.audio.ui('deny');
  ui.tips.say(why);
  return false;
}

/**
 * Checks, then frees the thing, then takes it in hand. The colours are copied, while the state is
 * shared with the object that still stands there.
 */
function pickUpObject(ui: UI, ob: Ob): boolean {
  const why = cantMove(ui, ob);
  if (why) return refuse(ui, why);
  const work = ui.building.work!;
  releaseObj(ui, ob);
  work.placing = {
    type: ob.t,
    col: [...ob.col],
    move: ob,
    st: ob.st,
    broken: ob.broken,
    ...(ob.art !== undefined && { art: ob.art }),
  };
  // It starts out facing the way it stood, not the way the last thing was turned.
  work.turn = ob.r;
  ob.held = true;
  ui.renderer.dirtyObjs();
  showInfo(ui, ob.t);
  ui.building.refresh();
  ui.audio.ui('pick');
  return true;
}

/**
 * Does nothing outside the catalogue or for an unknown type. Whatever was in hand before is let go
 * first, so a lifted thing does not stay marked as held.
 */
export function startPlacing(ui: UI, type: string, extra: Partial<Placement> = {}): void {
  const { work } = ui.building;
  if (work?.kind !== 'buy' || !OBJECTS[type]) return;
  cancelHeld(ui);
  // `extra` is spread last, so a stored thing keeps its own colours over those chosen for its
  // type.
  work.placing = { type, col: [...(work.colors[type] ?? OBJECTS[type]!.col)], ...extra };
  if (extra.fromFam === undefined) work.buyTool = 'hand';
  showInfo(ui, type);
  ui.building.refresh();
  // Shows the ghost at once, without waiting for the pointer to move.
  if (work.x !== undefined) buyHover(ui, work.x, work.y!);
}

/**
 * Empties the hand without undoing a purchase, for nothing is paid before a thing is put down. A
 * lifted thing just loses its mark and is where it was.
 */
export function cancelHeld(ui: UI): void {
  const { work } = ui.building;
  if (!work) return;
  if (work.placing?.move) {
    delete work.placing.move.held;
    ui.renderer.dirtyObjs();
  }
  work.placing = null;
  work.drag = null;
  work.hover = null;
  ui.building.refresh();
}

export function turnHeld(ui: UI, step: number): void {
  const { work } = ui.building;
  if (!work) return;
  // Wraps within 0 to 3: from 0 a step of -1 gives 3, and from 3 a step of 1 gives 0.
  work.turn = (work.turn + step + 4) & 3;
  ui.audio.ui('click');
  if (work.x !== undefined) buildMove(ui, work.x, work.y!);
}

/** A family keeps what it does not need; most of it for decades. */
function famItem(ob: Ob): Item {
  // A deep copy, so that the stored item shares nothing with the object. The keys deleted next
  // describe what was going on at that moment and are not kept.
  const st = structuredClone(ob.st);
  for (const key of ['on', 'cooking', 'play', 'woohoo', 'ride']) delete st[key];
  return {
    k: 'obj',
    t: ob.t,
    col: [...ob.col],
    st,
    value: ob.value || OBJECTS[ob.t]!.price,
    ...(ob.art !== undefined && { art: ob.art }),
    ...(ob.broken && { broken: true }),
  };
}

/**
 * The place in this list is the picture number, so a new order would change the paintings stored
 * by name.
 */
const paintingStyles = ['still', 'portrait', 'landscape', 'abstract', 'cat', 'sea'];

/**
 * The way back from a stored item to something that can be placed; `famItem` makes the plain kind.
 */
export function placeExtra(item: Item): [type: string, extra: Partial<Placement>] {
  if (item.k === 'painting') {
    const value = Number(item.value ?? 0);
    // One level for 250 of value, held between 1 and 6: 100 gives 1, 600 gives 2 and 2000 gives 6.
    const level = Math.max(1, Math.min(6, Math.round(value / 250)));
    // A number is taken as it is. A name is looked up, and an unknown one, found at -1, becomes 0.
    const art = Math.max(0, typeof item.style === 'number' ? item.style : paintingStyles.indexOf(String(item.style)));
    return ['painting_own', { st: { art, seed: item.seed ?? 0, title: item.name, by: item.by }, art: level, value }];
  }
  // Missing fields are left out instead of being set to undefined, which would overwrite the
  // defaults when `startPlacing` spreads them.
  return [
    String(item.t),
    {
      ...(Array.isArray(item.col) && { col: [...(item.col as string[])] }),
      ...(item.st !== undefined && { st: structuredClone(item.st) as Ob['st'] }),
      ...(item.art !== undefined && { art: Number(item.art) }),
      ...(item.value !== undefined && { value: Number(item.value) }),
      ...(item.broken === true && { broken: true }),
    },
  ];
}

/**
 * The common end of selling and storing. It forgets that the thing was fresh, so a refund has to
 * be worked out before this is called.
 */
function gone(ui: UI, ob: Ob): void {
  const work = ui.building.work!;
  delete ob.held;
  work.fresh.delete(ob.id);
  ui.game.world.removeObject(ob.id);
  work.placing = null;
  work.hover = null;
  ui.tips.hide();
  afterBuild(ui, false);
  renderBuyItems(ui);
  ui.building.refresh();
}

function stashObject(ui: UI, ob: Ob, ...at: At): boolean {
  const why = cantMove(ui, ob) ?? cantStash(ob);
  if (why) return refuse(ui, why);
  releaseObj(ui, ob);
  const hh = ui.game.active!;
  // The things on top are stored one by one along with it. Clutter among them is passed over.
  for (const one of [ob, ...ui.game.world.surfaceItems(ob)]) if (!CLUTTER.has(one.t)) famInv(hh).push(famItem(one));
  float(ui, 'В чулан', true, ...at);
  ui.audio.ui('pick');
  gone(ui, ob);
  return true;
}

function sellObject(ui: UI, ob: Ob, ...at: At): boolean {
  const why = cantMove(ui, ob) ?? cantSell(ob);
  if (why) return refuse(ui, why);
  releaseObj(ui, ob);
  const { game } = ui;
  const goods = [ob, ...game.world.surfaceItems(ob)];
  // Summed before `gone`, while the fresh ids are still known. The things on top are paid for too.
  const refund = goods.reduce((sum, one) => sum + sellValue(ui, one), 0);
  for (const one of goods) {
    // A painting is credited to the household member whose first name it is signed with; if nobody
    // matches, it is just sold.
    const painter = one.t === 'painting_own' && game.members(game.active!).find(({ first }) => first === one.st.by);
    if (painter) sold(game, painter, 'painting', sellValue(ui, one));
  }
  gone(ui, ob);
  spend(ui, -refund, ...at);
  return true;
}

export function sellHeld(ui: UI): void {
  // A thing lifted from the lot is sold. One that is new or comes from a store is merely let go,
  // since it was never paid for here.
  const held = ui.building.work?.placing?.move;
  if (held) sellObject(ui, held);
  else if (ui.building.work?.placing) cancelHeld(ui);
}

export function afterBuild(ui: UI, walls: boolean): void {
  const { game, renderer } = ui;
  const { work } = ui.building;
  if (!work) return;
  // Marks the work for `finish`. Rooms are worked out again at once when walls changed, because
  // the next placement may ask whether a tile is indoors.
  work.changed = true;
  if (walls) {
    work.changedWalls = true;
    game.world.computeRooms(game.lots[work.lot]);
  }
  renderer.dirtyObjs();
  renderer.lightsChanged();
}

// Where it would stand.

/** The tile that one points at, on a table top or a wall as well as on the floor. */
function aimed(ui: UI, type: string, px: number, py: number): (readonly [number, number])[] {
  // Gives candidate tiles in order of preference, never an empty list; `buyHover` tries them in
  // turn.
  const { renderer, game } = ui;
  const { world } = game;
  // The pointer comes in page pixels, the camera wants canvas pixels: a canvas of 1600 in a frame
  // of 800 gives 2.
  const k = ui.canvas.width / ui.frame.width;
  const base = ui.sight.storey * WALL_H;
  const def = OBJECTS[type]!;
  const layer = layerOf(def, type);
  const at = (z: number, nearer = 0) => {
    const p = renderer.cam.ground(px * k, py * k, base + z);
    return [Math.floor(p.x - renderer.cam.F[0] * nearer), Math.floor(p.y - renderer.cam.F[1] * nearer)] as const;
  };
  // The height of the table is not known beforehand, so four heights are tried from the top down.
  // A guess counts if a surface lies within 0.25 of it: one at 0.75 fits 0.95, 0.8 and 0.55 but
  // not 0.35. The tile at 0.8 is added last, so a miss still has a place to show its refusal.
  if (layer === 'surf')
    return [0.95, 0.8, 0.55, 0.35]
      .flatMap((z) => {
        const [x, y] = at(z);
        const table = world.objAt(x, y, 'occ', ui.sight.storey);
        return table && OBJECTS[table.t]!.surface && Math.abs(OBJECTS[table.t]!.surface! - z) < 0.25
          ? [[x, y] as const]
          : [];
      })
      .concat([at(0.8)]);
  // Two heights, one well up the wall and one near its foot, so pointing at either part finds a
  // tile.
  if (layer === 'wall') return [at(1.5, 0.3), at(0.2, 0.2)];
  return [at(0)];
}

export function buyHover(ui: UI, px: number, py: number): void {
  const { work } = ui.building;
  if (!work?.placing) return;
  const { type } = work.placing;
  const def = OBJECTS[type]!;
  // A thing for the wall tries all four turns, starting with the one the player chose, until it
  // fits. Others keep the chosen turn.
  const turns = layerOf(def, type) === 'wall' ? [0, 1, 2, 3] : [0];
  let best: Plan | null = null;
  for (const [tx, ty] of aimed(ui, type, px, py))
    for (const turn of turns) {
      const r = (work.turn + turn) & 3;
      const [w, d] = footprint(def, r);
      // Puts the pointed tile in the middle of the footprint: 3 wide starts one tile before it, 1
      // or 2 wide starts on it.
      const [x, y] = [tx - Math.floor((w - 1) / 2), ty - Math.floor((d - 1) / 2)];
      const checked = placeCheck(ui, work.placing, x, y, r);
      // The first plan that fits is kept. If none fits, the first refusal stays, and its reason is
      // the one shown.
      if (best && (best.ok || !checked.ok)) continue;
      best = {
        kind: 'place',
        type,
        x,
        y,
        r,
        lv: ui.sight.storey,
        st: work.placing.st ?? {},
        ok: checked.ok,
        cost: checked.ok ? checked.cost : 0,
        reason: checked.ok ? undefined : checked.reason,
      };
    }
  work.hover = best;
}

/** Puts down what is in hand; with Shift one keeps another of it. */
function putHere(ui: UI, px: number, py: number, again: boolean): void {
  // Relies on the plan from the last hover; the pointer given here serves for the floating sum and
  // for the next hover.
  const work = ui.building.work!;
  const { placing, hover } = work;
  if (!placing || hover?.kind !== 'place') return;
  if (!hover.ok) {
    refuse(ui, hover.reason ?? 'Здесь нельзя');
    return;
  }
  const { game } = ui;
  const { world } = game;
  const { x, y, r, lv } = hover;
  const { move } = placing;
  if (move) {
    // Read while the table still stands, as its things are removed before it and have to be set
    // down again after it.
    const items = world.surfaceItems(move);
    const offsets = items.map((item) => ({
      item,
      dx: item.x - move.x,
      dy: item.y - move.y,
      turn: (r - move.r + 4) & 3,
    }));
    for (const { item } of offsets) world.removeObject(item.id);
    world.removeObject(move.id);
    // Has to come before the spread below, or the new object would be marked as held too.
    delete move.held;
    const again_ = world.placeObject(move.t, x, y, r, { ...move, x, y, r, lv, lot: work.lot, use: {} });
    // The things on top are dealt out to the tiles in order, and those left over try the last
    // tile: three things on two tiles go to the first, second and second. Whatever may not stand
    // there goes into the family's store.
    const own = world.tilesOf(again_);
    for (const [index, { item }] of offsets.entries()) {
      const [tx, ty] = own[Math.min(index, own.length - 1)]!;
      if (world.canPlace(item.t, tx, ty, item.r, { lv }).ok)
        world.placeObject(item.t, tx, ty, item.r, { ...item, x: tx, y: ty, lv, lot: work.lot });
      else famInv(game.active!).push(famItem(item));
    }
  } else {
    // A price paid below the list is stored as the value. A thing of 250 bought for 225 is
    // therefore taken back for 225 and not for 250.
    const ob = world.placeObject(placing.type, x, y, r, {
      lv,
      lot: work.lot,
      col: placing.col,
      ...(placing.st && { st: structuredClone(placing.st) }),
      ...(placing.art !== undefined && { art: placing.art }),
      ...(placing.value !== undefined && { value: placing.value }),
      ...(hover.cost > 0 && hover.cost < OBJECTS[placing.type]!.price && { value: hover.cost }),
      ...(placing.broken && { broken: true }),
    });
    // Only what was paid for now becomes fresh. Things out of a pocket or the store cost 0 and do
    // not get the full refund.
    if (hover.cost) {
      work.fresh.add(ob.id);
      spend(ui, hover.cost, px, py);
    }
    // The item itself is looked for if it is known; its index is used otherwise.
    if (placing.fromInv)
      placing.fromInv.sim.inv = placing.fromInv.sim.inv.filter((item, at) =>
        placing.fromInv!.item ? item !== placing.fromInv!.item : at !== placing.fromInv!.idx,
      );
    // Later items move up by one here, so the grid has to be drawn again below to give its cells
    // the right indexes.
    if (placing.fromFam !== undefined) famInv(game.active!).splice(placing.fromFam, 1);
  }
  ui.audio.ui('build');
  // Repeating is for purchases alone: a moved or stored thing costs 0 and there is just the one.
  const isMore = again && hover.cost > 0;
  if (!isMore) {
    work.placing = null;
    work.hover = null;
  }
  afterBuild(ui, false);
  renderBuyItems(ui);
  ui.building.refresh();
  // The spot is taken and the funds are lower now, so the old plan no longer holds.
  if (isMore) buyHover(ui, px, py);
}

/** A press in the catalogue's time: takes up what stands there, or puts down what is in hand. */
export function buyClick(ui: UI, px: number, py: number, again: boolean): void {
  // With something in hand a press puts it down, whichever tool is chosen.
  if (ui.building.work!.placing) {
    putHere(ui, px, py, again);
    return;
  }
  // Things of other lots are passed over, so they cannot hide one that stands on this lot.
  const { hit } = ui.renderer.pick(px, py, { dollhome: false, filter: (ob) => ob.lot === ui.building.work!.lot });
  const k = ui.canvas.width / ui.frame.width;
  const under = ui.renderer.cam.ground(px * k, py * k, ui.sight.storey * WALL_H);
  // If no object is hit, a rug on the pointed floor tile is tried.
  const ob =
    hit?.kind === 'obj'
      ? hit.ob
      : ui.game.world.objAt(Math.floor(under.x), Math.floor(under.y), 'rug', ui.sight.storey);
  if (!ob) return;
  if (ui.building.work!.buyTool === 'sell') sellObject(ui, ob, px, py);
  else if (ui.building.work!.buyTool === 'stash') stashObject(ui, ob, px, py);
  else if (pickUpObject(ui, ob)) buyHover(ui, px, py);
}

// The end.

/** Whoever now stands in a wall or a wardrobe steps aside. */
export function bumpDollhome(ui: UI): void {
  const { game } = ui;
  const { work } = ui.building;
  const { world } = game;
  for (const sim of game.dollhome.values()) {
    // Whoever sits, lies, swims, rides, is carried or is inside something is not standing on the
    // tile in the usual way, and is left where they are.
    if (
      sim.dead ||
      sim.hidden ||
      sim.lot !== work?.lot ||
      sim.seatOf !== null ||
      sim.lieH > 0.05 ||
      sim.carriedBy !== null ||
      sim.inCrib !== null ||
      sim.swimming ||
      sim.riding !== null ||
      sim.inside !== null
    )
      continue;
    const [x, y] = [Math.floor(sim.x), Math.floor(sim.y)];
    if (world.walkable(x, y, sim.lv)) continue;
    // Looks on the same storey first, up to 8 away. From an upper storey a second search up to 12
    // follows without naming a storey. If both fail, the person stays put.
    const tile = world.nearestWalkable(x, y, 8, null, sim.lv) ?? (sim.lv > 0 ? world.nearestWalkable(x, y, 12) : null);
    if (!tile) continue;
    // Stopped before being moved, so that no old errand goes on from the new place.
    game.agenda.hardStop(sim);
    game.putAt(sim, tile[0], tile[1], tile[2] ?? 0);
  }
}

export function refreshElevators(ui: UI): void {
  const { world } = ui.game;
  for (const ob of world.objectsInLot(ui.building.work?.lot ?? -1, ({ t }) => OBJECTS[t]!.elevator === true)) {
    const before = ob.st.top ?? ob.lv;
    // The old extent is stamped out before the new top is asked for, and the object's id is
    // stamped in afterwards.
    world.stamp(ob, 0);
    ob.st.top = Math.max(ob.lv, world.elevatorTop(ob.x, ob.y, ob.r, ob.lv));
    world.stamp(ob, ob.id);
    // An unchanged top leaves the version counters alone. A changed one raises both and has the
    // objects drawn again.
    if (ob.st.top === before) continue;
    world.linkVersion++;
    world.version++;
    ui.renderer.dirtyObjs();
  }
}

// The catalogue.

const pages: readonly (readonly [string, string, string])[] = [
  ...Object.entries(FUNCS)
    .filter(([key]) => key !== 'build')
    .map(([key, name]): [string, string, string] => [
      key,
      name,
      {
        comfort: 'm_chair',
        surface: 'b_buy',
        plumbing: 'n_hygiene',
        kitchen: 'm_food',
        tech: 'm_tv',
        hobby: 'm_book',
        kids: 'm_baby',
        light: 'm_lamp',
        decor: 'm_frame',
        garden: 'm_tree',
      }[key] ?? 'm_star',
    ]),
  ['family', 'Чулан семьи', 'm_box'],
];

/**
 * Cheapest first. Hidden things and those that belong to building are left out even if they bear
 * the page's name.
 */
export const catalogue = (page: string): string[] =>
  Object.entries(OBJECTS)
    .filter(([, def]) => def.func === page && !def.hidden && !def.build && !def.rabbit)
    .sort(([, a], [, b]) => a.price - b.price)
    .map(([key]) => key);

/**
 * Builds the frame of the panel once: tabs, items and info. Later changes go through
 * `renderBuyItems`, which finds the parts by class and the buttons by their data attributes.
 */
export function showCatalogue(ui: UI): void {
  const panel = ui.building.bar!.panel;
  const tabs = make('div', 'dhm3-cat-tabs');
  for (const [key, name, icon] of pages) {
    const button = make('button', 'dhm3-icon');
    button.innerHTML = iconSVG(icon, 18);
    // Keeps the button out of the Tab order.
    button.tabIndex = -1;
    button.dataset.page = key;
    ui.tips.on(button, name);
    button.onclick = () => {
      ui.building.work!.page = key;
      ui.audio.ui('click');
      renderBuyItems(ui);
    };
    tabs.append(button);
  }
  const tool = (key: string, icon: string, tip: string) => {
    const button = make('button', 'dhm3-icon');
    button.innerHTML = iconSVG(icon, 18);
    button.tabIndex = -1;
    button.dataset.tool = key;
    ui.tips.on(button, tip);
    button.onclick = () => {
      // With a lifted thing in hand, the buttons for selling and storing act on it at once and
      // leave the tool as it was. In any other case the hand is emptied and the tool changes.
      const held = ui.building.work!.placing?.move;
      if (held && key === 'sell') sellObject(ui, held);
      else if (held && key === 'stash') stashObject(ui, held);
      else {
        cancelHeld(ui);
        ui.building.work!.buyTool = key;
      }
      ui.audio.ui('click');
      renderBuyItems(ui);
      ui.building.refresh();
    };
    return button;
  };
  tabs.append(
    make('span', 'dhm3-gap'),
    tool('hand', 'b_hand', 'Взять и переставить'),
    tool('stash', 'm_box', 'Убрать в чулан'),
    tool('sell', 'm_money', 'Продать'),
  );
  panel.replaceChildren(tabs, make('div', 'dhm3-items dhm3-scroll'), make('div', 'dhm3-info'));
  renderBuyItems(ui);
  showInfo(ui);
}

/**
 * Draws the grid anew after each change of page, tool, colour or hand. Without an open catalogue
 * it does nothing, so callers need not check.
 */
function renderBuyItems(ui: UI): void {
  const { game } = ui;
  const { work, bar } = ui.building;
  if (work?.kind !== 'buy' || !bar) return;
  const { panel } = bar;
  for (const button of panel.querySelectorAll<HTMLElement>('[data-page], [data-tool]'))
    button.classList.toggle('is-on', button.dataset.page === work.page || button.dataset.tool === work.buyTool);
  const grid = panel.querySelector<HTMLElement>('.dhm3-items')!;
  const cell = (type: string, colours: readonly string[], label: string, act: () => void, isDear = false) => {
    const button = make(
      'button',
      `dhm3-item${isDear ? ' is-off' : ''}${work.placing?.type === type && !work.placing.move ? ' is-on' : ''}`,
    );
    button.tabIndex = -1;
    const picture = make('img');
    Object.assign(picture, { src: ui.photo.thing(type, colours), alt: '', draggable: false });
    button.append(picture, make('small', '', label));
    button.onclick = act;
    button.onpointerenter = () => showInfo(ui, type);
    return button;
  };
  // Leaving the grid brings back the facts about what is in hand, or the general advice if the
  // hand is empty.
  grid.onpointerleave = () => showInfo(ui, work.placing?.type);
  // Remembered here and set again at the end, because replacing the cells can throw the scroll
  // position away.
  const { scrollTop } = grid;
  if (work.page === 'family') {
    const own = famInv(game.active!);
    grid.replaceChildren(
      ...own.map((item, at) => {
        // The index is caught in the click as `fromFam`, and `putHere` takes out the item at that
        // index once it stands.
        const [type, extra] = placeExtra(item);
        return cell(type, extra.col ?? OBJECTS[type]!.col, itemLook(item).name, () =>
          startPlacing(ui, type, { ...extra, fromFam: at }),
        );
      }),
      ...(own.length ? [] : [make('p', 'dhm3-dim', 'В чулане пусто. Так не бывает, но пусто.')]),
    );
  } else {
    // A thing that is too dear looks switched off but can still be taken in hand; `placeCheck` is
    // what refuses it.
    const funds = game.active?.funds ?? 0;
    grid.replaceChildren(
      ...catalogue(work.page).map((type) =>
        cell(
          type,
          work.colors[type] ?? OBJECTS[type]!.col,
          fmtMoney(priceNow(ui, type)),
          () => startPlacing(ui, type),
          priceNow(ui, type) > funds,
        ),
      ),
    );
  }
  grid.scrollTop = scrollTop;
}

/**
 * At least one star and at most five: 0.2 gives one, 2.5 gives three and 9 gives five.
 */
const stars = (value: number): string => '★'.repeat(Math.max(1, Math.min(5, Math.round(value))));

function showInfo(ui: UI, type?: string): void {
  const info = ui.building.bar?.panel.querySelector('.dhm3-info');
  // An empty hand passes no type, and then the general advice is shown instead of facts.
  const def = type && OBJECTS[type];
  if (!info || ui.building.work?.kind !== 'buy') return;
  if (!def) {
    info.replaceChildren(make('p', 'dhm3-dim', 'Выберите вещь или возьмите ту, что стоит.'));
    return;
  }
  // Facts with nothing to tell come out as false, 0 or undefined and are filtered away.
  const facts = [
    def.bed && `Сон ${stars(def.bed)}`,
    def.seat && `Мягко ${stars(def.seat)}`,
    def.env > 0 && `Красота ${stars(def.env / 2)}`,
    def.skill && 'Учит',
  ].filter(Boolean);
  const colours = make('div', 'dhm3-swatches');
  // A first colour out of the wood list offers the woods; anything else offers the other list.
  const choices = def.col[0] && (WOOD as readonly string[]).includes(def.col[0]) ? WOOD : DUD;
  for (const colour of choices) {
    const swatch = make('button', 'dhm3-swatch');
    swatch.tabIndex = -1;
    swatch.style.background = colour;
    swatch.onclick = () => {
      const work = ui.building.work!;
      // The swatch replaces the first colour alone; further ones stay as the type defines them.
      const col = [colour, ...def.col.slice(1)];
      work.colors[type] = col;
      if (work.placing?.type === type) work.placing.col = col;
      if (work.placing?.move) work.placing.move.col = col;
      ui.audio.ui('click');
      renderBuyItems(ui);
    };
    colours.append(swatch);
  }
  info.replaceChildren(
    make('b', '', def.name),
    make('span', '', fmtMoney(priceNow(ui, type))),
    make('small', '', facts.join('  ')),
    colours,
  );
}

// Small pictures.

const thumbs = new Map<string, string>();

/**
 * Paints at the first request and gives back the stored data URL after that, so the key must name
 * whatever changes the picture.
 */
function drawn(key: string, size: number, paint: (pen: CanvasRenderingContext2D) => void): string {
  let picture = thumbs.get(key);
  if (!picture) {
    const canvas = make('canvas');
    Object.assign(canvas, { width: size, height: size });
    paint(canvas.getContext('2d')!);
    picture = canvas.toDataURL();
    thumbs.set(key, picture);
  }
  return picture;
}

export function cellThumb(atlas: Atlas, name: string, size: number): string {
  return drawn(`c${name}${size}`, size, (pen) => {
    const { px, py, pw, ph } = atlas.get(name);
    // Leaves off 3 pixels on each side, so a cell of 64 is drawn from its inner 58 and its rim
    // does not show.
    pen.drawImage(atlas.canvas, px + 3, py + 3, pw - 6, ph - 6, 0, 0, size, size);
  });
}

export function poolThumb(size: number): string {
  return drawn(`pool${size}`, size, (pen) => {
    pen.fillStyle = '#e8e4da';
    pen.fillRect(0, 0, size, size);
    pen.fillStyle = '#3a9ad8';
    pen.fillRect(6, 6, size - 12, size - 12);
    pen.strokeStyle = 'rgba(255,255,255,0.55)';
    pen.lineWidth = 1.5;
    for (let wave = 0; wave < 4; wave++) {
      // The waves lie at 14, 24, 34 and 44 whatever the size; the water ends 6 before the edge, so
      // a picture has to be larger than 50 to hold all four.
      const y = 14 + 10 * wave;
      pen.beginPath();
      pen.moveTo(10, y);
      pen.bezierCurveTo(0.35 * size, y - 3, 0.6 * size, y + 3, size - 10, y);
      pen.stroke();
    }
  });
}

export function gridGeo(geo: Geo, lot: Lot, z: number): void {
  // A line is a thin flat quad, 0.024 wide, as it reaches 0.012 to both sides of the tile border.
  const line = (x0: number, y0: number, x1: number, y1: number) =>
    geo.quad([x0, y1, z], [x1, y1, z], [x1, y0, z], [x0, y0, z], '#ffffff', { n: [0, 0, 1], e: 0.22 });
  // Runs up to and including the far border: a lot 10 wide gets 11 lines, the last of which closes
  // the grid.
  for (let x = lot.x; x <= lot.x + lot.w; x++) line(x - 0.012, lot.y, x + 0.012, lot.y + lot.h);
  for (let y = lot.y; y <= lot.y + lot.h; y++) line(lot.x, y - 0.012, lot.x + lot.w, y + 0.012);
}
