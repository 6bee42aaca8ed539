/*
 * Tests the game from single rules up to whole missions. The small tests take a game from quiet,
 * place foes with put, then call a rule directly or drive time by game.step with an input made
 * from still. The large ones let the bot play missions and trials, or walk through the data of the
 * areas and look for names without a maker and places out of reach. Seeds are fixed, so a run
 * repeats itself. The interface tests create and destroy a real UI and rely on what destroy has
 * stored.
 */
import { describe, expect, test, vi } from 'vitest';
import { unasked } from '../../../testing/unasked.ts';
import { playMission, playTrial, seasoned } from './bot/bot.ts';
import { Reach } from './bot/ways.ts';
import { Acts } from './front/acts.ts';
import { renderSize, keys as usualKeys, withOwnKeys } from './front/controls.ts';
import { loadData } from './front/data.ts';
import { UI } from './front/ui.ts';
import { MISSIONS } from './levels/missions.ts';
import { bossDefs } from './rules/boss-minds.ts';
import { startBoss } from './rules/bosses.ts';
import { Builder } from './rules/builder.ts';
import { hitFoe, hurtPlayer, strike } from './rules/combat.ts';
import { Game } from './rules/game.ts';
import { exceedInput, moveDir, pickLock } from './rules/hero.ts';
import { breakObj, collectItem, explode } from './rules/objects.ts';
import { RNG } from './rules/random.ts';
import type { Foe, Input } from './rules/records.ts';
import { freshProfile, HERO, ITEMS, SKILLS } from './rules/tables.ts';
import { World } from './rules/world.ts';
import { effects } from './sound/effects.ts';
import { attackOf, bp, SR } from './sound/filters.ts';
import { tunes } from './sound/music.ts';
import { scoreOf, singing } from './sound/refrains.ts';
import { MODELS } from './view/models.ts';
import { objectKinds } from './view/objects.ts';
import { HP, keys, mix, type Pose, pose } from './view/poses.ts';
import { BUILD, propMeshes } from './view/props.ts';
import { MAKERS } from './view/textures.ts';

/**
 * The neutral input. Tests spread it and change single fields, so a key is held just in those
 * steps that name it.
 */
const still: Input = { mx: 0, mz: 0, cam: 0, lock: false, swordHeld: false, gunHeld: false };
/** A mission in which nobody has begun yet. */
function quiet(diff = 1): Game {
  // A fixed seed keeps the random draws, and with them the expected numbers, the same in each run.
  const game = new Game({ mission: 0, diff, save: freshProfile(), seed: 5 });
  // An opening scene would hold up play, and triggers or fights would bring in foes of their own
  // once steps are run.
  game.cut = undefined;
  game.def.triggers = [];
  game.def.fights = [];
  return game;
}
function put(game: Game, type: string, x = 0, z = 3): Foe {
  const foe = game.spawn(type, game.player.x + x, game.player.z + z, { spawnT: 0 });
  // Turns the foe to the player. Face 0 looks along +z and the offset points from player to foe,
  // so its negative points back: for x 0 and z 3 the foe looks along -z.
  foe.face = Math.atan2(-x, -z);
  return foe;
}

describe('what the world is made of', () => {
  // Runs a build on a builder of its own and returns the corners of its boxes, rounded to
  // hundredths so that floating point noise does not fail a comparison.
  const boxesOf = (build: (b: Builder) => unknown) => {
    const b = new Builder();
    build(b);
    return b.def.boxes.map(({ x0, y0, z0, x1, y1, z1 }) =>
      [x0, y0, z0, x1, y1, z1].map((n) => Math.round(n * 100) / 100),
    );
  };
  // The gaps are handed over out of order on purpose: 6 to 8 comes before 1 to 3, and still the
  // pieces must come out from left to right.
  test('walls leave their gaps open, and lay lintels over them', () => {
    const pieces = boxesOf((b) =>
      b.wallX(0, 0, 10, 5, 'stone', [
        [6, 8],
        [1, 3],
      ]),
    );
    expect(pieces.map(([x0, , , x1]) => [x0, x1])).toEqual([
      [0, 1],
      [3, 6],
      [8, 10],
    ]);
    // The third number of a gap is its height. Here the wall is 5 high and the gap 3, so the
    // second box fills the space from 3 to 5.
    const lintel = boxesOf((b) => b.wallX(0, 0, 10, 5, 'stone', [[4, 6, 3]]))[1]!;
    expect([lintel[1], lintel[4]]).toEqual([3, 5]);
    // This gap is as high as the wall and starts at its end, so neither a lintel nor a piece of no
    // length may be left: one box remains.
    expect(boxesOf((b) => b.wallZ(0, 10, 0, 5, 'stone', [[0, 2, 5]]))).toHaveLength(1);
  });
  // The counts fit steps of at most 0.3 m: 1 m takes four of 0.25, and 0.9 m takes three. No
  // height at all still gives one box, so there is something to stand on.
  test.each([
    [1, 4],
    [0, 1],
    [0.6, 2],
    [0.9, 3],
  ])('stairs %d m high have %d steps', (high, steps) => {
    expect(boxesOf((b) => b.stairs(0, 0, 2, 4, 0, high, 's'))).toHaveLength(steps);
  });
  // South is towards smaller z. The lower box runs under the whole 4 m and the higher one covers
  // the southern half, both starting at -0.1, so no hollow is left beneath a step.
  test('stairs to the south lie on each other', () => {
    expect(boxesOf((b) => b.stairs(0, 0, 2, 4, 0, 0.6, 's'))).toEqual([
      [0, -0.1, 0, 2, 0.3, 4],
      [0, -0.1, 0, 2, 0.6, 2],
    ]);
  });
  test('ground is found below a height, or there is none', () => {
    const world = new World(new Builder().room(0, 0, 8, 8, 3).def);
    // Minus infinity marks a place without ground. It stays below any finite height, so
    // comparisons still work, but it must not be used as a position.
    expect([world.groundAt(4, 4, 0.3, 1), world.groundAt(20, 4, 0.3, 1)]).toEqual([0, Number.NEGATIVE_INFINITY]);
  });
});

