/*
 * Talk between sims is judged here, and its results are carried into relationships, visits,
 * parties, marriage and the household. begin rolls the outcome into act.win, listenGain feeds the
 * listener while the talk lasts, and finish applies the stored outcome, so all three must get the
 * same act. A visit is kept on the guest and moved along by stepVisits, while the one party is
 * kept in world.party and moved along by stepParty. join and awaken give a town sim the state of a
 * household member, and leave takes it away again. The pack and unpack pairs turn this state into
 * arrays read by position.
 */
import { bySex } from '#lib/by-sex.ts';
import { clamp } from '#lib/numbers.ts';
import { CALLERS, SECTIONS, SOCIALS, type Social, STATUS_NEWS } from '../tables/socials.ts';
import { traitOf } from '../tables/traits.ts';
import { choose, type Dice, roll } from './core.ts';
import * as Food from './food.ts';
import { freshJob } from './jobs.ts';
import { addMood, bubble, learn, moodOf, randomTraits } from './moods.ts';
import { adAct, add, dropCurrent } from './queue.ts';
import * as Rel from './rel.ts';
import { faceTo, go, hold } from './sim.ts';
import { blank, bump, hasPerk, level } from './stats.ts';
import {
  type Act,
  AGE_RANK,
  type Goal,
  has,
  isAtLeast,
  type Lot,
  nowOf,
  owns,
  type Party,
  post,
  type Rel as Record,
  type Sim,
  type Stored,
  type Visit,
  type World,
} from './types.ts';

/**
 * Points gained per minute of listening, before any trait rate.
 */
const LISTEN_SOCIAL = 1.7;
const LISTEN_FUN = 1.2;
const DATE_MINS = 180;
const WALK_MINS = 90;
const GUEST_MINS = 180;
const GOOD = 60;
const LOVE_AT = 50;
const LONGING_DAYS = 2;
const MISS_DAYS = 4;
const SEEN = 9;
/**
 * Minutes after midnight, so 540 is nine in the morning.
 */
const STORK_HOUR = 9 * 60;
export const FAMILY_LIMIT = 8;

export const PHONE_WHY: Readonly<{ [mode: string]: string }> = {
  chat: 'Болтать по телефону',
  invite: 'Звать в гости',
  date: 'Звать на свидание',
};

/**
 * Distance is taken over x and z alone; floors are not compared. Anybody inside or in a car
 * neither sees nor is seen.
 */
const isSeen = (one: Sim, other: Sim): boolean =>
  !one.inside && !other.inside && !one.car && !other.car && Math.hypot(one.x - other.x, one.z - other.z) <= SEEN;

/** Between grown-ups, and between teenagers: holding hands at most. */
const mayLoveAsAdults = (a: Sim, b: Sim): boolean => isAtLeast(a, 'adult') && isAtLeast(b, 'adult') && !Rel.isKin(a, b);
/**
 * Both must be exactly teenagers, so a teenager and an adult pass neither this test nor the one
 * above.
 */
const mayLoveAsTeens = (a: Sim, b: Sim): boolean => a.age === 'teen' && b.age === 'teen' && !Rel.isKin(a, b);

/**
 * Only met sims from outside the household are returned, the best liked first. Equal values fall
 * back to the ids, which keeps the order the same on every run.
 */
function contacts(world: World, sim: Sim, test: (one: Sim, rel: Record) => boolean): [Sim, Record][] {
  return Rel.listOf(world, sim)
    .map((rel): [Sim, Record] => [Rel.other(world, rel, sim), rel])
    .filter(([one, rel]) => one.free && (rel.f & Rel.MET) > 0 && test(one, rel))
    .sort(([, a], [, b]) => b.v - a.v || a.a - b.a || a.b - b.b);
}

