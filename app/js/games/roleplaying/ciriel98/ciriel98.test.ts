/*
 * Checks the game by running its rules: a bot plays the whole story several times, and smaller
 * tests set up a fight, a field, a flight or a saved state by hand and look at one rule each.
 * Fights and flights get fixed seeds, so their random numbers are the same on each run. Fields and
 * flights move on only when a test steps them, by `STEP` at a time. Many tests write straight into
 * units, guards or flags to reach a rare moment without playing up to it.
 */
import { describe, expect, test } from 'vitest';
import { Battle } from './rules/battle.ts';
import { answer, Draughts, moves, start } from './rules/draughts.ts';
import { drakhunPlan } from './rules/duels.ts';
import { Field } from './rules/field.ts';
import { type FieldObject, noInput } from './rules/field-types.ts';
import { Flight } from './rules/flight.ts';
import { arrange, missed } from './rules/memory.ts';
import { forget, gain, member } from './rules/party.ts';
import { slide } from './rules/powers.ts';
import { buy, isOpen, meet, trainings } from './rules/respite.ts';
import { upgrade } from './rules/save.ts';
import { build, type Option, parseOptions, type Statement } from './rules/script.ts';
import { newState, STEP, type State } from './rules/state.ts';
import { canSee, initEnemy, patrol } from './rules/stealth.ts';
import { Story } from './rules/story.ts';
import { getVar, setVar } from './rules/variables.ts';
import { BASIC_SKILLS } from './tables/heroes.ts';
import { BONDS, RESPITES } from './tables/respites.ts';
import { fight, hoursOf, Player, program, type Wishes } from './test-player.ts';
import { fit as placed } from './view/gfx.ts';
import { Stroll } from './view/stroll.ts';

const withParty = (...who: string[]): State => ({ ...newState(), party: who.map((id) => member(id, 6)) });
/**
 * The default state is made anew at each call, so one fight cannot leave wounds or flags to
 * another.
 */
const battleOf = (group: string, state = withParty('ciriel', 'dremm')) => new Battle({ S: state, group, seed: 5 });

