import { describe, expect, test } from 'vitest';
import { litOf } from '../front/hud.ts';
import { BLAST, siteToWorld } from '../land/sites.ts';
import { heard } from '../sound/audio.ts';
import { ACTIONS, ENDINGS } from '../story/actions.ts';
import { epilogue } from '../story/epilogue.ts';
import { INTERIORS } from '../story/interiors.ts';
import { OUTDOORS } from '../story/outdoors.ts';
import { PEOPLE } from '../story/people.ts';
import { further } from '../story/talks/further.ts';
import { TALKS } from '../story/talks.ts';
import { LOOT } from '../tables/interior.ts';
import { ITEMS } from '../tables/items.ts';
import { CREATURES, HUMANS } from '../tables/kinds.ts';
import { fenceSections } from '../view/pieces.ts';
import { Actor } from './actor.ts';
import { enterCombat } from './alarm.ts';
import { bear } from './births.ts';
import { Bot } from './bot.ts';
import { attack, lobDir } from './combat.ts';
import { ahead, apart, yawOf } from './core.ts';
import { repLevel } from './factions.ts';
import { Game } from './game.ts';
import { eyeOf, hitActor } from './harm.ts';
import { stepMind } from './minds.ts';
import { rummage } from './objects.ts';
import { stepPlayerState } from './player.ts';
import { compassMarks, setStage } from './quests.ts';
import { passTime, update } from './step.ts';
import { mayAsk, Talk } from './talk.ts';

const outside = (seed = 3): Game => {
  const game = new Game({ seed });
  game.enterCell('ext');
  return game;
};

test('armour keeps off what is under its threshold, but for a fifth', () => {
  const actor = new Actor('a', 'npc');
  actor.sheet.mods.push({ dt: 15 });
  expect(actor.applyDamage(10).dmg).toBeCloseTo(2);
  expect(actor.applyDamage(10, { pierce: 99 }).dmg).toBeCloseTo(10);
});

test('fame and infamy together are something else than either', () => {
  expect(repLevel(30, 30).name).toBe('Неоднозначный');
  expect([repLevel(10, 0), repLevel(0, 25), repLevel(60, 5)].map(({ v }) => v)).toEqual([1, -2, 3]);
});

test('the ground of the crater ticks, and its rim does not', () => {
  const doseAfter = (away: number) => {
    const game = outside();
    const [x, z] = BLAST;
    for (let n = 0; n < 60; n++) {
      Object.assign(game.player, { x: x + away, z });
      stepPlayerState(game, 0.1);
    }
    return game.player.rads;
  };
  expect(doseAfter(5)).toBeGreaterThan(20);
  expect(doseAfter(90)).toBe(0);
});

test('whoever waits all day gets hungry, thirsty and tired, and is told', () => {
  const game = new Game({ seed: 3, hardcore: true });
  const told: string[] = [];
  game.ev.on('msg', ({ text = '' }) => told.push(text));
  passTime(game, 24 * 60, false);
  const { food, water, slp } = game.needs;
  expect([food, water, slp].map(Math.round)).toEqual([360, 504, 576]);
  expect(told.filter((text) => /пустыня|Глаза/.test(text))).toHaveLength(2);
  passTime(game, 8 * 60, true);
  expect(game.needs.slp).toBe(0);
  // Nobody sleeps his hunger off.
  Object.assign(game.needs, { food: 950 });
  const { hp } = game.player;
  passTime(game, 4 * 60, true);
  expect(game.player.hp).toBeLessThan(hp);
  expect(game.player.hp).toBeGreaterThan(0);
});

test('a throw straight up or down has a direction', () => {
  expect(lobDir([0, 0, 0], [0, 5, 0], 16)).toEqual([0, 1, 0]);
  expect(lobDir([0, 5, 0], [0, 0, 0], 16)).toEqual([0, -1, 0]);
});