describe('orbs, style and grades', () => {
  test('a kill worth five orbs throws two, and each adds three', () => {
    const game = quiet();
    // Five is split into two orbs of 2.5. Rounding happens at each pickup and not on the sum, so 3
    // + 3 = 6 are credited, to the save and to the statistics alike.
    game.dropOrbs(0, 0, 0, 5);
    expect(game.pickups.map(({ v }) => v)).toEqual([2.5, 2.5]);
    for (const orb of game.pickups) game.pickupOrb(orb);
    expect([game.save.orbs, game.stats.orbs]).toEqual([6, 6]);
    game.pickups = [];
    // At 2.5 apiece this would be a hundred orbs. Their number stops at 14, which keeps a rich
    // kill from flooding the floor.
    game.dropOrbs(0, 0, 0, 250);
    expect(game.pickups).toHaveLength(14);
  });
  test('the meter yawns at repetition, and forgets after six deeds', () => {
    const game = quiet();
    // Returns what one deed added to the meter. No step runs in between, so no decay over time
    // mixes into the number.
    const award = (key: string) => {
      const before = game.style.sp;
      game.styleHit(key, 24);
      return Math.round((game.style.sp - before) * 100) / 100;
    };
    // The gains fit 24 divided by 1 + 0.7 for each earlier deed of the same key: 24, then 24 / 1.7
    // = 14.12, then 24 / 2.4 = 10.
    expect([1, 2, 3].map(() => award('s'))).toEqual([24, 14.12, 10]);
    // Six other keys push the last 's' out of the history, so the next one earns the full 24
    // again.
    for (const key of ['a', 'b', 'c', 'd', 'e', 'f']) award(key);
    expect(award('s')).toBe(24);
  });
  // Rank 6 is the best here, and 40 damage is the first amount that costs it. One death or five
  // items bring a perfect run down to 3, and nine items do no more harm than five. Without style
  // and orbs 1 is left.
  test.each([
    [{}, 39, 6],
    [{}, 40, 5],
    [{ deaths: 1 }, 0, 3],
    [{ items: 5 }, 0, 3],
    [{ items: 9 }, 0, 3],
    [{ style: 0, orbs: 0 }, 0, 1],
  ])('a run with %j and %d damage is graded %d', (change, dmg, rank) => {
    const game = quiet();
    const { par } = game.M;
    // Sets the run exactly to par and then spreads the change last, so that it overrides par and
    // alone explains the rank.
    Object.assign(game.stats, { time: 0, style: par.style, orbs: par.orbs, dmg, ...change });
    expect(game.grade().rank).toBe(rank);
  });
  test('a golden orb is spent before anybody is asked', () => {
    const game = quiet();
    // The fresh profile owns one golden orb. The first death spends it, counts as an item used and
    // leaves the state at play; the second finds none. A death enters the statistics with
    // continueGame, so the one the orb prevented is not counted.
    game.die();
    expect([game.state, game.save.items.goldOrb, game.stats.items]).toEqual(['play', 0, 1]);
    game.die();
    expect(game.state).toBe('dead');
    game.continueGame();
    expect([game.state, game.stats.deaths, game.player.hp]).toEqual(['play', 1, game.maxHp]);
  });
  test('items refuse where they would be wasted', () => {
    const game = quiet();
    // A refusal must cost nothing: at full health the same vitalS stays in the bag, and below it
    // is accepted once, raising health from 10 to 45.
    expect([game.useItem('vitalS'), game.useItem('devilStar'), game.useItem('goldOrb')]).toEqual([false, false, false]);
    game.player.hp = 10;
    expect([game.useItem('vitalS'), game.player.hp, game.save.items.vitalS]).toEqual([true, 45, 0]);
  });
  test('the fourth fragment makes a blue orb whole', () => {
    const game = quiet();
    // Five rather than four, to see the count start again: four fragments complete the orb, and
    // the fifth already belongs to the next one, hence 1/4 in the message.
    for (let at = 0; at < 5; at++) collectItem(game, { kind: 'item', id: `frag${at}`, x: 0, y: 0, z: 0 });
    expect([game.maxHp, game.message.text]).toEqual([110, 'Осколок синей сферы (1/4)']);
  });
});

