import { bySex } from '#lib/by-sex.ts';
import { BED_H, makeLook } from '../tables/looks.ts';
import { OBJECTS } from '../tables/objects.ts';
import { AGE_INFO } from '../tables/traits.ts';
import type { Options } from './action.ts';
import { AGES, ageIdx, dirAngle, isAdultish, TER } from './core.ts';
import type { Game } from './game.ts';
import { ltwOptions, pickTraits, randomSim, vacate } from './people.ts';
import type { Sim } from './sim.ts';
import { sheltered } from './weather.ts';
import { currentShift, skipWork } from './work.ts';
import type { Ob } from './world.ts';

export function tryForBaby(game: Game, a: Sim, b: Sim): boolean {
  const [mother, father] = a.gender === 'f' ? [a, b] : [b, a];
  if (mother.gender !== 'f' || mother.preg || a.age === 'elder' || b.age === 'elder') return false;
  if (!isAdultish(a.age) || !isAdultish(b.age)) return false;
  const isFertile = a.hasReward('fertility') || b.hasReward('fertility');
  if (!game.rng.chance(0.55 + (isFertile ? 0.3 : 0))) return false;
  mother.preg = { father: father.id, t: game.t, days: 0, labor: false, twins: game.rng.chance(isFertile ? 0.35 : 0.1) };
  if (game.isActive(a) || game.isActive(b)) game.sound('chime', mother);
  return true;
}

export const pregnancyDays = 3;

/** New people take after both parents. */
export function birth(game: Game, mother: Sim): void {
  const { preg } = mother;
  if (!preg) return;
  mother.preg = null;
  const father = game.dollhome.get(preg.father);
  const hh = game.hh(mother);
  for (let count = preg.twins ? 2 : 1; count > 0; count--) {
    const gender = game.rng.chance(0.5) ? 'm' : 'f';
    const from = (key: 'skin' | 'hairColor' | 'eyes') => (father && game.rng.chance(0.5) ? father : mother).look[key];
    const look = makeLook(game.rng, gender, 'baby', {
      skin: from('skin'),
      hairColor: from('hairColor'),
      eyes: from('eyes'),
    });
    const baby = randomSim(game.rng, { gender, age: 'baby', last: mother.last, look });
    baby.npc = mother.npc;
    game.addSim(baby, hh);
    baby.ageDays = 0;
    baby.parents = [mother.id, ...(father ? [father.id] : [])];
    Object.assign(baby, { x: mother.x, y: mother.y, lv: mother.lv, lot: mother.lot });
    baby.carriedBy = mother.id;
    if (mother.carry === null) mother.carry = baby.id;
    else baby.carriedBy = null;
    for (const parent of [mother, father]) {
      if (!parent) continue;
      parent.addMood('new_baby', game.t);
      game.bonds.of(parent, baby).flags.st_friend = true; // Nobody tells that they have made friends.
      game.bonds.add(parent, baby, 40);
      game.note(parent, { k: 'birth', who: baby.id });
    }
    game.notify(
      `${mother.first} и ${father?.first ?? 'её секрет'}: ${bySex(baby, 'у них мальчик', 'у них девочка')}! Глаза, говорят, в почтальона. Шутят.`,
      { sim: mother, icon: 'm_baby', kind: 'birth' },
    );
    if (game.isActive(mother)) {
      game.sound('chime', mother);
      game.hooks.dialog?.('name', baby);
    }
  }
  if (mother.carry !== null) {
    mother.prop = 'baby';
    releaseCarry(game, mother);
  }
}

export function putDown(game: Game, carrier: Sim): void {
  const carried = carrier.carry === null ? undefined : game.dollhome.get(carrier.carry);
  carrier.carry = null;
  carrier.prop = null;
  if (!carried) return;
  carried.carriedBy = null;
  const tile = game.world.nearestWalkable(carrier.x, carrier.y, 3, null, carrier.lv) ?? [
    Math.floor(carrier.x),
    Math.floor(carrier.y),
  ];
  game.putAt(carried, tile[0], tile[1], carrier.lv);
}