/** Why this cannot be said to somebody now. */
export function whyNot(world: World, sim: Sim, other: Sim, row: Social): string | null {
  // Two sims may have no record yet; below, that reads as no flags and a value of zero.
  const rel = Rel.find(world, sim, other);
  if (AGE_RANK[sim.age] < AGE_RANK[row.age]) return 'Ещё рано';
  // Who is a pair may always part, and nobody else: least of all a father and his son.
  if (row.set === 'single' && (rel?.f ?? 0) & Rel.LOVE) return null;
  // The order of these tests picks the reason shown. Kinship and age come before rings, and each
  // stage asks for the one before it: couple, then engaged, then spouse, then child.
  if (row.romance || row.set === 'single') {
    if (!mayLoveAsAdults(sim, other) && !mayLoveAsTeens(sim, other))
      return Rel.isKin(sim, other) ? 'Это родня' : 'Не тот возраст';
    // The record of this very pair is left out, so only a marriage to a third person counts as
    // taken.
    const isTaken = (one: Sim) => Rel.listOf(world, one).some((known) => known !== rel && known.f & Rel.SPOUSE);
    if (['engaged', 'spouse'].includes(row.set) && (isTaken(sim) || isTaken(other))) return 'Кольцо уже занято';
    if (row.set === 'engaged' && (rel?.f ?? 0) & (Rel.SPOUSE | Rel.ENGAGED)) return 'Уже решено';
    if (row.set === 'engaged' && !((rel?.f ?? 0) & Rel.COUPLE)) return 'Сначала встречаться';
    if (row.set === 'spouse' && !((rel?.f ?? 0) & Rel.ENGAGED)) return 'Сначала предложение';
    // Pairs that can part have already returned null above, so whoever gets here has nobody to
    // leave.
    if (row.set === 'single') return 'Расставаться не с кем';
    if (row.set === 'couple' && (rel?.f ?? 0) & Rel.LOVE) return 'Уже вместе';
    if (row.set === 'child') {
      if (!((rel?.f ?? 0) & Rel.SPOUSE)) return 'Сначала свадьба';
      // The partner must already live in the household, and the family must be under its limit.
      // The next test allows one stork at a time for the whole family.
      if (other.free || world.family.length >= FAMILY_LIMIT) return 'Дома нет места для ещё одной подушки';
      if (world.family.some(({ traitState }) => traitState.stork)) return 'Аист уже в пути';
    }
  }
  if (row.section === 'family' && row.id !== 'dance_together' && row.id !== 'bedtime') {
    if (isAtLeast(other, 'teen') || !isAtLeast(sim, 'teen')) return 'Это для маленьких';
    if (['carry_child', 'feed_child'].includes(row.id) && isAtLeast(other, 'child')) return 'Уже большой';
  }
  // There are 25 points of slack: a line meant for 40 may be tried from 15 on, though chance then
  // rates it lower.
  return (rel?.v ?? 0) < row.from - 25 ? 'Пока не та дружба' : null;
}

/**
 * Gives the odds that the listener b takes the line well. With a row chance of 0.5 meant for 20, a
 * relationship of 46 and charisma 4, it is 0.5 + 0.1 + 0.1 = 0.7 before mood, traits and perks.
 * Apart from the two certain cases at the top, the result stays between 0.05 and 0.98, so no talk
 * is quite hopeless or quite sure.
 */
export function chance(world: World, a: Sim, b: Sim, row: Social): number {
  // Before guests nobody changes his mind.
  if (row.set === 'spouse' && world.party?.on && world.party.couple?.includes(a.id)) return 1;
  if (row.id === 'apologize' && hasPerk(a, 'noFoes')) return 1;
  const rel = Rel.find(world, a, b)?.v ?? 0;
  // The listener's mood counts, not the speaker's. Somebody without moods adds nothing.
  const mood = b.moods ? moodOf(b) / 400 : 0;
  const traits =
    (row.section === 'jokes' && has(b, 'goodHumor') ? 0.15 : 0) +
    (row.section === 'jokes' && owns(a, 'comedian') ? 0.15 : 0) -
    (row.section === 'jokes' && has(b, 'grumpy') ? 0.2 : 0) +
    (row.romance && has(a, 'flirty') ? 0.12 : 0);
  return clamp(
    row.chance +
      (rel - row.from) / 260 +
      level(a, 'charisma') * 0.025 +
      mood +
      traits +
      (hasPerk(a, 'orator') ? 0.08 : 0),
    0.05,
    0.98,
  );
}

/** Somebody says something to somebody, who turns round and hears it. */
export function begin(world: World, speaker: Sim, listener: Sim, act: Act): void {
  const row = SOCIALS[act.ad ?? ''];
  if (!row) return;
  const section = SECTIONS.find(({ id }) => id === row.section)!;
  // The outcome is fixed at the start, so that the reaction can be shown during the talk; finish
  // reads this value and does not roll again.
  act.win = roll(world) < chance(world, speaker, listener, row) ? 1 : 0;
  // A success takes the row's own reaction, then for touching the speaker's clip, so both move
  // alike, and last the section's default. A failure goes from the row straight to the section.
  act.react = act.win ? row.react || (row.touch ? row.clip : '') || section.react : row.miss || section.miss;
  if (row.sound) post(world, 'sound', '', { name: row.sound, x: speaker.x, z: speaker.z });
  if (row.kiss && act.win) post(world, 'sound', '', { name: 'kiss', x: speaker.x, z: speaker.z });
  faceTo(listener, speaker.x, speaker.z);
  faceTo(speaker, listener.x, listener.z);
  speaker.line = { ad: row.id, with: listener.id, left: row.mins, win: act.win, react: act.react };
  bubble(speaker, { romance: 'heart', mean: 'storm', jokes: 'laugh', news: 'news' }[row.section] ?? 'talk', row.mins);
}

/**
 * Called for the listener with the minutes passed. Ten minutes give 17 social points before
 * traits, and jokes or fun rows add 12 fun. Mean talk gives nothing, nor does a sim without needs
 * gain.
 */
export function listenGain(sim: Sim, act: Act, minutes: number): void {
  const row = SOCIALS[act.ad ?? ''];
  if (!row || row.section === 'mean' || !sim.needs) return;
  const rate = sim.traits.reduce((all, trait) => all * (traitOf(trait)?.needs.social ?? 1), 1);
  sim.needs.social = clamp(sim.needs.social + LISTEN_SOCIAL * minutes * rate, 0, 100);
  if (row.section === 'jokes' || row.fun) sim.needs.fun = clamp(sim.needs.fun + LISTEN_FUN * minutes, 0, 100);
}

