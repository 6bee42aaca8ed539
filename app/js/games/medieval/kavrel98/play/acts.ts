/*
 * Carries out what the player does in the world apart from fighting: taking and trading, skinning,
 * felling, bandaging, carrying, changing arms, giving orders and using what stands before him.
 * Offers are made in two stages: offerNow picks the one thing that E would act on, and doOffer
 * does it or hands it back for a screen. Longer work such as skinning and felling keeps its
 * progress in a small record and is advanced by step functions with the time passed. Results reach
 * the player as toasts or returned texts, and other parts through play.events and the counter
 * S.version.
 */
import { clamp } from '#lib/numbers.ts';
import { apart, farFrom, wrapAngle } from '../core.ts';
import { canSkin, SKIN_TIME, SPECIES, skin } from '../fauna/beasts.ts';
import { view } from '../flesh/blade.ts';
import { anchorOf, type Belonging, nameOf, pick, raySeg, stash, take, title } from '../flesh/body.ts';
import { caps } from '../flesh/caps.ts';
import { capsules } from '../flesh/figure.ts';
import * as Missile from '../flesh/missile.ts';
import { pose } from '../flesh/pose.ts';
import { isStraw, type Soul } from '../flesh/souls.ts';
import { bind, bleeding } from '../flesh/wounds.ts';
import { HEALERS, WELLS, ZONES } from '../land/places.ts';
import { town } from '../land/town.ts';
import * as Weather from '../land/weather.ts';
import { canCommand, deliver, healerNear, lift, putDown } from '../minds/ai.ts';
import { body as movement } from '../move/move.ts';
import * as Senses from '../move/senses.ts';
import { ITEMS, nameOfItem } from '../tables/items.ts';
import { COMMANDS, SIDES } from '../tables/people.ts';
import { EXP, weaponOf } from '../tables/weapons.ts';
import type { Body, Carcass, Mode, Person, Place, Spot, State } from '../types.ts';
import type { Caravan } from '../war/types.ts';
import * as Econ from './econ.ts';
import { folkOf } from './folk.ts';
import { thiefLine } from './intro.ts';
import { later, type RoadAction } from './later.ts';
import type { Play } from './play.ts';
import { heroFight, heroKit, lookOf, startBag } from './save.ts';

export const TALK_REACH = 3;
/**
 * Writes a decimal comma: 2.5 becomes 2,5.
 */
export const comma = (value: number, digits = 1): string => value.toFixed(digits).replace('.', ',');
const lower = (id: string) => nameOfItem(id).toLowerCase();

/**
 * Keyed by the reasons that bind answers with; bandage falls back to the first entry for a reason
 * that is not listed.
 */
const busy: Readonly<Record<string, string>> = {
  busy: 'Руки заняты',
  hands: 'Завязать нечем: пальцев не хватает',
  bandage: 'Бинтов нет',
  far: 'Не дотянуться',
};
export const MODE_NAMES: Readonly<Record<Mode, string>> = {
  melee: 'своё оружие',
  bow: 'лук',
  crossbow: 'арбалет',
  javelin: 'сулица',
  taxe: 'топорик',
};

/** Whoever stands in the line of sight. */
export function aimedPerson({ S }: Pick<Play, 'S'>, reach: number): Person | null {
  const { eye } = S.player.fight.aim;
  const { fwd } = view(S.player.fight);
  // Rise per metre along the ground. The tiny substitute avoids a division by zero when one looks
  // straight up or down.
  const slope = fwd[1] / (Math.hypot(fwd[0], fwd[2]) || 1e-6);
  let best: Person | null = null;
  let least = reach;
  for (const p of S.people) {
    if (!p.fight || p.fight.down || isStraw(p)) continue;
    const [x, feet, z] = p.mv.pos;
    // One means him by his chest as well as by his face, also from a bench.
    const high = clamp(eye[1] + slope * Math.hypot(x - eye[0], z - eye[2]), feet + 1.1, feet + 1.6);
    // The height aimed at is where the line of sight passes him, held between 1.1 and 1.6 m above
    // his feet. Looking at chest or face therefore counts as looking straight at him.
    const to = [x - eye[0], high - eye[1], z - eye[2]] as const;
    const d = Math.hypot(...to);
    const along = to[0] * fwd[0] + to[1] * fwd[1] + to[2] * fwd[2];
    // Drops whoever is behind the eye or not nearer than the best so far. As least shrinks with
    // each hit, the nearest one wins.
    if (along <= 0 || d >= least) continue;
    // Distance from the person to the line of sight, by Pythagoras; the max keeps a rounding error
    // from going below zero under the root.
    const off = Math.sqrt(Math.max(0, d * d - along * along));
    // Up to 20 m he may be 0.6 m off the line, beyond that 3 % of the distance: 1.2 m at 40 m.
    if (off < Math.max(0.6, 0.03 * d)) [best, least] = [p, d];
  }
  return best;
}

/**
 * Bodies that somebody carries are left out. When the look hits none, one lying at the player's
 * feet may still be meant.
 */
export const aimedBody = ({ S }: Pick<Play, 'S'>, reach = 2.2): Body | null =>
  pick(
    S.bodies.filter(({ carrier }) => !carrier),
    S.player.fight.aim.eye,
    view(S.player.fight).fwd,
    reach,
  )?.body ?? underfoot(S);

/** Whoever stands over somebody and looks down means him. */
function underfoot({ bodies, player }: State): Body | null {
  // Asks for a look down by at least 0.6 radians; the first body within a metre is taken, not the
  // nearest.
  if (player.fight.aim.pitch > -0.6) return null;
  return bodies.find((body) => !body.carrier && apart(anchorOf(body), player.mv.pos) < 1) ?? null;
}

// ── Taking ──

export function takeItem(play: Play, body: Body, key: string, quiet = false): Belonging | null {
  const { S } = play;
  const got = take(body, key, S.player.bag, S);
  if (!got) return null;
  // Looting somebody of another side is reported; whoever has no team is judged by the side of his
  // kit.
  if ((body.who.team ?? body.kit.side) !== S.player.team) later.guard?.lootNote(S, got.id, got.n);
  S.version++;
  if (!quiet) play.toast(`Взято: ${nameOfItem(got.id)}${got.n > 1 ? ` ×${got.n}` : ''}`);
  return got;
}

