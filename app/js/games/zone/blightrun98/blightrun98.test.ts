/*
 * Tests the shooter from single rules up to whole playthroughs. Most tests build a Game from a
 * fixed seed, put the player or an actor where they need him, call the rules directly or tick the
 * clock, and then read the state or the list of events. The errands are played through the helpers
 * tell, find and fell, which stand for talking, picking up and fighting. Near the end a bot walks
 * the entire story, and two tests go through the real window. A tick counts as 1/60 s, so loops of
 * steps are spans of time.
 */
import { expect, test, vi } from 'vitest';
import { checkTales, type Tale } from '#kits/games/tales.ts';
import { mulberry32 } from '#lib/random.ts';
import { openGame } from '../../../testing/driver.ts';
import { unasked } from '../../../testing/unasked.ts';
import { Bot } from './bot/bot.ts';
import { playStory, roads } from './bot/roads.ts';
import { UI } from './front/ui.ts';
import { damageActor, templates } from './minds/actors.ts';
import { alertActor, isInDanger } from './minds/senses.ts';
import { LEVEL_ORDER, levelOf } from './places/levels.ts';
import { triggerAnomaly } from './rules/anomalies.ts';
import {
  addAmmo,
  addItem,
  ammoCount,
  equip,
  item,
  mkItem,
  pickUp,
  removeItem,
  selectSlot,
  unequip,
} from './rules/bag.ts';
import { Builder } from './rules/builder.ts';
import { Game, still } from './rules/game.ts';
import { npcThrow, startReload } from './rules/hands.ts';
import { IT } from './rules/items.ts';
import { restoreLevel, serialize, snapshot } from './rules/saves.ts';
import { actorShot } from './rules/shots.ts';
import { clearSpawned, spawnAnomaly, spawnItems, spawnMutant } from './rules/spawner.ts';
import { ANOMALIES, MUTANTS } from './rules/tables.ts';
import { buy, buyPrice, sell, sellPrice, startTraders } from './rules/trade.ts';
import { World } from './rules/world.ts';
import { hasSound } from './sound/audio.ts';
import { pluck } from './sound/guitar.ts';
import { DIALOGS } from './story/dialogs.ts';
import { jokes, rumours } from './story/fire.ts';
import { complete, guardZone, helpWounded, hooks, startQuest } from './story/hooks.ts';
import { QUESTS } from './story/quests.ts';
import { dialogIdOf, ends, talkWith } from './story/talks.ts';
import { MODELS } from './view/beasts.ts';
import { GOODS } from './view/goods.ts';
import { looks } from './view/looks.ts';
import { props } from './view/props.ts';
import { MAKERS } from './view/surfaces.ts';

/**
 * The seed makes chance repeat. The events of building the game are dropped, so that a test finds
 * just those it has caused itself.
 */
const newGame = (seed = 3) => {
  const game = new Game({ seed });
  game.events = [];
  return game;
};

// ── The ground ──

test('a box 0.55 m high is climbed, one of 0.56 m is a wall', () => {
  // The ground is flat, so the height of the box is the height of the step. At 4 m/s for 1 s the
  // body would get from x = 18 to 22. A wall stops it at about 19.66, its radius of 0.34 before
  // the edge at 20, which is why x > 21 tells the two cases apart.
  const stops = [0.55, 0.56].map((height) => {
    const b = new Builder({
      id: 'x',
      name: ['', ''],
      env: levelOf('stoneweir').env,
      bounds: [0, 0, 40, 40],
      terrain: { amp: 0 },
    });
    b.box(20, 0, 40, 40, -1, height);
    const world = new World(b.build());
    const body = { x: 18, y: 0, z: 20, r: 0.34, h: 1.8, vx: 4, vy: 0, vz: 0, onGround: true };
    for (let step = 0; step < 60; step++) world.move(body, 1 / 60);
    return [body.x > 21, body.y];
  });
  expect(stops).toEqual([
    [true, 0.55],
    [false, 0],
  ]);
});

// ── Bag, hands and counter ──

test('rounds fill open boxes first, and there is only one bolt', () => {
  const game = newGame();
  game.inv = [];
  addItem(game, { id: '545', n: 25 });
  // 25 + 50 = 75 rounds: 5 fill the open box to 30, the next 30 make a full box, and 15 are left
  // for a third.
  addAmmo(game, '545', 50);
  expect(game.inv.map(({ n }) => n)).toEqual([30, 30, 15]);
  // Adding a second bolt answers with the one already there, and an unknown id with undefined. The
  // bag thus holds three boxes and one bolt, four entries.
  const bolt = addItem(game, { id: 'bolt' });
  expect([addItem(game, { id: 'bolt' }), addItem(game, { id: 'nothing' }), game.inv.length]).toEqual([
    bolt,
    undefined,
    4,
  ]);
});

