/*
 * Checks the rules of play on small levels made in memory, mostly by calling one rule function and
 * reading the player, a sector, a thing or the event list afterwards. Most tests start from
 * hall(), which puts three areas in a row along x, and either call the rule directly or let run()
 * advance the whole game by tics. Sectors are addressed by the order of those areas: 0 where the
 * player starts, 1 in the middle, 2 behind. The last test leaves the hall for a real map, played
 * by a bot, and compares a saved game with the one that went on.
 */
import { expect, test } from 'vitest';
import { Bot } from '../bot/bot.ts';
import { MAPS } from '../levels/maps.ts';
import { Game } from './game.ts';
import { setState, spawn } from './life.ts';
import { lightThink } from './lights.ts';
import { changeSwitch, stepButtons, useLines } from './lines.ts';
import { DEG, MAXSTEP, MF } from './measures.ts';
import { missileHit, radiusAttack, spawnMissile, spawnPlayerMissile } from './missiles.ts';
import { checkMissileRange, lookForPlayers, noiseAlert } from './monsters/senses.ts';
import { movePlane, startDoor, startLift, verticalDoor } from './movers.ts';
import { tryMove } from './moving.ts';
import { linesAlong, thingsNear } from './near.ts';
import { giveAmmo, giveWeapon } from './pickups.ts';
import { calcHeight, deathThink, sectorSpecial } from './player.ts';
import { RNG } from './random.ts';
import type { Area, Command, GameMap, Plate, Thing } from './records.ts';
import { cycleWeapon, selectSlot } from './weapons/hand.ts';

/**
 * A command that asks for nothing. run() uses it unless given another, and the last test spreads
 * it and overrides single fields.
 */
const still: Command = { forward: 0, side: 0, run: false, turn: 0, look: 0, fire: false, use: false };
const look = { floor: 0, ceil: 128, light: 160, wall: 'BRICK', ground: 'F_TILE', roof: 'C_PLASTER' };
/**
 * A rectangle 512 deep. `more` is spread after `look`, so it can replace heights, lights and
 * textures, but `pts` comes last and stays as computed here.
 */
const area = (x1: number, x2: number, more: Partial<Area> = {}): Area => ({
  ...look,
  ...more,
  pts: [
    [x1, 0],
    [x2, 0],
    [x2, 512],
    [x1, 512],
  ],
});

/** A hall, something across its middle, and a hall behind it. */
function hall(
  middle: Partial<Area> = {},
  options: { skill?: number; plates?: Plate[]; behind?: Partial<Area> } = {},
): Game {
  // The middle is a strip 32 units wide, from x 512 to 544. The player starts at x 100 with angle
  // 0, facing it, and the tests' coordinates depend on these numbers.
  const map: GameMap = {
    id: 'hall',
    name: ['Зал', 'Hall'],
    sky: 'SKY1',
    music: 'title',
    par: 1,
    start: { x: 100, y: 256, angle: 0 },
    areas: [area(0, 512), area(512, 544, middle), area(544, 1536, options.behind)],
    plates: options.plates ?? [],
    things: [],
  };
  return new Game({ maps: [map], skill: options.skill });
}
const run = (game: Game, tics: number, command = still) => {
  for (let tic = 0; tic < tics; tic++) game.tic(command);
};
const sounds = (game: Game) => game.events.flatMap((event) => (event.kind === 'sound' ? event.name : []));

test('chance is the same everywhere', () => {
  const rng = new RNG(1998);
  // The exact numbers are pinned, because saved games store the generator's state and must go on
  // with the same sequence.
  expect([rng.P(), rng.P(), rng.P(), rng.P()]).toEqual([36, 112, 85, 230]);
  // A seed of zero has to act like 0x1234567.
  expect(new RNG(0).next()).toBe(new RNG(0x1234567).next());
});

