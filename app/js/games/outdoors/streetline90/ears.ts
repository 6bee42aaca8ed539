/*
 * Turns events and the state of the world into sounds placed relative to the player. listen()
 * empties the queues of the world and the game, so an entry is heard once, and it works out the
 * shaking of the picture on the way. listenAround() goes by how things stand now: it sets the
 * loops, times telephones and footsteps, and ends with a chance noise from the neighbourhood.
 */
import type { Audio } from './audio.ts';
import { clamp, dist } from './rules/core.ts';
import type { Game } from './rules/game.ts';
import type { World } from './rules/world.ts';
import { heardByDay, heardByNight, heardNear } from './surroundings.ts';

/** Behind a windscreen one hears less. */
const isIndoors = (world: World): boolean => world.player.car !== null;

const hornOf = (mid: string): string => {
  if (['klop', 'komar', 'laska', 'pirozhok'].includes(mid)) return 'hornSmall';
  if (['slon', 'samosval', 'avtobus', 'potop', 'moloko', 'poliv', 'dovod', 'kulak'].includes(mid)) return 'hornBig';
  if (mid === 'lebed') return 'quack';
  return mid === 'militia' || mid === 'bobik' ? 'hornMilitia' : 'horn';
};

/** What one hears of the city: deeds, telephones, sirens, steps, and what somebody does behind a fence. */
export class Ears {
  private readonly audio: Audio;
  private rings = 0;
  private overheard = 0;
  private stepT = 0;

  constructor(audio: Audio) {
    this.audio = audio;
  }

  /** The clock of a new world begins at nothing. */
  begin(): void {
    // Both are moments on the world's clock. Left from a longer game, they would keep steps and
    // street noises silent until the new clock had caught up.
    this.overheard = this.stepT = 0;
  }

  /** What the world and the rules have made to be heard. Answers how much the picture shakes. */
  listen(game: Game): number {
    let shake = 0;
    const { world } = game;
    const { px, py } = world;
    for (const { kind, x, y, extra = {} } of world.heard.splice(0)) {
      const [dx, dy] = [x - px, y - py];
      if (kind === 'weapon') this.audio.at(String(extra.sound), dx, dy, 0.7);
      else if (kind === 'horn') this.audio.at(hornOf(String(extra.mid)), dx, dy);
      else if (kind === 'crash') this.audio.at('crash', dx, dy, clamp(Number(extra.impact) / 320, 0.12, 0.9));
      else this.audio.at(kind, dx, dy, 0.9);
      // The strongest shock wins; they do not add up. A boom gives 26 on the spot and 13 at a
      // distance of 300.
      if (kind === 'boom' || kind === 'cannon') shake = Math.max(shake, 26 / (1 + Math.hypot(dx, dy) / 300));
      if (kind === 'crash' && Math.hypot(dx, dy) < 40) shake = Math.max(shake, Number(extra.impact) / 30);
    }
    for (const sound of game.sounds.splice(0)) this.audio.sfx(sound);
    return shake;
  }

  listenAround(game: Game, { rain, dusk }: { rain: number; dusk: number }): void {
    const { world, city } = game;
    // Counts calls, not seconds, and also runs down while nothing rings, so a new telephone is
    // usually heard at once.
    this.rings -= 1;
    const [phone] = world.ringing;
    if (phone && this.rings <= 0) {
      this.rings = 150;
      for (const id of world.ringing)
        this.audio.at('ringing', city.places[id]!.x - world.px, city.places[id]!.y - world.py, 0.7);
    }
    // Takes the first siren within 900, not the nearest. At 300 away its loudness is half of 0.16.
    const siren = world.cars.find((car) => car.siren && dist(car.x, car.y, world.px, world.py) < 900);
    this.audio.card.loop('siren', siren ? 0.16 / (1 + dist(siren.x, siren.y, world.px, world.py) / 300) : 0);
    this.audio.card.loop('rain', rain * 0.3);
    this.audio.card.loop('city', world.player.car ? 0.02 : 0.06);
    const { player } = world;
    const isWalking = !player.car && !player.tram && Math.hypot(player.vx, player.vy) > 30;
    if (isWalking && world.time > this.stepT) {
      // One step for every 34 units walked: at a speed of 68 that is two a second.
      this.stepT = world.time + 34 / Math.hypot(player.vx, player.vy);
      this.audio.sfx('step', 0.16);
    }
    this.overhear(game, dusk);
  }

  /** Somebody beats a carpet, somebody's elephant has an opinion. */
  private overhear(game: Game, dusk: number): void {
    const { world, city } = game;
    if (world.time < this.overheard) return;
    this.overheard = world.time + 5 + Math.random() * 9;
    const { px, py } = world;
    // The area's box is widened by 500 on each side, so its noises carry a little beyond it.
    const area = city.areas.find(
      ({ bb }) => px > bb[0] - 500 && px < bb[2] + 500 && py > bb[1] - 500 && py < bb[3] + 500,
    );
    const isAtPond = px > 7100 && px < 10_300 && py > 1900 && py < 7700;
    const usual = dusk > 0.5 ? heardByNight : heardByDay;
    const near = isAtPond ? heardNear.pond : area && heardNear[area.name];
    // Seven times in ten the place has its say, otherwise the usual noises of the hour do.
    const list = near && Math.random() < 0.7 ? near : usual;
    const name = list[Math.floor(Math.random() * list.length)]!;
    this.audio.at(name, (Math.random() - 0.5) * 900, 300, isIndoors(world) ? 0.16 : 0.34);
  }
}