describe('blows', () => {
  test('a charged stroke of 30 and a plain one of 10 break a fresh shield', () => {
    const game = quiet();
    const foe = put(game, 'latnik');
    hitFoe(game, foe, { dmg: 30, ex: true, sword: true });
    expect(foe.shieldDown).toBe(0);
    // The shield withstands 30 and gives way at 40 in all. The stroke that breaks it is used up by
    // it, so health stays full although the foe is hurt.
    hitFoe(game, foe, { dmg: 10, sword: true });
    expect([foe.shieldDown, foe.st, foe.hp]).toEqual([5, 'hurt', foe.maxHp]);
  });
  test('ice wants to be broken, and comes once', () => {
    const game = quiet();
    const foe = put(game, 'frost');
    foe.hp = 10;
    // The knocking blow turns into a cocoon instead of doing its damage, so health stays at 10.
    hitFoe(game, foe, { dmg: 5, knock: true });
    expect([foe.st, foe.hp]).toEqual(['cocoon', 10]);
    // The 80 goes into the ice alone. Even an amount far above the remaining health does not reach
    // the foe behind it.
    hitFoe(game, foe, { dmg: 80 });
    expect([foe.st, foe.hp]).toEqual(['hurt', 10]);
    // The same kind of blow that froze him before now kills, because the cocoon has been used up.
    hitFoe(game, foe, { dmg: 20, knock: true });
    expect(foe.dead).toBe(true);
  });
  test('a trial counts nobody who fell otherwise than it asked', () => {
    const game = quiet();
    const trial = { name: '', rule: 'air', text: '', seconds: 60 } as const;
    // The single wave is empty, so the fight brings no foe and just puts the rule of its trial
    // into force.
    game.def.fights = [{ id: 'air', zone: game.def.bounds, waves: [[]], trial }];
    game.startFight('air');
    const foe = put(game, 'pugalo');
    // A blow that would kill against the rule leaves 1 health, so the foe stays available for a
    // proper end. The next one carries an upward push, which satisfies 'air', and its 5 damage is
    // enough.
    hitFoe(game, foe, { dmg: 999, sword: true });
    expect([foe.dead, foe.hp]).toEqual([false, 1]);
    hitFoe(game, foe, { dmg: 5, up: 11 });
    expect(foe.dead).toBe(true);
  });
  test('outside of the only light nobody is struck', () => {
    const game = quiet();
    const foe = put(game, 'pugalo');
    // The beam is a circle on the floor: 9 m from its middle is outside a radius of 5, and then
    // hitFoe does nothing and reports false.
    game.beam = { x: foe.x + 9, z: foe.z, r: 5 };
    expect(hitFoe(game, foe, { dmg: 5 })).toBe(false);
    game.beam = { x: foe.x, z: foe.z, r: 5 };
    expect(hitFoe(game, foe, { dmg: 5 })).toBe(true);
  });
  test('a cloak takes plain strokes, and falls at once before a charge', () => {
    const game = quiet();
    const foe = put(game, 'plasch');
    // Plain damage is taken from the cloak and leaves health alone. The key 'charge' clears the
    // remaining 36 at once, and its 20 still goes through to the body in the same blow.
    hitFoe(game, foe, { dmg: 20 });
    expect([foe.cloak, foe.hp]).toEqual([36, foe.maxHp]);
    hitFoe(game, foe, { dmg: 20, key: 'charge' });
    expect([foe.cloak, foe.hp]).toEqual([0, foe.maxHp - 20]);
  });
  // An arc of 110 reaches 55 degrees to either side, so 56 misses at 2.4 m. Very close, at 0.7 m,
  // the arc no longer matters. Height is tested as well: 2.3 m above is a miss even straight
  // ahead.
  test.each([
    [2, 0, 110, 0, true],
    [2.4, 56, 110, 0, false],
    [0.7, 56, 110, 0, true],
    [2, 0, 110, 2.3, false],
  ])('%d m away, %d° aside, arc %d, %d m above: %s', (d, degrees, arc, up, isHit) => {
    const game = quiet();
    const foe = put(game, 'pugalo', 0, 0);
    const angle = (degrees * Math.PI) / 180;
    // The foe looks along +z and is moved so that the player lies at the wanted angle and distance
    // from it. The face that put chose has to be overwritten, or the angle would be measured from
    // elsewhere.
    Object.assign(foe, { face: 0, x: game.player.x - Math.sin(angle) * d, z: game.player.z - Math.cos(angle) * d });
    game.player.y += up;
    expect(strike(game, foe, { reach: 2.3, arc, dmg: 5 })).toBe(isHit);
  });
  test('an explosion is as high as it is wide', () => {
    for (const [up, hurts] of [
      [2.5, false],
      [2, true],
    ] as const) {
      const game = quiet();
      const { player } = game;
      // The blast stands straight over him, so nothing but height decides: of size 0.5, it still
      // touches him from 2 m up and no longer from 2.5 m.
      explode(game, player.x, player.y + up, player.z, 0.5, 10, 'foe');
      expect(player.hp < game.maxHp).toBe(hurts);
    }
  });
  test('a crowd waits for its turn, and whoever dies gives his back', () => {
    const game = quiet();
    for (let at = 0; at < 6; at++) put(game, 'pugalo', Math.sin(at) * 1.6, Math.cos(at) * 1.6);
    let most = 0;
    // He stands still among six foes for 600 steps and must not die of it, or the counting would
    // end early.
    game.player.invul = 99;
    for (let step = 0; step < 600; step++) {
      game.step(still);
      // Keeps the highest number of foes attacking in the same step. It must reach two, which also
      // proves that they do attack, and not exceed it.
      most = Math.max(most, game.foes.filter(({ atk }) => atk).length);
    }
    expect(most).toBe(2);
    // The boss falls while the six are still about. After the outro no turn may be left in tokens,
    // and the fall is told by its flag and not by the kill count.
    const boss = startBoss(game, 'pyrrak', { type: 'pyrrak', x: 0, z: 20 });
    hitFoe(game, boss, { dmg: 99_999 });
    for (let step = 0; step < 600; step++) game.step(still);
    expect([game.tokens.size, boss.outro, game.flags.has('bossDead_pyrrak'), game.stats.kills]).toEqual([
      0,
      true,
      true,
      0,
    ]);
  });
  test('what is broken stays broken', () => {
    const game = quiet();
    const vase = game.objs.find(({ kind }) => kind === 'break')!;
    breakObj(game, vase);
    // Entering the area again sets its objects up anew, so the vase is looked for by its key and
    // not by identity.
    game.enterArea(game.areaId);
    expect(game.objs.some(({ key }) => key === vase.key)).toBe(false);
  });
});

