/*
 * Checks the rules of the game on a flat test land, without drawing anything. Tests build a Game,
 * place the actors or items they need, then either call one rule directly or run game.tick for a
 * stretch of simulated time and look at the state left behind. Waiting is counted in ticks, or in
 * seconds divided by DT, so no test depends on the real clock. Where no tick runs, game.near has
 * to be filled by hand, as it is for talking and for shots.
 */
import { expect, test } from 'vitest';
import { flatLand } from '../bot/flat-land.ts';
import type { Item, SaveData, Weather, WeatherKind } from '../records.ts';
import { gunshot, pluck } from '../sound/synth.ts';
import { TRADERS } from '../story/traders.ts';
import type { Zone } from '../types.ts';
import { damageActor, hostileToPlayer, isEnemy, onAlert, provoke, spawnActor, spawnLairs } from './actors.ts';
import {
  addItem,
  countItem,
  equip,
  inSlot,
  makeItem,
  outfitStats,
  removeInstance,
  removeItem,
  selectSlot,
} from './bag.ts';
import { DT } from './clock.ts';
import { startEmission } from './emission.ts';
import { Game } from './game.ts';
import { activeWeapon, finishReload, startReload } from './hands.ts';
import { ITEMS, stacks } from './items.ts';
import { spotOf } from './people.ts';
import { serialize } from './saves.ts';
import { hitActors } from './shots.ts';
import { executeDeal, price, upgradesFor } from './trade.ts';
import { findUsable } from './usables.ts';
import { setWeather, updateWeather } from './weather.ts';

/**
 * The fixed seed makes chance repeat from run to run. Events raised while the game is built are
 * dropped, so that said reports only what a test caused.
 */
const newGame = (difficulty = 1) => {
  const game = new Game(flatLand(), { difficulty, seed: 9 });
  game.events = [];
  return game;
};
/**
 * A hero with a bare bag and bare slots in a land without actors. Here actors and near are one and
 * the same array until one of them is assigned anew.
 */
const empty = () => {
  const game = newGame();
  game.player.inv = [];
  game.player.slots = { ...game.player.slots, pistol: null, rifle: null, knife: null, outfit: null, detector: null };
  game.actors = game.near = [];
  return game;
};
/**
 * Texts of the messages in the order they came; other events turn into empty lists and vanish.
 */
const said = (game: Game) => game.events.flatMap((event) => (event.type === 'msg' ? event.text : []));

// ── The bag ──

test('stacks grow, other things stand alone, and what leaves is in no slot any more', () => {
  const game = empty();
  addItem(game, 'ammo_5.45', 30);
  addItem(game, 'ammo_5.45', 30);
  // Both rifles are added, but only the first is kept by name, to be equipped and removed below.
  const [first] = [addItem(game, 'osoka'), addItem(game, 'osoka')];
  expect(game.player.inv.map(({ id, count }) => [id, count])).toEqual([
    ['ammo_5.45', 60],
    ['osoka', 1],
    ['osoka', 1],
  ]);
  equip(game, first!);
  removeInstance(game, first!);
  // Removing an equipped thing must empty its slot too, or the slot would point at something no
  // longer in the bag.
  expect(game.player.slots.rifle).toBe(null);
  expect(() => makeItem(game, 'unobtainium')).toThrow('item unobtainium');
});

test.each([
  [50, true, [10]],
  [70, false, []],
])('taking %i rounds out of two stacks of 30', (wanted, isWhole, left) => {
  const game = empty();
  game.player.inv = [makeItem(game, 'ammo_5.45', 30), makeItem(game, 'ammo_5.45', 30)];
  // Taking 50 uses up the first stack and leaves 10 in the second. Asking for 70 when there are 60
  // takes them all and still answers false, so the caller must not read false as nothing taken.
  expect(removeItem(game, 'ammo_5.45', wanted)).toBe(isWhole);
  expect(game.player.inv.map(({ count }) => count)).toEqual(left);
});

