/*
 * Adds up the seconds it is given and, about every two seconds, draws a sound that suits the
 * light, height, biome and hour around the player, then plays it 6 to 14 blocks away in a random
 * direction.
 */
import type { Game } from './rules/game.ts';
import type { Audio } from './sounds.ts';

/** What is heard from somewhere around, now and then. */
function whisper(game: Game): string | undefined {
  const { world, player } = game;
  const [x, y, z] = [Math.floor(player.x), Math.floor(player.eye), Math.floor(player.z)];
  const wish = Math.random();
  // Sky light below 4 counts as being under a roof, where nothing but a drip below height 26 can
  // be heard.
  if (world.getSky(x, y, z) < 4) return y < 26 && wish < 0.3 ? 'drip' : undefined;
  const biome = world.gen.biomeAt(x, z);
  if (biome === 'snow' || biome === 'mountain' || game.sleeping) return undefined;
  if (game.dayFactor() < 0.2) return wish < 0.34 ? 'cricket' : wish > 0.97 && biome !== 'desert' ? 'owl' : undefined;
  if (biome === 'desert') return undefined;
  return wish < (biome === 'forest' ? 0.3 : 0.14) ? 'bird' : undefined;
}

/** Birds, crickets, drops of water: every few seconds one listens whether somebody is there. */
export class Ambience {
  private since = 0;

  pass(seconds: number, game: Game, sound: Audio): void {
    this.since += seconds;
    if (this.since <= 2.5) return;
    // Starting between 0 and 1 keeps the pauses uneven.
    this.since = Math.random();
    const name = whisper(game);
    if (!name) return;
    const { x, eye, z } = game.player;
    const [angle, away] = [Math.random() * 2 * Math.PI, 6 + Math.random() * 8];
    sound.playAt(name, x + Math.cos(angle) * away, eye + 2, z + Math.sin(angle) * away, x, eye, z);
  }
}