function releaseCarry(game: Game, sim: Sim): void {
  const carried = sim.carry === null ? undefined : game.dollhome.get(sim.carry);
  if (!carried) {
    sim.carry = null;
    sim.prop = null;
    return;
  }
  const crib = carried.isBaby
    ? game.nearby.thing(sim, (ob) => OBJECTS[ob.t]!.crib === true && ob.use.baby === undefined, 40)
    : null;
  if (crib) putInCrib(game, sim, carried, crib);
  else putDown(game, sim);
}

export function putInCrib(game: Game, carrier: Sim | null, baby: Sim, crib: Ob): void {
  if (carrier) {
    carrier.carry = null;
    carrier.prop = null;
  }
  game.agenda.hardStop(baby);
  const { x, y } = game.world.center(crib);
  Object.assign(baby, {
    x,
    y,
    lv: crib.lv,
    lot: crib.lot,
    face: dirAngle(crib.r),
    inCrib: crib.id,
    carriedBy: null,
    lieH: BED_H[crib.t] ?? 0.4,
    anim: 'lie',
  });
  crib.use.baby = baby.id;
  if (baby.isToddler) game.agenda.queue(baby, 'crib_sleep', crib);
}

export function leaveCrib(game: Game, baby: Sim): void {
  const crib = baby.inCrib === null ? undefined : game.world.objects.get(baby.inCrib);
  if (crib?.use.baby === baby.id) delete crib.use.baby;
  Object.assign(baby, { inCrib: null, lieH: 0, sleeping: false });
}

export function chatMeet(game: Game, sim: Sim): void {
  const strangers = [...game.dollhome.values()].filter(
    (other) =>
      other !== sim &&
      !other.dead &&
      !other.svc &&
      !other.isKid &&
      other.hh !== sim.hh &&
      !game.bonds.peek(sim, other)?.met,
  );
  if (strangers.length === 0) return;
  const other = game.pickLuck(strangers);
  game.bonds.meet(sim, other);
  game.bonds.add(sim, other, 10);
  game.notify(`${sim.first} познакомил${bySex(sim, 'ся', 'ась')} в чате с ${other.first} ${other.last}.`, {
    sim,
    icon: 'm_computer',
    minor: true,
  });
}

export function findBedFor(game: Game, a: Sim, b: Sim): Ob | null {
  let best: Ob | null = null;
  let least = Number.POSITIVE_INFINITY;
  for (const ob of game.world.eachInLot(a.lot)) {
    const def = OBJECTS[ob.t]!;
    if (
      def.bed === undefined ||
      !def.double ||
      def.crib ||
      Object.values(ob.use).some((id) => id !== a.id && id !== b.id)
    )
      continue;
    const away = Math.hypot(ob.x - a.x, ob.y - a.y);
    if (away < least) [best, least] = [ob, away];
  }
  return best;
}

export function marry(game: Game, a: Sim, b: Sim): void {
  const { flags } = game.bonds.of(a, b);
  delete flags.engaged;
  Object.assign(flags, { married: true, romance: true, steady: true });
  for (const [one, other] of [
    [a, b],
    [b, a],
  ] as const) {
    one.addMood('just_married', game.t);
    game.note(one, { k: 'married', who: other.id });
  }
  if (a.hh !== b.hh) {
    const [first, second] = game.isActive(a) ? [a, b] : [b, a];
    moveIn(game, second, first, true);
  }
  if (a.gender !== b.gender && a.hh === b.hh) {
    const [wife, husband] = a.gender === 'f' ? [a, b] : [b, a];
    wife.last = husband.last;
  }
  game.notify(`${a.first} и ${b.first} поженились! Горько!`, {
    sim: game.isActive(a) ? a : b,
    icon: 'm_ring',
    kind: 'wedding',
  });
  for (const one of [a, b]) game.fx('sparkle', one);
  if (game.isActive(a) || game.isActive(b)) game.sound('wedding', a);
}