test('a ruined coat keeps 40 % of its armour, an artifact all of it', () => {
  const game = empty();
  const coat = addItem(game, 'armor_suit', 1, { cond: 0 });
  equip(game, coat);
  // At condition 0 the suit's 0.62 comes down to 0.248. The artifact then adds its 0.08 on top,
  // unscaled, for 0.328.
  expect(outfitStats(game).armor).toBeCloseTo(0.62 * 0.4);
  equip(game, addItem(game, 'plumb'));
  expect(outfitStats(game).armor).toBeCloseTo(0.62 * 0.4 + 0.08);
});

test.each([
  [2, 3],
  [7, 0.6],
])('a pump gun with %i of 8 rounds is loaded in %f s', (loaded, seconds) => {
  const game = empty();
  const gun = addItem(game, 'pump', 1, { mag: loaded });
  addItem(game, 'ammo_12x70', 40);
  startReload(game, gun);
  // Six missing rounds take 3 s and a single one 0.6 s: the time depends on how many have to go
  // in, not on the gun alone.
  expect(game.player.reload).toBe(seconds);
});

test('another calibre goes in only after the first has come out', () => {
  const game = empty();
  const gun = addItem(game, 'osoka', 1, { mag: 7 });
  addItem(game, 'ammo_5.45ap', 12);
  startReload(game, gun);
  finishReload(game);
  // The 7 rounds that were in the gun are back in the bag under their own calibre, and all 12 of
  // the new kind are in the magazine, so none is lost or made.
  expect([gun.ammoType, gun.mag, countItem(game, 'ammo_5.45'), countItem(game, 'ammo_5.45ap')]).toEqual([
    '5.45ap',
    12,
    7,
    0,
  ]);
});

test('a gun with one way to fire changes its rounds by the same key, and a flare sends beasts home', () => {
  const game = empty();
  equip(game, addItem(game, 'obrez'));
  addItem(game, 'ammo_flare', 3);
  selectSlot(game, 'pistol');
  const dog = spawnActor(game, 'dog', game.player.x + 9, game.player.y, { extra: { target: 'player' } });
  // The key is pressed in one tick only, at step 40; the remaining ticks give the reload time to
  // end.
  for (let step = 0; step < 240; step++) game.tick({ forward: 0, side: 0, mode: step === 40 });
  expect(activeWeapon(game)).toMatchObject({ ammoType: 'flare', mag: 2 });
  // The dog has had 240 ticks to reach him, so its place and his health are set afresh before the
  // shot.
  Object.assign(dog, { x: game.player.x + 20, target: 'player' });
  game.player.hp = 100;
  game.tick({ forward: 0, side: 0, fire: true });
  // One flare is spent out of two, and the two shells that were loaded before lie in the bag.
  expect([activeWeapon(game)?.mag, countItem(game, 'ammo_12x70')]).toEqual([1, 2]);
});

test('the rifle in the hand is put away by its own key, and comes back by it', () => {
  const game = empty();
  equip(game, addItem(game, 'osoka'));
  // Each press is followed at once by a look at the hand: drawn, put away, drawn. The fourth press
  // below empties it again for the shot.
  const hands = ['rifle', 'rifle', 'rifle'].map(() => (selectSlot(game, 'rifle'), game.player.active));
  expect(hands).toEqual(['rifle', 'none', 'rifle']);
  selectSlot(game, 'rifle');
  game.tick({ forward: 0, side: 0, fire: true }); // Empty hands that fire take it up again.
  expect(game.player.active).toBe('rifle');
});

// ── The counter ──

test('nothing bought is worth more at any counter, with the best name on the mildest level', () => {
  const game = newGame(0);
  game.rep = 9;
  // Compares the lowest buying price with the highest selling price over all traders, not counter
  // by counter. Otherwise carrying goods from one trader to another could make money without end.
  for (const id of Object.keys(ITEMS)) {
    if (ITEMS[id]!.type === 'quest') continue;
    // Things that stack are tried in several amounts, because price is asked for the whole stack
    // and not for one piece.
    for (const count of stacks.has(ITEMS[id]!.type) ? [1, 2, 7, 50] : [1]) {
      const item: Item = { ...makeItem(game, id), count, cond: 0.95 };
      const cheapest = Math.min(...Object.keys(TRADERS).map((trader) => price(game, item, 'buy', trader)));
      const dearest = Math.max(...Object.keys(TRADERS).map((trader) => price(game, item, 'sell', trader)));
      expect(dearest, `${id} × ${count}`).toBeLessThanOrEqual(cheapest);
    }
  }
});