describe('the whole story', () => {
  const endings: readonly (readonly [ending: string, way: number])[] = [
    ['calm', 0],
    ['memory', 1],
    ['dark', 0],
  ];
  test.each(endings)('a bot comes to the ending %s through every fight, field and flight', (ending, way) => {
    // An option that leads straight to the wanted ending is taken. Without one, the dark run takes
    // the last option, and the other runs return undefined and so name no choice of their own.
    const choose: Wishes['choose'] = (_title, options) => {
      const last = (options as readonly { to?: string }[]).findIndex(({ to }) => to === `end_${ending}`);
      return last < 0 ? (ending === 'dark' ? options.length - 1 : undefined) : last;
    };
    let statements = 0;
    // The count rises only for statements that are neither a battle nor a choice, because `||`
    // stops before it otherwise. So it is true at each battle and choice, and at every 307th of
    // the rest; only the dark run gets it.
    const leaves = ({ op }: Statement) => op === 'battle' || op === 'choice' || ++statements % 307 === 0;
    const player = new Player({ way, choose, isThorough: ending === 'memory', ...(ending === 'dark' && { leaves }) });
    expect(player.play()).toBe(ending);
    if (ending === 'memory') expect([missed(player.state), hoursOf(player.told) > 6]).toEqual([0, true]);
    if (ending !== 'calm') return;
    // Whoever only strikes gets on, too, with the help that defeats bring.
    const stuck = player.before.filter(({ group, state }) => !fight(state, group, 'strikes', 14));
    // Names are compared instead of a count, so that a failure shows which groups cannot be won by
    // striking alone.
    expect(stuck.map(({ group }) => group)).toEqual([]);
  });

  test('friends come closer or stay away by what one has answered, and the story ends either way', () => {
    // Adds up what an option does to bonds: its own effects and those of the `do` statements under
    // its label that have no condition. One effect of 2 and another of 1 with a minus sign make 2
    // - 1 = 1.
    const kindness = ({ effects, to }: Option): number => {
      const within = program.labels[to]!.flatMap((one) => (one.op === 'do' && !one.when ? one.effects : []));
      const bonds = [...effects, ...within].filter(({ name }) => name.startsWith('bond.'));
      return bonds.reduce((sum, { sign, value }) => sum + (sign === '-' ? -1 : 1) * Number(value), 0);
    };
    const ranks = (isKind: boolean) => {
      const choose: Wishes['choose'] = (_title, options) => {
        // Turning the sign makes the same search for the largest value find the unkindest answer.
        // Kindness of 2, 0 and -1 leads to the first option when kind; unkind it becomes -2, 0 and
        // 1, and the third is taken. Equal values go to the earliest option, so the run can be
        // repeated.
        const worth = (options as readonly Option[]).map((one) => (isKind ? 1 : -1) * kindness(one));
        return worth.indexOf(Math.max(...worth));
      };
      const player = new Player({ choose });
      expect(player.play()).not.toBe('none');
      return Object.values(player.state.bonds).reduce((sum, { rank }) => sum + rank, 0);
    };
    expect(ranks(true)).toBe(14); // He sits down with everybody once an evening, and Mirval comes late.
    expect(ranks(false)).toBeLessThan(4);
  });

  test('with every friend there is time for all talks', () => {
    for (const [who, scenes] of Object.entries(BONDS)) {
      const state = newState();
      // The same object stays in the state, so raising its rank below changes what `isOpen` sees.
      // Nine points are as many as a bond can hold, so points are not what stops a talk.
      const bond = { rank: 0, pts: 9, letgo: 0 };
      state.bonds[who] = bond;
      // Each place of rest is used up before the next: the inner loop meets the friend and raises
      // the rank until nothing is open there.
      for (const respite of Object.keys(RESPITES))
        for (; isOpen(state, who, respite); bond.rank++) meet(state, who, respite);
      expect([who, bond.rank]).toEqual([who, scenes.length]);
    }
  });

  test('in the middle of each chapter a saved story goes on like the one that was not interrupted', () => {
    let saved = 0;
    const chapters = new Set<string>();
    new Player({
      onStatement(statement, story) {
        const { chapter } = story.S;
        // One save for each chapter, at the first spoken line that stands at least six statements
        // into its label. Earlier lines are passed over without marking the chapter as done.
        if (statement.op !== 'say' || chapters.has(chapter) || story.pc.i < 6) return;
        chapters.add(chapter);
        // The way through JSON leaves only what a stored save could hold; anything in the snapshot
        // that is not plain data would be lost here and show up in the comparison.
        const record = upgrade(JSON.parse(JSON.stringify({ v: 3, S: { ...story.S, scene: story.snapshot() } })));
        const again = new Story(story.program, record.S, record.S.scene!.pc.label);
        again.restore(record.S.scene!);
        // The snapshot is taken while this statement is being told, so the restored story must
        // tell the same one again and not the one after it.
        expect(again.next()).toEqual(statement);
        saved++;
      },
    }).play();
    // Without this count the test would pass even if no line had ever been saved.
    expect(saved).toBe(9);
  });
});