describe('minds', () => {
  const meeting = (kind: string, d: number): { game: Game; foe: Actor } => {
    const game = outside();
    const { player } = game;
    game.cell.actors = [];
    const [x, z] = game.world.nav.nearest(-590, -590)!;
    Object.assign(player, { x, z, y: game.ext.cw.groundAt(x, z, 100) });
    const foe = bear('foe', kind, game.rng);
    Object.assign(foe, { x: x + d, z });
    game.join(game.ext, foe);
    return { game, foe };
  };

  test.each([
    [4, 0],
    [9, 1],
  ])('a brute %d m away charges %d times', (d, times) => {
    const { game, foe } = meeting('medvedka', d);
    let charges = 0;
    game.ev.on('charge', () => charges++);
    enterCombat(game, foe, game.player);
    stepMind(game, foe, 0.05);
    expect(charges).toBe(times);
  });

  test('a robot warns for six seconds', () => {
    const { game, foe } = meeting('udarnik', 8);
    foe.ai!.aware = 1.5;
    let t = 0;
    while (foe.ai!.state !== 'combat' && t < 10) {
      foe.ai!.aware = 1.5;
      stepMind(game, foe, 0.05);
      t += 0.05;
    }
    expect(t).toBeCloseTo(6, 0);
    game.flags.plannerPass = true;
  });

  test('a dog lets go who stands, and bites who runs', () => {
    const { game, foe } = meeting('sobaka', 9);
    const looks = (vx: number, seconds: number) => {
      for (let t = 0; t < seconds && foe.ai!.state !== 'combat'; t += 0.05) {
        if (foe.ai!.warned === undefined) foe.ai!.aware = 1.5;
        game.player.vx = vx;
        stepMind(game, foe, 0.05);
      }
      return foe.ai!.state === 'combat';
    };
    expect(looks(0, 5)).toBe(false);
    expect(looks(5.6, 0.2)).toBe(true);
  });
});

test('who was saved poor, ill and hunted is healed on credit', () => {
  const game = outside();
  Object.assign(game.flags, { chargenDone: true, metDoctor: true });
  game.player.inv = [];
  Object.assign(game.player, { hp: 4, rads: 500 });
  const again = new Game({ restore: game.serialize() });
  again.enterCell('poliklinika');
  const doctor = again.cell.actors.find(({ npcId }) => npcId === 'doctor')!;
  const talk = new Talk(again, 'doctor', doctor);
  talk.choose(talk.options.find(({ to }) => to === 'credit')!);
  expect(again.player.hp).toBe(again.player.hpMax);
  expect(mayAsk(again, ['count debt'])).toBe(true);
});

test('the same seed and the same steps end alike, with a load between', () => {
  const run = (loads: boolean) => {
    let game = outside(7);
    game.spawn('shpana', game.player.x + 8, game.player.z, { id: 'one', hostile: true });
    if (loads) game = new Game({ restore: game.serialize() });
    for (let n = 0; n < 100; n++) update(game, 1 / 30, { move: [0, 1], yaw: n / 20, pitch: 0 });
    return [game.player.x, game.player.z, game.player.hp].map((value) => value.toFixed(3));
  };
  expect(run(false)).toEqual(run(false));
  expect(run(true)).toEqual(run(true));
});

test('a named neighbour outlives other fights, and nobody takes a stray shot for an insult', () => {
  const game = outside();
  const folk = game.ext.actors.find(({ npcId }) => npcId === 'oleg')!;
  hitActor(game, folk, 999, { src: bear('dog', 'sobaka', game.rng) });
  expect(folk.dead).toBe(false);
});

test('who helps does not shoot one in the back', () => {
  const game = outside();
  const [friend, foe] = ['guard', 'shpana'].map((kind) => bear(kind, kind, game.rng)) as [Actor, Actor];
  for (const one of [friend, foe]) game.join(game.ext, one);
  friend.ai!.target = foe;
  expect(hitActor(game, game.player, 20, { src: friend })).toBe(0);
  Object.assign(foe, { hostile: true });
  expect(hitActor(game, game.player, 20, { src: foe })).toBeGreaterThan(0);
});

test('neighbours who meet a common foe do not fall out over a stray shot', () => {
  const game = outside();
  const [one, other] = ['oleg', 'lida'].map((id) => game.ext.actors.find(({ npcId }) => npcId === id)!) as [
    Actor,
    Actor,
  ];
  enterCombat(game, one, game.spawn('shpana', one.x + 5, one.z, { hostile: true }));
  hitActor(game, other, 5, { src: one });
  expect(other.combat).toBe(false);
  enterCombat(game, one, other);
  hitActor(game, other, 5, { src: one });
  expect(other.ai?.target).toBe(one);
});