test('on the fast skill monsters halve their steps, things that stand do not', () => {
  const game = hall({}, { skill: 4 });
  const [imp, barrel] = ['imp', 'barrel'].map((type) => spawn(game, type, 300, 300)) as [Thing, Thing];
  setState(game, imp, 'melee');
  setState(game, barrel, 'spawn');
  expect([imp.tics, barrel.tics]).toEqual([4, 8]);
  // A label without a state answers false and takes the thing out of the game, so a caller has to
  // stop using the thing after that answer.
  expect(setState(game, imp, 'nowhere')).toBe(false);
  expect(imp.removed).toBe(true);
});

test('things on the border of a cell are found from both sides, lines once', () => {
  const game = hall();
  const { x, y } = game.L.blockmap;
  // Measured from the corner of the blockmap, this spot lies on a border between cells. Points one
  // unit to either side fall into different cells and must both find the medikit, even with radius
  // 0.
  const thing = spawn(game, 'medikit', x + 256, y + 256);
  for (const side of [-1, 1]) expect(thingsNear(game, thing.x + side, thing.y, 0)).toContain(thing);
  // This way crosses the border at x 512. A line listed in more than one cell would make the array
  // longer than the set.
  const lines = linesAlong(game, 500, 200, 520, 200);
  expect(new Set(lines).size).toBe(lines.length);
});

test.each([
  ['a step that can be climbed', { floor: MAXSTEP }, true],
  ['one unit more', { floor: MAXSTEP + 1 }, false],
  ['a low lintel', { ceil: 55 }, false],
] as const)('%s', (_name, middle, passes) => {
  const game = hall(middle);
  expect(tryMove(game, game.player.mo, 528, 256)).toBe(passes);
});

test('monsters do not step over a drop, players do', () => {
  const game = hall({}, { behind: { floor: -64 } });
  const imp = spawn(game, 'imp', 500, 256);
  expect([tryMove(game, imp, 560, 256), tryMove(game, game.player.mo, 560, 200)]).toEqual([false, true]);
});

test('the eye sinks and comes back, and never sways by more than eight', () => {
  const game = hall();
  const { player } = game;
  player.deltaviewheight = -3;
  calcHeight(game);
  // 41 - 3 = 38: the change is applied to the height in the same call. The calls that follow must
  // end at exactly 41 with no change left over.
  expect(player.viewheight).toBe(38);
  for (let tic = 0; tic < 60; tic++) calcHeight(game);
  expect([player.viewheight, player.deltaviewheight]).toEqual([41, 0]);
  // Momentum 30 would sway the eye further than allowed. The floor is at 0, so viewz minus
  // viewheight leaves just the sway, which stops at 8.
  player.mo.momx = 30;
  game.leveltime = 5;
  calcHeight(game);
  expect(player.viewz - player.viewheight).toBeCloseTo(8);
});

test('the dead lie low, and begin again once for each press after a while', () => {
  const game = hall();
  game.player.dead = true;
  const again = () => game.events.filter(({ kind }) => kind === 'reborn').length;
  // Use is pressed on the even tics here, and none of these presses may count up to leveltime 20.
  for (; game.leveltime <= 20; game.leveltime++) deathThink(game, { use: game.leveltime % 2 === 0 });
  expect(again()).toBe(0);
  // Two presses count: the first true after a false, and the last. The true in between is the same
  // press still held.
  for (const use of [false, true, true, false, true]) deathThink(game, { use });
  expect(again()).toBe(2);
  for (const fire of [false, true]) deathThink(game, { fire });
  expect(again()).toBe(2); // The last shots of a fight are no wish to go on.
  game.leveltime = 36;
  // Fire was still down from the loop above, so the first true is no new press. Just the last one
  // counts, which brings the total from 2 to 3.
  for (const fire of [true, false, true]) deathThink(game, { fire });
  expect(again()).toBe(3);
  for (let tic = 0; tic < 40; tic++) deathThink(game, { use: false });
  expect(game.player.viewheight).toBe(6);
});

