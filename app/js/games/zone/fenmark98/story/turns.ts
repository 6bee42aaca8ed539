/*
 * Drives the plot: it sets up the things in the world that can be used, answers the game's hooks,
 * and lets earlier deeds come back later. State lives in the game's flags and quests, and nearly
 * every step first asks a flag whether it has already happened. `initStory` must run once the
 * world's places exist; from then on, using a place runs its `act`, while deaths, sales,
 * provocations and ends of emissions arrive through the hooks. On each tick the hook moves the
 * figures, and every sixtieth tick it also looks for delayed consequences and for quests whose
 * conditions have been met meanwhile.
 */
import type { Actor } from '../records.ts';
import { changeRelation, spawnActor } from '../rules/actors.ts';
import { addItem, hasItem, makeItem, removeItem } from '../rules/bag.ts';
import { away } from '../rules/clock.ts';
import { scheduleEmission, startEmission } from '../rules/emission.ts';
import type { Game } from '../rules/game.ts';
import { fireOf, markerOf } from '../rules/markers.ts';
import type { Place } from '../rules/usables.ts';
import { endOf } from './ends.ts';
import { initFigures, updateFigures } from './figures.ts';
import { pages } from './pages.ts';
import { initWonders } from './wonders.ts';

/** What stands somewhere in the world, by marker, or else by the place it belongs to. */
function pointOf(game: Game, marker: string, place: string): { x: number; y: number; z: number } {
  const { world } = game;
  // Falls back step by step: the marker, the fire of the place, then walkable ground within 30 of
  // the place's middle, and last the bare middle itself. An unknown place name ends up at `start`
  // instead of throwing.
  const spot = markerOf(world, marker) ?? fireOf(world, place);
  if (spot) return spot;
  const anchor = world.places[place] ?? world.places.start!;
  const [x, y] = world.nearestWalkable(anchor.x, anchor.y, 30) ?? [anchor.x, anchor.y];
  return { x, y, z: world.heightAt(x, y) };
}

/**
 * Colours of messages: `warn` when something is refused, `good` when something has been gained.
 */
const warn = '#e0a060';
const good = '#a0e0ff';

// ── What comes later ──

/** So many minutes of the game's clock from now on, if nothing has come between. */
export const later = (game: Game, name: keyof typeof CONSEQUENCES, minutes: number): void =>
  game.setFlag(`due_${name}`, game.time + minutes);

/**
 * Each key is also the tail of a flag, `due_<key>`, holding the time at which the entry falls due.
 * `later` accepts only these keys, and calling it again for the same key replaces the earlier
 * time. Renaming a key would orphan times already set under the old name.
 */
const CONSEQUENCES = {
  // Bought: the money has to go somewhere.
  bought(game: Game) {
    game.setFlag('prices_up');
    game.news(
      'Лукич',
      'Грамлет патроны берёт, по всей реке, ящиками. Говорят, деньги у него завелись. Я цену поднял, милый, не серчай. И ставни проверь.',
      true,
    );
  },
  // Earned: the parcel does what it was made for.
  jammed(game: Game) {
    game.setFlag('jammed');
    game.news(
      'Кремень',
      'Слышите меня? Кто слышит? Глушат. С кранов бьёт. Сирену дам, когда сам небо увижу, это полминуты. Далеко от крыши не ходите. Никто.',
      true,
    );
  },
  dummy(game: Game) {
    game.news(
      'Финик',
      'Дядь, ящик-то мёртвый! Наёмник приходил проверять, крутил, слушал. Ушёл белый. Султан думает, это мы его подставили. Ты беги лучше.',
      true,
    );
    // The same raid that follows when the player kills `sultan`.
    banditRevenge(game);
  },
  // Stolen: he hunts whoever took it.
  theft(game: Game) {
    game.news('Пауза', 'Ящика нет. Он взял след. Беги.', true);
    changeRelation(game, 'merc', -100);
    game.setFlag('hunted');
    const guard = game.person('tikhy');
    // The news, the lost standing and the `hunted` flag come before this return, so the hunt is on
    // even if the guard is dead or absent. Only his move to the fire is skipped.
    if (!guard || guard.dead) return;
    // He is thrown out, and sits at the fire of the ship from now on.
    Object.assign(guard, { faction: 'loner', stationGuard: false, angry: false, weapon: null });
    const fire = pointOf(game, 'camp_tavrovsk', 'tavrovsk');
    // Seats him a little to the side of the fire, on walkable ground within 8 of that spot, or at
    // the fire itself if there is none.
    const [x, y] = game.world.nearestWalkable(fire.x + 2.4, fire.y - 1.5, 8) ?? [fire.x, fire.y];
    Object.assign(guard, {
      x,
      y,
      z: game.world.groundAt(x, y, fire.z + 0.5).h,
      static: true,
      sit: 'sit',
      immortal: true,
      goal: null,
      person: 'tikhy',
    });
    // His home moves with him. The yaw is the direction from his seat to the fire, so he faces it.
    guard.home = { x, y, z: guard.z, yaw: Math.atan2(fire.y - y, fire.x - x), r: 2 };
    game.setFlag('tikhy_out');
  },
} as const;

