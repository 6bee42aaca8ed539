/*
 * Carries out what the story does to the game: fights, gifts, moves of people and quest stages.
 * ACTIONS maps names to functions that take the game, the actor concerned and arguments as
 * strings. bindStory connects the rest, by starting the first quest, the bridge watch and the
 * talk, and by listening for takes, deaths, shots and quest changes. The parts meet through marks
 * left on actors and flags: spawnKey finds a group again, freed picks who is brought home, and
 * duel tells the shot listener that a fight has rules.
 */
import { siteToWorld } from '../land/sites.ts';
import type { Actor } from '../rules/actor.ts';
import { enterCombat } from '../rules/alarm.ts';
import { dismiss, findActor, recruit } from '../rules/companions.ts';
import { ahead, apart } from '../rules/core.ts';
import { addRep, CALM } from '../rules/factions.ts';
import { DEATHS, type Game } from '../rules/game.ts';
import { applyRadSickness } from '../rules/harm.ts';
import { setStage, stage } from '../rules/quests.ts';
import { passTime } from '../rules/step.ts';
import { banter } from './banter.ts';
import { chatter } from './chatter.ts';
import { INTERIORS } from './interiors.ts';

/** Everybody of one spawn; his house is opened when nobody has been there yet. */
function spawned(game: Game, key: string): Actor[] {
  // An actor is not in the game until his cell is loaded, so the interiors that spawn this key are
  // loaded first. The dead are left out below.
  for (const { id, spawns } of Object.values(INTERIORS))
    if (!game.cells.has(id) && spawns?.some(([, , name]) => name === key)) game.loadCell(id);
  return game.everybody().filter((one) => !one.dead && one.spawnKey === key);
}
/** Takes a thing out of every box that holds it: it has changed hands. */
function unshelve(game: Game, thing: string): void {
  // Goes through loaded cells only; the filter builds a new list for each box.
  for (const { objects } of game.cells.values())
    for (const object of objects) if (object.inv) object.inv = object.inv.filter(({ id }) => id !== thing);
}
/**
 * The stage of quest mq08 that belongs to each plan; the ending action looks it up by its
 * argument.
 */
export const ENDINGS: Readonly<Record<string, number>> = {
  komendatura: 100,
  sich: 101,
  coop: 102,
  planner: 103,
  table: 104,
};

/**
 * The one an action is about; undefined when the story itself calls it, as bindStory does with
 * callOff.
 */
interface Context {
  actor: Actor | undefined;
}
type Action = (game: Game, context: Context, args: readonly string[]) => unknown;

function cardFromChest(game: Game): void {
  // Cleared from the boxes before it is given, so that a second card cannot be found later.
  unshelve(game, 'perfokarta');
  if (!game.player.has('perfokarta')) game.player.give('perfokarta');
  game.msg('Перфокарта АСУ «Днепр» — получено.', 'item');
  setStage(game, 'mq04', 50);
}

/** Who lost his champion packs his trunk, and is not seen on the island again. */
function firmaLeaves(game: Game): void {
  const firma = findActor(game, 'firma');
  if (!firma || firma.dead) return;
  game.flags.firmaGone = true;
  // With a screen there is time to see him go; without one the wait is next to nothing.
  game.later(game.ui ? 6 : 0.1, () => {
    firma.hidden = true;
  });
}

// Found by the onDeathId that the duel action gives its foe.
DEATHS.nechuy = (game) => {
  game.player.give('trubka');
  game.msg('Есаул Нечуй повержен. Бог рассудил.', 'quest');
  cardFromChest(game);
  addRep(game, 'sich', 10, 0);
  firmaLeaves(game);
};

/** The three from the jail sit down at their own fire, for good. */
function bringHome(game: Game): void {
  for (const [at, one] of game
    .everybody()
    .filter(({ freed, dead }) => freed && !dead)
    .entries()) {
    // Places lie 2.5 apart, at 8, 10.5 and 13 for three people. If no walkable spot is found near,
    // the first place serves.
    const [x, z] = game.navOf(game.ext).nearest(...siteToWorld('sich', 8 + at * 2.5, 13)) ?? siteToWorld('sich', 8, 13);
    if (one.ai) Object.assign(one.ai, { follow: undefined, home: [x, z], wander: 2 });
    if (one.cell === 'ext' && apart(one, { x, z }) < 40) continue; // The rest they walk.
    // Leaves the old cell's list before joining the outdoor one, or he would stand in both.
    const from = game.cells.get(one.cell);
    if (from) from.actors = from.actors.filter((other) => other !== one);
    Object.assign(one, { x, z, y: game.ext.cw.groundAt(x, z, 200), cell: 'ext', vx: 0, vz: 0 });
    // The old path and goal belong to the place he has left.
    if (one.ai) Object.assign(one.ai, { path: undefined, goal: undefined });
    game.ext.actors.push(one);
  }
}

