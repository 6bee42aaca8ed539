/*
 * Keeps the household's days going by the clock. `lifeTick` runs with every step of time: fires,
 * weather, guests at the door, ghosts, and every ten units of the clock also moods, duties and
 * unwatched stoves. `onHour` runs the timetable: night visits, midnight's ageing and money, the
 * garden, wishes, births, and what happens in houses nobody plays. Both mostly write on the Sims,
 * the bonds and the objects of the world, which the helpers here then read back. Hunger and old
 * age both end in `kill`, which does nothing for somebody already dead.
 */
import { bySex } from '#lib/by-sex.ts';
import { clamp } from '#lib/numbers.ts';
import { weighted } from '#lib/random.ts';
import { OBJECTS } from '../tables/objects.ts';
import { COLLECT, PLANTS } from '../tables/skills.ts';
import { EPITAPHS, SOCIALS } from '../tables/socials.ts';
import { ACTS, Action } from './action.ts';
import { putDown } from './arms.ts';
import { checkDuties, haveVisitorsLeave } from './choice.ts';
import { type Age, ageIdx, DAY, dowOf, HOUR } from './core.ts';
import { birth, growUp, marry, pregnancyDays, tryForBaby } from './family.ts';
import { fireTick, startFire } from './fires.ts';
import type { Game } from './game.ts';
import { passOn } from './gossip.ts';
import { partyCheck, sendHome, walkby, welcomeWagon } from './guests.ts';
import { socialTest } from './people.ts';
import { afterDeath, serviceTick } from './services.ts';
import type { NeedKey, Sim } from './sim.ts';
import { replenish } from './upkeep.ts';
import { weatherHour, weatherTick } from './weather.ts';
import { checkChallenges, checkLTW, offerErrand, offerWishes, oppExpire } from './wishes.ts';
import { deliverPaper, payRoyalties, repoCheck, reportCards, sendBills } from './work.ts';
import type { Ob } from './world.ts';

export function lifeTick(game: Game, dt: number): void {
  if (game.fires.length) fireTick(game, dt);
  weatherTick(game, dt);
  partyCheck(game);
  const { t } = game;
  const tenth = Math.floor(t / 10);
  // The two differ only in the tick that crosses a multiple of ten: at t 120.5 with dt 1 they are
  // 12 and 11. A single long step over several tens still counts once.
  const wasTenth = Math.floor((t - dt) / 10);
  for (const sim of game.dollhome.values()) {
    // Comes before the check for the dead, because a ghost is a dead Sim.
    if (sim.ghost) ghostTick(game, sim);
    if (sim.dead) continue;
    const { visitor } = sim;
    // He must have reached the lot and have nothing left to do; a guest still on his way does not
    // knock.
    if (visitor?.waiting && sim.lot === visitor.lot && sim.queue.length === 0) {
      // An unset `waitSince` marks the first knock. The notice and the sound come then and not
      // again, while the people of the house are asked anew every ten.
      if (visitor.waitSince === undefined) {
        visitor.waitSince = t;
        knock(game, sim);
        answerDoor(game, sim, true);
      } else if (tenth !== wasTenth) answerDoor(game, sim, false);
      if (tenth !== wasTenth) sim.move(['knock', 'wait', 'look_around', 'wait'][tenth % 4]!);
      // Reads the record taken at the top of the loop, which stays readable even after somebody
      // has cleared `sim.visitor`.
      if (t - visitor.waitSince > 90) sendHome(game, sim);
    }
    if (tenth !== wasTenth) {
      feel(game, sim);
      checkDuties(game, sim);
    }
  }
  if (tenth !== wasTenth) {
    haveVisitorsLeave(game);
    forgottenStoves(game);
  }
  serviceTick(game);
  // Finished services go only after `serviceTick` has had its turn, and the list is rebuilt only
  // when there is something to drop.
  if (game.services.some(({ done }) => done)) game.services = game.services.filter(({ done }) => !done);
}