test('hands find something else when what they held is gone, and reload what is there', () => {
  const game = newGame();
  removeItem(game, game.slots.pistol!);
  expect(game.cur).toBe('knife');
  // The rifle slot is still empty, so choosing it must not even announce a change of weapon.
  selectSlot(game, 'rifle');
  expect(game.events.some(({ t }) => t === 'switch')).toBe(false);
  const rifle = addItem(game, { id: 'ak74', mag: 30 })!;
  equip(game, rifle.uid);
  addItem(game, { id: '545bp' });
  // The 30 rounds in the magazine go back to the bag under their old kind, the weapon is set to
  // the kind that is there, and the magazine stays empty until the reload is done.
  startReload(game, rifle);
  // The magazine was full, but of a kind that has run out.
  expect([rifle.mag, rifle.ammo, ammoCount(game, '545')]).toEqual([0, '545bp', 30]);
  // Put away halfway: what is then in the hands is not loaded in its place.
  game.cur = 'rifle';
  // The reload is still running here. It must end with the weapon that leaves the hands, so the
  // state has to be idle once the knife is out.
  unequip(game, rifle.uid);
  expect([game.cur, game.player.w.state]).toEqual(['knife', 'idle']);
});

test('a grenade leaves the bag when it is thrown, and an actor’s comes down on its point', () => {
  const game = newGame();
  game.cur = 'grenade';
  addItem(game, { id: 'f1' });
  game.tick({ ...still, fire: true });
  expect([game.projs.length, game.inv.some(({ id }) => id === 'f1')]).toEqual([1, false]);
  const actor = game.actorById('wicket')!;
  // The target is 40 m straight along z, so the whole horizontal speed shows in vz. At 22.2 m/s
  // that distance takes about 1.8 s.
  npcThrow(game, actor, actor.x, actor.z + 40);
  expect(game.projs.at(-1)!.vz).toBeCloseTo(22.2, 1);
});

test.each([
  ['stoneweir', 'barterov', -60, -197, Math.PI / 2],
  ['garbage', 'marrik', 62, 34, 0],
])('in %s, %s hears who stands at the counter', (level, trader, x, z, yaw) => {
  const game = newGame();
  game.enterLevel(level);
  Object.assign(game.player, { x, z, y: game.actorById(trader)!.y, yaw });
  // Two seconds of walking forward press the player against the counter from wherever he starts,
  // and the trader must be in focus from there.
  for (let step = 0; step < 120; step++) game.tick({ ...still, fwd: 1 });
  expect(game.focus?.o).toBe(game.actorById(trader));
});

test('worn-out weapons have a floor price, and no trader makes money from nothing', () => {
  const traders = Object.values(startTraders());
  const game = newGame();
  // A condition of 0.05 sells for as much as one of 0.1, so the price stops falling somewhere at
  // or above 0.1.
  expect(sellPrice({ ...mkItem(game, 'ak74', 0.05)! })).toBe(sellPrice({ ...mkItem(game, 'ak74', 0.1)! }));
  // Looks for a thing that can be bought from one trader for less than another one, or the same
  // one, pays for it. Quest things and those marked noDrop are left out. Equal prices are allowed,
  // since they bring no gain.
  const gifts = Object.values(IT).flatMap(({ id, kind, noDrop }) => {
    if (kind === 'quest' || noDrop) return [];
    return [0.02, 0.1, 0.35, 0.7, 1]
      .filter((cond) => {
        const most = Math.max(...traders.map((trader) => sellPrice(mkItem(game, id, cond)!, trader)));
        return traders.some((trader) => buyPrice(id, cond, trader) < most);
      })
      .map((cond) => `${id} at ${cond}`);
  });
  expect(gifts).toEqual([]);
  const { barterov } = game.traders;
  game.money = 100_000;
  const toz = barterov!.stock.find(({ id }) => id === 'toz')!;
  // The first purchase takes the row itself out of the stock. The second offer is an object made
  // here that never was in the stock, and it is sold all the same.
  expect([
    buy(game, barterov!, toz),
    buy(game, barterov!, { id: 'toz', cond: 1, n: 1 }),
    barterov!.stock.includes(toz),
  ]).toEqual([true, true, false]);
  const gun = game.inv.find(({ id }) => id === 'toz')!;
  gun.mag = 2;
  const shot = ammoCount(game, '12buck');
  // The two rounds in the magazine are handed back to the player before the gun is gone, so
  // selling a loaded weapon loses no ammunition.
  sell(game, barterov!, gun.uid);
  expect([ammoCount(game, '12buck') - shot, item(game, gun.uid)]).toEqual([2, undefined]);
});

// ── The warden’s things ──

test('five summoned beasts stand ahead, right, left, right, left', () => {
  const game = newGame();
  Object.assign(game.player, { x: 0.5, z: -128, yaw: 0, y: game.world.groundAt(0.5, -128) });
  game.eye = game.player.y + 1.66;
  // Copied, because the costs are changed in place when something is summoned. The comparison
  // further down shows that clearing puts each cell back as it was.
  const before = [...game.world.nav.navCost];
  // Whoever looks along +z has +x on his left.
  const sides = [0, 1, 2, 3, 4].map((i) => Math.sign(Math.trunc(game.player.x - spawnMutant(game, 'dog', { i })!.x)));
  // A positive sign means the beast has the smaller x and so stands on the right. Cutting off the
  // fraction first lets the one straight ahead count as 0 though it is not exactly in line.
  expect(sides).toEqual([0, 1, -1, 1, -1]);
  spawnAnomaly(game, 'stove');
  // Five dogs and one stove.
  expect(clearSpawned(game)).toBe(6);
  expect([...game.world.nav.navCost]).toEqual(before);
  game.events = [];
  // Three packs come as three full boxes, but they are announced in a single event with the number
  // at its end.
  expect(spawnItems(game, '545', 3).map(({ n }) => n)).toEqual([30, 30, 30]);
  expect(game.events).toMatchObject([{ t: 'pickup', name: 'Патроны 5,45 ×3' }]);
  // The orchard does not react to being triggered: the call answers false and leaves the state
  // alone. A copy is used, so the anomaly of the level keeps its type.
  const garden = { ...game.anomalies[0]!, type: 'orchard', state: 'idle' as const };
  expect([triggerAnomaly(game, garden), garden.state]).toEqual([false, 'idle']);
});