describe('the story', () => {
  // The first five rows go past a limit and are brought back to it: dark ends at 100, a bond at 9
  // and letting go at 3, while restraint and credits stop at 0. The last two rows are kept as
  // given.
  test.each([
    ['dark', 150, 100],
    ['restraint', -1, 0],
    ['credits', -5, 0],
    ['bond.haldi', 12, 9],
    ['letgo.dremm', 7, 3],
    ['shoes', 'dry', 'dry'],
    ['item.balm', 3, 3],
  ])('%s set to %s is %s', (name, value, kept) => {
    const state = newState();
    setVar(state, name, value);
    expect(getVar(state, name)).toBe(kept);
  });

  test('ranks and the place of rest are not for scripts', () => {
    expect(() => setVar(newState(), 'rank.haldi', 2)).toThrow('ranks grow only through the bond command: rank.haldi');
    expect(() => setVar(newState(), 'respite', 'x')).toThrow('respite is read only');
    expect([getVar(newState(), 'respite'), getVar(newState(), 'rank.haldi')]).toEqual(['', 0]);
  });

  test('options are words in small letters with an equals sign', () => {
    // Values stay strings, and the later `a` replaces the earlier one. `Level=2` begins with a
    // capital, so it is taken as a word and not refused as an unknown option, unlike `c=1` below.
    expect(parseOptions('a=1 b=2 word a=3 Level=2', ['a', 'b'])).toEqual({
      out: { a: '3', b: '2' },
      words: ['word', 'Level=2'],
    });
    expect(() => parseOptions('c=1', ['a'])).toThrow('unknown option c');
  });

  test('head-tails tell what restraint cannot hide, and stumble over a gesture that is not meant', () => {
    const text = '# start\n? Дождь? | gestures=rain,lamp hard=2\n* «Сухо» ~rain\n* «Мокро»\n';
    const read = (restraint: number, pose: string) => {
      const state = { ...newState(), restraint };
      const story = new Story(build({ one: { text } }), state, 'start');
      story.next();
      story.choose(0, pose);
      return state.flags.vessil_read;
    };
    // The first answer is taken each time, and its own gesture is rain. A calm pose with restraint
    // 1 stays under `hard=2` and slips, with 2 it holds. The lamp is among the gestures of the
    // question but not of this answer, so it comes out crooked.
    expect([read(1, 'calm'), read(2, 'calm'), read(0, 'rain'), read(0, 'lamp'), read(0, 'show')]).toEqual([
      'slip',
      'hidden',
      'rain',
      'crooked',
      'open',
    ]);
  });

  test('old saves are brought up to date', () => {
    // A save without a version that stood on a map becomes a scene at a label, and then there is
    // nothing to resume. The one below has no map and resumes at a label instead.
    const standing = upgrade({ party: [], field: { map: 'kessan_mine', x: 40, y: 60, dir: 'up' }, at: 5 });
    expect([standing.v, standing.at, standing.S.scene?.pc.label, standing.S.resume]).toEqual([
      3,
      5,
      'pro_brenn_glitter',
      null,
    ]);
    expect(upgrade({ dark: 4 }).S).toMatchObject({ dark: 4, resume: 'pro_garden', version: 3 });
    // In version 2 a bond was one number. The same 5 becomes a full rank for one friend and five
    // points for another, and the flag for letting go moves into the bond, which is why no flags
    // are left.
    const bonds = upgrade({ v: 2, S: { bonds: { haldi: 5, kestor: 5 }, flags: { dremm_letgo: true } } }).S;
    expect(bonds.bonds).toEqual({
      haldi: { rank: 1, pts: 0, letgo: 0 },
      kestor: { rank: 0, pts: 5, letgo: 0 },
      dremm: { rank: 0, pts: 0, letgo: 1 },
    });
    expect(bonds.flags).toEqual({});
  });

  // The smaller ratio to 640 by 480 sets the scale. For 1016 by 714 that is 714 / 480 = 1.4875, so
  // the picture is 952 wide and (1016 - 952) / 2 = 32 dots remain on each side. The layer is the
  // window divided by the step: 1920 / 4 = 480. Rows may leave fields out, since only the named
  // ones are compared.
  test.each([
    [640, 480, { scale: 1, x: 0, y: 0, step: 2, layer: [320, 240], stage: [0, 0] }],
    [1016, 714, { scale: 714 / 480, x: 32, y: 0, step: 3, layer: [339, 238] }],
    [1920, 1080, { scale: 2.25, x: 240, y: 0, step: 4, layer: [480, 270], stage: [80, 15] }],
    [660, 900, { scale: 1, x: 10, y: 420, step: 2 }],
    [320, 240, { scale: 0.5, x: 0, y: 0, step: 1 }],
  ])('a window of %s by %s dots is filled', (width, height, wanted) => {
    expect(placed(width, height)).toMatchObject(wanted);
  });
});