const knocks: readonly ((guest: Sim) => string)[] = [
  (guest) => `За дверью ${guest.name}. ${bySex(guest, 'Сам пришёл', 'Сама пришла')}, мимо шёл весь город.`,
  (guest) => `Стучит ${guest.name}. Просто ${bySex(guest, 'проходил', 'проходила')} мимо. Третий раз за утро.`,
  (guest) => `${guest.name} у двери. Ни о чём не спрашивает, только смотрит через плечо.`,
  (guest) => `За дверью ${guest.name}. Дома кончилась соль. Пачка соли торчит из кармана.`,
  (guest) => `${guest.name} стучит тихо, чтобы не разбудить. ${bySex(guest, 'Услышал', 'Услышала')}, что вы не спите.`,
  (guest) => `Пришёл свежий воздух, а с ним ${guest.name}. Дверь лучше открыть: шторы у вас тонкие.`,
];

/** Where nobody is played, somebody of the house opens, if he is at home, awake and not angry. */
function answerDoor(game: Game, guest: Sim, isFirst: boolean): void {
  const lot = game.lots[guest.lot];
  // On the lot that is played nobody answers by himself; there the notice from `knock` leaves it
  // to the player.
  const hh = lot && lot.id !== game.active?.lot ? game.households.get(lot.hh ?? 0) : undefined;
  if (!hh) return;
  const liking = (sim: Sim) => game.bonds.peek(sim, guest)?.v ?? 0;
  // Whoever likes the guest best comes first. Somebody busy with an order from the player is not
  // called away. If even the best liking is -40 or lower, the door stays shut.
  const [host] = game
    .members(hh)
    .filter((sim) => sim.lot === hh.lot && sim.canAct && !sim.sleeping && ageIdx(sim.age) >= 2 && !sim.queue[0]?.user)
    .sort((a, b) => liking(b) - liking(a));
  const isWelcome = host !== undefined && liking(host) > -40;
  // This is asked again every ten while the guest waits, so an invitation already in the queue
  // must not be added a second time.
  if (isWelcome && !host.queue.some(({ key }) => key === 'soc_invite_in'))
    game.agenda.queueFront(host, 'soc_invite_in', guest);
  if (!isFirst || isWelcome) return;
  const text = host
    ? 'Из-за двери сказали, что дома никого нет. Тем самым голосом.'
    : 'Никто не открывает. Штора шевельнулась, но это, говорят, сквозняк.';
  game.notify(text, { sim: guest, icon: 'm_door' });
}

/** Somebody stands at the door; whoever is played may let him in. */
function knock(game: Game, guest: Sim): void {
  if (guest.lot !== game.active?.lot) return;
  guest.move('knock');
  game.sound('hello', guest);
  const letIn = () => {
    // Everything is looked up at the click, not at the knock: by then somebody else may be
    // selected, or the guest may have gone or been let in.
    const host = game.selected;
    if (!host || !guest.visitor?.waiting) return;
    // Strangers are greeted first, and the invitation is queued behind the greeting.
    if (!game.bonds.peek(host, guest)?.met) game.agenda.queue(host, 'soc_greet', guest, { user: true });
    game.agenda.queue(host, 'soc_invite_in', guest, { user: true });
  };
  // The running number of notices chooses the line, so the texts change without a draw from the
  // rng.
  game.notify(knocks[game.noteId % knocks.length]!(guest), {
    sim: guest,
    icon: 'm_door',
    force: true,
    isOver: () => !guest.visitor?.waiting,
    actions: [
      { label: 'Впустить', act: letIn },
      { label: 'Нас нет', act: () => sendHome(game, guest) },
    ],
  });
}

function ghostTick(game: Game, sim: Sim): void {
  if (game.t >= sim.ghostUntil) {
    sim.ghost = false;
    sim.hide();
    return;
  }
  for (const other of game.nearby.people(sim, 5)) {
    // The mood serves as the mark of having been frightened already, so one fright is not added
    // again on each tick while it lasts.
    if (other.dead || other.sleeping || other.hasMood('ghost_seen')) continue;
    other.addMood(other.has('brave') ? 'thrilled' : 'ghost_seen', game.t);
    if (other.has('coward')) other.addMood('trembling', game.t);
  }
}

/**
 * For each need the worse row has to stand above the milder one, because `feel` takes the first
 * that fits.
 */
const bodily: readonly (readonly [need: NeedKey, below: number, mood: string])[] = [
  ['hunger', -70, 'starving'],
  ['hunger', -20, 'hungry'],
  ['bladder', -40, 'need_toilet'],
  ['energy', -70, 'exhausted'],
  ['energy', -25, 'tired'],
  ['social', -40, 'lonely'],
  ['hygiene', -40, 'smelly'],
  ['fun', -40, 'bored'],
];

