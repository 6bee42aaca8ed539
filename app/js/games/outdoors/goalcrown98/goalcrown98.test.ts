/*
 * Checks the football from single rules up to the whole game on the screen. The early tests build
 * a Match, a Tournament or a PenaltyShootout directly, with seeded chance, and step them by hand;
 * the later ones drive the real app through openGame with keys, clicks and simulated seconds.
 * Those later tests share localStorage, so what one of them leaves there can be seen by the next.
 * Longer runs lean on playAlone and runner, which play without anybody at the keys.
 */
import { expect, test, vi } from 'vitest';
import { mulberry32 } from '#lib/random.ts';
import { openGame } from '../../../testing/driver.ts';
import { runner } from './bots.ts';
import { playAlone } from './league.ts';
import { Match, type MatchOptions } from './rules/match.ts';
import { isSolved, optionsOf, scenarios } from './rules/scenarios.ts';
import { PenaltyShootout } from './rules/shootout.ts';
import { FORMATIONS, getTacticalBonus } from './rules/tactics.ts';
import { restore, Tournament } from './rules/tournament.ts';
import { Goalcrown98App } from './ui.ts';
import { projectPoint } from './view/projection.ts';

/**
 * Seed 5 makes each run the same. The options come last, so a test can put in its own teams or its
 * own chance.
 */
const newMatch = (options: Partial<MatchOptions> = {}) =>
  new Match({ homeTeam: 'RUS', awayTeam: 'FRA', random: mulberry32(5), ...options });

// Clock 64.9 of 65 gives 45 + floor(44.93) + 1 = 90, and 70 would give 94 but is held at 90. Extra
// halves last a third of 150 seconds, so 400 runs far past 105.
test.each([
  [{ startHalf: 2, startMinute: 45, halfDuration: 65 }, 0, 46],
  [{ startHalf: 2, startMinute: 45, halfDuration: 65 }, 64.9, 90],
  [{ startHalf: 2, startMinute: 45, halfDuration: 65 }, 70, 90],
  [{}, 0, 1],
  [{}, 400, 45],
  [{ startHalf: 3, startMinute: 90 }, 400, 105],
])('a half stops at its last minute (%#)', (options, clock, minute) => {
  // The clock is written over after construction, so these rows test the shown minute and not how
  // startMinute is turned into seconds.
  expect(Object.assign(newMatch(options), { clock }).getDisplayMinute()).toBe(minute);
});

test('the plan decides', () => {
  expect(getTacticalBonus('4-4-2', '3-5-2', 'balanced')).toMatchObject({ formationEdge: 1.09, speedMult: 1.03 });
  // Unknown names must give neutral factors instead of failing.
  expect(getTacticalBonus('no', 'neither', 'nor')).toMatchObject({ formationEdge: 1, tackleMult: 1 });
  for (const [id, { counters, weakTo }] of Object.entries(FORMATIONS)) {
    // The two relations mirror each other: if one plan beats another, that other must name it as
    // the one it is weak to. A new formation therefore has to be fitted into both of its
    // neighbours.
    expect([FORMATIONS[counters]!.weakTo, FORMATIONS[weakTo]!.counters]).toEqual([id, id]);
    // Slots are dealt out by place in the team's list, one for each of the eleven.
    expect(FORMATIONS[id]!.slots).toHaveLength(11);
  }
  const match = newMatch();
  match.setFormation('away', '4-3-3');
  // No formation has this name, so the call changes nothing and the earlier choice stands.
  match.setFormation('away', 'six');
  expect(match.awayFormation).toBe('4-3-3');
  match.setMentality('home', 'attacking');
  expect(match.events.at(-1)).toMatchObject({ type: 'tactics', text: 'Россия: тактика «Атака»' });
});

test('the 41st event drops the first, and one without a text leaves the line as it was', () => {
  const match = newMatch();
  // The constructor has already told things of its own, so the list is emptied to make the count
  // exact.
  match.events = [];
  match.pushEvent('first', { text: 'Слово' });
  // One and forty make 41, one more than the list holds, so the oldest goes.
  for (let at = 0; at < 40; at++) match.pushEvent('more');
  expect([match.events.length, match.events[0]!.type, match.commentary]).toEqual([40, 'more', 'Слово']);
});