describe('fights', () => {
  test('who is both immune and weak to something takes nothing from it; weakness goes before resistance', () => {
    const battle = battleOf('cellar_crabs');
    const [crab] = battle.enemies;
    // `mult` asks for immunity first, then weakness, then resistance, so a type that is on two
    // lists gets the answer of the earlier one.
    expect([battle.mult(crab!, 'blade'), battle.mult(crab!, 'blunt'), battle.mult(crab!, 'shot')]).toEqual([
      0, 1.5, 0.5,
    ]);
  });

  test('the last of both sides fall together: it is won', () => {
    const battle = battleOf('tunnel_rats');
    // Setting `hp` directly empties both sides at once, which blows dealt one by one would not do.
    // `check` looks at the foes before the heroes, and that order makes it a win.
    for (const unit of battle.units) unit.hp = 0;
    battle.check([]);
    expect(battle.over).toBe('win');
  });

  test('a party goes before foes at the same time, and the slot decides among foes', () => {
    const battle = battleOf('tunnel_rats');
    // With all moments equal, only the rules for ties are left to decide. Each unit that has acted
    // moves on by its delay, so five places show all five units once.
    for (const unit of battle.units) unit.next = 10;
    expect(battle.timeline(5).map((id) => id.replace(/_.*/, ''))).toEqual(['ciriel', 'dremm', 'rat', 'rat', 'rat']);
  });

  test('who has let somebody go fights harder, and is hit less hard', () => {
    // Both fights have the same seed and draw their numbers in the same order, so the chance in a
    // blow is equal and only the size of the party makes a difference. Twice the heroes can raise
    // `mercy` by up to 2 ** 0.9, about 1.87 times. The hit points of the foe must not change with
    // it.
    const [alone, together] = [['ciriel'], ['ciriel', 'dremm']].map((who) => {
      const battle = battleOf('kvarn', withParty(...who));
      const [machine] = battle.enemies;
      return [
        battle.strike(battle.ciriel!, machine!, 'strike', []).dmg,
        battle.strike(machine!, battle.ciriel!, 'slash', []).dmg,
        machine!.maxhp,
      ] as const;
    });
    expect(alone![0]).toBeGreaterThan(together![0] * 1.5);
    expect(alone![1]).toBeLessThan(together![1] * 0.7);
    expect(alone![2]).toBe(together![2]);
  });

  test('the chip holds once a chapter', () => {
    const state = withParty('ciriel');
    state.flags.has_chip = true;
    const battle = battleOf('tunnel_rats', state);
    const { ciriel } = battle;
    ciriel!.hp = 0;
    // The first fall sets the chapter's flag and leaves her with three tenths of her hit points.
    // The second finds the flag set, and the fight is lost.
    expect([battle.check([]), ciriel!.hp]).toEqual([false, Math.round(ciriel!.maxhp * 0.3)]);
    ciriel!.hp = 0;
    expect([battle.check([]), battle.over]).toEqual([true, 'lose']);
  });

  test('every third blow of a staff goes all around, and waiting does not count', () => {
    const battle = battleOf('yard_watch');
    const [warrior] = battle.enemies;
    const skills = [1, 2, 3].map(() => drakhunPlan(battle, warrior!).skill);
    // With every hero hidden there is nobody to hit. The plan is then to wait, and `cycle` must
    // stay at three, or the next sweep would come at the wrong blow.
    for (const hero of battle.heroes) hero.hidden = true;
    expect([...skills, drakhunPlan(battle, warrior!).skill]).toEqual(['staff', 'staff', 'staffsweep', 'wait']);
    expect(warrior!.cycle).toBe(3);
  });

  test('whoever spars leaves on his feet', () => {
    const battle = battleOf('kestor_spar', withParty('ciriel'));
    const [kestor] = battle.enemies;
    // Far more than he has, so without the duel's own check he would lie at zero and the fight
    // would count as a win instead of an end.
    battle.hurt(kestor!, 999, []);
    battle.check([]);
    expect([battle.over, battle.S.flags.duel_spar, kestor!.hp]).toEqual(['end', 'won', 1]);
  });

  test('everything is forgotten but what hands know', () => {
    const state = withParty('haldi');
    const { level, lost } = forget(state);
    expect([level, lost.includes('push'), lost.includes('strike'), state.party.length, state.flags.forgot]).toEqual([
      15,
      true,
      false,
      1,
      true,
    ]);
  });
});

