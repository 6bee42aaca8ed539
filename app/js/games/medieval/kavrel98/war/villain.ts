/*
 * Keeps the 'villain' army man by man: where he stands, what he thinks of his master, whether he
 * is out, wounded or dead. state makes the record on S.army when it is first asked for, and rows
 * are looked up by index, so row.i must equal the place in people. run is the regular entry:
 * bodies and corpses on each call, then about once a second posts, first-day steps, squads on the
 * road and the head count. An order turns rows into a War group; track copies the group's fate to
 * the squad, and settle turns it into deaths, wounds and a report. Stock and the number of men
 * live in War.state(S).sides.villain.
 */
import { counted } from '#lib/counted.ts';
import { clamp } from '#lib/numbers.ts';
import type { Random } from '#lib/random.ts';
import { farFrom } from '../core.ts';
import { fighter } from '../flesh/combat-record.ts';
import { FORT_PTS, roadLine } from '../land/places.ts';
import type { Terrain } from '../land/terrain.ts';
import type { World } from '../move/world.ts';
import * as Econ from '../play/econ.ts';
import * as Table from '../tables/army.ts';
import { ENDINGS } from '../tables/endings.ts';
import { KEYS, RECRUITS, SOLDIERS } from '../tables/rosters.ts';
import type { Act, GameEvent, Player, Spot, State } from '../types.ts';
import { make, whereIs } from './caravans.ts';
import { cargoKg, squadNear } from './robbing.ts';
import { census, corpses, folkRow, lieAt, mendRows, onMap, register, roomAt, routine, stashRow } from './roster.ts';
import type { Army, Ending, GroupKind, Returned, Soldier, Squad } from './types.ts';
import * as War from './world.ts';

export const CENTRE: Spot = [229, 192];
/** Eight metres before it stands whoever wants to raise his flag there. */
export const BANNER: Spot = [1222, 692];
/**
 * The rows made from KEYS come first, so soldier j sits at first + j in the roster.
 */
const first = KEYS.villain.length;
const clampOf = (value: number) => clamp(Math.round(value), 0, 100);

/**
 * from counts from one and j from zero, hence j + 1. Squads with from 0 are passed over, and a
 * number that fits no range falls to the last squad in the table.
 */
const squadOf = (j: number): string =>
  Table.SQUADS.find(({ from, n }) => from > 0 && j + 1 >= from && j + 1 < from + n)?.id ?? Table.SQUADS.at(-1)!.id;

function soldier(i: number, j: number, name: string): Soldier {
  // The tests run in order and the first match wins: j = 59 leaves 3 by seven and 5 by nine, and
  // gets the iron forearm, not the peg.
  const look: Soldier['look'] =
    j === 0
      ? { pros: {}, cut: { rFore: 'healed' } }
      : j % 7 === 3
        ? { pros: { lFore: 'iron' }, cut: {} }
        : j % 9 === 5
          ? { pros: { rShin: 'peg' }, cut: {} }
          : null;
  // The remainders spread the men without chance, so the same j starts alike in each game. Loyalty
  // lies between 42 and 65, fear between 24 and 45; j = 1 gets 42 + 13 = 55 and 24 + 9 = 33.
  return {
    i,
    name,
    role: 'soldier',
    fig: ['m', 'b', 'm', 't'][j % 4]!,
    army: true,
    alive: true,
    debt: 0,
    wound: null,
    squad: squadOf(j),
    loyalty: 42 + ((37 * j) % 24),
    fear: 24 + ((53 * j) % 22),
    look,
    weapon: Table.WEAPONS[j % Table.WEAPONS.length]!,
    shield: j % 3 === 0,
    away: false,
  };
}

function roster(): Soldier[] {
  // These rows have army false, so men() leaves them out: they draw no wage, go on no errand and
  // do not count in the averages.
  const keys = KEYS.villain.map(
    (key, i): Soldier => ({
      ...folkRow(i, key, key),
      army: false,
      squad: 'garrison',
      loyalty: 70,
      fear: 20,
      look: null,
      weapon: 'club',
      shield: false,
    }),
  );
  // The order matters: rows are fetched as people[i], so new ones may only be added at the end and
  // none may be taken out.
  return [...keys, ...SOLDIERS.map(([name], j) => soldier(first + j, j, name))];
}

/**
 * The first call builds the whole record and reads S.player.team for the opening step, so the
 * player must have his side by then. Later calls return the same object, and changes made to it
 * stay.
 */
export function state(S: State): Army {
  S.army ??= {
    people: roster(),
    live: false,
    hourSet: '-1',
    daily: 0,
    tick: 0,
    squads: Table.SQUADS.map(
      ({ id }): Squad => ({
        id,
        order: id === 'garrison' ? 'guard' : 'rest',
        target: 'fort',
        group: null,
        n: 0,
        out: 0,
        stock: null,
        lead: false,
      }),
    ),
    reports: [],
    book: [],
    pay: { last: 0, held: false },
    cut: 0,
    forge: { burnt: 0 },
    share: null,
    night: 0,
    recruits: 0,
    assault: null,
    table: false,
    step: S.player.team === 'villain' ? 'yard' : 'free',
  };
  return S.army;
}
/**
 * Counts those who are away or in the pit as well; whoever needs men at hand must filter further,
 * as squadMen does. Deserters are out, since night marks them as not alive.
 */
const men = (record: Army): Soldier[] => record.people.filter(({ army, alive }) => army && alive);

// ── Who is where ──

const fires: Spot = [228, 196];
/**
 * The cases are ranked: the pit comes before the wall, the wall before sleep, and meals before
 * work. Moving the night test up would send the wall watch to bed.
 */
