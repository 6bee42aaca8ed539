/*
 * Asks the player for the day's deeds, follows them and pays for them. stepDeeds opens a row of
 * DEEDS when its day and hour have come, and stepOne handles what depends on where the player is.
 * hearDeeds counts events for deeds that are about beating somebody or about something happening.
 * Both end in finish, and all progress sits in S.campaign.deeds. The functions from openDeeds on
 * turn that record into hints for the player.
 */
import { apart, farFrom } from '../core.ts';
import { member } from '../flesh/body.ts';
import { buildingOf } from '../land/places.ts';
import { body as movement } from '../move/move.ts';
import type { World } from '../move/world.ts';
import * as Econ from '../play/econ.ts';
import { MORNING } from '../play/goals.ts';
import { SPECIES } from '../tables/beasts.ts';
import { DEEDS, type DeedRow } from '../tables/deeds.ts';
import { FOLK } from '../tables/folk.ts';
import { SHOPS } from '../tables/shops.ts';
import type { GameEvent, Spot, State } from '../types.ts';
import { note as serve } from './guard.ts';
import { personOf, roomAt } from './roster.ts';
import { respect } from './store.ts';
import type { Campaign } from './types.ts';
import { note as army, state as armyOf, RULES } from './villain.ts';

type Open = NonNullable<Campaign['deeds']>;
/** Whoever is late may still do yesterday's. */
const GRACE = 1;

/**
 * Creates the campaign too if there is none, which is why stepDeeds may use S.campaign! after
 * calling this.
 */
export const deedsOf = (S: State): Open => {
  const campaign = (S.campaign ??= { side: S.player.team, villainName: null });
  return (campaign.deeds ??= {});
};

function reward(S: State, { gain, silver }: DeedRow, events: GameEvent[]): void {
  const { team } = S.player;
  // Each side has its own account for the same gain. The last branch halves it and rounds up, so 5
  // becomes 3 for the whole army.
  if (team === 'elf') respect(S, gain, 'дело дня');
  else if (team === 'guard') serve(S, gain, 'поручение', events);
  else army(S, 'all', Math.ceil(gain / 2), 0, 'хозяин был с ними', events);
  if (silver) Econ.earn(S, S.player.bag, silver);
}

function finish(S: State, row: DeedRow, events: GameEvent[]): void {
  // The deed must already be open. Callers only act on the state 'open', so setting 'done' is what
  // keeps it from being paid twice.
  deedsOf(S)[row.id]!.state = 'done';
  reward(S, row, events);
  events.push({ kind: 'toast', text: row.done, seconds: 6 }, { kind: 'goal', deed: row.id });
}

/** Lets those appear who have to be beaten. */
function summon(S: State, row: DeedRow, W: World): void {
  const { aim } = row;
  if (aim.do !== 'beat') return;
  for (let k = 0; k < aim.n; k++) {
    // The offsets from the aim are (−3, 0), (0, 2) and (3, 0) for the first three, so that they do
    // not stand on one spot. roomAt has the last word on the place.
    const at = roomAt(W, [aim.at[0] + (k - 1) * 3, aim.at[1] + (k % 2) * 2]);
    const p = member(S.nextId++, aim.side, at[0], at[1], 0, W, { kind: 'stand', post: at, face: k });
    // hearDeeds recognises the fallen by this role, so it has to be the id of the deed.
    p.role = row.id;
    p.fight.exp = k ? 'recruit' : 'soldier';
    S.people.push(p);
  }
  S.version++;
}

function stepOne(S: State, row: DeedRow, W: World, seconds: number, events: GameEvent[]): void {
  const open = deedsOf(S)[row.id]!;
  const { aim } = row;
  const { pos } = S.player.mv;
  if (row.id === 'v-heal') hurtOne(S);
  if (aim.do === 'be') {
    // Here t is the time stayed within 9 of the place, and leaving it starts the count over. For
    // the deeds below, t is only a mark that the people have been brought in.
    open.t = farFrom(pos, aim.at) < 9 ? open.t + seconds : 0;
    if (open.t > (aim.t ?? 1)) finish(S, row, events);
  } else if (aim.do === 'bring') {
    // The distance comes first: drop is not even tried until the player is within 6, so nothing
    // leaves the bag on the way.
    if (farFrom(pos, aim.at) > 6 || !Econ.drop(S.player.bag, aim.id, aim.n)) return;
    if (aim.id === 'pegLeg') fitProhor(S);
    finish(S, row, events);
  } else if (row.id === 'v-carry' && open.t === 0 && aim.do === 'event' && farFrom(pos, aim.at!) < 95) {
    // If nobody suitable was found, t stays 0 and the next step tries again.
    open.t = Number(layDown(S, aim.at!, W));
  } else if (aim.do === 'beat' && open.t === 0 && farFrom(pos, aim.at) < 95) {
    // Set before anybody appears, so that this deed brings in its foes once.
    open.t = 1;
    summon(S, row, W);
  }
}

