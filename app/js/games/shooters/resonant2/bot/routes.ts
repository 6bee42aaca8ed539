/*
 * Plays the chapters c01 to c14 as scripts: each route is a generator that goes through the bot's
 * steps one after another. With yield* a route waits until a step has ended, so the order of the
 * lines is the order of the deeds, and game state read between them is fresh. Places for go, put,
 * stack and hop are given in cells, while throwAt and useAt take world points, four units to a
 * cell. What may miss, such as a throw, sits in a loop with a limited number of tries that ends
 * early once the game shows success.
 */
import { m } from '../maps/util.ts';
import { vadd, vec } from '../rules/math.ts';
import type { Bot, Play } from './bot.ts';

/** The shelf, the stool, and the key that comes down. */
function* leaveLodge(bot: Bot): Play {
  const { game } = bot;
  // Ends after twelve tries, with the key in hand, or when the box is gone or has come down to a
  // height of 3 or less. The length is tested before the first box is read.
  for (
    let tries = 0;
    tries < 12 && !game.flag('item:key') && game.propsOf('keybox').length > 0 && game.propsOf('keybox')[0]!.pos.y > 3;
    tries++
  ) {
    yield* bot.take('first stool');
    // The stand shifts in a cycle of three and the throw below rises in a cycle of four, so all
    // twelve tries differ: the first stands at 2.45 and aims 0.2 up, the second at 2.6 and 0.32.
    yield* bot.go(1.95, 2.45 + (tries % 3) * 0.15, { reach: 0.4 });
    yield* bot.throwAt(vadd(game.propsOf('keybox')[0]!.pos, vec(0, 0.2 + (tries % 4) * 0.12, 0)));
    yield* bot.wait(1);
  }
  // A box that is still there is picked up and thrown at the floor area instead, before the key is
  // looked for.
  if (game.propsOf('keybox').length > 0) {
    yield* bot.take('keybox');
    yield* bot.throwAt(vec(6, 1, 14));
  }
  yield* bot.wait(1);
  // Looked up only after the wait, when the key may have become an item. Without one the walk to
  // it is skipped.
  const key = game.items.find(({ type }) => type === 'key');
  if (key) yield* bot.goTo({ ...key.pos, y: 0 }, { reach: 0.5, until: ['item', 'key'] });
  yield* bot.go(3.6, 3.4);
}

/**
 * The common end of c01 and onlyStool, which differ only in how they reach the canteen and get
 * through it.
 */
function* findExit(bot: Bot): Play {
  yield* bot.go(11.5, 7.5);
  yield* bot.press('two');
  yield* bot.go(15.4, 7.6);
  yield* bot.go(17.5, 6, { calm: true });
  yield* bot.go(20, 5.6, { calm: true });
  // The three things go side by side on one row, 1.4 cells apart, before the wait for 'lost' to
  // open.
  for (const [tag, c] of [
    ['lost chair', 20.1],
    ['lost bucket', 21.5],
    ['lost tv', 22.9],
  ] as const) {
    yield* bot.take(tag);
    yield* bot.put(c, 4.6);
  }
  yield* bot.wait(['open', 'lost'], { seconds: 15 });
  yield* bot.take('missing step');
  // The step is stacked on the very spot that the second hop below lands on. The hops lead over it
  // and on to the ledge, where the next walk is at height 2.7.
  yield* bot.stack(26.85, 5.5, 0.9);
  yield* bot.go(25.9, 5.2, { y: 0 });
  yield* bot.hop(26.4, 5.2);
  yield* bot.hop(26.85, 5.5, { reach: 0.4 });
  yield* bot.hop(27.5, 5.5);
  yield* bot.go(28.5, 7.5, { y: 2.7 });
  yield* bot.crawl(28.5, 8.5);
  yield* bot.crawl(23.4, 8.5);
  yield* bot.take('plug');
  yield* bot.throwAt(vec(m(21.2), 3, m(8.5)));
  yield* bot.wait(4);
  yield* bot.crawl(22, 8.2);
  yield* bot.crawl(18.8, 8.5);
  yield* bot.wait(2);
}