function callConsequences(game: Game): void {
  for (const name of Object.keys(CONSEQUENCES) as (keyof typeof CONSEQUENCES)[]) {
    const due = game.flag(`due_${name}`);
    // Zero means nothing is due. A theft at time 1000 is set for 1000 + 540 = 1540 and runs at the
    // first check that finds the clock at 1540 or past it.
    if (!due || game.time < due) continue;
    // Cleared before the call, so the entry runs once, and an entry that set its own time again
    // would not have it wiped out afterwards.
    game.setFlag(`due_${name}`, 0);
    CONSEQUENCES[name](game);
  }
}

// ── Scripted events ──

export function spawnQuillanCase(game: Game): void {
  // Callers may ask repeatedly: the flag is set at once, so there is one case and one pack of
  // dogs.
  if (game.flag('case_spawned')) return;
  game.setFlag('case_spawned');
  const spot = pointOf(game, 'stoyanka_case', 'stoyanka');
  game.spawnGroundItem('quillan_case', spot.x, spot.y, 1, {}, spot.z);
  const camp = game.world.places.stoyanka!;
  for (let k = 0; k < 3; k++) {
    const at = game.world.nearestWalkable(camp.x + 26 + 2 * k, camp.y - 14, 10);
    // A dog without walkable ground within 10 of its spot is left out, so there may be fewer than
    // three.
    if (at) spawnActor(game, 'dog', ...at, { homeR: 16 });
  }
}

/**
 * Turns the living bandits hostile, except the immortal ones, and sends three more towards the
 * door at the cranes. No flag limits it: each call adds three men, so the callers decide how often
 * it happens.
 */
export function banditRevenge(game: Game): void {
  for (const actor of game.actors) if (actor.faction === 'bandit' && !actor.dead && !actor.immortal) actor.angry = true;
  const cranes = game.world.places.cranes!;
  const door = pointOf(game, 'outside_door', 'cranes');
  for (const [k, name] of ['Косой', 'Штырь', 'Хмурый'].entries()) {
    const [x, y] = [cranes.x + 22 + 3 * k, cranes.y + 10];
    // Unlike the dogs, these men appear in any case: without walkable ground nearby the raw point
    // is used.
    const at = game.world.nearestWalkable(x, y, 10) ?? [x, y];
    spawnActor(game, 'bandit', ...at, { name, extra: { angry: true, goal: { x: door.x, y: door.y } } });
  }
}

/**
 * May come before or after the quest `kitehawk3` is given. If the quest is known it is completed
 * here; if it is given later, the flag `kitehawk3_done` lets `every` close it through SETTLED. The
 * search for the recorder starts only while the crate is still full.
 */
