/*
 * Turns pointer positions and clicks into deeds in a room. A click first refreshes what lies under
 * the pointer, then goes to the first taker: a running drive, a spoken line, an open dialogue, the
 * verbs and pockets, or a target in the picture. Deeds on a target go through `act`, which walks
 * there, turns the hero and hands over to `dispatch`, and that runs the target's handler or says a
 * stock line. The state between clicks lives on the game object: `hover`, `held`, `verb`,
 * `invOpen`, `streak` and `turnedTo`.
 */
import { inPoly, inRect } from '../paint/tools.ts';
import type { Handler, Hot, Hotspot, Point, Script, Verb, Wait } from '../records.ts';
import type { Actor } from './actor.ts';
import { dialogSlot } from './dialog-bar.ts';
import { followDistance, type Game } from './game.ts';
import { sayAll } from './lines.ts';
import { snap } from './walking.ts';

/** What lies under the pointer. */
export type Hover =
  | { kind: 'actor'; id: string; h: Hot; a: Actor }
  | { kind: 'hot'; id: string; h: Hotspot }
  | { kind: 'inv'; id: string }
  | { kind: 'box' }
  | { kind: 'verb'; verb: Verb }
  | { kind: 'opt'; i: number; opt: unknown };

export type Pick = Extract<Hover, { kind: 'actor' | 'hot' }>;
/**
 * An item has no place in the room, so it carries only its id, and code that needs `h` must look
 * it up in the episode's ITEMS.
 */
export type Target = Pick | { kind: 'item'; id: string };

/**
 * The order matters three times: `verbAt` turns a position into an index here, the right button
 * steps through it, and the renderer draws the signs in it.
 */
export const verbs: readonly Verb[] = ['walk', 'look', 'use', 'talk'];
const verbNames: Readonly<Record<Verb, string>> = { walk: 'Идти', look: 'Смотреть', use: 'Трогать', talk: 'Говорить' };

/**
 * Outside the room `hover` is cleared, so nothing from the room stays marked while a drive gets
 * the moves.
 */
export function point(game: Game, x: number, y: number): void {
  game.mx = x;
  game.my = y;
  game.hover = game.mode === 'room' ? hoverAt(game, x, y) : null;
  if (game.mode !== 'room') game.drive?.pointer?.(x, y);
}

/**
 * The checks run from the topmost thing to the lowest. An open dialogue or open pockets answer
 * alone, even with null, so nothing behind them can be reached.
 */
function hoverAt(game: Game, x: number, y: number): Hover | null {
  if (game.dialog) {
    const i = dialogSlot(game, x, y);
    return i < 0 ? null : { kind: 'opt', i, opt: game.dialogOptions[i] };
  }
  if (game.cutscene || game.closeup) return null;
  if (game.invOpen) {
    const slot = invSlot(game, x, y);
    return slot < 0 ? null : { kind: 'inv', id: game.inv[slot]! };
  }
  const verb = verbAt(game, x, y);
  if (verb) return { kind: 'verb', verb };
  return boxHit(game, x, y) ? { kind: 'box' } : pick(game, x, y);
}

/**
 * Takes screen coordinates. An actor wins over a hotspot unless the hotspot has `over`; with no
 * actor hit, the hotspot or null is left.
 */
export function pick(game: Game, x: number, y: number): Pick | null {
  if (!game.room) return null;
  // The camera shifts x into the room, and a picture standing on its head mirrors y: of 200 rows,
  // row 0 becomes row 199.
  const [roomX, roomY] = [x + game.camX, game.fx.flip > 0.5 ? game.look.h - 1 - y : y];
  const actor = hitActor(game, roomX, roomY);
  const hot = hitHot(game, roomX, roomY);
  return actor && !hot?.h.over ? actor : (hot ?? actor);
}

/**
 * Takes room coordinates and tests the actors from the front backwards, by the same y + z that
 * orders them on the picture, so the one drawn on top is hit first.
 */