export function cartTake({ S, events }: Play, caravan: Caravan, cart: number, goods: string): string {
  // An empty answer means that there is nothing to say, a refusal comes as its reason. The version
  // and the events change only after a success.
  const got = later.caravan?.take(S, S.player, caravan, cart, goods);
  if (!got) return '';
  if (!got.ok) return got.why;
  S.version++;
  events.push({ kind: goods === 'bells' ? 'bells' : 'loaded', sort: caravan.kind, goods });
  if (goods === 'silver') return `Забрано ${got.silver} сер.`;
  return goods === 'bells' ? 'Бубенцы сняты: телега идёт без звона' : `Взято, ${got.kg} кг`;
}

export function storeAct({ S, events }: Play, how: 'put' | 'take' | 'build' | 'rebuild', id: string): string {
  const { village } = later;
  if (!village) return '';
  if (how === 'put') {
    const put = village.deposit(S, S.player, id);
    if (!put.ok) return put.why;
    // The gain is rounded but counts as at least 1, so a gift worth 0.2 still arrives as 1.
    events.push({ kind: 'stored', n: Math.max(1, Math.round(put.gain)) });
    return `В кладовую: ${lower(id)} ×${put.n}${S.player.team === 'elf' ? `, уважение +${comma(put.gain)}` : ''}`;
  }
  if (how === 'take') {
    const taken = village.take(S, S.player, id);
    if (taken.ok) events.push({ kind: 'tookOut', id });
    return taken.ok ? `Взято: ${lower(id)}` : taken.why;
  }
  // Build and rebuild share the rest: both answer with ok and a name or a reason.
  const built = how === 'build' ? village.build(S, id) : how === 'rebuild' ? village.rebuild(S, id) : undefined;
  if (!built) return '';
  if (built.ok) events.push({ kind: 'built', id });
  return built.ok ? `${how === 'build' ? 'Построено' : 'Отстроен'}: ${built.name}` : built.why;
}

export function trade(play: Play, how: 'buy' | 'sell', shop: string, id: string): string {
  const { S } = play;
  const { bag } = S.player;
  if (how === 'sell') {
    const sold = Econ.sell(S, bag, shop, id);
    if (!sold.ok) return sold.why;
    S.version++;
    play.events.push({ kind: 'sold', id, price: sold.price });
    return `Продано: ${lower(id)}, +${sold.price} сер.`;
  }
  const bought = Econ.buy(S, bag, shop, id);
  if (!bought.ok) return bought.why;
  S.version++;
  play.events.push({ kind: 'bought', id, price: bought.price });
  // What was bought is put on at once where that works, and the text of equip is added to the
  // message.
  const worn = Econ.equip(S.player, id);
  return `Куплено: ${lower(id)}${bought.n > 1 ? ` ×${bought.n}` : ''} за ${bought.price} сер.${worn ? `, ${worn}` : ''}`;
}

// ── Limbs anew ──

export interface Fitting {
  keeper: Person;
  /**
   * Null until a limb or an eye has been chosen; fitGlow shows no light until then.
   */
  place: Econ.FitPlace | null;
  /**
   * Direction from which the sitting player is looked at, as fitterEye takes it.
   */
  angle: number;
  shop: string;
}

/** Sits down where the fitter works. */
export function sitToFit(play: Play, keeper: Person, shop: string): Fitting {
  const { S, W } = play;
  const spot = town(W.terrain).fits[shop]?.at;
  // Whoever sits in a wheelchair stays in it, and so does one in a shop without a fitting place
  // stay where he is.
  if (spot && S.player.mv.chair === null) {
    // Turns him towards the keeper. Yaw 0 looks along −z, hence the sign: a keeper straight at +x
    // gives a quarter turn.
    const yaw = Math.atan2(keeper.mv.pos[0] - spot[0], -(keeper.mv.pos[2] - spot[1]));
    S.player.mv = movement(W, spot[0], spot[1], yaw);
    // He is seen from outside now, with his hands down.
    for (let at = 0; at < 20; at++) pose(S.player, 0.05);
    S.version++;
  }
  // The view starts from the front, half a turn from where he looks, and gives way if that side is
  // blocked.
  return { keeper, place: null, angle: openSide(play, S.player.mv.yaw + Math.PI), shop };
}

/** From where whoever sits there can be seen: shelves and walls stand close. */
function openSide({ S, W }: Play, wanted: number): number {
  const [x, y, z] = S.player.mv.pos;
  const chest: Place = [x, y + 1.2, z];
  // Sixteen directions an eighth of π apart, alternating around the wanted one: 0, +1, −1, +2, −2
  // and so on up to +8. The first that is open is therefore the one that departs least.
  const turns = Array.from({ length: 16 }, (_, k) => wanted + (Math.ceil(k / 2) * (k % 2 ? 1 : -1) * Math.PI) / 8);
  const isOpen = (turn: number): boolean =>
    [-0.5, 0, 0.5].every((sway) => {
      // Tested with half a radian to both sides as well: the eye needs room at all three places
      // and a clear line to the chest.
      const at = fitterEye([x, y, z], turn + sway, 1.5);
      return W.isFree(at[0], at[2], y, 0.25) && Senses.clear(W, chest, at);
    });
  // If no side is open, the wanted one is used all the same.
  return turns.find(isOpen) ?? wanted;
}

/** Where the fitter's eyes are while he works. The figure stands beside the page. */
export function fitterEye([x, y, z]: Place, turn: number, up: number): Place {
  const far = 2;
  const [s, c] = [Math.sin(turn), Math.cos(turn)];
  // Two metres off in the direction of the turn and 0.98 m sideways. At turn 0 the eye stands at x
  // + 0.98 and z + 2, so the figure does not sit in the middle of the picture.
  return [x - s * far + c * 0.98, y + up, z + c * far + s * 0.98];
}

