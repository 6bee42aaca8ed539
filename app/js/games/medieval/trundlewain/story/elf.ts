/*
 * Holds the elves' chain of orders as data with small functions attached. Each order keeps its
 * progress in the record's d, which first or start fills, update moves on, and progress and marker
 * only read to tell the player what to do next. Events reach an order through on and conversations
 * through talk; both merely set flags or stages there, or arrange a timer or a small effect, and
 * the next update draws the consequences and returns true once the aim is reached. The functions
 * before the list stage the scenes that are too long to stand inside an order.
 */
import { launchCaravan, leadWagon } from '../minds/wagons.ts';
import { openNear } from '../minds/ways.ts';
import { addGold, give, has, take } from '../rules/bag.ts';
import type { Game } from '../rules/game.ts';
import { distance, spawn } from '../rules/people.ts';
import type { Actor, QuestRecord, Wagon } from '../rules/records.ts';
import { KINDS } from '../rules/tables.ts';
import {
  aliveTagged,
  allDead,
  at,
  bring,
  burnedSince,
  chest,
  distract,
  guest,
  guide,
  hide,
  historyMarker,
  invite,
  joinHero,
  near,
  nearest,
  type Order,
  partFrom,
  person,
  place,
  setTimeout0,
  spot,
  squadNear,
  surrender,
  tagged,
  thief,
  villain,
  writeHistory,
} from './order.ts';

/**
 * The order matters: the gate order invites them one by one, with d.next as the index.
 */
const callers = ['milkmaid', 'visitor', 'inspector'] as const;

const songs = [
  'Ой, мороз! Июль! Мороз!',
  'Эй, ухнем! Кто ухнул? Ухнем!',
  'Ля! Ля! Слова потом!',
  'Громче! Казарма подпевает!',
] as const;
const apologies = [
  'Извините, ёлка! Я вас задел!',
  'Тут мы сидели! Извините за вмятину!',
  'Это не следы! Это мы танцевали! От холода!',
  'Простите, гриб! Не заметил!',
] as const;

/** He begs every tree's pardon, until something comes out of the bushes that does not listen. */
function leadToCamp(g: Game, d: QuestRecord['d'], a: Actor): void {
  const { x, z } = place(g, 'thicket');
  // Every 170 ticks the next apology is due, so tick 170 takes the second and tick 680 the first
  // again. If he is still saying something at that tick, the turn is skipped.
  if (!a.cry && g.tick % 170 === 0) a.cry = { text: apologies[Math.floor(g.tick / 170) % apologies.length]!, t: 4.5 };
  // The flag lets the wolf out once only, when the rookie comes within 52 units of the thicket. It
  // is set on the player at once and does not have to notice anybody first.
  if (!d.wolf && distance(a, { x, z }) < 52) {
    d.wolf = true;
    const wolf = bring(g, 'wolf', a.x - 14, a.z + 12, 'q_wolf');
    wolf.ai.target = g.player.id;
    a.cry = { text: 'Собачка! Извините! Без хозяина! Извините! ВОЛК!', t: 5 };
  }
  // Once he has arrived, d.lead is no longer 'going', and the order's update stops calling this
  // function.
  if (guide(g, a, { x: x + 3, z: z - 5 })) d.lead = 'there';
}

/** The guards of a wagon go aside, and look at something else. */
function lookAway(g: Game, wagon: Wagon): void {
  // Here at is the guard's index and hides the imported function of that name. The index moves
  // each guard 2 units further along x, so that they do not all stand on one point.
  for (const [at, id] of wagon.guards.entries()) {
    const a = g.byId.get(id);
    if (!a || a.dead) continue;
    const [x, z] = openNear(g.world, wagon.x - Math.cos(wagon.yaw) * 9 + at * 2, wagon.z - Math.sin(wagon.yaw) * 9);
    Object.assign(a, { arrested: true, drawn: false });
    // Without clearing wagon and target the guard would still be bound to his escort or his fight;
    // the post alone now tells him where to be, 9 units from the wagon against its heading.
    Object.assign(a.ai, { wagon: undefined, target: undefined, mode: 'post', post: { x, z, yaw: wagon.yaw - 1.6 } });
    a.tags.add('meet_mate');
  }
}

/** Whoever had no time to arm runs after the hero as he is. */
function hurry(g: Game, a: Actor): void {
  // Both values are set, so he is at full health and yet weaker or stronger than his kind would
  // be: 56 of 56.
  a.hp = a.maxHp = 56;
  take(a, 'kite');
  a.ai.target = g.player.id;
}

/**
 * Both fields are needed: follow names whom to go after, and order says that he should.
 */
const follow = (g: Game, a: Actor): void => void Object.assign(a.ai, { follow: g.player.id, order: 'follow' });

/** Whoever washes strikes nobody, and wears a towel. */
function bathe(g: Game, isOn: boolean): void {
  const evil = villain(g);
  if (!evil) return;
  // The clothes come back from the table of kinds, not from what he wore before the bath, so
  // anything he had picked up in those two slots is replaced.
  const { equip, look } = KINDS.villain!;
  // While this is set he counts as bathing, and the fort order looks at it to decide whether he
  // can come running. Every bathe with true therefore needs one with false later, which reportFn
  // makes.
  evil.arrested = isOn;
  evil.drawn = false;
  evil.look.shirt = isOn ? 0xf0ecf4 : look!.shirt!;
  Object.assign(evil.equip, isOn ? { head: null, body: null } : { head: equip!.head, body: equip!.body });
}