export function hitActor(game: Game, x: number, y: number): Extract<Hover, { kind: 'actor' }> | null {
  const frontFirst = game.visibleActors.sort((one, other) => other.y + other.z - one.y - one.z);
  for (const actor of frontFirst) {
    const h = game.actorHot(actor);
    if (!h) continue;
    const { buf, ox, oy } = game.spriteFor(actor);
    // From the room into the sprite: its left upper corner lies at the actor's place less the
    // offset `ox`, `oy`.
    const [column, row] = [Math.round(x - (actor.x - ox)), Math.round(y - (actor.y - oy))];
    if (column < 0 || row < 0 || column >= buf.w || row >= buf.h) continue;
    // Empty pixels of a sprite let the pointer through, but `pad` fills a strip around the actor's
    // middle, still within the sprite's rows and columns.
    if (buf.get(column, row) || (h.pad && Math.abs(x - actor.x) < h.pad))
      return { kind: 'actor', id: actor.id, h, a: actor };
  }
  return null;
}

/** Of several, one that wins over actors comes first, then the smallest. */
export function hitHot(game: Game, x: number, y: number): Extract<Hover, { kind: 'hot' }> | null {
  // A `fixed` hotspot stays put on the screen while the camera moves, so the camera is taken off x
  // again. The shape is tested first, and `when` is asked only where the pointer really lies.
  const found = (game.room?.hot ?? [])
    .filter((hot) => lies(hot, hot.fixed ? x - game.camX : x, y) && (!hot.when || hot.when(game)))
    .sort((one, other) => Number(other.over ?? false) - Number(one.over ?? false) || hotArea(one) - hotArea(other));
  return found[0] ? { kind: 'hot', id: found[0].id, h: found[0] } : null;
}

function lies({ rect, poly }: Hotspot, x: number, y: number): boolean {
  if (rect) return inRect(rect, x, y);
  return poly ? inPoly(poly, x, y) : false;
}

/**
 * Serves only for comparing sizes: a polygon counts with its bounding box. The flat list 10,20,
 * 40,20, 25,60 spans 30 by 40 and gives 1200.
 */
export function hotArea({ rect, poly = [] }: Hotspot): number {
  if (rect) return rect[2] * rect[3];
  const span = (from: number) => {
    // Even places hold x and odd places hold y.
    const values = poly.filter((_, at) => at % 2 === from);
    return Math.max(...values) - Math.min(...values);
  };
  return span(0) * span(1);
}

/**
 * Gives the index into `inv`, or -1 for closed pockets, a place off the grid, or an empty slot.
 * Two rows answer: with 8 columns, row 1 and column 2 make slot 10. The renderer's `drawPockets`
 * lays out the same grid, so both must change together.
 */
export function invSlot({ invOpen, inv, PANEL, look }: Game, x: number, y: number): number {
  if (!invOpen || y < PANEL.y) return -1;
  const column = Math.floor((x - PANEL.x0) / PANEL.cw);
  const row = Math.floor((y - PANEL.y - 3 * look.zoom) / PANEL.ch);
  if (column < 0 || column >= PANEL.cols || row < 0 || row > 1) return -1;
  const slot = row * PANEL.cols + column;
  return slot < inv.length ? slot : -1;
}

export const boxHit = ({ INV, look: { zoom } }: Game, x: number, y: number): boolean =>
  x >= INV.x && y >= INV.y && x < INV.x + 24 * zoom && y < INV.y + 20 * zoom;

/**
 * To the right of the last sign the index runs past the list and gives undefined. With signs 20
 * wide, a point 45 to the right of the first edge gives index 2, `use`.
 */
const verbAt = ({ VERBS }: Game, x: number, y: number): Verb | undefined =>
  y >= VERBS.y && y < VERBS.y + VERBS.h && x >= VERBS.x ? verbs[Math.floor((x - VERBS.x) / VERBS.w)] : undefined;

/**
 * A hotspot's or actor's own name goes first and may depend on the game; then comes the name of
 * the actor with that id, then an empty string.
 */