/** What is left when it has been said. */
export function finish(world: World, sim: Sim, other: Sim, act: Act): void {
  const row = SOCIALS[act.ad ?? ''];
  if (!row) return;
  const hasWon = act.win === 1;
  const known = Rel.make(world, sim, other);
  // Status and value are read before Rel.change, since the news and the score at the end compare
  // old with new.
  const [before, v] = [Rel.statusOf(known), known.v];
  const rel = Rel.change(world, sim, other, hasWon ? row.good : row.bad);
  sim.line = null;
  if (hasWon) {
    if (row.romance) rel.f |= Rel.ROMANCE;
    setStatus(world, rel, sim, other, row);
    if (roll(world) < 0.3 && sim.needs) learn(world, sim, other);
    if (row.romance) jealousy(world, sim, other);
    // follow gives the guest a visit before countVisit runs below, so a won invitation can count
    // as the first win of that very visit.
    if (row.id === 'date') follow(world, sim, other, 'date');
    if (row.id === 'together_walk') follow(world, sim, other, 'walk');
    if (row.id === 'invite_in') follow(world, sim, other, 'guest');
    if (row.id === 'gift') giveGift(sim, other);
    countVisit(world, sim, other, row);
    if (row.id === 'fight') settleFight(world, sim, other);
    addMood(world, sim, row.section === 'jokes' ? 'amused' : 'niceChat');
    addMood(world, other, row.section === 'mean' ? 'badChat' : row.section === 'jokes' ? 'amused' : 'niceChat');
    if (row.id === 'cheer_up') addMood(world, other, 'comforted');
  } else {
    addMood(world, sim, row.romance ? 'rejected' : 'badChat');
    addMood(world, other, 'badChat');
  }
  // Read only now, because setStatus and the value change can both move the status.
  const after = Rel.statusOf(rel);
  // That best friends are only good ones now is no news to be proud of.
  if (after !== before && (hasWon || rel.v < 0)) statusNews(world, sim, other, before, after, row);
  else if (!act.auto && sim.needs) tellScore(world, sim, other, hasWon, Math.round(rel.v - v));
}

/** Whoever was told to talk wants to know how it went. */
function tellScore(world: World, sim: Sim, other: Sim, hasWon: boolean, by: number): void {
  // A change that rounds to zero is left out of the message; otherwise the sign is written by hand
  // in front of the absolute value.
  const change = by ? `, ${by > 0 ? '+' : '−'}${Math.abs(by)}` : '';
  post(world, 'talk', `${other.name}: ${hasWon ? 'за' : 'против'}${change}`, { sim: sim.id, bad: !hasWon });
}

/** The stronger one wins, and whoever knows the punchbag nearly always. */
function settleFight(world: World, a: Sim, b: Sim): void {
  // Each level adds 0.3 and the fighter perk 20. With both at level 5 and the perk on one side,
  // that is 22.5 against 2.5, or a 90 percent chance.
  const strength = (one: Sim) => 1 + level(one, 'athletic') * 0.3 + (hasPerk(one, 'fighter') ? 20 : 0);
  const [winner, loser] = roll(world) < strength(a) / (strength(a) + strength(b)) ? [a, b] : [b, a];
  addMood(world, winner, 'thrilled');
  addMood(world, loser, 'rejected');
  post(world, 'rel', `Драка: верх за ${winner.name}. ${loser.name} требует опровержения`, { sim: a.id });
}

/** His guitar and his certificates nobody gives away. */
function giveGift(sim: Sim, other: Sim): void {
  // A sim without a bag gives -1, the same as a bag holding only things that are kept, and then
  // nothing is handed over.
  const at = sim.bag?.findIndex(({ k }) => k !== 'guitar' && k !== 'cert') ?? -1;
  if (at < 0) return;
  const [thing] = sim.bag!.splice(at, 1);
  if (other.bag && other.bag.length < 24) other.bag.push(thing!);
}

function setStatus(world: World, rel: Record, sim: Sim, other: Sim, { set }: Social): void {
  if (set === 'couple') rel.f |= Rel.COUPLE | Rel.ROMANCE;
  else if (set === 'engaged') {
    rel.f |= Rel.ENGAGED;
    // marry reads this id later to decide whose surname the pair will carry.
    rel.by = sim.id;
  } else if (set === 'spouse') marry(world, rel, sim, other);
  else if (set === 'oath') rel.f |= Rel.OATH;
  else if (set === 'child') writeStork(world, sim, other);
  else if (set === 'single') {
    // Love and romance flags are cleared together before EX is set, while other flags, such as
    // having met, stay.
    rel.f = (rel.f & ~(Rel.LOVE | Rel.ROMANCE)) | Rel.EX;
    post(world, 'rel', `${sim.name} и ${other.name} расстались. Диван остаётся дивану`, { sim: sim.id, bad: true });
    addMood(world, sim, 'heartbreak');
    addMood(world, other, 'heartbreak');
  }
}