test('a deal is settled as a whole, or not at all', () => {
  const game = empty();
  const art = addItem(game, 'eel');
  const log = addItem(game, 'kitehawk2_log');
  const stock = game.traderStock.sovinsky!;
  stock.push(makeItem(game, 'antirad', 3));
  const cure = stock.at(-1)!;
  // The price is for the stack of three, so it can be compared with value.buy once all three are
  // bought.
  const cost = price(game, cure, 'buy', 'sovinsky');
  game.player.money = 0;
  expect(executeDeal(game, 'sovinsky', [[log, 1]], [[cure, 3]])).toBe(undefined);
  // The offer with the log is refused without a word. This has to be checked before the next deal,
  // since messages pile up in game.events.
  expect(said(game)).toEqual([]);
  expect(executeDeal(game, 'sovinsky', [], [[cure, 3]])).toBe(undefined);
  expect(said(game)).toEqual(['Не хватает денег на сделку.']);
  const value = executeDeal(game, 'sovinsky', [[art, 1]], [[cure, 3]]);
  // He began with no money, so what he holds now is exactly the balance: the artifact's worth less
  // the cost of the cure.
  expect([value?.buy, game.player.money]).toEqual([cost, value!.balance]);
  expect(countItem(game, 'antirad')).toBe(3);
});

// ── Who fights whom ──

test('a camp warns three times, and a shot angers those within 45 metres', () => {
  const game = empty();
  const keeper = spawnActor(game, 'blightrun', 0, 0, { extra: { immortal: true } });
  const standing = [1, 2, 3, 4].map(() => (provoke(game, keeper), game.relations.blightrun));
  // The first three provocations leave the standing at 20; the fourth takes 100 off at once.
  expect(standing).toEqual([20, 20, 20, -80]);
  const [hit, near, far] = [0, 45, 46].map((x) => spawnActor(game, 'bandit', x, 0));
  provoke(game, hit!);
  // The limit includes 45 itself: the one at 45 turns angry with the one who was hit, the one at
  // 46 does not.
  expect([hit, near, far].map((actor) => actor!.angry)).toEqual([true, true, false]);
});

test('a load of shot into a camp is one deed, and after the fourth its sentries shoot', () => {
  const game = newGame();
  const [keeper, sentry] = [game.person('lukich')!, game.person('guard1')!];
  for (let deed = 1; deed <= 4; deed++) {
    expect(hostileToPlayer(game, sentry)).toBe(false);
    // Nine pellets land at the same realTime and count as one warning. The 2 added after them are
    // what makes the next load a new deed.
    for (let pellet = 0; pellet < 9; pellet++) damageActor(game, keeper, { amount: 15, kind: 'bullet', by: 'player' });
    expect(game.safeWarnings).toBe(deed);
    game.realTime += 2;
  }
  // Inside the loop the sentry is still peaceful after three warnings; only the fourth turns him.
  expect(hostileToPlayer(game, sentry)).toBe(true);
});

test('friends fight whoever fights the hero, and never each other', () => {
  const game = empty();
  const [friend, other, bandit] = [
    spawnActor(game, 'loner', 0, 0),
    spawnActor(game, 'bandit', 1, 0),
    spawnActor(game, 'merc', 2, 0),
  ];
  friend.friendly = other.friendly = true;
  // Their factions differ, loner and bandit, yet being friendly to the hero is enough to keep
  // peace between them.
  expect(isEnemy(game, friend, other)).toBe(false);
  expect(isEnemy(game, friend, bandit)).toBe(false);
  // The third one is a mercenary with no quarrel until now; being angry at the hero is what makes
  // him an enemy of the hero's friends.
  bandit.angry = true;
  expect(isEnemy(game, friend, bandit)).toBe(true);
});

