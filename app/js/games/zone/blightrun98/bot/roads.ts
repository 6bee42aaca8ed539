import { lootTake } from '../rules/bag.ts';
import type { Game } from '../rules/game.ts';
import { IT } from '../rules/items.ts';
import { Bot } from './bot.ts';

/** The story from the wicket to Ploughmark, on a road for each way into the depot and over the river. */
export interface Road {
  depot: 'storm' | 'talk' | 'roof';
  bridge: 'paid' | 'sneaked' | 'taken';
  stamp: 'bag' | 'money';
}

export const roads: readonly Road[] = [
  { depot: 'storm', bridge: 'paid', stamp: 'bag' },
  { depot: 'talk', bridge: 'sneaked', stamp: 'money' },
  { depot: 'roof', bridge: 'taken', stamp: 'bag' },
];

/** Takes what the fallen around here no longer need. */
function gather(bot: Bot): void {
  const { game } = bot;
  const near = game.actors.filter(
    (one) => one.dead && one.kind === 'human' && Math.hypot(one.x - game.player.x, one.z - game.player.z) < 14,
  );
  for (const body of near) {
    game.money += body.money;
    body.money = 0;
    for (const { uid, id } of [...body.inv]) if (IT[id]!.kind !== 'pda') lootTake(game, body, uid);
  }
}

const depots: Readonly<Record<Road['depot'], (bot: Bot) => void>> = {
  storm(bot) {
    bot.go(30, -107);
    bot.go(30, -107, {
      seconds: 120,
      within: 3,
      until: ({ group }) => group.call(bot.game, 'atp_team').every((one) => one.dead || one.x > 20),
    });
    bot.talk('shpala', 'Штурмуем', 'Пошли');
    bot.wait(25);
    bot.go(72, -98, { within: 3 });
    gather(bot);
  },
  talk(bot) {
    bot.talk('sluice', 'Пройти', 'Улыбнуться');
  },
  roof(bot) {
    bot.go(134, -60, { within: 3 });
    bot.go(128, -91, { within: 1 });
    bot.climb(
      [121, -90.7],
      [118, -92],
      [118, -113.5],
      [115.2, -113.5],
      [115.2, -98],
      [112, -96.5],
      [106.4, -94],
      [103.6, -92.4],
    );
  },
};

const rivers: Readonly<Record<Road['bridge'], (bot: Bot) => void>> = {
  paid(bot) {
    bot.talk('borkalin', 'Заплатить');
    bot.leave('to_garbage');
  },
  sneaked(bot) {
    bot.go(0, 25, { within: 2 });
    bot.wait(8); // To get one's breath: fourteen seconds are enough for whoever runs.
    bot.go(0, 84, { runs: true, within: 2 });
    bot.leave('to_garbage');
  },
  taken(bot) {
    bot.go(0, -14, { within: 2 });
    bot.attack('borkalin');
    bot.go(0, 12, { within: 3, seconds: 200 });
    bot.go(0, 24, { within: 3, seconds: 200 });
    gather(bot);
    bot.leave('to_garbage');
  },
};

/** Plays it all; `onStage` may look at the game between two parts of the way. */
export function playStory(game: Game, road: Road, onStage: (bot: Bot, name: string) => void = () => {}): Bot {
  const bot = new Bot(game);
  const stage = (name: string) => onStage(bot, name);
  bot.talk('barterov', 'к окну 4', 'вытащу', 'Сразу');
  stage('introduced');
  depots[road.depot](bot);
  stage('at the depot');
  bot.talk('quillan', 'Уходим', 'Развязать');
  stage('Quillan is free');
  if (road.depot === 'roof') bot.climb([103.6, -92.4], [103, -95.9], [101, -96]);
  bot.talk('barterov', 'куда', 'Разберусь');
  stage('the film');
  rivers[road.bridge](bot);
  stage('over the river');
  if (road.stamp === 'money') {
    bot.go(62, 30, { within: 4 });
    bot.sellFor('marrik', 1500);
    bot.talk('marrik', 'Девяносто', '1500');
  } else {
    bot.talk('marrik', 'Девяносто', 'Принесу');
    bot.take('postbag');
    bot.talk('marrik', 'сумка', 'Не надо');
  }
  stage('stamped');
  bot.leave('to_ploughmark');
  return bot;
}