/** He comes with the morning post, though he is always three years late. */
function writeStork(world: World, a: Sim, b: Sim): void {
  // The wait is stored on one partner, with the other's id beside it. Asked on day 3, the time is
  // 4 × 1440 + 540 = 6300, the next morning at nine. whyNot looks for this field to refuse a
  // second request.
  const [mother, father] = a.sex === 'f' ? [a, b] : [b, a];
  Object.assign(mother.traitState, { stork: (world.day + 1) * 1440 + STORK_HOUR, storkWith: father.id });
  post(world, 'rel', `${a.name} и ${b.name} пишут аисту. Ответ обещан с утренней почтой`, { sim: a.id });
}

/**
 * Turns an engagement into a marriage: flags, surname, moods and counters for both. Moving in is
 * only asked about through a 'join' message, and the family list is not touched here.
 */
export function marry(world: World, rel: Record, a: Sim, b: Sim): void {
  rel.f = (rel.f | Rel.ROMANCE | Rel.COUPLE | Rel.SPOUSE) & ~Rel.ENGAGED;
  // The one who proposed passes on the surname. Without a matching id, a counts as the proposer.
  const [proposer, second] = rel.by === b.id ? [b, a] : [a, b];
  if (proposer.surname) second.surname = surnameFor(proposer, second);
  for (const one of [a, b]) addMood(world, one, 'honeymoon');
  post(world, 'sound', '', { name: 'claps', x: a.x, z: a.z });
  const newcomer = [a, b].find(({ free }) => free);
  if (newcomer) {
    const spouse = newcomer === a ? b : a;
    post(world, 'join', `${newcomer.name}: переезд в семью?`, { sim: newcomer.id, with: spouse.id });
  }
  bump(a, 'wedding');
  bump(b, 'wedding');
}
/**
 * Fits the Russian ending to the one who takes the name: Петров becomes Петрова for a wife, and
 * Петрова becomes Петров for a husband. Other endings, and pairs of the same sex, keep the name as
 * it is.
 */
const surnameFor = ({ surname, sex }: Sim, second: Sim): string =>
  sex === second.sex
    ? surname
    : second.sex === 'f' && /(ов|ев|ёв|ин|ын)$/.test(surname)
      ? `${surname}а`
      : second.sex === 'm'
        ? surname.replace(/(ов|ев|ёв|ин|ын)а$/, '$1')
        : surname;

function statusNews(
  world: World,
  a: Sim,
  b: Sim,
  before: Rel.Status,
  after: Rel.Status,
  row: Pick<Social, 'set'>,
): void {
  // Two townspeople without needs make no news and collect no counters.
  if (!a.needs && !b.needs) return;
  // Sinking to friend from a closer friendship is no new friend, so it brings neither mood nor
  // counter.
  if (after === 'friend' && before !== 'goodFriend' && before !== 'best')
    for (const one of [a, b]) {
      addMood(world, one, 'newFriend');
      bump(one, 'friend');
    }
  if (after === 'best' || after === 'spouse' || after === 'couple') for (const one of [a, b]) bump(one, after);
  // The wording for old enemies is kept for an oath. Anyone who drifts into that status gets the
  // plain enemy text.
  const key = after === 'oldEnemy' && row.set !== 'oath' ? 'enemy' : after;
  const text = STATUS_NEWS[key];
  if (text)
    post(world, 'rel', `${a.name} и ${b.name} ${text}`, {
      sim: a.needs ? a.id : b.id,
      bad: after === 'enemy' || after === 'oldEnemy',
    });
}

/**
 * Both sides are checked, as either may have a partner looking on. Such a partner must be in love
 * with one of the two, have moods, and be within sight of that one.
 */
export function jealousy(world: World, a: Sim, b: Sim): void {
  for (const [one, other] of [
    [a, b],
    [b, a],
  ] as const)
    for (const rel of Rel.listOf(world, one)) {
      const partner = Rel.other(world, rel, one);
      if (!(rel.f & Rel.LOVE) || partner === other || !partner.moods || !isSeen(partner, one)) continue;
      addMood(world, partner, 'jealous');
      rel.v = clamp(rel.v - 15, -100, 100);
      // The partner's anger falls on the rival as well: 15 points are lost with each of them. The
      // rival may have been a stranger, so a record is made and marked as met.
      const rival = Rel.make(world, partner, other);
      rival.f |= Rel.MET;
      rival.v = clamp(rival.v - 15, -100, 100);
      hold(partner, 3, 'angry');
      post(world, 'rel', `${partner.name} ревнует`, { sim: partner.id, bad: true });
    }
}

function countVisit(world: World, a: Sim, b: Sim, { section }: Pick<Social, 'section'>): void {
  // The guest gets the win whether guest or host was speaking. The party's count rises by one per
  // talk, even when both are guests.
  for (const [one, other] of [
    [a, b],
    [b, a],
  ] as const)
    if (one.visit?.host === other.id && ['romance', 'friendly', 'jokes'].includes(section)) one.visit.wins++;
  if (world.party?.on && (world.party.guests.includes(a.id) || world.party.guests.includes(b.id))) world.party.wins++;
}

// Visits.

