/*
 * Runs the radio conversation in which the detective commands three men, and the scene that
 * follows once their work is done. The menu has two steps: `dialog.stage` holds the chosen man, or
 * null while nobody is chosen, and `options` builds its list from that. Picking an order hands
 * both choices to `obey`, which plays the matching reply and compares the man with `right`. Story
 * flags record the finished deeds, and the one that completes the set closes the dialogue and
 * starts `cornered`.
 */
import type { Conversation, DialogOption, Handler, Script } from '../kit/records.ts';
import type { Game } from '../kit/stage/game.ts';
import { lines } from '../kit/stage/lines.ts';

const trio = { ofrey: 'Офри', zenock: 'Зенок', tollup: 'Толлап' } as const;
type Who = keyof typeof trio;
const orders = {
  camera: 'Закрой глаз гипнокамере!',
  remote: 'Отбери у Флиндера пульт!',
  cage: 'Выпусти Плимба!',
} as const;
type Order = keyof typeof orders;

/** What a deed leaves in the story. */
const flags: Readonly<Record<Order, string>> = { camera: 'cameraOff', remote: 'remoteGone', cage: 'cageOpen' };

/** Whoever seems made for an order spoils it; the wrong one gets it done. */
const results: Readonly<Record<Order, Readonly<Record<Who, Handler>>>> = {
  camera: {
    ofrey: lines`
      ofrey: Закрасить глаз. Слушаюсь.
      flinder: Ха! Я знал, что ты художник! У камеры дворник!
      drovik: Вытерла и моргнула. Слишком очевидный человек для этой работы.
    `,
    tollup: lines`
      tollup: Я камера! Я тоже камера! Вжжж!
      drovik: Теперь их две. И вторая смотрит с упрёком.
    `,
    zenock: lines`
      zenock: Беру. Упакуйте.
      drovik: Надел на неё корзину и ищет кассу. Камера видит только прутья.
      flinder: Нет! Моя спираль теперь в клеточку!
    `,
  },
  remote: {
    zenock: lines`
      zenock: Пульт. В корзину. На кассу.
      flinder: Сначала чек! Без чека не выдаём!
      drovik: Пошёл искать чек. Честность сейчас некстати.
    `,
    ofrey: lines`
      ofrey: Отобрать… кисточкой… как?
      drovik: Нарисовал на Флиндере пульт. У Флиндера стало два пульта.
    `,
    tollup: lines`
      tollup: Филя! Я мама! Ты опять играешь с телевизором?
      flinder: Мама?! Я только одну передачу!
      tollup: Пульт на стол. И надень шапку.
      drovik: Отдал. Двумя руками. Никто не вырастает до конца.
    `,
  },
  cage: {
    tollup: lines`
      tollup: Я кролик! Меня тоже надо спасать!
      plimb: Ура, нас теперь двое! Тут тесно, но весело!
      drovik: Выйди оттуда, Толлап. Одного кролика уже много.
    `,
    zenock: lines`
      zenock: Беру клетку. С кроликом дешевле?
      plimb: Меня купили! За сколько? Дорого?
      drovik: Положил клетку в корзину. Плимб теперь заперт дважды.
    `,
    ofrey: lines`
      ofrey: Открыть не умею. Нарисовать могу.
      drovik: Нарисовал на клетке открытую дверь.
      plimb: О! Открыто!
      drovik: Плимб, это крас… Он вышел. Ладно. Не буду ему объяснять.
    `,
  },
};

/**
 * The one man per order whose attempt counts: `ofrey` at the camera plays his failure and sets
 * nothing, while `zenock` ends with `cameraOff` set. The scenes in `results` have to agree with
 * this table by hand.
 */
const right: Readonly<Record<Order, Who>> = { camera: 'zenock', remote: 'tollup', cage: 'ofrey' };

function* obey(g: Game, who: Who, order: Order): Script {
  // A finished deed is refused before its scene, so a repeated order can neither replay it nor
  // start `cornered` again.
  if (g.flags[flags[order]]) {
    yield g.say(who, 'Уже сделано. Перематывать не надо.');
    return;
  }
  yield* g.exec(results[order][who], `order.${order}.${who}`);
  if (right[order] !== who) {
    // Reached by failed orders only. The hint belongs to the exact value 2, so it does not return
    // at 3 or 4.
    if (g.count('wrongOrder') === 2)
      yield g.say('drovik', 'Каждому поручаю его дело, и всё идёт прахом. Флиндер их знает. Надо поручать не тем.');
    return;
  }
  g.flags[flags[order]] = true;
  g.sfx('chime');
  if (order === 'cage') freePartner(g);
  // The orders may succeed in any sequence, so all three flags are tested after each success.
  if (g.flags.cameraOff && g.flags.remoteGone && g.flags.cageOpen) {
    g.endDialog();
    yield* cornered(g);
  }
}

/**
 * Ends Plimb's captivity in several places that have to agree: the actor follows `drovik` again,
 * stands in the studio, `plimbAway` is cleared, and he is given back as an item.
 */
function freePartner(g: Game): void {
  Object.assign(g.actor('plimb'), { scripted: false, follow: 'drovik', act: '', keepAct: false });
  g.place('plimb', 'studio', 92, 178, 'e');
  g.flags.plimbAway = false;
  g.give('plimb');
}

function* cornered(g: Game): Script {
  yield* lines`
    flinder: Стойте! Вы не понимаете! Девять сезонов! Вы хоть раз спросили, НА ЧЁМ сидели эти трое?
    plimb: На кресле!
    flinder: Я БЫЛ КРЕСЛОМ! Ведущий! С дипломом! Внутри кресла! Бюджета на мебель не было!
    drovik: Поэтому вас никто не видел.
    flinder: Меня чувствовали! Но не ценили! А теперь полюбят все! У меня ещё есть экран! Огромный!
    drovik: Экран есть. Пульта нет. Если сейчас что-нибудь поставить, выключить он не сможет.
    plimb: А что поставить?
    drovik: Что-нибудь, чего смотреть нельзя.
  `(g);
  g.flags.cornered = true;
}

export const commands: Conversation = {
  start: 'Раз-раз. Говорит Дровик на волне Мастера. Слушай мою команду.',
  options(_, dialog) {
    const who = dialog.stage as Who | null;
    if (!who)
      return [
        ...(Object.keys(trio) as Who[]).map(
          (id): DialogOption => ({
            id,
            text: `${trio[id]}!`,
            icon: id,
            run: () => {
              dialog.stage = id;
              return `${id}: Слушаюсь.`;
            },
          }),
        ),
        { id: 'bye', text: 'Вольно.', icon: 'bye', end: true },
      ];
    return [
      ...(Object.keys(orders) as Order[]).map(
        (order): DialogOption => ({
          id: order,
          text: orders[order],
          icon: 'q',
          run: (g: Game) => {
            // Cleared before the order runs, so the next list starts with the choice of a man
            // again, whether the order succeeds or fails; `who` still holds the old choice.
            dialog.stage = null;
            return obey(g, who, order);
          },
        }),
      ),
      {
        id: 'back',
        text: 'Отставить.',
        icon: 'bye',
        run: () => {
          dialog.stage = null;
        },
      },
    ];
  },
};
