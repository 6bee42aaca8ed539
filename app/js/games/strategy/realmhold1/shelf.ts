import { readStored, writeStored, writeText } from '#lib/stored.ts';
import { joinChronicles } from './rules/new-game.ts';
import { type Chronicle, World } from './rules/world.ts';

/** What the player saves himself; nothing else is ever written here. */
export const saveKey = 'orvane_realmhold1_save';
/** The war that goes on, as the game itself writes it down each evening and when the window closes. */
export const eveningKey = 'orvane_realmhold1_evening';
/** Small enough to find room when a whole war finds none. */
const chronicleKey = 'orvane_realmhold1_chronicle';

/** What a save by hand is answered with. */
export const savedText = 'Игра успешно сохранена (F5).';

export function readWar(key: string): World | null {
  try {
    const text = localStorage.getItem(key);
    return text ? World.deserialize(text) : null;
  } catch {
    return null;
  }
}

export function isKept(key: string): boolean {
  try {
    return localStorage.getItem(key) !== null;
  } catch {
    return false;
  }
}

export function keepWar(key: string, world: World): boolean {
  try {
    return writeText(key, world.serialize());
  } catch {
    return false;
  }
}

export const forgetEvening = (): void => localStorage.removeItem(eveningKey);

/** The war of a closed window moves to where the player saves himself. */
export function saveEvening(): boolean {
  const text = localStorage.getItem(eveningKey);
  if (text === null || !writeText(saveKey, text)) return false;
  forgetEvening();
  return true;
}

/** What was reached so far. Older games kept it in their wars only. */
export function readChronicle(): Chronicle {
  const own = readStored<Chronicle>(chronicleKey, { opened: 1, scores: {} }, (usual, stored) => {
    const { opened, scores, veteran } = Object(stored) as Partial<Chronicle>;
    return Number.isInteger(opened) && scores ? { opened: opened!, scores, veteran } : usual;
  });
  return [saveKey, eveningKey].reduce((all, key) => joinChronicles(all, readWar(key)?.chronicle), own);
}

export const keepChronicle = (chronicle: Chronicle): boolean => writeStored(chronicleKey, chronicle);