function goalOnLot(world: World, lot: Lot, dice: Dice): Goal {
  // Sixteen random tiles are tried, leaving out the outer edge of the lot, and adding 0.5 puts the
  // goal in the middle of the tile. If none is free, the spot by the door serves.
  for (let tries = 0; tries < 16; tries++) {
    const x = 1 + Math.floor(roll(dice) * (lot.w - 2));
    const z = 1 + Math.floor(roll(dice) * (lot.d - 2));
    if (lot.nav.isFree(0, x, z)) return { x: lot.x + x + 0.5, z: lot.z + z + 0.5, floor: 0, lot, enter: null };
  }
  const [x, z] = lot.doorOut;
  return { x, z, floor: 0, lot: world ? lot : null, enter: null };
}

/**
 * Starts a visit for a guest who is already beside the host. That is why sent and came are 1 from
 * the start: stepVisits skips the journey and the greeting and only keeps the guest near.
 * Household members are passed over.
 */
export function follow(world: World, host: Sim, guest: Sim, kind: string): void {
  const now = nowOf(world);
  const length = kind === 'date' ? DATE_MINS : kind === 'walk' ? WALK_MINS : GUEST_MINS;
  if (!guest.free) return;
  guest.visit = {
    kind,
    host: host.id,
    lot: host.home?.index ?? 0,
    from: now,
    until: now + length,
    sent: 1,
    follow: 1,
    came: 1,
    wins: 0,
  };
  if (kind === 'guest') bump(host, 'invites');
  const text = kind === 'date' ? 'свидание началось' : kind === 'walk' ? 'гуляем вместе' : 'идём в гости';
  post(world, 'rel', `${guest.name}: ${text}`, { sim: host.id });
}

function accepts(world: World, host: Sim, guest: Sim, at: number, always = false): boolean {
  if (always) return true;
  if (guest.visit || guest.duty) return false;
  if (guest.day && isAtLeast(guest, 'child') && !has(guest, 'partyAnimal')) {
    // Taking the remainder twice keeps the minute between 0 and 1439, even for a negative time.
    const minute = ((at % 1440) + 1440) % 1440;
    // Days 5 and 6 of each week use the rest plan, if the guest has one.
    const plan = (Math.floor(at / 1440) % 7 >= 5 && guest.rest) || guest.day;
    // Before the first entry of the day the last one still holds, as it runs over from the night
    // before. Somebody due at work then will not come.
    const row = plan.findLast(([from]) => from <= minute) ?? plan.at(-1)!;
    if (world.lots[row[1]]?.kind === 'work') return false;
  }
  // Strangers accept 55 times in 100; a relationship of 50 raises that to 80.
  return roll(world) < 0.55 + (Rel.find(world, host, guest)?.v ?? 0) / 200;
}

/**
 * Acceptance is judged for the hour of arrival, not for now. The visit then waits with sent and
 * came at 0 until stepVisits reaches its start, and the stay counts from that start, so the
 * journey uses up part of it.
 */
export function invite(world: World, host: Sim, guest: Sim, kind: string, wait: number, stay: number): boolean {
  const from = nowOf(world) + wait;
  if (!guest.free || !accepts(world, host, guest, from)) return false;
  guest.visit = {
    kind,
    host: host.id,
    lot: host.home!.index,
    from,
    until: from + stay,
    sent: 0,
    follow: 0,
    came: 0,
    wins: 0,
  };
  bump(host, 'invites');
  return true;
}

const NEIGHBOURS = 55;
const CALL_MINS = 95;

/** Somebody from the same streets drops in. */
export function callOn(world: World): boolean {
  // The host is the first family member who is at least a teenager, at home and awake. Nobody
  // calls while a party is planned or running.
  const host = world.family.find(
    (one) => isAtLeast(one, 'teen') && one.lot === one.home && !one.inside && !one.car && !one.clip.startsWith('sleep'),
  );
  const lot = host?.home;
  if (!host || !lot || world.party) return false;
  const from = nowOf(world) + 5;
  // accepts comes last because it rolls the dice, so only neighbours who pass all the other tests
  // use up a roll.
  const near = world.dollhome.filter(
    (one) =>
      one.free &&
      one.home &&
      isAtLeast(one, 'teen') &&
      Math.hypot(one.home.x - lot.x, one.home.z - lot.z) < NEIGHBOURS &&
      accepts(world, host, one, from),
  );
  if (near.length === 0) return false;
  choose(world, near).visit = {
    kind: 'neighbour',
    host: host.id,
    lot: lot.index,
    from,
    until: from + CALL_MINS,
    sent: 0,
    follow: 0,
    came: 0,
    wins: 0,
  };
  return true;
}

