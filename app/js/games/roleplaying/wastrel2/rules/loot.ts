/*
 * Hands the contents of a container to the character, telling of each entry in the log and over
 * the tile, and pays experience once for the whole container.
 */
import type { WastrelAudio } from '../audio.ts';
import type { WastrelCharacter } from './character.ts';
import { type Log, stage } from './stage.ts';
import type { Container } from './temple.ts';
import { say } from './words.ts';

const experience = 15;

/** Searches a container: everything in it changes hands once. */
export function loot(container: Container, char: WastrelCharacter, audio: WastrelAudio, log: Log): void {
  if (container.looted) {
    log(say`${container.name} пуст.`);
    return;
  }
  // Set before the handing out, so a second call ends at the check above.
  container.looted = true;
  audio.playUI('open');
  for (const { id, name, count = 1 } of container.items) {
    char.addItem(id, count);
    log(say`Вы обыскали ${container.name} и нашли: ${name} (${count} шт.)!`);
    stage.wastrelEngine?.addFloatingText(`+${say(name)}`, container.x, container.y, '#ffff44');
  }
  char.addXp(experience, log);
}