/** What the body and the room say. */
export function feel(game: Game, sim: Sim): void {
  // Expired moods go first, so that `hasMood` below no longer finds them and they can be given
  // afresh.
  sim.moods = sim.moods.filter(({ until }) => until > game.t);
  const said = new Set<string>();
  for (const [need, below, mood] of bodily) {
    // Only one mood per need: with hunger at -80 `starving` is added, and `hungry`, though its
    // limit is passed too, is removed.
    const isWorse = sim.needs[need] < below && !said.has(need);
    if (isWorse) {
      said.add(need);
      if (!sim.hasMood(mood)) sim.addMood(mood, game.t);
    } else sim.removeMood(mood);
  }
  // Under a roof on any lot, his own or not; outdoors the room has no say.
  const isHome = sim.isThere && sim.lot >= 0 && game.world.indoor(Math.floor(sim.x), Math.floor(sim.y), sim.lv);
  const env = isHome ? roomScore(game, sim) : 0;
  // The limits themselves do not count: a score from -3 to 12 gives no mood at all, and 26 is
  // still `nice_room`.
  const rank =
    env > 26
      ? 'fine_room'
      : env > 12
        ? 'nice_room'
        : env < -3 && !sim.hasReward('iron_nose') && !sim.has('slob')
          ? 'dirty_room'
          : '';
  for (const mood of ['fine_room', 'nice_room', 'dirty_room']) {
    if (mood !== rank) sim.removeMood(mood);
    else if (!sim.hasMood(mood)) sim.addMood(mood, game.t);
  }
  if (isHome && game.isActive(sim) && game.nearby.noiseAt(sim) >= 3 && !sim.has('party_animal'))
    sim.addMood('noise', game.t);
  if (sim.isBaby || sim.isToddler) {
    // The lowest of these four needs decides. Fun and hygiene make no baby cry, and neither does
    // hunger while it sleeps or is carried.
    const misses = Math.min(sim.needs.hunger, sim.needs.bladder, sim.needs.energy, sim.needs.social) < -30;
    sim.crying = misses && sim.carriedBy === null && !sim.sleeping;
    if (sim.isBaby && sim.anim !== 'lie') sim.move('lie');
  }
}

function roomScore(game: Game, sim: Sim): number {
  const { world } = game;
  const room = world.roomAt(Math.floor(sim.x), Math.floor(sim.y), sim.lv);
  let score = world.envCache.get(room);
  // Compared with undefined, so that a score of 0 counts as cached too. A cached score stands
  // until its entry leaves `envCache`, so a change in the room shows only after that.
  if (score === undefined) {
    score = 0;
    for (const ob of world.eachInLot(sim.lot)) {
      const { x, y } = world.center(ob);
      // The small step back puts a centre lying exactly on a line between tiles into the earlier
      // one: 5.0 falls into tile 4. Each thing gives its `env` less a 25th of its dirt, so 6 with
      // dirt 50 counts 4; a broken one counts -2 before dirt, here -4.
      if (ob.lv === sim.lv && world.roomAt(Math.floor(x - 0.01), Math.floor(y - 0.01), ob.lv) === room)
        score += (ob.broken ? -2 : OBJECTS[ob.t]!.env) - ob.dirt / 25;
    }
    world.envCache.set(room, score);
  }
  return score;
}

/** Food that nobody watches any more. */
function forgottenStoves(game: Game): void {
  for (const fire of game.world.objectsInLot(game.active?.lot ?? -1, ({ st }) => st.cooking === true)) {
    // Being listed as a user is not enough: the first action of that Sim has to hold this very
    // stove reserved.
    const cook = Object.values(fire.use).some((id) =>
      game.dollhome.get(id)?.queue[0]?.reserved.some(([ob]) => ob === fire),
    );
    if (cook) {
      fire.st.left = 0;
      continue;
    }
    // Ten is added because this runs once every ten units. The fourth run in a row without a cook
    // reaches 40 and starts the fire; a cook who returns before that sets the count back to 0.
    fire.st.left = Number(fire.st.left ?? 0) + 10;
    if (Number(fire.st.left) < 40) continue;
    fire.st.cooking = false;
    fire.st.left = 0;
    game.notify('Плита! Кто-то оставил плиту!', { icon: 'm_fire', force: true });
    // The facing chooses the neighbouring tile where the fire starts, and `& 3` keeps the index
    // between 0 and 3.
    const [fx, fy] = [
      [0, -1],
      [1, 0],
      [0, 1],
      [-1, 0],
    ][fire.r & 3]!;
    startFire(game, fire.x + fx!, fire.y + fy!, null, fire.lv);
  }
}

