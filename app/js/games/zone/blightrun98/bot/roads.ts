/*
 * Plays the story through a bot, as a list of stages built from the choices in a road. `playStory`
 * takes the stages in order, skips those whose result already shows in the game, and calls back
 * after each one it plays. The choices pick functions from two tables, one for the depot and one
 * for the river. Since progress is read from the game's own flags, quests and level, a run can go
 * on from a saved game.
 */
import { has, lootTake } from '../rules/bag.ts';
import type { Game } from '../rules/game.ts';
import { IT } from '../rules/items.ts';
import type { Bot } from './bot.ts';

/** The story from the wicket to Ploughmark, on a road for each way into the depot and over the river. */
export interface Road {
  depot: 'storm' | 'talk' | 'roof';
  bridge: 'paid' | 'sneaked' | 'taken';
  stamp: 'bag' | 'money';
}

/**
 * Three roads out of 18 possible mixes: each depot and each bridge appears once, and both stamps
 * are covered.
 */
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
    // Emptied at once, so a second visit to the same body adds nothing. The list of things is
    // copied because looting may change it.
    game.money += body.money;
    body.money = 0;
    for (const { uid, id } of [...body.inv]) if (IT[id]!.kind !== 'pda') lootTake(game, body, uid);
  }
}

/**
 * Keyed by the type in `Road`, so a new way in does not compile until it has an entry here.
 */
const depots: Readonly<Record<Road['depot'], (bot: Bot) => void>> = {
  storm(bot) {
    // Once the attack has begun, a resumed run skips the talk and goes straight in.
    if (!bot.game.flags.atp_attack) {
      bot.go(30, -107);
      bot.go(30, -107, {
        seconds: 120,
        within: 3,
        // The first walk gets to the spot; this one holds there until each of the team is dead or
        // past x 20, for two minutes at most.
        until: (game) => game.group('atp_team').every((one) => one.dead || one.x > 20),
      });
      bot.talk('shpala', 'Штурмуем', 'Пошли');
      bot.wait(25);
    }
    bot.go(72, -98, { within: 3 });
    gather(bot);
  },
  talk(bot) {
    bot.talk('sluice', 'Пройти', 'Улыбнуться');
  },
  roof(bot) {
    bot.go(134, -60, { within: 3 });
    // Gets within 1, as the climb that follows starts in a straight line from here.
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
    // Not paid twice when the stage is begun again.
    if (!bot.game.flags.bridge_paid) bot.talk('borkalin', 'Заплатить');
    bot.leave('to_garbage');
  },
  sneaked(bot) {
    bot.go(0, 25, { within: 2 });
    bot.wait(8); // To get one's breath: fourteen seconds are enough for whoever runs.
    // With `runs` set, foes are ignored all the way across.
    bot.go(0, 84, { runs: true, within: 2 });
    bot.leave('to_garbage');
  },
  taken(bot) {
    bot.go(0, -14, { within: 2 });
    // Returns once he is hostile or dead, or time is up; the walks after it do the rest of the
    // fighting, as they do not run past anybody.
    bot.attack('borkalin');
    bot.go(0, 12, { within: 3, seconds: 200 });
    bot.go(0, 24, { within: 3, seconds: 200 });
    gather(bot);
    bot.leave('to_garbage');
  },
};

interface Stage {
  name: string;
  /**
   * Asked once before `act`, to skip the stage; nobody asks again afterwards.
   */
  isDone(game: Game): boolean;
  /** `pause` may look at the game halfway. */
  act(bot: Bot, pause: (name: string) => void): void;
}

const isStamped = ({ flags }: Game) => flags.stamped === true;

/** Each part can be begun anew from anywhere within it. */
const stagesOf = ({ depot, bridge, stamp }: Road): readonly Stage[] => [
  {
    name: 'introduced',
    isDone: ({ flags }) => flags.intro_done === true,
    act: (bot) => void bot.talk('barterov', 'к окну 4', 'вытащу', 'Сразу'),
  },
  {
    name: 'Quillan is free',
    isDone: ({ flags }) => flags.quillan_free === true,
    act(bot, pause) {
      depots[depot](bot);
      // The game may be swapped during the pause, which is why the talk after it goes through the
      // bot.
      pause('at the depot');
      bot.talk('quillan', 'Уходим', 'Развязать');
    },
  },
  {
    name: 'the film',
    isDone: ({ quests }) => quests.q_flash?.state === 'done',
    act(bot) {
      // Starts from the very point where the way over the roof ended, then goes down in straight
      // lines.
      if (depot === 'roof') bot.climb([103.6, -92.4], [103, -95.9], [101, -96]);
      bot.talk('barterov', 'куда', 'Разберусь');
    },
  },
  { name: 'over the river', isDone: ({ levelId }) => levelId === 'garbage', act: rivers[bridge] },
  stamp === 'money'
    ? {
        name: 'stamped',
        isDone: isStamped,
        act(bot) {
          bot.go(62, 30, { within: 4 });
          // The money has to be there before the talk in which it is offered.
          bot.sellFor('marrik', 1500);
          bot.talk('marrik', 'Девяносто', '1500');
        },
      }
    : {
        name: 'stamped',
        isDone: isStamped,
        act(bot) {
          // Each step is skipped if already done: the errand taken on, then the bag picked up.
          if (!bot.game.quests.q_marrik?.stage) bot.talk('marrik', 'Девяносто', 'Принесу');
          if (!has(bot.game, 'postbag')) bot.take('postbag');
          bot.talk('marrik', 'сумка', 'Не надо');
        },
      },
  { name: 'at the field', isDone: ({ flags }) => flags.finished === true, act: (bot) => bot.leave('to_ploughmark') },
];

/** Plays on from wherever the game is; `onStage` may look at it between two parts of the way. */
export function playStory(bot: Bot, road: Road, onStage: (bot: Bot, name: string) => void = () => {}): void {
  for (const { name, isDone, act } of stagesOf(road)) {
    // Reads `bot.game` anew for each stage, so `onStage` may put a reloaded game in its place.
    if (isDone(bot.game)) continue;
    act(bot, (halfway) => onStage(bot, halfway));
    onStage(bot, name);
  }
}
