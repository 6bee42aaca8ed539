import { expect, test } from 'vitest';
import { mulberry32 } from '#lib/random.ts';
import { openGame } from '../../../testing/driver.ts';
import { chaseAndShoot } from './bots.ts';
import { Game } from './game.ts';
import { Match } from './rules/match.ts';
import { shouts } from './rules/shouts.ts';

const playing = () => {
  const match = new Match('normal', mulberry32(4));
  match.phase = 'play';
  for (const player of match.players) player.cooldown = 0;
  return match;
};

test('both line-ups mirror each other about the middle', () => {
  const { players, puck } = new Match();
  for (const [index, { x, y, goalie }] of players.slice(0, 4).entries())
    expect(players[index + 4]).toMatchObject({ x: 900 - x, y, goalie });
  expect(puck).toMatchObject({ x: 450, y: 270, owner: undefined });
});

test('a pass goes to the nearer skater, never to the goalkeeper', () => {
  const match = playing();
  match.puck.owner = 0;
  Object.assign(match.players[0]!, { x: 100, y: 270 });
  Object.assign(match.players[1]!, { x: 300, y: 270 });
  Object.assign(match.players[2]!, { x: 100, y: 470 });
  match.action(true);
  expect(match).toMatchObject({ selected: 1, event: 'pass', puck: { x: 120, vx: 370, lock: 0.16, owner: undefined } });
});

test('who checks nobody still waits 0.7 s', () => {
  const match = playing();
  match.action();
  expect([match.event, match.players[0]!.cooldown]).toEqual(['check', 0.7]);
  match.event = '';
  match.action();
  expect(match.event).toBe('');
});

test('a check takes the puck, but nothing from the goalkeeper', () => {
  const match = playing();
  match.puck.owner = 4;
  for (const index of [4, 7]) Object.assign(match.players[index]!, { x: 440, y: 270 });
  match.action();
  expect([match.puck.owner, match.selected, match.players[4]!.stun, match.players[7]!.stun]).toEqual([0, 0, 0.65, 0]);
  match.phase = 'goal';
  match.action();
  expect(match.puck.owner).toBe(0);
});

test('matches on each level end, alike from the same seed, and the levels differ', () => {
  const goals = (level: string, seed: number) => {
    const match = new Match(level, mulberry32(seed));
    for (let step = 0; match.phase !== 'final' && step < 60 * 600; step++) chaseAndShoot(match, 1 / 60);
    expect(match.phase).toBe('final');
    return match.score;
  };
  expect(goals('normal', 3)).toEqual(goals('normal', 3));
  const lead = (level: string) =>
    [1, 2, 3, 4].reduce((sum, seed) => sum + goals(level, seed)[0] - goals(level, seed)[1], 0);
  expect(lead('easy')).toBeGreaterThan(lead('hard'));
});

test('nobody on the bench says more than four words', () => {
  const long = Object.values(shouts)
    .flat()
    .filter((text) => text.split(/[\s-]+/).length > 4);
  expect(long).toEqual([]);
});

test('from the title onto the ice, a pause, and away without a trace', () => {
  const { game, run, press, host, end } = openGame(Game);
  press('Enter');
  expect([game.started, game.state]).toEqual([true, 'play']);
  run(3);
  const { clock } = game.match;
  expect(clock).toBeLessThan(119);
  host.isActive = false;
  run(2);
  expect(game.match.clock).toBeCloseTo(clock, 1);
  host.isActive = true;
  game.action('pause');
  expect(game.paused).toBe(true);
  game.action('pause');
  expect(game.paused).toBe(false);
  game.match.phase = 'final';
  game.action('pause');
  game.action('pause');
  expect(game.paused).toBe(true);
  game.action('sound');
  expect(game.panel.textContent).toContain('Звук: выкл.');
  end();
});

test('the title offers last time’s rival first, and a pause there stops nobody', () => {
  const first = openGame(Game);
  first.game.action('pause');
  expect(first.game.paused).toBe(false);
  first.click('Секция: «Термос»Держат места. Отдают пас. Здороваются.');
  expect(first.game.state).toBe('play');
  first.end();
  const { game, press, end } = openGame(Game);
  press('Enter');
  expect(game.match.difficulty).toBe('normal');
  end();
});

test('the end is told even when a slow frame has stepped past it', () => {
  const { game, root, run, press, end } = openGame(Game);
  press('Enter');
  Object.assign(game.match, { phase: 'final', since: 0.05 });
  run(0.1);
  expect(root.textContent).toContain('Ещё раз');
  game.action('pause');
  game.resume();
  expect(root.textContent).toContain('Ещё раз');
  end();
});
