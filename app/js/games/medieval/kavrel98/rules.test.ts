/*
 * Checks the rules of the game against one world that `country` builds once: aim and sight, trade,
 * fitting and arming, walking, talk, saving, errands and the deeds of each day. `begin` starts a
 * new `Play` on that shared world with a fixed seed, so a case can bend its own state `S` before
 * it calls a rule. Several checks gather the names of what fails and compare the list with an
 * empty one, so that a failure names the door, item or deed concerned. Two checks read the source
 * text of other modules instead of running them.
 */
import { beforeAll, expect, test } from 'vitest';
import { type Deal, profits } from '../../../testing/profits.ts';
import { unasked } from '../../../testing/unasked.ts';
import { country } from './bot/duels.ts';
import { farFrom } from './core.ts';
import { member } from './flesh/body.ts';
import { fighter } from './flesh/combat-record.ts';
import { treadsOf } from './land/blocks.ts';
import { TOWN_GATE } from './land/places.ts';
import { town } from './land/town.ts';
import { body } from './move/move.ts';
import * as Nav from './move/nav.ts';
import type { World } from './move/world.ts';
import * as Acts from './play/acts.ts';
import * as Econ from './play/econ.ts';
import { nextGoal, watchGoals } from './play/goals.ts';
import { miss } from './play/marksman.ts';
import { Play } from './play/play.ts';
import { hash, isWhole, meta, pack, record } from './play/save.ts';
import { start } from './play/start.ts';
import { type Speech, speak } from './play/talk.ts';
import { Defeat } from './screens/defeat.ts';
import { SOUNDS } from './sound/recipes.ts';
import { SPECIES } from './tables/beasts.ts';
import { DEEDS } from './tables/deeds.ts';
import { ERRANDS } from './tables/errands.ts';
import { FOLK } from './tables/folk.ts';
import { ITEMS } from './tables/items.ts';
import { SHOPS } from './tables/shops.ts';
import { SPOTS } from './tables/spots.ts';
import { WEAPONS } from './tables/weapons.ts';
import type { Team } from './types.ts';
import type { UI } from './ui.ts';
import { library } from './view/models.ts';
import { hearDeeds, stepDeeds } from './war/deeds.ts';

/**
 * Shared by the cases below, so a change made to the world in one of them would reach those that
 * follow.
 */
let W: World;
beforeAll(() => {
  W = country();
});
/**
 * The hero's id is built from the side, so `guard` gives `guard.m`, and the fixed seed gives each
 * start the same chance.
 */
const begin = (side: Team = 'guard') => new Play(start(W, { side, hero: `${side}.m`, seed: 1 }), W);

// The room for error grows with distance, but not in proportion: the limit lies between 0.55 and
// 0.65 m at 10 m, and between 1.1 and 1.3 m at 40 m. Four times the distance gives only about
// twice the width.
test.each([
  [40, 1.1, true],
  [40, 1.3, false],
  [10, 0.55, true],
  [10, 0.65, false],
])('%d m ahead, %d m beside the line of sight', (far, beside, isAimed) => {
  const play = begin();
  const { S } = play;
  const [x, z] = [1130, 1090];
  S.player.mv = body(W, x, z, 0);
  const { pos } = S.player.mv;
  // Yaw 0 looks towards smaller z, which is why the target is set at `z - far` and its offset is
  // added to x.
  S.player.fight.aim = { eye: [pos[0], pos[1] + 1.1, pos[2]], yaw: 0, pitch: 0 };
  const one = member(900, 'merc', x + beside, z - far, 0, W);
  // The line of sight is level, so the target is put at the player's own height. Otherwise a slope
  // between them could decide the result instead of the sideways offset.
  one.mv.pos[1] = pos[1];
  // With nobody else in the list, the answer can only be this one or nobody.
  S.people = [one];
  expect(Acts.aimedPerson(play, 60) === one).toBe(isAimed);
});

test('a ramp that rises a metre has 25 treads, stairs four', () => {
  // One metre over 25 treads is 4 cm a tread on the ramp; over four it is 25 cm a stair.
  expect(treadsOf(1, { ramp: true })).toHaveLength(25);
  expect(treadsOf(1, {})).toHaveLength(4);
});