describe('fields', () => {
  const walker = (route: readonly string[]) => {
    const enemy = { id: 'one', type: 'enemy', x: 5, y: 5, route } as unknown as FieldObject;
    initEnemy(enemy);
    return enemy;
  };

  test('a route there and back ends where it began, a turn takes no time, and turns alone come to an end', () => {
    const enemy = walker(['E2', 'w1.5', 'tleft', 'W2', 'tright']);
    const { px, py } = enemy;
    // Runs until the fifth command is next. By then he is back where he began and faces left, at
    // an angle of pi; one more step carries out the last turn.
    while (enemy.ri < 4) patrol(enemy, STEP);
    expect([enemy.px, enemy.py, enemy.angle]).toEqual([px, py, Math.PI]);
    patrol(enemy, STEP);
    expect(enemy.angle).toBe(0);
    // Nothing here takes time, so `patrol` must stop by itself after going around; otherwise the
    // call would never return.
    patrol(walker(['tup', 'tleft']), STEP);
    expect(() => walker(['X3'])).toThrow('bad route command X3');
  });

  test('a crate fills the first pit on its way, and the floor holds', () => {
    const field = new Field(withParty('ciriel'), 'kessan_tunnels', null, { x: 24, y: 60, dir: 'right' });
    const crate = field.objs.find(({ type }) => type === 'crate')!;
    // The list is worked out from left to right: the same tile is asked before and after the crate
    // slides five tiles.
    expect([field.walkable(8, 3), slide(field, crate, [1, 0]), field.walkable(8, 3)]).toEqual([false, 5, true]);
    // A second field built on the same state shows that the filled pit is remembered there and not
    // only in the first field.
    const again = new Field(field.S, 'kessan_tunnels', null, { x: 24, y: 60, dir: 'right' });
    expect([again.walkable(8, 3), again.objs.includes(crate)]).toEqual([true, false]);
  });

  test('whoever is pointed at is walked to and spoken to, by his head, too', () => {
    const field = new Field(withParty('ciriel'), 'velkar_market', null, { x: 40, y: 236, dir: 'up' });
    const onion = field.objs.find(({ id }) => id === 'onion')!;
    const stroll = new Stroll(field);
    expect([stroll.to(0, 0), stroll.to(onion.x, onion.y - 1)]).toEqual([false, true]);
    // Ends when the stroll has no more input or at the first event, which therefore stays in the
    // list for the check below.
    for (let input = stroll.input(STEP); input && field.events.length === 0; input = stroll.input(STEP))
      field.step(STEP, input);
    expect(field.events).toMatchObject([{ type: 'scene', label: 'way_onion' }]);
  });

  test('whoever turns to a crate stays before it', () => {
    const field = new Field(withParty('ciriel'), 'kessan_tunnels', null, { x: 36, y: 62, dir: 'up' });
    for (let steps = 0; steps < 60; steps++) field.step(STEP, { ...noInput, dx: 1 });
    expect([field.playerTile, field.prompt.push]).toEqual([[2, 3], true]);
  });

  test('a click leads around whoever keeps watch, if there is such a way', () => {
    const field = new Field(withParty('ciriel'), 'velkar_market', null, { x: 40, y: 124, dir: 'right' });
    const guard = field.objs.find(({ id }) => id === 'lower_watch')!;
    // A single endless wait keeps the guards still, so that sight does not depend on how long the
    // walk takes. The others are put out of the way, and the one that matters looks left, towards
    // her.
    for (const one of field.objs.filter(({ type }) => type === 'enemy'))
      Object.assign(one, { steps: [{ kind: 'wait', seconds: 999 }], ...(one !== guard && { px: 400, py: 30 }) });
    Object.assign(guard, { px: 200, py: 124, angle: Math.PI });
    const stroll = new Stroll(field);
    expect(stroll.to(20, 7)).toBe(true);
    const happened = [];
    for (let input = stroll.input(STEP); input; input = stroll.input(STEP)) {
      field.step(STEP, input);
      // Emptied after each step, so the whole walk is gathered and being seen on the way cannot go
      // unnoticed.
      happened.push(...field.events.splice(0));
    }
    expect(field.playerTile).toEqual([20, 7]);
    expect(happened).not.toContainEqual(expect.objectContaining({ label: 'pro_seen' }));
  });

  test('a guard leads her back a few steps, out of his sight', () => {
    const field = new Field(withParty('ciriel'), 'velkar_market', null, { x: 40, y: 140, dir: 'right' });
    const guard = field.objs.find(({ id }) => id === 'lower_watch')!;
    Object.assign(guard, { px: 200, py: 140, angle: Math.PI, steps: [{ kind: 'wait', seconds: 999 }] });
    while (field.events.length === 0) field.step(STEP, { ...noInput, dx: 1 });
    // Read before `refresh`, which moves her back; the difference is how far she was led.
    const caught = field.p.x;
    field.refresh();
    expect([field.events[0], canSee(field, guard)]).toMatchObject([{ type: 'scene', label: 'pro_seen' }, false]);
    expect(caught - field.p.x).toBeGreaterThan(60);
    expect(caught - field.p.x).toBeLessThan(130);
    expect(field.S.field!.x).toBeCloseTo(field.p.x, 0);
  });

  test('somebody right behind is noticed, at ten pixels she is not', () => {
    const field = new Field(withParty('ciriel'), 'kessan_mine', null, { x: 200, y: 204, dir: 'up' });
    const enemy = field.objs.find(({ type }) => type === 'enemy')!;
    // He looks to the right, at angle 0, so negative distances are behind him. Both places are set
    // again on each call because the cases must not depend on each other.
    const seen = (dx: number) => {
      Object.assign(enemy, { px: 200, py: 204, angle: 0 });
      Object.assign(field.p, { x: 200 + dx, y: 204 });
      return canSee(field, enemy);
    };
    expect([seen(-3), seen(-10), seen(20)]).toEqual([true, false, true]);
  });
});