// ── Minds ──

test('the first pack growls before it bites, and leaves a newcomer time to act', () => {
  const standing = [1, 2].map((skill) => {
    const game = new Game({ seed: 3, skill });
    const dogs = game.group('strays');
    // The player is put 2 m from the first dog. His height has to be looked up again afterwards,
    // because the ground there differs from where he stood.
    Object.assign(game.player, { x: dogs[0]!.x, z: dogs[0]!.z + 2 });
    game.player.y = game.world.groundAt(game.player.x, game.player.z);
    // The dogs already hunt the player, so the time measured is that of the attack and not of
    // their noticing him.
    for (const { ai } of dogs) Object.assign(ai, { state: 'hunt', target: 'player', seenT: 0 });
    let seconds = 0;
    for (; !game.player.dead && seconds < 60; seconds += 1 / 60) game.tick();
    return seconds;
  });
  // The player does nothing at all. On skill 1 he must last longer than 12 s, and on skill 2 less
  // than half as long: if he stands 20 s on the first, he must fall before 10 s on the second.
  expect(standing[0]).toBeGreaterThan(12);
  expect(standing[1]).toBeLessThan(standing[0]! / 2);
});

test('a neutral man who hears a shot looks that way for 3 s and does no more', () => {
  const game = newGame();
  const guard = game.group('camp')[0]!;
  alertActor(game, guard, 5, 6, 'shot');
  expect([guard.ai.state, guard.ai.lookAt]).toEqual(['idle', { x: 5, z: 6, t: 3 }]);
  // A copy without an attitude of its own shows what goodwill alone makes of a faction: 0 is
  // neutral, 300 friendly and -300 hostile. The guard himself stays as he was.
  expect(game.attitudeOf({ ...guard, attitude: null, faction: 'vowkeep' }, 'player')).toBe(0);
  game.goodwill.vowkeep = 300;
  expect(game.attitudeOf({ ...guard, attitude: null, faction: 'vowkeep' }, 'player')).toBe(1);
  game.goodwill.vowkeep = -300;
  expect(game.attitudeOf({ ...guard, attitude: null, faction: 'vowkeep' }, 'player')).toBe(-1);
});

test('a bullet of somebody who helps does not hit the player', () => {
  const game = newGame();
  const guard = game.group('camp')[0]!;
  Object.assign(game.player, { x: guard.x, z: guard.z + 3, y: guard.y });
  guard.yaw = 0;
  // Lost health is not given back between two calls, so the shot that must miss has to come before
  // the one that must hit.
  const hit = () => {
    actorShot(game, guard, [0, 0, 1], 20);
    return game.player.hp < 100;
  };
  const before = hit();
  guard.hostile = true;
  expect([before, hit()]).toEqual([false, true]);
});

test('Borkalin warns twice and counts to fourteen; whoever leaves at thirteen begins anew', () => {
  const game = newGame();
  const officer = game.actorById('borkalin')!;
  Object.assign(game.player, { x: 0, z: 32 });
  // Calls the guard’s rule directly instead of ticking the game, so nothing else moves. The answer
  // is the number of warnings since the start of the test, not just of this stretch.
  const stay = (seconds: number) => {
    for (let step = 0; step < seconds * 60; step++) guardZone(game, officer, 1 / 60);
    return game.events.filter(({ t }) => t === 'bark').length;
  };
  game.zoneIn.bridge_post = true;
  // One warning comes within the first half second and the second by 13 s, which is still too
  // early for him to shoot.
  expect([stay(0.5), stay(12.5), officer.hostile]).toEqual([1, 2, false]);
  // A tenth of a second outside must set the count back to nothing. Without that, the next 13 s
  // would add up to 26 and he would be hostile long before.
  game.zoneIn = {};
  stay(0.1);
  game.zoneIn.bridge_post = true;
  stay(13);
  expect(officer.hostile).toBe(false);
  // 13 + 1.2 = 14.2 s, just past fourteen, and then the whole post is hostile, not the officer
  // alone.
  stay(1.2);
  expect(game.group('bridge_army').every(({ hostile }) => hostile)).toBe(true);
});

test('a helped enemy is one no longer, and a task is rewarded once', () => {
  const game = newGame();
  const bandit = game.group('road')[0]!;
  // This goodwill would make the bandit an enemy by his faction. Helping him must outweigh it for
  // him personally.
  game.goodwill.bandit = -400;
  bandit.wounded = true;
  helpWounded(game, bandit);
  expect([bandit.wounded, game.attitudeOf(bandit, 'player')]).toEqual([false, 0]);
  const { money } = game;
  complete(game, 'q_window', 100);
  // The second call finds the task done and pays nothing, and the call for q_lom, which is not
  // started here, pays nothing either. Of 300 offered, 100 arrive.
  complete(game, 'q_window', 100);
  complete(game, 'q_lom', 100);
  expect(game.money).toBe(money + 100);
  // With every stash known already the PDA has nothing to show, so it must stay in the bag instead
  // of being used up.
  for (const stash of game.stashes) game.knownStashes[stash.id] = true;
  const pda = addItem(game, { id: 'pda' })!;
  hooks.onPda!(game, pda, game.stashes[0]!);
  expect(item(game, pda.uid)).toBe(pda);
});