test('a bush hides an eye that is up to 15 cm higher than itself', () => {
  const { flora } = W;
  const { X, Z, S, KIND } = flora.under;
  // The ray starts half a metre before the middle of the bush and runs one metre. A result equal
  // to the length asked for means a clear view, so the bush chosen is one that an eye at 1.7 sees
  // past, with nothing else blocking the ray.
  const bush = KIND.findIndex((kind, at) => kind === 1 && flora.sight(X[at]! - 0.5, Z[at]!, 1.7, 1, 0, 1) === 1);
  // Two rays are needed: the short one must reach the middle of the bush, and the long one must
  // get beyond it. An eye 14 cm above the bush fails this, one 20 cm above it passes.
  const sees = (eye: number) =>
    flora.sight(X[bush]! - 0.5, Z[bush]!, eye, 1, 0, 0.5) === 0.5 &&
    flora.sight(X[bush]! - 0.5, Z[bush]!, eye, 1, 0, 1) > 0.5;
  expect([sees(S[bush]! + 0.14), sees(S[bush]! + 0.2)]).toEqual([false, true]);
});

test('three of a lot of ten pay three tenths', () => {
  const { S } = begin();
  // Each call sells from a new bag that holds just `n` arrows. A refused sale returns false, which
  // matches no price and so fails the comparison.
  const price = (n: number) => {
    const bag = [{ id: 'arrow', n }];
    const sold = Econ.sell(S, bag, 'fletcher', 'arrow');
    return sold.ok && sold.price;
  };
  // `sellPrice` is for a whole lot, and the part is rounded only at the end: a lot worth 12 would
  // pay 3.6, rounded to 4, for three arrows.
  expect([price(3), price(10)]).toEqual([
    Math.round(Econ.sellPrice(S, 'fletcher', 'arrow') * 0.3),
    Econ.sellPrice(S, 'fletcher', 'arrow'),
  ]);
});

test('nobody grows rich by carrying things from shop to shop', () => {
  const { S } = begin();
  // Each purchase and each sale becomes an exchange of what is given for what is got, counted in
  // whole lots on both sides. `profits` can then look for a chain of them that ends with more
  // silver than it began with.
  const deals = Object.entries(SHOPS).flatMap(([shop, { sells }]): Deal[] => [
    ...sells.map((id) => ({
      name: `${shop}: ${id}`,
      give: { silver: Econ.price(S, shop, id) },
      get: { [id]: Econ.lotOf(id) },
    })),
    ...Object.keys(ITEMS)
      .filter((id) => Econ.buysKind(shop, id))
      .map((id) => ({
        name: `${shop} ← ${id}`,
        give: { [id]: Econ.lotOf(id) },
        get: { silver: Econ.sellPrice(S, shop, id) },
      })),
  ]);
  expect(profits(deals, 'silver')).toEqual([]);
});

test.each([
  ['a bow in Корни', 'korni', 'bow', false],
  ['a sword in the palace', 'armoury', 'sword', false],
  ['a sword at the smith of the town', 'smith', 'sword', true],
])('who has robbed the carts of the town pays more there and nowhere else: %s', (_, shop, id, isDearer) => {
  const { S } = begin();
  // The price is taken before the relation drops, since the check compares the shop with itself.
  // An unchanged price counts as not dearer.
  const before = Econ.price(S, shop, id);
  S.relations.town = -20;
  expect(Econ.price(S, shop, id) > before).toBe(isDearer);
});

test.each([
  ['elf', 'korni', 'carvedHand'],
  ['guard', 'armoury', 'ironHand'],
  ['villain', 'frol', 'hookHand'],
] as const)('the %s is fitted by the master of his own side, for the price that stands there', (side, shop, id) => {
  const play = begin(side);
  const { S } = play;
  // The place has to be a healed stump, and standing, silver and the gramota are supplied up
  // front, so that `option.can` does not hinge on what a new game happens to give.
  S.player.kit.cut = { lFore: 'healed' };
  S.standing = { service: 30, respect: 30, loyalty: 30 };
  S.player.bag.push({ id: 'silver', n: 300 }, { id: 'gramota', n: 1 });
  // People know only their role; the shop is found through the row of `FOLK` whose key is that
  // role.
  const keeper = S.people.find(({ role }) => FOLK.find(({ key }) => key === role)?.shop === shop)!;
  // The option is read before the fitting, so the price shown beforehand is what the silver
  // actually spent is compared with.
  const option = Econ.fitOptions(S, S.player, 'lFore', shop).find((one) => one.id === id)!;
  const before = Econ.amount(S.player.bag, 'silver');
  Acts.fitPros(play, { keeper, place: 'lFore', angle: 0, shop }, id, option.how);
  expect([option.can, S.player.kit.pros.lFore !== undefined]).toEqual([true, true]);
  expect(before - Econ.amount(S.player.bag, 'silver')).toBe(option.price);
});

