/*
 * Plays fights as conversations: a close-up shows the two sides, and the moves are the answers of
 * a menu. startBattle stores the foe and the turn in g.visit.battle, shows the close-up and opens
 * the battle5 conversation, whose options are picked from that record. The slime's menu stays the
 * same throughout, while against the aunt the turn has to pass from defend to attack first. A move
 * that ends the fight goes through leaveBattle, which closes the menu and brings back the place
 * and its music; other moves leave the fight standing.
 */
import type { Conversation, DialogOption, Script, Wait } from '../kit/records.ts';
import type { Game } from '../kit/stage/game.ts';
import { sayAll } from '../kit/stage/lines.ts';
import { netMusic } from './music.ts';

// Whoever meets somebody stronger in the net gets a menu.

interface Battle {
  foe: 'slime' | 'auntie';
  /** Whose move it is not: `defend` while the foe strikes. */
  turn: 'defend' | 'attack';
}
/**
 * The cast hides that the record may be missing, so this holds only once startBattle has run.
 * battle5 and foeSays both depend on it.
 */
const battleOf = ({ visit }: Game) => visit.battle as Battle;

/** Over the field, in the colour of great deeds. */
const narr = (g: Game, text: string) => g.say(null, text, { key: 'narr', x: 160, y: 50, width: 300 });
const foeSays = (g: Game, text: string) => g.say(null, text, { key: battleOf(g).foe, x: 84, y: 52, width: 150 });
const plimbSays = (g: Game, text: string) =>
  g.say(null, text, { key: 'plimb', x: 276, y: 80, width: 130, color: g.colorOf('plimb') });
const drovikSays = (g: Game, text: string) =>
  g.say(null, text, { key: 'drovik', x: 214, y: 58, width: 190, color: g.colorOf('drovik') });

/**
 * The record must be there before the first line, as foeSays reads the foe from it. Every fight
 * starts it afresh, so an attack turn won from the aunt earlier does not carry over.
 */
export function* startBattle(g: Game, foe: Battle['foe']): Script {
  g.visit.battle = { foe, turn: foe === 'auntie' ? 'defend' : 'attack' } satisfies Battle;
  g.sfx('swell');
  yield g.fadeOut(5);
  // Swapped between the two fades, so the change of picture is not seen. leaveBattle does the same
  // on the way out.
  g.closeup = { kind: 'battle5', foe, t0: g.time, foeAct: '', drovikAct: '' };
  g.music('battle5');
  yield g.fadeIn(5);
  if (foe === 'slime') yield narr(g, 'В бой вступает СЛИЗЕНЬ. Сила 2. Против вашей 3. Исход ясен. Почти всем.');
  else {
    yield narr(g, 'В бой вступает ТЁТУШКА. Броня +1, сковорода чугунная. Первый ход её.');
    yield foeSays(g, 'Бледные! Без шарфа! Все на карантин!');
  }
  yield g.talkTo('battle5');
}

function* leaveBattle(g: Game): Script {
  g.endDialog();
  yield g.fadeOut(5);
  g.closeup = null;
  g.music(netMusic(g));
  yield g.fadeIn(5);
}

/** She strikes first; it is the only thing about her that is quick. */
export function* panHit(g: Game): Generator<Wait, 'lost', number> {
  const { closeup } = g;
  Object.assign(closeup!, { foeAct: 'swing', panT: g.time });
  g.sfx('whoosh');
  // The swing is seen for 0.32 seconds before the clang, the shake and the fall come together.
  yield 0.32;
  g.sfx('clang');
  g.fx.shake = 0.7;
  Object.assign(closeup!, { drovikAct: 'ko' });
  yield narr(g, 'Сковорода нашла шляпу. Под шляпой был дуршлаг. Его слышал весь квартал.');
  yield plimbSays(
    g,
    g.flags.jackTaken ? 'Мы же её отключили! Она ударила по памяти!' : 'Так нечестно! Она первая! Она всегда первая!',
  );
  g.flags.auntieLost = true;
  // Counted under the name that isImpatient looks at. After two losses, and with jackTaken set,
  // defence also offers the partner's own move.
  g.count('auntieLosses');
  return 'lost';
}

function* loseToPan(g: Game): Script {
  yield* panHit(g);
  yield* leaveBattle(g);
  yield* sayAll(
    g,
    g.flags.jackTaken
      ? ['Она отключена, но замахнуться успела. В следующий раз не буду дёргаться. Подожду.']
      : [
          'Быстрая. В сети так быстро ходит тот, у кого хороший провод.',
          'plimb: А провод у неё где? Он же должен откуда-то расти! Поищем на настоящей улице!',
        ],
  );
}

// ── The slime ──

function* winSlime(g: Game, how: 'hug' | 'blow', ...said: readonly string[]): Script {
  // Both ways of winning end alike, with the slime gone from its place and in the bag. They differ
  // in the lines told and in what the close-up is given: a hug, or a hurt foe with the time of the
  // hit.
  Object.assign(g.closeup!, how === 'hug' ? { hug: true } : { foeAct: 'hurt', hitT: g.time });
  g.sfx('splat');
  for (const text of said) yield narr(g, text);
  g.sfx('fanfare');
  yield* leaveBattle(g);
  g.visit.slime = false;
  g.place('slime', 'nowhere');
  g.give('slime');
  yield* sayAll(g, [
    'Слизень теперь в кармане. Скользкий, тёплый, без претензий.',
    'plimb: Я назвал его Клей! А он назвал меня «бульк»!',
  ]);
}