function post(row: Soldier, S: State, W: World): Act {
  const { i } = row;
  const { hour } = S;
  const stand = (at: Spot, to: Spot, more: Partial<Act> = {}): Act => {
    const spot = roomAt(W, at);
    // Yaw 0 looks towards the smaller second coordinate, so that difference is taken the other way
    // round, as in the yaw of a fallen trunk.
    return { kind: 'stand', post: spot, face: Math.atan2(to[0] - spot[0], spot[1] - to[1]), ...more };
  };
  // Each number is turned 2.4 radians, about 137 degrees, from the one before, so neighbours in
  // the roster do not crowd one side of the circle.
  const ring = (at: Spot, r: number): Spot => [at[0] + Math.cos(i * 2.4) * r, at[1] + Math.sin(i * 2.4) * r];
  // punish sets pit to the next day, so the man stays there for the rest of today and is free once
  // the day changes.
  if ((row.pit ?? 0) > S.day) return stand([FORT_PTS.pit![0] + (i % 3) - 1, FORT_PTS.pit![1]], fires);
  const isNight = hour < 6 || hour >= 22;
  // Half the garrison is on the wall and the halves change every four hours: from 0 to 4 the even
  // numbers stand there, from 4 to 8 the odd ones.
  const isOnWall = row.squad === 'garrison' && (i + Math.floor(hour / 4)) % 2 === 0;
  if (isOnWall) {
    const side = i % 4;
    const k = 150 + ((i * 17) % 78);
    const at: Spot = [
      side === 0 ? 186 : side === 1 ? 272 : 190 + ((i * 23) % 78),
      side === 2 ? 146 : side === 3 ? 231 : k,
    ];
    // The point to look at is the centre mirrored through the post, so he faces outwards: from x =
    // 186 with the centre at 229 he looks towards 143.
    return stand(at, [at[0] * 2 - CENTRE[0], at[1] * 2 - CENTRE[1]]);
  }
  // Beds go in rows of ten: number 23 lies at 200 + 3 * 1.5 = 204.5 and 217 + 2 * 2.3 = 221.6.
  if (isNight) return lieAt(W, [200 + (i % 10) * 1.5, 217 + Math.floor(i / 10) * 2.3], i % 2 ? 0 : 0.2);
  // Night is dealt with above, so the last test covers 19 to 22. They sit in three circles round
  // the fire, at 4, 6.2 and 8.4.
  if (hour < 8 || (hour >= 12 && hour < 13.5) || hour >= 19) return stand(ring(fires, 4 + (i % 3) * 2.2), fires);
  const jobs: readonly (readonly [Spot, string])[] = [
    [[262, 222], 'hammer'],
    [[236, 218], 'carry'],
    [[216, 222], 'chop'],
    [[246, 156], 'hoe'],
    [[222, 152], 'sew'],
  ];
  const [at, job] = jobs[i % jobs.length]!;
  // Odd numbers work and even ones stand by; the kind in the third argument overrides 'stand'
  // because it is spread last.
  return stand(ring(at, 2 + (i % 5)), at, i % 2 ? { kind: 'work', job } : {});
}

export const RULES = register<Soldier>({
  side: 'villain',
  mark: 'soldier',
  counted: 'vcounted',
  centre: CENTRE,
  near: 165,
  far: 215,
  // The text changes each quarter of an hour, with the first-day step and with the assault.
  // Quarters are fine enough for the meal that ends at 13.5. It reads through ?. and so creates no
  // record by being asked.
  key: (S) => `${Math.floor(S.hour * 4)} ${S.army?.step} ${S.world?.assault?.result ?? S.world?.assault?.day ?? ''}`,
  post,
  dress(p, row) {
    // A poleaxe rules out the shield even when the row has one. The experience of the body is
    // carried over, because the fighter is made anew.
    p.fight = fighter({ weapon: row.weapon, shield: row.shield && row.weapon !== 'poleaxe', exp: p.fight.exp });
    if (!row.look) return;
    // Copies, so that what is later added to or taken from this body's kit does not change the
    // row.
    p.kit.pros = { ...row.look.pros };
    p.kit.cut = { ...row.look.cut };
    // Without the right forearm the weapon goes to the left hand.
    if (row.look.cut.rFore) p.fight.hand = 'l';
  },
  died(S, row, body, events) {
    // Rows outside the army were not counted among villain.men, so their death takes nothing from
    // the number or from a group.
    if (row.army) {
      const { villain } = War.state(S).sides;
      villain.men = Math.max(0, villain.men - 1);
      const group = War.state(S).groups.find(({ who }) => who?.includes(row.i));
      if (group) group.start--;
    }
    if (S.player.team === 'villain')
      War.dispatch(S, 'dead', [body.frames[33]!, body.frames[35]!], 1, { who: row.name });
    events.push({ kind: 'soldierDead', name: row.name });
  },
});

// ── What they think of their master ──

type Whom = 'all' | Soldier | readonly Soldier[];

/**
 * More than a reading: when the player leads this side it also writes the standing and the morale.
 * Call it after loyalty or fear has changed.
 */
export function stats(S: State): { loyalty: number; fear: number } {
  const army = men(state(S));
  // An empty army gives 0 and avoids a division by zero.
  const mean = (key: 'loyalty' | 'fear') =>
    army.length ? Math.round(army.reduce((sum, row) => sum + row[key], 0) / army.length) : 0;
  const now = { loyalty: mean('loyalty'), fear: mean('fear') };
  if (S.player.team === 'villain') {
    S.standing.loyalty = now.loyalty;
    // Fear counts for half as much as loyalty: 50 and 30 make a morale of 65. The sum is held at
    // 100.
    War.state(S).sides.villain.morale = Math.min(100, Math.round(now.loyalty + now.fear / 2));
  }
  return now;
}