export function nameOf(game: Game, { kind, id, ...rest }: Target): string {
  if (kind === 'item') return game.itemName(id);
  const name = 'h' in rest ? rest.h.name : undefined;
  return (typeof name === 'function' ? name(game) : name) ?? game.actors[id]?.name ?? '';
}

export function hoverLabel(game: Game): string {
  const { hover, held } = game;
  if (!hover || hover.kind === 'opt') return '';
  if (hover.kind === 'box') return game.ep.BOX ?? 'Коробка Дровика';
  if (hover.kind === 'verb') return verbNames[hover.verb];
  const name = nameOf(game, hover.kind === 'inv' ? { kind: 'item', id: hover.id } : hover);
  // An item held over itself shows its plain name, since nothing would be used on anything else.
  return held && held !== hover.id ? `${game.itemName(held)} → ${name}` : name;
}

// ── From a target to what happens ──

interface TargetInfo {
  h: Partial<Hot>;
  key: string;
  walk?: Point | undefined;
}

/**
 * The key begins with the room, so equal ids in two rooms are tallied apart. Items get no `walk`,
 * and a hotspot may have none: then the hero acts from where he stands.
 */
export function targetInfo(game: Game, target: Target): TargetInfo {
  if (target.kind === 'item') return { h: game.ep.ITEMS[target.id] ?? {}, key: `item.${target.id}` };
  const { h, id } = target;
  const key = `${game.roomId}.${id}`;
  const walk = typeof h.walk === 'function' ? h.walk(game) : h.walk;
  if (walk || target.kind === 'hot') return { h, key, walk };
  const { x, y } = target.a;
  // He stops on the side he comes from. With the hero at 100 and the actor at 160, the default
  // distance of 26 sends him to 134.
  const side = game.hero.x < x ? -1 : 1;
  return { h, key, walk: [x + side * (h.dist ?? 26), y + 1] };
}

/**
 * Null means that nobody has an answer, and `dispatch` then says a stock line. An entry that is
 * null itself also lets the next candidate have its turn.
 */
function handlerFor(game: Game, verb: Verb | 'exit', target: Target, h: Partial<Hot>, item: string | null): Handler {
  // Only own keys count, or an id such as `constructor` would find something inherited.
  const own = <T>(record: Readonly<Record<string, T>> | undefined, id: string) =>
    record && Object.hasOwn(record, id) ? record[id] : undefined;
  if (item) {
    const on = game.ep.ITEMS[item]?.on;
    // Either item may know the pair, the held one being asked first; its `*` comes last, so that
    // it never hides a special answer of the other.
    if (target.kind === 'item')
      return own(on, target.id) ?? own(game.ep.ITEMS[target.id]?.on, item) ?? own(on, '*') ?? null;
    return own(h.items, item) ?? own(h.items, '*') ?? own(on, target.id) ?? null;
  }
  if (verb === 'exit') return h.exit ?? null;
  if (verb === 'walk') return null;
  // Using a door goes through it, and talking falls back on `talkTo`, but a handler written for
  // the verb itself wins.
  const instead = { look: undefined, use: h.exit, talk: h.talkTo }[verb];
  return h[verb] ?? instead ?? null;
}

/** Finds what the player's deed does, and runs it. */
export function* dispatch(
  game: Game,
  verb: Verb | 'exit',
  target: Target,
  { h, key }: TargetInfo = targetInfo(game, target),
  item: string | null = null,
): Script {
  const handler = handlerFor(game, verb, target, h, item);
  const tally = `${key}.${item ?? verb}`;
  const { streak } = game;
  // The same deed on the same target counts up, any other starts again at 1. This happens before
  // the handler runs, so a handler that reads the streak finds the present deed in it.
  game.streak = { deed: tally, times: streak.deed === tally ? streak.times + 1 : 1 };
  if (handler !== null) {
    yield* game.exec(handler, tally);
    return;
  }
  yield* sayAll(game, [item ? genericItem(game, item) : genericLine(game, verb)]);
  const { third } = game.ep.GENERIC;
  const partner = game.visibleActors.find(({ follow }) => follow === game.player);
  // The count is asked only when there are lines and a partner in sight to say them, so vain tries
  // without him do not reach it.
  if (third?.length && partner && game.count(`${tally}.vain`) === 3) yield game.say(partner.id, game.rng.pick(third));
}