test('whose hunt ended in the middle of a step strolls on from where he stands', () => {
  const game = hall();
  game.player.notarget = true;
  const fitter = spawn(game, 'fitter', 900, 256);
  // Direction 8 is also what saving takes as usual for an untouched thing, while a count of 7 says
  // that steps remain. The two together are the state left by a hunt cut short.
  Object.assign(fitter, { movedir: 8, movecount: 7 });
  run(game, 200);
  // A position that became NaN fails here as well, since no comparison with NaN is true.
  expect(Math.abs(fitter.x - 900)).toBeLessThan(600);
});

test('hot floors, and suits against them', () => {
  const game = hall();
  const floor = game.L.sectors[game.player.mo.sector]!;
  floor.hurt = 10;
  // No tic runs between the two calls, so the suit is the one thing that differs: with it health
  // stays at 100, without it the floor takes its 10.
  game.player.powers.ironfeet = 100;
  sectorSpecial(game);
  expect(game.player.health).toBe(100);
  game.player.powers.ironfeet = 0;
  sectorSpecial(game);
  expect(game.player.health).toBe(90);
});

test('ammunition and weapons', () => {
  const game = hall();
  const { player } = game;
  // Array elements are evaluated from left to right, so the shells are read after they were given.
  expect([giveAmmo(game, 'shells', 1, true), player.ammo.shells]).toEqual([true, 1]);
  player.ammo.bullets = player.maxammo.bullets;
  expect(giveAmmo(game, 'bullets', 10)).toBe(false);
  player.weapons.shotgun = player.weapons.ssg = true;
  // The supply has to be empty first: the change of weapon is expected when shells go from 0 to 4.
  player.ammo.shells = 0;
  giveAmmo(game, 'shells', 4);
  expect(player.pending).toBe('ssg');
  // Cleared so that the next check sees what selectSlot chose and not the ssg left over from
  // above.
  player.pending = undefined;
  player.ready = 'ssg';
  // Slot 3 holds two weapons. With one of them in hand, the slot picks the other; slot 1 does the
  // same with chainsaw and fist.
  selectSlot(game, 3);
  expect(player.pending).toBe('shotgun');
  expect([giveWeapon(game, 'chainsaw'), giveWeapon(game, 'chainsaw')]).toEqual([true, false]);
  player.ready = 'chainsaw';
  selectSlot(game, 1);
  expect(player.pending).toBe('fist');
});

test('next weapon, with only one to choose from', () => {
  const game = hall();
  const { player } = game;
  player.weapons.fist = false;
  cycleWeapon(game, 1);
  // Nothing may be pending, as choosing the weapon already in hand would be a change to itself.
  expect(player.pending).toBeUndefined();
});

test('missiles: level without a target, twice as fast on the fast skill unless it is a rocket, harmless to their kind', () => {
  const game = hall({}, { skill: 4 });
  expect(spawnPlayerMissile(game, game.player.mo, 'plasma').momz).toBe(0);
  const [imp, other] = [300, 400].map((y) => spawn(game, 'imp', 300, y)) as [Thing, Thing];
  const speed = (type: string) => {
    const { momx, momy } = spawnMissile(game, imp, game.player.mo, type);
    return Math.round(Math.hypot(momx, momy));
  };
  // Slag reaches 20 by doubling, the rocket has 20 already. Without the doubling slag would give
  // 10, and a doubled rocket would give 40.
  expect([speed('slag'), speed('rocket')]).toEqual([20, 20]);
  const slag = spawnMissile(game, imp, game.player.mo, 'slag');
  missileHit(game, slag, other);
  // The missile still ends its flight on the other imp; it just takes no health.
  expect([other.health, slag.state.label]).toEqual([other.info.health, 'death']);
});

test('what is thrown at somebody under a blindfold goes astray, until it wears off', () => {
  const game = hall();
  const { player } = game;
  const imp = spawn(game, 'imp', 300, 256);
  // Counts the different sideways speeds of four throws. Nobody moves between them, so more than
  // one value can come from chance alone.
  const ways = () => new Set(Array.from({ length: 4 }, () => spawnMissile(game, imp, player.mo, 'slag').momy)).size;
  player.powers.invis = 2;
  // One tic leaves 1 of the 2, which still spoils the aim. The next tic uses it up, and all four
  // throws agree.
  run(game, 1);
  expect(ways()).toBeGreaterThan(1);
  run(game, 1);
  expect(ways()).toBe(1);
});