/**
 * Changes loyalty and fear for one man, a list or the whole army, and writes the reason in the
 * book. The values are rounded and kept from 0 to 100, so a man near an end gets less than the
 * full change.
 */
export function note(S: State, who: Whom, dl: number, df: number, why: string, events?: GameEvent[]): void {
  const record = state(S);
  const list = who === 'all' ? men(record) : Array.isArray(who) ? (who as Soldier[]) : [who as Soldier];
  // Nobody to change means no entry and no event; payDay relies on this when everyone or no one is
  // paid.
  if (!list.length) return;
  for (const row of list) Object.assign(row, { loyalty: clampOf(row.loyalty + dl), fear: clampOf(row.fear + df) });
  const names = who === 'all' ? '' : list.map(({ name }) => name).join(', ');
  record.book.push({ day: S.day, hour: Math.floor(S.hour), who: names || 'войско', dl, df, why });
  // The book holds the last 60 entries.
  if (record.book.length > 60) record.book.shift();
  // With no events list the arguments are not evaluated either, so stats does not run here and the
  // standing waits for the next call of it.
  events?.push({ kind: 'army', dl, df, why, who: names, ...stats(S) });
}

type Done = { ok: true; text: string } | { ok: false; why: string };
const no = (why: string) => ({ ok: false as const, why });
/**
 * Gives undefined when the man has no body in S.people, so callers must manage with the row alone.
 */
const personOf = (S: State, row: Soldier) => S.people.find(({ soldier: i }) => i === row.i);

export function heal(S: State, i: number): Done {
  const row = state(S).people[i];
  const p = row && personOf(S, row);
  // The body knows best while he has one; the wound in the row stands for him otherwise, and no
  // wound at all means 100.
  const life = p?.fight.life ?? row?.wound?.life ?? 100;
  if (!row?.alive || (life >= 100 && !row.wound?.heavy)) return no('Ран нет');
  const { stock } = War.state(S).sides.villain;
  if (stock.silver < Table.HEAL) return no(`В казне нет ${Table.HEAL} серебра`);
  stock.silver -= Table.HEAL;
  // Healing restores life but keeps the record of cuts; with none to keep, the wound goes
  // altogether. The heavy mark is dropped either way.
  row.wound = row.wound?.cut ? { life: 100, cut: row.wound.cut } : null;
  if (p) p.fight.life = 100;
  note(S, row, 6, -2, 'Фрол вылечил за счёт казны');
  return { ok: true, text: `Фрол лечит: ${row.name}, ${Table.HEAL} серебра` };
}

export function punish(S: State, i: number, kind: string, events?: GameEvent[]): Done {
  const row = state(S).people[i];
  if (!row?.alive || !row.army) return no('Некого');
  if (kind === 'flog') {
    note(S, row, -8, 15, 'порка', events);
    // 'all' takes in the flogged man too, so in sum he loses 8 loyalty and gains 15 + 4 = 19 fear,
    // before clamping.
    note(S, 'all', 0, 4, 'видели порку', events);
    const p = personOf(S, row);
    // The lash brings life down to 70 at most and raises nobody: 100 becomes 70, while 40 stays
    // 40. Row and body are both set so that they agree.
    row.wound = { ...row.wound, life: Math.min(70, row.wound?.life ?? 100) };
    if (p) p.fight.life = Math.min(70, p.fight.life);
    return { ok: true, text: `${row.name}: порка` };
  }
  if (kind !== 'pit') return no('Нет такого наказания');
  note(S, row, -12, 20, 'яма', events);
  note(S, 'all', -1, 5, 'видели яму', events);
  // post keeps him in the pit while this is above S.day, and squadMen and startAssault pass him
  // over for as long.
  row.pit = S.day + 1;
  // RULES.key has spaces in every text it gives, so an empty one matches none of them.
  state(S).hourSet = '';
  return { ok: true, text: `${row.name}: в яму до завтра` };
}

/** Who gets the silver of the last raid: `self`, everybody who was there, or nobody. */
export function share(S: State, choice: 'self' | boolean, events?: GameEvent[]): number {
  // The answer's sign tells where the silver went: below zero to the master, above zero to the
  // men, 0 when it stays in the treasury or nothing was pending.
  const record = state(S);
  const pending = record.share;
  if (!pending) return 0;
  // Cleared before the choice is looked at, so the same loot cannot be shared twice.
  record.share = null;
  const { stock } = War.state(S).sides.villain;
  // Those who died since the raid are left out; the rest are fetched by their index.
  const rows = pending.men.map((i) => record.people[i]!).filter(({ alive }) => alive);
  const { silver } = pending;
  // If the treasury no longer holds that much, this choice and the next one both fall through to
  // the last case: the men lose 3 loyalty and no silver moves.
  if (choice === 'self' && S.player && stock.silver >= silver) {
    stock.silver -= silver;
    Econ.earn(S, S.player.bag, silver);
    note(S, rows, -6, 3, 'хозяин забрал долю себе', events);
    return -silver;
  }
  if (choice === true && stock.silver >= silver) {
    stock.silver -= silver;
    note(S, rows, 8, -2, 'доля добычи', events);
    return silver;
  }
  note(S, rows, -3, 0, 'вся добыча в казну', events);
  return 0;
}

/**
 * Each branch tests the stock in full before it takes anything, so a refusal costs nothing.
 * Readiness is worked out again after the count of ladders or the ram has changed.
 */