export function divorce(game: Game, a: Sim, b: Sim): void {
  const { flags } = game.bonds.of(a, b);
  for (const flag of ['married', 'romance', 'steady', 'engaged', 'crush']) delete flags[flag];
  flags.ex = true;
  for (const one of [a, b]) one.addMood('divorced', game.t);
  game.notify(`${a.first} и ${b.first} развелись.`, { sim: game.isActive(a) ? a : b, icon: 'm_broken' });
}

/** One joins the other's house; when nobody grown-up stays behind, all come, with money. */
export function moveIn(game: Game, mover: Sim, other: Sim, marriage = false): void {
  const [from, to] = [game.hh(mover), game.hh(other)];
  if (!to || from === to) return;
  const rest = from ? game.members(from).filter((sim) => sim !== mover) : [];
  const children = rest.filter((sim) => sim.isKid && sim.parents.includes(mover.id));
  const leaves = [mover, ...(rest.some((sim) => sim.isGrown && !children.includes(sim)) ? children : rest)];
  for (const sim of leaves) {
    game.agenda.hardStop(sim);
    if (from) from.members = from.members.filter((id) => id !== sim.id);
    to.members.push(sim.id);
    Object.assign(sim, { hh: to.id, visitor: null, npc: other.npc });
    if (to.lot >= 0 && sim.lot !== to.lot) game.placeAtHome(sim, to);
  }
  if (from && from.members.length === 0) {
    to.funds += from.funds;
    vacate(game, from.lot);
    game.households.delete(from.id);
    if (game.activeHH === from.id) game.activeHH = to.id;
  }
  if (!marriage)
    game.notify(`${mover.first} теперь живёт с семьёй ${to.name}. Зубных щёток стало больше.`, {
      sim: mover,
      icon: 'm_house',
      force: game.isActive(other),
    });
}

export const canAct = (sim: Sim): boolean =>
  !sim.dead && !sim.hidden && sim.inside === null && sim.riding === null && !sim.passedOut && sim.carriedBy === null;

/** He is there, or should be. */
const isAtWork = (game: Game, sim: Sim): boolean =>
  sim.job?.inShift === true || (currentShift(game, sim)?.start ?? Number.POSITIVE_INFINITY) <= game.t;

export function inviteOver(game: Game, host: Sim, guest: Sim, kind: 'invited' | 'party' = 'invited'): boolean {
  const hh = game.hh(host);
  const lot = hh && game.lots[hh.lot];
  if (!lot) return false;
  const rel = game.bonds.peek(host, guest)?.v ?? 0;
  if (!canAct(guest) || guest.sleeping || isAtWork(game, guest) || game.rng.range(0, 100) >= 55 + 0.4 * rel) {
    game.notify(`${guest.first} не может прийти сегодня.`, { sim: host, icon: 'm_phone', minor: true });
    return false;
  }
  game.agenda.hardStop(guest);
  guest.visitor = { lot: lot.id, until: game.t + 300, waiting: false, [kind]: true };
  game.agenda.queue(guest, 'go_here', lot.doorIn ?? lot.entrance);
  game.notify(`${guest.first} принимает приглашение и скоро придёт.`, { sim: host, icon: 'm_house', minor: true });
  game.note(host, { k: 'invite', who: guest.id });
  return true;
}

export function sendHome(game: Game, sim: Sim): void {
  sim.visitor = null;
  for (const action of sim.queue) action.cancel();
  sim.queue = sim.queue.slice(0, 1);
  game.agenda.queue(sim, 'go_home', sim);
}

