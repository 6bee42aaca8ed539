/*
 * Runs the arcade game with the rats, from paying to the prize. startWhack first refuses to risk a
 * token that is still needed, then takes the payment, then hands over to playWhack, which gets the
 * outcome handler. What was paid is remembered until that handler runs, because a loss gives a
 * token back.
 */
import { playWhack } from '../kit/arcade/whack.ts';
import type { Script } from '../kit/records.ts';
import type { Game } from '../kit/stage/game.ts';
import { lines } from '../kit/stage/lines.ts';

/** The rat sells its ace for a token: until then the last one stays in the pocket. */
export const isLastToken = ({ flags, inv }: Game): boolean =>
  inv.includes('token') && !inv.includes('sack') && !flags.aceGot && !flags.pokerWon;

/** Pays for one game: from the sack, or with a token; false when nothing is there that may be spent. */
export function payToken(g: Game): false | 'sack' | 'token' {
  // The sack is asked first and never dropped, so its owner plays without limit and keeps any
  // single token.
  if (g.has('sack')) return 'sack';
  if (!g.has('token') || isLastToken(g)) return false;
  g.drop('token');
  return 'token';
}

export function* startWhack(g: Game): Script {
  // payToken would also answer false here. Asking first lets the false below mean that there is no
  // token at all.
  if (isLastToken(g)) {
    yield* lines`
      drovik: Жетон один. Его я придержу: такие вещи лучше показать Ниббету. Он меняется.
      plimb: А крысы? Они уже выглядывают!
    `(g);
    return;
  }
  const paid = payToken(g);
  if (!paid) {
    yield g.say('drovik', 'Автомат хочет жетон. Я тоже много чего хочу.');
    return;
  }
  if (paid === 'sack') yield g.say('drovik', 'Один жетон из десяти миллионов. Мешок не похудел.');
  g.sfx('chips');
  yield* playWhack(g, {
    id: 'whack',
    begin: g.flags.armTaken
      ? ['drovik: Молотка нет. Буду бить шляпой. Чужой, у них запасная.']
      : ['plimb: Бей крыс! Меня не бей! Я иногда выглядываю, мне интересно!'],
    lost: ['plimb: Время вышло! Крысы смеются! Они сказали, ещё раз бесплатно, им понравилось!'],
    *after(game, hasWon) {
      if (!hasWon) {
        // Only a token is returned, since the sack lost nothing. A player with one token can
        // therefore lose any number of times.
        if (paid === 'token') {
          game.give('token');
          yield game.say('drovik', 'Автомат выплюнул жетон. Ему за меня неловко.');
        }
        return;
      }
      // The arm is given once: later wins end here with talk.
      if (game.flags.armTaken) {
        yield* game.exec(
          [
            'Рекорд. В графе «имя» крысы написали «Опять он».',
            lines`
              plimb: Ты чемпион! Тебя боятся все крысы!
              nibbet: Не все.
              drovik: Он-то тут откуда?
            `,
          ],
          'whack.again',
        );
        return;
      }
      yield* lines`
        plimb: Победа! Крысы выбросили белый флаг! И молоток!
        drovik: Верёвка лопнула. Это не молоток. Это рука однорукого бандита.
        plimb: Он теперь безрукий бандит! Ему нечем бандитить!
      `(game);
      game.flags.armTaken = true;
      game.give('arm');
      game.sfx('pickup');
    },
  });
}