describe('flights', () => {
  const still = { dx: 0, dy: 0, fire: false, dash: false };
  test('no blow takes more of the boss than his pass allows', () => {
    const flight = new Flight({ id: 'gorge', seed: 1 });
    flight.bossIn(1);
    const boss = flight.boss!;
    Object.assign(boss, { hp: 100, max: 100 });
    // A blow of 80 would leave 20 of 100; `bossHit` lifts it back to 60 and sends him out, so this
    // pass has taken 40.
    boss.hp -= 80;
    flight.bossHit(boss);
    expect([boss.hp, boss.phase]).toEqual([60, 'out']);
  });

  test('a city is lost with the foe beyond the limit, and a ship that falls after the goal still wins', () => {
    const held = new Flight({ id: 'bread', seed: 1 });
    // Exactly as many as allowed is not yet lost; the one after that is.
    held.stats.leaked = held.leakMax;
    held.judge(STEP);
    const before = held.over;
    held.stats.leaked++;
    held.judge(STEP);
    expect([before, held.over, held.reason]).toEqual([false, 'lose', 'city']);
    const home = new Flight({ id: 'river', seed: 1 });
    // The goal is reached before the shield falls to zero, and the 300 steps after it must not
    // turn the win into a loss.
    home.ended = true;
    home.judge(STEP);
    home.ship.shield = 0;
    for (let step = 0; step < 300; step++) home.step(STEP, still);
    expect(home.over).toBe('win');
  });

  test('spires come one in each part of their time', () => {
    const flight = new Flight({ id: 'river', seed: 3 });
    flight.scatter('spire', 4, 8);
    // Four spires in eight seconds give parts of two seconds: the third, at index 2, must wait
    // between 4 and 5.6.
    expect(flight.foes.every(({ wait }, at) => wait >= 2 * at && wait <= 2 * at + 1.6)).toBe(true);
    expect(() => flight.run({ at: 0, op: 'tea', args: [] })).toThrow('unknown flight step tea');
  });
});