/** The first chapter with nothing but a stool: an examiner once got as far as the fifth. */
export function* onlyStool(bot: Bot): Play {
  const { game } = bot;
  yield* leaveLodge(bot);
  // Fetched once and kept, since the loop watches this same object for being dead. Boards must
  // exist here, or reading them fails.
  const boards = game.propsOf('canteen boards')[0]!;
  for (let tries = 0; tries < 16 && !boards.dead; tries++) {
    yield* bot.take('first stool');
    yield* bot.go(7.38, 4.35, { reach: 0.5 });
    yield* bot.throwAt(vec(boards.pos.x, 1.2, boards.pos.z));
    yield* bot.wait(0.8);
  }
  // The last throw left the hands empty, so the stool is fetched again before the fight in the
  // canteen.
  yield* bot.take('first stool');
  yield* bot.go(7.4, 5.6);
  yield* bot.beat('canteen');
  yield* findExit(bot);
}

/** The way through each chapter. */
export const routes: Readonly<Record<string, (bot: Bot) => Play>> = {
  // Like onlyStool at both ends, but without throwing anything at the boards.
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
    // The melon must lie in its place before the wait, which allows up to 90 seconds for 'pets' to
    // open.
    yield* bot.take('melon');
    yield* bot.put(10.7, 4.8);
    yield* bot.wait(['open', 'pets'], { seconds: 90 });
    yield* bot.go(12.6, 5.4);
    yield* bot.go(15.6, 4.5, { seconds: 60 });
    yield* bot.beat('attic');
    yield* bot.take('attic crate');
    yield* bot.put(16.5, 2.7);
    // Checked straight after the crate is put down. A hatch that is still shut ends the run with
    // an error here, rather than later on a walk that cannot succeed.
    if (!game.doors.some(({ tag, open }) => tag === 'hatch' && open)) throw new Error('the scale wants more');
    yield* bot.go(17.5, 5.4);
    yield* bot.go(17.5, 10.4, { seconds: 60 });
    for (const [c, r] of [
      [16.3, 11.4],
      [16.7, 11.6],
    ] as const) {
      yield* bot.take('ballast');
      // The id is read while the thing is in hand, because nothing is held any more after put. The
      // mark then tells the loaded piece from the one still to be fetched.
      const { id } = game.player.held!.ent;
      yield* bot.put(c, r, { y: 4 });
      bot.mark(id, 'loaded');
    }
    yield* bot.go(17.6, 10.5);
    yield* bot.go(14.4, 10.6);
    yield* bot.go(13.5, 11.5, { reach: 0.5 });
    yield* bot.wait(8);
    yield* bot.go(10, 12, { y: 9, soft: true });
    yield* bot.wait(['open', 'roof hut'], { seconds: 30 });
    yield* bot.go(8.5, 14.6, { y: 9 });
    yield* bot.wait(4);
  },
  *c03(bot) {
    yield* bot.press('valve');
    yield* bot.wait(10);
    yield* bot.swim(6.5, 2.5);
    yield* bot.go(8.6, 3.5);
    yield* bot.beat('boiler');
    // The step is put at the same place that the first hop aims for, so the fetching and placing
    // must come before the climb.
    yield* bot.take('step');
    yield* bot.put(12.42, 3.95);
    yield* bot.go(11.9, 4.3);
    yield* bot.hop(12.42, 3.95, { reach: 0.4 });
    yield* bot.hop(12.8, 3.92);
    yield* bot.hop(13.4, 3.5);
    yield* bot.go(15.5, 7);
    // Push, hop on, wait, hop off: the bot stands still while it is carried from row 6.6 to about
    // row 11. The wait has to last as long as the ride. The way back below does the same with
    // 'back' and a wait of 20.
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
    yield* bot.go(23.5, 3.6);
    // The names count from 1 and the index from 0. The sinkers land in a slanting line, at (25.35,
    // 4.3), (25.5, 4.5) and (25.65, 4.7), so that they do not share one spot.
    for (const [index, c] of [25.35, 25.5, 25.65].entries()) {
      yield* bot.take(`sinker ${index + 1}`);
      yield* bot.put(c, 4.3 + index * 0.2, { y: -2.34 });
    }
    // Pressed only once all three sinkers are down.
    yield* bot.push('rinse');
    yield* bot.wait(6);
    yield* bot.swim(28.5, 3.6);
    yield* bot.wait(['open', 'washed'], { seconds: 10 });
    yield* bot.go(29.6, 3.5);
    yield* bot.wait(4);
  },

  *c04(bot) {
    yield* bot.go(3.7, 2);
    yield* bot.board();
    // The points run to and fro across the map, with one extra point at each end to round the
    // turn, such as [59, 3.5] between rows 2 and 5.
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
    // The last stretch is a drive of its own, with limits that the long one does not have, just
    // before getting out.
    yield* bot.drive([[34.4, 11.6]], { most: 5, reach: 2.5 });
    yield* bot.leave();
    yield* bot.swim(34, 12.4);
    yield* bot.beat('gate guard');
    yield* bot.press('gate');
    // Back to where the ride was left, now that the gate has been seen to; the second drive goes
    // on from there.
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
    yield* bot.go(62.5, 25.6);
    for (const [c, r] of [
      [64.9, 25],
      [65.2, 26.3],
    ] as const)
      for (let tries = 0; tries < 14; tries++) {
        // Counts a ring as on its post within 1.5 world units, measured flat, so height does not
        // matter.
        const isIn = ({ x, z }: { x: number; z: number }) => Math.hypot(x - m(c), z - m(r)) < 1.5;
        // Tested before each throw, so a ring already in place costs nothing and the last throw's
        // success ends the loop on the next round.
        if (bot.game.propsOf('ring').some(({ pos }) => isIn(pos))) break;
        // Only rings on the near side of column 63.4 can be fetched. Those already thrown across
        // stay where they are, so the supply may run out, and that is an error.
        const ring = bot.game.propsOf('ring').find(({ pos }) => pos.x < m(63.4));
        if (!ring) throw new Error('no rings left');
        yield* bot.take(ring.id);
        yield* bot.go(63.2, r, { reach: 0.5 });
        // The height goes through 1, 1.2 and 1.4, so that a miss is not repeated exactly.
        yield* bot.throwAt(vec(m(c), 1 + (tries % 3) * 0.2, m(r)));
        yield* bot.wait(1.5);
      }
    yield* bot.wait(['open', 'rescued'], { seconds: 20 });
    yield* bot.go(63.3, 27.5);
    yield* bot.wait(2);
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
    // After the first throw, up to four more, for as long as the box is still there.
    for (let tries = 0; tries < 4 && game.propsOf('pass box').length > 0; tries++) {
      yield* bot.take('pass box');
      yield* bot.throwAt(vec(48, 1, 12));
      yield* bot.wait(1);
    }
    const pass = game.items.find(({ type }) => type === 'pass');
    if (pass) yield* bot.goTo({ ...pass.pos, y: 0 }, { reach: 0.5, until: ['item', 'pass'] });
    yield* bot.go(10.5, 6.6);
    // Throws barrels until the squad's flag is set or a dropship has turned up, whichever comes
    // first. Running out of barrels ends the loop without an error, and the wait below decides.
    for (
      let tries = 0;
      tries < 14 && !game.flag('group:squad') && !game.npcs.some(({ type }) => type === 'dropship');
      tries++
    ) {
      // Leaves alone what already lies around the target at (65.5, 28): a barrel at (64, 28) is
      // inside the square and is passed over, one at (58, 28) is fetched.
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
      // Skips the throw when the gates are gone already, or when this gas is used up, since taking
      // it would then find nothing.
      if (game.propsOf('gates').length === 0 || game.propsOf(gas).length === 0) continue;
      yield* bot.take(gas);
      yield* bot.go(11.5, 9.2, { reach: 0.8 });
      yield* bot.throwAt(vec(46, 1, 48.4));
      yield* bot.wait(1);
    }
    yield* bot.go(11.5, 14);
    yield* bot.go(11.4, 16.4);
    // The flag is used as a count here: eight pins end the game.
    for (let tries = 0; tries < 16 && game.flag('pins') < 8; tries++) {
      // Only barrels in the alley's near part qualify, and the one with the least x is taken
      // first.
      const ball = game.props
        .filter(({ type, pos }) => type === 'barrel' && pos.z > 60 && pos.x < 68)
        .sort((one, other) => one.pos.x - other.pos.x)[0];
      if (!ball) throw new Error('nothing to bowl with');
      yield* bot.take(ball.id);
      yield* bot.go(11.6, 16.5, { reach: 0.5 });
      const left = game.props.filter(({ tag, moved }) => tag?.startsWith('pin') && !moved);
      // Goes round the pins that have not moved, so that one hard pin does not use up all tries:
      // with three left, try 5 aims at the third. It needs at least one unmoved pin while the
      // count is below eight.
      yield* bot.throwAt(vadd(left[tries % left.length]!.pos, vec(0, 0.2, 0)));
      yield* bot.wait(1.6);
    }
    yield* bot.wait(['open', 'alley'], { seconds: 20 });
    yield* bot.go(18, 16.5);
    // Lowest first and 0.9 apart, since each piece rests on the one before. As with the ballast in
    // c02, the id is read before the piece leaves the hands.
    for (const top of [0.5, 1.4, 2.3]) {
      yield* bot.take('art');
      const { id } = game.player.held!.ent;
      yield* bot.stack(18.9, 16.5, top);
      bot.mark(id, 'placed');
    }
    yield* bot.wait(['open', 'monument'], { seconds: 20 });
    yield* bot.go(18.5, 18.6);
    yield* bot.wait(2);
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
    yield* bot.go(14.5, 12.6);
    const { game } = bot;
    for (const [c, r] of [
      [14.5, 16.2],
      [9.8, 16.9],
      [19.2, 16.7],
    ] as const) {
      // The flag counts the fires lit so far. Comparing it with its value before this place tells
      // whether this one caught, whatever the others did.
      const before = game.flag('lit:adit');
      for (let tries = 0; tries < 8 && game.flag('lit:adit') === before; tries++) {
        // A torch that burns already will do, as long as its burning is under 9.
        const torch = game.props.find(({ tag, dead, burning }) => tag?.startsWith('torch') && !dead && burning < 9);
        if (!torch) throw new Error('nothing left to burn');
        yield* bot.take(torch.id);
        // An unlit torch is first held to the fire at (14.5, 13.4). Both offers also end when the
        // hands are empty, so a lost torch leads to the next try and not to endless waiting.
        if (torch.burning === 0) yield* bot.offer(14.5, 13.4, () => bot.isBurning(torch.id) || !game.player.held);
        yield* bot.offer(c, r, () => game.flag('lit:adit') > before || !game.player.held);
      }
      // Frees the hands before the next place, as the torch may outlast its use.
      if (game.player.held) yield* bot.throwAt(vec(c * 4, 0, r * 4));
    }
    yield* bot.wait(['open', 'adit'], { seconds: 20 });
    yield* bot.go(14.5, 18.6);
    yield* bot.go(14.5, 20);
    for (let tries = 0; tries < 12; tries++) {
      // The second rope is tried only when the first is gone; with neither left the loop is done.
      const rope = game.propsOf('rope 1')[0] ?? game.propsOf('rope 2')[0];
      if (!rope) break;
      // Takes something loose beyond row 19 whose height lies between -0.5 and 1.5, which leaves
      // out whatever has fallen down or hangs higher up.
      const tool = game.props.find(
        ({ type, pos, frozen }) =>
          ['saw', 'barrel', 'crate', 'radiator'].includes(type) &&
          !frozen &&
          pos.z > m(19) &&
          Math.abs(pos.y - 0.5) < 1,
      );
      if (!tool) break;
      yield* bot.take(tool.id);
      yield* bot.go(14.5, 20.4, { reach: 0.6 });
      yield* bot.throwAt(vadd(rope.pos, vec(0, 1, 0)));
      yield* bot.wait(0.8);
    }
    yield* bot.wait(['open', 'bridge'], { seconds: 10 });
    yield* bot.wait(3);
    yield* bot.go(14.5, 21.6);
    yield* bot.hop(14.5, 25.6);
    yield* bot.go(14.5, 27);
    yield* bot.wait(2);
  },

  *c07(bot) {
    yield* bot.go(3.6, 9.6);
    yield* bot.go(4.8, 8.2);
    // Single hops from spot to spot, at most about a cell apart; their order is the path.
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
    // Up to 150 seconds for the flag, and only then on to the post.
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
    yield* bot.go(38, 8.5);
    // Each log adds to a heat that has to reach 100. No logs left ends the loop quietly, and the
    // wait for 'steam' then shows whether it was enough.
    for (let tries = 0; tries < 19 && bot.game.flag('heat') < 100; tries++) {
      if (bot.game.propsOf('log').length === 0) break;
      yield* bot.take('log');
      const { id } = bot.game.player.held!.ent;
      // Walks by way of the near side only when west of column 39; from farther on it goes
      // straight to the throwing place.
      if (bot.game.player.pos.x < m(39)) yield* bot.go(38.3, 8.5, { reach: 0.4 });
      yield* bot.go(40.5, 8.7, { reach: 0.5 });
      // The log may have been lost on the way. The try is then spent, but nothing is thrown or
      // marked.
      if (!bot.game.player.held) continue;
      yield* bot.throwAt(vec(m(40.5), 0.7, m(7.5)));
      bot.mark(id, 'spent');
      yield* bot.wait(1);
    }
    yield* bot.wait(['open', 'steam'], { seconds: 40 });
    yield* bot.go(42.5, 8.5);
    yield* bot.wait(2);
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
    // Ammunition, open ground, a wait for the fight, then healing, up to twelve rounds. The loop
    // goes on while every gunship is alive, which also holds for an empty list.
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
    // The first points go back over the drive before it in reverse, from [12, 27] to [25, 10.5],
    // and then on to the far side.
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
    for (let tries = 0; tries < 8 && !game.flag('lit:beacon'); tries++) {
      // Here the limit for burning is 4 and not 9 as in c06: there is a climb between lighting the
      // torch and using it, so it must have more time left.
      const torch = game.props.find(({ tag, dead, burning }) => tag?.startsWith('match') && !dead && burning < 4);
      if (!torch) throw new Error('nothing left to burn');
      yield* bot.take(torch.id);
      if (torch.burning === 0) yield* bot.offer(47.9, 26.9, () => bot.isBurning(torch.id) || !game.player.held);
      yield* bot.go(47.2, 25.4, { calm: true });
      // The climb goes up by 3, 5 and 7 in height, and the fire is offered only at the top.
      yield* bot.go(47.2, 24.3, { calm: true, y: 3 });
      yield* bot.go(48.6, 24.3, { calm: true, y: 5 });
      yield* bot.go(48.6, 25.7, { calm: true, y: 7 });
      yield* bot.offer(47.9, 25, () => game.flag('lit:beacon') > 0 || !game.player.held);
    }
    yield* bot.wait(20);
  },
  *c09(bot) {
    const { game } = bot;
    // Spread into other options where a step needs more, such as the close reach of 0.15 for the
    // book.
    const soft = { soft: true, calm: true };
    yield* bot.go(6.5, 2.5, soft);
    yield* bot.go(13.4, 3.5, soft);
    yield* bot.go(19.56, 5.34, { ...soft, reach: 0.15, until: ['item', 'book'] });
    yield* bot.go(16.5, 5.6, soft);
    yield* bot.go(16.5, 8.6, soft);
    yield* bot.press('bell');
    yield* bot.wait(['open', 'out'], { seconds: 20 });
    yield* bot.go(19.5, 9.5, soft);
    yield* bot.go(21.5, 9.4);
    // Noise adds up to 100. The instrument changes in a cycle of four and the target row in a
    // cycle of three (8, 9, 10), so a pair comes back only after twelve throws.
    for (let tries = 0; tries < 20 && game.flag('din') < 100; tries++) {
      yield* bot.take(['timpani', 'drum 1', 'drum 2', 'gong'][tries % 4]!);
      yield* bot.throwAt(vec(m(22), 3, m(8 + (tries % 3))));
      yield* bot.wait(1);
    }
    yield* bot.wait(['open', 'loud'], { seconds: 20 });
    yield* bot.go(25.5, 10.3);
    yield* bot.wait(['open', 'still'], { seconds: 30 });
    yield* bot.go(28, 9.5);
    for (const index of [0, 1, 2, 3]) {
      yield* bot.take(`volume ${index}`);
      // Each volume goes 0.36 above the last: 0.75, 1.11, 1.47, 1.83. The order from 0 to 3 has to
      // be kept.
      yield* bot.stack(29, 9.4, 0.75 + index * 0.36);
    }
    yield* bot.wait(['open', 'pile'], { seconds: 20 });
    yield* bot.go(31.5, 9.5);
    yield* bot.wait(2);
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
    // The iron is in place before the wait for 'struck', which has 30 seconds.
    yield* bot.take('iron 2');
    yield* bot.put(20.5, 9.5);
    yield* bot.go(17.6, 11.2);
    yield* bot.wait(['flag', 'struck'], { seconds: 30 });
    yield* bot.go(22.5, 11.8);
    yield* bot.go(21, 15);
    yield* bot.wait(7);
    yield* bot.take('glass');
    yield* bot.throwAt(vec(m(18.2), 1.2, m(15.5)));
    yield* bot.wait(['broken', 'glass'], { seconds: 10 });
    yield* bot.wait(3);
    // Up to nine goes at the same spot, until the count in the flag reaches 3.
    for (let can = 0; can < 9 && bot.game.flag('soda:rain') < 3; can++) {
      yield* bot.go(18.5, 16);
      yield* bot.useAt(vec(m(18.5), 1.1, m(16.5)));
      yield* bot.wait(0.5);
    }
    yield* bot.wait(4);
    // Each of the three throws in this part is given time to work before the next thing is
    // fetched.
    yield* bot.take('heavy');
    yield* bot.throwAt(vec(m(20), 1, m(14.6)));
    yield* bot.wait(5);
    yield* bot.take('head');
    yield* bot.throwAt(vec(m(18.2), 1.2, m(15)));
    yield* bot.wait(['open', 'sound'], { seconds: 30 });
    yield* bot.go(21.5, 17.6);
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
    // The same rounds as against the gunship in c08, but ended by a flag.
    for (let tries = 0; tries < 12 && !game.flag('dead:carrier'); tries++) {
      yield* bot.charge('ammo', 1);
      yield* bot.go(6.6, 12.4);
      yield* bot.wait(5);
      yield* bot.heal();
    }
    yield* bot.go(15.5, 19);
    yield* bot.go(15.5, 21);
    // Goes on until four cans exist anywhere, since the stacking below needs a supply.
    for (let tries = 0; tries < 12 && game.props.filter(({ type }) => type === 'can').length < 4; tries++) {
      yield* bot.go(13.9, 21.6, { reach: 0.3 });
      yield* bot.useAt(vec(m(13.5), -1.9, m(21.6)));
      yield* bot.wait(0.6);
    }
    for (let tries = 0; tries < 12 && !game.doors.some(({ tag, open }) => tag === 'turnstile' && open); tries++) {
      // Only cans below -2.5 are fetched, so those that already lie higher on the pile stay there.
      const can = game.props.find(({ type, pos }) => type === 'can' && pos.y < -2.5);
      if (!can) break;
      yield* bot.take(can.id);
      // The place moves through 15.3, 15.45 and 15.6. The height is 0.8 above a floor at -3.
      yield* bot.stack(15.3 + (tries % 3) * 0.15, 22.15, 0.8 - 3);
    }
    yield* bot.wait(['open', 'turnstile'], { seconds: 15 });
    yield* bot.press('trolley');
    // Stands close to its mark and keeps calm, then waits out a ride that ends near column 40.
    yield* bot.go(14.5, 25.5, { calm: true, reach: 0.3 });
    yield* bot.wait(36);
    yield* bot.go(40.5, 24.5);
    yield* bot.go(42.5, 24.5);
    yield* bot.wait(2);
  },
  *c12(bot) {
    yield* bot.go(9.8, 3);
    const { game } = bot;
    // One entry for each stop of the lift. Names that begin with 'floor' are groups to be cleared,
    // the bare numbers have a task of their own, and the empty one has neither.
    for (const group of ['floor 7', '', '17', 'floor 21', '25', 'floor 28', 'floor 33', '36', 'floor 40']) {
      yield* bot.push('up');
      yield* bot.wait(4);
      yield* bot.wait(['open', 'cabin'], { seconds: 40 });
      if (group.startsWith('floor')) yield* bot.wait(['clear', group], { seconds: 90 });
      if (group === '17')
        for (const [index, c] of [3.3, 3.7, 4.3, 4.7].entries()) {
          // Passes over stools that are already placed. The places 3.3 to 4.7 by 3.7 to 3.9 are
          // 13.2 to 18.8 by 14.8 to 15.6 in world units, which lies inside this square.
          const stool = game.props.find(
            ({ type, pos }) => type === 'stool' && !(pos.x > 12 && pos.x < 20 && pos.z > 13.6),
          );
          yield* bot.take(stool!.id);
          yield* bot.put(c, 3.7 + (index % 2) * 0.2);
        }
      if (group === '25')
        for (let tries = 0; tries < 6 && game.buttons[0]!.locked; tries++) {
          const barrels = game.props.filter(({ type }) => type === 'barrel');
          // The base changes between the first two barrels from try to try, while the last in the
          // list goes on top. Dividing by 4 turns the world position into cells.
          const [base, other] = [barrels[tries % 2]!, barrels.at(-1)!];
          yield* bot.take(other.id);
          yield* bot.stack(base.pos.x / 4, base.pos.z / 4, 0.9);
          yield* bot.wait(6);
        }
      if (group === '36') {
        yield* bot.go(2.2, 2.4, { soft: true, calm: true });
        yield* bot.take('alarm');
        yield* bot.go(9.6, 3, { soft: true, calm: true });
        yield* bot.useAt(vec(m(10.5), 1, m(3)), { calm: true });
      }
      yield* bot.wait(4);
      yield* bot.heal();
      // Back into the lift, except after the last floor, where the way leads on.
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
    // Names the flag to be reached, the world point to hit and the cell to stand on.
    yield* bot.balls(['flag', 'bridge'], vec(82, 1.9, 12.4), 19, 2.2);
    yield* bot.wait(4);
    yield* bot.go(26.5, 4.5);
    yield* bot.go(31, 4.5);
    yield* bot.beat('far');
    yield* bot.go(31, 4.5); // A fight may lead back over the bridge.
    yield* bot.wait(['open', 'far']);
    yield* bot.heal();
    yield* bot.press('ticket');
    yield* bot.wait(['clear', 'queue'], { seconds: 90 });
    yield* bot.wait(3);
    yield* bot.wait(['clear', 'queue front'], { seconds: 90 });
    yield* bot.wait(['open', 'turn']);
    yield* bot.go(33.5, 15.4);
    yield* bot.go(32.8, 15.6);
    // The pockets are played in order from 0 to 2, with the fights against 'players' and
    // 'referees' in between, each waited out before the next shot.
    yield* bot.balls(['flag', 'pocket0'], vec(m(30.5), 1.5, m(18.9)), 30.5, 15.6);
    yield* bot.wait(3);
    yield* bot.wait(['clear', 'players'], { seconds: 60 });
    yield* bot.balls(['flag', 'pocket1'], vec(m(28.1), 2.9, m(16.5)), 32.6, 15.7);
    yield* bot.wait(4);
    yield* bot.wait(['clear', 'referees'], { seconds: 60 });
    yield* bot.balls(['flag', 'pocket2'], vec(m(33.9), 1.5, m(17.6)), 29, 18);
    yield* bot.wait(['open', 'billiards'], { seconds: 20 });
    yield* bot.go(27.5, 18.5);
    yield* bot.wait(2);
  },
  *c14(bot) {
    const { game } = bot;
    // The second answer goes 0.9 above the first, so the lower one must be placed before it.
    for (const top of [0.06, 0.96]) {
      yield* bot.take('answer');
      const { id } = game.player.held!.ent;
      yield* bot.stack(9.6, 3.5, top);
      bot.mark(id, 'placed');
    }
    yield* bot.wait(['open', 'answer 1'], { seconds: 20 });
    yield* bot.go(8.5, 3.5);
    for (const [tag, c] of [
      ['weight 1', 7.75],
      ['weight 2', 7.45],
    ] as const) {
      yield* bot.take(tag);
      yield* bot.put(c, 3.5);
    }
    yield* bot.go(8.5, 3);
    yield* bot.wait(['open', 'answer 2'], { seconds: 20 });
    yield* bot.clear(7.6, 3.5, 2, vec(m(8.4), 1, m(4.6)));
    yield* bot.go(6.4, 3.5);
    // Starts at 1 because the number is also part of the paper's name: papers 1 to 3, one try
    // each.
    for (let tries = 1; tries < 4 && !game.flag('lit:exam'); tries++) {
      yield* bot.take(`paper ${tries}`);
      const { id } = game.player.held!.ent;
      // Lit at row 2.5 first, then carried to row 4.5. A paper that is gone from the hands ends
      // either offer, and the next one is tried.
      yield* bot.offer(5.5, 2.5, () => bot.isBurning(id) || !game.player.held);
      yield* bot.offer(5.5, 4.5, () => game.flag('lit:exam') > 0 || !game.player.held);
    }
    yield* bot.wait(['open', 'answer 3'], { seconds: 20 });
    yield* bot.go(4.5, 3.5);
    // The door itself is asked before each throw, so the noise stops as soon as it stands open.
    for (let tries = 0; tries < 6 && !game.doors.some(({ tag, open }) => tag === 'answer 4' && open); tries++) {
      yield* bot.take('noise');
      yield* bot.throwAt(vec(m(3.2), 1.5, m(2.6)));
      yield* bot.wait(2);
    }
    yield* bot.wait(['open', 'answer 4'], { seconds: 20 });
    yield* bot.go(2, 3);
    yield* bot.wait(['open', 'answer 5'], { seconds: 30 });
    yield* bot.go(2.4, 6.6);
    yield* bot.go(3, 8.6);
    yield* bot.beat('reception');
    yield* bot.heal();
    yield* bot.go(6.8, 8.2);
    yield* bot.push('lift');
    yield* bot.go(7, 8, { reach: 1 });
    yield* bot.wait(8);
    yield* bot.go(9.2, 8, { y: 8 });
    yield* bot.wait(['clear', 'shaft'], { seconds: 30 });
    // The two locks lie evenly on both sides of row 8: z 21.6 and 42.4 are each 10.4 from 32, and
    // the stands are one cell to either side.
    yield* bot.balls(['flag', 'lock0'], vec(38, 9.9, 21.6), 9.5, 7);
    yield* bot.balls(['flag', 'lock1'], vec(38, 9.9, 42.4), 9.5, 9);
    yield* bot.wait(['open', 'core']);
    yield* bot.wait(2);
    yield* bot.go(12, 8, { y: 8 });
    // Comes after 'core' has opened, from a stand farther in, and the last wait lets the end play
    // out.
    yield* bot.balls(['flag', 'finale'], vec(66, 11, 30), 12.4, 8);
    yield* bot.wait(40);
  },
};