test.each([
  ['with both hands', {}, false, true],
  ['with a hook', { lFore: 'hook' }, false, false],
  ['beside a shield', {}, true, false],
] as const)('a two-handed sword that is bought goes into an empty hand: %s', (_, pros, shield, isTaken) => {
  const { S } = begin();
  S.player.kit.pros = pros;
  // The hand is emptied first, so that a sword found in it afterwards can only have come from
  // `equip`.
  Object.assign(S.player.fight, { weapon: null, shield });
  S.player.bag.push({ id: 'longsword', n: 1 });
  // A refusal has to show twice: `equip` returns undefined, and the weapon in the hand stays as it
  // was.
  expect([Econ.equip(S.player, 'longsword') !== undefined, S.player.fight.weapon === 'longsword']).toEqual([
    isTaken,
    isTaken,
  ]);
});

test('the way out of the palace leads through its gate, and its length is what is left to walk', () => {
  const play = begin();
  const { player } = play.S;
  const to = [1106, 790] as const;
  player.mv = body(W, 1196, 704, 0);
  let isThroughGate = false;
  // The guide is asked anew after each step of one metre, as it would be in play. The limit of 400
  // steps ends the walk if the guide leads in circles.
  for (let steps = 0; steps < 400 && farFrom(player.mv.pos, to) > 4; steps++) {
    const { at, far } = play.guide.lead(play.S, W, [...to]);
    const [x, , z] = player.mv.pos;
    // What is left to walk can't be shorter than the straight line; the centimetre allows for
    // rounding.
    expect(far).toBeGreaterThanOrEqual(farFrom(player.mv.pos, to) - 0.01);
    // Dividing by the distance makes the step one metre long: from x 1196 towards x 1190 on the
    // same z, it ends at x 1195.
    const next = [x + (at[0] - x) / farFrom(player.mv.pos, at), z + (at[1] - z) / farFrom(player.mv.pos, at)] as const;
    expect(W.isFree(...next, W.groundAt(...next, W.terrain.meshHeightAt(...next) + 0.55), 0.1)).toBe(true);
    player.mv.pos = [next[0], W.groundAt(...next, W.terrain.meshHeightAt(...next) + 0.55), next[1]];
    // Once true it stays true, because the walker leaves the gate behind long before he arrives.
    isThroughGate ||= farFrom(player.mv.pos, [1146, 700]) < 5;
  }
  expect([isThroughGate, farFrom(player.mv.pos, to) <= 4]).toEqual([true, true]);
});

// The offsets are sideways, up and along the flight. In the first row 0.6 up outweighs 0.1 to the
// side, so the answer is about height; in the last, 4 short outweighs 0.2 down.
test.each([
  [[0.1, 0.6, 0], 'поверх'],
  [[0.1, -0.3, 0], 'под лапы'],
  [[1, 0.2, 0], 'правее'],
  [[-1, 0.2, 0], 'левее'],
  [[0, -0.2, -4], 'Недолёт'],
] as const)('a bolt that passes a hare at %j says why', (off, word) => {
  expect(miss({ off: [...off], slope: 0.1 }, { beast: 'hare', brain: { state: 'graze', tick: 0, seed: 0 } })).toContain(
    word,
  );
});

test.each([
  ['Каша пополам', 'bread', 0, true],
  ['Миску и кошелёк', 'silver', 8, false],
  ['Иди, пока', 'bandage', 2, false],
])('what one says to the beaten one changes something: %s', (say, id, more, isFriend) => {
  const play = begin();
  const { S } = play;
  Object.assign(S.tale.marks, { intro: 4, bowl: 1 });
  const [x, , z] = S.player.mv.pos;
  const thief = play.newcomer('robber', [x + 2, z]);
  // The newcomer is made into the person whose talk is tested. Role and team must be set before
  // `speak`, which picks its replies for him.
  Object.assign(thief, { role: 'first', team: 'merc' });
  const before = Econ.amount(S.player.bag, id);
  speak(play, thief)
    .replies.find((reply) => reply.say.startsWith(say))!
    .act(play);
  // Besides its own effect on the bag or the squad, each of the three answers must move the story
  // mark from 4 to 2.
  expect([Econ.amount(S.player.bag, id) - before, thief.squad === 'player', S.tale.marks.intro]).toEqual([
    more,
    isFriend,
    2,
  ]);
});