export function fitPros(play: Play, fitting: Fitting, id: string, how: Econ.FitOption['how']): string {
  const { S } = play;
  // The kit, the price and the hours are the business of Econ.fit; here its answer is only turned
  // into a message, an event and a new version.
  const done = Econ.fit(S, S.player, fitting.place, id, how, play.context, fitting.shop);
  if (!done.ok) return done.why;
  S.version++;
  play.events.push({ kind: 'fitted', id });
  return `${fitting.keeper.name ?? 'Мастер'}: стоит ${lower(id)}. ${done.price ? `Заплачено ${done.price} сер.` : 'Даром.'}${done.hours ? ` Прошёл ${done.hours} ч.` : ''}`;
}

/**
 * The capsule of the figure that carries each place. Both eyes share number 0, which fitGlow
 * treats in its own way.
 */
const above: Readonly<Record<Econ.FitPlace, number>> = {
  lFore: 3,
  rFore: 4,
  lShin: 7,
  rShin: 8,
  'eye.l': 0,
  'eye.r': 0,
};
/** Where the stump is that is spoken of: seven numbers of a light. */
export function fitGlow(
  { S }: Pick<Play, 'S'>,
  place: Econ.FitPlace | null,
  time: number,
): [number, number, number, number, number, number, number] | null {
  // No light without a chosen place, without frames from a pose, or when the figure has no such
  // capsule.
  const { frames, kit } = S.player;
  if (!place || !frames) return null;
  const cap = capsules(kit, frames).find(({ part }) => part === above[place]);
  if (!cap) return null;
  // For a limb the light sits at the far end b of the capsule. For an eye it sits at the middle,
  // raised by 0.04.
  const at: Place =
    above[place] === 0
      ? [(cap.a[0] + cap.b[0]) / 2, (cap.a[1] + cap.b[1]) / 2 + 0.04, (cap.a[2] + cap.b[2]) / 2]
      : cap.b;
  // Swings between 0.1 and 1, so the last number of the answer runs from 0.152 to 0.44 and the
  // light does not go out.
  const pulse = 0.55 + 0.45 * Math.sin(5 * time);
  return [...at, 1, 0.82, 0.3, 0.32 * pulse + 0.12];
}

// ── Skinning ──

export function startSkin(play: Play, carcass: Carcass): void {
  const { player } = play.S;
  const species = SPECIES[carcass.beast]!;
  if (carcass.skinned) play.toast('Туша уже освежёвана');
  else if (species.yield.length === 0) play.toast('С этого зверя взять нечего');
  else if (!canSkin(player, player.bag, player.fight.weapon)) play.toast('Свежевать нечем: нужен нож');
  else {
    // The position is copied, because skinStep measures from it how far the player has moved
    // since.
    player.skinning = { c: carcass, t: 0, at: [...player.mv.pos] };
    play.toast(`Свежую: ${species.name.toLowerCase()}, ${SKIN_TIME} с`, SKIN_TIME);
  }
}

export function skinStep(play: Play, dt: number): void {
  const { S } = play;
  const { player } = S;
  const { skinning } = player;
  if (!skinning) return;
  // Broken off by falling, by moving more than 0.6 m away, or by a hit within the last 0.2 s. The
  // progress is lost then.
  if (player.fight.down || apart(player.mv.pos, skinning.at) > 0.6 || S.time - player.fight.hitTime < 0.2) {
    player.skinning = null;
    play.toast('Свежевание прервано');
    return;
  }
  const before = skinning.t;
  skinning.t += dt;
  // Sounds once whenever the time crosses a multiple of 0.8 s, whatever the length of a frame:
  // from 0.75 to 0.85 it does, from 0.85 to 0.95 it does not.
  if (Math.floor(before / 0.8) !== Math.floor(skinning.t / 0.8))
    play.events.push({ kind: 'sound', name: 'skin', at: [...player.mv.pos] });
  if (skinning.t < SKIN_TIME) return;
  // Cleared before the yield is taken, so the work ends even when skin answers nothing.
  player.skinning = null;
  const got = skin(S, skinning.c, player.bag);
  if (!got) return;
  play.toast(`Взято: ${got.map(({ id, n }) => `${lower(id)}${n > 1 ? ` ×${n}` : ''}`).join(', ')}`, 4);
  play.events.push({ kind: 'skinned', species: skinning.c.beast });
}

// ── A marked tree ──

export interface Felling {
  spot: { id: string; at: Spot };
  t: number;
  /**
   * Time left until the next chop is heard.
   */
  tick: number;
}
/** Answers whether one still fells. */
export function fellStep(play: Play, felling: Felling, dt: number): boolean {
  const { S } = play;
  const { caravan } = later;
  const { mv, fight } = S.player;
  // Being knocked down or walking off ends the work. The felling record belongs to the caller, who
  // has to drop it on false.
  if (!caravan || fight.down || farFrom(mv.pos, felling.spot.at) > caravan.ROAD_REACH + 1.2) return false;
  felling.t += dt;
  felling.tick -= dt;
  if (felling.tick <= 0) {
    felling.tick = 0.5;
    play.events.push({ kind: 'sound', name: 'chop', at: [felling.spot.at[0], mv.pos[1] + 1, felling.spot.at[1]] });
  }
  // False also comes after the last stroke, so the answer tells that it is over, not whether the
  // tree fell.
  if (felling.t < caravan.FELL_TIME) return true;
  if (caravan.fell(S, felling.spot.id)) play.toast('Дерево падает на дорогу', 3);
  return false;
}

// ── Bandages, and those who lie ──

export function bandage(play: Play): void {
  const { S } = play;
  const { player } = S;
  const person = aimedPerson(play, 2.4);
  // A bleeding person in sight goes before a body on the ground, and both go before the player
  // himself.
  const body = person && bleeding(person.fight) ? null : aimedBody(play);
  // Of the bodies, only somebody unconscious and not yet stable can be helped.
  const other = person && bleeding(person.fight) ? person : body && (body.ko ?? 0) > 0 && !body.stable ? body : null;
  // The player needs a bandage while he bleeds or while a cut limb or an eye is still fresh.
  const needs =
    bleeding(player.fight) ||
    Object.values(player.kit.cut).includes('fresh') ||
    Object.values(player.kit.eyes).includes('fresh');
  if (!other && !needs) {
    play.toast('Перевязывать нечего');
    return;
  }
  const done = bind(player, other ?? player, player.bag);
  if (!done.ok) play.toast(busy[done.why] ?? busy.busy!);
  else
    play.toast(`${other ? `Перевязываю: ${title(other.kit).toLowerCase()}` : 'Перевязываюсь'}, ${comma(done.time)} с`);
}

