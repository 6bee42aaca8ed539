/*
 * Moves the story along when something happens in the game: a zone entered, a thing picked up or
 * sold, a level reached, a step of time gone by. The hooks and the scene functions work through a
 * few quest functions, where startQuest must come first, setStage only goes forward, and complete
 * or settle closes what is active. Calls that come too early or twice are mostly ignored there, so
 * several events may safely report the same step. State lives in game.quests, game.questOrder and
 * game.flags, and endings left in the flags are what the campfire later tells.
 */
import { bark, newAI } from '../minds/actors.ts';
import { addItem, give, has, removeItem } from '../rules/bag.ts';
import type { Game } from '../rules/game.ts';
import { IT } from '../rules/items.ts';
import type { Actor, Item, Stash, Text, Trader } from '../rules/records.ts';
import { DT } from '../rules/world.ts';
import { BARK } from './barks.ts';
import { lessons } from './lessons.ts';
import { QUESTS, type Target } from './quests.ts';

/** What the game tells the story. */
interface Hooks {
  /**
   * Each hook is optional, so whoever calls one has to allow for its being undefined.
   */
  onStart?(game: Game): void;
  tick?(game: Game): void;
  onZone?(game: Game, zone: string): void;
  onPickup?(game: Game, id: string): void;
  onPda?(game: Game, record: Item, container: Stash | Actor): void;
  onSell?(game: Game, id: string, trader: Trader): void;
  onLevel?(game: Game, level: string, isFirst: boolean): void;
  onDeath?(game: Game, actor: Actor, isPlayers: boolean): void;
  onLoad?(game: Game): void;
  onEnd?(game: Game): void;
}

const gold = '#e0d070';
const green = '#d0f0c0';
const trader: Text = ['Бартеров', 'Barterov'];
const radio: Text = ['Радио «Камень»', 'Radio Stone'];

// ── News and diary ──
// Texts name a key by what it does, as `{use}`: the player may have chosen another.

export function news(game: Game, from: Text, text: Text, kind: string): void {
  // The log keeps both languages, while the event carries only the text in the language of the
  // moment.
  game.news.push({ from, text, kind, t: game.time });
  game.emit({ t: 'news', from: game.inLanguage(from), text: game.inLanguage(text), kind });
}

/**
 * void drops the new length that push returns.
 */
const note = (game: Game, text: Text) => void game.diary.push({ text, t: game.time });

// ── Quests ──

export const isActive = ({ quests }: Game, id: string): boolean => quests[id]?.state === 'active';
/**
 * A quest that was never started is neither done nor active.
 */
export const isDone = ({ quests }: Game, id: string): boolean => quests[id]?.state === 'done';

export function startQuest(game: Game, id: string): void {
  // A quest that is done has a record too, so it can't be started a second time.
  if (game.quests[id]) return;
  const { title, stages, main } = QUESTS[id]!;
  game.quests[id] = { state: 'active', stage: 0, t: game.time };
  // The order of starting is used twice: markers lists by it, and complete looks through it from
  // the end for the next quest to follow.
  game.questOrder.push(id);
  // A main quest takes over the player's attention; an errand gets it only when nothing else has
  // it.
  if (main || !game.activeQuest) game.activeQuest = id;
  note(game, stages[0]!.text);
  game.emit({ t: 'task', kind: 'new', q: id, title: game.inLanguage(title) });
}

export function setStage(game: Game, id: string, stage: number): void {
  const quest = game.quests[id];
  const next = QUESTS[id]!.stages[stage];
  // Stages may be skipped but never run back. If q_quillan is at 1 already, depot_yard, attackAtp
  // and openDepot can each ask for 1 again without a second diary entry. A stage that QUESTS does
  // not have is ignored.
  if (quest?.state !== 'active' || quest.stage >= stage || !next) return;
  quest.stage = stage;
  note(game, next.text);
  game.emit({ t: 'task', kind: 'stage', q: id, title: game.inLanguage(QUESTS[id]!.title) });
}

export function earn(game: Game, amount: number): void {
  game.money += amount;
  game.msg(`${game.str('received')}${amount} RU`, gold);
}

