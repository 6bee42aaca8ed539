// A role-playing game on an express: fights in turns, people with abilities and cones, halls, a board game.
import { addGame } from '#kits/games/desktop/add-game.ts';
import type { LumewayNeighbour } from '#shell/neighbours/lumeway98.ts';
import { registerSavedKeys } from '#shell/saved-keys.ts';
import type { WindowRecord } from '#shell/windows.ts';
import { icon } from './icon.ts';

export function register(): void {
  addGame({
    id: 'lumeway98',
    title: 'Stellane: Lumeway 98',
    icon,
    size: [640, 480],
    load: async () => (await import('./game.ts')).WindowGame,
    developer: 'Corvanth',
    price: 0,
    genre: ['Ролевая игра', 'Role-playing game'],
    about: [
      'Я ведь мужа не любила. Чай будете? А ваш чемодан только что вышел, я думала, он сам.\nЭкспресс, попутчики без имён и бои, в которых важнее, чья очередь и кто чего боится. Можно просто поговорить. Иногда помогает. Текст игры на русском.',
      'I never loved my husband, you know. Tea? And your suitcase has just got off, I thought it was allowed to.\nAn express, strangers without names, and fights in which it matters whose turn it is and who is afraid of what. One may also just talk. Sometimes it helps. The game speaks Russian.',
    ],
    shots: [
      ['Бой на станции «Vessmark»', 'A fight at the station «Vessmark»'],
      ['Административный район Whitmarrow', 'The administrative district of Whitmarrow'],
      ['Вагон 7, четыре утра', 'Coach 7, four in the morning'],
      ['Дворец: гардероб до шести', 'The palace: cloakroom until six'],
      ['Чай для отряда', 'Tea for the crew'],
      ['Рубеж: кто с кем сядет', 'Frontier: who sits beside whom'],
    ],
    setupExe: 'Lumeway98_Setup.exe',
    folder: 'Lumeway98',
    sizeKB: 3174,
  });
  // Older releases and other machines kept saves under this name, and the backup looks for them there.
  registerSavedKeys('game_lumeway98', {
    title: ['Stellane: Lumeway 98', 'Stellane: Lumeway 98'],
    prefixes: ['lumeway98.save.'],
  });

  const neighbour: LumewayNeighbour = window.appLumeway98!;
  const openWindow = neighbour.open as () => WindowRecord;
  /** Whoever opens it from outside wants to do something in it: the answer comes when the interface stands. */
  neighbour.open = () =>
    new Promise((done) => {
      const opened = openWindow();
      if (neighbour.ui) done(opened);
      window.addEventListener('lumeway98-ready', () => done(opened), { once: true, signal: opened.life.signal });
      opened.life.onEnd(() => done(undefined));
    });
  neighbour.engine = async () => {
    await import('./engine.ts');
    return window.Lumeway98!;
  };
}