export function bladderFail(game: Game, sim: Sim): void {
  // Refilled at once, for the little ones too, so that the same accident does not follow again
  // directly.
  sim.needs.bladder = 100;
  if (sim.isBaby || sim.isToddler) {
    sim.addNeed('hygiene', -40);
    return;
  }
  const { world } = game;
  const [x, y] = [Math.floor(sim.x), Math.floor(sim.y)];
  // A puddle needs a floor and a tile with nothing on the ground layer. If the tile cannot be
  // walked on, the nearest one that can is taken, and if there is none the puddle is left out.
  if (world.inb(x, y) && !world.layer.ground[world.li(x, y, sim.lv)] && world.floorAt(x, y, sim.lv)) {
    const at = world.walkable(x, y, sim.lv) ? [x, y] : world.nearestWalkable(x, y, 2, null, sim.lv);
    if (at) world.placeObject('puddle', at[0]!, at[1]!, 0, { lv: sim.lv });
    game.dirtyObjs();
  }
  sim.addNeed('hygiene', -60);
  sim.addMood('embarrassed', game.t);
  for (const other of game.nearby.people(sim, 8)) other.addNeed('fun', 3);
  sim.count('accidents');
  game.notify(`${sim.first} не успел${bySex(sim, '', 'а')} добежать до туалета...`, {
    sim,
    icon: 'n_bladder',
    minor: true,
  });
}

export function workoutMoods(game: Game, sim: Sim, minutes: number): void {
  // Less than a quarter of an hour leaves neither a mood nor a note.
  if (minutes < 15) return;
  // The first trait that fits decides: somebody athletic is never sore, and others only after more
  // than 90 minutes with the skill below 5.
  if (sim.has('athletic')) sim.addMood('workout_high', game.t);
  else if (sim.has('couch_potato')) sim.addMood('overexerted', game.t);
  else if (minutes > 90 && sim.skillLevel('athletic') < 5) sim.addMood('sore', game.t);
  game.note(sim, { k: 'workout', minutes });
}

/**
 * Adds up in a flag on the Sim and never lowers it here; whoever has eaten must have it cleared by
 * the caller's side. Past 1440 minutes, a whole day, it is over.
 */
export function starve(game: Game, sim: Sim, dt: number): void {
  const minutes = Number(sim.flags.starving ?? 0) + dt;
  sim.flags.starving = minutes;
  if (minutes > 1440) kill(game, sim, 'hunger');
}

/**
 * Puts an action directly behind the running one and returns it, or null when the key is unknown
 * or not allowed. Any answer but true from `allows` is a refusal.
 */
export function urgent(game: Game, sim: Sim, key: string): Action | null {
  const def = ACTS[key];
  if (!def || game.agenda.allows(key, sim, sim) !== true) return null;
  const action = new Action(game, sim, def, sim);
  // What the Sim had planned by himself is dropped, while the running action and the player's
  // orders stay. A queue of running, own idea, order becomes running, urgent, order.
  sim.queue = sim.queue.filter((one, at) => at === 0 || one.user);
  const [running] = sim.queue;
  if (!running) {
    sim.queue.push(action);
    return action;
  }
  // Only what he began by himself, soft actions and sleep are broken off. Anything else is
  // finished first, and the urgent action waits at place 1.
  if (running.auto || running.def.soft || running.key === 'sleep' || running.key === 'nap') running.cancel();
  sim.queue.splice(1, 0, action);
  return action;
}

export function relDecay(game: Game): void {
  for (const [key, rel] of game.bonds.rels) {
    // Bonds rest for 2880 on the clock, two days, before they begin to fade.
    if (!rel.met || game.t - rel.last < 2880) continue;
    const [a, b] = key.split(':').map((id) => game.dollhome.get(Number(id)));
    // People of one household do not drift apart. Household 0 is excepted from this, so two Sims
    // who both have 0 fade like strangers.
    if (!a || !b || (a.hh === b.hh && a.hh !== 0) || a.hasReward('long_distance') || b.hasReward('long_distance'))
      continue;
    const rate = a.has('friendly') || b.has('friendly') ? 0.5 : 1;
    // Fading goes towards the middle band and not to zero: 30 becomes 28.5 in a night, or 29.25 if
    // either is friendly, and below 20 it stops. Grudges heal by 1 whatever the traits.
    if (rel.v > 20) rel.v -= 1.5 * rate;
    else if (rel.v < -20) rel.v += 1;
  }
}