export function onLooterPda(game: Game): void {
  if (game.flag('knows_grumlet')) return;
  game.setFlag('knows_grumlet');
  game.emit({ type: 'story', title: 'КПК мародёра', pages: pages.looterPda });
  if (game.quests.has('kitehawk3')) game.completeQuest('kitehawk3');
  game.setFlag('kitehawk3_done');
  if (!game.flag('crate_empty')) game.startQuest('recorder');
}

export function finalEmission(game: Game): void {
  startEmission(game, true);
  // `onEmissionEnd` reads this mark to tell the last storm from an ordinary one, and only then
  // starts the quest `home`.
  game.emission.final = true; // One that runs already becomes the last.
  game.startQuest('last_storm');
}

/** A guard of the station who is awake, near, and has him before his eyes. */
const witness = (game: Game): Actor | undefined => {
  // Only whether somebody is found matters, not who. A guard asleep, dead or more than 22 away
  // does not count, nor does one whose view is blocked between his eyes at 1.6 and the player's
  // body at 1.2 above their feet.
  const { player, world } = game;
  return game.actors.find(
    (a) =>
      a.stationGuard &&
      !a.dead &&
      a.sit !== 'sleep' &&
      away(a, player) <= 22 &&
      world.lineOfSight(a.x, a.y, a.z + 1.6, player.x, player.y, player.z + 1.2),
  );
};

function openCrate(game: Game): void {
  game.setFlag('crate_empty');
  addItem(game, 'blackbox');
  game.startQuest('report');
  // With the job or the purchase behind him the player may open the crate before the guards' eyes,
  // so no witness is sought. He then takes the unnoticed branch as well, but no theft is set to
  // follow.
  const isMine = game.flag('box_job') || game.flag('box_bought');
  const guard = isMine ? undefined : witness(game);
  if (!guard) {
    game.setFlag('box_stolen');
    game.msg('Самописец у вас. Никто не заметил.', good);
    if (!isMine) later(game, 'theft', 9 * 60);
  } else {
    game.msg('Наёмник: «Крыса! Он ящик тащит! Огонь!»', '#ff8060');
    changeRelation(game, 'merc', -100);
    game.setFlag('box_robbed');
    // One witness is enough to rouse every living guard of the station, sleepers included. They
    // must stop being static and sitting as well as turn angry.
    for (const actor of game.actors)
      if (actor.stationGuard && !actor.dead)
        Object.assign(actor, { angry: true, static: false, sit: null, target: 'player' });
  }
  // If the quest has not been given yet, the flag `crate_empty` lets `every` complete it once it
  // is active.
  if (game.quests.has('recorder')) game.completeQuest('recorder');
  if (game.flag('parcel_done')) game.completeQuest('parcel');
}

/** Whoever kills the man who was to have the parcel must find another way to the recorder. */
function loseParcel(game: Game): void {
  // Does nothing once the parcel is delivered, so the death of its receiver afterwards cannot fail
  // the quest.
  if (!game.isActive('parcel') || game.flag('parcel_done')) return;
  removeItem(game, 'grumlet_parcel');
  game.quests.set('parcel', 'failed');
  game.news('КПК', 'Посылку отдавать некому. В ящике ещё постучало и перестало.', true);
}

function inspectSecond(game: Game): void {
  game.setFlag('kitehawk2_done');
  game.startQuest('crews');
  game.setFlag('backs', 30);
  addItem(game, 'kitehawk2_log');
  game.emit({ type: 'story', title: 'Бортовой журнал «Кречет-2»', pages: pages.kitehawk2 });
  game.news(
    'Коврин',
    '«Кречет-2» посадила аномалия, которой нет на картах. Журнал бортинженера у меня. Экипаж ушёл пешком. Одно место в машине пустовало с самого вылета.',
    true,
  );
  game.msg('На краю поля, спинами к вам, идут трое.', '#c8d8e8');
  game.completeQuest('kitehawk2');
  game.startQuest('kitehawk3');
  game.startQuest('kitehawk5');
  // Sets the first emission only if none has been set this way before; the rest of the inspection
  // has already been done by now.
  if (game.flag('first_emission')) return;
  game.setFlag('first_emission');
  scheduleEmission(game, 40);
}