const vain = 'Не думаю, что это сработает.';

/**
 * The room's own lines win over hypnosis, and hypnosis over lines for the item. An empty list for
 * an item does not fall back on `useItem` but ends at the common line.
 */
export function genericItem({ flags, rng, room, ep: { GENERIC } }: Game, item: string): string {
  if (room?.vain) return rng.pick(room.vain);
  if (flags.drovikHypno) return GENERIC.hypno?.length ? rng.pick(GENERIC.hypno) : 'Хм.';
  const lines = GENERIC.items?.[item] ?? GENERIC.useItem;
  return lines?.length ? rng.pick(lines) : vain;
}

function genericLine({ flags, rng, room, ep: { GENERIC } }: Game, verb: Verb | 'exit'): string {
  if (room?.vain) return rng.pick(room.vain);
  if (flags.drovikHypno && GENERIC.hypno?.length) return rng.pick(GENERIC.hypno);
  const lines = verb === 'walk' || verb === 'exit' ? undefined : GENERIC[verb];
  return lines?.length ? rng.pick(lines) : vain;
}

/** The player walks; whoever clicks there again is in a hurry, and he runs. */
function go(game: Game, x: number, y: number): Wait {
  // Without a path the old goal lies infinitely far off, so a first click can never count as a
  // repeated one.
  const [goalX, goalY] = game.hero.path?.at(-1) ?? [Number.NEGATIVE_INFINITY, 0];
  // The goal is snapped to the grid before it is compared, because the raw click may lie where
  // nobody can walk.
  const [toX, toY] = snap(game.grid, x, y);
  const isAgain = Math.hypot(toX - goalX, toY - goalY) < 8;
  return game.walkTo(game.player, x, y, isAgain && !game.hero.hypno ? { speed: 2.6 } : {});
}

/** The partner does not stand before what the player has turned to. */
function clearView(game: Game, target: Target): void {
  const { hero } = game;
  const partner = game.visibleActors.find(({ follow, scripted }) => follow === game.player && !scripted);
  // Facing neither east nor west gives 0, the product below is then 0 too, and the partner stays
  // where he is.
  const ahead = hero.dir === 'e' ? 1 : hero.dir === 'w' ? -1 : 0;
  if (!partner || partner.id === target.id || (partner.x - hero.x) * ahead <= 0) return;
  game.walkTo(partner.id, hero.x - ahead * followDistance, hero.y + 3);
}

/** Walks to a target, turns to it, and does the deed. On the way the player may still change his mind. */
export function act(
  game: Game,
  verb: Verb | 'exit',
  target: Target,
  item: string | null = null,
  isHurried = false,
): void {
  // A walk still under way is given up first, so that two tasks do not pull at the hero.
  game.tasks.stopWalking();
  game.run(function* (_, task): Script {
    // Worked out once, before the walk, and handed on to `dispatch`, so the side he stops on is
    // not chosen anew after he arrives.
    const info = targetInfo(game, target);
    const { walk, h } = info;
    if (walk) {
      // The flag is up only during the walk and goes down before he turns, so the deed itself does
      // not count as walking.
      task.walkPhase = true;
      yield isHurried ? game.walkTo(game.player, ...walk, { teleport: true }) : go(game, ...walk);
      task.walkPhase = false;
    }
    // He must be turned before `clearView`, which reads his direction.
    if (h.face) game.face(game.player, h.face);
    else if (target.kind === 'actor') game.faceTo(game.player, target.a.x);
    clearView(game, target);
    // Only the item this deed began with leaves the hand; one taken up on the way stays.
    if (game.held === item) game.held = null;
    game.turnedTo = target.kind === 'hot' ? target.h : null;
    yield* dispatch(game, verb, target, info, item);
    // While a dialogue is open the thing stays remembered, since the renderer places voices
    // without a visible speaker over it.
    if (!game.dialog) game.turnedTo = null;
  });
}