/** While the partisans sing before the fort nobody strikes an artist. */
function sing(g: Game, isOn: boolean): void {
  const { x, z } = spot(g, 'fort_out');
  aliveTagged(g, 'q_partisans').forEach((a, index) => {
    a.arrested = isOn;
    // The singers stand in a row 2 units apart: four of them get z - 3, z - 1, z + 1 and z + 3.
    // Afterwards it is enough to put the order back, since the follow id from their spawning was
    // never touched.
    Object.assign(a.ai, isOn ? { order: 'hold', holdAt: { x: x - 3, z: z + index * 2 - 3 } } : { order: 'follow' });
    // The index is whole only when the tick is a multiple of 60, so singing may be switched on at
    // such ticks only; between them the lookup would find no song. At tick 120 the first singer
    // takes the third line.
    if (isOn && !a.cry) a.cry = { text: songs[(index + g.tick / 60) % songs.length]!, t: 4.5 };
  });
}

/** How the three arrive depends on what they have read and eaten on the way. */
function greetScouts(g: Game, { sign, soup }: QuestRecord['d']): void {
  // Relies on the order in which the squad was spawned: veteran first, blackguard second. The
  // recruit comes third and is spared whatever the sign and the soup do.
  const [old, grim] = aliveTagged(g, 'q_scouts');
  if (!old || !grim) return;
  if (sign === 'bog') {
    old.limbs.legL.state = 'broken';
    g.msg('Из болота: «Сапог! Общий! Утонул!» Опытный идёт на одной ноге!', '#e0d0a0');
  } else if (sign === 'squirrel') {
    // A scout with nothing in the off hand is left as he is.
    for (const a of [old, grim]) if (a.equip.off) take(a, a.equip.off);
    g.msg('«Белка! Злая! Щиты забрала!» Идут без щитов и смотрят вверх!', '#e0d0a0');
  }
  // Of 100 health the sleeping soup leaves 40 and any other soup 70.
  if (soup) grim.hp = Math.round(grim.maxHp * (soup === 'sleep' ? 0.4 : 0.7));
  g.msg(
    soup === 'sleep'
      ? 'Идут! Трое! Двое храпят на ходу!'
      : soup
        ? 'Идут! Поют! Каждый своё! Слышно за версту!'
        : 'Идут! Трое! Шуршат на всю дорогу!',
    '#e0d0a0',
  );
}

/** Those of the three who still fight. */
const scouts = (g: Game): Actor[] => aliveTagged(g, 'q_scouts').filter(({ tags }) => !tags.has('guest'));

/**
 * Within an order d.stage only grows, and the tuples in progress are indexed by it, so a new stage
 * needs its line there as well. A final stage that makes update return true has no line.
 */