/**
 * Who comes out in each arena round; round 1 is the first list.
 */
const rounds: readonly (readonly string[])[] = [
  ['broiler', 'broiler', 'broiler', 'rooster'],
  ['medvedka', 'medvedka'],
  ['udarnik'],
];

export const ACTIONS: Readonly<Record<string, Action>> = {
  chargen(game) {
    game.later(0.15, () => {
      const done = () => {
        game.flags.chargenDone = true;
        setStage(game, 'mq01', 20);
      };
      // Without a screen there is no form to fill in, so the quest moves on at once. Otherwise it
      // waits for the form to close, and then the doctor speaks.
      if (!game.ui) return done();
      game.ui.openChargen(() => {
        done();
        const doctor = findActor(game, 'doctor');
        if (doctor) game.ui?.startDialogue(doctor);
      });
    });
    return 'end';
  },
  cardFromChest,
  /** Nobody fights hungry on the island, nor with bare hands. */
  kulesh({ player }) {
    // Uses a sabre the player already carries and gives one only if he has none.
    const sabre = player.inv.find(({ id }) => id === 'sabre') ?? player.give('sabre', 1, 0.7);
    player.equip.weapon = sabre;
    player.holstered = false;
    player.heal(player.hpMax);
    player.addEffect('kulesh', { dt: 16, melee: 20 }, 240);
  },
  duel(game) {
    const { player } = game;
    const [dx, dz] = ahead(player.yaw);
    const foe = game.spawn('sichGuard', player.x + dx * 4, player.z + dz * 4, {
      id: 'nechuy',
      name: 'Есаул Нечуй',
      faction: 'coop',
      weapon: 'sabre',
      hostile: true,
      level: 7,
      hp: 150,
      spawnKey: 'duel',
      onDeathId: 'nechuy',
    });
    // This mark is what lets the shot listener in bindStory shame a player who fires during the
    // duel.
    foe.duel = true;
    enterCombat(game, foe, player);
    setStage(game, 'mq04', 40);
    game.msg('Поединок по закону Сечи! Только холодное оружие — казаки смотрят.', 'warn');
    return 'end';
  },
  firmaLeaves,
  /** The gang has been talked out of it, and goes home. */
  callOff(game) {
    // The gang is gathered first, because the loop clears the spawnKey by which it is found. Once
    // cleared, later searches for the raid pass these people by.
    const gang = spawned(game, 'raid');
    const home = siteToWorld('vozn', -150, -90);
    for (const one of gang) {
      Object.assign(one, { hostile: false, combat: false, provoked: false, faction: CALM, spawnKey: undefined });
      if (one.ai) Object.assign(one.ai, { state: 'idle', target: undefined, alerted: false, home, wander: 2 });
    }
    game.later(game.ui ? 25 : 0.1, () => {
      for (const one of gang) one.hidden = true;
    });
  },
  // Unlike callOff, this leaves them where they are and keeps their spawnKey, so wake or hide can
  // still find them.
  calm(game, _context, [key = '']) {
    for (const one of spawned(game, key)) {
      Object.assign(one, { faction: CALM, hostile: false, provoked: false, combat: false });
      if (one.ai) Object.assign(one.ai, { state: 'idle', target: undefined, alerted: false });
    }
  },
  wake(game, _context, [key = '']) {
    for (const one of spawned(game, key)) {
      one.hostile = true;
      enterCombat(game, one, game.player);
    }
  },
  hide(game, _context, [key = '']) {
    for (const one of spawned(game, key)) one.hidden = true;
  },
  /** Both gates send out whom they have, and the bridge settles it. */
  brawl(game) {
    // spawn is given no cell, so the outdoors is made the current one for the moment. The finally
    // puts the player's cell back even if a spawn throws.
    const before = game.cell;
    game.cell = game.ext;
    try {
      for (let i = 0; i < 2; i++) {
        const x = -60 - i * 4;
        game.spawn('guard', ...siteToWorld('most', x, 9 + i), { id: `brawl_a${i}`, wander: 3 });
        game.spawn('sichGuard', ...siteToWorld('most', x - 16, 10 - i), { id: `brawl_b${i}`, wander: 3 });
      }
    } finally {
      game.cell = before;
    }
    game.msg('На мосту сошлись обе кассы.', 'warn');
  },
  lend(game) {
    findActor(game, 'sofya');
    unshelve(game, 'proekt');
    if (!game.player.has('proekt')) game.player.give('proekt');
    // Sent by hand, and also when the player already had the thing, so that listeners hear of it
    // either way.
    game.ev.emit('take', { id: 'proekt', n: 1 });
  },
  clearsafe: (game) => unshelve(game, 'kniga_ucheta'),
  plannerPass(game) {
    game.flags.plannerPass = true;
    game.msg('Пропуск «Свой»: роботы больше не спрашивают.', 'item');
  },
  pass: (game, _context, [minutes = '60']) => passTime(game, Number(minutes), false),
  // Adds to what is still to be healed, so two helpings count together.
  healOver({ player }, _context, [n = '20']) {
    player.healOver += Number(n);
  },
  radOver({ player }, _context, [n = '20']) {
    player.radOver += Number(n);
  },
  /** Punches the last card: the town goes on by it. */
  ending(game, _context, [plan = 'planner']) {
    game.player.take('perfokarta');
    game.flags.ending = plan;
    setStage(game, 'mq08', ENDINGS[plan]!);
    game.tell(`end_${plan}`);
    game.ev.emit('ending', { id: plan });
    return 'end';
  },
  freePrisoners(game) {
    for (const cell of game.cells.values()) {
      for (const object of cell.objects) {
        if (!object.id.startsWith('kpz')) continue;
        // Opening a door takes several marks: the flag records it as unlocked, open shows it, the
        // disabled solid lets bodies through, and forget drops what the grid knew of that spot.
        game.flags[`unlocked_${object.id}`] = true;
        object.open = 1;
        if (object.solidRef) object.solidRef.disabled = true;
        game.navOf(cell).forget(object.x, object.z);
      }
      for (const actor of cell.actors) {
        if (actor.spawnKey !== 'prisoner') continue;
        if (actor.ai) Object.assign(actor.ai, { wander: 0, follow: game.player });
        // bringHome later picks its people by this mark.
        actor.freed = true;
      }
    }
    // Moves on from stage 10 alone, so opening the doors at another point does not disturb the
    // quest.
    if (stage(game, 'mq06s') === 10) setStage(game, 'mq06s', 20);
  },
  arena(game, _context, [round = '1']) {
    const { player, cell } = game;
    const { x, z } = cell.marks.B ?? { x: 12.5, z: 11.5 };
    Object.assign(player, { x: x - 3, z: z + 2, y: cell.cw.groundAt(x - 3, z + 2, 3), vx: 0, vz: 0 });
    for (const [i, kind] of (rounds[Number(round) - 1] ?? []).entries()) {
      // Foes stand in two columns, 1.5 apart, with rows one unit deep: the third stands behind the
      // first. A round that is not listed brings nobody.
      const one = game.spawn(kind, x + 2 + (i % 2) * 1.5, z - 2 - Math.floor(i / 2), {
        id: `arena${round}_${i}`,
        spawnKey: `arena${round}`,
        wander: 2,
        hostile: true,
      });
      if (one.ai) one.ai.alerted = true;
    }
    game.flags.arenaRound = Number(round);
    game.msg('Бой начался! Публика ревёт.', 'warn');
    return 'end';
  },
  raid(game) {
    setStage(game, 'mq02', 15);
    const before = game.cell;
    game.cell = game.ext;
    try {
      for (let i = 0; i < 5; i++) {
        const [x, z] = siteToWorld('vozn', -52 - (i % 2) * 3, -74 - 3 * i);
        const one = game.spawn('shpana', x, z, { id: `raid_${i}`, hostile: true, spawnKey: 'raid', wander: 4 });
        // Their home is set to the middle of the village and not to where they appear, which draws
        // them towards it.
        if (one.ai) Object.assign(one.ai, { alerted: true, home: siteToWorld('vozn', 0, 0) });
      }
    } finally {
      game.cell = before;
    }
    game.msg('Шпана идёт на Вознесенку!', 'warn');
  },
  heal({ player }) {
    player.hp = player.hpMax;
    player.healLimbs(true);
    // Radiation is lowered to 40 at most and not wiped out; the sickness is then worked out again
    // from the new value.
    player.rads = Math.min(player.rads, 40);
    applyRadSickness(player);
  },
  recruit(game, { actor }) {
    if (actor) recruit(game, actor);
  },
  dismiss(game, { actor }) {
    if (actor) dismiss(game, actor);
  },
  wait(game, { actor }) {
    if (!actor?.ai) return;
    // A switch: the same action tells a companion to stay and to come along again.
    actor.ai.wait = !actor.ai.wait;
    const place = game.cell.exterior ? game.nearestLocation() : game.cell.name;
    game.msg(actor.ai.wait ? `${actor.name} ждёт здесь${place ? `: ${place}` : ''}.` : `${actor.name} снова с вами.`);
  },
  hostile(game, { actor }) {
    if (!actor) return;
    actor.hostile = true;
    enterCombat(game, actor, game.player);
    return 'end';
  },
};