test('a record that somebody has changed is not whole', () => {
  const { S } = begin();
  const kept = record(pack(S, W), meta(S, W.terrain));
  expect(isWhole(kept)).toBe(true);
  // Only the data is changed and the rest of the record is kept, so what was computed for the old
  // data no longer fits.
  expect(isWhole({ ...kept, data: { ...kept.data, day: 99 } })).toBe(false);
  // A fixed result pins the algorithm itself: any change to how `hash` computes shows here, even
  // if records made and checked by the same code still agree.
  expect(hash('abc')).toBe('1a47e90ba7d063f0');
});

test('from the gate a way leads to every door, bed, keeper and named place', () => {
  const { doors, beds, keepers, houses, ladders } = town(W.terrain);
  const grid = Nav.of(W);
  const ways = [
    ...Object.entries(doors).map(([id, { at }]) => {
      // Up in the trees one comes by a ladder.
      const isHigh = houses[id]!.floor - W.terrain.heightAt(...at) > 3;
      // A door more than 3 m above the ground is replaced by the foot of a ladder whose top is
      // within 6 m of it. Without such a ladder the door itself is tried.
      const ladder = isHigh && ladders.find(({ topX, topZ }) => Math.hypot(topX - at[0], topZ - at[1]) < 6);
      return [`door ${id}`, ladder ? ([ladder.x, ladder.z] as const) : at] as const;
    }),
    ...beds
      .filter(({ y, stand }) => y - W.terrain.heightAt(...stand) < 3)
      .map(({ id, stand }) => [`bed ${id}`, stand] as const),
    ...keepers.map(({ shop, stand }) => [`keeper ${shop}`, stand] as const),
    // The lake is there to be looked at from its shore.
    ...SPOTS.map(({ id, at, r }) => [id, id === 'lake' ? ([at[0], at[1] - r - 6] as const) : at] as const),
  ];
  // Only the names of places without a route are kept, so a failure lists them together.
  expect(ways.filter(([, to]) => !Nav.route(grid, TOWN_GATE, [...to]).ok).map(([name]) => name)).toEqual([]);
});

test('behind every name is something to be seen or heard', () => {
  const { meshes } = library();
  const { props } = town(W.terrain);
  // Names are built here just as the models are keyed: a prefix for weapons, and twelve numbered
  // parts for each species. The set drops meshes that several props share.
  const wanted = [
    ...Object.keys(WEAPONS).map((id) => `w.${id}`),
    ...Object.keys(SPECIES).flatMap((id) => Array.from({ length: 12 }, (_, part) => `b.${id}.${part}`)),
    ...new Set(props.map(({ mesh }) => mesh)),
  ];
  expect(wanted.filter((name) => !(name in meshes))).toEqual([]);
  expect(Object.keys(SOUNDS).length).toBeGreaterThan(100);
  expect(fighter().life).toBe(100);
});

test('whoever loads another life while he lies there does not read on that he does', () => {
  const element = document.createElement('div');
  const play = begin();
  // This much of the UI is enough, because someone who is down as `ko` never gets to the panel for
  // the dead, which would need more of it.
  const defeat = new Defeat({ play, hud: { element } } as unknown as UI);
  play.S.player.fight.down = 'ko';
  defeat.step(0.1);
  expect(element.textContent).toContain('Вы без сознания');
  defeat.forget();
  expect([element.textContent, defeat.lain]).toEqual(['', 0]);
});

test('every thing is to be had somewhere', () => {
  // The sources are loaded as text. The tables that define items and weapons are left out, since
  // each name stands there anyway and would count as found.
  const givers = import.meta.glob<string>(
    ['./{flesh,land,play,tables,war}/*.ts', '!./tables/items.ts', '!./tables/weapons.ts'],
    { query: '?raw', import: 'default', eager: true },
  );
  expect(unasked(Object.keys(ITEMS), givers)).toEqual([]);
});