export function complete(
  game: Game,
  id: string,
  money = 0,
  items: readonly (readonly [id: string, count?: number])[] = [],
): void {
  const quest = game.quests[id];
  // Pays out once: a quest that is done, or was never started, brings no money, items or rating.
  if (quest?.state !== 'active') return;
  const { title, main } = QUESTS[id]!;
  // Must be done before the next quest is chosen below, or isActive would still offer this one.
  quest.state = 'done';
  // Until now this was the time of the start.
  quest.t = game.time;
  game.stats.rating += main ? 60 : 35;
  game.emit({ t: 'task', kind: 'done', q: id, title: game.inLanguage(title) });
  if (money > 0) earn(game, money);
  // A missing count means one and is not shown: ['aks74u'] gives a single piece, ['milk', 2] is
  // announced with ×2.
  for (const [item, count = 1] of items) {
    give(game, item, count);
    game.msg(`${game.str('received')}${game.inLanguage(IT[item]!.name)}${count > 1 ? ` ×${count}` : ''}`, green);
  }
  if (game.activeQuest === id) {
    // The main quest started last goes before any errand, however new. With a main quest and a
    // later errand both open, the main one is followed; with neither, the result is null.
    game.activeQuest =
      game.questOrder.findLast((other) => isActive(game, other) && QUESTS[other]!.main) ??
      game.questOrder.findLast((other) => isActive(game, other)) ??
      null;
  }
}

/** An errand ends in one of two ways, and people hear of it; the radio hears something else. */
export function settle(
  game: Game,
  id: string,
  end: 0 | 1,
  money = 0,
  items: readonly (readonly [string, number?])[] = [],
): void {
  // The first ending stands: without this test a later call would overwrite the flag of a quest
  // already closed, and the rumour at the fire would change.
  if (!isActive(game, id)) return;
  game.flags[id] = end;
  complete(game, id, money, items);
  const { ends } = QUESTS[id]!;
  if (ends) news(game, radio, ends[end].news, 'radio');
}

/**
 * Has either x and z, for a target on the current level, or level, for one elsewhere.
 */
export interface Marker {
  q: string;
  main: boolean;
  x?: number;
  z?: number;
  level?: string;
}

export function markers(game: Game): Marker[] {
  const list: Marker[] = [];
  for (const q of game.questOrder) {
    const state = game.quests[q]!;
    // An id that stands in the save but not in QUESTS has no stage and is passed over.
    const stage = QUESTS[q]?.stages[state.stage];
    if (state.state !== 'active' || !stage) continue;
    const { main } = QUESTS[q]!;
    const add = (target: Target) => {
      // For another level its name is enough; neither an actor nor a position is looked up there.
      if (target.level !== game.levelId) list.push({ q, main, level: target.level });
      else if ('actor' in target) {
        // Read at each call, so the marker follows an actor who walks. If he can't be found there
        // is no marker.
        const actor = game.actorById(target.actor);
        if (actor) list.push({ q, main, x: actor.x, z: actor.z });
      } else list.push({ q, main, x: target.x, z: target.z });
    };
    add(stage.target);
    if (stage.alt) add(stage.alt);
  }
  return list;
}

/**
 * Test and removal in one: false means that there was none and nothing has changed.
 */
export function takeFrom(game: Game, item: string): boolean {
  const one = game.inv.find(({ id }) => id === item);
  if (one) removeItem(game, one.uid);
  return one !== undefined;
}

/**
 * The plain kit is named first, so the army one is spent only when there is no other.
 */
export const medkitId = (game: Game): string | undefined => ['medkit', 'medkit_army'].find((id) => has(game, id));

// ── Stashes and PDAs ──

export function revealStash(game: Game, id: string): void {
  const stash = game.stashes.find((one) => one.id === id);
  if (!stash) return;
  game.knownStashes[id] = true;
  const text: Text = [
    `Тайник отмечен на карте: ${stash.name[0]}.`,
    `A stash has been marked on your map: ${stash.name[1]}.`,
  ];
  game.msg(text, '#b8d8e8');
  note(game, text);
}

// ── The courier ──

/** After the film, the way over the river, unless he has found it by himself. */
export function toTheDump(game: Game): void {
  if (!game.flags.garbage_seen) startQuest(game, 'q_garbage');
}