export function build(S: State, what: string): Done {
  const { villain } = War.state(S).sides;
  const { stock } = villain;
  if (what === 'ladder') {
    if (stock.logs < Table.LADDER) return no(`Нужно ${Table.LADDER} брёвен`);
    stock.logs -= Table.LADDER;
    villain.ladders++;
    War.readiness(S);
    return { ok: true, text: `Сколочена лестница: всего ${villain.ladders}` };
  }
  if (what !== 'ram') return no('?');
  if (villain.ram) return no('Таран уже есть');
  const { logs, iron } = Table.RAM;
  if (stock.logs < logs || stock.iron < iron) return no(`Нужно ${logs} брёвен и ${iron} железа`);
  stock.logs -= logs;
  stock.iron -= iron;
  villain.ram = 1;
  War.readiness(S);
  return { ok: true, text: 'Таран окован' };
}

// ── Pay ──

export function payDay(S: State, events: GameEvent[]): void {
  const record = state(S);
  // Pay falls on days that divide by seven, and last keeps a second call on the same day from
  // paying twice.
  if (S.day % 7 !== 0 || record.pay.last === S.day) return;
  record.pay.last = S.day;
  // Holding back pay is good for one pay day: the mark is cleared here and no silver leaves the
  // treasury.
  if (record.pay.held) {
    record.pay.held = false;
    note(S, 'all', -10, 8, 'жалованье задержано', events);
    return;
  }
  const { stock } = War.state(S).sides.villain;
  // The most loyal are paid first. With 40 men and silver for 12 wages, the first 12 gain 6
  // loyalty, while the other 28 lose 8 and gain 4 fear.
  const army = men(record).toSorted((a, b) => b.loyalty - a.loyalty);
  const paid = Math.min(army.length, Math.floor(stock.silver / Table.WAGE));
  stock.silver -= paid * Table.WAGE;
  note(S, army.slice(0, paid), 6, -2, 'жалованье в срок', events);
  note(S, army.slice(paid), -8, 4, 'не хватило серебра на жалованье', events);
  // cost is what the whole army would need, not what was paid out.
  events.push({ kind: 'pay', paid, total: army.length, cost: army.length * Table.WAGE });
}

// ── Squads ──

const kindOf: Readonly<Record<string, GroupKind>> = {
  raid: 'raid',
  punish: 'punish',
  storm: 'raid',
  logging: 'logging',
  mine: 'logging',
  recruit: 'recruit',
  spy: 'spy',
  ambush: 'ambush',
};

/**
 * at is a place in record.squads, which was mapped from Table.SQUADS and keeps its order, so the
 * same number finds the squad's name there.
 */
export const squadMen = (S: State, at: number): Soldier[] => {
  const record = state(S);
  const { id } = record.squads[at]!;
  return men(record).filter((row) => row.squad === id && !row.away && (row.pit ?? 0) <= S.day);
};

export function order(
  S: State,
  at: number,
  kind: string,
  target: string,
  { lead = false }: { W?: World; lead?: boolean },
): { ok: true; text: string; group?: unknown } | { ok: false; why: string } {
  const record = state(S);
  const squad = record.squads[at];
  const plan = Table.ORDERS[kind];
  if (!squad || !plan?.to.includes(target)) return no('Туда с этим не ходят');
  // group stays set from the launch until settle, so a squad on the road takes no order, not even
  // to rest.
  if (squad.group) return no('Отряд ещё в дороге');
  const { name } = Table.SQUADS[at]!;
  // These two keep the squad at the fort: no group is launched and nobody is marked as away.
  if (kind === 'guard' || kind === 'rest') {
    Object.assign(squad, { order: kind, target: 'fort' });
    return { ok: true, text: `${name}: ${plan.name.toLowerCase()}` };
  }
  // A wound with life 45 or less keeps a man at home. A spy goes alone; any other errand needs at
  // least three who are able.
  const able = squadMen(S, at).filter(({ wound }) => !wound || wound.life > 45);
  const going = kind === 'spy' ? able.slice(0, 1) : able;
  if (going.length < (kind === 'spy' ? 1 : 3)) return no('В отряде некого послать');
  // A copy, so that the group does not hold the array of the table itself.
  const to: Spot = [...Table.TARGETS[target]!.at];
  const isPost = target in War.POSTS && kind !== 'logging' && kind !== 'spy';
  const group = War.launch(S, 'villain', kindOf[kind]!, [...War.POSTS.fort!.gate!], to, going.length, {
    ...(isPost && { target }),
    ...(kind === 'logging' && { target: 'camp' }),
    ...(kind === 'spy' && { target: 'palace' }),
    // They lie there until something comes by: nobody overtakes an ox on a road that leads away from him.
    ...(kind === 'raid' && { road: target }),
    fire: kind === 'punish',
    who: going.map(({ i }) => i),
  });
  // Checked before anyone leaves: a failed launch keeps the men in the yard and the squad free.
  if (!group) return no('Некого послать');
  if (lead) group.hero = true;
  for (const row of going) {
    leave(S, row);
  }
  // gone keeps the numbers of those who went, because settle needs them after the group itself has
  // disappeared.
  Object.assign(squad, { order: kind, target, group: group.id, n: group.n, out: group.n, lead, gone: group.who });
  // Loot and recruits of the last errand would otherwise turn up again in the report of this one.
  delete squad.loot;
  delete squad.recruits;
  return { ok: true, text: `${name}: ${plan.name.toLowerCase()}, ${Table.TARGETS[target]!.name}`, group };
}

/** Somebody goes from the yard as he is now. */
function leave(S: State, row: Soldier): void {
  // The body is stored in the row before it is taken off the map, or his wounds and things would
  // be lost. A man without a body is just marked as away.
  const p = personOf(S, row);
  if (p) stashRow(row, p, p.fight.life);
  S.people = S.people.filter((one) => one !== p);
  Object.assign(row, { away: true, spawned: false });
}