/** Lifts, lays down, or hands over to a healer. */
export function carry(play: Play): void {
  const { S, W } = play;
  const { player } = S;
  const held = player.carry;
  // One key does both: with somebody on the shoulders it is about getting rid of him, otherwise
  // about lifting the body in sight.
  if (held) {
    const team = held.who.team ?? held.kit.side;
    // A healer of the carried one's own side within 4 m receives him; elsewhere he is laid on the
    // ground.
    if (healerNear(S, player.mv.pos, team, 4)) deliver(S, held, W, player, play.events);
    else putDown(S, held);
    return;
  }
  const body = aimedBody(play, 2.4);
  if (!body) return;
  const can = caps(player.kit);
  // Either ability is enough. Whoever cannot carry but can stand drags instead.
  if (!can.carry && !can.stand) {
    play.toast('Такой ноше нужны ноги и рука');
    return;
  }
  // Carrying asks for more than 20 stamina at the start; below that the body is dragged.
  player.mv.load = can.carry && player.mv.stamina > 20 ? 'carry' : 'drag';
  lift(S, body, player);
}

export function carryPrompt({ S }: Pick<Play, 'S'>): string {
  const body = S.player.carry;
  if (!body) return '';
  const team = body.who.team ?? body.kit.side;
  const near = healerNear(S, S.player.mv.pos, team, 4);
  // A side without a healer of its own is sent to the one of the town.
  const healer = HEALERS[team] ?? HEALERS.town!;
  return near ? `[G] Отдать: ${near.name}` : `[G] Положить: ${nameOf(body)} · лекарь: ${healer.name}, ${healer.place}`;
}

/** Stands up as whole as at the beginning, after a defeat. */
export function rise(play: Play, hero: string): void {
  const { S } = play;
  const { player } = S;
  // Read before the kit is replaced below. The look is kept only if he rises as the same hero.
  const look = player.kit.hero === hero ? player.look : undefined;
  player.kit = heroKit(hero, look);
  player.look = look ?? lookOf(player.kit);
  player.fight = heroFight(hero);
  // Adds what is missing from the starting bag. A stack that is still there stays as small as it
  // is, and the rest of the bag is not touched.
  for (const { id, n } of startBag(hero)) if (!player.bag.some((stack) => stack.id === id)) player.bag.push({ id, n });
  Object.assign(player.mv, { stamina: 100, tired: false, chair: null });
  forgive(S);
  S.version++;
}

/** Nobody is angry with the player any more. */
export function forgive(S: State): void {
  for (const { fight } of S.people) {
    // 0 stands for the player here, so this compares with the number: null means nobody, and a
    // plain truth test would mix up the two.
    if (fight.hostile !== 0) continue;
    fight.hostile = null;
    fight.guard = null;
  }
}

/** Carried to a healer: hours later, with what is left. */
export function rescue(play: Play, healer: { at: Spot; face: number }, hours = 6): void {
  const { S, W } = play;
  const { player } = S;
  // Remembers where he fell; the copy has to be made before he is moved.
  S.rescue = { from: [...player.mv.pos] };
  Econ.pass(S, hours, play.context);
  // A new movement drops whatever the old one held, such as a load, a ladder or a chair.
  player.mv = movement(W, healer.at[0] + 1.4, healer.at[1] + 1, healer.face);
  // Life is raised to 38 if it was lower; a higher value stays.
  Object.assign(player.fight, {
    down: null,
    ko: 0,
    stable: false,
    stun: 0,
    life: Math.max(38, player.fight.life),
    act: null,
    guard: null,
  });
  // Lost limbs and eyes stay lost, but none counts as fresh any longer, so bandage finds nothing
  // to do for them.
  player.kit.cut = Object.fromEntries(
    Object.keys(player.kit.cut).map((part) => [part, 'healed']),
  ) as typeof player.kit.cut;
  player.kit.eyes = Object.fromEntries(
    Object.keys(player.kit.eyes).map((eye) => [eye, 'healed']),
  ) as typeof player.kit.eyes;
  forgive(S);
  S.version++;
}

export const placeName = (_S: State, T: Play['W']['terrain'], pos: ArrayLike<number>): string => {
  const zone = T.zoneAt(pos[0]!, pos[2]!);
  const spot = T.spotAt(pos[0]!, pos[2]!);

  return `Зона ${zone} · ${ZONES[zone]}${spot ? `, ${spot.name}` : ''}`;
};

// ── Arms, torch, shields ──

export function pickMode(play: Play, modes: readonly Mode[]): void {
  const { player } = play.S;
  // Bare hands count as melee only when melee was the sole thing asked for. In a list with other
  // modes melee needs a weapon.
  const usable = modes.filter(
    (mode) => Missile.usable(player, mode) && (mode !== 'melee' || player.fight.weapon || modes.length === 1),
  );
  if (usable.length === 0) {
    play.toast(
      modes[0] === 'melee' ? 'Нет оружия в руке' : `Нет: ${modes.map((mode) => MODE_NAMES[mode]).join(' или ')}`,
    );
    return;
  }
  // Asking again moves on to the next usable mode: of bow and crossbow, the bow gives way to the
  // crossbow and that to the bow. If the current mode is not in the list, the first one is taken.
  const now = usable.indexOf(player.fight.mode);
  const next = usable.length > 1 && now >= 0 ? usable[(now + 1) % usable.length]! : usable[0]!;
  if (Missile.setMode(player, next)) play.toast(`В руках: ${inHand(player)}`);
}

export const inHand = ({ fight }: Pick<Person, 'fight'>): string =>
  fight.mode === 'melee' ? weaponOf(fight.weapon).name.toLowerCase() : MODE_NAMES[fight.mode];