// ── Time away ──

test('bodies lie for six hours, saving changes nothing, and an anomaly forgets that it was charging', () => {
  const game = newGame();
  const [one, other] = game.group('road') as [Game['actors'][0], Game['actors'][0]];
  for (const actor of [one, other]) damageActor(game, actor, { amount: 900, by: 'zone', weapon: 'blast' });
  // A body with a letter on it is kept beyond the six hours, so that the player cannot lose the
  // letter by staying away.
  other.inv.push(mkItem(game, 'letter')!);
  triggerAnomaly(game, game.anomalies[0]!);
  // Writing the state must not change it, for instance by counting something on: two writings in a
  // row are equal.
  expect(serialize(game)).toEqual(serialize(game));
  const left = snapshot(game);
  // The same snapshot is restored twice, so restoring must neither use it up nor change it. The
  // clock is in seconds, hence 3600 for an hour.
  const lie = (hours: number) => {
    game.time = left.leftAt! + hours * 3600;
    restoreLevel(game, left);
    return [one, other].map(({ uid }) => game.actors.some((actor) => actor.uid === uid));
  };
  expect([lie(5), lie(7), game.anomalies[0]!.state]).toEqual([[true, true], [false, true], 'idle']);
  // Goes through JSON text as a stored game would, so whatever does not survive that shows up
  // here.
  const again = Game.deserialize(JSON.parse(JSON.stringify(serialize(game))));
  // The counter for uids has to go on behind the saved things. If it began anew, two things would
  // share a uid, and calls that look one up by it could take the wrong one.
  expect(addItem(again, { id: 'bread' })!.uid).toBeGreaterThan(Math.max(...game.inv.map(({ uid }) => uid)));
  expect(() => Game.deserialize({ v: 2 } as never)).toThrow();
});

test('whoever was on his way has arrived when one comes back', () => {
  const game = newGame();
  tell(game, 'quillan', 'Уходим', 'Развязать');
  const left = snapshot(game);
  game.time += 2 * 3600;
  restoreLevel(game, left);
  const { x, z, beh } = game.actorById('quillan')!;
  // After two hours he is not found halfway along his path but at its end, and his behaviour has
  // changed to that of the camp.
  expect([x, z, beh]).toEqual([-70, -196, 'camp']);
});

test('a string above half the sample rate still has a line of two samples', () => {
  // The line for 7000 Hz at 8000 samples a second would be 8000 / 7000, about 1.1 samples long,
  // too short to work with. The result still has its full length, 8000 * 0.01 = 80.
  expect(pluck(8000, 7000, 0.01).length).toBe(80);
});

// ── Names, places and words ──

for (const id of LEVEL_ORDER) {
  test(`${id}: everything can be reached, and every name has a picture`, () => {
    const game = newGame();
    if (id !== game.levelId) game.travel({ to: id, spawn: 'south' } as never);
    const { world, def, player } = game;
    // Gathers whatever the player may have to get to. Actors are taken at their home rather than
    // where they have wandered, and an exit at the middle of its area.
    const places = [
      ...game.actors.map((one) => ({
        name: one.id ?? `${one.tpl}${one.type}`,
        x: one.home.x,
        y: one.y,
        z: one.home.z,
      })),
      ...[...game.items, ...game.stashes].map(({ id: name, x, y, z }) => ({ name, x, y, z })),
      ...def.exits.map((exit) => ({ name: exit.id, x: (exit.x0 + exit.x1) / 2, y: 2, z: (exit.z0 + exit.z1) / 2 })),
    ];
    // The way is looked for from the place to the player. Comparing names makes a failure say
    // which place is cut off.
    expect(places.filter((place) => !world.way(place, player.x, player.z, 200_000)).map(({ name }) => name)).toEqual(
      [],
    );
    // Around every anomaly there is a way, too: none of them closes its neighbourhood.
    for (const { x, z, r } of game.anomalies) world.nav.markCost(x, z, r * 0.8, 255);
    // Boxes that are not rendered need no surface, so their names are not asked for.
    const surfaces = new Set([
      ...def.boxes.filter(({ render }) => render).flatMap(({ tex, top }) => [tex, top]),
      ...def.gables.map(({ tex }) => tex),
    ]);
    expect([...surfaces].filter((name) => !MAKERS[name])).toEqual([]);
    expect(def.props.map(({ kind }) => kind).filter((kind) => !props[kind])).toEqual([]);
    expect(game.actors.map(({ look }) => look).filter((look) => !looks[look] && !MODELS[look])).toEqual([]);
    const ids = Object.values(IT).filter(({ id: one, kind }) => kind !== 'ammo' && !GOODS[one]);
    expect(ids).toEqual([]);
    expect(def.npcs.filter(({ dialog, tpl }) => (dialog && !DIALOGS[dialog]) || !templates[tpl])).toEqual([]);
  });
}