export function click(game: Game, x: number, y: number, button: number, isDouble = false): void {
  point(game, x, y);
  if (game.mode !== 'room') game.drive?.click?.(x, y, button);
  else if (game.busy) game.skipLine();
  else if (game.dialog) {
    if (game.hover?.kind === 'opt') game.talks.choose(game.dialogOptions[game.hover.i]!.id);
  } else if (button === 2) {
    if (game.hover?.kind === 'inv' && !game.held) studyItem(game, game.hover.id);
    else changeVerb(game);
  } else if (game.hover) clickOn(game, game.hover, isDouble);
  else if (game.invOpen) game.invOpen = false;
  else walkThere(game, x, y);
  // The click may have opened the pockets or moved something, so the hover is worked out again
  // without waiting for the pointer to move.
  point(game, x, y);
}

function changeVerb(game: Game): void {
  // After `talk`, index 3, the remainder leads back to `walk`.
  if (game.held) game.held = null;
  else game.verb = verbs[(verbs.indexOf(game.verb) + 1) % verbs.length]!;
}

function walkThere(game: Game, x: number, y: number): void {
  game.tasks.stopWalking();
  go(game, x + game.camX, game.fx.flip > 0.5 ? game.look.h - 1 - y : y);
}

/**
 * What is held goes before the verb: with an item in hand a click on a target uses it, whatever
 * verb is chosen. Choosing a verb or clicking the box puts the item back.
 */
function clickOn(game: Game, hover: Hover, isDouble: boolean): void {
  const { held, verb } = game;
  if (hover.kind === 'box') {
    if (held) game.held = null;
    else game.invOpen = true;
  } else if (hover.kind === 'verb') {
    game.held = null;
    game.verb = hover.verb;
  } else if (hover.kind === 'inv') clickItem(game, hover.id);
  else if (hover.kind === 'opt') return;
  else if (held) act(game, 'use', hover, held);
  else if (verb !== 'walk') act(game, verb, hover);
  else if (hover.h.exit)
    act(game, 'exit', hover, null, isDouble); // Twice, and one is through the door.
  else approach(game, hover);
}

/**
 * Goes there. Whoever already stands there gets a good look, or a word with somebody; whoever has done nothing but walk so
 * far hears from his partner how things are done.
 */
function approach(game: Game, target: Pick): void {
  // Without a place to walk to, the hero's own place stands in. The distance is then 0, and he
  // looks or talks at once.
  const { walk = [game.hero.x, game.hero.y] } = targetInfo(game, target);
  if (Math.hypot(game.hero.x - walk[0], game.hero.y - walk[1]) < 6) {
    act(game, target.kind === 'actor' && (target.h.talk || target.h.talkTo) ? 'talk' : 'look', target);
    return;
  }
  game.tasks.stopWalking();
  game.run(function* (_, task): Script {
    task.walkPhase = true;
    yield go(game, ...walk);
    task.walkPhase = false;
    if (target.h.face) game.face(game.player, target.h.face);
    const { lesson } = game.ep.GENERIC;
    // `first` is asked last, so the lesson is not spent on somebody who has already done a deed.
    if (lesson && !game.streak.deed && game.first('lesson')) yield* sayAll(game, lesson);
  });
}

/** The right button looks at an item, or talks to it when one is in the mood to talk. */
const studyItem = (game: Game, id: string): void =>
  act(game, game.verb === 'talk' ? 'talk' : 'look', { kind: 'item', id });

/** An item is taken into the hand, and used on another; on itself it is used alone, or put back. */
function clickItem(game: Game, id: string): void {
  const { held, verb } = game;
  const target = { kind: 'item', id } as const;
  if (held && held !== id) {
    game.invOpen = false;
    act(game, 'use', target, held);
  } else if (held) {
    // The hand is emptied in either case; only an item with a `use` of its own then does
    // something.
    game.held = null;
    if (game.ep.ITEMS[id]?.use) act(game, 'use', target);
  } else if (verb === 'look') studyItem(game, id);
  else {
    game.held = id;
    game.invOpen = false;
  }
}