/** The next thing that one can fight with, or the one before it. */
export function turnMode(play: Play, by: 1 | -1): void {
  const { player } = play.S;
  const usable = Missile.modes(player).filter((mode) => mode !== 'melee' || player.fight.weapon);
  const at = usable.indexOf(player.fight.mode);
  // Adding the length keeps the index from going below zero: one back from the first of three is
  // (0 − 1 + 3) % 3 = 2. An empty list gives undefined, which the next line catches.
  const next = usable[(at + by + usable.length) % usable.length];
  if (next && next !== player.fight.mode) pickMode(play, [next]);
}

export function toggleTorch(play: Play): void {
  const { S } = play;
  const { player } = S;
  const { fight } = player;
  if (fight.torch) {
    fight.torch = false;
    play.toast('Факел погашен');
  } else if (!Econ.amount(player.bag, 'torch')) play.toast('Факелов нет');
  else if (fight.shield) play.toast('На левой руке щит');
  else if (weaponOf(fight.weapon).hands === 2 && fight.weapon) play.toast('Обе руки на древке');
  else if (Weather.douses(Weather.at(S), player.mv.pos)) play.toast('Ливень. Не загорится');
  else {
    fight.torch = true;
    S.version++;
  }
}

/** Puts the shield away, or takes it up. */
export function toggleShield(play: Play): void {
  const { player } = play.S;
  if (player.fight.shield) {
    // Worn, the shield is a flag of the fight; put away, it is an item in the bag. Both have to
    // change together, or a shield would be doubled or lost.
    player.fight.shield = false;
    stash(player.bag, 'shield', 1);
    play.toast('Щит за спиной');
  } else if (Econ.amount(player.bag, 'shield')) {
    if (!Econ.equip(player, 'shield')) {
      play.toast(weaponOf(player.fight.weapon).hands === 2 ? 'Обе руки на древке' : 'Держать нечем');
      return;
    }
    // A shield takes the hand that held the torch, so the torch goes out.
    player.fight.torch = false;
    play.toast('Щит на руке');
  } else play.toast('Щита нет');
}

/** Eats, drinks, wears, holds: whatever a thing in the bag is for. */
export function useItem(play: Play, id: string): string {
  const { S } = play;
  const { player } = S;
  const info = ITEMS[id];
  if (!info) return '';
  if (info.life || info.breath) {
    // The thing is taken from the bag first; if there was none, nothing has an effect.
    if (!Econ.drop(player.bag, id, 1)) return '';
    // Food helps a bleeding man with 30 % of its worth: at 50 life, a meal worth 20 brings him to
    // 56 instead of 70. Cures work in full.
    if (bleeding(player.fight) && info.kind === 'food')
      player.fight.life = Math.min(100, player.fight.life + (info.life ?? 0) * 0.3);
    else player.fight.life = Math.min(100, player.fight.life + (info.life ?? 0));
    player.mv.stamina = Math.min(100, player.mv.stamina + (info.breath ?? 0));
    play.events.push({ kind: 'ate', id });
    return `${info.kind === 'cure' ? 'Выпито' : 'Съедено'}: ${info.name.toLowerCase()}`;
  }
  if (info.kind === 'weapon') {
    // Both checks of the hands come before the weapon leaves the bag, so a refusal costs nothing.
    if (!caps(player.kit).weapon) return 'Держать нечем';
    if (weaponOf(id).hands === 2 && !caps(player.kit).twoHanded) return 'Нужны две руки';
    if (!Econ.drop(player.bag, id, 1)) return '';
    // The weapon held so far goes back into the bag.
    if (player.fight.weapon) stash(player.bag, player.fight.weapon, 1);
    // A weapon for two hands sends the shield to the bag. The spear is the exception and may be
    // held beside it.
    if (weaponOf(id).hands === 2 && id !== 'spear' && player.fight.shield) {
      player.fight.shield = false;
      stash(player.bag, 'shield', 1);
    }
    Object.assign(player.fight, { weapon: id, mode: 'melee', act: null });
    return `В руке: ${info.name.toLowerCase()}`;
  }
  if (id === 'torch') {
    toggleTorch(play);
    return '';
  }
  if (id === 'bandage') {
    bandage(play);
    return '';
  }
  // Those who are not elves skip this and end at equip below.
  if ((id === 'stakes' || id === 'snare') && later.village && player.team === 'elf') {
    const before = Econ.amount(player.bag, id);
    const said = later.village.trap(S, player, id === 'stakes' ? 'pit' : 'snare');
    // trap answers with a text only, so whether it worked is read from the bag: one piece less
    // means that the trap is set.
    if (Econ.amount(player.bag, id) < before) play.events.push({ kind: 'trapSet', trap: id });
    return said;
  }
  // The last resort for the remaining things: put it on, or tell what it is about.
  const worn = Econ.equip(player, id);
  if (worn) play.events.push({ kind: 'sound', name: 'wear', at: [...player.mv.pos] });
  return worn ? `${info.name}: ${worn}` : info.about;
}

/** How much somebody limps: less with each night that he has slept with his new leg. */
export function limp({ kit, worn }: State['player']): number {
  const legs = ['lShin', 'rShin'] as const;
  // The sum over both legs. A missing leg gives 2; a fitted one begins at 1.4 and loses 0.25 a
  // night down to 0.25: after four nights 0.4, from the fifth on 0.25.
  return legs.reduce(
    (sum, leg) => sum + (leg in kit.cut ? 2 : kit.pros[leg] ? Math.max(0.25, 1.4 - 0.25 * (worn[leg] ?? 0)) : 0),
    0,
  );
}

// ── Orders ──

export function orderLines(play: Play): { ok: true; lines: string[] } | { ok: false; why: string } {
  // A refusal is passed on with its reason. The lines count from 1, while command expects the
  // index from 0.
  const can = canCommand(play.S);
  if (!can.ok) return can;
  return {
    ok: true,
    lines: COMMANDS.map(
      ({ id, name }, at) => `${at + 1}  ${id === 'fire' && play.S.squad?.fire ? 'Не стрелять без приказа' : name}`,
    ),
  };
}