test('what has faded in the palace comes back with no level, only with its lesson', () => {
  const state = { ...withParty('ciriel'), chapter: 'ch5' };
  forget(state);
  for (const id of ['bark', 'bridge', 'apple']) state.flags[`mem_${id}`] = true;
  arrange(state, ['bark', 'bridge', 'apple']);
  const skills = () => state.party[0]!.skills.filter((skill) => !BASIC_SKILLS.includes(skill));
  const kept = skills();
  gain(state, 9999);
  // After a large gain the skills are read again and must not have grown. The wanted list is made
  // from `kept` itself, so it also demands that nothing but these two came back, in this order.
  expect([kept, skills()]).toEqual([kept, ['warm', 'pull'].filter((skill) => kept.includes(skill))]);
  expect(trainings(state).find(({ id }) => id === 'window')).toMatchObject({ enabled: true });
  setVar(state, 'tr_window', true);
  expect(skills()).toContain('push');
});

test('the shop opens with friendship and wants money; a lesson waits for what is forgotten', () => {
  const state = { ...withParty('ciriel'), credits: 10, chapter: 'ch5' };
  const closed = buy(state, 'balm');
  state.bonds.pimmo = { rank: 2, pts: 0, letgo: 0 };
  // The calls run in this order on one purse: the refused cloth takes nothing, and the balm then
  // leaves 10 - 8 = 2 credits.
  expect([closed, buy(state, 'cloth'), buy(state, 'balm'), state.credits]).toEqual([
    { ok: false, why: 'лавка закрыта' },
    { ok: false, why: 'не хватает кредитов' },
    { ok: true, price: 8 },
    2,
  ]);
  // A function, because the reason has to be worked out again after the skills are forgotten.
  const why = () => trainings(state).find(({ id }) => id === 'window')!.why;
  const before = why();
  forget(state);
  expect([before, why()]).toEqual([null, 'приём ещё не вернулся']);
});

describe('draughts of bread', () => {
  const board = (...pieces: readonly (readonly [at: number, piece: 1 | -1 | 2 | -2])[]) => {
    // A board as large as the real one with nothing on it. `with` returns a new array each time,
    // so the pieces are added without touching the empty one.
    const empty = start().map(() => 0 as const);
    return pieces.reduce((rest, [at, piece]) => rest.with(at, piece), empty as ReturnType<typeof start>[number][]);
  };

  test('one goes back only to where somebody of her own stands', () => {
    const alone = moves(board([15, 1]), 1).map(({ to }) => to);
    // Moves are differences of index: 15 - 7 and 15 - 5 go forward, 15 + 5 and 15 + 7 go back. The
    // second pair appears only with a piece of the same side at 27.
    const called = moves(board([15, 1], [27, 1]), 1).filter(({ from }) => from === 15);
    expect([alone, called.map(({ to }) => to)]).toEqual([
      [8, 10],
      [8, 10, 20, 22],
    ]);
  });

  test('whoever steps over another eats her, and a game always ends', () => {
    // From 21 to 7 is twice a step of 7, so the piece eaten is the one between them, at 14.
    expect(moves(board([21, 1], [14, -1]), 1)).toContainEqual({ from: 21, to: 7, eaten: 14 });
    const game = new Draughts();
    // The limit of 400 turns makes a game without an end fail at the check below instead of
    // running forever.
    for (let turns = 0; turns < 400 && !game.over; turns++) game.go(answer(game.board, game.turn, 2));
    expect(game.over).toBeDefined();
  });
});