const personHere = (S: State, i: number) => S.people.find(({ soldier }) => soldier === i);

/** One of the fort's whom nobody looks at just now lies beside the road, and breathes. */
function layDown(S: State, at: Spot, W: World): boolean {
  // Somebody without a body in the world is free to use. One who has a body must be in no squad,
  // not marching, on his feet and more than 40 from the player.
  const isUnseen = (i: number) => {
    const p = personHere(S, i);
    return !p || (!p.squad && !p.march && !p.fight.down && apart(p.mv.pos, S.player.mv.pos) > 40);
  };
  const row = armyOf(S).people.findLast(({ i, army: isOne, alive, away }) => isOne && alive && !away && isUnseen(i));
  if (!row) return false;
  const spot = roomAt(W, at);
  // A body that exists is used again, so the same soldier is not in the world twice. The line
  // after gives it a fresh movement at the new spot and drops what it was doing.
  const p = personHere(S, row.i) ?? personOf(S, row, RULES, W, spot);
  Object.assign(p, { mv: movement(W, ...spot, 0), act: null, brain: undefined, frames: undefined, noAid: true });
  Object.assign(p.fight, { life: 6, down: 'ko', ko: 900 });
  row.spawned = true;
  if (!S.people.includes(p)) S.people.push(p);
  S.version++;
  return true;
}

/** Somebody has fallen off his own ladder, if nobody else is hurt. */
function hurtOne(S: State): void {
  const rows = armyOf(S).people.filter(({ army: isOne, alive, away }) => isOne && alive && !away);
  // The body in the world knows best, then the wound in the roster; with neither, somebody counts
  // as whole at 100.
  const lifeOf = (row: (typeof rows)[number]) => personHere(S, row.i)?.fight.life ?? row.wound?.life ?? 100;
  // This runs on every step while the deed is open. The new wound of 35 is itself below 95, so it
  // stops a second fall until that one is better.
  if (rows.some((row) => lifeOf(row) < 95)) return;
  const row = rows.find(({ i }) => !personHere(S, i)?.squad);
  if (!row) return;
  // Roster and body are both set, so the wound is there whether or not he is in the world.
  row.wound = { life: 35 };
  const p = personHere(S, row.i);
  if (p) p.fight.life = 35;
}

function fitProhor(S: State): void {
  const row = S.guard?.people.find(({ name }) => name === 'Прохор');
  if (row) Object.assign(row, { wound: null, limbs: { cut: {}, pros: { rShin: 'peg' }, eyes: {} } });
  const p = S.people.find(({ name }) => name === 'Прохор');
  if (!p) return;
  // Takes rShin out of a copy of the cuts, so the leg is no longer missing when the peg is put on
  // below.
  const { rShin: _stump, ...cut } = p.kit.cut;
  p.kit.cut = cut;
  p.kit.pros = { ...p.kit.pros, rShin: 'peg' };
  S.version++;
}

/**
 * Every key in is has to match strictly; without is, the kind of event alone decides.
 */
const isSame = (event: GameEvent, is: Readonly<Record<string, unknown>> = {}) =>
  Object.entries(is).every(([key, value]) => event[key] === value);

/** Counts what has happened for whatever is open. */
export function hearDeeds(S: State, heard: readonly GameEvent[], events: GameEvent[]): void {
  const open = deedsOf(S);
  for (const row of DEEDS[S.player.team]) {
    const own = open[row.id];
    if (own?.state !== 'open') continue;
    const { aim } = row;
    for (const event of heard) {
      // An event may carry its own number n, and without one it counts as 1.
      if (aim.do === 'event' && event.kind === aim.on && isSame(event, aim.is)) own.n += Number(event.n ?? 1);
      if (aim.do === 'beat' && event.kind === 'down' && event.role === row.id) own.n++;
    }
    // Deeds of being somewhere or bringing something get an infinite need, so they cannot be
    // finished here by counting.
    const need = aim.do === 'event' ? (aim.n ?? 1) : aim.do === 'beat' ? aim.n : Number.POSITIVE_INFINITY;
    if (own.n >= need) finish(S, row, events);
  }
}

/** These wait for something else, and come when it has happened, on whatever day. */
const waiting: ReadonlySet<string> = new Set(['g-prohor', 'g-leg', 'e-drop', 'v-out']);
/**
 * Adds a condition to the day and hour. For g-leg he must be home and also still alive in the
 * roster.
 */
function isDue(S: State, { id }: DeedRow): boolean {
  const { campaign } = S;
  if (id === 'g-prohor') return campaign?.prohor === 'wounded';
  if (id === 'g-leg')
    return campaign?.prohor === 'home' && S.guard?.people.find(({ name }) => name === 'Прохор')?.alive === true;
  if (id === 'e-drop') return campaign?.plans === 'carried';
  if (id === 'v-out') return !S.world?.assault;
  return true;
}

