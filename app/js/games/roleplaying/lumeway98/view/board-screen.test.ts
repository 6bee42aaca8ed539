/*
 * Drives the UI through openGame to check that unfinished board games stay in ui.tables under
 * their table codes, and that imported saves do not overwrite present ones. Both tests start a
 * journey first and call end() last.
 */
import { expect, test } from 'vitest';
import { openGame } from '../../../../testing/driver.ts';
import { UI } from '../ui.ts';
import { importSaves } from './screens/transfer.ts';

test('games of «Рубеж» wait on their tables while one sits down at others, until the journey is left', () => {
  const { game: ui, end } = openGame(UI);
  ui.begin(5);
  const waiting = () => [...ui.tables].map(([code, { isPlaying }]) => [code, isPlaying]);
  ui.netJoinTable('', 'x');
  ui.tables.get('')!.begin('easy');
  const own = ui.tables.get('');
  ui.netJoinTable('M47K', 'x');
  ui.tables.get('M47K')!.begin('hard');
  ui.netJoinTable('', 'x');
  ui.netJoinTable('M47K', 'x');
  expect(waiting()).toEqual([
    ['', true],
    ['M47K', true],
  ]);
  // Identity matters here: coming back to a table in play must give the same hub, not a new one.
  expect(ui.tables.get('')).toBe(own);
  expect([ui.isPlaying, ui.mayClose()]).toEqual([true, false]);
  ui.showTitle();
  expect(waiting()).toEqual([]);
  end();
});

test('saves out of a file lie beside those that are here', async () => {
  localStorage.clear();
  const { game: ui, root, end } = openGame(UI);
  ui.begin(5);
  const journey = ui.journey!.record();
  const other = { ...structuredClone(journey), credits: 77 };
  expect(ui.saves.save(0, 'Здешняя', journey)).toBe(true);
  const slots = { 0: { name: 'Другая', data: other }, 3: { name: 'Та же', data: journey } };
  await importSaves(ui, new File([JSON.stringify({ format: 'Lumeway98-saves', slots })], 'saves.json'));
  // Slot 0 is taken, so the 77-credit journey lands in slot 1; the import from slot 3 equals slot
  // 0, and two numbered slots are filled in all.
  expect([0, 1].map((slot) => ui.saves.load(slot)?.credits)).toEqual([journey.credits, 77]);
  expect(ui.saves.list.filter(({ slot }) => typeof slot === 'number')).toHaveLength(2);
  expect(root.textContent).toContain('Перенесено сохранений: 2.');
  end();
});