export function command(play: Play, at: number): void {
  const { S } = play;
  const order = COMMANDS[at];
  if (!order) return;
  const { pos, yaw } = S.player.mv;
  // The first order creates the squad's record; later ones change the same object.
  const squad = (S.squad ??= { order: 'follow', fire: false, at: null, face: 0 });
  // Holding or opening fire is a switch beside the order, so the squad goes on with what it was
  // doing.
  if (order.id === 'fire') squad.fire = !squad.fire;
  else if (order.id === 'free') {
    // Everybody is released before the record is dropped.
    for (const p of S.people) if (p.squad === 'player') dismiss(p);
    S.squad = null;
  } else
    Object.assign(squad, { order: order.id === 'back' ? 'follow' : order.id, at: [pos[0], pos[2]] as Spot, face: yaw });
  if (order.id === 'charge') {
    // The charge lives in the hostility of the men towards one foe within 60 m. The order itself
    // becomes follow, so they are with the player again once that is settled. With nobody in sight
    // they just follow.
    const foe = aimedPerson(play, 60);
    if (foe) for (const p of S.people) if (p.squad === 'player') p.fight.hostile = foe.id;
    squad.order = 'follow';
  }
  // Calling them back also takes their foe from them.
  if (order.id === 'back') for (const p of S.people) if (p.squad === 'player') p.fight.hostile = null;
  play.toast(`Отряду: ${order.name.toLowerCase()}`);
  play.events.push({ kind: 'order', order: order.id });
}

export function dismiss(p: Person): void {
  delete p.squad;
  // Sent to his home, or to one fixed place if he has none.
  p.act = { kind: 'stand', post: p.home ?? [884, 958], face: 0 };
}

// ── What stands before one ──

export interface Offer {
  text: string;
  /** What E does: told by its name, so that a script can do it, too. */
  kind:
    | 'talk'
    | 'search'
    | 'skin'
    | 'take'
    | 'pull'
    | 'bed'
    | 'chest'
    | 'chair'
    | 'leave-chair'
    | 'push-chair'
    | 'ladder'
    | 'drink'
    | 'road'
    | 'captive'
    | 'straw';
  /**
   * What it holds depends on the kind: a body, an item, a ladder, the id of a building. doOffer
   * casts it by the kind, so a new offer has to keep both in step.
   */
  what?: unknown;
}

/** The nearest thing with which something can be done. */
export function offerNow(play: Play): Offer | null {
  const { S, W } = play;
  const { player } = S;
  const { mv, fight } = player;
  // The order of the tests is the order of precedence. A chair or ladder in use comes first,
  // because nothing else can be done from there.
  if (mv.chair !== null) return { text: '[E] Встать с кресла', kind: 'leave-chair' };
  if (mv.pushing !== null) return { text: '[E] Отпустить кресло', kind: 'push-chair' };
  if (mv.ladder) return null;
  const { fwd } = view(fight);
  const road = later.caravan?.near(play, mv.pos, fwd);
  const person = aimedPerson(play, TALK_REACH + 1);
  // A comrade who stands before a tree does not keep one from felling it, nor a passing column from a cart.
  const isPassing = road?.kind === 'cart' && person?.team === player.team && !person.role && !person.state;
  // Work at the road goes before talking if the person in the way belongs to the player's squad or
  // just walks along with a cart.
  if (road && (person?.squad === 'player' || isPassing)) return { text: roadLine(road), kind: 'road', what: road };
  // Whoever is hostile to the player gets no offer to talk. The text stays empty, and personLine
  // has the words for a person.
  if (person && canTalk(S, person) && person.fight.hostile !== 0)
    return { text: '', kind: person.state ? 'captive' : 'talk', what: person };
  const { eye } = fight.aim;
  if (road) return { text: roadLine(road), kind: 'road', what: road };
  // From here on the smaller things follow, bodies first and the well last.
  const body = aimedBody(play);
  if (body)
    return {
      text: `[E] Обыскать: ${nameOf(body)} · [G] Поднять${body.cause === 'ko' && !body.stable ? ' · [B] Перевязать' : ''}`,
      kind: 'search',
      what: body,
    };
  // Within 1.9 m and less than 0.9 radians, about 52 degrees, off the line of view. A skinned one
  // is still named, but without a key.
  const carcass = S.carcasses.find((one) => !one.piece && farFrom(mv.pos, one.at) < 1.9 && facing(S, one.at) < 0.9);
  if (carcass)
    return {
      text: carcass.skinned
        ? `${SPECIES[carcass.beast]!.name}, освежёвано`
        : `[E] Освежевать: ${SPECIES[carcass.beast]!.name.toLowerCase()}`,
      kind: 'skin',
      what: carcass,
    };
  const stuck = Missile.pickNear(S, eye, fwd, 2.4);
  if (stuck) return { text: `[E] Вынуть: ${lower(MISSILES_AMMO[stuck.kind]!)}`, kind: 'pull', what: stuck };
  // Only things that have come to rest can be picked up. Their six numbers are two ends of a
  // segment, and raySeg answers below 0 for a miss.
  const item = S.items.find(
    ({ pts, frozen }) =>
      frozen && raySeg(eye, fwd, 2.5, [pts[0]!, pts[1]!, pts[2]!], [pts[3]!, pts[4]!, pts[5]!], 0.2) >= 0,
  );
  if (item) return { text: `[E] Поднять: ${lower(item.item)}`, kind: 'take', what: item };
  const layout = town(W.terrain);
  // The height is compared too, so that a bed on the floor above or below is not offered.
  const bed = layout.beds.find(
    ({ at, y }) => farFrom(mv.pos, at) < 2.7 && Math.abs(y - mv.pos[1]) < 1.2 && facing(S, at) < 0.9,
  );
  if (bed) return { text: `[E] Спать до утра, ${Math.round(Econ.untilMorning(S))} ч`, kind: 'bed', what: bed };
  // Chests open only in houses that are among the player's homes.
  const chest = layout.chests.find(
    ({ at, building }) => farFrom(mv.pos, at) < 1.6 && Econ.state(S).homes.includes(building),
  );
  if (chest) return { text: '[E] Ваш сундук', kind: 'chest', what: chest.building };
  // A chair that somebody pushes is not free.
  const chair = S.chairs.find(({ pos, pusher }) => pusher === null && apart(pos, mv.pos) < 1.5);
  if (chair) return { text: '[E] Сесть в кресло · [G] Толкать', kind: 'chair', what: chair };
  // Taken from the foot, within 2.3 m and roughly in view, or from the top, within 0.9 m and close
  // to its height, where the direction does not matter.
  const ladder = W.ladders.find(
    ({ x, z, y0, y1, topX, topZ }) =>
      (Math.hypot(x - mv.pos[0], z - mv.pos[2]) < 2.3 && facing(S, [x, z]) < 1.2 && mv.pos[1] < y0 + 1) ||
      (Math.hypot(topX - mv.pos[0], topZ - mv.pos[2]) < 0.9 && Math.abs(mv.pos[1] - y1) < 0.6),
  );
  // More than a metre above the foot means going down. doOffer uses the same limit, so text and
  // movement agree.
  if (ladder)
    return { text: mv.pos[1] > ladder.y0 + 1 ? '[E] Спуститься' : '[E] Подняться', kind: 'ladder', what: ladder };
  if (WELLS.some((at) => farFrom(mv.pos, at) < 1.8)) return { text: '[E] Напиться из колодца', kind: 'drink' };
  return null;
}