describe('the hero', () => {
  test('the stick points as the camera looks, and +x lies on the left', () => {
    // A stick pushed by 0.19 still counts as resting, and the answer is undefined rather than a
    // direction of no length.
    expect(moveDir({ ...still, mx: 0.19 })).toBeUndefined();
    expect(moveDir({ ...still, mx: 1 })!.x).toBe(-1);
    // Both axes at 1 make a length of about 1.41, which is cut to 1, so running diagonally is no
    // faster.
    expect(moveDir({ ...still, mx: 1, mz: 1 })!.m).toBe(1);
    expect(moveDir({ ...still, mz: 1, cam: Math.PI / 2 })!.x).toBeCloseTo(1);
  });
  test('he looks at whoever matters', () => {
    const game = quiet();
    const near = put(game, 'pugalo', 0.6, 3);
    expect(pickLock(game, still)).toBe(near);
    const boss = put(game, 'pyrrak', 0, 5);
    // Set by hand, since put merely spawns. The boss is farther away than the other foe, 5 m
    // against about 3, and still comes first.
    boss.boss = true;
    expect(pickLock(game, still)).toBe(boss);
    near.dead = boss.dead = true;
    // The dead are passed over, and 29 m is too far, so nobody is left to look at.
    put(game, 'pugalo', 0, 29);
    expect(pickLock(game, still)).toBeUndefined();
  });
  // A rev at the moment of the stroke lifts 1.5 to 2, and 2.9 stops at the full 3. A hundredth of
  // a second after exAct has run out, it adds no more than revTap, like a rev at any odd time.
  test.each([
    [0, 1.5, 2],
    [HERO.exAct + 0.01, 1.5, 1.5 + HERO.revTap],
    [0, 2.9, 3],
  ])('a rev %d s after the stroke at level %d leads to %d', (since, level, after) => {
    const game = quiet();
    // exWin holds the moment of the stroke in game time, so taking since away from now makes the
    // stroke that old. The empty move merely stands for being in the middle of one.
    Object.assign(game.player, { st: 'act', move: {}, exceed: level, exWin: game.t - since });
    exceedInput(game);
    expect(game.player.exceed).toBeCloseTo(after);
  });
  test.each([
    ['pugalo', 'buster'],
    ['hodul', 'spinFoe'],
    ['pes', 'ride'],
    ['plaksa', 'sorry'],
  ])('the arm has its own idea of %s', (type, deed) => {
    const game = quiet();
    // A long cooldown keeps the foe from starting a blow of its own, which could interrupt the
    // arm.
    put(game, type, 0, -1.7).cd = 99;
    // The button is down for one step; the others give the arm time to go out and finish its deed.
    for (let step = 0; step < 80; step++) game.step({ ...still, bring: step === 3 });
    expect(game.style.hist).toContain(deed);
  });
  test('a sword caught in the wall’s yard stays in the fist until it flies into the heart', () => {
    const game = quiet();
    const wall = startBoss(game, 'morvash', { type: 'morvash', x: 0, z: 11.2 });
    Object.assign(game.player, { x: 0, z: 0, face: 0 });
    const blade = put(game, 'gladius', 0, -6); // Behind him.
    for (let step = 0; step < 90; step++) game.step({ ...still, bring: step === 1 });
    // Neither this blow nor the steps that follow may loosen the grip. The blade must also have no
    // attack left, or it would go on striking from within the fist.
    hurtPlayer(game, 5, undefined);
    for (let step = 0; step < 90; step++) game.step(still);
    expect([game.player.holding, blade.st, blade.atk]).toEqual([blade, 'grabbed', undefined]);
    const before = wall.hp;
    // The same button now throws, because the hand is full: the blade leaves the fist and costs
    // the wall 150.
    for (let step = 0; step < 120; step++) game.step({ ...still, bring: step === 1 });
    expect([game.player.holding, wall.hp]).toEqual([undefined, before - 150]);
  });
  test('a blow that is met by the sword hurts nobody but its owner', () => {
    const game = quiet();
    const foe = put(game, 'pugalo', 0, -1.8);
    foe.cd = 0;
    // Presses the sword in the one step where the clock of the foe's attack stands at 26
    // sixtieths, and ends as soon as the parry is recorded. The limit of 200 keeps a failure from
    // running on forever.
    for (let step = 0; step < 200 && !game.style.hist.includes('parry'); step++)
      game.step({ ...still, sword: foe.atk !== undefined && Math.round(foe.atk.t * 60) === 26 });
    expect([game.style.hist.includes('parry'), game.player.hp, foe.st]).toEqual([true, game.maxHp, 'hurt']);
  });
  test('three presses in time are a string, and a press shorter than a step counts', () => {
    const game = quiet();
    const foe = put(game, 'mega', 0, 2);
    // Enough health to outlast the string; a foe that fell early would cut it short.
    foe.hp = foe.maxHp = 9999;
    // A set keeps the order in which the ids first came, so the first four show the string growing
    // by one stroke at a time even if it starts again later.
    const done = new Set<string>();
    for (let step = 0; step < 140; step++) {
      game.step({ ...still, sword: step % 12 === 0 });
      if (game.player.move) done.add(game.player.move.id);
    }
    expect([...done].slice(0, 4)).toEqual(['s', 'ss', 'sss', 'ssss']);
  });
});