test('a feint goes aside, once', () => {
  const match = newMatch();
  // A match begins with a restart, and skillMove refuses while there is one.
  match.restart = undefined;
  for (const [team, dirX, gain] of [
    ['home', 1, 67.2],
    ['away', -1, -67.2],
  ] as const) {
    const player = match.players.find((one) => one.team === team && one.role === 'FW')!;
    Object.assign(player, { dirX, dirY: 0, vx: 0, vy: 0 });
    match.givePossession(player);
    expect(match.skillMove(0, 0)).toBe(true);
    // Facing straight along the pitch, the push is split evenly over both axes: 95 / √2 = 67.2,
    // with the sign of the side's direction.
    expect([player.vx, player.vy].map((speed) => Math.round(speed * 10) / 10)).toEqual([gain, gain]);
    // The second try falls within the 0.55 seconds of the first and is refused, so stamina is paid
    // once: 100 − 4.
    expect([match.skillMove(0, 0), player.stamina]).toEqual([false, 96]);
  }
});

test('a ball that was headed flies on: two heads never play it to and fro', () => {
  const match = newMatch();
  Object.assign(match, { restart: undefined, state: 'play' });
  const heads = match.players.filter(({ team, role }) => team === 'away' && role !== 'GK').slice(-2);
  // The two stand at −380 and −374, with the ball between them at −377, so both can reach it in
  // the same step.
  for (const [at, head] of heads.entries()) Object.assign(head, { x: -380 + at * 6, y: 0, vx: 0, vy: 0 });
  // Height 22 lies between 13 and 31, where a ball is headed and not stopped with the foot.
  Object.assign(match.ball, { x: -377, y: 0, z: 22, vx: 0, vy: 0, vz: 0, owner: undefined, lock: 0 });
  for (let step = 0; step < 12; step++) match.step(1 / 60);
  // Twelve steps are a fifth of a second; without the lock on whoever headed it last, the count
  // would climb with further headers.
  expect(match.stats.away.shots).toBe(1);
});

test('switching goes between the two who are nearest', () => {
  const match = newMatch();
  // Nobody moves between the calls, so the two nearest stay the same and the choice swings: one,
  // the other, the first again.
  const taken = [1, 2, 3].map(() => match.switchPlayer() && match.controlledPlayer);
  expect(taken[0]).toBe(taken[2]);
  expect(taken[0]).not.toBe(taken[1]);
});

test('results that are reckoned', () => {
  const tournament = new Tournament({ rng: () => 0.999 });
  expect(tournament.simulateAiScore('COL', 'COL')).toEqual({ homeGoals: 2, awayGoals: 2 });
  const draws = [0.1, 0.1, 0.4];
  // The list is used up draw by draw; should more be asked for, 0 is answered.
  const decided = new Tournament({ rng: () => draws.shift() ?? 0 }).simulateAiScore('RUS', 'RUS', false);
  expect(decided).toEqual({ homeGoals: 1, awayGoals: 0 });
  tournament.applyGroupResult('A', 'FRA', 'BRA', 2, 2);
  expect(tournament.standings.A![0]).toMatchObject({ P: 1, D: 1, GF: 2, GA: 2, GD: 0, Pts: 1 });
  tournament.applyGroupResult('A', 'FRA', 'JPN', 9, 0);
  // The row still shows one match, so the 9 : 0 was not added to it.
  expect(tournament.standings.A![0]!.P).toBe(1);
});

/** Plays a whole championship, on the pitch, by somebody who passes where he can. */
function championship(seed: number): Tournament {
  // One stream of chance feeds the tournament and its matches alike, and it is handed on at each
  // restore, so the seed settles the whole cup.
  const rng = mulberry32(seed);
  let tournament = new Tournament({ playerTeam: 'BRA', rng });
  while (tournament.next) {
    const { home, away } = tournament.next;
    const other = home === 'BRA' ? away : home;
    const isKnockout = tournament.stage !== 'group';
    // Brazil is put on the home side whatever the fixture says, so the home score and a home win
    // are its own.
    const match = newMatch({
      homeTeam: 'BRA',
      awayTeam: other,
      halfDuration: 45,
      goldenGoal: isKnockout,
      random: rng,
      isWatched: true,
    });
    playAlone(match);
    // The winner goes along with the goals because a knockout match may end level and be settled
    // by penalties.
    tournament.finishDay(match.score.home, match.score.away, match.winner === 'home');
    // Going through JSON drops whatever the record does not hold, so the cup goes on from nothing
    // but what a save would keep.
    tournament = restore(JSON.parse(JSON.stringify(tournament.record)), rng);
  }
  // The loop ends when Brazil has no further match, perhaps because it is out; the others still
  // have to find a champion.
  tournament.playToEnd();
  return tournament;
}

