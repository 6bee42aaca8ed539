import { apart } from '../core.ts';
import { view } from '../flesh/blade.ts';
import { SPECIES } from '../tables/beasts.ts';
import type { Beast, GameEvent, Place, State } from '../types.ts';

/** The beast that somebody looks at, or a little above. */
export function aimedBeast({ beasts, player }: State, reach: number): Beast | undefined {
  const { eye } = player.fight.aim;
  const { fwd } = view(player.fight);
  let [best, least]: [Beast | undefined, number] = [undefined, Number.POSITIVE_INFINITY];
  for (const beast of beasts) {
    if (beast.fight.down || beast.hitch || apart(beast.mv.pos, eye) > reach) continue;
    const to = middle(beast).map((value, axis) => value - eye[axis]!) as Place;
    const along = to[0] * fwd[0] + to[1] * fwd[1] + to[2] * fwd[2];
    const off = Math.sqrt(Math.max(0, to[0] ** 2 + to[1] ** 2 + to[2] ** 2 - along * along));
    const share = off / Math.max(1, along);
    if (along > 0 && off < Math.max(0.5, 0.06 * along) && share < least) [best, least] = [beast, share];
  }
  return best;
}
const middle = ({ mv, beast }: Beast): Place => [mv.pos[0], mv.pos[1] + SPECIES[beast]!.body.high * 0.7, mv.pos[2]];

interface Flight {
  missile: number;
  beast: number;
  /** Where it was when it came closest, from the beast: to the right, up and on. */
  off: Place;
  /** How many metres it fell then on each metre of its way. */
  slope: number;
  least: number;
}

/** Tells whoever has missed a beast by how much: nobody sees a bolt in the grass. */
export class Marksman {
  private flight: Flight | undefined;

  /** The player has just shot. */
  looses(S: State): void {
    const beast = aimedBeast(S, 70);
    const missile = S.missiles.at(-1);
    this.flight = beast &&
      missile && { missile: missile.id, beast: beast.id, off: [0, 0, 0], slope: 0, least: Infinity };
  }

  /** What there is to say now; mostly nothing. */
  follow(S: State, events: readonly GameEvent[]): string {
    const { flight } = this;
    if (!flight) return '';
    const beast = S.beasts.find(({ id }) => id === flight.beast);
    const missile = S.missiles.find(({ id }) => id === flight.missile);
    if (!beast || events.some(({ kind, who, told }) => kind === 'hitBeast' && who === 0 && !told)) {
      this.flight = undefined;
      return '';
    }
    if (missile) {
      const from = middle(beast);
      const [dx, dy, dz] = missile.pos.map((value, axis) => value - from[axis]!) as Place;
      const least = Math.hypot(dx, dy, dz);
      if (least >= flight.least) return '';
      const flat = Math.hypot(missile.vel[0], missile.vel[2]) || 1;
      const [fx, fz] = [missile.vel[0] / flat, missile.vel[2] / flat];
      Object.assign(flight, { least, slope: -missile.vel[1] / flat, off: [dz * fx - dx * fz, dy, dx * fx + dz * fz] });
      return '';
    }
    this.flight = undefined;
    return miss(flight, beast);
  }
}

/** A height by what everybody carries along. */
export const byArm = (metres: number): string =>
  metres < 0.3 ? 'на ладонь' : metres < 0.75 ? 'на локоть' : metres < 1.5 ? 'на руку' : 'на рост';

export function miss(
  { off: [right, up, on], slope }: Pick<Flight, 'off' | 'slope'>,
  { beast, brain }: Pick<Beast, 'beast' | 'brain'>,
): string {
  if (on < -1) return `Недолёт: ${SPECIES[beast]!.name.toLowerCase()} дальше. Держать выше ${byArm(-on * slope - up)}`;
  if (Math.abs(right) > Math.abs(up))
    return `Мимо, ${right > 0 ? 'правее' : 'левее'}${brain.state === 'flee' ? ': он бежит' : ''}`;
  return up > 0 ? `Мимо, поверх ушей: держать ниже ${byArm(up)}` : `Мимо, под лапы: держать выше ${byArm(-up)}`;
}