/**
 * From the kind of a missile to its name in the bag. Three are the same; the small axe has a name
 * of its own there.
 */
const MISSILES_AMMO: Readonly<Record<string, string>> = {
  arrow: 'arrow',
  bolt: 'bolt',
  javelin: 'javelin',
  taxe: 'throwingAxe',
};
/**
 * Angle between the player's view and a place, without sign: 0 straight ahead, π behind him.
 */
const facing = ({ player }: State, at: Spot): number =>
  Math.abs(wrapAngle(Math.atan2(at[0] - player.mv.pos[0], player.mv.pos[2] - at[1]) - player.mv.yaw));

export function roadLine(road: RoadAction): string {
  if (road.kind === 'deed') return road.text;
  if (road.kind === 'table') return '[E] Военный стол';
  if (road.kind === 'store') return `[E] Сложить груз: ${road.name}`;
  if (road.kind === 'tree') return '[E] Свалить дерево с охряной меткой';
  if (road.kind === 'harness') return road.isLed ? '[E] Отпустить упряжь' : '[E] Взять упряжь: вести трандлвейн';
  return '[E] Телега: груз';
}

/** Does what can be done without a screen; answers what is left for one. */
export function doOffer(play: Play, offer: Offer): Offer | null {
  const { S } = play;
  const { player } = S;
  const { mv, bag } = player;
  switch (offer.kind) {
    case 'skin':
      startSkin(play, offer.what as Carcass);
      return null;
    case 'take': {
      const item = offer.what as State['items'][number];
      // Compared by identity, so another thing of the same sort lying there stays.
      S.items = S.items.filter((one) => one !== item);
      stash(bag, item.item, 1);
      S.version++;
      // Put to use at once if the hand is empty; a shield is tried even beside a weapon.
      const worn =
        item.item in ITEMS && (!player.fight.weapon || item.item === 'shield')
          ? Econ.equip(player, item.item)
          : undefined;
      play.toast(`Взято: ${nameOfItem(item.item)}${worn ? `, ${worn}` : ''}`);
      play.events.push({ kind: 'sound', name: 'take', at: [...mv.pos] });
      return null;
    }
    case 'pull': {
      const stuck = offer.what as State['stuck'][number];
      S.stuck = S.stuck.filter((one) => one !== stuck);
      stash(bag, MISSILES_AMMO[stuck.kind]!, 1);
      play.toast(`Взято: ${nameOfItem(MISSILES_AMMO[stuck.kind]!)}`);
      return null;
    }
    case 'chair': {
      const chair = offer.what as State['chairs'][number];
      mv.chair = chair.id;
      return null;
    }
    case 'leave-chair':
      leaveChair(play);
      return null;
    case 'push-chair': {
      const chair = S.chairs.find(({ id }) => id === mv.pushing);
      // Both sides of the pushing are undone: the chair's pusher and the player's own note of it.
      if (chair) chair.pusher = null;
      mv.pushing = null;
      return null;
    }
    case 'ladder': {
      const ladder = offer.what as NonNullable<typeof mv.ladder>;
      const isTop = mv.pos[1] > ladder.y0 + 1;
      mv.ladder = ladder;
      // Set onto the ladder a little inside its ends: with the foot at 0 and the top at 5, one
      // starts from above at 4.6 and from below at 0.05.
      mv.pos = [ladder.x, isTop ? ladder.y1 - 0.4 : ladder.y0 + 0.05, ladder.z];
      return null;
    }
    case 'drink':
      mv.stamina = Math.min(100, mv.stamina + 60);
      mv.tired = false;
      play.toast('Вода студёная. Зубы считаются сами');
      play.events.push({ kind: 'sound', name: 'drink', at: [...mv.pos] });
      return null;
    case 'bed':
      sleepIn(play, offer.what as { id: string; building: string });
      return null;
    // Talk, search, chest, road, captive and straw have no case here and go back to the caller
    // unchanged.
    default:
      return offer;
  }
}

function leaveChair({ S, W }: Play): void {
  const { mv } = S.player;
  const chair = S.chairs.find(({ id }) => id === mv.chair);
  // Cleared before the search, so he gets up even if the chair no longer exists.
  mv.chair = null;
  if (!chair) return;
  // Tries right, left, behind and in front of the chair, 0.85 m away, and takes the first place
  // with room. If none has any, he stands up where he is.
  for (const turn of [1.57, -1.57, Math.PI, 0]) {
    const [x, z] = [chair.pos[0] + Math.sin(chair.yaw + turn) * 0.85, chair.pos[2] - Math.cos(chair.yaw + turn) * 0.85];
    const y = W.groundAt(x, z, chair.pos[1] + 0.2);
    if (!W.isFree(x, z, y, 0.28)) continue;
    mv.pos = [x, y, z];
    return;
  }
}

/** Sleeps until morning. Whoever was asleep has the world anew: nothing is left of yesterday's chases. */
export function sleepIn(play: Play, bed: { id: string; building: string }): boolean {
  const { S } = play;
  const done = Econ.sleep(S, S.player, bed, play.context);
  // A refusal leaves everything below undone: no night is counted and nothing is forgotten.
  if (!done.ok) {
    play.toast(done.why, 3);
    return false;
  }
  // One more night for each fitted part; limp reads these counts for the legs.
  for (const part of Object.keys(S.player.kit.pros))
    S.player.worn = { ...S.player.worn, [part]: (S.player.worn[part as 'lFore'] ?? 0) + 1 };
  play.rested();
  play.events.push({ kind: 'slept', hours: done.hours });
  play.toast(`Вы проспали ${done.hours} ч. Утро, день ${play.S.day}`, 4);
  return true;
}