export function freeQuillan(game: Game, quillan: Actor): void {
  game.flags.quillan_free = true;
  startQuest(game, 'q_quillan'); // Some find him before anybody has asked them to.
  addItem(game, { id: 'flash_quillan' });
  game.msg(`${game.str('received')}${game.inLanguage(IT.flash_quillan!.name)}`, green);
  // The start above is what makes this work, since complete passes over a quest that isn't active.
  complete(game, 'q_quillan', 0, [['aks74u']]);
  give(game, '545', 2);
  startQuest(game, 'q_flash');
  const { hostage } = game.def.spawns;
  Object.assign(quillan, { ignore: false, beh: 'goto', after: 'camp', goal: [-70, -196], sitting: false, sits: false });
  quillan.lookPoint = hostage ? [hostage.x, hostage.z] : null;
  // Clears what he was doing before, so that no old path competes with the new goal.
  Object.assign(quillan.ai, { state: 'idle', path: null, lookAt: null });
  // Comes last, when the items, the quests and his new goal are all in place.
  game.emit({ t: 'autosave' });
}

const team = (game: Game) => game.group('atp_team').filter(({ dead }) => !dead);

/** The team goes to the depot and waits there. */
export function sendTeam(game: Game): void {
  for (const one of team(game)) {
    // The uid spreads them over six spots so that they don't stand inside each other. Uid 7 gives
    // 1 and 1, that is x 32.5 and z -102.
    const goal = [31 + 1.5 * (one.uid % 3), -104 + 2 * (one.uid % 2)] as const;
    Object.assign(one, { beh: 'goto', after: 'guard', goal, leash: 25, sitting: false, sits: false });
    one.ai.path = null;
  }
  news(
    game,
    ['Шпала', 'Sleeper'],
    [
      'Вышли. Ждём у поворота, где асфальт кончается. Один не лезь.',
      'We’re off. Waiting at the bend, where the asphalt ends. Don’t go in alone.',
    ],
    'camp',
  );
}

export function attackAtp(game: Game): void {
  // Whatever sets off the attack, it runs once.
  if (game.flags.atp_attack) return;
  game.flags.atp_attack = true;
  setStage(game, 'q_quillan', 1);
  for (const one of team(game)) {
    // Here there are three spots in a row, at x 78, 81 and 84.
    const goal = [78 + 3 * (one.uid % 3), -98] as const;
    Object.assign(one, { beh: 'assault', after: 'guard', goal, leash: 60, ignore: false, sitting: false, sits: false });
    one.ai.path = null;
  }
  for (const one of game.group('atp')) one.ignore = false;
  news(
    game,
    ['Копейка', 'Copeck'],
    [
      'Пошли! Шпала пошёл! Саня пошёл! Раз, два, три... Все! Все идут!',
      'Go! Sleeper’s going! Sanya’s going! One, two, three... All here! We’re all going!',
    ],
    'camp',
  );
}

/**
 * Changes the mind as well as the attitude: a target already chosen would otherwise stay in ai.
 */
function calm(actors: readonly Actor[]): void {
  for (const one of actors) {
    Object.assign(one, { attitude: 'neutral', hostile: false });
    Object.assign(one.ai, { state: 'idle', target: null, path: null, sus: 0 });
  }
}

/** Everybody at the depot has been paid not to look. */
export function openDepot(game: Game): void {
  game.flags.atp_open = true;
  setStage(game, 'q_quillan', 1);
  calm(game.group('atp'));
}

/** Tariff has had his price, and his people on the roads let one pass. */
export const calmBandits = (game: Game): void => calm(game.actors.filter(({ faction }) => faction === 'bandit'));

/** Kesha has his brother’s button, given or sold to him. */
export function buttoned(game: Game): void {
  // Guards the stash as well as the quest, for settle alone would return quietly and the tree
  // would still be marked.
  if (!isActive(game, 'q_button')) return;
  settle(game, 'q_button', 1, 0, [['milk', 2]]);
  revealStash(game, 'kesha_tree');
}

/** Helps whoever lies there; whose side he is on does not matter to a bandage. */
export function helpWounded(game: Game, actor: Actor): void {
  const kit = medkitId(game);
  if (!kit || !takeFrom(game, kit)) return;
  // Up again at 60 of 100, not at full health.
  Object.assign(actor, { wounded: false, hp: actor.maxHp * 0.6 });
  actor.ai = newAI(game);
  game.addGoodwill(actor.faction, 40);
  game.stats.rating += 10;
  // In six cases out of ten he pays, from 100 to 299.
  if (game.rng() < 0.6) earn(game, 100 + Math.floor(game.rng() * 200));
  if (actor.beh === 'wounded') actor.beh = 'guard';
  if (actor.faction === 'bandit' || actor.faction === 'military')
    Object.assign(actor, { attitude: 'neutral', hostile: false });
}