/** Guests come, keep to their host, and go home again. */
export function stepVisits(world: World): void {
  // A visit goes through setting out, arriving and, if asked for, following the host. One call
  // does at most one of these for each guest, and a visit past its end is closed before anything
  // else, even if the guest never arrived.
  const now = nowOf(world);
  for (const sim of world.dollhome) {
    const { visit } = sim;
    if (!visit || now < visit.from) continue;
    const lot = world.lots[visit.lot]!;
    const host = world.dollhome[visit.host]!;
    if (now >= visit.until) {
      sim.visit = null;
      sim.dayIndex = -1;
      // A date needs at least three wins to leave the host with the good mood.
      if (visit.kind === 'date') addMood(world, host, visit.wins > 2 ? 'party' : 'partyFlop', 400);
      continue;
    }
    // Marked before the journey starts, so that the next step does not send the guest again.
    if (!visit.sent) {
      visit.sent = 1;
      go(world, sim, { ...indoorSpot(world, lot), ride: sim.hasCar ? undefined : 'carpool' });
    } else if (!visit.came && !sim.car && sim.lot === lot && !sim.goal) {
      visit.came = 1;
      sim.inside = null;
      const came = `${sim.name} ${bySex({ gender: sim.sex }, 'пришёл', 'пришла')}`;
      const text =
        visit.kind === 'neighbour'
          ? `${came} без звонка: «${choose(world, CALLERS)}»`
          : `${came} в гости. Обувь у двери`;
      post(world, 'visit', text, { sim: host.id });
      // Simply turning up is worth 3 points with the host.
      Rel.change(world, host, sim, 3);
    } else if (
      visit.follow &&
      sim.live &&
      !sim.order &&
      !sim.goal &&
      !host.inside &&
      !host.car &&
      Math.hypot(host.x - sim.x, host.z - sim.z) > 3.5
    )
      go(world, sim, { x: host.x + 0.8, z: host.z + 0.6, floor: host.floor, lot: host.lot, car: false });
  }
}
/** Guests stand in the room behind the front door. */
function indoorSpot(world: World, lot: Lot): Goal {
  // Looks two tiles inward from the door, in the direction set by the lot's front, and takes the
  // nearest free tile. A negative node means there is none, and then a random spot on the lot is
  // used.
  const [x, z] = lot.doorOut;
  const inward = lot.front === 0 ? 2 : -2;
  const node = lot.nav.nearestFree(0, Math.floor(x - lot.x), Math.floor(z - lot.z) + inward);
  if (node < 0) return goalOnLot(world, lot, world);
  const [tx, tz] = lot.nav.tileOf(node);
  return { x: lot.x + tx + 0.5, z: lot.z + tz + 0.5, floor: 0, lot, enter: null };
}

// Parties.

export function planParty(
  world: World,
  host: Sim,
  kind: Party['kind'] = 'party',
  couple: number[] | null = null,
): number {
  // Zero is returned when a party cannot be planned, but also when one was planned and nobody is
  // coming.
  if (world.party || !host.home) return 0;
  const now = nowOf(world);
  const evening = world.day * 1440 + 19 * 60;
  // Before six in the evening the party is set for seven. Later it starts in 90 minutes, so
  // planning at 18:30 gives 20:00.
  const start = now < evening - 60 ? evening : now + 90;
  const end = start + 240;
  // The wedding pair skips the tests of liking, age and acceptance, though contacts still leaves
  // out household members. The list is sorted by liking, so the cut at eight keeps the closest.
  const guests = contacts(
    world,
    host,
    (one, rel) =>
      couple?.includes(one.id) || (rel.v >= 15 && isAtLeast(one, 'teen') && accepts(world, host, one, start)),
  ).slice(0, 8);
  // Arrivals are spread by id from 5 minutes before the start to 14 after it: guest 37 comes at
  // start - 5 + 17, twelve minutes in. All visits end with the party.
  for (const [guest] of guests)
    guest.visit = {
      kind: 'guest',
      host: host.id,
      lot: host.home.index,
      from: start - 5 + (guest.id % 20),
      until: end,
      sent: 0,
      follow: 0,
      came: 0,
      wins: 0,
    } satisfies Visit;
  world.party = {
    kind,
    host: host.id,
    lot: host.home.index,
    start,
    end,
    guests: guests.map(([{ id }]) => id),
    on: 0,
    wins: 0,
    music: 0,
    food: 0,
    grill: 0,
    couple,
  };
  return guests.length;
}

export function stepParty(world: World, now: number, minutes: number): void {
  const { party } = world;
  if (!party || now < party.start) return;
  // The first step after the start only opens the party; music and food count from the next one.
  if (!party.on) {
    party.on = 1;
    post(world, 'party', party.kind === 'wedding' ? 'Свадьба начинается' : 'Вечеринка начинается');
    return;
  }
  for (const { act, lot } of world.family) {
    // Only household members on the party's lot whose act is really running add to the score;
    // walking over to the stereo does not count.
    if (lot?.index !== party.lot || act?.phase !== 'run') continue;
    if (['stereo_listen', 'radio_listen', 'stereo_dance', 'dance_together', 'party_dance'].includes(act.ad ?? ''))
      party.music += minutes;
    if (act.ad === 'cook_meal' || act.ad === 'grill_cook') party.food += minutes;
    if (act.ad === 'grill_cook') party.grill = 1;
  }
  wed(world, party, now);
  if (now >= party.end) finishParty(world, party);
}

