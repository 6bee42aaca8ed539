import type { Line } from '#kits/games/bubbles.ts';
import type { Point, Script } from '../kit/records.ts';
import type { Game } from '../kit/stage/game.ts';
import { sayAll } from '../kit/stage/lines.ts';
import { gridOf, snap } from '../kit/stage/walking.ts';

// The street stands there twice; whoever puts on the goggles is in the other one.

/** Each real room, and its copy 2.0. */
export const PAIR: Readonly<Record<string, string>> = {
  office: 'office2',
  street: 'street2',
  vottle: 'vottle2',
  quenna: 'quenna2',
};
export const REAL: Readonly<Record<string, string>> = Object.fromEntries(
  Object.entries(PAIR).map(([real, copy]) => [copy, real]),
);

/** What exists only here, or only there. Everything else goes along. */
export const RITEMS: readonly string[] = ['gun', 'glove', 'binoc', 'roach'];
export const VITEMS: readonly string[] = ['slime', 'coin'];

const listOf = (value: unknown): string[] => (Array.isArray(value) ? (value as string[]) : []);

/** Exchanges what is in the pockets, and notes where one is. */
export function setWorld(g: Game, vr: boolean): void {
  const [hidden, back] = vr ? [RITEMS, listOf(g.flags.vstash)] : [VITEMS, listOf(g.flags.rstash)];
  const out = g.inv.filter((id) => hidden.includes(id));
  const kept = g.inv.filter((id) => !hidden.includes(id));
  g.inv = [...kept, ...back.filter((id) => !kept.includes(id))];
  Object.assign(g.flags, { vr, rstash: vr ? out : [], vstash: vr ? [] : out });
  g.held = null;
}

const twinOf = ({ flags, roomId }: Game): string | undefined => (flags.vr ? REAL : PAIR)[roomId];

/** Puts the goggles on, or takes them off, on the spot. */
export function* toggle(g: Game): Script {
  const twin = twinOf(g);
  if (!twin) {
    yield g.say('drovik', 'Сниму очки здесь, окажусь на крыше настоящего дома. Там нет лестницы. И козырька.');
    return;
  }
  const { x, y, dir } = g.hero;
  const [nearX, nearY] = snap(gridOf(g.ep.ROOMS[twin]!, g.look), x, y); // There may be a wall in the other one.
  g.sfx('flip');
  g.fx.flash = 0.8;
  yield g.fadeOut(5);
  setWorld(g, !g.flags.vr);
  yield* g.goRoom(twin, { x: nearX, y: nearY, dir }, { fade: 5, from: 'goggles' });
}

// ── What the settings make of the detective ──

type Body = 'small' | 'flat' | 'light' | 'usual';

export function body({ flags }: Game): Body {
  if (flags.bugOn === 'tessick') return 'light';
  return flags.bugOn === 'brommet' ? (flags.size === 'flat' ? 'flat' : 'small') : 'usual';
}

const costumes = { small: 'drovikSmall', flat: 'drovikFlat', light: 'drovikLight', usual: 'drovik' } as const;

export function applyBody(g: Game): void {
  g.hero.costume = g.flags.vr ? costumes[body(g)] : 'drovik';
}

// ── Whoever is everywhere ──

/** Where the Internet has a screen of its own; everywhere else it comes in person. */
export const netScreen: Readonly<Record<string, Point>> = { office: [190, 58], skewbar: [160, 46], quenna: [197, 72] };

/** The Internet says something. A caller may give it a mood; a cold is stronger than any. */
export function net(g: Game, text: string, mood = ''): Line {
  const screen = netScreen[g.roomId];
  if (screen) return g.say(null, text, { key: 'internet', x: screen[0], y: screen[1], color: g.colorOf('internet') });
  const internet = g.actor('internet');
  if (g.roomId !== 'site') g.place('internet', g.roomId, Math.round(g.camX) + 160, 84, 's');
  Object.assign(internet, { visible: true, v: mood || (g.flags.infected ? 'sick' : '') });
  return g.say('internet', text);
}

const prefix = 'internet: ';

/** A talk, line by line, in which the Internet is heard from the nearest screen or comes itself. */
export const online = (parts: TemplateStringsArray, ...values: unknown[]) => {
  const said = String.raw({ raw: parts }, ...values)
    .split('\n')
    .map((line) => line.trim())
    .filter(Boolean);
  return function* (g: Game): Script {
    for (const line of said)
      if (line.startsWith(prefix)) yield net(g, line.slice(prefix.length));
      else yield* sayAll(g, [line]);
  };
};