function nightEvents(game: Game, hour: number): void {
  const hh = game.active;
  if (!hh || hh.lot < 0) return;
  const { world, rng, t } = game;
  if (hour === 2 && rng.chance(0.06) && !game.services.some(({ kind, done }) => kind === 'burglar' && !done)) {
    // One grown person at home and awake keeps the burglar away; children do not count, nor does
    // somebody out of the house.
    const isAwake = game
      .members(hh)
      .some((sim) => !sim.sleeping && sim.inside === null && sim.lot === hh.lot && !sim.isKid);
    if (!isAwake) game.services.push({ kind: 'burglar', at: t, lot: hh.lot });
  }
  if (hour === 1)
    for (const stone of world.objectsInLot(hh.lot, (ob) => ob.t === 'tombstone' && ob.st.sim !== undefined)) {
      const sim = game.dollhome.get(Number(stone.st.sim));
      // Each stone has its own chance of one in four, and a stone whose Sim is no longer dead
      // gives no ghost.
      if (!sim?.dead || !rng.chance(0.25)) continue;
      const { x, y } = world.center(stone);
      // `dead` stays as it is; the Sim is only shown again beside the stone, and `ghostTick` hides
      // him once `ghostUntil` is reached.
      Object.assign(sim, {
        ghost: true,
        hidden: false,
        anim: 'ghost',
        x: x + 0.3,
        y: y + 0.8,
        lv: stone.lv,
        lot: hh.lot,
        ghostUntil: t + 180,
      });
    }
  // Not bound to an hour: it runs every time, provided the household in play has a lot.
  repoCheck(game);
}

/**
 * His form and hers, parted by the bar. `partingOf` falls back on `old` for a cause that is not
 * listed.
 */
const causes: Readonly<Record<string, string>> = {
  old: 'тихо ушёл|тихо ушла',
  hunger: 'забыл поесть. Навсегда|забыла поесть. Навсегда',
  fire: 'горел на работе. Дома|горела на работе. Дома',
};

/** How somebody has gone, as the neighbours put it. */
export function partingOf(sim: Sim): string {
  const [his = '', hers = ''] = (causes[String(sim.flags.cause)] ?? causes.old!).split('|');
  return bySex(sim, his, hers);
}

/** How many years somebody of each age has lived. */
const years: Readonly<Record<Age, number>> = { baby: 0, toddler: 2, child: 8, teen: 15, ya: 24, adult: 42, elder: 71 };

export function kill(game: Game, sim: Sim, cause: string): void {
  // Several paths can lead here for the same Sim, and a second call would give him a second stone.
  if (sim.dead) return;
  const { world } = game;
  const home = game.homeLot(sim);
  game.agenda.hardStop(sim);
  if (sim.carry !== null) putDown(game, sim);
  game.fx('soul', sim, undefined, 6);
  const lot = game.lots[sim.lot] ?? home; // She finds him in the street as well.
  if (game.isActive(sim)) game.services.push({ kind: 'reaper', at: game.t, lot: lot?.id ?? -1, who: sim.id });
  // Set before the mourners are gone through, so that the dead Sim is passed over among them.
  sim.dead = true;
  sim.flags.cause = cause;
  sim.hide();
  // The household in play buries its own in its yard. Others go to the graveyard, or to their home
  // lot if the town has none.
  const yard = home && game.isActive(sim) ? home : (game.lots.find(({ key }) => key === 'graveyard') ?? home);
  // Looks along the edge away from the front, outdoors and on the same lot. When nothing is found
  // there is no stone, and so no ghost later either.
  const place =
    yard &&
    world.nearestWalkable(
      yard.x + game.rng.int(2, yard.w - 3),
      yard.y + (yard.front === 'N' ? yard.h - 3 : 2),
      8,
      (x, y) => world.lotAt(x, y) === yard.id && !world.indoor(x, y) && world.canPlace('tombstone', x, y, 2).ok,
    );
  // An epitaph without a bar serves for both. The year on the stone is 1998 less the years of the
  // age, so an adult gets 1956.
  const [his = '', hers = his] = game.pickLuck(EPITAPHS).split('|');
  if (place)
    world.placeObject('tombstone', place[0], place[1], 2, {
      st: { sim: sim.id, name: sim.name, year: 1998 - years[sim.age], words: bySex(sim, his, hers) },
    });
  for (const other of game.dollhome.values()) {
    const rel = game.bonds.peek(sim, other);
    // Mourned by everyone of the household who has a bond with the dead Sim, however poor, and by
    // others from a bond of 30 up.
    if (other.dead || !rel || (rel.v < 30 && other.hh !== sim.hh)) continue;
    other.addMood('mourning', game.t);
    if (rel.flags.married) {
      delete rel.flags.married;
      delete rel.flags.steady;
      rel.flags.widow = true;
    }
  }
  game.notify(`${sim.name} ${partingOf(sim)}. Чашку решили не убирать.`, {
    sim,
    icon: 'm_grave',
    kind: 'death',
  });
  afterDeath(game, sim);
}