test.each([
  [28, 100],
  [0, 128],
])('a blast %i units away takes %i', (away, hurt) => {
  const game = hall();
  const spot = spawn(game, 'puff', 300, 256);
  // The distance counts from the edge of the body, hence the extra 24. At 28 units the blast of
  // 128 takes 128 - 28 = 100, and at 0 it takes all 128.
  const boss = spawn(game, 'foreman', 300 + 24 + away, 256);
  // This one stands 84 units from the blast, well within 128, and must still lose nothing.
  const mechanic = spawn(game, 'cyber', 300, 340);
  radiusAttack(game, spot, undefined, 128);
  expect([boss.info.health - boss.health, mechanic.health]).toEqual([hurt, mechanic.info.health]);
});

test('monsters hear through open doors only, and see what is before them', () => {
  for (const [ceil, hears] of [
    [0, false],
    [100, true],
  ] as const) {
    const game = hall({ ceil });
    noiseAlert(game, game.player.mo, game.player.mo);
    // Sector 2 lies beyond the strip. With the strip's ceiling at 0, on its floor, the noise must
    // not get there.
    expect(game.L.sectors[2]!.soundTarget === game.player.mo).toBe(hears);
  }
  const game = hall();
  const imp = spawn(game, 'imp', 300, 256);
  // The imp faces along +x while the player is at x 100, behind its back. Half a turn brings him
  // into view.
  expect(lookForPlayers(game, imp, false)).toBe(false);
  imp.angle = Math.PI;
  expect(lookForPlayers(game, imp, false)).toBe(true);
  imp.flags |= MF.JUSTHIT;
  // The call has to come first in the array: it answers true because of the flag and clears it, so
  // the second element sees it gone.
  expect([checkMissileRange(game, imp), (imp.flags & MF.JUSTHIT) === 0]).toEqual([true, true]);
  expect(checkMissileRange(game, imp)).toBe(false); // It has only just noticed.
});

test('a door: opened by hand, held open for monsters, sent down by the player', () => {
  const game = hall({ ceil: 0, door: {} });
  const { mo } = game.player;
  const imp = spawn(game, 'imp', 300, 256);
  // The imp's push comes while the door is already on its way up, and must neither succeed nor
  // turn it round.
  expect([verticalDoor(game, 1, mo), verticalDoor(game, 1, imp)]).toEqual([true, false]);
  run(game, 80);
  // The door stops 4 short of the neighbouring ceilings: 128 - 4 = 124.
  expect(game.L.sectors[1]!.ceil).toBe(124);
  expect([verticalDoor(game, 1, imp), verticalDoor(game, 1, mo)]).toEqual([false, true]);
  run(game, 80);
  // Once shut, the door must also have left the list of thinkers, or it would go on being moved.
  expect([game.L.sectors[1]!.ceil, game.thinkers]).toEqual([0, []]);
  // This door stands at its open height and is meant to stay, so neither way of starting it has
  // anything to do.
  const open = hall({ ceil: 124, door: { stay: true } });
  expect([verticalDoor(open, 1, open.player.mo), startDoor(open, 1, 'open')]).toEqual([false, false]);
});

test('a lift goes down, waits for three seconds and comes back; floors crush nobody', () => {
  const game = hall({ floor: 64, lift: {} });
  // The second start is refused because the lift is already moving.
  expect([startLift(game, 1), startLift(game, 1)]).toEqual([true, false]);
  run(game, 20);
  expect(game.L.sectors[1]!.floor).toBe(0);
  // At 35 tics a second the wait takes 105. Of the 150 tics run in all, 45 are left for travelling
  // 64 units down and up again.
  run(game, 130);
  expect(game.L.sectors[1]!.floor).toBe(64);
  tryMove(game, game.player.mo, 300, 256);
  // The ceiling meets the player and must be found at its old height of 128, not left inside him.
  expect([movePlane(game, 0, 'ceil', 100, 0, -1), game.L.sectors[0]!.ceil]).toEqual(['crushed', 128]);
});

