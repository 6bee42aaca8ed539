import type { Game } from './rules/game.ts';

/** What is heard from somewhere around, now and then. */
export function whisper(game: Game): string | undefined {
  const { world, player } = game;
  const [x, y, z] = [Math.floor(player.x), Math.floor(player.eye), Math.floor(player.z)];
  const wish = Math.random();
  if (world.getSky(x, y, z) < 4) return y < 26 && wish < 0.3 ? 'drip' : undefined;
  const biome = world.gen.biomeAt(x, z);
  if (biome === 'snow' || biome === 'mountain' || game.sleeping) return undefined;
  if (game.dayFactor() < 0.2) return wish < 0.34 ? 'cricket' : wish > 0.97 && biome !== 'desert' ? 'owl' : undefined;
  if (biome === 'desert') return undefined;
  return wish < (biome === 'forest' ? 0.3 : 0.14) ? 'bird' : undefined;
}