// The hours.

export function onHour(game: Game, hour: number): void {
  const { rng } = game;
  const day = dowOf(game.day);
  weatherHour(game);
  nightEvents(game, hour);
  if (hour === 0) midnight(game);
  if (hour === 4) spawnCollectibles(game);
  if (hour === 5) plantsDaily(game);
  if (hour === 6) deliverPaper(game);
  if (hour === 9 && (day === 0 || day === 3)) sendBills(game);
  if (hour === 16 && day === 4) reportCards(game);
  if (hour === 12 && day === 6) payRoyalties(game);
  // Asked every hour of the day; `welcomeWagon` itself sees to it that the visit happens only
  // once.
  if (hour >= 10 && hour <= 19) welcomeWagon(game);
  if (hour >= 8 && hour <= 21) walkby(game);
  const hh = game.active;
  for (const sim of hh ? game.members(hh) : []) {
    // Expired offers are cleared before new wishes are offered.
    sim.offers = sim.offers.filter(({ until }) => until > game.t);
    if (game.opts.wishes && !sim.isBaby && !sim.isToddler && hour > 6) offerWishes(game, sim);
    oppExpire(game, sim);
    checkChallenges(game, sim);
    checkLTW(game, sim);
  }
  if (hour % 4 === 1) moveCat(game);
  // One gossips when one comes from shopping, from lunch, from work and from behind the curtain.
  if (hh && [9, 13, 17, 20].includes(hour)) passOn(game);
  // Whoever has moved in yesterday is asked for nothing yet.
  const askable = hh ? game.members(hh).filter(({ isGrown }) => isGrown) : [];
  // A household without `movedIn` counts as having lived here for ages, so it can be asked at
  // once.
  if (hour === 10 && hh && askable.length && game.t - (hh.movedIn ?? -9999) > DAY && rng.chance(0.6))
    offerErrand(game, rng.pick(askable));
  if (game.opts.story) story(game, hour);
  // The list is copied, so that a child added to the dollhome during the loop is not visited in
  // the same round.
  for (const sim of [...game.dollhome.values()]) {
    const { preg } = sim;
    if (sim.dead || !preg) continue;
    // Worked out anew from the beginning of the pregnancy, so a skipped hour loses nothing.
    preg.days = (game.t - preg.t) / DAY;
    // A tenth of a day before the birth, a little over two hours. `labor` keeps the notice from
    // being repeated in the hours between.
    if (preg.days > pregnancyDays - 0.1 && !preg.labor) {
      preg.labor = true;
      game.notify(`${sim.first}: началось! Где сумка? Сумка в машине. Где машина?`, { sim, icon: 'm_baby' });
    }
    if (preg.days >= pregnancyDays) birth(game, sim);
  }
}