const slimeMoves: readonly DialogOption[] = [
  {
    id: 'attack',
    text: 'Атаковать. Сила 3.',
    icon: 'gun',
    say: false,
    run: (g: Game) =>
      winSlime(
        g,
        'blow',
        'ДРОВИК атакует. Три больше двух. Слизень говорит «бульк» и сдаётся.',
        'Получено: 12 опыта, 40 вины, один слизень.',
      ),
  },
  {
    id: 'plimb',
    text: 'Плимб, твой ход.',
    icon: 'plimbhead',
    say: false,
    run: (g: Game) =>
      winSlime(
        g,
        'hug',
        'ПЛИМБ применяет ОБЪЯТИЕ. Слизень не знал, что так можно.',
        'Слизень переходит на вашу сторону. И на ваш рукав.',
      ),
  },
  {
    id: 'defend',
    text: 'Защищаться.',
    icon: 'colander',
    say: false,
    // Costs nothing and leaves the fight as it was, since neither the record nor the close-up is
    // touched.
    *run(g: Game): Script {
      yield narr(g, 'СЛИЗЕНЬ атакует. Урон: 0. Он просился на руки.');
      yield drovikSays(g, 'Тяжёлый бой. Морально.');
    },
  },
  {
    id: 'run',
    text: 'Убежать.',
    icon: 'bye',
    say: false,
    // Nothing is given and visit.slime is left alone, unlike after a win.
    *run(g: Game): Script {
      yield narr(g, 'Вы убегаете от слизня. Летописец отвернулся.');
      yield* leaveBattle(g);
    },
  },
];

// ── The aunt ──

function* winAuntie(g: Game): Script {
  // Reached from two menus: the attack turn, and the defence once isImpatient holds. It does not
  // look at the turn, so it wins from either.
  Object.assign(g.closeup!, { hug: true, foeAct: 'calm' });
  yield narr(g, 'ПЛИМБ применяет ОБЪЯТИЕ. Броня +1 от объятий не защищает. Она из фланели.');
  yield foeSays(g, 'Тёпленький… Покормленный… А я-то думала, никто не бережётся.');
  yield plimbSays(g, 'Мы бережёмся! Мы друг друга бережём! И вас!');
  g.sfx('fanfare');
  yield narr(g, 'ТЁТУШКА повержена. Она идёт домой пить чай. Карантин снят, шарф выдан.');
  // Set before the fight is left, while she is moved away only once the street is back.
  g.flags.auntieGone = true;
  yield* leaveBattle(g);
  g.place('auntie', 'nowhere');
  yield* sayAll(g, ['Дорога к машине свободна. На шее у меня шарф. Когда она успела?']);
}

/** Whoever has lost to her twice is not asked to be clever a third time. */
const isImpatient = ({ flags, seen }: Game) => flags.jackTaken && (seen.auntieLosses ?? 0) >= 2;

const defence: readonly DialogOption[] = [
  { id: 'hat', text: 'Закрыться шляпой.', icon: 'drovik', say: false, run: loseToPan },
  { id: 'dodge', text: 'Отскочить.', icon: 'duck', say: false, run: loseToPan },
  {
    id: 'wait',
    text: 'Стоять и ждать.',
    icon: 'q',
    say: false,
    *run(g: Game): Script {
      // Waiting is the right answer only with jackTaken set; before that it loses like the hat and
      // the dodge.
      if (!g.flags.jackTaken) {
        yield* loseToPan(g);
        return;
      }
      Object.assign(g.closeup!, { foeAct: 'frozen' });
      g.sfx('vcr');
      yield narr(g, 'ТЁТУШКА замахивается и… «Соединение с тётушкой потеряно. Переподключение: 1 %».');
      yield plimbSays(g, 'Она застыла! Как холодец! Наш ход!');
      // This alone moves the fight on: the next time battle5 is asked for options, it gives attack
      // instead of defence.
      battleOf(g).turn = 'attack';
    },
  },
  {
    id: 'plimb',
    text: 'Плимб! Сам!',
    icon: 'plimbhead',
    say: false,
    when: isImpatient,
    run: winAuntie,
  },
];

const attack: readonly DialogOption[] = [
  {
    id: 'attack',
    text: 'Атаковать. Сила 3.',
    icon: 'gun',
    say: false,
    run: [
      function* (this: Game): Script {
        Object.assign(this.closeup!, { hitT: this.time });
        yield narr(this, 'ДРОВИК атакует халат. Халат ватный. Урон: 0. Халату приятно.');
        yield drovikSays(this, 'Сила тут ни при чём. Ей нужно другое.');
      },
      function* (this: Game): Script {
        yield narr(this, '«Переподключение: 99 %». Не стоило её тормошить.');
        yield* loseToPan(this);
      },
    ],
  },
  {
    id: 'sword',
    text: 'Меч +2.',
    icon: 'sword2',
    say: false,
    when: (g) => g.has('sword2'),
    // A remark and no more: the sword changes nothing in the fight.
    *run(g: Game): Script {
      yield drovikSays(g, 'Нет. Женщина в тапках. У отца бы язык отсох мне такое объяснять.');
    },
  },
  { id: 'plimb', text: 'Плимб, обними её.', icon: 'plimbhead', say: false, run: winAuntie },
];

const retreat: DialogOption = {
  id: 'run',
  text: 'Отступить.',
  icon: 'bye',
  say: false,
  // Added on both turns against the aunt. It counts no loss and sets no flag, so she is still
  // there to be met.
  *run(g: Game): Script {
    yield foeSays(g, 'И ноги вытри!');
    yield* leaveBattle(g);
  },
};

export const battle5: Conversation = {
  // A function and not a fixed list, because the turn can change while the conversation is open.
  // The slime has its own way to run, so retreat is added for the aunt alone.
  options: (g) => {
    const { foe, turn } = battleOf(g);
    if (foe === 'slime') return slimeMoves;
    return [...(turn === 'defend' ? defence : attack), retreat];
  },
};
