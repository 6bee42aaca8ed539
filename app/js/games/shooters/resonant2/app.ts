// A shooter in fourteen chapters: a grip that lifts and throws things, fires, towers, boats, a buggy, refrigerators.
import { addGame } from '#kits/games/desktop/add-game.ts';
import { icon } from './icon.ts';

/**
 * Hands the desktop one record that describes the game: its name, icon, window sizes, price, texts
 * and the way to load it. Nothing is registered until somebody calls this function, and the game's
 * own module stays unloaded even then. The texts come in pairs, Russian first and English second,
 * and a new one has to keep that order.
 */
export const register = () =>
  addGame({
    id: 'resonant2',
    title: 'Resonant 2',
    icon,
    size: [800, 600],
    smallest: [480, 360],
    // The import sits inside the function, so the game's code is fetched when `load` is called and
    // not when the entry is registered.
    load: async () => (await import('./game.ts')).Resonant2.UI,
    developer: 'Ostler',
    price: 39.95,
    genre: ['Боевик', 'Action'],
    about: [
      'Дорогие жители! Согласие рядом. Пожалуйста, оставайтесь на местах и ничего не поднимайте.\nНочной, это Ася. Не слушай её. Бери, что потяжелее: бочку, пилу, холодильник. Захват поднимет всё до ста килограммов и бросит куда глядишь. Четырнадцать глав до реактора. Я тебя веду. Только тихо.',
      "Dear residents! The Concord is with you. Please stay where you are and do not pick anything up.\nNights, it's Asya. Don't listen to her. Take something heavy: a barrel, a saw, a refrigerator. The grip lifts anything up to a hundred kilos and throws it where you look. Fourteen chapters to the reactor. I'll talk you through it. Just keep quiet.",
    ],
    shots: [
      ['Глава 3. Вода пошла. Держись за деревянное.', "Chapter 3. Water's coming. Hold on to something wooden."],
      ['Глава 7. По песку не ходи. Они слышат.', 'Chapter 7. Keep off the sand. They hear you.'],
      ['Глава 11. Третье окно. Там Лёнька.', "Chapter 11. The third window. That's Lyonya."],
      ['Глава 14. Ядро благодарит вас и просит перестать.', 'Chapter 14. The core thanks you and asks you to stop.'],
    ],
    sizeKB: 620_000,
  });