/** It lies where it likes, and never twice in one place. */
function moveCat(game: Game): void {
  const { world, rng } = game;
  const lot = game.lots[game.active?.lot ?? -1];
  const cat = lot && world.objectsInLot(lot.id, ({ t }) => t === 'cat')[0];
  if (!cat) return;
  const isFree = (x: number, y: number) => world.lotAt(x, y) === lot.id && world.canPlace('cat', x, y, 0).ok;
  // The new place is found before the old cat is taken away; if there is none, it stays where it
  // lies. Only its colour is carried over to the new object.
  const at = world.nearestWalkable(lot.x + rng.int(1, lot.w - 2), lot.y + rng.int(1, lot.h - 2), 6, isFree);
  if (!at) return;
  world.removeObject(cat.id);
  world.placeObject('cat', at[0], at[1], rng.int(0, 3), { col: cat.col });
  game.dirtyObjs();
}

/**
 * Once a day, from `onHour`. Bonds and money come first, and ageing last, because the option that
 * switches ageing off returns from here.
 */
function midnight(game: Game): void {
  relDecay(game);
  for (const [key, rel] of game.bonds.rels)
    if (rel.flags.married) for (const id of key.split(':')) game.dollhome.get(Number(id))?.count('marriedDays');
  for (const hh of game.households.values()) {
    // Townspeople keep house by themselves; pensions come to everybody.
    for (const sim of game.members(hh)) if (sim.flags.pension) hh.funds += Number(sim.flags.pension);
    // A house that is not played and holds 450 goes up to 570; with 500 or more it gets nothing.
    if (hh.id !== game.activeHH && hh.funds < 500) hh.funds += 120;
  }
  if (!game.opts.aging) return;
  for (const sim of [...game.dollhome.values()]) {
    if (sim.dead || sim.svc) continue;
    sim.ageDays++;
    if (sim.ageDays < sim.ageLen) continue;
    // For an elder the chance of dying begins at 22 in 100 on the day the span is full and grows
    // by 8 with each day: 62 after five days, certain after ten.
    if (sim.age !== 'elder') growUp(game, sim);
    else if (game.rng.chance(0.22 + 0.08 * (sim.ageDays - sim.ageLen))) kill(game, sim, 'old');
  }
}

/** What happens in other houses while nobody looks: work is found, people marry, children come. */
function story(game: Game, hour: number): void {
  const { rng } = game;
  // Called every hour but acts only at eleven, so the chances below are chances per day.
  if (hour !== 11) return;
  for (const hh of game.households.values()) {
    if (hh.id === game.activeHH) continue;
    const members = game.members(hh);
    if (members.length > 0) replenish(game, hh);
    for (const sim of members) {
      // One day in four somebody without work looks for it, at a thing that offers `find_job` or,
      // lacking that, on himself.
      if (!sim.job && (sim.age === 'ya' || sim.age === 'adult') && rng.chance(0.25))
        game.agenda.queue(
          sim,
          'find_job',
          game.nearby.thing(sim, ({ t }) => OBJECTS[t]!.acts.includes('find_job')) ?? sim,
        );
      for (const other of members) {
        // Ids in rising order take each pair once and leave out the pairing of a Sim with himself.
        if (other.id <= sim.id || socialTest(game, sim, other, 'kiss') !== true) continue;
        const { flags, v } = game.bonds.of(sim, other);
        const small = members.filter((one) => ageIdx(one.age) < 3).length;
        // Three small ones or seven members are the limit for new children; below that it is 3.5
        // in 100 a day for a married pair with a bond above 40.
        if (flags.married && v > 40 && small < 3 && members.length < 7 && rng.chance(0.035))
          tryForBaby(game, sim, other);
      }
    }
  }
  for (const [key, rel] of game.bonds.rels) {
    // An engaged pair must still like each other as much as a wedding asks for, and even then it
    // is 12 days in 100.
    if (!rel.flags.engaged || rel.v < SOCIALS.wed!.from || !rng.chance(0.12)) continue;
    const [a, b] = key.split(':').map((id) => game.dollhome.get(Number(id)));
    // Nobody of the household in play is married off without the player.
    if (a && b && !a.dead && !b.dead && !game.isActive(a) && !game.isActive(b)) marry(game, a, b);
  }
}

// The garden, and what lies about.