// ── The bridge ──

/** Whoever stands too long on Borkalin's bridge without having paid is counted out. */
export function guardZone(game: Game, actor: Actor, dt: number): void {
  const { ai } = actor;
  if (game.flags.bridge_paid || actor.hostile) return;
  if (game.player.dead || !game.zoneIn.bridge_post) {
    // Stepping off the bridge forgives the time spent there; the count starts again from 0.
    ai.warnT = 0;
    return;
  }
  const before = ai.warnT;
  ai.warnT += dt;
  // Borkalin alone speaks, on the first step and again when the count crosses 7, as from 6.95 to
  // 7.05. Comparing before and after keeps it to one call at each point.
  if (actor.id === 'borkalin' && (before === 0 || (before < 7 && ai.warnT >= 7))) bark(game, actor, BARK.warn!, true);
  if (ai.warnT <= 14) return;
  // The whole post turns at once. As they are hostile from here on, the test at the top stops
  // their counting, and the news goes out a single time.
  for (const one of game.group('bridge_army')) Object.assign(one, { attitude: null, hostile: true });
  news(
    game,
    ['Пост «Мост»', 'Bridge Post'],
    [
      'Он на мосту! На мосту! Огонь! Прости, Господи. Огонь!',
      'He’s on the bridge! On the bridge! Fire! God forgive us. Fire!',
    ],
    'military',
  );
}

// ── What happens by itself ──

/** Counts a timer of the story down; true once, when it has run out. Timers live in the flags, or a save forgets them. */
function runsOut(game: Game, name: string): boolean {
  const left = game.flags[name];
  // A timer that was never set or has run out stays as it is. Writing a new positive number starts
  // it again.
  if (typeof left !== 'number' || left <= 0) return false;
  game.flags[name] = left - DT;
  return left - DT <= 0;
}

const isGuardOf = (name: string) => (one: Actor) => one.group === name && !one.dead;

