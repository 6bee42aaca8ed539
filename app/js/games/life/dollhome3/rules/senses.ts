/*
 * Finds what a sim should react to at this moment. It looks at people within 7 tiles in the same
 * room, then at things of the lot, and returns the first match in a fixed order: ghost, smell,
 * crying, music made by somebody, stereo or cooking, kiss. Nothing is changed here; the caller
 * gets the text, the animation, the place to turn to and the minutes it lasts.
 */
import { OBJECTS } from '../tables/objects.ts';
import type { Game } from './game.ts';
import type { Sim } from './sim.ts';

/** What somebody does at once when he hears, smells or sees it. */
interface Reaction {
  name: string;
  anim: string;
  icon: string;
  x: number;
  y: number;
  minutes: number;
}

const plays = new Set(['play_guitar', 'play_piano', 'drums', 'sing']);

/** The strongest thing around him, if there is one. */
export function sense(game: Game, sim: Sim): Reaction | null {
  const { world } = game;
  const room = world.roomAt(Math.floor(sim.x), Math.floor(sim.y), sim.lv);
  const inRoom = (x: number, y: number) => world.roomAt(Math.floor(x), Math.floor(y), sim.lv) === room;
  const near = game.nearby.people(sim, 7).filter(({ x, y }) => inRoom(x, y));
  const at = (name: string, anim: string, icon: string, { x, y }: { x: number; y: number }, minutes = 3): Reaction => ({
    name,
    anim,
    icon,
    x,
    y,
    minutes,
  });
  const ghost = near.find((other) => other.ghost);
  if (ghost) return at('Ой', sim.has('brave') ? 'wave_a' : 'startle', 'm_ghost', ghost, 1.5);
  const smelly = near.find(
    (other) => other.needs.hygiene < -50 && Math.hypot(other.x - sim.x, other.y - sim.y) < 3 && !sim.has('slob'),
  );
  if (smelly) return at('Что это за запах', 'back_off', 'n_hygiene', smelly, 2);
  const sad = near.find((other) => other.crying || other.anim === 'cry');
  if (sad && !sim.has('evil')) return at('Кто-то плачет', 'gasp', 'm_sad', sad, 1.5);
  // Decides between dancing and covering the ears when somebody plays, and whether a stereo is
  // noticed at all.
  const isFond = !sim.has('grumpy') && !sim.has('cant_stand_art') && !sim.isToddler;
  const player = near.find(({ anim }) => plays.has(anim));
  if (player)
    return isFond
      ? at('Слушать соседа', player.skillLevel('music') > 2 ? 'dance_small' : 'clap', 'm_music', player, 5)
      : at('Это музыка?', 'cover_ears', 'm_music', player, 3);
  for (const ob of world.eachInLot(sim.lot)) {
    // Half a tile is added to ask for the room at the middle of the object's tile. The cheap tests
    // on level and distance come first.
    if (ob.lv !== sim.lv || Math.abs(ob.x - sim.x) > 7 || Math.abs(ob.y - sim.y) > 7 || !inRoom(ob.x + 0.5, ob.y + 0.5))
      continue;
    if (OBJECTS[ob.t]!.stereo && (ob.st.on || ob.st.play) && isFond)
      return at('Ноги сами', sim.has('party_animal') ? 'dance_wild' : 'dance_small', 'm_music', ob, 6);
    // Stereo and cooking share one loop, so the first fitting object of the lot wins, whichever of
    // the two it is. Somebody whose hunger stands at 50 or more does not notice the smell.
    if (ob.st.cooking && sim.needs.hunger < 50) return at('Чем пахнет', 'smell_air', 'm_food', ob, 2);
  }
  const couple = near.find(({ anim }) => anim === 'kiss');
  return couple ? at('Не смотреть', sim.isKid ? 'cover_ears' : 'peek_look', 'm_lips', couple, 2) : null;
}