/** What came of it: who is back, who is not. */
function settle(S: State, squad: Squad, rnd: Random): void {
  const record = state(S);
  const rows = (squad.gone ?? []).map((i) => record.people[i]!);
  const lost: string[] = [];
  const wounded: string[] = [];
  // Whoever lay by the road and got up again comes home by himself.
  const here = onMap(S, 'soldier');
  // Men with a body on the map are alive beyond doubt, so they stay out of the count from which
  // the missing are drawn.
  const living = rows.filter(({ alive, i }) => alive && !here.has(i));
  let stay = squad.stayed ?? 0;
  // The group knows how many are left but not who. If 10 went, 6 come back and 2 stayed, then 10 -
  // 6 - 2 = 2 must be chosen as lost.
  let missing = living.length - squad.n - stay;
  for (const row of rows) {
    if (!row.alive) {
      lost.push(row.name);
      continue;
    }
    row.away = false;
    if (here.has(row.i)) continue;
    // The first living rows hold the post. They stay away, and holds lets holdStep find them
    // again.
    if (stay > 0) {
      stay--;
      Object.assign(row, { away: true, holds: true });
      continue;
    }
    // Each has an even chance until those left are just enough to fill the number; from then on it
    // is certain. With 10 living and 2 still missing, the ninth and tenth are both lost.
    if (missing > 0 && (rnd() < 0.5 || living.length - living.indexOf(row) <= missing)) {
      missing--;
      row.alive = false;
      lost.push(row.name);
    } else if (lost.length && rnd() < 0.4) {
      // Life comes out between 35 and 74. Only rows after the first loss can be wounded, since
      // lost must already have somebody in it.
      row.wound = { life: 35 + Math.floor(rnd() * 40) };
      wounded.push(row.name);
    }
  }
  const loot = squad.loot ?? { silver: 0, logs: 0, bread: 0, iron: 0, intel: 0 };
  // A mine yields 10 iron if at least one man is left. Just this part goes into the stock here;
  // loot.iron is only written in the report.
  const mined = squad.order === 'mine' && squad.n ? 10 : 0;
  const iron = loot.iron + mined;
  War.state(S).sides.villain.stock.iron += mined;
  const back: Returned = {
    day: S.day,
    order: squad.order,
    target: squad.target,
    back: squad.n,
    lost,
    wounded,
    loot: { silver: loot.silver, logs: loot.logs, bread: loot.bread, iron },
    intel: loot.intel,
    recruits: squad.recruits ?? 0,
    stayed: squad.stayed ?? 0,
  };
  record.reports.push(back);
  if (record.reports.length > 24) record.reports.shift();
  // Leaves the silver for share to decide on. Whoever stayed at a post is alive and so has his
  // part.
  if (loot.silver > 0) record.share = { men: rows.filter(({ alive }) => alive).map(({ i }) => i), silver: loot.silver };
  // With group null the squad can be sent again; the men's own away marks were dealt with above.
  Object.assign(squad, { group: null, order: 'rest', target: 'fort', n: 0, out: 0, lead: false });
  delete squad.gone;
  delete squad.stayed;
}

function track(S: State, rnd: Random): void {
  const { groups } = War.state(S);
  for (const squad of state(S).squads) {
    if (!squad.group) continue;
    const group = groups.find(({ id }) => id === squad.group);
    // A group that is no longer in the list is the sign that the errand is over. settle then works
    // from what the lines below copied on earlier passes.
    if (!group) {
      settle(S, squad, rnd);
      continue;
    }
    squad.n = group.n;
    // The copy outlives the group, which may be dropped before the next pass.
    if (group.loot) squad.loot = { ...group.loot };
    if (group.recruits !== undefined) squad.recruits = group.recruits;
    if (group.stayed) squad.stayed = group.stayed;
  }
}

export function enlist(S: State): Soldier {
  const record = state(S);
  // The next free index becomes his number, which keeps people[i] and row.i in step.
  const i = record.people.length;
  const used = new Set(record.people.map(({ name }) => name));
  // When the listed names are used up he gets a number, one above the recruits taken so far: after
  // 12 comes 13.
  const name = RECRUITS.find((one) => !used.has(one)) ?? `Новобранец ${record.recruits + 1}`;
  record.recruits++;
  const row: Soldier = {
    ...soldier(i, 1, name),
    squad: 'garrison',
    loyalty: 35,
    fear: 30,
    look: null,
    recruit: true,
    weapon: Table.WEAPONS[i % Table.WEAPONS.length]!,
    shield: i % 3 === 0,
  };
  record.people.push(row);
  return row;
}

/** Those who hold the outpost come home when it is lost, as many as are left. */
function holdStep(S: State, record: Army): void {
  // The rounding favours the living: of 5 holders 3 come home wounded and 2 fall, and a single one
  // survives. Clearing holds makes this happen once for each loss.
  const holders = record.people.filter(({ alive, holds }) => alive && holds);
  const post = War.state(S).posts.outpost;
  if (!holders.length || post?.side === 'villain') return;
  const fallen = holders.slice(Math.ceil(holders.length / 2));
  for (const row of holders) {
    Object.assign(row, { away: false, holds: false });
    if (fallen.includes(row)) row.alive = false;
    else row.wound = { life: 40 };
  }
  const names = fallen.map(({ name }) => name).join(', ');
  War.report(S, 'villain', `Застава потеряна.${names ? ` Легли: ${names}` : ''}`, [...Table.TARGETS.outpost!.at], 2);
}

function sync(S: State, record: Army): void {
  holdStep(S, record);
  const { villain } = War.state(S).sides;
  // For the player's own army the roster leads and the number follows. With 60 men, 12 of them out
  // and 9 still counted on the road, villain.men becomes 48 + 9 = 57.
  if (S.player.team === 'villain') {
    const army = men(record);
    const out = army.filter(({ away }) => away).length;
    villain.men = army.length - out + Math.min(out, War.away(S, 'villain'));
    stats(S);
    return;
  }
  // For anyone else the number leads and the roster follows. Rows are struck off from the end,
  // down to ten at the least, but not those who are away or have a body on the map.
  let living = men(record).length;
  for (const row of record.people.toReversed()) {
    if (living <= Math.max(10, villain.men)) break;
    if (!row.alive || !row.army || row.away || row.spawned) continue;
    row.alive = false;
    living--;
  }
  // Recruits fill the roster up to the number, though not beyond 90 living men.
  for (; living < Math.min(villain.men, 90); living++) enlist(S);
}