test('whoever helps the hero shoots past him', () => {
  const game = empty();
  const { x, y } = game.player;
  game.relations.bandit = -60;
  // The hero stands exactly between the two. The foe is unarmed, rooted and nearly unkillable, so
  // any health the hero loses would come from his friend's bullets.
  const foe = spawnActor(game, 'bandit', x + 6, y, { extra: { weapon: null, static: true, hp: 9999, maxHp: 9999 } });
  const friend = spawnActor(game, 'loner', x - 6, y, { extra: { friendly: true, target: foe.id } });
  for (let step = 0; step < 900; step++) {
    Object.assign(friend, { x: x - 6, y }); // He would look for a better place.
    game.tick();
  }
  // Both halves matter: the foe must have been hit, since a friend who never fires would also
  // leave the hero at 100.
  expect([foe.hp < 9999, game.player.hp]).toEqual([true, 100]);
});

test('whoever shares a post stands beside the other', () => {
  // The marker has no yaw, so it counts as 0, and those after the first are moved off to +y and
  // -y.
  const game = new Game(flatLand({ post_village_1: { x: 10, y: 10, z: 0 } }));
  const spots = ['elder', 'guard1', 'guard2'].map((who) => spotOf(game, 'village/1', who));
  // Each pair is measured once, which gives three distances for three people.
  const apart = spots.flatMap((one, at) =>
    spots.slice(0, at).map((other) => Math.hypot(one.x - other.x, one.y - other.y)),
  );
  expect(Math.min(...apart)).toBeGreaterThan(0.85);
});

test('nobody speaks through a wall', () => {
  const game = empty();
  const { player, world } = game;
  game.near = [spawnActor(game, 'loner', player.x + 3, player.y, { extra: { dialog: 'loner' } })];
  player.yaw = 0;
  expect(findUsable(game)?.kind).toBe('talk');
  const room = { indoor: true } as Zone;
  // Everything beyond 1 metre in front of the hero becomes a room, and no line of sight is left.
  // The man 3 metres away is now indoors while the hero is outside.
  Object.assign(world, { zoneAt: (x: number) => (x > player.x + 1 ? room : undefined), lineOfSight: () => false });
  expect(findUsable(game)).toBeUndefined();
});

test('a shot 44 metres away brings dogs, and no flesh', () => {
  const game = empty();
  const targets = (['dog', 'flesh'] as const).map((kind) => {
    const beast = spawnActor(game, kind, 44, 0);
    // Noise of reach 44 heard from exactly 44 away: it is the kind of beast, not the distance,
    // that decides here.
    onAlert(game, beast, 0, 0, 'player', 44);
    return beast.target;
  });
  expect(targets).toEqual(['player', null]);
});

test('a beast that hunts him enters the book of the PDA', () => {
  const game = empty();
  spawnActor(game, 'dog', game.player.x + 9, game.player.y);
  for (let step = 0; step < 60; step++) game.tick();
  // The whole book is compared, so the dog must be entered and nothing else with it.
  expect([...game.encyclopedia]).toEqual(['mut_dog']);
});

test('a lair fills again when it is empty and nobody is near', () => {
  const game = newGame();
  const lair = 'chapel_boar30';
  const count = () => game.actors.filter((actor) => actor.lair === lair && !actor.dead).length;
  // One is left alive on purpose: a lair that is only thinned out must not be filled up.
  const [one, ...rest] = game.actors.filter((actor) => actor.lair === lair);
  for (const actor of rest) actor.dead = true;
  spawnLairs(game, false);
  expect(count()).toBe(1);
  one!.dead = true;
  // At 100 from the lair it stays empty, at 121 it fills with two again, so the distance needed
  // lies between them.
  Object.assign(game.player, { x: 850 + 100, y: 460 });
  spawnLairs(game, false);
  expect(count()).toBe(0);
  game.player.x = 850 + 121;
  spawnLairs(game, false);
  expect(count()).toBe(2);
});