describe('what is seen and heard', () => {
  test('poses are mixed, and keys are never changed', () => {
    const [a, b]: Pose[] = [{ t: [1, 0, 0] }, { hd: [0, 2, 0] }];
    // At the ends the result is the pose itself, without zeros for joints it does not name. In
    // between a missing joint counts as zero: half of t 1 is 0.5, half of hd 2 is 1.
    expect([mix(a!, b!, 0), mix(a!, b!, 1)]).toEqual([a, b]);
    expect(mix(a!, b!, 0.5)).toEqual({ t: [0.5, 0, 0], hd: [0, 1, 0] });
    const track = keys([
      [0, 'stand'],
      [1, 'chop', 2],
    ]);
    // The poses in HP are shared by whoever uses them. A track that wrote into one would give
    // another answer at the second call and leave a root behind in chop.
    expect(track(1)).toEqual(track(1));
    expect(HP.chop!.root).toBeUndefined();
  });
  test('whoever has no maker is a magenta box', () => {
    // The three numbers from index 8 are the colour of the first corner. The fallback keeps a
    // missing maker visible without stopping the game.
    expect(propMeshes({ kind: 'nobody', x: 0, z: 0 }).plain!.numbers.slice(8, 11)).toEqual([1, 0, 1]);
  });
  test('a band of noise keeps its middle, and notes rise in time', () => {
    const tone = (pitch: number) =>
      Float32Array.from({ length: SR / 4 }, (_, at) => Math.sin((at / SR) * Math.PI * 2 * pitch));
    // Measures the last 2000 samples, after the filter has settled; the beginning would still show
    // its swing.
    const loud = (sound: Float32Array) => Math.max(...sound.slice(-2000).map(Math.abs));
    expect(loud(bp(tone(1000), 1000, 4))).toBeCloseTo(1, 1);
    expect(loud(bp(tone(4000), 1000, 4))).toBeLessThan(0.2);
    // Both numbers fit a fifth of the note's length with a ceiling of 0.03: 0.1 gives 0.02, while
    // 1 would give 0.2 and is cut.
    expect(attackOf(0.1)).toBeCloseTo(0.02);
    expect(attackOf(1)).toBe(0.03);
  });
  // The large root keeps its 16 to 9 and ends at 640 × 360. The small one is raised to 160 × 120,
  // though that is not its own shape.
  test.each([
    [1600, 900, 1.5, 99, [640, 360]],
    [100, 50, 1, 4, [160, 120]],
  ])('a root of %d × %d at %d is drawn in %j', (width, height, ratio, res, size) => {
    expect(renderSize(width, height, ratio, res)).toEqual(size);
  });
  test('every boss has a refrain that can be sung, and a tune for until then', () => {
    for (const boss of singing) {
      expect(scoreOf(boss).duration).toBeGreaterThan(8);
      expect(tunes).toHaveProperty(boss);
    }
    // Compares both ways, so a new boss without a refrain fails, and so does a refrain without a
    // boss. toSorted copies and leaves the shared list in its order.
    expect(singing.toSorted()).toEqual(Object.keys(bossDefs).toSorted());
  });
  test('the same seed draws the same', () => {
    const draws = (seed: number) => [RNG(seed)(), RNG(seed).int(100), RNG(seed).range(3, 4)];
    expect(draws(12)).toEqual(draws(12));
    // Seed 0 has no sequence of its own; it draws what seed 1 draws.
    expect(draws(0)).toEqual(draws(1));
  });
});