test('a blow at somebody who has nothing to do with the fight is an assault', () => {
  const takes = (away: number, falls = false) => {
    const game = outside();
    const folk = game.ext.actors.find(({ npcId }) => npcId === 'oleg')!;
    const foe = game.spawn('shpana', folk.x + away, folk.z, { hostile: true });
    enterCombat(game, foe, game.player);
    if (falls) hitActor(game, foe, 999, { src: game.player }); // The rest of the same shot flies on.
    hitActor(game, folk, 1, { src: game.player });
    return folk.hostile;
  };
  expect([takes(8), takes(8, true), takes(300)]).toEqual([false, false, true]);
});

test('those who are let out follow into the open air, after a night as well, and sit at their own fire in the end', () => {
  const bot = new Bot({ seed: 4 });
  setStage(bot.game, 'mq06s', 10);
  bot.enter('kpz');
  ACTIONS.freePrisoners!(bot.game, { actor: undefined }, []);
  bot.reload();
  bot.enter('ext');
  const freed = () => bot.game.ext.actors.filter((one) => one.freed);
  expect(freed()).toHaveLength(3);
  bot.reload();
  bot.step(3);
  for (const one of freed()) expect(apart(one, bot.game.player)).toBeLessThan(9);
  setStage(bot.game, 'mq06s', 30);
  bot.reload();
  const [x, z] = siteToWorld('sich', 8, 13);
  for (const one of freed()) expect(apart(one, { x, z })).toBeLessThan(25);
});

test('a laid mine waits behind the door, and in a saved game', () => {
  const game = outside();
  const { player } = game;
  player.equip.weapon = player.give('mina');
  attack(game, player, { dir: [0, -0.5, -1] });
  const minesOf = ({ projectiles }: Game) => projectiles.map(({ id, by, isMine }) => [id, by.isPlayer, isMine]);
  game.enterCell('poliklinika');
  expect(minesOf(game)).toEqual([]);
  const later = new Game({ restore: game.serialize() });
  for (const one of [game, later]) {
    one.enterCell('ext');
    expect(minesOf(one)).toEqual([['mina', true, true]]);
    expect(minesOf(new Game({ restore: one.serialize() }))).toEqual([['mina', true, true]]);
  }
});

test('perks and skills do what they say', () => {
  const shot = (perk: string, aim: boolean) => {
    const game = outside();
    const { player } = game;
    const [dx, dz] = ahead(player.yaw);
    const foe = game.spawn('shpana', player.x + dx * 2, player.z + dz * 2, { hostile: true, hp: 500 });
    player.equip.weapon = player.give('pm');
    Object.assign(player.equip.weapon!, { loaded: 1 });
    player.sheet.perks[perk] = 1;
    attack(game, player, { aim, origin: eyeOf(player), dir: [dx, -0.2, dz] });
    return foe.hpMax - foe.hp;
  };
  expect(shot('crit', true) / shot('none', true)).toBeCloseTo(1.25, 1);
  expect(shot('crit', false)).toBeCloseTo(shot('none', false), 3);

  const throws = (skill: number) => {
    const game = outside();
    game.player.sheet.points.explosives = skill;
    game.player.equip.weapon = game.player.give('limonka');
    attack(game, game.player, { dir: [0, 0.3, -1] });
    return -game.projectiles[0]!.vz;
  };
  expect(throws(60)).toBeGreaterThan(throws(0) + 3);

  const game = outside();
  const box = {
    id: 'box',
    inv: [
      { id: 'talon', n: 7 },
      { id: 'hleb', n: 1 },
    ],
  };
  game.player.sheet.perks.magpie = 1;
  rummage(game, box);
  rummage(game, box);
  expect(box.inv.map(({ n }) => n)).toEqual([14, 1]);
});

