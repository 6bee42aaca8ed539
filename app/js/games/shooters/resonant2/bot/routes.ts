import { vadd, vec } from '../rules/math.ts';
import type { Bot, Play } from './bot.ts';

/** The shelf, the stool, and the key that comes down. */
function* leaveLodge(bot: Bot): Play {
  const { game } = bot;
  for (
    let tries = 0;
    tries < 12 && !game.flag('item:key') && game.propsOf('keybox').length > 0 && game.propsOf('keybox')[0]!.pos.y > 3;
    tries++
  ) {
    yield* bot.take('first stool');
    yield* bot.go(1.95, 2.45 + (tries % 3) * 0.15, { reach: 0.4 });
    yield* bot.throwAt(vadd(game.propsOf('keybox')[0]!.pos, vec(0, 0.2 + (tries % 4) * 0.12, 0)));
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
}

function* findExit(bot: Bot): Play {
  yield* bot.go(11.5, 7.5);
  yield* bot.press('two');
  yield* bot.go(15.4, 7.6);
  yield* bot.go(17.5, 6);
  yield* bot.wait(5);
}

/** The first chapter with nothing but a stool: an examiner once got as far as the fifth. */
export function* onlyStool(bot: Bot): Play {
  const { game } = bot;
  yield* leaveLodge(bot);
  const boards = game.propsOf('canteen boards')[0]!;
  for (let tries = 0; tries < 16 && !boards.dead; tries++) {
    yield* bot.take('first stool');
    yield* bot.go(7.38, 4.35, { reach: 0.5 });
    yield* bot.throwAt(vec(boards.pos.x, 1.2, boards.pos.z));
    yield* bot.wait(0.8);
  }
  yield* bot.take('first stool');
  yield* bot.go(7.4, 5.6);
  yield* bot.beat('canteen');
  yield* findExit(bot);
}

/** The way through each chapter. */
export const routes: Readonly<Record<string, (bot: Bot) => Play>> = {
  *c01(bot) {
    yield* leaveLodge(bot);
    yield* bot.go(8.8, 1.75, { reach: 0.8 });
    yield* bot.go(7.4, 6);
    yield* bot.beat('canteen');
    yield* findExit(bot);
  },
  *c02(bot) {
    const { game } = bot;
    yield* bot.go(4, 2.9, { until: ['weapon', 'pistol'] });
    yield* bot.go(2.4, 4.6);
    yield* bot.go(7.6, 3.4);
    yield* bot.beat('kennel');
    yield* bot.go(6.6, 5.6);
    yield* bot.go(6.5, 7);
    yield* bot.wait(['flag', 'pippetJumped']);
    yield* bot.take('melon');
    yield* bot.put(10.7, 4.8);
    yield* bot.wait(['open', 'pets'], { seconds: 90 });
    yield* bot.go(12.6, 5.4);
    yield* bot.go(15.6, 4.5, { seconds: 60 });
    yield* bot.beat('attic');
    yield* bot.take('attic crate');
    yield* bot.put(16.5, 2.7);
    if (!game.doors.some(({ tag, open }) => tag === 'hatch' && open)) throw new Error('the scale wants more');
    yield* bot.go(17.5, 4.9);
    yield* bot.wait(8);
  },
  *c03(bot) {
    yield* bot.press('valve');
    yield* bot.wait(10);
    yield* bot.swim(6.5, 2.5);
    yield* bot.go(8.6, 3.5);
    yield* bot.beat('boiler');
    yield* bot.take('step');
    yield* bot.put(12.42, 3.95);
    yield* bot.go(11.9, 4.3);
    yield* bot.hop(12.42, 3.95, { reach: 0.4 });
    yield* bot.hop(12.8, 3.92);
    yield* bot.hop(13.4, 3.5);
    yield* bot.go(15.5, 7);
    yield* bot.push('rope');
    yield* bot.hop(16.6, 6.6);
    yield* bot.wait(21);
    yield* bot.hop(17, 11.5);
    yield* bot.beat('pier');
    yield* bot.press('wheel');
    yield* bot.go(16.5, 11.4);
    yield* bot.push('back');
    yield* bot.hop(16.6, 10.4);
    yield* bot.wait(20);
    yield* bot.hop(15.5, 6.6);
    yield* bot.go(15.5, 3.6);
    yield* bot.hop(17, 3.4);
    yield* bot.go(21.6, 3.8);
    yield* bot.wait(4);
  },

  *c04(bot) {
    yield* bot.go(3.7, 2);
    yield* bot.board();
    yield* bot.drive([
      [12, 2],
      [56, 2],
      [59, 3.5],
      [56, 5],
      [46, 5],
      [36, 5],
      [27, 4.5],
      [19, 4.5],
      [6, 5],
      [3, 6.5],
      [6, 8],
      [42, 8.4],
      [49, 8.5],
      [57, 8],
      [59, 9.5],
      [56, 11],
      [37, 11],
    ]);
    yield* bot.drive([[34.4, 11.6]], { most: 5, reach: 2.5 });
    yield* bot.leave();
    yield* bot.swim(34, 12.4);
    yield* bot.beat('gate guard');
    yield* bot.press('gate');
    yield* bot.go(34.2, 12.3);
    yield* bot.board();
    yield* bot.drive([
      [29, 11],
      [6, 11],
      [3, 12.5],
      [6, 14],
      [12, 13.5],
      [19, 13.5],
      [26, 14],
      [40, 14],
      [57, 14],
      [59, 15.5],
      [56, 17],
      [6, 17],
      [3, 18.5],
      [6, 20],
      [30, 19.5],
      [33, 19.5],
      [37, 19.5],
      [57, 20],
      [59, 21.5],
      [56, 23],
      [23, 23.4],
      [18, 23.4],
      [6, 23],
      [3, 24.5],
      [6, 26],
      [55, 26],
    ]);
    yield* bot.leave();
    yield* bot.swim(59.4, 26);
    yield* bot.wait(6);
  },

  *c05(bot) {
    const { game } = bot;
    yield* bot.go(3, 1.62, { until: ['weapon', 'gravgun'], reach: 0.2 });
    yield* bot.go(1.5, 2.8, { until: ['flag', 'took:suit'] });
    yield* bot.go(5.3, 3.6);
    yield* bot.clear(6.4, 3.5, 1.2, vec(14, 1, 16));
    yield* bot.go(8.6, 3.5);
    yield* bot.beat('store turret');
    yield* bot.take('pass box');
    yield* bot.throwAt(vec(48, 1, 12));
    yield* bot.wait(1);
    for (let tries = 0; tries < 4 && game.propsOf('pass box').length > 0; tries++) {
      yield* bot.take('pass box');
      yield* bot.throwAt(vec(48, 1, 12));
      yield* bot.wait(1);
    }
    const pass = game.items.find(({ type }) => type === 'pass');
    if (pass) yield* bot.goTo({ ...pass.pos, y: 0 }, { reach: 0.5, until: ['item', 'pass'] });
    yield* bot.go(10.5, 6.6);
    for (
      let tries = 0;
      tries < 14 && !game.flag('group:squad') && !game.npcs.some(({ type }) => type === 'dropship');
      tries++
    ) {
      const barrel = game.props.find(
        ({ type, pos, tag }) =>
          type === 'barrel' && tag?.startsWith('yard') && !(pos.x > 61 && pos.x < 67 && pos.z > 25 && pos.z < 31),
      );
      if (!barrel) break;
      yield* bot.take(barrel.id);
      yield* bot.go(13.6, 7, { reach: 0.8 });
      yield* bot.throwAt(vec(65.5, 1.7, 28));
      yield* bot.wait(1.2);
    }
    yield* bot.wait(['flag', 'group:squad'], { seconds: 40 });
    yield* bot.beat('squad');
    for (const gas of ['gate gas', 'gate gas 2']) {
      if (game.propsOf('gates').length === 0 || game.propsOf(gas).length === 0) continue;
      yield* bot.take(gas);
      yield* bot.go(11.5, 9.2, { reach: 0.8 });
      yield* bot.throwAt(vec(46, 1, 48.4));
      yield* bot.wait(1);
    }
    yield* bot.go(11.5, 14);
    yield* bot.wait(3);
  },
  *c06(bot) {
    yield* bot.go(8, 5.5);
    yield* bot.go(11, 5);
    yield* bot.beat('hall');
    yield* bot.go(18.5, 6.5);
    yield* bot.go(18.5, 3.1, { y: 5.4 });
    yield* bot.go(14, 5, { y: 5.4 });
    yield* bot.wait(['open', 'road'], { seconds: 120 });
    yield* bot.go(18.5, 3.2, { y: 5.4 });
    yield* bot.go(14.5, 10.6);
    yield* bot.wait(3);
  },

  *c07(bot) {
    yield* bot.go(3.6, 9.6);
    yield* bot.go(4.8, 8.2);
    for (const [c, r] of [
      [5.9, 8.2],
      [6.9, 7.8],
      [7.9, 8.3],
      [8.9, 8],
      [10, 8],
    ] as const)
      yield* bot.hop(c, r, { reach: 0.5 });
    yield* bot.press('t1');
    yield* bot.go(11.9, 8);
    for (const [c, r] of [
      [13, 8.6],
      [16.6, 8],
      [17.8, 8],
      [18.9, 8],
      [19.8, 8],
      [21, 8],
      [22, 8],
      [23, 8],
      [24.6, 8],
    ] as const)
      yield* bot.hop(c, r, { reach: 0.6 });
    yield* bot.wait(['flag', 'noSandmites'], { seconds: 150 });
    yield* bot.go(26.5, 8.2);
    yield* bot.wait(3);
    yield* bot.charge('health', 8);
    yield* bot.go(28.8, 8.6);
    yield* bot.lure(vec(127, 0.4, 28));
    yield* bot.go(27.6, 5.6, { calm: true });
    yield* bot.wait(9);
    yield* bot.beat('post');
    yield* bot.go(33, 8.4);
    yield* bot.wait(4);
  },
  *c08(bot) {
    const { game } = bot;
    yield* bot.go(3.6, 7.6);
    yield* bot.board();
    yield* bot.drive(
      [
        [7, 6.2],
        [15, 6.4],
        [17, 10.4],
        [20.5, 12],
        [25, 10.5],
        [29, 8.6],
        [34, 8.4],
        [38, 8.4],
        [42.4, 9.4],
        [45, 12],
      ],
      { most: 14 },
    );
    yield* bot.leave();
    yield* bot.go(47, 12.5, { until: ['weapon', 'rpg'], calm: true });
    for (let tries = 0; tries < 12 && game.npcsOf('gunship').every(({ alive }) => alive); tries++) {
      yield* bot.charge('ammo', 1);
      yield* bot.go(46.8, 13.8, { calm: true });
      yield* bot.wait(7);
      yield* bot.heal();
    }
    yield* bot.beat('gunship');
    yield* bot.go(44.9, 11.6);
    yield* bot.board();
    yield* bot.drive(
      [
        [42, 9.4],
        [38.6, 14],
        [38.2, 18],
        [37.8, 20.9],
      ],
      { most: 9, reach: 1.6 },
    );
    yield* bot.drive(
      [
        [38.4, 17],
        [38.4, 10],
        [33, 8.6],
        [28, 8],
        [26.3, 6.8],
      ],
      { most: 9, reach: 2 },
    );
    yield* bot.drive(
      [
        [25, 10.5],
        [20.6, 12.4],
        [20.3, 16.5],
        [19.5, 19],
        [19.5, 22],
        [19, 27],
        [12, 27],
        [5, 25.5],
        [4.1, 24.7],
      ],
      { most: 11, reach: 3 },
    );
    yield* bot.drive(
      [
        [12, 27],
        [18.6, 27],
        [19.5, 22],
        [19.5, 19],
        [20.3, 16.5],
        [20.6, 12.4],
        [25, 10.5],
        [29, 8.6],
        [38, 8.6],
        [42.6, 12],
        [42, 16],
        [41.8, 23],
        [46, 24.4],
        [46.2, 26],
      ],
      { most: 12, reach: 3 },
    );
    yield* bot.leave();
    yield* bot.press('winch');
    yield* bot.wait(6);
  },
  *c09(bot) {
    const soft = { soft: true, calm: true };
    yield* bot.go(6.5, 2.5, soft);
    yield* bot.go(13.4, 3.5, soft);
    yield* bot.go(19.56, 5.34, { ...soft, reach: 0.15, until: ['item', 'book'] });
    yield* bot.go(16.5, 5.6, soft);
    yield* bot.go(16.5, 8.6, soft);
    yield* bot.press('bell');
    yield* bot.wait(['open', 'out'], { seconds: 20 });
    yield* bot.go(19.5, 9.3, soft);
    yield* bot.wait(3);
  },
  *c10(bot) {
    yield* bot.go(6, 3);
    yield* bot.beat('censors');
    yield* bot.heal();
    yield* bot.wait(['open', 'air'], { seconds: 30 });
    yield* bot.go(12.6, 3.5);
    yield* bot.go(16, 2.58, { reach: 0.15, until: ['item', 'tape'] });
    yield* bot.press('player');
    yield* bot.go(14.2, 8.4);
    yield* bot.wait(['clear', 'storm'], { seconds: 90 });
    yield* bot.take('iron 2');
    yield* bot.put(20.5, 9.5);
    yield* bot.go(17.6, 11.2);
    yield* bot.wait(['flag', 'struck'], { seconds: 30 });
    yield* bot.go(22.5, 11.8);
    yield* bot.wait(3);
  },

  *c11(bot) {
    const { game } = bot;
    yield* bot.go(5.6, 12.4);
    yield* bot.wait(18);
    yield* bot.go(12, 12.8);
    yield* bot.wait(['clear', 'sniper'], { seconds: 60 });
    yield* bot.wait(['clear', 'square'], { seconds: 90 });
    yield* bot.go(24.8, 7.6);
    yield* bot.go(27.5, 2.5, { y: 2.4 });
    yield* bot.go(18.6, 2.5, { y: 4.5 });
    yield* bot.wait(['clear', 'landing'], { seconds: 90 });
    yield* bot.go(5, 10.7);
    for (let tries = 0; tries < 12 && !game.flag('dead:carrier'); tries++) {
      yield* bot.charge('ammo', 1);
      yield* bot.go(6.6, 12.4);
      yield* bot.wait(5);
      yield* bot.heal();
    }
    yield* bot.go(15.5, 19);
    yield* bot.wait(5);
  },
  *c12(bot) {
    yield* bot.go(9.8, 3);
    for (const group of ['floor 7', '', 'floor 21', 'floor 28', 'floor 33', 'floor 40']) {
      yield* bot.push('up');
      yield* bot.wait(4);
      yield* bot.wait(['open', 'cabin'], { seconds: 40 });
      if (group) yield* bot.wait(['clear', group], { seconds: 90 });
      yield* bot.wait(4);
      yield* bot.heal();
      if (group !== 'floor 40') yield* bot.go(9.8, 3);
    }
    yield* bot.go(5.8, 6.5);
    yield* bot.wait(3);
  },
  *c13(bot) {
    yield* bot.go(3.4, 3);
    yield* bot.wait(['open', 'vault'], { seconds: 40 });
    yield* bot.go(9.4, 2.6);
    yield* bot.beat('switch');
    yield* bot.heal();
    yield* bot.press('gallery');
    yield* bot.go(16, 2.6);
    yield* bot.wait(['clear', 'gallery guard'], { seconds: 120 });
    yield* bot.heal();
    yield* bot.balls(['flag', 'bridge'], vec(82, 1.9, 12.4), 19, 2.2);
    yield* bot.wait(4);
    yield* bot.go(26.5, 4.5);
    yield* bot.go(31, 4.5);
    yield* bot.beat('far');
    yield* bot.wait(['open', 'far']);
    yield* bot.heal();
    yield* bot.press('ticket');
    yield* bot.wait(['clear', 'queue'], { seconds: 90 });
    yield* bot.wait(3);
    yield* bot.wait(['clear', 'queue front'], { seconds: 90 });
    yield* bot.wait(['open', 'turn']);
    yield* bot.go(33.5, 14.6);
    yield* bot.wait(3);
  },
  *c14(bot) {
    yield* bot.go(3, 8.6);
    yield* bot.beat('reception');
    yield* bot.heal();
    yield* bot.go(6.8, 8.2);
    yield* bot.push('lift');
    yield* bot.go(7, 8, { reach: 1 });
    yield* bot.wait(8);
    yield* bot.go(9.2, 8, { y: 8 });
    yield* bot.wait(['clear', 'shaft'], { seconds: 30 });
    yield* bot.balls(['flag', 'lock0'], vec(38, 9.9, 21.6), 9.5, 7);
    yield* bot.balls(['flag', 'lock1'], vec(38, 9.9, 42.4), 9.5, 9);
    yield* bot.wait(['open', 'core']);
    yield* bot.wait(2);
    yield* bot.go(12, 8, { y: 8 });
    yield* bot.balls(['flag', 'finale'], vec(66, 11, 30), 12.4, 8);
    yield* bot.wait(40);
  },
};
