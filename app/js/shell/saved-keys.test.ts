/*
 * Registers overlapping keys and prefixes for two components and checks that each stored key still
 * resolves to a single owner.
 */
import { expect, test } from 'vitest';
import { ownerOfDatabase, ownerOfKey, registerSavedKeys } from './saved-keys.ts';

test('every key has one owner', () => {
  registerSavedKeys('web', { title: ['Сеть', 'Web'], prefixes: ['site_'] });
  registerSavedKeys('game_chess', { title: ['Шахматы', 'Chess'], prefixes: ['site_chess_'], databases: ['chess'] });
  registerSavedKeys('game_chess', { title: ['Шахматы', 'Chess'], keys: ['site_'] });
  // 'site__unreadable_2' loses its ending and becomes 'site_', a whole key of game_chess.
  const owners = ['site_poll', 'site_chess_save', 'site_', 'site__unreadable_2', 'unknown'].map(ownerOfKey);
  expect(owners).toEqual(['web', 'game_chess', 'game_chess', 'game_chess', undefined]);
  expect(ownerOfDatabase('chess')).toBe('game_chess');
});