test('a whole championship, kept after each match; the same seed crowns the same team', () => {
  const [one, two] = [championship(11), championship(11)];
  expect(one.record).toEqual(two.record);
  expect(one.knockout.champion).toMatch(/^[A-Z]{3}$/);
  expect(
    Object.values(one.standings)
      .flat()
      .every(({ P }) => P === 3),
  ).toBe(true);
  // A record with hardly a field in it must still give full tables of four.
  expect(restore({ playerTeamId: 'ITA' }).standings.A).toHaveLength(4);
});

test('whoever only runs and shoots gets through every scenario', () => {
  const solved = scenarios.map((scenario, seed) => {
    const match = new Match({ ...optionsOf(scenario), random: mulberry32(seed + 1) });
    const play = runner();
    // The limit is 300 seconds of play; a match that never ends then fails at the check below
    // instead of hanging the run.
    for (let step = 0; match.state !== 'finished' && step < 60 * 300; step++) {
      // Match.step does nothing during a shootout, so it is stepped here, and finishMatch has to
      // be called once it is over.
      if (match.shootout?.isOver) match.finishMatch();
      else if (match.shootout) match.shootout.step(0.1, { x: 1, y: 0 });
      else play(match, 1 / 60);
    }
    expect(match.state).toBe('finished');
    return isSolved(scenario, match);
  });
  expect(new Set(solved).size).toBe(2); // Some are won that way, and some are not.
});

test('penalties end, and the look matters', () => {
  const saved = (glance: number) => {
    let saves = 0;
    for (let seed = 1; seed <= 60; seed++) {
      const duel = new PenaltyShootout('RUS', 'FRA', mulberry32(seed));
      // The kicker first looks to the side of `glance`; after act() the aim is set to 0.6 in both
      // cases, so the look alone differs.
      duel.aim = { x: glance * 0.6, y: 0.2 };
      duel.step(0.3);
      duel.act();
      duel.aim.x = 0.6;
      while (duel.results.home.length === 0) duel.step(0.05);
      saves += Number(duel.last === 'save');
    }
    return saves;
  };
  // Looking where he then shoots must cost over ten more saves in the sixty seeds than looking the
  // other way.
  expect(saved(1)).toBeGreaterThan(saved(-1) + 10);
  const duel = new PenaltyShootout('RUS', 'FRA', mulberry32(3), true);
  // Nobody calls act() here, so the shootout has to come to its end by itself.
  for (let step = 0; !duel.isOver && step < 9000; step++) duel.step(0.1);
  expect(['home', 'away']).toContain(duel.winner);
});

test('the pitch in the picture', () => {
  expect(projectPoint(0, 0)).toEqual({ x: 420, y: 241, scale: 0.92 });
});

test('from the title into a match, to its pause, and away without a trace', async () => {
  const { game, run, press, click, host, end } = openGame(Goalcrown98App);
  press('Enter', 'Enter');
  expect([game.screen, game.state]).toEqual(['match', 'play']);
  run(3);
  const { clock } = game.match!;
  expect(clock).toBeGreaterThan(2);
  host.isActive = false;
  run(2);
  // Two seconds pass while the window is not active, and the clock must not move with them.
  expect(game.match!.clock).toBeCloseTo(clock, 1);
  host.isActive = true;
  press('Escape');
  run(1);
  expect(game.match!.clock).toBeLessThan(clock + 0.2);
  click('В меню');
  click('Да');
  // Leaving is answered through promises; two turns of the queue let that finish before the screen
  // is looked at.
  await Promise.resolve();
  await Promise.resolve();
  expect(game.screen).toBe('menu');
  click('Пенальти');
  const first = game.standaloneShootout;
  press('Escape');
  click('В меню');
  click('Пенальти');
  // A shootout that was left half way is taken up again, not begun anew.
  expect(game.standaloneShootout).toBe(first);
  first!.phase = 'over';
  expect(game.renderStandaloneShootoutScreen()).not.toBe(first);
  end();
});

