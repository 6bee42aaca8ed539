/*
 * Runs the game without a screen and prints what it finds to the console. `measureArenas` times
 * the ways and the light of each arena and, when given minutes, lets bots fight there while
 * `watch` counts frags, untaken items and places where somebody stood still. `playTiers` plays the
 * matches of the tiers with a bot in the local player's place. Both step the game by calling
 * `tick` in a loop, as fast as the machine allows, and empty `events` themselves after every step.
 */
import { ARENAS, buildWorld } from './arenas/arenas.ts';
import { BotAI } from './minds/brain.ts';
import { Nav } from './minds/nav.ts';
import { Game } from './rules/game.ts';
import { hasWon } from './rules/score.ts';
import { botKeys } from './texts/cast.ts';
import { TIERS } from './texts/tiers.ts';
import { Baker } from './view/light.ts';

const round = (pos: readonly number[]) => pos.map(Math.round).join(',');

/** How long each arena takes to build, and what eight bots make of it. */
export function measureArenas(minutes: number, only?: string): void {
  // Sums only the ways and the light; the time `buildWorld` takes is not in it.
  let total = 0;
  for (const { map } of ARENAS) {
    if (only && only !== map) continue;
    const world = buildWorld(map);
    const nav = new Nav(world);
    const { ms, rays } = new Baker(world).run();
    total += nav.buildMs + ms;
    console.log(
      `${map}: ways ${Math.round(nav.buildMs)} ms (${nav.nodes.length} places), light ${Math.round(ms)} ms (${rays} rays)`,
    );
    // The fixed seed keeps runs comparable, and the skills go round from 1 to 5, so eight bots get
    // 1, 2, 3, 4, 5, 1, 2, 3.
    if (minutes > 0)
      watch(
        new Game({
          world,
          nav,
          seed: 5,
          timelimit: 0,
          fraglimit: 0,
          bots: botKeys.slice(0, 8).map((bot, at) => ({ bot, skill: 1 + (at % 5) })),
        }),
        minutes,
      );
  }
  console.log(`all together: ${Math.round(total)} ms`);
}

function watch(game: Game, minutes: number): void {
  const kills: Record<string, number> = {};
  const stuck: string[] = [];
  const rest = game.players.map((player) => ({ player, pos: player.ps.origin, since: 0 }));
  // A minute is 3600 steps, sixty to the second, so 10 minutes make 36000 ticks.
  for (let tick = 0; tick < minutes * 3600; tick++) {
    game.tick();
    for (const event of game.events) {
      if (event.t !== 'frag') continue;
      const name = event.attacker ? event.mod : `own ${event.mod}`;
      kills[name] = (kills[name] ?? 0) + 1;
    }
    // Without this the next step would count the same frags again.
    game.events = [];
    for (const one of rest) {
      const { origin } = one.player.ps;
      const moved = Math.hypot(...origin.map((part, axis) => part - one.pos[axis]!));
      if (!one.player.alive || moved > 40) Object.assign(one, { pos: origin, since: game.time });
      else if (game.time - one.since > 5) {
        stuck.push(`${one.player.name} at ${round(origin)}`);
        // Starting the clock anew reports a long stand once per five seconds or so: twelve seconds
        // in one place give two entries.
        one.since = game.time;
      }
    }
  }
  console.log('  frags:', JSON.stringify(kills));
  console.log('  score:', game.players.map(({ name, score, deaths }) => `${name} ${score}/${deaths}`).join(', '));
  const untaken = game.items.filter(({ taken }) => taken === 0).map(({ key, pos }) => `${key} at ${round(pos)}`);
  if (untaken.length > 0) console.log('  never taken:', untaken.join('; '));
  if (stuck.length > 0) console.log('  stood for five seconds:', stuck.slice(0, 12).join('; '));
}

/** A player who thinks like a good bot, on the middle difficulty. */
export function playTiers(skill = 5): void {
  for (const [tier, { matches }] of TIERS.entries())
    for (const [at, match] of matches.entries()) {
      const world = buildWorld(match.map);
      const nav = new Nav(world);
      // In a team match the bots alternate from blue, so three of them are blue, red, blue and
      // make two against two with the red player.
      const team = match.gametype === 'team' ? 'red' : undefined;
      let tries = 0;
      for (let isWon = false; !isWon && tries < 8; ) {
        tries++;
        const bots = match.bots.map(
          (bot, place) => ({ bot, skill: match.skill, team: team && (place % 2 ? 'red' : 'blue') }) as const,
        );
        const game = new Game({
          ...match,
          bots,
          world,
          nav,
          timelimit: 15,
          seed: tries * 97,
          player: { name: 'Scripted', model: 'vixtra', team },
        });
        const me = game.local!;
        const mind = new BotAI(game, me, 'vixtra', skill);
        me.ai = mind;
        while (game.state === 'play') {
          game.tick();
          game.events = [];
        }
        isWon = hasWon(game, me);
        // Seconds become minutes with one decimal: 754 / 6 rounds to 126, printed as 12.6.
        console.log(
          `${tier + 1}.${at + 1} ${match.map}: ${isWon ? 'won' : 'lost'} ${me.score} in ${Math.round(game.time / 6) / 10} min; ${game.players
            .filter((one) => one !== me)
            .map(({ name, score }) => `${name} ${score}`)
            .join(', ')}`,
        );
      }
    }
}
