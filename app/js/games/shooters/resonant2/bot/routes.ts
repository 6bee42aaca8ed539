import { vadd, vec } from '../rules/math.ts';
import type { Bot, Play } from './bot.ts';

/** The way through each chapter. */
export const routes: Readonly<Record<string, (bot: Bot) => Play>> = {
  *c01(bot) {
    const { game } = bot;
    for (
      let tries = 0;
      tries < 12 && !game.flag('item:key') && game.propsOf('keybox').length > 0 && game.propsOf('keybox')[0]!.pos.y > 3;
      tries++
    ) {
      yield* bot.take('first stool');
      yield* bot.go(1.95, 2.5, { reach: 0.5 });
      yield* bot.throwAt(vadd(game.propsOf('keybox')[0]!.pos, vec(0, 0.2, 0)));
      yield* bot.wait(1);
    }
    if (game.propsOf('keybox').length > 0) {
      yield* bot.take('keybox');
      yield* bot.throwAt(vec(6, 1, 14));
    }
    yield* bot.wait(1);
    const key = game.items.find(({ type }) => type === 'key');
    if (key) yield* bot.goTo({ ...key.pos, y: 0 }, { reach: 0.5, until: ['item', 'key'] });
    yield* bot.go(3.6, 3.4);
    yield* bot.go(8.8, 1.75, { reach: 0.8 });
    yield* bot.go(7.4, 6);
    yield* bot.beat('canteen');
    yield* bot.go(11.5, 7.5);
    yield* bot.press('two');
    yield* bot.go(15.4, 7.6);
    yield* bot.go(17.5, 6);
    yield* bot.wait(5);
  },
};