export const ELF: readonly Order[] = [
  {
    title: 'Корзина Ромашки',
    goal: 'Выручите корзину Бабки Ромашки.',
    progress: (_, { d }) =>
      (
        [
          'Волк у дороги, к востоку! Ударить {attack}, закрыться {block}, обыскать {use}.',
          'Письмо у вас! Прочтите его Бабке Ромашке.',
          'Письмо в меду! Кто из деревни его носил? Расспросите троих, потом назовите одного.',
        ] as const
      )[d.stage as 0 | 1 | 2],
    offer:
      'Пропала корзина! Плетёная! Внутри письмо, снаружи волк!\n\nБабка Ромашка вышла за травами, волк вышел за бабкой. Бабка бегает лучше! Волк сидит у дороги и читает. Читать он не умеет, поэтому жуёт.\n\nВерни письмо! Корзину можно вместе с волком!',
    report:
      'Три лазутчика! К нам! Пешком! А почту им носил наш Жёлудь! За горшок мёда! Наказан: хлеб без мёда, мёд без хлеба!\n\nМолодец! Корзину не трогай, в ней теперь живёт ёж.',
    reward: { gold: 25, items: [['potion', 1]], rep: 6 },
    // Stages: 0 the wolf still has the letter, 1 the letter is to be read to the healer, 2 the
    // villagers are questioned, 3 the riddle is solved.
    first: () => ({ stage: 0 }),
    start: (g) => thief(g, 'letter', -310, 66),
    update: (g, { d }) => {
      // Runs on every update of stage 0, after start has already done the same, and must end with
      // that stage: the letter is then with the player or already handed over.
      if (d.stage === 0) thief(g, 'letter', -310, 66);
      if (d.stage === 0 && has(g.player, 'letter')) {
        d.stage = 1;
        g.msg('На письме зубы и слово «срочно». Ромашка читает без очков!', '#e0d0a0');
      }
      // Whoever could have told is gone, and with him the riddle.
      return d.stage === 3 || (d.stage === 2 && !guest(g, 'acorn'));
    },
    talk: (g, { d }, a) =>
      d.stage === 1 && a.kind === 'elfhealer'
        ? [
            {
              ask: 'Ваше письмо! Волк дочитал до половины!',
              reply:
                'Дай! «Встречайте трёх своих. Пароль: трое. Отзыв: четверо». Батюшки! Лазутчики! И письмо липкое! Мёд! Наш, липовый! Кто-то из деревни носит им почту! Ищи сладкого! Вот он, почти нюхаю! Нет, это я!',
              act: () => {
                // The stage is tested again when the answer is chosen. If the option were taken
                // twice, the second time would otherwise invite the three villagers again.
                if (d.stage !== 1) return;
                take(g.player, 'letter');
                d.stage = 2;
                ['nettle', 'burdock', 'acorn'].forEach((id, index) => {
                  // Takes the waypoints 0, 2 and 4 of the grove route, so the three stand apart;
                  // the route must have at least five points.
                  const [x, z] = g.world.routes.grove![index * 2]!;
                  invite(g, id, x, z);
                });
              },
            },
          ]
        : [],
    marker: (g, { d }) => {
      if (d.stage === 2) {
        const sticky = ['nettle', 'burdock', 'acorn'].map((id) => guest(g, id)).filter((a) => a !== undefined);
        // Points to villagers not yet questioned as long as there are any, and after that to
        // whichever of them is nearest, since one still has to be named.
        const unasked = sticky.filter(({ tags }) => !tags.has('meet_asked'));
        return at(nearest(g, unasked.length ? unasked : sticky), 'Сладкий след', 'talk');
      }
      if (d.stage) return at(person(g, 'elfhealer'), 'Бабка Ромашка', 'talk');
      const [wolf] = tagged(g, 'q_wolf');
      // The same wolf is first a foe and then a thing to search, because tagged also returns the
      // dead.
      return at(wolf, 'Волк с корзиной', wolf?.dead ? 'loot' : 'fight');
    },
  },
  {
    title: 'Трое за грибами',
    goal: 'Встретьте лазутчиков Злого на западной дороге.',
    progress: (g, { d }) =>
      d.sorry && scouts(g).length === 0
        ? d.lead === 'going'
          ? 'Новенький ведёт к лагерю лазутчиков. Не отставайте, он боится спереди!'
          : 'Новенький хочет поговорить! Весь!'
        : d.spawned
          ? `Осталось: ${scouts(g).length}.`
          : 'Они ещё обуваются! Приготовьте дорогу: указатель и суп.',
    offer:
      'Трое из Развилок! Говорят, по грибы! В кольчугах!\n\nГрибы у нас в мае не растут, а лазутчики круглый год. Жди их на западной дороге, у поворота. Один опытный, один угрюмый, один новенький. Пока они обуваются, приготовь дорогу! Щавель держит указатель, Груша варит суп! Двое наших пойдут с тобой, им тоже интересно!',
    report:
      'Шли трое! Не дошёл никто! Грибы спасены!\n\nУ новенького под пнём была карта. На ней наша деревня и подпись: «Уютно». Придут ещё.',
    reward: {
      gold: 45,
      items: [
        ['roundshield', 1],
        ['arrows', 10],
      ],
      rep: 8,
    },
    // The scouts come after 240 game minutes, four hours in which to see to the sign and the soup.
    first: (g) => ({ at: g.time + 240 }),
    start: (g) => {
      joinHero(g, ['elfguard', 'elfguard']);
      invite(g, 'signman', -306, 50);
      invite(g, 'soupwoman', -274, 62);
    },
    update: (g, { d }) => {
      // When both helpers have gone there is nothing left to prepare. Math.min can only bring the
      // arrival forward: with 200 minutes to go it becomes 10, with 5 to go it stays 5.
      if (!d.ready && !guest(g, 'signman') && !guest(g, 'soupwoman')) {
        d.ready = true;
        d.at = Math.min(d.at, g.time + 10);
      }
      if (!d.spawned && g.time >= d.at) {
        d.spawned = true;
        // The sequence of kinds is what greetScouts depends on when it picks the veteran and the
        // blackguard by position.
        squadNear(g, 'evil', 'village', 3, 'q_scouts', {
          pos: [-200, 74],
          kinds: ['veteran', 'blackguard', 'recruit'],
          from: 'town',
          life: 400,
        });
        // Must follow the spawning directly, as it changes the scouts themselves according to
        // d.sign and d.soup.
        greetScouts(g, d);
      }
      // Before the spawn nobody carries the tag, and the tests below would judge an empty squad.
      if (d.spawned !== true) return false;
      const left = aliveTagged(g, 'q_scouts');
      const rookie = left.find((a) => a.kind === 'recruit');
      // The recruit gives up when he is the last one alive or has less than 70 percent of his
      // health, below 35 of 50 for example. The flag keeps him from surrendering twice.
      if (!d.sorry && rookie && (left.length === 1 || rookie.hp < rookie.maxHp * 0.7)) {
        d.sorry = true;
        surrender(g, rookie, 'rookie');
      }
      if (d.lead === 'going' && rookie) leadToCamp(g, d, rookie);
      if (!allDead(g, 'q_scouts')) return false;
      partFrom(g, 'village');
      return true;
    },
    marker: (g, { d }) => {
      // Fighters come first, then the rookie who gave up, then the two helpers, and the bare road
      // only when none of them is there. Each ?? depends on at giving nothing for a missing guest.
      const fighting = scouts(g);
      if (fighting.length) return at(nearest(g, fighting), 'Лазутчик', 'fight');
      if (d.sorry) return at(guest(g, 'rookie'), 'Новенький', d.lead === 'going' ? 'stand' : 'talk');
      return (
        at(guest(g, 'signman'), 'Щавель с указателем', 'talk') ??
        at(guest(g, 'soupwoman'), 'Груша с супом', 'talk') ?? {
          x: -290,
          z: 54,
          label: 'Западная дорога',
          act: 'stand',
        }
      );
    },
  },
  {
    title: 'Казна любит прогулки',
    goal: 'Возьмите груз казённого трандлвейна.',
    // d.hides is tested first because d.robbed stays true to the end.
    progress: (_, { d }) =>
      d.hides
        ? 'Домой нельзя: приведёте хвост! Спрячьте груз у партизан, в их лагере к северу от Листвы.'
        : d.robbed
          ? 'Груз у вас! Уходите подальше, погоня уже обувается!'
          : 'Он едет из Развилок во дворец. Встаньте перед волами.',
    offer:
      'Едет казна! Сама едет! На волах!\n\nИз Развилок во дворец катится трандлвейн с серебром. Серебро наше: лес платит налог на тень, а тень мы сажали сами! Встань перед волами, они вежливые, остановятся. Возьми хоть ложку, и можно домой! С тобой двое: один считает ложки, второй следит, чтобы первый не сбился!',
    report:
      'Ложка! Королевская! С гербом! Ясень ел ею суп и плакал. Суп был луковый.\n\nВоевода Груздь, говорят, тоже плакал. Без лука.',
    reward: { gold: 70, items: [['chaincoif', 1]], rep: 10 },
    start: (g) => {
      joinHero(g, ['partisan', 'archer']);
      launchCaravan(g, 'supply', { tag: 'q_caravan', guards: 1, from: 20 });
    },
    update: (g, { d }) => {
      // d.relaunch is the game time after which the next wagon leaves. It is cleared before the
      // launch, or every later update would send another one.
      if (d.relaunch && g.time > d.relaunch) {
        d.relaunch = undefined;
        launchCaravan(g, 'supply', { tag: 'q_caravan', guards: 1, from: 20 });
      }
      if (!d.robbed) return false;
      // Runs once, on the first update after the robbery. The player's position is kept as the
      // point from which his escape is measured, and the two pursuers start 34 units away, 9 to
      // either side.
      if (!d.chase) {
        d.chase = true;
        d.from = [g.player.x, g.player.z];
        g.msg('Свисток! Погоня! Двое! Злость взяли, щиты забыли!', '#ff9060');
        for (const side of [-1, 1]) hurry(g, bring(g, 'guard', g.player.x + side * 9, g.player.z - 34, 'q_chase'));
      }
      // The chase is over when the player is 75 units from the place of the robbery or both
      // pursuers are dead. They were brought in above, so the second test never meets an empty
      // group on the first pass.
      if (!d.hides && (!near(g.player, d.from[0], d.from[1], 75) || allDead(g, 'q_chase'))) {
        d.hides = true;
        g.msg('Ложки звенят на всю долину! С таким звоном домой не ходят!', '#ffd080');
      }
      const camp = place(g, 'camp');
      // Arriving at the camp counts only after the chase is shaken off; whoever runs there
      // straight away must first satisfy the condition above.
      if (!d.hides || !near(g.player, camp.x, camp.z, 13)) return false;
      partFrom(g, 'camp');
      g.msg('«Ложки! Королевские! Зарываем! Кто запомнил, где? Никто? Надёжно!»', '#c8e0a0');
      return true;
    },
    // The last parameter is the data of the event, while the order's own state is q.d. Both have a
    // robbed field, and the difference matters below.
    on: (g, q, type, d) => {
      // Any wagon of the empire will do, not just the one launched for this order.
      if (type === 'rob' && d.fac === 'emp') q.d.robbed = true;
      // A wagon that arrives after being robbed, or after the order already has its booty, calls
      // for no replacement.
      if (type !== 'caravanArrive' || d.tag !== 'q_caravan' || d.robbed || q.d.robbed) return;
      g.msg('Трандлвейн дошёл до дворца. Из Развилок скоро выйдет следующий.', '#e0c080');
      setTimeout0(g, q, 'relaunch', 60);
    },
    marker: (g, { d }) =>
      d.robbed
        ? at(place(g, d.hides ? 'camp' : 'village'), d.hides ? 'Лагерь партизан' : 'Листва', 'stand')
        : at(leadWagon(g, 'q_caravan') ?? place(g, 'town'), 'Казённый трандлвейн', 'rob'),
  },
  {
    title: 'Колокол ищет язык',
    goal: 'Добудьте язык затонувшего колокола.',
    // One line for each stage from 0 to 4; stage 2 has two, depending on whether the cows have
    // turned up.
    progress: (_, { d }) =>
      (
        [
          'Спросите Деда Блесну, он на мостках у озера.',
          'Язык в сундуке на краю мостков.',
          d.cows === 'here'
            ? 'Коровы идут на звон! Объяснитесь с пастушкой, она бежит следом.'
            : 'Несите язык к большому дубу.',
          'Бубенец звонит! Слушайте удары и кричите, что это значит.',
          'Кто-то пришёл на звон! Со столом!',
        ] as const
      )[d.stage as 0 | 1 | 2 | 3 | 4],
    offer:
      'Колокольня! Утонула! Колокол цел, языка нет!\n\nДворец звонит, когда хочет собрать налог. Мы тоже хотим звонить, когда он идёт! Колокол отольём сами, а язык лежит где-то у озера. Спроси Деда Блесну. Он рыбу ловит сорок лет и ни разу не поймал. Значит, ловит не рыбу!',
    report:
      'Бом! Слышал? Весь лес подпрыгнул! Белка уронила орех, орех попал в сборщика.\n\nТеперь нас врасплох не возьмут. Разве что мы сами себя.',
    reward: { gold: 60, items: [['elfcloak', 1]], rep: 8 },
    first: () => ({ stage: 0 }),
    start: (g) => hide(g, 'pier_chest', 'bell'),
    update: (g, { d }, dt) => {
      // Stages 0 and 1 both lead here, so a player who opens the chest without asking the
      // fisherman goes on just the same.
      if (d.stage < 2 && has(g.player, 'bell')) {
        d.stage = 2;
        g.msg('Налог на звон! Стража выходит из камышей! Она там сидела с четверга!', '#ff9060');
        // Two taxing guards, at (-29, 298) and (-23, 294).
        for (const side of [-1, 1]) hurry(g, bring(g, 'guard', -26 + side * 3, 296 - side * 2, 'q_tax'));
      }
      // The cows join only when the player has carried the bell 90 units from the pier, and only
      // once, since d.cows is then set.
      if (d.stage === 2 && !d.cows && !near(g.player, -26, 296, 90)) {
        d.cows = 'here';
        for (const side of [-1, 1]) follow(g, bring(g, 'cow', g.player.x + side * 13, g.player.z + 13, 'q_cows'));
        follow(g, invite(g, 'herder', g.player.x + 4, g.player.z + 19));
        g.msg('Дзынь! Дзынь! Му? За вами выстроились коровы!', '#ffd080');
      } else if (d.cows === 'home') {
        d.cows = 'over';
        // Cows and herder are released where they stand and wander within 12 units of that point.
        // Without clearing follow and order they would go on trailing the player.
        for (const a of [...tagged(g, 'q_cows'), ...tagged(g, 'met_herder')]) {
          Object.assign(a.ai, {
            follow: undefined,
            order: undefined,
            mode: 'wander',
            center: { x: a.x, z: a.z },
            r: 12,
          });
          a.tags.add('meet_mate');
        }
      }
      const oak = spot(g, 'village_center');
      if (d.stage === 2 && near(g.player, oak.x, oak.z, 12)) {
        take(g.player, 'bell');
        // The first stroke comes after 3 seconds, the second 1.4 seconds later. left counts down
        // while strokes keeps the number that was rung.
        Object.assign(d, { stage: 3, strokes: 2, left: 2, pause: 3 });
        invite(g, 'ringer', oak.x + 4, oak.z + 4);
        g.msg('Повесили! Язык прижился! Звонарь слушает левым ухом! Оно глухое!', '#c8e0a0');
      }
      // Stopping at zero matters, because the stroke below waits for exactly zero. Until the bell
      // hangs, d.left is undefined, which is not greater than zero, so nothing rings.
      d.pause = Math.max(0, (d.pause ?? 0) - dt);
      if (d.left > 0 && d.pause === 0) {
        d.left--;
        d.pause = 1.4;
        g.emit('sfx', { s: 'bell', x: oak.x, z: oak.z });
        g.msg('Бом!', '#ffd080');
      }
      // The ringer's leaving opens the last stage. The tax collector is invited in the same pass,
      // before the return line asks whether he has gone.
      if (d.stage === 3 && !guest(g, 'ringer')) {
        d.stage = 4;
        invite(g, 'taxman', oak.x - 5, oak.z + 6, [oak.x + 30, oak.z + 8]);
      }
      return d.stage === 5 || (d.stage === 4 && !guest(g, 'taxman'));
    },
    talk: (_, { d }, a) =>
      d.stage === 0 && a.kind === 'fisher'
        ? [
            {
              ask: 'Дед! А язык от колокола не клевал?',
              reply:
                'Клевал! В среду! Я его в сундук, на край мостков. Думал, сом! Забирай, он со мной не разговаривает!',
              act: () => void (d.stage = 1),
            },
          ]
        : [],
    marker: (g, { d }) =>
      d.stage === 0
        ? at(person(g, 'fisher') ?? chest(g, 'pier_chest'), 'Дед Блесна', 'talk')
        : d.stage === 1
          ? at(chest(g, 'pier_chest'), 'Сундук на мостках', 'loot')
          : (at(guest(g, 'herder'), 'Пастушка', 'talk') ??
            at(guest(g, 'ringer'), 'Бубенец', 'talk') ??
            at(guest(g, 'taxman'), 'Сборщик налога', 'talk') ??
            at(spot(g, 'village_center'), 'Большой дуб', 'stand')),
  },
  {
    title: 'Гости и гостинцы',
    goal: 'Отбейте войско Злого у Листвы.',
    progress: (_, { d }) => (d.stage ? 'Теперь остановите трандлвейн контрабандистов на восточном тракте.' : ''),
    offer:
      'Идут! С барабаном! Барабан фальшивит!\n\nЗлой прислал войско. Небольшое, зато громкое. Половина устанет по дороге, треть заблудится, остальных встречай у деревни! Побегут, не догоняй: они дорогу назад не помнят, им и так стыдно!',
    report: 'Отбились! Да ещё и с гостинцами! Соль, перец и мыло!\n\nМыло зачем Злому? Вот и я думаю. Страшно стало!',
    reward: {
      gold: 90,
      items: [
        ['chainmail', 1],
        ['potion', 2],
      ],
      rep: 10,
    },
    first: () => ({ stage: 0 }),
    start: (g) => {
      joinHero(g, ['elfguard', 'archer', 'elfguard', 'archer']);
      squadNear(g, 'evil', 'village', 5, 'q_evilraid', { pos: [-200, 74], from: 'town', life: 400 });
    },
    update: (g, { d }) => {
      if (d.stage === 0) {
        // Waits while the raid has not been spawned, and then while anybody in it lives, unless
        // d.retreat says the rest have given up. The first test keeps an empty tag from passing as
        // a victory.
        if (!tagged(g, 'q_evilraid').length || (aliveTagged(g, 'q_evilraid').length && !d.retreat)) return false;
        d.stage = 1;
        g.msg('Войско отбито. Теперь трандлвейн на восточный тракт.', '#c8e0a0');
        launchCaravan(g, 'smuggle', { tag: 'q_smuggle', guards: 3 });
        invite(g, 'drummer', -300, 54);
      }
      // The wagon is looked up only when the player knows the password and has not robbed it yet.
      const wagon = d.password && !d.robbed ? leadWagon(g, 'q_smuggle') : undefined;
      // Remembers the wagon's id instead of a plain flag, so that after a relaunch the guards of
      // the new wagon fall for the password too.
      if (wagon && d.told !== wagon.id && distance(wagon, g.player) < 16) {
        d.told = wagon.id;
        lookAway(g, wagon);
        g.msg('«Сирень!» Охрана отошла в кусты и свистит! Берите, пока свистят!', '#c8e0a0');
      }
      if (d.relaunch && g.time > d.relaunch) {
        d.relaunch = undefined;
        launchCaravan(g, 'smuggle', { tag: 'q_smuggle', guards: 3 });
      }
      if (d.robbed) partFrom(g, 'village');
      return d.robbed === true;
    },
    on: (g, q, type, d) => {
      // Has to stand before the stage test, because the raid ends during stage 0. Robberies and
      // arrivals below count in stage 1 only.
      if (type === 'raidEnd' && d.tag === 'q_evilraid' && d.beaten) q.d.retreat = true;
      if (q.d.stage !== 1) return;
      if (type === 'rob' && d.fac === 'evil') q.d.robbed = true;
      // An unrobbed wagon that gets through is replaced after 90 game minutes, so the order cannot
      // be lost by being late.
      if (type === 'caravanArrive' && d.tag === 'q_smuggle' && !d.robbed && !q.d.robbed)
        setTimeout0(g, q, 'relaunch', 90);
    },
    marker: (g, { d }) =>
      d.stage === 0
        ? (at(aliveTagged(g, 'q_evilraid')[0], 'Войско Злого', 'fight') ?? { x: -380, z: 40, label: 'Листва' })
        : (at(guest(g, 'drummer'), 'Барабанщик', 'talk') ??
          at(leadWagon(g, 'q_smuggle'), 'Трандлвейн контрабандистов', 'rob') ?? {
            x: 200,
            z: 150,
            label: 'Восточный тракт',
            act: 'stand',
          }),
  },
  {
    title: 'Ворота в профиль',
    wears: 'tabard',
    goal: 'Измерьте ворота дворца. Накидку надеть, оружие убрать!',
    progress: (_, { d }) =>
      (
        [
          'Стойте у ворот и считайте шаги.',
          'Вас поставили на пост! Сегодня пускают с ведром! Без ведра не пускают! Решайте!',
          'Отойдите подальше. Не бегите! Ладно, бегите!',
        ] as const
      )[d.stage as 0 | 1 | 2],
    offer:
      'Нужен размер! Ворот! Дворцовых!\n\nВопрос не праздный: дуб упадёт, а куда? Надень накидку, она настоящая, стражник сам отдал. Мы его только попросили втроём. Подойди к воротам, ходи важно, считай шаги. Меч не доставать! Улыбаться тоже, там не улыбаются!',
    report:
      'Восемь шагов! А стоял зачем? На посту? Сам? И смену сдал по форме?\n\nЯсень смеялся так, что с дуба сошёл один жёлудь. Носи накидку, заслужил!',
    reward: { gold: 80, rep: 8 },
    first: () => ({ stage: 0, look: 0 }),
    start: (g) => give(g, g.player, 'tabard'),
    update: (g, { d }, dt) => {
      const gate = g.world.gates.palace_gate!;
      const isThere = near(g.player, gate.x, gate.z + 9, 11);
      // Adds up the seconds spent at the gate. Stepping away does not reset the sum, so 4 seconds
      // now and a little over 3 later also pass the 7 needed.
      if (d.stage < 2 && isThere) d.look += dt;
      if (d.stage === 0 && d.look > 7) {
        d.stage = 1;
        d.look = 0;
        d.next = 0;
        g.msg('«Новенький? Где стоишь, там и пост! Пускать с ведром! Без ведра не пускать! Я обедать!»', '#a0c0ff');
      } else if (d.stage === 1 && d.next < 3 && !callers.some((id) => guest(g, id))) {
        // One after the other, as they have walked here.
        invite(g, callers[d.next]!, gate.x + 2.4, gate.z + 10, [gate.x + 9, gate.z + 44]);
        d.next++;
      } else if (d.stage === 1 && d.next === 3 && !callers.some((id) => guest(g, id))) {
        d.stage = 2;
        g.msg(
          d.passed === 3
            ? '«Три из трёх? Обед! Вольно!» Никогда ещё вас так быстро не повышали.'
            : '«Кого пустил? Что без ведра? Обед! Вольно! И никому!» Вас повысили, чтобы не разбираться.',
          '#c8e0a0',
        );
      } else if (d.stage === 1 && distance(g.player, gate) > 30 && !d.left) {
        d.left = true;
        g.msg('«Куда с поста? Стоять! Лежать! Народ у ворот!»', '#ff9060');
      }
      return d.stage === 2 && distance(g.player, gate) > 70;
    },
    marker: (g, { d }) =>
      d.stage < 2
        ? (at(
            callers.map((id) => guest(g, id)).find((a) => a && distance(a, g.player) < 12),
            'Кто идёт?',
            'talk',
          ) ?? { x: 0, z: -366, label: 'Ворота дворца', act: 'stand' })
        : at(place(g, 'village'), 'Листва', 'stand'),
  },
  {
    title: 'Уголёк в гости',
    wears: 'blackcoat',
    goal: 'Наденьте чёрный кафтан, подожгите в форте две постройки: факел {torch}, удар {attack}.',
    progress: (g, { d }) => {
      const burned = burnedSince(g, 'evil_', d.t0);
      return burned < 2 ? `Горит: ${burned} из 2.` : 'Горит! Уводите людей!';
    },
    offer:
      'Злой мёрзнет! Поможем!\n\nБерёшь три факела, четверых наших, идёшь в гости. У него казарма, склад и сеновал. Казарма храпит, склад пахнет мылом, сеновал просто просится! Наши пошумят у ворот, а ты надень чёрный кафтан и не хмурься, там все хмурятся по-своему! Зажёг два, считай людей и домой! Людей сосчитай дважды, они у меня вертлявые!',
    // Besides making the text it cleans up after the order: the villain is dressed and able to
    // fight again, and the partisans who came back are sent to the camp.
    reportFn: (g) => {
      bathe(g, false);
      const home = place(g, 'camp');
      // Collected before the loop takes the tag away, so the number in the text is still right
      // afterwards.
      const back = aliveTagged(g, 'q_partisans');
      for (const a of back) {
        Object.assign(a.ai, {
          follow: undefined,
          order: undefined,
          mode: 'wander',
          center: { x: home.x, z: home.z },
          r: 10,
          goTo: { x: home.x + 3, z: home.z + 3, speed: 2.6 },
        });
        a.tags.delete('q_partisans');
      }
      return `Дым видно с дуба. Из четверых вернулись ${back.length}.\n\nЗлой этого не стерпит. Он придёт сам. Будь готов.`;
    },
    reward: { gold: 110, items: [['potion', 2]], rep: 12 },
    start: (g, { d }) => {
      // Only buildings burned after this moment count, so the damage of an earlier fire does not
      // help.
      d.t0 = g.time;
      give(g, g.player, 'torch', 3);
      give(g, g.player, 'blackcoat');
      bathe(g, true);
      g.msg('Лазутчик с дуба: «Злой в корыте! Поёт! У вас время до полотенца!»', '#ffd080');
      const center = spot(g, 'village_center');
      // Three partisans and one archer, 1.5 units apart. Their tag is what sing and reportFn later
      // use to find them.
      for (let i = 0; i < 4; i++) {
        const [x, z] = openNear(g.world, center.x + 1.5 * i, center.z + 2);
        spawn(g, i < 3 ? 'partisan' : 'archer', x, z, {
          tags: ['q_partisans'],
          ai: { follow: g.player.id, order: 'follow' },
        }).drawn = true;
      }
    },
    update: (g, { d }) => {
      const hasBurned = burnedSince(g, 'evil_', d.t0) >= 2;
      // The concert goes from 'on' to 'fire' to 'over'. If two buildings already burn when the
      // player first comes within 34 units, it starts and passes to 'fire' in the same update.
      if (!d.concert && near(g.player, spot(g, 'fort_out').x, spot(g, 'fort_out').z, 34)) {
        d.concert = 'on';
        g.msg('Наши запели у ворот! Форт пошёл слушать! Хлопает! Внутрь, пока не просят на бис!', '#ffd080');
      }
      // Renewed every 60 ticks, which also keeps the song index in sing whole. The singers stand
      // at x - 3 and the fort's attention is drawn to x + 4.
      if (d.concert === 'on' && !hasBurned && g.tick % 60 === 0) {
        const { x, z } = spot(g, 'fort_out');
        sing(g, true);
        distract(g, 'fort', { x: x + 4, z });
      } else if (d.concert === 'on' && hasBurned) {
        // The fort is kept busy with the fire for 70 game minutes.
        Object.assign(d, { concert: 'fire', water: g.time + 70 });
        sing(g, false);
        g.msg('«Горит! Это тоже номер?» Зрители побежали за вёдрами! Забирайте артистов!', '#ff9060');
      } else if (d.concert === 'fire' && g.tick % 60 === 0) {
        // The first building of the fort that is no longer whole serves as the place to run to.
        const house = Object.entries(g.world.burn).find(([id, one]) => id.startsWith('evil_') && one.state !== 'ok');
        const isOut = g.time > d.water;
        // Set in the same pass that calls distract without a target, so the distraction is
        // withdrawn once and this branch does not run again.
        if (isOut) d.concert = 'over';
        distract(g, 'fort', isOut ? undefined : house?.[1]);
      }
      const evil = hasBurned && !d.bath ? villain(g) : undefined;
      // Every 30 ticks he gets a new goal beside the player's present position, and so keeps up
      // with someone who moves. His hostility is removed each time, as he comes to talk and not to
      // fight.
      if (evil?.arrested && g.tick % 30 === 0) {
        if (d.bath !== '') g.msg('«СТОЙ! Ты! В кафтане!» Злой! Мокрый! В полотенце! Бежит к вам!', '#ff9060');
        d.bath = '';
        evil.hostile.delete(g.player.id);
        evil.drawn = false;
        evil.ai.goTo = { x: g.player.x + 1, z: g.player.z + 1, speed: 5 };
      }
      // Two fires are not enough; the player must also get more than 80 units away from the fort.
      // The distraction is then lifted, whatever state the concert is in.
      const isOver = hasBurned && distance(g.player, place(g, 'fort')) > 80;
      if (isOver) distract(g, 'fort');
      return isOver;
    },
    talk: (g, { d }, a) => {
      if (a.kind !== 'villain' || d.bath !== '') return [];
      // Wraps every answer so that the conversation counts once: a second choice does nothing, and
      // the 10 coins cannot be collected twice. It also stops the villain's run.
      const part = (act?: () => void) => () => {
        if (d.bath) return;
        d.bath = 'over';
        a.ai.goTo = undefined;
        act?.();
      };
      return [
        {
          ask: 'Кафтан форменный! Пожар тоже!',
          reply:
            'Наш? Наш! Держи полотенце! Нет, это знамя! Кто поджёг? Не говори, сам догадаюсь! К четвергу! Беги за водой! Тёплой!',
          act: part(),
        },
        {
          ask: 'Вы так пели! Мы заслушались!',
          reply:
            'Слышал? ВСЁ слышал? Ладно! Верхняя нота как? Дрожал? Я тоже! Вот десять монет! Пожар потом, расскажи про припев!',
          act: part(() => addGold(g, g.player, 10)),
        },
      ];
    },
    marker: (g, { d }) => {
      const evil = d.bath === '' ? villain(g) : undefined;
      if (evil && distance(evil, g.player) < 30) return at(evil, 'Злой в полотенце', 'talk');
      if (burnedSince(g, 'evil_', d.t0) >= 2) return at(place(g, 'village'), 'Листва', 'stand');
      // Picks the nearest building that is still whole. With none left the empty array makes house
      // undefined, and the marker falls back to the fort.
      const [, house] =
        Object.entries(g.world.burn)
          .filter(([id, one]) => id.startsWith('evil_') && one.state === 'ok')
          .sort(([, one], [, other]) => distance(one, g.player) - distance(other, g.player))[0] ?? [];
      return at(house ?? place(g, 'fort'), 'Форт Злого', 'burn');
    },
  },
  {
    title: 'Злой пришёл сам',
    goal: 'Защитите Листву от Злого.',
    progress: (g, { d }) =>
      d.stone
        ? 'Тихо! Последняя строка на Камне Летописи ваша! Идите диктовать!'
        : d.laugh
          ? 'Злой лежит, а злой смех стоит! Найдите, кто смеётся: звук из Гнилой чащи, к югу от дороги.'
          : `Врагов у деревни: ${aliveTagged(g, 'q_final').length}.`,
    offer:
      'Злой! Сам! Лично! В шлеме!\n\nОн идёт по западной дороге и репетирует смех. С ним пятеро. Дым он нам не простил, а нос на портрете не простил никому. Вставай у дороги! Весь лес с тобой! Лес, правда, стоит!',
    report:
      'Тихо! Слышишь? Никто не смеётся злым смехом! Тридцать лет смеялся!\n\nВ кармане у Злого нашли мыло с уточкой и список: «Захватить мир. Купить хлеба». Хлеб мы раздали. Остальное вычеркнули.\n\nДолина, слушай! Лес общий! Грибы тоже! Ладно, грибы Ясеня!',
    reward: { gold: 250, items: [['elfblade', 1]], rep: 30 },
    ending: 'elf',
    start: (g, { d }) => {
      const evil = villain(g);
      // Without a villain there is nobody to fight, so the order is marked as done and update
      // returns true at once.
      if (!evil) {
        d.done = true;
        return;
      }
      joinHero(g, ['elfguard', 'archer', 'partisan', 'archer', 'elfguard']);
      const squad = squadNear(g, 'evil', 'village', 6, 'q_final', {
        pos: [-130, 96],
        burn: true,
        from: 'town',
        life: 600,
      });
      if (!squad) return;
      // He is moved next to the squad, which starts at (-130, 96), so that he marches with it
      // instead of setting out from his fort.
      Object.assign(evil, { x: -126, z: 98, y: g.world.groundAt(-126, 98) });
      // His old post and path must go, or they would compete with the orders of the squad.
      Object.assign(evil.ai, { mode: undefined, post: undefined, squad: squad.id, path: undefined });
      // The tag makes him one of those who have to fall before the battle is won, and adds him to
      // the count shown in progress.
      evil.tags.add('q_final');
      // He stands first among the members and is also named as leader; both are set so that they
      // agree.
      squad.members.unshift(evil.id);
      squad.leader = evil.id;
    },
    update: (g, q) => {
      const { d } = q;
      if (d.done === true) return true;
      // The victory is noticed once. It releases the companions and brings in the laugher at the
      // thicket, who has to be dealt with before the order can end.
      if (!d.laugh && allDead(g, 'q_final')) {
        d.laugh = 'heard';
        partFrom(g, 'village');
        const { x, z } = place(g, 'thicket');
        invite(g, 'laugher', x + 4, z - 4);
        g.msg('«Ха! Ха! Ха!» Злой лежит! Кто смеётся?', '#ff9060');
      }
      if (d.laugh) {
        const double = guest(g, 'laugher');
        if (double && !double.cry && g.tick % 200 === 0) double.cry = { text: 'Ха! Ха! Кхе! Ха!', t: 4 };
        // From here on the reinforcements below are out of reach. writeHistory is not called until
        // the laugher has gone, and its result then decides whether the order is finished.
        return !double && writeHistory(g, q);
      }
      // Whoever was carried home goes out again with company.
      if (aliveTagged(g, 'q_mates').length < 2 && near(g.player, -380, 40, 40) && !g.player.dead) {
        // Help comes whenever fewer than two companions live and the player is alive within 40
        // units of the village point. There is no limit on how often, so the battle stays winnable
        // after heavy losses.
        joinHero(g, ['elfguard', 'archer', 'elfguard']);
        g.msg('Лес прислал ещё троих! Один просил не говорить, что он бухгалтер!', '#c8e0a0');
      }
      return false;
    },
    marker: (g, { d }) =>
      historyMarker(g) ??
      ((d.laugh && at(guest(g, 'laugher'), 'Злой смех', 'talk')) ||
        at(villain(g) ?? aliveTagged(g, 'q_final')[0], villain(g) ? 'Злой' : 'Войско Злого', 'fight')) ??
      at(place(g, 'village'), 'Листва'),
  },
];