export function stepDeeds(S: State, seconds: number, W: World, events: GameEvent[]): void {
  if (S.campaign?.after) return;
  const open = deedsOf(S);
  // On the first morning, while the intro mark is below 6, nothing new is asked; deeds already
  // open go on as usual.
  const isMorning = (S.tale.marks.intro ?? 0) < 6 && S.day === 1 && S.hour < MORNING;
  for (const row of DEEDS[S.player.team]) {
    const own = open[row.id];
    if (!own) {
      // An ordinary deed can be asked only on its own day. Those in waiting can still come on any
      // later day.
      const isTime = (S.day === row.day && S.hour >= row.hour) || (S.day > row.day && waiting.has(row.id));
      if (!isTime || isMorning || !isDue(S, row) || S.time < (S.campaign!.asked ?? 0)) continue;
      // The next one is asked no sooner than 14 of S.time after this.
      S.campaign!.asked = S.time + 14;
      open[row.id] = { state: 'open', n: 0, day: S.day, t: 0 };
      events.push({ kind: 'toast', text: row.ask, seconds: 8 });
      // One thing is said at a time.
      return;
    }
    if (own.state !== 'open') continue;
    // One opened on day 3 can still be done on day 4 and is missed on day 5. The count runs from
    // the day it was asked, which for a waiting deed may be later than its row says.
    if (S.day - own.day > GRACE) own.state = 'missed';
    else stepOne(S, row, W, seconds, events);
  }
}

export function openDeeds(S: State): DeedRow[] {
  const open = deedsOf(S);
  return DEEDS[S.player.team].filter(({ id }) => open[id]?.state === 'open');
}
export const placeOf = ({ aim }: DeedRow): Spot | undefined => aim.at;

const lacks = ({ player }: State, { aim }: DeedRow): boolean =>
  aim.do === 'bring' && Econ.amount(player.bag, aim.id) < aim.n;

/** Where what is wanted can be had: behind a counter, or under somebody's hide. */
function sourceOf({ player, beasts }: State, id: string): { text: string; at?: Spot } {
  // A shop tied to a team counts only for a player of that team. If no shop, keeper or house is
  // found, the beasts that yield the thing are tried next.
  const shop = Object.entries(SHOPS).find(
    ([, { sells, team }]) => sells.includes(id) && (!team || team === player.team),
  );
  const keeper = shop && FOLK.find(({ shop: own }) => own === shop[0]);
  const house = keeper && buildingOf(keeper.house);
  if (house) return { text: `Торгует ${keeper.name}`, at: [house.x, house.z] };
  const kinds = Object.entries(SPECIES).filter(([, { yield: parts }]) => parts.some(([part]) => part === id));
  // Positions are (x, height, z), and only the first and last are compared.
  const far = (at: ArrayLike<number>) => farFrom(player.mv.pos, [at[0]!, at[2]!]);
  // Hitched oxen are left out, so the hint does not send anybody after a caravan's animal. With no
  // such beast about, the text stands without a place.
  const [near] = beasts
    .filter(({ beast, fight, hitch }) => !fight.down && !hitch && kinds.some(([kind]) => kind === beast))
    .sort((a, b) => far(a.mv.pos) - far(b.mv.pos));
  const whom = kinds
    .slice(0, 3)
    .map(([, one]) => one.whom)
    .join(', ');
  return { text: `Добыть с ${whom}`, ...(near && { at: [near.mv.pos[0], near.mv.pos[2]] as Spot }) };
}

/** What the day asks for: first what can be done at once, and for the rest where its things are found. */
export function deedNow(S: State): { text: string; at?: Spot } | null {
  const open = openDeeds(S);
  // The fallback to the first one is reached only when every open deed still lacks its goods.
  const deed = open.find((row) => !lacks(S, row)) ?? open[0];
  if (!deed) return null;
  const { aim, text } = deed;
  if (aim.do === 'bring' && lacks(S, deed)) {
    // From 21 to 5 o'clock no hint is given about where to get things.
    if (S.hour >= 21 || S.hour < 5) return null;
    const source = sourceOf(S, aim.id);
    return { ...source, text: `${text}. ${source.text}` };
  }
  return { text, ...(aim.at && { at: [...aim.at] }) };
}

/** The hour at which the day asks for something again, if it still does. */
export const nextHour = (S: State): number | null =>
  S.campaign?.after
    ? null
    : (DEEDS[S.player.team].find(
        (row) => row.day === S.day && row.hour > S.hour && !deedsOf(S)[row.id] && isDue(S, row),
      )?.hour ?? null);

export const doneCount = (S: State): number => Object.values(deedsOf(S)).filter(({ state }) => state === 'done').length;
