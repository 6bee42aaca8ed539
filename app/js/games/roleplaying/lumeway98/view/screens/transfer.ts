/*
 * Carries saves between localStorage and a JSON file, behind a small panel with one action for
 * each direction. Export nests the stored records under their slot names, and import judges each
 * record separately and writes it only to a free slot. Both directions depend on the same format
 * marker, and import ends in a message whatever the file held.
 */
import type { Slot } from '#kits/games/saves.ts';
import { namedSlots } from '#kits/games/spared.ts';
import { isRecord } from '#lib/records.ts';
import { isGameState } from '../../rules/saved.ts';
import type { UI } from '../../ui.ts';

/**
 * Written on export and compared on import, so changing it makes files exported earlier read as
 * holding no saves.
 */
const format = 'Lumeway98-saves';

/** All saves as one file, which the machine's backup reads as well. */
function exportSaves(ui: UI): void {
  // Stored texts are parsed first so that they nest in the file as objects, not as strings inside
  // a string.
  const slots = Object.fromEntries(
    ui.saves.list.map(({ slot }) => [slot, JSON.parse(localStorage.getItem(`lumeway98.save.${slot}`)!)]),
  );
  const text = JSON.stringify({ format, exported: new Date().toISOString(), slots });
  const link = document.createElement('a');
  link.href = URL.createObjectURL(new Blob([text], { type: 'application/json' }));
  link.download = 'lumeway98-saves.json';
  link.click();
  // The download reads from this address, so it is released a second later instead of straight
  // after the click, which could cut the download off.
  setTimeout(() => URL.revokeObjectURL(link.href), 1000);
}

/** Its own place, or the first free one: nothing that lies here makes room for a file. */
function placeFor({ list, slots }: UI['saves'], wanted: string): Slot | undefined {
  // Keys in the file are strings while numbered slots are numbers, so both are compared as text:
  // "3" finds slot 3. A taken or unknown slot falls back to the first free numbered one, never to
  // a named one.
  const own = [...namedSlots, ...Array.from({ length: slots }, (_, at) => at)].find((slot) => `${slot}` === wanted);
  const isFree = (slot: Slot) => list.every((save) => save.slot !== slot);
  return own !== undefined && isFree(own) ? own : Array.from({ length: slots }, (_, at) => at).find(isFree);
}

export async function importSaves(ui: UI, file: File): Promise<void> {
  const { saves } = ui;
  let [count, left] = [0, 0];
  try {
    const read: unknown = JSON.parse(await file.text());
    const records = isRecord(read) && read.format === format && isRecord(read.slots) ? Object.entries(read.slots) : [];
    // Saves are compared by their JSON text. A record already here counts as moved without being
    // written a second time.
    const known = new Set(saves.list.map(({ slot }) => JSON.stringify(saves.load(slot))));
    for (const [wanted, record] of records) {
      // Malformed records are passed over and enter neither total.
      if (!isRecord(record) || typeof record.name !== 'string' || !isGameState(record.data)) continue;
      const slot = placeFor(saves, wanted);
      const isHere =
        known.has(JSON.stringify(record.data)) || (slot !== undefined && saves.save(slot, record.name, record.data));
      if (isHere) count++;
      else left++;
    }
  } catch {
    // Told below: nothing came of it.
  }
  const told = count || left ? `Перенесено сохранений: ${count}.` : 'В этом файле нет сохранений игры.';
  const more = left ? ` Не поместилось: ${left}. Здешние поездки никто не трогал, они ждут на своих местах.` : '';
  void ui.panels.message(told + more, 'Перенос');
}

export function openTransfer(ui: UI): void {
  const choose = () => {
    // A new input for every choice means that picking the same file twice still fires change.
    const input = document.createElement('input');
    input.type = 'file';
    input.accept = '.json';
    input.addEventListener('change', () => input.files?.[0] && void importSaves(ui, input.files[0]));
    input.click();
  };
  ui.panels.open({
    title: 'Перенос',
    body: 'Сохранения едут одним файлом. Его понимает и эта игра, и программа резервных копий.',
    actions: [
      { label: 'Сохранить в файл', stays: true, act: () => exportSaves(ui) },
      { label: 'Взять из файла', stays: true, act: choose },
      { label: 'Назад', act: () => {} },
    ],
  });
}