describe.each(MISSIONS.map((mission, index) => ({ name: mission.id, mission, index })))(
  'mission $name',
  ({ mission, index }) => {
    test('is played to its end', () => {
      // The first two missions are played with the default save, the later ones with a seasoned
      // one. The lower bounds on minutes and kills catch a run that reaches the end by skipping
      // its content.
      const { game, minutes, end } = playMission(index, index > 1 ? { save: seasoned() } : {});
      expect(end).toBe('clear');
      expect(minutes).toBeGreaterThan(6);
      expect(game.stats.kills).toBeGreaterThan(50); // Nobody slips past a fight.
      expect(game.result!.souls).toBeGreaterThan(0);
    });
    test('every name in it has its maker, and one comes from its doors to all that is there', () => {
      for (const make of Object.values(mission.areas)) {
        const def = make();
        // Collects the unknown names instead of stopping at the first, so that a failure lists
        // them all.
        expect(
          [...new Set(def.boxes.flatMap(({ top, side }) => [top, side]))].filter((texture) => !(texture in MAKERS)),
        ).toEqual([]);
        const kinds = [...def.props.map(({ kind }) => kind), ...def.things.flatMap(({ b }) => (b ? [b.kind] : []))];
        expect(kinds.filter((kind) => !(kind in BUILD))).toEqual([]);
        const world = new World(def);
        const from = Object.values(def.spawns)[0]!;
        // Starts from the first spawn and looks for ground from 1 m above it, so a spawn placed
        // slightly too low still finds its floor.
        const reach = new Reach(world, from.x, world.groundAt(from.x, from.z, 0.3, (from.y ?? 0) + 1), from.z);
        // Leaves out just the question of reach for this area; its textures and kinds have been
        // checked by now.
        if (def.things.some(({ kind }) => kind === 'grip')) continue; // The arm leads on; the bot has tried it.
        const lost = [...def.things.filter(({ kind }) => ['switch', 'item', 'trial'].includes(kind)), ...def.doors];
        expect(lost.filter(({ x, y, z }) => !reach.near(x, y, z, 2.2)).map(({ id, x, z }) => [id, x, z])).toEqual([]);
        const zones = [...def.fights, ...def.bosses].map(({ zone = def.bounds }) => zone);
        // A zone without borders of its own takes those of the area. Its middle is asked for at
        // height 0, so the tolerances are wider than the 2.2 allowed for things and doors.
        expect(zones.filter(([x0, z0, x1, z1]) => !reach.near((x0 + x1) / 2, 0, (z0 + z1) / 2, 5, 20))).toEqual([]);
      }
      for (const { actors, lines } of Object.values(mission.scenes ?? {})) {
        for (const [model, , , , options] of Object.values(actors)) {
          // An actor may also be an object: the prefix 'obj:' is cut off, and the rest must be a
          // known kind.
          expect(model.startsWith('obj:') ? objectKinds.includes(model.slice(4)) : model in MODELS).toBe(true);
          if (options?.pose) expect(HP).toHaveProperty(options.pose);
        }
        for (const { acts } of lines)
          for (const { pose: held } of Object.values(acts ?? {})) if (held) expect(HP).toHaveProperty(held);
      }
    });
  },
);