test('the press goes through an open doorway, past what fires when walked over, to the switch behind', () => {
  const plates: Plate[] = [
    { at: [512, 256], on: 'walk', deeds: [['say', 'busy']] },
    { at: [544, 256], tex: 'SWITCH', deeds: [['light', '', 99]], repeat: true },
  ];
  const game = hall({}, { plates });
  const { mo } = game.player;
  tryMove(game, mo, 490, 256);
  useLines(game);
  expect(game.L.sectors[0]!.light).toBe(99);
  // Now he faces the plain wall at y 512, 32 units away. With nothing to use there, the press is
  // answered by a sound.
  mo.angle = 90 * DEG;
  tryMove(game, mo, 490, 480);
  useLines(game);
  expect(sounds(game)).toContain('noway');
});

test('a switch pressed again while it waits goes back to its first look', () => {
  const game = hall({}, { plates: [{ at: [0, 256], width: 64, tex: 'SWITCH', deeds: [['exit']] }] });
  const line = game.L.lines.find(({ special }) => special)!;
  const side = game.L.sides[line.sides[0]!]!;
  changeSwitch(game, line, true, false);
  changeSwitch(game, line, true, false);
  // The second press must not add another button, nor take SWITCH_ON for the look to return to.
  expect([side.mid, game.buttons.length]).toEqual(['SWITCH_ON', 1]);
  for (let tic = 0; tic < 40; tic++) stepButtons(game);
  expect([side.mid, game.buttons.length]).toEqual(['SWITCH', 0]);
});

test('a lamp that flickers knows four lights', () => {
  const game = hall();
  const lamp = { kind: 'light', sector: 0, fx: 'flicker', min: 112, max: 160, count: 1, dir: 1 } as const;
  const seen = new Set<number>();
  // lightThink is given a copy that it may change, since the lamp itself is declared constant.
  const thinker = { ...lamp } as Parameters<typeof lightThink>[1];
  for (let tic = 0; tic < 400; tic++) {
    lightThink(game, thinker);
    seen.add(game.L.sectors[0]!.light);
  }
  // The steps are 8 apart, from 160 down to 160 - 24 = 136, so the minimum of 112 is not reached.
  // Sorting as text is fine, as all the numbers have three digits.
  expect([...seen].sort()).toEqual([136, 144, 152, 160]);
});

test('saved in a fight, with a lift on its way, the next ten seconds are the same', () => {
  const game = new Game({ maps: MAPS, map: 'canteen', seed: 3 });
  const bot = new Bot(game);
  const isBusy = () => game.mobjs.some(({ type }) => type === 'slag');
  // The bot plays until slag is in the air, so that the record has to carry a missile in flight.
  while (!isBusy()) game.tic(bot.command());
  const lift = game.L.sectors.find((sector) => sector.lift)!;
  startLift(game, lift.index);
  run(game, 5);
  const text = JSON.stringify(game.serialize());
  expect(text.length).toBeLessThan(18_000); // Eight of them share 150,000 characters.
  // Going through text shows up whatever JSON cannot hold, such as references between things.
  const again = Game.deserialize(JSON.parse(text), MAPS);
  // 350 tics are the ten seconds. Both games get equal commands that mix walking, turning, shots
  // and presses, so one random number drawn too many in either would show in the end.
  for (let tic = 0; tic < 350; tic++) {
    const command = { ...still, turn: 0.05, forward: tic % 3 ? 1 : 0, fire: tic % 40 < 9, use: tic % 50 === 0 };
    for (const one of [game, again]) one.tic(command);
  }
  expect(JSON.stringify(again.serialize())).toBe(JSON.stringify(game.serialize()));
});