/** Half an hour after the guests the couple says yes, and tries again if one of them was in the bath. */
function wed(world: World, { couple, start }: Party, now: number): void {
  // Sorting puts the household member first, because the wedding act is queued for a, and b may be
  // a guest.
  const [a, b] = (couple ?? [])
    .map((id) => world.dollhome[id]!)
    .sort((one, other) => Number(one.free) - Number(other.free));
  // From half an hour in, an attempt is made only in minutes that divide by 15.
  if (!a || !b || now < start + 30 || Math.floor(now) % 15 > 0) return;
  const rel = Rel.find(world, a, b);
  // Without the engaged flag there is nothing to do, and since marry clears it, this also ends the
  // attempts once the wedding is done.
  if (!rel || !(rel.f & Rel.ENGAGED) || a.act?.ad === 'wed' || b.inside || b.car || a.lot !== b.lot) return;
  dropCurrent(world, a);
  add(world, a, adAct('wed', a.home, -1, { with: b.id }), true);
}

function finishParty(world: World, party: Party): void {
  world.party = null;
  // Arrivals are read from the visits, which end at the same minute as the party. Since stepVisits
  // clears them then, stepParty has to run first for guests to be counted.
  const came = party.guests.filter((id) => world.dollhome[id]!.visit?.came).length;
  const host = world.dollhome[party.host]!;
  // Four guests, five wins, 60 minutes of music and 20 of cooking give 24 + 15 + 20 + 20 = 79.
  // Music and food are capped, so they alone reach 55 at most; grilling adds 8 and a goodHost 20.
  const sum =
    came * 6 +
    party.wins * 3 +
    Math.min(30, party.music / 3) +
    Math.min(25, party.food) +
    party.grill * 8 +
    (owns(host, 'goodHost') ? 20 : 0);
  // A score above 45 is not enough if nobody came.
  const isGood = came > 0 && sum > 45;
  for (const sim of world.family) if (sim.lot?.index === party.lot) addMood(world, sim, isGood ? 'party' : 'partyFlop');
  if (isGood) bump(host, 'party');
  const name = party.kind === 'wedding' ? 'Свадьба' : 'Вечеринка';
  post(
    world,
    'party',
    isGood
      ? `${name} удалась. Гости вспомнили, что у них есть дом`
      : `${name} закончилась. Гости вспомнили об этом раньше`,
    { bad: !isGood },
  );
  world.news.push({
    day: world.day,
    text: isGood
      ? `У ${host.surname} танцевали ${came + world.family.length} пар ног. Лишняя нога ищет хозяина.`
      : `У ${host.surname} был тихий вечер. Его слышали все.`,
  });
}

// Who belongs to the household.

/** Somebody of the town gets needs, wishes, and a bag. */
export function awaken(world: World, sim: Sim): void {
  sim.free = false;
  // Starting needs fall between 62 and 91, so a newcomer has no urgent need on arrival.
  const start = () => 62 + Math.floor(roll(world) * 30);
  sim.needs = { hunger: start(), bladder: start(), energy: 88, hygiene: start(), social: start(), fun: start() };
  sim.moods = [];
  sim.held = [];
  sim.skill = { xp: {}, stats: blank(), done: [], certs: [] };
  sim.bag = [];
  sim.rewards = [];
  sim.happy = 0;
  sim.wish = {
    offered: [],
    promised: [],
    streak: 0,
    memo: { acts: {}, go: {}, strangers: 0, soc: {}, last: {}, now: 0, deeds: {} },
  };
  // Traits already there are kept, so a sim who left and came back stays the same person.
  if (sim.traits.length === 0) sim.traits = randomTraits(world, sim.age);
  if (sim.work) {
    sim.job = freshJob(world, sim.work.id);
    Object.assign(sim.job, { level: sim.work.level, branch: sim.work.branch });
    // A worker above level 2 brings 40 points per job level in three skills, so level 3 gives 120
    // each.
    for (const key of ['cooking', 'charisma', 'logic']) if (sim.work.level > 2) sim.skill.xp[key] = 40 * sim.work.level;
  }
  // Recipes come last, when the cooking experience from the job is already in place.
  Food.learnRecipes(world, sim);
}

/**
 * A quiet join skips the family limit, the mood and the news. False means the sim was already in
 * the family or there was no room.
 */
export function join(world: World, sim: Sim, isQuiet = false): boolean {
  if (world.family.includes(sim) || (world.family.length >= FAMILY_LIMIT && !isQuiet)) return false;
  const home = world.family[0]?.home ?? sim.home;
  // The town home and both plans are put aside before they are overwritten, because leave restores
  // them from here.
  sim.townHome = sim.home;
  sim.townDay = sim.day;
  sim.townRest = sim.rest;
  sim.home = home;
  sim.day = null;
  sim.rest = null;
  sim.visit = null;
  sim.duty = null;
  awaken(world, sim);
  world.family.push(sim);
  if (!isQuiet) {
    addMood(world, sim, 'newHome');
    post(world, 'rel', `${sim.name} переезжает к вам. Чемодан один, подушек три`, { sim: sim.id });
  }
  return true;
}

