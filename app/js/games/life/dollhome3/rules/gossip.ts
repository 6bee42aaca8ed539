/*
 * Turns the recent memories of people outside the active household into gossip. passOn gathers
 * rumours, leaves out what was told lately, draws one by its interest and sends the worded line to
 * game.notify. game.told remembers subject, kind and line of each telling, and it alone prevents
 * repeats.
 */
import { bySex } from '#lib/by-sex.ts';
import { weighted } from '#lib/random.ts';
import { GOSSIP } from '../tables/gossip.ts';
import { SOCIALS } from '../tables/socials.ts';
import { HOUR } from './core.ts';
import type { Game } from './game.ts';
import { takenElsewhere } from './people.ts';
import type { Memory, Sim } from './sim.ts';

interface Rumour {
  kind: string;
  about: Sim;
  other: Sim | undefined;
}

/** As what somebody's deed is passed on; most of what people do interests nobody. */
function kindOf(game: Game, sim: Sim, memory: Memory, other: Sim | undefined): string | undefined {
  const { k } = memory;
  if (k === 'do') return String(memory.what);
  if (k === 'career') return String(memory.event);
  if (k === 'rel') return memory.state === 'good_friend' ? 'friend' : String(memory.state);
  if (k === 'cook') return Number(memory.q) >= 4 ? k : undefined;
  if (k === 'fish') return memory.big ? k : undefined;
  if (k !== 'social') return k;
  const social = SOCIALS[String(memory.what)];
  if (!social || !other) return undefined;
  // Mean deeds are settled first, so romance is considered only for the rest; between a married
  // pair it is no news.
  if (social.mean) return 'quarrel';
  if (!social.romance || game.bonds.peek(sim, other)?.flags.married) return undefined;
  if (memory.ok === false) return 'jilted';
  return takenElsewhere(game, sim, other) || takenElsewhere(game, other, sim) ? 'affair' : 'romance';
}

/** All that was seen since the morning, of people who live elsewhere. */
function rumours(game: Game): Rumour[] {
  const found: Rumour[] = [];
  for (const about of game.dollhome.values()) {
    if (about.dead || about.svc || game.isActive(about)) continue;
    for (const memory of about.memory) {
      if (memory.t < game.t - 10 * HOUR) continue;
      // A memory that names nobody looks up NaN, which finds no one, and other stays undefined.
      const other = game.dollhome.get(Number(memory.who));
      if (other && game.isActive(other)) continue; // Those know it best themselves.
      const kind = kindOf(game, about, memory, other);
      const isFamily = kind === 'friend' && other?.hh === about.hh;
      // GOSSIP is tested for its own keys only, which the later lookups marked with ! rely on.
      if (kind && !isFamily && Object.hasOwn(GOSSIP, kind)) found.push({ kind, about, other });
    }
  }
  return found;
}

/**
 * Square brackets choose by the sex of about, angle brackets by that of other, or of about if
 * there is no other.
 */
export const wordGossip = (line: string, about: Sim, other: Sim | undefined): string =>
  line
    .replaceAll('{a}', about.name)
    .replaceAll('{b}', other?.name ?? 'кто-то')
    .replace(/\[([^|\]]*)\|([^\]]*)\]/g, (_, his: string, hers: string) => bySex(about, his, hers))
    .replace(/<([^|>]*)\|([^>]*)>/g, (_, his: string, hers: string) => bySex(other ?? about, his, hers));

/** Somebody was only watering flowers, and tells what has really happened. */
export function passOn(game: Game): void {
  const { told } = game;
  // The smaller id stands for the pair: a romance between 7 and 3 is romance:3 whoever remembers
  // it.
  const wayOf = ({ kind, about, other }: Rumour) => `${kind}:${Math.min(about.id, other?.id ?? about.id)}`;
  // Each telling adds three entries, so the last 24 keep a kind from returning within eight
  // tellings.
  const fresh = rumours(game).filter(
    (rumour) => !told.includes(wayOf(rumour)) && !told.slice(-24).includes(rumour.kind),
  );
  // The power widens the gap: interest 4 weighs 8 against 1 for interest 1.
  const chosen = weighted(game.luck, fresh, ({ kind }) => GOSSIP[kind]!.interest ** 1.5);
  if (!chosen) return;
  const { lines } = GOSSIP[chosen.kind]!;
  // Once every line has been used, the length of told picks one again.
  const line = lines.find((one) => !told.includes(one)) ?? lines[told.length % lines.length]!;
  told.push(wayOf(chosen), chosen.kind, line);
  // Drops the ten oldest tellings, which may then be told again.
  if (told.length > 150) told.splice(0, 30);
  game.notify(wordGossip(line, chosen.about, chosen.other), {
    sim: chosen.about,
    icon: 'm_ear',
    force: true,
    kind: 'gossip',
  });
}
