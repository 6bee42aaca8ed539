/*
 * Moves people on and off lots that are not their own. A visit is the `visitor` record on the
 * guest: which lot, until when, and whether he still waits outside. Invitations and the
 * neighbours' welcome write that record and queue the walk, `onArriveLot` writes one for whoever
 * turns up without it, `comeIn` ends the waiting and `sendHome` clears the record. `lifeTick`
 * reads `waiting` to have a guest knock, so whoever arrives with it false is not announced at the
 * door.
 */
import { bySex } from '#lib/by-sex.ts';
import { ageIdx, isAdultish, TER } from './core.ts';
import type { Game } from './game.ts';
import type { Sim } from './sim.ts';
import { currentShift } from './work.ts';

// Who is asked in, comes by himself, and is sent home.

/** He is there, or should be. */
const isAtWork = (game: Game, sim: Sim): boolean =>
  sim.job?.inShift === true || (currentShift(game, sim)?.start ?? Number.POSITIVE_INFINITY) <= game.t;

/**
 * The roll from 0 to 100 has to stay under 55 plus 0.4 of the bond: without a bond that is 55, a
 * bond of 50 makes it 75, one of -50 makes it 35. A guest who is asleep, at work or unable to act
 * refuses without a roll. When the host's household has no lot, false comes back without a
 * message.
 */
export function inviteOver(game: Game, host: Sim, guest: Sim, kind: 'invited' | 'party' = 'invited'): boolean {
  const hh = game.hh(host);
  const lot = hh && game.lots[hh.lot];
  if (!lot) return false;
  const rel = game.bonds.peek(host, guest)?.v ?? 0;
  if (!guest.canAct || guest.sleeping || isAtWork(game, guest) || game.rng.range(0, 100) >= 55 + 0.4 * rel) {
    game.notify(`${guest.first} не может прийти сегодня.`, { sim: host, icon: 'm_phone', minor: true });
    return false;
  }
  game.agenda.hardStop(guest);
  // The computed key sets either `invited` or `party`, and `partyCheck` counts only guests with
  // `party`. Because the record already names this lot, `onArriveLot` leaves it as it is.
  guest.visitor = { lot: lot.id, until: game.t + 300, waiting: false, [kind]: true };
  game.agenda.queue(guest, 'go_here', lot.doorIn ?? lot.entrance);
  game.notify(`${guest.first} принимает приглашение и скоро придёт.`, { sim: host, icon: 'm_house', minor: true });
  game.note(host, { k: 'invite', who: guest.id });
  return true;
}

/**
 * The first action stays in the queue, though cancelled, and `go_home` is queued behind it;
 * everything later is dropped.
 */
export function sendHome(game: Game, sim: Sim): void {
  sim.visitor = null;
  for (const action of sim.queue) action.cancel();
  sim.queue = sim.queue.slice(0, 1);
  game.agenda.queue(sim, 'go_home', sim);
}

export function startParty(game: Game, host: Sim): void {
  const hh = game.hh(host);
  if (!hh || hh.party) return;
  const known = [...game.dollhome.values()]
    .filter(
      (other) =>
        other.hh !== host.hh &&
        !other.isKid &&
        !other.svc &&
        other.canAct &&
        (game.bonds.peek(host, other)?.met ?? false),
    )
    .sort((a, b) => game.bonds.of(host, b).v - game.bonds.of(host, a).v);
  let came = 0;
  // At most fourteen are asked, the best liked first, and the asking ends once seven have agreed.
  for (const guest of known.slice(0, 14)) if (came < 7 && inviteOver(game, host, guest, 'party')) came++;
  // Without guests there is no party, and nobody is blamed for it five hours later.
  if (came) hh.party = { t: game.t, host: host.id };
  const news = came ? 'Вечеринка! Кто-то уже ищет вторую туфлю.' : 'Вечеринки не будет: никто не может прийти.';
  game.notify(news, { sim: host, icon: 'm_party' });
}

export function welcomeWagon(game: Game): void {
  const hh = game.active;
  const lot = hh && game.lots[hh.lot];
  if (!hh || !lot || hh.movedIn === undefined || hh.welcomed || game.t - hh.movedIn < 600) return;
  // Set before any neighbour is looked for, so the hourly call from `onHour` makes one attempt per
  // household.
  hh.welcomed = true;
  const free = [...game.dollhome.values()].filter(
    (sim) =>
      !sim.dead &&
      !sim.svc &&
      sim.hh !== hh.id &&
      isAdultish(sim.age) &&
      sim.inside === null &&
      !isAtWork(game, sim) &&
      sim.riding === null &&
      !sim.hidden,
  );
  const door = game.world.frontDoorOf(lot)?.out ?? lot.frontDoor ?? lot.curb;
  for (const sim of game.rng.shuffle(free).slice(0, 3)) {
    game.agenda.hardStop(sim);
    // With `waiting` true the neighbours stop at the door, and `lifeTick` makes them knock.
    sim.visitor = { lot: lot.id, until: game.t + 240, waiting: true, wagon: true };
    game.agenda.queue(sim, 'go_here', door);
  }
  game.notify('Соседи идут знакомиться! Поприветствуйте их у двери, чтобы пригласить в дом.', {
    icon: 'm_house',
    force: true,
  });
  game.wagonCake = true;
}