test.each([0, 3, 6])('whoever leaves act %d once in each place, fight, boss and scene comes to its end', (act) => {
  const seen = new Set<string>();
  const leaves = ({ areaId, cut, fight, boss }: Game, step: number) => {
    // The moment between victory and outro, when the boss is beaten but the way on is not yet
    // open. Leaving there is the easiest to get wrong, so it counts as a place of its own.
    const isFallen = boss?.won && !boss.outro;
    const here = `${areaId} ${cut?.id ?? (isFallen ? 'fallen' : fight ? 'fight' : boss ? 'boss' : '')}`;
    // Scenes and fallen bosses are left at once, as they pass quickly. Elsewhere the run waits for
    // a step divisible by 500, so it is usually left in the middle of things. The set makes sure
    // that no place is left twice.
    const isNew = !seen.has(here) && (cut !== undefined || isFallen === true || step % 500 === 0);
    if (isNew) seen.add(here);
    return isNew;
  };
  expect(playMission(act, { leaves, save: act ? seasoned() : freshProfile() }).end).toBe('clear');
  // Guards the test itself: if leaves hardly ever said yes, reaching the end would prove little.
  expect(seen.size).toBeGreaterThan(8);
});

test('a click leads from the title into play, and whoever closes the window comes back to the same place', async () => {
  const open = () => {
    const root = document.body.appendChild(document.createElement('div'));
    root.style.cssText = 'position: fixed; inset: 0; width: 480px; height: 360px';
    return { root, ui: new UI(root), press: (name: string) => root.querySelector<HTMLElement>(name)!.click() };
  };
  const one = open();
  one.press('.hxr98-title');
  one.press('[data-a=play]');
  // Play begins some time after the click, so the state has to be waited for.
  await vi.waitFor(() => expect(one.ui.state).toBe('play'));
  one.ui.game!.enterArea('terraces', 'south');
  one.ui.game!.cut = undefined;
  for (let step = 0; step < 60; step++) one.ui.game!.step(still);
  // Closing is what stores the place. The second UI gets nothing but a new root, so whatever it
  // knows of the terraces comes from there.
  one.ui.destroy();
  const other = open();
  other.press('.hxr98-title');
  expect(other.root.textContent).toContain('Террасы');
  other.press('[data-a=on]');
  await vi.waitFor(() => expect(other.ui.game?.areaId).toBe('terraces'));
  // A mission that is over must leave no moment to return to, even though destroy runs right after
  // it.
  other.ui.game!.clearMission();
  other.ui.destroy();
  expect(new Acts().newest).toBeUndefined();
  for (const { root } of [one, other]) root.remove();
});

test('nobody dies in the first fight who keeps moving', () => {
  const game = new Game({ mission: 0, diff: 1, save: freshProfile(), seed: 3 });
  game.cut = undefined;
  // Marks the opening scene as seen, so that walking through its zone does not start it again.
  game.flags.add('seen_home').add('cut_home');
  game.player.z = 18;
  // The stick turns full circle in about 345 steps (2π × 55), with a stroke at every ninth.
  for (let step = 0; step < 3600; step++)
    game.step({ ...still, mx: Math.sin(step / 55), mz: Math.cos(step / 55), sword: step % 9 === 0 });
  // The flag proves that the fight did begin; without it, surviving would mean nothing.
  expect([game.flags.has('started_scare'), game.player.hp > game.maxHp / 2]).toEqual([true, true]);
});