test('a day of the championship is played, kept, and there again the next evening', async () => {
  const first = openGame(Goalcrown98App);
  first.click('Чемпионат');
  first.click('Ехать на чемпионат');
  first.click('Играть: Россия – Мексика');
  first.run(0.5);
  // The score is set by hand and the match ended at once, so the tables can be checked without
  // playing ninety minutes.
  Object.assign(first.game.match!.score, { home: 2, away: 0 });
  first.game.match!.finishMatch();
  first.run(3);
  first.click('К таблицам');
  expect(first.root.textContent).toContain('Франция');
  first.end();
  // As it was written when there could be only one.
  const { data } = JSON.parse(localStorage.getItem('orvane_goalcrown98_save_auto')!);
  // With the new save gone, the championship can come back only by way of the old key.
  localStorage.removeItem('orvane_goalcrown98_save_auto');
  localStorage.setItem('orvane_goalcrown98_tournament', JSON.stringify(data));
  const { game, root, click, end } = openGame(Goalcrown98App);
  click('Продолжить чемпионат');
  expect(game.tournament).toMatchObject({ matchday: 1, stage: 'group' });
  expect(game.tournament!.standings.A!.find(({ teamId }) => teamId === 'RUS')).toMatchObject({ P: 1, Pts: 3, GF: 2 });
  // Another one leaves it in the list, and there the two change places.
  click('В меню');
  click('Новый чемпионат');
  click('Ехать на чемпионат');
  expect(game.tournament!.matchday).toBe(0);
  game.setupConfig.awayTeam = 'RUS';
  click('В меню');
  click('Новый чемпионат');
  click('Ехать на чемпионат');
  expect(game.setupConfig.awayTeam).toBe('FRA'); // Nobody kicks penalties against himself.
  // Opening the second entry puts the current cup in its place, so the two come by turns: matchday
  // 1, then 0.
  for (const matchday of [1, 0]) {
    click('В меню');
    click('Прежние чемпионаты');
    root.querySelector<HTMLElement>('.game-panel-slots > :nth-child(2)')!.click();
    await vi.waitFor(() => expect(game.tournament!.matchday).toBe(matchday));
  }
  end();
  // Otherwise the next test would find these championships and begin from another menu.
  localStorage.clear();
});

test('a match of the cup that is left in its penalties begins anew, and a full disk costs no cup', async () => {
  // Each write fails as it does when the quota is used up, until mockRestore below.
  const full = vi.spyOn(Storage.prototype, 'setItem').mockImplementation(() => {
    throw new DOMException('full', 'QuotaExceededError');
  });
  const { game, root, run, press, click, end } = openGame(Goalcrown98App);
  click('Чемпионат');
  click('Ехать на чемпионат');
  await Promise.resolve();
  expect(root.textContent).toContain('нет места');
  press('Enter');
  click('В меню');
  // Nothing could be stored, so this has to come from what the running game still holds.
  click('Продолжить чемпионат');
  full.mockRestore();
  click('Играть: Россия – Мексика');
  run(0.5);
  game.match!.shootout = new PenaltyShootout('RUS', 'MEX');
  game.match!.state = 'shootout';
  run(0.5);
  press('Escape');
  click('В меню');
  click('Да');
  await Promise.resolve();
  await Promise.resolve();
  click('Играть: Россия – Мексика');
  const { clock } = game.match!;
  run(1);
  // The clock stands still in a shootout, so its running shows that the match was begun afresh.
  expect(game.match!.clock).toBeGreaterThan(clock);
  end();
});

test('whoever has kicked is named until the next one comes', () => {
  const duel = new PenaltyShootout('RUS', 'FRA', mulberry32(3));
  const { kicker } = duel;
  duel.step(0.3);
  duel.act();
  // Steps until the condition holds, without a limit: the phase or turn that is waited for has to
  // come.
  const until = (isSo: () => boolean) => {
    while (!isSo()) duel.step(0.05);
  };
  until(() => duel.phase === 'told');
  expect(duel.kicker).toBe(kicker);
  until(() => duel.turn === 'away');
  until(() => duel.turn === 'home');
  expect(duel.kicker).not.toBe(kicker);
});