// ── The assault ──

export function startAssault(
  S: State,
  _ctx: { W: World },
  way: 'goat' | 'forest',
  events: GameEvent[],
): { ok: true; text: string } | { ok: false; why: string } {
  const world = War.state(S);
  const record = state(S);
  // There is one assault: the record stays after it has ended, so a second is refused with a
  // different answer.
  if (world.assault) return no(world.assault.result ? 'Приступ уже был' : 'Войско уже в дороге');
  const ready = War.readiness(S);
  if (ready < Table.READY) return no(`Рано: готовность ${ready} из ${Table.READY}`);
  const going = men(record).filter((row) => !row.away && (row.pit ?? 0) <= S.day && (row.wound?.life ?? 100) > 35);
  // One in six stays behind, six at most, taken from the front of the roster. With 18 fit men 3
  // stay and 15 are too few; with 19, 3 stay and 16 may go.
  const stay = Math.min(6, Math.floor(going.length / 6));
  const army = going.slice(stay);
  if (army.length < 16) return no('Людей на стену не хватит');
  // Past seven o'clock an event asks for a skip to hour 6.
  if (S.hour > 7) events.push({ kind: 'skip', to: 6 });
  const line = way === 'goat' ? War.goatWay() : War.forestWay();
  const group = War.launch(
    S,
    'villain',
    'assault',
    [...War.POSTS.fort!.gate!],
    [...War.POSTS.palace!.gate!],
    army.length,
    {
      target: 'palace',
      way: line.pts,
      who: army.map(({ i }) => i),
    },
  )!;
  group.hero = true;
  // They have come through the yard already, and wait at the gate.
  if (way === 'forest') group.s = roadLine('fort-yard').length;
  for (const row of army) {
    leave(S, row);
  }
  // The world's record carries the group and later the result; the army's own keeps just the way
  // and the day.
  world.assault = { group: group.id, way, day: S.day };
  record.assault = { way, day: S.day };
  War.dispatch(S, 'march', CENTRE, 3);
  S.version++;
  return { ok: true, text: `На дворец: ${counted(army.length, 'спина', 'спины', 'спин')}` };
}

export function banner(S: State, P: Player, events: GameEvent[]): boolean {
  const world = War.state(S);
  // run calls this on each step, and the result set below makes it succeed only once. Without the
  // siege the spot means nothing.
  if (!world.assault || world.assault.result || !S.guard?.siege) return false;
  if (farFrom(P.mv.pos, [BANNER[0], BANNER[1] + 8]) > 4) return false;
  Object.assign(world.assault, { result: 'taken', ended: S.day, banner: true });
  War.report(S, 'all', `Знамя ${War.evilOf(S)} на Белой башне: дворец пал`, BANNER, 3);
  // The group is ended by hand: the men on the spot are given a post where they stand, and its
  // numbers go to zero.
  const group = world.groups.find(({ id }) => id === world.assault!.group);
  if (group) {
    // Whoever took it stays there.
    for (const p of S.people)
      if (p.stormed === group.id || p.march?.id === group.id)
        p.act = { kind: 'stand', post: [p.mv.pos[0], p.mv.pos[2]], face: p.mv.yaw };
    Object.assign(group, { state: 'done', n: 0, start: 0 });
  }
  events.push({ kind: 'assault', result: 'taken', banner: true, at: [...P.mv.pos] });
  return true;
}

/** Three flames for a minute and a half after somebody has set fire to the forge. */
export function flames(S: State, T?: Terrain): [number, number, number, number, number, number, number][] {
  const { fire } = S.army?.forge ?? {};
  // Compared with undefined because a fire at time 0 counts too.
  if (fire === undefined || S.time - fire > 90) return [];
  const [x, z] = FORT_PTS.forge!;
  // Without a terrain to ask, the ground is taken to be at 140.
  const y = T ? T.heightAt(x, z) : 140;
  return [
    [x, y + 4.4, z, 1, 0.5, 0.15, 3.2],
    [x - 3, y + 3.6, z + 1, 1, 0.6, 0.2, 2.2],
    [x + 3, y + 3.8, z - 1, 1, 0.45, 0.12, 2.4],
  ];
}

// ── How it ends ──

export function finish(S: State, id: string, events?: GameEvent[], names: readonly string[] = []): Ending {
  const campaign = (S.campaign ??= { side: 'villain', villainName: null });
  // The first ending stands: later calls return it, whatever id they bring.
  if (campaign.ending) return campaign.ending;
  const record = state(S);
  const hero = S.player.name || 'Злой';
  const gone = record.people.filter(({ army, alive }) => army && !alive);
  // id must be a key of ENDINGS.villain, such as endingOf returns; another would fail at
  // table.title.
  const table = ENDINGS.villain[id]!;
  const made: Ending = {
    id,
    day: S.day,
    side: 'villain',
    hero,
    ...(id === 'loyal' && { names: [...names] }),
    deserted: gone.filter(({ deserted }) => deserted).length,
    ...stats(S),
    villain: true,
    title: table.title,
    // A name is text, whatever signs it holds.
    text: table.text.replace('хозяина форта', () => hero),
  };
  // after stops the first-day steps and the banner in run. Campaign and world hold the same ending
  // object.
  Object.assign(campaign, { ending: made, after: true });
  War.state(S).ending = made;
  record.endingNew = true;
  events?.push({ kind: 'ending', ending: made });
  return made;
}