// Far is the distance ahead along +x and pitch the tilt of the aim. The rat is hit only because he
// looks steeply down; a level shot from eye height passes over a dog at 6 metres but meets a man's
// head at 10.
test.each([
  ['a rat at the feet, from above', 'rat', 0.8, -1.1, true],
  ['over a dog', 'dog', 6, 0, false],
  ['a head', 'bandit', 10, 0, true],
] as const)('a shot meets %s', (_, kind, far, pitch, isHit) => {
  const game = empty();
  game.near = [spawnActor(game, kind, game.player.x + far, game.player.y)];
  Object.assign(game.player, { yaw: 0, pitch });
  const { player } = game;
  expect(!!hitActors(game, [player.x, player.y, game.eyeZ()], game.aimDir(), 50, 'player')).toBe(isHit);
});

test('what is not seen breathes before it bites, and a lamp in its eyes sends it home', () => {
  const meet = (torch: boolean) => {
    const game = empty();
    // Ten in the evening, counted in minutes, so that it is dark.
    game.time = 22 * 60;
    const { player } = game;
    const beast = spawnActor(game, 'bloodsucker', player.x + 16, player.y, { extra: { target: 'player' } });
    const heard: string[] = [];
    // Ends at the first wound or after 20 simulated seconds, whichever comes first.
    for (let step = 0; step < 20 / DT && player.hp === 100; step++) {
      const yaw = Math.atan2(beast.y - player.y, beast.x - player.x);
      // turn is a change of yaw, not a direction, so the difference keeps the lamp pointed at the
      // beast as it moves. Without the lamp he stands still.
      game.tick({ forward: 0, side: 0, torch, turn: torch ? yaw - player.yaw : 0 });
      for (const event of game.events)
        if (event.type === 'sound' && event.name.startsWith('bloodsucker')) heard.push(event.name);
      // Emptied after each tick, or the same sound would be gathered again and again.
      game.events = [];
    }
    return { heard, hp: player.hp, target: beast.target };
  };
  const [dark, lit] = [meet(false), meet(true)];
  expect(dark.hp).toBeLessThan(100);
  // At least three of its other sounds must come before the first attack. If no attack was heard,
  // indexOf gives -1 and the test fails as well.
  expect(dark.heard.indexOf('bloodsucker_attack')).toBeGreaterThan(2);
  expect(lit).toMatchObject({ hp: 100, target: null });
});

// ── Ground and sky ──

test('after an emission the fields lie elsewhere, and for the same seed in the same places', () => {
  const after = [1, 2].map((seed) => {
    const game = new Game(flatLand(), { seed });
    const before = JSON.stringify(game.anomalies);
    // Enough health to outlive the storm in the open, since the ticks have to run on to its end.
    game.player.hp = 1e9;
    startEmission(game);
    // A second start during the first must change nothing: one entry in the PDA here, and a count
    // of 1 at the end.
    startEmission(game);
    expect(game.pda.length).toBe(1);
    game.actors = [];
    for (let step = 0; step < 211 / DT; step++) game.tick();
    expect(game.emission).toMatchObject({ phase: 'none', count: 1 });
    expect(JSON.stringify(game.anomalies)).not.toBe(before);
    return game.anomalies.map(({ type, x, y }) => [type, x, y]);
  });
  expect(after[0]).toEqual(after[1]);
});

test.each([
  [0, true],
  [1, false],
])('on level %i one lives through an emission under the open sky: %s', (difficulty, lives) => {
  // He stands still under the open sky with his normal health, so the level alone decides whether
  // he is dead after 120 s.
  const game = new Game(flatLand(), { difficulty });
  game.actors = [];
  startEmission(game);
  for (let step = 0; step < 120 / DT; step++) game.tick();
  expect(!game.dead).toBe(lives);
});

test('weather that was stored wrongly is mended field by field', () => {
  const game = newGame();
  // The casts let values past the type checker that a damaged save could hold. The three bad ones
  // come back as defaults, while the sound 0.4 for wet is kept.
  game.weather = {
    ...game.weather,
    kind: 'hail' as WeatherKind,
    wind: 'strong' as unknown as number,
    cloud: Number.NaN,
    wet: 0.4,
  };
  const saved = serialize(game);
  const { weather } = Game.deserialize(saved, { world: game.world });
  expect(weather).toMatchObject({ kind: 'clear', wind: 0.25, cloud: 0.18, wet: 0.4 } satisfies Partial<Weather>);
});