function transmit(game: Game) {
  // The three conditions are checked before anything is taken, so a refused attempt costs no
  // battery. The recorder counts either in the bag or already decoded.
  if (!hasItem(game, 'accum')) return game.msg('Передатчик мёртв. Нужен аккумулятор.', warn);
  if (!hasItem(game, 'blackbox') && !game.flag('box_decoded'))
    return game.msg('Докладывать пока нечего: нужен самописец «Кречет-3».', warn);
  if (!game.flag('kitehawk2_done')) return game.msg('Сначала нужно осмотреть «Кречет-2».', warn);
  removeItem(game, 'accum');
  game.setFlag('transmitted');
  game.completeQuest('report');
  game.emit({ type: 'story', title: 'Связь с Центром', pages: pages.report(game), after: 'final_emission' });
  finalEmission(game);
  // `hunted` is set only when the theft falls due. Whoever took the crate unseen and transmits
  // before those 540 minutes are over meets nobody here.
  if (!game.flag('hunted') && !game.flag('box_robbed')) return;
  // Whoever was robbed has heard the transmitter, too.
  const mast = pointOf(game, 'transmitter', 'mast');
  for (let one = 0; one < 3; one++) {
    const at = game.world.nearestWalkable(mast.x - 34 + one * 3, mast.y - 30, 14);
    if (at)
      spawnActor(game, 'merc', ...at, {
        extra: { angry: true, target: 'player', lastSeen: { x: mast.x, y: mast.y, t: game.realTime + 30 }, alert: 1 },
      });
  }
}

export function finish(game: Game, way: 'flown' | 'sailed' | 'stayed'): void {
  // The first ending wins. Both flags are set and `home` is completed before `endOf` puts the
  // ending together.
  if (game.flag('ended')) return;
  game.setFlag('ended');
  game.setFlag(`end_${way}`);
  game.completeQuest('home');
  game.emit({ type: 'end', ...endOf(game, way) });
}

// ── Who listens ──

const anger: Partial<Record<Actor['faction'], number>> = {
  merc: -35,
  bandit: -20,
  military: -60,
  loner: -25,
  blightrun: -25,
};

/** Errands that may be given after their end, or come to it by another way. */
const SETTLED = [
  ['recorder', 'crate_empty'],
  ['kitehawk3', 'kitehawk3_done'],
] as const;

function every(game: Game): void {
  // Counts ticks, not time: everything below runs on one tick in sixty, which the frog count
  // relies on.
  if (game.tickN % 60 !== 0) return;
  callConsequences(game);
  for (const [id, flag] of SETTLED) if (game.isActive(id) && game.flag(flag)) game.completeQuest(id);
  // The three flags may be set in any order; the quest closes at the next check after the last of
  // them, with 2500 money and 2 reputation.
  if (game.isActive('crews') && ['crew2', 'crew3', 'crew5'].every((crew) => game.flag(crew))) {
    game.completeQuest('crews', 2500, 2);
    game.news(
      'Коврин',
      'Нашёл всех, кого можно найти. Трое живых, одна могила под рябиной. Двое ушли вечерним поездом. Одному до сих пор держат горячее какао. Что из этого говорить в Центр, решу на мачте.',
      true,
    );
  }
  const { player, world } = game;
  // Frogs are shy: half a minute without a step, in the dark.
  if (!game.isActive('frogs') || hasItem(game, 'frog_tape')) return;
  const pond = world.places.pond!;
  const isQuiet = away(pond, player) < 26 && Math.hypot(player.vx, player.vy) < 0.2 && game.daylight() < 0.35;
  // Counts quiet checks in a row. A step, a distance of 26 or more, or daylight from 0.35 up sets
  // it back to 0, and the whole count of 30 checks, or 1800 ticks, begins anew.
  game.setFlag('frog_time', isQuiet ? game.flag('frog_time') + 1 : 0);
  if (isQuiet && game.flag('frog_time') === 3) game.msg('Первая подала голос. Не шевелитесь.');
  if (game.flag('frog_time') < 30) return;
  // Having the tape stops the counting at the return above. The quest itself stays active.
  addItem(game, 'frog_tape');
  game.msg('Хор записан. Плёнка крутится дольше, чем вы стояли.', good);
}