describe('who plays well', () => {
  test('hears the chandelier fall', () => {
    // The rank hangs on this seed. A change to the rules that shifts the random draws can change
    // the whole run and with it the grade.
    expect(playMission(0, { diff: 0, seed: 24 }).game.result!.rank).toBe(6);
  });
  test('comes to the same end by the same keys', () => {
    // Two short runs with the same seed must agree in statistics, place and flags. A clock or an
    // unseeded draw within the rules would part them.
    const [one, other] = [1, 2].map(() => playMission(3, { most: 0.8 }).game);
    expect([one!.stats, one!.player.x, one!.flags]).toEqual([other!.stats, other!.player.x, other!.flags]);
  });
  // Built while the tests are being declared, because test.each needs its rows before the first
  // test runs.
  const trials = MISSIONS.flatMap((mission, index) =>
    Object.entries(mission.areas).flatMap(([area, make]) =>
      make().fights.flatMap(({ id, trial }) => (trial ? [[trial.name, index, area, id] as const] : [])),
    ),
  );
  test('finds a hidden trial in each act', () => expect(new Set(trials.map(([, act]) => act)).size).toBe(10));
  test.each(trials)('can sing «%s» to its end', (_name, index, area, id) => {
    // One success among five seeds is enough, and some stops at it: the trial must be possible,
    // not certain.
    expect([1, 2, 3, 4, 5].some((seed) => playTrial(index, area, id, seed))).toBe(true);
  });
});

test('without three dimensions the title says so, and what was won is kept all the same', () => {
  // A context of null is what a browser without WebGL answers.
  const canvas = vi.spyOn(HTMLCanvasElement.prototype, 'getContext').mockReturnValue(null);
  const root = document.body.appendChild(document.createElement('div'));
  const ui = new UI(root);
  expect(root.textContent).toContain('WebGL недоступен');
  ui.data.profile.orbs = 77;
  ui.destroy();
  // Closing twice must do no harm, and the second call must not spoil the stored profile.
  ui.destroy();
  expect([root.childElementCount, loadData().profile.orbs]).toEqual([0, 77]);
  canvas.mockRestore();
  root.remove();
});

test('whoever stands still in any family has a pose, and dies with a sound', () => {
  for (const [name, m] of Object.entries(MODELS)) {
    expect(pose({ m, t: 1, anim: undefined, animU: 0, moveK: 0, phase: 0, combat: 0 })).toBeTypeOf('object');
    expect(m.parts.length, name).toBeLessThanOrEqual(24);
  }
  // Hardly played at all; it merely supplies a game in which foes can be placed.
  const { game } = playMission(0, { most: 0 });
  const lost: string[] = [];
  // Notes the sounds that have no entry in effects instead of playing them.
  game.sfx = (sound) => void (sound in effects || lost.push(sound));
  // Each foe loses its defences first: no cloak, the cocoon already spent, the shield down. One
  // blow then kills, and the sound of its death is asked for.
  for (const type of [
    'pugalo',
    'hodul',
    'mega',
    'latnik',
    'frost',
    'claw',
    'plasch',
    'gladius',
    'strelok',
    'plaksa',
    'horist',
    'balerina',
    'organ',
    'pes',
  ])
    hitFoe(game, Object.assign(put(game, type), { cloak: 0, cocooned: true, shieldDown: 9 }), {
      dmg: 9999,
      ex: true,
      key: 'charge',
    });
  expect(lost).toEqual([]);
});

test('whoever comes back after the door has answered looks along the road', () => {
  const one = new Game({ mission: 0, diff: 1, save: freshProfile(), seed: 3 });
  one.cut = undefined;
  one.flags.add('seen_home').add('cut_home');
  for (let step = 0; step < 600; step++) one.step(still);
  // Continues from the stored moment, flags included, but does not take over the old direction: he
  // looked along -z before and now looks along +z.
  const other = new Game({ mission: 0, diff: 1, save: freshProfile(), seed: 3, from: one.moment });
  expect([one.player.face, other.player.face]).toEqual([Math.PI, 0]);
});

test('tips name the key that does it now, and the usual one as long as it still does', () => {
  // KeyJ still does something here, but it fires the gun. The tip about the sword must therefore
  // name H, while K stays because it still belongs to the gun. The K that ends the word Ravok is
  // no key and stays as well.
  const own = { ...usualKeys, sword: ['KeyH', 'Mouse0'], gun: ['KeyK', 'KeyJ'], jump: ['KeyV'] };
  expect(withOwnKeys('J или левая кнопка: меч. K: револьвер. Вбок и пробел: кувырок Ravok.', own)).toBe(
    'H или левая кнопка: меч. K: револьвер. Вбок и V: кувырок Ravok.',
  );
  expect(withOwnKeys('Shift + вбок, Пробел', usualKeys)).toBe('Shift + вбок, Пробел');
});

test('whatever the music shop sells is asked for by a rule', () => {
  // Reads the rules as plain text. The tables are left out because they define these ids, so each
  // would be found there and nothing could ever fail.
  const rules = import.meta.glob<string>(['./rules/*.ts', '!./rules/tables.ts'], {
    query: '?raw',
    import: 'default',
    eager: true,
  });
  expect(unasked([...SKILLS.map(({ id }) => id), ...Object.keys(ITEMS)], rules)).toEqual([]);
});