/** Says to somebody what begins so, one after the other. */
function say(play: Play, role: string, ...words: string[]): void {
  const person = play.S.people.find((one) => one.role === role);
  // Starts with what the person says first; nobody with that role gives an empty list, which ends
  // in the error below. Each word then picks the replies that begin with it, and what their `act`
  // returns is the next speech to search.
  let speeches: readonly Partial<Speech>[] = person ? [speak(play, person)] : [];
  for (const word of words)
    speeches = speeches
      .flatMap(({ replies = [] }) => replies.filter(({ say: text }) => text.startsWith(word)))
      .map((reply) => reply.act(play));
  if (speeches.length === 0) throw new Error(`${role} does not hear “${words.join(', ')}”`);
}

test('every errand is given, done and paid', () => {
  const play = begin();
  const { S } = play;
  const { bag } = S.player;
  const left = new Set(Object.keys(ERRANDS));
  // A set that is added to during the loop also visits the new entry, so an errand that has to
  // wait goes to the end and comes round again. This ends only if the `after` links form no ring.
  for (const id of left) {
    const { after, giver, yes, title, want } = ERRANDS[id]!;
    // `delete` returns true here and takes the errand out, so that adding it again puts it last.
    // If the errand it waits for is done, it stays out and is played now.
    if (after && left.delete(id) && S.tale.errands[after]?.state !== 'done') {
      left.add(id); // It is asked for once the other is done.
      continue;
    }
    say(play, giver, 'Дело есть', yes);
    if (want.kind === 'bring') Econ.stash(bag, want.id, want.n);
    else if (want.kind === 'visit') S.visited.push(want.spot);
    else if (want.kind === 'carry') say(play, want.to, 'Отдать');
    else
      for (let n = 0; n < want.n; n++)
        nextGoal(
          play,
          want.kind === 'kill'
            ? { kind: 'kill', species: want.species, who: 0 }
            : { kind: 'down', team: want.side, role: id },
        );
    // Looks at what the bag and the visits now hold, and has to come before the giver is asked for
    // the pay.
    watchGoals(play);
    say(play, giver, title);
    expect(S.tale.errands[id]).toMatchObject({ state: 'done' });
  }
});

test.each(Object.keys(DEEDS) as Team[])('whatever a day asks of the %s can be done on it', (team) => {
  const { S } = begin(team);
  const open: string[] = [];
  for (const { id, day, hour, aim } of DEEDS[team]) {
    // The clock jumps on for each deed, so that the time set for one is not also the time of the
    // next.
    Object.assign(S, { day, hour, time: S.time + 99 });
    S.tale.marks.intro = 6;
    // Made only for the first deed; the later ones go on in the same campaign.
    const campaign = (S.campaign ??= { side: team, villainName: null });
    if (id === 'g-prohor') campaign.prohor = 'wounded';
    if (id === 'g-leg') campaign.prohor = 'home';
    if (id === 'e-drop') campaign.plans = 'carried';
    const steps = (seconds: number) => {
      for (let second = 0; second < seconds; second++) stepDeeds(S, 1, W, []);
    };
    // The deed gets two seconds to open before the player is moved or given anything.
    steps(2);
    if (aim.at) S.player.mv.pos = [aim.at[0], 0, aim.at[1]];
    if (aim.do === 'bring') Econ.stash(S.player.bag, aim.id, aim.n);
    // Where the aim is to be somewhere for a time, the wait is that time and two seconds more: 5
    // gives 7, and no time given counts as 1, so 3.
    steps(aim.do === 'be' ? (aim.t ?? 1) + 2 : 1);
    // An event is built from the aim itself, with the fields it asks for. Other aims get the fall
    // of somebody whose role is the deed's id, which only matters to those that wait for it.
    const event = aim.do === 'event' ? { kind: aim.on, ...aim.is } : { kind: 'down', role: id };
    for (let n = 0; n < 3; n++) hearDeeds(S, [event], []);
    if (S.campaign?.deeds?.[id]?.state !== 'done') open.push(id);
  }
  expect(open).toEqual([]);
});

test('whatever the days wait for happens somewhere', () => {
  // An aim without an event adds an empty list, which `flatMap` drops.
  const events = Object.values(DEEDS).flatMap((rows) => rows.flatMap(({ aim }) => (aim.do === 'event' ? aim.on : [])));
  // `war/deeds.ts` is not searched, so an event named nowhere else counts as one that never
  // happens.
  const sources = import.meta.glob<string>(['./{play,screens,war}/*.ts', '!./war/deeds.ts'], {
    query: '?raw',
    import: 'default',
    eager: true,
  });
  expect(unasked(events, sources)).toEqual([]);
});