/**
 * Reads the flags at each call, so a place stops being offered as soon as its `act` has set the
 * flag.
 */
const once =
  (flag: string) =>
  ({ flags }: Game) =>
    !flags[flag];

/** What one can lay a hand on, from three metres away unless it is larger. */
const places: readonly (Omit<Place, 'x' | 'y' | 'z' | 'r'> & { marker: string; place: string; r?: number })[] = [
  {
    id: 'kitehawk2',
    label: 'Осмотреть «Кречет-2»',
    marker: 'wreck_kitehawk2',
    place: 'kitehawk2',
    r: 4,
    when: once('kitehawk2_done'),
    act: inspectSecond,
  },
  {
    id: 'kitehawk3',
    label: 'Осмотреть «Кречет-3»',
    marker: 'wreck_kitehawk3',
    place: 'kitehawk3',
    r: 4,
    when: once('kitehawk3_seen'),
    act: (g) => {
      g.setFlag('kitehawk3_seen');
      g.startQuest('kitehawk3');
      g.emit({ type: 'story', title: '«Кречет-3» на склоне', pages: pages.kitehawk3 });
    },
  },
  {
    id: 'kitehawk5',
    label: 'Осмотреть «Кречет-5»',
    marker: 'wreck_kitehawk5',
    place: 'kitehawk5',
    r: 4,
    when: once('kitehawk5_seen'),
    act: (g) => {
      g.setFlag('kitehawk5_seen');
      g.emit({ type: 'story', title: '«Кречет-5» в Топи', pages: pages.kitehawk5 });
      g.news(
        'Коврин',
        '«Кречет-5»: проводка сгорела, экипажа нет, дверь заложена снаружи щепкой. Карта в планшете 1984 года, по ней здесь сухой луг.',
      );
      addItem(g, 'ammo_5.45', 30);
      addItem(g, 'thermos');
      g.startQuest('thermos');
      g.completeQuest('kitehawk5');
    },
  },
  {
    id: 'kitehawk4',
    label: 'Постучать в кабину',
    marker: 'wreck_kitehawk4',
    place: 'kitehawk4',
    r: 4,
    // Exactly the reverse of the condition for `board`, which shares this marker. Knocking and
    // boarding are therefore never offered together.
    when: (g) => !g.isActive('home'),
    act: (g) => {
      if (!g.flag('knocked')) {
        g.setFlag('knocked');
        g.sound2d('knock');
        g.msg('Свет в кабине погас. Вы стояли и слушали своё сердце. Свет зажёгся.');
      } else g.msg('Изнутри постучали. Столько же раз, с той же силой.');
      // Separate from the knocking: the photograph is taken on any knock while `photo` is active
      // and no plate is in the bag, be it the first or a later one.
      if (!g.isActive('photo') || hasItem(g, 'photo_plate')) return;
      addItem(g, 'photo_plate');
      g.sound2d('shutter');
      g.msg('Снято. Вспышек было две. Вторая изнутри.', good);
    },
  },
  {
    id: 'board',
    label: 'Сесть в «Кречет-4»',
    marker: 'wreck_kitehawk4',
    place: 'kitehawk4',
    r: 4,
    when: (g) => g.isActive('home'),
    act: (g) => finish(g, 'flown'),
  },
  {
    id: 'crate',
    label: 'Открыть ящик с самописцем',
    marker: 'crate_blackbox',
    place: 'station',
    when: once('crate_empty'),
    act: openCrate,
  },
  {
    id: 'transmitter',
    label: 'Включить передатчик',
    marker: 'transmitter',
    place: 'mast',
    when: once('transmitted'),
    act: transmit,
  },
  {
    id: 'valve',
    label: 'Повернуть вентиль вправо',
    marker: 'valve',
    place: 'pumphouse',
    when: (g) => hasItem(g, 'pump_key'),
    act: (g) => {
      // Using up the key also withdraws the action, since `when` asks for it. The bell and its
      // tongue work the same way.
      removeItem(g, 'pump_key');
      g.setFlag('pump_turned');
      g.sound2d('pump');
      g.msg('Под полом вздохнуло. Вода пошла вниз, долго, с бульканьем.', good);
    },
  },
  {
    id: 'bell',
    label: 'Ударить в колокол',
    marker: 'bell',
    place: 'bell',
    when: (g) => hasItem(g, 'bell_tongue'),
    act: (g) => {
      removeItem(g, 'bell_tongue');
      g.sound2d('bell');
      // Every beast within earshot remembers somewhere else to be.
      for (const a of g.near)
        if (a.faction === 'monster')
          Object.assign(a, { target: null, lastSeen: null, goal: { x: a.home.x, y: a.home.y } });
      g.msg('Удар пошёл над водой. За рекой откликнулись собаки, потом смолкли и они.', good);
      g.completeQuest('bell', 700, 1);
      g.news('Тётка Глаша', 'Голубчики, слышали? Ударил! Я рубаху с гвоздя сняла, а она сухая.');
    },
  },
];