export function leave(world: World, sim: Sim): boolean {
  // Only somebody who came through join has a town home to return to; anybody else stays.
  if (!sim.townHome) return false;
  // The current act is dropped while needs, queue and act still exist, as the assignment below
  // wipes them.
  dropCurrent(world, sim);
  // The guitar belongs to the house.
  world.shared.push(...(sim.bag ?? []).filter(({ k }) => k === 'guitar'));
  // Null needs, moods, skill and bag are what other functions test to tell townspeople from the
  // household. Skills and belongings are not kept, so a later join starts afresh through awaken,
  // while traits stay.
  Object.assign(sim, {
    free: true,
    home: sim.townHome,
    day: sim.townDay ?? null,
    rest: sim.townRest ?? null,
    dayIndex: -1,
    needs: null,
    moods: null,
    knows: {},
    wish: null,
    dream: null,
    rewards: null,
    skill: null,
    bag: null,
    happy: 0,
    held: [],
    queue: [],
    act: null,
    couples: null,
    job: null,
    side: null,
    school: null,
    townHome: null,
    townDay: null,
    townRest: null,
  } satisfies Partial<Sim>);
  // This makes a new array, so a reference taken to world.family before the call still holds the
  // one who left.
  world.family = world.family.filter((one) => one !== sim);
  return true;
}

/**
 * To be called once the new age is set. Pairs whose ages no longer allow love lose those flags but
 * keep at least the value of friends; grown pairs who still match are left alone.
 */
export function grewUp(world: World, sim: Sim): void {
  for (const rel of Rel.listOf(world, sim)) {
    if (!(rel.f & (Rel.ROMANCE | Rel.LOVE))) continue;
    const partner = Rel.other(world, rel, sim);
    if (mayLoveAsAdults(sim, partner) || mayLoveAsTeens(sim, partner)) continue;
    rel.f &= ~(Rel.ROMANCE | Rel.LOVE);
    rel.v = Math.max(Rel.FRIEND, rel.v);
    post(world, 'rel', `${sim.name} и ${partner.name} теперь просто друзья`, { sim: sim.id });
  }
}

/**
 * Works out moods that last as long as their cause does, afresh on each call. The set drops
 * repeats, and the fixed list at the end keeps the order independent of the relationships.
 */
export function heldMoods(world: World, sim: Sim): string[] {
  const now = nowOf(world);
  const held = new Set<string>();
  for (const rel of Rel.listOf(world, sim)) {
    if (rel.last < 0) continue;
    const partner = Rel.other(world, rel, sim);
    const days = (now - rel.last) / 1440;
    // A loved one at 50 or more gives inLove for two days after last contact, or while in sight,
    // and longing after that. Such a partner is not counted as a missed friend as well.
    if (rel.f & Rel.LOVE && rel.v >= LOVE_AT)
      held.add(days < LONGING_DAYS || isSeen(sim, partner) ? 'inLove' : 'longing');
    else if (rel.v >= GOOD && days >= MISS_DAYS && !Rel.isKin(sim, partner) && !isSeen(sim, partner))
      held.add('missFriend');
  }
  return ['inLove', 'longing', 'missFriend'].filter((id) => held.has(id));
}

// Saves.

export const packSim = (sim: Sim): unknown[] => {
  // The place in the array is the format: unpackSim reads by index and expects ten entries, so
  // both must change together. In the visit, wins stands before came.
  const { visit: v, line: l } = sim;
  return [
    sim.surname,
    sim.parents,
    v && [v.kind, v.host, v.lot, v.from, v.until, v.sent, v.follow, v.wins, v.came],
    l && [l.ad, l.with, l.left, l.win, l.react],
    sim.replyIn,
    sim.chatWith,
    sim.chatLeft,
    sim.couples,
    sim.mingleIn,
    sim.chatLines,
  ];
};
/**
 * An array of any other length is refused as damaged. An empty visit or line passes through as it
 * is.
 */
export function unpackSim(stored: Stored): Partial<Sim> {
  if (!Array.isArray(stored) || stored.length !== 10) throw new Error('повреждены отношения жителя');
  const [surname, parents, v, l, replyIn, chatWith, chatLeft, couples, mingleIn, chatLines] = stored;
  return {
    surname,
    parents: [...parents],
    visit: v && {
      kind: v[0],
      host: v[1],
      lot: v[2],
      from: v[3],
      until: v[4],
      sent: v[5],
      follow: v[6],
      wins: v[7],
      came: v[8],
    },
    line: l && { ad: l[0], with: l[1], left: l[2], win: l[3], react: l[4] },
    replyIn,
    chatWith,
    chatLeft,
    couples,
    mingleIn,
    chatLines,
  };
}
export const packParty = ({ party: p }: World): unknown =>
  p && [p.kind, p.host, p.lot, p.start, p.end, [...p.guests], p.on, p.wins, p.music, p.food, p.grill, p.couple];
/**
 * Host and lot are looked up in the world, so its sims and lots must be loaded before the party.
 * No stored party gives null, while a damaged one throws.
 */
export function unpackParty(world: World, stored: Stored): Party | null {
  if (stored === null || stored === undefined) return null;
  const isParty =
    Array.isArray(stored) &&
    stored.length === 12 &&
    ['party', 'wedding'].includes(stored[0]) &&
    world.dollhome[stored[1]] &&
    world.lots[stored[2]] &&
    Array.isArray(stored[5]);
  if (!isParty) throw new Error('повреждён праздник');
  const [kind, host, lot, start, end, guests, on, wins, music, food, grill, couple] = stored;
  return { kind, host, lot, start, end, guests: [...guests], on, wins, music, food, grill, couple };
}