function startParty(game: Game, host: Sim): void {
  const hh = game.hh(host);
  if (!hh || hh.party) return;
  hh.party = { t: game.t, host: host.id };
  const known = [...game.dollhome.values()]
    .filter(
      (other) =>
        other.hh !== host.hh &&
        !other.isKid &&
        !other.svc &&
        canAct(other) &&
        (game.bonds.peek(host, other)?.met ?? false),
    )
    .sort((a, b) => game.bonds.of(host, b).v - game.bonds.of(host, a).v);
  let came = 0;
  for (const guest of known.slice(0, 14)) if (came < 7 && inviteOver(game, host, guest, 'party')) came++;
  game.notify(`Вечеринка! ${came ? 'Кто-то уже ищет вторую туфлю.' : 'Правда, никто пока не знает.'}`, {
    sim: host,
    icon: 'm_party',
  });
}

export function welcomeWagon(game: Game): void {
  const hh = game.active;
  const lot = hh && game.lots[hh.lot];
  if (!hh || !lot || hh.movedIn === undefined || hh.welcomed || game.t - hh.movedIn < 600) return;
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
    sim.visitor = { lot: lot.id, until: game.t + 240, waiting: true, wagon: true };
    game.agenda.queue(sim, 'go_here', door);
  }
  game.notify('Соседи идут знакомиться! Поприветствуйте их у двери, чтобы пригласить в дом.', {
    icon: 'm_house',
    force: true,
  });
  game.wagonCake = true;
}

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