/**
 * In a dry hour with somebody free, a passer-by is sent at most 4 times in 10; in rain it is 0.25
 * times 0.4, so 1 in 10. He gets no `visitor` record here, only a walk to a tile near the curb.
 */
export function walkby(game: Game): void {
  const hh = game.active;
  const lot = hh && game.lots[hh.lot];
  if (!hh || !lot || (game.isRaining && game.rng.chance(0.75))) return;
  const [cx, cy] = lot.curb;
  const free = [...game.dollhome.values()].filter(
    (sim) =>
      !sim.dead &&
      !sim.svc &&
      sim.hh !== hh.id &&
      sim.npc &&
      sim.inside === null &&
      sim.riding === null &&
      !sim.hidden &&
      !sim.visitor &&
      ageIdx(sim.age) >= 2 &&
      sim.queue.length === 0 &&
      sim.lot !== lot.id &&
      Math.hypot(sim.x - cx, sim.y - cy) <= 60,
  );
  if (free.length === 0 || !game.rng.chance(0.4)) return;
  const { world } = game;
  const goal = world.nearestWalkable(
    cx + game.rng.int(-6, 6),
    cy + game.rng.int(-6, 6),
    4,
    (x, y) => world.ter(x, y) === TER.walk,
  );
  if (goal) game.agenda.queue(game.rng.pick(free), 'go_here', goal);
}

/**
 * Runs on every tick but does nothing until 300 have passed on the game clock since the party
 * began. Clearing `hh.party` at the end keeps the verdict from being given twice and lets
 * `startParty` work again.
 */
export function partyCheck(game: Game): void {
  const hh = game.active;
  if (!hh?.party || game.t - hh.party.t < 300) return;
  // Guests who have already left the lot do not count, neither for the number nor for the average.
  const guests = [...game.dollhome.values()].filter((sim) => sim.visitor?.party && sim.lot === hh.lot && !sim.dead);
  const average = guests.length
    ? guests.reduce((sum, { needs }) => sum + (needs.fun + needs.social) / 2, 0) / guests.length
    : 0;
  const host = game.dollhome.get(hh.party.host);
  // Three guests are needed in any case; the `good_host` reward replaces only the average. A guest
  // with fun 50 and social 20 adds 35 to that average.
  const good = guests.length >= 3 && (average > 30 || (host?.hasReward('good_host') ?? false));
  for (const sim of game.members(hh)) if (sim.lot === hh.lot) sim.addMood(good ? 'party' : 'lame_party', game.t);
  if (host) game.note(host, { k: 'party', good });
  game.notify(good ? 'Вечеринка удалась! Гости в восторге.' : 'Вечеринка вышла скучной.', {
    icon: 'm_party',
    force: true,
  });
  for (const guest of guests) sendHome(game, guest);
  hh.party = null;
}

export function onArriveLot(game: Game, sim: Sim): void {
  game.stepped(sim);
  sim.flags.cameAt = game.t;
  const lot = game.lots[sim.lot];
  // Nobody becomes a guest on a lot without a household, at home, where his record already names
  // the lot, or while on service.
  if (!lot || lot.hh === null || lot.hh === sim.hh || sim.visitor?.lot === lot.id || sim.svc) return;
  // Whoever comes to somebody else's door is a guest, and waits to be asked in.
  if (sim.visitor === null)
    sim.visitor = {
      lot: lot.id,
      until: game.t + 180,
      waiting: !game.world.indoor(Math.floor(sim.x), Math.floor(sim.y)),
    };
}

export function comeIn(game: Game, host: Sim, guest: Sim): void {
  // The guest must have a record, since assigning onto null throws. The time limit starts anew
  // from here, and `waiting` turning false also closes the notice that `knock` put up.
  Object.assign(guest.visitor!, { waiting: false, until: game.t + 240 });
  const inside = game.homeLot(host)?.doorIn;
  if (inside) game.agenda.queue(guest, 'go_here', inside);
  if (game.isActive(guest))
    game.notify(`${host.first}: «Заходите, только у нас не прибрано!» Прибрано так, что страшно сесть.`, {
      sim: guest,
      icon: 'm_door',
      minor: true,
    });
}

/** New neighbours are given a pie. Then one asks for the plate back, for years. */
export function bringPie(game: Game, guest: Sim): void {
  const lot = game.lots[guest.visitor?.lot ?? -1];
  const [x, y] = lot?.doorIn ?? [guest.x, guest.y];
  const place = game.nearby.placeFor(lot?.id ?? guest.lot, x, y);
  if (!place) return;
  // Cleared only once a spot for the pie is found, so that a full room does not use the pie up.
  game.wagonCake = false;
  game.world.placeObject('platter', place[0], place[1], 0, { st: { recipe: 'pie', servings: 6, q: 4, t: game.t } });
  game.dirtyObjs();
  game.notify(`${guest.first} ${bySex(guest, 'принёс', 'принесла')} пирог с капустой. Тарелку просят вернуть.`, {
    icon: 'm_cake',
    force: true,
  });
}