export function plantSeed(game: Game, sim: Sim, x: number, y: number, seed: string): void {
  const kinds: Readonly<Record<string, readonly string[]>> = {
    common: ['tomato', 'lettuce', 'apple'],
    uncommon: ['potato', 'onion', 'grapes', 'garlic', 'watermelon', 'lime', 'pepper'],
  };
  // `common` and `uncommon` are groups to draw from; any other seed is taken as the name of the
  // plant itself. A name that `PLANTS` does not know grows as a tomato.
  const chosen = kinds[seed] ? game.rng.pick(kinds[seed]) : seed;
  const p = PLANTS[chosen] ? chosen : 'tomato';
  // Growth runs from 0 to 1. Skill and `green_thumb` are written down at planting, so what the
  // gardener learns later does not change this plant.
  game.world.placeObject('plant_garden', x, y, 0, {
    st: {
      p,
      growth: 0,
      water: 100,
      weeds: 0,
      dry: 0,
      care: sim.skillLevel('gardening'),
      gt: sim.has('green_thumb') ? 1 : 0,
      dead: false,
    },
  });
  game.dirtyObjs();
  game.note(sim, { k: 'plant', p });
  if (game.isActive(sim)) game.fx('text', sim, PLANTS[p]!.name);
}

export function plantsDaily(game: Game): void {
  for (const ob of game.world.objects.values()) {
    const { st } = ob;
    if (ob.t !== 'plant_garden' || st.dead) continue;
    // Without watering 100 becomes 60, then 20, then 0 on the third day. That day counts as the
    // first dry one, and on the fifth the plant dies.
    const water = Math.max(0, Number(st.water) - 40);
    st.water = water;
    const hh = game.households.get(game.lots[ob.lot]?.hh ?? 0);
    const isKept = hh !== undefined && game.members(hh).some(({ flags }) => flags.ch_gardening);
    // Weeds come at about half the speed where one of the household has `ch_gardening`.
    st.weeds = Math.min(100, Number(st.weeds) + (isKept ? 8 : 15));
    st.dry = water === 0 ? Number(st.dry) + 1 : 0;
    if (Number(st.dry) >= 3) {
      st.dead = true;
      continue;
    }
    const growth = Number(st.growth);
    // A ripe plant grows no further, but it has already lost water and gathered weeds above, and
    // so can still dry up.
    if (growth >= 1) continue;
    // Every shortage multiplies. A plant of four days with water at 20 and weeds at 60 gains 0.25
    // × 0.35 × 0.6, about 0.05 instead of 0.25.
    const share =
      (1 / (PLANTS[String(st.p)]?.days ?? 3)) *
      (water > 25 ? 1 : 0.35) *
      (Number(st.weeds) < 50 ? 1 : 0.6) *
      (st.gt ? 1.25 : 1);
    st.growth = Math.min(1, growth + share);
  }
  game.dirtyObjs();
}

function randomCollect(game: Game, where: 0 | 1): string {
  // Finds marked 2 turn up in either place; those of the other place get weight 0 and are not
  // drawn.
  const found = weighted(
    () => game.rng.next(),
    Object.entries(COLLECT),
    ([, find]) => (find.where === 2 || find.where === where ? find.weight : 0),
  );
  return found?.[0] ?? 'button';
}

function spawnCollectibles(game: Game): void {
  const { world, rng } = game;
  for (const { x, y, lot } of game.spawns) {
    const at = world.li(x, y);
    // Things lying from earlier days keep their spot, so uncollected finds do not pile up.
    if (world.layer.ground[at] || world.layer.occ[at] || !rng.chance(0.55)) continue;
    const seeds = [
      ['common', 5],
      ['uncommon', 3],
      ['lifefruit', 0.6],
      ['deathflower', 0.4],
    ] as const;
    // One find in five is a seed. The weights add up to 9, so 5 in 9 of the seeds are common. The
    // other finds depend on whether the spot belongs to a lot.
    const c = rng.chance(0.2)
      ? `seed:${
          weighted(
            () => rng.next(),
            seeds,
            ([, weight]) => weight,
          )![0]
        }`
      : randomCollect(game, lot >= 0 ? 1 : 0);
    world.placeObject('collectible', x, y, 0, { lot, st: { c }, col: [COLLECT[c]?.color ?? '#cc3348', '#cccccc'] });
  }
}

/** When everything in a room may be too dirty: marks what is used. */
export function soil(ob: Ob, by: number): void {
  // The amount may be negative, which cleans; either way the dirt stays between 0 and 100.
  ob.dirt = clamp(ob.dirt + by, 0, 100);
}

/**
 * The clock runs on through the days, and the remainder by 24 brings it back to an hour from 0 to
 * 23.
 */
export const hourOf = (game: Game): number => Math.floor(game.t / HOUR) % 24;