export function partyCheck(game: Game): void {
  const hh = game.active;
  if (!hh?.party || game.t - hh.party.t < 300) return;
  const guests = [...game.dollhome.values()].filter((sim) => sim.visitor?.party && sim.lot === hh.lot && !sim.dead);
  const average = guests.length
    ? guests.reduce((sum, { needs }) => sum + (needs.fun + needs.social) / 2, 0) / guests.length
    : 0;
  const host = game.dollhome.get(hh.party.host);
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

// Fire.

export function startFire(game: Game, x: number, y: number, sim: Sim | null, lv = 0): void {
  if (game.fires.some((fire) => fire.x === x && fire.y === y && fire.lv === lv)) return;
  const lot = game.world.lotAt(x, y);
  const ob = game.world.placeObject('fire', x, y, 0, { lot, lv });
  game.fires.push({ x, y, lv, t: game.t, id: ob.id, lot, alarmed: false });
  if (sim) {
    sim.addMood('scared', game.t);
    game.agenda.hardStop(sim);
    game.agenda.queue(sim, 'panic', sim);
  }
  if (game.active && lot === game.active.lot && game.fires.filter((fire) => fire.lot === lot).length === 1) {
    game.notify('Пожар! Уведите своих подальше от огня.', { icon: 'm_fire', kind: 'fire', force: true });
    game.sound('fire_alarm');
  }
}

export function removeFire(game: Game, id: number): void {
  game.fires = game.fires.filter((fire) => fire.id !== id);
  if (game.world.objects.has(id)) game.world.removeObject(id);
  game.dirtyObjs();
}

/** It spreads to what burns, blackens it, frightens whoever is near, and dies down in the end. */
export function fireTick(game: Game, dt: number): void {
  const { world, luck } = game;
  for (const fire of [...game.fires]) {
    const age = game.t - fire.t;
    if (!fire.alarmed && age > 4) {
      fire.alarmed = true;
      // Where nobody plays, the neighbours have seen it first.
      const hasAlarm =
        fire.lot !== game.active?.lot ||
        world.objectsInLot(fire.lot, ({ t }) => OBJECTS[t]!.alarm === 'fire').length > 0;
      if (hasAlarm && !game.services.some((one) => one.kind === 'firefighter' && !one.done))
        game.services.push({ kind: 'firefighter', at: game.t + 8, lot: fire.lot });
      for (const sim of game.dollhome.values()) {
        if (
          sim.dead ||
          sim.lot !== fire.lot ||
          sim.lv !== fire.lv ||
          !sim.isThere ||
          sim.isBaby ||
          Math.hypot(sim.x - fire.x, sim.y - fire.y) > 9
        )
          continue;
        if (sim.queue.some(({ key, user }) => key === 'panic' || key === 'extinguish' || user)) continue;
        const fights = sim.isGrown && (sim.has('brave') || (!sim.has('coward') && game.chance(0.5)));
        const ob = world.objects.get(fire.id);
        game.agenda.queueFront(sim, fights && ob ? 'extinguish' : 'panic', fights && ob ? ob : sim);
      }
    }
    const wet = game.isRaining && !sheltered(game, fire.x, fire.y, fire.lv);
    if (age > 70 || (wet && luck() < 0.12 * dt) || (age > 25 && luck() < 0.012 * dt)) {
      removeFire(game, fire.id);
      if (!world.layer.ground[world.li(fire.x, fire.y, fire.lv)])
        world.placeObject('ash', fire.x, fire.y, 0, { lv: fire.lv, lot: fire.lot });
      continue;
    }
    if (game.fires.length < 14 && luck() < 0.035 * dt) {
      const [nx, ny] = [fire.x + Math.floor(luck() * 3) - 1, fire.y + Math.floor(luck() * 3) - 1];
      const burns = world.objAt(nx, ny, 'occ', fire.lv);
      if (world.lotAt(nx, ny) === fire.lot && burns && !OBJECTS[burns.t]!.build) startFire(game, nx, ny, null, fire.lv);
    }
    const ob = world.objAt(fire.x, fire.y, 'occ', fire.lv);
    if (ob && age > 12 && luck() < 0.05 * dt && !OBJECTS[ob.t]!.hidden && !OBJECTS[ob.t]!.build) {
      for (const sim of game.dollhome.values())
        if (sim.seatOf === ob.id || sim.queue.some(({ target }) => target === ob)) game.agenda.hardStop(sim);
      world.removeObject(ob.id);
      game.dirtyObjs();
      if (fire.lot === game.active?.lot)
        game.notify(`Сгорело: ${OBJECTS[ob.t]!.name}. Соседи говорят, оно и так не нравилось.`, {
          icon: 'm_fire',
          minor: true,
        });
    }
    for (const sim of game.dollhome.values()) {
      if (
        !sim.isThere ||
        sim.lv !== fire.lv ||
        sim.onFire ||
        sim.hasReward('fireproof') ||
        Math.hypot(sim.x - fire.x - 0.5, sim.y - fire.y - 0.5) > 0.8
      )
        continue;
      if (luck() < 0.12 * dt) setOnFire(game, sim);
    }
  }
}

export function setOnFire(game: Game, sim: Sim): void {
  if (sim.onFire || sim.hasReward('fireproof') || !sim.isGrown) return;
  sim.onFire = game.t;
  game.agenda.hardStop(sim);
  game.agenda.queue(sim, 'burn', sim);
  game.notify(`${sim.first} горит! Буквально. Воды!`, { sim, icon: 'm_fire' });
}

export function fireOut(game: Game, sim: Sim): void {
  if (game.fires.length === 0) {
    game.notify(`${sim.first} погасил${bySex(sim, '', 'а')} огонь. Пахнет ужином.`, {
      sim,
      icon: 'm_fire',
      minor: true,
    });
    game.note(sim, { k: 'fire_out' });
  }
}

// Growing up.

/** «Взрослый», «взрослая»; a child is a child. */
const ageWord = (sim: Sim): string => {
  const word = AGE_INFO[sim.age].name.toLowerCase();
  return bySex(sim, word, word.replace(/[оы]й$/, 'ая'));
};

export function growUp(game: Game, sim: Sim): void {
  const next = AGES[ageIdx(sim.age) + 1];
  if (!next) return;
  const before = sim.look;
  const wasCradled = sim.isBaby || sim.isToddler;
  sim.age = next;
  sim.ageLen = game.stageLength(next);
  sim.ageDays = 0;
  const fresh = makeLook(game.rng, sim.gender, next);
  const keepsHair = !wasCradled && next !== 'elder';
  sim.look = {
    ...fresh,
    skin: before.skin,
    eyes: before.eyes,
    hairColor: next === 'elder' ? fresh.hairColor : before.hairColor,
    hair: keepsHair ? before.hair : fresh.hair,
    nose: before.nose,
    mouth: before.mouth,
    jaw: before.jaw,
  };
  if (wasCradled) {
    if (sim.carriedBy === null) game.agenda.hardStop(sim);
    leaveCrib(game, sim);
    if (sim.carriedBy !== null) {
      const carrier = game.dollhome.get(sim.carriedBy);
      if (carrier) putDown(game, carrier);
    }
    if (!game.world.walkable(Math.floor(sim.x), Math.floor(sim.y), sim.lv)) game.rescue(sim);
    sim.anim = 'idle';
  }
  const slots = AGE_INFO[next].traits;
  if (sim.traits.length < slots) {
    if (game.isActive(sim) && game.hooks.dialog) game.hooks.dialog('trait', { sim, count: slots - sim.traits.length });
    else sim.traits = pickTraits(game.rng, next, slots, sim.traits);
  }
  if (next === 'teen' && !sim.ltw) {
    const opts = ltwOptions(sim.traits, game.rng);
    if (game.isActive(sim) && game.hooks.dialog) game.hooks.dialog('ltw', { sim, opts });
    else sim.ltw = opts[0]!;
  }
  if (next === 'child' || next === 'teen') sim.school ??= { perf: 10, grade: 'C', day: -1 };
  else sim.school = null;
  if (next === 'elder' && sim.job) {
    sim.flags.pension = 40 + sim.job.lvl * 12;
    sim.job = null;
  }
  sim.addMood('birthday', game.t);
  game.note(sim, { k: 'birthday', age: next });
  game.notify(`${sim.first}: день рождения! Теперь ${ageWord(sim)}. Свечей не считали, торт считали.`, {
    sim,
    icon: 'm_cake',
    kind: 'birthday',
  });
  if (game.isActive(sim)) game.fx('sparkle', sim), game.sound('birthday', sim);
}

// The phone.

export const phoneCalls: readonly { call: string; label: string; icon: string; grown?: boolean; job?: boolean }[] = [
  { call: 'invite', label: 'Позвать в гости', icon: 'm_house' },
  { call: 'party', label: 'Собрать вечеринку', icon: 'm_party', grown: true },
  { call: 'repair', label: 'Вызвать мастера', icon: 'sk_handiness', grown: true },
  { call: 'police', label: 'Вызвать полицию', icon: 'm_badge', grown: true },
  { call: 'fire', label: 'Вызвать пожарных', icon: 'm_fire' },
  { call: 'pizza', label: 'Заказать пиццу (§40)', icon: 'm_food' },
  { call: 'sick', label: 'Взять отгул', icon: 'm_briefcase', grown: true, job: true },
  { call: 'quit', label: 'Уволиться', icon: 'm_broken', grown: true, job: true },
];

export function phoneAction(game: Game, sim: Sim, opt: Options): void {
  const lot = game.hh(sim)?.lot ?? -1;
  const call = (kind: string, at = 25) => game.services.push({ kind, at: game.t + at, lot });
  const who = game.dollhome.get(Number(opt.who));
  switch (opt.call) {
    case 'invite':
      if (who) inviteOver(game, sim, who);
      break;
    case 'party':
      startParty(game, sim);
      break;
    case 'repair':
      call('repairman');
      game.notify('Мастер будет «в течение дня». Чайник поставьте.', { sim, icon: 'm_phone', minor: true });
      break;
    case 'police':
      call('police', 6);
      break;
    case 'fire':
      call('firefighter', 5);
      break;
    case 'pizza':
      if (game.spend(sim, 40, 'Пицца')) call('pizza', 20);
      else game.tip(sim, 'На пиццу не хватает');
      break;
    case 'sick':
      skipWork(game, sim);
      break;
    case 'quit':
      if (sim.job) {
        sim.job = null;
        game.notify(`${sim.first} хлопнул${bySex(sim, '', 'а')} дверью. По телефону, но слышали все.`, {
          sim,
          icon: 'm_briefcase',
        });
      }
      break;
  }
}