test('rain remembers its business when one steps outside', () => {
  const game = newGame();
  let remembered = 0;
  // Each round starts from a clear sky with 90 already spent indoors, then steps out. The change
  // is a matter of chance, so more than 8 of 40 is asked for, not all.
  for (let time = 0; time < 40; time++) {
    setWeather(game, 'clear', { instant: true });
    game.indoorT = 90;
    game.player.zone = null;
    updateWeather(game);
    if (game.weather.kind !== 'clear') remembered++;
  }
  expect(remembered).toBeGreaterThan(8);
});

// ── Saves ──

test('numbers go on after loading, and slots still mean the same things', () => {
  const game = newGame();
  const gun = addItem(game, 'osoka');
  equip(game, gun);
  // Passing through JSON text drops whatever a stored save could not hold, such as shared
  // references between objects.
  const data = JSON.parse(JSON.stringify(serialize(game))) as SaveData;
  const loaded = Game.deserialize(data, { world: game.world });
  // Gathered before the new rifle is added, from the bag, the traders and the stashes, because a
  // number used in any of them must not be given out again.
  const taken = new Set(
    [
      ...loaded.player.inv,
      ...Object.values(loaded.traderStock).flat(),
      ...loaded.stashes.flatMap(({ items }) => items),
    ].map(({ uid }) => uid),
  );
  expect(taken.has(addItem(loaded, 'osoka').uid)).toBe(false);
  expect(inSlot(loaded, 'rifle')).toMatchObject({ id: 'osoka', uid: gun.uid });
  // Actors are compared by their place in the list, so their order must survive as well. A shift
  // of up to 0.06 in x is allowed.
  const moved = game.actors.filter(
    ({ name, x }, at) => loaded.actors[at]!.name !== name || Math.abs(loaded.actors[at]!.x - x) > 0.06,
  );
  expect(moved.map(({ name }) => name)).toEqual([]);
  expect(loaded.anomalies.map(({ x }) => x)).toEqual(game.anomalies.map(({ x }) => x));
  // Data without content must fail loudly instead of giving a half-built game.
  expect(() => Game.deserialize({} as SaveData, { world: game.world })).toThrow();
});

test('whoever leaves in the middle of a storm comes back to its siren, and the last storm stays the last', () => {
  const game = newGame();
  startEmission(game, true);
  // Puts the emission straight into the middle of its storm, without ticking through the warning.
  Object.assign(game.emission, { phase: 'storm', t: 50, final: true });
  const loaded = Game.deserialize(serialize(game), { world: game.world });
  // The storm itself is not resumed: the phase is none right after loading, and the first tick
  // begins a new warning that still carries final.
  expect(loaded.emission.phase).toBe('none');
  loaded.tick();
  expect(loaded.emission).toMatchObject({ phase: 'warning', final: true });
});

// ── Sounds ──

test('a shot sounds the same each time, and a string loses 3 parts in 1000 with each turn', () => {
  // Equal arguments must give equal samples, so any noise in the shot has to come from a
  // repeatable source.
  expect(gunshot(3, 2000, 1, 0.4)).toEqual(gunshot(3, 2000, 1, 0.4));
  const string = pluck(441, 0.5);
  // Adds up 50 samples from the given start. The two windows lie 50 apart, one turn of the string,
  // so their ratio shows what a single turn leaves over.
  const energy = (from: number) => string.slice(from, from + 50).reduce((sum, value) => sum + value, 0);
  expect(energy(50) / energy(0)).toBeCloseTo(0.997, 1);
});

test.each([
  ['knife', 0],
  ['obrez', 4],
  ['osoka', 5],
  ['pea_coat', 6],
])('the mechanic sells %s only what it has a use for', (id, count) => {
  // Something without upgrades, like the knife, gives an empty list and not an error.
  expect(upgradesFor(makeItem(newGame(), id))).toHaveLength(count);
});