test('only in the hard mode rounds weigh something and companions die', () => {
  const outcome = (hardcore: boolean) => {
    const game = new Game({ seed: 3, hardcore });
    game.enterCell('ext');
    const friend = game.ext.actors.find(({ npcId }) => npcId === 'zorka')!;
    friend.companion = true;
    const foe = game.spawn('shpana', friend.x + 2, friend.z, { hostile: true });
    hitActor(game, friend, 100_000, { src: foe });
    const before = game.player.weight(hardcore);
    game.player.give('p9', 1000);
    return [friend.dead, Math.round(game.player.weight(hardcore) - before)];
  };
  expect([outcome(false), outcome(true)]).toEqual([
    [false, 0],
    [true, 10],
  ]);
});

test('whoever follows the arrow comes round the corners to the door of the clinic', () => {
  const bot = new Bot({ seed: 1 });
  const { game } = bot;
  const { player, cell } = game;
  setStage(game, 'mq01', 20);
  const door = cell.objects.find(({ to }) => to === 'ext')!;
  const arrow = () => compassMarks(game).find(({ kind }) => kind === 'quest')!;
  expect(cell.cw.los(player.x, 1.2, player.z, arrow().x, 1.2, arrow().z)).toBe(true);
  for (let n = 0; n < 400 && apart(player, door) > 1.6; n++) {
    const { x, z } = arrow();
    bot.step(0.05, { move: [0, 1], yaw: yawOf(x - player.x, z - player.z) });
  }
  expect(apart(player, door)).toBeLessThan(1.7);
});

test('the bridge wants a form', () => {
  const bot = new Bot({ seed: 2 });
  bot.enter('ext');
  const { player } = bot.game;
  const west = () => {
    const [x, z] = siteToWorld('most', 4, 1.6);
    Object.assign(player, { x, z, y: bot.game.ext.cw.groundAt(x, z, 50), vx: 0, vz: 0 });
    bot.step(12, { move: [0, 1], yaw: -Math.PI / 2 });
    return player.x - x;
  };
  expect(west()).toBeGreaterThan(-30);
  player.give('spravka');
  expect(west()).toBeLessThan(-40);
});

test('everything that has a name and a price is to be had somewhere', () => {
  const boxes = Object.values(INTERIORS).flatMap(({ loot = {} }) => Object.values(loot));
  const stocks = [
    ...Object.values(PEOPLE).flatMap(({ vendor }) => (vendor ? [vendor.stock] : [])),
    ...boxes,
    ...Object.values(LOOT),
    ...Object.values({ ...CREATURES, ...HUMANS }).map(({ loot }) => loot),
    ...OUTDOORS.flatMap((one) => ('loot' in one && one.loot ? [one.loot] : [])),
  ];
  const found = new Set([
    ...stocks.flatMap((stock) => stock.map(([id]) => id)),
    ...Object.values(PEOPLE).map(({ weapon }) => weapon),
    ...Object.values(CREATURES).map(({ weapon }) => weapon),
    ...Object.values(HUMANS).flatMap(({ weapons, wears }) => [...weapons, ...wears]),
    ...Object.values(INTERIORS).flatMap(({ things = {} }) => Object.values(things).map(([id]) => id)),
    ...OUTDOORS.flatMap((one) => ('item' in one ? [one.item] : [])),
  ]);
  const isGiven = (id: string) => new RegExp(`give ${id}\\b`).test(TALKS + further);
  const missing = Object.values(ITEMS).filter(({ id, quest }) => !quest && id !== 'fist' && !found.has(id));
  expect(missing.map(({ id }) => id).filter((id) => !isGiven(id))).toEqual([]);
});

test('what is measured elsewhere', () => {
  expect(fenceSections(7)).toBe(3);
  expect(litOf(0.49, 20)).toBe(10);
  const { gain, pan } = heard({ x: 0, y: 0, z: 0, yaw: 0 }, 12, 0, 0);
  expect([gain, pan]).toEqual([0.5, 0.9]);
});

test('each plan has an end of its own', () => {
  const game = outside();
  const ends = Object.keys(ENDINGS).map((plan) => {
    game.flags.ending = plan;
    return epilogue(game)
      .map(({ text }) => text)
      .join('\n');
  });
  expect(new Set(ends).size).toBe(5);
});
