/*
 * Runs the card game against wembric, from the refusals at the table to the prizes. playCards
 * hands playHighCard the dealer, the taunts and a closing scene, which goes on to won or lost. The
 * flags tie it together: lost sets pokerLost, which ends the fixed deals, aceOnNose fixes the deal
 * the other way, and won sets pokerWon, which closes the table.
 */
import { type PlayingCard, playHighCard } from '../kit/arcade/high-card.ts';
import type { Script } from '../kit/records.ts';
import type { Game } from '../kit/stage/game.ts';
import { lines } from '../kit/stage/lines.ts';

/** Hearts, diamonds, clubs and spades. */
export const SUITS = ['h', 'd', 'c', 's'] as const;

/** The sharper's card and the detective's. The first game is lost whatever chance says; an ace on the nose wins the next. */
export function deal({ flags, rng }: Game): readonly [theirs: PlayingCard, mine: PlayingCard] {
  // Tested before pokerLost, so the ace wins, 9 against 2, even if no game has been lost yet.
  if (flags.aceOnNose)
    return [
      { rank: 2, suit: 'h' },
      { rank: 9, suit: 'c' },
    ];
  const draw = (): PlayingCard => ({ rank: rng.int(13), suit: SUITS[rng.int(4)]! });
  const theirs = draw();
  let mine = draw();
  // Drawing again until the ranks differ rules out a tie, so whoever calls this needs no rule for
  // one.
  while (mine.rank === theirs.rank) mine = draw();
  // Until the first loss the higher card goes to the sharper. Drawn 4 for him and 10 for the
  // detective, the pair is returned as 10 and 4; once pokerLost is set the same draw stays as it
  // fell.
  return !flags.pokerLost && mine.rank > theirs.rank ? [mine, theirs] : [theirs, mine];
}

function* lost(g: Game): Script {
  if (!g.flags.pokerLost) {
    // Set before the talk, so the very next deal is an honest one.
    g.flags.pokerLost = true;
    yield* lines`
      wembric: Пуговицы кончились? Тогда я возьму ваше честное слово.
      drovik: Честное слово, я…
      wembric: Нет-нет. Оно уже у меня.
      drovik: Плимб, я проиграл честное слово.
      plimb: Ничего! У тебя осталось ещё много нечестных!
      plimb: А он всё время смотрел не на тебя! Он смотрел тебе за спину! Там красивый нос!
    `(g);
    return;
  }
  yield* g.exec(
    [
      lines`
        wembric: Снова без пуговиц. Плащ держится на привычке?
        plimb: У меня есть ещё! Я их ношу во рту, для сохранности!
      `,
      lines`
        drovik: Он знает мои карты раньше меня.
        plimb: Может, спросишь у него, какие у тебя? Сэкономим время!
      `,
      lines`
        wembric: Приходите ещё. Я не уйду. Я никогда не ухожу.
        drovik: Честное слово… Ах да.
      `,
    ],
    'poker.lost',
  );
}

function* won(g: Game): Script {
  // Both flags stand before the first line is spoken; the token comes after the talk.
  g.flags.pokerWon = true;
  g.flags.backroom = true;
  g.sfx('fanfare');
  if (g.flags.aceOnNose)
    yield* lines`
      wembric: Валет?! А где туз? Я видел туза! Я видел его вот этими… носом!
      drovik: Туз на носу. А вы смотрели туда, а не на меня. Это даже обидно.
      wembric: Но все тузы в моём рукаве! Я их сам туда сдал!
      plimb: Этот не из рукава! Этот из крысы!
    `(g);
  else
    yield* lines`
      wembric: Этого не может быть. Я же видел ваши карты!
      drovik: Я тоже. И всё равно играл. Это называется характер.
      plimb: Это называется повезло! Я рядом стоял и держал уши крестиком!
    `(g);
  yield* lines`
    wembric: Забирайте ваше честное слово. Оно чуть поношенное. И вот жетон, мне его носить тяжело.
  `(g);
  g.give('token');
  g.sfx('pickup');
  // Without cuddly in the room nobody can point to the door, so the scene ends here. The backroom
  // flag is already set.
  if (g.actor('cuddly').room !== 'casino') return;
  yield* lines`
    cuddly: Три года. Три года мы хотели, чтобы он хоть раз проиграл. Стулья под ним уже дважды меняли. Вместе с ним.
    cuddly: Таких людей семья обнимает. Задняя дверь. Скажите, что от Кадли.
  `(g);
  g.camLock = 264;
  yield 0.8;
  yield* lines`guard: Слышал.`(g);
  // Whatever is locked here must be released, or the view stays held after the guard has spoken.
  g.camLock = null;
}

/** A seat at the table, for as long as the buttons last. */
export function* playCards(g: Game): Script {
  // Asked before pokerWon, since both may be set by then and an empty chair cannot answer.
  if (g.flags.meatStolen) {
    yield g.say('drovik', 'Играть не с кем. Стул ещё тёплый, а партнёр уже горячий.');
    return;
  }
  if (g.flags.pokerWon) {
    yield g.say('wembric', 'С вами больше не сажусь. То есть не встаю. То есть идите.');
    return;
  }
  if (g.first('rules'))
    yield* lines`
      wembric: Игра простая. По карте на брата, старшая берёт. Играем на пуговицы.
      drovik: Почему на пуговицы?
      cuddly: У нас тут половина гостей ими смотрит.
    `(g);
  else yield g.say('drovik', g.rng.pick(['Сдавайте.', 'Ещё партию. Я почти застёгнут.', 'Пуговицы на стол.']));
  yield* playHighCard(g, {
    rival: 'wembric',
    deal,
    isBold: ({ flags }) => Boolean(flags.aceOnNose),
    says: {
      begin: g.flags.aceOnNose
        ? ['Туз? У вас? Не верю. Все тузы сегодня у меня. То есть в колоде.']
        : ['Вскрыть и проиграть стоит две пуговицы, спасовать одну. Выбирайте, как вам удобнее раздеваться.'],
      lost: [
        'Моя старше. Она вообще в возрасте.',
        'Ах, какая жалость. Пуговку сюда.',
        'Вы играете честно. Это заметно.',
        'Не смотрите на рукав. Там рука.',
      ],
      beaten: [
        'Я уже спасовал. В уме. Держите одну.',
        'Одну пуговицу. На бедность.',
        'Вы это заметили? Я тоже. Поэтому и пас.',
      ],
      passed: ['Пас? Мудро. Дешевле на пуговицу.', 'Бережёте штаны? Понимаю.', 'Осторожный. Таких я ем дольше.'],
      bold: ['Я знаю, что вы жульничаете! Ставлю всё! Вскрывайте вашего туза!'],
    },
    *after(game, hasWon) {
      // There are three outcomes. Undefined means the player got up, and it must be caught first:
      // it is falsy and would otherwise run lost, setting pokerLost without a lost game.
      if (hasWon === undefined) yield game.say('wembric', 'Уже встаёте? А я вот не умею.');
      else yield* hasWon ? won(game) : lost(game);
    },
  });
}