test('beasts and anomalies are heard', () => {
  // Builds the names as the sounds are called: four deeds for each beast, one for each anomaly, a
  // second one for those with a cd, and a shot for each thing with a sound.
  const names = [
    ...Object.keys(MUTANTS).flatMap((type) => ['alert', 'attack', 'hurt', 'die'].map((deed) => `m_${deed}_${type}`)),
    ...Object.entries(ANOMALIES).flatMap(([type, { cd }]) => [`an_${type}`, ...(cd ? [`an_${type}_charge`] : [])]),
    ...Object.values(IT).flatMap(({ sound }) => (sound ? [`shot_${sound}`] : [])),
  ];
  expect(names.filter((name) => !hasSound(name))).toEqual([]);
});

test('no answer leads nowhere, and nobody is left without one', () => {
  const tales = Object.entries(DIALOGS).map(([id, { nodes, start }]): Tale => {
    // The first page is chosen by a function, so its possible results are read from its source:
    // quoted words that are also names of pages. A start put together from pieces of text would be
    // missed here.
    const begins = [...start.toString().matchAll(/["'](\w+)["']/g)]
      .map(([, name]) => name!)
      .filter((name) => nodes[name]);
    const starts = id === 'generic' ? ['walker', 'bandit', 'military', 'vowkeep'] : begins;
    // A reply without a target ends the talk, which is why it counts as leading to END.
    const passages = Object.entries(nodes).map(([name, [, ...replies]]) => ({
      id: name,
      ways: replies.map(({ to = 'END', text }) => ({ to, label: text })),
    }));
    return { id, starts, passages };
  });
  expect(checkTales(tales, { ends })).toEqual([]);
  // Whatever somebody carries and has done, each page that he comes to offers a way on.
  for (const id of Object.keys(DIALOGS)) {
    const game = newGame();
    const actor = game.actors.find(({ dialog }) => dialog === id) ?? game.actors[0]!;
    // The game is kept over the six rounds, so later talks meet what earlier ones have changed.
    // Adding round to step varies the answers: in round 2 at step 3, of four answers it takes 5 %
    // 4 = 1, the second one.
    for (let round = 0; round < 6; round++) {
      const talk = talkWith(game, actor, id);
      for (let step = 0; step < 12 && !talk.isOver; step++) {
        expect([id, talk.says.length > 0, talk.answers.length > 0]).toEqual([id, true, true]);
        talk.answer((round + step) % talk.answers.length);
      }
    }
  }
  const texts = [
    ...Object.values(DIALOGS).flatMap(({ nodes }) =>
      Object.values(nodes).flatMap(([says, ...replies]) => [
        ...(typeof says === 'string' ? [says] : []),
        ...replies.map(({ text }) => text),
      ]),
    ),
  ];
  // Both languages stand in one text with " | " between them, so splitting must give exactly two
  // parts. Pages whose words come from a function are not covered by this.
  expect(texts.filter((text) => text.split(' | ').length !== 2)).toEqual([]);
  expect(Object.values(QUESTS).filter(({ main }) => !main).length).toBeGreaterThanOrEqual(14);
});

/** Answers somebody, wherever he stands. */
function tell(game: Game, id: string, ...answers: string[]): void {
  // Looks an answer up by part of its Russian text, in the order given. If none fits it throws and
  // lists what was offered, so each call is also a check that the talk still has this way.
  const actor = game.actorById(id)!;
  const talk = talkWith(game, actor, dialogIdOf(actor));
  for (const wanted of answers) {
    const index = talk.answers.findIndex(({ text }) => text.includes(wanted));
    if (index < 0)
      throw new Error(`${id} offers no "${wanted}" but ${talk.answers.map(({ text }) => text).join(' / ')}`);
    talk.answer(index);
  }
}
const find = (game: Game, id: string) => pickUp(game, game.items.find((one) => one.id === id)!);
/**
 * After the deaths half a second is ticked, which gives the rules that watch a group the time to
 * notice.
 */
const fell = (game: Game, group: string) => {
  for (const one of game.group(group)) damageActor(game, one, { amount: 999, by: 'player', weapon: 'blast' });
  for (let step = 0; step < 30; step++) game.tick();
};

/** Each errand in both of its ways. */
const errands: readonly (readonly [village: (game: Game) => void, dump: (game: Game) => void])[] = [
  [
    (game) => {
      // The order of these calls matters: a talk offers an answer about a thing once it is in the
      // bag or the errand has come up. Moving a line up or down can make tell throw.
      find(game, 'kettle');
      tell(game, 'barterov', 'чайник', 'Взять деньги', 'работа', 'Поищу');
      find(game, 'button');
      // Here the button is sold over the counter. In the other list it goes back to Kesha.
      sell(game, game.traders.barterov!, game.inv.find(({ id }) => id === 'button')!.uid);
      tell(game, 'miller', 'Помогу');
      fell(game, 'mill_dogs');
      tell(game, 'miller', 'Постоять');
      find(game, 'strings');
      tell(game, 'murashkin', 'принёс', 'Натягивай');
      tell(game, 'raya', 'Спасибо', 'крышка от', 'Поговорю');
      tell(game, 'colander', 'боится', 'Скажу');
      tell(game, 'raya', 'Вот крышка', 'Накрыть');
      tell(game, 'compass', 'аптечка');
      addItem(game, { id: 'tea' });
      tell(game, 'babushka', 'Куда', 'Принесу', 'чая');
      tell(game, 'pugovkin', 'отнесу');
      tell(game, 'klava', 'Запечатанным');
      find(game, 'boot');
      tell(game, 'artist', 'Наденьте');
    },
    (game) => {
      startQuest(game, 'q_pelka');
      fell(game, 'pelka_dogs');
      find(game, 'valve');
      tell(game, 'pelka', 'Правду');
      find(game, 'excavator');
      tell(game, 'lom1', 'Вниз');
      tell(game, 'ustav', 'поручение', 'Займусь');
      damageActor(game, game.actorById('postman')!, { amount: 999, by: 'player', weapon: 'blast' });
      tell(game, 'ustav', 'Рад помочь');
      find(game, 'note');
      tell(game, 'watchman', 'Послушаюсь');
    },
  ],
  [
    (game) => {
      find(game, 'kettle');
      tell(game, 'raya', 'Спасибо', 'чайник', 'Не нашёл');
      tell(game, 'kesha', 'сходится', 'Поищу');
      find(game, 'button');
      tell(game, 'kesha', 'Держи', 'Застегнуть');
      tell(game, 'miller', 'Помогу');
      // The dogs stay alive and are merely marked as ignoring, the counterpart to killing them in
      // the first list.
      for (const dog of game.group('mill_dogs')) dog.ignore = true;
      for (let step = 0; step < 30; step++) game.tick();
      tell(game, 'miller', 'Постоять');
      find(game, 'strings');
      tell(game, 'murashkin', 'принёс', 'Оставь');
      tell(game, 'raya', 'крышка от', 'Поговорю');
      addItem(game, { id: 'neighbour' });
      tell(game, 'colander', 'куртка', 'Носи');
      tell(game, 'raya', 'Вот крышка', 'Накрыть');
      // Compass is to be given vodka this time, so the medkits are taken out of the bag first. Two
      // bottles are needed, one for him and one for Babushka.
      game.inv = game.inv.filter(({ id }) => id !== 'medkit');
      for (let each = 0; each < 2; each++) addItem(game, { id: 'vodka' });
      tell(game, 'compass', 'водка');
      tell(game, 'babushka', 'Куда', 'Принесу', 'Водка');
      tell(game, 'pugovkin', 'отнесу');
      tell(game, 'klava', 'строчку');
      find(game, 'boot');
      tell(game, 'artist', 'обратно');
    },
    (game) => {
      startQuest(game, 'q_pelka');
      // Shortens the wait to a tenth of a second, so that it runs out within the 30 ticks that
      // follow.
      game.flags.pelkaPatienceT = 0.1;
      for (let step = 0; step < 30; step++) game.tick();
      find(game, 'valve');
      tell(game, 'pelka', 'живы');
      find(game, 'excavator');
      tell(game, 'lom2', 'вбок');
      tell(game, 'ustav', 'поручение', 'Займусь');
      find(game, 'postbag');
      tell(game, 'ustav', 'Рад помочь');
      find(game, 'note');
      // Reports the zone as entered without walking there. This is the counterpart to promising
      // the watchman to keep out.
      hooks.onZone!(game, 'meadow_heart');
    },
  ],
];

test('whoever frees Quillan before anybody has asked him to is not sent for him', () => {
  const game = newGame();
  tell(game, 'quillan', 'Уходим', 'Развязать');
  tell(game, 'barterov', 'от Квиллана', 'куда', 'Разберусь');
  const { q_window, q_quillan, q_flash, q_garbage } = game.quests;
  expect([q_window, q_quillan, q_flash, q_garbage].map((quest) => quest!.state)).toEqual([
    'done',
    'done',
    'done',
    'active',
  ]);
});

test('whoever breaks a talk off has what he has paid for, and an older game gets its errand back', () => {
  const game = newGame();
  tell(game, 'barterov', 'к окну 4', 'вытащу', 'Сразу');
  tell(game, 'quillan', 'Уходим', 'Развязать');
  // The talk is broken off at this answer, before the errand is accepted in words. It must be
  // active nevertheless.
  tell(game, 'barterov', 'куда');
  expect([game.quests.q_garbage?.state, game.activeQuest]).toEqual(['active', 'q_garbage']);
  // Makes the state look like one saved without this errand: it goes from the quests and from
  // their order. Loading has to notice the gap and fill it.
  delete game.quests.q_garbage;
  game.questOrder = game.questOrder.filter((id) => id !== 'q_garbage');
  const again = Game.deserialize(serialize(game));
  expect(again.quests.q_garbage?.state).toBe('active');
  // The boy gets the cheapest jacket that nobody wears, and gives his lid for it.
  const [worn, other] = [0.9, 0.1].map((cond) => addItem(game, { id: 'neighbour', cond })!);
  // The better jacket is worn and the worse one lies in the bag. The worn one must stay on, even
  // though both have the id that is asked for.
  equip(game, worn!.uid);
  tell(game, 'raya', 'Спасибо', 'крышка от', 'Поговорю');
  tell(game, 'colander', 'куртка');
  expect([game.slots.suit, item(game, other!.uid)]).toEqual([worn!.uid, undefined]);
  expect(game.inv.some(({ id }) => id === 'lid')).toBe(true);
});

test('Tariff’s price buys the roads, too, on both banks', () => {
  const game = newGame();
  game.money = 800;
  const foes = () => game.actors.filter((one) => one.faction === 'bandit' && game.attitudeOf(one, 'player') < 0).length;
  // Without enemies to begin with, the zeros below would prove nothing.
  expect(foes()).toBeGreaterThan(0);
  tell(game, 'tariff', 'Сколько', '800');
  expect([game.money, foes()]).toEqual([0, 0]);
  game.travel({ to: 'garbage', spawn: 'south' } as never);
  expect(foes()).toBe(0);
});

test('who has dealt with somebody is not met as a stranger', () => {
  const game = newGame();
  // Opens a new talk and reads its first page without answering, so asking for the greeting does
  // not move the story on.
  const greets = (id: string) => talkWith(game, game.actorById(id)!, id).says;
  tell(game, 'tariff', 'Сколько', 'сам иду');
  expect(game.group('atp').filter((one) => game.attitudeOf(one, 'player') < 0)).toEqual([]);
  expect(greets('tariff')).toContain('договорились');
  tell(game, 'raya', 'Спасибо', 'крышка от', 'Поговорю');
  tell(game, 'colander', 'боится', 'Скажу');
  expect(greets('colander')).not.toContain('броня');
  game.travel({ to: 'garbage', spawn: 'south' } as never);
  find(game, 'valve');
  tell(game, 'pelka', 'Правду');
  expect(greets('pelka')).not.toContain('Лампа села');
  game.money = 1500;
  tell(game, 'marrik', 'Девяносто', '1500');
  expect([game.money, greets('marrik')]).toEqual([0, expect.stringContaining('не поднимает глаз')]);
});

test('who has walked through the meadow is not asked any more whether he will', () => {
  const game = newGame();
  game.travel({ to: 'garbage', spawn: 'south' } as never);
  find(game, 'note');
  tell(game, 'watchman', 'Давно', 'Тебе оставили');
  hooks.onZone!(game, 'meadow_heart');
  expect(game.inv.some(({ id }) => id === 'note')).toBe(false);
  // This line is a check of its own: tell throws if the watchman no longer offers this answer.
  tell(game, 'watchman', 'Давно');
});

// The position in the list is also the number that each errand must leave in its flag, 0 for the
// first way and 1 for the second.
for (const [end, [village, dump]] of errands.entries()) {
  test(`every errand can end in its ${end ? 'second' : 'first'} way, and people talk about it`, () => {
    const game = newGame();
    // The dogs and other enemies may not end the run, since the errands are tested here and not
    // the fights.
    game.invulnerable = true;
    tell(game, 'barterov', 'к окну 4', 'вытащу', 'Схожу');
    village(game);
    game.flags.garbage_seen = true;
    game.travel({ to: 'garbage', spawn: 'south' } as never);
    dump(game);
    const ids = Object.keys(QUESTS).filter((id) => QUESTS[id]!.ends);
    expect(Object.fromEntries(ids.map((id) => [id, game.flags[id]]))).toEqual(
      Object.fromEntries(ids.map((id) => [id, end])),
    );
    // Each errand with two ends must give the people at the fire exactly one rumour, whichever end
    // it took.
    expect(rumours(game).length).toBe(ids.length);
  });
}

test('who went for firewood is told of his soup, and next morning there is wood by the fire', () => {
  const game = newGame();
  game.travel({ to: 'garbage', spawn: 'south' } as never);
  tell(game, 'watchman', 'Давно', 'генерала', 'молоке', 'Смеяться');
  game.travel({ to: 'stoneweir', spawn: 'north' } as never);
  tell(game, 'murashkin', 'Я знаю', 'Смеялся', 'Никому');
  tell(game, 'raya', 'Спасибо', 'Фёдора', 'двадцать минут', 'Отнесу');
  game.travel({ to: 'garbage', spawn: 'south' } as never);
  tell(game, 'watchman', 'ложку', 'Девяносто', 'Каждый день', 'вязанку');
  expect(rumours(game)[0]![0]).toContain('Берёза');
});

test('at the fire a joke is told to its end by one man, and another one laughs', () => {
  const game = newGame();
  Object.assign(game.player, { x: -74, z: -184 });
  const heard: [who: string, text: string][] = [];
  for (let step = 0; step < 60 * 120; step++) {
    // Emptied before each tick, so a line that is spoken once is also heard once over the two
    // minutes.
    game.events = [];
    game.tick();
    for (const event of game.events) if (event.t === 'bark') heard.push([event.who, event.text]);
  }
  const all = Object.values(jokes).flat();
  const whole = all.filter((breaths) => breaths.every(([line]) => heard.some(([, text]) => text === line)));
  expect(whole.length).toBeGreaterThan(0);
  for (const breaths of whole) {
    // From the first line on, what others say in between is dropped. The teller’s own next words
    // must be the rest of the joke in order, with nothing else among them.
    const at = heard.findIndex(([, text]) => text === breaths[0]![0]);
    const mine = heard.slice(at).filter(([who]) => who === heard[at]![0]);
    expect(mine.slice(0, breaths.length).map(([, text]) => text)).toEqual(breaths.map(([line]) => line));
  }
});

// ── The whole way ──

for (const road of roads.slice(1)) {
  test(`to Ploughmark: the depot by ${road.depot}, the bridge ${road.bridge}, the stamp for ${road.stamp}`, () => {
    const bot = new Bot(new Game({ seed: 1, skill: 0 }));
    playStory(bot, road, (player) => player.reloadGame());
    expect([bot.game.flags.finished, bot.game.quests.q_plough!.state]).toEqual([true, 'done']);
    expect([...bot.heard].filter((name) => !hasSound(name))).toEqual([]);
  });
}

test('a restless player leaves in fights, talks and on the way, goes on by “Continue”, and comes to Ploughmark', async () => {
  const { game: ui, click, run, end } = openGame(UI, { width: 64, height: 48 });
  ui.begin(1, 0);
  const bot = new Bot(ui.game!);
  // One single object, compared by identity: an error from the game itself is thrown on and not
  // mistaken for leaving.
  const left = new Error('He has left');
  const random = mulberry32(8);
  // Ten departures that are worked off from the front. The next one waits until its own situation
  // arises.
  const reasons = ['answer', 'fight', 'way', 'answer', 'way', 'fight', 'answer', 'way', 'answer', 'way'];
  let [now, since, calm] = [0, 0, 0];
  bot.onStep = (game, deed) => {
    const isFight = isInDanger(game);
    if (deed === 'step') {
      ui.played(1 / 60);
      if (!isFight) calm = game.realT;
    }
    now = game.realT;
    const wanted = reasons[0];
    const fits = wanted === 'way' ? !isFight : wanted === 'fight' ? isFight : deed === 'answer';
    // At least 20 s pass after each return. During steps the chance is 0.002, on average one in
    // 500 steps or about 8 s, so he leaves at no regular moment.
    if (!wanted || !fits || now - since < 20 || (deed === 'step' && random() > 0.002)) return;
    reasons.shift();
    throw left;
  };
  for (;;) {
    try {
      // After each return the story is begun again from its top with the same bot, so it has to
      // find its way through a game in which part is already done.
      playStory(bot, roads[0]!);
      break;
    } catch (error) {
      if (error !== left) throw error;
    }
    ui.leaveToMenu();
    click('Продолжить');
    await vi.waitFor(() => {
      run(0.1);
      expect(ui.state).toBe('play');
    });
    // The window now holds another game object. Without this the bot would go on playing the one
    // it has left.
    bot.goOnWith(ui.game!);
    // Going on may cost at most 61 s of play, counted back from the last step outside danger. A
    // long fight may be lost in addition.
    expect(ui.game!.realT).toBeGreaterThan(calm - 61);
    since = ui.game!.realT;
  }
  expect([bot.game.flags.finished, reasons]).toEqual([true, []]);
  expect([...bot.heard].filter((name) => !hasSound(name))).toEqual([]);
  end();
});

test('the same seed and the same input give the same end', () => {
  const end = () => {
    // Fifteen seconds of walking, running, turning and shooting with seed 9. Anything that took
    // its chance or its time from outside the game would make the two texts differ.
    const game = newGame(9);
    for (let step = 0; step < 900; step++)
      game.tick({
        ...still,
        fwd: 1,
        sprint: step % 300 > 200,
        fire: step % 120 > 90,
        dyaw: Math.sin(step / 60) * 0.01,
      });
    return JSON.stringify(serialize(game));
  };
  expect(end()).toBe(end());
});

test('in its window: slides, a new game, walking, the bag, the PDA, a bolt, and no trace', async () => {
  const { game: ui, press, click, run, root, end } = openGame(UI, { width: 320, height: 240 });
  run(0.1);
  click('Новая игра');
  click('Ходок');
  click('Дальше'); // The slide was still being typed: now it is complete.
  expect([ui.state, ui.windows.slideI]).toEqual(['intro', 0]);
  click('Пропустить');
  run(0.2);
  // Lets twenty rounds of waiting promises finish, as time in the driver alone does not do that.
  for (let turn = 0; turn < 20; turn++) await null; // The bar goes away.
  const game = ui.game!;
  expect([ui.state, game.skill, game.levelId]).toEqual(['play', 1, 'stoneweir']);
  const { x, z } = game.player;
  // The key is held down over the run and let go after it. Without the second event he would walk
  // on through the rest of the test.
  document.activeElement!.dispatchEvent(new KeyboardEvent('keydown', { code: 'KeyW', bubbles: true }));
  run(0.6);
  document.activeElement!.dispatchEvent(new KeyboardEvent('keyup', { code: 'KeyW', bubbles: true }));
  expect(Math.hypot(game.player.x - x, game.player.z - z)).toBeGreaterThan(0.8);
  press('KeyI');
  expect(root.textContent).toContain('Рюкзак');
  press('KeyI', 'KeyP');
  expect([ui.win, root.textContent]).toEqual(['pda', expect.stringContaining('Задачи')]);
  press('Tab', 'Digit5');
  run(0.7);
  expect([ui.win, game.cur]).toEqual(['', 'bolt']);
  ui.windows.dialog(game.actorById('barterov')!);
  // Escape must not close the talk while the other man is still speaking.
  press('Escape');
  // He has not finished yet.
  expect(ui.win).toBe('dialog');
  end();
});

test('every thing is to be had somewhere', () => {
  // Loads the sources as plain text without running them and looks for the id of each thing in
  // them. The table of things is left out because it names all of them itself, and nothing could
  // ever be found missing.
  const givers = import.meta.glob<string>(['./{minds,places,rules,story}/*.ts', '!./rules/items.ts'], {
    query: '?raw',
    import: 'default',
    eager: true,
  });
  expect(unasked(Object.keys(IT), givers)).toEqual([]);
});
