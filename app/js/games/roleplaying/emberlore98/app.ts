import { addGame } from '#kits/games/desktop/add-game.ts';
import { registerSavedKeys } from '#shell/saved-keys.ts';
import { icon } from './icon.ts';

/** The game's tables and rules without its window, installed or not. */
const engine = async () => (await import('./game.ts')).Emberlore98;

export function register(): void {
  addGame({
    id: 'emberlore98',
    title: 'Emberlore: Origins 98',
    icon,
    size: [1000, 660],
    smallest: [640, 460],
    load: async () => (await import('./game.ts')).UI,
    developer: 'Thornquill',
    price: 24.95,
    genre: ['Ролевая игра', 'Role-playing game'],
    cdDemo: true,
    about: ['…', '…'],
    shots: [],
    sizeKB: 58_200,
  });
  registerSavedKeys('game_emberlore98', {
    title: ['Emberlore 98', 'Emberlore 98'],
    keys: ['emberlore98_profile', 'emberlore98_settings'],
    prefixes: ['emberlore98_save_'],
  });
  Object.assign((window as unknown as { appEmberlore98: object }).appEmberlore98, { engine });
}