export const hooks: Hooks = {
  onStart(game) {
    give(game, 'receipt98');
    startQuest(game, 'q_window');
    news(
      game,
      ['Гоша Вторник', 'Gosha Tuesday'],
      [
        'Эй, у калитки! Сюда иди, поговорим ({use}). Стрелка жёлтая наверху, она к Бартерову, карта в КПК ({pda}).',
        'Hey, you by the wicket! Come over here and talk ({use}). The yellow arrow at the top points to Barterov, the map’s in your PDA ({pda}).',
      ],
      'trader',
    );
  },

  tick(game) {
    if (runsOut(game, 'pelkaSosT')) {
      news(
        game,
        ['Пелька', 'Pelka'],
        [
          'Всем, кто слышит! Говорит Свалка! Будка у мачты, собаки, дверь не держит! Приём! Приём же!',
          'Anybody who can hear me! This is the Dump! The cabin by the mast, dogs, the door won’t hold! Over! Please, over!',
        ],
        'alarm',
      );
      startQuest(game, 'q_pelka');
      // The second timer starts when the call for help goes out. If it ends first, the quest
      // closes with 1; if the dogs are dead by then, settle ignores it.
      game.flags.pelkaPatienceT = 900;
    }
    if (runsOut(game, 'pelkaPatienceT')) settle(game, 'q_pelka', 1);
    // The timers stand above this because runsOut takes off one DT per call and so needs every
    // step. The searches below can do with one step in thirty.
    if (game.steps % 30 !== 0) return;
    // The level matters: elsewhere there are no such dogs among the actors, and their absence
    // would pass for a victory.
    if (isActive(game, 'q_pelka') && game.levelId === 'garbage' && !game.actors.some(isGuardOf('pelka_dogs')))
      settle(game, 'q_pelka', 0, 300, [['antirad', 2]]);
    if (isActive(game, 'q_mill') && game.levelId === 'stoneweir') {
      const pack = game.actors.filter(isGuardOf('mill_dogs'));
      // Asked first, because every is true for an empty list, and a dead pack would count as one
      // that ignores the player.
      if (pack.length === 0) game.flags.mill_clear = 0;
      else if (pack.every(({ ignore }) => ignore)) game.flags.mill_clear = 1;
    }
    // Days of 86,400 seconds: a time of 200,000 falls in day 2. Several days slept through bring
    // one restocking. A trader with 200 is lifted to 600 and then gets 500, which makes 1,100.
    const day = Math.floor(game.time / 86_400);
    if (day > Number(game.flags.restocked ?? 0)) {
      game.flags.restocked = day;
      // Business goes on: they have sold something to somebody else.
      for (const one of Object.values(game.traders)) one.money = Math.max(one.money ?? 0, 600) + 500;
    }
  },

  onZone(game, zone) {
    const lesson = lessons[zone];
    if (lesson && !game.flags[`zone_${zone}`]) {
      game.flags[`zone_${zone}`] = true;
      news(game, lesson.from ?? trader, lesson.text, 'trader');
    }
    if (zone === 'depot_yard') setStage(game, 'q_quillan', 1);
    if (zone === 'meadow_heart' && isActive(game, 'q_note')) {
      takeFrom(game, 'note');
      settle(game, 'q_note', 1, 0, [['minute']]);
    }
  },

  onPickup(game, id) {
    // Only from stage 1: setStage by itself would also let a bag found early jump from 0 to 2.
    if (id === 'postbag' && game.quests.q_marrik?.stage === 1) setStage(game, 'q_marrik', 2);
    // What is found can start its own errand. The 0 for the note means that finding it only starts
    // the quest, as setStage does nothing at a stage already reached.
    const stages: Record<string, readonly [string, number]> = {
      kettle: ['q_kettle', 1],
      strings: ['q_strings', 1],
      boot: ['q_boot', 1],
      valve: ['q_valve', 1],
      excavator: ['q_lom', 1],
      note: ['q_note', 0],
    };
    const found = stages[id];
    if (!found) return;
    startQuest(game, found[0]);
    setStage(game, ...found);
  },

  onPda(game, record) {
    const hidden = game.stashes.filter(({ hidden: is, id, opened }) => is && !game.knownStashes[id] && !opened);
    // With nothing left to reveal the PDA stays in the bag; it is used up only when it has shown a
    // stash.
    if (hidden.length === 0) {
      game.msg(game.str('emptyPda'), '#c0a080');
      return;
    }
    revealStash(game, hidden[Math.floor(game.rng() * hidden.length)]!.id);
    removeItem(game, record.uid);
  },

  // The trader here is the buyer and hides the constant of the same name, which is a sender of
  // news.
  onSell(game, id, trader) {
    if (id !== 'button') return;
    if (trader === game.traders.barterov) settle(game, 'q_button', 0, 100);
    if (trader === game.traders.kesha) buttoned(game);
  },

  onLevel(game, level, isFirst) {
    game.emit({ t: 'autosave' });
    // calmBandits reaches only those who are in game.actors at that moment, so the bargain is
    // applied again on the first visit to a level.
    if (isFirst && game.flags.tariff_guest) calmBandits(game);
    if (level !== 'garbage' || game.flags.garbage_seen) return;
    game.flags.garbage_seen = true;
    // Does nothing for a player who came here without having been sent.
    complete(game, 'q_garbage');
    news(
      game,
      trader,
      [
        'Перешёл? Хорошо. Маррик в вагоне под синей крышей. Если там у него стоит... Ладно. Иди.',
        'You’re across? Good. Marrik’s in the carriage with the blue roof. If he’s still got... Never mind. Go on.',
      ],
      'trader',
    );
    startQuest(game, 'q_marrik');
    // Picked up by tick, which sends Pelka's call when the 40 have run down.
    game.flags.pelkaSosT = 40;
  },

  onDeath(game, actor, isPlayers) {
    if (actor.id === 'postman' && isPlayers) game.flags.postman_dead = true;
  },

  /** What older games have lost on the way. */
  onLoad(game) {
    // May run at every loading: startQuest leaves a quest alone that has been started before.
    if (isDone(game, 'q_flash')) toTheDump(game);
    if (isDone(game, 'q_note')) takeFrom(game, 'note');
  },

  onEnd(game) {
    complete(game, 'q_plough');
    game.flags.finished = true;
  },
};