export function endingOf(S: State): string {
  const { assault } = War.state(S);
  const { loyalty, fear } = stats(S);
  // A tie goes to loyalty: 45 and 45 end as 'loyal'.
  if (assault?.result === 'taken') return loyalty >= fear ? 'loyal' : 'fear';
  return assault?.result === 'held' ? 'alone' : 'home';
}
export const beside = (S: State): string[] =>
  men(state(S))
    .toSorted((a, b) => b.loyalty - a.loyalty)
    .slice(0, 5)
    .map(({ name }) => name);

/** What backs have brought to the fort's barn. */
export function storeGoods(S: State, goods: Readonly<Record<string, number>>): void {
  // Goods with a rate become iron and everything else 5 silver apiece: 2 ore and 3 bread add 6
  // iron and 15 silver.
  const { stock } = War.state(S).sides.villain;
  const iron: Readonly<Record<string, number>> = { ore: 3, iron: 6, tools: 3 };
  for (const [id, n] of Object.entries(goods)) {
    stock.iron += (iron[id] ?? 0) * n;
    if (!iron[id]) stock.silver += 5 * n;
  }
  note(S, 'all', 1, 0, 'в амбаре прибыло');
}

// ── The first day: a yard, a table, a sortie of six ──

export const introStep = (S: State): string => state(S).step;
/**
 * The keys are the steps of the first day; 'free' has none, so introGoal then returns null.
 * introRun measures its distances from the sortie and back places, so moving one moves the trigger
 * too.
 */
const goals: Readonly<Record<string, { text: string; at: Spot }>> = {
  yard: { text: 'Обойти двор: пусть увидят спину', at: FORT_PTS.yard! },
  table: { text: 'К военному столу в зале', at: FORT_PTS.table! },
  sortie: { text: 'Вылазка: шестеро идут за вами. На лесной дороге стоит рудная телега', at: [306, 356] },
  load: { text: 'К телеге сбоку: [E], «Отряду: грузить». [Q] для приказов', at: [306, 356] },
  back: { text: 'Донести в амбар форта, шестерых туда же', at: [236, 220] },
};
export function introGoal(S: State): { text: string; at: Spot } | null {
  const step = introStep(S);
  const goal = goals[step];
  // While the ore cart without a crew is to be found, the goal points to where it is now, not to
  // the fixed place.
  const cart =
    (step === 'sortie' || step === 'load') &&
    S.caravans?.list.find(({ kind, crew, done }) => kind === 'ore' && !done && !crew.length);
  if (!goal || !cart) return goal ?? null;
  const [x, , z] = whereIs(cart);
  return { ...goal, at: [x, z] };
}

/** A cart whose drivers have seen enough: it stands there with its ox. */
function orphan(S: State): void {
  // A fixed 0.3 in place of chance makes whatever is drawn from it come out the same each time.
  const c = make(S, 'ore', S.day, 128, () => 0.3);
  // The total is taken again from the one cart that is left. The empty crew is how introGoal and
  // introRun know this caravan from the others.
  c.carts.length = 1;
  Object.assign(c, { crew: [], state: 'stopped', total: c.carts[0]!.bales.length, told: true });
}

export function startSortie(S: State, _W: World): boolean {
  const record = state(S);
  if (record.step !== 'table') return false;
  // Кривой's are the first to be asked; when they have been sent somewhere, whoever is left at the fort comes along.
  const rank = (row: Soldier) => (personOf(S, row) ? 0 : 2) + (row.squad === 'krivoy' ? 0 : 1);
  // A lower rank goes first: one with a body from 'krivoy' has 0, another with a body 1, one
  // without a body 2 or 3. Equal ranks keep the roster's order.
  const six = men(record)
    .filter(({ away }) => !away)
    .toSorted((one, other) => rank(one) - rank(other))
    .slice(0, 6);
  // Refused before anything has been changed, so it can be tried again at the same step.
  if (six.length < 6) return false;
  for (const row of six) {
    const p = personOf(S, row);
    if (p) p.squad = 'player';
  }
  S.squad = { order: 'follow', fire: false, at: null, face: 0 };
  record.six = six.map(({ i }) => i);
  orphan(S);
  record.step = 'sortie';
  record.hourSet = '';
  return true;
}

/**
 * Looks in the player's bag and in the sacks of the squad near him; goods carried farther off do
 * not count.
 */
const isLaden = (S: State): boolean =>
  [S.player.bag, ...squadNear(S, S.player).map(({ sack }) => sack)].some((sack) => cargoKg(sack) > 0);

function introRun(S: State, record: Army, events: GameEvent[]): void {
  const { pos } = S.player.mv;
  // Stands apart from the chain below, so a cart that is finished or no longer live leads on to
  // 'back', and the same pass may go on from there.
  if (
    record.step === 'load' &&
    !S.caravans?.list.some(({ kind, live, crew, done }) => kind === 'ore' && live && !done && !crew.length)
  )
    record.step = 'back';
  if (record.step === 'yard' && farFrom(pos, FORT_PTS.yard!) < 9) {
    record.step = 'table';
    events.push({ kind: 'toast', text: '«Хозяин во дворе. Спины ровнее, у кого гнутся.»', seconds: 5 });
  } else if (record.step === 'sortie' && farFrom(pos, goals.sortie!.at) < 26) {
    record.step = 'load';
    events.push({ kind: 'sortie', at: [...pos] });
  } else if (record.step === 'back' && farFrom(pos, goals.back!.at) < 9 && !isLaden(S)) {
    record.step = 'free';
    // Only the six who were chosen count, by their numbers, whether or not they have a body now.
    const back = (record.six ?? []).filter((i) => record.people[i]?.alive);
    // Soldiers are released from the player's squad, but companions without a soldier number stay,
    // and then the squad's orders are kept too.
    for (const p of S.people) if (p.squad === 'player' && p.soldier !== undefined) delete p.squad;
    S.squad = S.people.some(({ squad }) => squad === 'player') ? S.squad : null;
    record.hourSet = '';
    note(
      S,
      'all',
      back.length === 6 ? 3 : 0,
      0,
      back.length === 6 ? 'шестеро ушли, шестеро пришли' : 'не все пришли с вылазки',
      events,
    );
    events.push({ kind: 'sortieDone', back: back.length });
  }
}