export function initStory(game: Game): void {
  // The order of the spreads matters: the radius 3 comes first, so that a place's own `r`, such as
  // 4 at the wrecks, replaces it.
  for (const { marker, place, ...rest } of places) game.addUsable({ r: 3, ...pointOf(game, marker, place), ...rest });
  initWonders(game);
  initFigures(game);

  game.hooks = {
    onQuestItem: (id) => {
      if (id === 'looter_pda') onLooterPda(game);
    },
    // A faction missing from `anger` loses nothing: the change is 0.
    onProvoke: (actor) => changeRelation(game, actor.faction, anger[actor.faction] ?? 0),
    onSell: (trader, item) => {
      if (item.id !== 'lullaby' || game.flag('sold_lullaby')) return;
      game.setFlag('sold_lullaby');
      game.news(
        trader === 'sovinsky' ? 'Совинский' : 'Лукич',
        'Та вещь, что вы принесли вчера, ночью пела. Весь пароход спал, и вахта спала. Всем снился один дом. У каждого свой, но крыльцо одно.',
      );
    },
    onEmissionEnd: () => {
      if (!game.emission.final) return;
      // Cleared at once, so that the end of any later emission does not start `home` again.
      game.emission.final = false;
      game.completeQuest('last_storm');
      game.startQuest('home');
      game.news(
        'Центр',
        'Майор Коврин, за вами вышел «Кречет-4». Борт на месте. Борт на месте с двадцать третьего сентября.',
        true,
      );
    },
    onDeath: (actor, by) => {
      // Judged by the chimera's home, not by where it fell: luring it away from the tower still
      // counts.
      if (actor.kind === 'chimera' && by === 'player' && away(actor.home, game.world.places.watertower!) < 60)
        game.setFlag('chimera_dead');
      if (actor.person === 'brackwen') actor.items.push(makeItem(game, 'looter_pda'));
      // The raid follows only if the player did it, but the parcel is lost whoever did.
      if (actor.person === 'sultan') {
        if (by === 'player') banditRevenge(game);
        loseParcel(game);
      }
      if (actor.person && by === 'player') game.setFlag('killed_people', game.flag('killed_people') + 1);
    },
    onTick: () => {
      updateFigures(game);
      every(game);
    },
  };
}