// ── Lines for the eye ──

/** Nobody talks while he fights; whoever is tied fights no more. */
const canTalk = ({ player }: State, p: Person): boolean =>
  apart(p.mv.pos, player.mv.pos) < TALK_REACH && (Boolean(p.state) || p.brain?.plan !== 'fight');

export function personLine(play: Play, p: Person): string {
  const { S } = play;
  const sex = p.kit.fig === 'f' ? 'f' : 'm';
  // The tests go from the special to the general, and the first that fits gives the line: thief,
  // mercenary, townsfolk, captive, comrade, stranger or enemy.
  const bowl = thiefLine(S, p);
  if (bowl) return bowl;
  if (p.merc) return `${p.name} · наёмник, в отряде, ${Econ.MERC.day} сер. в день`;
  const folk = folkOf(p);
  if (folk) {
    const isNear = canTalk(S, p);
    // Whose trade is his name is not told it twice.
    const [trade = ''] = (p.name ?? '').toLowerCase().split(' ');
    // Cuts the trade out of the description if the name begins with it: for кузнец, the line
    // «кузнец, чинит» becomes «чинит». Spaces, commas and the ends stand for word borders, as \b
    // knows no Cyrillic letters.
    const line = folk.line.replace(new RegExp(`(^| )${trade}(?=$|[ ,])[ ,]*`), '');
    return `${[p.name, line].filter(Boolean).join(' · ')}${isNear ? '  [E]\u00a0Поговорить' : ''}`;
  }
  const side = SIDES[p.team ?? p.kit.side];
  // Sides without a name for women use the one for men.
  const sort = side.name[sex] ?? side.name.m!;
  const captive: Readonly<Record<string, string>> = { tied: 'связан', led: 'идёт за вами', jailed: 'в клетке' };
  if (p.state) return `${p.name} · ${sort} · ${captive[p.state]}`;
  if (p.team === S.player.team)
    return `${p.name} · ${sort} · свой${p.squad === 'player' ? ', в отряде' : ''}, долг ${p.debt ?? 0}  [E]\u00a0Поговорить`;
  return `${p.name} · ${sort} · ${play.isEnemy(p) ? 'враг' : 'чужой  [E]\u00a0Поговорить'}`;
}

export function ammoLine(soul: Soul): string {
  const { fight } = soul;
  const { mode, loaded, reload } = fight;
  if (mode === 'bow') return `Лук · стрел ${Missile.count(soul, 'arrow')}`;
  if (mode === 'crossbow')
    return `Арбалет · ${loaded ? 'заряжен' : reload ? 'перезарядка' : 'R: перезарядить'} · болтов ${Missile.count(soul, 'bolt')}`;
  if (mode === 'taxe') return `Топорики · ${Missile.count(soul, 'throwingAxe')}`;
  return `Сулицы · ${Missile.count(soul, 'javelin')}`;
}

const arrows = ['↑', '↗', '→', '↘', '↓', '↙', '←', '↖'] as const;
/** The arms of a signpost, as they stand for who looks at it. */
export function signText({ arms }: { arms: readonly { to: string; dir: Spot }[] }, yaw: number): string {
  return arms
    .map(({ to, dir }) => {
      // Direction of the arm relative to the view, with −z as yaw 0.
      const turn = wrapAngle(Math.atan2(dir[0], -dir[1]) - yaw);
      // Eighths of a turn, clockwise from ahead. An arm a quarter to the left gives −2, and (−2 +
      // 8) % 8 = 6 is the arrow ←.
      return `${arrows[(Math.round(turn / (Math.PI / 4)) + 8) % 8]} ${to}`;
    })
    .join(' · ');
}

// ── Practice duels ──

export interface Duel {
  start: number;
  done: boolean;
  foe: number;
  /**
   * The arms of both sides as they are named in the line about the result.
   */
  me: { weapon: string | null; shield: boolean };
  against: { side: string; weapon: string | null; shield: boolean; exp: string };
}
const armsName = ({ weapon, shield }: { weapon: string | null; shield: boolean }) =>
  `${weaponOf(weapon).name.toLowerCase()}${shield ? ' и щит' : ''}`;
export function duelLine(S: State, duel: Duel | null, win: boolean, cause: string): string {
  const time = duel ? comma(S.time - duel.start) : '';
  // Without a duel record a guard and a soldier's skill stand in, so the line can still be put
  // together.
  const { side = 'guard', exp = 'soldier' } = duel?.against ?? {};
  return `За ${time} с: ${duel ? armsName(duel.me) : ''} против ${SIDES[side as 'guard'].name.m!.toLowerCase()} (${duel ? armsName(duel.against) : ''}, ${EXP[exp]!.name.toLowerCase()}), ${win ? `противник ${cause}` : `вы: ${cause}`}`;
}

/** What the innkeeper knows, for 25 silver. */
export function buyInfo(play: Play): string {
  const { S } = play;
  // Paid before anything is looked up; without the silver nothing is told.
  if (!Econ.pay(S, S.player.bag, 25)) return 'Не хватает серебра: нужно 25';
  const { world } = later;
  const treasury = world?.nextTreasury(S);
  const lines = [
    treasury
      ? `Казённый трандлвейн выйдет из Мостовицы в день ${treasury} в 8 утра`
      : 'Казённого трандлвейна на этой неделе не будет',
  ];
  // Each question has an answer for no as well, so the player learns something in either case.
  lines.push(
    world?.spyNews(S) ? 'По тракту идёт человек Злого под видом горожанина' : 'Чужих среди гостей сегодня нет',
  );
  // This one is added only from a readiness of 70 on.
  if ((world?.readiness(S) ?? 0) >= 70) lines.push('В форте строят лестницы, люди Злого покупают верёвки');
  return `«${lines.join('. ')}.»`;
}