// ── What happens to them ──

export function react(S: State, events: GameEvent[]): void {
  // Goes through a copy, because note and the last push add to the same list while it is being
  // read.
  for (const event of [...events]) {
    // A second way to 'back': a loaded cart need not be finished for the step to move on.
    if (event.kind === 'loaded' && state(S).step === 'load') state(S).step = 'back';
    if (event.kind === 'recruited') for (let n = Number(event.n); n > 0; n--) enlist(S);
    if (event.kind === 'healed' && !event.dead && event.by === 0) {
      const p = S.people.find(({ id }) => id === event.who);
      // Somebody who is no soldier gives index -1, which finds no row and is skipped.
      const row = state(S).people[p?.soldier ?? -1];
      if (!row) continue;
      // He is also among 'all' in the next line, so the man who was carried gains 17 loyalty in
      // sum.
      note(S, row, 15, -3, 'хозяин вынес раненого сам', events);
      note(S, 'all', 2, 0, 'хозяин выносит своих', events);
      events.push({ kind: 'broughtOne' });
    } else if (event.kind === 'rescued') note(S, 'all', -2, -5, 'хозяина видели на спине', events);
  }
}

/** Whoever neither likes nor fears his master leaves at night. */
export function night(S: State, rnd: Random): void {
  const record = state(S);
  if (record.night === S.day) return;
  // Marked before the draw, so a night on which nobody leaves is not tried again.
  record.night = S.day;
  // Only men at the fort without a body on the map can slip away, so nobody vanishes before the
  // player's eyes.
  const weak = men(record).filter(({ loyalty, fear, away, spawned }) => loyalty < 32 && fear < 55 && !away && !spawned);
  // With an empty list the index is 0 and finds nothing, which the next line catches. Otherwise
  // the chosen man leaves three times in four.
  const row = weak[Math.floor(rnd() * weak.length)];
  if (!row || rnd() > 0.75) return;
  // alive false takes him out of men(); deserted lets finish count him apart from the fallen.
  Object.assign(row, { alive: false, deserted: true });
  const { villain } = War.state(S).sides;
  villain.men = Math.max(0, villain.men - 1);
  War.dispatch(S, 'desert', CENTRE, 1, { who: row.name });
}

export function daily(S: State, events: GameEvent[]): void {
  const record = state(S);
  record.daily = S.day;
  const squad = (id: string) => record.squads.find((one) => one.id === id);
  // Resting squads are given twice the rate of the others, 40 against 20.
  mendRows(record.people, (row) => (squad((row as Soldier).squad)?.order === 'rest' ? 40 : 20));
  for (const row of men(record)) {
    // Fear wears off by 2 a day in the whole army, while loyalty grows by itself only in squads at
    // rest.
    row.fear = clampOf(row.fear - 2);
    if (squad(row.squad)?.order === 'rest') row.loyalty = clampOf(row.loyalty + 1);
  }
  if (S.player.team === 'villain') {
    payDay(S, events);
    const { stock } = War.state(S).sides.villain;
    stock.iron += 2;
  }
  // Comes last, so that the standing includes the pay and the daily drift.
  stats(S);
}

export function far(S: State, rnd: Random): void {
  // Runs on any side, while desertion is drawn only for the player's army, between 2 and 5 and
  // from the third day on.
  track(S, rnd);
  if (S.player.team === 'villain' && S.hour >= 2 && S.hour < 5 && S.day > 2) night(S, rnd);
}

export function line(S: State): { text: string; at?: Spot } | null {
  const { assault } = War.state(S);
  // The most pressing goal wins: the siege, then the march, then the first day's step.
  if (S.guard?.siege && assault && !assault.result)
    return { text: 'Сквозь ворота или по лестнице. Знамя к Белой башне', at: [BANNER[0], BANNER[1] + 8] };
  const group = assault && !assault.result && S.world?.groups.find(({ id }) => id === assault.group);
  // at holds the height in the middle, so the first and third numbers make the spot.
  if (group) return { text: 'Войско идёт на дворец', at: [group.at[0], group.at[2]] };
  return introGoal(S);
}

export function run(S: State, dt: number, W: World, rnd: Random, events: GameEvent[]): void {
  const record = state(S);
  census(S, record, RULES, W);
  corpses(S, record, RULES, events);
  if (S.player.team === 'villain' && !S.campaign?.after) banner(S, S.player, events);
  // Bodies, corpses and the banner are seen to on each call; the rest waits for the tick. Setting
  // it to 1 rather than adding 1 means a long step brings one pass, not several.
  record.tick -= dt;
  if (record.tick > 0) return;
  record.tick = 1;
  routine(S, record, RULES, W);
  // Whoever has given his first order there gives the next ones when he likes.
  record.table ||= record.step !== 'yard' && record.step !== 'table';
  if (S.player.team === 'villain' && !S.campaign?.after) introRun(S, record, events);
  far(S, rnd);
  // Comes after far, so the losses and returns that settle has just written are already in the
  // count.
  sync(S, record);
}

export const isNearTable = (S: State): boolean => farFrom(S.player.mv.pos, FORT_PTS.table!) <= 4;