/** Nobody gets past the first gate without a form, but by night, on soft feet, or through the river. */
function watchBridge(game: Game): void {
  const { player, cell, quests, time } = game;
  // Books the next look before anything else, so the early returns below do not end the watch.
  game.later(0.4, () => watchBridge(game));
  // A speed above -0.3 along x lets the player be, so standing still or walking back is not
  // stopped.
  if (!cell.exterior || player.has('spravka') || quests.mq03?.done || player.swim || player.vx > -0.3) return;
  const [gx, gz] = siteToWorld('most', -14, 1);
  if (Math.abs(player.x - gx) > 9 || Math.abs(player.z - gz) > 9 || player.y < 0.5) return;
  const hour = (time % 1440) / 60;
  // Sneaking helps after 21 and before 5. Time counts on over the days: minute 1500 is 1 o'clock
  // of the second day.
  if (player.sneak && (hour > 21 || hour < 5)) return;
  const [x, z] = siteToWorld('most', 9, 2);
  Object.assign(player, { x, z, vx: 0, vz: 0, y: cell.cw.groundAt(x, z, 100) });
  game.msg('Дозорный взял вас за рукав и отвёл обратно. «Справка 14-б! Нет? Тогда любуйтесь отсюда».', 'warn');
}

/** What the story makes of things that happen by themselves. */
export function bindStory(game: Game): void {
  // True for a new game; one that already has the quest keeps its stage.
  if (!game.quests.mq01) {
    setStage(game, 'mq01', 10);
    game.tracked = 'mq01';
  }
  watchBridge(game);
  banter(game);
  chatter(game);
  game.ev.on('take', ({ id }) => {
    // The stage is checked first, so picking the card up again cannot set the quest back.
    if (id === 'perfokarta' && stage(game, 'mq04') < 50) setStage(game, 'mq04', 50);
    if (id === 'kniga_ucheta' && stage(game, 'mq06c') < 20) setStage(game, 'mq06c', 20);
  });
  // Boys are brave while all of them stand.
  game.ev.on('death', ({ a }) => {
    // Needs at least three counted kills and a survivor to call out. As callOff clears the keys,
    // the next death finds nobody left and the call is not repeated.
    if (a?.spawnKey !== 'raid' || Number(game.flags.kills_raid ?? 0) < 3) return;
    const [last] = spawned(game, 'raid');
    if (!last) return;
    game.ev.emit('bark', { a: last, text: 'Пацаны, домой! Мама звала! Всех!' });
    ACTIONS.callOff!(game, { actor: undefined }, []);
  });
  game.ev.on('shot', ({ a }) => {
    const foe = a?.isPlayer && game.cell.actors.find(({ duel, dead }) => duel && !dead);
    // The flag makes the shame and the loss of standing happen once a game, however many shots
    // follow.
    if (!foe || game.flags.duelShame) return;
    game.flags.duelShame = true;
    game.msg('Казаки сплюнули. Поединок у них без пороха.', 'warn');
    addRep(game, 'sich', 0, 8);
  });
  // A game that begins with the quest already done gets no quest event, so the three are settled
  // here.
  if (game.quests.mq06s?.done) bringHome(game);
  game.ev.on('quest', ({ id, n }) => {
    if (id === 'mq06s' && n === 30) bringHome(game);
    const vasya = id === 'mq06k' && n === 10 && findActor(game, 'vasya');
    if (!vasya || vasya.dead || vasya.cell !== 'ext') return;
    const [x, z] = siteToWorld('vokzal', 22, -8);
    // Sets him down at the station and moves his home there too; with the old one his wandering
    // would still centre on the former place.
    Object.assign(vasya, { x, z, y: game.ext.cw.groundAt(x, z, 200), homeAt: [x, z] });
    if (vasya.ai) Object.assign(vasya.ai, { home: [x, z], path: undefined, goal: undefined });
  });
}
